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

using stage::Film;

constexpr unsigned fpsec = 12;                // steps in a second of the process
constexpr double prirustek = 1.0 / fpsec;     // s
constexpr double kappa = 1.6666666666666667;  // of a gas of single atoms
constexpr double vrsek = 110;                 // y of the piston at its highest
constexpr double objem = 25, tlak = 100000;   // l, Pa: at the start
constexpr double vyskaPistu = 16;

double tlakPri(double V) { return tlak * std::pow(objem / V, kappa); }  // Pa

constexpr stage::Colour nitova = stage::palette::softInk;

// It comes down from above the picture.
void kresliNit(stage::Drawing& art, double konec) {
    art.line(1.5, nitova).moveTo(0, -600).lineTo(0, konec).noLine();
}

class Adiabaticky : public stage::Module {
public:
    Adiabaticky();

private:
    void nastaveni();
    void kresleni();

    double cas = 0;          // s since the start
    double maxRychlost = 0;  // of the speed scale
    bool nastaveno = false;  // at the start, nothing has run yet
    kit::PlynovyDej dej{*this,
                        {.nahore = vrsek,
                         .start = {596, 238},
                         .cil = {396, 70},
                         .x = {"V [(l)]", {25, 20, 15, 10, 5}},
                         .y = {"p [(Pa)]", {100000, 500000, 1000000, 1460000}},
                         .zakon = tlakPri,
                         .prvni = {"V", "[l]"},
                         .druha = {"p", "[Pa]"}}};
    // What the weight hangs on, and what is left of that when it was cut.
    stage::Item &nit = add("nit"), &prestrizena = add("prestrizena");
    Film& MCzavazi = add<Film>("MCzavazi", 11, Film::Draw{}, false);
    const double zavaziY = vrsek + vyskaPistu - 4;
};

Adiabaticky::Adiabaticky() : Module({640, 400, fpsec}) {
    kit::plate(dej.MCtop.art, {-90, -vyskaPistu, 180, vyskaPistu}, 3, stage::palette::brass);
    // It hangs on its thread in s0, and falls onto the piston in s1.
    MCzavazi.moveTo(dej.MCtop.x, zavaziY);
    stage::Item& telo = MCzavazi.add("telo");
    nit.moveTo(dej.MCtop.x, 0);
    prestrizena.moveTo(dej.MCtop.x, 0);
    kresliNit(nit.art, zavaziY - 92);
    kresliNit(prestrizena.art, 13);
    // Its end is frayed.
    prestrizena.art.line(1, nitova).moveTo(-3, 19).lineTo(0, 13).lineTo(2.5, 18.5).noLine();
    kit::plate(telo.art, {-34, -68, 68, 40}, 5, 0x5F6B77);
    telo.art.line(3, 0x3C4650).arc(0, -70, 6, 180, 360).noLine();
    MCzavazi.label(1, "s0");
    MCzavazi.label(2, "s1");
    MCzavazi.rule(1, [this] { MCzavazi.stop(); });
    MCzavazi.rule(11, [this] { MCzavazi.stop(); });
    MCzavazi.pose([this, &telo](int f) {
        const double t = (f - 1) / 10.0;
        telo.y = -16 * (1 - t * t);
        nit.visible = f == 1;
        prestrizena.visible = 1 < f && f < 11;  // it is pulled up
        prestrizena.y = -20 * t;
    });
    MCzavazi.goPlay("s1");

    dej.tlacitkoKlikG = [this] {
        if (nastaveno) {
            MCzavazi.y = zavaziY;
            MCzavazi.goPlay("s1");
        }
        nastaveno = false;
    };
    dej.tlacitkoKlikR = [this] {
        if (!nastaveno) {
            MCzavazi.y = zavaziY;
            MCzavazi.goPlay("s0");
        }
        nastaveno = true;
    };
    dej.krokuje = [this] { return !nastaveno; };
    dej.zacni([this] { nastaveni(); }, [this] { kresleni(); });
}

void Adiabaticky::nastaveni() {
    cas = 0;
    dej.presun(vrsek);
    dej.nastavKrivku("25", "100 000");
    maxRychlost = kit::PlynovyDej::pocRychlost;
    for (kit::Molekula* molekula : dej.poleObjektu) molekula->rozmisti();
    dej.nastavRychlost(maxRychlost);
}

void Adiabaticky::kresleni() {
    maxRychlost += 250 * prirustek;
    cas += prirustek;
    if (cas <= 10.0 / fpsec) return;  // the weight still falls
    const double vyska = dej.nadoba.MCdown.y - vrsek;
    if (dej.MCtop.y >= dej.nadoba.MCdown.y - vyska / 5) return dej.konec();
    dej.nastavRychlost(maxRychlost);
    dej.presun(dej.MCtop.y + 3 * fpsec * prirustek);
    MCzavazi.y = dej.MCtop.y + vyskaPistu - 4;
    const double V = objem * (dej.nadoba.MCdown.y - dej.MCtop.y) / vyska, V0 = stage::rounded(V);
    dej.rovniceText1.setText(stage::text(V0));
    dej.rovniceText2.setText(kit::tisice(stage::rounded(213.7 / std::pow(V0 * 0.001, kappa))));
    dej.bod(V);
}

}  // namespace

const stage::Registration here = stage::simulation<Adiabaticky>("mf_adiabaticky_dej");

}  // namespace mf_adiabaticky_dej
