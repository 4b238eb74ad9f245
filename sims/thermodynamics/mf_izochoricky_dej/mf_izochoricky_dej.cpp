// Isochoric heating: a candle heats the gas in a closed vessel. p / T is constant.
#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izochoricky_dej {
namespace {

constexpr unsigned prirustek = 2;  // of the speed scale, a step
constexpr unsigned nejvic = 1000;  // of it: there the heating ends

constexpr kit::ThermometerScale stupnice{
    .from = 300, .to = 350, .first = 154.9, .degree = 161.9 / 50, .mark = 5, .number = 10};
const double teplomerMin = stupnice.y(300), teplomerMax = stupnice.y(350);  // px: its column's top

double tlakPri(double T) { return 240000 * T / 300; }  // Pa

class Izochoricky : public stage::Module {
public:
    Izochoricky();

private:
    void nastaveni();
    void kresleni();

    unsigned maxRychlost = 0;  // speed scale
    kit::PlynovyDej dej{*this,
                        {.vlevo = 88,
                         .nahore = 120,
                         .start = {396, 214},
                         .cil = {596, 70},
                         .x = {"T [(K)]", {300, 310, 320, 330, 340, 350}},
                         .y = {"p [(Pa)]", {240000, 250000, 260000, 270000, 280000}},
                         .zakon = tlakPri,
                         .prvni = {"p", "[Pa]"},
                         .druha = {"T", "[K]"}}};
    kit::Ohrivani ohrivani{*this, dej, stupnice};
};

Izochoricky::Izochoricky() : Module({640, 400}) {
    kit::plate(dej.MCtop.art, {-98, -14, 196, 14}, 4, stage::palette::steel);
    // Screwed down.
    for (double x : {-92.0, 92.0}) kit::ball(dej.MCtop.art, x, -7, 4, stage::palette::brass);
    dej.zacni([this] { nastaveni(); }, [this] { kresleni(); });
}

void Izochoricky::nastaveni() {
    dej.nastavKrivku("240 000", "300");
    maxRychlost = unsigned(kit::PlynovyDej::pocRychlost);
    ohrivani.teplomer.showDegrees(300);
    dej.nastavRychlost(maxRychlost);
}

void Izochoricky::kresleni() {
    maxRychlost += prirustek;
    if (maxRychlost >= nejvic) return ohrivani.konec("280 000", "350");
    dej.nastavRychlost(maxRychlost);
    ohrivani.teplomer.show(ohrivani.teplomer.top() - prirustek * (teplomerMin - teplomerMax) / 900);
    const double ohrati = (maxRychlost - kit::PlynovyDej::pocRychlost) / 900, T = 300 + 50 * ohrati,
                 p0 = stage::rounded(tlakPri(T));
    dej.rovniceText1.setText(kit::tisice(p0));
    dej.rovniceText2.setText(stage::text(stage::rounded(p0 / 800)));
    dej.bod(T);
}

}  // namespace

const stage::Registration here = stage::simulation<Izochoricky>("mf_izochoricky_dej");

}  // namespace mf_izochoricky_dej
