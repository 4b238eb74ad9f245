// Kirchhoff's laws. What flows into a node flows out of it: the sum of the currents there is 0.
// Once around a loop, the voltages R I on the resistors add up to those of the sources.
#pragma once

#include <string>
#include <vector>

#include "sims/electricity/ele_kirchhoff/topology.h"

namespace ele_kirchhoff {

struct NodeCurrent {
    int vetev;     // the branch that carries it
    bool flowsIn;  // into the node
};
using NodeEquation = std::vector<NodeCurrent>;
NodeEquation nodeEquation(const Analysis&, int node);

struct CtextKirchhoff {  // a term: the voltage of a source, or that on a resistor
    int vetev;           // the branch whose current flows there
    int cislo;           // its number among those of its kind in its branch, from 1
    std::string nazev;   // its index: "3/2"
    double hodnota;      // V, or ohms; negative against the loop
};
struct LoopEquation {
    std::vector<CtextKirchhoff> resistors;  // R I of each
    std::vector<CtextKirchhoff> sources;
};
LoopEquation loopEquation(const Schema&, const Analysis&, const CsmyckaKirchhoff&);

// The current of each branch, A.
std::vector<double> computeCurrents(const Schema&, const Analysis&);

// A circuit that is one loop without nodes.
struct Ring {
    std::vector<int> cells;                 // with the clock, from the left upper corner
    std::vector<CtextKirchhoff> resistors;  // numbered along the way
    std::vector<CtextKirchhoff> sources;    // negative against the current
    double U = 0;                           // V, of all sources together
    double R = 0;                           // ohms
    int sense = 0;  // of the current: 1 with the clock, -1 against it, 0 none

    double I() const { return U / R; }
};
Ring walkRing(const Schema&);

// A value with four digits at most, its prefix and its unit: "13.5 mA".
std::string upravitHodnotu(double value, const std::string& unit);

}  // namespace ele_kirchhoff
