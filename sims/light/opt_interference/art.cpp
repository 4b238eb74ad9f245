#include "sims/light/opt_interference/art.h"

#include <cmath>
#include <vector>

#include "stage/palette.h"

namespace opt_interference {

namespace palette = stage::palette;
using stage::Colour;
using stage::Drawing;

void kresliObrazek(Drawing& art, int cislo) {
    struct Dil {
        Colour barva;
        const char* tvar;
    };
    constexpr Colour tma = 0x565D65, sed = 0x8A929B, svetla = 0xD9DEE3, bila = 0xFFFFFF;
    // Bright things without a ground, so that the light's own colour shows on and around them.
    static const std::vector<Dil> obrazky[pocetObrazku] = {
        {},  // at first only the light is seen
        {{bila, "M92 48A62 62 0 1 0 92 168A52 52 0 0 1 92 48Z"},
         {svetla, "M112 84L116 95L128 96L119 103L122 115L112 108L102 115L105 103L96 96L108 95Z"}},
        {{svetla,
          "M75 98C50 62 40 60 75 34C110 60 100 62 75 98ZM75 98C50 62 40 60 18 98C40 136 50 134 75 "
          "98ZM75 98C100 62 110 60 132 98C110 136 100 134 75 98Z"},
         {sed, "M72 100H78V196H72Z"},
         {bila, "M75 82A16 16 0 1 0 75.1 82Z"}},
        {{svetla,
          "M72 104C40 40 8 52 14 84C18 108 48 110 72 108C40 116 26 140 40 158C56 170 70 140 74 "
          "112ZM78 104C110 40 142 52 136 84C132 108 102 110 78 108C110 116 124 140 110 158C94 170 "
          "80 140 76 112Z"},
         {bila, "M72 84H78V150H72Z"}},
        {{svetla, "M16 107C40 62 86 66 106 100L136 78V136L106 114C86 148 40 152 16 107Z"},
         {tma, "M42 94A6 6 0 1 0 42.1 94Z"}},
        {{svetla, "M75 28L112 84H94L122 128H98L130 170H20L52 128H28L56 84H38Z"},
         {sed, "M66 170H84V200H66Z"}},
        {{svetla, "M30 60L56 80H94L120 60V118C120 172 30 172 30 118Z"},
         {tma, "M52 104A7 9 0 1 0 52.1 104ZM98 104A7 9 0 1 0 98.1 104ZM68 132H82L75 141Z"}},
        {{svetla, "M75 44L132 96H118V172H32V96H18Z"},
         {tma, "M66 128H86V172H66ZM44 108H60V124H44ZM92 108H108V124H92Z"}},
        {{bila, "M72 40V138H24ZM80 56L122 138H80Z"}, {sed, "M14 146H136L116 174H34Z"}}};
    for (const Dil& dil : obrazky[cislo - 1]) art.fill(dil.barva).path(dil.tvar).endFill();
}

void kresliRezim(Drawing& art, int rezim, Colour barva) {
    constexpr double x0 = -24, y1 = -10, y2 = 10, konec = 24, cil = -13;
    const auto vlna = [&](double y, double k) {  // a wavy ray from a slit to the screen
        for (int i = 0; i <= 48; ++i) {
            const double x = x0 + i, osa = y + (k - y) * i / 48, vlnka = 3 * std::sin(i * 0.8);
            i ? art.lineTo(x, osa + vlnka) : art.moveTo(x, osa + vlnka);
        }
    };
    art.line(1.5, barva);
    if (rezim == 1 || rezim == 3) {
        for (double y : {y1, y2}) {
            for (double r : {9.0, 19.0, 29.0}) art.arc(x0, y, r, -500 / r, 500 / r);
        }
    }
    if (rezim == 2 || rezim == 3) {
        vlna(y1, cil);
        vlna(y2, cil);
    }
    if (rezim == 4) {
        art.moveTo(x0, y1).lineTo(konec, cil).moveTo(x0, y2).lineTo(konec, cil);
        art.line(3, barva).moveTo(x0, y2).lineTo(x0 + 12, y2 - 5.75);
        art.line(1.5, barva, 0.7).moveTo(x0, y1).lineTo(x0 + 12, y2 - 5.75);
    }
    art.line(3, barva)
        .moveTo(x0 - 2, -18)
        .lineTo(x0 - 2, -13)
        .moveTo(x0 - 2, -7)
        .lineTo(x0 - 2, 7)
        .moveTo(x0 - 2, 13)
        .lineTo(x0 - 2, 18);
    art.moveTo(konec + 2, -18).lineTo(konec + 2, 18).noLine();
}

void kresliGumu(Drawing& art) {
    art.line(1.25, palette::ink).fill(0xF2A7B0).path("M-4-13L13 4L4 13H-4L-14 3Z").endFill();
    art.fill(palette::card)
        .path("M-9-2L2 9L-2 13H-4L-14 3Z")
        .endFill()
        .moveTo(-6, 13)
        .lineTo(15, 13)
        .noLine();
}

void kresliVymenu(Drawing& art) {
    art.line(1.25, palette::ink)
        .fill(palette::sky)
        .roundRect(-15, -12, 30, 24, 3)
        .endFill()
        .noLine();
    art.fill(palette::step)
        .circle(7, -5, 3.5)
        .endFill()
        .fill(palette::grass)
        .path("M-14 11V5L-5-4L3 5L7 1L14 8V11Z")
        .endFill();
}

}  // namespace opt_interference
