// What the machines are made of.
#pragma once

#include "sims/thermodynamics/common/path.h"
#include "stage/drawing.h"

namespace mf_perpetuum_mobile {

using kit::alongPath, kit::Path, kit::pathLength;

// A place on a circle; degrees run clockwise from the top.
stage::Point onCircle(stage::Point centre, double radius, double degrees);
void addArc(Path&, stage::Point centre, double radius, double from, double to);

void drawBeam(stage::Drawing&, stage::Point from, stage::Point to, double width);  // of wood
void drawStand(stage::Drawing&, stage::Point axle, double legSpread);  // that carries an axle
void drawWoodenWheel(stage::Drawing&, stage::Point centre, double radius, double width,
                     int spokeCount, double turn);
// The one arrow that says which way it is to run: around a wheel.
void drawTurnArrow(stage::Drawing&, stage::Point centre, double radius, double from, double to);

}  // namespace mf_perpetuum_mobile
