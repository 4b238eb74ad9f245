// The construction as data: what is drawn on the sheet between which frames, and where the tools
// are.
#pragma once

#include <vector>

#include "stage/colour.h"
#include "stage/geometry.h"

namespace mech_sily {

// A crate on a slope of 30 degrees. `downhill` points down the slope, `inward` into it.
constexpr double slopeAngle = 30;
constexpr stage::Point slopeFoot{50, 335}, crateMiddle{284, 165};
constexpr stage::Point downhill{-0.8660254037844386, 0.5}, inward{0.5, 0.8660254037844386};
// px: the weight's arrow, which points straight down, and its parts along the slope and into it.
constexpr double weight = 130, partAlong = weight * downhill.y, partInto = weight * inward.y;

constexpr int stepCount = 8;
// The first and the last frame of each step; index 0 is the empty sheet.
constexpr int firstFrames[stepCount + 1] = {1, 2, 11, 24, 40, 74, 92, 104, 126};
constexpr int lastFrames[stepCount + 1] = {1, 10, 23, 39, 73, 91, 103, 125, 170};

struct Stroke {  // drawn by the pencil from frame to frame
    stage::Point from, to;
    int first, last;
    stage::Colour colour;
    double width = 0;              // 0: a dashed help line
    const char* label = "";        // of a force,
    stage::Point labelPlace = {};  // from its tip
};
const std::vector<Stroke>& strokes();

struct Keyframe {  // a tool's place at a frame; between two it glides
    int frame;
    stage::Point place;
    double turn;  // degrees
};
const std::vector<Keyframe>& triangle();
const std::vector<Keyframe>& ruler();

Keyframe atFrame(const std::vector<Keyframe>&, int frame);

}  // namespace mech_sily
