#include "stage/loader.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "stage/simulated_device.h"
#include "stage/sound.h"
#include "stage/stage.h"

using namespace stage;
namespace fs = std::filesystem;

namespace {

// A simulation in tests/modules. A key that ends in _accel asks for the tilt.
const std::string key = "zkouska_accel";

class LoaderTest : public testing::Test {
protected:
    static SimulatedDevice::Settings settings() {
        SimulatedDevice::Settings settings;
        settings.installFolder = libraryFolder() + "tests/";
        settings.acceleration = {0.5, 0, 1};
        return settings;
    }

    void frame() {
        device.advance(1000 / stage.framesPerSecond);
        stage.tick();
        Pixels screen(128, 80);
        painter.paint(stage.picture(0.1), screen);
    }

    // Everything a simulation could leave behind, its file included.
    void expectNothingLeft() {
        EXPECT_EQ(stage.count(), before);
        EXPECT_EQ(soundsPlaying(), 0);
        std::stringstream maps;
        maps << std::ifstream("/proc/self/maps").rdbuf();
        EXPECT_EQ(maps.str().find("/" + key), std::string::npos);
    }

    Stage stage{std::make_unique<SimulatedDevice>(settings())};
    SimulatedDevice& device = static_cast<SimulatedDevice&>(stage.device());
    Painter painter{1};
    std::string& heard = stage.parameters["heard"];
    const Stage::Count before = stage.count();
};

}  // namespace

TEST_F(LoaderTest, ASimulationRunsAndLeavesNothingBehind) {
    for (int round = 0; round < 2; ++round) {
        heard.clear();
        {
            Simulation simulation(key, stage.root());
            ASSERT_TRUE(simulation.scene()) << simulation.problem();
            EXPECT_EQ(heard, "state 1;");
            simulation.start("cz");
            EXPECT_EQ(stage.framesPerSecond, 24);
            simulation.fit(800, 480);
            EXPECT_EQ(simulation.scene()->place(), (Point{80, 0}));
            simulation.fit(1280, 1000);
            EXPECT_EQ(simulation.scene()->toScreen({640, 480}), (Point{1280, 980}));
            frame();
            device.accelerate(-0.5, 0, 1);
            stage.press({100, 100});
            stage.release({100, 100});
            frame();
            EXPECT_EQ(heard, "state 1;cz;right;left;tap;");
            EXPECT_EQ(soundsPlaying(), 2);
        }
        EXPECT_TRUE(heard.ends_with(";end;"));
        expectNothingLeft();
        device.accelerate(1, 0, 0);
        for (int i = 0; i < 3; ++i) frame();
    }
}

TEST_F(LoaderTest, TheStageIsAsItWasBefore) {
    stage.framesPerSecond = 30;
    {
        Simulation simulation(key, stage.root());
        simulation.start("en");
        stage.pointerHidden = true;
        stage.background = 0;
    }
    EXPECT_FALSE(stage.pointerHidden);
    EXPECT_EQ(stage.background, 0xFFFFFFu);
    EXPECT_EQ(stage.framesPerSecond, 30);
}

TEST_F(LoaderTest, AHandlerMayEndOneSimulationAndOpenTheNext) {
    auto simulation = std::make_unique<Simulation>(key, stage.root());
    Item& button = stage.root().add("next");
    button.art.fill(0).rect(0, 0, 50, 50);
    button.onTap = [&](const Touch&) {
        simulation.reset();
        simulation = std::make_unique<Simulation>(key, stage.root());
    };
    stage.press({10, 10});
    stage.release({10, 10});
    EXPECT_EQ(heard, "state 1;state 1;end;");
    ASSERT_TRUE(simulation->scene());
    frame();
    stage.root().raise(button);
    button.onTap = [&](const Touch&) { simulation.reset(); };
    stage.press({10, 10});
    stage.release({10, 10});
    stage.root().remove(button);
    expectNothingLeft();
}

TEST(Loader, WhatCannotBeOpenedSaysWhy) {
    const fs::path app = fs::temp_directory_path() / "kabinet-loader-test";
    fs::create_directories(app / "lang");
    fs::copy_file(libraryFolder() + "tests/lang/" + key + ".so", app / "lang/other.so",
                  fs::copy_options::overwrite_existing);
    std::ofstream(app / "lang/broken.so") << "no code";
    SimulatedDevice::Settings settings;
    settings.installFolder = app.string() + "/";
    Stage stage(std::make_unique<SimulatedDevice>(settings));
    const Stage::Count before = stage.count();

    EXPECT_EQ(installedSimulations(), (std::vector<std::string>{"broken", "other"}));
    const std::pair<const char*, const char*> cases[] = {
        {"missing", "is not installed"},
        {"", "is not installed"},
        {"../lang/other", "is not installed"},
        {"broken", "can't be opened"},
        {"other", "holds no simulation of that name"},
    };
    for (const auto& [name, reason] : cases) {
        const Simulation simulation(name, stage.root());
        EXPECT_EQ(simulation.scene(), nullptr);
        EXPECT_NE(simulation.problem().find(reason), std::string::npos) << simulation.problem();
    }
    fs::rename(app / "lang/other.so", app / "lang" / (key + ".so"));
    stage.parameters["fail"] = "1";
    EXPECT_NE(Simulation(key, stage.root()).problem().find("no luck"), std::string::npos);
    EXPECT_EQ(stage.count(), before);
    fs::remove_all(app);
}

TEST_F(LoaderTest, ALinkedSimulationNeedsNoFile) {
    struct Linked : Module {
        Linked() : Module({100, 100}) {}
    };
    const Registration here = stage::simulation<Linked>("linked");
    EXPECT_TRUE(isInstalled("linked"));
    EXPECT_TRUE(Simulation("linked", stage.root()).scene());
    expectNothingLeft();
}
