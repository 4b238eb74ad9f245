// The drive of a steam locomotive: crank, rod and piston, and the gear that moves the valve. The
// return crank swings the expansion link; the radius rod takes as much of that swing as the
// reversing lever lets it, and the combination lever adds a little of the piston's own way.
#pragma once

#include "stage/geometry.h"

namespace mf_parnistroj {

// Lengths in px, from joint to joint.
constexpr double klika = 42, ojnice = 330, pistnice = 152;  // crank, connecting rod, piston rod
constexpr double soupatko = 98;                             // the valve's width
constexpr double protiklika = -53;  // the return crank points back over the axle
constexpr double vystrednikovaTyc = 208, kulisovaTyc = 233, tahlo = 72;
constexpr double kombinacniPaka = 160, kulisovyCep = 7;  // the radius rod joins it near its top
constexpr double spojovaciTyc = 40;
constexpr stage::Point kulisniCep{0, 71};  // where the eccentric rod moves the link
constexpr stage::Point ramenoTahla{-54, 32}, ramenoTyce{35, 48};  // of the reversing lever
constexpr double polomerKulisy = 188;  // of the link's slot, around the radius rod's front end
constexpr double reverzniTyc = -560;   // it reaches back to the cab

// Places that stay, px.
constexpr stage::Point naprava{620, 640};  // the axle that drives
constexpr double roztecKol = 190;          // from one driving axle to the next
constexpr double valecY = naprava.y, soupatkoX = naprava.x + 480, soupatkoY = naprava.y - 98;
constexpr stage::Point kulisa{naprava.x + 207, naprava.y - 91};
constexpr stage::Point reverzniPaka{naprava.x + 209, naprava.y - 158};
constexpr double zaves = -85;      // from the valve's middle to the combination lever
constexpr double spojovaciY = 36;  // from the piston rod down to the union link

// A part that is moved: where its own origin lies, and its turn.
struct Poloha {
    stage::Point kde;
    double otoceni = 0;                            // degrees
    stage::Point bod(stage::Point vlastni) const;  // where a point of its own is
};

struct Rozvod {
    // The crank's angle in radians, 0 straight down; the lever's turn in degrees, 0 forward.
    Rozvod(double uhel, bool vpred, double paka);

    stage::Point cep;  // the crank pin
    Poloha MCojnice, MCpist, MCsoupatkovaTyc;
    Poloha MCkombinacniPaka, MCspojovaciTyc;
    Poloha MCvystrednik, MCvystrednikovaTyc, MCkulisa;
    Poloha MCkulisovaTyc, MCreverzacniTahlo;
};

}  // namespace mf_parnistroj
