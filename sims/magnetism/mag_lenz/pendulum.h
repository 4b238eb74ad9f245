// The pendulum: a ring hangs on a thread and flees from a magnet that is moved fast enough.
#pragma once

#include <array>

#include "stage/film.h"
#include "stage/module.h"

namespace mag_lenz {

// The ring's swing, counted in pictures from where it hangs still: A e^(-t / 2) sin(2 pi t / T).
struct Swing {
    static constexpr double perioda = 0.6283185307179586;  // s: T = 2 pi sqrt(l / g), 0.1 m long
    static constexpr double prirustek = 1.0 / 24;          // s: a frame
    static constexpr double maxAmplituda = 20;             // pictures: what a kick gives
    static constexpr double smallest = 3;                  // pictures: a smaller swing ends

    double amplituda = 0;   // pictures: A
    double cas = 0;         // s: t
    double impulsPred = 0;  // px: how far the magnet moved in the frame of the last kick

    int step();                 // a frame on: how many pictures off it hangs
    void kick(double impulse);  // the magnet has moved so far, px in this frame
};

class Pendulum {
public:
    explicit Pendulum(stage::Module& scene);
    void nastaveni();     // its screen opens: the ring hangs still, the magnet is where it was
    void akceKresleni();  // a frame

private:
    void addStand();
    void addRingAndMagnet();
    void addControls();

    void posunMagnet();           // to where its handle is
    void zmenaMagnet();           // its colours
    void show(int displacement);  // pictures off from where it hangs still

    stage::Module& scene;
    Swing swing;
    bool magnetModry = true;  // its left pole is the blue one
    double magnetPred = 0;    // px: the handle's way from its middle, a frame ago

    stage::Film *MCkyvadloPRED, *MCkyvadloZA;            // the ring's near half and its far one
    stage::Film* bMagnet;                                // changes the magnet's colours
    stage::Item *MCmagnet1, *MCmagnet2, *MCukazovatko2;  // the magnet's halves, its handle
    std::array<stage::Film*, 2> MCmodry;                 // the poles on these
};

}  // namespace mag_lenz
