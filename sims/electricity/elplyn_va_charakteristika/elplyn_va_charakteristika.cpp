// Current and voltage in a gas: the higher the voltage, the more ions reach the plates, until all
// of them do; at last they knock out others.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/electricity/common/ion.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_va_charakteristika {
namespace {

using kit::randomBetween;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr kit::Sizes sizes{sceneSize};
constexpr int lastFrame = 91;           // of the film
constexpr double benchY = 336;          // px
constexpr Point graphOrigin{352, 290};  // px
constexpr double graphWidth = 250, graphHeight = 216;

// A molecule trembles, and now and then it breaks apart. Numbers of frames; 0: never.
struct Kind {
    int passFrom, passTo;  // where a pass begins
    int trembleFrom;       // from here on it trembles
    int check, limit;      // here it goes back when a draw from 0 to 9 is below the limit
    int last;
};
// Each breaks more readily than the one before; the stable one never does.
constexpr Kind molekula_12{3, 6, 5, 9, 8, 11}, molekula1_13{3, 6, 4, 7, 6, 9},
    molekula2_14{3, 4, 3, 5, 4, 7}, molekula3_15{3, 3, 0, 4, 4, 6},
    molekulastabilni_7{3, 3, 3, 0, 0, 4};

class Molecule : public Film {
public:
    explicit Molecule(const Kind&);

private:
    double xx = 0, yy = 0;  // its home
    stage::EveryFrame akceKresleni{*this, [this] {
                                       const int down = randomBetween(0, 5),
                                                 right = randomBetween(0, 5);
                                       moveTo(xx + 3 - right, yy + 3 - down);
                                   }};
};

Molecule::Molecule(const Kind& kind)
    : Film(kind.last, [kind](Drawing& d, int frame) {
          const int apart = kind.check ? frame - kind.check : 0;
          if (apart <= 0) return kit::gasMolecule(d, 0, 0);
          kit::ion(d, -5 - 4 * apart, 0);
          kit::freeElectron(d, 7 + 7 * apart, 0);
      }) {
    ruleOnce(1, [this] {
        xx = x;
        yy = y;
    });
    rule(2, [this, kind] { goPlay(randomBetween(kind.passFrom, kind.passTo)); });
    if (kind.trembleFrom) rule(kind.trembleFrom, [this] { akceKresleni.start(); });
    if (kind.check)
        rule(kind.check, [this, kind] {
            if (randomBetween(0, 9) < kind.limit) goPlay(2);
        });
    rule(kind.last, [this] { goPlay(2); });
}

// The current for a voltage (1: the highest one). It saturates, until the ions knock out others.
double currentAt(double u) {
    constexpr double saturated = 0.34, knockingFrom = 0.68;
    const double more = std::max(0.0, u - knockingFrom);
    return saturated * std::tanh(u / 0.16) + 6.4 * more * more;
}

constexpr stage::Colour voltageColour = palette::halt, currentColour = palette::accent;

class Characteristic : public stage::Module {
public:
    Characteristic();

private:
    void drawInstruments();
    void connectCircuit();

    bool kreslit = true;  // the film runs
    Item& curve = add("curve");
    Item& knob = add("knob");  // of the source
    Item &Vrucka = add("Vrucka"),
         &currentNeedle = add("currentNeedle");  // the needles: voltage, current
};

Characteristic::Characteristic() : Module(sceneSize, lastFrame) {
    drawInstruments();
    // As many break at any voltage, until the ions knock out more and more others.
    const struct {
        Item& gas;
        int from, to;
        Kind kinds[3];
    } sections[] = {{add(""), 1, 62, {molekulastabilni_7, molekula_12, molekula1_13}},
                    {add(""), 63, 76, {molekulastabilni_7, molekula1_13, molekula2_14}},
                    {add(""), 77, lastFrame, {molekula1_13, molekula2_14, molekula3_15}}};
    for (const auto& section : sections)
        for (int i = 0; i < 24; ++i)
            section.gas.add<Molecule>("", section.kinds[i % 3])
                .moveTo(92 + 38 * (i % 4) + (i / 4 % 2 ? 14 : 0), 32 + 27 * (i / 4));
    pose([this, sections](int frame) {
        // They live unseen, too: some are broken whenever their turn comes.
        for (const auto& section : sections)
            section.gas.visible = frame >= section.from && frame <= section.to;
        const double u = double(frame - 1) / (lastFrame - 1);
        knob.rotation = -140 + 280 * u;
        Vrucka.rotation = -50 + 100 * u;
        currentNeedle.rotation = -50 + 100 * currentAt(u) / currentAt(1);
        Drawing& d = curve.art;
        d.clear();
        d.line(3, currentColour).moveTo(0, 0);
        for (double s = 0; s < u; s += 0.01) d.lineTo(graphWidth * s, -graphHeight * currentAt(s));
        const Point point{graphWidth * u, -graphHeight * currentAt(u)};
        d.lineTo(point).noLine();
        kit::ball(d, point.x, point.y, 6, currentColour);
    });
    const Point corner = kit::lowerLeft(*this);
    const double step = sizes.runButton + sizes.gap;
    kit::addRunButton(*this, "tlacitkoB", kit::Run::again, corner.x, corner.y).onTap =
        [this](auto&) {
            goPlay(2);
            kreslit = true;
        };
    stage::Button& tlacitkoY = kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, corner.x + step, corner.y);
    tlacitkoY.onTap = [this, &tlacitkoY](auto&) {
        kreslit = !kreslit;
        kreslit ? play() : stop();
        tlacitkoY.alpha = 1;
    };
    rule(1, [this] { kreslit = true; });
    rule(2, [&tlacitkoY] { tlacitkoY.alpha = 1; });
    rule(lastFrame, [this, &tlacitkoY] {
        stop();
        tlacitkoY.alpha = 0.35;  // it stays, but has nothing to halt
    });
    play();
}

