// A weight on a spring: T = 2 pi sqrt(m / k). Its energy goes to and fro between the spring and the
// motion, and their sum stays.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/spring.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/common/paper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_mechanicky_oscilator {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{736, 460};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1 / scena.framesPerSecond;  // s

struct Model {
    double hmotnost = 100;  // kg: m
    int tuhost = 200;       // N/m: k
    double cas = 0;         // s

    double perioda() const { return 2 * stage::pi * std::sqrt(hmotnost / tuhost); }  // s: T
    double amplituda() const { return 31 + 0.38 * hmotnost; }                        // px: A

    void krok() { cas += prirustek; }
    double casVPeriode() const { return cas - std::floor(cas / perioda()) * perioda(); }  // s

    // Downward, px. The velocity is drawn as large as the displacement.
    double faze() const { return 2 * stage::pi * cas / perioda(); }
    double vychylka() const { return amplituda() * std::sin(faze()); }
    double rychlost() const { return amplituda() * std::cos(faze()); }

    double energie() const { return hmotnost * amplituda() * amplituda() / 2; }
    double Ek() const { return hmotnost * rychlost() * rychlost() / 2; }
    double Ep() const { return energie() - Ek(); }
};

// --- Places, px

constexpr double stul = 336;      // the bench
constexpr Point zaves{100, 20};   // where the spring hangs
constexpr double tyc = 24;        // x of the stand's rod
constexpr double pravitko = 158;  // x of the ruler

constexpr stage::Rect kartaGrafu{204, 10, 354, 320};
constexpr Point grafYV{239, 88}, grafE{239, 322};  // where the curves begin
constexpr double sirkaGrafu = 308;                 // how far they are seen
constexpr double pulYV = 74, vyskaE = 150;         // of the upright axes
constexpr double sinus_pomer = 40;                 // a second in the graphs
constexpr double amplituda_pomer = 0.8;            // px of the graph for one of the scene
constexpr double amplituda_pomer2 = 0.00025;       // px for one unit of energy

struct Krivka {
    const char* jmeno;
    stage::Colour barva;
    Point pocatek;
};
constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000;
constexpr std::array<Krivka, 4> krivky{{{"MCcara1", modra, grafYV},
                                        {"MCcara2", cervena, grafYV},
                                        {"MCcara11", modra, grafE},
                                        {"MCcara22", cervena, grafE}}};

class Oscilator : public stage::Module {
public:
    Oscilator();

private:
    void postavStojan();
    void postavGrafy();
    void postavUdaje();

    void nastaveni();
    void kresleni();
    void ukazZavazi();
    std::array<Point, krivky.size()> bodyV(double cas) const;  // of the curves

    Model model;

