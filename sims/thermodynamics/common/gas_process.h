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

struct ProcessAxis {
    const char* quantity;     // formula: its quantity with the unit
    std::vector<int> values;  // the axis's numbers, from the process's start to its end
    double place(double value, double start, double end) const;  // px between `start` and `end`
};

struct ValueLabel {  // formulas
    const char *quantity, *unit;
};

struct ProcessLook {
    double left = 64;         // px: the vessel's left wall
    double top;               // px: y of what closes the vessel
    stage::Point start, end;  // px: where the curve starts and ends
    ProcessAxis x, y;
    double (*law)(double);  // what y is at x
    ValueLabel first, second;
};

constexpr double vesselBottom = 290;  // y

// A gas that its piston presses to a fifth of its volume.
struct Compression {
    static constexpr double volume = 25, pressure = 100000;  // l, Pa: at the start
    static constexpr double vrsek = 110;  // y of the piston at its highest, at the start

    double piston = vrsek;                                                                  // y
    double V() const { return volume * (vesselBottom - piston) / (vesselBottom - vrsek); }  // l
    bool isDone() const { return V() <= volume / 5; }
};

class GasProcess {
public:
    static constexpr double pocRychlost = 100;  // speed scale of a cold gas: 2/3 to 2 px a frame

    GasProcess(stage::Module& scene, const ProcessLook&);
    // Makes the molecules and the buttons, and runs the process from where `nastaveni` puts it.
    // `kresleni`, one step, calls drawTo() or finish().
    void start(std::function<void()> nastaveni, std::function<void()> kresleni,
               double speed = pocRychlost);

    void movePiston(double y);
    void nastavRychlost(double scale);  // new speeds by a speed scale
    // Back to the start, with its values.
    void resetCurve(const std::string& first, const std::string& second);
    void drawTo(double value);  // the curve goes on to this value of x
    void finish();

    Vessel vessel;
    stage::Item& MCtop = vessel.MCtop;  // the piston or the lid; its lower face at y = 0
    stage::Item &MCstart, &MCcil;       // marks: where the curve starts and ends
    std::vector<Molecule*> poleObjektu;
    stage::Text &rovniceText1, &rovniceText2;  // the values
    bool kreslit = true;                       // it runs
    // What the green and yellow buttons do in addition, and what the red one does.
    std::function<void()> tlacitkoKlikG = [] {}, tlacitkoKlikR = [] {};
    std::function<bool()> canStep = [] { return true; };  // the yellow button works

private:
    void addMolecules(double speed);
    void buildVessel();
    void buildChart();
    void buildAxes();                        // with numbers, and lines from them
    stage::Point place(double value) const;  // on the curve, px
    void pointAt(stage::Point);

    stage::Module& scene;
    const ProcessAxis x, y;
    double (*const law)(double);
    stage::Item &osaX, &osaY,        // the axes
        &ukazovatkoX, &ukazovatkoY,  // the marks on them
        &MCcara;                     // the curve
    stage::Item& state;              // of the gas, on its curve
    std::function<void()> kresleni;  // one step
    stage::EveryFrame akceKresleni;
};

// A candle below the vessel, which burns while the process runs, and a thermometer that feels the
// gas.
class Heating {
public:
    Heating(stage::Module& scene, GasProcess&, const ThermometerScale&);
    void finish(const std::string& first, const std::string& second);  // with the last values
    stage::Item& MCsvicka;                                             // the candle
    Thermometer thermometer;

private:
    GasProcess& process;
};

}  // namespace kit
