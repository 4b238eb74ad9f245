// What the diver is made of: a bottle, a dropper, a measuring cylinder, a hand and a cap.
#pragma once

#include "stage/film.h"

namespace mech_kartezian {

constexpr double benchY = 340;  // px

// The bottle's outline from its foot up: it stands at (0, 0), its mouth is `mouthY` high.
constexpr double mouthY = -288, halfNeck = 15, halfBottle = 62;
constexpr double waterBefore = 140, waterAfter = 232;  // px: its level, around the pouring

// A dropper, its tip at (0, 0) below, its rubber bulb above. `water` is the part of its inside that
// is full of water, `squeeze` how far the bulb is pressed together.
constexpr double dropperHeight = 92;
void drawDropper(stage::Drawing&, double water, double squeeze = 0);
void drawCap(stage::Drawing&, double turn);  // its lower edge at (0, 0)

// 1 to 35: it fills. 36 to 51: capped, and squeezed ever harder, with the diver in it.
class Bottle : public stage::Film {
public:
    Bottle();

    static constexpr int filled = 35, capped = 36, squeezed = 51;
    stage::Film& MCkapatko;  // the dropper; 14 to 29: it sinks

private:
    stage::Item& front = add("front");  // glass and fingers before the diver
};

// It stands on the bench, and turns about its lip, which is its origin.
class MeasuringCylinder : public stage::Film {
public:
    static constexpr double innerWidth = 64, innerHeight = 178, waterDepth = 150;  // px
    MeasuringCylinder();
    stage::Item& MCmaska;  // its upper edge is the water's surface

private:
    stage::Item& water = add("water");
};

// A hand, its arm reaching to the upper right. 1: it is empty; then it holds a dropper: 2 to 13 air
// leaves that, then water comes in; from "release" on the hand lets go.
class Hand : public stage::Film {
public:
    Hand();
    static constexpr int filling = 14, full = 23, release = 24, released = 34;

private:
    stage::Item& dropper = add("dropper");
    stage::Film &MCprostrednicek, &MCprstenicek, &MCmalicek;  // middle, ring and little finger
};

}  // namespace mech_kartezian
