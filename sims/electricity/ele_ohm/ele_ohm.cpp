// Ohm's law, I = U / R: on a circuit, in a formula, and as a graph with a line for every resistance
// tried.
#include <algorithm>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/number_text.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/electricity/common/instrument.h"
#include "sims/electricity/common/resistance.h"
#include "sims/electricity/common/voltage_letters.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_ohm {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

// The quantities' colours, wherever they stand.
constexpr stage::Colour voltageColour = 0xD64541, resistanceColour = 0x2E9E5B,
                        currentColour = 0x2367C9;
constexpr double sirka = 195, vyska = 195, maxU = 100;  // the graph: px wide, px high, V
struct Range {
    const char* text;
    double maxI;  // A
    double top;   // the same in the axis' unit
    int unit;     // 1: A, 2: mA, 3: μA
};
constexpr Range rozsahy[] = {{"0.1 μA", 1e-7, 0.1, 3}, {"1 μA", 1e-6, 1, 3}, {"10 μA", 1e-5, 10, 3},
                             {"0.1 mA", 1e-4, 0.1, 2}, {"1 mA", 1e-3, 1, 2}, {"10 mA", 1e-2, 10, 2},
                             {"0.1 A", 0.1, 0.1, 1},   {"1 A", 1, 1, 1},     {"10 A", 10, 10, 1}};

// The source's knob. Its grooves move on from picture to picture.
void drawKnob(stage::Drawing& art, int frame) {
    constexpr int grooves = 16;
    constexpr double r = 16;  // px
    kit::ball(art, 0, 0, r, 0xC9D2DA);
    art.line(1, 0x6D7985).rays({}, 0.82 * r, r, grooves, 180.0 * frame / grooves).noLine();
}

class Ohm : public stage::Module {
public:
    Ohm();

private:
    void drawCircuit();
    void buildGraph();
    void addControls();
    stage::Text& addValue(const char* name, double x, double y, stage::Colour,
                          stage::TextFormat::Align = stage::TextFormat::centre);
    void setVoltage();
    void vypocitejProud(bool addsLine);  // the current, wherever it is seen
    void nastavitGraf();                 // to the chosen range
    Point lineEnd(double R) const;
    stage::Colour lineColour(Point end) const;

    double maxI() const { return rozsahy[zvolenyA].maxI; }

    int zvolenyA = 6;                 // the chosen range
    std::vector<double> odpory{500};  // ohms: those with a line on the graph
    kit::VoltageLetters voltageLetters;

    // From bottom to top: the leads (those to the ammeter's two sockets by themselves), the things.
    Item &leads = add("leads"), &MCvodic10 = add("MCvodic10"), &MCvodic1 = add("MCvodic1");
    // The source.
    kit::Instrument MCzdroj{*this,
                            "MCzdroj",
                            {10, 10},
                            {.material = 0x55616E,
                             .display = "MCnapeti",
                             .digits = 3,
                             .units = {"V"},
                             .sockets = {{"−", kit::toMinus}, {"+", kit::toPlus}},
                             .room = 36,
                             .letters = palette::card}};
    Item& MCvolume = MCzdroj.item.add("MCvolume");
    // The knob.
    Film& MCovladani = MCvolume.add<Film>("MCovladani", 2, drawKnob, false);
    Item& MCpuntik = MCvolume.add("MCpuntik");  // the dot on the knob
    kit::ResistorWithDisplay MCrezistor{*this, "MCrezistor", 114, 18};
    kit::Ammeter MCmerak{*this, "MCmerak", {260, 10}, kit::Ammeter::withStrong};
    Item& formula = add("MCvzorec");
    Film& MCvzorecU = voltageLetters.add(formula, "MCvzorecU", "U", 18, voltageColour);
    stage::Text &vzorecU = addValue("vzorecU", 100, 212, voltageColour),
                &vzorecR = addValue("vzorecR", 100, 236, resistanceColour),
                &vzorecI = addValue("vzorecI", 232, 224, currentColour, stage::TextFormat::left);

