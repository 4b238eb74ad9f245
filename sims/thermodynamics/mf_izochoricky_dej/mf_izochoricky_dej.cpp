// Isochoric heating: a candle heats the gas in a closed vessel. p / T is constant.
#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izochoricky_dej {
namespace {

constexpr double prirustek = 2;   // of the speed scale, a step
constexpr double hottest = 1000;  // speed scale: there the heating ends

constexpr kit::ThermometerScale scale{
    .from = 300, .to = 350, .firstY = 154.9, .degree = 161.9 / 50, .markStep = 5, .numberStep = 10};

double pressureAt(double T) { return 240000 * T / 300; }     // Pa
double temperatureAt(double p) { return 300 * p / 240000; }  // K

class Isochoric : public stage::Module {
public:
    Isochoric();

private:
    void nastaveni();  // back to the start
    void kresleni();   // one step

    double maxRychlost = 0;  // speed scale
    kit::GasProcess process{*this,
                            {.left = 88,
                             .top = 120,
                             .start = {396, 214},
                             .end = {596, 70},
                             .x = {"T [(K)]", {300, 310, 320, 330, 340, 350}},
                             .y = {"p [(Pa)]", {240000, 250000, 260000, 270000, 280000}},
                             .law = pressureAt,
                             .first = {"p", "[Pa]"},
                             .second = {"T", "[K]"}}};
    kit::Heating heating{*this, process, scale};
};

Isochoric::Isochoric() : Module({640, 400}) {
    kit::plate(process.MCtop.art, {-98, -14, 196, 14}, 4, stage::palette::steel);
    // The lid is screwed down.
    for (double x : {-92.0, 92.0}) kit::ball(process.MCtop.art, x, -7, 4, stage::palette::brass);
    process.start([this] { nastaveni(); }, [this] { kresleni(); });
}

void Isochoric::nastaveni() {
    process.resetCurve("240 000", "300");
    maxRychlost = kit::GasProcess::pocRychlost;
    heating.thermometer.showDegrees(300);
    process.nastavRychlost(maxRychlost);
}

void Isochoric::kresleni() {
    maxRychlost += prirustek;
    if (maxRychlost >= hottest) return heating.finish("280 000", "350");
    process.nastavRychlost(maxRychlost);
    const double T =
        stage::onLine(maxRychlost, {kit::GasProcess::pocRychlost, 300}, {hottest, 350});
    const double pascals = stage::rounded(pressureAt(T));
    heating.thermometer.showDegrees(T);
    process.rovniceText1.setText(kit::tisice(pascals));
    process.rovniceText2.setText(stage::text(stage::rounded(temperatureAt(pascals))));
    process.drawTo(T);
}

}  // namespace

const stage::Registration here = stage::simulation<Isochoric>("mf_izochoricky_dej");

}  // namespace mf_izochoricky_dej
