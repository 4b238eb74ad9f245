#include <gtest/gtest.h>

#include "sims/mechanics/mech_prace/model.h"

using namespace mech_prace;

// 4 m against 1 N are 4 J, however short the steps that the finger makes of it.
TEST(Work, AddsUpFromShortSteps) {
    Settings settings{.f = 0.1};
    settings.setMass(1);
    for (const double step : {0.2, 2.4, 50.0}) {  // px
        Measurement pull;
        for (double x = step; x < 400 + step / 2; x += step)
            pull.measure(settings, PERO_X + x, PERO_Y, settings.Ft, true);
        EXPECT_NEAR(pull.work(), 4, 0.05) << step;
    }
}
