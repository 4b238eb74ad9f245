// What turning machines share: a curve that is traced once while its marker runs on, and the
// controls of a run that a new speed takes up again.
#pragma once

#include <functional>

#include "stage/controls.h"
#include "stage/time.h"

namespace kit {

// Drawn from the graph's origin; the marker hides while the speed is changed.
class Krivka {
public:
    Krivka(stage::Item& graf, const std::string& cislo, stage::Colour);
    void zacni(double y);
    void bod(double x, double y, bool kreslit);

    stage::Item &MCpaprsek, &MCstopa;

private:
    const stage::Colour barva;
};

// The look of the button that changes the south pole's colour: blue (1) or green (2). Its magnet
// lies as the machine's one.
void kresliBarvyMagnetu(stage::Drawing&, int barva, bool severVlevo);

class GeneratorRun {
public:
    struct Prace {
        std::function<void()> nastaveni, kresleni;  // back to the start; one step
        std::function<bool()> tociSe;               // the speed is enough to run
        std::function<void()> skryjStopy;
        bool protiHodinam = false;  // it turns against the clock
    };
    // Green, yellow, blue and red at the lower left. The speed slider lies at (x, y) on a card,
    // with the sign of what turns.
    GeneratorRun(stage::Item& scene, stage::Slider& rychlost, double x, double y, Prace);

    void zastav() { kreslit = kresliloSe = false; }
    void pokracuj();  // after a change: what ran runs on, at a speed that is enough

    stage::Button* tlacitkoY;
    bool kreslit = true;     // it runs
    bool kresliloSe = true;  // it runs on after a change

private:
    const Prace prace;
    stage::EveryFrame akceKresleni;
};

}  // namespace kit
