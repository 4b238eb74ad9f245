// A weight on a spring writes how its swing dies out: y = A e^(-delta t) sin(omega t + pi/2), with
// omega = sqrt(omega0^2 - delta^2). Damped more than that allows, it creeps back without a swing.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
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

namespace kv_tlumene_kmitani {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{800, 500, 12};
constexpr kit::Sizes velikosti{scena};
constexpr double prirustek = 1 / scena.framesPerSecond;  // s
constexpr double amplituda = 100;                        // px: A

struct Model {
    double perioda = 2;     // s: T of the swing without damping
    double tlumeni = 0.15;  // 1/s: delta
    double cas = 0;         // s

    double omega0() const { return stage::rounded(2 * stage::pi / perioda, 2); }  // 1/s
    bool KRIZE() const { return omega0() < tlumeni; }                             // aperiodic
    double omega() const { return std::sqrt(omega0() * omega0() - tlumeni * tlumeni); }

    void krok() { cas += prirustek; }
    double obalka(double t) const { return amplituda * std::exp(-tlumeni * t); }  // px
    double vychylka(double t) const {                                             // px
        if (!KRIZE()) return obalka(t) * std::sin(omega() * t + stage::pi / 2);
        // It starts at rest; the slower of two decays remains.
        const double rozdil = std::sqrt(tlumeni * tlumeni - omega0() * omega0());
        const double delta1 = tlumeni + rozdil, delta2 = tlumeni - rozdil;
        return amplituda * (delta1 * std::exp(-delta2 * t) - delta2 * std::exp(-delta1 * t)) /
               (delta1 - delta2);
    }
    bool utichlo() const { return stage::rounded(KRIZE() ? vychylka(cas) : obalka(cas)) == 0; }
};

// --- Places, px

constexpr double stul = 318;  // the bench
constexpr double posun = 1;   // px of the paper, a step
constexpr kit::Recorder pristroj{.k = 5.0 / 3,
                                 .penX = 150,
                                 .penY = 173,
                                 .amplitude = amplituda,
                                 .top = 50,
                                 .bottom = 296,
                                 .reel = 752,
                                 .bench = stul};
constexpr double vyskaPruhu = 8;  // of the bars behind the sliders

constexpr stage::Colour kmita = 0x2EA65A, nekmita = 0xE2574C;  // settings that swing, or don't

class TlumeneKmitani : public stage::Module {
public:
    TlumeneKmitani();

private:
    void postavPristroj();
    void postavUdaje();
    void postavPruhy();

    void nastaveni();
    void ukazPripad();  // what follows from T and delta: the equation, the sign, the bars
    void kresliMinule();
    void kresleni();
    void ukazHodiny();
    void ukazPero(double y);

    Model model;
    int pocetPeriod = 0;
    double Gposun = 0;  // px: the traces' newest point in their own px

    Item& MCpapir = add("MCpapir");
    Item& MCkresleni2 = add("MCkresleni2");
    Item& MCkresleni = add("MCkresleni");
    const stage::LineStyle obalka{.width = 1.75, .colour = 0xFFFFFF};  // tinted by the case
    kit::Trace& MCexponent1 = MCkresleni2.add<kit::Trace>("MCexponent1", obalka, scena.width);
    kit::Trace& MCexponent2 = MCkresleni2.add<kit::Trace>("MCexponent2", obalka, scena.width);
    kit::Trace& MCsinusoida = MCkresleni.add<kit::Trace>(
        "MCsinusoida", stage::LineStyle{.width = velikosti.curve, .colour = 0x0000FF}, scena.width);
    Item& stojan = add("stojan");
    kit::Spring& MCpruzina = add<kit::Spring>("MCpruzina", 26.0, 8);
    Item& MCpero = add("MCpero");

