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
    std::function<void(int angle)> show;  // draws it, turned by 1 to `cycle` degrees
    int cycle = 360;                      // degrees until all is as before
    bool restarts = false;  // at a new speed the stroke in progress, of 90 degrees, starts again
    // Beyond this speed, on its slider, light and dark would change places so often that the engine
    // flashes. There what lies behind the gas takes the colour of sand, about as light as the
    // metal; the moving parts lose half of their contrast, the golden wheels a little.
    double sharpTo = 40;
    std::vector<stage::Item*> behind{}, parts{}, wheels{};
};

class Controls {
public:
    // `increments`: degrees a frame, one for every 10 units of the speed slider.
    Controls(stage::Item& scene, const ControlPlaces&, std::vector<int> increments, Work);

    void begin(int angle);                   // degrees: the first picture is one step on
    int turned() const { return lastTurn; }  // degrees since the picture before; back: below 0

private:
    int step() const;          // degrees a frame at the speed that is set
    void turnTo(int angle);    // and draws the engine there
    void kresleni();           // one step on
    void setRunning(bool);     // runs or stops the engine
    void soften();             // takes contrast away while it runs fast
    void tlacitkoKlikO();      // starts or stops the engine
    void tlacitkoKlikVpred();  // one step on
    void tlacitkoKlikZpet();   // one step back

    const std::vector<int> increments;
    const Work work;
    int angle = 0;  // 1 to `cycle` degrees
    int lastTurn = 0;
    bool kreslit = true;  // the engine runs
    double softness = 0;  // 0 full contrast .. 1 as soft as it gets
    stage::Item& cards;
    stage::Button &bZpet,             // one step back
        &tlacitkoO,                   // start and stop
        &bVpred;                      // one step on
    stage::Slider& MCscrollRychlost;  // the speed
    stage::EveryFrame akceKresleni;
};

}  // namespace kit::engine
