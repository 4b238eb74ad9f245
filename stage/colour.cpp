#include "stage/colour.h"

#include <algorithm>
#include <cmath>

namespace stage {

namespace {
int byte(double value) { return int(std::clamp(value + 0.5, 0.0, 255.0)); }
}  // namespace

Colour mix(Colour a, Colour b, double part) {
    const auto channel = [&](int from, int to) { return byte(from + (to - from) * part); };
    return rgb(channel(red(a), red(b)), channel(green(a), green(b)), channel(blue(a), blue(b)));
}

ColourChange ColourChange::tint(Colour c) {
    return {{0, 0, 0}, {double(red(c)), double(green(c)), double(blue(c))}};
}

ColourChange ColourChange::brightness(double b) {
    b = std::clamp(b, -1.0, 1.0);
    const double kept = 1 - std::abs(b), white = b > 0 ? 255 * b : 0;
    return {{kept, kept, kept}, {white, white, white}};
}

Colour ColourChange::of(Colour c) const {
    return rgb(byte(factor[0] * red(c) + offset[0]), byte(factor[1] * green(c) + offset[1]),
               byte(factor[2] * blue(c) + offset[2]));
}

ColourChange operator*(const ColourChange& outer, const ColourChange& inner) {
    ColourChange both;
    for (int i = 0; i < 3; ++i) {
        both.factor[i] = outer.factor[i] * inner.factor[i];
        both.offset[i] = outer.factor[i] * inner.offset[i] + outer.offset[i];
    }
    return both;
}

}  // namespace stage
