// Convection: warm water rises over the flame, cools at the top and sinks at the sides.
#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/vessel.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/pixels.h"

namespace mf_proudeni_energie {
namespace {

using stage::Drawing;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double middleX = 320, surfaceY = 66, bottomY = 288, halfWidth = 166;  // px: the water
constexpr double corner = 14;      // px: the vessel's corners
constexpr double legReach = 187;   // px: from the middle to each foot of the tripod
constexpr int startFrames = 120;   // frames until the water flows evenly
constexpr int roundFrames = 160;   // frames of one round then
constexpr int grainCount = 54;     // on each side
constexpr double grainRadius = 4;  // px

// On each side of the flame the water goes round a loop: up in the middle, outward at the top, down
// at the wall and back along the floor.
struct Place {
    double radius;  // 0 in the middle of the loop, 1 at its rim
    double angle;   // rad: 0 in the rising stream, pi at the wall
};

constexpr double halfLoopWidth = halfWidth / 2,
                 halfLoopHeight = (bottomY - surfaceY) / 2;  // px: a loop

stage::Point pointOf(double side, const Place& place) {
    const double c = std::cos(place.angle), s = std::sin(place.angle);
    const double squareness = std::pow(std::pow(c, 4) + std::pow(s, 4), -0.25);
    return {middleX + side * halfLoopWidth * (1 - place.radius * squareness * c),
            surfaceY + halfLoopHeight * (1 - place.radius * squareness * s)};
}

Place placeOf(stage::Point p) {
    const double c = 1 - std::abs(p.x - middleX) / halfLoopWidth,
                 s = 1 - (p.y - surfaceY) / halfLoopHeight;
    return {std::pow(std::pow(c, 4) + std::pow(s, 4), 0.25), std::atan2(s, c)};
}

// 1 where the water has just passed the flame, 0 where it has cooled at the wall. `warmed` grows
// from 0 to 1 while the first warm water makes its way. As long as that rises, its front is level.
double temperature(const Place& place, double warmed) {
    const double a = stage::degrees(place.angle), front = stage::onLine(warmed, {0, -45}, {1, 230});
    const double height =
        1 - (pointOf(1, place).y - surfaceY) / halfLoopHeight;  // -1 at the floor, 1 at the top
    // The place's angle, or that of the rising stream at the same height, whichever is greater.
    const double way = std::max(a, stage::degrees(std::atan(height)));
    const double flow = a > -90 ? stage::smooth(a, -80, -45) * (1 - stage::smooth(a, 50, 175)) *
                                      (1 - stage::smooth(way, front - 50, front))
                                : 0;
    return stage::onLine(stage::smooth(place.radius, 0, 0.8), {0, 0.4 * warmed}, {1, flow});
}

// How many rounds the water has made: it starts slowly.
double rounds(int f) {
    const double t = f - 1;
    return t < startFrames ? t * t / (2.0 * startFrames * roundFrames)
                           : (t - startFrames / 2.0) / roundFrames;
}

// 1 once the water flows evenly.
double speed(int f) { return std::min((f - 1.0) / startFrames, 1.0); }

// Where a grain has come from: its way back through so many rad, thinner and thinner.
void drawTrail(Drawing& d, double side, const Place& place, double length, stage::Colour colour) {
    constexpr int pieces = 5;
    std::vector<stage::Point> left, right;
    for (int k = 0; k < pieces; ++k) {
        const double angle = place.angle - length * k / pieces;
        const stage::Point p = pointOf(side, {place.radius, angle}),
                           back = pointOf(side, {place.radius, angle - 0.01}) - p;
        const double width = 0.8 * grainRadius * (1 - double(k) / pieces);
        const stage::Point across =
            stage::Point{-back.y, back.x} * (width / std::hypot(back.x, back.y));
        left.push_back(p + across);
        right.push_back(p - across);
    }
    left.push_back(pointOf(side, {place.radius, place.angle - length}));
    left.insert(left.end(), right.rbegin(), right.rend());
    d.fill(colour, 0.4).polygon(left).endFill();
}

// What swims in the water, each grain with its trail.
void drawGrains(Drawing& d, int f) {
    const double v = speed(f);
    for (const double side : {-1.0, 1.0}) {
        for (int i = 0; i < grainCount; ++i) {
            const double angle =
                std::remainder(2 * stage::pi * (i * 0.381966 + rounds(f)), 2 * stage::pi);
            // At rest they are spread evenly, then the stream takes them along.
            const double rank = double((i * 7) % grainCount) / grainCount;
            const double radius =
                stage::onLine(v, {0, 0.94 * std::sqrt(rank)}, {1, 0.46 + 0.46 * rank});
            const Place place{radius, angle};
            const double t = stage::smooth(temperature(place, v), 0.35, 0.6);  // hardly ever purple
            const stage::Colour grain = stage::mix(0x1F5FB8, 0xC92A20, t);
            if (v > 0) drawTrail(d, side, place, 0.34 * v, grain);
            d.fill(grain).circle(pointOf(side, place), grainRadius).endFill();
        }
    }
}

void drawFlames(Drawing& d, int f) {
    for (int i = -1; i <= 1; ++i) {
        const double x = middleX + 19 * i, height = 30 + 2 * std::sin(f * 0.9 + i * 2);
        const auto drawTongue = [&](double width, double length) {
            d.moveTo(x - width, 334)
                .curveTo(x - 0.9 * width, 334 - length * 0.6, x, 334 - length)
                .curveTo(x + 0.9 * width, 334 - length * 0.6, x + width, 334)
                .endFill();
        };
        d.fill(0x2F8CFF, 0.8);
        drawTongue(9, height);
        d.fill(0xC9E8FF, 0.9);
        drawTongue(4, 0.5 * height);
    }
}

// Between warm and cold lies a pale tone: red mixed with blue would be mud.
stage::Colour waterColour(double t) {
    constexpr stage::Colour cold = 0x6FB2E6, lukewarm = 0xF6E3DC, warm = 0xF58A72;
    return t < 0.5 ? stage::mix(cold, lukewarm, 2 * t) : stage::mix(lukewarm, warm, 2 * t - 1);
}

void drawHeat(Drawing& d, double warmed) {
    constexpr int pixelSize = 2;  // px: a pixel of the picture
    constexpr int width = int(2 * halfWidth) / pixelSize,
                  height = int(bottomY - surfaceY) / pixelSize;
    const auto picture = std::make_shared<stage::Pixels>(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width / 2; ++x) {
            const double offMiddle = halfWidth - pixelSize * (x + 0.5),
                         aboveBottom = pixelSize * (height - y - 0.5);
            const double toCorner = corner - halfWidth + offMiddle, toBottom = corner - aboveBottom;
            if (toCorner > 0 && toBottom > 0 && std::hypot(toCorner, toBottom) > corner) continue;
            const double t =
                temperature(placeOf({middleX + offMiddle, bottomY - aboveBottom}), warmed);
            picture->row(y)[x] = picture->row(y)[width - 1 - x] = 0xFF000000u | waterColour(t);
        }
    }
    d.clear();
    d.image(picture, {middleX - halfWidth, surfaceY, 2 * halfWidth, bottomY - surfaceY});
}

// Which way it goes round.
void drawDirection(Drawing& d) {
    constexpr double radius = 0.25, end = 2.9;
    for (const double side : {-1.0, 1.0}) {
        d.line({.width = 7, .colour = 0xFFFFFF, .alpha = 0.95, .cap = stage::Cap::flat});
        d.moveTo(pointOf(side, {radius, -0.7}));
        for (double a = -0.6; a < end; a += 0.1) d.lineTo(pointOf(side, {radius, a}));
        const stage::Point tip = pointOf(side, {radius, end});
        d.noLine().fill(0xFFFFFF, 0.95);
        d.polygon(
            {tip + stage::Point{-10, 0}, tip + stage::Point{10, 0}, tip + stage::Point{0, 17}});
        d.endFill();
    }
}

class Convection : public stage::Module {
public:
    Convection() : Module(sceneSize) {
        kit::room(*this, 344);
        kit::shadow(*this, {middleX, 369}, 80);
        for (const double x : {middleX - legReach, middleX + legReach})
            kit::shadow(backdrop, {x, 371}, 18, 6);
        buildBurner();
        const kit::Face beaker =
            kit::beaker({middleX - halfWidth, 26, 2 * halfWidth, bottomY - 26}, corner);
        kit::liquid(art, beaker, surfaceY);
        drawDirection(direction.art);
        kit::glassWall(add("glass").art, beaker);
        raise(MCzmena);  // the glass would dull its colours

        MCzmena.draw([this](Drawing& d, int f) {
            showHeat(speed(f));
            if (f > 1) drawFlames(d, f);
            drawGrains(d, f);
        });
        MCzmena.label(1, "s0");
        MCzmena.rule(MCzmena.frames(), [this] { MCzmena.goPlay(startFrames + 1); });
        const auto [x, y] = kit::lowerLeft(*this);
        stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, y);
        kit::ringWhile(tlacitkoG, [this] { return MCzmena.isPlaying(); });
        tlacitkoG.onTap = [this](auto&) { MCzmena.goPlay("s0"); };
        kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, x + 56, y).onTap = [this](auto&) {
            MCzmena.goTo("s0");
        };
        MCzmena.goPlay("s0");
    }

