// A weight on a spring writes its oscillation on moving paper: y = ym sin(2 pi t / T).
#include <cmath>

#include "common/art.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_harmonicke_kmitani {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr double prirustek = 1.0 / 12;         // s
constexpr unsigned amplituda = 50, posun = 1;  // px, px a step
constexpr double peroX = 140, peroY = 124.05;  // the pen's tip in the middle of its swing
constexpr int papir = -90,
              rozdil = 31;       // where the paper starts, how far it goes before it returns, px
constexpr double zavaziX = -44;  // the weight hangs beside the pen's tip

class Kmitani : public stage::Module {
public:
    Kmitani();

private:
    void nastaveni();
    void kresleni();
    void postavPapir();

    double cas = 0, perioda = 10;  // s
    double Gposun = 0;             // the trace's newest point in its own px
    unsigned pocetPeriod = 0;

    Item& MCpapir = add("MCpapir");
    Item& MCskryt = add("MCskryt");  // the housing that the paper comes out of
    Item& MCzed = add("MCzed");
    Item& MCsinusoida = add("MCsinusoida");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 26.0, 9);
    Item& MCpero = add("MCpero");
    Item& MCTimer = add("MCTimer");
    stage::Text *Tminuty, *Tsekundy, *Tmilisekundy, *textPerioda, *textCAS_PERIODA, *textCAS,
        *textY;
    kit::Pair periodaPar{*this,
                         "1",
                         {5, 150, 50, 5},
                         {.x = 262, .y = 364, .length = 130, .thumb = 19, .letters = 15},
                         [this] { beh.nastav(); }};
    kit::ModelRun beh{*this, {16, 342}, [this] { nastaveni(); }, [this] { kresleni(); }};
};

Kmitani::Kmitani() : Module(scena) {
    art.fill(palette::paper).rect(0, 0, 640, 400).endFill();
    postavPapir();
    MCzed.art.fill(0x8A97A5).roundRect(56, 8, 80, 8, 2).endFill().line(1, 0x8A97A5);
    for (int x = 60; x < 136; x += 9) MCzed.art.moveTo(x, 8).lineTo(x + 6, 2);
    MCpruzina.moveTo(peroX + zavaziX, 16);

    MCpero.moveTo(peroX, peroY);
    const stage::Gradient mosaz{
        .stops = {{0, 0x9A7224}, {0.3, 0xF7E2A6}, {0.55, palette::brass}, {1, 0x8A651E}},
        .box = {zavaziX - 18, -24, 36, 48}};
    MCpero.art.line(1.25, 0x6B4E17)
        .fill(mosaz)
        .roundRect(zavaziX - 18, -24, 36, 48, 4)
        .endFill()
        .noLine();
    kit::plate(MCpero.art, {zavaziX + 18, -4, 14, 8}, 2, palette::steel);
    MCpero.art.line(0.75, 0x16305A)
        .fill(0x2A62C8)
        .polygon({{-13, -5}, {-6, -4}, {0, 0}, {-6, 4}, {-13, 5}})
        .endFill();

    // The stopwatch.
    MCTimer.moveTo(16, 232);
    kit::plate(MCTimer.art, {0, 0, 156, 58}, 10, palette::rubber);
    MCTimer.art.fill(0xCFE0C3).roundRect(9, 9, 138, 40, 4).endFill();
    const auto cislice = [this](const char* name, double x) {
        auto& text = MCTimer.add<stage::Text>(name, "",
                                              stage::TextFormat{.size = 30,
                                                                .colour = 0x1F2B1C,
                                                                .bold = true,
                                                                .align = stage::TextFormat::right,
                                                                .face = "Courier New"});
        text.moveTo(x, 11);
        return &text;
    };
    Tminuty = cislice("Tminuty", 56);
    Tsekundy = cislice("Tsekundy", 104);
    Tmilisekundy = cislice("Tmilisekundy", 136);
    MCTimer.art.fill(0x1F2B1C)
        .circle(62, 23, 2.2)
        .circle(62, 35, 2.2)
        .circle(111, 39, 2.2)
        .endFill();

    kit::card(art, {190, 232, 434, 92});
    const auto udaj = [this](const char* name, const char* znak, const char* jednotka, double x,
                             double y) {
        return &kit::addValue(*this, name, znak, jednotka, x, y, {.width = 92, .size = 18});
    };
    textPerioda = udaj("textPerioda", "T", "[s]", 206, 244);
    textCAS = udaj("textCAS", "t", "[s]", 206, 284);
    textCAS_PERIODA = udaj("textCAS_PERIODA", "N", "", 348, 244);
    textY = udaj("textY", "{y}/{y_m}", "", 348, 278);
    art.add(stage::formula("y = y_m sin {2 pi t}/{T}", 20, palette::accent), stage::at(474, 256));
    art.add(stage::formula("T", 20, palette::ink), stage::at(234, 351));
    art.add(stage::formula("[s]", 18, palette::softInk), stage::at(516, 352));
    beh.nastav();
}

