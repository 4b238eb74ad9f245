// The current through the tube against the voltage.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace atom_franckhertz {

constexpr double highestPeak = 172;  // px

// px at so many volts. It falls each time the electrons have 4.9 eV to lose, and each peak is
// higher than the last one.
constexpr double currentAt(double U) {
    struct Bend {
        double U, I;
    };
    constexpr std::array<Bend, 7> bends{
        {{0, 0}, {4.8, 66}, {6, 26}, {9.7, 120}, {11.2, 58}, {14.6, highestPeak}, {16.1, 100}}};
    std::size_t i = 1;
    while (i + 1 < bends.size() && U > bends[i].U) ++i;
    const Bend &a = bends[i - 1], &b = bends[i];
    return a.I + (b.I - a.I) * stage::smooth(U, a.U, b.U);
}

}  // namespace atom_franckhertz