    Item& MCgraf = add("MCgraf");
    // MCpaprsek: a line for every resistance; MCpaprsek2: dashes from the axes to the point;
    // MCstopa: the point; MCbarva: its colour.
    Item &MCpaprsek = MCgraf.add("MCpaprsek"), &MCpaprsek2 = MCgraf.add("MCpaprsek2"),
         &MCstopa = MCgraf.add("MCstopa"), &MCbarva = MCstopa.add("MCbarva");
    Film &MCgrafU = voltageLetters.add(MCgraf, "MCgrafU", "U [(V)]", 13, voltageColour),
         &MCgrafA = MCgraf.add<Film>(
             "MCgrafA", 3,
             [](stage::Drawing&d, int f) {
                 constexpr const char* axes[] = {"I [(A)]", "I [(mA)]", "I [(μA)]"};
                 const stage::Drawing axis = stage::formula(axes[f - 1], 10, currentColour);
                 d.add(axis, stage::at(-axis.bounds().right(), 0));
             },
             false);
    stage::Text* proudText[10];  // the numbers on the axis of I

    // BmeneA: to the next smaller range; BviceA: to the next larger one; BzvolenyA: the chosen one.
    stage::Button &BmeneA = add<stage::Button>("BmeneA", "", 74.0, 34.0),
                  &BviceA = add<stage::Button>("BviceA", "", 74.0, 34.0);
    stage::Text& BzvolenyA = add<stage::Text>(
        "BzvolenyA", "",
        stage::TextFormat{
            .size = 17, .colour = 0x0000FF, .bold = true, .align = stage::TextFormat::centre},
        70.0, 24.0);
    stage::Button& tlacitkoKos =
        kit::addRoundButton(*this, "tlacitkoKos", palette::softInk, kit::binSign, 442, 348, 38);

    stage::Slider& MCscrollNapeti = add<stage::Slider>("MCscrollNapeti", 121.0);
    stage::Stepper& MCciselnikNapeti = add<stage::Stepper>("MCciselnikNapeti", 100.0, 34.0);
    kit::ResistanceControls resistance{*this, 56, 368, 1, [this] {
                                           MCrezistor.ukaz(resistance);
                                           vzorecR.setText(resistance.text());
                                           vypocitejProud(false);
                                       }};
};

Ohm::Ohm() : Module({640, 400}) {
    drawCircuit();
    buildGraph();
    kit::card(formula.art, {8, 210, 364, 50});
    // I = U / R = the values = the current.
    formula.art.add(stage::formula("I =", 20, currentColour), stage::at(20, 223))
        .add(stage::formula("R", 18, resistanceColour), stage::at(58, 235));
    formula.art.line(1.5, palette::ink)
        .moveTo(52, 235.5)
        .lineTo(78, 235.5)
        .moveTo(104, 235.5)
        .lineTo(200, 235.5)
        .noLine();
    for (double x : {85.0, 210.0})
        formula.art.add(stage::outlines("=", {.size = 18, .colour = palette::ink}),
                        stage::at(x, 224));
    MCvzorecU.moveTo(58, 211);
    addControls();
    MCrezistor.ukaz(resistance);
    vzorecR.setText(resistance.text());
    nastavitGraf();
    setVoltage();
}

