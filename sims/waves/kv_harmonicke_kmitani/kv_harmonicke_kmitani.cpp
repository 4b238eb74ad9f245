// A weight on a spring writes its oscillation on moving paper: y = ym sin(2 pi t / T).
#include <cmath>

#include "common/art.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/paper.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/spring.h"
#include "common/stopwatch.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_harmonicke_kmitani {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr double prirustek = 1.0 / 12;         // s
constexpr double amplituda = 50, posun = 1;    // px, px a step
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
    kit::Trace& MCsinusoida = add<kit::Trace>(
        "MCsinusoida", stage::LineStyle{.width = 2, .colour = 0x0000FF}, scena.width);
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 26.0, 9);
    Item& MCpero = add("MCpero");
    kit::Stopwatch MCTimer{*this, "MCTimer", {16, 240}, 60, kit::Stopwatch::minutes};
    stage::Text *textPerioda, *textCAS_PERIODA, *textCAS, *textY;
    kit::Pair periodaPar{*this,
                         "1",
                         {5, 150, 50, 5},
                         {.x = 220, .y = 364, .width = 330, .symbol = "T", .unit = "[s]"},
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

    kit::card(art, {190, 232, 434, 92});
    const auto udaj = [this](const char* name, const char* znak, const char* jednotka, double x,
                             double y) {
        return &kit::addValue(*this, name, znak, jednotka, x, y, {.size = 18});
    };
    textPerioda = udaj("textPerioda", "T", "[s]", 206, 244);
    textCAS = udaj("textCAS", "t", "[s]", 206, 284);
    textCAS_PERIODA = udaj("textCAS_PERIODA", "N", "", 348, 244);
    textY = udaj("textY", "{y}/{y_m}", "", 348, 278);
    art.add(stage::formula("y = y_m sin {2 pi t}/{T}", 20, palette::accent), stage::at(474, 256));
    beh.nastav();
}

void Kmitani::postavPapir() {
    constexpr double nahore = 48, dole = 206, vlevo = 180, sirka = 800;
    kit::ruledPaper(MCpapir.art, {vlevo, nahore, sirka, dole - nahore}, peroY, amplituda,
                    rozdil + 1);
    kit::plate(MCskryt.art, {62, 40, 62, 174}, 8, 0xC3CDD7);
    MCskryt.art.fill(0x53606D).roundRect(peroX + zavaziX - 5, 50, 10, 154, 5).endFill();
}

void Kmitani::nastaveni() {
    cas = Gposun = 0;
    perioda = periodaPar.value();
    textPerioda->setText(stage::text(perioda));
    MCpero.y = peroY;
    MCsinusoida.moveTo(MCpero.place());
    MCsinusoida.start();
    MCpruzina.setHeight(MCpero.y - 22 - MCpruzina.y);
    MCpapir.x = papir;
    pocetPeriod = 0;
    MCTimer.show({0, 0, 0});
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
    MCsinusoida.lineTo(Gposun, -y);
    MCsinusoida.x += posun;
    MCpruzina.setHeight(MCpero.y - 22 - MCpruzina.y);

    // Everything shown is counted from the time in whole tenths of a second.
    const auto D = int(stage::rounded(10 * cas)), S = D / 10;
    textY->setText(
        kit::desetiny2(stage::rounded(100 * std::sin(2 * stage::pi * (D / 10.0) / perioda)) / 100));
    if (S >= (pocetPeriod + 1) * perioda) ++pocetPeriod;
    textCAS_PERIODA->setText(std::to_string(pocetPeriod));
    textCAS->setText(kit::desetiny1((D - 10 * pocetPeriod * perioda) / 10));
    MCTimer.show(kit::wholeTenths(D));
}

}  // namespace

const stage::Registration here = stage::simulation<Kmitani>("kv_harmonicke_kmitani");

}  // namespace kv_harmonicke_kmitani
