// Visits every simulation that is installed: opens it, lets a finger loose on it, closes it, and
// looks for what it left behind. New simulations are found by themselves.
#include <gtest/gtest.h>

#include <filesystem>
#include <random>

#include "stage/loader.h"
#include "stage/mixer.h"
#include "tests/drive/driver.h"

namespace {

constexpr int visitFrames = 600;
constexpr int pictureEvery = 60;  // frames

std::vector<std::string> installed() {
    drive::World empty({.key = "host"});
    return stage::installedSimulations();
}

// Taps, drags and holds at random, mostly on things that listen.
class Finger {
public:
    explicit Finger(stage::Stage& stage) : stage(stage) {}

    void act() {
        const int choice = int(chance() % 10);
        if (stage.isDown()) {
            if (choice < 3)
                stage.release(somewhere());
            else
                stage.move(somewhere());
        } else if (choice < 6) {
            stage.press(onSomething());
            if (choice < 3) stage.release(stage.finger());
        }
    }

private:
    stage::Point somewhere() {
        return {double(chance() % unsigned(stage.width)),
                double(chance() % unsigned(stage.height))};
    }

    stage::Point onSomething() {
        std::vector<const stage::Item*> heard;
        collect(stage.root(), heard);
        if (heard.empty() || chance() % 4 == 0) return somewhere();
        const stage::Item& item = *heard[chance() % heard.size()];
        const stage::Rect box = item.ownBounds();
        const stage::Point p = item.toScreen({box.x + box.width / 2, box.y + box.height / 2});
        return isFinite(p) ? p : somewhere();
    }

    static void collect(const stage::Item& item, std::vector<const stage::Item*>& heard) {
        if (!item.visible || !item.isPresent()) return;
        if (item.listens()) heard.push_back(&item);
        for (int i = 0; i < item.count(); ++i) collect(item.child(i), heard);
    }

    stage::Stage& stage;
    std::mt19937 chance{1};
};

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
        Finger finger(world.stage);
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

INSTANTIATE_TEST_SUITE_P(All, Visit, testing::ValuesIn(installed()),
                         [](const auto& info) { return info.param; });

}  // namespace
