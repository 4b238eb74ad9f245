// A four-stroke engine in numbers. All follows from one angle, that of the cams: it falls from 360
// to 0 degrees while the crank turns twice.
#pragma once

#include <algorithm>

#include "sims/thermodynamics/common/engine_head.h"

namespace mf_ctyrtakt {

// --- The cycle, as the cam angle `cas` [degrees] falls.
enum class Stroke {
    exhaust,      // 360 to 271
    intake,       // 270 to 181
    compression,  // 180 to 91
    spark,        // 90
    expansion,    // 89 to 1: power
};
constexpr Stroke strokeAt(int cas) {
    if (cas > 270 || cas == 0) return Stroke::exhaust;
    if (cas > 180) return Stroke::intake;
    if (cas > 90) return Stroke::compression;
    return cas == 90 ? Stroke::spark : Stroke::expansion;
}
// The angle at which the stroke in progress began; the exhaust's is 0.
constexpr int strokeStart(int cas) { return (cas + 89) / 90 * 90 % 360; }

// --- Valves.
constexpr int vacka = 39;         // degrees that a valve takes to open, and to close
constexpr int startVacka1 = 270;  // where the intake's begins to open
constexpr int startVacka2 = 360;  // and the exhaust's
constexpr double camTurn = 133;   // degrees: the cams on their wheels
// 1 closed .. 39 open
constexpr int valveFrame(int cas, int start) {
    const int since = start - cas;  // degrees since it began to open
    return std::max(1, std::min(since, 2 * vacka + 1 - since));
}

}  // namespace mf_ctyrtakt
