#include "sims/light/opt_rentgen/packet.h"

#include <cmath>

#include "common/colours.h"
#include "stage/numbers.h"

namespace opt_rentgen {

stage::Point smer(double stupne) { return stage::polar(1, stage::radians(stupne)); }

Vlna::Vlna(stage::Item& parent, const std::string& name)
    : item(parent.add<kit::Photon>(
          name, kit::Photon::Wave{.dots = 20, .amplitude = 2, .speed = 15, .upright = true})) {
    item.visible = false;
}

void Vlna::zmenaVlny(double hue, double rozestup) {
    item.zmenaVlny(kit::HSB2RGB(stage::rounded(hue), 100, 100), -rozestup);
}

void Vlna::vlnit() {
    cas += prirustek;
    item.vlnit(cas);
}

void Vlna::leti(double krok) {
    item.moveTo(item.place() + smer(uhel) * krok);
    item.unrolled += krok;
}

void Vlna::vypust(stage::Point odkud, double kam) {
    item.moveTo(odkud);
    item.unrolled = 0;
    uhel = kam;
    item.rotation = kam - 90;
    cas = 0;
    item.visible = true;
}

}  // namespace opt_rentgen
