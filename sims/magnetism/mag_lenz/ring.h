// The jumping ring: its coil throws it up when the current is switched on, and it hovers there as
// high as the current lifts it.
#pragma once

#include "stage/film.h"
#include "stage/module.h"

namespace mag_lenz {

constexpr double coilX = 190;  // px

enum Leg { DOLU = -1, rest, NAHORU, NAHORU2, NAHORU3 };  // it falls; hovers; a jump's three legs

// The ring's way. Thrown up from the coil it flies past the height where it will hover, falls most
// of the way back and is thrown up once more. Heights are px of the scene, downwards; the time is
// counted in frames: y = y0 - v0 n + g n^2 / 2.
struct Jump {
    static constexpr double poziceYmin = 216;  // px: the ring lies on the coil
    static constexpr double g = 8;             // px a frame^2

    Leg POZICE = rest;
    int pozicePohyb = 0;    // frames since this leg began: n
    double y = poziceYmin;  // px: the ring
    double startY = 0;      // px: where this leg began, y0
    double rychlost0 = 0;   // px a frame: upwards, v0
    double poziceY = 0;     // px: where the ring will hover

    void begin(Leg);
    bool step(double hoverY);  // a frame on; whether the ring has come to the end of a leg
    bool lies() const { return y == poziceYmin; }

private:
    double overshoot() const { return (poziceYmin - poziceY) / 5; }  // px: a fifth of the rise
    double poziceNahore() const { return poziceY - overshoot(); }    // px: the top of the jump
    double poziceDole() const { return poziceYmin - overshoot(); }   // px: where it falls back to
    void takeOff(double hoverY);
    void throwUp(double from, double to);  // thrown so that it just reaches that height
};

class Ring {
public:
    explicit Ring(stage::Module& scene);
    void nastaveni();     // its screen opens: the ring jumps, if there is a current
    void akceKresleni();  // a frame

private:
    void addCoil();     // with the core and both rings
    void addCircuit();  // source, switch and knob
    void addRingChoice();

    double handleAngle() const;  // degrees of the knob's way: where its handle is
    double osetriUhel();         // the knob's angle: it follows the handle only so far
    void otocitJezdce();         // turns the knob to its handle; a current lifts the ring so high
    void drawArm();
    void zapnout();       // the ring does what the switch asks for
    void zmenaKrouzku();  // shows the chosen ring, whole or cut
    void layDown();       // onto the coil
    void moveRing(double y);
    void tilt(double degrees);

    stage::Module& scene;
    Jump jump;
    bool zapnuto = true;      // the current
    bool typKrouzku = false;  // the cut ring is chosen, which never moves
    bool kreslit = true;      // the ring is in the air
    double uhelPred = 246;    // degrees: how far the knob is turned
    double amplituda = 8;     // pictures: of the ring's vibration
    double cas = 0;           // rad: the vibration's phase

    stage::Film *MCkrouzekPred, *MCkrouzekZa;    // the ring's near half and its far one
    stage::Film* MCkrouzekKlik;                  // the choice between the rings
    stage::Film* MCvypinac;                      // the switch
    stage::Film* MCjezdec;                       // the knob
    stage::Item *MCkrouzek2PRED, *MCkrouzek2ZA;  // the cut ring's halves
    stage::Item *MCukazovatko, *arm;             // the knob's handle and its arm
};

}  // namespace mag_lenz