void Characteristic::drawInstruments() {
    kit::room(*this, benchY);
    kit::shadow(*this, {97, benchY}, 102);
    kit::shadow(*this, {236, benchY}, 108);
    connectCircuit();

    curve.moveTo(graphOrigin);
    kit::card(art, {graphOrigin.x - 34, graphOrigin.y - graphHeight - 40, graphWidth + 62,
                    graphHeight + 70});
    kit::arrow(art, {graphOrigin.x, graphOrigin.y + 4},
               {graphOrigin.x, graphOrigin.y - graphHeight - 24}, palette::ink, 1.5);
    kit::arrow(art, {graphOrigin.x - 4, graphOrigin.y},
               {graphOrigin.x + graphWidth + 16, graphOrigin.y}, palette::ink, 1.5);
    art.add(stage::formula("I", 18, currentColour),
            stage::at(graphOrigin.x - 18, graphOrigin.y - graphHeight - 26));
    art.add(stage::formula("U", 18, voltageColour),
            stage::at(graphOrigin.x + graphWidth, graphOrigin.y + 4));
}

// The source drives a current through the ammeter and the gas; the voltmeter lies across the gas.
void Characteristic::connectCircuit() {
    constexpr double radius = 40;         // px: of the scales
    constexpr double feetY = benchY + 4;  // px: the feet of what stands on the bench
    constexpr stage::Rect sourceBox{46, feetY - 1.68 * radius, 102, 1.68 * radius};
    constexpr double leftX = 24, rightX = 302;  // px: the upright leads
    constexpr Point voltmeterAxle{158, 245}, ammeterAxle{236, feetY - 0.42 * radius};
    art.fill(palette::glass, 0.45).roundRect(58, 12, 200, 172, 10).endFill();
    kit::plate(art, {48, 16, 12, 164}, 3, 0x3F84DD);
    kit::plate(art, {256, 16, 12, 164}, 3, 0xE2534C);
    const kit::Terminal cathode{{48, 98}, {-1, 0}}, anode{{268, 98}, {1, 0}};

    const kit::Ends source = kit::source(art, sourceBox);
    kit::ball(knob.art, 0, 0, 18, 0xC9D2DA);
    knob.art.line(3, palette::halt).moveTo(0, -6).lineTo(0, -15).noLine();
    knob.moveTo(sourceBox.x + sourceBox.width / 2, sourceBox.y + sourceBox.height / 2);

    const auto addMeter = [&](Item& needle, Point axle, const char* unit) {
        stage::Drawing scale;
        const kit::Ends sides = kit::meterScale(scale, radius, 50);
        scale.add(stage::outlines(unit, {.size = 17, .colour = palette::ink, .bold = true}),
                  stage::at(34, -17));  // where the needle does not come
        art.add(scale, stage::at(axle));
        kit::needle(needle.art, radius);
        needle.moveTo(axle);
        return kit::Ends{kit::outside(needle, sides.left), kit::outside(needle, sides.right)};
    };
    const kit::Ends voltmeter = addMeter(Vrucka, voltmeterAxle, "V");
    const kit::Ends ammeter = addMeter(currentNeedle, ammeterAxle, "A");

    kit::Lead(cathode, {leftX}, source.left).draw(art, kit::toMinus);
    kit::Lead(anode, {rightX}, ammeter.right).draw(art, kit::toPlus);
    kit::Lead(source.right, ammeter.left).draw(art, kit::toPlus);
    kit::branch(art, voltmeter.left, leftX, kit::toMinus);
    kit::branch(art, voltmeter.right, rightX, kit::toPlus);
}

}  // namespace

const stage::Registration here = stage::simulation<Characteristic>("elplyn_va_charakteristika");

}  // namespace elplyn_va_charakteristika
