// A lead accumulator: charging takes the sulphate off its plates, discharging puts it back,
// Pb + PbO2 + 2 H2SO4 <-> 2 PbSO4 + 2 H2O.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/lamps.h"
#include "common/run_buttons.h"
#include "sims/electricity/common/ion.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace elkap_akumulator {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr int chargeStart = 2, chargeEnd = 60, dischargeStart = 61,
              dischargeEnd = 160;  // frames
constexpr int emptyFrame = 148;    // the last ion is on its plate: no current flows any more
constexpr stage::Rect vessel{180, 170, 280, 170};
constexpr double leftPlateX = 224, rightPlateX = 416, plateTop = 150,
                 plateBottom = 330;  // px
constexpr double wireY = 84;         // px: the wire's level part, above both plates
constexpr double benchY = 340;       // px
constexpr int ionCount = 6, electronCount = 14;
constexpr double sulphateRadius = 22, hydrogenRadius = 12.5, waterRadius = 18;  // px
constexpr double leftFaceX = leftPlateX + 13,
                 rightFaceX = rightPlateX - 13;  // px: the faces that look at each other

// Where the wire leaves the plates. In its middle are the charger and the lamp.
constexpr Point wireMiddle{(leftPlateX + rightPlateX) / 2, wireY};
constexpr kit::Terminal leftEnd{{leftPlateX, plateTop}, {0, -1}},
    rightEnd{{rightPlateX, plateTop}, {0, -1}};

// The buttons show what stands in the wire while their film plays: the charger, the lamp.
void drawSourceSign(Drawing& art) {
    art.line(0.13, 0xFFFFFF).moveTo(-0.74, 0).lineTo(0.74, 0).noLine();
    art.fill(0xFFFFFF).roundRect(-0.56, -0.36, 1.12, 0.72, 0.14).endFill();
    art.line(0.13, palette::ink).moveTo(-0.42, 0).lineTo(-0.12, 0);
    art.line(0.13, palette::halt).moveTo(0.12, 0).lineTo(0.42, 0);
    art.moveTo(0.27, -0.15).lineTo(0.27, 0.15).noLine();
}

void drawBulbSign(Drawing& art) {
    constexpr double k = 0.0115;   // its size
    constexpr double middle = 18;  // px: its middle
    Drawing bulb;
    kit::standingBulb(bulb, true);
    art.add(bulb, {k, 0, 0, k, 0, -middle * k});
}

class Accumulator : public stage::Module {
public:
    Accumulator();

private:
    void drawApparatus();
    void addPlates();
    void addIons();
    void markButtons();
    std::array<Item*, electronCount> addElectrons();
    Item& addPart(const char* name, int from, int to);
    void showFrame(int);

    const kit::Lead wire{leftEnd, {wireY}, rightEnd};
    std::array<Item*, electronCount> electrons = addElectrons();  // behind what they flow through
    // What is seen while it is charged (nabijeni) and while it is discharged (vybijeni): the
    // charger or the lamp, and the equations beside its anode and its cathode.
    Item &nabijeni = addPart("nabijeni", 1, chargeEnd),
         &vybijeni = addPart("vybijeni", dischargeStart, dischargeEnd);
    Item& light = vybijeni.add("light");
    Item &nabijeniAnoda = addPart("nabijeniAnoda", 1, chargeEnd),
         &nabijeniKatoda = addPart("nabijeniKatoda", 1, chargeEnd);
    Item &vybijeniAnoda = addPart("vybijeniAnoda", dischargeStart, dischargeEnd),
         &vybijeniKatoda = addPart("vybijeniKatoda", dischargeStart, dischargeEnd);
    std::array<Item*, ionCount> sulphates;      // SO4 2-
    std::array<Item*, 2 * ionCount> hydrogens;  // H+, two for each of them
    std::array<Item*, ionCount> waters;         // H2O, which two of them turn into
    std::array<Item*, ionCount> coats;          // what a sulphate makes of the plate: PbSO4
    Item& acid = add("acid");
    bool dokola = true;  // both films in turn
    kit::RunButtons buttons{*this, kit::lowerLeft(*this)};
};

