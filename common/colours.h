#pragma once

#include "stage/colour.h"

namespace kit {

// Hue in degrees (from -360 upward), saturation and brightness in percent; fractions are dropped.
stage::Colour HSB2RGB(double hue, double saturation, double brightness);

struct HSB {
    int hue, saturation, brightness;  // degrees, percent, percent
};
HSB RGB2HSB(stage::Colour);

// How light a colour is to the eye, 0 to 255 as its channels.
constexpr double lightness(stage::Colour c) {
    return 0.3 * stage::red(c) + 0.59 * stage::green(c) + 0.11 * stage::blue(c);
}

// As the eye sees light of so many nanometres; black outside 350 to 790.
stage::Colour getColorFromWaveLength(int nm);

}  // namespace kit
