// A steam locomotive cut open, heading right. Three layers of strength: fire and steam in full
// colours, what moves in plain metal, the body pale.
#pragma once

#include "sims/thermodynamics/mf_parnistroj/gear.h"
#include "sims/thermodynamics/mf_parnistroj/steam.h"
#include "stage/item.h"

namespace mf_parnistroj {

constexpr stage::Colour boilerSteam = 0xF3A090, liveSteam = 0xE8503A;
constexpr stage::Colour spentSteam = 0x7FA3C7;
constexpr stage::Colour steel = 0xD5DCE3;

// Places in px.
constexpr double railY = 728, horizonY = 640;
constexpr double smallWheelX[] = {236, 1232};
constexpr stage::Point boiler{300, 125}, chimney{1142, 78};
constexpr stage::Rect firebox{338, 322, 204, 186};
constexpr stage::Rect cylinder{1050, 602, 104, 76}, valveChest{1030, 521, 140, 42};
constexpr double portX[] = {1061, 1139};  // the passages between these two

// The ways of the steam.
extern const Path toDome, steamPipe, intoCylinder[2], outOfCylinder[2];

// What stands still, from the back to the front.
void drawBody(stage::Drawing&);
void drawFirebox(stage::Drawing&);
void drawSteamPipe(stage::Drawing&);
void drawCylinder(stage::Drawing&);

void drawSleepers(stage::Drawing&);
void drawHill(stage::Drawing&);
void drawWater(stage::Drawing&);
void drawBubble(stage::Drawing&);
void drawFlame(stage::Drawing&, int index, int frame);
void drawPuff(stage::Drawing&);
void drawCoal(stage::Drawing&);

void drawDrivingWheel(stage::Drawing&);
void drawSmallWheel(stage::Drawing&);

// A rod from one joint to another, with an eye at each end.
void drawRod(stage::Drawing&, stage::Point from, stage::Point to, double width, stage::Colour);
void drawPiston(stage::Drawing&);
void drawValve(stage::Drawing&);
void drawLink(stage::Drawing&);
// A joint's pin, as an item of its own: it marks a part's length.
stage::Item& addPin(stage::Item& part, const char* name, stage::Point place, double radius = 6);

}  // namespace mf_parnistroj
