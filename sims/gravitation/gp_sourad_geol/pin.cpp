#include "sims/gravitation/gp_sourad_geol/pin.h"

#include <algorithm>

#include "common/art.h"

namespace gp_sourad_geol {

constexpr double needleLength = 20, headRadius = 5.5;  // px

Pin::Pin(stage::Colour colour) : MCocel(add("MCocel")), head(add("head")), ball(head.add("ball")) {
    const kit::Tone steel = kit::tone(stage::palette::steel);
    MCocel.art
        .fill(stage::palette::ink)  // dark, on land and sea
        .polygon({{-0.5, 0}, {-1.6, -needleLength}, {1.6, -needleLength}, {0.5, 0}})
        .endFill();
    MCocel.art.fill(steel.shine)
        .polygon({{-0.2, 0}, {-1, -needleLength}, {0.3, -needleLength}})
        .endFill();
    kit::ball(ball.art, 0, 0, headRadius, colour);
}

void Pin::nastavSpendlik(kit::Point3 point, double radius) {
    const double fromMiddle = std::hypot(point.x, point.y);
    // px: the needle's length as the viewer sees it, 0 in the middle of the globe.
    const double length = std::min(needleLength / radius * fromMiddle, needleLength);
    moveTo(point.x, point.y);
    MCocel.setHeight(length);
    head.y = -length;
    rotation = 90 + stage::degrees(std::atan2(point.y, point.x));
    ball.rotation = -rotation;  // the light stays where it is
    visible = point.z > 0;
}

}  // namespace gp_sourad_geol
