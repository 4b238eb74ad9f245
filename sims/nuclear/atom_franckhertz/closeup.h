// One electron among atoms of mercury. A slow one bounces off; one that is fast enough makes the
// atom it hits shine, and begins again from rest.
#pragma once

#include <array>
#include <optional>

#include "stage/film.h"

namespace atom_franckhertz {

// Where the line through A and B meets a circle first, as seen from A.
std::optional<stage::Point> getCircleLineIntersectionPoint(stage::Point A, stage::Point B,
                                                           stage::Point middle, double radius);

class CloseUp {
public:
    explicit CloseUp(stage::Item& MCukazka);
    static constexpr double u_sirka = 220, u_vyska = 120;  // px: its width and height

    void dejStart();               // a new height and direction for the electron
    void u_zmena(double voltage);  // 0 to 20
    void nakresliUkazka();         // one frame
    void scatter();                // the atoms

private:
    void buildPanel();
    void move();
    void collide(int k);
    int urciNaraz(stage::Point P0, stage::Point P1) const;  // the atom that it hits
    void enter();                                           // begins anew when it has gone out
    void placeElectron();

    static constexpr int u_pocetHg = 15;  // atoms
    stage::Item& MCukazka;
    stage::Item *MCplus, *MCminus, *MCelektron;
    std::array<stage::Film*, u_pocetHg> atoms;

    double u_startX = -8, u_startY = 0;  // px: the electron
    double u_uhelR = 0;                  // rad: its direction
    double u_rychlost = 0;               // px a frame
    double u_zrychleni = 0;              // px a frame squared, to the right
    bool u_srazka = false;               // an atom shines
    int u_srazet;                        // the atom that it hit last
};

}  // namespace atom_franckhertz
