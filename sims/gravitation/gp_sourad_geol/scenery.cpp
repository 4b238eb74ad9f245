#include "sims/gravitation/gp_sourad_geol/scenery.h"

#include "common/art.h"
#include "stage/text.h"

namespace gp_sourad_geol {

using stage::Colour;
using stage::Drawing;
using stage::Point;

void drawConnection(Drawing& art, Point middle, double length, Colour first, Colour second,
                    Colour line, Colour ink) {
    constexpr double gap = 60, ballRadius = 5;  // px; each line begins `gap` from the middle
    for (const double side : {-1.0, 1.0}) {
        const double end = middle.x + side * length / 2;
        art.line(1.5, line).moveTo(middle.x + side * gap, middle.y).lineTo(end, middle.y).noLine();
        kit::ball(art, end, middle.y, ballRadius, side < 0 ? first : second);
    }
    art.add(stage::outlines("km", {.size = 15, .colour = ink}),
            stage::at(middle.x + 20, middle.y - 9));
}

void drawTrack(Drawing& art, double length) {
    art.fill(0x6F8CB0).roundRect(0, 0, length, 6, 3).endFill();
    art.line(2.5, 0x9FB7D3).moveTo(-8, -4).lineTo(-15, 3).lineTo(-8, 10);
    art.moveTo(length + 8, -4).lineTo(length + 15, 3).lineTo(length + 8, 10).noLine();
}

void pinSign(Drawing& art) {
    art.fill(white)
        .circle(0, -0.28, 0.26)
        .endFill()
        .line(0.12, white)
        .moveTo(0, -0.1)
        .lineTo(0, 0.55);
}

}  // namespace gp_sourad_geol