private:
    void buildBurner();
    void showHeat(double warmed);

    stage::Item &heat = add("teplo"), &direction = add("direction");
    double shown = -1;  // how far it had warmed when `heat` was painted
    // The water as it begins to flow and flows on.
    stage::Film& MCzmena =
        add<stage::Film>("MCzmena", startFrames + roundFrames + 1, stage::Film::Draw{}, false);
};

// While the water warms up, every fourth frame has its own picture.
void Convection::showHeat(double warmed) {
    direction.alpha = warmed;
    if (warmed < 1 && std::abs(warmed - shown) < 3.5 / startFrames) return;
    if (warmed == shown) return;
    shown = warmed;
    drawHeat(heat.art, warmed);
}

// A burner under a tripod.
void Convection::buildBurner() {
    kit::plate(art, {middleX - 46, 354, 92, 16}, 5, palette::rubber);
    kit::plate(art, {middleX - 32, 333, 64, 24}, 4, palette::steel);
    art.line(6, 0x5F6B77);
    for (const double side : {-1.0, 1.0})
        art.moveTo(middleX + side * legReach, 369).lineTo(middleX + side * (legReach - 22), 300);
    art.noLine();
    for (const double x : {middleX - legReach, middleX + legReach})
        kit::plate(art, {x - 10, 366, 20, 6}, 3, palette::rubber);
    kit::plate(art, {middleX - 182, 294, 364, 7}, 2, palette::steel);
}

}  // namespace

const stage::Registration here = stage::simulation<Convection>("mf_proudeni_energie");

}  // namespace mf_proudeni_energie