    Item& karty = add("karty");
    stage::Film& MCrovnice = add<stage::Film>("MCrovnice", 2, stage::Film::Draw{}, false);
    stage::Film& MCznamenko = add<stage::Film>("MCznamenko", 3, stage::Film::Draw{}, false);
    stage::Film& MComega = add<stage::Film>("MComega", 2, stage::Film::Draw{}, false);
    Item& MCamplituda = add("MCamplituda");
    stage::Text *textPerioda, *textDelta, *textOmega0, *textOmega;
    stage::Text *textYM, *textY, *textCAS_PERIODA, *textCAS;
    kit::Stopwatch MCTimer{*this, "MCTimer", {16, 328}, 74, kit::Stopwatch::minutes};

    Item &MCzelene1 = add("MCzelene1"), &MCcervene1 = add("MCcervene1");
    Item &MCzelene2 = add("MCzelene2"), &MCcervene2 = add("MCcervene2");
    kit::Pair periodaPar{
        *this,
        "1",
        {.minimum = 100, .maximum = 1000, .value = 200, .scale = 100, .step = 0.01},
        {.x = 246,
         .y = 433,
         .width = 522,
         .symbol = "T",
         .unit = "[s]",
         .height = 36,
         .stepper = 130},  // for 10.00
        [this] { zmena1(); }};
    kit::Pair tlumeniPar{
        *this,
        "2",
        {.minimum = 0, .maximum = 500, .value = 15, .scale = 100, .step = 0.01},
        {.x = 246, .y = 472, .width = 522, .symbol = "delta", .unit = "[s^-1]", .height = 36},
        [this] { zmena2(); }};
    kit::ModelRun beh{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};

