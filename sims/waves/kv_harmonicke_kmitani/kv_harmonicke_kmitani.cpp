// A weight on a spring writes its oscillation on moving paper: y = ym sin(2 pi t / T).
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

namespace kv_harmonicke_kmitani {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{480, 300, 12};
constexpr kit::Sizes sizes{sceneSize};
constexpr double prirustek = 1 / sceneSize.framesPerSecond;  // s

struct Model {
    double perioda = 10;  // s: T, a whole number
    double cas = 0;       // s

    void step() { cas += prirustek; }
    double ratio(double t) const { return std::sin(2 * stage::pi * t / perioda); }  // y / ym

    // What is shown is counted from the time in whole tenths of a second.
    int tenths() const { return int(stage::rounded(10 * cas)); }
    int pocetPeriod() const { return int(tenths() / 10 / perioda); }  // completed
    double timeInPeriod() const { return (tenths() - 10 * pocetPeriod() * perioda) / 10; }  // s
};

// --- Places, px

constexpr double benchY = 200;
constexpr double amplituda = 50;  // ym
constexpr double posun = 1;       // px of the paper, a step
constexpr kit::Recorder recorder{.scale = 1,
                                 .penX = 92,
                                 .penY = 124.05,
                                 .amplitude = amplituda,
                                 .top = 60,
                                 .bottom = 188,
                                 .reelX = 437,
                                 .benchY = benchY};

class HarmonicOscillation : public stage::Module {
public:
    HarmonicOscillation();

private:
    void addRecorder();
    void addReadouts();

    void nastaveni();
    void kresleni();
    void showReadouts();

    Model model;

    Item& MCpapir = add("MCpapir");  // the paper
    Item& seconds = add("seconds");  // its lines
    kit::Trace& MCsinusoida = add<kit::Trace>(
        "MCsinusoida", stage::LineStyle{.width = sizes.curve, .colour = 0x0000FF}, sceneSize.width);
    Item& window = add("window");    // where the trace can be seen
    Item& MCskryt = add("MCskryt");  // the case that the paper comes out of, and its roll
    Item& MCzed = add("MCzed");      // the arm that the spring hangs from
    kit::Spring& MCpruzina =
        add<kit::Spring>("MCpruzina", kit::Spring::Shape{.width = 17, .turns = 8});
    Item& MCpero = add("MCpero");  // the pen with its weight

    Item& cards = add("cards");
    kit::Stopwatch MCTimer{*this, "MCTimer", {9.6, 205}, 44, kit::Stopwatch::minutes};
    // textCAS_PERIODA: the completed periods; textCAS: the time since then.
    stage::Text *textPerioda, *textCAS_PERIODA, *textCAS, *textY;
    kit::Pair periodPair{*this,
                         "1",
                         {.minimum = 5, .maximum = 150, .value = 50, .scale = 5, .snap = 1},
                         {.x = 154, .y = 274, .width = 300, .symbol = "T", .unit = "[s]"},
                         [this] { nastaveni(); }};
    kit::ModelRun run{*this, kit::lowerLeft(*this), [this] { nastaveni(); },
                      [this] { kresleni(); }};
};

HarmonicOscillation::HarmonicOscillation() : Module(sceneSize) {
    kit::room(*this, benchY);
    kit::shadow(*this, {64, benchY}, 38);
    kit::shadow(*this, {452, benchY}, 42);
    addRecorder();
    addReadouts();
    nastaveni();
}

void HarmonicOscillation::addRecorder() {
    kit::recorderPaper(MCpapir.art, recorder);
    kit::recorderCase(MCskryt.art, recorder);
    kit::recorderArm(MCzed.art, recorder);
    kit::recorderPen(MCpero.art, recorder);
    MCpruzina.moveTo(recorder.axisX(), recorder.hookY());
    MCpero.x = recorder.penX;
    MCsinusoida.setMask(&window);
    window.art.fill(0).rect(recorder.penX, 0, recorder.reelX + 5 - recorder.penX, benchY).endFill();
}

void HarmonicOscillation::addReadouts() {
    art.add(stage::formula("y = y_m sin {2 pi t}/{T}", 15, palette::ink), stage::at(126, 22));
    kit::card(cards.art, {140, 205, 330, 44}, sizes.corner);
    kit::card(cards.art, {140, 254, 330, 40}, sizes.corner);

    constexpr double upperRow = 209, lowerRow = 228;
    const kit::ReadoutStyle style{.size = sizes.readout};
    const kit::ReadoutStyle blueStyle{.size = sizes.readout, .colour = 0x0000FF};
    textPerioda = &kit::addValue(*this, "textPerioda", "T", "[s]", 154, upperRow, style);
    textCAS = &kit::addValue(*this, "textCAS", "t - N T", "[s]", 154, lowerRow, style);
    textCAS_PERIODA = &kit::addValue(*this, "textCAS_PERIODA", "N", "", 300, upperRow, style);
    textY = &kit::addValue(*this, "textY", "y / y_m", "", 300, lowerRow, blueStyle);
}

void HarmonicOscillation::nastaveni() {
    run.PAUZA = false;
    model = {.perioda = periodPair.value()};
    textPerioda->setText(stage::text(model.perioda));
    MCpero.y = recorder.penY;
    MCsinusoida.moveTo(MCpero.place());
    MCsinusoida.start();
    // Until the first step it ends at the weight's upper edge.
    MCpruzina.setHeight(MCpero.y - MCpruzina.y - MCpero.height() / 2);
    MCpapir.x = recorder.paperStart;
    kit::recorderSeconds(seconds.pen, recorder, 0);
    MCTimer.show({0, 0, 0});
    textCAS_PERIODA->setText("0");
    textCAS->setText("0.0");
    textY->setText("0.0");
}

void HarmonicOscillation::kresleni() {
    model.step();
    MCpapir.x += posun;
    if (MCpapir.x - recorder.paperStart >= kit::Recorder::repeat) MCpapir.x = recorder.paperStart;

    const double y = amplituda * model.ratio(model.cas);
    MCpero.y = recorder.penY - y;
    MCsinusoida.x += posun;
    kit::recorderSeconds(seconds.pen, recorder, MCsinusoida.x - recorder.penX);
    MCsinusoida.lineTo(recorder.penX - MCsinusoida.x, -y);
    MCpruzina.setHeight(MCpero.y - MCpruzina.y);  // it ends behind the weight
    showReadouts();
}

void HarmonicOscillation::showReadouts() {
    const double hundredths = stage::rounded(100 * model.ratio(model.tenths() / 10.0));
    textY->setText(kit::desetiny2(hundredths / 100));
    textCAS_PERIODA->setText(std::to_string(model.pocetPeriod()));
    textCAS->setText(kit::desetiny1(model.timeInPeriod()));
    MCTimer.show(kit::wholeTenths(model.tenths()));
}

const stage::Registration here = stage::simulation<HarmonicOscillation>("kv_harmonicke_kmitani");

}  // namespace
}  // namespace kv_harmonicke_kmitani
