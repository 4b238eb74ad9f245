// Isochoric heating: a candle heats the gas in a closed vessel. p / T is constant.
#include "common/art.h"
#include "common/gas_process.h"
#include "common/lamps.h"
#include "common/readouts.h"
#include "common/thermometer.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izochoricky_dej {
namespace {

constexpr unsigned prirustek = 2, nejvic = 1000;  // of the speed scale: a step; where the heating ends

class Izochoricky : public stage::Module {
public:
    Izochoricky();

private:
    void nastaveni();
    void kresleni();

    unsigned maxRychlost = 0;  // speed scale
    kit::PlynovyDej dej{*this, 120, {396, 214}, {596, 70}, {"T [(K)]", "300", "350"}, {"p [(kPa)]", "240", "280"}, {"p", "[Pa]"}, {"T", "[K]"}};
    stage::Item& MCsvicka = add("MCsvicka");
    kit::Thermometer teplomer{*this, "teplomer", 30, 66};
};

Izochoricky::Izochoricky() : Module({640, 400}) {
    kit::plate(dej.MCtop.art, {-98, -14, 196, 14}, 4, stage::palette::steel);
    for (double x : {-92.0, 92.0}) kit::ball(dej.MCtop.art, x, -7, 4, stage::palette::brass);  // screwed down
    art.line(5, stage::palette::steel).moveTo(30, 268).lineTo(56, 268).noLine();             // the bulb feels the gas
    MCsvicka.moveTo(dej.MCtop.x, 330);
    kit::kresliSvicku(MCsvicka.art, 62, true);
    dej.tlacitkoKlikG = [this] { MCsvicka.visible = true; };
    dej.tlacitkoKlikR = [this] { MCsvicka.visible = false; };
    dej.zacni([this] { nastaveni(); }, [this] { kresleni(); });
}

void Izochoricky::nastaveni() {
    dej.nastavKrivku("240 000", "300");
    maxRychlost = unsigned(kit::PlynovyDej::pocRychlost);
    teplomer.ukaz(kit::Thermometer::studeny);
    dej.nastavRychlost(maxRychlost);
}

void Izochoricky::kresleni() {
    maxRychlost += prirustek;
    if (maxRychlost >= nejvic) {
        dej.konec();
        dej.rovniceText1.setText("280 000"), dej.rovniceText2.setText("350");
        MCsvicka.visible = false;
        return;
    }
    dej.nastavRychlost(maxRychlost);
    teplomer.ukaz(teplomer.vyska() - prirustek * (kit::Thermometer::studeny - kit::Thermometer::plny) / 900);
    const double ohrati = (maxRychlost - kit::PlynovyDej::pocRychlost) / 900, T = 300 + 50 * ohrati, p = 240000 * T / 300, p0 = stage::rounded(p);
    dej.rovniceText1.setText(kit::tisice(p0));
    dej.rovniceText2.setText(stage::text(stage::rounded(p0 / 800)));
    dej.bod({dej.start.x + ohrati * (dej.cil.x - dej.start.x), dej.start.y - (p - 240000) * (dej.start.y - dej.cil.y) / 40000});
}

}  // namespace

const stage::Registration here = stage::simulation<Izochoricky>("mf_izochoricky_dej");

}  // namespace mf_izochoricky_dej
