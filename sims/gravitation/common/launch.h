// The run buttons of a throw: green throws once after each reset, yellow holds and steps.
#pragma once

#include <functional>

#include "common/run_buttons.h"

namespace kit {

class Launch {
public:
    // `fire` starts the throw, where there is speed for one; `kresleni` is one step of it.
    Launch(stage::Item& scene, stage::Point leftTop, double size, std::function<bool()> fire,
           std::function<void()> kresleni);

    enum State { ready, flies, held, over };
    State state = ready;  // the simulation tells when it is over, and ready again
    RunButtons buttons;

private:
    void tlacitkoKlikG();
    void tlacitkoKlikY();

    const std::function<bool()> fire;
    const std::function<void()> kresleni;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
