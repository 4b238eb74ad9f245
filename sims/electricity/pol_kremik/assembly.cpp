#include "sims/electricity/pol_kremik/assembly.h"

#include <cmath>

#include "sims/electricity/common/diamond_cell.h"

namespace pol_kremik {

using stage::Point;

namespace {

constexpr double rychlost = 1.04, rychlost2 = 1.03;  // what a frame divides the way left by
constexpr double CEKAT = 1;                          // s
constexpr int pocetVelkych = 27, vrstva = 9;         // cells of the crystal, of a layer
constexpr double tlacitko = 36;                      // px: smaller than usual, clear of the crystal

Point zacatek() { return stred + Point{0, odstupy().z}; }  // of all the cells together
Point konecPosunu() { return zacatek() + Point{-59, 77}; }

// A frame's part of the way to where it belongs.
void pribliz(stage::Item& item, Point cil, double delitel) {
    item.moveTo(cil + (item.place() - cil) * (1 / delitel));
}

bool jeDaleko(const Bunka& bunka, double delitel) {
    return std::abs(bunka.x - bunka.konec.x) / delitel > polomerAtom;
}

}  // namespace

CpoloKremik2::CpoloKremik2(std::function<void()> hotovaBunka)
    : hotovaBunka(std::move(hotovaBunka)),
      tlacitka(*this, {velikosti.gap, scena.height - velikosti.gap - tlacitko}, tlacitko) {
    MCbunky.finger = stage::Finger::through;
    kit::ringWhile(tlacitka.tlacitkoG, [this] { return akceKresleni.isRunning(); });
    tlacitka.tlacitkoG.onTap = [this](auto&) {
        if (POZICE != konec) akceKresleni.start();
    };
    tlacitka.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    tlacitka.tlacitkoR.onTap = [this](auto&) {
        akceKresleni.stop();
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

void CpoloKremik2::nastaveni() {
    POZICE = osminy;
    VELIKOST = 1;
    cas = 0;
    MCbunky.removeAll();
    MCbunky.moveTo(zacatek());
    velkeBunky.clear();
    bunky1.assign(4, nullptr);
    bunky0.assign(4, nullptr);
    const auto plna = [this](int i) {
        bunky1[i] = &MCbunky.add<CbunkaKremikExterni>("bunky1" + std::to_string(i), i);
    };
    const auto prazdna = [this](int i) {
        bunky0[i] = &MCbunky.add<CbunkaPrazdnaKremikExterni>("bunky0" + std::to_string(i), i);
    };
    prazdna(1);  // from the far ones to the near ones
    plna(1);
    plna(3);
    prazdna(3);
    plna(0);
    prazdna(0);
    prazdna(2);
    plna(2);
    for (Bunka* bunka : bunky1) bunka->moveTo(bunka->zacatek);
    for (Bunka* bunka : bunky0) bunka->moveTo(bunka->zacatek);
}

void CpoloKremik2::kresleni() {
    switch (POZICE) {
        case osminy:
            return slozBunku();
        case pauza:
            cas += 1 / scena.framesPerSecond;
            if (cas <= CEKAT) return;
            cas = 0;
            POZICE = vymena;
            return;
        case vymena:
            return vymenBunku();
        case zmenseni:
            return zmensi();
        case krystal:
            return slozKrystal();
        case konec:
            return;
    }
}

void CpoloKremik2::slozBunku() {
    const bool leti = jeDaleko(*bunky1[0], rychlost);
    const auto posun = [leti](Bunka& bunka) {
        if (leti)
            pribliz(bunka, bunka.konec, rychlost);
        else
            bunka.moveTo(bunka.konec);
    };
    for (auto* bunka : bunky1) posun(*bunka);
    for (auto* bunka : bunky0) {
        posun(*bunka);
        bunka->MCkonecCar.visible = leti;
    }
    if (!leti) POZICE = pauza;
}

// The finished cell gives way to a single item that looks the same; the others wait around it.
void CpoloKremik2::vymenBunku() {
    constexpr int prvni = 20;
    MCbunky.removeAll();
    bunky1.clear();
    bunky0.clear();
    for (int i = 0; i < pocetVelkych; ++i) {
        auto& bunka = MCbunky.add<CbunkaCelaKremikExterni>("velkeBunky" + std::to_string(i), i);
        bunka.moveTo(bunka.zacatek);
        bunka.visible = i == prvni;
        bunka.colour = kit::diamond::farBack(std::pow(0.6, (pocetVelkych - 1 - i) / vrstva));
        velkeBunky.push_back(&bunka);
    }
    POZICE = zmenseni;
    hotovaBunka();
}

void CpoloKremik2::zmensi() {
    VELIKOST *= 0.95;
    if (VELIKOST <= 0.5) {
        VELIKOST = 0.5;
        for (auto* bunka : velkeBunky) bunka->visible = true;
        MCbunky.moveTo(konecPosunu());
        POZICE = krystal;
    } else {
        pribliz(MCbunky, konecPosunu(), rychlost * 1.5);
    }
    for (auto* bunka : velkeBunky) bunka->setScale(VELIKOST);
}

void CpoloKremik2::slozKrystal() {
    const bool leti = jeDaleko(*velkeBunky[0], rychlost2);
    for (auto* bunka : velkeBunky) {
        if (leti)
            pribliz(*bunka, bunka->konec, rychlost2);
        else
            bunka->moveTo(bunka->konec);
    }
    if (leti) return;
    POZICE = konec;
    akceKresleni.stop();
}

// A step by hand leaves out the pause.
void CpoloKremik2::tlacitkoKlikY() {
    akceKresleni.stop();
    kresleni();
    if (POZICE == pauza) POZICE = vymena;
}

}  // namespace pol_kremik
