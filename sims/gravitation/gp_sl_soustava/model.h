// Planets under the gravity of the Sun alone. One step is about 1.16 days, a year 314 of them.
#pragma once

#include <array>
#include <cmath>

#include "sims/gravitation/common/bodies.h"
#include "stage/colour.h"
#include "stage/geometry.h"

namespace gp_sl_soustava {

using stage::Point;

constexpr double cas = 100459.99396827254;     // s of a planet's time in a step
constexpr double prirustek = 1.0 / 24;         // s that a step takes
constexpr double pomerT = 27.905553880075708;  // days of a planet's time in a second
constexpr double pomerS = 1.2e9;               // m in a px of the scene
constexpr double pomerV = 500;                 // m/s in a px of a speed arrow
constexpr double kappa = 6.67384e-11;          // m^3 / (kg s^2)
constexpr double Mslunce = 1.9891e30;          // kg
constexpr Point slunce{400, 200};              // px: where the Sun stands

struct Druh {
    const char *jmeno, *Jmeno;  // in the names of its items
    stage::Colour barva, barvaStopy;
    double sirka;                 // px: how wide it is when it meets others
    double vzdalenost, rychlost;  // of its real orbit, in px of the scene and of the arrow
    double perioda;               // days, in the demonstration
    // A start by chance: between these distances, at speeds from one to the other.
    double nejbliz, nejdal, odRychlosti, doRychlosti;  // px
};
constexpr double VzdMerkur = 145.0 / 3, VzdVenuse = 90, VzdZeme = 125, VzdMars = 190;
constexpr std::array<Druh, 4> druhy{{
    {"merkur", "Merkur", 0xFFFF00, 0xFFFF00, 5, VzdMerkur, 96, 88, (VzdMerkur / 2 + VzdVenuse) / 2,
     VzdVenuse, 48, 70},
    {"venuse", "Venuse", 0xFF9900, 0xFF9900, 10, VzdVenuse, 70, 226, (VzdMerkur + VzdZeme) / 2,
     VzdZeme, 70, 34},
    {"zeme", "Zeme", kit::planet::earth, 0x00CCFF, 10, VzdZeme, 60, 365, (VzdVenuse + VzdMars) / 2,
     VzdMars, 60, 38},
    {"mars", "Mars", 0xFF0000, 0xFF0000, 7, VzdMars, 48, 694, (VzdZeme + VzdMars) / 2, VzdMars, 48,
     36},
}};

struct Pohyb {
    Point misto;             // px
    Point rychlost, padani;  // m/s, m/s^2

    double vzdalenostKeSlunci() const { return pomerS * distance(misto, slunce); }  // m
    double uhelS() const {  // radians: from the Sun to the planet
        return std::atan2(misto.y - slunce.y, misto.x - slunce.x);
    }

    // Towards the Sun; in its very middle there is no direction.
    void zmenPadani() {
        const double r = vzdalenostKeSlunci(), g = r > 0 ? -kappa * Mslunce / (r * r) : 0;
        padani = stage::polar(g, uhelS());
    }

    // The speed changes first, and the place by the new speed: so the orbits stay closed.
    void krok() {
        rychlost = rychlost + padani * cas;
        misto = misto + rychlost * (cas / pomerS);
        zmenPadani();
    }
};

}  // namespace gp_sl_soustava
