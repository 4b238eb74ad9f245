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
// The column rises by 1 px a step, 217 steps long. Marked every 100 K.
constexpr kit::ThermometerScale scale{.from = 300,
                                      .to = 1200,
                                      .firstY = 154.9,
                                      .degree = 217.0 / 900,
                                      .markStep = 100,
                                      .numberStep = 300};
constexpr double vrsek = 290 - (290 - highestY) / 4;  // at its lowest

double volumeAt(double T) { return 60 * T / 300; }  // l

class Isobaric : public stage::Module {
public:
    Isobaric();

private:
    void nastaveni();  // back to the start
    void kresleni();   // one step

    double maxRychlost = 0;  // speed scale
    kit::GasProcess process{*this,
                            {.left = 88,
                             .top = vrsek,
                             .start = {420.5, 205},
                             .end = {596, 70},
                             .x = {"T [(K)]", {300, 600, 900, 1200}},
                             .y = {"V [(l)]", {60, 120, 180, 240}},
                             .law = volumeAt,
                             .first = {"V", "[l]"},
                             .second = {"T", "[K]"}}};
    kit::Heating heating{*this, process, scale};
};

Isobaric::Isobaric() : Module({640, 400}) {
    kit::plate(process.MCtop.art, {-90, -16, 180, 16}, 3, stage::palette::brass);
    kit::plate(process.MCtop.art, {-26, -34, 52, 18}, 4, 0x5F6B77);
    process.start([this] { nastaveni(); }, [this] { kresleni(); });
}

void Isobaric::nastaveni() {
    process.resetCurve("60", "300");
    heating.thermometer.showDegrees(300);
    maxRychlost = kit::GasProcess::pocRychlost;
    process.nastavRychlost(maxRychlost);
    process.movePiston(vrsek);
}

void Isobaric::kresleni() {
    maxRychlost += 7 * prirustek;
    if (process.MCtop.y < highestY) return heating.finish("240", "1200");
    process.movePiston(process.MCtop.y - prirustek);
    process.nastavRychlost(maxRychlost);
    heating.thermometer.show(heating.thermometer.top() - 2 * prirustek);
    const double heated = (maxRychlost - kit::GasProcess::pocRychlost) / 760,
                 T = 300 + 900 * heated, litres = stage::rounded(volumeAt(T));
    process.rovniceText1.setText(stage::text(litres));
    process.rovniceText2.setText(kit::tisice(stage::rounded(litres / 0.2)));
    process.drawTo(T);
}

}  // namespace

const stage::Registration here = stage::simulation<Isobaric>("mf_izobaricky_dej");

}  // namespace mf_izobaricky_dej
