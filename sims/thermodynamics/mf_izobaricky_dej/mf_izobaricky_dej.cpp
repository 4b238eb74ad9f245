// Isobaric expansion: a candle heats the gas under a free piston. V / T is constant.
#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izobaricky_dej {
namespace {

constexpr double prirustek = 0.5;  // px a step
constexpr double yL = 146;         // y of the piston at its highest: there the gas is at 1,200 K
// The column rises by 1 px a step, 217 steps long. Marked every 100 K.
constexpr kit::ThermometerScale stupnice{
    .from = 300, .to = 1200, .first = 154.9, .degree = 217.0 / 900, .mark = 100, .number = 300};
constexpr double vrsek = 290 - (290 - yL) / 4;  // at its lowest

double objemPri(double T) { return 60 * T / 300; }  // l

class Izobaricky : public stage::Module {
public:
    Izobaricky();

private:
    void nastaveni();
    void kresleni();

    double maxRychlost = 0;  // speed scale
    kit::PlynovyDej dej{*this,
                        {.vlevo = 88,
                         .nahore = vrsek,
                         .start = {420.5, 205},
                         .cil = {596, 70},
                         .x = {"T [(K)]", {300, 600, 900, 1200}},
                         .y = {"V [(l)]", {60, 120, 180, 240}},
                         .zakon = objemPri,
                         .prvni = {"V", "[l]"},
                         .druha = {"T", "[K]"}}};
    kit::Ohrivani ohrivani{*this, dej, stupnice};
};

Izobaricky::Izobaricky() : Module({640, 400}) {
    kit::plate(dej.MCtop.art, {-90, -16, 180, 16}, 3, stage::palette::brass);
    kit::plate(dej.MCtop.art, {-26, -34, 52, 18}, 4, 0x5F6B77);
    dej.zacni([this] { nastaveni(); }, [this] { kresleni(); });
}

void Izobaricky::nastaveni() {
    dej.nastavKrivku("60", "300");
    ohrivani.teplomer.showDegrees(300);
    maxRychlost = kit::PlynovyDej::pocRychlost;
    dej.nastavRychlost(maxRychlost);
    dej.presun(vrsek);
}

void Izobaricky::kresleni() {
    maxRychlost += 7 * prirustek;
    if (dej.MCtop.y < yL) return ohrivani.konec("240", "1200");
    dej.presun(dej.MCtop.y - prirustek);
    dej.nastavRychlost(maxRychlost);
    ohrivani.teplomer.show(ohrivani.teplomer.top() - 2 * prirustek);
    const double ohrati = (maxRychlost - kit::PlynovyDej::pocRychlost) / 760,
                 T = 300 + 900 * ohrati, V0 = stage::rounded(objemPri(T));
    dej.rovniceText1.setText(stage::text(V0));
    dej.rovniceText2.setText(kit::tisice(stage::rounded(V0 / 0.2)));
    dej.bod(T);
}

}  // namespace

const stage::Registration here = stage::simulation<Izobaricky>("mf_izobaricky_dej");

}  // namespace mf_izobaricky_dej
