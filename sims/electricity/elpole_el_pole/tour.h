// The tour: a drawn pointer works each control in turn, and then clears the field.
#pragma once

#include <functional>

#include "common/steps.h"
#include "stage/film.h"
#include "stage/time.h"

namespace elpole_el_pole {

class Pruvodce {
public:
    // What it works, as a finger does.
    struct Ovladani {
        stage::Item &kolecko, &knob;                   // the ring and the charge's size
        stage::Point naboj, zpet;                      // px: the charge, the button that clears
        std::function<void(bool otisk)> pohybKolecka;  // the ring has moved; it may leave an arrow
        std::function<void()> Naboje;                  // the other sign
        std::function<void()> posunKnobu;              // the knob has moved
        std::function<bool()> odeberPosledni;          // an arrow goes; false: there was none
    };
    Pruvodce(stage::Item& scena, Ovladani);

    void tlacitkoKlikHelp(stage::Point odkud);  // the pointer sets out from here

private:
    void pripravKroky();
    void DoRohu(stage::Point roh);
    void DoKolecka(stage::Point roh);
    void MysKposun(double x);
    void nesKolecko(stage::Point kam, bool otisk);

    const Ovladani o;
    stage::Film& mys;
    kit::Pointer ukazatel{mys};
    kit::Steps kroky;
    stage::EveryFrame kazdySnimek;
};

}  // namespace elpole_el_pole
