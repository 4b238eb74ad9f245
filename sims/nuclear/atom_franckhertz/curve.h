// The current through the tube against the voltage.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace atom_franckhertz {

constexpr double highestVoltage = 15;           // V: the end of the scale
constexpr stage::Point highestPeak{14.6, 172};  // V, px

// The current at U volts, in px: none before the electrons overcome the braking voltage, hardly any
// where they have just lost 4.9 eV once more and it turns them back. Each peak is higher than the
// last one.
constexpr double currentAt(double U) {
    constexpr std::array<stage::Point, 8> bends{
        {{0, 0}, {1.5, 0}, {4.8, 66}, {6, 5}, {9.7, 120}, {11.2, 12}, highestPeak, {16.1, 20}}};
    std::size_t i = 1;
    while (i + 1 < bends.size() && U > bends[i].x) ++i;
    const stage::Point a = bends[i - 1], b = bends[i];
    return a.y + (b.y - a.y) * stage::smooth(U, a.x, b.x);
}

}  // namespace atom_franckhertz
