// A handle sets a speed along a bar that stands for the speed of light.
#pragma once

#include <functional>

#include "stage/text.h"

namespace kit {

constexpr double speedOfLight = 299'792'458;  // m/s

class SpeedHandle {
public:
    struct Settings {
        double length;         // px: of the bar of c
        double fastest;        // m/s: that the handle gives
        double light;          // px a frame: the light's step
        stage::Point c, v;     // px: where the two numbers stand
        stage::Rect card;      // around it all
        double atFirst = 0.8;  // of c
    };
    SpeedHandle(stage::Item& scene, const Settings&);

    void nastaveniRychlosti();  // reads the handle

    double speed = 1;   // m/s, to three digits
    double POSUN = 10;  // px a frame: the same, as the scene shows it
    std::function<bool()> mayMove = [] { return true; };
    std::function<void()> onMove, onLetGo;

private:
    void buildBars(const stage::Rect& card);
    void buildNumbers(stage::Item& scene);
    void buildHandle();

    const Settings settings;
    stage::Item &MCdelkac, &MCdelkav,  // the bars of c and v
        &MCsipkav,                     // the head of v's arrow
        &grip;                         // the handle
    stage::Text *millionsText, *thousandsText, *unitsText;
    const double yOfC = settings.card.bottom() - 72, yOfV = yOfC + 30;  // px: the bars
};

}  // namespace kit
