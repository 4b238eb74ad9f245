#include <gtest/gtest.h>

#include "stage/loader.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

namespace {

// Flat on a table, it measures a tilt that isn't there.
struct SkewDevice : stage::SimulatedDevice {
    SkewDevice() : SimulatedDevice({.acceleration = {{0, 0, 1}}}) {}
    int quarters() override { return turned; }
    void measure(int quarters) {
        turned = quarters;
        const stage::Acceleration seen = stage::asSeen({0.02, 0.01, 1, 0}, quarters);
        accelerate(seen.x, seen.y, seen.z);
    }
    int turned = 0;
};

TEST(SpiritLevel, OnceCalibratedIsRightHoweverTheDeviceIsHeld) {
    stage::Stage stage{std::make_unique<SkewDevice>()};
    auto& device = static_cast<SkewDevice&>(stage.device());
    stage::Simulation simulation("mech_vodovaha_accel", stage.root());
    stage::Module& level = *simulation.scene();
    simulation.start("en");
    const auto tap = [&](const char* button) {
        for (int i = 0; i < 40; ++i) stage.tick();
        stage.press(level.get<stage::Item>(button).toScreen({20, 20}));
        stage.release(stage.finger());
    };
    device.measure(1);
    tap("bOption");
    tap("kalibracniKarta.MCano");
    for (const int quarters : {0, 1, 2, 3}) {
        device.measure(quarters);
        EXPECT_EQ(level.get<stage::Film>("MCvaha.MCbublina").frame(), 2) << quarters;
    }
    EXPECT_EQ(level.stredX(), 0.02);
}

}  // namespace
