// Visits every simulation that is installed: opens it, lets a finger loose on it, closes it, and
// looks for what it left behind. New simulations are found by themselves.
#include <gtest/gtest.h>

#include <filesystem>

#include "stage/loader.h"
#include "stage/mixer.h"
#include "tests/drive/driver.h"
#include "tests/drive/finger.h"

namespace {

constexpr int visitFrames = 600;
constexpr int pictureEvery = 60;  // frames

class Visit : public testing::TestWithParam<std::string> {};

TEST_P(Visit, LeavesNothingBehind) {
    drive::World world({.key = "host"});
    world.stage.root().removeAll();
    world.stage.run([] {});
    const stage::Stage::Count before = world.stage.count();
    {
        stage::Simulation simulation(GetParam(), world.stage.root());
        ASSERT_TRUE(simulation.scene()) << simulation.problem();
        simulation.start("en");
        simulation.fit(world.stage.width, world.stage.height);
        drive::Finger finger(world.stage);
        for (int i = 0; i < visitFrames; ++i) {
            finger.act();
            world.frame();
            if (i % pictureEvery == 0) world.picture();
        }
    }
    world.frame();
    EXPECT_EQ(world.stage.count().items, before.items);
    EXPECT_EQ(world.stage.count().frames, before.frames);
    EXPECT_EQ(world.stage.count().timers, before.timers);
    EXPECT_EQ(world.device.mixer().playing(), 0);
}

INSTANTIATE_TEST_SUITE_P(All, Visit, testing::ValuesIn(drive::installedKeys()),
                         [](const auto& info) { return info.param; });

}  // namespace
