// A point that oscillates across and up and down at once draws a Lissajous figure:
// x = xm sin(2 pi f1 t), y = ym sin(2 pi f2 t + fi).
#include <array>
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/drop_down.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace kv_lissajousovy_obrazce {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{560, 350, 12};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1 / scena.framesPerSecond;  // s
constexpr double amplituda = 124;                        // px: of both oscillations
constexpr Point stred{220, 170};                         // px: posunX, posunY, the figure's middle

// The frequency up and down for one across: both are back together after `dole` periods across.
struct Pomer {
    int nahore, dole;

    double hodnota() const { return double(nahore) / dole; }
    std::string popis() const { return std::to_string(nahore) + " : " + std::to_string(dole); }
};
constexpr std::array<Pomer, 8> pomery{
    {{1, 1}, {2, 1}, {3, 1}, {3, 2}, {4, 3}, {4, 5}, {5, 6}, {8, 9}}};
constexpr std::array<int, 5> faze{0, 45, 90, 135, 180};  // degrees
constexpr int naZacatku = 4;                             // chosen in both lists

struct Model {
    double frekvence1 = 0.2;          // Hz: f1, across
    Pomer pomer = pomery[naZacatku];  // of f2 to f1
    double posun = stage::pi;         // rad: fi
    double cas = 0;                   // s since the figure was drawn

    double frekvence2() const { return pomer.hodnota() * frekvence1; }  // Hz: f2
    double uzavreni() const { return pomer.dole / frekvence1; }         // s: until it is closed
    Point bod(double t) const {
        return stred + Point{amplituda * std::sin(2 * stage::pi * frekvence1 * t),
                             amplituda * std::sin(2 * stage::pi * frekvence2() * t + posun)};
    }
};

constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000, fialova = 0xFF00FF;

// --- Places, px

constexpr double mezera = 30;  // from the figure to its guide lines
constexpr double vlevo = stred.x - amplituda, vpravo = stred.x + amplituda;
constexpr double nahore = stred.y - amplituda, dole = stred.y + amplituda;
constexpr double panel = 384;  // x of what stands beside the figure

class Lissajous : public stage::Module {
public:
    Lissajous();

private:
    void postavVodici();
    void postavPanel();
    void postavFaze();
    void NastavF(int volba);
    void NastavP(int volba);
    void nakresli();
    void kresleni();
    void ukazPrumety();

    Model model;

    Item& osy = add("osy");
    Item& MCkrivka = add("MCkrivka");  // the whole figure
    Item& MCcara1 = add("MCcara1");    // the guide lines, across and upright
    Item& MCcara2 = add("MCcara2");
    Item& MCkrivkaKreslit = add("MCkrivkaKreslit");  // what the point has drawn
    Item& prumety = add("prumety");                  // from the dots to the point
    Item &MCkmit1 = add("MCkmit1"), &MCkmit2 = add("MCkmit2"), &MCkmit = add("MCkmit");
    std::array<Item*, faze.size()> MCfi;
    stage::Text* textF2;
    kit::DropDown posunVyber{*this,
                             {"MCposun", "MCposunLabel", "MCposunList"},
                             {panel + 44, 152, 102, 32},
                             {.size = 18}};
    kit::DropDown frekvenceVyber{*this,
                                 {"MCfrekvence", "MCfrekvenceLabel", "MCfrekvenceList"},
                                 {panel + 58, 20, 88, 32},
                                 {.size = 18}};
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Lissajous::Lissajous() : Module(scena) {
    kit::paper(*this);
    postavVodici();
    postavPanel();
    postavFaze();
    nakresli();
    akceKresleni.start();
}

void Lissajous::postavVodici() {
    kit::card(osy.art, {12, 6, 352, 338}, velikosti.corner);
    const double y = nahore - mezera, x = vlevo - mezera;
    MCcara1.art.line(1.5, modra).moveTo(vlevo, y).lineTo(vpravo, y).noLine();
    MCcara2.art.line(1.5, cervena).moveTo(x, nahore).lineTo(x, dole).noLine();
    // x grows to the right, y downward.
    kit::axis(osy.art, {vpravo, y}, {vpravo + 15, y}, "x", 16, modra, 1.5);
    kit::arrow(osy.art, {x, dole}, {x, dole + 20}, cervena, 1.5);
    osy.art.add(stage::formula("y", 16, cervena), stage::at(x - 18, dole + 4));

    kit::ball(MCkmit1.art, 0, 0, 8, 0x2F62E8);
    kit::ball(MCkmit2.art, 0, 0, 8, 0xE23B35);
    kit::ball(MCkmit.art, 0, 0, 9, 0xD63BD6);
    MCkmit1.moveTo(stred.x, y);
    MCkmit2.moveTo(x, stred.y);
    MCkmit.moveTo(stred);
}

void Lissajous::postavPanel() {
    kit::card(art, {374, 6, 169, 338}, velikosti.corner);
    art.add(stage::formula("f_2 : f_1", 18, palette::ink), stage::at(panel, 25));
    art.add(stage::formula("phi", 18, palette::ink), stage::at(panel, 157));
    const auto udaj = [this](const char* jmeno, const char* znak, double y, stage::Colour barva) {
        return &kit::addValue(*this, jmeno, znak, "[Hz]", panel, y, {.size = 17, .colour = barva});
    };
    udaj("textF1", "f_1", 66, modra)->setText(kit::desetiny2(model.frekvence1));
    textF2 = udaj("textF2", "f_2", 94, cervena);
    textF2->setText(kit::fixed(2, model.frekvence2()));
    art.line(1, palette::rule);
    for (const double y : {134.0, 272.0}) art.moveTo(panel, y).lineTo(533, y);
    art.noLine();
    art.add(stage::formula("x = x_m sin 2 pi f_1 t", 14, modra), stage::at(panel, 284));
    art.add(stage::formula("y = y_m sin(2 pi f_2 t + phi)", 14, cervena), stage::at(panel, 312));

    std::vector<stage::Choice> radyF, radyP;
    for (const Pomer& p : pomery) radyF.push_back({p.popis()});
    for (const int f : faze) radyP.push_back({std::to_string(f) + "°"});
    frekvenceVyber.setRows(radyF, naZacatku);
    posunVyber.setRows(radyP, naZacatku);
    for (kit::DropDown* vyber : {&frekvenceVyber, &posunVyber}) vyber->setRowHeight(30);
    frekvenceVyber.onChosen = [this](int volba) { NastavF(volba); };
    posunVyber.onChosen = [this](int volba) { NastavP(volba); };
}

// The phase as an angle.
void Lissajous::postavFaze() {
    constexpr double r = 30;
    for (std::size_t i = 0; i < faze.size(); ++i) {
        MCfi[i] = &add("MCfi" + std::to_string(i + 1));
        MCfi[i]->moveTo(panel + 74, 228);
        MCfi[i]->visible = i == naZacatku;
        stage::Drawing& obraz = MCfi[i]->art;
        obraz.line(1, palette::rule).circle(0, 0, r).moveTo(-r - 8, 0).lineTo(r + 8, 0).noLine();
        if (faze[i] > 0) {
            obraz.fill(cervena, 0.18).moveTo(0, 0).lineTo(r / 2, 0).arc(0, 0, r / 2, 0, -faze[i]);
            obraz.lineTo(0, 0).endFill();
        }
        const double uhel = stage::radians(-faze[i]);
        kit::arrow(obraz, {0, 0}, {r * std::cos(uhel), r * std::sin(uhel)}, 0xE23B35, 2.5);
    }
}

void Lissajous::NastavF(int volba) {
    model.pomer = pomery[volba];
    textF2->setText(kit::fixed(2, model.frekvence2()));
    nakresli();
}

void Lissajous::NastavP(int volba) {
    for (int i = 0; i < int(faze.size()); ++i) MCfi[i]->visible = i == volba;
    model.posun = stage::radians(faze[volba]);
    nakresli();
}

// The whole figure at once: the longest closes after 45 s.
void Lissajous::nakresli() {
    MCkrivkaKreslit.pen.clear();
    MCkrivkaKreslit.pen.line(3, fialova).moveTo(MCkmit.x, MCkmit.y);
    MCkrivka.pen.clear();
    MCkrivka.pen.line(velikosti.curve, 0xDDDDDD);
    constexpr double krok = stage::pi / 200;  // s
    for (int k = 0; k <= 3600; ++k) {
        const Point p = model.bod(krok * k - stage::pi);
        k ? MCkrivka.pen.lineTo(p) : MCkrivka.pen.moveTo(p);
    }
    model.cas = 0;
    ukazPrumety();
}

void Lissajous::kresleni() {
    model.cas += prirustek;
    const Point p = model.bod(model.cas);
    MCkmit1.x = p.x;
    MCkmit2.y = p.y;
    MCkmit.moveTo(MCkmit1.x, MCkmit2.y);
    ukazPrumety();

    // It begins only when the point has left the place of the last figure; once closed, it stays.
    const double zacatek = 4 * prirustek;
    stage::Drawing& stopa = MCkrivkaKreslit.pen;
    if (model.cas <= zacatek) {
        stopa.moveTo(p);
    } else if (model.cas <= model.uzavreni() + zacatek + prirustek) {
        constexpr int dilku = 4;  // of a step, or the figure has corners
        for (int i = dilku - 1; i >= 0; --i) {
            const Point q = model.bod(model.cas - i * prirustek / dilku);
            stopa.lineTo(q);
        }
    }
}

void Lissajous::ukazPrumety() {
    const stage::LineStyle svisla{.width = 1, .colour = modra, .alpha = 0.5};
    const stage::LineStyle vodorovna{.width = 1, .colour = cervena, .alpha = 0.5};
    prumety.pen.clear();
    kit::dashed(prumety.pen, MCkmit1.place(), MCkmit.place(), svisla, {.dash = 5, .gap = 4});
    kit::dashed(prumety.pen, MCkmit2.place(), MCkmit.place(), vodorovna, {.dash = 5, .gap = 4});
}

const stage::Registration here = stage::simulation<Lissajous>("kv_lissajousovy_obrazce");

}  // namespace
}  // namespace kv_lissajousovy_obrazce
