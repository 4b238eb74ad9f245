// A photoresistor: the more light falls on it, the better it conducts.
#include <array>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/lamps.h"
#include "common/meter.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/text.h"

namespace pol_fotorezistor {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr int frameCount = 192;                       // the lamp comes close and goes away again
constexpr int pocetElektronu = 30;                    // electrons in the wire
constexpr stage::Rect circuit{84, 84, 290, 236};      // px: the wire
constexpr stage::Point photoresistorPlace{374, 202};  // the photoresistor's middle

// How much light falls on it, from 0 to 1, when this part of the cycle is over.
double illumination(double t) { return 0.5 - 0.5 * std::cos(2 * stage::pi * t); }

class Photoresistor : public stage::Module {
public:
    Photoresistor();

private:
    void drawCircuit();
    void showFrame(int);

    const kit::Lead wire = kit::Lead::ring(circuit);
    Item& current = add("current");  // the electrons flow under what the wire is joined to
    std::array<Item*, pocetElektronu> electrons;
    Item& battery = add("battery");
    Item& rays = add("rays");
    Item& photoresistor = add("photoresistor");
    Item& glow = photoresistor.add("glow");
    Item& lamp = add("lamp");
    Item& ammeter = add("meridlo");
    Item& rucicka = ammeter.add("rucicka");  // the ammeter's needle
};

Photoresistor::Photoresistor() : Module(sceneSize, frameCount) {
    drawCircuit();
    for (Item*& electron : electrons) {
        electron = &current.add("");
        kit::ball(electron->art, 0, 0, 6, palette::accent);
        electron->art.fill(0xFFFFFF).rect(-3, -0.8, 6, 1.6).endFill();
    }
    pose([this](int frame) { showFrame(frame); });
    play();
}

void Photoresistor::drawCircuit() {
    kit::darkRoom(*this, 342);
    kit::shadow(*this, {225, 342}, 120);
    wire.draw(art, 0x6B4326, 10);
    wire.draw(art, palette::copper, 7);
    constexpr double length = 130, height = 44;  // px
    kit::battery(battery.art, {229 - length / 2, circuit.bottom() - height / 2, length, height});

    constexpr double radius = 48;  // px: of the ammeter's scale
    ammeter.moveTo(circuit.x, photoresistorPlace.y + 20);
    kit::meterScale(ammeter.art, radius);
    ammeter.art.add(stage::outlines("mA", {.size = 15, .colour = palette::ink, .bold = true}),
                    stage::at(30, -16));  // where the needle does not come
    // The current flows only one way: the scale begins at its left end, beside which the 0 stands.
    ammeter.art.addCentred(stage::outlines("0", {.size = 12, .colour = palette::ink, .bold = true}),
                           stage::polar(1.15 * radius, stage::radians(-150)));
    kit::needle(rucicka.art, radius);

    // The photoresistor: a comb of cadmium sulphide on a white disc.
    photoresistor.moveTo(photoresistorPlace);
    photoresistor.setScale(1.25);
    kit::ball(photoresistor.art, 0, 0, 50, 0xE8E2D4);
    photoresistor.art.fill(0xF6F2E8)
        .circle(0, 0, 44)
        .endFill()
        .line({.width = 7, .colour = palette::copper, .join = stage::Join::round})
        .moveTo(0, -47);                           // its round end meets the wire at the rim
    constexpr double half = 26, rowHeight = 12.4;  // px: half its width, from row to row
    constexpr int rowCount = 6;
    double side = half;
    photoresistor.art.lineTo(0, -2.5 * rowHeight);
    for (int i = 0; i < rowCount; ++i, side = -side) {
        const double y = (i - 2.5) * rowHeight;
        if (i > 0) photoresistor.art.lineTo(-side, y);
        if (i < rowCount - 1) photoresistor.art.lineTo(side, y);
    }
    photoresistor.art.lineTo(0, 2.5 * rowHeight).lineTo(0, 47).noLine();
    // Light lies on its face alone, the most where the lamp is.
    glow.art
        .fill(
            stage::Gradient{.kind = stage::Gradient::radial,
                            .stops = {{0, 0xFFF6CC, 0.8}, {0.5, 0xFFDE70, 0.5}, {1, 0xFFC840, 0.2}},
                            .box = {-54, -80, 160, 160}})
        .circle(0, 0, 44)
        .endFill();
    kit::lamp(lamp.art, kit::Lamp::incandescent, true);
    constexpr double fromAfar = -1000;  // px: its cord comes from far above
    lamp.art.line(4, 0x8796A4).moveTo(0, fromAfar).lineTo(0, -110).noLine();
    lamp.setScale(0.9);
}

void Photoresistor::showFrame(int frame) {
    const double t = (frame - 1.0) / frameCount;  // the part of the cycle that is over
    const double light = illumination(t);
    lamp.moveTo(594 - 100 * light, photoresistorPlace.y);
    rucicka.rotation = -45 + 84 * light;
    glow.alpha = light;
    rays.art.clear();
    // A cone from the filament to the photoresistor's rim, softer at its edges.
    constexpr int layerCount = 8;
    constexpr double rim = 62;  // px: the rim's radius
    const double strength = (0.15 + 0.75 * light) / layerCount;
    // A layer is so weak that a screen shows it in steps, this many px wide. They all begin
    // elsewhere, or stripes would be seen.
    const double width = lamp.x - photoresistorPlace.x, step = width / (1.1 * strength * 255);
    for (int i = 1; i <= layerCount; ++i) {
        const stage::Gradient cone{
            .stops = {{0, 0xFFCB70, 0.7 * strength}, {1, 0xFFE2A0, 1.8 * strength}},
            .box = {photoresistorPlace.x - step * i / layerCount, photoresistorPlace.y - rim, width,
                    2 * rim}};
        const double half = rim * (0.65 + 0.35 * i / layerCount);
        rays.art.fill(cone).polygon({{lamp.x, lamp.y - 4},
                                     {photoresistorPlace.x, photoresistorPlace.y - half},
                                     {photoresistorPlace.x, photoresistorPlace.y + half},
                                     {lamp.x, lamp.y + 4}});
        rays.art.endFill();
    }

    // Electrons drift as fast as the current is strong, in the dark hardly at all. A whole cycle
    // brings each to another one's place, so that none jumps when the next one begins.
    constexpr double darkSpeed = 0.26;  // as a part of the mean one: as the ammeter has it
    constexpr int placesPerCycle = 9;
    const double distance = wire.length() / pocetElektronu;  // px from one to the next
    const double drift =
        darkSpeed * t + (1 - darkSpeed) * (t - std::sin(2 * stage::pi * t) / (2 * stage::pi));
    for (int i = 0; i < pocetElektronu; ++i) {
        electrons[i]->moveTo(wire.at((i + placesPerCycle * drift) * distance));
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Photoresistor>("pol_fotorezistor");

}  // namespace pol_fotorezistor
