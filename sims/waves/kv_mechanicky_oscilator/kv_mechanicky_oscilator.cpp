// A weight on a spring, its motion and its energies in graphs: T = 2 pi sqrt(m / k).
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"

#include "common/colours.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_mechanicky_oscilator {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double prirustek = 1.0 / 24;        // s
constexpr unsigned sinus_pomer = 40;          // px a second in the graphs
constexpr double amplituda_pomer = 0.8;       // px for one of the scene
constexpr double amplituda_pomer2 = 0.00025;  // px for one unit of energy
constexpr stage::Point grafYV{206, 88}, grafE{206, 318};
constexpr double sirkaGrafu = 284;  // px
constexpr stage::Colour modra = 0x0000FF, cervena = 0xFF0000;

struct Cara {
    const char* jmeno;
    stage::Colour barva;
    stage::Point pocatek;
};
constexpr Cara cary[] = {{"MCcara1", modra, grafYV},
                         {"MCcara2", cervena, grafYV},
                         {"MCcara11", modra, grafE},
                         {"MCcara22", cervena, grafE}};

class Oscilator : public stage::Module {
public:
    Oscilator();

private:
    void postavGrafy();
    void nastaveni();
    void kresleni();
    void kresliCary(double y, double v, bool zacatek);

    double cas = 0, perioda = 0;  // s
    double hmotnost = 100;
    int tuhost = 200;                    // stiffness
    double amplituda = 0, r_poloha = 0;  // px: and where the weight is at rest

    Item& MCpoloha = add("MCpoloha");
    Item& MCzed = add("MCzed");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 34.0, 12, 2.2);
    Item& MCzavazi = add("MCzavazi");
    Item& MCsipka = add("MCsipka");
    std::array<Item*, 4> MCcara;
    stage::Text *textM, *textK, *textT, *textCAS;
    kit::Pair hmotnostPar{
        *this, "1", {30, 150, 100}, {.x = 170, .y = 364, .width = 222, .symbol = "m"}, [this] {
            beh.nastav();
        }};
    kit::Pair tuhostPar{
        *this, "2", {10, 500, 200}, {.x = 410, .y = 364, .width = 220, .symbol = "k"}, [this] {
            beh.nastav();
        }};
    double pomer_hmotnost = 0;  // the weight's height for its width
    kit::ModelRun beh{*this, {10, 344}, [this] { nastaveni(); }, [this] { kresleni(); }, 40};
};

Oscilator::Oscilator() : Module(scena) {
    art.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    constexpr double zavesX = 82;
    MCzed.art.fill(0x8A97A5).roundRect(zavesX - 52, 10, 104, 8, 2).endFill().line(1, 0x8A97A5);
    for (int x = 34; x < 132; x += 10) MCzed.art.moveTo(x, 10).lineTo(x + 7, 3);
    MCpoloha.x = 16;
    MCpoloha.art.line(1, palette::softInk);
    for (int x = 0; x < 150; x += 12) MCpoloha.art.moveTo(x, 0).lineTo(x + 7, 0);
    MCpruzina.moveTo(zavesX, 18);
    MCzavazi.x = zavesX;
    const stage::Gradient kov{
        .stops = {{0, 0x6E7B88}, {0.3, 0xF2F5F8}, {0.6, palette::steel}, {1, 0x66727E}},
        .box = {-27, -20, 54, 40}};
    MCzavazi.art.line(1, 0x46515C).fill(kov).roundRect(-26.5, -20, 53, 40, 4).endFill();
    MCsipka.x = 160;
    MCsipka.art.fill(palette::position).polygon({{0, 0}, {14, -7}, {14, 7}}).endFill();
    pomer_hmotnost = MCzavazi.height() / MCzavazi.width();

    postavGrafy();
    const auto udaj = [this](const char* name, const char* znak, const char* jednotka, double y) {
        return &kit::addValue(*this, name, znak, jednotka, 526, y, {.size = 17});
    };
    kit::card(art, {518, 72, 112, 240});
    textM = udaj("textM", "m", "", 86);
    textK = udaj("textK", "k", "", 116);
    textT = udaj("textT", "T", "[s]", 146);
    textCAS = udaj("textCAS", "t", "[s]", 176);
    art.add(stage::formula("T = 2 pi sqrt{{m}/{k}}", 17, palette::accent), stage::at(528, 218));
    art.add(stage::formula("E_k = {1}/{2} m v^2", 15, cervena), stage::at(528, 268));
    beh.nastav();
}

