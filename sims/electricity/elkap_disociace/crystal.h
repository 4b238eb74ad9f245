// The magnified view: water takes a crystal of salt apart, ion by ion. Four molecules gather around
// one ion, their oxygen towards sodium, their hydrogen towards chlorine, and pull it out.
#pragma once

#include <array>
#include <vector>

#include "common/view3d.h"
#include "stage/item.h"

namespace elkap_disociace {

constexpr double rNa = 24, rCl = 34, rO = 14, rH = 5;  // px: the radii

void drawIon(stage::Drawing&, bool isSodium, double radius);

// An ion (not a molecule, as its name has it) at its place in the crystal.
struct CmolekulaDisociace : stage::Item {
    CmolekulaDisociace(int i, int j, int k);  // counted from the corner that is taken first

    const kit::Point3 site;  // from the crystal's middle, in steps
    const bool isSodium;     // else chlorine
    double viditelnost = 0;  // px: the depth
};

// A free molecule of water: it circles its place and turns about itself.
class CvodaDisociace : public stage::Item {
public:
    explicit CvodaDisociace(kit::Point3 site);
    void kresleni();  // a step

    double viditelnost = 0;  // px: the depth

private:
    void nastav();  // places and draws it

    const kit::Point3 site;
    const double rychlost;      // degrees a step about itself
    const double smerX, smerY;  // 1 or -1: how it circles
    double poloha;              // rad on its circle
    double uhelVodik;           // rad: where its first hydrogen lies
};

// A molecule of water that pulls at the ion.
struct CiontDisociace : stage::Item {
    void nakresliVodiky(bool atSodium);  // draws it, its hydrogens away from sodium

    double vzdalenost = 0;  // px to go until it touches the ion
    double uhelIont = 0;    // rad: where it stands, seen from the ion
};

class Crystal {
public:
    explicit Crystal(stage::Item& MCmolekuly);
    void kresleni();   // a step of the ion on its way out
    void pohybVody();  // a step of the free water

private:
    void znovuNastav();     // all ions are back
    void dalsiIont(int n);  // the nth one is next
    void sortArrays();      // what lies deepest comes first
    void pull(int j);       // a step of this puller

    stage::Item& MCmolekuly;
    std::vector<CmolekulaDisociace*> ions;  // row by row, layer by layer, also those taken
    std::vector<CvodaDisociace*> water;
    std::array<CiontDisociace*, 4> pullers{};
    int ordinal = 1;                            // number of the ion that is being taken, from 1
    CmolekulaDisociace* vybranyIont = nullptr;  // that ion itself
    double odstupIont = 0;                      // px from its middle to an oxygen that pulls
    double zacatekIontu = 0;                    // rad: the direction in which the ion leaves
};

}  // namespace elkap_disociace