    Item& MCzed = add("MCzed");
    Item& MCpoloha = add("MCpoloha");
    // The stiffest spring is pale: a dark edge sets it off from the wall.
    kit::Spring& okraj = add<kit::Spring>("", 32.0, 10, 3.2);
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 32.0, 10, 2.2);
    Item& MCzavazi = add("MCzavazi");
    Item& MCsipka = add("MCsipka");
    double pomer_hmotnost = 0;  // the weight's height for its width
    double r_poloha = 0;        // px: y of the weight at rest

    Item& osy = add("osy");
    std::array<kit::Trace*, krivky.size()> MCcara;
    stage::Text *textM, *textK, *textT, *textCAS;
    Item& karta = add("karta");
    kit::Pair hmotnostPar{
        *this,
        "1",
        {.minimum = 30, .maximum = 150, .value = 100},
        {.x = 222, .y = 372, .width = 478, .symbol = "m", .unit = "[kg]", .stepper = 130},
        [this] { beh.nastav(); }};
    kit::Pair tuhostPar{*this,
                        "2",
                        {.minimum = 10, .maximum = 500, .value = 200},
                        {.x = 222, .y = 423, .width = 478, .symbol = "k", .unit = "[N.m^-1]"},
                        [this] { beh.nastav(); }};
    kit::ModelRun beh{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Oscilator::Oscilator() : Module(scena) {
    kit::room(*this, stul);
    kit::shadow(*this, {93, stul}, 176);
    postavStojan();
    postavGrafy();
    postavUdaje();
    kit::lineUp({&hmotnostPar, &tuhostPar});
    beh.nastav();
}

void Oscilator::postavStojan() {
    stage::Drawing& art = MCzed.art;
    kit::stand(art, {.rod = tyc, .arm = 15, .armEnd = 170, .footEnd = 180, .bench = stul});
    stage::Drawing lezici;
    kit::ruler(lezici, stul - 9 - zaves.y, 18, 50, 5);
    art.add(lezici, {0, 1, 1, 0, pravitko, zaves.y});

    // At rest the weight hangs here.
    kit::dashed(MCpoloha.art, {tyc + 6, 0}, {pravitko, 0},
                {.width = 1.25, .colour = palette::softInk}, {.dash = 7, .gap = 5});

    MCpruzina.moveTo(zaves);
    okraj.moveTo(zaves);
    okraj.colour = stage::ColourChange::tint(palette::ink);
    MCzavazi.x = zaves.x;
    kit::brassBlock(MCzavazi.art, {-28, -21, 56, 42}, 5);
    pomer_hmotnost = MCzavazi.height() / MCzavazi.width();
    MCsipka.x = pravitko;
    MCsipka.art.line(kit::thin, 0x7A1F1B).fill(palette::force);
    MCsipka.art.polygon({{0, 0}, {-16, -6}, {-16, 6}}).endFill();
}

void Oscilator::postavGrafy() {
    kit::card(osy.art, kartaGrafu, velikosti.corner);
    const struct {
        const char* jmeno;
        Point pocatek;
        double nahoru, dolu;  // px: of its upright axis
        const char *modra, *cervena;
    } grafy[] = {{"MCgrafYV", grafYV, pulYV, pulYV, "y", "v"},
                 {"MCgrafE", grafE, vyskaE, 0, "E_p", "E_k"}};
    for (const auto& g : grafy) {
        const Point p = g.pocatek;
        add(g.jmeno).moveTo(p);
        osy.art.line(kit::thin, palette::rule);
        for (double x = p.x + sinus_pomer; x <= p.x + sirkaGrafu; x += sinus_pomer) {
            osy.art.moveTo(x, p.y - g.nahoru + 6).lineTo(x, p.y + g.dolu);
        }
        osy.art.noLine();
        kit::arrow(osy.art, {p.x, p.y + g.dolu}, {p.x, p.y - g.nahoru}, palette::softInk, 1.25);
        const double pismo = velikosti.readout * 0.9;
        for (const bool prvni : {true, false}) {
            const char* znak = prvni ? g.modra : g.cervena;
            osy.art.add(stage::formula(znak, pismo, prvni ? modra : cervena),
                        stage::at(p.x - 8 - stage::formulaWidth(znak, pismo),
                                  p.y - g.nahoru + (prvni ? -3 : 19)));
        }
        // The newest points stand at the upright axis: time runs to the left.
        kit::arrow(osy.art, {p.x + sirkaGrafu, p.y}, {p.x - 24, p.y}, palette::softInk, 1.25);
        osy.art.add(stage::formula("t", velikosti.label, palette::softInk),
                    stage::at(p.x - 24, p.y - 24));
    }

    for (std::size_t i = 0; i < krivky.size(); ++i) {
        const Krivka& k = krivky[i];
        Item& okno = add("");  // the written curve travels out of sight
        okno.art.fill(0).rect(k.pocatek.x, kartaGrafu.y, sirkaGrafu, kartaGrafu.height).endFill();
        const stage::LineStyle cara{.width = velikosti.curve, .colour = k.barva};
        MCcara[i] = &add<kit::Trace>(k.jmeno, cara, sirkaGrafu + sinus_pomer);
        MCcara[i]->setMask(&okno);
    }

    // How far a second is in both: between them, clear of the highest curves.
    const double od = grafYV.x + 2 * sinus_pomer, y = 168;
    kit::doubleArrow(osy.art, {od, y}, {od + sinus_pomer, y}, palette::softInk, 1);
    osy.art.add(stage::formula("1 [s]", velikosti.label, palette::softInk),
                stage::at(od + sinus_pomer + 6, y - 9));
}

void Oscilator::postavUdaje() {
    constexpr double x = 580;
    kit::card(art, {568, 10, 146, 320}, velikosti.corner);
    kit::card(karta.art, {204, 345, 510, 106}, velikosti.corner);
    const kit::ReadoutStyle styl{.size = velikosti.readout * 0.9};
    textM = &kit::addValue(*this, "textM", "m", "[kg]", x, 22, styl);
    textK = &kit::addValue(*this, "textK", "k", "[N.m^-1]", x, 51, styl);
    textT = &kit::addValue(*this, "textT", "T", "[s]", x, 80, styl);
    textCAS = &kit::addValue(*this, "textCAS", "t", "[s]", x, 109, styl);
    art.line(1, palette::rule).moveTo(x, 144).lineTo(702, 144).noLine();
    art.add(stage::formula("T = 2 pi sqrt{{m}/{k}}", styl.size, palette::ink), stage::at(x, 169));
    art.add(stage::formula("E = E_p + E_k", styl.size, palette::ink), stage::at(x, 227));
    art.add(stage::formula("E_k = {1}/{2} m v^2", styl.size, cervena), stage::at(x, 282));
}

void Oscilator::nastaveni() {
    model = {.hmotnost = hmotnostPar.value(), .tuhost = int(tuhostPar.value())};
    const double m = model.hmotnost, sirka = 0.33333 * m + 20;
    MCzavazi.setSize(sirka, pomer_hmotnost * sirka);
    r_poloha = 131 + 0.38 * m;
    MCpoloha.y = r_poloha;
    // A stiffer spring is lighter.
    const double jas = stage::rounded(stage::onLine(model.tuhost, {10, 0}, {500, 80}));
    MCpruzina.colour = stage::ColourChange::tint(kit::HSB2RGB(0, 0, jas));
    ukazZavazi();

    textM->setText(stage::text(stage::rounded(m)));
    textK->setText(std::to_string(model.tuhost));
    textT->setText(kit::fixed(1, model.perioda()));
    textCAS->setText("0.0");
    for (std::size_t i = 0; i < krivky.size(); ++i) {
        MCcara[i]->start(bodyV(0)[i]);
        MCcara[i]->continueFrom([&](double px) { return bodyV(-px / sinus_pomer)[i].y; },
                                sirkaGrafu);
        MCcara[i]->x = 0;
    }
}

void Oscilator::kresleni() {
    model.krok();
    textCAS->setText(kit::desetiny1(stage::rounded(model.casVPeriode(), 1)));
    ukazZavazi();
    const auto nove = bodyV(model.cas);
    for (std::size_t i = 0; i < krivky.size(); ++i) {
        MCcara[i]->lineTo(nove[i].x, nove[i].y);
        MCcara[i]->x = sinus_pomer * model.cas;
    }
}

void Oscilator::ukazZavazi() {
    MCzavazi.y = MCsipka.y = r_poloha + model.vychylka();
    for (kit::Spring* pruzina : {&okraj, &MCpruzina}) pruzina->setHeight(MCzavazi.y - zaves.y);
}

std::array<Point, krivky.size()> Oscilator::bodyV(double cas) const {
    Model tehdy = model;
    tehdy.cas = cas;
    const double vysky[] = {amplituda_pomer * tehdy.vychylka(), amplituda_pomer * tehdy.rychlost(),
                            -amplituda_pomer2 * tehdy.Ep(), -amplituda_pomer2 * tehdy.Ek()};
    std::array<Point, krivky.size()> body;
    for (std::size_t i = 0; i < krivky.size(); ++i) {
        body[i] = krivky[i].pocatek + Point{-sinus_pomer * cas, vysky[i]};
    }
    return body;
}

const stage::Registration here = stage::simulation<Oscilator>("kv_mechanicky_oscilator");

}  // namespace
}  // namespace kv_mechanicky_oscilator
