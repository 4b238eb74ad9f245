// The Carnot cycle of a monatomic ideal gas between two corners that the user sets: along the
// isotherms p V = const, along the adiabats p V^(5/3) = const.
#pragma once

#include <array>
#include <vector>

#include "stage/geometry.h"

namespace mf_carnot {

constexpr double cpcv = 5.0 / 3;  // ratio of the heat capacities at constant pressure and volume

// The diagram: px to the right of its origin, and down from it.
constexpr double pxVolume = 30, pxPressure = 10;                 // of 1 dm^3, of 1 MPa
constexpr double prevodX(double V) { return pxVolume * V; }      // dm^3 to px
constexpr double prevodY(double p) { return -pxPressure * p; }   // MPa to px
constexpr double prevodX2(double x) { return x / pxVolume; }     // px to dm^3
constexpr double prevodY2(double y) { return y / -pxPressure; }  // px to MPa

// The processes, in their order.
enum Process {
    isothermalExpansion = 1,  // hot: the gas takes heat
    adiabaticExpansion,
    isothermalCompression,  // cold: it gives heat back
    adiabaticCompression
};
constexpr Process processOrder[] = {isothermalExpansion, adiabaticExpansion, isothermalCompression,
                                    adiabaticCompression};
constexpr bool expands(Process process) { return process <= adiabaticExpansion; }

// kJ: the areas below the isotherms. Those below the adiabats, along which no heat passes, are
// equal, so Q1 - Q2 is the work.
struct Heats {
    double Q1, Q2;
};

struct Cycle {
    std::array<double, 4> objemy{1, 4, 10, 3};  // dm^3, where each process begins
    double k01 = 0, k02 = 0;                    // kJ: p V of the hot isotherm and of the cold one
    double kA01 = 0, kA02 = 0;  // p V^cpcv of the compression's adiabat and of the expansion's

    // From the first corner and the third one, places in the diagram.
    void vypocetKonstant(stage::Point corner1, stage::Point corner3);
    bool isPossible() const;  // the adiabats cut the isotherms between the corners

    double pressure(Process, double V) const;  // MPa
    // Between the corners, as points of the diagram, one every half px.
    std::vector<stage::Point> curve(Process) const;
    Heats heats() const;
};

// The gas on its way round a cycle.
struct Gas {
    Process dej = isothermalExpansion;  // the one in progress
    double objem = 1;                   // dm^3

    // Changes the volume. At most one process ends in a step; the gas may go past the end of an
    // isotherm, but never below V1 or above V3.
    void krok(const Cycle&, double prirustekObjem);
};

}  // namespace mf_carnot