// The ruling repeats every 32 px, so that nobody sees the paper jump back.
void Kmitani::postavPapir() {
    constexpr double nahore = 48, dole = 206, sirka = 800, delka = rozdil + 1;
    stage::Drawing& p = MCpapir.art;
    p.fill(0xFFFFFF).rect(180, nahore, sirka, dole - nahore).endFill();
    for (double x = 180 + 6; x < 180 + sirka; x += delka) {
        p.line(0.75, 0xD3E0EC).moveTo(x + delka / 2, nahore + 14).lineTo(x + delka / 2, dole - 14);
        p.line(1, 0xAFC6DB).moveTo(x, nahore + 14).lineTo(x, dole - 14).noLine();
        for (double y : {nahore + 7, dole - 7})
            p.fill(palette::rule).circle(x, y, 3).circle(x + delka / 2, y, 3).endFill();
    }
    p.line(0.75, 0xD3E0EC);
    for (int i = -2; i <= 2; ++i)
        p.moveTo(180, peroY + i * amplituda / 2.0).lineTo(180 + sirka, peroY + i * amplituda / 2.0);
    p.line(1.25, 0x7FA0BF).moveTo(180, peroY).lineTo(180 + sirka, peroY).noLine();
    p.line(1, palette::rule)
        .moveTo(180, nahore)
        .lineTo(180 + sirka, nahore)
        .moveTo(180, dole)
        .lineTo(180 + sirka, dole)
        .noLine();
    kit::plate(MCskryt.art, {62, 40, 62, 174}, 8, 0xC3CDD7);
    MCskryt.art.fill(0x53606D).roundRect(peroX + zavaziX - 5, 50, 10, 154, 5).endFill();
}

void Kmitani::nastaveni() {
    cas = Gposun = 0;
    perioda = periodaPar.value();
    textPerioda->setText(stage::text(perioda));
    MCpero.y = peroY;
    MCsinusoida.moveTo(MCpero.place());
    MCsinusoida.pen.clear();
    MCsinusoida.pen.line(1, 0x0000FF);
    MCpruzina.setHeight(MCpero.y - 22 - MCpruzina.y);
    MCpapir.x = papir;
    pocetPeriod = 0;
    Tminuty->setText("00");
    Tsekundy->setText("00");
    Tmilisekundy->setText("0");
    textCAS_PERIODA->setText("0");
    textCAS->setText("0.0");
    textY->setText("0.0");
}

void Kmitani::kresleni() {
    cas += prirustek;
    Gposun -= posun;
    MCpapir.x += posun;
    if (MCpapir.x - papir > rozdil) MCpapir.x = papir;

    const double y = amplituda * std::sin(2 * stage::pi * cas / perioda);
    MCpero.y = peroY - y;
    MCsinusoida.pen.lineTo(Gposun, -y);
    MCsinusoida.x += posun;
    MCpruzina.setHeight(MCpero.y - 22 - MCpruzina.y);

    // Everything shown is counted from the time in whole tenths of a second.
    const auto D = int(stage::rounded(10 * cas)), S = D / 10;
    textY->setText(
        kit::desetiny2(stage::rounded(100 * std::sin(2 * stage::pi * (D / 10.0) / perioda)) / 100));
    if (S >= (pocetPeriod + 1) * perioda) ++pocetPeriod;
    textCAS_PERIODA->setText(std::to_string(pocetPeriod));
    textCAS->setText(kit::desetiny1((D - 10 * pocetPeriod * perioda) / 10));
    const auto dve = [](int n) { return (n < 10 ? "0" : "") + std::to_string(n); };
    Tminuty->setText(dve(D / 600 % 60));
    Tsekundy->setText(dve(S % 60));
    Tmilisekundy->setText(std::to_string(D % 10));
}

}  // namespace

const stage::Registration here = stage::simulation<Kmitani>("kv_harmonicke_kmitani");

}  // namespace kv_harmonicke_kmitani
