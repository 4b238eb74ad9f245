#include "sims/thermodynamics/mf_diesel/pump.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/mf_diesel/model.h"

namespace mf_diesel {

using namespace kit::engine;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double dnoValce = -128;  // px: the plunger's upper end at rest, from the cam's axis

// A thin steel pipe with fuel in it.
void trubka(Drawing& art, const char* osa) {
    art.line(5.5, kit::tone(ocel).edge).path(osa);
    art.line(3.5, ocel).path(osa);
    art.line(1.8, nafta).path(osa).noLine();
}

void kresliNadrz(Drawing& art) {
    art.line(kit::edge, kit::tone(litina).edge);
    plocha(art, skrin, {230, -232, 54, 50}, 8);
    art.noLine();
    plocha(art, nafta, {231.5, -214, 51, 30.5}, 6);
    valec(art, litina, {246, -239, 22, 8}, 2, lezici);
}

void kresliCerpadlo(Drawing& art) {
    art.line(kit::thin, kit::tone(litina).edge);
    plocha(art, skrin, {-9, -80, 18, 13});  // where the rod comes out of the crankcase
    odlitek(art, litina,
            "M-26 -78 V-88 H-20 V-156 Q-20 -164 -12 -164 H12 Q20 -164 20 -156 V-88 H26"
            "V-78 H9 V-150 H-9 V-78 Z");
    plocha(art, skrin, {-9, -128, 18, 50});
    plocha(art, nafta, {-9, -150, 18, 24});
    valec(art, ocel, {-7, -174, 14, 12}, 2);
}

void kresliTrysku(Drawing& art) {
    art.fill(kit::tone(ocel).shaded).path("M-5 -14 H5 L2 0 H-2 Z").endFill();
    valec(art, ocel, {-7, -54, 14, 42});
    valec(art, ocel, {-12, -68, 24, 16}, 2);
    valec(art, litina, {-7, -104, 14, 37}, 2);
    valec(art, ocel, {-9, -112, 18, 10}, 2);
}

}  // namespace

void kresliPalivo(Drawing& art) {
    kresliNadrz(art);
    trubka(art, "M257 -182 V-140 H221");
    trubka(art, "M203 -172 V-376 Q203 -390 189 -390 H14 Q0 -390 0 -376 V-346");
    umisti(art, kresliCerpadlo, {cerpadloX, 0});
    umisti(art, kresliTrysku, {0, strop + 4});
}

void kresliVstrik(Drawing& art, int frame) {
    kresliPlamen(art, std::max(1, 2 * frame - 4));
    if (frame == 1 || frame > 4) return;
    const double sila = 1 - (frame - 2) / 4.0;
    art.line(2.5, nafta, sila);
    for (const double uhel : {14, 40, 66, 90, 114, 140, 166}) {
        const double smer = stage::radians(uhel);
        art.moveTo(stage::polar(3, smer));
        art.lineTo(stage::polar(46, smer));
    }
    art.noLine();
}

TahloStrik::TahloStrik() : Film(delkaVstriku, {}, false) {
    Item& tyc = add("tyc");
    valec(tyc.art, ocel, {-7, dnoValce, 14, -dnoValce - 30}, 1);
    valec(tyc.art, ocel, {-9, -36, 18, 19}, 4);
    pose([&tyc](int frame) {
        const double otoceni = stage::onLine(frame, {60, 90}, {1, vackaOd});
        tyc.y = -zdvih(1 - std::abs(otoceni - vrcholVstriku) / bokVstriku);
    });
}

}  // namespace mf_diesel
