// What the app's own strip covers of the simulations, and the panels beside an upright one;
// portrait copies, lying and standing.
#include <gtest/gtest.h>

#include "shell/catalogue_screen.h"
#include "shell/overlay.h"
#include "tests/drive/driver.h"

namespace {

constexpr int framesBefore = 24;  // so that what comes by itself is there

// The app after the choice of a language.
struct App {
    App() {
        auto& english = screen.get<stage::Button>("languages.tlacitko0");
        world.stage.press(english.toScreen(stage::Point{5, 5}));
        world.stage.release(world.stage.finger());
    }
    shell::CatalogueScreen& catalogue() { return screen.get<shell::CatalogueScreen>("catalogue"); }
    std::vector<std::string> keys() {  // by row
        std::vector<std::string> all;
        for (const shell::Row& row : catalogue().content().rows) all.push_back(row.key);
        return all;
    }
    void open(int row) {
        if (!catalogue().visible) world.stage.key({stage::Key::back});
        world.stage.run([&] { catalogue().spustitModul(row); });
        for (int i = 0; i < framesBefore; ++i) world.frame();
    }
    void turn(bool stands) {
        world.stage.width = stands ? 800 : 1280;
        world.stage.height = stands ? 1280 : 800;
        world.stage.run([&] { world.stage.onResize(); });
    }

