// How an engine is run: start and stop, one step back or forward, the speed; and where its crank
// takes the rod and the piston.
#pragma once

#include <functional>
#include <vector>

#include "stage/controls.h"
#include "stage/module.h"
#include "stage/time.h"

namespace kit::engine {

struct Ovladani {
    stage::Rect tlacitka, posuvnik;  // the cards of the buttons and of the speed, px
    stage::Point logo;
    double meritko = 1;  // of the controls; 1 fits a scene 500 px high
};

// Where things stand on a scene, in px.
struct Usporadani {
    stage::SceneSize scena;
    stage::Point motor;  // the middle of its crank or shaft
    Ovladani ovladani;
};

// The room with the bench on which the engine and its controls stand. `stin`: px from the middle of
// its crank down to its shadow.
void postavDilnu(stage::Module&, const Usporadani&, double stin);

// What the engine does.
struct Prace {
    std::function<void()> kresleni;        // turns on by one step and draws it
    std::function<void()> dvaKrokyZpet;    // turns back by two steps, unseen
    std::function<void()> zmenaRychlosti;  // fits its angle to the new step
    std::function<void()> prepnuti;        // when it is started or stopped; may be missing
};

class Chod {
public:
    // `prirustky`: degrees a frame, one for every 10 units of the speed slider.
    Chod(stage::Item& scene, const Ovladani&, std::vector<int> prirustky, Prace);

    int krok() const;  // degrees a frame at the speed that is set

private:
    void bez(bool);  // runs or stops the engine
    void tlacitkoKlikO();
    void tlacitkoKlikVpred();
    void tlacitkoKlikZpet();

    const std::vector<int> prirustky;
    const Prace prace;
    bool kreslit = true;  // the engine runs
    stage::Item& karty;
    stage::Button &bZpet, &tlacitkoO, &bVpred;
    stage::Slider& MCscrollRychlost;
    stage::EveryFrame akceKresleni;
};

// Crank, rod and piston, places in px from the crank's centre. At 0 degrees the pin is below it.
struct Klikovka {
    stage::Point cep;  // the crank pin
    double sklon;      // degrees: the rod's tilt
    double pist;       // height of the piston's pin
};
Klikovka klikovka(double otoceni, double rameno, double ojnice);  // degrees, px, px

// Moves a rod with its crank, whose middle is `stred`, and tells the y of the piston's pin.
double pohniOjnici(stage::Item& ojnice, stage::Point stred, double otoceni, double rameno,
                   double delka);

}  // namespace kit::engine
