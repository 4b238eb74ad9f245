// What the experiment looks like: the wing on its rods, the air around it, and the dryer. Lengths
// in px.
#pragma once

#include "sims/mechanics/mech_kridlo/streamlines.h"
#include "stage/module.h"

namespace mech_kridlo {

constexpr stage::SceneSize sceneSize{1280, 800, 24};

constexpr double benchY = 692;
constexpr double fen2Y = 2596, dryerWorkY = 2400;  // y of the blowing dryer at rest and at work
constexpr double dryerRise = fen2Y - 2397.7;       // its last step ends a little above
constexpr double kridloY = 608;                    // y of the wing at rest
constexpr double odstupKridel = 28;                // what the dryer rises before the wing follows
// Where things stand once they have risen: the streamlines' own 0, the wing, the middle of the
// dryer's mouth.
constexpr double linesY = 150, wingWorkY = kridloY - (dryerRise - odstupKridel);
constexpr stage::Point mouth{62, linesY + 3 * odstupProudnic};

// The wing, whose item stands at `kridloY` at first: its nearer half in front of the rods, or the
// farther one behind them.
void drawWing(stage::Drawing&, bool isNear);
void drawRods(stage::Drawing&);       // with collars on which the wing rests
void drawRings(stage::Drawing&);      // on the rods: they show how far the wing has come
constexpr double odstupPrekryt = 15;  // from the wing's y up to that of the rings

// The dryer blows to the right; (0, 0) is the middle of its mouth. Rotor, switch and hand are drawn
// around their own middles and have their places on it, rotor and switch half as large.
void drawDryer(stage::Drawing&);
void drawRotor(stage::Drawing&);
void drawSwitch(stage::Drawing&, double on);  // 1: its button is up and green, 0: down and grey
void drawHand(stage::Drawing&);               // a fist around the handle, with its arm
constexpr stage::Point rotorPlace{-215, 0}, switchPlace{-189, 90}, handle{-193, 145};
constexpr double partScale = 0.5;
void drawWholeDryer(stage::Drawing&);  // with switch and hand, switched on
// The air that leaves the mouth, as dashes that run away from it and fade; `time` in s.
void drawBreeze(stage::Drawing& pen, double time, double power);

}  // namespace mech_kridlo
