// The bath, seen from the side and above: a glass trough with water and two upright plates.
//
// Px from the near lower corner of the first plate.
#pragma once

#include <vector>

#include "stage/film.h"

namespace elkap_disociace {

constexpr stage::Point kDruheDesce{190, 60};  // from the one plate to the other
constexpr stage::Point sirkaDesky{36, -25};   // from a plate's near edge to its far one
constexpr double hloubka = 95;                // of the water
constexpr double vyskaDesky = 126;

class Vana : public stage::Item {
public:
    Vana();
    void sypatSul(bool skryt);
    void elektrolyza(bool on, bool ionty);  // a current flows, salt is dissolved
    void ukazVodu(bool);
    bool maVodu() const { return MChladina.visible; }

private:
    stage::Item& MCvoda11 = add("MCvoda11");    // its body
    stage::Item& MChladina = add("MChladina");  // its surface
    stage::Item& deska1 = add("deska1");
    stage::Item& MCvoda12 = add("MCvoda12");  // over the first plate
    stage::Item& MCplyny3 = add("MCplyny3");
    stage::Item& MCplyny2 = add("MCplyny2");
    stage::Item& MCionty1 = add("MCionty1");
    stage::Item& deska2 = add("deska2");
    stage::Item& MCvoda21 = add("MCvoda21");  // over the second one
    stage::Item& MCplyny1 = add("MCplyny1");
    stage::Item& MCplyny11 = add("MCplyny11");  // marks how the plates slant
    stage::Item& MCvoda22 = add("MCvoda22");    // before everything
    stage::Item& sklo = add("sklo");

    std::vector<stage::Item*> poleKrystalu;
    std::vector<stage::Film*> polePlynu, poleNaCl;
};

}  // namespace elkap_disociace
