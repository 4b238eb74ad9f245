// Eight eighths come together to a cell, and 27 cells to a crystal.
#pragma once

#include <functional>
#include <vector>

#include "common/run_buttons.h"
#include "sims/electricity/pol_kremik/cells.h"

namespace pol_kremik {

class CpoloKremik2 : public stage::Item {
public:
    // Calls `onCellDone` when the first cell is complete.
    explicit CpoloKremik2(std::function<void()> onCellDone);

private:
    enum Phase { eighths, pause, exchange, shrinking, crystal, done };

    void nastaveni();  // begins anew
    void kresleni();   // a frame
    void assembleCell();
    void exchangeCell();
    void shrink();
    void assembleCrystal();
    void tlacitkoKlikY();  // a step by hand

    const std::function<void()> onCellDone;
    stage::Item& MCbunky = add("MCbunky");  // holds the cells
    kit::RunButtons buttons;
    Phase POZICE = eighths;
    double VELIKOST = 1;                               // the scale of the whole cells
    double cas = 0;                                    // s of the pause
    std::vector<CbunkaKremikExterni*> bunky1;          // eighths with atoms
    std::vector<CbunkaPrazdnaKremikExterni*> bunky0;   // eighths without
    std::vector<CbunkaCelaKremikExterni*> velkeBunky;  // whole cells
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
