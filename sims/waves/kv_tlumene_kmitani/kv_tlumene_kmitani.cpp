// A weight on a spring writes how its swing dies out: y = A e^(-delta t) sin(omega t + pi/2), with
// omega = sqrt(omega0^2 - delta^2). Damped more than that allows, it creeps back without a swing.
#include <algorithm>
#include <cmath>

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

constexpr stage::SceneSize sceneSize{800, 500, 12};
constexpr kit::Sizes sizes{sceneSize};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s
constexpr double amplituda = 100;                            // px: A

struct Model {
    double perioda = 2;     // s: T0, of the swing without damping
    double tlumeni = 0.15;  // 1/s: delta
    double cas = 0;         // s

    double omega0() const { return stage::rounded(2 * stage::pi / perioda, 2); }  // 1/s
    bool KRIZE() const { return omega0() < tlumeni; }                             // aperiodic
    double omega() const { return std::sqrt(omega0() * omega0() - tlumeni * tlumeni); }

    void step() { cas += prirustek; }
    double envelope(double t) const { return amplituda * std::exp(-tlumeni * t); }  // px
    double displacement(double t) const {                                           // px
        if (!KRIZE()) return envelope(t) * std::sin(omega() * t + stage::pi / 2);
        // The weight starts at rest; the slower of two decays remains.
        const double rozdil = std::sqrt(tlumeni * tlumeni - omega0() * omega0());
        const double delta1 = tlumeni + rozdil, delta2 = tlumeni - rozdil;
        return amplituda * (delta1 * std::exp(-delta2 * t) - delta2 * std::exp(-delta1 * t)) /
               (delta1 - delta2);
    }
    bool hasDiedOut() const {
        return stage::rounded(KRIZE() ? displacement(cas) : envelope(cas)) == 0;
    }

    // The clock shows whole tenths of a second.
    int tenths() const { return int(stage::rounded(10 * cas)); }
    // Completed.
    int pocetPeriod() const { return int(stage::withoutDust(tenths() / (10 * perioda))); }
};

// --- Places, px

constexpr double benchY = 318;
constexpr double posun = 1;  // px of the paper, a step
constexpr kit::Recorder recorder{.scale = 5.0 / 3,
                                 .penX = 150,
                                 .penY = 173,
                                 .amplitude = amplituda,
                                 .top = 50,
                                 .bottom = 296,
                                 .reelX = 752,
                                 .benchY = benchY};
constexpr double barHeight = 8;  // px: behind the sliders

// Of settings that swing, and of those that don't. Some take red and green for one colour.
constexpr stage::Colour swingColour = 0x2EA65A, creepColour = 0x8E1B17;  // light, dark

class DampedOscillation : public stage::Module {
public:
    DampedOscillation();

private:
    void addRecorder();
    void addReadouts();
    void addBars();

    void nastaveni();
    void showCase();  // what follows from T0 and delta: the equation, the sign, the bars
    void kresleni();
    void showClock();
    void showPen(double y);

    Model model;
    double Gposun = 0;  // px: the traces' newest point in their own px

    Item& MCpapir = add("MCpapir");                                           // the paper
    Item& seconds = add("seconds");                                           // its lines
    Item& MCkresleni2 = add("MCkresleni2");                                   // the envelope
    Item& MCkresleni = add("MCkresleni");                                     // the curve
    const stage::LineStyle envelopeStyle{.width = 1.75, .colour = 0xFFFFFF};  // tinted by the case
    // The envelope, 1 below the axis and 2 above it.
    kit::Trace& MCexponent1 =
        MCkresleni2.add<kit::Trace>("MCexponent1", envelopeStyle, sceneSize.width);
    kit::Trace& MCexponent2 =
        MCkresleni2.add<kit::Trace>("MCexponent2", envelopeStyle, sceneSize.width);
    kit::Trace& MCsinusoida = MCkresleni.add<kit::Trace>(
        "MCsinusoida", stage::LineStyle{.width = sizes.curve, .colour = 0x0000FF}, sceneSize.width);
    Item& stand = add("stand");
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 26, .turns = 8});
    Item& MCpero = add("MCpero");  // the pen with its weight

    Item& cards = add("cards");
    // The equation.
    stage::Film& MCrovnice = add<stage::Film>("MCrovnice", 2, stage::Film::Draw{}, false);
    // >, = or < between omega0 and delta.
    stage::Film& MCznamenko = add<stage::Film>("MCznamenko", 3, stage::Film::Draw{}, false);
    stage::Film& MComega = add<stage::Film>("MComega", 2, stage::Film::Draw{}, false);
    Item& MCamplituda = add("MCamplituda");  // the envelope's height
    stage::Text *textPerioda, *textDelta, *textOmega0, *textOmega;
    // textCAS_PERIODA: the completed periods; textCAS: the time since then.
    stage::Text *textYM, *textY, *textCAS_PERIODA, *textCAS;
    kit::Stopwatch MCTimer{*this, "MCTimer", {16, 328}, 74, kit::Stopwatch::minutes};

    // The sliders' bars: what swings is green, what doesn't red.
    Item &MCzelene1 = add("MCzelene1"), &MCcervene1 = add("MCcervene1");
    Item &MCzelene2 = add("MCzelene2"), &MCcervene2 = add("MCcervene2");
    kit::Pair periodPair{
        *this,
        "1",
        {.minimum = 100, .maximum = 1000, .value = 200, .scale = 100, .step = 0.01},
        {.x = 246,
         .y = 433,
         .width = 522,
         .symbol = "T_0",
         .unit = "[s]",
         .height = 36,
         .stepper = 130},  // for 10.00
        [this] { zmena1(); }};
    kit::Pair dampingPair{
        *this,
        "2",
        {.minimum = 0, .maximum = 500, .value = 15, .scale = 100, .step = 0.01},
        {.x = 246, .y = 472, .width = 522, .symbol = "delta", .unit = "[s^-1]", .height = 36},
        [this] { zmena2(); }};
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};

    void zmena1() { restartWith(periodPair); }
    void zmena2() { restartWith(dampingPair); }
    void restartWith(kit::Pair& pair) {
        pair.stepper.setShownText(kit::desetiny2(pair.value()));
        nastaveni();
    }
};

