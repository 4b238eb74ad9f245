#include "sims/light/opt_rentgen/packet.h"

#include "common/colours.h"
#include "stage/numbers.h"

namespace opt_rentgen {

stage::Point towards(double degrees) { return stage::polar(1, stage::radians(degrees)); }

Packet::Packet(stage::Item& parent, const std::string& name)
    : item(parent.add<kit::Photon>(
          name, kit::Photon::Wave{.dots = 20, .amplitude = 2, .speed = 15, .upright = true})) {
    item.visible = false;
}

void Packet::zmenaVlny(double hue, double spacing) {
    item.zmenaVlny(kit::HSB2RGB(stage::rounded(hue), 100, 100), -spacing);
}

void Packet::vlnit() {
    cas += prirustek;
    item.vlnit(cas);
}

void Packet::fly(double distance) {
    item.moveTo(item.place() + towards(uhel) * distance);
    item.unrolled += distance;
}

void Packet::release(stage::Point from, double way) {
    item.moveTo(from);
    item.unrolled = 0;
    uhel = way;
    item.rotation = way - 90;
    cas = 0;
    item.visible = true;
}

}  // namespace opt_rentgen
