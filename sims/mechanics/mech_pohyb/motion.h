// Motion along a straight road: even, speeding up from rest, or slowing down to a stop.
#pragma once

#include <vector>

#include "stage/colour.h"

namespace mech_pohyb {

constexpr double prirustek = 1 / 24.0;                  // s: a frame
constexpr double topSpeed = 120 / 3.6 + 0.2;            // m/s: the slider's end
constexpr int speedCount = 33, accelerationCount = 10;  // what runs choose their values from

enum class Motion { uniform, accelerated, decelerated };

struct Run {
    Motion motion = Motion::uniform;
    double rychlost0 = 0;  // m/s at its start
    double zrychleni = 0;  // acceleration in m/s^2; when slowing down, the deceleration

    double distance(double t) const;  // m
    double speed(double t) const;     // m/s
};

// Which of some values have been run already.
class UsedValues {
public:
    explicit UsedValues(int count) : used(std::size_t(count)) {}
    void clear();
    void mark(int i) { used[i] = true; }
    int findFree(int i);  // i or the next free one, after the last the first; marks it

private:
    std::vector<bool> used;
};

// A run's colour: its hue says how large the value is, and mid-range colours are darker, to tell
// them apart.
stage::Colour speedColour(double v);
stage::Colour accelerationColour(double a);

}  // namespace mech_pohyb
