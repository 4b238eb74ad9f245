#include "sims/waves/kv_pohyb_po_kruznici/signs.h"

#include <cmath>

#include "stage/palette.h"

namespace kv_pohyb_po_kruznici {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// Both animals look to the left and are drawn 100 px wide.

void drawHare(Drawing& art, Point p, double width) {
    Drawing animal;
    animal.fill(palette::ink)
        .path(
            "M-50 2 C-50 -8 -40 -14 -30 -14 C-28 -16 -26 -17 -24 -17 L2 -38 C8 -42 12 -36 8 -30 "
            "L-10 -12 C6 -18 26 -16 36 -2 C44 -6 52 2 46 10 C42 14 38 12 36 10 C36 18 44 24 50 32 "
            "L40 36 C34 28 24 22 14 22 C4 24 -8 22 -14 18 L-40 32 L-46 26 L-26 12 "
            "C-36 12 -50 10 -50 2 Z");
    animal.endFill();
    animal.fill(palette::card).circle(-36, -3, 3.5).endFill();
    art.add(animal, {width / 100, 0, 0, width / 100, p.x, p.y});
}

void drawTortoise(Drawing& art, Point p, double width) {
    Drawing animal;
    animal.fill(palette::ink);
    animal.path("M-24 14 C-24 -34 40 -34 42 14 Z").endFill();
    animal.fill(palette::ink)
        .path(
            "M-28 12 C-32 6 -34 2 -38 4 C-54 8 -56 -14 -40 -14 C-28 -14 -26 -2 "
            "-22 8 Z");
    animal.endFill();
    animal.fill(palette::ink).roundRect(-20, 12, 16, 16, 5).endFill();
    animal.fill(palette::ink).roundRect(20, 12, 16, 16, 5).endFill();
    animal.fill(palette::ink).path("M38 8 L54 16 L38 17 Z").endFill();
    animal.fill(palette::card).circle(-43, -6, 3).endFill();
    animal.line(3.5, palette::card).moveTo(-14, 4).lineTo(32, 4).moveTo(0, 4).lineTo(4, -18);
    animal.moveTo(18, 4).lineTo(14, -18).noLine();
    art.add(animal, {width / 100, 0, 0, width / 100, p.x, p.y});
}

void drawDiscSign(Drawing& art, Point p, double radius, double facing) {
    const double a = radius * facing;
    if (a < 2) {
        art.line(1, 0).fill(0xFFFFFF).rect(p.x - 2, p.y - radius, 4, 2 * radius).endFill();
        art.fill(0xFF0000).rect(p.x - 2, p.y - radius / 2, 4, radius).endFill().noLine();
        return;
    }
    art.line(1, 0).fill(0xFFFFFF).ellipse(p.x, p.y, a, radius).endFill();
    for (const double from : {45.0, 225.0}) {
        art.fill(0xFF0000).moveTo(p);
        for (double angle = from; angle <= from + 90; angle += 9) {
            art.lineTo(p.x + a * std::cos(stage::radians(angle)),
                       p.y + radius * std::sin(stage::radians(angle)));
        }
        art.lineTo(p).endFill();
    }
    art.noLine();
}

void drawSun(Drawing& art, Point p, double radius) {
    art.line(radius / 5, 0xE8960C);
    art.rays(p, 0.75 * radius, 1.15 * radius, 8);
    art.fill(0xFFC22E).circle(p, 0.5 * radius).endFill().noLine();
}

void drawMoon(Drawing& art, Point p, double radius) {
    art.fill(0x3B4A63).path("M0.35 -0.94 A1 1 0 1 0 0.94 0.35 A0.8 0.8 0 0 1 0.35 -0.94 Z", p.x,
                            p.y, radius);
    art.endFill();
}

}  // namespace kv_pohyb_po_kruznici
