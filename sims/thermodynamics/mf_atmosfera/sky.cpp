#include "sims/thermodynamics/mf_atmosfera/sky.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "stage/device.h"

namespace mf_atmosfera {

using stage::Drawing;
using stage::Item;
using stage::random;
namespace palette = stage::palette;

namespace {

// How many frames each of them takes, and in which one the balloon bursts.
constexpr int balloonFrames = 150, burstFrame = 95, auroraFrames = 102, satelliteFrames = 76;

// Fades in at the start and out at the end.
double opacityAt(int frame, int frameCount) {
    return std::clamp(std::min(frame - 1, frameCount - frame) / 6.0, 0.0, 1.0);
}

void drawSatellite(Drawing& art, int frame) {
    const stage::Colour body[] = {palette::brass, palette::steel, 0xE7EDF2};
    art.fill(0x2F6FB5).rect(-24, -4, 17, 8).rect(7, -4, 17, 8).endFill();
    art.fill(body[frame - 1]);
    if (frame == 2)
        art.circle(0, 0, 7);
    else
        art.rect(-6, -7, 12, 14);
    art.endFill();
}

// A curtain of fine rays, which hangs in waves and is lost at both sides. High up it is red.
void drawCurtain(Drawing& art, int i, bool isHigh) {
    constexpr double half = 75, ray = 6;  // px: half of its width, a ray's
    for (double x = -half; x < half; x += ray) {
        const double brightness = std::pow(std::cos(stage::pi / 2 * x / half), 2);
        const double bottom = 16 * std::sin(x / 24 + 2 * i);
        const double height = (150 + 24 * (i % 3)) * (0.8 + 0.2 * std::sin(0.9 * x + i));
        art.fill(stage::Gradient{.stops = {{0, 0xD0459A, 0},
                                           {0.4, 0x9A5BE0, 0.45 * brightness},
                                           {0.8, isHigh ? 0xD23A4Eu : 0x3FE08Au, 0.95 * brightness},
                                           {0.95, isHigh ? 0xFF9AA0u : 0xB8FFD0u, brightness},
                                           {1, isHigh ? 0xE86A75u : 0x8CFFB5u, 0}},
                                 .box = {x, bottom - height, ray, height},
                                 .turn = 90});
        art.rect(x, bottom - height, ray, height).endFill();
    }
}

}  // namespace

Crossing::Crossing(double from, double to, int frameCount) : Film(frameCount, {}, false) {
    pose([this, from, to, frameCount](int frame) {
        body.x = from + (to - from) * (frame - 1) / (frameCount - 1);
        body.alpha = opacityAt(frame, frameCount);
    });
    rule(frameCount, [this] { stop(); });
}

Balloon::Balloon()
    : Film(balloonFrames, {}, false),
      MCbalon2(MCsonda.add<Film>("MCbalon2", balloonFrames, Draw{}, false)),
      MCpadak(MCsonda.add<Film>("MCpadak", balloonFrames, Draw{}, false)) {
    kit::box(MCsonda.art, {-4, -7, 8, 7}, {2, -2}, palette::wood);
    MCsonda.art.line(0.8, 0xFFFFFF).moveTo(0, -8).lineTo(0, -20).noLine();
    Item& ball = MCbalon2.add("ball");
    ball.y = -20;
    kit::ball(ball.art, 0, -12, 12, 0xF4F6F8);
    Item& canopy = MCpadak.add("canopy");
    canopy.art.line(0.6, 0xFFFFFF).moveTo(-11, -22).lineTo(0, -8).lineTo(11, -22).noLine();
    canopy.art.fill(palette::halt).path("M-12 -22C-10 -36 10 -36 12 -22Z").endFill();

    pose([this](int frame) {
        MCsonda.y = 280 * (stage::share(frame, burstFrame, balloonFrames) -
                           stage::share(frame, 1, burstFrame));
        MCsonda.alpha =
            std::min((balloonFrames - frame) / 12.0, 1.0);  // nothing is left on the ground
    });
    // The balloon swells as the air gets thinner.
    MCbalon2.pose([&ball](int frame) {
        ball.setScale(0.7 + 0.9 * frame / burstFrame);
        ball.alpha = frame < burstFrame ? 1 : 0;
    });
    MCpadak.pose([&canopy](int frame) {
        canopy.alpha = burstFrame <= frame && frame < balloonFrames ? 1 : 0;
    });
    for (Film* film : {static_cast<Film*>(this), &MCbalon2, &MCpadak}) {
        film->rule(balloonFrames, [film] { film->stop(); });
        film->goTo(balloonFrames);
    }
}

void Balloon::launch() {
    if (frame() < balloonFrames) return;
    for (Film* film : {static_cast<Film*>(this), &MCbalon2, &MCpadak}) film->goPlay(1);
}

Meteor::Meteor() : Film(16) {
    draw([](Drawing& art, int frame) {
        if (frame == 16) return;
        const double length = 5.0 * std::min(frame, 12);
        const double brightness = frame < 14 ? 1 : 0.4;
        art.line(2.5, 0xFFF3C4, brightness)
            .moveTo(length * 0.6, length * 0.36)
            .lineTo(length, length * 0.6);
        art.line(1.2, 0xFFFFFF, 0.6 * brightness)
            .moveTo(0, 0)
            .lineTo(length, length * 0.6)
            .noLine();
    });
    label(14, "end");
    rule(1, [this] {
        x = 200 + 50 * std::floor(3 * random());
        x += 3 * random();
        y = 390 + 20 * random();
    });
    // A meteor may burn out early.
    for (const auto& [frame, chance] : {std::pair{4, 0.2}, std::pair{9, 0.6}, std::pair{13, 0.4}})
        rule(frame, [this, chance = chance] {
            if (random() < chance) goPlay("end");
        });
    rule(16, [this] { stop(); });
}

Aurora::Aurora(bool isHigh) : Film(auroraFrames) {
    const double wide = isHigh ? 1.5 : 1;  // it is shown far narrower
    for (int i = 0; i < 5; ++i) {
        Film& curtain = *(curtains[i] = &add<Film>("MCzare" + std::to_string(i), auroraFrames));
        Item& light = curtain.add("light");
        drawCurtain(light.art, i, isHigh);
        curtain.scaleX = wide;
        curtain.x = 76 * wide * (i - 2);
        curtain.pose([&light, i](int frame) {
            light.x = 14 * std::sin(frame / 11.0 + i);
            light.alpha = std::sin(stage::pi * (frame - 1) / (auroraFrames - 1)) *
                          (0.7 + 0.3 * std::sin(frame / 5.0 + 2 * i));
        });
        curtain.rule(auroraFrames, [&curtain] { curtain.stop(); });
    }
    if (isHigh) label(auroraFrames, "end");
    rule(1, [this, isHigh] {
        y = isHigh ? 120 + 40 * random() : 236 + 114 * random();
        scaleX = isHigh ? 0.1 + 0.1 * random() : 0.4 + 0.5 * random();
        scaleY = isHigh ? 0.6 + 0.5 * random() : 0.4 + 0.3 * random();
    });
    pose([this](int frame) { alpha = opacityAt(frame, auroraFrames); });
    rule(auroraFrames, [this] { stop(); });
}

void Aurora::playAll() {
    for (Film* curtain : curtains) curtain->play();
    play();
}

Satellite::Satellite(double from, double to)
    : Film(satelliteFrames), MCdruzice2(add<Film>("MCdruzice2", 3, drawSatellite, false)) {
    rule(1, [this] {
        y = 10 + 40 * std::floor(3 * random());
        MCdruzice2.next();
    });
    MCdruzice2.y = 8;  // clear of the picture's edge
    pose([this, from, to](int frame) {
        MCdruzice2.x = from + (to - from) * (frame - 1) / (satelliteFrames - 1);
        MCdruzice2.alpha = opacityAt(frame, satelliteFrames);
    });
    rule(satelliteFrames, [this] { stop(); });
}

}  // namespace mf_atmosfera
