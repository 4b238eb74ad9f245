// What tells the story before anything is touched: a thermometer in the body, and on the wall two
// drawings of what can warm it.
#pragma once

#include "stage/drawing.h"

namespace mf_vnitrni_energie {

constexpr double dialRadius = 40;  // px

void drawDial(stage::Drawing&);    // without numbers, its middle at (0, 0)
void drawNeedle(stage::Drawing&);  // upright

// Sheets of paper, their middles at (0, 0).
void drawHeat(stage::Drawing&);  // a flame below the body
void drawWork(stage::Drawing&);  // a press around it

}  // namespace mf_vnitrni_energie
