// What the diver is made of: a bottle, a dropper, a measuring cylinder, a hand and a cap.
#pragma once

#include "stage/film.h"

namespace mech_kartezian {

constexpr double stul = 340;  // px: y of the bench

// The bottle's outline from its foot up: it stands at (0, 0), its mouth is `hrdlo` high.
constexpr double hrdlo = -288, pulHrdla = 15, pulPet = 62;
constexpr double zPoloviny = 140, plny = 232;  // px: the water in it before and after the pouring

// A dropper, its tip at (0, 0) below, its rubber bulb above. `voda` is the part of its inside that
// is full of water, `stisk` how far the bulb is pressed together.
constexpr double vyskaKapatka = 92;
void nakresliKapatko(stage::Drawing&, double voda, double stisk = 0);
void nakresliVrsek(stage::Drawing&, double otoceni);  // a cap, its lower edge at (0, 0)

// 1 to 35: it fills. 36 to 51: capped, and squeezed ever harder, with the diver in it.
class Pet : public stage::Film {
public:
    Pet();

    static constexpr int konec = 35, plna = 36, stisknuta = 51;
    stage::Film& MCkapatko;  // 14 to 29: it sinks

private:
    stage::Item& predek = add("predek");  // glass and fingers before the diver
};

// It stands on the bench, and turns about its lip, which is its origin.
class Odmerka : public stage::Film {
public:
    static constexpr double sirka = 64, vyska = 178, plna = 150;  // px: inside; the water's depth
    Odmerka();
    stage::Item& MCmaska;  // its upper edge is the water's surface

private:
    stage::Item& voda = add("voda");
};

// A hand, its arm reaching to the upper right. 1: it is empty; then it holds a dropper: 2 to 13 air
// leaves that, then water comes in; from "stred" on the hand lets go.
class Ruka : public stage::Film {
public:
    Ruka();
    static constexpr int nasava = 14, plna = 23, stred = 24, pusteno = 34;

private:
    stage::Item& kapatko = add("kapatko");
    stage::Film &MCprostrednicek, &MCprstenicek, &MCmalicek;
};

}  // namespace mech_kartezian
