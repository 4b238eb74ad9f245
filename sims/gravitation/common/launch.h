// The run buttons of a throw: green throws once after each reset, yellow holds and steps.
#pragma once

#include <functional>

#include "common/run_buttons.h"

namespace kit {

class Launch {
public:
    // `hasSpeed`: there is any to throw with. `fire` starts the throw, `kresleni` is a step of it.
    Launch(stage::Item& scene, stage::Point leftTop, double size, std::function<bool()> hasSpeed,
           std::function<void()> fire, std::function<void()> kresleni);

    enum State { ready, flies, held, over };
    State state = ready;  // the simulation tells when it is over, and ready again
    RunButtons buttons;

private:
    void tlacitkoKlikG();
    void tlacitkoKlikY();

    const std::function<bool()> hasSpeed;
    const std::function<void()> fire, kresleni;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
