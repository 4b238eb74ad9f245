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

struct OsaDeje {               // an axis of the graph
    const char* velicina;      // formula: its quantity with the unit
    std::vector<int> hodnoty;  // numbered on it, from the process's start to its end
    double misto(double hodnota, double start, double cil) const;  // between the px of these two
};

struct Hodnota {  // formulas
    const char *velicina, *jednotka;
};

struct PopisDeje {
    double vlevo = 64;        // px: the vessel's left wall
    double nahore;            // px: y of what closes the vessel
    stage::Point start, cil;  // px: where the curve starts and ends
    OsaDeje x, y;
    double (*zakon)(double);  // what y is at x
    Hodnota prvni, druha;
};

class PlynovyDej {
public:
    static constexpr double pocRychlost = 100;  // the speed scale of a cold gas

    PlynovyDej(stage::Module& scene, const PopisDeje&);
    // Makes the molecules and the buttons, and lets the process run. A step calls bod() or konec().
    void zacni(std::function<void()> nastaveni, std::function<void()> kresleni,
               double rychlost = pocRychlost);

    void presun(double y);                // the piston
    void nastavRychlost(double meritko);  // new speeds by a speed scale
    // Back to the start, with its values.
    void nastavKrivku(const std::string& prvni, const std::string& druha);
    void bod(double hodnota);  // the curve goes on to this value of x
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
    void postavOsy();                          // with numbers, and lines from them
    void naznacKrivku();                       // pale and dashed, where the process will run
    stage::Point misto(double hodnota) const;  // on the curve, px
    void ukazatele(stage::Point);
    void ukazTlacitka();

    stage::Module& scene;
    const OsaDeje x, y;
    double (*const zakon)(double);
    stage::Item &osaX, &osaY, &ukazovatkoX, &ukazovatkoY, &prubeh, &MCcara;
    stage::Item& stav;  // of the gas, on its curve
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
