// One cell of the crystal, turned by a finger. An eighth of it, with an atom bound to its four
// corners, stands out.
#pragma once

#include <vector>

#include "sims/electricity/common/diamond_cell.h"
#include "sims/electricity/pol_kremik/crystal.h"
#include "stage/controls.h"
#include "stage/time.h"

namespace pol_kremik {

class CpoloKremik1 : public stage::Item {
public:
    explicit CpoloKremik1(Turn&);
    void showUsed() { MCukazovatko.goTo(2); }  // the handle: it has been turned before

private:
    struct Part {
        kit::Point3 zacatek, konec;               // px: its ends; of an atom both are its middle
        const stage::LineStyle* style = nullptr;  // of a line
        bool isRed = false;                       // an atom of the eighth
    };

    // Each adds parts.
    void vytvorAtomy();
    void vytvorVazby();    // the edges and bonds
    void vytvorValence();  // the beginnings of bonds to other cells
    void addLines(const std::vector<kit::diamond::Line>&, const stage::LineStyle&);

    void zmenaPohledu();  // draws it, turned as it is
    void kresleni();      // a frame of the way back
    void mouseDOWNukazovatko();
    void mouseMOVEukazovatko();
    void mouseUPukazovatko();

    Turn& turn;
    std::vector<kit::Point3> pozice;  // px: of the atoms
    std::vector<Part> parts;
    stage::Item& MCatomy = add("MCatomy");
    stage::Film& MCukazovatko;  // the handle
    stage::Button& tlacitkoReload;
    Turn startToceni;  // how the cell was turned when a finger took it
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
