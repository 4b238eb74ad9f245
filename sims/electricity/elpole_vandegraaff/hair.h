// How far a tuft of hair is charged: its level grows from frame to frame while the generator runs,
// and sinks again after it.
#pragma once

#include <algorithm>
#include <array>

#include "stage/colour.h"

namespace elpole_vandegraaff {

constexpr int hairCount = 42;
// The hairs' greys, in turn.
constexpr std::array<stage::Colour, 5> sedeBarvy{0xAAAAAA, 0xCCCCCC, 0xA9A9A9, 0xBBBBBB, 0xBDBDBD};

struct Level {
    double cas = 0;  // the level, from 1, hanging, to 1000, standing on end

    int zmenaChochol() const { return std::max(1, int(cas)); }  // what the hairs follow
    bool kresliChochol() const { return cas > 1; }              // raised, and not yet down again

    void nabijeni() { cas = std::min(1.2 * (cas + 1), 1000.0); }  // a step of charging
    void vybijeni() {                                             // and of discharging
        cas /= cas < 200 ? 1.5 : cas < 400 ? 1.2 : cas < 500 ? 1.1 : cas < 600 ? 1.08 : 1.04;
        cas = std::max(cas, 1.0);
    }
    // A frame. Answers whether the hairs move.
    bool step(bool charges) {
        if (!charges && !kresliChochol()) return false;
        charges ? nabijeni() : vybijeni();
        return true;
    }
};

}  // namespace elpole_vandegraaff
