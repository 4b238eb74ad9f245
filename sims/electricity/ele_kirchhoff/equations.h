// Kirchhoff's laws. What flows into a node flows out of it: the sum of the currents there is 0.
// Once around a loop, the voltages R I on the resistors add up to those of the sources.
#pragma once

#include <string>
#include <vector>

#include "sims/electricity/ele_kirchhoff/topology.h"

namespace ele_kirchhoff {

struct ProudUzlu {
    int vetev;
    bool vstupuje;  // it flows into the node
};
using RovniceUzlu = std::vector<ProudUzlu>;
RovniceUzlu rovniceUzlu(const Rozbor&, int uzel);

struct CtextKirchhoff {  // a term: the voltage of a source, or that on a resistor
    int vetev;           // whose current flows there
    int poradi;          // among those of its kind in its branch
    std::string nazev;
    double hodnota;  // V, or ohms; negative against the loop
};
struct RovniceSmycky {
    std::vector<CtextKirchhoff> odpory;  // R I of each
    std::vector<CtextKirchhoff> zdroje;
};
RovniceSmycky rovniceSmycky(const Schema&, const Rozbor&, const CsmyckaKirchhoff&);

// The current of each branch, A: from the equations of all nodes but the last one and of all loops.
std::vector<double> vypocitejProudy(const Schema&, const Rozbor&);

// A circuit that is one loop without nodes.
struct Obvod {
    std::vector<int> bunky;              // with the clock, from the left upper corner
    std::vector<CtextKirchhoff> odpory;  // numbered along the way
    std::vector<CtextKirchhoff> zdroje;  // negative against the current
    double U = 0;                        // V, of all sources together
    double R = 0;                        // ohms
    int smysl = 0;                       // of the current: 1 with the clock, -1 against it, 0 none

    double I() const { return U / R; }
};
Obvod projdiObvod(const Schema&);

// A value with four digits at most, its prefix and its unit: "13.5 mA".
std::string upravitHodnotu(double hodnota, const std::string& jednotka);

}  // namespace ele_kirchhoff
