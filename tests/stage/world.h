// A stage for the tests of what stands on it, with a log of what was heard.
#pragma once

#include <gtest/gtest.h>

#include <string>
#include <utility>

#include "stage/simulated_device.h"
#include "stage/stage.h"

class WorldTest : public testing::Test {
protected:
    void tick(int times = 1) {
        for (; times > 0; --times) {
            device.advance(1000 / world.framesPerSecond);
            world.tick();
        }
    }

    // What was noted since the last call.
    std::string heard() { return std::exchange(log, ""); }
    void note(const std::string& event) { log += (log.empty() ? "" : " ") + event; }
    auto notes(std::string event) {
        return [this, event](auto&...) { note(event); };
    }

    static stage::Item& box(stage::Item& item, double x, double y, double width, double height,
                            stage::Colour colour = 0) {
        item.art.fill(colour).rect(x, y, width, height).endFill();
        return item;
    }

    stage::Stage world{std::make_unique<stage::SimulatedDevice>()};
    stage::SimulatedDevice& device = static_cast<stage::SimulatedDevice&>(world.device());
    stage::Item& root = world.root();
    std::string log;
    stage::Owned kept;  // outside the tree
};
