#include "sims/mechanics/mech_sily/construction.h"

#include <algorithm>

#include "stage/palette.h"

namespace mech_sily {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour helpColour = 0x6C7A89, weightColour = palette::accent,
                        alongColour = palette::halt, intoColour = palette::position;

Point fromMiddle(double down, double in) { return crateMiddle + downhill * down + inward * in; }

// The triangle's right angle, when one of its sides lies along a line to be drawn: along the slope
// through the crate's middle and through the weight's tip, across it through both.
const Point alongMiddle = fromMiddle(95, 0), alongTip = fromMiddle(95, partInto),
            acrossMiddle = fromMiddle(0, 131), acrossTip = fromMiddle(partAlong, 131);
// Beside the slope the tools lie ready.
const Point triangleAside{630, 322}, rulerAside{522, 30};

}  // namespace

const std::vector<Stroke>& strokes() {
    static const std::vector<Stroke> all{
        {crateMiddle, fromMiddle(partAlong, partInto), 3, 9, weightColour, 5, "F_G", {-39, -32}},
        {fromMiddle(92, 0), fromMiddle(-70, 0), 17, 22, helpColour},
        {fromMiddle(0, -14), fromMiddle(0, 128), 32, 38, helpColour},
        {fromMiddle(92, partInto), fromMiddle(-30, partInto), 62, 72, helpColour},
        {fromMiddle(partAlong, -16), fromMiddle(partAlong, 128), 84, 90, helpColour},
        // Their labels: clear of the sliding crate, and where no pencil lies.
        {crateMiddle, fromMiddle(partAlong, 0), 96, 102, alongColour, 5, "F_1", {-46, -62}},
        {crateMiddle, fromMiddle(0, partInto), 110, 123, intoColour, 5, "F_2", {16, -8}}};
    return all;
}

const std::vector<Keyframe>& triangle() {
    static const std::vector<Keyframe> keys{
        {11, triangleAside, -90},        {16, alongMiddle, -slopeAngle},
        {23, alongMiddle, -slopeAngle},  // along, through the middle
        {24, alongMiddle, -slopeAngle},  {30, acrossMiddle, -slopeAngle},
        {39, acrossMiddle, -slopeAngle},  // across
        {40, acrossMiddle, -slopeAngle}, {47, alongMiddle, -slopeAngle},
        {50, alongMiddle, -slopeAngle},  {60, alongTip, -slopeAngle},
        {73, alongTip, -slopeAngle},  // it slides to the tip
        {74, alongTip, -slopeAngle},     {78, acrossMiddle, -slopeAngle},
        {83, acrossTip, -slopeAngle},    {91, acrossTip, -slopeAngle},
        {95, triangleAside, -90}};
    return keys;
}

// The ruler lies along the side on which the triangle slides.
const std::vector<Keyframe>& ruler() {
    static const std::vector<Keyframe> keys{{11, rulerAside, 90},
                                            {16, fromMiddle(95, -140), 90 - slopeAngle},
                                            {24, fromMiddle(95, -140), 90 - slopeAngle},
                                            {30, fromMiddle(85, 131), -slopeAngle},
                                            {40, fromMiddle(85, 131), -slopeAngle},
                                            {47, fromMiddle(95, -140), 90 - slopeAngle},
                                            {74, fromMiddle(95, -140), 90 - slopeAngle},
                                            {78, fromMiddle(85, 131), -slopeAngle},
                                            {91, fromMiddle(85, 131), -slopeAngle},
                                            {95, rulerAside, 90}};
    return keys;
}

Keyframe atFrame(const std::vector<Keyframe>& keys, int frame) {
    if (frame <= keys.front().frame) return keys.front();
    const auto next =
        std::find_if(keys.begin(), keys.end(), [&](const Keyframe& k) { return k.frame >= frame; });
    if (next == keys.end()) return keys.back();
    const Keyframe &a = *(next - 1), &b = *next;
    const double t = stage::smooth(frame, a.frame, b.frame);
    return {frame, a.place + (b.place - a.place) * t, a.turn + (b.turn - a.turn) * t};
}

}  // namespace mech_sily
