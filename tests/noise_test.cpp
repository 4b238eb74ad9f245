#include "common/noise.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

// The step from the last sample to the first one is like any other.
TEST(Noise, LeadsOverIntoItsBeginning) {
    for (const kit::Noise& noise :
         {kit::crowd, kit::rotor, kit::blower, kit::skis, kit::locomotive}) {
        const std::vector<float> sound = kit::noiseSound(noise);
        double largest = 0, loudest = 0;
        for (std::size_t i = 1; i < sound.size(); ++i) {
            largest = std::max(largest, std::abs(double(sound[i]) - sound[i - 1]));
            loudest = std::max(loudest, std::abs(double(sound[i])));
        }
        EXPECT_LE(std::abs(sound.front() - sound.back()), 0.5 * largest) << noise.depth;
        EXPECT_GT(loudest, 0.5 * noise.volume) << noise.depth;
        EXPECT_LT(loudest, 1) << noise.depth;
    }
}
