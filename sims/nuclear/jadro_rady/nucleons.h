// Nuclei drawn from a sample of their nucleons, and the panels that count them all.
#pragma once

#include <vector>

#include "sims/nuclear/common/nucleus.h"
#include "stage/film.h"

namespace jadro_rady {

class CnukleonRady : public stage::Film {
public:
    enum Druh { neutron = 1, proton = 2 };  // its frames
    explicit CnukleonRady(stage::Point klid);

    void zmen(Druh druh) { goTo(druh); }
    // Away from the middle of its nucleus, along the line through where it is now.
    void odstrc(double oKolik);
    void vrat() { moveTo(xx, yy); }

    double xx, yy;  // where it rests, in px of its nucleus
};

// A nucleus in a holder: its nucleons are named n0 to n42, protons among them in proportion to Z /
// A. Those in `neutrony` are never protons.
void vytvoritIzotop(stage::Item& drzak, int A, int Z, const std::vector<int>& neutrony = {});
CnukleonRady& nukleon(stage::Item& drzak, int index);

// All neutrons and all protons of a nuclide, in rows of small discs.
class Nukleony {
public:
    Nukleony(stage::Item& scena, stage::Point neutrony, stage::Point protony);
    void nastavitNukleony(int A, int Z);

private:
    stage::Item &MCplochaNeutron, &MCplochaProton;
    std::vector<stage::Item*> poleNeutronu, poleProtonu;
};

}  // namespace jadro_rady