    drive::World world{{.key = "host", .device = {.system = "Android"}}};
    stage::Item& screen = world.stage.root();
};

// The controls of an item whose middle lies in the strip's box, by their names.
std::string coveredIn(const stage::Item& item, const stage::Item& strip, const stage::Rect& box) {
    if (!item.visible || !item.isPresent() || item.finger == stage::Finger::through) return "";
    const stage::Rect seen = item.seenBounds();
    const stage::Point middle{seen.x + seen.width / 2, seen.y + seen.height / 2};
    const bool isControl =
        seen.width > 0 && (item.onPress || item.onRelease || (item.onTap && item.enabled));
    if (isControl && box.contains(strip.fromScreen(item.toScreen(middle))))
        return " " + item.name();
    std::string all;
    for (int i = 0; i < item.count(); ++i) {
        const std::string inside = coveredIn(item.child(i), strip, box);
        if (!inside.empty()) all += (item.name().empty() ? "" : " " + item.name() + ":") + inside;
    }
    return all;
}

// The covered controls of the simulation that runs now.
std::string covered(const stage::Item& screen) {
    const stage::Item& running = *screen.find("running");
    std::string beside;
    for (const char* name : {"MCpanelL", "MCpanelR"}) {
        const stage::Item& panel = *screen.find(name);
        if (panel.visible) beside += coveredIn(running, panel, {0, 0, 1, 1});
    }
    using Strip = kit::AppStrip;
    const auto& strip = screen.get<shell::Overlay>("tlacitkoOtevri");
    const stage::Rect along{-Strip::across, 0, Strip::across, Strip::withStore},
        across{-Strip::withStore, 0, Strip::withStore, Strip::across};
    return beside + coveredIn(running, strip, strip.frame() >= 3 ? across : along);
}

TEST(AppStrip, TakesNoTapBesideIt) {
    App app;
    const auto keys = app.keys();
    app.open(int(std::find(keys.begin(), keys.end(), "mf_rozdeleni_rychlosti") - keys.begin()));
    const stage::Point arrow{1205, 50};  // of the drop-down, close to the strip
    app.world.stage.press(arrow);
    app.world.stage.release(arrow);
    EXPECT_TRUE(app.screen.find("running")->visible);
}

// At the upper right, and over a portrait copy at the lower right.
TEST(AppStrip, LeavesWhatIsDraggedWithinReach) {
    App app;
    const auto keys = app.keys();
    stage::Stage& stage = app.world.stage;
    const stage::Item& strip = *app.screen.find("tlacitkoOtevri");
    for (const char* key : {"kv_rezonance_vert", "opt_zrcadla", "kv_rezonance_vert"}) {
        app.open(int(std::find(keys.begin(), keys.end(), key) - keys.begin()));
        const stage::Rect box = stage.stripBox();
        EXPECT_EQ(box.y > 0, std::string_view(key).ends_with("_vert")) << key;
        const stage::Point on{box.right() - 1, box.y + box.height / 2}, beside{box.x - 2, on.y};
        stage.press({stage.width / 2, stage.height / 2});
        stage.move(beside);
        EXPECT_EQ(stage.finger(), beside) << key;
        stage.release(on);
        stage.press(stage.finger());
        EXPECT_FALSE(strip.isPressed()) << key;
        stage.press(on);
        EXPECT_TRUE(strip.isPressed()) << key;
        stage.cancel();
    }
}

TEST(AppStrip, LeavesAPanelsButtonFree) {
    App app;
    const auto keys = app.keys();
    stage::Stage& stage = app.world.stage;
    const auto pushIntoCorner = [&](const char* panel) {
        stage.press(app.world.find(panel)->toScreen(stage::Point{20, 8}));
        stage.move({stage.width - 100, 0});
        stage.release(stage.finger());
        EXPECT_EQ(covered(app.screen), "");
    };
    app.open(int(std::find(keys.begin(), keys.end(), "ac_rlc_ser") - keys.begin()));
    stage.press(app.world.find("MCpanel.Bstop")->toScreen(stage::Point{19, 19}));
    stage.release(stage.finger());
    pushIntoCorner("MCpanel");
    app.open(int(std::find(keys.begin(), keys.end(), "str_dilatace") - keys.begin()));
    pushIntoCorner("MCokno");
    app.open(int(std::find(keys.begin(), keys.end(), "mech_rovina") - keys.begin()));
    pushIntoCorner("MCokno_jednotky.MCpohyb");
}

TEST(AppStrip, LeavesASliderItsEnd) {
    App app;
    const auto keys = app.keys();
    app.open(int(std::find(keys.begin(), keys.end(), "gp_geostacionarni") - keys.begin()));
    stage::Stage& stage = app.world.stage;
    stage.press(app.world.find("MCscrollZeme.thumb")->toScreen(stage::Point{}));
    stage.move({stage.width - 1, 1});  // straying over the strip
    stage.release(stage.finger());
    EXPECT_EQ(dynamic_cast<stage::Slider&>(*app.world.find("MCscrollZeme")).value(), -90);
}

// An upright copy lies on its side on a phone, and the strip along its right edge.
TEST(AppStrip, CoversNoArrowToWhatHasLeft) {
    App app;
    const auto keys = app.keys();
    app.open(int(std::find(keys.begin(), keys.end(), "gp_vrh_sikmy_vert") - keys.begin()));
    stage::Stage& stage = app.world.stage;
    const auto set = [&](const char* name, const char* value) {
        stage.run([&] { dynamic_cast<stage::Control&>(*app.world.find(name)).enter(value); });
    };
    set("MCciselnik1", "100");  // m/s
    set("MCciselnik2", "60");   // degrees
    stage.press(app.world.find("tlacitkoG")->toScreen(stage::Point{}));
    stage.release(stage.finger());
    const stage::Item& arrow = *app.world.find("wayOut");
    const stage::Rect strip = stage.stripBox();
    for (int i = 0; i < 200; ++i) {
        app.world.frame();
        if (!arrow.visible) continue;
        const stage::Rect box = arrow.toScreen().mapBounds(arrow.seenBounds());
        ASSERT_TRUE(box.right() <= strip.x || box.bottom() <= strip.y) << i;
    }
}

// A tablet is turned while it runs.
TEST(AppStrip, StaysAtTheUpperRightOfAPortraitCopyThatStandsUp) {
    App app;
    const auto keys = app.keys();
    app.open(int(std::find(keys.begin(), keys.end(), "gp_vrh_sikmy_vert") - keys.begin()));
    const stage::Item& green = *app.world.find("tlacitkoG");
    for (const bool stands : {false, true, false}) {
        app.turn(stands);
        const stage::Point along = green.toScreen({1, 0}) - green.toScreen({0, 0});
        EXPECT_NEAR(stands ? along.y : along.x, 0, 1e-9);
        EXPECT_GT(stands ? along.x : along.y, 0);
        const stage::Rect strip = app.world.stage.stripBox();
        EXPECT_EQ(strip.height > strip.width, stands);
        EXPECT_EQ(strip.y <= 0, stands);
    }
}

// The helicopter's sky follows the finger upwards, as one sees it.
TEST(PortraitCopy, IsDraggedAlongItself) {
    App app;
    const auto keys = app.keys();
    app.open(int(std::find(keys.begin(), keys.end(), "kv_kyvadlo2_vert") - keys.begin()));
    stage::Stage& stage = app.world.stage;
    const stage::Item& panel = *app.world.find("Panel");
    for (const bool stands : {false, true}) {
        app.turn(stands);
        const stage::Point before = panel.toScreen(stage::Point{});
        const stage::Point sky = stands ? stage::Point{700, 700} : stage::Point{580, 700};
        const stage::Point way = stands ? stage::Point{0, -100} : stage::Point{100, 0};
        stage.press(sky);
        stage.move(sky + way);
        EXPECT_LT(stage::distance(panel.toScreen(stage::Point{}), before + way), 1e-6) << stands;
        stage.cancel();
    }
}

TEST(AppStrip, CoversNoControl) {
    App app;
    const auto keys = app.keys();
    for (int row = 0; row < int(keys.size()); ++row) {
        if (keys[row].empty()) continue;
        app.open(row);
        EXPECT_EQ(covered(app.screen), "") << keys[row];
    }
}

// Some controls show only at rest.
TEST(AppStrip, CoversNoControlOfAPortraitCopyAtRest) {
    App app;
    const auto keys = app.keys();
    for (int row = 0; row < int(keys.size()); ++row) {
        if (keys[row].find("_vert") == std::string::npos) continue;
        app.open(row);
        const stage::Item* red = app.world.find("tlacitkoR");
        if (!red || !red->visible) continue;
        app.world.stage.press(red->toScreen(stage::Point{}));
        app.world.stage.release(app.world.stage.finger());
        EXPECT_EQ(covered(app.screen), "") << keys[row];
    }
}

}  // namespace
