// Pairs, readouts and drop-downs of the kit, as the finger and the eye meet them.
#include "common/drop_down.h"
#include "common/language_route.h"
#include "common/pair.h"
#include "common/readout.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "stage/module.h"
#include "tests/stage/world.h"

class ControlsKit : public WorldTest {
protected:
    stage::Module& scene = root.add<stage::Module>("scene", stage::SceneSize{640, 400});
};

TEST_F(ControlsKit, SizesFollowTheShorterSide) {
    EXPECT_DOUBLE_EQ(kit::Sizes({640, 400}).runButton, 44);
    EXPECT_DOUBLE_EQ(kit::Sizes({500, 800}).runButton, 55);  // held upright
    EXPECT_DOUBLE_EQ(kit::Sizes::of(scene).readout, 18);
}

TEST_F(ControlsKit, PaleButtonsAreDeadAndWorkAgainWithinAFrame) {
    bool isOver = false;
    stage::Button& button = kit::RunButtons(scene, {300, 200}).tlacitkoG;
    kit::paleWhile({&button}, [&] { return isOver; });
    button.onTap = notes("tap");
    const struct {
        bool before, atPress, atLift;  // it is over
        const char* heard;
    } cases[] = {{false, false, false, "tap"}, {false, true, true, ""},
                 {false, false, true, ""},     {true, true, true, ""},
                 {true, false, false, "tap"},  {true, true, false, "tap"}};
    for (const auto& c : cases) {
        isOver = c.before;
        tick();
        EXPECT_EQ(button.isEnabled(), !isOver);
        isOver = c.atPress;
        world.press(button.toScreen({10, 10}));
        isOver = c.atLift;
        world.release(world.finger());
        EXPECT_EQ(heard(), c.heard) << c.before << c.atPress << c.atLift;
    }
}

TEST_F(ControlsKit, PairsMirrorEachOther) {
    const struct {
        kit::PairRange range;
        const char *slider, *stepper;  // a number entered in one, and what the other shows
        const char *entered, *mirrored;
    } cases[] = {{{0, 100, 50}, "slider", "stepper", "12.4", "12"},
                 {{100, 1000, 600, 1000, 0.01}, "slider", "stepper", "257", "0.26"},
                 {{-90, 90, -60, -1, 0.5}, "slider", "stepper", "-30", "30"},
                 {{100, 1000, 600, 1000, 0.01}, "stepper", "slider", "0.3", "300"},
                 {{-90, 90, -60, -1, 0.5}, "stepper", "slider", "45", "-45"}};
    for (const auto& c : cases) {
        int changes = 0;
        stage::Item& row = scene.add("row");
        kit::Pair pair(row, {"slider", "stepper"}, c.range, {.x = 10, .y = 50, .width = 300},
                       [&] { ++changes; });
        EXPECT_TRUE(row.get<stage::Control>(c.slider).enter(c.entered));
        EXPECT_EQ(row.get<stage::Control>(c.stepper).valueText(), c.mirrored);
        EXPECT_EQ(changes, 1);
        scene.remove(row);
    }
}

TEST_F(ControlsKit, PairsCanWriteInDrawnLetters) {
    kit::Pair pair(scene, "1", {0, 100, 50}, {.x = 10, .y = 50, .width = 300}, [] {});
    auto& row = scene.add<kit::CvertikalniText>("MCvertikalniText");
    pair.writeOn(row);
    pair.slider.enter("7.4");
    const auto& first = dynamic_cast<const stage::Film&>(row.child(0));
    EXPECT_EQ(first.label(), "s7");
    const stage::Rect stepper = pair.stepper.bounds();
    const double middle = row.x + row.scaleX * (first.x + first.width() / 2);
    EXPECT_NEAR(middle, stepper.x + stepper.width / 2, 1);  // in the stepper's middle
}

TEST_F(ControlsKit, ThumbsStayBetweenSymbolAndStepper) {
    for (const double height : {28.0, 34.0, 72.0}) {
        kit::Pair pair(scene, "1", {0, 1000, 0},
                       {.x = 10,
                        .y = 200,
                        .width = 600,
                        .symbol = "phi_0",
                        .unit = "[m.s^-1]",
                        .height = height},
                       [] {});
        const stage::Item& thumb = *pair.slider.find("thumb");
        const double half = thumb.width() * pair.slider.scaleX / 2;
        EXPECT_GT(pair.slider.x - half, 10 + 0.53 * height) << height;
        pair.set(1000);
        EXPECT_LT(pair.slider.x + thumb.x * pair.slider.scaleX + half, pair.stepper.x) << height;
        EXPECT_LE(pair.label.bounds().right(), 612) << height;
    }
}

TEST_F(ControlsKit, RowsLineUpWithTheirWidestUnit) {
    const kit::PairRange range{0, 100, 50};
    kit::Pair time(scene, "1", range, {.x = 10, .y = 50, .width = 400, .unit = "[s]"}, [] {});
    kit::Pair speed(scene, "2", range, {.x = 10, .y = 93, .width = 400, .unit = "[m.s^-1]"}, [] {});
    kit::lineUp({&time, &speed});
    EXPECT_DOUBLE_EQ(time.stepper.x, speed.stepper.x);
    EXPECT_LT(time.stepper.y + time.stepper.height(), speed.stepper.y);
}

TEST_F(ControlsKit, ThumbsStayOnTheirCard) {
    auto& slider = scene.add<stage::Slider>("slider");
    kit::sliderCard(scene.art, {100, 300, 200, 40}, slider, 20, 10);
    const stage::Item& thumb = *slider.find("thumb");
    for (const double end : {0.0, 1.0}) {
        slider.setRange(0, 1, end);
        EXPECT_GT(slider.x + thumb.x - thumb.width() / 2, 120) << end;
        EXPECT_LT(slider.x + thumb.x + thumb.width() / 2, 290) << end;
    }
}

