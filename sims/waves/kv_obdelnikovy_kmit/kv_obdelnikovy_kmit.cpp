// A square wave put together from its odd harmonics:
// y = 4 / pi (sin x + 1/3 sin 3x + 1/5 sin 5x + ...).
#include <array>
#include <cmath>
#include <functional>
#include <vector>

#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/pointing_hand.h"
#include "common/sizes.h"
#include "sims/waves/kv_obdelnikovy_kmit/equation.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace kv_obdelnikovy_kmit {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{680, 420};
constexpr kit::Sizes velikosti{scena};

// The k-th term, whose frequency is that of the wave 2 k - 1 times.
double harmonicka(int k, double x) {
    const int m = 2 * k - 1;
    return 4 / stage::pi * std::sin(m * x) / m;
}

// --- Places, px

constexpr Point O{44, 236};        // the graph's origin
constexpr double amplituda = 100;  // of the wave
constexpr double perioda = 480;
constexpr double vrchol = 140;   // how far the upright axis reaches
constexpr double sloupec = 556;  // x of the buttons
constexpr double sirkaSloupce = 94;
constexpr double vyskaTlacitka = 40;
constexpr double sirkaCisla = 32;  // of a button; beside it stands what its terms add up to

constexpr stage::Colour plocha = 0xE6EEF9;  // between the wave and its axis

// What a button leads to: the wave, and the sum of the first n terms.
void kresliNahled(stage::Drawing& art, int n, stage::Colour barva) {
    constexpr double sirka = 50, vyska = 11;
    constexpr stage::Point stred{sirkaCisla + 2, vyskaTlacitka / 2 - 0.5};
    art.fill(plocha).rect(stred.x, stred.y - vyska, sirka / 2, vyska).endFill();
    art.fill(plocha).rect(stred.x + sirka / 2, stred.y, sirka / 2, vyska).endFill();
    art.line(1.5, barva).moveTo(stred);
    for (int i = 1; i <= 60; ++i) {
        double y = 0;
        for (int k = 1; k <= n; ++k) y += harmonicka(k, i * stage::pi / 30);
        art.lineTo(stred.x + i * sirka / 60, stred.y - vyska * y);
    }
    art.noLine();
}

class Obdelnik : public stage::Module {
public:
    Obdelnik();

private:
    void postavGraf();
    void postavTlacitka();
    void kresliNapovedu();
    void obdelnik();
    void sinus(int n);
    void vyber(int tlacitko);  // 0: none
    void krivka(double sirka, stage::Colour, const std::function<double(int)>& f);

    Item& MCgraf = add("MCgraf");
    Rovnice rovnice{*this, {18, 34}, 16};
    Item& napoveda = add("napoveda");  // in the series' place until something is chosen
    Item& panel = add("panel");
    std::array<stage::Button*, Rovnice::clenu> tlacitka;
    stage::Stepper& tlacitko10 = add<stage::Stepper>("tlacitko10", sirkaSloupce, 38);
    Item& volba = add("volba");      // around the button that was chosen
    Item& MCcara0 = add("MCcara0");  // the square wave
    Item& MCcara1 = add("MCcara1");  // its harmonics and their sum
};

Obdelnik::Obdelnik() : Module(scena) {
    kit::paper(*this);
    postavGraf();
    postavTlacitka();
    kresliNapovedu();
    obdelnik();
    kit::addPointingHand(*this, tlacitka[1]->place() + Point{2, 20}, 90);
}

void Obdelnik::postavGraf() {
    kit::card(art, {8, 6, 532, 406}, velikosti.corner);
    MCgraf.moveTo(O);
    stage::Drawing& osy = MCgraf.art;
    osy.fill(plocha).rect(0, -amplituda, perioda / 2, amplituda).endFill();
    osy.fill(plocha).rect(perioda / 2, 0, perioda / 2, amplituda).endFill();
    osy.line(kit::thin, palette::rule);
    for (int i = 1; i <= 4; ++i) {
        osy.moveTo(i * perioda / 4, -vrchol).lineTo(i * perioda / 4, vrchol);
    }
    for (const double y : {-amplituda, amplituda}) osy.moveTo(0, y).lineTo(perioda, y);
    osy.noLine();
    kit::axis(osy, {0, vrchol}, {0, -vrchol - 16}, "y", 16);
    kit::axis(osy, {0, 0}, {perioda + 13, 0}, "x", 16);
    const struct {
        const char* cislo;
        Point stred;
    } cisla[] = {{"1", {-13, -amplituda}},
                 {"0", {-13, 0}},
                 {"-1", {-16, amplituda}},
                 {"pi", {perioda / 2, vrchol + 14}},
                 {"2 pi", {perioda, vrchol + 14}}};
    for (const auto& c : cisla) {
        const double sirka = stage::formulaWidth(c.cislo, 15);
        osy.add(stage::formula(c.cislo, 15, palette::softInk),
                stage::at(c.stred.x - sirka / 2, c.stred.y - 9));
    }
}

