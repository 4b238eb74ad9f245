// A skier on a slope: what drives him down it, F1 = m g sin(alpha), and what brakes him, friction
// f m g cos(alpha) and drag K v^2. His speed follows from the time alone.
#pragma once

#include <string>

namespace mech_rovina {

// Friction coefficients, by the wax: the ends of its track, and where the handle stands at first.
constexpr double leastFriction = 0.02, mostFriction = 0.8, firstFriction = 0.4;

struct Model {
    // What the user sets.
    double ZRYCH = 10;         // m/s^2: g
    int HMOTNOST = 50;         // kg
    double F = firstFriction;  // friction coefficient; without friction 0
    double C = 1;              // drag coefficient of the posture, 1 upright to 0.5 tucked
    double S = 1.08;           // m^2: the area that the wind meets
    double K = 0.7;            // kg/m: drag is K v^2
    bool VOSK = true;          // friction is on
    bool AERO = true;          // drag is on
    bool VKONST = false;       // friction balances the downhill force: he keeps the speed of a push

    // The slope's angle, below 0 since it rises to the right: rad; degrees in whole hundredths.
    double UHEL = 0, UHELS = 0;
    // Forces in N.
    double FG = 0,       // the weight,
        FN = 0, F1 = 0,  // its parts into the slope and down it
        FT = 0, FA = 0;  // friction, drag

    double CAS = 0, CASPRED = 0;            // s: running time, now and a frame before
    double RYCHLOST = 0, RYCHLOSTPRED = 0;  // m/s
    double DRAHA = 0;                       // m

    bool isHeld() const { return FT > F1; }  // friction holds him
    void setDrag(double tuck);               // of a posture from 0, upright, to 1, tucked
    void setAngle(double width, double height);
    void setForces();              // and VKONST, where friction and downhill force are equal
    double terminalSpeed() const;  // m/s: where drag and friction together stop the speeding up
    void reset();
    void vypocet_v();         // speed, way and drag at the time CAS
    double netForce() const;  // N: what is left to speed him up; below 0 while friction holds him

    // Numbers have two decimals, one in the constant-speed mode; never carried into the whole part.
    // The model goes on with them as written: what a pupil works out from them comes true.
    double written(double) const;
    std::string formatuj(double) const;
    std::string newtons(double) const;  // "= 250.00 N"
    // The friction coefficient keeps its hundredths: tg(2.3°) = 0.04.
    std::string formatFriction() const;

private:
    double initialAcceleration() const;    // m/s^2: a0, with which he sets off
    double speedWithDrag(double t) const;  // m/s
};

}  // namespace mech_rovina
