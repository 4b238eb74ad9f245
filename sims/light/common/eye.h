// An eye cut open along its axis, light coming from the left: a bright wall around a dark room,
// with the retina at the back of it. Lengths in radii of the retina, whose middle lies at (0, 0).
#pragma once

#include "stage/drawing.h"

namespace kit {

constexpr double eyeLensX = -0.62;      // where the lens stands
constexpr double eyePupil = 0.36;       // half its height
constexpr double eyeLensHeight = 0.45;  // half the lens's height

// The eye without its lens; its optic nerve is `nerve` px long.
void eye(stage::Drawing&, double radius, double nerve = 0);
// The nerve alone, to lie behind the eye: in the backdrop if it runs out of the scene.
void eyeNerve(stage::Drawing&, double radius, double length);
// The lens alone, around its own middle. The muscle presses it from 0, flat and looking far away,
// to 1, round and looking at what is near.
void eyeLens(stage::Drawing&, double radius, double pressed);
// The eye with its lens in it.
void wholeEye(stage::Drawing&, double radius, double pressed, double nerve = 0);

}  // namespace kit