DampedOscillation::DampedOscillation() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {95, benchY}, 64);
    kit::shadow(*this, {765, benchY}, 46);
    addRecorder();
    addReadouts();
    kit::lineUp({&periodPair, &dampingPair});
    addBars();
    zmena1();
    zmena2();
    kit::paleWhile({&get<stage::Button>("tlacitkoY")}, [this] { return model.hasDiedOut(); });
}

void DampedOscillation::addRecorder() {
    kit::recorderPaper(MCpapir.art, recorder);
    kit::recorderCase(stand.art, recorder);
    kit::recorderArm(stand.art, recorder);
    kit::recorderPen(MCpero.art, recorder);
    MCpruzina.moveTo(recorder.axisX(), recorder.hookY());
    MCpero.x = recorder.penX;
    for (Item* layer : {&MCkresleni, &MCkresleni2})
        layer->clip = stage::Rect{recorder.penX, 0, recorder.reelX + 10 - recorder.penX, benchY};
}

void DampedOscillation::addReadouts() {
    constexpr double upperRow = 335, lowerRow = 367;
    kit::card(cards.art, {230, 328, 276, 74}, sizes.corner);
    kit::card(cards.art, {514, 328, 270, 74}, sizes.corner);
    kit::card(cards.art, {230, 410, 554, 84}, sizes.corner);

    const kit::ReadoutStyle style{.size = 20};
    textOmega0 = &kit::addValue(*this, "textOmega0", "omega_0", "[s^-1]", 240, upperRow, style);
    textDelta = &kit::addValue(*this, "textDelta", "delta", "[s^-1]", 386, upperRow, style);
    textPerioda = &kit::addValue(*this, "textPerioda", "T_0", "[s]", 386, lowerRow, style);
    MCznamenko.draw([](Drawing& art, int frame) {
        const char* const signs[] = {">", "=", "<"};
        const stage::TextFormat format{
            .size = 24, .colour = frame == 3 ? creepColour : swingColour, .bold = true};
        art.add(stage::outlines(signs[frame - 1], format));
    });
    MCznamenko.moveTo(363, upperRow - 3);
    MComega.moveTo(240, lowerRow);
    textOmega = &kit::addValue(MComega, "textOmega", "omega", "[s^-1]", 0, 0, style);
    MComega.draw([](Drawing& art, int frame) {  // without a swing there is none
        if (frame == 1) return;
        art.add(stage::formula("omega", 20, palette::softInk));
        art.line(2, creepColour).moveTo(-3, 19).lineTo(18, 6).noLine();
    });
    MComega.pose([this](int frame) { textOmega->visible = frame == 1; });

    textCAS_PERIODA = &kit::addValue(*this, "textCAS_PERIODA", "N", "", 524, upperRow, style);
    textCAS = &kit::addValue(*this, "textCAS", "t - N T_0", "[s]", 524, lowerRow, style);
    MCamplituda.moveTo(652, upperRow);
    textYM = &kit::addValue(MCamplituda, "textYM", "y_m / A", "", 0, 0,
                            {.size = 20, .colour = 0xD01818, .symbolWidth = 74});
    textY = &kit::addValue(*this, "textY", "y / A", "", 652, lowerRow,
                           {.size = 20, .colour = 0x0000FF, .symbolWidth = 74});

    MCrovnice.moveTo(200, 25);
    MCrovnice.draw([](Drawing& art, int frame) {
        const Drawing equation =
            frame == 1
                ? stage::formula("y = A e^{-delta t} sin (omega t + {pi}/{2})", 20, palette::ink)
                : stage::formula(
                      "y = A {delta_1 e^{-delta_2 t} - delta_2 e^{-delta_1 t}}/"
                      "{delta_1 - delta_2}",
                      17, palette::ink);
        const stage::Rect extent = equation.bounds();
        art.add(equation, stage::at(0, -extent.y - extent.height / 2));
    });
}

