// The app with a small catalogue of the tests' own.
#include <gtest/gtest.h>

#include "shell/host.h"
#include "stage/files.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

namespace {

class App : public testing::Test {
protected:
    static std::unique_ptr<stage::SimulatedDevice> device() {
        stage::SimulatedDevice::Settings settings;
        settings.installFolder = stage::SimulatedDevice().installFolder() + "tests/";
        settings.acceleration = {0.5, 0, 1};
        return std::make_unique<stage::SimulatedDevice>(settings);
    }
    App() {
        stage.width = 1000, stage.height = 500;
        stage::writeStored(
            "preference/preference.xml",
            "<xml><done>1</done><position>1</position><language>en</language></xml>");
        host = std::make_unique<shell::Host>();
    }
    void tap(stage::Point p) {
        stage.press(p);
        stage.release(p);
        stage.tick();
    }
    stage::Item& item(const char* name) { return *stage.root().child(name); }
    void start(int row) { tap({40, 50 + 80 * (row + 0.5)}); }

    stage::Stage stage{device()};
    std::unique_ptr<shell::Host> host;
};

TEST_F(App, FillsTheSidesOfASceneThatIsHigherThanWide) {
    start(3);
    ASSERT_TRUE(host->module());
    EXPECT_EQ(host->module()->x, 350);
    EXPECT_TRUE(item("MCpanelL").visible);
    EXPECT_EQ(item("MCpanelL").width(), 350);
    EXPECT_EQ(item("MCpanelR").x, 650);
    EXPECT_EQ(item("MCpanelR2").height(), 498);
    // The next one round the end, past what is not installed, is as wide as the screen.
    tap(item("tlacitkoOtevri").toScreen(stage::Point{-5, 29}));
    ASSERT_TRUE(host->module());
    EXPECT_FALSE(item("MCpanelL").visible);
}

TEST_F(App, HandsTheLanguageAndThenReadingsToASimulation) {
    start(1);
    static_cast<stage::SimulatedDevice&>(stage.device()).advance(40);
    EXPECT_EQ(stage.parameters["heard"].substr(0, 17), "state 1;en;right;");
}

TEST_F(App, ScrollsTheCatalogueByTheWheel) {
    auto& list = *item("katalog").get<stage::Grid>("seznamModulu").rowItem(0);
    stage.move({500, 300});
    stage.wheel(30);
    EXPECT_EQ(list.y, -30);
}

TEST_F(App, SaysSoWhereASimulationIsNotInstalled) {
    start(2);
    EXPECT_FALSE(host->module());
    EXPECT_FALSE(item("running").get<stage::Text>("notice").text().empty());
    stage.key({stage::Key::back});
    EXPECT_TRUE(item("katalog").visible);
}

}  // namespace
