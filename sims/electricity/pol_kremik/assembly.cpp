#include "sims/electricity/pol_kremik/assembly.h"

#include <cmath>

#include "sims/electricity/common/diamond_cell.h"

namespace pol_kremik {

using stage::Point;

namespace {

constexpr double rychlost = 1.04, rychlost2 = 1.03;  // what a frame divides the way left by
constexpr double CEKAT = 1;                          // s: the pause
constexpr int pocetVelkych = 27, perLayer = 9;       // cells of the crystal, of a layer
constexpr double buttonSize = 36;                    // px: smaller than usual, clear of the crystal

Point zacatek() { return middle + Point{0, axes().z}; }  // of all the cells together
Point crystalPlace() { return zacatek() + Point{-59, 77}; }

// Moves an item by a frame's part of the way to its target.
void approach(stage::Item& item, Point target, double divisor) {
    item.moveTo(target + (item.place() - target) * (1 / divisor));
}

bool isFar(const Cell& cell, double divisor) {
    return std::abs(cell.x - cell.konec.x) / divisor > polomerAtom;
}

}  // namespace

CpoloKremik2::CpoloKremik2(std::function<void()> onCellDone)
    : onCellDone(std::move(onCellDone)),
      buttons(*this, {sizes.gap, sceneSize.height - sizes.gap - buttonSize}, buttonSize) {
    MCbunky.finger = stage::Finger::through;
    kit::ringWhile(buttons.tlacitkoG, [this] { return akceKresleni.isRunning(); });
    kit::paleWhile({&buttons.tlacitkoG, &buttons.tlacitkoY}, [this] { return POZICE == done; });
    buttons.tlacitkoG.onTap = [this](auto&) { akceKresleni.start(); };
    buttons.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    buttons.tlacitkoR.onTap = [this](auto&) {
        akceKresleni.stop();
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

void CpoloKremik2::nastaveni() {
    POZICE = eighths;
    VELIKOST = 1;
    cas = 0;
    MCbunky.removeAll();
    MCbunky.moveTo(zacatek());
    velkeBunky.clear();
    bunky1.assign(4, nullptr);
    bunky0.assign(4, nullptr);
    const auto addFull = [this](int i) {
        bunky1[i] = &MCbunky.add<CbunkaKremikExterni>("bunky1" + std::to_string(i), i);
    };
    const auto addEmpty = [this](int i) {
        bunky0[i] = &MCbunky.add<CbunkaPrazdnaKremikExterni>("bunky0" + std::to_string(i), i);
    };
    addEmpty(1);  // from the far ones to the near ones
    addFull(1);
    addFull(3);
    addEmpty(3);
    addFull(0);
    addEmpty(0);
    addEmpty(2);
    addFull(2);
    for (Cell* cell : bunky1) cell->moveTo(cell->zacatek);
    for (Cell* cell : bunky0) cell->moveTo(cell->zacatek);
}

void CpoloKremik2::kresleni() {
    switch (POZICE) {
        case eighths:
            return assembleCell();
        case pause:
            cas += 1 / sceneSize.framesPerSecond;
            if (cas <= CEKAT) return;
            cas = 0;
            POZICE = exchange;
            return;
        case exchange:
            return exchangeCell();
        case shrinking:
            return shrink();
        case crystal:
            return assembleCrystal();
        case done:
            return;
    }
}

void CpoloKremik2::assembleCell() {
    const bool isMoving = isFar(*bunky1[0], rychlost);
    const auto move = [isMoving](Cell& cell) {
        if (isMoving)
            approach(cell, cell.konec, rychlost);
        else
            cell.moveTo(cell.konec);
    };
    for (auto* cell : bunky1) move(*cell);
    for (auto* cell : bunky0) {
        move(*cell);
        cell->MCkonecCar.visible = isMoving;
    }
    if (!isMoving) POZICE = pause;
}

// The finished cell gives way to a single item that looks the same; the others wait around it.
void CpoloKremik2::exchangeCell() {
    constexpr int first = 20;  // it belongs where the finished one stands
    MCbunky.removeAll();
    bunky1.clear();
    bunky0.clear();
    for (int i = 0; i < pocetVelkych; ++i) {
        auto& cell = MCbunky.add<CbunkaCelaKremikExterni>("velkeBunky" + std::to_string(i), i);
        cell.moveTo(cell.zacatek);
        cell.visible = i == first;
        cell.colour = kit::diamond::farBack(std::pow(0.6, (pocetVelkych - 1 - i) / perLayer));
        velkeBunky.push_back(&cell);
    }
    POZICE = shrinking;
    onCellDone();
}

void CpoloKremik2::shrink() {
    VELIKOST *= 0.95;
    if (VELIKOST <= 0.5) {
        VELIKOST = 0.5;
        for (auto* cell : velkeBunky) cell->visible = true;
        MCbunky.moveTo(crystalPlace());
        POZICE = crystal;
    } else {
        approach(MCbunky, crystalPlace(), rychlost * 1.5);
    }
    for (auto* cell : velkeBunky) cell->setScale(VELIKOST);
}

void CpoloKremik2::assembleCrystal() {
    const bool isMoving = isFar(*velkeBunky[0], rychlost2);
    for (auto* cell : velkeBunky) {
        if (isMoving)
            approach(*cell, cell->konec, rychlost2);
        else
            cell->moveTo(cell->konec);
    }
    if (isMoving) return;
    POZICE = done;
    akceKresleni.stop();
}

// A step by hand leaves out the pause.
void CpoloKremik2::tlacitkoKlikY() {
    akceKresleni.stop();
    kresleni();
    if (POZICE == pause) POZICE = exchange;
}

}  // namespace pol_kremik
