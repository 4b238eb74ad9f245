// What turning machines share: a curve that is traced once while its marker runs on, and the
// controls of a run that a new speed takes up again.
#pragma once

#include <functional>

#include "stage/controls.h"
#include "stage/time.h"

namespace kit {

// Drawn from the graph's origin; the marker hides while the speed is changed.
class Curve {
public:
    Curve(stage::Item& graph, const std::string& number, stage::Colour);
    void start(double y);
    void traceTo(double x, double y, bool draws);

    stage::Item &MCpaprsek, &MCstopa;  // the line, its marker

private:
    const stage::Colour colour;
};

// The look of the button that changes the south pole's colour: blue (1) or green (2). Its magnet
// lies as the machine's one.
void drawMagnetColours(stage::Drawing&, int southColour, bool northOnLeft);

class GeneratorRun {
public:
    struct Machine {
        std::function<void()> nastaveni, kresleni;  // back to the start; one step
        std::function<bool()> turns;                // the speed is enough to run
        std::function<void()> hideMarkers;
        bool anticlockwise = false;
    };
    // Green, yellow, blue and red at the lower left. The speed slider lies at (x, y) on a card,
    // with the sign of what turns.
    GeneratorRun(stage::Item& scene, stage::Slider& speed, double x, double y, Machine);

    void halt() { kreslit = kresliloSe = false; }
    void resume();  // after a change: what ran runs on, at a speed that is enough

    stage::Button* tlacitkoY;  // the yellow one
    bool kreslit = true;       // it runs
    bool kresliloSe = true;    // it runs on after a change

private:
    const Machine machine;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
