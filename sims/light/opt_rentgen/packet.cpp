#include "sims/light/opt_rentgen/packet.h"

#include <cmath>

#include "common/colours.h"
#include "stage/numbers.h"

namespace opt_rentgen {

namespace {

constexpr double amplituda = 2;  // px
constexpr double zmena = 15;     // rad/s: of the ripple

}  // namespace

stage::Point smer(double stupne) {
    return {std::cos(stage::radians(stupne)), std::sin(stage::radians(stupne))};
}

Vlna::Vlna(stage::Item& parent, const std::string& name) : item(parent.add(name)) {
    for (int j = 0; j < pocetFotonu; ++j) {
        MCfoton[j] = &item.add("MCfoton" + std::to_string(j));
        stage::Drawing& d = MCfoton[j]->add("MCbarvaFoton").art;
        d.fill(0xFFFFFF, 0.25).circle(0, 0, 3).endFill().fill(0xFFFFFF).circle(0, 0, 1.4).endFill();
    }
    item.finger = stage::Finger::through;
    item.visible = false;
}

void Vlna::zmenaVlny(double hue, double rozestup) {
    const auto barva = stage::ColourChange::tint(kit::HSB2RGB(stage::rounded(hue), 100, 100));
    for (int j = 0; j < pocetFotonu; ++j) {
        MCfoton[j]->y = -j * rozestup;
        MCfoton[j]->child(0).colour = barva;
    }
}

void Vlna::vlnit() {
    cas += prirustek;
    for (int j = 0; j < pocetFotonu; ++j)
        MCfoton[j]->x = amplituda * std::sin(zmena * (cas - j * prirustek));
}

void Vlna::leti(double krok) { item.moveTo(item.place() + smer(uhel) * krok); }

void Vlna::vypust(stage::Point odkud, double kam) {
    item.moveTo(odkud);
    uhel = kam;
    item.rotation = kam - 90;
    cas = 0;
    item.visible = true;
}

}  // namespace opt_rentgen