// Its controls have no handlers before.
TEST_F(ControlsKit, ASceneTakesNoFingerUntilItHasItsLanguage) {
    kit::LanguageRoute language(scene, {}, "first");
    scene.label(1, "first");
    box(scene.add("button"), 0, 0, 50, 50).onTap = notes("tapped");
    for (const auto& [code, hears] : {std::pair{"none", ""}, {"en", "tapped"}}) {
        language.vyberJazyk(code);
        world.press({20, 20});
        world.release({20, 20});
        EXPECT_EQ(heard(), hears) << code;
    }
}

TEST_F(ControlsKit, CoversTakeTheFinger) {
    auto& button = scene.add<stage::Button>("button", "");
    button.onTap = [this](auto&) { note("tapped"); };
    const auto tap = [&] {
        world.press(button.toScreen({20, 10}));
        world.release(world.finger());
    };
    tap();
    EXPECT_EQ(heard(), "tapped");
    kit::addCover(scene, "cover", {0, 0, 640, 400}, 0xFFFFFF);
    tap();
    EXPECT_EQ(heard(), "");
}

TEST_F(ControlsKit, UnitsFollowTheirValue) {
    stage::Text& value = kit::addValue(scene, "textT", "T", "[s]", 20, 40, {.size = 18});
    const stage::Item& unit = *value.child("behind");
    for (const char* text : {"1.5", "-1234.5", ""}) {
        value.setText(text);
        EXPECT_DOUBLE_EQ(unit.x, value.textSize().width) << text;
    }
    kit::Equation sum(scene, 20, 80, {.size = 18});
    stage::Text &a = sum.field("a"), &b = sum.write("+").field("b");
    a.setText("12345");
    sum.lineUp();
    EXPECT_GT(b.x, a.x + a.textSize().width + 10);
    EXPECT_LT(b.x, a.x + a.textSize().width + 30);
}

TEST_F(ControlsKit, DropDownsShowTheirChoice) {
    kit::DropDown choice(scene, {"CBR", "CBRlabel", "CBRlist"}, {20, 360, 58, 28},
                         {.size = 13, .bold = true});
    choice.setRows({{"Ω"}, {"kΩ"}, {"MΩ"}}, 1);
    choice.onChosen = [this](int row) { note("chosen " + std::to_string(row)); };
    choice.onChanged = [this](int row) { note("changed " + std::to_string(row)); };
    const auto tap = [&] { choice.box.onTap({choice.box, choice.box, {}, {}, false}); };
    EXPECT_EQ(choice.label.text(), "kΩ");
    EXPECT_FALSE(choice.list.visible);

    tap();
    EXPECT_TRUE(choice.list.visible);
    EXPECT_LT(choice.list.y + choice.list.height(), 360);  // above, where there is room
    choice.list.choose(1);
    EXPECT_FALSE(choice.list.visible);
    EXPECT_EQ(heard(), "chosen 1");
    tap();
    tap();
    EXPECT_FALSE(choice.list.visible);

    tap();
    choice.list.choose(2);
    EXPECT_FALSE(choice.list.visible);
    EXPECT_EQ(choice.label.text(), "MΩ");
    EXPECT_EQ(heard(), "chosen 2 changed 2");

    for (const double y : {362, 354}) {  // the box, and at once the row above it
        world.press({40, y});
        world.release({40, y});
    }
    EXPECT_EQ(heard(), "chosen 2");
}

TEST_F(ControlsKit, OfQuickTapsATheoryButtonMissesTheSecond) {
    kit::addTheoryButton(scene, "bTeorie", 100, 100, 44).onTap = notes("tap");
    const stage::Point on{120, 120};
    const auto tapFrom = [&](stage::Point p) {
        world.press(p);
        world.release(on);
        device.advance(250);
        return heard();
    };
    for (const char* told : {"tap", "", "tap"}) EXPECT_EQ(tapFrom(on), told);
    device.advance(1000);
    EXPECT_EQ(tapFrom({300, 300}), "");  // a finger from elsewhere
    EXPECT_EQ(tapFrom(on), "tap");
}

TEST_F(ControlsKit, AnOpenListClosesWhenOneTouchesElsewhere) {
    kit::DropDown first(scene, {"A", "Alabel", "Alist"}, {20, 20, 100, 44}, {.size = 13});
    kit::DropDown second(scene, {"B", "Blabel", "Blist"}, {220, 20, 100, 44}, {.size = 13});
    box(scene.add("other"), 400, 200, 50, 50).onTap = notes("tap");
    const auto tap = [this](stage::Point p) {
        world.press(p);
        world.release(p);
    };
    const stage::Point onFirst{40, 40}, onSecond{240, 40}, elsewhere{420, 220};
    const auto open = [&] {
        return std::string(first.list.visible ? "A" : "") + (second.list.visible ? "B" : "");
    };
    for (const bool closes : {true, false}) {
        first.touchCloses = second.touchCloses = closes;
        tap(onFirst);
        EXPECT_EQ(open(), "A");
        tap(elsewhere);
        EXPECT_EQ(heard(), "tap");
        EXPECT_EQ(open(), closes ? "" : "A");
        for (const char* now : {"B", ""}) {
            tap(onSecond);
            tap(onSecond);  // a double click is one
            EXPECT_EQ(open(), now);
            device.advance(1000);
        }
        tap(onFirst);
        for (const bool taken : {true, false}) {
            const stage::Key escape{stage::Key::escape, {}};
            world.key(escape);
            EXPECT_EQ(escape.taken, taken);
            EXPECT_EQ(open(), "");
        }
        device.advance(1000);
    }
}
