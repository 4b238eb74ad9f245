#include "sims/mathematics/mat_pythagoras/water.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace mat_pythagoras {
namespace {

// For every eighth of a turn: the corners from the lowest to the highest, and the walls between
// which a row lies that is higher than the second and lower than the third.
struct Eighth {
    int order[4];
    int toOpposite;
    bool usesTangent;
};
constexpr Eighth eighths[]{{{3, 4, 2, 1}, -1, true},  {{3, 2, 4, 1}, 1, false},
                           {{2, 3, 1, 4}, -1, false}, {{2, 1, 3, 4}, 1, true},
                           {{1, 2, 4, 3}, -1, true},  {{1, 4, 2, 3}, 1, false},
                           {{4, 1, 3, 2}, -1, false}, {{4, 3, 1, 2}, 1, true}};

}  // namespace

Tank::Tank(const std::array<stage::Point, 4>& corners, double side, double tilt)
    : side(side), tilt(tilt) {
    const Eighth& eighth = eighths[std::min(int(tilt / 45), 7)];
    const auto corner = [&](int i) { return corners[eighth.order[i] - 1]; };
    lowest = corner(0);
    highest = corner(3);
    for (int i = 0; i < 3; ++i) heights[i] = int(stage::rounded(lowest.y - corner(i + 1).y));
    toOpposite = eighth.toOpposite;
    usesTangent = eighth.usesTangent;
}

std::optional<Tank::Row> Tank::row(int height) const {
    const double theta = stage::radians(tilt), tan = std::tan(theta), cot = 1 / tan;
    if (height < 0 || height >= heights[2]) return {};
    if (height < heights[0]) return Row{-height * cot, height * tan};
    if (height < heights[1]) {
        const double wall = usesTangent ? height * tan : -height * cot;
        const double width = side / std::abs(usesTangent ? std::cos(theta) : std::sin(theta));
        return Row{wall, wall + toOpposite * width};
    }
    if (std::fmod(tilt, 90) == 0) return {};
    const double fromTop = heights[2] - height, x = highest.x - lowest.x;
    return Row{x + fromTop * cot, x - fromTop * tan};
}

}  // namespace mat_pythagoras
