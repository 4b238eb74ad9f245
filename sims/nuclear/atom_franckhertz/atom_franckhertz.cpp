// The Franck-Hertz experiment: electrons in mercury vapour lose their energy at every 4.9 V, and
// each time the current falls.
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/digits.h"
#include "common/meter.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/nuclear/atom_franckhertz/closeup.h"
#include "sims/nuclear/atom_franckhertz/curve.h"
#include "sims/nuclear/atom_franckhertz/tube.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace atom_franckhertz {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr double circuitY = 262;  // px: the leads
constexpr stage::Rect graph{440, 8, 176, 212};
constexpr int graphStates = int(10 * highestVoltage) + 1;  // one for each 0.1 V
constexpr int needleStates = 136;                          // the last one: the highest peak
constexpr stage::Colour voltageColour = 0xD64541, currentColour = 0x2367C9;  // as in every circuit
constexpr int zero = 10, blank = 11;                                         // looks of a digit

class FranckHertz : public stage::Module {
public:
    FranckHertz();

private:
    void addCircuit();
    void addGraph();
    void addControls();
    void zmena();  // the tube's voltage has changed
    void showVoltage(double voltage);
    void tlacitkoKlikUkazka();  // the close-up opens or closes

    bool kreslit = true;  // it runs
    bool ukazka = false;  // the close-up is shown

    Item& circuit = add("circuit");
    Tube tube{*this};
    std::array<Film*, 3> digits;  // tenths, units, tens of volts
    Film *MCgraf, *MCgalvanometr;
    Item* MCmodryBod;                // the present voltage on the curve
    Item& curtain = add("curtain");  // hides the apparatus behind the close-up
    Item& MCukazka = add("MCukazka");
    CloseUp closeUp{MCukazka};
    stage::Slider* MCscroll2;  // the close-up's voltage
    kit::Pair U;               // the tube's
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       ukazka ? closeUp.nakresliUkazka() : tube.nakresli();
                                   }};
};

FranckHertz::FranckHertz()
    : Module({640, 400}),
      U(*this, "1",
        {.minimum = 0,
         .maximum = 10 * highestVoltage,
         .value = 10 + stage::rounded(140 * stage::random()),
         .scale = 10,
         .step = 0.1},
        {.x = 136, .y = 366, .width = 414, .symbol = "U", .unit = "[V]", .colour = voltageColour},
        [this] { zmena(); }) {
    kit::darkRoom(*this, 332);
    addCircuit();
    addGraph();
    addControls();
    zmena();
    closeUp.dejStart();
    closeUp.u_zmena(MCscroll2->value());
    closeUp.scatter();
    akceKresleni.start();
}

// The source drives the electrons to the grid; behind it a small cell holds back the slow ones.
void FranckHertz::addCircuit() {
    const kit::Terminal cathode{cathodeMiddle + belowGlass, {0, 1}},
        grid{gridMiddle + belowGlass, {0, 1}}, anode{anodeMiddle + belowGlass, {0, 1}};
    Item& instruments = add("instruments");
    Drawing& d = instruments.art;

    const kit::Ends source = kit::source(d, {150, circuitY - 23, 130, 46});
    const stage::Rect voltmeter{162, 288, 106, 36};
    d.line(1.5, 0x7F95A8).fill(kit::displayBlack);
    d.roundRect(voltmeter.x, voltmeter.y, voltmeter.width, voltmeter.height, 6).endFill().noLine();
    d.add(stage::outlines("V", {.size = 20, .colour = kit::litRed, .bold = true}),
          stage::at(243, 295));
    d.fill(kit::litRed).circle(212, 317, 1.6).endFill();
    const kit::Ends voltmeterEnds = kit::endsOf(voltmeter);

    Drawing cell;  // its plus to the left, to the grid
    kit::battery(cell, {-18, -9, 36, 18});
    d.add(cell, {-1, 0, 0, 1, 368, circuitY});
    const kit::Ends braking = kit::endsOf({350, circuitY - 9, 36, 18});

    Item& dial = add("dial");
    constexpr double r = 27;
    dial.moveTo(441, circuitY + 0.42 * r);
    const kit::Ends dialEnds = kit::meterScale(dial.art, r, 50);
    dial.art.add(stage::formula("I", 12, currentColour),
                 stage::at(-30, -14));  // beside the needle's ways
    MCgalvanometr = &add<Film>("MCgalvanometr", needleStates, Film::Draw{}, false);
    MCgalvanometr->moveTo(dial.place());
    Item& needle = MCgalvanometr->add("needle");
    kit::needle(needle.art, r);
    MCgalvanometr->pose(
        [&needle](int state) { needle.rotation = -50 + 100.0 * (state - 1) / (needleStates - 1); });

    Drawing& wires = circuit.art;
    kit::Lead(cathode, voltmeterEnds.left).draw(wires, leadColour);
    kit::Lead(grid, voltmeterEnds.right).draw(wires, kit::toPlus);
    kit::branch(wires, source.left, cathode.at.x, leadColour);
    kit::branch(wires, source.right, grid.at.x, kit::toPlus);
    kit::branch(wires, braking.left, grid.at.x, kit::toPlus);
    kit::Lead(braking.right, kit::outside(dial, dialEnds.left)).draw(wires, leadColour);
    kit::Lead(kit::outside(dial, dialEnds.right), {488, 230}, anode).draw(wires, leadColour);

    constexpr double height = 22;
    for (int i = 0; i < 3; ++i) {
        digits[i] = &add<Film>("MCcislo" + std::to_string(i), blank,
                               kit::digitLooks("1234567890 ", height), false);
        digits[i]->moveTo(218 - 22 * i, voltmeter.y + 7);
    }
}

