// An alternator and a dynamo: the magnetic flux through a turning coil and the voltage that its
// change induces.
#include <cmath>
#include <initializer_list>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "sims/magnetism/common/generator_run.h"
#include "sims/magnetism/mag_alternator/machine.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace mag_alternator {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum State { loading = 1, alternator, dynamo };

constexpr double fullSpeed = 80;                 // the slider's units
constexpr double pomerOtacek = 20;               // the slider's value for one picture a step
constexpr double maxX = 200;                     // px: the graphs' width
constexpr double maxYFi1 = 30, maxYFi2 = 50;     // px: amplitudes of the flux and the voltage
constexpr Point middle{172, 132};                // px: the machine's
constexpr Point meter{300, 322};                 // px: where the galvanometer's needle turns
constexpr stage::Colour alternating = 0xA9B4BE;  // leads whose plus changes its side

// A graph's ground with its axes, `height` px up and down.
Item& addGraph(Item& scene, const char* name, Point origin, double height, const char* quantity,
               stage::Colour colour) {
    Item& item = scene.add(name);
    item.moveTo(origin);
    kit::card(item.art, {-42, -height - 12, 264, 2 * height + 20});
    kit::arrow(item.art, {0, height}, {0, -height - 4}, palette::ink, 1.25);
    kit::arrow(item.art, {-4, 0}, {maxX + 16, 0}, palette::ink, 1.25);
    item.art.add(stage::formula(quantity, 18, colour), stage::at(-26, -height - 4));
    item.art.add(stage::formula("t", 16, palette::ink), stage::at(maxX + 8, 4));
    return item;
}

class Alternator : public stage::Module {
public:
    Alternator();

private:
    void addControls();
    void showMachine();  // the screen that was entered
    void nastaveni();    // shows the start
    void kresleni();     // shows a step
    void paint();        // in the magnet's colours
    Machine& MCrotor() { return frame() == dynamo ? MCdynamo : MCalternator; }

    bool magnetModry = true;     // south is blue, not green
    bool ukazatIndukce = false;  // the field lines are shown

    Film& MCpodkovaModra = add<Film>("MCpodkovaModra", 2, drawHorseshoe, false);
    Machine &MCalternator = add<Machine>("MCalternator", false),
            &MCdynamo = add<Machine>("MCdynamo", true);
    // The brushes of either machine.
    Item &MCkartacekA1 = add("MCkartacekA1"), &MCkartacekA2 = add("MCkartacekA2"),
         &MCkartacekD1 = MCdynamo.add("MCkartacekD1"), &MCkartacekD2 = add("MCkartacekD2");
    Film& MCgalvanometr = add<Film>("MCgalvanometr", needlePictures, drawGalvanometer, false);
    kit::Curve flux{addGraph(*this, "MCgraf1", {408, 62}, 36, "Phi", 0xFF0000), "", 0xFF0000},
        voltage{addGraph(*this, "MCgraf2", {408, 182}, 56, "U", 0x0000FF), "", 0x0000FF};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 176.0);
    Film& bMagnet = add<Film>(
        "bMagnet", 2,
        [](stage::Drawing& d, int colour) { kit::drawMagnetColours(d, colour, true); }, false);
    stage::Button &tlacitkoI = add<stage::Button>("tlacitkoI", "", 48, 44),  // the field
        &MCtamzpet = add<stage::Button>("MCtamzpet", "", 48, 44);            // to the other machine
    kit::GeneratorRun run{*this,
                          MCscroll1,
                          434,
                          300,
                          {.pomerOtacek = pomerOtacek,
                           .maxX = maxX,
                           .curves = {&flux, &voltage},
                           .nastaveni = [this] { nastaveni(); },
                           .kresleni = [this] { kresleni(); }}};
};

