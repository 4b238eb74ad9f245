// The strip beside a running simulation: previous, back to the catalogue, next, and from the fifth
// start on now and then the store. It is read by where along its length it is touched.
#pragma once

#include "stage/film.h"

namespace shell {

enum class Move { previous, back, next, store };

constexpr double delkaProuzku = 35;  // units: length of the strip; beyond it lies the store
constexpr double sirka = 17;         // units across: a thumb's width on the smallest phone

// `p`: units along the strip from its start.
Move dejPohyb(double p);

// Four looks: 1 plain and 2 with the store, along y; 3 and 4 the same for portrait copies, along
// -x.
class Overlay : public stage::Film {
public:
    Overlay();
    // The look for the n-th start of a simulation since the app began.
    void chooseLook(int start, bool portrait);
    // Where a finger in own units lies along the strip.
    double along(stage::Point own) const { return frame() >= 3 ? -own.x : own.y; }
};

}  // namespace shell
