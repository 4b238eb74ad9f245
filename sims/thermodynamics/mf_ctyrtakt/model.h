// A four-stroke engine in numbers. All follows from one angle, that of the cams: it falls from 360
// to 0 degrees while the crank turns twice.
#pragma once

namespace mf_ctyrtakt {

// --- The cycle, as the cam angle `cas` [degrees] falls.
enum class Stroke {
    exhaust,      // 360 to 271
    intake,       // 270 to 181
    compression,  // 180 to 91
    spark,        // 90
    expansion,    // 89 to 1: power
};
Stroke strokeAt(int cas);
int strokeStart(int cas);  // the angle at which the stroke in progress began

// --- Wheels: 28 teeth on the cams', 14 on the crank's.
constexpr double otacky1 = 90.0 / 7, otacky2 = 180.0 / 7;  // degrees from tooth to tooth

// --- Valves.
constexpr int vacka = 39;            // degrees that a valve takes to open, and to close
constexpr int startVacka1 = 270;     // where the intake's begins to open
constexpr int startVacka2 = 360;     // and the exhaust's
constexpr double camTurn = 133;      // degrees: the cams on their wheels
int valveFrame(int cas, int start);  // 1 closed .. 39 open

}  // namespace mf_ctyrtakt
