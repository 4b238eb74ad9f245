// Balls of eight colours in a box, bouncing off its walls and off each other.
#pragma once

#include <vector>

#include "common/bounce.h"
#include "stage/time.h"

namespace opt_michanibarev {

constexpr stage::Rect panel{16, 16, 608, 304};  // shines behind the filters, and holds the balls

class BallBox : public stage::Item {
public:
    BallBox();

    void enable() { motion.start(); }
    void disable() { motion.stop(); }
    bool isMoving() const { return motion.isRunning(); }

private:
    std::vector<kit::Disc> balls;
    stage::EveryFrame motion{*this, [this] { kit::moveDiscs(balls, panel.width, panel.height); }};
};

}  // namespace opt_michanibarev
