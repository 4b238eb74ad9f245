// How an engine is run: start and stop, one step back or forward, the speed.
#pragma once

#include <functional>
#include <vector>

#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kit::engine {

struct ControlPlaces {
    stage::Rect buttons, slider;  // the cards of the buttons and of the speed, px
    stage::Point logo;
    double scale = 1;  // of the controls; 1 fits a scene 500 px high
};

// Where things stand on a scene, in px.
struct Layout {
    stage::SceneSize sceneSize;
    stage::Point centre;  // the middle of its crank or shaft
    ControlPlaces controls;
};

// The room with the bench on which the engine and its controls stand. `shadow`: px from the middle
// of its crank down to its shadow.
void buildWorkshop(stage::Module&, const Layout&, double shadow);

// What the engine does.
struct Work {
    std::function<void()> kresleni;      // turns on by one step and draws it
    std::function<void()> twoStepsBack;  // turns back, unseen: the next step ends one back
    std::function<void()> speedChanged;  // fits its angle to the new step
};

class Controls {
public:
    // `increments`: degrees a frame, one for every 10 units of the speed slider.
    Controls(stage::Item& scene, const ControlPlaces&, std::vector<int> increments, Work);

    int step() const;  // degrees a frame at the speed that is set

private:
    void setRunning(bool);     // runs or stops the engine
    void tlacitkoKlikO();      // starts or stops the engine
    void tlacitkoKlikVpred();  // one step on
    void tlacitkoKlikZpet();   // one step back

    const std::vector<int> increments;
    const Work work;
    bool kreslit = true;  // the engine runs
    stage::Item& cards;
    stage::Button &bZpet,             // one step back
        &tlacitkoO,                   // start and stop
        &bVpred;                      // one step on
    stage::Slider& MCscrollRychlost;  // the speed
    stage::EveryFrame akceKresleni;
};

}  // namespace kit::engine