Alternator::Alternator() : Module({640, 400}, dynamo) {
    kit::room(*this, 212);
    kit::shadow(*this, {150, 234}, 276);
    kit::shadow(*this, {300, 342}, 134);
    for (Item* part : std::initializer_list<Item*>{&MCpodkovaModra, &MCalternator, &MCdynamo})
        part->moveTo(middle);
    MCgalvanometr.moveTo(meter);
    const struct {
        Item& brush;
        bool dynamo, isFirst;
    } brushes[] = {{MCkartacekA1, false, true},
                   {MCkartacekA2, false, false},
                   {MCkartacekD1, true, true},
                   {MCkartacekD2, true, false}};
    for (const auto& b : brushes) {
        drawBrush(b.brush.art, !b.isFirst);
        const bool isInMachine = &b.brush == &MCkartacekD1;
        b.brush.moveTo(brushTip(b.dynamo, b.isFirst) + (isInMachine ? Point{} : middle));
        // The brush's lead to the meter; the two leads don't cross.
        const Point from{b.isFirst ? 18.0 : -18.0, 0};
        const Point atMeter =
            meter + Point{b.isFirst ? 24.0 : -24.0, -54} - middle - brushTip(b.dynamo, b.isFirst);
        const stage::Colour colour = !b.dynamo   ? alternating
                                     : b.isFirst ? kit::toPlus
                                                 : kit::toMinus;
        kit::Lead({from, {0, 1}}, {atMeter.y - (b.isFirst ? 30 : 20)}, {atMeter, {0, -1}})
            .draw(b.brush.art, colour);
    }
    addControls();
    for (const int state : {alternator, dynamo}) rule(state, [this] { showMachine(); });
    goTo(alternator);
}

void Alternator::addControls() {
    MCscroll1.setRange(0, fullSpeed, 20);

    tlacitkoI.moveTo(462, 344);
    tlacitkoI.setLook([](stage::Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 48, 44, state);
        for (const double y : {12.0, 22.0, 32.0}) kit::arrow(d, {7, y}, {41, y}, palette::field, 2);
    });
    tlacitkoI.onTap = [this](auto&) {
        MCrotor().MCindukce.visible = ukazatIndukce = !ukazatIndukce;
    };
    bMagnet.moveTo(522, 344);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        paint();
    };
    MCtamzpet.moveTo(582, 344);
    MCtamzpet.onTap = [this](auto&) { goTo(frame() == alternator ? dynamo : alternator); };
}

void Alternator::showMachine() {
    const bool isAlternator = frame() == alternator;
    MCalternator.visible = MCkartacekA1.visible = MCkartacekA2.visible = isAlternator;
    MCdynamo.visible = MCkartacekD2.visible = !isAlternator;
    MCrotor().MCindukce.visible = ukazatIndukce;
    // The button shows the voltage that the other machine gives.
    MCtamzpet.setLook([isAlternator](stage::Drawing& d, stage::ButtonState state) {
        stage::drawPlainButton(d, 48, 44, state);
        d.line(1, palette::softInk).moveTo(7, 22).lineTo(41, 22).line(2.5, 0x0000FF).moveTo(7, 22);
        for (int i = 1; i <= 34; ++i) {
            const double y = 12 * std::sin(2 * stage::pi * i / 34);
            d.lineTo(7 + i, 22 - (isAlternator ? std::abs(y) : y));
        }
        d.noLine();
    });
    paint();
    run.nastaveni();
}

void Alternator::paint() {
    for (Film* film : {&MCpodkovaModra, &MCrotor().MCmodre1, &MCrotor().MCmodre2, &bMagnet})
        film->goTo(magnetModry ? 1 : 2);
}

void Alternator::nastaveni() {
    MCrotor().goTo(1);
    flux.start(-maxYFi1);
    voltage.start(0);
    MCgalvanometr.goTo(zero);
}

void Alternator::kresleni() {
    MCrotor().goTo(run.pozice());

    // The brushes tremble.
    Item* const brushes[2][2] = {{&MCkartacekA2, &MCkartacekA1}, {&MCkartacekD2, &MCkartacekD1}};
    for (Item* brush : brushes[frame() == dynamo])
        if (stage::random() > 0.8) brush->rotation = brush->rotation == 0 ? 0.3 : 0;

    // The flux is greatest while the coil stands upright, as it does at first; its change induces
    // the voltage.
    const double v = MCscroll1.value(), angle = 2 * stage::pi * run.otocka / POCET;
    run.trace(flux, -std::cos(angle) * maxYFi1);
    double y = -std::sin(angle) * maxYFi2 * v / fullSpeed;
    // The commutator turns the voltage over at every zero.
    if (frame() == dynamo) {
        constexpr double dust = 1e-6;  // a sum's: 17.999999999999996 is half a revolution, too
        y = std::fmod(run.otocka + dust, POCET / 2.0) < v / pomerOtacek ? 0 : -std::abs(y);
    }
    run.trace(voltage, y);
    MCgalvanometr.goTo(int(zero - (zero - 1) * y / maxYFi2));
}

}  // namespace

const stage::Registration here = stage::simulation<Alternator>("mag_alternator");

}  // namespace mag_alternator
