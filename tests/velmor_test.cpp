#include <gtest/gtest.h>

#include "sims/waves/kv_velmor/model.h"

using namespace kv_velmor;

namespace {

struct Stroj {
    globalniVelmor stav;
    std::vector<CvlnaVelmor> VLNY;
    Vychylky uhly{};

    void posli(double nasobek, double faze = 0, bool dopredu = true) {
        VLNY.emplace_back(stav, 0, faze, nasobek, dopredu);
    }
    void bez(int tiku) {
        for (int i = 0; i < tiku; ++i) {
            stav.cas += prirustek;
            secti(VLNY, uhly);
        }
    }
    double stupne(int tyc) const { return stage::degrees(uhly[tyc]); }
};

}  // namespace

TEST(TorsionWaveMachine, CarriesAHalfWaveUnchanged) {
    Stroj s;
    s.posli(1);
    s.bez(20);
    const double tvar[] = {0, -7.7, -14.7, -20.2, -23.8, -25, -23.8, -20.2, -14.7, -7.7, 0};
    for (int i = 0; i <= 10; ++i) EXPECT_NEAR(s.stupne(10 + i), tvar[i], 0.05) << i;
    EXPECT_EQ(s.uhly[9], 0);
    EXPECT_EQ(s.uhly[21], 0);
}

TEST(TorsionWaveMachine, TurnsAHalfWaveOverAtAFixedEndOnly) {
    for (const double nasobek : {0.5, 1.0, 2.0}) {
        for (const bool pevny : {false, true}) {
            Stroj s;
            s.stav.PEVNYkonec = pevny;
            s.posli(nasobek);
            double nejvic = 0;  // degrees, of the end rod
            for (int i = 0; i < 90; ++i) {
                s.bez(1);
                nejvic = std::max(nejvic, -s.stupne(60));
            }
            const auto pripad = testing::Message() << nasobek << (pevny ? " fixed" : " free");
            EXPECT_NEAR(nejvic, pevny ? 0 : nasobek == 0.5 ? 38.04 : 40, 0.01) << pripad;
            // Its middle is back at the rod 30 + a quarter wavelength.
            const int stred = 30 + int(5 * nasobek);
            EXPECT_NEAR(s.stupne(stred), pevny ? 25 : -25, 1.3) << pripad;
        }
    }
}

// What turns one way is damped where it meets, what turns two ways is not.
TEST(TorsionWaveMachine, AddsUpWhatMeets) {
    const double pi = stage::pi;
    const struct {
        std::vector<double> faze;
        double soucet;  // degrees
    } pripady[] = {{{pi, pi}, 40}, {{pi, pi, pi}, 52}, {{0, pi}, 0}};
    for (const auto& [faze, soucet] : pripady) {
        Stroj s;
        for (const double f : faze) s.posli(1, f);
        s.bez(20);
        EXPECT_NEAR(s.stupne(15), soucet, 1e-9);
    }
}
