// How strong the Earth's field of gravity is, from its middle to far above it. Inside, in a body of
// one density, g grows with r; outside it falls with 1 / r^2.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/language_route.h"
#include "common/number_text.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "sims/gravitation/common/far_globe.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace gp_intenzita {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr double polomer = 6371000;              // m: the Earth's radius R
constexpr double kapa = 6.67e-11;                // m^3 / (kg s^2): the gravitational constant
constexpr double Mz = 5.98e24;                   // kg: the Earth's mass
constexpr Point C{134, 206};                     // the Earth's middle
constexpr double sceneRadius = 122;              // px: R on the scene
constexpr double pomer = polomer / sceneRadius;  // m in a px
constexpr double scaleOfG = 15;                  // px of 1 m/s^2
constexpr int axisLength = 488;                  // px: four radii
constexpr double farthest = 4 * polomer / 1000;  // km
constexpr stage::Colour insideColour = 0x0000FF, outsideColour = 0xFF0000;
constexpr double insideTilt = 280;  // degrees: the pencil's, inside the Earth

// g in m/s^2 at a distance from the middle in m.
double intenzita(double r) {
    return r < polomer ? r * kapa * Mz / std::pow(polomer, 3) : kapa * Mz / (r * r);
}

// A pencil, its tip at (0, 0): red outside the Earth, blue inside.
void drawPencil(Drawing& art, int frame) {
    const stage::Colour colour = frame == 1 ? outsideColour : insideColour;
    art.line(kit::thin, 0x5B4630);
    art.fill(0xF0D2A4).polygon({{0, 0}, {-4.5, -12}, {4.5, -12}}).endFill();
    art.fill(stage::mix(colour, 0xFFFFFF, 0.15)).rect(-4.5, -58, 9, 46).endFill().noLine();
    art.fill(colour).polygon({{0, 0}, {-1.6, -4}, {1.6, -4}}).endFill();
    art.fill(0xFFFFFF, 0.4).rect(-2.6, -58, 2, 46).endFill();
}

// The number is bold, its unit is not.
void showKm(stage::Text& readout, double km) {
    const std::string number = kit::tisice(km);
    readout.setText(number + " km");
    stage::TextFormat unit = readout.format();
    unit.bold = false;
    readout.setFormat(unit, int(number.size()), int(readout.text().size()));
}

class FieldStrength : public stage::Module {
public:
    FieldStrength();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void drawEarth();
    void drawAxes();
    void drawGraph();
    void addControls();
    void zmena(unsigned r);  // shows g at this r, in km
    void nastaveni();        // back to the surface
    void setNumberColour(stage::Colour);

    kit::LanguageRoute language{*this, {"earth"}, "s0"};
    // MCzeme is the Earth, MCosaX the axes, MCukazatel the pointer below the axis of r.
    Item &MCzeme = add("MCzeme"), &MCosaX = add("MCosaX"), &grafFunkce = add("grafFunkce"),
         &MCukazatel = add("MCukazatel");
    stage::Film& MCpero = add<stage::Film>("MCpero", 2, drawPencil, false);
    Item& cards = add("cards");
    stage::Text &textr = kit::addValue(*this, "textr", "r", "", 450, 18, {.symbolWidth = 28}),
                &texth = kit::addValue(*this, "texth", "h", "", 450, 45, {.symbolWidth = 28}),
                &textK0 =
                    kit::addValue(*this, "textK0", "g", "[m/s^2]", 450, 72, {.symbolWidth = 28});
    stage::Button& MCtlacitko = add<stage::Button>("MCtlacitko", "", 110.0, sizes.button);
    kit::Pair distance{*this,
                       "1",
                       {0, farthest, polomer / 1000},
                       {.x = 26, .y = 369, .width = 466, .symbol = "r", .unit = "[km]"},
                       [] {}};
    stage::Slider& MCscroll1 = distance.slider;
    stage::Stepper& MCciselnik1 = distance.stepper;
};

FieldStrength::FieldStrength() : Module(sceneSize, 2) {
    kit::paper(*this);
    kit::card(cards.art, {438, 11, 188, 92}, sizes.corner);
    kit::card(cards.art, {13, 345, 614, 48}, sizes.corner);
    drawEarth();
    drawAxes();
    drawGraph();
    addControls();
    nastaveni();
    MCciselnik1.setStep(100);

    label(2, "s0");
    rule(2, [this] { MCtlacitko.setLabel(language["earth"]); });
}

