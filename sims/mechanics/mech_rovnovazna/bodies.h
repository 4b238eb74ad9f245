// Three balls and three prisms, and how each answers a push: one comes back, one stays where it has
// come to, one goes for good.
#pragma once

#include <array>

#include "stage/item.h"

namespace mech_rovnovazna {

using stage::Point;

constexpr double r = 100, rKoule = 25;  // px: radius of bowl and dome, of the balls
constexpr double a = 60, b = 106;       // px: a prism's width and height
constexpr double ballSpeed = 200;       // px/s that the push gives the neutral ball
constexpr double braking = 180;         // px/s^2 of that ball, degrees/s^2 of the neutral prism

enum Kind { stableBall, neutralBall, unstableBall, stablePrism, neutralPrism, unstablePrism };

class Body {
public:
    enum State {
        resting,
        moving,    // from the tap on until it is at rest; the unstable prism topples
        hanging,   // that prism, afterwards
        swinging,  // pushed while it hangs
    };

    Body(Kind kind, Point home) : kind(kind), home(home) { reset(); }
    void reset();
    bool awaitsTap() const { return state == resting || state == hanging; }
    void tap(int side);     // the fly will push it from the right (1) or from the left (-1)
    void push(double cas);  // now she does
    void move(double cas);  // where it is at a time in s

    const Kind kind;
    const Point home;    // what it turns about: its pivot, the middle of its bowl or dome
    Point place;         // where that is now
    stage::Angle angle;  // degrees
    State state = resting;
    int side = 1;
    double start = 0;      // s: when it was pushed
    Point restPlace;       // where it came to rest
    double restAngle = 0;  // degrees, likewise
    int rychlost = 0;      // degrees/s that the push gives the neutral prism

private:
    bool swing(double t);
    bool slide(double t);
    bool drop(double t);
    bool turn(double t);
    bool topple(double t);

    bool isPushed = false;
};

}  // namespace mech_rovnovazna
