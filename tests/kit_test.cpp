#include <gtest/gtest.h>

#include <cmath>

#include "common/circles.h"
#include "common/number_text.h"

TEST(Readouts, RoundHalvesUpAndKeepTheSign) {
    const struct {
        double x;
        const char *two, *one;
    } cases[] = {{0, "0.00", "0.0"},        {3.14159265, "3.14", "3.1"},   {0.125, "0.13", "0.1"},
                 {0.25, "0.25", "0.3"},     {1234.5, "1234.50", "1234.5"}, {-0.5, "-0.50", "-0.5"},
                 {-0.001, "-0.00", "-0.0"}, {12.34, "12.34", "12.3"}};
    for (const auto& c : cases) {
        EXPECT_EQ(kit::dveDesetiny(c.x), c.two) << c.x;
        EXPECT_EQ(kit::jednaDesetina(c.x), c.one) << c.x;
    }
}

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
