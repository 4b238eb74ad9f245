// The Carnot cycle of a monatomic ideal gas between two corners that the user sets: along the
// isotherms p V = const, along the adiabats p V^(5/3) = const.
#pragma once

#include <array>
#include <vector>

#include "stage/geometry.h"

namespace mf_carnot {

constexpr double cpcv = 1.6666666666666667;  // of the heats at constant pressure and volume

// The diagram: px to the right of its origin, and down from it.
constexpr double pxObjem = 30, pxTlak = 10;                  // of 1 dm^3, of 1 MPa
constexpr double prevodX(double V) { return pxObjem * V; }   // dm^3 to px
constexpr double prevodY(double p) { return -pxTlak * p; }   // MPa to px
constexpr double prevodX2(double x) { return x / pxObjem; }  // px to dm^3
constexpr double prevodY2(double y) { return y / -pxTlak; }  // px to MPa

// The strokes, in their order.
enum Dej {
    izotermickaExpanze = 1,  // hot: the gas takes heat
    adiabatickaExpanze,
    izotermickaKomprese,  // cold: it gives heat back
    adiabatickaKomprese
};

// One of the four curves, as points of the diagram.
struct Krivka {
    std::vector<stage::Point> body;
    double prace = 0;  // kJ: the area between it and the V axis
};

struct Cyklus {
    std::array<double, 4> objemy{1, 4, 10, 3};  // dm^3, where each stroke begins
    double k01 = 0, k02 = 0;                    // kJ: p V of the hot isotherm and of the cold one
    double kA01 = 0, kA02 = 0;  // p V^cpcv of the compression's adiabat and of the expansion's

    // From the first corner and the third one, places in the diagram.
    void vypocetKonstant(stage::Point roh1, stage::Point roh3);
    bool jeMozny() const;  // the adiabats cut the isotherms between the corners

    double tlak(Dej, double V) const;  // MPa
    Krivka krivka(Dej) const;          // between the corners, a point every half px
};

}  // namespace mf_carnot
