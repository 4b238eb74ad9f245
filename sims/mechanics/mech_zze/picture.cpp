#include "sims/mechanics/mech_zze/picture.h"

#include "common/art.h"
#include "common/backdrop.h"

namespace mech_zze {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::radians;
namespace palette = stage::palette;

namespace {

constexpr Colour barva = 0x0000FF;  // the track's line
constexpr double skierScale = 1.4;
constexpr Colour snow = 0xFFFFFF, shadow = 0xDCE7F3;

// A limb: its outline, then its colour.
void drawLimb(Drawing& art, const std::vector<Point>& points, double thickness, Colour material) {
    const kit::Tone t = kit::tone(material);
    art.line(thickness + 1.1, t.edge)
        .polyline(points)
        .line(thickness, t.lit)
        .polyline(points)
        .noLine();
}

void drawSkier(Drawing& art) {
    constexpr Colour jacket = 0xF28C28, trousers = 0x34568B, helmet = 0xF4F6F8;
    const auto drawPole = [&art](Point hand, Point tip) {
        art.line(0.8, palette::ink).moveTo(hand).lineTo(tip).noLine();
    };
    drawPole({9.5, -16.5}, {-8, -8});
    // The far leg.
    drawLimb(art, {{-4.5, -14}, {3.8, -10.5}, {-0.8, -3.4}}, 4, mix(trousers, palette::ink, 0.35));
    drawLimb(art, {{-5, -14.5}, {3.5, -10}, {-2, -3}}, 4.6, trousers);
    drawLimb(art, {{-3, -2.6}, {1.4, -2.2}}, 3, 0xD64541);  // the boot
    drawLimb(art, {{-4.8, -15.5}, {3.6, -22.5}}, 7, jacket);
    kit::ball(art, 8.4, -27, 4.4, palette::skin);
    art.line(0.6, kit::tone(helmet).edge)
        .fill(helmet)
        .path("M4.2 -25 A4.9 4.9 0 0 1 13 -28.8 L8.5 -27.4 L6.6 -24 Z")
        .endFill();
    art.line(0.5, palette::ink)
        .fill(0x2367C9)
        .path("M8.8 -28.6 L13 -29.2 L13.2 -26.8 L9.4 -26.3 Z")
        .endFill()
        .noLine();
    drawPole({10, -16}, {-9, -6.5});
    drawLimb(art, {{3.6, -21.5}, {4.4, -16}, {9.6, -16.2}}, 2.9, mix(jacket, palette::ink, 0.12));
    art.fill(palette::ink).circle(10, -16.2, 1.7).endFill();
}

void drawSkis(Drawing& art, int frame) {
    // The tail ends where the track begins; before the boots they are longer.
    constexpr double behind = lyzarW / 2 / skierScale, inFront = 15;  // px
    art.line(1.5, 0xB3261E);
    if (frame == 1)
        art.moveTo(-behind, -1)
            .lineTo(inFront - 3, -1)
            .curveTo(inFront - 0.5, -1, inFront + 0.5, -3.6);
    else
        art.moveTo(-behind, -2).curveTo(1, 0.8, inFront - 1, -4).lineTo(inFront + 0.4, -6);
    art.noLine();
}

void drawArc(Drawing& art, const Circle& circle, double from, double to, double extra = 0) {
    art.arc(circle.centre.x, circle.centre.y, circle.r + extra, from, to);
}

// The loop is built of snow: its thickness lies outside the line that is skied on.
void drawSnowBand(Drawing& art, const Circle& circle, double from, double to) {
    constexpr double thickness = 7;  // px
    art.line({.width = thickness + 1.5,
              .colour = mix(shadow, palette::ink, 0.25),
              .cap = stage::Cap::flat});
    drawArc(art, circle, from, to, thickness / 2);
    art.line({.width = thickness, .colour = snow, .cap = stage::Cap::flat});
    drawArc(art, circle, from, to, thickness / 2);
    art.line({.width = thickness / 2, .colour = shadow, .cap = stage::Cap::flat});
    drawArc(art, circle, from, to, thickness * 0.75);
    art.noLine();
}

std::vector<Point> surfaceOf(const Track& track) {
    std::vector<Point> points{{-sceneWidth, start.y}, start};
    for (const Corner& corner : track.corners) {
        points.push_back(corner.T1);
        if (!corner.vPrimce) {
            for (double x = std::floor(corner.T1.x) + 1; x < corner.T2.x; ++x)
                points.push_back({x, corner.heightAt(x)});
        }
        points.push_back(corner.T2);
    }
    points.push_back({sceneWidth, 0});
    return points;
}

}  // namespace

Skier::Skier() : Film(2, {}, false), MClyze(add<Film>("MClyze", 2, drawSkis, false)) {
    drawSkier(figure.art);
    setIndex(figure, 0);
    // The skier is drawn larger than the track's scale, so that a whole classroom sees him.
    MClyze.scaleY = figure.scaleY = skierScale;
    pose([this](int frame) {
        MClyze.scaleX = figure.scaleX = frame == 1 ? skierScale : -skierScale;
    });
}

// However he has fallen, he ends on his back, his skis in the air.
void Skier::lay(bool isLying) {
    constexpr double toMiddle = 15 * skierScale;  // px to his middle
    constexpr double aboveSnow = 5;               // px: to his middle when he lies
    const auto up = [](double px, double degrees) {
        return Point{px * std::sin(radians(degrees)), -px * std::cos(radians(degrees))};
    };
    const double tilt = isLying ? (frame() == 1 ? -95 : 95) - rotation : 0;
    const Point place = isLying ? up(aboveSnow, -rotation) - up(toMiddle, tilt) : Point{};
    for (Item* part : {&figure, static_cast<Item*>(&MClyze)}) {
        part->rotation = tilt;
        part->moveTo(place);
    }
}

void drawMountains(Drawing& art, const Track& track) {
    art.clear();
    art.fill(stage::Gradient{.stops = {{0, 0x9CCBEE}, {1, 0xEEF6FC}},
                             .box = {0, 0, sceneWidth, sceneHeight},
                             .turn = 90})
        .rect(-kit::beyond, -kit::beyond, sceneWidth + 2 * kit::beyond,
              sceneHeight + 2 * kit::beyond)
        .endFill();
    kit::cloud(art, 250, 42, 74);
    kit::cloud(art, 392, 74, 50);
    const struct {
        double x, y, halfWidth;
    } mountains[] = {{300, 165, 200}, {545, 150, 210}, {170, 205, 170}};
    for (const auto& [x, y, halfWidth] : mountains) {
        if (track.dejVysku(x) - y < 30) continue;  // of its top alone one sees a white crumb
        const double footY = sceneHeight, slope = (footY - y) / halfWidth;
        art.fill(0xC6DAEB)
            .polygon({{x, y}, {x + halfWidth, footY}, {x - halfWidth, footY}})
            .endFill();
        art.fill(0xB6CEE2)
            .polygon({{x, y},
                      {x + halfWidth, footY},
                      {x + halfWidth * 0.2, footY},
                      {x + 14, y + 70},
                      {x - 4, y + 40}})
            .endFill();
        const double cap = 34;  // px: of snow
        art.fill(0xF4F9FD)
            .polygon({{x, y},
                      {x + cap / slope, y + cap},
                      {x + 8, y + cap - 9},
                      {x - 2, y + cap + 5},
                      {x - 10, y + cap - 6},
                      {x - cap / slope, y + cap}})
            .endFill();
    }
}

void nakresliTrajektorii(const Track& track, Drawing& trajektorie, Drawing& wayDown) {
    const auto& [entry, upper, exit] = track.loop;
    trajektorie.clear();
    drawSnowBand(trajektorie, upper, -180, 0);
    drawSnowBand(trajektorie, entry, 0, 80);

    const std::vector<Point> surface = surfaceOf(track);
    const struct {
        double depth;
        Colour colour;
    } layers[] = {{0, snow}, {13, 0xF3F8FD}, {40, 0xE6EFF8}};
    for (const auto& layer : layers) {
        std::vector<Point> ground{{-sceneWidth, 2 * sceneHeight}};
        for (const Point p : surface) ground.push_back({p.x, p.y + layer.depth});
        for (const Point p :
             {Point{2 * sceneWidth, layer.depth}, Point{2 * sceneWidth, 2 * sceneHeight}})
            ground.push_back(p);
        trajektorie.fill(layer.colour).polygon(ground).endFill();
    }
    trajektorie.line(2, barva).polyline(surface);

    // Between the feet of the loop its arcs are the ground.
    trajektorie.line(2, snow)
        .fill(snow)
        .moveTo(exit.centre.x, track.rovina)
        .lineTo(entry.centre.x, track.rovina);
    const auto alongArc = [&trajektorie](const Circle& circle, int from, int to) {
        for (int angle = from; angle != to; angle += from < to ? 1 : -1)
            trajektorie.lineTo(circle.centre + stage::polar(circle.r, radians(angle)));
    };
    alongArc(entry, 90, 72);
    alongArc(exit, 107, 89);
    trajektorie.endFill();

    trajektorie.line(2, barva);
    drawArc(trajektorie, entry, 90, 0);
    drawArc(trajektorie, upper, 0, -180);
    drawArc(trajektorie, exit, 107, 90);
    trajektorie.noLine();

    wayDown.clear();
    drawSnowBand(wayDown, exit, 180, 107);
    wayDown.line(2, barva);
    drawArc(wayDown, exit, 180, 107);
    wayDown.noLine();
}

void drawFriction(Drawing& art, Colour heat) {
    art.line(2.2, 0xB3261E).moveTo(0, 8).lineTo(24, 8).curveTo(28, 8, 29, 4);
    art.line(1.5, heat);
    for (const double x : {3.0, 11.0, 19.0})
        art.moveTo(x, 19).curveTo(x - 3, 16.5, x, 14.5).curveTo(x + 3, 12.5, x, 10.5);
    art.noLine();
}

}  // namespace mech_zze
