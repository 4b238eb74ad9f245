// Isobaric expansion: a candle heats the gas under a free piston. V / T is constant.
#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izobaricky_dej {
namespace {

constexpr double prirustek = 0.5;  // px a step
constexpr double highestY = 146;   // y of the piston at its highest: there the gas is at 1,200 K
// y of the piston at its lowest, where this process starts.
constexpr double vrsek = kit::vesselBottom - (kit::vesselBottom - highestY) / 4;
// Marked every 100 K. Its column rises by 217 px, two while the piston rises by one.
constexpr kit::ThermometerScale scale{.from = 300,
                                      .to = 1200,
                                      .firstY = 154.9,
                                      .degree = 217.0 / 900,
                                      .markStep = 100,
                                      .numberStep = 300};

double volumeAt(double T) { return 60 * T / 300; }       // l
double temperatureAt(double V) { return 300 * V / 60; }  // K

// All follows from how far the gas has lifted its piston.
struct Model {
    double way = 0;  // px

    double piston() const { return vrsek - way; }                                  // y
    double column() const { return scale.firstY - 2 * way; }                       // y
    double maxRychlost() const { return kit::GasProcess::pocRychlost + 7 * way; }  // speed scale
    // K: 900 more when the speed scale has grown by 760.
    double T() const { return 300 + 900 * (maxRychlost() - kit::GasProcess::pocRychlost) / 760; }
};

class Isobaric : public stage::Module {
public:
    Isobaric();

private:
    void nastaveni();  // back to the start
    void kresleni();   // one step
    void showGas();

    Model gas;
    kit::GasProcess process{*this,
                            {.left = 88,
                             .top = vrsek,
                             .start = {420.5, 205},
                             .end = {596, 70},
                             .x = {"T [(K)]", {300, 600, 900, 1200}},
                             .y = {"V [(dm^3)]", {60, 120, 180, 240}},
                             .law = volumeAt,
                             .first = {"V", "[dm^3]"},
                             .second = {"T", "[K]"}}};
    kit::Heating heating{*this, process, scale};
};

Isobaric::Isobaric() : Module({640, 400}) {
    kit::plate(process.MCtop.art, {-90, -16, 180, 16}, 3, stage::palette::brass);
    kit::plate(process.MCtop.art, {-26, -34, 52, 18}, 4, 0x5F6B77);
    process.start([this] { nastaveni(); }, [this] { kresleni(); });
}

void Isobaric::nastaveni() {
    gas = {};
    showGas();
    process.resetCurve("60", "300");
}

void Isobaric::showGas() {
    process.movePiston(gas.piston());
    process.nastavRychlost(gas.maxRychlost());
    heating.thermometer.show(gas.column());
}

void Isobaric::kresleni() {
    if (gas.piston() < highestY) return heating.finish("240", "1200");
    gas.way += prirustek;
    showGas();
    const double litres = stage::rounded(volumeAt(gas.T()));
    process.rovniceText1.setText(stage::text(litres));
    process.rovniceText2.setText(kit::tisice(stage::rounded(temperatureAt(litres))));
    process.drawTo(gas.T());
}

}  // namespace

const stage::Registration here = stage::simulation<Isobaric>("mf_izobaricky_dej");

}  // namespace mf_izobaricky_dej
