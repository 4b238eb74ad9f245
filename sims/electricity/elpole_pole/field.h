// The field of unit charges, and the lines that are drawn through it. Lengths in px; the field's
// strength is in 1/px^2, its potential in 1/px.
#pragma once

#include <cmath>
#include <vector>

#include "stage/geometry.h"

namespace elpole_pole {

constexpr double sirka = 500, vyska = 400;  // of the field
constexpr double polomer = 12;              // of a charge
// px: how far a screen may show the field beyond its edges; it has the panel at its right.
constexpr double okoliVlevo = 168, okoliNadPod = 72;
bool naObrazovce(stage::Point);  // on some screen

struct Naboj {
    stage::Point kde;
    int znamenko;  // 1: a proton, -1: an electron
};
using Naboje = std::vector<Naboj>;

// The sum of 1 / r^2, each along the line through its charge; closer than `polomer` it grows no
// more. It points against the field, towards protons.
stage::Point zjistiIntenzitu(const Naboje&, stage::Point);
stage::Point intenzitaNaboje(const Naboj&, stage::Point);  // one charge's part of it
// The sum of q / r, without charges that lie over the point.
double zjistiPotencial(const Naboje&, stage::Point);
// What rounding leaves of a sum of 0 would have a sign, and the map a colour or an arrow for it.
inline double bezChyby(double soucet) { return std::abs(soucet) < 1e-12 ? 0 : soucet; }
// Whether a charge covers a point, or nearly.
bool uNaboje(const Naboje&, stage::Point, double vzdalenost);

// A line in two halves, both from the same point.
using Cara = std::vector<stage::Point>;
struct Pulky {
    Cara prvni, druha;
};
// Follows the field both ways; the first step goes in the direction `smer`, in radians.
Pulky silocara(const Naboje&, stage::Point odkud, double smer);
// Crosses the field at right angles.
Pulky ekvipotenciala(const Naboje&, stage::Point odkud);

}  // namespace elpole_pole
