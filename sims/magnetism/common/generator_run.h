// What turning machines share: graphs whose curves are traced once while their markers run on, and
// the controls of a run that a new speed takes up again.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "stage/controls.h"
#include "stage/time.h"

namespace kit {

constexpr int POCET = 36;  // a machine's positions in a revolution

// Drawn from the graph's origin; the marker hides while the speed is changed.
class Curve {
public:
    Curve(stage::Item& graph, const std::string& number, stage::Colour);
    void start(double y);
    void traceTo(double x, double y, bool draws);  // without the line only the marker moves

    stage::Item &MCpaprsek, &MCstopa;  // the line, its marker

private:
    const stage::Colour colour;
};

// The look of the button that changes the south pole's colour: blue (1) or green (2). Its magnet
// lies as the machine's does.
void drawMagnetColours(stage::Drawing&, int southColour, bool northOnLeft);

// Turns a machine. Its graphs grow by 1 px a step and hold as many whole revolutions as fit; then
// they begin anew.
class GeneratorRun {
public:
    struct Machine {
        double pomerOtacek;          // the slider's value that turns it one position a step
        double maxX;                 // px: the graphs' width
        std::vector<Curve*> curves;  // on the graphs
        std::function<void()> nastaveni, kresleni;  // shows it at the start; after a step
        bool anticlockwise = false;
    };
    // Green, yellow, blue and red at the lower left. The speed slider lies at (x, y) on a card,
    // beside an arrow that turns as the machine does.
    GeneratorRun(stage::Item& scene, stage::Slider& speed, double x, double y, Machine);

    void nastaveni();              // back to the start: what ran runs on
    void trace(Curve&, double y);  // px: the curve goes on to this height
    int pozice() const;            // the machine's, from 1 on

    double otocka = 0;  // positions that it has turned since the graphs began

private:
    int pocetOtacek() const;
    bool turns() const;
    void kresleni();  // one step
    void halt() { kreslit = kresliloSe = false; }

    const stage::Slider& speed;
    const Machine machine;
    double x = 0;            // px: how far the graphs have come
    bool PODRUHE = false;    // the curves are drawn; only their markers run on
    bool kreslit = true;     // it runs, as soon as the speed is enough
    bool kresliloSe = true;  // it runs on after a change
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
