#include "stage/numbers.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>
#include <random>

using namespace stage;

TEST(Numbers, RoundedWithHalvesUp) {
    const struct {
        double x, expected;
    } cases[] = {{0.5, 1},
                 {1.5, 2},
                 {2.5, 3},
                 {-0.5, 0},
                 {-1.5, -1},
                 {-2.5, -2},
                 {-0.51, -1},
                 {0.49999999999999994, 0},
                 {-1e-20, 0},
                 {4503599627370497, 4503599627370497},
                 {2251799813685248.5, 2251799813685249},
                 {-1e300, -1e300},
                 {INFINITY, INFINITY}};
    for (const auto& c : cases) EXPECT_EQ(rounded(c.x), c.expected) << c.x;
    EXPECT_TRUE(std::isnan(rounded(NAN)));
}

TEST(Numbers, CutTo32Bits) {
    const struct {
        double x;
        std::int32_t whole;
        std::uint32_t natural;
    } cases[] = {
        {2.9, 2, 2},
        {-2.9, -2, 4294967294u},
        {-0.5, 0, 0},
        {2147483647.5, 2147483647, 2147483647u},
        {2147483648.0, std::numeric_limits<std::int32_t>::min(), 2147483648u},
        {-2147483649.0, 2147483647, 2147483647u},
        {4294967296.0 * 3 + 7.5, 7, 7},
        {9007199254740994.0, 2, 2},
        {1e300, 0, 0},
        {INFINITY, 0, 0},
        {-INFINITY, 0, 0},
        {NAN, 0, 0},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(cut(c.x), c.whole) << c.x;
        EXPECT_EQ(cutUnsigned(c.x), c.natural) << c.x;
    }
}

TEST(Numbers, TheShortestTextThatReadsBack) {
    const struct {
        double x;
        const char* expected;
    } cases[] = {
        {0, "0"},
        {-0.0, "0"},
        {14.1, "14.1"},
        {-0.25, "-0.25"},
        {100, "100"},
        {0.1 + 0.2, "0.30000000000000004"},
        {1e-6, "0.000001"},
        {9.99e-7, "9.99e-7"},
        {5e-324, "5e-324"},
        {1e20, "100000000000000000000"},
        {1e21, "1e+21"},
        {123456789012345680000.0, "123456789012345680000"},
        {-98765432109876540000.0, "-98765432109876540000"},
        {9007199254740992, "9007199254740992"},
        {1.7976931348623157e308, "1.7976931348623157e+308"},
        {NAN, "NaN"},
        {INFINITY, "Infinity"},
        {-INFINITY, "-Infinity"},
    };
    for (const auto& c : cases) EXPECT_EQ(text(c.x), c.expected);

    std::mt19937_64 chance(1);
    for (int i = 0; i < 20'000; ++i) {
        const double x = std::ldexp(double(std::int64_t(chance())), int(chance() % 200) - 140);
        ASSERT_EQ(number(text(x)), x) << text(x);
    }
}

TEST(Numbers, TextsThatAreNumbers) {
    const struct {
        const char* text;
        double expected;
    } cases[] = {{"", 0},         {"  \t", 0},  {" 3.5\n", 3.5}, {"+2", 2},
                 {"-2e3", -2000}, {".5", 0.5},  {"5.", 5},       {"+-2", NAN},
                 {"2 m", NAN},    {"1,5", NAN}, {"-", NAN},      {"x", NAN}};
    for (const auto& c : cases) {
        const double found = number(c.text);
        EXPECT_TRUE(found == c.expected || (std::isnan(found) && std::isnan(c.expected)))
            << c.text << ": " << found;
    }
}
