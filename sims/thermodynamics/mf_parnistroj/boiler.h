// What moves by itself: the bubbles in the boiler, the flames below it, the smoke above it.
#pragma once

#include <vector>

#include "sims/thermodynamics/mf_parnistroj/model.h"
#include "stage/film.h"
#include "stage/time.h"

namespace mf_parnistroj {

// Water with bubbles. Above the firebox it is deeper, and they rise along its sloping back wall.
class Boiler : public stage::Item {
public:
    explicit Boiler(const Ride&);

    // px below the item's origin
    static constexpr double zacatek = 100,  // the water's surface
        konec1 = 300,                       // its floor in the barrel
        konec2 = 360;                       // and at the fire
    double rychlostBublin = 0;              // px that the bubbles rise in a frame

private:
    static constexpr int bubbleCount = 30, slantingCount = 10;  // the first ten rise aslant
    void nahoda1(int i);                                        // puts a bubble over the fire
    void nahoda2(int i);                                        // puts one into the barrel
    void onEnter();                                             // every frame

    const Ride& ride;
    std::vector<stage::Item*> MCbublina;  // the bubbles
    stage::EveryFrame everyFrame{*this, [this] { onEnter(); }};
};

// How much larger flames are at a speed.
inline double flameSize(double rychlost) { return 1 + 0.0025 * rychlost; }

// It flickers without end, and takes its size from the speed whenever it begins anew.
class Flame : public stage::Film {
public:
    Flame(int index, const Ride&);
    void light();  // starts at a random frame

private:
    static constexpr int frameCount = 50;
};

// Puffs of smoke over the chimney's mouth. They are used again and again.
class Smoke : public stage::Item {
public:
    void delatKour(double rychlost);  // one puff more; below 0 the engine goes backwards
    void advance();                   // every frame

private:
    static constexpr std::size_t maxPocetCastic = 50;  // puffs
    struct Puff {
        stage::Item* Ckour;  // the puff's picture
        double rychlost;     // px a frame, to the left
    };
    std::vector<Puff> casticeKoure;
};

}  // namespace mf_parnistroj
