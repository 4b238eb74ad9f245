// Discs in a box that bounce off each other and off its walls: molecules, coloured balls.
#pragma once

#include <vector>

#include "stage/item.h"

namespace kit {

struct Disc {
    stage::Item* vec;       // its place is the disc's, in the box
    double polomer;         // px
    double hmotnost = 1;    // only the ratio of two matters
    double uhel = 0;        // radians: the direction it was sent in
    stage::Point rychlost;  // px a step

    void release(stage::Point place, double v);  // from there, in a random direction
};

// A step of all of them. The box begins at (0, 0).
void moveDiscs(std::vector<Disc>&, double width, double height);

}  // namespace kit
