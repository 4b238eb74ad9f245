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
    void makeReady() {
        akce = PAUZA = false;
        isReady = true;
    }

    bool akce = false;    // the throw runs
    bool isReady = true;  // for a throw
    RunButtons buttons;

private:
    void tlacitkoKlikG();
    void tlacitkoKlikY();

    bool PAUZA = false;  // yellow has held it: green only lets it run on
    const std::function<bool()> fire;
    const std::function<void()> kresleni;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
