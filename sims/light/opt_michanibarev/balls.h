// Balls of eight colours in a box, bouncing off its walls and off each other.
#pragma once

#include <vector>

#include "common/bounce.h"
#include "stage/time.h"

namespace opt_michanibarev {

constexpr double polomer = 60;                    // px: of every ball
constexpr stage::Rect vnitrek{16, 16, 608, 304};  // what shines, and the box of the balls

class Krabice : public stage::Item {
public:
    Krabice();

    void enable() { pohyb.start(); }
    void disable() { pohyb.stop(); }
    bool isMoving() const { return pohyb.isRunning(); }

    std::vector<kit::Disk> koule;

private:
    stage::EveryFrame pohyb{*this,
                            [this] { kit::krokDisku(koule, vnitrek.width, vnitrek.height); }};
};

}  // namespace opt_michanibarev
