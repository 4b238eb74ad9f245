#include <gtest/gtest.h>

#include "stage/simulated_device.h"

using namespace stage;

TEST(Device, CalendarFollowsTheZoneBothWays) {
    SimulatedDevice device({.time = "2026-03-14T15:09:00", .zone = "Europe/Prague"});
    device.advance(1500);
    const Moment now = device.now();
    EXPECT_EQ(now.sinceEpoch, 1773497341500.0);
    EXPECT_EQ(now.weekday, 6);
    EXPECT_EQ(now.second, 1);
    EXPECT_EQ(now.millisecond, 500);

    const struct {
        int year, month, day, hour, minute;
        double hoursSinceEpoch;
    } cases[] = {
        {1970, 1, 1, 1, 0, 0},         {1969, 12, 31, 23, 30, -1.5},
        {2026, 7, 1, 12, 0, 495250},    // summer time
        {2025, 18, 30, 36, 0, 495250},  // carried
        {2200, 1, 1, 0, 0, 2016143},    // beyond 32 bits of seconds
    };
    for (const auto& c : cases) {
        const double instant = device.instant(c.year, c.month, c.day, c.hour, c.minute);
        EXPECT_EQ(instant / 3600000, c.hoursSinceEpoch) << c.year;
        const Moment back = device.moment(instant);
        EXPECT_EQ(device.instant(back.year, back.month, back.day, back.hour, back.minute), instant);
    }
    EXPECT_EQ(device.moment(-1).year, 1970);  // one o'clock there, less a millisecond
    EXPECT_EQ(device.moment(-1).millisecond, 999);
    EXPECT_EQ(device.moment(NAN).sinceEpoch, 0);
    EXPECT_THROW(SimulatedDevice({.zone = "Nowhere"}), std::invalid_argument);
    EXPECT_THROW(SimulatedDevice({.time = "2026-03-14"}), std::invalid_argument);
}

// The right side, as one sees it, is always the same bit higher than the left one.
TEST(Device, AccelerationIsThatOfTheScreenHoweverItIsHeld) {
    const struct {
        int quarters;
        double x, y;  // toward the device's own right side, toward its own top
    } sensed[] = {{0, 0.1, 0.9}, {1, 0.9, -0.1}, {2, -0.1, -0.9}, {3, -0.9, 0.1}};
    for (const auto& [quarters, x, y] : sensed) {
        const Acceleration seen = asSeen({x, y, 0.4, 12}, quarters);
        EXPECT_EQ(seen.x, 0.1) << quarters;
        EXPECT_EQ(seen.y, 0.9) << quarters;
        EXPECT_EQ(seen.z, 0.4) << quarters;
        EXPECT_EQ(seen.time, 12) << quarters;
    }
}

TEST(Device, ChanceFollowsItsSeedAndOnlyWebAddressesOpen) {
    SimulatedDevice one({.seed = 7}), same({.seed = 7}), other({.seed = 8});
    double sum = 0;
    for (int i = 0; i < 10000; ++i) {
        const double drawn = one.random();
        ASSERT_TRUE(drawn >= 0 && drawn < 1);
        ASSERT_EQ(drawn, same.random());
        ASSERT_NE(drawn, other.random());
        sum += drawn;
    }
    EXPECT_NEAR(sum / 10000, 0.5, 0.02);

    for (const char* address :
         {"https://example.org/", "file:///etc/passwd", "http://a", "javascript:1"}) {
        one.openAddress(address);
    }
    EXPECT_EQ(one.opened, (std::vector<std::string>{"https://example.org/", "http://a"}));
}
