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
    MP3Pitch music;
    music.setRecording(recording);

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

TEST(ResampledMusic, StopsAndStartsWithoutAClick) {
    auto owned = std::make_unique<stage::SimulatedDevice>();
    stage::SimulatedDevice& device = *owned;
    stage::Stage stage(std::move(owned));
    MP3Pitch music;
    music.setRecording(std::vector<stage::SoundFrame>(100'000, {1, 1}));
    music.nastavHlasitost(1);
    float before = 0;
    for (const int level : {1, 0, 1}) {
        level == 0 ? music.zastavit() : music.spustit();
        device.advance(500);
        for (const stage::SoundFrame frame : device.heard()) {
            ASSERT_LT(std::abs(frame.left - before), 0.01f);
            before = frame.left;
        }
        EXPECT_EQ(before, level);
    }
}

TEST(ResampledMusic, GoesOnAfterAPauseWhereItWasHeardLast) {
    auto owned = std::make_unique<stage::SimulatedDevice>();
    stage::SimulatedDevice& device = *owned;
    stage::Stage stage(std::move(owned));
    constexpr int length = 100'000;
    std::vector<stage::SoundFrame> recording;
    for (int i = 0; i < length; ++i) recording.push_back({float(i) / length, 0});
    MP3Pitch music;
    music.setRecording(recording);
    music.nastavHlasitost(1);
    music.spustit();
    device.advance(500);
    const float last = device.heard().back().left;
    const double place = music.heard();
    music.zastavit();
    device.advance(500);
    music.spustit();
    music.position = place;
    device.advance(20);
    // 20 ms later, and at most 40 ms are left out.
    EXPECT_NEAR(device.heard().back().left, last + 0.06 * stage::soundRate / length, 0.001);
}
