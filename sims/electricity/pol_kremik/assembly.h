// Eight eighths come together to a cell, and 27 cells to a crystal.
#pragma once

#include <functional>
#include <vector>

#include "common/run_buttons.h"
#include "sims/electricity/pol_kremik/cells.h"

namespace pol_kremik {

class CpoloKremik2 : public stage::Item {
public:
    // Calls `hotovaBunka` when the first cell is complete.
    explicit CpoloKremik2(std::function<void()> hotovaBunka);

private:
    enum Faze { osminy, pauza, vymena, zmenseni, krystal, konec };

    void nastaveni();
    void kresleni();
    void slozBunku();
    void vymenBunku();
    void zmensi();
    void slozKrystal();
    void tlacitkoKlikY();

    const std::function<void()> hotovaBunka;
    stage::Item& MCbunky = add("MCbunky");
    kit::RunButtons tlacitka;
    Faze POZICE = osminy;
    double VELIKOST = 1;  // of the whole cells
    double cas = 0;       // s of the pause
    std::vector<CbunkaKremikExterni*> bunky1;
    std::vector<CbunkaPrazdnaKremikExterni*> bunky0;
    std::vector<CbunkaCelaKremikExterni*> velkeBunky;
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
