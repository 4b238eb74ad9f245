#include "sims/thermodynamics/mf_galileo_teplomer/mf_galileo_teplomer.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/sizes.h"
#include "common/vessel.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mf_galileo_teplomer {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double prirustek = 1.0 / 12;            // s in a frame
constexpr double delay = 3;                       // s until the temperature moves by itself
constexpr double coldest = 17.5, hottest = 26.5;  // degrees: there it turns round
constexpr double prirustekTeplota = 1.9;          // px that a bulb moves in a frame
constexpr double slowStep = 0.3;                  // px, while it sets out to sink
constexpr double slowUntil = 120;                 // px from its new place

// Where a bulb floats, and where it lies: all of them go 128 px.
constexpr double bulbX(int degrees) { return degrees % 2 ? 63 : 79; }
constexpr double upperY(int degrees) { return 71 + (highest - degrees) * 22; }
constexpr double lowerY(int degrees) { return 375 - (degrees - lowest) * 22; }

constexpr double thermometerY = 100;
const kit::ThermometerScale scale{.from = 17,
                                  .to = 27,
                                  .firstY = 196.2875,
                                  .degree = 26.5125,
                                  .markStep = 0.5,
                                  .numberStep = 1,
                                  .letters = 13,
                                  .bulbY = 236};

constexpr stage::Colour colours[] = {0x8E44AD, 0x3F51B5, 0x2196F3, 0x009688, 0x43A047,
                                     0xC0CA33, 0xFFB300, 0xFB6B1D, 0xE53935};

constexpr stage::Colour shadow = 0x2A1B10;  // on the table

// Half full, its tag below it.
void drawBulb(Drawing& art, int degrees) {
    const stage::Colour colour = colours[degrees - lowest];
    art.line(0.8, 0x7E8A94).moveTo(0, 7).lineTo(0, 11).noLine();
    kit::plate(art, {-7.5, 10, 15, 11}, 2, palette::brass);
    const std::string number = std::to_string(degrees);
    const stage::TextFormat format{.size = 10, .colour = palette::ink, .bold = true};
    art.add(stage::outlines(number, format),
            stage::at(-stage::measure(number, format).width / 2, 9.6));
    art.line(0.8, stage::mix(colour, palette::ink, 0.4)).fill(0xFFFFFF, 0.8);
    art.circle(0, 0, 8).endFill().noLine();
    art.fill(colour).path("M-7.4 -2H7.4C8.6 10 -8.6 10 -7.4 -2Z").endFill();
    art.fill(0xFFFFFF, 0.75).ellipse(-3, -3.4, 2, 2.8).endFill();
}

}  // namespace

GalileoThermometer::GalileoThermometer(const Layout& layout)
    : Module(layout.sceneSize),
      layout(layout),
      thermometer(*this, "teplomer", layout.thermometerX, thermometerY, scale),
      MCciselnik1(add<stage::Stepper>("MCciselnik1", layout.stepper.width, layout.stepper.height)) {
    kit::room(*this, 378);
    buildVessel();
    addBulbs();
    board.art.fill(shadow, 0.25).ellipse(layout.thermometerX + 16, 390, 44, 6).endFill();
    kit::plate(board.art, {layout.thermometerX - 24, 12, 62, 378}, 6, palette::wood);
    kit::card(card.art, layout.card, 10);

    MCscroll1.moveTo(layout.sliderX, thermometerY + scale.y(27));
    MCscroll1.setRange(17, 27, 20, 0.01);
    MCscroll1.setThumb(kit::Sizes(size).thumb);
    MCscroll1.onChange = [this](double) { sliderChanged(); };
    MCciselnik1.moveTo(layout.stepper.x, layout.stepper.y);
    MCciselnik1.setRange(coldest, hottest, 0.5, 20);
    const double digits = layout.isUpright ? 12.5 : 18;  // px: so that 24.5 has room
    MCciselnik1.setFormat({.size = digits, .colour = 0xFF0000, .bold = true});
    MCciselnik1.onChange = [this](double) { stepperChanged(); };
    if (layout.isUpright) {
        MCvertikalniText = &add<kit::CvertikalniText>("MCvertikalniText");
        MCvertikalniText->coverNumber(MCciselnik1);
        showNumber();
    }
    // The unit stands behind the number, or over it where there is no room.
    const stage::TextFormat unit{.size = 18, .colour = palette::softInk};
    const double middle = layout.sliderX - stage::measure("°C", unit).width / 2;
    card.art.add(stage::outlines("°C", unit),
                 layout.isUpright ? stage::at(middle, layout.stepper.y - 26)
                                  : stage::at(layout.stepper.right() + 3, layout.stepper.y + 7));

    thermometer.showDegrees(MCciselnik1.value());
    teplota(20);
    akceKresleni.start();
}

