#include "sims/mechanics/common/signs.h"

#include "common/art.h"

namespace kit {

void centreSign(stage::Drawing& art, stage::Point place, double radius) {
    const auto [x, y] = place;
    art.noLine().fill(stage::palette::card).circle(x, y, radius).endFill();
    art.fill(stage::palette::ink);
    for (const double from : {0.0, 180.0}) art.arc(x, y, radius, from, from + 90).lineTo(x, y);
    art.endFill().line(radius / 6, stage::palette::ink).circle(x, y, radius).noLine();
}

void slideSign(stage::Drawing& art, double radius, Slides slides, double alpha) {
    art.noLine().fill(stage::palette::card).circle(0, 0, radius).endFill();
    art.fill(stage::palette::accent, alpha).circle(0, 0, 0.92 * radius).endFill();
    art.fill(stage::palette::card);
    const auto turned = [slides](stage::Point p) {
        return slides == Slides::aside ? p : stage::Point{p.y, p.x};
    };
    for (const double side : {-1.0, 1.0}) {
        const double tip = 0.7 * side * radius, back = 0.22 * side * radius, half = 0.36 * radius;
        art.polygon({turned({tip, 0}), turned({back, -half}), turned({back, half})});
    }
    art.endFill();
}

void seeThroughSign(stage::Drawing& art, stage::Colour colour) {
    art.line(0.08, colour).polygon({{0, -0.6}, {0.5, -0.32}, {0.5, 0.3}, {0, 0.6}});
    art.polyline({{0, 0}, {0.5, -0.32}}).noLine();
    art.fill(colour).polygon({{0, -0.64}, {-0.54, -0.34}, {-0.54, 0.32}, {0, 0.64}}).endFill();
}

}  // namespace kit
