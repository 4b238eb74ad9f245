#include "sims/thermodynamics/common/boiling_water.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/vessel.h"
#include "stage/device.h"

namespace kit {

using stage::Item;
using stage::random;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr double spread = 60;  // px that a bubble's places lie apart

// How many frames a bubble lives.
int frameCount(Bubble::Kind kind) { return kind == Bubble::whole ? 20 : 16; }

}  // namespace

Bubble::Bubble(Kind kind, stage::Point home)
    : Film(frameCount(kind)), kind(kind), homeX(home.x), homeY(home.y) {
    Item& body = add("body");
    const bool isWhole = kind == whole;
    body.art.line(1, isWhole ? 0xFFFFFF : 0x4F9CCB, 0.9).fill(isWhole ? 0xFFFFFF : 0xBFE2F5, 0.5);
    if (isWhole)
        body.art.circle(0, 0, 9).endFill().arc(0, 0, 6, 190, 260);
    else
        body.art.path("M-10 0C-10-13 10-13 10 0Z").endFill().arc(0, 0, 6.5, 200, 260);
    body.art.noLine();
    y = homeY;
    // A whole one grows as it rises, a half one swells and bursts.
    pose([&body, kind](int frame) {
        const double share = double(frame) / frameCount(kind);
        if (kind == whole) body.y = 12 - 24 * share;
        body.setScale(0.35 + 0.65 * share);
        body.alpha = std::min(1.0, 4 * (1.05 - share));
    });
    rule(frameCount(kind), [this] { renew(); });
    renew();
}

void Bubble::renew() {
    x = homeX + spread * random() - spread / 2;
    if (kind == whole) y = homeY + spread * random() - spread / 2;
    setScale(0.75 * random() + 0.25);
    goPlay(int(std::floor((kind == whole ? 5 : 2) * random() + 0.5)) + 1);
}

void addBubbles(Item& water, const Rect& inside) {
    const double margin = spread / 2 + 8;
    const double width = inside.width - 2 * margin, depth = inside.height - 2 * margin - 8;
    for (int i = 0; i < 12; ++i)
        water.add<Bubble>("cela" + std::to_string(i + 1), Bubble::whole,
                          stage::Point{inside.x + margin + width * (i % 6) / 5,
                                       inside.y + margin + 8 + std::max(depth, 0.0) * (i / 6)});
    for (int i = 0; i < 5; ++i)
        water.add<Bubble>("pulka" + std::to_string(i + 1), Bubble::half,
                          stage::Point{inside.x + margin + width * i / 4, inside.y});
}

namespace {

// A dome of glass. The thermometer stands in front of its stopper, so that it is read all along.
void drawLid(stage::Drawing& art) {
    art.line(2, 0x7FA0B8).fill(palette::glass, 0.45);
    art.path("M-106 122C-104 98-60 90-20 90H20C60 90 104 98 106 122Z").endFill();
    art.line(3, 0xFFFFFF, 0.8).path("M-92 112C-84 102-64 97-44 96").noLine();
    plate(art, {-22, 82, 44, 14}, 3, palette::rubber);
    plate(art, {-110, 117, 220, 7}, 3, palette::steel);
}

}  // namespace

BoilingPot::BoilingPot(const Letters& letters) {
    const Rect inside{-100, 122, 200, 140};
    constexpr double surfaceY = 162;
    const Face wall = beaker(inside);

    plate(art, {-112, 268, 224, 22}, 4, palette::rubber);
    art.fill(0xFF5A2A).roundRect(-92, 265, 184, 5, 2.5).endFill();  // glows under the pot
    liquid(art, wall, surfaceY);
    art.line(thin, palette::rule).fill(palette::card, 0.85);  // its numbers are read against this
    art.roundRect(-15, -60, 36 + 1.7 * letters.size, 264, 8).endFill().noLine();
    drawLid(lid.art);
    cover(0);
    thermometer = std::make_unique<Thermometer>(*this, "teplomer", 0, 0,
                                                ThermometerScale{.from = 0,
                                                                 .to = 120,
                                                                 .firstY = 187,
                                                                 .degree = 1.8975,
                                                                 .markStep = 10,
                                                                 .numberStep = letters.numberStep,
                                                                 .letters = letters.size,
                                                                 .bulbY = 207});
    addBubbles(*this, {inside.x, surfaceY, inside.width, inside.bottom() - surfaceY});
    Item& front = add("front");
    veil(front.art, wall, surfaceY);
    glassWall(front.art, wall, 4);
}

void BoilingPot::standOnBench(stage::Module& scene, double x, double benchY, double scale) {
    constexpr double width = 224, footY = 290;  // px: of the hot plate, and its foot
    shadow(scene, {x, benchY}, width * scale);
    setScale(scale);
    moveTo(x, benchY - footY * scale);
}

}  // namespace kit
