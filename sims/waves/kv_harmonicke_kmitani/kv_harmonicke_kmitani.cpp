// A weight on a spring writes its oscillation on moving paper: y = ym sin(2 pi t / T).
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/paper.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/spring.h"
#include "common/stopwatch.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_harmonicke_kmitani {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{480, 300, 12};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1 / scena.framesPerSecond;  // s

struct Model {
    double perioda = 10;       // s: T, a whole number
    double cas = 0;            // s
    unsigned pocetPeriod = 0;  // completed

    void krok() { cas += prirustek; }
    double pomer(double t) const { return std::sin(2 * stage::pi * t / perioda); }  // y / ym

    // What is shown is counted from the time in whole tenths of a second.
    int desetin() const { return int(stage::rounded(10 * cas)); }
    void pocitejPeriody() {
        const int celychVterin = desetin() / 10;
        if (celychVterin >= (pocetPeriod + 1) * perioda) ++pocetPeriod;
    }
    double casVPeriode() const { return (desetin() - 10 * pocetPeriod * perioda) / 10; }  // s
};

// --- Places, px

constexpr double stul = 200;                  // the bench
constexpr double amplituda = 50;              // ym
constexpr double peroX = 92, peroY = 124.05;  // the pen's tip at rest
constexpr double posun = 1;                   // of the paper, a step
constexpr int papir = -90;                    // where the paper starts
constexpr int rozdil = 31;                    // how far it goes before it returns
constexpr double zavaziX = -27;               // the weight hangs beside the pen's tip
constexpr double zaves = 9;                   // where the spring begins
constexpr double civka = 437;                 // the roll that takes up the paper
constexpr double nahore = 60, dole = 186;     // the paper's edges

class Kmitani : public stage::Module {
public:
    Kmitani();

private:
    void postavPapir();
    void postavPristroj();
    void postavUdaje();

    void nastaveni();
    void kresleni();
    void ukazUdaje();

    Model model;
    double Gposun = 0;  // px: the trace's newest point in its own px

