// A knob on a thin track. It tells its place when it is let go.
#pragma once

#include <functional>
#include <string>

#include "stage/item.h"

namespace kit {

struct KnobTrack {
    stage::Point start;
    double length;                              // px
    double from = 0;                            // the part of the track that the knob can't reach
    std::function<void(stage::Drawing&)> sign;  // on the knob, in a circle of radius 1; none: a
                                                // handle that goes along its track
    double radius = 23;                         // px: of the knob
};

class TrackKnob {
public:
    TrackKnob(stage::Item& scene, const std::string& knob, const std::string& track, bool upright,
              const KnobTrack&, std::function<void()> onRelease);
    double part() const;  // 0 at the track's start, 1 at its end
    void setPart(double);
    void show(bool);

private:
    const KnobTrack where;
    const bool upright;
    stage::Item &track, &knob;
    const std::function<void()> released;
};

}  // namespace kit
