#include "common/number_text.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(Readouts, GroupTheWholePart) {
    const struct {
        double x;
        const char* text;
    } cases[] = {{0, "0.0"},
                 {0.05, "0.1"},
                 {-0.04, "-0.0"},
                 {-7.25, "-7.3"},
                 {999.95, "1 000.0"},
                 {-123, "-123.0"},
                 {-1234, "-1 234.0"},
                 {150000, "150 000.0"},
                 {1234567.8, "1 234 567.8"},
                 {6201.2499999999991, "6 201.3"}};
    for (const auto& c : cases) EXPECT_EQ(kit::jednaDesetinaSkupiny(c.x), c.text) << c.x;
}

TEST(Readouts, RoundToFixedDecimals) {
    const struct {
        int places;
        double x;
        const char* text;
    } cases[] = {{2, 0.5, "0.50"},
                 {2, 1.005, "1.01"},
                 {1, 9.96, "10.0"},
                 {2, -0.001, "-0.00"},
                 {2, 3e7, "30000000.00"},
                 {2, -4503599627370495.5, "-4503599627370495.50"},
                 {3, 9007199254740991, "9007199254740991.000"},
                 {2, NAN, "0.00"}};
    for (const auto& c : cases) EXPECT_EQ(kit::fixed(c.places, c.x), c.text) << c.x;
}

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

TEST(Readouts, CutDecimalsWithoutRounding) {
    const struct {
        int places;
        double x;
        const char* text;
    } cases[] = {{3, 98.4749, "98.474"},    {3, 0.007, "0.007"},
                 {3, 101.325, "101.325"},   {3, 4.35, "4.350"},
                 {1, 12.99, "12.9"},        {2, 7, "7.00"},
                 {1, 0.1 * 3 - 0.3, "0.0"}, {1, 192.59999999999997, "192.6"}};
    for (const auto& c : cases) EXPECT_EQ(kit::cutTo(c.places, c.x), c.text) << c.x;
}
