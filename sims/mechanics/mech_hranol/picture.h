// The frame with its plumb line, in the corner of a room.
#pragma once

#include <vector>

#include "common/view3d.h"
#include "sims/mechanics/mech_hranol/model.h"

namespace mech_hranol {

constexpr stage::Point vrsek{160, 42};  // px: where the upright frame's top stays in every view

class Obraz {
public:
    Obraz(stage::Item& scene, const Model&);

    void zmenaPohledu();       // the room and the frame
    void kreslitPadani();      // the frame alone
    void prepniViditelnost();  // of its strips

    kit::View pohled{.otoceniX = -87, .otoceniZ = -83};

private:
    using Point3 = kit::Point3;
    using Rohy = std::vector<stage::Point>;

    // As they are seen: a point of the fallen frame; one of a strip, or of a board, at its lean.
    stage::Point videt(Point3) const;
    stage::Point naPasku(Point3) const;
    Point3 posunuta(Point3 naZakladne, double vyskaDesky) const;

    void nakresliPasek(double x, double y, bool blizky);
    void nakresliDesku(double vyskaDesky);
    void nakresliKonec(double y, double z, int smer);
    void nakresliOlovnici();
    void nakresliStin();
    void nakresliSvislici(stage::Point hrot, stage::Point pata);
    void nakresliTezitko(const Rohy& horni, const Rohy& dolni, stage::Point spicka);
    void nakresliNyt(double y, double z);

    const Model& model;
    int VIDITELNOST = 1;
    stage::Item &MCstena, &MCplakat, &MCstin, &MChranol, &MCnytek, &MCsvislice;
};

}  // namespace mech_hranol
