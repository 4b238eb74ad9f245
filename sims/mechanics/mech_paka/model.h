// A lever with ten hooks on each side: the moment of each side, and how the beam turns after them.
#pragma once

#include <array>
#include <string>

namespace mech_paka {

// Indices 0..9 on the left from the outer end, 10..19 on the right outwards.
constexpr int hookCount = 20;
constexpr int dilek = 30;            // px between hooks
constexpr double posunYO = 4.5;      // px from the pivot down to the hooks
constexpr double maxRotace = 16.45;  // degrees
// px: a weight's height by its mass.
constexpr std::array<double, 6> vysky{0, 33.1, 43.1, 0, 0, 73.1};

// A hook's signed number: -10..-1 on the left, 1..10 on the right.
constexpr int numberOf(int hook) { return hook < 10 ? hook - 10 : hook - 9; }
constexpr int hookAt(int number) { return number < 0 ? number + 10 : number + 9; }

using Masses = std::array<int, hookCount>;  // hanging on each hook

struct Moment {
    int value = 0;
    std::string sum = "0";  // "3•10 + 5•3 = 45"
};
Moment moment(const Masses&, int side);  // -1: left, 1: right

// The beam's turning: slow at first, then ever faster.
struct Tilt {
    int m1 = 0, m2 = 0;     // moments of the left and the right side
    double cas = 0;         // grows from frame to frame, and the steps with it
    double rotation = 0;    // degrees, positive with the right end down
    double rotacePred = 0;  // after the previous frame

    void restart() { cas = 1.1; }
    void step();
};

}  // namespace mech_paka
