#include "sims/mechanics/mech_pohyb/motion.h"

#include <algorithm>
#include <cmath>

#include "common/colours.h"
#include "stage/numbers.h"

namespace mech_pohyb {

double Run::distance(double t) const {
    switch (motion) {
        case Motion::accelerated:
            return zrychleni * t * t / 2;
        case Motion::decelerated:
            return rychlost0 * t - zrychleni * t * t / 2;
        default:
            return rychlost0 * t;
    }
}

double Run::speed(double t) const {
    switch (motion) {
        case Motion::accelerated:
            return zrychleni * t;
        case Motion::decelerated:
            return rychlost0 - zrychleni * t;
        default:
            return rychlost0;
    }
}

void UsedValues::clear() { std::fill(used.begin(), used.end(), false); }

int UsedValues::findFree(int i) {
    const int n = int(used.size());
    for (int k = 0; k < n; ++k) {
        const int j = (i + k) % n;
        if (used[j]) continue;
        mark(j);
        return j;
    }
    return i;
}

namespace {

stage::Colour darkenColor(stage::Colour colour, double percent) {
    const double left = 1 - std::clamp(percent, 0.0, 100.0) / 100;
    const auto byte = [left](int c) { return int(stage::rounded(c * left)); };
    return stage::rgb(byte(stage::red(colour)), byte(stage::green(colour)),
                      byte(stage::blue(colour)));
}

constexpr double lastHue = 302;  // degrees: of the largest value, a violet

struct Range {  // values whose colours are darkened, most in the middle
    double from, to, middle, half;
};

stage::Colour runColour(double hue, double x, const Range& range) {
    const stage::Colour pure = kit::HSB2RGB(std::floor(hue), 100, 100);
    const bool isInside = x > range.from && x < range.to;
    return isInside ? darkenColor(pure, 60 * (range.half - std::abs(range.middle - x)) / range.half)
                    : pure;
}

}  // namespace

stage::Colour speedColour(double v) {
    return runColour(v * lastHue / topSpeed, v, {2, 23, 12, 10});
}
stage::Colour accelerationColour(double a) { return runColour(a * lastHue / 10, a, {2, 7, 4, 2}); }

}  // namespace mech_pohyb