    Item& MCpapir = add("MCpapir");
    kit::Trace& MCsinusoida = add<kit::Trace>(
        "MCsinusoida", stage::LineStyle{.width = velikosti.curve, .colour = 0x0000FF}, scena.width);
    Item& okno = add("okno");        // where the trace can be seen
    Item& MCskryt = add("MCskryt");  // the case that the paper comes out of, and its roll
    Item& MCzed = add("MCzed");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 16.0, 8, 1.2);
    Item& MCpero = add("MCpero");

    Item& karty = add("karty");
    kit::Stopwatch MCTimer{*this, "MCTimer", {9.6, 205}, 44, kit::Stopwatch::minutes};
    stage::Text *textPerioda, *textCAS_PERIODA, *textCAS, *textY;
    kit::Pair periodaPar{*this,
                         "1",
                         {.minimum = 5, .maximum = 150, .value = 50, .scale = 5},
                         {.x = 154, .y = 274, .width = 300, .symbol = "T", .unit = "[s]"},
                         [this] { beh.nastav(); }};
    kit::ModelRun beh{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

Kmitani::Kmitani() : Module(scena) {
    kit::room(*this, stul);
    postavPapir();
    postavPristroj();
    postavUdaje();
    beh.nastav();
}

void Kmitani::postavPapir() {
    constexpr double odkud = 142, kam = civka + 91;  // behind the case, behind the roll
    kit::ruledPaper(MCpapir.art, {odkud, nahore, kam - odkud, dole - nahore}, peroY, amplituda,
                    rozdil + 1);
    // Time runs back to the pen, where the newest point is.
    constexpr double osaT = 193;
    kit::arrow(art, {peroX + 54, osaT}, {peroX, osaT}, palette::softInk, 1);
    art.add(stage::formula("t", velikosti.label, palette::softInk),
            stage::at(peroX + 58, osaT - 6.5));
    MCsinusoida.setMask(&okno);
    okno.art.fill(0).rect(peroX, 0, civka + 5 - peroX, stul).endFill();

    // The roll that takes it up.
    Drawing& roll = MCskryt.art;
    const stage::Gradient kov{.stops = {{0, 0x8795A3}, {0.35, 0xF4F7FA}, {1, 0x7C8A98}},
                              .box = {civka + 12, 0, 8, 1}};
    roll.line(kit::thin, 0x5C6B7B).fill(kov).rect(civka + 12, nahore - 8, 8, stul - nahore + 8);
    roll.endFill();
    kit::plate(roll, {civka - 4, stul - 5, 40, 5}, 2, palette::steel);
    const stage::Gradient svitek{.stops = {{0, 0xC9D3DD}, {0.35, 0xFFFFFF}, {1, 0xAEBAC6}},
                                 .box = {civka, 0, 32, 1}};
    roll.line(kit::thin, 0x8A97A5).fill(svitek).rect(civka, nahore, 32, dole - nahore).endFill();
    roll.noLine();
}

void Kmitani::postavPristroj() {
    const double osa = peroX + zavaziX;
    Drawing& art = MCskryt.art;
    kit::plate(art, {osa - 20, 8, 38, stul - 8}, 4, 0xC3CDD7);
    art.fill(0x53606D).roundRect(osa - 3, 26, 6, 164, 3).endFill();
    MCzed.art.line(1, 0x5C6B7B).fill(palette::steel).roundRect(osa - 26, 3, 50, 6, 2);
    MCzed.art.endFill().noLine();
    MCpruzina.moveTo(osa, zaves);

    MCpero.x = peroX;
    const stage::Gradient mosaz{
        .stops = {{0, 0x9A7224}, {0.3, 0xF7E2A6}, {0.55, palette::brass}, {1, 0x8A651E}},
        .box = {zavaziX - 12, -14, 24, 28}};
    MCpero.art.line(1, 0x6B4E17).fill(mosaz).roundRect(zavaziX - 12, -14, 24, 28, 3);
    MCpero.art.endFill().noLine();
    kit::plate(MCpero.art, {zavaziX + 12, -2.5, 8, 5}, 1, palette::steel);
    MCpero.art.line(kit::thin, 0x16305A).fill(0x2A62C8);
    MCpero.art.polygon({{-8, -3}, {-4, -2.5}, {0, 0}, {-4, 2.5}, {-8, 3}}).endFill();
}

void Kmitani::postavUdaje() {
    art.add(stage::formula("y = y_m sin {2 pi t}/{T}", 15, palette::ink), stage::at(126, 22));
    kit::card(karty.art, {140, 205, 330, 44}, velikosti.corner);
    kit::card(karty.art, {140, 254, 330, 40}, velikosti.corner);

    constexpr double radek1 = 209, radek2 = 228;
    const kit::ReadoutStyle styl{.size = velikosti.readout};
    const kit::ReadoutStyle modry{.size = velikosti.readout, .colour = 0x0000FF};
    textPerioda = &kit::addValue(*this, "textPerioda", "T", "[s]", 154, radek1, styl);
    textCAS = &kit::addValue(*this, "textCAS", "t", "[s]", 154, radek2, styl);
    textCAS_PERIODA = &kit::addValue(*this, "textCAS_PERIODA", "N", "", 300, radek1, styl);
    textY = &kit::addValue(*this, "textY", "y / y_m", "", 300, radek2, modry);
}

void Kmitani::nastaveni() {
    model = {.perioda = periodaPar.value()};
    Gposun = 0;
    textPerioda->setText(stage::text(model.perioda));
    MCpero.y = peroY;
    MCsinusoida.moveTo(MCpero.place());
    MCsinusoida.start();
    MCpruzina.setHeight(MCpero.y - MCpruzina.y - MCpero.height() / 2);
    MCpapir.x = papir;
    MCTimer.show({0, 0, 0});
    textCAS_PERIODA->setText("0");
    textCAS->setText("0.0");
    textY->setText("0.0");
}

void Kmitani::kresleni() {
    model.krok();
    Gposun -= posun;
    MCpapir.x += posun;
    if (MCpapir.x - papir > rozdil) MCpapir.x = papir;

    const double y = amplituda * model.pomer(model.cas);
    MCpero.y = peroY - y;
    MCsinusoida.lineTo(Gposun, -y);
    MCsinusoida.x += posun;
    MCpruzina.setHeight(MCpero.y - MCpruzina.y);  // it ends behind the weight
    ukazUdaje();
}

void Kmitani::ukazUdaje() {
    const double setin = stage::rounded(100 * model.pomer(model.desetin() / 10.0));
    textY->setText(kit::desetiny2(setin / 100));
    model.pocitejPeriody();
    textCAS_PERIODA->setText(std::to_string(model.pocetPeriod));
    textCAS->setText(kit::desetiny1(model.casVPeriode()));
    MCTimer.show(kit::wholeTenths(model.desetin()));
}

const stage::Registration here = stage::simulation<Kmitani>("kv_harmonicke_kmitani");

}  // namespace
}  // namespace kv_harmonicke_kmitani
