// A molecule of a gas: it flies along the diagonals of its vessel, bounces off the walls, and turns
// at random in the middle. It moves from the moment it exists, whatever the simulation does.
#pragma once

#include "stage/item.h"
#include "stage/time.h"

namespace kit {

// px of the scene; the simulation may move the walls.
struct Nadoba {
    double vlevo, vpravo, nahore, dole;
};

class Molekula : public stage::Item {
public:
    static constexpr double prumer = 12;  // px

    // In a random place of the vessel. `otaci`: how likely it turns in a frame in the middle.
    Molekula(const Nadoba&, stage::Colour, double rychlost, double otaci = 1);
    void rozmisti();  // to another random place, in another direction

    double rychlost;  // px a frame
    double uhel;      // radians, from the x axis towards the y axis

private:
    void kresleni();

    const Nadoba& nadoba;
    const double otaci;
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace kit
