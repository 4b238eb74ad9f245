// The ephemeris against what the sky did, or what almanacs give.
#include "sims/gravitation/common/celestial_sphere.h"

#include <gtest/gtest.h>

#include <chrono>
#include <cmath>

#include "stage/simulated_device.h"
#include "stage/stage.h"

namespace {

using kit::Body;
using kit::Position;

struct Date {
    int year, month, day, hour = 0, minute = 0;
};

std::int64_t instant(const Date& d) {
    using namespace std::chrono;
    const sys_days day = year(d.year) / d.month / d.day;
    return sys_seconds(day).time_since_epoch().count() + 3600 * d.hour + 60 * d.minute;
}

class Sky : public testing::Test {
protected:
    const Position& at(const Date& date, Body body) {
        sphere.setTime(instant(date), false);
        return sphere.get(body);
    }
    stage::Stage stage{std::make_unique<stage::SimulatedDevice>()};
    kit::celestialSphere sphere{50, 14};
};

TEST_F(Sky, GivesWhatAlmanacsGive) {
    const struct {
        Date date;
        Body body;
        double Position::*field;
        double value, within;
    } cases[] = {
        {{1992, 4, 12}, Body::Moon, &Position::longitude, 133.1627, 0.003},
        {{1992, 4, 12}, Body::Moon, &Position::latitude, -3.2291, 0.003},
        {{1992, 4, 12}, Body::Moon, &Position::distance, 368410, 10},
        {{1992, 4, 12}, Body::Moon, &Position::phase, 0.68, 0.005},
        {{1992, 10, 13}, Body::Sun, &Position::longitude, 199.9061, 0.001},
        {{1992, 10, 13}, Body::Sun, &Position::declination, -7.784, 0.001},
        {{1992, 12, 20}, Body::Venus, &Position::heliocentric_longitude, 26.1143, 0.001},
        {{1992, 12, 20}, Body::Venus, &Position::heliocentric_latitude, -2.6207, 0.001},
        {{1992, 12, 20}, Body::Venus, &Position::heliocentric_radius, 0.7246, 0.0001},
        // The nearest in 60,000 years.
        {{2003, 8, 27, 10}, Body::Mars, &Position::distance, 0.3727, 0.0001},
        {{2022, 9, 26, 20}, Body::Jupiter, &Position::distance, 3.953, 0.001},
        {{2000, 3, 20, 7, 35}, Body::Sun, &Position::right_ascension, 360, 0.002},  // the equinox
    };
    for (const auto& c : cases)
        EXPECT_NEAR(at(c.date, c.body).*c.field, c.value, c.within) << c.date.year;
}

TEST_F(Sky, MeetsAsItMet) {
    const struct {
        Date date;
        Body one, other;
        double apart;  // degrees of longitude
    } meetings[] = {
        {{2020, 12, 21, 18, 20}, Body::Jupiter, Body::Saturn, 0},  // the great conjunction
        {{2019, 11, 11, 15, 22}, Body::Mercury, Body::Sun, 0},     // Mercury before the Sun
        {{2024, 9, 21, 0, 17}, Body::Neptune, Body::Sun, 180},
        {{2024, 11, 17, 2, 45}, Body::Uranus, Body::Sun, 180},
        {{2026, 8, 12, 17, 37}, Body::Moon, Body::Sun, 0},    // a solar eclipse
        {{2026, 3, 3, 11, 38}, Body::Moon, Body::Sun, 180}};  // a lunar one
    for (const auto& m : meetings) {
        const double apart = at(m.date, m.one).longitude - sphere.get(m.other).longitude;
        EXPECT_NEAR(std::abs(std::remainder(apart, 360)), m.apart, 0.06) << m.date.year;
    }
}

// The sign of the phase tells waxing from waning, also next to new and full Moon.
TEST_F(Sky, TellsWaxingFromWaning) {
    const std::pair<Date, int> nights[] = {{{2026, 8, 12, 14}, -1}, {{2026, 8, 12, 21}, 1},
                                           {{2026, 8, 20}, 1},      {{2026, 8, 28, 1}, 1},
                                           {{2026, 8, 28, 8}, -1},  {{2026, 9, 4}, -1}};
    for (const auto& [date, sign] : nights)
        EXPECT_GT(at(date, Body::Moon).phase * sign, 0) << date.month << "/" << date.day;
}

// Azimuths count from the south over the west.
TEST_F(Sky, PutsTheSunWhereItStands) {
    const struct {
        Date date;
        double latitude, azimuth, height;
    } cases[] = {{{2026, 6, 21, 11, 6}, 50, 0, 63.4},     // noon, in the south
                 {{2026, 12, 21, 11, 2}, 50, 0, 16.6},    // and in winter
                 {{2026, 6, 21, 23, 6}, 50, 180, -16.6},  // midnight
                 {{2026, 3, 20, 17, 11}, 0, 90, 0},       // sunset in the west
                 {{2026, 12, 21, 11, 2}, -50, 180, 63.4}};
    for (const auto& c : cases) {
        sphere.nastavSouradnice(c.latitude, 14);
        const double azimuth = at(c.date, Body::Sun).azimuth;
        EXPECT_NEAR(std::remainder(azimuth - c.azimuth, 360), 0, 1) << c.latitude;
        EXPECT_NEAR(sphere.get(Body::Sun).height, c.height, 0.2) << c.latitude;
    }
}

TEST_F(Sky, KeepsTime) {
    sphere.nastavSouradnice(0, 0);
    sphere.setTime(946728000, false);  // noon on 1 January 2000
    EXPECT_EQ(sphere.julianDate, 2451545);
    EXPECT_NEAR(sphere.siderealTime, 280.46061837, 1e-6);
    EXPECT_EQ(sphere.julianDateDT, sphere.julianDate);
    sphere.setTime(-1, false);  // no other meaning than this second
    EXPECT_EQ(sphere.time, -1);
    sphere.setTime(instant({2060, 1, 1}), false);  // no end in 2038
    EXPECT_NEAR(sphere.get(Body::Sun).longitude, 280.5, 0.5);
    EXPECT_TRUE(std::isnan(sphere.get(Body::Earth).latitude));

    sphere.setPresentTime(true);
    EXPECT_EQ(sphere.time, 1773500940);  // the device's time
    EXPECT_NEAR(sphere.deltaT, 75.2, 0.1);
}

TEST(Ephemeris, KnowsHowFarDynamicalTimeIsAhead) {
    const std::pair<int, double> years[] = {{-501, 17218}, {0, 10583},  {1000, 1574}, {1650, 50},
                                            {1750, 13},    {1850, 7},   {1890, -6},   {1910, 10},
                                            {1930, 24},    {1950, 29},  {1975, 45},   {2000, 64},
                                            {2030, 78},    {2100, 203}, {2200, 442}};
    for (const auto& [year, seconds] : years)
        EXPECT_NEAR(kit::getDeltaT(instant({year, 1, 1})), seconds, 1) << year;
    const std::pair<double, double> angles[] = {{-30, 330}, {720, 0}, {540, 180}, {-180, 180}};
    for (const auto& [angle, folded] : angles) EXPECT_EQ(kit::fixed360(angle), folded);
}

}  // namespace