Accumulator::Accumulator() : Module(sceneSize, dischargeEnd) {
    drawApparatus();
    addPlates();
    addIons();
    markButtons();
    label(chargeStart, "start1");
    label(dischargeStart, "start2");
    ruleOnce(1, [this] {
        buttons.tlacitkoG.onTap = [this](auto&) {
            dokola = false;
            goPlay("start1");
        };
        buttons.tlacitkoR.onTap = [this](auto&) {
            dokola = false;
            goPlay("start2");
        };
        buttons.tlacitkoY.onTap = [this](auto&) { next(); };
    });
    // A film ends where another begins; a step by the yellow button holds there.
    rule(chargeEnd, [this] {
        if (!dokola && isPlaying()) goPlay("start1");
    });
    rule(dischargeEnd, [this] {
        if (isPlaying()) goPlay(dokola ? "start1" : "start2");
    });
    pose([this](int frame) { showFrame(frame); });
    play();
}

void Accumulator::markButtons() {
    const auto mark = [](stage::Button& button, stage::Colour colour, void (*drawSign)(Drawing&)) {
        button.setLook([=, size = button.width()](Drawing& art, stage::ButtonState state) {
            kit::drawRoundButton(art, size, colour, drawSign, state == stage::ButtonState::pressed);
        });
    };
    mark(buttons.tlacitkoG, palette::go, drawSourceSign);
    mark(buttons.tlacitkoR, palette::halt, drawBulbSign);
}

Item& Accumulator::addPart(const char* name, int from, int to) {
    Item& item = add(name);
    hold(item, from, to);
    return item;
}

void Accumulator::drawApparatus() {
    kit::room(*this, benchY);
    kit::shadow(*this, {319, benchY}, 276);

    kit::Lead(leftEnd, {wireMiddle, {-1, 0}}).draw(art, kit::toMinus, 4);
    kit::Lead(rightEnd, {wireMiddle, {1, 0}}).draw(art, kit::toPlus, 4);
    kit::source(nabijeni.art, {wireMiddle.x - 50, wireY - 26, 100, 52});
    constexpr stage::Rect bulb{wireMiddle.x - 35, wireY - 71, 70, 78};
    kit::bulb(vybijeni.art, bulb, false);
    kit::bulb(light.art, bulb, true);

    art.line(2, 0x7FA6BD)
        .fill(palette::glass, 0.35)
        .roundRect(vessel.x, vessel.y - 14, vessel.width, vessel.height + 14, 10)
        .endFill()
        .noLine();
    acid.art.fill(0x8FC4E8)
        .roundRect(vessel.x + 4, vessel.y + 6, vessel.width - 8, vessel.height - 10, 7)
        .endFill();
}

// Lead at the left, lead dioxide at the right, and what becomes of them.
void Accumulator::addPlates() {
    Item& plates = add("plates");
    kit::plate(plates.art, {leftPlateX - 13, plateTop, 26, plateBottom - plateTop}, 3, 0x8E979F);
    kit::plate(plates.art, {rightPlateX - 13, plateTop, 26, plateBottom - plateTop}, 3, 0x7B4A35);
    plates.art
        .add(stage::outlines("−", {.size = 26, .colour = palette::accent, .bold = true}),
             stage::at(leftPlateX - 40, 120))
        .add(stage::outlines("+", {.size = 26, .colour = palette::halt, .bold = true}),
             stage::at(rightPlateX + 24, 120));
    const auto addEquation = [](Item& item, const char* formula, double x) {
        item.art.add(stage::formula(formula, 18, palette::ink), stage::at(x, 206));
    };
    addEquation(nabijeniKatoda, "[PbSO_4] -> [Pb]", 30);
    addEquation(nabijeniAnoda, "[PbSO_4] -> [PbO_2]", 478);
    addEquation(vybijeniAnoda, "[Pb] -> [PbSO_4]", 30);
    addEquation(vybijeniKatoda, "[PbO_2] -> [PbSO_4]", 478);
}

