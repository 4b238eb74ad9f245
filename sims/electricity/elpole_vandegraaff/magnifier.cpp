#include "sims/electricity/elpole_vandegraaff/magnifier.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

// The glass, and the upper pulley in it.
constexpr struct {
    Point middle;
    double radius;        // px
    Point axle;           // of the pulley
    double pulleyRadius;  // px: from there to the belt

    // Where a line from `from` along `u`, which is 1 px long, meets the rim.
    Point onRim(Point from, Point u) const {
        const Point fromMiddle = from - middle;
        const double along = fromMiddle.x * u.x + fromMiddle.y * u.y,
                     across = fromMiddle.x * u.y - fromMiddle.y * u.x;
        return from + u * (std::sqrt(radius * radius - across * across) - along);
    }
    double beltEnd(int side) const {  // the y at which the belt leaves it on that side
        return onRim(axle + Point{side * pulleyRadius, 0}, {0, 1}).y;
    }
} magnifier{{912, -372}, 212, {918, -338}, 76};
constexpr double combAngle = 225;  // degrees: where the comb stands at the pulley

void drawRim(Drawing& art) {
    art.line(12, kit::tone(palette::brass).edge).circle(magnifier.middle, magnifier.radius);
    art.line(8, palette::brass).circle(magnifier.middle, magnifier.radius).noLine();
}

// The upper end of the belt, and the comb with its rod.
void drawView(Drawing& art) {
    const auto [c, r, axle, pulleyRadius] = magnifier;
    constexpr double beltWidth = 13;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x40505F}, {1, 0x1C252E}},
                      .box = {c.x - r, c.y - r, 2 * r, 2 * r}});
    art.circle(c, r).endFill();

    for (const bool isOutline : {true, false}) {
        art.line({.width = isOutline ? beltWidth + 3 : beltWidth,
                  .colour = Colour(isOutline ? 0x0F151B : 0xC9B48C),
                  .cap = stage::Cap::flat})
            .moveTo(axle.x - pulleyRadius, magnifier.beltEnd(-1))
            .lineTo(axle.x - pulleyRadius, axle.y)
            .arc(axle.x, axle.y, pulleyRadius, 180, 360)
            .lineTo(axle.x + pulleyRadius, magnifier.beltEnd(1))
            .noLine();
    }

    const Point outward = direction(combAngle), n{-outward.y, outward.x},
                comb = axle + outward * (pulleyRadius + 38), end = magnifier.onRim(axle, outward),
                a = comb - n * 38, b = comb + n * 38;
    art.line(9, mix(positiveColour, 0, 0.4)).moveTo(comb).lineTo(end);
    art.line(5.5, positiveColour).moveTo(comb).lineTo(end);
    art.line(2.5, palette::brass);
    for (int i = -4; i <= 4; ++i) {
        const Point from = comb + n * (8.5 * i),
                    to = axle + direction(combAngle + 5.5 * i) * (pulleyRadius + 13);
        art.moveTo(from).lineTo(to);
    }
    art.line(9, palette::brass).moveTo(a).lineTo(b).noLine();
}

}  // namespace

void drawMagnifier(Drawing& art) {
    const Point c = magnifier.middle;
    constexpr double r = magnifier.radius, width = 150;
    art.fill(0, 0.3).ellipse(c.x, 0, width * 0.56, 7).endFill();
    drawTube(art, {c.x - 7, c.y + r, 14, -c.y - r - 20}, 3, palette::brass);
    kit::plate(art, {c.x - width / 2, -30, width, 30}, 7, 0xB9743F);

    // Clear glass, in which the room's light is seen.
    art.fill(Gradient{.stops = {{0, 0xCFE3F5, 0.26}, {0.5, 0xCFE3F5, 0.08}, {1, 0xCFE3F5, 0.16}},
                      .box = {c.x - r, c.y - r, 2 * r, 2 * r},
                      .turn = 50});
    art.circle(c, r).endFill();
    art.line(2, 0xFFFFFF, 0.2).circle(c, r - 14).noLine();
    art.line({.width = 10, .colour = 0xFFFFFF, .alpha = 0.5, .cap = stage::Cap::round});
    art.arc(c.x, c.y, r - 34, 192, 238);
    art.line({.width = 6, .colour = 0xFFFFFF, .alpha = 0.25, .cap = stage::Cap::round});
    art.arc(c.x, c.y, r - 32, 30, 52).noLine();
    drawRim(art);
}

void drawEnlargement(Drawing& art) {
    const Point c = magnifier.middle, m = onMachine(upperPulley) - Point{8, 6};
    constexpr double r = magnifier.radius, shownRadius = 48;
    // The light that falls from the place into the glass.
    const Point top = c + direction(-95) * r, bottom = c + direction(97) * r;
    art.fill(0xFFFFFF, 0.07).arc(m.x, m.y, shownRadius, 97, 265);
    art.lineTo(top).lineTo(bottom).endFill();
    art.line(2.5, palette::brass).circle(m, shownRadius).noLine();
    drawView(art);
    drawRim(art);
}

// The belt runs slower here than on the machine.
void drawMagnifiedCharges(Drawing& art, int frame) {
    const Point axle = magnifier.axle, outward = direction(combAngle);
    const double r = magnifier.pulleyRadius;
    drawPulley(art, axle, r * 0.9, 240.0 * frame / betweenSparks, palette::steel);

    // The charges follow each other at ten frames.
    const double pitch = stage::radians(240.0 / 7) * r, offset = pitch * (frame % 10) / 10;
    const double upward = magnifier.beltEnd(-1) - axle.y,
                 toComb = stage::radians(combAngle - 180) * r;
    for (double s = offset + 20; s < upward + toComb + 95; s += pitch) {
        const double onPulley = s - upward, pastComb = onPulley - toComb;
        const Point p = onPulley < 0   ? axle + Point{-r, -onPulley}
                        : pastComb < 0 ? axle + direction(180 + stage::degrees(onPulley / r)) * r
                                       : axle + outward * (r + pastComb);
        drawCharge(art, p, 13, true);
    }
    constexpr double firstAngle = 255;  // degrees: where negative ones come on to the belt
    const double toSide = stage::radians(360 - firstAngle) * r,
                 downward = magnifier.beltEnd(1) - axle.y;
    for (double s = offset - 36; s < toSide + downward - 20; s += pitch) {
        const Point p = s < 0        ? axle + direction(firstAngle) * (r - s * 0.8)
                        : s < toSide ? axle + direction(firstAngle + stage::degrees(s / r)) * r
                                     : axle + Point{r, s - toSide};
        drawCharge(art, p, 13, false);
    }
}

}  // namespace elpole_vandegraaff
