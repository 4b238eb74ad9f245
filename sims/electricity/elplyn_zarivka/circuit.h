// The lamp's circuit: mains, switch and choke, the tube with a filament at each end, and across it
// the starter. What is drawn of it, frame by frame.
#pragma once

#include "common/circuit.h"
#include "stage/drawing.h"

namespace elplyn_zarivka {

constexpr int period = 24;         // frames in which the mains goes through one oscillation
constexpr int switchFrames = 212;  // frames of the switch and of the starter

// Frames at which the phases begin.
constexpr int startFrame = 1, heatFrame = 10, surgeFrame = 41, burnFrame = 60, offFrame = 201;

// The last frames of the filaments, hot by then, and of the tube's light, full by then.
constexpr int hotFrame = 20, fullLight = 20;

// The ways of the electrons.
const kit::Lead& supply();          // from the mains through switch and choke to the right filament
const kit::Lead& returnWay();       // from the left filament to the mains
const kit::Lead& branch();          // from the one filament through the starter to the other
stage::Point inTube(double share);  // from the left filament, 0, to the right one, 1

void drawCircuit(stage::Drawing&);
void drawChoke(stage::Drawing&);
void drawSwitch(stage::Drawing&, int frame);
void drawStarter(stage::Drawing&, int frame);
void drawCapacitor(stage::Drawing&, int frame);
void drawField(stage::Drawing&, int frame, bool isAbove, bool isStrong);
void drawTube(stage::Drawing&);
void drawFilaments(stage::Drawing&, int frame);
void drawLight(stage::Drawing&, int frame);

}  // namespace elplyn_zarivka
