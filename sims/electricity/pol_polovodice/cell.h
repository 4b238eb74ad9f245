// A cell of the silicon crystal in space. Some cells hold one foreign atom, which has an electron
// too many or one too few.
#pragma once

#include <vector>

#include "common/view3d.h"

namespace pol_polovodice {

enum Kind { typeN, silicon, typeP };

// What the simulation shows, whichever picture is seen.
struct Settings {
    static constexpr double otoceniX0 = -80, otoceniZ0 = 70;  // degrees: the cells' first view
    double otoceniX = otoceniX0, otoceniZ = otoceniZ0;
    Kind POLOVODIC = typeN;  // the semiconductor
};

class CnevlastniBunka : public stage::Item {
public:
    // 0 to 7; together the cells make a cube around the origin, two along each axis.
    CnevlastniBunka(int ordinal, const Settings&);

    void obarvi();        // the atoms, for the present kind
    void zmenaPohledu();  // turns the cell and draws it
    // The foreign atom with its bonds, large and glowing: for a drawing that lies over all cells.
    void highlightDopant(stage::Drawing&) const;

    const int ordinal;
    const kit::Point3 middle;  // px

private:
    enum Shape { atom, edge, bond, dopantBond, fifthElectron, valence };
    struct Part {
        Shape shape;
        kit::Point3 zacatek, konec;         // px: its ends; of an atom both are its middle
        bool dopant = false;                // the foreign atom, or a bond of it
        stage::Colour lit = 0, colour = 0;  // of an atom: where it is lit, at its rim
    };

    // Each adds parts.
    void vytvorAtomy();
    void vytvorVazby();    // the edges and bonds
    void vytvorValence();  // the beginnings of bonds to other cells
    // A part as it is seen, from one end to the other.
    void nakresli(stage::Drawing&, const Part&, stage::Point from, stage::Point to) const;

    const Settings& settings;
    std::vector<Part> poleAtomu;     // all parts, the atoms first
    std::vector<kit::Point3> atoms;  // px: their places
};

}  // namespace pol_polovodice
