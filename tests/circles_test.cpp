#include "common/circles.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(Circles, MeetOnTheChosenSide) {
    const stage::Point upper = kit::prusecikKruznic(0, 0, 10, 0, 10, 10, true),
                       lower = kit::prusecikKruznic(0, 0, 10, 0, 10, 10, false);
    EXPECT_NEAR(upper.x, 5, 1e-12);
    EXPECT_NEAR(upper.y, -5 * std::sqrt(3), 1e-12);
    EXPECT_NEAR(lower.y, 5 * std::sqrt(3), 1e-12);
    const stage::Point knee = kit::prusecikKruznic(0, 0, 0, 500, 342, 300, true);
    EXPECT_NEAR(knee.x, 201, 0.5);
    EXPECT_NEAR(kit::prusecikKruznic(0, 0, 70, 0, 30, 40, false).x, 30, 1e-9);
    EXPECT_TRUE(std::isnan(kit::prusecikKruznic(0, 0, 100, 0, 30, 40, true).x));
    EXPECT_TRUE(std::isnan(kit::prusecikKruznic(0, 0, 5, 0, 30, 10, true).y));
}
