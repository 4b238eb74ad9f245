// The bus and the street. The bus's (0, 0) is the left end of the chair's way, at the ceiling.
#pragma once

#include <vector>

#include "stage/drawing.h"

namespace mech_newton1::art {

constexpr double floorY = 250;      // px: below the ceiling
constexpr double balloonX = 62;     // px: so far inside that the leaning balloon stays in the bus
constexpr double axleY = 276;       // px
constexpr double wheelRadius = 64;  // px
constexpr double groundY = 438;     // px of the scene: what the houses stand on
constexpr double rearWheelX = 10, frontWheelX = 470;  // px

void drawBackground(stage::Drawing&);
void drawStreet(stage::Drawing&, double width, double height);
void drawInside(stage::Drawing&);    // the far wall with its windows, seat, floor
void drawNearWall(stage::Drawing&);  // which is taken off to look inside
void drawWheel(stage::Drawing&);
void drawChair(stage::Drawing&);                   // without its casters, its feet at y = 0
void drawCaster(stage::Drawing&);                  // trailing to the right
void drawStrap(stage::Drawing&, double length);    // hanging from (0, 0)
void drawBalloon(stage::Drawing&, double length);  // standing over (0, 0)
void drawTrafficLight(stage::Drawing&);
void drawLamp(stage::Drawing&, stage::Colour, bool isLit);
std::vector<float> engineSound();  // one second of a diesel engine, to be looped

}  // namespace mech_newton1::art
