// A weight on a spring writes its oscillation on moving paper: y = ym sin(2 pi t / T).
#include <cmath>

#include "common/backdrop.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/spring.h"
#include "common/stopwatch.h"
#include "sims/waves/common/apparatus.h"
#include "sims/waves/common/paper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace kv_harmonicke_kmitani {
namespace {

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

constexpr double stul = 200;      // the bench
constexpr double amplituda = 50;  // ym
constexpr double posun = 1;       // px of the paper, a step
constexpr kit::Recorder pristroj{.k = 1,
                                 .penX = 92,
                                 .penY = 124.05,
                                 .amplitude = amplituda,
                                 .top = 60,
                                 .bottom = 186,
                                 .reel = 437,
                                 .bench = stul};

class Kmitani : public stage::Module {
public:
    Kmitani();

private:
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
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 17.0, 8, 1.8);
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
    kit::shadow(*this, {64, stul}, 38);
    kit::shadow(*this, {452, stul}, 42);
    postavPristroj();
    postavUdaje();
    beh.nastav();
}

void Kmitani::postavPristroj() {
    kit::recorderPaper(MCpapir.art, pristroj);
    kit::recorderCase(MCskryt.art, pristroj);
    kit::recorderArm(MCzed.art, pristroj);
    kit::recorderPen(MCpero.art, pristroj);
    MCpruzina.moveTo(pristroj.axis(), pristroj.hook());
    MCpero.x = pristroj.penX;
    MCsinusoida.setMask(&okno);
    okno.art.fill(0).rect(pristroj.penX, 0, pristroj.reel + 5 - pristroj.penX, stul).endFill();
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
    MCpero.y = pristroj.penY;
    MCsinusoida.moveTo(MCpero.place());
    MCsinusoida.start();
    MCsinusoida.continueFrom(
        [this](double px) { return -amplituda * model.pomer(-px / posun * prirustek); },
        pristroj.reel - pristroj.penX);
    MCpruzina.setHeight(MCpero.y - MCpruzina.y - MCpero.height() / 2);
    MCpapir.x = pristroj.paperStart;
    MCTimer.show({0, 0, 0});
    textCAS_PERIODA->setText("0");
    textCAS->setText("0.0");
    textY->setText("0.0");
}

void Kmitani::kresleni() {
    model.krok();
    Gposun -= posun;
    MCpapir.x += posun;
    if (MCpapir.x - pristroj.paperStart >= kit::Recorder::repeat) MCpapir.x = pristroj.paperStart;

    const double y = amplituda * model.pomer(model.cas);
    MCpero.y = pristroj.penY - y;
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
