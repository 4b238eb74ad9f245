#include "sims/thermodynamics/common/gas_process.h"

#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/lamps.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/geometry.h"

namespace kit {

namespace palette = stage::palette;

namespace {

constexpr unsigned moleculeCount = 30;
constexpr double vesselWidth = 180;             // px
constexpr double benchY = 340;                  // px
constexpr stage::Point origin{362, 250};        // where the graph's axes meet
constexpr double xLength = 252, yLength = 224;  // px: of its axes
constexpr double cardX = 290, cardWidth = 331;  // px: of the graph and the values
constexpr double valuesY = 360;                 // px: their letters' top
constexpr stage::Colour gasColours[] = {0x2F6FD0, 0xD06F2F}, curveColour = 0x0000FF;
constexpr ReadoutStyle readoutStyle{.size = 18};
const stage::TextFormat numberFormat{.size = 13, .colour = palette::softInk};

// px a frame, by the speed scale
double randomSpeed(double scale) {
    const double slowest = scale / 150, fastest = scale / 50;
    return slowest + (fastest - slowest) * stage::random();
}

// A low candle in its cup, its foot at (0, 0).
void drawTeaLight(stage::Drawing& art) {
    plate(art, {-16, -12, 32, 12}, 2, palette::steel);
    art.fill(0xFFF9EA).ellipse(0, -12, 14, 2.4).endFill();
    stage::Drawing flame;
    candleFlame(flame, 62);
    art.add(flame, stage::at(0, -21));
}

// Two strokes across a level axis at (0, 0), which is open between them: it doesn't begin at zero.
stage::Drawing axisBreak() {
    stage::Drawing art;
    art.line(4, palette::card).moveTo(-2, 5).lineTo(2, -5);
    art.line(1.5, palette::ink).moveTo(-4, 5).lineTo(0, -5).moveTo(0, 5).lineTo(4, -5).noLine();
    return art;
}

std::string numberText(int value) { return value < 10000 ? std::to_string(value) : tisice(value); }

}  // namespace

double ProcessAxis::place(double value, double start, double end) const {
    return stage::onLine(value, {double(values.front()), start}, {double(values.back()), end});
}

GasProcess::GasProcess(stage::Module& scene, const ProcessLook& look)
    : vessel(scene, look.left, look.left + vesselWidth, look.top, vesselBottom),
      MCstart(scene.add("MCstart")),
      MCcil(scene.add("MCcil")),
      rovniceText1(addValue(scene, "rovniceText1", look.first.quantity, look.first.unit, cardX + 16,
                            valuesY, readoutStyle)),
      rovniceText2(addValue(scene, "rovniceText2", look.second.quantity, look.second.unit,
                            cardX + 172, valuesY, readoutStyle)),
      scene(scene),
      x(look.x),
      y(look.y),
      law(look.law),
      osaX(scene.add("osaX")),
      osaY(scene.add("osaY")),
      ukazovatkoX(scene.add("ukazovatkoX")),
      ukazovatkoY(scene.add("ukazovatkoY")),
      MCcara(scene.add("MCcara")),
      state(scene.add("state")),
      akceKresleni(scene, [this] {
          if (kreslit) kresleni();
      }) {
    MCstart.moveTo(look.start);
    MCcil.moveTo(look.end);
    room(scene, benchY);
    buildVessel();
    buildChart();
    buildAxes();
    movePiston(look.top);
}

void GasProcess::buildVessel() {
    stage::Drawing& art = scene.art;
    const double left = vessel.MCleft.x, right = vessel.MCright.x;
    for (const double leg : {left, right - 7}) {
        shadow(art, {leg + 3.5, benchY + 3}, 7);
        plate(art, {leg, vesselBottom, 7, benchY + 3 - vesselBottom}, 1, palette::rubber);
    }
    for (const double wall : {left - 8, right})
        plate(art, {wall, 36, 8, vesselBottom - 36}, 2, palette::steel);
    plate(art, {left - 8, vesselBottom, right - left + 16, 9}, 3, palette::steel);
}

void GasProcess::buildChart() {
    stage::Drawing& art = scene.art;
    const Sizes sizes(scene.size);
    card(art, {cardX, 12, cardWidth, 294}, sizes.corner);
    card(art, {cardX, 350, cardWidth, 40}, sizes.corner);
    const auto [ox, oy] = origin;
    ukazovatkoX.y = oy;
    ukazovatkoY.x = ox;
    ukazovatkoX.art.fill(palette::accent).polygon({{0, 0}, {-6, -8}, {6, -8}}).endFill();
    ukazovatkoY.art.fill(palette::accent).polygon({{0, 0}, {8, -6}, {8, 6}}).endFill();
    ball(state.art, 0, 0, 4, curveColour);
}

void GasProcess::buildAxes() {
    const stage::Point start = MCstart.place() - origin, end = MCcil.place() - origin;
    const double height = stage::measure("0", numberFormat).height;
    osaX.moveTo(origin);
    osaX.art.line(thin, palette::rule);
    for (const int value : x.values) {
        const double px = x.place(value, start.x, end.x);
        const std::string text = numberText(value);
        osaX.art.moveTo(px, 0).lineTo(px, 16 - yLength);
        osaX.art.add(stage::outlines(text, numberFormat),
                     stage::at(px - stage::measure(text, numberFormat).width / 2, 16 - height / 2));
    }
    osaY.moveTo(origin);
    osaY.art.line(thin, palette::rule);
    for (const int value : y.values) {
        const double px = y.place(value, start.y, end.y);
        const std::string text = numberText(value);
        osaY.art.moveTo(0, px).lineTo(xLength - 12, px);
        osaY.art.add(stage::outlines(text, numberFormat),
                     stage::at(-7 - stage::measure(text, numberFormat).width, px - height / 2));
    }
    arrow(osaX.art, {-6, 0}, {xLength, 0}, palette::ink, 1.5);
    arrow(osaY.art, {0, 6}, {0, -yLength}, palette::ink, 1.5);
    constexpr double breakPlace = 17;  // px: before the first number
    if (std::abs(x.place(0, start.x, end.x)) > 1)
        osaX.art.add(axisBreak(), stage::at(breakPlace, 0));
    if (std::abs(y.place(0, start.y, end.y)) > 1)
        osaY.art.add(axisBreak(), stage::turnedAt({0, -breakPlace}, stage::pi / 2));
    // No curve comes below the numbers.
    osaX.art.add(stage::formula(x.quantity, 15, palette::ink),
                 stage::at(xLength - stage::formulaWidth(x.quantity, 15), 28));
    osaY.art.add(stage::formula(y.quantity, 15, palette::ink), stage::at(12, -6 - yLength));
}

stage::Point GasProcess::place(double value) const {
    return {x.place(value, MCstart.x, MCcil.x), y.place(law(value), MCstart.y, MCcil.y)};
}

void GasProcess::addMolecules(double speed) {
    for (unsigned i = 0; i < moleculeCount; ++i)
        poleObjektu.push_back(&scene.add<Molecule>("Cbod" + std::to_string(i), vessel,
                                                   gasColours[i % 2], randomSpeed(speed)));
}

void GasProcess::start(std::function<void()> nastaveni, std::function<void()> step, double speed) {
    kresleni = std::move(step);
    addMolecules(speed);
    nastaveni();
    const RunButtons buttons{scene, lowerLeft(scene)};
    ringWhile(buttons.tlacitkoG, [this] { return kreslit; });
    const auto isAtEnd = [this] { return state.place() == MCcil.place(); };
    paleWhile({&buttons.tlacitkoG}, isAtEnd);
    paleWhile({&buttons.tlacitkoY}, [this, isAtEnd] { return isAtEnd() || !canStep(); });
    buttons.tlacitkoG.onTap = [this](auto&) {
        tlacitkoKlikG();
        kreslit = true;
    };
    buttons.tlacitkoY.onTap = [this](auto&) {
        tlacitkoKlikG();
        kreslit = false;
        kresleni();
    };
    buttons.tlacitkoR.onTap = [this, nastaveni](auto&) {
        nastaveni();
        kreslit = false;
        tlacitkoKlikR();
    };
    akceKresleni.start();
}

void GasProcess::movePiston(double y) {
    MCtop.moveTo(MCtop.x, y);
    // Only the gas is tinted, not the room above the piston.
    scene.pen.clear();
    const double x = vessel.MCleft.x;
    scene.pen.fill(0xBFDDF0).rect(x, y, vessel.MCright.x - x, vessel.MCdown.y - y).endFill();
}

void GasProcess::nastavRychlost(double scale) {
    for (Molecule* molecule : poleObjektu) molecule->speed = randomSpeed(scale);
}

void GasProcess::resetCurve(const std::string& first, const std::string& second) {
    MCcara.pen.clear();
    MCcara.pen.line(2, curveColour).moveTo(MCstart.x, MCstart.y);
    rovniceText1.setText(first);
    rovniceText2.setText(second);
    pointAt(MCstart.place());
}

void GasProcess::drawTo(double value) {
    const stage::Point p = place(value);
    MCcara.pen.lineTo(p);
    pointAt(p);
}

void GasProcess::finish() {
    kreslit = false;
    pointAt(MCcil.place());
}

void GasProcess::pointAt(stage::Point p) {
    ukazovatkoX.x = p.x;
    ukazovatkoY.y = p.y;
    state.moveTo(p);
}

Heating::Heating(stage::Module& scene, GasProcess& process, const ThermometerScale& scale)
    : MCsvicka(scene.add("MCsvicka")),
      thermometer(scene, "teplomer", 30, 84, scale),
      process(process) {
    const double bulbY = thermometer.item.y + scale.bulbY;
    scene.art.line(5, palette::steel).moveTo(30, bulbY);
    scene.art.lineTo(process.vessel.MCleft.x - 8, bulbY).noLine();
    MCsvicka.moveTo(process.MCtop.x, benchY + 2);
    drawTeaLight(MCsvicka.art);
    process.tlacitkoKlikG = [this] { MCsvicka.visible = true; };
    process.tlacitkoKlikR = [this] { MCsvicka.visible = false; };
}

void Heating::finish(const std::string& first, const std::string& second) {
    process.finish();
    process.rovniceText1.setText(first);
    process.rovniceText2.setText(second);
    MCsvicka.visible = false;
}

}  // namespace kit
