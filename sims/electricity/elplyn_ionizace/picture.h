// What stands on the bench and what the hand holds. Px of the scene, unless it says otherwise.
#pragma once

#include "stage/drawing.h"

namespace elplyn_ionizace {

constexpr double benchY = 340;
constexpr stage::Colour positiveColour = 0xE0261B;  // what faces the charge
constexpr stage::Colour negativeColour = 0x0A3CFF;  // the rod's charge and all that it comes to

// --- The electroscope
constexpr stage::Point knob{340, 45};
constexpr int leafFrames = 32;   // the first one closed
constexpr double leavesY = 110;  // where they hang

void drawElectroscope(stage::Drawing&);  // case and stand
void drawGlass(stage::Drawing&);
void drawStem(stage::Drawing&, stage::Colour);  // knob and stem
void drawLeaves(stage::Drawing&, int frame, stage::Colour);

// --- The first experiment: two plates, one of them joined to the knob, the other one to the earth
void drawStands(stage::Drawing&);
void drawExtension(stage::Drawing&, stage::Colour);  // from the knob to the left plate's clip
void drawClip(stage::Drawing&, stage::Point, double degrees, stage::Colour);
void drawPlate(stage::Drawing&, bool isRight, stage::Colour);
constexpr stage::Point knobClip{320, 45}, plateClip{176, 224}, earthClip{288, 304};

// --- The second one: a comb on the knob, its points to the right
void drawComb(stage::Drawing&, stage::Colour);
void drawCombGlow(stage::Drawing&, stage::Colour);  // what streams from its points

// --- In the hand, from where it is held
constexpr double beforeHand = 96, behindHand = 34;  // px of the rod
constexpr double extraLength = 25;                  // px by which it looks longer before it turns
void drawRod(stage::Drawing&, double ahead);
void drawRodEnd(stage::Drawing&);  // its end behind the hand
void drawCloth(stage::Drawing&, int frame);
void drawClothHand(stage::Drawing&);
void drawHand(stage::Drawing&, int frame);
void drawWax(stage::Drawing&);
void drawFlame(stage::Drawing&, int frame);
constexpr double flameAboveHand = 62;

}  // namespace elplyn_ionizace
