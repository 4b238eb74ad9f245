// How the skier's energy splits into potential energy, kinetic energy and heat.
#pragma once

#include <array>

#include "stage/film.h"

namespace mech_zze {

struct Podily {  // percent of the whole energy
    double Ep = 100;
    int Ek = 0, Et = 0;
};

constexpr stage::Colour barvaEp = 0x2F6FDE, barvaEk = 0xFF0000, barvaEt = 0x008080;

// Bars on frame 1, a pie on frame 2.
class MCgraf_5 : public stage::Film {
public:
    static constexpr double sirka = 130, vyska = 152;  // px

    MCgraf_5();
    void nastavGraf(const Podily&);

private:
    void nakresliKolac(const Podily&);

    std::array<stage::Item*, 3> sloupce{}, kola{};  // of potential energy, kinetic energy, heat
    stage::Item& MCkolac;
};

}  // namespace mech_zze
