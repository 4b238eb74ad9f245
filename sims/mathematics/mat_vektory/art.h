// What the plane and the controls look like. Sizes in px.
#pragma once

#include "stage/controls/button.h"
#include "stage/film.h"

namespace mat_vektory {

constexpr double areaWidth = 500, areaHeight = 400;  // the drawing area
constexpr stage::Point origin{250, 200};             // where the axes cross

void drawGrid(stage::Drawing&, bool upright);
void drawAxis(stage::Drawing&, bool upright);

constexpr double buttonHeight = 42;

// The sign of a button, drawn around (0, 0) in one colour.
using Sign = void (*)(stage::Drawing&, stage::Colour);
enum Look { ready = 1, lit, off };  // looks of a button
void drawButton(stage::Drawing&, stage::Rect, Look, Sign);

void vectorSign(stage::Drawing&, stage::Colour);      // a new vector
void fromTailSign(stage::Drawing&, stage::Colour);    // components from the tail
void headToTailSign(stage::Drawing&, stage::Colour);  // components head to tail
void onAxesSign(stage::Drawing&, stage::Colour);      // components on the axes
void sumSign(stage::Drawing&, stage::Colour);
void chainSign(stage::Drawing&, stage::Colour);  // vectors laid head to tail, one after another
void binSign(stage::Drawing&, stage::Colour);
void gridSign(stage::Drawing&, stage::Colour);

// The colour button, and the swatch in it.
void drawColourButton(stage::Drawing& button, stage::Drawing& swatch);
void drawPointer(stage::Drawing&);  // a mouse pointer, its tip at (0, 0)

}  // namespace mat_vektory
