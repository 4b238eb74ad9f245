// A cell of the silicon crystal in space. Some cells hold one foreign atom, which has an electron
// too many or one too few.
#pragma once

#include <vector>

#include "common/view3d.h"

namespace pol_polovodice {

enum Druh { typN = -1, kremik = 0, typP = 1 };

// What the simulation shows, whichever picture is seen.
struct Nastaveni {
    static constexpr double otoceniX0 = -80, otoceniZ0 = 70;  // degrees: the cells' first view
    double otoceniX = otoceniX0, otoceniZ = otoceniZ0;
    Druh POLOVODIC = typN;
};

class CnevlastniBunka : public stage::Item {
public:
    // 0 to 7; together the cells make a cube around the origin, two along each axis.
    CnevlastniBunka(int poradi, const Nastaveni&);

    void obarvi();        // the atoms, for the present kind
    void zmenaPohledu();  // turns the cell and draws it
    // The foreign atom with its bonds, large and glowing: for a drawing that lies over all cells.
    void zvyrazniDopant(stage::Drawing&) const;

    const int poradi;
    const kit::Point3 stred;  // px: the cell's middle

private:
    enum Tvar { atom, hrana, vazba, vazbaDopantu, patyElektron, valence };
    struct Prvek {
        Tvar tvar;
        kit::Point3 zacatek, konec;           // px; of an atom both are its middle
        bool dopant = false;                  // the foreign atom, or a bond of it
        stage::Colour svetlo = 0, barva = 0;  // of an atom: where it is lit, at its rim
    };

    void vytvorAtomy();
    void vytvorVazby();
    void vytvorValence();
    void nakresli(stage::Drawing&, const Prvek&, stage::Point odkud, stage::Point pokud) const;

    const Nastaveni& nastaveni;
    std::vector<Prvek> poleAtomu;
    std::vector<kit::Point3> atomy;  // px
};

}  // namespace pol_polovodice
