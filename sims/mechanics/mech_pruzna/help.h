// The demonstration: a drawn hand shows once what the user can do, and starts a run.
#pragma once

#include "common/steps.h"
#include "stage/film.h"
#include "stage/time.h"

namespace srazka {

class Srazka;

class Napoveda {
public:
    explicit Napoveda(Srazka&);
    void spust();

private:
    enum Vzhled { pustena = 1, stisknuta };

    void pripravKroky();
    void ukonci();
    bool dojed(stage::Point cil) { return ukazatel.glide(cil, 8, 2); }

    Srazka& scena;
    stage::Item& zaslona;  // lies over everything and takes every touch
    stage::Film& MCmys;
    kit::Pointer ukazatel{MCmys};
    kit::Steps kroky;
    stage::EveryFrame akceHelp;
};

}  // namespace srazka
