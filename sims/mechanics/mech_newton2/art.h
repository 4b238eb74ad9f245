// The laboratory: bench, cart, pulley, load. All items have their origin where the layout below
// says.
#pragma once

#include "stage/drawing.h"

namespace mech_newton2::art {

// px in the scene
constexpr double width = 1088, height = 680;
constexpr double tableY = 112;  // the table's top
constexpr double pomer = 415;   // a metre
// The cart's front, at both ends of its way.
constexpr double startX = 147, finishX = startX + pomer;
constexpr stage::Point pulley{602, 120};  // the pulley's axle
constexpr double pulleyRadius = 20;
constexpr double floorY = 668;                   // where the load would touch the floor
constexpr stage::Rect board{50, 184, 470, 274};  // where the second formulas open
// px in the cart, from its front end at the table's top
constexpr double platformY = -34;  // the platform under the blocks
constexpr double wheelRadius = 10;
constexpr double axleY = -wheelRadius;
constexpr int wheelCount = 5;
constexpr double wheelX(int i) { return -13 - 23.5 * i; }

// Quantities of the cart, of the load, of the string, and the acceleration of them all.
constexpr stage::Colour cartColour = 0xFF0000, loadColour = 0x0000FF, stringColour = 0,
                        accelerationColour = 0xFF00FF;

void drawRoom(stage::Drawing&);  // wall and floor, to the edges of the screen
void drawBench(stage::Drawing&);
void drawHoleRim(stage::Drawing&);    // the floor in front of the hole that long loads sink into
void drawTable(stage::Drawing&);      // the table's top; origin at its left end
void drawRoughness(stage::Drawing&);  // on its surface
void drawSand(stage::Drawing&, bool isDeep);
void drawCart(stage::Drawing&);
void drawWheelSand(stage::Drawing&);         // sand in front of the cart's wheels
void drawWheel(stage::Drawing&, int frame);  // 1 still, 2 turning fast
void drawStop(stage::Drawing&, int frame);   // 2: lower, for a cart without wheels
void drawBracket(stage::Drawing&);           // the pulley's bracket
void drawPlate(stage::Drawing&);             // the carrier's bottom plate
// A block of 0.1 kg, its bottom's middle at (0, 0); 2: inactive.
void drawBlock(stage::Drawing&, int frame);
void drawStopSign(stage::Drawing&);

}  // namespace mech_newton2::art
