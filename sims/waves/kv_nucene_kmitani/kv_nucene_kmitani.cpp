#include "sims/waves/kv_nucene_kmitani/kv_nucene_kmitani.h"

#include <algorithm>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/number_text.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_nucene_kmitani {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double prirustek = 1.0 / 12;  // s

// --- The law

constexpr double amplitudaN = 15;                  // px: of the drive
constexpr double amplitudaT = 24, tlumeni = 0.15;  // px, 1/s: of the swing that dies out

double Model::driveOffset() const { return amplitudaN * std::sin(phase()); }

// What the weight moves, less what its spring's upper end does. It lags behind the drive: by a
// quarter of a period at its own frequency, by nearly half a one far above it.
double Model::extension() const {
    const double f = frekvenceN();
    const double lag = std::atan2(2 * shownDamping * f, frekvence0 * frekvence0 - f * f);  // rad
    const double forced = gain() * amplitudaN * std::sin(phase() - lag);
    const double own = amplitudaT * std::exp(-tlumeni * cas) *
                       std::sin(2 * stage::pi * frekvence0 * cas + stage::pi / 2);
    return forced + own - driveOffset();
}

namespace {

// --- Places, px

constexpr Point startBod{180, 500};  // the graph's origin
constexpr Point rozmery{200, -300};  // its size
constexpr double pulleyY = 36, pulleyRadius = 9.5;
constexpr double cara2 = 24;      // the rope from its pulley to the spring, at rest
constexpr double pruzinaH = 210;  // the spring at rest
constexpr double wheelY = 300;    // of the wheel, and where the slider rests

constexpr stage::Colour shownColour = 0x009900;  // of the weight that is shown
constexpr struct {
    double koef;  // b
    stage::Colour barvy;
} curves[] = {{0.21, 0xFF0000},
              {0.114, 0xFF6600},
              {shownDamping, shownColour},
              {0.029, 0x0000FF},
              {0.001, 0xFF00FF}};

constexpr double rodAboveWheel = 24;  // of the slider's rod, with the slider at rest
constexpr double eyeHeight = 6;       // on top of it, for the rope

// A level slot that the wheel's pin runs in, on a rod with an eye.
void drawSlider(Drawing& art, double rodLength) {
    art.line(kit::edge, 0x5C6B7B)
        .fill(palette::steel)
        .rect(-3, -rodLength, 6, rodLength - 6)
        .endFill();
    art.line(kit::edge, 0x5C6B7B).fill(palette::steel);
    art.roundRect(-27, -9, 54, 18, 5).roundRect(-20, -4.5, 40, 9, 4.5).endFill();
    art.line(2, 0x5C6B7B).circle(0, -rodLength - eyeHeight / 2, eyeHeight / 2).noLine();
}

void drawPulley(Drawing& art) {
    art.line(kit::thin, 0x5C4A1E).fill(palette::brass).circle(0, 0, pulleyRadius).endFill();
    art.line(1.5, 0x7C5A17).moveTo(0, -7).lineTo(0, 7).moveTo(-7, 0).lineTo(7, 0).noLine();
    art.fill(palette::ink).circle(0, 0, 2).endFill();
}

// On the weight and on its curve.
void drawMarker(Drawing& art, Point middle) {
    art.line(2, palette::card).fill(shownColour).circle(middle, 6.5).endFill().noLine();
}

}  // namespace

ForcedOscillation::ForcedOscillation(const Layout& layout)
    : Module(layout.size, 2), layout(layout) {
    kit::room(*this);
    addMachine();
    addWheel();
    addGraph();
    zadani();
    addReadouts();
    if (layout.frequency.twoLines) {  // the number stands where no finger covers it
        frequency.slider.y += 54;
        frequency.stepper.y -= 44;
    }
    label(2, "s0");
    rule(2, [this] { setUp(); });
}

// --- The machine

