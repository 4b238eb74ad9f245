// Balls of eight colours in a box, bouncing off its walls and off each other.
#pragma once

#include <vector>

#include "stage/item.h"
#include "stage/time.h"

namespace opt_michanibarev {

constexpr double polomer = 60;                    // px: of every ball
constexpr stage::Rect vnitrek{16, 16, 608, 304};  // what shines, and the box of the balls

struct Koule {
    double x, y;                  // px
    double velocityX, velocityY;  // px a frame
};

// Equal masses exchange what of their velocities lies along the line between them.
void collideBalls(Koule&, Koule&);

class Srazky {  // the motion of all balls in a box
public:
    Srazky(double sirka, double vyska, int pocet);
    void update();

    std::vector<Koule> koule;
    const double sirka, vyska;  // px
};

class Krabice : public stage::Item {
public:
    Krabice();

    void enable() { pohyb.start(); }
    void disable() { pohyb.stop(); }
    bool isMoving() const { return pohyb.isRunning(); }
    const std::vector<Koule>& koule() const { return srazky.koule; }

private:
    Srazky srazky;
    std::vector<stage::Item*> balls;
    stage::EveryFrame pohyb{*this, [this] { update(); }};
    void update();
};

}  // namespace opt_michanibarev