void Ohm::addControls() {
    kit::card(art, {8, 268, 364, 124});
    kit::card(art, {378, 262, 242, 130});
    art.add(stage::formula("R", 20, resistanceColour), stage::at(18, 355));
    art.add(stage::formula("[V]", 18, palette::ink), stage::at(308, 296));
    art.add(stage::formula("I_[max]", 13, palette::softInk), stage::at(487, 270));
    voltageLetters.add(*this, "controlsU", "U", 20, voltageColour).moveTo(18, 295);
    MCscrollNapeti.moveTo(56, 308);
    MCciselnikNapeti.moveTo(200, 291);
    for (Item* item : std::initializer_list<Item*>{&MCscrollNapeti, &MCciselnikNapeti})
        raise(*item);
    MCciselnikNapeti.setFormat({.size = 18});
    MCscrollNapeti.setRange(0, maxU, 30);
    MCciselnikNapeti.setRange(0, maxU, 0.1, 30);
    MCscrollNapeti.onChange = [this](double v) {
        MCovladani.goTo(3 - MCovladani.frame());
        MCciselnikNapeti.setValue(v);
        setVoltage();
    };
    MCciselnikNapeti.onChange = [this](double v) {
        MCscrollNapeti.setValue(v);
        setVoltage();
    };
    voltageLetters.addButton(*this, "bZmena", 390, 348, 38);
    kit::addLogoButton(*this, 568, 348, 38);

    const auto changeRange = [this](int step) {
        return [this, step](auto&) {
            zvolenyA += step;
            nastavitGraf();
        };
    };
    BmeneA.onTap = changeRange(-1);
    BviceA.onTap = changeRange(1);
    tlacitkoKos.onTap = [this](auto&) {
        odpory.clear();
        MCpaprsek.pen.clear();
        tlacitkoKos.visible = false;
    };
}

stage::Text& Ohm::addValue(const char* name, double x, double y, stage::Colour colour,
                           stage::TextFormat::Align align) {
    auto& text = formula.add<stage::Text>(
        name, "", stage::TextFormat{.size = 18, .colour = colour, .bold = true, .align = align},
        104.0, 24.0);
    text.moveTo(x, y);
    return text;
}

void Ohm::drawCircuit() {
    kit::room(*this);
    MCvolume.moveTo(MCzdroj.width / 2, 62);
    MCpuntik.art.fill(palette::halt).circle(0, 0, 2.8).endFill();

    // Source, resistor, one of the ammeter's two sockets, and back.
    const double beforeResistorX = 107, behindResistorX = 252, lowerY = 188, lowestY = 200;  // px
    kit::Lead(MCzdroj.terminal(1), {160, beforeResistorX}, MCrezistor.left())
        .draw(leads.art, kit::toPlus);
    kit::Lead(MCmerak.minus(), {lowestY}, MCzdroj.terminal(0)).draw(leads.art, kit::toMinus);
    for (const auto& [lead, socket] : {std::pair{&MCvodic10, 0}, std::pair{&MCvodic1, 1}}) {
        kit::Lead(MCrezistor.right(), {behindResistorX, lowerY}, MCmerak.terminal(socket))
            .draw(lead->art, kit::toPlus);
    }
}

void Ohm::buildGraph() {
    kit::card(art, {378, 6, 242, 250});
    MCgraf.moveTo(414, 224);
    kit::arrow(MCgraf.art, {0, 4}, {0, -vyska - 14}, palette::ink, 1.5);
    kit::arrow(MCgraf.art, {-4, 0}, {sirka + 8, 0}, palette::ink, 1.5);
    MCgraf.art.line(0.75, palette::rule);
    for (int i = 1; i <= 10; ++i) {
        const double d = i * sirka / 10;
        MCgraf.art.moveTo(0, -d).lineTo(sirka, -d).moveTo(d, 0).lineTo(d, -vyska);
        proudText[i - 1] = &MCgraf.add<stage::Text>(
            "proudText" + std::to_string(i), "",
            stage::TextFormat{
                .size = 11, .colour = palette::softInk, .align = stage::TextFormat::right});
        proudText[i - 1]->moveTo(-4, -d - 7);
        const std::string volts = std::to_string(10 * i);
        if (i % 2 == 0)
            MCgraf.art.add(stage::outlines(volts, {.size = 11, .colour = palette::softInk}),
                           stage::at(d - (i < 10 ? 6 : 13), 4.5));
    }
    MCgraf.art.noLine();
    MCgrafA.moveTo(-8, -vyska - 21);  // clear of the ring at the axis' tip
    MCgrafU.moveTo(sirka - 28, 15);
    kit::ball(MCbarva.art, 0, 0, 5, 0xFFFFFF);
    MCstopa.art.line(2, palette::ink).circle(0, 0, 5.5).noLine();
    BmeneA.moveTo(388, 276);
    BzvolenyA.moveTo(464, 288);
    BviceA.moveTo(536, 276);
    for (stage::Button* b : {&BmeneA, &BviceA}) {
        b->setFormat({.size = 15});
        raise(*b);
    }
    raise(BzvolenyA);
}

