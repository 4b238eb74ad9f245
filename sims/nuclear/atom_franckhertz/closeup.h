// One electron among atoms of mercury. A slow one bounces off; one that is fast enough makes the
// atom it hits shine, and begins again from rest. Names with u_ belong to this sample, `MCukazka`.
#pragma once

#include <array>
#include <optional>

#include "stage/film.h"

namespace atom_franckhertz {

class CloseUp {
public:
    explicit CloseUp(stage::Item& MCukazka);
    static constexpr double u_sirka = 220, u_vyska = 120;  // px: its width and height
    static constexpr double highestVoltage = 20;           // on a scale without a unit

    void dejStart();  // a new height and direction for the electron
    void u_zmena(double voltage);
    void nakresliUkazka();  // one frame
    void scatter();         // the atoms

private:
    void buildPanel();
    void move();
    void collide(int index);  // with this atom
    // The atom that it hits on its way from P0 to P1.
    std::optional<int> urciNaraz(stage::Point P0, stage::Point P1) const;
    void enter();  // begins anew when it has gone out
    void placeElectron();

    static constexpr int u_pocetHg = 15;  // atoms
    stage::Item& MCukazka;
    stage::Item *MCplus, *MCminus, *MCelektron;
    std::array<stage::Film*, u_pocetHg> atoms;

    double u_startX = -8, u_startY = 0;  // px: the electron
    double u_uhelR = 0;                  // rad: its direction
    double u_rychlost = 0;               // px a frame
    double u_zrychleni = 0;              // px a frame that it gains in a frame, to the right
    bool u_srazka = false;               // an atom shines
    std::optional<int> u_srazet;         // the atom that it hit last
};

}  // namespace atom_franckhertz