void FranckHertz::addGraph() {
    kit::card(add("card").art, graph);
    MCgraf = &add<Film>("MCgraf", graphStates, Film::Draw{}, false);
    MCgraf->moveTo(graph.x + 14, graph.bottom() - 22);
    Drawing& d = MCgraf->art;
    kit::arrow(d, {0, 0}, {158, 0}, palette::softInk, 1.25);
    kit::arrow(d, {0, 0}, {0, -186}, palette::softInk, 1.25);
    d.add(stage::formula("I", 15, currentColour), stage::at(5, -189));
    d.add(stage::formula("U", 15, voltageColour), stage::at(146, -22));
    for (const int volts : {5, 10, 15}) {
        d.line(1, palette::softInk).moveTo(10 * volts, -3).lineTo(10 * volts, 3).noLine();
        d.add(stage::formula(std::to_string(volts), 12, palette::softInk),
              stage::at(10 * volts - (volts < 10 ? 3 : 7), 4));
    }
    d.line(2.25, currentColour).moveTo(0, 0);
    for (int i = 1; i < graphStates; ++i) d.lineTo(i, -currentAt(0.1 * i));
    d.noLine();
    MCmodryBod = &MCgraf->add("MCmodryBod");
    kit::ball(MCmodryBod->art, 0, 0, 6, palette::step);
    MCgraf->pose(
        [this](int state) { MCmodryBod->moveTo(state - 1, -currentAt(0.1 * (state - 1))); });
}

void FranckHertz::addControls() {
    constexpr double y = 344;
    kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, 12, y)
        .onTap = [this](auto&) { kreslit = !kreslit; };
    const auto magnifier = [](Drawing& sign) {
        sign.line(0.15, 0xFFFFFF).circle(-0.12, -0.12, 0.36);
        sign.moveTo(0.16, 0.16).lineTo(0.52, 0.52).noLine();
    };
    kit::addRoundButton(*this, "Bukazka", palette::blueButton, magnifier, 66, y).onTap =
        [this](auto&) { tlacitkoKlikUkazka(); };
    Item& ground = add("ground");
    kit::card(ground.art, {124, y - 2, 436, 48});
    raise(U.label);
    raise(U.slider);
    raise(U.stepper);
    MCscroll2 = &add<stage::Slider>("MCscroll2", 350);
    MCscroll2->art.add(stage::formula("U", 18, voltageColour), stage::at(-34, -11));
    MCscroll2->moveTo(168, y + 22);
    MCscroll2->setRange(0, CloseUp::highestVoltage, 10);
    MCscroll2->onChange = [this](double v) { closeUp.u_zmena(v); };
    kit::addLogoButton(*this, {.inTheDark = true});

    // It covers the meters too: they show the tube's voltage, not the close-up's.
    constexpr stage::Rect cover{8, 8, 624, 318};
    constexpr double scale = 2.2;
    MCukazka.setScale(scale);
    MCukazka.moveTo(cover.x + (cover.width - scale * CloseUp::u_sirka) / 2,
                    cover.y + (cover.height - scale * CloseUp::u_vyska) / 2);
    curtain.art.line(1.5, 0x7F95A8).fill(0x1B2530);
    curtain.art.roundRect(cover.x, cover.y, cover.width, cover.height, 12).endFill().noLine();
    curtain.finger = stage::Finger::blocked;
    raise(curtain);
    raise(MCukazka);
    curtain.visible = MCukazka.visible = MCscroll2->visible = false;
}

void FranckHertz::tlacitkoKlikUkazka() {
    ukazka = !ukazka;
    curtain.visible = MCukazka.visible = MCscroll2->visible = ukazka;
    U.show(!ukazka);
    kreslit = true;
    stage::Stage::now().skipSecondClick();  // it would lead back
}

void FranckHertz::zmena() {
    const double voltage = U.value();
    tube.zmena(voltage);
    showVoltage(voltage);
    MCgraf->goTo(int(stage::rounded(10 * voltage)) + 1);
    MCgalvanometr->goTo(1 + int((needleStates - 1) * currentAt(voltage) / highestPeak.y));
}

void FranckHertz::showVoltage(double voltage) {
    const int tenths = int(stage::rounded(10 * voltage));
    const auto state = [](int digit) { return digit == 0 ? zero : digit; };
    digits[0]->goTo(state(tenths % 10));
    digits[1]->goTo(state(tenths / 10 % 10));
    digits[2]->goTo(tenths < 100 ? blank : tenths / 100);
}

}  // namespace

const stage::Registration here = stage::simulation<FranckHertz>("atom_franckhertz");

}  // namespace atom_franckhertz