// The globe, a quarter cut out of it: there g grows from the middle to the surface.
void FieldStrength::drawEarth() {
    constexpr double R = sceneRadius;
    MCzeme.moveTo(C.x - R, C.y - R);
    Item& globe = kit::addGlobe(MCzeme, "globe", R);
    globe.moveTo(R, R);
    kit::drawFarGlobe(globe, {.radius = R, .otocenoX = 70, .otocenoZ = 70});

    Drawing& cut = globe.add("cut").art;
    const auto quarter = [&cut] {
        cut.moveTo(0, 0).lineTo(0, -R).arc(0, 0, R, -90, 0).lineTo(0, 0).endFill();
    };
    cut.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFF0C4}, {0.5, 0xF8C68A}, {0.97, 0xDB9A6C}, {1, 0x8E5B3E}},
                        .box = {-R, -R, 2 * R, 2 * R}});
    quarter();
    // What is left of the globe stands out before the cut and throws its shadow on it.
    cut.fill(
        stage::Gradient{.stops = {{0, 0x4A2A18, 0.45}, {1, 0x4A2A18, 0}}, .box = {0, -R, 16, R}});
    quarter();
}

void FieldStrength::drawAxes() {
    constexpr double size = 15;
    Drawing& art = MCosaX.art;
    MCosaX.moveTo(C);
    constexpr double end = axisLength + 12;
    kit::arrow(art, {0, 0}, {end, 0}, palette::ink, 1.5);
    art.add(stage::formula("r", 16, palette::ink), stage::at(end - 10, -34));
    for (int i = 1; i <= 4; ++i) {
        const std::string caption = i == 1 ? "R" : std::to_string(i) + " R";
        const double x = i * sceneRadius, width = stage::formulaWidth(caption, size);
        art.line(1.5, palette::ink).polyline({{x, -4}, {x, 4}}).noLine();
        const double offset = i == 1 ? 5 : -width / 2;  // the first one beside the Earth's rim
        art.add(stage::formula(caption, size, palette::ink), stage::at(x + offset, 16));
    }
    const double highest = scaleOfG * intenzita(polomer);
    kit::axis(art, {0, 0}, {0, -highest - 24}, "g", 16, palette::ink, 1.5);
    kit::dashed(art, {0, -highest}, {sceneRadius, -highest}, {.width = 1, .colour = palette::ink},
                {.dash = 4, .gap = 4});
    art.add(stage::formula("9.8", size, palette::ink), stage::at(-28, -highest - 10));
}

void FieldStrength::drawGraph() {
    grafFunkce.moveTo(C);
    for (int i = 0; i <= axisLength; ++i) {
        grafFunkce.pen.line(3, i < sceneRadius ? insideColour : outsideColour);
        grafFunkce.pen.lineTo(i, -scaleOfG * intenzita(i * pomer));
    }
    MCukazatel.art.fill(palette::accent).polygon({{0, 3}, {-7, 15}, {7, 15}}).endFill();
}

// The stepper's arrows move r by 100 km, but the first time after the slider or the button by 1 km.
void FieldStrength::addControls() {
    MCciselnik1.snaps = false;
    MCscroll1.onChange = [this](double v) {
        MCciselnik1.setStep(1);
        MCciselnik1.setValue(stage::rounded(v));
        zmena(unsigned(MCciselnik1.value()));
    };
    MCciselnik1.onChange = [this](double v) {
        const double km = stage::rounded(v);  // a typed one may have a fraction
        MCciselnik1.setValue(km);
        MCscroll1.setValue(km);
        MCciselnik1.setStep(100);
        zmena(unsigned(km));
    };
    MCtlacitko.moveTo(508, 369 - sizes.button / 2);
    MCtlacitko.onTap = [this](auto&) { nastaveni(); };
}

void FieldStrength::setNumberColour(stage::Colour colour) {
    MCciselnik1.setFormat({.size = 18, .colour = colour, .align = stage::TextFormat::right});
}

void FieldStrength::zmena(unsigned r) {
    const double metres = 1000.0 * r, g = intenzita(metres);
    const bool isInside = metres < polomer;
    MCpero.goTo(isInside ? 2 : 1);
    // Outside it leans the more to the left the farther out it is.
    MCpero.rotation = isInside ? insideTilt : 36 - 0.192 * metres / pomer;
    MCpero.moveTo(C + Point{metres / pomer, -scaleOfG * g});
    MCukazatel.moveTo(MCpero.x, C.y);
    setNumberColour(isInside ? insideColour : outsideColour);
    showKm(textr, r);
    showKm(texth, isInside ? 0 : r - polomer / 1000);
    textK0.setText(kit::desetinyG(g));
}

// At the surface g is 9.83 by the schoolbooks; `zmena` would say 9.82.
void FieldStrength::nastaveni() {
    MCciselnik1.setStep(1);
    MCscroll1.setValue(polomer / 1000);
    MCciselnik1.setValue(polomer / 1000);
    MCpero.moveTo(C + Point{sceneRadius, -scaleOfG * intenzita(polomer)});
    MCpero.rotation = insideTilt;
    MCukazatel.moveTo(MCpero.x, C.y);
    setNumberColour(insideColour);
    showKm(textr, polomer / 1000);
    showKm(texth, 0);
    textK0.setText("9.83");
}

}  // namespace

const stage::Registration here = stage::simulation<FieldStrength>("gp_intenzita");

}  // namespace gp_intenzita
