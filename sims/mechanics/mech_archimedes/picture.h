// What the two experiments stand on, hang from and run into. Scene px unless said otherwise.
#pragma once

#include "common/vessel.h"

namespace mech_archimedes {

constexpr double benchY = 372;                           // y of the bench
constexpr double hladina = 280;                          // y of the water in both overflow vessels
constexpr double vyskaValce = 45.5, prumerValce = 45.5;  // px: of a cylinder
constexpr double prumer2 = 90;                           // px: a collecting vessel
// The water that a cylinder has pushed out: one sees that it is the same wherever it goes.
constexpr stage::Colour displacedWater = 0x45B8A6;

// An overflow vessel, by its middle: what lies behind the cylinder, and what lies before it.
constexpr double spoutX = 70;  // px from the middle to the spout's lip
kit::Face overflowVessel(double x);
void drawWater(stage::Drawing&, double x);
void drawGlass(stage::Drawing&, double x);
// The water that runs over, from the spout of the vessel at x to a surface.
void drawOverflow(stage::Drawing&, double x, double toY);

// In px of their own.
void drawCylinder(stage::Drawing&);  // its lower edge at (0, 0), a ring on top
void drawHangingScale(stage::Drawing&);
void drawCase(stage::Drawing&);  // of the spring balance
void drawRod(stage::Drawing&);   // in that, with the scale that its edge reads
kit::Face bucket();              // as large inside as a cylinder
void drawBucket(stage::Drawing&);

}  // namespace mech_archimedes