void GalileoThermometer::buildVessel() {
    constexpr stage::Colour liquidColour = 0xDDEFF8;
    const auto [x, y, width, height] = layout.vessel;
    const double middle = x + width / 2;
    const kit::Face wall = kit::beaker(layout.vessel, 14);
    vessel.art.fill(shadow, 0.25);
    vessel.art.ellipse(middle + 15, y + height + 4, width / 2 + 26, 7).endFill();
    vessel.art.fill(palette::glass, 0.45).roundRect(x, y, width, height, 14).endFill();
    kit::liquid(vessel.art, wall, y + (layout.isUpright ? 23 : 16), liquidColour);
    kit::glassWall(glass.art, wall, 4);
    glass.art.fill(0xFFFFFF, 0.35).roundRect(x + width - 10, y + 28, 4, height - 56, 2).endFill();
    kit::plate(glass.art, {x - 7, y - 10, width + 14, 12}, 5, palette::brass);
    kit::ball(glass.art, middle, y - 17, 8, palette::brass);
}

// In a wide vessel the bulbs stand in four columns, so that large ones have room. In a narrow one
// the two columns are so far apart that no tag touches a bulb beside it.
stage::Point GalileoThermometer::bulbOffset(int degrees) const {
    if (layout.isUpright) return {degrees % 2 ? -4.5 : 4.5, 0};
    constexpr double margin = 5;  // px
    const double columnWidth = (layout.vessel.width - 2 * margin) / 4;
    return {layout.vessel.x + margin + (degrees % 4 + 0.5) * columnWidth - bulbX(degrees), -10};
}

void GalileoThermometer::addBulbs() {
    for (int i = lowest; i <= highest; ++i) {
        const std::string degrees = std::to_string(i);
        stage::Item& item = add("banka" + degrees);
        item.x = bulbX(i);
        Drawing picture;
        drawBulb(picture, i);
        const stage::Point p = bulbOffset(i);
        item.art.add(picture, {layout.bulbScale, 0, 0, layout.bulbScale, p.x, p.y});
        bulb(i).item = &item;
    }
    for (stage::Item* above :
         {&board, &card, &thermometer.item, static_cast<stage::Item*>(&MCscroll1),
          static_cast<stage::Item*>(&MCciselnik1)})
        raise(*above);
}

void GalileoThermometer::sliderChanged() {
    MCciselnik1.setValue(MCscroll1.value());
    readInput();
}

void GalileoThermometer::stepperChanged() {
    MCscroll1.setValue(MCciselnik1.value());
    readInput();
}

void GalileoThermometer::readInput() {
    cas = 0;
    zrusitOdklad();
    showNumber();
    // Beyond the stepper's range the column stands at its end, above it a hundredth lower.
    const double t =
        MCscroll1.value() > hottest ? hottest - 0.01 : std::max(MCscroll1.value(), coldest);
    teplota(int(std::floor(t + 1e-9)));
    thermometer.showDegrees(t);
}

void GalileoThermometer::teplota(int n) {
    for (int i = lowest; i <= highest; ++i) bulb(i).item->y = i <= n ? lowerY(i) : upperY(i);
}

void GalileoThermometer::zrusitOdklad() {
    for (Bulb& b : bulbs) b.motion = Bulb::rests;
}

void GalileoThermometer::kresleni() {
    cas = MCscroll1.isPressed() ? 0 : cas + prirustek;
    if (cas > delay) stepTemperature();
    for (int i = highest; i >= lowest; --i) {
        Bulb& b = bulb(i);
        if (b.motion == Bulb::sinks) {
            b.item->y += lowerY(i) - b.item->y > slowUntil ? slowStep : prirustekTeplota;
            if (b.item->y >= lowerY(i)) b.motion = Bulb::rests;
        } else if (b.motion == Bulb::rises) {
            b.item->y -= prirustekTeplota;
            if (b.item->y <= upperY(i)) b.motion = Bulb::rests;
        }
    }
}

// A hundredth of a degree up or down; the bulb whose temperature is left sets out.
void GalileoThermometer::stepTemperature() {
    const int hundredths = int(std::lround(100 * MCscroll1.value()));
    if (hundredths > 100 * hottest) nahoru = false;
    if (hundredths < 100 * coldest) nahoru = true;
    MCscroll1.setValue((hundredths + (nahoru ? 1 : -1)) / 100.0);
    const int degrees = hundredths / 100;
    if (hundredths % 100 == 0 && lowest <= degrees && degrees <= highest) {
        Bulb& b = bulb(degrees);
        if (nahoru) {
            b.motion = Bulb::sinks;
        } else {
            b.item->y = lowerY(degrees);
            b.motion = Bulb::rises;
        }
    }
    MCciselnik1.setValue(MCscroll1.value());
    showNumber();
    thermometer.showDegrees(hundredths / 100.0);
}

void GalileoThermometer::showNumber() {
    if (MCvertikalniText) MCvertikalniText->showOver(MCciselnik1);
}

const stage::Registration here = stage::simulation<GalileoThermometer>("mf_galileo_teplomer");

}  // namespace mf_galileo_teplomer
