// Planets under the gravity of the Sun alone. One step is about 1.16 days, a year 314 of them.
#pragma once

#include <array>
#include <cmath>

#include "sims/gravitation/common/bodies.h"
#include "stage/colour.h"
#include "stage/geometry.h"

namespace gp_sl_soustava {

using stage::Point;

constexpr double prirustek = 1.0 / 24;              // s that a step takes
constexpr double pomerT = 27.905553880075708;       // days of a planet's time in a second
constexpr double cas = prirustek * pomerT * 86400;  // s of a planet's time in a step
constexpr double pomerS = 1.2e9;                    // m in a px of the scene
constexpr double pomerV = 500;                      // m/s in a px of a speed arrow
constexpr double kappa = 6.67384e-11;               // m^3 / (kg s^2): the gravitational constant
constexpr double Mslunce = 1.9891e30;               // kg: the Sun
constexpr Point sun{400, 200};                      // px: where the Sun stands

struct Kind {
    const char *name, *capitalised;  // in the names of its items
    stage::Colour colour, trailColour;
    double radius;           // px
    double distance, speed;  // of its real orbit, in px of the scene and of the arrow
    double period;           // days, in the demonstration
    // A start by chance: between these distances, at speeds from one to the other.
    double nearest, farthest, speedFrom, speedTo;  // px
};
constexpr double VzdMerkur = 145.0 / 3, VzdVenuse = 90, VzdZeme = 125,
                 VzdMars = 190;  // px: to the Sun
constexpr std::array<Kind, 4> kinds{{
    {"merkur", "Merkur", 0xFFFF00, 0xFFFF00, 5, VzdMerkur, 96, 88, (VzdMerkur / 2 + VzdVenuse) / 2,
     VzdVenuse, 48, 70},
    {"venuse", "Venuse", 0xFF9900, 0xFF9900, 10, VzdVenuse, 70, 226, (VzdMerkur + VzdZeme) / 2,
     VzdZeme, 70, 34},
    {"zeme", "Zeme", kit::planet::earth, 0x00CCFF, 10, VzdZeme, 60, 365, (VzdVenuse + VzdMars) / 2,
     VzdMars, 60, 38},
    {"mars", "Mars", 0xFF0000, 0xFF0000, 7, VzdMars, 48, 694, (VzdZeme + VzdMars) / 2, VzdMars, 48,
     36},
}};

struct Motion {
    Point place;                   // px
    Point velocity, acceleration;  // m/s, m/s^2

    double vzdalenostKeSlunci() const { return pomerS * distance(place, sun); }  // m: to the Sun
    double uhelS() const {  // radians: from the Sun to the planet
        return std::atan2(place.y - sun.y, place.x - sun.x);
    }

    // Towards the Sun; in its very middle there is no direction.
    void updateAcceleration() {
        const double r = vzdalenostKeSlunci(), g = r > 0 ? -kappa * Mslunce / (r * r) : 0;
        acceleration = stage::polar(g, uhelS());
    }

    // The speed changes first, and the place by the new speed: so the orbits stay closed.
    void step() {
        velocity = velocity + acceleration * cas;
        place = place + velocity * (cas / pomerS);
        updateAcceleration();
    }
};

}  // namespace gp_sl_soustava
