#include "sims/thermodynamics/common/mountain.h"

#include <algorithm>
#include <array>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"

namespace kit {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double peak = 8848, snow = 5600;  // m

// The flank from the sea to the peak: how far across the box at which part of the peak's height.
constexpr std::array<Point, 7> ridge{
    {{1, 0}, {0.78, 0.2}, {0.7, 0.36}, {0.5, 0.55}, {0.42, 0.7}, {0.26, 0.86}, {0.16, 1}}};

void drawClimber(Drawing& art) {
    art.line(2, 0x6B4A2E).moveTo(-13, 0).lineTo(-10, -27).noLine();           // his stick
    art.line(4.5, 0x2E3F55).polyline({{-5, 0}, {-1, -14}, {6, 0}}).noLine();  // legs
    art.fill(0x2F6E4E).roundRect(1, -31, 10, 17, 4).endFill();                // the bag on his back
    art.fill(palette::halt).roundRect(-6, -32, 11, 20, 5).endFill();
    art.line(3.5, 0xB5322C).polyline({{-2, -27}, {-6, -20}, {-11, -21}}).noLine();
    art.fill(palette::skin).circle(-1, -37, 5.5).endFill();
    art.fill(0x2367C9).path("M-7 -38C-7 -46 5 -46 5 -38Z").endFill();
}

void drawBalloon(Drawing& art) {
    art.line(1, 0x5B4630).moveTo(-5, -11).lineTo(-13, -34).moveTo(5, -11).lineTo(13, -34).noLine();
    art.line(edge, 0x8E241F).fill(palette::halt);
    art.path("M-14 -33C-34 -52 -26 -84 0 -84C26 -84 34 -52 14 -33Z").endFill().noLine();
    art.fill(0xFFFFFF, 0.85).path("M-6 -33C-14 -52 -11 -84 0 -84C11 -84 14 -52 6 -33Z").endFill();
    plate(art, {-7, -12, 14, 12}, 2, palette::wood);
}

}  // namespace

Mountain::Mountain(stage::Item& scene, const stage::Rect& box, double top)
    : box(box),
      metre(box.height / top),
      view(scene.add("view")),
      climber(scene.add("climber")),
      balloon(scene.add("balloon")),
      frame(scene.add("window")) {
    drawClimber(climber.art);
    drawBalloon(balloon.art);
}

Point Mountain::flank(double h) const {
    const double part = std::clamp(h / peak, 0.0, 1.0);
    const auto above =
        std::find_if(ridge.begin() + 1, ridge.end() - 1, [part](Point p) { return part <= p.y; });
    const Point a = above[-1], b = *above;
    const double across = a.x + (b.x - a.x) * (part - a.y) / (b.y - a.y);
    return {box.x + box.width * across, box.bottom() - metre * peak * part};
}

void Mountain::draw(Drawing& art, double groundY) const {
    art.fill(stage::Gradient{.stops = {{0, 0x7DB9E6}, {0.7, 0xD3EAF8}, {1, 0xF3F9FC}},
                             .box = {0, 0, groundY, groundY},
                             .turn = 90});
    art.rect(-beyond, -beyond, 3 * beyond, beyond + groundY).endFill();
    // Far mountains, half as high, all along the ground.
    const double high = metre * peak;
    for (double x = -beyond; x < 2 * beyond; x += 0.9 * high) {
        art.fill(0xC3D9E8);
        art.polygon(
            {{x, groundY}, {x + 0.7 * high, groundY - 0.5 * high}, {x + 1.4 * high, groundY}});
        art.endFill();
    }

    std::vector<Point> body, cap;
    for (const Point p : ridge) body.push_back(flank(p.y * peak));
    const Point top = body.back(), side = flank(snow);
    const double left = top.x - 0.75 * high;  // where its other side meets the ground
    cap = {side};
    for (const Point p : body)
        if (p.y < side.y) cap.push_back(p);
    const double depth = side.y - top.y, slope = (top.x - left) / high;
    cap.push_back({top.x - slope * depth, side.y});
    cap.push_back({top.x - 0.55 * slope * depth, side.y - 0.22 * depth});
    cap.push_back({top.x - 0.1 * slope * depth, side.y + 0.16 * depth});
    cap.push_back({top.x + 0.4 * (side.x - top.x), side.y - 0.2 * depth});

    body.push_back({left, box.bottom()});
    art.fill(0xA8BECD).polygon(body).endFill();
    art.fill(0x7F9BB0, 0.6)
        .polygon({top, {left, box.bottom()}, {top.x + 0.1 * high, box.bottom()}});
    art.endFill();
    art.fill(0xFFFFFF).polygon(cap).endFill();
}

void Mountain::drawWindow(const stage::Rect& window) {
    draw(view.art, window.bottom());
    view.clip = window;
    for (stage::Item* item : {&climber, &balloon}) item->setScale(0.65);
    frame.art.line(12, tone(palette::wood).edge);
    frame.art.roundRect(window.x, window.y, window.width, window.height, 4);
    frame.art.line(9, palette::wood);
    frame.art.roundRect(window.x, window.y, window.width, window.height, 4).noLine();
}

void Mountain::climbTo(double h) {
    climber.visible = h <= peak;
    balloon.visible = h > peak;
    climber.moveTo(flank(h));
    balloon.moveTo(flank(peak).x, box.bottom() - metre * h);
}

}  // namespace kit
