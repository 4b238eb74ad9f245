// Adiabatic compression: a falling weight presses the gas together so fast that no heat can leave.
// It gets hot, and p V^kappa is constant.
#include <cmath>

#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_adiabaticky_dej {
namespace {

using kit::Compression;
using stage::Film;

constexpr unsigned fpsec = 12;                // steps in a second of the process
constexpr double prirustek = 1.0 / fpsec;     // s: a step
constexpr double kappa = 1.6666666666666667;  // of a gas of single atoms

double pressureAt(double V) {  // Pa
    return Compression::pressure * std::pow(Compression::volume / V, kappa);
}

// Pa m^5: the constant p V^kappa of the readout. That of the curve is 213.75.
constexpr double shownConstant = 213.7;

constexpr double pistonHeight = 16;  // px

// y of the weight when it lies on the piston.
double weightY(double piston) { return piston + 12; }

constexpr stage::Colour threadColour = stage::palette::softInk;

// It comes down from above the picture.
void drawThread(stage::Drawing& art, double end) {
    art.line(1.5, threadColour).moveTo(0, -600).lineTo(0, end).noLine();
}

class Adiabatic : public stage::Module {
public:
    Adiabatic();

private:
    void nastaveni();  // back to the start
    void kresleni();   // one step
    // Red has hung the weight up again: only green leads on.
    bool isHung() const { return MCzavazi.frame() == 1; }

    double cas = 0;  // s since the start
    Compression gas;
    kit::GasProcess process{*this,
                            {.top = Compression::vrsek,
                             .start = {596, 238},
                             .end = {396, 70},
                             .x = {"V [(dm^3)]", {25, 20, 15, 10, 5}},
                             .y = {"p [(Pa)]", {100000, 500000, 1000000, 1460000}},
                             .law = pressureAt,
                             .first = {"V", "[dm^3]"},
                             .second = {"p", "[Pa]"}}};
    // What the weight hangs on, and what is left of that once it is cut.
    stage::Item &thread = add("thread"), &cutThread = add("cutThread");
    Film& MCzavazi = add<Film>("MCzavazi", 11, Film::Draw{}, false);  // the weight
    const double zavaziY = weightY(Compression::vrsek);               // y of the weight at first
};

Adiabatic::Adiabatic() : Module({640, 400, fpsec}) {
    kit::plate(process.MCtop.art, {-90, -pistonHeight, 180, pistonHeight}, 3,
               stage::palette::brass);
    // The weight hangs on its thread in s0, and falls onto the piston in s1.
    MCzavazi.moveTo(process.MCtop.x, zavaziY);
    stage::Item& body = MCzavazi.add("body");
    thread.moveTo(process.MCtop.x, 0);
    cutThread.moveTo(process.MCtop.x, 0);
    drawThread(thread.art, zavaziY - 92);
    drawThread(cutThread.art, 13);
    // The cut thread's end is frayed.
    cutThread.art.line(1, threadColour).moveTo(-3, 19).lineTo(0, 13).lineTo(2.5, 18.5).noLine();
    kit::plate(body.art, {-34, -68, 68, 40}, 5, 0x5F6B77);
    body.art.line(3, 0x3C4650).arc(0, -70, 6, 180, 360).noLine();
    MCzavazi.label(1, "s0");
    MCzavazi.label(2, "s1");
    MCzavazi.pose([this, &body](int f) {
        const double t = (f - 1) / 10.0;
        body.y = -16 * (1 - t * t);
        thread.visible = f == 1;
        cutThread.visible = f > 1;  // it is pulled up; a high screen still shows it
        cutThread.y = -20 * t;
    });
    MCzavazi.goTo("s1");

    process.tlacitkoKlikG = [this] {
        if (isHung()) MCzavazi.goTo("s1");
    };
    process.tlacitkoKlikR = [this] {
        MCzavazi.y = zavaziY;
        MCzavazi.goTo("s0");
    };
    process.canStep = [this] { return !isHung(); };
    process.start([this] { nastaveni(); }, [this] { kresleni(); });
}

void Adiabatic::nastaveni() {
    cas = 0;
    gas = {};
    process.movePiston(gas.piston);
    process.resetCurve("25", "100 000");
    for (kit::Molecule* molecule : process.poleObjektu) molecule->relocate();
    process.nastavRychlost(kit::GasProcess::pocRychlost);
}

void Adiabatic::kresleni() {
    cas += prirustek;
    const int step = int(stage::rounded(cas * fpsec));
    if (step <= 10) return MCzavazi.goTo(step + 2);  // the weight still falls
    if (gas.isDone()) return process.finish();
    gas.piston += 3;
    process.movePiston(gas.piston);
    process.nastavRychlost(kit::GasProcess::pocRychlost + 250 * cas);
    MCzavazi.y = weightY(gas.piston);
    const double litres = stage::rounded(gas.V());
    process.rovniceText1.setText(stage::text(litres));
    process.rovniceText2.setText(
        kit::tisice(stage::rounded(shownConstant / std::pow(litres / 1000, kappa))));
    process.drawTo(gas.V());
}

}  // namespace

const stage::Registration here = stage::simulation<Adiabatic>("mf_adiabaticky_dej");

}  // namespace mf_adiabaticky_dej
