#include "common/bounce.h"

#include "tests/stage/world.h"

using Bounce = WorldTest;

// A disc that meets one of three times its mass at rest goes back at half its speed, and the other
// leaves with the same half. They part, though they still touch in the next steps.
TEST_F(Bounce, DiscsExchangeMomentumOnce) {
    std::vector<kit::Disc> discs{{&root.add("light"), 20, 1}, {&root.add("heavy"), 60, 3}};
    discs[0].vec->moveTo(104, 180);
    discs[1].vec->moveTo(175, 180);
    discs[0].rychlost = {4, 0};
    for (int step = 0; step < 2; ++step) {
        kit::moveDiscs(discs, 500, 360);
        EXPECT_DOUBLE_EQ(discs[0].rychlost.x, -2);
        EXPECT_DOUBLE_EQ(discs[1].rychlost.x, 2);
    }
    EXPECT_DOUBLE_EQ(discs[0].vec->x, 100);
}
