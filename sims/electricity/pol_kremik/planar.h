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
    static constexpr int radky = 5, sloupce = 7;

    // px on the scene of 1 px along each axis of the lattice
    struct Osy {
        stage::Point x, y, z;
    };

    void kresleni();
    void vypocitejodstupy();
    void otoc();
    void nakresliSikmo(int k);
    void nakresliRovne(int k);
    void nakresliOkoli();

    double cas = 0;                        // rad: the clock of the swings
    double otoceniX = -60, otoceniZ = 20;  // degrees
    bool HOTOVO = false;                   // it lies flat
    Osy osy;
    std::array<stage::Point, radky * sloupce> atomy;  // px from the middle
    stage::Item& MCatomy = add("MCatomy");
    stage::Item& elektrony = MCatomy.add("elektrony");
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
