#include "sims/mathematics/mat_pythagoras/water.h"

#include <gtest/gtest.h>

using mat_pythagoras::Tank;
using stage::Point;

// However a tank is tilted, all its rows together are as much water as it holds, to within one row.
TEST(Water, FillsATankAtEveryTilt) {
    for (const double side : {230.0, 138.0, 20.0}) {
        for (int tilt = 0; tilt <= 360; ++tilt) {
            const double a = stage::radians(tilt);
            const Point along = Point{std::cos(a), std::sin(a)} * side;
            const Point down = Point{-std::sin(a), std::cos(a)} * side;
            const Point first{480, 290};
            const Tank tank({first, first + along, first + along + down, first + down}, side, tilt);
            double water = 0;
            for (int height = 0; height < 2 * side; ++height) {
                if (const auto row = tank.row(height)) water += std::abs(row->to - row->from);
            }
            EXPECT_NEAR(water, side * side, side) << side << " px, " << tilt << " degrees";
        }
    }
}
