#include "sims/mechanics/mech_kolo/controls.h"

#include "common/arrow.h"
#include "common/run_buttons.h"
#include "sims/mechanics/mech_kolo/rider.h"
#include "stage/palette.h"

namespace mech_kolo {

using stage::Button;
using stage::ButtonState;
using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

void drawLine(Drawing& art, double width, const char* path, stage::Colour colour = palette::card) {
    art.line(width, colour).path(path).noLine();
}

// --- The speed control

constexpr double slowestX = 10, fastestX = 74;  // px: where its marker stands at either end

Button& addSpeedButton(Item& parent, const char* name, double x, const char* sign) {
    constexpr double size = 26;
    auto& button = parent.add<Button>(name, "", size, size);
    button.moveTo(x, 0);
    button.setLook([sign](Drawing& art, ButtonState state) {
        const bool pressed = state == ButtonState::pressed;
        const double strength = state == ButtonState::disabled ? 0.35 : 1;
        art.fill(pressed ? palette::accent : palette::accentSoft);
        art.roundRect(0, 0, size, size, 6).endFill();
        drawLine(
            art, 2.4, sign,
            pressed ? palette::card : stage::mix(palette::accentSoft, palette::accent, strength));
    });
    return button;
}

}  // namespace

SpeedControl::SpeedControl()
    : bInterval1(addSpeedButton(*this, "bInterval1", -26, "M7.5 13 H18.5")),
      bInterval2(addSpeedButton(*this, "bInterval2", 84, "M7.5 13 H18.5 M13 7.5 V18.5")) {
    // A wedge that grows with the speed, and a tick for each step.
    const std::vector<stage::Stop> stops{{0, palette::accentSoft}, {1, palette::accent}};
    art.fill(stage::Gradient{.stops = stops, .box = {8, 0, 68, 1}});
    art.path("M8 15.5 L76 5 L76 19 L8 19 Z").endFill().line(0.5, palette::softInk);
    for (double x = slowestX; x <= fastestX; x += 8) art.moveTo(x, 21).lineTo(x, 24);
    art.noLine();

    MCrychlost.art.line(1, palette::card).fill(palette::ink);
    MCrychlost.art.path("M-2.4 2 Q0 -0.5 2.4 2 L2.4 16 L0 21 L-2.4 16 Z").endFill().noLine();
}

void SpeedControl::show(double rychlost) {
    MCrychlost.x = stage::onLine(rychlost, {Model::slowest, slowestX}, {Model::fastest, fastestX});
}

// --- The choice of the point

namespace {

// White signs in a circle of radius 1.
void drawKneeSign(Drawing& art) {
    drawLine(art, 0.3, "M-0.42 -0.5 L0.3 -0.16 L-0.08 0.5 L0.24 0.54");
    art.fill(palette::card).circle(0.3, -0.16, 0.25).endFill();
    art.fill(traceColour).circle(0.3, -0.16, 0.12).endFill();
}
void drawValveSign(Drawing& art) {
    drawLine(art, 0.24, "M-0.74 0.24 Q0 0.66 0.74 0.24");
    drawLine(art, 0.17, "M0 0.4 V-0.1");
    drawLine(art, 0.28, "M0 -0.14 V-0.4");
}
void drawPedalSign(Drawing& art) {
    drawLine(art, 0.2, "M-0.36 -0.38 L0.2 0.26");
    drawLine(art, 0.24, "M-0.2 0.34 H0.56");
    art.fill(palette::card).circle(-0.36, -0.38, 0.2).endFill();
}
void drawChainSign(Drawing& art) {
    art.line(0.15, palette::card);
    for (const double x : {-0.62, -0.02}) art.roundRect(x, -0.18, 0.64, 0.36, 0.18);
    art.noLine();
}

constexpr struct {
    TracedPoint point;
    Point place;
    void (*sign)(Drawing&);
} choices[] = {  // px from the bike
    {knee, {118, -292}, drawKneeSign},
    {valve, {118, -88}, drawValveSign},
    {pedal, {118, -190}, drawPedalSign},
    {link, {-440, -150}, drawChainSign}};

}  // namespace

PointChooser::PointChooser(double scale) {
    const Model atStart;
    const Leg near = atStart.leg(false);
    Item &thigh = leg.add("thigh"), &shoe = leg.add("shoe");
    rider::drawThigh(thigh.art, 2);
    thigh.moveTo(hip);
    thigh.rotation = near.thighAngle;
    rider::drawShoe(shoe.art, 2);
    shoe.moveTo(near.foot);
    shoe.rotation = near.shoeAngle;
    leg.setScale(scale);
    leg.alpha = 0.6;
    leg.colour = stage::ColourChange::tint(0xFFC59B);

    Item& arrows = add("arrows");
    for (const auto& [point, place, sign] : choices) {
        const Point target = atStart.place(point) * scale, direction = target - place;
        arrows.art.line(6, palette::card).moveTo(place).lineTo(target);
        arrows.art.line(3, traceColour).moveTo(place).lineTo(target).noLine();
        Drawing tip;
        kit::arrowHead(tip, traceColour, stage::degrees(std::atan2(direction.y, direction.x)), 18);
        arrows.art.add(tip, stage::at(target));
        constexpr double size = 60;  // px
        pointButtons[point] =
            &kit::addRoundButton(*this, "tlacitkoOrange" + std::to_string(int(point)), traceColour,
                                 sign, place.x - size / 2, place.y - size / 2, size);
    }
}

// --- Buttons

Button& addRiderButton(Item& scene, const std::string& name, double x, double y, double size) {
    const auto drawRider = [](Drawing& art) {
        art.fill(palette::card).circle(0.26, -0.42, 0.17).endFill();
        drawLine(art, 0.2, "M-0.36 0.08 Q-0.2 -0.3 0.06 -0.24 L0.42 0.04");  // back and arm
        art.line(0.1, palette::card).circle(-0.4, 0.34, 0.2).circle(0.4, 0.34, 0.2).noLine();
    };
    return kit::addRoundButton(scene, name, palette::blueButton, drawRider, x, y, size);
}

}  // namespace mech_kolo
