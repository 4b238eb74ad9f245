// The run buttons of a throw: green throws once after each reset, yellow holds and steps.
#pragma once

#include <functional>

#include "common/run_buttons.h"

namespace kit {

class Launch {
public:
    // `vystrel` starts the throw, where there is speed for one; `kresleni` is one step of it.
    Launch(stage::Item& scene, stage::Point leftTop, double size, std::function<bool()> vystrel,
           std::function<void()> kresleni);
    void nastav() {
        akce = PAUZA = false;
        nastaveno = true;
    }

    bool akce = false;      // it runs
    bool nastaveno = true;  // ready for a throw
    RunButtons tlacitka;

private:
    void tlacitkoKlikG();
    void tlacitkoKlikY();

    bool PAUZA = false;
    const std::function<bool()> vystrel;
    const std::function<void()> kresleni;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
