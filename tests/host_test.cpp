// The app with a small catalogue of the tests' own, its catalogue and its strip by themselves.
#include <gtest/gtest.h>

#include "shell/catalogue.h"
#include "shell/host.h"
#include "shell/overlay.h"
#include "shell/row.h"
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
    // Taps the row's icon.
    void start(int row) {
        constexpr double listY = 50;  // px: below the picker of chapters
        tap({shell::iconColumn / 2, listY + shell::vyskaRadku * (row + 0.5)});
    }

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

TEST_F(App, PromisesByTheHandOnlyWhatATapOpens) {
    stage.move({shell::iconColumn / 2, 170});
    EXPECT_TRUE(stage.wantsHand());
    stage.move({500, 170});  // on its title
    EXPECT_FALSE(stage.wantsHand());
}

TEST_F(App, ScrollsTheCatalogueByTheWheelThoughTheMouseRestsWhereTheStripWas) {
    start(1);
    tap(item("tlacitkoOtevri").toScreen(stage::Point{-5, 17}));
    auto& list = *item("catalogue").get<stage::Grid>("seznamModulu").rowItem(0);
    stage.wheel(30);
    EXPECT_EQ(list.y, -30);
}

TEST_F(App, SaysSoWhereASimulationIsNotInstalled) {
    start(2);
    EXPECT_FALSE(host->module());
    EXPECT_FALSE(item("running").get<stage::Text>("notice").text().empty());
    stage.key({stage::Key::back});
    EXPECT_TRUE(item("catalogue").visible);
}

TEST(Catalogue, NumbersRowsByTheirPlace) {
    const stage::XmlDocument document = stage::parseXml(
        "<flashe>"
        "<flash><title>A</title><swf/></flash><flash><title>a</title><swf>a1</swf></flash>"
        "<flash><title>b</title><swf>a2</swf></flash><flash><title>B</title><swf></swf></flash>"
        "<flash><title>c</title><swf>b1</swf></flash>"
        "<flash><title>About</title><swf/></flash><flash><title>Web</title><swf>https://"
        "example.org/</swf></flash>"
        "<flash><title>deutsch</title><swf/></flash>"
        "</flashe>");
    ASSERT_TRUE(document) << document.problem;
    const shell::Catalogue catalogue(document.root);
    const char* numbers[] = {"I.", "1.", "2.", "II.", "1.", "", "", ""};
    ASSERT_EQ(catalogue.rows.size(), std::size(numbers));
    for (std::size_t i = 0; i < catalogue.rows.size(); ++i)
        EXPECT_EQ(catalogue.rows[i].number, numbers[i]) << i;
    EXPECT_EQ(catalogue.polePolozek, (std::vector<int>{0, 0, 0, 1, 1, 1, 1, 1}));
    EXPECT_EQ(catalogue.adresaOdkazu, "https://example.org/");

    // On and back, round the ends, past headings and what is not installed.
    const auto all = [](const std::string&) { return true; };
    EXPECT_EQ(catalogue.neighbour(2, 1, all), 4);
    EXPECT_EQ(catalogue.neighbour(4, 1, all), 1);
    EXPECT_EQ(catalogue.neighbour(1, -1, all), 4);
    EXPECT_EQ(catalogue.neighbour(4, 1, [](const std::string& key) { return key == "a2"; }), 2);
    EXPECT_EQ(catalogue.neighbour(4, 1, [](const std::string&) { return false; }), 4);
}

TEST(Catalogue, CountsInRomanNumerals) {
    const std::pair<int, const char*> cases[] = {{0, ""},    {1, "I"},         {4, "IV"},
                                                 {9, "IX"},  {14, "XIV"},      {40, "XL"},
                                                 {90, "XC"}, {1999, "MCMXCIX"}};
    for (const auto& [number, roman] : cases) EXPECT_EQ(shell::romanize(number), roman);
}

TEST(Overlay, IsReadByWhereItIsTouched) {
    using shell::Move;
    const std::pair<double, Move> cases[] = {
        {-3, Move::previous}, {11.5, Move::previous}, {11.6, Move::back}, {23.4, Move::back},
        {23.5, Move::next},   {35.4, Move::next},     {35.5, Move::store}};
    for (const auto& [p, move] : cases) EXPECT_EQ(shell::moveAt(p), move) << p;
}

}  // namespace
