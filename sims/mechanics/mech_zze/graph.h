// How the skier's energy splits into potential energy, kinetic energy and heat.
#pragma once

#include <array>

#include "stage/film.h"

namespace mech_zze {

struct Shares {  // percent of the whole energy
    double Ep = 100;
    int Ek = 0, Et = 0;  // Et: heat
};

constexpr stage::Colour potentialColour = 0x2F6FDE, kineticColour = 0xFF0000, heatColour = 0x008080;

// Bars on frame 1, a pie on frame 2.
class MCgraf_5 : public stage::Film {
public:
    MCgraf_5();
    void nastavGraf(const Shares&);

private:
    void drawPie(const Shares&);

    std::array<stage::Item*, 3> bars{}, discs{};  // of potential energy, kinetic energy, heat
    stage::Item& MCkolac;                         // the pie's sectors
};

}  // namespace mech_zze
