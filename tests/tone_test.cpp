#include "sims/waves/common/tone.h"

#include <gtest/gtest.h>

#include <cmath>

#include "stage/geometry.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

using sound::Tone;
using sound::Waveform;

namespace {

// The energy of one pure tone in a second of sound, and of all that is in it.
double energy(const std::vector<double>& heard, double frequency) {
    double s = 0, c = 0;
    for (std::size_t i = 0; i < heard.size(); ++i) {
        const double angle = 2 * stage::pi * frequency * double(i) / stage::soundRate;
        s += heard[i] * std::sin(angle);
        c += heard[i] * std::cos(angle);
    }
    return 2 * (s * s + c * c) / double(heard.size());
}
double energy(const std::vector<double>& heard) {
    double all = 0;
    for (const double x : heard) all += x * x;
    return all;
}

struct ToneTest : testing::Test {
    std::unique_ptr<stage::SimulatedDevice> owned = std::make_unique<stage::SimulatedDevice>();
    stage::SimulatedDevice& device = *owned;
    stage::Stage stage{std::move(owned)};

    std::vector<double> second() {
        device.advance(1000);
        std::vector<double> samples;
        for (const stage::SoundFrame frame : device.heard()) samples.push_back(frame.right);
        return samples;
    }
};

}  // namespace

// At high pitches a period is no whole number of samples, and they can't hold its overtones.
TEST_F(ToneTest, SoundsAtItsPitchAndNoOther) {
    const struct {
        double frequency;
        Waveform waveform;
    } tones[] = {{440, Waveform::sine},    {9999, Waveform::sine},    {19333, Waveform::sine},
                 {1234, Waveform::square}, {19333, Waveform::square}, {9999, Waveform::sawtooth},
                 {1234, Waveform::pulse},  {9999, Waveform::pulse}};
    for (const auto& [frequency, waveform] : tones) {
        device.advance(100);  // what is left of the one before fades out
        Tone tone(100, Tone::shortBlock, waveform);
        tone.play();
        tone.setFrequency(frequency);
        const std::vector<double> heard = second();
        double wanted = 0;
        for (int k = 1; k * frequency < stage::soundRate / 2; ++k)
            wanted += energy(heard, k * frequency);
        EXPECT_GT(energy(heard), 10) << frequency;
        EXPECT_GT(energy(heard, frequency), 0.05 * energy(heard)) << frequency;
        EXPECT_GT(wanted, 0.999 * energy(heard)) << frequency;
    }
    // Higher than the samples can tell: silence, not a lower tone.
    device.advance(100);
    Tone tone(75556);
    tone.play();
    EXPECT_EQ(energy(second()), 0);
}

// A new pitch is heard soon, and nothing clicks as it comes.
TEST_F(ToneTest, ChangesWithoutADelayOrAJump) {
    Tone tone(440);
    tone.play();
    device.advance(500);
    tone.setFrequency(660);
    tone.setFrequency(880);
    std::vector<double> heard = second();
    for (std::size_t i = 1; i < heard.size(); ++i)
        ASSERT_LT(std::abs(heard[i] - heard[i - 1]), 0.126) << i;
    heard.erase(heard.begin(), heard.begin() + 2205);
    EXPECT_GT(energy(heard, 880), 0.99 * energy(heard));
}

TEST_F(ToneTest, SoundsOnceAtATimeAndOnlyWhenAllowed) {
    Tone tone(440);
    tone.play();
    tone.play();
    EXPECT_TRUE(tone.hraje());
    EXPECT_EQ(stage::soundsPlaying(), 1);

    tone.zastavit();
    EXPECT_FALSE(tone.hraje());
    tone.spust();
    tone.play();  // while the last of the old one still fades out
    EXPECT_EQ(stage::soundsPlaying(), 1);

    tone.zastavit();
    tone.play();
    device.advance(100);
    EXPECT_EQ(stage::soundsPlaying(), 0);
}
