// Foucault's pendulum: it keeps its plane while the Earth turns away below it. On the ground the
// plane turns once in T = 23 h 56 min / |sin latitude|; on the equator never.
#pragma once

#include <cmath>
#include <string>

#include "common/view3d.h"
#include "stage/geometry.h"
#include "stage/numbers.h"

namespace gp_foucalt {

constexpr double prirustek = 1.0 / 24;      // s that a frame takes
constexpr int rychlost = 2;                 // the pendulum's time runs so much faster
constexpr double pohyb = 1.5;               // degrees that the Earth or the sky turns in a frame
constexpr double pomerPohyb = 360 / pohyb;  // frames in a day
constexpr double Thvezdny = 86164;          // s: the sidereal day

constexpr double polomerZeme = 100;  // px
constexpr double skyRadius = 190;    // px: of the sphere with the stars

// The pendulum on the globe; the large one beside it is twice that size.
constexpr double delkaKyvadla = 100, polomerKoule = 6,
                 polomerDial = 44;  // px: its length, the bob, the dial
constexpr double threadEnd = 0.84, bobMiddle = 0.9, tipStart = 0.96;  // of its length

// The pendulum, and how the Earth and the sky are seen.
struct globalniFoucalt {
    bool ZMENA = true;        // the sky turns round the Earth, else the Earth below the sky
    bool nakresleno = false;  // the small dial is drawn for this place and view
    double otocenoX = 60;     // degrees: the tilt of the view
    double otocenoZ = 60;     // degrees: the Earth's turn about its axis
    double cas = 0;           // s since the pendulum was let go
    double STOCENI = 0;       // rad that its plane has turned on the ground, from east to south
    double faze = -stage::pi / 2;  // rad: where its swing begins

    static constexpr double perioda = 0.5;  // s: a swing takes 2 pi of these
    // From -1 to 1: how far it has swung, against the plane's direction.
    double displacement() const { return std::sin(cas / perioda + faze); }

    void turnPlane(double angle) {  // rad; STOCENI stays between 0 and 2 pi
        STOCENI += angle;
        if (STOCENI < 0) STOCENI += 2 * stage::pi;
        STOCENI = std::fmod(STOCENI, 2 * stage::pi);
    }
};

// How the plane turns at a latitude in degrees, north positive.
struct PlaneTurn {
    explicit PlaneTurn(double latitude) : sine(std::sin(stage::radians(latitude))) {}

    bool isNone() const { return sine == 0; }
    double period() const { return std::abs(Thvezdny / sine); }       // s: T
    double perFrame() const { return stage::radians(pohyb) * sine; }  // rad
    std::string text() const {                                        // T in hours and minutes
        const int minutes = int(stage::rounded(period() / 60));
        return std::to_string(minutes / 60) + ":" + std::to_string(minutes % 60);
    }

private:
    double sine;
};

}  // namespace gp_foucalt
