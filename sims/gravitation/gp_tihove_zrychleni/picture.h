// What the scene shows: the Earth seen from the plane of the equator, and the student on it.
#pragma once

#include "sims/gravitation/common/globe.h"
#include "stage/module.h"

namespace gp_tihove_zrychleni {

constexpr stage::SceneSize sceneSize{.width = 640, .height = 360};
constexpr stage::Point middle{288, 180};  // px: the Earth's middle
constexpr double polomer = 90;            // px: the Earth's radius
constexpr double studentMiddle = 36;      // px: the student's middle above the feet

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000, violet = 0xFF00FF;  // of the forces

void drawBackground(stage::Drawing&);
// Drawn `fineness` times as large, for a layer that makes it as much smaller: coasts are fine then.
constexpr double fineness = 2;
void nakresliZemi(stage::Drawing&, kit::Globe);
// The student stands on (0, 0).
void drawStudent(stage::Drawing&);
// Shows that the student can be moved to both sides; a finger takes hold anywhere on the figure.
void drawHandle(stage::Drawing&);

}  // namespace gp_tihove_zrychleni
