// A Graetz bridge: its four diodes turn both halves of an alternating current the same way.
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/toggles.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/time.h"

namespace pol_graetz {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{400, 250};
constexpr double amplitude = 8, perioda = 20;  // px: the wave's, and its length
constexpr double gratz = 27, gratz2 = 79;      // px: an arm before its diode, and all of it
constexpr double step = 0.25;                  // px, from point to point
constexpr stage::Colour alternating = 0xBBBBBB, red = 0xFF0000, blue = 0x0000FF;
// The bridge's corners that the input leads to.
constexpr Point upper{200, 62}, lower{200, 62 + 112};
constexpr Point outputStart{264, 118};  // where the output's trace begins
constexpr double outputStep = 0.5;      // px, from point to point
constexpr Point lamp{316, 118};
// px: where the way back runs down, and level. It is so long that each half of the wave comes to
// minus as the next one of its colour leaves plus.
constexpr double returnX = 386.5, returnY = 226;
constexpr double bow = 10;  // px: half of the way back's bow over the input's wire
// px: how far the input's wires run level and upright. Upright they carry two whole waves; level
// they are so long that each half of the wave leaves the plus corner in the colour it came in.
constexpr double inputWidth = 154.4, inputHeight = 2 * perioda;

class Graetz : public stage::Module {
public:
    Graetz();

private:
    void drawCircuit();
    void layOutput(const kit::Lead& fromPlus, Point minus);
    Item& addLayer(const char* name, Point place, double turn);
    void kresleni();  // a frame
    // How high the wave is after s px.
    double w(double s) const { return amplitude * std::sin(posun - 2 * stage::pi * s / perioda); }
    Point onInput(double s, double up) const;
    // One input with its two arms; up is -1 on the upper one. The lower one swings against it.
    void drawInput(double up, Item& upright, Item& level, Item& leftArm, Item& rightArm,
                   Item& leftHalf, Item& rightHalf);

    // A place on the output's wire, and the way outward from there: 1 px, shorter near the bow.
    struct Place {
        Point onWire, outward;
    };
    std::vector<Place> output;  // from plus through the lamp to minus

    bool kreslit = true;  // it runs
    double posun = 0;     // rad: the wave's phase

    // The input's upper and lower wire, and the output.
    Item &MCvstup1 = add("MCvstup1"), &MCvstup11 = add("MCvstup11"), &MCvystup = add("MCvystup");
    // The upper input's waves. On its wire: upright, level.
    Item &MCstridavy1 = addLayer("MCstridavy1", upper + Point{-inputWidth, inputHeight}, 0),
         &MCstridavy2 = addLayer("MCstridavy2", upper + Point{-inputWidth, 0}, 0);
    // In the left arm, in the right one.
    Item &MCstridavy3 = addLayer("MCstridavy3", upper + Point{0, -1}, -45),
         &MCstridavy4 = addLayer("MCstridavy4", upper + Point{0, 1}, 225);
    // Behind the left arm's diode, behind the right one's.
    Item &MCstridavy5 = addLayer("MCstridavy5", upper + Point{0, -1}, -45),
         &MCstridavy6 = addLayer("MCstridavy6", upper + Point{0, 1}, 225);
    // The lower one's, in the same order.
    Item &MCstridavy11 = addLayer("MCstridavy11", lower + Point{-inputWidth, -inputHeight}, 0),
         &MCstridavy22 = addLayer("MCstridavy22", lower + Point{-inputWidth, 0}, 0);
    Item &MCstridavy33 = addLayer("MCstridavy33", lower + Point{0, -1}, 45),
         &MCstridavy44 = addLayer("MCstridavy44", lower + Point{0, -1}, 135);
    Item &MCstridavy55 = addLayer("MCstridavy55", lower + Point{0, -1}, 45),
         &MCstridavy66 = addLayer("MCstridavy66", lower + Point{0, -1}, 135);
    // The output's waves.
    Item &MCpuls1 = addLayer("MCpuls1", outputStart, 0),
         &MCpuls2 = addLayer("MCpuls2", outputStart, 0);
    stage::Film& tlacitko = kit::addPauseToggle(*this, "tlacitko", 8, 214, 28);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Graetz::Graetz() : Module(sceneSize) {
    drawCircuit();
    // Light over the pure red and blue, which the dark would swallow.
    for (Item* halfWave :
         {&MCstridavy5, &MCstridavy55, &MCstridavy6, &MCstridavy66, &MCpuls1, &MCpuls2}) {
        halfWave->colour = stage::ColourChange::brightness(0.42);
    }
    tlacitko.onTap = [this](auto&) {
        kreslit = !kreslit;
        tlacitko.goTo(kreslit ? 1 : 2);
    };
    akceKresleni.start();
}

// A diode seen along its arm: current passes from -x to x.
void drawDiode(Drawing& art) {
    art.line(1, palette::card).fill(palette::step).polygon({{-6, -6}, {5, 0}, {-6, 6}}).endFill();
    art.line({.width = 2, .colour = palette::card, .cap = stage::Cap::flat});
    art.moveTo(5, -6).lineTo(5, 6).noLine();
}

// The source: a sine wave in a ring.
void drawSource(Drawing& art, Point p) {
    art.line(2, palette::card).fill(0x1E2833).circle(p, 18).endFill();
    art.moveTo(p.x - 10, p.y).cubicTo(p.x - 4, p.y - 14, p.x + 4, p.y + 14, p.x + 10, p.y).noLine();
}

// A terminal of the bridge, on which its waves meet: 0 for the input, 1 for plus, -1 for minus.
void drawTerminal(Drawing& art, Point p, int pole) {
    constexpr double r = 9.5, d = 4.5;  // px
    constexpr stage::LineStyle line{.width = 1.5, .colour = palette::card};
    art.line(line).fill(0x1E2833).circle(p, r).endFill();
    if (pole != 0) return kit::sign(art, p, d, pole > 0, line);
    art.moveTo(p.x - d, p.y).cubicTo(p.x - 2, p.y - 6, p.x + 2, p.y + 6, p.x + d, p.y).noLine();
}

void drawLamp(Drawing& art, Point p) {
    const stage::Gradient glow{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xFFD75A, 1}, {0.45, 0xFFD060, 0.6}, {1, 0xFFC040, 0}},
                               .box = {p.x - 34, p.y - 34, 68, 68}};
    art.fill(glow).circle(p, 34).endFill();
    art.line(2, palette::card).fill(0xFFE28A).circle(p, 16).endFill();
    constexpr double r = 10.6;
    art.line(2, 0x6B4E10).moveTo(p.x - r, p.y - r).lineTo(p.x + r, p.y + r);
    art.moveTo(p.x + r, p.y - r).lineTo(p.x - r, p.y + r).noLine();
}

