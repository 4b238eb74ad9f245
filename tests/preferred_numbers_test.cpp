#include "sims/electricity/common/preferred_numbers.h"

#include <gtest/gtest.h>

#include <vector>

namespace {

using Step = int (*)(int);

// What repeated taps on one digit give.
std::vector<int> walk(Step step, int from, std::size_t taps) {
    std::vector<int> all;
    for (int value = from; all.size() < taps;) all.push_back(value = step(value));
    return all;
}

TEST(PreferredNumbers, DigitsStepThroughTheSeries) {
    const struct {
        Step step;
        int from;
        std::vector<int> taps;
    } cases[]{
        {kit::najdiDalsiE192_100, 0, {101, 203, 301, 402, 505, 604, 706, 806, 909, 0}},
        {kit::najdiPredchoziE192_100, 0, {988, 898, 796, 698, 597, 499, 397, 298, 198, 0}},
        {kit::najdiDalsiE192_10, 523, {530, 542, 556, 562, 576, 583, 590, 505, 511, 523}},
        {kit::najdiPrechoziE192_10, 523, {517, 505, 597, 590, 583}},
        {kit::najdiPrechoziE192_10, 203, {200, 298}},
        {kit::najdiDalsiE192_10, 909, {920}},
        {kit::najdiDalsiE192_1, 100, {101, 102, 104, 105, 106, 107, 109, 100}},
        {kit::najdiPredchoziE192_1, 100, {109, 107}},
        {kit::najdiDalsiE192_1, 0, {0}},
        {kit::najdiDalsiE24_10, 0, {11, 22, 33, 43, 51, 62, 75, 82, 91, 0}},
        {kit::najdiPredchoziE24_10, 0, {91, 82, 75, 68, 56, 47, 39, 27, 18, 0}},
        {kit::najdiDalsiE24_1, 39, {30, 33, 36, 39}},
        {kit::najdiPredchoziE24_1, 30, {39}},
    };
    for (const auto& c : cases) EXPECT_EQ(walk(c.step, c.from, c.taps.size()), c.taps) << c.from;
}

TEST(PreferredNumbers, SomeStandAloneInTheirTen) {
    int alone = 0;
    for (int value = 100; value < 1000; ++value)
        alone += kit::najdiE192(value) > 0 && kit::zjistiPocetE192(value, 2) == 0;
    EXPECT_EQ(alone, 40);
    for (const int value : {0, 75, 82, 91}) EXPECT_EQ(kit::zjistiPocetE24(value), 0) << value;
}

}  // namespace
