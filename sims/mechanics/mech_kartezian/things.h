// What the diver is made of: a bottle, a dropper, a measuring cylinder, a hand and a cap.
#pragma once

#include <array>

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

private:
    static constexpr int floats = 14, sunk = floats + squeezed - capped;
    stage::Film& MCkapatko;             // the dropper, on these frames
    stage::Item& front = add("front");  // glass and fingers before the diver
};

// It stands on the bench, and turns about its lip, which is its origin.
class MeasuringCylinder : public stage::Item {
public:
    static constexpr double innerWidth = 64, innerHeight = 178, waterDepth = 150;  // px
    MeasuringCylinder();
    stage::Item& MCmaska;  // its upper edge is the water's surface

private:
    stage::Item& water = add("water");
};

// A hand, its arm reaching to the upper right: empty, or with a dropper that air leaves and water
// enters.
class Hand : public stage::Film {
public:
    Hand();
    static constexpr int empty = 1, squeezes = 2, filling = 14, full = 23;
    void press(double share);  // how far its fingers are bent, 0 to 1

private:
    stage::Item& dropper = add("dropper");
    std::array<stage::Item*, 3> fingers;
};

}  // namespace mech_kartezian