// px that the bow bends aside, this far below the wire that it crosses.
double besideWire(double y) {
    const double share = y / bow;
    return std::abs(y) < bow ? 9 * std::pow(std::cos(stage::pi / 2 * share * share), 2) : 0;
}

void Graetz::drawCircuit() {
    kit::darkRoom(*this);
    constexpr stage::Colour wireColour = 0x5C6B7B;  // dim: the waves run on it
    constexpr double thickness = 2.5;               // px
    const double x0 = upper.x - inputWidth, middleY = (upper.y + lower.y) / 2,
                 half = gratz2 / std::sqrt(2);
    const Point L{upper.x - half, middleY}, R{upper.x + half, middleY}, source{x0, middleY};

    // From the source to the bridge.
    const Point up{0, -1}, down{0, 1}, left{-1, 0}, right{1, 0};
    kit::Lead({source, up}, {upper, left}).draw(MCvstup1.art, wireColour, thickness);
    kit::Lead({source, down}, {lower, left}).draw(MCvstup11.art, wireColour, thickness);
    // Through the lamp, behind which the wave is as high as before it, and back over the input's
    // lower wire.
    MCvystup.moveTo(outputStart);
    const kit::Lead fromPlus({R, right}, {returnX, returnY}, {{L.x, lower.y + bow}, down});
    fromPlus.draw(art, wireColour, thickness);
    layOutput(fromPlus, L);
    // The bridge and the bow, with the light that leads have.
    for (const bool isLight : {false, true}) {
        if (isLight)
            art.line(0.35 * thickness, stage::mix(wireColour, 0xFFFFFF, 0.22));
        else
            art.line(thickness, wireColour);
        art.polygon({upper, R, lower, L}).moveTo(L.x, lower.y + bow);
        for (double y = bow; y >= -bow; y -= 0.5) art.lineTo(L.x + besideWire(y), lower.y + y);
        art.lineTo(L).noLine();
    }

    Item& parts = add("parts");
    drawSource(parts.art, source);
    drawLamp(parts.art, lamp);
    for (const Point p : {upper, lower}) drawTerminal(parts.art, p, 0);
    drawTerminal(parts.art, L, -1);
    drawTerminal(parts.art, R, 1);
    // A diode stands where only half of the wave goes on. All let current pass to the right.
    Drawing diode;
    drawDiode(diode);
    for (const Point corner : {upper, lower}) {
        for (const Point end : {L, R}) {
            const Point outward = (end - corner) * (1 / gratz2),
                        place = corner + outward * (gratz + 7);
            const Point along = end == R ? outward : outward * -1;
            parts.art.add(diode, {along.x, along.y, -along.y, along.x, place.x, place.y});
        }
    }
}

// How much of its height the wave keeps this many px from where it would fold: 0 there, 1 from some
// 30 px on.
double unfolded(double px) { return 1 - std::exp(-px * px / 150); }

