#include "sims/gravitation/common/bodies.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;

namespace {
constexpr Colour night = 0x0B1626;
}  // namespace

void litGlobe(Drawing& art, double radius, Colour colour, double light) {
    const stage::Rect box{-radius, -radius, 2 * radius, 2 * radius};
    art.line(std::min(thin, radius / 8), stage::mix(colour, night, 0.1));
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, stage::mix(colour, 0xFFFFFF, 0.6)},
                                {0.45, colour},
                                {1, stage::mix(colour, night, 0.25)}},
                      .box = box,
                      .turn = light,
                      .focus = 0.55});
    art.circle(0, 0, radius).endFill().noLine();
    // Dusk goes over into night, in which the planet's colour is still seen.
    art.fill(Gradient{
        .stops = {{0.36, night, 0}, {0.5, night, 0.34}, {0.68, night, 0.68}, {1, night, 0.74}},
        .box = box,
        .turn = light + 180});
    art.circle(0, 0, radius).endFill();
}

void saturnRings(Drawing& art, double radius, Colour colour, double light) {
    const struct {
        double from, to;  // in radii of the planet
        double white;     // mixed into its colour
    } rings[] = {{1.45, 1.75, 0.2}, {1.85, ringReach, 0.6}};
    for (const auto& ring : rings) {
        const double middle = (ring.from + ring.to) / 2;
        const double shadow = stage::degrees(std::asin(1 / middle));  // half the shadow's angle
        const Colour lit = stage::mix(colour, 0xFFFFFF, ring.white);
        stage::LineStyle band{.width = (ring.to - ring.from) * radius,
                              .colour = lit,
                              .alpha = 0.7,
                              .cap = stage::Cap::flat};
        art.line(band).arc(0, 0, middle * radius, light + 180 + shadow, light + 540 - shadow);
        band.colour = stage::mix(lit, night, 0.75);
        art.line(band).arc(0, 0, middle * radius, light + 180 - shadow, light + 180 + shadow);
    }
    art.noLine();
}

void sunDisc(Drawing& art, double radius, bool shines) {
    const double glow = (shines ? 1.7 : 1.35) * radius;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0.5, 0xFFC83D, 0.75}, {0.72, 0xFF9F2E, 0.25}, {1, 0xFF9F2E, 0}},
                      .box = {-glow, -glow, 2 * glow, 2 * glow}});
    art.circle(0, 0, glow).endFill();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xFFFBE0}, {0.6, 0xFFE071}, {1, 0xFFA726}},
                      .box = {-radius, -radius, 2 * radius, 2 * radius}});
    art.circle(0, 0, radius).endFill();
}

void sunSpots(Drawing& art, double radius) {
    const struct {
        double x, y, size;  // in radii
    } spots[] = {{0.45, 0.2, 0.12}, {0.62, 0.05, 0.07}, {-0.3, 0.5, 0.08}};
    for (const auto& spot : spots) {
        art.fill(0xB5651D, 0.55);
        art.circle(spot.x * radius, spot.y * radius, spot.size * radius).endFill();
    }
}

void comet(Drawing& art, Colour tail) {
    constexpr double length = 66, radius = 5.5;
    const Colour nearHead = stage::mix(tail, 0xFFFFFF, 0.5);
    art.fill(Gradient{.stops = {{0, nearHead, 0.9}, {1, tail, 0}}, .box = {0, -9, length, 18}});
    art.path("M0-4C20-8 44-9 66-9V9C44 9 20 8 0 4Z").endFill();
    ball(art, 0, 0, radius, 0xE9F4FF);
}

}  // namespace kit
