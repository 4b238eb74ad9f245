// The table and what lies on it besides the coins.
#pragma once

#include "stage/drawing.h"

namespace collision {

constexpr stage::Colour colours[] = {0x0000FF, 0xFF0000};  // of coin 1 and coin 2
constexpr stage::Colour sumColour = 0xFF00FF;              // of both together
constexpr double headLength = 24;                          // px: an arrow's head

void drawMarble(stage::Drawing&);         // goes on to the edges of the screen
void drawScales(stage::Drawing&);         // the fingers' scales along its lower edge
void drawPrompt(stage::Drawing&, int i);  // behind finger 1 or 2 (0, 1): push it this way
// The way along which the coins go, from rim to rim.
void drawCentreLine(stage::Drawing&, stage::Point, stage::Point);
// The forefinger that is stretched upward, and the hand that it belongs to. (0, 0) lies on the
// finger, 44 px below its tip.
void drawFinger(stage::Drawing&);
void drawHand(stage::Drawing&, stage::Colour sleeve, bool isRight);
// The hand that shows how, its fingertip at (0, 0).
void drawPointer(stage::Drawing&, bool isPressed);

// An arrow's head, its tip at (0, 0), and its shaft with light and dark sides.
void drawHead(stage::Drawing&, stage::Colour);
void drawShaft(stage::Drawing&, stage::Point from, stage::Point to, stage::Colour);

}  // namespace collision