void ForcedOscillation::addMachine() {
    Drawing& art = background.art;
    const stage::Rect& p = layout.panel;
    kit::plate(art, p, 12, 0xE9EEF3);
    art.fill(0x8A97A5);
    for (const double x : {p.x + 12, p.right() - 12})
        for (const double y : {p.y + 12, p.bottom() - 12}) art.circle(x, y, 3);
    art.endFill();
    const double restY = pulleyY + cara2 + pruzinaH + 15;  // the weight's middle
    const double aside =                                   // clear of the wheel
        std::min(0.9 * layout.weightWidth, layout.springX - layout.wheelX - layout.wheelRadius - 8);
    kit::dashed(art, {layout.springX - aside, restY}, {layout.springX + aside, restY},
                {.width = 1.25, .colour = palette::softInk}, {.fits = true});

    // The rope runs from the slider over both pulleys to the spring.
    const double topY = pulleyY - pulleyRadius;
    pulley.moveTo(layout.wheelX + pulleyRadius, pulleyY);
    MCkruh2.moveTo(layout.springX - pulleyRadius, pulleyY);
    kit::rope(art, {pulley.x, topY}, {MCkruh2.x, topY}, 1.5);
    for (Item* each : {&pulley, &MCkruh2}) {
        kit::plate(art, {each->x - 4, p.y + 4, 8, pulleyY - p.y}, 3, palette::steel);
        drawPulley(each->art);
    }
    for (Item* rope : {&wheelRope, &MCcara2})
        rope->art.fill(0x8A6A3E).rect(-0.75, 0, 1.5, 100).endFill();
    wheelRope.moveTo(layout.wheelX, pulleyY);
    MCcara2.moveTo(layout.springX, pulleyY);

    MCpruzina.x = MCzavazi.x = layout.springX;
    const double w = layout.weightWidth;
    MCzavazi.art.line(2, 0x6B7785).arc(0, 3, 3, 0, 360).noLine();
    kit::plate(MCzavazi.art, {-w / 2, 5, w, 28}, 4, palette::brass);
    drawMarker(MCzavazi.art, {0, 19});
}

// Its pin stands on top when the drive begins.
void ForcedOscillation::addWheel() {
    const double r = layout.wheelRadius;
    Drawing& art = MCkruh1.art;
    art.line(kit::edge, 0x2E4A6B).fill(0x7FA3CC).circle(0, 0, r).endFill();
    art.fill(0x9DBBDD).circle(0, 0, r - 5).endFill().noLine();
    art.fill(0x7FA3CC);
    for (int i = 0; i < 5; ++i) {
        const double a = (i + 0.5) * 2 * stage::pi / 5, distance = (r + 15) / 2 + 1;
        art.circle(distance * std::sin(a), -distance * std::cos(a), (r - 15) * 0.24);
    }
    art.endFill();
    art.fill(palette::ink).circle(0, 0, 3).endFill();
    art.fill(palette::halt).circle(0, -amplitudaN, 4).endFill();
    MCkruh1.moveTo(layout.wheelX, wheelY);
    MCzarazka.x = layout.wheelX;
    drawSlider(MCzarazka.art, r + rodAboveWheel);
    // The slider's guide.
    kit::plate(background.art, {layout.wheelX - 12, wheelY - r - 20, 24, 10}, 3, 0x8A97A5);
}

// --- The graph

void ForcedOscillation::addGraph() {
    kit::card(background.art, layout.graphCard, 12);
    graph.moveTo(layout.graphOffset);
    graph.setScale(layout.graphScale);
    // Both sides of the highest curve leave the graph at one height.
    MCkrivka.clip = stage::Rect{0, -286, rozmery.x, 286};
    MCosa.moveTo(startBod);
    MCkrivka.moveTo(startBod);
    MCosa.art.line(1, 0x000000).moveTo(0, 0).lineTo(0, rozmery.y);
    MCosa.art.moveTo(0, 0).lineTo(rozmery.x + 1, 0);
    MCosa.art.line(0.1, 0xBBBBBB).moveTo(100, 0).lineTo(100, rozmery.y).noLine();
    MCosa.art.add(stage::formula("y_m / y_0", 15, palette::ink), stage::at(-17, rozmery.y - 26));
    MCosa.art.add(stage::formula("f / f_0", 15, palette::ink),
                  stage::at(rozmery.x - stage::formulaWidth("f / f_0", 15), -42));
    drawMarker(MCukazatel.art, {0, 0});
}

void ForcedOscillation::zadani() {
    const auto addNumber = [this](const std::string& name, double value, Point place,
                                  bool isUpright) {
        Item& mark = graph.add(name);
        mark.moveTo(place);
        // The amplitude of a slow drive, 1, is a little lower than the scale's unit of 30 px.
        const double height = isUpright ? value * (30 - Model::curve(shownDamping, 0)) : 0;
        const stage::TextFormat format{
            .size = 14,
            .colour = palette::ink,
            .align = isUpright ? stage::TextFormat::right : stage::TextFormat::centre};
        auto& text = mark.add<stage::Text>("cislo", stage::text(value), format);
        text.moveTo(isUpright ? -6 : 0, isUpright ? height - 9 : -1);
        mark.art.line(1, 0x000000).moveTo(0, height);
        isUpright ? mark.art.lineTo(-4, height) : mark.art.lineTo(0, -4);
        mark.art.noLine();
    };
    for (int i = 0; i <= 4; ++i)
        addNumber("MCcisloX" + std::to_string(i), 0.5 * i, startBod + Point{50.0 * i, 0}, false);
    for (int i = 0; i <= 3; ++i)
        addNumber("MCcisloY" + std::to_string(i), 2 * (i + 1), startBod - Point{0, 60.0 * (i + 1)},
                  true);

    constexpr double highest = 320;  // px: what is higher is not drawn
    for (const auto& [b, colour] : curves) {
        Drawing& art = MCkrivka.pen;
        art.line(b == shownDamping ? 3 : 2, colour);  // that of the weight shown is the strongest
        for (double r = 0; r <= 2; r += 0.01) {
            const double y = Model::curve(b, r);
            if (r == 0 || y > highest)
                art.moveTo(100 * r, -std::min(y, highest));
            else
                art.lineTo(100 * r, -y);
        }
        art.noLine();
    }
}

