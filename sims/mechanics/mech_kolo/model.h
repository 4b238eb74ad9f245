// A bicycle whose crank turns at the speed that is set: wheels, chain and the rider's legs follow
// from its angle. Places are in px of the bike's own drawing, whose (0, 0) lies on the road below
// the front edge of the front wheel; angles in degrees, clockwise.
#pragma once

#include "stage/geometry.h"

namespace mech_kolo {

using stage::Point;

constexpr double fps = 24;             // frames per second of simulated time
constexpr double prirustek = 1 / fps;  // s: one step
constexpr double pomer = 3;            // turns of the wheels for one of the crank

constexpr double klika = 116;        // px: the crank, from its axle to the pedal
constexpr double polomer = 217.5;    // px: a wheel
constexpr double ventilek = 170;     // px: the valve's distance from the hub
constexpr double valveAngle = 28.2;  // degrees: where the valve stands on an unturned wheel
constexpr double delka = 1139.4;     // px: the whole bike
constexpr double thighLength = 342;  // px: hip to knee
constexpr double shinLength = 300;   // px: knee to pedal
constexpr double shoeTilt = 6.9;     // degrees from the lower leg to the shoe's own upright

constexpr Point stred{-633, -185.5};  // the crank's axle
constexpr Point frontHub{-polomer, -polomer}, rearHub{polomer - delka, -polomer};
constexpr Point upperJockey{-916.5, -171};  // two small wheels that keep the chain tight
constexpr Point lowerJockey{-913.5, -124.5};
constexpr double talir = 63;  // px: the chainring that the chain runs on
// px: the upper small wheel, the lower one, the sprocket.
constexpr double r1 = 15.5, r2 = 19, r3 = 19.5;
constexpr Point hip{-800, -659};

// A place on the chain's loop is an angle (radians): how far the chainring's rim has turned when a
// link comes there. After `chainLoop` it is back where it was.
constexpr double chainBegin = -stage::pi / 2, chainEnd = 13.5;
constexpr double chainLoop = chainEnd - chainBegin;
Point onChain(double u);  // where that place is

Point onCircle(Point middle, double r, double angle);  // on a circle, at an angle in degrees

enum TracedPoint { knee, valve, pedal, link, none };  // the points whose paths are drawn

struct Leg {
    Point foot;                    // on its pedal
    Point knee;                    // where thigh and lower leg meet
    double thighAngle, shoeAngle;  // degrees: from hanging straight down, from standing level
};

class Model {
public:
    static constexpr double slowest = 20, fastest = 100;  // degrees a second

    double rychlost = 60;  // degrees a second that the crank turns
    double cas = 0;        // degrees that it has turned

    double cas2() const { return pomer * cas; }              // degrees that the wheels have turned
    double cas2R() const { return stage::radians(cas2()); }  // the same in radians
    void rewind() { cas = -rychlost * prirustek; }           // one step before the start
    void step() { cas += rychlost * prirustek; }

    Leg leg(bool isFar) const;       // the near leg, or the far one
    Point place(TracedPoint) const;  // where a point of the bike is now
};

}  // namespace mech_kolo
