// The skier on the track: speed from the balance of energy, flights over crests, turns where the
// energy is spent, friction, falls.
#pragma once

#include "sims/mechanics/mech_zze/track.h"

namespace mech_zze {

// The sections of the track, in the order in which they are ridden there and back.
enum Section {
    slopes,  // the platform and the three slopes, both ways
    // To the right: the flat, the loop's entry arc, upper arc and exit arc, and the flat.
    flatOut,
    entryOut,
    topOut,
    exitOut,
    flatBeyond,
    onRamp,  // both ways
    // The same to the left.
    flatBack,
    exitBack,
    topBack,
    entryBack,
    flatBefore
};

enum class State {
    rides,
    padaniZoblouku,  // falls: off the loop's top,
    padaniZEsvahu0,  // or after a hard landing on the slopes,
    padaniZEsvahu1,  // on the way back,
    padaniZEsvahu2,  // on the ramp
    SPADL,           // lies after a fall
    DOJET,           // creeps to its end
    KONEC            // has stopped
};

class Ride {
public:
    explicit Ride(const Track& track) : track(track) { znovuNastav(); }

    void znovuNastav();  // back to the start
    // What happens in one frame; false: nothing. A fall and the last px go on even without `runs`.
    bool runFrame(bool runs);
    void nakresli();  // one step of the ride
    bool canMove() const { return state == State::rides; }
    bool isFalling() const { return state > State::rides && state < State::SPADL; }
    double dejVysku(double x) const;  // the track under the skier

    bool hasFriction = false;

    State state;
    Point place;   // px: where the skis touch
    double uhelS;  // degrees: his tilt
    bool looksLeft;
    double v, vx, vy;  // px/s along the track, and its parts as if moving to the right
    int znamenko;      // 1 to the right, -1 to the left
    double h;          // px above the lowest point
    double EnergieT;   // heat

    bool onLoop() const {
        return (POZICE >= entryOut && POZICE <= exitOut) ||
               (POZICE >= exitBack && POZICE <= entryBack);
    }
    double nonPotential() const { return track.EnergieMax - m * g * h; }  // kinetic energy and heat

private:
    const Circle& circle() const;
    double dejUhelR() const;  // rad: slope of the track under the skier
    double highestLevel() const { return hMax - vratit; }  // y that he can still reach
    void splitSpeed();
    void updateSpeed();
    void rideLoop();
    bool takesOff();
    void rideTrack();
    void fly();
    void land();
    void changeSection();
    void turnBack();
    void warm(double d);         // friction takes so many px off the level that can be reached
    void nastavTreni(double d);  // the same, and ends the ride of a skier who is too slow
    void halt(double bottom);
    void dojetZesvahu();  // the last px to the end
    void keepFalling();
    void fallInLoop();
    void lie(Point where, double tilt);

    const Track& track;
    Section POZICE;        // where he is
    bool skok;             // he flies
    double uhelR;          // rad: slope of the track under the skier, in the air his tilt
    double vratit;         // px above hMax: the highest level that he can still reach
    int testovatPoDopadu;  // steps since a landing, 0 for none: no new take-off yet
    bool netocit;          // he has flown past the loop
    int poziceVraceni;     // the zone in which he turned back last
};

}  // namespace mech_zze