void Ohm::setVoltage() {
    const double U = stage::rounded(MCciselnikNapeti.value(), 1);
    MCpuntik.moveTo(stage::polar(9, 2 * stage::pi * U / 99.9));  // 99.9 V: once round
    const std::string volts = U < maxU ? kit::fixed(1, U) : stage::text(maxU);
    MCzdroj.display.ukaz(U < 10 ? " " + volts : volts);
    vzorecU.setText(volts + " V");
    vypocitejProud(true);
}

// The end of a resistance's line: on the graph's right edge or on its upper one.
Point Ohm::lineEnd(double R) const {
    const double k = -(maxU / R) / maxI();
    return k > -1 ? Point{sirka, sirka * k} : Point{-vyska / k, -vyska};
}

// The steeper the line, the farther round the circle of hues: from red to 320 degrees.
stage::Colour Ohm::lineColour(Point end) const {
    return kit::HSB2RGB(
        std::floor(stage::rounded(stage::degrees(std::atan2(-end.y, end.x))) * 320 / 90), 100, 100);
}

void Ohm::vypocitejProud(bool addsLine) {
    const double U = MCciselnikNapeti.value(), R = resistance.ODPOR(), I = U / R;
    vzorecI.setText(MCmerak.show(I));
    MCvodic10.visible = MCmerak.isStrong();
    MCvodic1.visible = !MCmerak.isStrong();
    // The point; where it lies above the graph, a ring stands for it behind the end of its line.
    const Point P{U * sirka / maxU, -I * vyska / maxI()}, end = lineEnd(R);
    const bool isInside = stage::withoutDust(P.y) >= -vyska;
    MCstopa.moveTo(isInside ? P : end * ((vyska + 10) / vyska));
    MCbarva.visible = isInside;
    MCbarva.colour = stage::ColourChange::tint(lineColour(end));
    MCpaprsek2.pen.clear();
    MCpaprsek2.pen.line(1, palette::ink);
    for (double y = 2.5; isInside && y >= P.y; y -= 10)
        MCpaprsek2.pen.moveTo(P.x, y).lineTo(P.x, y - 5);
    for (double x = -2.5; isInside && x <= P.x; x += 10)
        MCpaprsek2.pen.moveTo(x, P.y).lineTo(x + 5, P.y);
    if (!addsLine || std::find(odpory.begin(), odpory.end(), R) != odpory.end()) return;
    odpory.push_back(R);
    tlacitkoKos.visible = true;
    MCpaprsek.pen.line(2, lineColour(end)).moveTo(0, 0).lineTo(end);
}

void Ohm::nastavitGraf() {
    const Range& r = rozsahy[zvolenyA];
    constexpr int last = int(std::size(rozsahy)) - 1;
    BmeneA.visible = zvolenyA > 0;
    BviceA.visible = zvolenyA < last;
    if (BmeneA.visible) BmeneA.setLabel(rozsahy[zvolenyA - 1].text);
    if (BviceA.visible) BviceA.setLabel(rozsahy[zvolenyA + 1].text);
    BzvolenyA.setText(r.text);
    for (int i = 1; i < 10; ++i)
        proudText[i - 1]->setText(stage::text(stage::rounded(i * r.top / 10, 2)));
    proudText[9]->setText(r.top < 1 ? "0.10" : r.top == 1 ? "1.0" : "10");
    MCgrafA.goTo(r.unit);
    MCpaprsek.pen.clear();
    for (double R : odpory)
        MCpaprsek.pen.line(2, lineColour(lineEnd(R))).moveTo(0, 0).lineTo(lineEnd(R));
    vypocitejProud(false);
}

}  // namespace

const stage::Registration here = stage::simulation<Ohm>("ele_ohm");

}  // namespace ele_ohm
