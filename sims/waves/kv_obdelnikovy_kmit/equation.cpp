#include "sims/waves/kv_obdelnikovy_kmit/equation.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/colours.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kv_obdelnikovy_kmit {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

static constexpr int prvniOdstin = 216;  // degrees

static stage::Colour odstin(double stupne) {
    return kit::HSB2RGB(std::floor(std::fmod(stupne, 360)), 100, 100);
}

stage::Colour barvaClenu(int k) { return odstin(prvniOdstin + 72 * (k - 1)); }

// From a piece's own place to the bracket that closes the formula behind it, px.
static constexpr double zaPrvnim = 30, zaDalsim = 54;

Rovnice::Rovnice(Item& scene, stage::Point odkud, double pismo)
    : odkud(odkud),
      pismo(pismo),
      MC0(scene.add("MC0")),
      MCtecky(scene.add("MCtecky")),
      MC10(scene.add("MC10")),
      MCkonec1(scene.add("MCkonec1")),
      MCkonec2(scene.add("MCkonec2")) {
    for (std::size_t i = 0; i < MC.size(); ++i) {
        MC[i] = &scene.add("MC" + std::to_string(i + 1));
    }
    postavZacatek();
    postavCleny();
    postavPosledni();
    for (Item* kus : {&MC0, &MCtecky, &MC10, &MCkonec1, &MCkonec2}) kus->visible = false;
    for (Item* clen : MC) clen->visible = false;
}

// As high as the fractions, its middle at the item's own height.
void Rovnice::zavorka(Item& kus, bool leva, double x) const {
    const double vyska = 1.15 * pismo, hloubka = 0.32 * pismo, smer = leva ? -1 : 1;
    const double kraj = leva ? x + hloubka : x;
    kus.art.line(0.08 * pismo, palette::ink).moveTo(kraj, -vyska);
    kus.art.curveTo(kraj + 2 * smer * hloubka, 0, kraj, vyska).noLine();
}

void Rovnice::postavZacatek() {
    MC0.moveTo(odkud);
    MC0.art.add(stage::formula("y = {4}/{pi}", pismo, palette::ink), stage::at(0, -0.6 * pismo));
    zavorka(MC0, true, stage::formulaWidth("y = {4}/{pi}", pismo) + 0.2 * pismo);
}

// Each piece ends where the closing bracket may follow it.
void Rovnice::postavCleny() {
    double x = odkud.x + stage::formulaWidth("y = {4}/{pi}", pismo) + 0.65 * pismo;
    for (std::size_t i = 0; i < MC.size(); ++i) {
        const std::string m = std::to_string(2 * i + 1);
        const std::string clen = i ? "{1}/{" + m + "} sin " + m + " x" : "sin x";
        const double plus = i ? stage::formulaWidth("+", pismo) + 0.6 * pismo : 0;
        const double sirka = plus + stage::formulaWidth(clen, pismo);
        const double zacatek = (i ? zaDalsim : zaPrvnim) - 0.1 * pismo - sirka;
        MC[i]->moveTo(x - zacatek, odkud.y);
        Drawing& art = MC[i]->art;
        if (i) {
            art.add(stage::formula("+", pismo, palette::ink),
                    stage::at(zacatek + 0.3 * pismo, -0.6 * pismo));
        }
        art.add(stage::formula(clen, pismo, palette::ink), stage::at(zacatek + plus, -0.6 * pismo));
        x += sirka;
    }
    konecMC5 = x;
    zavorka(MCkonec1, false, 0.1 * pismo);
    MCkonec1.y = odkud.y;
}

void Rovnice::postavPosledni() {
    MCtecky.moveTo(konecMC5, odkud.y);
    const double mezera = 0.3 * pismo, plus = stage::formulaWidth("+", pismo);
    MCtecky.art.add(stage::formula("+", pismo, palette::ink), stage::at(mezera, -0.6 * pismo));
    MCtecky.art.add(stage::formula("...", pismo, palette::ink),
                    stage::at(2 * mezera + plus, -0.6 * pismo));
    sirkaTecek = 2 * mezera + plus + stage::formulaWidth("...", pismo);
    MC10.y = MCkonec2.y = odkud.y;
    MC10.art.add(stage::formula("+", pismo, palette::ink), stage::at(mezera, -0.6 * pismo));
    sin = &MC10.add("sin");
    sin->art.add(stage::formula("sin", pismo, palette::ink), stage::at(0, -0.6 * pismo));
    x = &MC10.add("x");
    x->art.add(stage::formula("x", pismo, palette::ink), stage::at(0, -0.6 * pismo));
    textCislo1 = &MC10.add<stage::Text>("textCislo1", "", stage::TextFormat{.size = pismo});
    textCislo2 = &MC10.add<stage::Text>("textCislo2", "", stage::TextFormat{.size = pismo});
    MCkonec2.x = odkud.x + 600;
    konec = &MCkonec2.add("konec");
    zavorka(*konec, false, 0);
}

void Rovnice::ukaz(int n) {
    const bool dlouha = n > clenu;
    MC0.visible = true;
    for (int i = 0; i < clenu; ++i) MC[i]->visible = i < n;
    MCtecky.visible = n > clenu + 1;
    MC10.visible = MCkonec2.visible = dlouha;
    MCkonec1.visible = !dlouha;
    if (dlouha)
        ukazPosledni(2 * n - 1);
    else
        MCkonec1.x = MC[n - 1]->x + (n == 1 ? zaPrvnim : zaDalsim);
    obarvi(n);
}

// 1 / m sin m x, behind the fifth term or the dots.
void Rovnice::ukazPosledni(int m) {
    for (stage::Text* cislo : {textCislo1, textCislo2}) cislo->setText(std::to_string(m));
    const double mezera = 0.3 * pismo, sirka = textCislo1->textSize().width;
    MC10.x = konecMC5 + (MCtecky.visible ? sirkaTecek : 0);
    const double zlomek = 2 * mezera + stage::formulaWidth("+", pismo);
    Drawing& cara = MC10.pen;
    cara.clear();
    cara.line(0.07 * pismo, palette::ink).moveTo(zlomek, 0).lineTo(zlomek + sirka, 0).noLine();
    cara.add(stage::formula("1", pismo, palette::ink),
             stage::at(zlomek + sirka / 2 - 0.28 * pismo, -1.2 * pismo));
    textCislo1->moveTo(zlomek, 0);
    sin->x = zlomek + sirka + 0.15 * pismo;
    textCislo2->moveTo(sin->x + stage::formulaWidth("sin", pismo) + 0.17 * pismo, -0.6 * pismo);
    x->x = textCislo2->x + sirka + 0.05 * pismo;
    konec->x = MC10.x + x->x + stage::formulaWidth("x", pismo) + 0.2 * pismo - MCkonec2.x;
}

// A long series runs once round the circle of hues instead.
void Rovnice::obarvi(int n) {
    const auto barva = [n](int k) {
        return stage::ColourChange::tint(n > clenu ? odstin(prvniOdstin + (k - 1) * 360.0 / n)
                                                   : barvaClenu(k));
    };
    for (int k = 1; k <= std::min(n, clenu); ++k) MC[k - 1]->colour = barva(k);
    if (n > clenu) MC10.colour = barva(n);
}

}  // namespace kv_obdelnikovy_kmit
