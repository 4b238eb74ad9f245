// A diesel engine in numbers. All follows from one angle, that of the cams: it grows from 0 to 360
// degrees while the crank turns twice.
#pragma once

#include "sims/thermodynamics/common/engine_head.h"

namespace mf_diesel {

// --- The cycle, as the cam angle `cas` [degrees] grows.
enum class Stroke {
    exhaust,      // 1 to 90
    intake,       // 91 to 180
    compression,  // 181 to 269
    injection,    // 270
    expansion,    // 271 to 360: power
};
Stroke strokeAt(int cas);
// The last angle before the stroke in progress; an angle where one has just ended stays.
int strokeStart(int cas);

// --- Valves.
constexpr int vacka = 60;            // degrees that a valve takes to open, and to close
constexpr int startVacka1 = 90;      // where the intake's begins to open
constexpr int startVacka2 = 0;       // and the exhaust's
constexpr double camTurn = 300;      // degrees: the cams on their wheels
int valveFrame(int cas, int start);  // 1 closed .. 61 open

// --- The injection pump's rod, by its wheel's turn [degrees]: 1 at rest, to 120 as the cam passes.
constexpr int injectionFrames = 120;
constexpr double camFrom = 154, camTo = 24;  // degrees
constexpr double injectionPeak = (camFrom + camTo) / 2, injectionFlank = (camFrom - camTo) / 2;
int pumpFrame(double turn);

}  // namespace mf_diesel
