// The crystal as it is drawn on paper: it is laid flat, and each bond shows its two electrons.
#pragma once

#include <array>

#include "sims/electricity/pol_kremik/crystal.h"
#include "stage/time.h"

namespace pol_kremik {

class CpoloKremik3 : public stage::Item {
public:
    CpoloKremik3();

private:
    static constexpr int rows = 5, columns = 7;

    // px on the scene of 1 px along each axis of the lattice
    struct Axes {
        stage::Point x, y, z;
    };

    // The bonds of an atom lie along its column and along its row.
    struct Way {
        int place, count;            // which atom of that line it is, and how many there are
        int toNext;                  // from its index to the next one's
        stage::Point along, across;  // px on the scene of 1 px
    };
    std::array<Way, 2> ways(int k) const;

    void kresleni();          // a frame
    void vypocitejodstupy();  // turns the axes
    void otoc();              // moves and draws the atoms
    void drawAslant(int k);
    void drawFlat(int k);
    void drawSurroundings();

    double cas = 0;                        // rad: the clock of the swings
    double otoceniX = -60, otoceniZ = 20;  // degrees
    bool HOTOVO = false;                   // it lies flat
    Axes axes;
    std::array<stage::Point, rows * columns> atoms;  // px from the middle
    stage::Item& surroundings = add("surroundings");
    stage::Item& MCatomy = add("MCatomy");
    stage::Item& electrons = MCatomy.add("elektrony");
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
