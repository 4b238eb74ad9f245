// A four-stroke engine in numbers. All follows from one angle, that of the cams: it falls from 360
// to 0 degrees while the crank turns twice.
#pragma once

#include <algorithm>

#include "sims/thermodynamics/common/engine_head.h"

namespace mf_ctyrtakt {

// --- The strokes, as the cam angle `cas` [degrees] falls: where each begins.
constexpr int exhaust = 360, intake = 270, compression = 180, power = 90;  // with the spark

// --- Valves.
constexpr int vacka = 39;             // degrees that a valve takes to open, and to close
constexpr int startVacka1 = intake;   // where the intake's begins to open
constexpr int startVacka2 = exhaust;  // and the exhaust's
constexpr double camTurn = 133;       // degrees: the cams on their wheels
// 1 closed .. 39 open
constexpr int valveFrame(int cas, int start) {
    const int since = start - cas;  // degrees since it began to open
    return std::max(1, std::min(since, 2 * vacka + 1 - since));
}

}  // namespace mf_ctyrtakt
