// What moves by itself: the bubbles in the boiler, the flames below it, the smoke above it.
#pragma once

#include <functional>
#include <vector>

#include "sims/thermodynamics/mf_parnistroj/model.h"
#include "stage/film.h"
#include "stage/time.h"

namespace mf_parnistroj {

// Water with bubbles. Above the firebox it is deeper, and they rise along its sloping back wall.
class Kotel : public stage::Item {
public:
    explicit Kotel(const Jizda&);

    // px below the item's origin: the surface, the barrel's floor, that of the water at the fire
    static constexpr double zacatek = 100, konec1 = 300, konec2 = 360;
    double rychlostBublin = 0;  // px a frame

private:
    static constexpr int bublin = 30, sikmych = 10;  // the first ten rise aslant
    void nahoda1(int i);                             // somewhere over the fire
    void nahoda2(int i);                             // somewhere in the barrel
    void onEnter();

    const Jizda& jizda;
    std::vector<stage::Item*> MCbublina;
    stage::EveryFrame kazdySnimek{*this, [this] { onEnter(); }};
};

// How much larger flames are at a speed.
inline double velikostPlamene(double rychlost) { return 1 + 0.0025 * rychlost; }

// It flickers without end, and takes its size from the speed whenever it begins anew.
class Ohen : public stage::Film {
public:
    Ohen(int poradi, const Jizda&);
    void zapal();  // from anywhere

private:
    static constexpr int snimku = 50;
};

// Puffs of smoke over the chimney's mouth. They are used again and again.
class Kour : public stage::Item {
public:
    void delatKour(double rychlost);  // one puff more; below 0 the engine goes backwards
    void posun();                     // every frame

private:
    static constexpr std::size_t maxPocetCastic = 50;
    struct Castice {
        stage::Item* Ckour;
        double rychlost;  // px a frame, to the left
    };
    std::vector<Castice> casticeKoure;
};

}  // namespace mf_parnistroj