    void zmena1() { ukazKrokovac(periodaPar); }
    void zmena2() { ukazKrokovac(tlumeniPar); }
    void ukazKrokovac(kit::Pair& par) {
        par.stepper.setShownText(kit::desetiny2(par.value()));
        beh.nastav();
    }
};

TlumeneKmitani::TlumeneKmitani() : Module(scena) {
    kit::room(*this, stul);
    kit::shadow(*this, {95, stul}, 64);
    kit::shadow(*this, {765, stul}, 46);
    postavPristroj();
    postavUdaje();
    kit::lineUp({&periodaPar, &tlumeniPar});
    postavPruhy();
    zmena1();
    zmena2();
}

void TlumeneKmitani::postavPristroj() {
    kit::recorderPaper(MCpapir.art, pristroj);
    kit::recorderCase(stojan.art, pristroj);
    kit::recorderArm(stojan.art, pristroj);
    kit::recorderPen(MCpero.art, pristroj);
    MCpruzina.moveTo(pristroj.axis(), pristroj.hook());
    MCpero.x = pristroj.penX;
    for (Item* vrstva : {&MCkresleni, &MCkresleni2})
        vrstva->clip = stage::Rect{pristroj.penX, 0, pristroj.reel + 10 - pristroj.penX, stul};
}

void TlumeneKmitani::postavUdaje() {
    constexpr double radek1 = 335, radek2 = 367;
    kit::card(karty.art, {230, 328, 276, 74}, velikosti.corner);
    kit::card(karty.art, {514, 328, 270, 74}, velikosti.corner);
    kit::card(karty.art, {230, 410, 554, 84}, velikosti.corner);

    const kit::ReadoutStyle styl{.size = 20};
    textOmega0 = &kit::addValue(*this, "textOmega0", "omega_0", "[s^-1]", 240, radek1, styl);
    textDelta = &kit::addValue(*this, "textDelta", "delta", "[s^-1]", 386, radek1, styl);
    textPerioda = &kit::addValue(*this, "textPerioda", "T", "[s]", 386, radek2, styl);
    MCznamenko.draw([](Drawing& art, int snimek) {
        const char* const znamenka[] = {">", "=", "<"};
        const stage::TextFormat pismo{
            .size = 24, .colour = snimek == 3 ? nekmita : kmita, .bold = true};
        art.add(stage::outlines(znamenka[snimek - 1], pismo));
    });
    MCznamenko.moveTo(363, radek1 - 3);
    MComega.moveTo(240, radek2);
    textOmega = &kit::addValue(MComega, "textOmega", "omega", "[s^-1]", 0, 0, styl);
    MComega.draw([](Drawing& art, int snimek) {  // without a swing there is none
        if (snimek == 1) return;
        art.add(stage::formula("omega", 20, palette::softInk));
        art.line(2, nekmita).moveTo(-3, 19).lineTo(18, 6).noLine();
    });
    MComega.pose([this](int snimek) { textOmega->visible = snimek == 1; });

    textCAS_PERIODA = &kit::addValue(*this, "textCAS_PERIODA", "N", "", 528, radek1, styl);
    textCAS = &kit::addValue(*this, "textCAS", "t", "[s]", 528, radek2, styl);
    MCamplituda.moveTo(644, radek1);
    textYM = &kit::addValue(MCamplituda, "textYM", "y_m / A", "", 0, 0,
                            {.size = 20, .colour = 0xD01818, .symbolWidth = 74});
    textY = &kit::addValue(*this, "textY", "y / A", "", 644, radek2,
                           {.size = 20, .colour = 0x0000FF, .symbolWidth = 74});

    MCrovnice.moveTo(200, 25);
    MCrovnice.draw([](Drawing& art, int snimek) {
        const Drawing rovnice =
            snimek == 1
                ? stage::formula("y = A e^{-delta t} sin (omega t + {pi}/{2})", 20, palette::ink)
                : stage::formula(
                      "y = A {delta_1 e^{-delta_2 t} - delta_2 e^{-delta_1 t}}/"
                      "{delta_1 - delta_2}",
                      17, palette::ink);
        const stage::Rect okraje = rovnice.bounds();
        art.add(rovnice, stage::at(0, -okraje.y - okraje.height / 2));
    });
}

// They are the sliders' tracks: the thumb changes the case where the colour changes.
void TlumeneKmitani::postavPruhy() {
    const struct {
        kit::Pair& par;
        Item &zelene, &cervene;
        double y;
    } pruhy[] = {{periodaPar, MCzelene1, MCcervene1, 433},
                 {tlumeniPar, MCzelene2, MCcervene2, 472}};
    for (const auto& p : pruhy) {
        p.par.slider.setTrack([](Drawing&, double) {});
        for (Item* pruh : {&p.zelene, &p.cervene}) {
            pruh->art.fill(pruh == &p.zelene ? kmita : nekmita)
                .rect(0, 0, 100, vyskaPruhu)
                .endFill();
            pruh->moveTo(p.par.slider.x, p.y - vyskaPruhu / 2);
        }
    }
}

void TlumeneKmitani::nastaveni() {
    model = {.perioda = periodaPar.value(), .tlumeni = tlumeniPar.value()};
    Gposun = 0;
    pocetPeriod = 0;
    ukazPripad();

    MCpapir.x = pristroj.paperStart;
    for (kit::Trace* stopa : {&MCsinusoida, &MCexponent1, &MCexponent2}) {
        stopa->moveTo(pristroj.penX, pristroj.penY);
        stopa->start({0, stopa == &MCexponent1 ? amplituda : -amplituda});
    }
    kresliMinule();
    ukazPero(amplituda);

    MCTimer.show({0, 0, 0});
    textCAS_PERIODA->setText("0");
    textCAS->setText("0.0");
    textYM->setText("1.0");
    textY->setText("1.0");
}

// A run with the same settings, until it died out or the paper was full.
void TlumeneKmitani::kresliMinule() {
    Model beh = model;
    constexpr double mezera = 40;  // px of blank paper: there the new run begins
    constexpr double misto = pristroj.reel - pristroj.penX - mezera;
    double delka = 0;  // px
    for (; delka < misto && !beh.utichlo(); delka += posun) beh.krok();
    const auto cas = [delka](double px) { return (delka - px) / posun * prirustek; };
    MCexponent1.continueFrom([&](double px) { return model.obalka(cas(px)); }, delka, mezera);
    MCexponent2.continueFrom([&](double px) { return -model.obalka(cas(px)); }, delka, mezera);
    MCsinusoida.continueFrom([&](double px) { return -model.vychylka(cas(px)); }, delka, mezera);
}

void TlumeneKmitani::ukazPripad() {
    const double omega0 = model.omega0(), delta = model.tlumeni;
    const int pripad = model.KRIZE() ? 2 : 1;
    textPerioda->setText(kit::desetiny2(model.perioda));
    textDelta->setText(kit::desetiny2(delta));
    textOmega0->setText(kit::desetiny2(omega0));
    textOmega->setText(model.KRIZE() ? "" : kit::desetiny2(model.omega()));
    MCrovnice.goTo(pripad);
    MComega.goTo(pripad);
    MCamplituda.visible = !model.KRIZE();
    MCznamenko.goTo(omega0 > delta ? 1 : omega0 == delta ? 2 : 3);
    const auto barva = stage::ColourChange::tint(model.KRIZE() ? 0xC3C3C3 : 0xFF0000);
    MCexponent1.colour = MCexponent2.colour = barva;

    // Without damping the border lies infinitely far.
    const auto rozdel = [](const kit::Pair& par, Item& zelene, Item& cervene, double hranice) {
        const double sirka = par.slider.width(), od = par.stepper.minimum(),
                     az = par.stepper.maximum();
        const double b = std::clamp((hranice - od) * sirka / (az - od), 0.0, sirka);
        zelene.setWidth(b);
        cervene.x = zelene.x + b;
        cervene.setWidth(sirka - b);
    };
    rozdel(periodaPar, MCzelene1, MCcervene1, 2 * stage::pi / delta);
    rozdel(tlumeniPar, MCzelene2, MCcervene2, omega0);
}

void TlumeneKmitani::ukazPero(double y) {
    MCpero.y = pristroj.penY - y;
    MCpruzina.setHeight(MCpero.y - pristroj.hook());  // it ends behind the weight
}

void TlumeneKmitani::kresleni() {
    if (beh.kreslit && model.utichlo()) beh.nastav();  // green after its end: anew
    model.krok();
    Gposun -= posun;
    MCpapir.x += posun;
    if (MCpapir.x - pristroj.paperStart >= kit::Recorder::repeat) MCpapir.x = pristroj.paperStart;

    const double y = model.vychylka(model.cas), E = model.obalka(model.cas);
    ukazPero(y);
    MCsinusoida.lineTo(Gposun, -y);
    if (Gposun < -4 * posun) {  // shorter ones would look like stray dots
        MCexponent1.lineTo(Gposun, E);
        MCexponent2.lineTo(Gposun, -E);
    }
    MCsinusoida.x += posun;
    MCexponent1.x = MCexponent2.x = MCsinusoida.x;

    const auto dil = [](double px) { return kit::desetiny2(stage::rounded(px) / 100); };  // of A
    const double desetina = stage::rounded(model.cas, 1);  // s: what the stopwatch shows
    textYM->setText(dil(model.obalka(desetina)));
    textY->setText(dil(model.KRIZE() ? std::abs(y) : model.vychylka(desetina)));

    if (model.utichlo()) {
        textY->setText("0,0");
        beh.kreslit = false;
        return;
    }
    ukazHodiny();
}

// Everything is counted from the time in whole tenths of a second.
void TlumeneKmitani::ukazHodiny() {
    const auto D = int(stage::rounded(10 * model.cas));
    if (D >= stage::rounded(10 * (pocetPeriod + 1) * model.perioda, 9)) ++pocetPeriod;
    textCAS_PERIODA->setText(std::to_string(pocetPeriod));
    textCAS->setText(kit::desetiny1(stage::rounded(D - 10 * pocetPeriod * model.perioda) / 10));
    MCTimer.show(kit::wholeTenths(D));
}

const stage::Registration here = stage::simulation<TlumeneKmitani>("kv_tlumene_kmitani");

}  // namespace
}  // namespace kv_tlumene_kmitani
