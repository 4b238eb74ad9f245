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

void seeThroughSign(stage::Drawing& art, stage::Colour colour) {
    art.line(0.08, colour).polygon({{0, -0.6}, {0.5, -0.32}, {0.5, 0.3}, {0, 0.6}});
    art.polyline({{0, 0}, {0.5, -0.32}}).noLine();
    art.fill(colour).polygon({{0, -0.64}, {-0.54, -0.34}, {-0.54, 0.32}, {0, 0.64}}).endFill();
}

}  // namespace kit
