// The caliper's parts. The reading edge, where both scales meet, is y = 0; the jaws close at x = 0.
#pragma once

#include "stage/drawing.h"

namespace mech_posuvka::art {

constexpr double zeroX = 230;  // px: zero of the main scale, and of the vernier while closed
// px: lines of the main scale, every 10 mm, 5 mm and 1 mm; of the vernier, every 0.1 and 0.05 mm.
constexpr double longLine = 78, mediumLine = 60, shortLine = 42;
constexpr double longVernierLine = 58, shortVernierLine = 40;
constexpr double beamStart = -128;  // px: the beam's left end
constexpr double slideEnd = 786;    // px: the slide's right end while the jaws are closed

void drawBeam(stage::Drawing&);        // the beam with the fixed jaws and the main scale's lines
void drawUpperSlide(stage::Drawing&);  // the slide above the scale, with the inner jaw
void drawLowerSlide(stage::Drawing&);  // the slide below it, with the vernier and the outer jaw
void drawPointer(stage::Drawing&, bool pointsUp);  // its tip at (0, 0)

}  // namespace mech_posuvka::art
