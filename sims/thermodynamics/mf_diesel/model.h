// A diesel engine in numbers. All follows from one angle, that of the cams: it grows from 0 to 360
// degrees while the crank turns twice.
#pragma once

#include "sims/thermodynamics/common/engine_head.h"

namespace mf_diesel {

// --- The strokes, as the cam angle `cas` [degrees] grows: where each begins.
constexpr int exhaust = 0, intake = 90, compression = 180, power = 270;  // with the injection

// --- Valves.
constexpr int vacka = 60;             // degrees that a valve takes to open, and to close
constexpr int startVacka1 = intake;   // where the intake's begins to open
constexpr int startVacka2 = exhaust;  // and the exhaust's
constexpr double camTurn = 300;       // degrees: the cams on their wheels
int valveFrame(int cas, int start);   // 1 closed .. 61 open

// --- The injection pump's rod, by its wheel's turn [degrees]: 1 at rest, to 120 as the cam passes.
constexpr int injectionFrames = 120;
constexpr double camFrom = 154, camTo = 24;  // degrees
constexpr double injectionPeak = (camFrom + camTo) / 2, injectionFlank = (camFrom - camTo) / 2;
int pumpFrame(double turn);

}  // namespace mf_diesel
