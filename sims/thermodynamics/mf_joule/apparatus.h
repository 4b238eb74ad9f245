// What the apparatus looks like. Its turning parts are drawn by the angle of the spindle, seen a
// little from above: 72 frames are one turn, and near sides go to the right.
#pragma once

#include "stage/drawing.h"

namespace mf_joule {

// px of the scene
constexpr stage::Point spindle{392, 0};  // its x
constexpr double pulleyRadius = 40.25;
constexpr stage::Point pulleys[2] = {{242, 138}, {542, 138}};
constexpr double hookY = 194;  // y of the weights' hooks at first
constexpr double drumRadius = 24;
constexpr stage::Rect vessel{295, 156, 194, 144};  // its inside
constexpr double waterY = 172;

constexpr int pocetSnimku = 72;  // frames of a turn
constexpr double phaseOf(int frame) { return stage::radians(5.0 * (frame - 1)); }

void drawPier(stage::Drawing&);     // a tall pier below the vessel, the rods that hold the beam
void drawBeam(stage::Drawing&);     // which carries the pulleys; the vessel's slab
void drawHangers(stage::Drawing&);  // what the pulleys hang from, before them
void drawSpindle(stage::Drawing&);  // with its drum, without cord
void drawWeight(stage::Drawing&);
void drawWeightBelow(stage::Drawing&);  // the sign that one hangs below the picture
// The piece of cord that lies on a pulley.
void drawCordOnPulley(stage::Drawing&, int pulley);
void drawCrank(stage::Drawing&, int frame);
void drawPaddle(stage::Drawing&, int frame);
void drawTurn(stage::Drawing&, int frame, int index);  // of cord on the drum

// The thermometer's column is K t + Q px high, at t in °C.
constexpr double teplomerK = 41, teplomerQ = -548.5;
constexpr double columnHeight(double t) { return teplomerK * t + teplomerQ; }
void drawThermometer(stage::Drawing&);  // its bulb lies at (0, 0), from there the column rises
void drawColumn(stage::Drawing&);

}  // namespace mf_joule
