// The poster that shows where the pendulum's energy is, as bars or as a pie.
#pragma once

#include "sims/mechanics/mech_maxwell/model.h"
#include "stage/film.h"

namespace mech_maxwell {

struct Podil {  // a share of the energy as the panel names and colours it
    const char *symbol, *vzorec;
    stage::Colour barva;
    double Energie::*hodnota;
};
constexpr Podil podily[] = {{"E_p", "m g h", 0x2F6FDE, &Energie::polohova},
                            {"E_k", "{1}/{2} m v^2", 0xFF0000, &Energie::posuvna},
                            {"E_r", "{1}/{2} I omega^2", 0x00CC00, &Energie::otaciva},
                            {"Q", "", 0xCCCCCC, &Energie::ztracena}};

// Its origin is the left lower corner.
class MCgraf_2 : public stage::Film {
public:
    static constexpr double sirka = 130, vyska = 415;  // px

    MCgraf_2();
    void nastavGraf(const Energie&);  // as bars on frame 1, as a pie on frame 2

private:
    void nakresliKolac(const Energie&);

    std::vector<stage::Item*> sloupce;  // MCEp, MCEkt, MCEkr, MCEt
    stage::Item &MCkoloEp, &MCkolac;
};

}  // namespace mech_maxwell
