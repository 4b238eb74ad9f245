// The bath, seen from the side and above: a glass trough with water and two upright plates.
//
// Px from the near lower corner of the first plate.
#pragma once

#include <vector>

#include "stage/film.h"

namespace elkap_disociace {

constexpr stage::Point toSecondPlate{190, 60};  // from the one plate to the other
constexpr stage::Point acrossPlate{36, -25};    // from a plate's near edge to its far one
constexpr double waterDepth = 95;               // above the floor, as is the next one
constexpr double plateHeight = 126;

class Bath : public stage::Item {
public:
    Bath();
    void sypatSul(bool isHidden);          // grains of salt fall on the water, or are gone
    void elektrolyza(bool on, bool ions);  // a current flows; salt is dissolved
    void showWater(bool);
    bool hasWater() const { return MChladina.visible; }

private:
    stage::Item& MCvoda11 = add("MCvoda11");    // the water
    stage::Item& MChladina = add("MChladina");  // its surface
    stage::Item& firstPlate = add("firstPlate");
    stage::Item& MCvoda12 = add("MCvoda12");  // the water before the first plate
    stage::Item& MCplyny3 = add("MCplyny3");  // bubbles on its face
    stage::Item& MCplyny2 = add("MCplyny2");  // bubbles at both plates' edges
    stage::Item& MCionty1 = add("MCionty1");  // ions
    stage::Item& secondPlate = add("secondPlate");
    stage::Item& MCvoda21 = add("MCvoda21");    // the water before the second plate
    stage::Item& MCplyny1 = add("MCplyny1");    // bubbles on its face
    stage::Item& MCplyny11 = add("MCplyny11");  // marks how the plates slant
    stage::Item& MCvoda22 = add("MCvoda22");    // the water before everything
    stage::Item& glass = add("glass");

    std::vector<stage::Item*> poleKrystalu;         // grains of salt
    std::vector<stage::Film*> polePlynu, poleNaCl;  // bubbles, ions
};

}  // namespace elkap_disociace
