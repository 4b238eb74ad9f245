// What stands on the bench: the tube between its two coils, and the sources that feed gun and
// coils.
#pragma once

#include "sims/magnetism/mag_wehnelt/gun.h"

namespace mag_wehnelt {

constexpr double banka = 91.5;                          // px: the bulb's radius
constexpr stage::Point stred{329, 188};                 // px: its middle
constexpr double lavice = 296;                          // px: the y of the bench
constexpr Pohled pohled{-79.6, 15.5, 3};                // of the beam and the field
constexpr Pohled pohledElektrody{posunUhel, 0, 362.6};  // of the gun when it stands upright

// A source with its meter. Its sockets are on the side of the tube.
struct Zdroj {
    stage::Rect skrin;
    bool vlevo;  // of the tube
    const char* jednotka;
    int nejmene, nejvic;  // at the ends of its scale
    int znacka, delsi;    // from mark to mark, from long mark to long mark

    static constexpr double polomer = 44;  // px: of the meter's scale
    static constexpr double krajni = 60;   // degrees: the needle's at the scale's ends
    double uhel(double hodnota) const {
        return krajni * ((hodnota - nejmene) * 2 / (nejvic - nejmene) - 1);
    }
    stage::Point osa() const { return {skrin.x + skrin.width / 2, skrin.y + 66}; }  // of its needle
};
constexpr Zdroj zdrojNapeti{{12, 150, 132, lavice + 4 - 150}, true, "V", 0, 16, 1, 4},
    zdrojProudu{{496, 150, 132, lavice + 4 - 150}, false, "A", -14, 14, 2, 6};

void kresliSvetlo(stage::Drawing&);    // of the beam, on wall and bench
void kresliPristroj(stage::Drawing&);  // without the meters' needles and the front coil
void kresliPredniCivku(stage::Drawing&);

}  // namespace mag_wehnelt
