#include "sims/gravitation/gp_sourad_geol/pin.h"

#include <algorithm>

#include "common/art.h"

namespace gp_sourad_geol {

constexpr double delkaJehly = 20, polomerHlavicky = 5.5;  // px

Spendlik::Spendlik(stage::Colour barva)
    : MCocel(add("MCocel")), MCchlavicka(add("MCchlavicka")), kulicka(MCchlavicka.add("kulicka")) {
    const kit::Tone ocel = kit::tone(stage::palette::steel);
    MCocel.art
        .fill(stage::palette::ink)  // dark, on land and sea
        .polygon({{-0.5, 0}, {-1.6, -delkaJehly}, {1.6, -delkaJehly}, {0.5, 0}})
        .endFill();
    MCocel.art.fill(ocel.shine)
        .polygon({{-0.2, 0}, {-1, -delkaJehly}, {0.3, -delkaJehly}})
        .endFill();
    kit::ball(kulicka.art, 0, 0, polomerHlavicky, barva);
}

void Spendlik::nastavSpendlik(kit::Point3 bod, double polomer) {
    const double odStredu = std::hypot(bod.x, bod.y);
    // px, as seen from above.
    const double delka = std::min(delkaJehly / polomer * odStredu, delkaJehly);
    moveTo(bod.x, bod.y);
    MCocel.setHeight(delka);
    MCchlavicka.y = -delka;
    rotation = 90 + stage::degrees(std::atan2(bod.y, bod.x));
    kulicka.rotation = -rotation;  // the light stays where it is
    visible = bod.z > 0;
}

}  // namespace gp_sourad_geol
