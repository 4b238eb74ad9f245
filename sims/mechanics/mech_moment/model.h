// Four bodies of one radius roll down a board, from standstill and without slipping. How much of
// the fall goes into the spin depends on where their mass lies: a = g sin(alpha) / (1 + k) with
// k = I / (m r^2).
#pragma once

#include <array>
#include <cmath>

#include "sims/mechanics/common/tilted_board.h"
#include "stage/colour.h"

namespace mech_moment {

using kit::Point3;

struct Kind {
    double k;                              // I / (m r^2)
    stage::Colour outline, light, medium;  // of its outline and its two-coloured pattern
};
// In the order of the lanes, from the right edge on; the first one is the fastest.
constexpr std::array<Kind, 4> kinds{{
    {2.0 / 5, 0xF47378, 0xFBCFD0, 0xF8A1A4},  // solid sphere
    {1.0 / 2, 0x309FCF, 0xC8EBFA, 0x60C5F1},  // solid cylinder
    {2.0 / 3, 0xC785C8, 0xEDD3ED, 0xDAAADB},  // hollow sphere
    {1.0, 0x8389E0, 0xD3D5F5, 0xAAAEEB},      // hollow cylinder
}};

// What the whole race shares.
struct globalniMoment : kit::TiltedBoard {
    globalniMoment() : TiltedBoard{.otoceniX = -80, .otoceniZ = -30} {}

    static constexpr double otoceniXmin = -88, otoceniXmax = -70;  // degrees
    static constexpr double otoceniZmin = -89, otoceniZmax = -2;
    static constexpr double prirustek = 1.0 / 24;                   // s: the step
    static constexpr double g = 10;                                 // m/s^2
    static constexpr double pomer = 420;                            // px a metre
    static constexpr double laneWidth = sirkaDeska / kinds.size();  // px
    static constexpr double zacatek = 10;  // px from the upper end to the start
    static constexpr double konec = 480;   // px: who has fallen so far is out of sight
    static constexpr double smallest = 5, largest = 40;  // px: the radii to choose from
    static constexpr double firstRadius = 35;            // px

    double cas = 0;                // s
    double polomer = firstRadius;  // px: the radius of all four

    void setTilt(double degrees) { uhelVyska = -stage::radians(degrees); }
    double acceleration(double k) const { return -g * std::sin(uhelVyska) / (1 + k); }  // m/s^2
    double metreTime(double k) const { return std::sqrt(2 / acceleration(k)); }         // s for 1 m
};

}  // namespace mech_moment