void ForcedOscillation::addReadouts() {
    kit::card(background.art, layout.controls, 12);
    const auto addReadout = [this](int i, const char* name, const char* symbol, const char* unit,
                                   stage::Colour colour = palette::ink) {
        return &kit::addValue(*this, name, symbol, unit, layout.readouts[i].x, layout.readouts[i].y,
                              {.size = layout.letterSize, .colour = colour});
    };
    textF0 = addReadout(0, "textF0", "f_0", "[Hz]");
    textF0->setText(stage::text(frekvence0));
    textFN = addReadout(1, "textFN", "f", "[Hz]");
    textYM = addReadout(2, "textYM", "y_m / y_0", "", 0x008000);
}

void ForcedOscillation::nameCurves() {
    const std::string lessDamped = language["less_damping"],
                      moreDamped = language["greater_damping"];
    const auto write = [this](stage::Text& text, const std::string& words, const stage::Rect& place,
                              stage::Colour colour) {
        text.setFormat({.size = kit::Sizes(layout.size).label, .colour = colour});
        text.setText(words);
        text.moveTo(place.x, place.y);
    };
    write(mensiText, lessDamped, layout.lessDamped, 0xFF00FF);
    write(vetsiText, moreDamped, layout.moreDamped, 0xFF0000);
    leadToMostDamped(vetsiText.lines().size.height);
}

void ForcedOscillation::leadToMostDamped(double nameHeight) {
    constexpr double ratio = 0.85;  // f / f0: there the curve lies well below the others
    const Point below{layout.moreDamped.x + 30, layout.moreDamped.y + nameHeight + 2};
    MCosa.art.line(1, 0xFF0000)
        .moveTo((below - layout.graphOffset) * (1 / layout.graphScale) - startBod);
    MCosa.art.lineTo(100 * ratio, -Model::curve(curves[0].koef, ratio)).noLine();
}

// --- The run

void ForcedOscillation::setUp() {
    nameCurves();
    zmena1();
    akceKresleni.start();
}

void ForcedOscillation::zmena1() {
    frequency.stepper.setShownText(kit::desetiny2(frequency.value()));
    nastaveni();
}

void ForcedOscillation::nastaveni() {
    model = {.r = frequency.value()};
    const double height = Model::curve(shownDamping, model.r);
    textFN->setText(kit::desetiny2(model.frekvenceN()));
    textYM->setText(kit::desetiny2(model.gain()));
    MCukazatel.moveTo(startBod.x + 100 * model.r, startBod.y - height);
    // From the marker to both axes, where its values are read.
    const stage::LineStyle guide{.width = 1.25, .colour = shownColour};
    readingLines.pen.clear();
    kit::dashed(readingLines.pen, MCukazatel.place(), {MCukazatel.x, startBod.y}, guide, {4, 4});
    kit::dashed(readingLines.pen, MCukazatel.place(), {startBod.x, MCukazatel.y}, guide, {4, 4});
    showMachine();
}

void ForcedOscillation::kresleni() {
    model.cas += prirustek;
    showMachine();
}

void ForcedOscillation::showMachine() {
    const double lift = model.driveOffset();
    const double turn = 360 * model.frekvenceN() * model.cas;  // degrees
    MCkruh1.rotation = turn;
    MCzarazka.y = wheelY - lift;
    wheelRope.setHeight(MCzarazka.y - layout.wheelRadius - rodAboveWheel - eyeHeight - pulleyY);

    // What the slider gives, the spring's side takes; the pulleys turn with the rope.
    MCcara2.setHeight(cara2 + lift);
    MCpruzina.y = pulleyY + cara2 + lift;
    MCpruzina.setHeight(std::max(pruzinaH + model.extension(), 5.0));
    MCzavazi.y = MCpruzina.y + MCpruzina.height() - 4;
    const double theta = std::fmod(turn, 360);
    MCkruh2.rotation = theta < 180 ? -theta : theta - 360;
    pulley.rotation = MCkruh2.rotation;
}

const stage::Registration here = stage::simulation<ForcedOscillation>("kv_nucene_kmitani");

}  // namespace kv_nucene_kmitani
