#include <gtest/gtest.h>

#include "sims/waves/kv_velmor/model.h"

using namespace kv_velmor;

namespace {

struct Machine {
    globalniVelmor state;
    std::vector<CvlnaVelmor> VLNY;
    RodTurns turns{};

    void send(double multiple, double faze = 0, bool dopredu = true) {
        VLNY.emplace_back(state, 0, faze, multiple, dopredu);
    }
    void run(int ticks) {
        for (int i = 0; i < ticks; ++i) {
            state.cas += prirustek;
            addUp(VLNY, turns);
        }
    }
    double degreesOf(int rod) const { return stage::degrees(turns[rod]); }
};

}  // namespace

TEST(TorsionWaveMachine, CarriesAHalfWaveUnchanged) {
    Machine s;
    s.send(1);
    s.run(20);
    const double shape[] = {0, -7.7, -14.7, -20.2, -23.8, -25, -23.8, -20.2, -14.7, -7.7, 0};
    for (int i = 0; i <= 10; ++i) EXPECT_NEAR(s.degreesOf(10 + i), shape[i], 0.05) << i;
    EXPECT_EQ(s.turns[9], 0);
    EXPECT_EQ(s.turns[21], 0);
}

TEST(TorsionWaveMachine, TurnsAHalfWaveOverAtAFixedEndOnly) {
    for (const double multiple : {0.5, 1.0, 2.0}) {
        for (const bool isFixed : {false, true}) {
            Machine s;
            s.state.PEVNYkonec = isFixed;
            s.send(multiple);
            double most = 0;  // degrees, of the end rod
            for (int i = 0; i < 90; ++i) {
                s.run(1);
                most = std::max(most, -s.degreesOf(60));
            }
            const auto which = testing::Message() << multiple << (isFixed ? " fixed" : " free");
            EXPECT_NEAR(most, isFixed ? 0 : multiple == 0.5 ? 38.04 : 40, 0.01) << which;
            // The half wave's middle is back at the rod 30 + a quarter wavelength.
            const int middle = 30 + int(5 * multiple);
            EXPECT_NEAR(s.degreesOf(middle), isFixed ? 25 : -25, 1.3) << which;
        }
    }
}

// Waves that turn the rods the same way are damped where they meet, opposite ones are not.
TEST(TorsionWaveMachine, AddsUpWhatMeets) {
    const double pi = stage::pi;
    const struct {
        std::vector<double> faze;
        double sum;  // degrees
    } cases[] = {{{pi, pi}, 40}, {{pi, pi, pi}, 52}, {{0, pi}, 0}};
    for (const auto& [faze, sum] : cases) {
        Machine s;
        for (const double f : faze) s.send(1, f);
        s.run(20);
        EXPECT_NEAR(s.degreesOf(15), sum, 1e-9);
    }
}

// Two that cancel leave nothing that would damp a third one.
TEST(TorsionWaveMachine, ForgetsWhatHasCancelled) {
    Machine one, three;
    one.send(1);
    for (const double faze : {0.0, stage::pi, 0.0}) three.send(1, faze);
    one.run(20);
    three.run(20);
    for (int i = 0; i < pocetKyvadel; ++i) EXPECT_NEAR(three.turns[i], one.turns[i], 1e-9) << i;
}
