// What the field looks like: a lattice of arrows along it, as thick as it is strong, and a map of
// the potential in red and blue.
#pragma once

#include <vector>

#include "sims/electricity/elpole_pole/field.h"
#include "stage/item.h"

namespace elpole_pole {

constexpr int krokE = 24;  // px from arrow to arrow; charges lie on the same lattice

// An arrow of the lattice.
class CvektorEpole : public stage::Item {
public:
    CvektorEpole();
    double intenzitaX = 0, intenzitaY = 0;  // 1/px^2: the sum, which points against the field
    double intenzita() const { return cleaned(std::hypot(intenzitaX, intenzitaY)); }
};

// A cell of the map.
class CpotencialPole : public stage::Item {
public:
    CpotencialPole();
    double potencial = 0;  // 1/px
};

struct Range {
    double from, to;
};

class Map {
public:
    Map(stage::Item& MCpotencialy, stage::Item& MCvektoryE);

    void vypocitejIntenzitu(const Charges&);  // the arrows
    void vypocitejPotencial(const Charges&);  // the map

    bool ukazovatIntenzitu = true, ukazovatPotencial = true;  // whether they are shown

    Range fieldRange{0, 0};     // of all arrows: the weakest and the strongest
    double labelScale() const;  // labels write the potential times this

private:
    void showArrows();
    void colourCells();

    Range potentialRange{0, 0};  // of the cells that are shown
    std::vector<CvektorEpole*> poleVektoruE;
    std::vector<CpotencialPole*> polePotencialuFI;
};

}  // namespace elpole_pole
