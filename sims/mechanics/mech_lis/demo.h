// Pascal's law on two pistons of different widths: the water that leaves the narrow cylinder rises
// in the wide one.
#pragma once

#include "stage/item.h"

namespace mech_lis {

constexpr double prirustek = 1.0 / 24;  // s: a step, of the jack too

class Demo {
public:
    explicit Demo(stage::Item& scene);
    void pohybPistu12();  // a step
    void reset();
    bool isOver() const;

    bool kreslit2 = false;  // it runs

private:
    void drawGlass();
    void drawPistons();
    void showWater();  // up to both pistons

    // MCpist11 is the narrow piston, MCpist22 the wide one. Their forces stand before the glass.
    stage::Item &water, &glass, &MCpist11, &MCpist22;
};

}  // namespace mech_lis