// Sines, each smaller and faster, add up to the wave.
void Obdelnik::kresliNapovedu() {
    constexpr double sirka = 80, vyska = 22, stred = 44;  // px
    stage::Drawing& art = napoveda.art;
    const auto znak = [&](const char* text, double x) {
        const double pismo = 24;
        art.add(stage::formula(text, pismo, palette::softInk),
                stage::at(x - stage::formulaWidth(text, pismo) / 2, stred - 0.6 * pismo));
    };
    const auto osa = [&](double x) {
        art.line(kit::thin, palette::softInk, 0.6);
        art.moveTo(x, stred).lineTo(x + sirka, stred).noLine();
    };
    for (int k = 1; k <= 3; ++k) {
        const double x = O.x + (sirka + 30) * (k - 1);
        osa(x);
        art.line(velikosti.curve, barvaClenu(k)).moveTo(x, stred);
        for (int i = 1; i <= 120; ++i) {
            art.lineTo(x + i * sirka / 120, stred - vyska * harmonicka(k, i * stage::pi / 60));
        }
        art.noLine();
        znak("+", x + sirka + 15);
    }
    znak("...", O.x + 3 * sirka + 98);
    znak("=", O.x + 3 * sirka + 126);
    const double x = O.x + 3 * sirka + 146;
    osa(x);
    art.line(velikosti.curve, 0);
    art.polyline({{x, stred},
                  {x, stred - vyska},
                  {x + sirka / 2, stred - vyska},
                  {x + sirka / 2, stred + vyska},
                  {x + sirka, stred + vyska},
                  {x + sirka, stred}});
    art.noLine();
}

void Obdelnik::postavTlacitka() {
    kit::card(panel.art, {sloupec - 8, 68, sirkaSloupce + 16, 344}, velikosti.corner);
    panel.art.add(stage::formula("n", 22, palette::ink),
                  stage::at(sloupec + sirkaSloupce / 2 - 6, 72));
    const stage::TextFormat pismo{.size = 18};
    for (int n = 1; n <= Rovnice::clenu; ++n) {
        const std::string cislo = std::to_string(n);
        auto& tlacitko = add<stage::Button>("tlacitko" + cislo, cislo, sirkaCisla, vyskaTlacitka);
        tlacitka[n - 1] = &tlacitko;
        tlacitko.moveTo(sloupec, 104 + 50 * (n - 1));
        tlacitko.setFormat(pismo);
        tlacitko.onTap = [this, n](auto&) {
            sinus(n);
            vyber(n);
        };
    }
    volba.art.line(2.5, palette::accent);
    volba.art.roundRect(0, 0, sirkaSloupce, vyskaTlacitka, 8).noLine();
    volba.finger = stage::Finger::through;
    vyber(0);
    tlacitko10.moveTo(sloupec, 364);
    tlacitko10.setFormat(pismo);
    tlacitko10.setRange(1, 50, 1, 5);  // "+" leads to six, for which there is no button
    tlacitko10.onChange = [this](double n) {
        sinus(int(n));
        vyber(0);
    };
    raise(volba);
}

void Obdelnik::vyber(int tlacitko) {
    volba.visible = tlacitko > 0;
    for (int n = 1; n <= Rovnice::clenu; ++n) {
        const bool vybrane = n == tlacitko;
        const stage::Colour barva = vybrane ? palette::accent : palette::ink;
        tlacitka[n - 1]->setFormat({.size = 18, .colour = barva, .bold = vybrane});
        tlacitka[n - 1]->setLook([n, barva](stage::Drawing& art, stage::ButtonState stav) {
            const bool stisknute = stav == stage::ButtonState::pressed;
            art.fill(palette::ink, 0.1).roundRect(0.5, 2, sirkaSloupce - 1, 38.5, 8).endFill();
            art.line(1, stisknute ? palette::accent : palette::rule);
            art.fill(stisknute ? plocha : palette::card);
            art.roundRect(0.5, 0.5, sirkaSloupce - 1, vyskaTlacitka - 2, 8).endFill().noLine();
            kresliNahled(art, n, barva);
        });
        if (vybrane) volba.moveTo(tlacitka[n - 1]->place());
    }
}

void Obdelnik::obdelnik() {
    MCcara0.moveTo(O);
    MCcara1.moveTo(O);
    MCcara0.pen.line(1.5, 0);
    MCcara0.pen.polyline({{0, 0},
                          {0, -amplituda},
                          {perioda / 2, -amplituda},
                          {perioda / 2, amplituda},
                          {perioda, amplituda},
                          {perioda, 0}});
    MCcara0.pen.moveTo(0, 0);
}

constexpr double krok = 0.01;  // rad: from one point of a curve to the next

void Obdelnik::krivka(double sirka, stage::Colour barva, const std::function<double(int)>& f) {
    stage::Drawing& pen = MCcara1.pen;
    pen.line(sirka, barva).moveTo(0, 0);
    for (int i = 0; i * krok <= 2 * stage::pi; ++i) {
        pen.lineTo(i * krok * perioda / (2 * stage::pi), -amplituda * f(i));
    }
    pen.lineTo(perioda, 0);
}

void Obdelnik::sinus(int n) {
    napoveda.visible = false;
    MCcara1.pen.clear();
    std::vector<double> soucet(std::size_t(2 * stage::pi / krok) + 1);
    for (int k = 1; k <= n; ++k) {
        krivka(1.5, barvaClenu(k), [&soucet, k](int i) {
            const double y = harmonicka(k, i * krok);
            soucet[i] += y;
            return y;
        });
    }
    if (n >= 2) krivka(2.5, 0, [&soucet](int i) { return soucet[i]; });
    MCcara1.pen.moveTo(0, 0);
    rovnice.ukaz(n);
}

const stage::Registration here = stage::simulation<Obdelnik>("kv_obdelnikovy_kmit");

}  // namespace
}  // namespace kv_obdelnikovy_kmit
