// A finger that plays: taps, drags and holds, mostly on things that listen. It
// does the same every time.
#pragma once

#include <random>
#include <vector>

#include "stage/stage.h"

namespace drive {

class Finger {
public:
    explicit Finger(stage::Stage& stage) : stage(stage) {}
    void act();  // once a frame

private:
    stage::Point somewhere();
    stage::Point onSomething();

    stage::Stage& stage;
    std::mt19937 chance{1};
};

}  // namespace drive
