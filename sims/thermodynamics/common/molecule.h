// A molecule of a gas: it flies along the diagonals of its vessel, bounces off the walls, and turns
// at random in the middle. It moves from the moment it exists, whatever the simulation does.
#pragma once

#include "stage/item.h"
#include "stage/time.h"

namespace kit {

// A vessel as marks that nobody sees, but every molecule reads: the simulation moves a wall by
// moving its mark.
struct Nadoba {
    // `vzor`: the name of MCbod.
    Nadoba(stage::Item& scene, double vlevo, double vpravo, double nahore, double dole,
           const char* vzor = "MCbod");
    stage::Item &MCleft, &MCright, &MCtop, &MCdown;  // the x or the y of a wall
    stage::Item& MCbod;                              // all molecules are as large as this one
};

class Molekula : public stage::Item {
public:
    // In a random place of the vessel. `otaci`: how likely it turns in a frame in the middle.
    Molekula(const Nadoba&, stage::Colour, double rychlost, double otaci = 1);
    void rozmisti();  // to another random place, in another direction

    double rychlost;  // px a frame
    double uhel;      // radians, from the x axis towards the y axis

private:
    void kresleni();

    const Nadoba& nadoba;
    const double prumer;  // px
    const double otaci;
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace kit