// They are the sliders' tracks: the thumb changes the case where the colour changes.
void DampedOscillation::addBars() {
    const struct {
        kit::Pair& pair;
        Item &green, &red;
        double y;
    } bars[] = {{periodPair, MCzelene1, MCcervene1, 433},
                {dampingPair, MCzelene2, MCcervene2, 472}};
    for (const auto& row : bars) {
        row.pair.slider.setTrack([](Drawing&, double) {});
        for (Item* bar : {&row.green, &row.red}) {
            bar->art.fill(bar == &row.green ? swingColour : creepColour)
                .rect(0, 0, 100, barHeight)
                .endFill();
            bar->moveTo(row.pair.slider.x, row.y - barHeight / 2);
        }
    }
}

void DampedOscillation::nastaveni() {
    run.PAUZA = false;
    model = {.perioda = periodPair.value(), .tlumeni = dampingPair.value()};
    Gposun = 0;
    showCase();

    MCpapir.x = recorder.paperStart;
    kit::recorderSeconds(seconds.pen, recorder, 0);
    for (kit::Trace* trace : {&MCsinusoida, &MCexponent1, &MCexponent2}) {
        trace->moveTo(recorder.penX, recorder.penY);
        trace->start({0, trace == &MCexponent1 ? amplituda : -amplituda});
    }
    showPen(amplituda);

    MCTimer.show({0, 0, 0});
    textCAS_PERIODA->setText("0");
    textCAS->setText("0.0");
    textYM->setText("1.0");
    textY->setText("1.0");
}

void DampedOscillation::showCase() {
    const double omega0 = model.omega0(), delta = model.tlumeni;
    const int caseFrame = model.KRIZE() ? 2 : 1;
    textPerioda->setText(kit::desetiny2(model.perioda));
    textDelta->setText(kit::desetiny2(delta));
    textOmega0->setText(kit::desetiny2(omega0));
    textOmega->setText(model.KRIZE() ? "" : kit::desetiny2(model.omega()));
    MCrovnice.goTo(caseFrame);
    MComega.goTo(caseFrame);
    MCamplituda.visible = !model.KRIZE();
    MCznamenko.goTo(omega0 > delta ? 1 : omega0 == delta ? 2 : 3);
    const auto colour = stage::ColourChange::tint(model.KRIZE() ? 0xC3C3C3 : 0xFF0000);
    MCexponent1.colour = MCexponent2.colour = colour;

    // Without damping the border lies infinitely far.
    const auto divide = [](const kit::Pair& pair, Item& green, Item& red, double border) {
        const double width = pair.slider.width(), from = pair.stepper.minimum(),
                     to = pair.stepper.maximum();
        const double b = std::clamp((border - from) * width / (to - from), 0.0, width);
        green.setWidth(b);
        red.x = green.x + b;
        red.setWidth(width - b);
    };
    divide(periodPair, MCzelene1, MCcervene1, 2 * stage::pi / delta);
    divide(dampingPair, MCzelene2, MCcervene2, omega0);
}

void DampedOscillation::showPen(double y) {
    MCpero.y = recorder.penY - y;
    MCpruzina.setHeight(MCpero.y - recorder.hookY());  // it ends behind the weight
}

void DampedOscillation::kresleni() {
    model.step();
    Gposun -= posun;
    kit::recorderSeconds(seconds.pen, recorder, -Gposun);
    MCpapir.x += posun;
    if (MCpapir.x - recorder.paperStart >= kit::Recorder::repeat) MCpapir.x = recorder.paperStart;

    const double y = model.displacement(model.cas), E = model.envelope(model.cas);
    showPen(y);
    MCsinusoida.lineTo(Gposun, -y);
    MCexponent1.lineTo(Gposun, E);
    MCexponent2.lineTo(Gposun, -E);
    // Shorter ones would look like stray dots.
    MCexponent1.visible = MCexponent2.visible = Gposun < -4 * posun;
    MCsinusoida.x += posun;
    MCexponent1.x = MCexponent2.x = MCsinusoida.x;

    const auto part = [](double px) {  // of A
        return kit::desetiny2(stage::rounded(px) / amplituda);
    };
    const double tenth = stage::rounded(model.cas, 1);  // s: what the stopwatch shows
    textYM->setText(part(model.envelope(tenth)));
    textY->setText(part(model.KRIZE() ? std::abs(y) : model.displacement(tenth)));

    if (model.hasDiedOut()) {
        textY->setText("0,0");  // with a comma: it has ended
        run.kreslit = run.PAUZA = false;
        return;
    }
    showClock();
}

void DampedOscillation::showClock() {
    const int tenths = model.tenths(), periods = model.pocetPeriod();
    textCAS_PERIODA->setText(std::to_string(periods));
    textCAS->setText(kit::desetiny1(stage::rounded(tenths - 10 * periods * model.perioda) / 10));
    MCTimer.show(kit::wholeTenths(tenths));
}

const stage::Registration here = stage::simulation<DampedOscillation>("kv_tlumene_kmitani");

}  // namespace
}  // namespace kv_tlumene_kmitani
