#include "sims/thermodynamics/mf_vnitrni_energie/wall.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/lamps.h"
#include "stage/palette.h"

namespace mf_vnitrni_energie {

using stage::Drawing;
namespace palette = stage::palette;

void drawDial(Drawing& art) {
    constexpr double r = dialRadius, scaleRadius = 0.72 * r;
    const kit::Tone steel = kit::tone(palette::steel);
    art.line(kit::edge, steel.edge).fill(steel.lit).circle(0, 0, r).endFill();
    art.fill(palette::card).circle(0, 0, 0.88 * r).endFill().noLine();
    constexpr int sectors = 12;  // from cold to hot
    for (int i = 0; i < sectors; ++i) {
        const double from = 150 + 240.0 * i / sectors, to = from + 240.0 / sectors;
        const double a = stage::radians(from);
        art.line({.width = 0.2 * r,
                  .colour = stage::mix(0x2F6FD0, 0xD8322B, i / (sectors - 1.0)),
                  .cap = stage::Cap::flat});
        art.moveTo(stage::polar(scaleRadius, a));
        art.arc(0, 0, scaleRadius, from, to).noLine();
    }
}

void drawNeedle(Drawing& art) {
    constexpr double r = dialRadius;
    art.fill(palette::ink).polygon({{-3, 6}, {3, 6}, {0.8, -0.72 * r}, {-0.8, -0.72 * r}});
    art.endFill().fill(palette::ink).circle(0, 0, 5).endFill();
}

namespace {

void drawPaper(Drawing& art) {
    art.fill(palette::ink, 0.12).rect(-53, -62, 112, 132).endFill();
    art.line(kit::thin, 0xCDBB8F).fill(0xFBF5E3).rect(-56, -66, 112, 132).endFill().noLine();
    kit::ball(art, 0, -57, 4, 0xB9583C);
}

// The body from its front, its foot at this y.
void drawBodyFront(Drawing& art, double bottom) {
    constexpr double side = 52;  // px
    art.line(kit::edge, kit::tone(palette::copper).edge).fill(palette::copper, 0.25);
    art.rect(-side / 2, bottom - side, side, side).endFill().noLine();
    for (int i = -1; i <= 1; ++i) {
        for (int j = -1; j <= 1; ++j)
            kit::ball(art, 0.3 * side * i, bottom + side * (0.3 * j - 0.5), 4.5, 0xE88B3A);
    }
}

}  // namespace

void drawHeat(Drawing& art) {
    drawPaper(art);
    drawBodyFront(art, 12);
    for (const double x : {-16.0, 0.0, 16.0}) {
        Drawing flame;
        kit::candleFlame(flame, 85, false);
        art.add(flame, stage::at(x, 40));
    }
}

void drawWork(Drawing& art) {
    drawPaper(art);
    drawBodyFront(art, 44);
    kit::plate(art, {-44, -20, 88, 12}, 2, palette::steel);
    kit::plate(art, {-44, 44, 88, 12}, 2, palette::steel);
    kit::arrow(art, {0, -49}, {0, -21}, palette::force, 5);
}

}  // namespace mf_vnitrni_energie
