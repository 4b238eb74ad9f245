// Isothermal compression: the gas is pressed to a fifth of its volume so slowly that its heat can
// leave. p V is constant.
#include <array>

#include "common/arrow.h"
#include "common/art.h"
#include "common/number_text.h"
#include "sims/thermodynamics/common/gas_process.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace mf_izotermicky_dej {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double vrsek = 110;      // y of the piston at its highest
constexpr double prirustek = 0.5;  // px a step
// The molecules keep their speeds: the temperature does not change.
constexpr double maxRychlost = 500;
constexpr double objem = 25, tlak = 100000;  // l, Pa: at the start

double tlakPri(double V) { return tlak * objem / V; }  // Pa

// It grows, but its outline stays as thin as others are.
void kresliZavazi(stage::Drawing& art) {
    const kit::Tone t = kit::tone(0x5F6B77);
    art.line({.width = kit::edge, .colour = t.edge, .scales = false})
        .fill(
            stage::Gradient{.stops = {{0, t.shaded}, {0.25, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                            .box = {-20, -40, 40, 40}})
        .roundRect(-20, -40, 40, 40, 4)
        .endFill()
        .noLine();
}

class Izotermicky : public stage::Module {
public:
    Izotermicky();

private:
    Item& sipka(const std::string& name, double x, double y, double dx, double dy);
    void nastaveni();
    void kresleni();
    void ukazTeplo(bool proudi);

    kit::PlynovyDej dej{*this,
                        {.nahore = vrsek,
                         .start = {596, 214},
                         .cil = {396, 70},
                         .x = {"V [(l)]", {25, 20, 15, 10, 5}},
                         .y = {"p [(Pa)]", {100000, 200000, 300000, 400000, 500000}},
                         .zakon = tlakPri,
                         .prvni = {"V", "[l]"},
                         .druha = {"p", "[Pa]"}}};
    Item& MCzavazi = dej.MCtop.add("MCzavazi");
    // teplo1 .. teplo5 at the left wall, teplo11 .. teplo55 at the right one.
    std::array<std::array<Item*, 2>, 5> boky;
    std::vector<Item*> dno, nadPistem;
    stage::EveryFrame klid{*this, [this] {
                               if (!dej.kreslit) ukazTeplo(false);
                           }};
};

Izotermicky::Izotermicky() : Module({640, 400}) {
    kit::plate(dej.MCtop.art, {-90, -16, 180, 16}, 3, palette::brass);
    MCzavazi.y = -16;
    kresliZavazi(MCzavazi.art);
    for (int i = 0; i < 5; ++i) {
        const std::string n = std::to_string(i + 1);
        const double y = 124 + 28 * i;
        boky[i] = {&sipka("teplo" + n, 52, y, -34, 0), &sipka("teplo" + n + n, 254, y, 32, 0)};
    }
    dno = {&sipka("teplo6", 52, 264, -34, 0), &sipka("teplo66", 254, 264, 32, 0),
           &sipka("teplo111", 94, 303, 0, 34), &sipka("teplo222", 154, 303, 0, 34),
           &sipka("teplo333", 214, 303, 0, 34)};
    nadPistem = {&sipka("teplo1111", 78, 0, 0, -52), &sipka("teplo2222", 154, 0, 0, -52),
                 &sipka("teplo3333", 230, 0, 0, -52)};
    raise(dej.MCtop);
    for (Item* teplo : nadPistem) raise(*teplo);
    dej.zacni([this] { nastaveni(); }, [this] { kresleni(); }, maxRychlost);
    klid.start();
}

Item& Izotermicky::sipka(const std::string& name, double x, double y, double dx, double dy) {
    Item& teplo = add(name);
    teplo.moveTo(x, y);
    kit::arrow(teplo.art, {}, {dx, dy}, palette::flame, 5);
    return teplo;
}

void Izotermicky::nastaveni() {
    MCzavazi.setSize(20, 20);
    dej.presun(vrsek);
    dej.nastavKrivku("25", "100 000");
    ukazTeplo(false);
}

void Izotermicky::ukazTeplo(bool proudi) {
    const double y = dej.MCtop.y;
    for (auto& dvojice : boky) {
        for (Item* teplo : dvojice) teplo->visible = proudi && y <= dvojice[0]->y;
    }
    for (Item* teplo : dno) teplo->visible = proudi;
    for (Item* teplo : nadPistem) {
        teplo->visible = proudi;
        teplo->y = y + 3;
    }
    nadPistem[1]->y = y + MCzavazi.y - MCzavazi.height();  // through the weight
}

void Izotermicky::kresleni() {
    const double vyska = dej.nadoba.MCdown.y - vrsek, yT = dej.MCtop.y + prirustek;
    if (dej.MCtop.y >= dej.nadoba.MCdown.y - vyska / 5) return dej.konec(), ukazTeplo(false);
    dej.presun(yT);
    MCzavazi.setSize(MCzavazi.width() + 0.2, MCzavazi.height() + 0.2);
    const double V = objem * (dej.nadoba.MCdown.y - yT) / vyska, V0 = stage::rounded(V);
    dej.rovniceText1.setText(stage::text(V0));
    dej.rovniceText2.setText(kit::tisice(tlakPri(V0)));
    dej.bod(V);
    ukazTeplo(true);
}

}  // namespace

const stage::Registration here = stage::simulation<Izotermicky>("mf_izotermicky_dej");

}  // namespace mf_izotermicky_dej
