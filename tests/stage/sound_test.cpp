#include "stage/sound.h"

#include <gtest/gtest.h>

#include <cmath>

#include "stage/mixer.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

using namespace stage;

namespace {

class SoundTest : public testing::Test {
protected:
    // What is heard in the next `frames` frames, on the left.
    std::vector<float> hear(int frames) {
        device.advance((frames + 0.01) / soundRate * 1000);
        std::vector<float> left;
        for (const SoundFrame frame : device.heard()) left.push_back(frame.left);
        return left;
    }

    Stage stage{std::make_unique<SimulatedDevice>(SimulatedDevice::Settings{.microphone = true})};
    SimulatedDevice& device = static_cast<SimulatedDevice&>(stage.device());
};

using Heard = std::vector<float>;

}  // namespace

TEST_F(SoundTest, EveryStartPlaysOverTheOthersWithItsOwnVolume) {
    Sound bang("rana", std::vector<float>{0.25f, 0.5f, 0.125f});
    Sound wide("wide", std::vector<SoundFrame>{{0.5f, -0.5f}});
    bang.play();
    EXPECT_EQ(hear(1), Heard({0.25f}));
    Playback second = bang.play(0.5);
    wide.play(13.0 / 12);
    EXPECT_EQ(hear(4), Heard({1, 0.125f + 0.25f, 0.0625f, 0}));
    EXPECT_EQ(device.heard()[0].right, 0.5f + 0.125f - 0.5f);
    EXPECT_FALSE(second.isPlaying());
    EXPECT_EQ(soundsStarted("rana"), 2);
    EXPECT_EQ(soundsStarted("wide"), 1);
    EXPECT_EQ(soundsStarted("none"), 0);
    EXPECT_EQ(soundsPlaying(), 0);
}

TEST_F(SoundTest, ARecordingIsRepeatedFromItsOffset) {
    std::vector<float> steps(441);  // 10 ms
    for (int i = 0; i < 441; ++i) steps[i] = float(i) / 1000;
    Sound engine("engine", steps);
    engine.play(1, 2, 9.966);  // the last two frames
    EXPECT_EQ(hear(5), Heard({0.439f, 0.44f, 0.439f, 0.44f, 0}));
    for (const double beyond : {10.0, 1e300, double(INFINITY)}) {
        EXPECT_TRUE(engine.play(1, 999, beyond).isPlaying());
        EXPECT_EQ(hear(1), Heard({0}));
        EXPECT_EQ(soundsPlaying(), 0);
    }
}

TEST_F(SoundTest, VolumeAndStopActAtOnceWithoutAClick) {
    Sound level("level", std::vector<float>(4410, 1.0f));
    Playback playback = level.play(NAN, 99);
    EXPECT_EQ(hear(1), Heard({0}));
    playback.setVolume(2);
    const Heard rising = hear(441);
    EXPECT_EQ(rising.back(), 1);
    playback.stop();
    EXPECT_FALSE(playback.isPlaying());
    const Heard falling = hear(441);
    EXPECT_EQ(falling.back(), 0);
    for (const Heard& heard : {rising, falling}) {
        for (std::size_t i = 1; i < heard.size(); ++i)
            EXPECT_LT(std::abs(heard[i] - heard[i - 1]), 0.01f);
    }
    level.play(1, 99);
    level.play(1, 99);
    stopSounds();
    EXPECT_EQ(soundsPlaying(), 0);
}

TEST_F(SoundTest, AComputedSoundIsAskedAheadUntilItGivesNothing) {
    int asked = 0;
    Sound tone("tone", [&] {
        ++asked;
        return std::vector<SoundFrame>(asked <= 3 ? 8192 : 0, {float(asked) / 4, 0});
    });
    Playback playback = tone.play();
    EXPECT_EQ(asked, 0);  // between frames, never inside a call of the simulation's
    hear(1);
    EXPECT_EQ(asked, 1);
    const Heard heard = hear(3 * 8192);
    EXPECT_EQ(asked, 4);
    EXPECT_EQ(heard[8190], 0.25f);
    EXPECT_EQ(heard[8191], 0.5f);
    EXPECT_EQ(heard[3 * 8192 - 2], 0.75f);
    EXPECT_EQ(heard[3 * 8192 - 1], 0);
    EXPECT_FALSE(playback.isPlaying());
}

TEST_F(SoundTest, ASoundEndsWithItsOwner) {
    int asked = 0;
    {
        Sound hum("hum", [&] { return ++asked, std::vector<SoundFrame>(8192, {1, 1}); });
        hum.play();
        hear(10);
    }
    EXPECT_EQ(soundsPlaying(), 0);
    EXPECT_EQ(hear(44100).back(), 0);
    EXPECT_EQ(asked, 1);
}

TEST_F(SoundTest, AComputedSoundMayBeStoppedBeforeItsFirstBlock) {
    Sound hum("hum", [] { return std::vector<SoundFrame>(8192, {1, 1}); });
    for (int i = 0; i < 100; ++i) {
        hum.play();
        hum.stop();
    }
    hear(10);
    EXPECT_EQ(device.mixer().voicesHeld(), 0);
}

TEST_F(SoundTest, TheMicrophoneHearsWhileItListens) {
    std::vector<float> heard;
    Microphone microphone(
        [&](const Samples& samples) { heard.insert(heard.end(), samples.begin(), samples.end()); });
    EXPECT_TRUE(Microphone::exists());
    microphone.gain = 75;
    microphone.silence = 5;
    microphone.silenceTimeout = 1000;
    device.speak({0.5f});
    microphone.start();
    device.speak({0.25f, -0.5f, 0.9f});
    EXPECT_EQ(heard, std::vector<float>({0.375f, -0.75f, 1}));
    EXPECT_EQ(microphone.activity(), 100);
    device.speak({0});  // between two crests
    EXPECT_NEAR(microphone.activity(), 100, 0.1);
    device.advance(900);
    device.speak(Samples(44100, 0.02f));
    EXPECT_NEAR(microphone.activity(), 3, 1e-6);
    device.advance(100);
    EXPECT_EQ(microphone.activity(), 0);
    microphone.stop();
    device.speak({1});
    EXPECT_EQ(heard.size(), 3u + 1 + 44100);

    microphone.start();
    device.speak({1});
    microphone.stop();
    microphone.start();  // what was loud before is over
    EXPECT_EQ(microphone.activity(), 0);
}
