// The swing, its magnet and its circuit as they are drawn. What lies deeper in the picture is drawn
// further right and higher up.
#pragma once

#include "stage/drawing.h"

namespace mag_fleming {

constexpr int STRED = 31, KONEC = 61;            // the swing's pictures: at rest, all the way right
constexpr int packaCELKEM = 30, KONTAKT = 23;    // the lever's pictures: closed, it first touches
constexpr double frontEnd = -16, backEnd = 116;  // px of depth: the conductor's ends
constexpr stage::Point leftPole{462, 306}, rightPole{590, 306};  // of the source

// The swing's axis at this depth; the magnet lies between 0 and 100.
constexpr stage::Point atDepth(double z) { return {250 + 0.5 * z, 66 - 0.34 * z}; }

// The stand, the source and the leads, for either direction of the current (1: the left pole is the
// plus).
void drawStand(stage::Drawing&, int direction);
void drawHorseshoe(stage::Drawing&, int colour);
void drawMagnetPoles(stage::Drawing&, int picture);
void drawMagnetColours(stage::Drawing&, int colour);  // the button that changes them
void drawSourcePole(stage::Drawing&, bool plus);

// The swing's parts, each around its own point of the axis; the conductor and the needle stand in
// the scene.
void drawHanger(stage::Drawing&, int picture);
void drawRing(stage::Drawing&, int picture);
void drawConductor(stage::Drawing&, int picture);
void drawNeedle(stage::Drawing&, int picture);

void drawLever(stage::Drawing&, int picture);

}  // namespace mag_fleming
