// What stands around the Earth and the satellite: the controls' card, the worked example.
#pragma once

#include "sims/gravitation/gp_geostacionarni/model.h"
#include "stage/module.h"

namespace gp_geostacionarni {

// As large as the widest orbit needs, seen from a pole.
constexpr stage::SceneSize sceneSize{.width = 1120, .height = 700};
constexpr stage::Point earthMiddle{404, 350}, closeMiddle{560, 400};

constexpr stage::Rect cardBox{738, 18, 330, 238}, exampleBox{738, 274, 330, 250};
constexpr double readoutX = 756;                 // px: the readouts' left end
constexpr double rowPitch = 34;                  // px from row to row
constexpr stage::Point distanceTrack{786, 196};  // the slider's left end
constexpr stage::Point smallEarth{942, 98};      // which the eye looks at
constexpr double eyeDistance = 56;               // px: from there to the eye

constexpr stage::Colour geoColour = 0xF0A500;  // the geostationary orbit

void drawCard(stage::Drawing&);
void drawExample(stage::Drawing&);
// The eye that looks to (0, 0) from the right.
void drawEye(stage::Drawing&);
// A sign in a circle of radius 1: worked out on paper.
void exampleSign(stage::Drawing&);

// The orbit, as flat as it is seen, for `half` degrees to each side of its nearest point.
void drawOrbit(stage::Drawing&, const Model&, double half);
// The `half` of the part that passes before the Earth.
double beforeEarth(const Model&);

}  // namespace gp_geostacionarni
