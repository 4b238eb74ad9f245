// Motion along a straight road: even, speeding up from rest, or slowing down to a stop.
#pragma once

#include <vector>

#include "stage/colour.h"

namespace mech_pohyb {

constexpr double prirustek = 1 / 24.0;                // s: a frame
constexpr double nejvyssiRychlost = 120 / 3.6 + 0.2;  // m/s: the slider's end

enum class Druh { rovnomerny, zrychleny, zpomaleny };

struct Jizda {  // one run
    Druh druh = Druh::rovnomerny;
    double rychlost0 = 0;  // m/s at its start
    double zrychleni = 0;  // m/s2; when slowing down, the deceleration

    double draha(double t) const;     // m
    double rychlost(double t) const;  // m/s
};

// Which of some values have been run already.
class Vyber {
public:
    explicit Vyber(int pocet) : pole(std::size_t(pocet)) {}
    void vymaz();
    void oznac(int i) { pole[i] = true; }
    int najdiVolnou(int i);  // i, or the next one that is free, round the end; marks it

private:
    std::vector<bool> pole;
};

// A run's colour: its hue says how large the value is, and mid-range colours are darker, to tell
// them apart.
stage::Colour barvaRychlosti(double v);
stage::Colour barvaZrychleni(double a);

}  // namespace mech_pohyb
