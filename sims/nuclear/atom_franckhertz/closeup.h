// One electron among atoms of mercury. A slow one bounces off; one that is fast enough makes the
// atom it hits shine, and begins again from rest.
#pragma once

#include <array>
#include <optional>

#include "stage/film.h"

namespace atom_franckhertz {

// Where the line through A and B meets a circle first, as seen from A.
std::optional<stage::Point> getCircleLineIntersectionPoint(stage::Point A, stage::Point B,
                                                           stage::Point stred, double polomer);

class Ukazka {
public:
    explicit Ukazka(stage::Item& MCukazka);
    static constexpr double u_sirka = 220, u_vyska = 120;  // px

    void dejStart();              // a new height and direction for the electron
    void u_zmena(double napeti);  // 0 to 20
    void nakresliUkazka();        // one frame
    void rozhazej();              // the atoms

private:
    void postavPanel();
    void pohni();
    void srazka(int k);
    int urciNaraz(stage::Point P0, stage::Point P1) const;
    void vstup();
    void umisti();

    static constexpr int u_pocetHg = 15;
    stage::Item& MCukazka;
    stage::Item *MCplus, *MCminus, *MCelektron;
    std::array<stage::Film*, u_pocetHg> MCrtut;

    double u_startX = -8, u_startY = 0;  // px: the electron
    double u_uhelR = 0;                  // rad: its direction
    double u_rychlost = 0;               // px a frame
    double u_zrychleni = 0;              // px a frame squared, to the right
    bool u_srazka = false;               // an atom shines
    int u_srazet;                        // the atom that it hit last
};

}  // namespace atom_franckhertz
