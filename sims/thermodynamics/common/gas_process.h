// What the four processes of a gas share: a vessel with thirty molecules, a graph on which the
// process draws its curve, two values, and the run buttons.
#pragma once

#include <functional>
#include <vector>

#include "sims/thermodynamics/common/molecule.h"
#include "sims/thermodynamics/common/thermometer.h"
#include "stage/module.h"
#include "stage/text.h"

namespace kit {

struct OsaDeje {              // an axis of the graph
    const char* velicina;     // formula: its quantity with the unit
    const char *start, *cil;  // the numbers where the process starts and ends
};

struct Hodnota {  // formulas
    const char *velicina, *jednotka;
};

class PlynovyDej {
public:
    static constexpr double pocRychlost = 100;  // the speed scale of a cold gas

    // `nahore`: y of what closes the vessel.
    PlynovyDej(stage::Module& scene, double nahore, stage::Point start, stage::Point cil,
               const OsaDeje& x, const OsaDeje& y, const Hodnota& prvni, const Hodnota& druha);
    // Makes the molecules and the buttons, and lets the process run. A step calls bod() or konec().
    void zacni(std::function<void()> nastaveni, std::function<void()> kresleni,
               double rychlost = pocRychlost);

    void presun(double y);                // the piston
    void nastavRychlost(double meritko);  // new speeds by a speed scale
    void nastavKrivku(const std::string& prvni,
                      const std::string& druha);  // back to the start, with its values
    void bod(stage::Point);                       // the curve goes on
    void konec();

    Nadoba nadoba;
    stage::Item& MCtop = nadoba.MCtop;  // the piston or the lid; its lower face at y = 0
    stage::Item &MCstart, &MCcil;       // marks: where the curve starts and ends
    std::vector<Molekula*> poleObjektu;
    stage::Text &rovniceText1, &rovniceText2;
    bool kreslit = true;  // it runs
    // What the buttons do besides.
    std::function<void()> tlacitkoKlikG = [] {}, tlacitkoKlikR = [] {};
    std::function<bool()> krokuje = [] { return true; };  // yellow works

private:
    void tvorba(double rychlost);  // of the molecules
    void postavNadobu();
    void postavGraf();
    void postavOsy(const OsaDeje& x, const OsaDeje& y);
    void ukazatele(stage::Point);

    stage::Module& scene;
    stage::Item &osaX, &osaY, &ukazovatkoX, &ukazovatkoY, &MCcara;
    std::function<void()> kresleni;
    stage::EveryFrame akceKresleni;
};

// A candle below the vessel, which burns while the process runs, and a thermometer that feels the
// gas.
class Ohrivani {
public:
    Ohrivani(stage::Module& scene, PlynovyDej&, const ThermometerScale&);
    void konec(const std::string& prvni, const std::string& druha);  // with the last values
    stage::Item& MCsvicka;
    Thermometer teplomer;

private:
    PlynovyDej& dej;
};

}  // namespace kit
