// A molecule of a gas: it flies along the diagonals of its vessel, bounces off the walls, and turns
// at random in the middle. It moves from the moment it exists, whatever the simulation does.
#pragma once

#include "stage/item.h"
#include "stage/time.h"

namespace kit {

// A vessel as marks that nobody sees, but every molecule reads: the simulation moves a wall by
// moving its mark.
struct Vessel {
    // `pattern`: the name of MCbod.
    Vessel(stage::Item& scene, double left, double right, double top, double bottom,
           const char* pattern = "MCbod");
    stage::Item &MCleft, &MCright, &MCtop, &MCdown;  // the x or the y of a wall
    stage::Item& MCbod;                              // all molecules are as large as this one
};

class Molecule : public stage::Item {
public:
    // In a random place of the vessel. `turns`: how likely it turns in a frame in the middle.
    Molecule(const Vessel&, stage::Colour, double speed, double turns = 1);
    void relocate();  // to another random place, in another direction

    double speed;  // px a frame
    double angle;  // radians, from the x axis towards the y axis

private:
    void kresleni();  // one frame

    const Vessel& vessel;
    const double diameter;  // px
    const double turns;
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace kit
