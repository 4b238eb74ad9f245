// How far a tuft of hair is charged: its level grows from frame to frame while the generator runs,
// and sinks again after it.
#pragma once

#include <array>

#include "stage/colour.h"

namespace elpole_vandegraaff {

constexpr int hairCount = 42;
constexpr std::array<stage::Colour, 5> sedeBarvy{0xAAAAAA, 0xCCCCCC, 0xA9A9A9, 0xBBBBBB, 0xBDBDBD};

struct Level {
    double cas = 0;              // the level, from 1, hanging, to 1000, standing on end
    int zmenaChochol = 1;        // its whole part, which the hairs follow
    bool kresliChochol = false;  // raised, and not yet down again

    // A step of charging, of discharging. Each answers whether it has come to its end.
    bool nabijeni() {
        kresliChochol = true;
        cas = 1.2 * (cas + 1);
        if (cas > 1000) cas = 1000;
        zmenaChochol = int(cas);
        return cas == 1000;
    }
    bool vybijeni() {
        cas /= cas < 200 ? 1.5 : cas < 400 ? 1.2 : cas < 500 ? 1.1 : cas < 600 ? 1.08 : 1.04;
        kresliChochol = cas > 1;
        if (!kresliChochol) cas = 1;
        zmenaChochol = int(cas);
        return !kresliChochol;
    }
};

}  // namespace elpole_vandegraaff
