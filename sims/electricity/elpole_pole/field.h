// The field of unit charges, and the lines that are drawn through it. Lengths in px; the field's
// strength is in 1/px^2, its potential in 1/px.
#pragma once

#include <cmath>
#include <vector>

#include "stage/geometry.h"

namespace elpole_pole {

constexpr double sirka = 500, vyska = 400;  // the width and height of the field
constexpr double polomer = 12;              // the radius of a charge
bool isNearField(stage::Point);             // a line may yet come back from there

struct Charge {
    stage::Point place;
    int sign;  // 1: a proton, -1: an electron
};
using Charges = std::vector<Charge>;

// The sum of 1 / r^2, each along the line through its charge; closer than `polomer` it grows no
// more. It points against the field, towards protons.
stage::Point zjistiIntenzitu(const Charges&, stage::Point);
stage::Point fieldOf(const Charge&, stage::Point);  // one charge's part of it
// The sum of q / r, without charges that lie over the point.
double zjistiPotencial(const Charges&, stage::Point);
// Drops the trace that rounding leaves of a sum of 0: the map would show its sign.
inline double cleaned(double sum) { return std::abs(sum) < 1e-12 ? 0 : sum; }
// Whether a charge covers a point, or nearly.
bool isNearCharge(const Charges&, stage::Point, double distance);

// A line in two halves, both from the same point.
using Line = std::vector<stage::Point>;
struct Halves {
    Line first, second;
};
// Follows the field both ways.
Halves fieldLine(const Charges&, stage::Point from);
// Crosses the field at right angles.
Halves equipotential(const Charges&, stage::Point from);

}  // namespace elpole_pole
