// Nuclei drawn from a sample of their nucleons, and the panels that count them all.
#pragma once

#include <vector>

#include "sims/nuclear/common/nucleus.h"
#include "stage/film.h"

namespace jadro_rady {

// One nucleon.
class CnukleonRady : public stage::Film {
public:
    enum Kind { neutron = 1, proton = 2 };  // its frames
    explicit CnukleonRady(stage::Point rest);

    void become(Kind kind) { goTo(kind); }
    // Away from the middle of its nucleus, along the line through where it is now.
    void push(double distance);
    void goBack() { moveTo(xx, yy); }

    double xx, yy;  // where it rests, in px of its nucleus
};

// A nucleus in a holder: its nucleons are named n0 to n42, protons among them in proportion to Z /
// A. Those in `neutrons` are never protons.
void vytvoritIzotop(stage::Item& holder, int A, int Z, const std::vector<int>& neutrons = {});
// After a decay into A and Z: by beta one neutron has become a proton; by alpha it has as many
// protons as are in proportion again.
void decayInto(stage::Item& holder, int A, int Z, bool byAlpha);
CnukleonRady& nucleon(stage::Item& holder, int index);

// All neutrons and all protons of a nuclide, in rows of small discs.
class Nucleons {
public:
    Nucleons(stage::Item& scene, stage::Point neutrons, stage::Point protons);
    void nastavitNukleony(int A, int Z);

private:
    stage::Item &MCplochaNeutron, &MCplochaProton;        // the panels
    std::vector<stage::Item*> poleNeutronu, poleProtonu;  // the discs on them
};

}  // namespace jadro_rady
