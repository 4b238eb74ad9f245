// What the diver is made of: a bottle, a dropper, a measuring cylinder, a hand and a cap.
#pragma once

#include <array>

#include "stage/film.h"

namespace mech_kartezian {

constexpr double benchY = 340;  // px

// The bottle stands at (0, 0). Px: its mouth, half its widths, how far its cap comes down over the
// mouth.
constexpr double mouthY = -288, halfNeck = 15, halfBottle = 62, capOverlap = 18;
constexpr double waterBefore = 140, waterAfter = 232;  // px: its level, around the pouring

// A dropper, its tip at (0, 0) below, its rubber bulb above. `water` is the part of its inside that
// is full of water, `squeeze` how far the bulb is pressed together.
constexpr double dropperHeight = 92, bulbHeight = 74;  // px: its top, the middle of its bulb
constexpr double floatingWater = 0.32;                 // with so much water in it, it just floats
constexpr double floatingY = -158;                     // px: then the y of its tip in the bottle
void drawDropper(stage::Drawing&, double water, double squeeze = 0);
void drawCap(stage::Drawing&, double turn);  // its lower edge at (0, 0)

// On its frames 1 to 35 it fills; on 36 to 51 it is capped, the diver in it, and squeezed ever
// harder.
class Bottle : public stage::Film {
public:
    Bottle();

    static constexpr int filled = 35, capped = 36, squeezed = 51;

private:
    static constexpr int floats = 14, sunk = floats + squeezed - capped;
    stage::Film& MCkapatko;             // the diver, on these frames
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
