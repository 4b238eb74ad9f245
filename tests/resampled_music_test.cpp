#include <gtest/gtest.h>

#include "sims/waves/kv_doppler/music.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

using kv_doppler::MP3Pitch;

// Every frame holds its own number on the left, its negative on the right.
TEST(ResampledMusic, IsReadFasterAndSlowerAndEndsInSilence) {
    stage::Stage stage(std::make_unique<stage::SimulatedDevice>());
    constexpr int length = 10'000, block = 3072;
    std::vector<stage::SoundFrame> recording;
    for (int i = 0; i < length; ++i) recording.push_back({float(i), float(-i)});
    MP3Pitch music(recording);

    const struct {
        double position, rate;
        int frames;  // that are heard of the block
    } cases[] = {{0, 1, block},         {5, 2, block},  {0.5, 0.5, block}, {7, 0, block},
                 {length - 101, 2, 50}, {length, 1, 0}, {1e9, 3, 0}};
    for (const auto& [position, rate, frames] : cases) {
        music.position = position;
        music.setRate(rate);
        const auto heard = music.sampleData();
        ASSERT_EQ(heard.size(), std::size_t(block));
        for (int i = 0; i < block; ++i) {
            const float expected = i < frames ? float(position + i * rate) : 0;
            ASSERT_FLOAT_EQ(heard[i].left, expected) << position << ' ' << i;
            ASSERT_FLOAT_EQ(heard[i].right, -expected);
        }
        EXPECT_EQ(music.position, position + block * rate);
    }
    music.setRate(-1);
    EXPECT_EQ(music.rate(), 0);
}