void Accumulator::addIons() {
    constexpr double letterSize = 16;  // px
    const auto addIon = [this](Item*& item, stage::Colour colour, double r, const char* sign) {
        item = &add("");
        kit::ball(item->art, 0, 0, r, colour);
        const double width = stage::formulaWidth(sign, letterSize);
        item->art.add(stage::formula(sign, letterSize, 0xFFFFFF),
                      stage::at(-width / 2, -0.62 * letterSize));
    };
    for (Item*& coat : coats) {
        coat = &add("");
        coat->art.line(0.75, 0xA9A496).fill(0xE9E6DA).roundRect(-1, -25, 9, 50, 3).endFill();
        coat->art.noLine();
    }
    for (Item*& water : waters) addIon(water, 0x2F86B5, waterRadius, "[H_2O]");
    for (Item*& ion : hydrogens) addIon(ion, 0xD64541, hydrogenRadius, "[H^+]");
    for (Item*& ion : sulphates) addIon(ion, 0xA8821A, sulphateRadius, "[SO_4^{2-}]");
}

std::array<Item*, electronCount> Accumulator::addElectrons() {
    std::array<Item*, electronCount> all;
    for (Item*& electron : all) {
        electron = &add("");
        Drawing small;
        kit::freeElectron(small, 0, 0);
        electron->art.add(small, {1.3, 0, 0, 1.3, 0, 0});
    }
    return all;
}

void Accumulator::showFrame(int frame) {
    const bool isCharging = frame <= chargeEnd;
    const double t = isCharging ? double(frame - 1) / (chargeEnd - 1)
                                : double(frame - dischargeStart) / (dischargeEnd - dischargeStart);
    const double onPlates = isCharging ? 1 - t : t;  // of the sulphate
    acid.alpha = 0.3 + 0.4 * (1 - onPlates);
    light.alpha = 1 - stage::smooth(frame, emptyFrame, dischargeEnd);
    for (int i = 0; i < ionCount; ++i) {
        // Ions leave the plates, or come to them, one after another, as long as a current flows:
        // each is on its way for as long as two take to set out.
        const double share = std::clamp(onPlates * (ionCount + 2) / 2.0 - i / 2.0, 0.0, 1.0);
        const double wave = 2 * std::sin(frame * 0.4 + i * 1.9);  // px
        const bool isLeft = i % 2 == 0;
        const double y = 202 + 50.0 * (i / 2);
        const double coat = stage::smooth(share, 0.3, 1);  // so much is PbSO4 by now
        const double radius = sulphateRadius * (1 - coat);
        const double atPlate = isLeft ? leftFaceX + radius : rightFaceX - radius;
        const double inSolution = isLeft ? 268 : 372;
        sulphates[i]->moveTo(atPlate * share + inSolution * (1 - share), y + wave * (1 - share));
        sulphates[i]->setScale(1 - coat);
        const bool isDissolved = coat < 0.6;  // a smaller ion is a speck
        sulphates[i]->visible = isDissolved;
        coats[i]->moveTo(isLeft ? leftFaceX : rightFaceX, y);
        coats[i]->scaleX = (isLeft ? 1 : -1) * coat;
        const double middleX = (leftPlateX + rightPlateX) / 2;
        // As it becomes PbSO4, two H+ become water: what is left is H2SO4 at any moment.
        for (const int side : {0, 1}) {
            Item& hydrogen = *hydrogens[2 * i + side];
            hydrogen.moveTo(middleX + (side ? 13 : -13), 190 + 25.5 * i + wave / 2);
            hydrogen.setScale(1 - coat);
            hydrogen.visible = isDissolved;
        }
        waters[i]->moveTo(middleX + (isLeft ? -waterRadius : waterRadius),
                          196 + 23.6 * i + wave / 2);
        waters[i]->setScale(coat);
        waters[i]->visible = !isDissolved;
    }
    // Electrons flow from lead to lead dioxide, and back while it is charged.
    const double shift = std::fmod(std::min(frame, emptyFrame) * 0.16, 1.0) * (isCharging ? -1 : 1);
    for (int i = 0; i < electronCount; ++i) {
        const double share = std::fmod((i + shift + electronCount) / electronCount, 1.0);
        electrons[i]->moveTo(wire.at(share * wire.length()));
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Accumulator>("elkap_akumulator");

}  // namespace elkap_akumulator
