// The demonstration: a drawn hand shows once what the user can do, and starts a run.
#pragma once

#include <functional>
#include <vector>

#include "stage/film.h"
#include "stage/time.h"

namespace srazka {

class Srazka;

class Napoveda {
public:
    explicit Napoveda(Srazka&);
    ~Napoveda();
    void spust();

private:
    enum Vzhled { pustena = 1, stisknuta };

    void pripravKroky();
    void ukonci();
    bool dojed(stage::Point cil);  // a frame's part of the way; true: there
    bool cekej(int snimky);

    Srazka& scena;
    stage::Item& zaslona;  // lies over everything and takes every touch
    stage::Film& MCmys;
    std::vector<std::function<bool()>> kroky;  // each works a frame; true: done
    std::size_t HELP = 0;                      // the step
    int HELP2 = 0;                             // frames that have been waited
    stage::EveryFrame akceHelp;
};

}  // namespace srazka