void Oscilator::postavGrafy() {
    const auto osy = [this](const char* jmeno, stage::Point p, double nahoru, double dolu,
                            const char* prvni, const char* druha) {
        add(jmeno).moveTo(p);
        for (int s = 1; s * sinus_pomer < sirkaGrafu; ++s)
            art.line(0.75, palette::shade)
                .moveTo(p.x + s * sinus_pomer, p.y - nahoru + 8)
                .lineTo(p.x + s * sinus_pomer, p.y + dolu)
                .noLine();
        kit::arrow(art, {p.x, p.y + dolu}, {p.x, p.y - nahoru}, palette::softInk, 1);
        // The newest points stand at the upright axis: time runs to the left.
        const stage::Point konec{p.x - 20, p.y};
        kit::arrow(art, {p.x + sirkaGrafu, p.y}, konec, palette::softInk, 1.25);
        art.add(stage::formula("t", 14, palette::softInk),
                stage::at(konec.x, konec.y + (dolu > 0 ? 5 : -22)));
        art.add(stage::formula(prvni, 16, modra), stage::at(p.x - 18, p.y - nahoru - 4));
        art.add(stage::formula(druha, 16, cervena), stage::at(p.x - 18, p.y - nahoru + 16));
    };
    kit::card(art, {180, 6, 328, 162});
    kit::card(art, {180, 172, 328, 156});
    osy("MCgrafYV", grafYV, 76, 74, "y", "v");
    osy("MCgrafE", grafE, 142, 0, "E_p", "E_k");
    for (std::size_t i = 0; i < MCcara.size(); ++i) {
        Item& okno = add("");
        okno.clip =
            stage::Rect{grafYV.x, i < 2 ? 8.0 : 174.0, sirkaGrafu - 8, i < 2 ? 158.0 : 146.0};
        MCcara[i] = &okno.add(cary[i].jmeno);
    }
}

void Oscilator::nastaveni() {
    hmotnost = hmotnostPar.value();
    const double sirka = 0.33333 * hmotnost + 20;
    MCzavazi.setSize(sirka, pomer_hmotnost * sirka);
    amplituda = 31 + 0.38 * hmotnost;
    r_poloha = 131 + 0.38 * hmotnost;
    MCpoloha.y = r_poloha;
    textM->setText(stage::text(stage::rounded(hmotnost)));
    tuhost = int(tuhostPar.value());
    textK->setText(std::to_string(tuhost));
    // A stiffer spring is lighter.
    MCpruzina.colour = stage::ColourChange::tint(
        kit::HSB2RGB(0, 0, stage::rounded(0.163265306 * tuhost - 1.632653061)));
    MCpruzina.setHeight(r_poloha - MCpruzina.y);
    MCzavazi.y = MCsipka.y = r_poloha;
    cas = 0;
    perioda = 2 * stage::pi * std::sqrt(hmotnost / tuhost);
    textT->setText(kit::desetiny1(stage::rounded(10 * perioda) / 10));
    for (std::size_t i = 0; i < MCcara.size(); ++i) {
        MCcara[i]->pen.clear();
        MCcara[i]->pen.line(1, cary[i].barva);
        MCcara[i]->x = 0;
    }
    textCAS->setText("0.0");
}

void Oscilator::kresleni() {
    if (cas == 0) kresliCary(0, amplituda, true);
    cas += prirustek;
    textCAS->setText(
        kit::desetiny1(stage::rounded(10 * (cas - std::floor(cas / perioda) * perioda)) / 10));
    const double fi = 2 * stage::pi * cas / perioda, y = amplituda * std::sin(fi),
                 v = amplituda * std::cos(fi);
    MCzavazi.y = MCsipka.y = r_poloha + y;
    MCpruzina.setHeight(MCzavazi.y - MCpruzina.y);
    kresliCary(y, v, false);
}

void Oscilator::kresliCary(double y, double v, bool zacatek) {
    const double Ek = hmotnost * v * v / 2, Ep = hmotnost * amplituda * amplituda / 2 - Ek;
    const double vysky[] = {amplituda_pomer * y, amplituda_pomer * v, -amplituda_pomer2 * Ep,
                            -amplituda_pomer2 * Ek};
    for (std::size_t i = 0; i < MCcara.size(); ++i) {
        const stage::Point bod{cary[i].pocatek.x - sinus_pomer * cas, cary[i].pocatek.y + vysky[i]};
        zacatek ? MCcara[i]->pen.moveTo(bod.x, bod.y) : MCcara[i]->pen.lineTo(bod.x, bod.y);
        MCcara[i]->x = sinus_pomer * cas;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Oscilator>("kv_mechanicky_oscilator");

}  // namespace kv_mechanicky_oscilator
