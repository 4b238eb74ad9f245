// Fifteen pendulums, each a little shorter than its neighbour: in a minute they make 51, 52, ... 65
// swings. Let go together, s = A cos(2 pi t / T), they drift apart into waves and are in line again
// after each minute.
#pragma once

#include <algorithm>
#include <cmath>

#include "stage/geometry.h"

namespace kv_vlnomach {

constexpr int pocetKouli = 15;           // balls
constexpr int fewestSwings = 51;         // in a minute: of the first and longest pendulum
constexpr double delkaKyvadel = 240;     // px: from the first to the last
constexpr double longest = 74.04844291;  // px: the first pendulum, from the rod to its ball

// They all start at the same angle: that of a pendulum 214 px long whose ball is 45 px aside.
constexpr double delkaMatematicke = 214, amplituda = 45;                         // px
inline double uhelRozjezd() { return std::asin(amplituda / delkaMatematicke); }  // rad

struct Pendulum {
    double poloha0;     // px: its place in the row
    double perioda0;    // s: T
    double delka0;      // px: from the rod to the ball's centre; it grows with T squared
    double amplituda0;  // px: A

    explicit Pendulum(int k)
        : poloha0(k * delkaKyvadel / (pocetKouli - 1) - delkaKyvadel / 2),
          perioda0(1 / ((fewestSwings + k) / 60.0)),
          delka0(longest * std::pow(double(fewestSwings) / (fewestSwings + k), 2)),
          amplituda0(delka0 * amplituda / delkaMatematicke) {}

    // px: how far it stands aside, to the back at first
    double displacement(double cas) const {
        return amplituda0 * std::cos(2 * stage::pi * cas / perioda0);
    }
    // Whole swings since the start; from its first one in the second minute on, since the minute
    // began.
    int pocet(double cas) const {
        const double thisMinute = cas - 60 * std::floor(cas / 60);
        return int(std::floor((cas < 60 + perioda0 ? cas : thisMinute) / perioda0));
    }
};

// The board that holds all balls at the start. It springs away from them, and then aside.
struct ReleaseBoard {
    static constexpr double end = 2.4;  // s: it is out of sight
    double dx = 0, dy = 0;              // px: how far it has gone along the row, and to the front

    explicit ReleaseBoard(double cas) {
        if (cas <= 0) return;
        constexpr double turnsAside = 0.35;  // s: until then it moves to the front
        const double toFront = std::min(cas, turnsAside), aside = cas - toFront;  // s
        dy = 4 + 400 * toFront * toFront;  // 4: clear of the balls at once
        dx = 100 * aside * aside;
    }
};

}  // namespace kv_vlnomach