void Graetz::layOutput(const kit::Lead& fromPlus, Point minus) {
    std::vector<Point> way;
    for (double s = 0; s < fromPlus.length(); s += outputStep) way.push_back(fromPlus.at(s));
    for (double y = bow; lower.y + y > minus.y; y -= outputStep)
        way.push_back({minus.x + besideWire(y), lower.y + y});

    // On the outer side no bend folds the wave; in the bow it is flat.
    const int hidden = int((outputStart.x - way[0].x) / outputStep);  // by the terminals
    // Points before and behind that give the wire's direction: fewer than are hidden.
    constexpr int around = 4;
    for (int i = hidden; i < int(way.size()) - hidden; ++i) {
        const Point along = way[i + around] - way[i - around];
        const double toBow = i * outputStep - fromPlus.length() - bow;
        output.push_back(
            {way[i] - outputStart,
             Point{along.y, -along.x} * (unfolded(toBow) / stage::distance({}, along))});
    }
}

Item& Graetz::addLayer(const char* name, Point place, double turn) {
    Item& item = add(name);
    item.moveTo(place);
    item.rotation = turn;
    return item;
}

// Where the wave is after s px of the input's wire, seen from its corner. It turns with the wire.
Point Graetz::onInput(double s, double up) const {
    constexpr double bend = 8;                      // px: the bend's radius
    const double past = s - inputHeight;            // px: past the corner
    const double outward = -w(s) * unfolded(past);  // px: to the outer side
    if (past < -bend) return {-outward, up * past};
    if (past > bend) return {past, up * outward};
    const double angle = stage::pi / 4 * (1 + past / bend);
    return {bend - (bend + outward) * std::cos(angle),
            up * ((bend + outward) * std::sin(angle) - bend)};
}

// The half of a wave that a diode lets pass goes on to this point; the other one leaves no line.
void goOn(Drawing& pen, bool passes, Point p) {
    if (passes)
        pen.lineTo(p);
    else
        pen.moveTo(p);
}

void Graetz::drawInput(double up, Item& upright, Item& level, Item& leftArm, Item& rightArm,
                       Item& leftHalf, Item& rightHalf) {
    const Point uprightStart{0, up * inputHeight};
    upright.pen.moveTo(uprightStart + onInput(0, up));
    for (double i = 0; i < inputHeight; i += step)
        upright.pen.lineTo(uprightStart + onInput(i, up));
    level.pen.moveTo(onInput(inputHeight, up));
    for (double i = 0; i < inputWidth; i += step) level.pen.lineTo(onInput(inputHeight + i, up));

    // In the arms the wave goes on from the level wire's end.
    const auto u = [this, up](double i) { return -up * w(inputWidth + i); };
    leftArm.pen.moveTo(0, u(0));
    rightArm.pen.moveTo(0, -u(0));
    for (double i = 0; i < gratz; i += step) {
        leftArm.pen.lineTo(-i, u(i));
        rightArm.pen.lineTo(-i, -u(i));
    }
    // Behind the diodes only half of the wave is left.
    leftHalf.pen.moveTo(-gratz, u(gratz));
    rightHalf.pen.moveTo(-gratz, -u(gratz));
    for (double i = gratz; i < gratz2; i += step) {
        goOn(leftHalf.pen, u(i) < 0, {-i, u(i)});
        goOn(rightHalf.pen, u(i) >= 0, {-i, -u(i)});
    }
}

void Graetz::kresleni() {
    posun += 0.1;  // rad a frame
    const auto prepare = [](std::initializer_list<Item*> layers, stage::Colour colour) {
        for (Item* layer : layers) {
            layer->pen.clear();
            layer->pen.line(1, colour);
        }
    };
    prepare({&MCstridavy1, &MCstridavy2, &MCstridavy3, &MCstridavy4, &MCstridavy11, &MCstridavy22,
             &MCstridavy33, &MCstridavy44},
            alternating);
    // Opposite diodes let pass together.
    prepare({&MCstridavy5, &MCstridavy66, &MCpuls2}, red);
    prepare({&MCstridavy6, &MCstridavy55, &MCpuls1}, blue);
    drawInput(-1, MCstridavy1, MCstridavy2, MCstridavy3, MCstridavy4, MCstridavy5, MCstridavy6);
    drawInput(1, MCstridavy11, MCstridavy22, MCstridavy33, MCstridavy44, MCstridavy55,
              MCstridavy66);

    // On the output each half stands on the same side of the wire. The points move along with the
    // wave, so that one always lies where two halves meet.
    // px: how far the wave has come where the output's trace begins, but for whole waves.
    constexpr double outputPhase = gratz2 + perioda / 8;
    const double steps = (posun * perioda / (2 * stage::pi) - outputPhase) / outputStep,
                 ahead = steps - std::floor(steps);
    for (std::size_t i = 0; i + 1 < output.size(); ++i) {
        const Place &a = output[i], &b = output[i + 1];
        const double s = outputPhase + (i + ahead) * outputStep;
        const bool isBlue = w(s - outputStep / 2) > 0;  // what leads to this point
        const Point outward = a.outward + (b.outward - a.outward) * ahead,
                    p = a.onWire + (b.onWire - a.onWire) * ahead + outward * std::abs(w(s));
        goOn(MCpuls1.pen, i > 0 && isBlue, p);
        goOn(MCpuls2.pen, i > 0 && !isBlue, p);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Graetz>("pol_graetz");

}  // namespace pol_graetz
