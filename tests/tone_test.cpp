#include "sims/waves/kv_zvuk/tone.h"

#include <gtest/gtest.h>

#include "stage/simulated_device.h"
#include "stage/stage.h"

using namespace kv_zvuk;

TEST(TonePeriod, IsSampledInWholeSamples) {
    const struct {
        double frequency;
        std::size_t samples;
    } lengths[] = {{440, 101}, {20, 2205}, {100, 441}, {14700, 3},
                   {20000, 3}, {28, 1576}, {2100, 22}};
    for (const auto& [frequency, samples] : lengths) {
        for (const Vlna typ : {sinus, obdelnik, puls, pila})
            EXPECT_EQ(perioda(frequency, typ).size(), samples) << frequency;
    }
    EXPECT_EQ(perioda(20000, obdelnik), std::vector<double>({1, 1, 0}));
    EXPECT_EQ(perioda(20000, puls), std::vector<double>({1, 1, 1}));
    EXPECT_NEAR(perioda(20000, pila)[2], 0.907, 1e-3);
    EXPECT_NEAR(perioda(440, sinus)[25], 0.999994, 1e-6);
    const std::vector<double> pulses = perioda(440, puls);
    for (std::size_t i = 0; i < pulses.size(); ++i)
        EXPECT_EQ(pulses[i], i < 2 || i == 50 || i == 51) << i;
}

TEST(Tone, SoundsOnlyOnceItWasAllowedTo) {
    auto owned = std::make_unique<stage::SimulatedDevice>();
    stage::SimulatedDevice& device = *owned;
    stage::Stage stage(std::move(owned));
    Tone tone(14700, 8192, pila);
    tone.zastavit();
    tone.play();
    device.advance(100);
    EXPECT_EQ(stage::soundsPlaying(), 0);

    tone.zastavit();
    tone.spust();
    tone.play();
    tone.play();
    EXPECT_TRUE(tone.hraje());
    EXPECT_EQ(stage::soundsPlaying(), 1);
    device.advance(1000);
    for (std::size_t i = 0; i < device.heard().size(); ++i)
        ASSERT_NEAR(device.heard()[i].right, i % 3 / 3.0, 1e-6) << i;

    tone.zastavit();
    device.advance(1000);  // what was computed sounds to its end
    EXPECT_EQ(stage::soundsPlaying(), 0);
    EXPECT_FALSE(tone.hraje());
}
