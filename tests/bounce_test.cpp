#include "common/bounce.h"

#include "tests/stage/world.h"

using Bounce = WorldTest;

// One that meets three times its mass at rest goes back at half its speed, and the other leaves
// with the same half. They part, though they still touch in the next steps.
TEST_F(Bounce, DiscsExchangeMomentumOnce) {
    std::vector<kit::Disk> disky{{&root.add("lehky"), 20, 1}, {&root.add("tezky"), 60, 3}};
    disky[0].vec->moveTo(104, 180);
    disky[1].vec->moveTo(175, 180);
    disky[0].rychlost = {4, 0};
    for (int krok = 0; krok < 2; ++krok) {
        kit::moveDisks(disky, 500, 360);
        EXPECT_DOUBLE_EQ(disky[0].rychlost.x, -2);
        EXPECT_DOUBLE_EQ(disky[1].rychlost.x, 2);
    }
    EXPECT_DOUBLE_EQ(disky[0].vec->x, 100);
}
