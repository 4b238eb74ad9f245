#include "stage/controls.h"

#include <gtest/gtest.h>

#include "stage/module.h"
#include "stage/numbers.h"
#include "tests/stage/world.h"

using namespace stage;

namespace {

class ControlsTest : public WorldTest {
protected:
    void pass(double milliseconds) {
        device.advance(milliseconds);
        world.tick();
    }
    void press(const Item& item, Point own) { world.press(item.toScreen(own)); }
    void move(const Item& item, Point own) { world.move(item.toScreen(own)); }
    void lift() { world.release(world.finger()); }
    void tap(const Item& item, Point own) {
        press(item, own);
        lift();
    }
    void type(const std::string& characters) {
        for (const char c : characters) world.key({Key::character, std::string(1, c)});
    }

    void listen(Slider& slider) {
        slider.onChange = [this](double value) { note(text(value)); };
        slider.onThumbPress = [this] { note("press"); };
        slider.onThumbRelease = [this] { note("release"); };
    }
    void listen(Stepper& stepper) {
        stepper.onChange = [this](double value) { note(text(value)); };
    }
};

const std::vector<Choice> metals{
    {"Copper", "1.7"}, {"Iron", "9.8"}, {"Gold", "2.2"}, {"Zinc", "5.9"}};

}  // namespace

TEST(Snapped, WholeStepsInCleanDecimals) {
    const struct {
        double value, step, expected;
    } cases[] = {
        {14.1000001, 0.1, 14.1},
        {1.1400000000000001, 0.01, 1.14},
        {0.1 + 0.2, 0.1, 0.3},
        {6371, 100, 6400},
        {2.5, 1, 3},
        {-2.5, 1, -2},
        {-0.2, 1, 0},
        {7.3, 0, 7.3},
        {3.4e-7, 1e-7, 3e-7},
        {1e300, 0.1, 1e300},
        {0.37, 0.25, 0.25},
        {14.05, -1, 14.05},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(snapped(c.value, c.step), c.expected) << c.value << " in steps of " << c.step;
        EXPECT_FALSE(std::signbit(snapped(c.value, c.step)) && c.expected == 0);
    }
}

TEST_F(ControlsTest, WhatCodeWritesIsSilentAndHeldInTheRange) {
    auto& slider = root.add<Slider>("slider");
    auto& stepper = root.add<Stepper>("stepper");
    listen(slider);
    listen(stepper);
    slider.setRange(0, 100, 40);
    stepper.setRange(0, 100, 1, 40);
    const struct {
        double written, expected;
    } cases[] = {{50, 50}, {-1, 0}, {101, 100}, {INFINITY, 100}, {NAN, 100}};
    for (const auto& c : cases) {
        slider.setValue(c.written);
        stepper.setValue(c.written);
        EXPECT_EQ(slider.value(), c.expected) << c.written;
        EXPECT_EQ(stepper.value(), c.expected) << c.written;
    }
    slider.setRange(10, 60, slider.value(), 25);
    stepper.setRange(10, 60, 1, stepper.value());
    EXPECT_EQ(slider.value(), 60);
    EXPECT_EQ(stepper.value(), 60);

    RadioGroup group;
    group.onChange = [this](RadioButton&) { note("radio"); };
    auto& one = root.add<RadioButton>("one", group);
    auto& two = root.add<RadioButton>("two", group);
    auto& box = root.add<CheckBox>("box");
    auto& list = root.add<List>("list");
    auto& combo = root.add<ComboBox>("combo");
    one.onChange = two.onChange = box.onChange = [this](bool) { note("tick"); };
    list.onChosen = list.onChanged = combo.onChosen =
        combo.onChanged = [this](int) { note("row"); };
    box.setOn(true);
    one.setOn(true);
    two.setOn(true);
    list.setRows(metals);
    combo.setRows(metals);
    EXPECT_EQ(list.selected(), -1);
    EXPECT_EQ(combo.selected(), 0);
    list.select(2);
    combo.select(2);
    EXPECT_EQ(group.index(), 1);
    EXPECT_FALSE(one.isOn());
    EXPECT_EQ(list.valueText(), "Gold");
    EXPECT_EQ(heard(), "");
}

// --- Slider

TEST_F(ControlsTest, SliderTellsWhatAFingerDoes) {
    struct Case {
        const char* what;
        bool upright, live;
        double snap;
        std::vector<double> way;  // px along the track: from the press to the lift
        const char* expected;
    };
    // 200 px for 0 to 10, the thumb at 100 px.
    const Case cases[] = {
        {"drag", false, true, 0, {100, 120, 130}, "press 6 6.5 release"},
        {"the grip is kept", false, true, 0, {108, 128}, "press 6 release"},
        {"beyond the ends", false, true, 0, {100, 900, 950, -50}, "press 10 0 release"},
        {"touch without a move", false, true, 0, {100}, "press release"},
        {"snap", false, true, 2.5, {100, 110, 130, 140}, "press 7.5 release"},
        {"not live", false, false, 0, {100, 120, 140}, "press 7 release"},
        {"not live, and back again", false, false, 0, {100, 120, 100}, "press release"},
        {"beside the thumb, and on", false, true, 0, {160, 180}, "press 8 9 release"},
        {"touch on the track, not live", false, false, 0, {160}, "press 8 release"},
        {"just beside the thumb", false, true, 0, {118, 138}, "press 6 release"},
        {"upright", true, true, 0, {100, 80}, "press 6 release"},
        {"upright, touch on the track", true, true, 0, {20}, "press 9 release"},
    };
    for (const auto& c : cases) {
        auto& slider = root.add<Slider>("slider", 200, c.upright);
        slider.moveTo(100, 100);
        slider.live = c.live;
        slider.setRange(0, 10, 5, c.snap);
        listen(slider);
        const auto at = [&](double along) { return c.upright ? Point{3, along} : Point{along, 3}; };
        press(slider, at(c.way.front()));
        for (const double along : c.way) move(slider, at(along));
        lift();
        EXPECT_EQ(heard(), c.expected) << c.what;
        root.remove(slider);
    }
}

TEST_F(ControlsTest, SliderKeepsItsValueWhileTheFingerOnlyTrembles) {
    auto& slider = root.add<Slider>("slider", 118);
    slider.moveTo(61.7, 40.3);
    slider.setRange(0, 60, 14.1);
    listen(slider);
    const double at = slider.child("thumb")->x;
    press(slider, {at + 2, 3});
    move(slider, {at + 2, 7});
    lift();
    EXPECT_EQ(heard(), "press release");
    EXPECT_EQ(slider.value(), 14.1);
}

TEST_F(ControlsTest, SliderMayChangeWhileItIsDragged) {
    auto& slider = root.add<Slider>("slider", 200);
    slider.moveTo(50, 50);
    slider.setRange(0, 10, 5);
    listen(slider);
    press(slider, {100, 3});
    slider.setRange(0, 20, 5);  // the thumb stands at 50 px now, the finger at 100
    move(slider, {120, 3});
    slider.setLength(100);
    move(slider, {70, 3});
    slider.setValue(1);
    move(slider, {50, 3});
    slider.setEnabled(false);
    move(slider, {20, 3});
    lift();
    EXPECT_EQ(heard(), "press 12 14 10 release");
    EXPECT_EQ(slider.value(), 10);
    tap(slider, {10, 3});
    EXPECT_EQ(heard(), "");
}

TEST_F(ControlsTest, SliderAnswersAThumbOnASmallScene) {
    Item& scene = root.add("scene");
    scene.setScale(0.5);  // the slider's thumb is 12 px wide on the screen
    auto& slider = scene.add<Slider>("slider", 400);
    slider.moveTo(100, 100);
    slider.setRange(0, 10, 5);
    listen(slider);
    const Point thumb = slider.toScreen(Point{200, 3});
    const struct {
        Point off;  // px of the screen
        const char* expected;
    } cases[] = {{{0, 20}, "press release"},
                 {{-20, 0}, "press release"},
                 {{14, 12}, "press release"},
                 {{60, -15}, "press 8 release"},
                 {{0, 24}, ""}};
    for (const auto& c : cases) {
        world.press(thumb + c.off);
        lift();
        EXPECT_EQ(heard(), c.expected) << c.off.x << ", " << c.off.y;
        slider.setValue(5);
    }
}

// --- Stepper

TEST_F(ControlsTest, StepperStepsOnceAndRepeatsWhileItIsHeld) {
    auto& stepper = root.add<Stepper>("stepper");
    const Point minus{15, 17}, plus{105, 17};
    stepper.setRange(0, 15, 0.1, 14.1);
    listen(stepper);
    tap(stepper, plus);
    tap(stepper, plus);
    tap(stepper, minus);
    EXPECT_EQ(heard(), "14.2 14.3 14.2");

    stepper.setRange(0, 100, 1, 50);
    press(stepper, plus);
    pass(390);
    EXPECT_EQ(heard(), "51");
    pass(20);
    pass(60);
    pass(60);
    EXPECT_EQ(heard(), "52 53 54");
    move(stepper, {60, 200});  // away from the button
    pass(1000);
    lift();
    pass(1000);
    EXPECT_EQ(heard(), "");

    stepper.onChange = [&](double value) {
        note(text(value));
        if (value == 56) stepper.setEnabled(false);
    };
    press(stepper, plus);
    pass(410);
    pass(60);
    pass(60);
    EXPECT_EQ(heard(), "55 56");
    lift();
}

TEST_F(ControlsTest, StepperButtonsGetWhatTheNumberLeaves) {
    auto& stepper = root.add<Stepper>("stepper", 80.0, 34.0);
    stepper.setRange(0, 9, 1, 5);
    listen(stepper);
    tap(stepper, {27, 17});
    tap(stepper, {53, 17});
    EXPECT_EQ(heard(), "4 5");
    pass(500);
    stepper.setRange(0, 9000, 1, 5);  // the range counts, not the value
    tap(stepper, {27, 17});
    EXPECT_EQ(heard(), "");
    stepper.setRange(0, 9, 1, 5);
    stepper.setMinimum(-9000);
    tap(stepper, {27, 17});
    EXPECT_EQ(heard(), "");
}

TEST_F(ControlsTest, StepperTakesATapBesideItsButtonInARowOfTaps) {
    auto& stepper = root.add<Stepper>("stepper");
    const Point plus{105, 17}, beside{84, 17};  // there the field begins
    stepper.setRange(0, 100, 1, 50);
    listen(stepper);
    tap(stepper, plus);
    tap(stepper, beside);
    EXPECT_EQ(heard(), "51 52");
    EXPECT_FALSE(world.focus);
    pass(500);
    tap(stepper, beside);
    EXPECT_EQ(heard(), "");
    EXPECT_TRUE(world.focus);
}

TEST_F(ControlsTest, StepperRoundsToTheStepInForce) {
    auto& stepper = root.add<Stepper>("stepper");
    listen(stepper);
    stepper.setRange(0, 25484, 100, 6371);
    EXPECT_EQ(stepper.value(), 6400);
    stepper.setStep(1);
    EXPECT_EQ(stepper.value(), 6400);
    stepper.setValue(6371.2);
    EXPECT_EQ(stepper.value(), 6371);
    stepper.snaps = false;
    stepper.setValue(6371.25);
    EXPECT_EQ(stepper.value(), 6371.25);
    stepper.setValue(0.7);
    stepper.setStep(0.1);
    tap(stepper, {105, 17});
    EXPECT_EQ(heard(), "0.8");  // not 0.7999999999999999
    stepper.snaps = true;
    stepper.setStep(100);
    stepper.setValue(6400);
    tap(stepper, {105, 17});
    EXPECT_EQ(heard(), "6500");
    stepper.setValue(30000);  // the end need not be a whole step
    EXPECT_EQ(stepper.value(), 25484);
    tap(stepper, {105, 17});
    tap(stepper, {15, 17});
    EXPECT_EQ(heard(), "25400");
}

TEST_F(ControlsTest, StepperTakesWhatIsTyped) {
    auto& stepper = root.add<Stepper>("stepper");
    const auto& field = stepper.get<TextInput>("field");
    auto& go = root.add<Button>("go");
    go.moveTo(0, 100);
    go.onTap = [&](const Touch&) { note("go:" + text(stepper.value())); };
    listen(stepper);
    const struct {
        const char *typed, *expected, *shown;
    } cases[] = {
        {"25", "25 go:25", "25"},  // it counts before what is touched next
        {"12,34", "12.3 go:12.3", "12.3"},
        {"900", "100 go:100", "100"},
        {"5km", "5 go:5", "5"},
        {"-", "go:50", "50"},
        {"50", "go:50", "50"},
        {"", "go:50", "50"},
    };
    for (const auto& c : cases) {
        stepper.setRange(0, 100, 0.1, 50);
        tap(stepper, {60, 17});
        type(c.typed);
        tap(go, {20, 10});
        EXPECT_EQ(heard(), c.expected) << c.typed;
        EXPECT_EQ(field.text(), c.shown) << c.typed;
    }
    stepper.setValue(49.96);  // it shows 50
    tap(stepper, {60, 17});
    type("50");
    tap(go, {20, 10});
    EXPECT_EQ(heard(), "50 go:50");

    const auto& digits = field.get<Text>("window.field");
    const double size = digits.format().size;
    tap(stepper, {60, 17});
    type("123456");  // they get smaller, so that the first one is seen, too
    EXPECT_LT(digits.format().size, size);
}

TEST_F(ControlsTest, StepperShowsAnotherTextWithoutTakingItForItsValue) {
    auto& stepper = root.add<Stepper>("stepper");
    const auto& field = stepper.get<TextInput>("field");
    stepper.setRange(0, 100, 1, 50);
    listen(stepper);
    stepper.setShownText("7");
    tap(stepper, {60, 17});
    tap(root, {500, 500});
    EXPECT_EQ(field.text(), "7");
    EXPECT_EQ(stepper.value(), 50);
    tap(stepper, {105, 17});
    EXPECT_EQ(heard(), "51");
    EXPECT_EQ(field.text(), "51");
    stepper.setValue(100);
    stepper.setShownText("100.0");
    tap(stepper, {105, 17});  // there is no more
    EXPECT_EQ(field.text(), "100.0");

    pass(500);
    tap(stepper, {60, 17});  // a model that runs does not disturb who types
    tap(stepper, {60, 17});  // nor does a double click
    stepper.setValue(90);
    type("3");
    stepper.setValue(80);
    type("4");
    tap(root, {500, 500});
    EXPECT_EQ(heard(), "34");

    tap(stepper, {75, 17});  // on the number, and at once on the button beside it
    tap(stepper, {92, 17});
    EXPECT_EQ(heard(), "35");
}

// --- Buttons and boxes

TEST_F(ControlsTest, ButtonShowsItsStateAndADisabledOneTakesNoFinger) {
    auto& button = root.add<Button>("button", "Start");
    button.onTap = [this](const Touch&) { note("tap"); };
    ButtonState shown{};
    button.setLook([&](Drawing& art, ButtonState state) {
        shown = state;
        art.fill(0).rect(0, 0, 90, 34).endFill();
    });
    EXPECT_EQ(shown, ButtonState::up);
    press(button, {20, 10});
    EXPECT_EQ(shown, ButtonState::pressed);
    move(button, {20, 300});
    EXPECT_EQ(shown, ButtonState::up);
    move(button, {30, 10});
    EXPECT_EQ(shown, ButtonState::pressed);
    lift();
    EXPECT_EQ(shown, ButtonState::up);
    EXPECT_EQ(heard(), "tap");
    EXPECT_TRUE(world.wantsHand());

    button.enabled = false;  // switched off as a button, but not greyed
    EXPECT_FALSE(world.wantsHand());
    tap(button, {20, 10});
    button.enabled = true;
    button.setEnabled(false);
    EXPECT_EQ(shown, ButtonState::disabled);
    tap(button, {20, 10});
    EXPECT_EQ(heard(), "");
}

TEST_F(ControlsTest, LabelsStayInTheirControl) {
    for (const char* label : {"", "Go", "Geschwindigkeit", "Ускорение свободного падения, м/с²"}) {
        auto& button = root.add<Button>("button", label);
        auto& box = root.add<CheckBox>("box", label);
        box.setWidth(90);
        EXPECT_EQ(button.label(), label);
        EXPECT_EQ(box.label(), label);
        for (Control* control : {static_cast<Control*>(&button), static_cast<Control*>(&box)}) {
            const auto& caption = control->get<Text>("face.caption");
            if (!caption.visible) continue;
            const Rect inside = caption.bounds();
            EXPECT_GE(inside.x, 0) << label;
            EXPECT_LE(inside.right(), 90) << label;
        }
    }
    Text text;
    fitText(text, "A bit too long", {.size = 20}, measure("A bit too long", {.size = 15}).width);
    EXPECT_EQ(text.text(), "A bit too long");
    fitText(text, "A bit too long", {.size = 20}, measure("A bit too", {.size = 10}).width);
    EXPECT_EQ(text.text().substr(0, 2), "A ");
    EXPECT_TRUE(text.text().ends_with("…"));
}

TEST_F(ControlsTest, LabelsOfAGroupHaveOneSize) {
    RadioGroup group;
    std::vector<RadioButton*> buttons;
    const auto sizes = [&] {
        std::vector<double> all;
        for (const RadioButton* button : buttons)
            all.push_back(button->get<Text>("face.caption").format().size);
        return all;
    };
    for (const char* label : {"Position", "Velocity"}) {
        buttons.push_back(&root.add<RadioButton>(label, group, label));
        buttons.back()->setWidth(100);
    }
    const double large = sizes()[0];
    EXPECT_EQ(sizes()[1], large);
    buttons[1]->setLabel("Geschwindigkeit");
    EXPECT_LT(sizes()[0], large);
    EXPECT_EQ(sizes()[1], sizes()[0]);
    buttons[1]->setLabel("v");
    EXPECT_EQ(sizes()[0], large);

    const std::vector<std::string> titles{"Uniform motion", "Uniformly accelerated motion"};
    const double room = measure(titles[1], {.size = 20}).width * 0.8;
    EXPECT_NEAR(fitting(titles, {.size = 20}, room).size, 16, 1e-9);
    EXPECT_EQ(fitting(titles, {.size = 20}, 2 * room).size, 20);
}

TEST_F(ControlsTest, BoxesHaveChangedBeforeTheirHandlersRun) {
    auto& box = root.add<CheckBox>("box", "Friction");
    box.onTap = [this](const Touch&) { note("own"); };  // the control's own handlers are free
    box.onChange = [&](bool on) { note(on == box.isOn() ? (on ? "on" : "off") : "too early"); };
    tap(box, {10, 10});
    tap(box, {50, 10});  // on the label
    EXPECT_EQ(heard(), "on own off own");

    RadioGroup group;
    auto& one = root.add<RadioButton>("one", group, "one");
    auto& two = root.add<RadioButton>("two", group, "two");
    one.moveTo(0, 100);
    two.moveTo(0, 200);
    group.onChange = [&](RadioButton& chosen) {
        note(chosen.label() + text(group.index()) + text(one.isOn() + two.isOn()));
    };
    EXPECT_EQ(group.index(), -1);
    tap(one, {10, 10});
    tap(two, {10, 10});
    tap(two, {10, 10});
    EXPECT_EQ(heard(), "one01 two11");
    root.remove(two);
    EXPECT_EQ(group.chosen(), nullptr);
}

// --- Rows

TEST_F(ControlsTest, ListTellsEveryTapAndEveryOtherChoice) {
    auto& list = root.add<List>("list", 160, 70);  // two rows are seen
    list.setRows(metals);
    list.onChosen = [this](int row) { note("chosen" + text(row)); };
    list.onChanged = [this](int row) { note("changed" + text(row)); };
    tap(list, {50, 50});
    tap(list, {50, 50});
    EXPECT_EQ(heard(), "chosen1 changed1 chosen1");
    press(list, {50, 60});  // scrolling chooses nothing
    for (int y = 50; y >= -10; y -= 10) move(list, {50, double(y)});
    pass(100);
    lift();
    EXPECT_EQ(heard(), "");
    for (int i = 0; i < 100; ++i) pass(40);  // until it rests
    list.select(3);
    tap(list, {50, 50});
    EXPECT_EQ(heard(), "chosen3");
}

TEST_F(ControlsTest, ComboBoxOpensWhereThereIsRoomAndClosesOnATouchElsewhere) {
    auto& combo = root.add<ComboBox>("combo");
    auto& button = root.add<Button>("button");  // lies over the closed box's list
    button.moveTo(0, 60);
    button.onTap = [this](const Touch&) { note("button"); };
    combo.setRows(metals);
    combo.onChosen = [this](int row) { note("chosen" + text(row)); };
    combo.onChanged = [this](int row) { note("changed" + text(row)); };
    const Item& list = *combo.child("list");

    tap(combo, {20, 30});
    tap(list, {20, 4});  // a quick choice is no double click
    EXPECT_EQ(heard(), "chosen0");
    pass(1000);
    tap(combo, {20, 10});
    tap(combo, {20, 10});  // a double click is one
    EXPECT_TRUE(combo.isOpen());
    tap(list, {20, 34 + 10});
    EXPECT_FALSE(combo.isOpen());
    EXPECT_EQ(heard(), "chosen1 changed1");
    EXPECT_EQ(combo.valueText(), "Iron");
    tap(button, {20, 10});  // of a double click on the row
    EXPECT_EQ(heard(), "");
    pass(1000);
    tap(combo, {20, 10});
    tap(root, {600, 300});
    EXPECT_FALSE(combo.isOpen());
    EXPECT_EQ(root.indexOf(combo), 0);  // back in its place
    tap(button, {20, 10});
    EXPECT_EQ(heard(), "button");
    for (const bool open : {true, false}) {
        combo.open(open);
        const Key escape{Key::escape, {}};
        world.key(escape);
        EXPECT_EQ(escape.taken, open);
        EXPECT_FALSE(combo.isOpen());
    }

    combo.moveTo(0, world.height - 40);
    combo.open(true);
    EXPECT_EQ(list.y + list.height(), -3);
    combo.moveTo(0, 0);
    combo.open(false);
    combo.setVisibleRows(1);
    combo.open(true);
    EXPECT_EQ(list.y, 34 + 3);
    world.move({20, 10});  // to the box
    world.wheel(30);
    EXPECT_EQ(list.get<ScrollPane>("pane").scrollPosition(), 34 + 30);
    combo.setEnabled(false);
    EXPECT_FALSE(combo.isOpen());
}

TEST_F(ControlsTest, GridScrollsByBeingTold) {
    int made = 0;
    const auto make = [&] { return ++made, std::make_unique<Text>(); };
    const auto show = [](Item& item, int row) { static_cast<Text&>(item).setText(text(row)); };
    auto& grid = root.add<Grid>("grid", 300, 100, 30, std::vector<double>{50, 250}, make, show);
    grid.onCellTap = [this](GridCell cell) { note(text(cell.row) + "/" + text(cell.column)); };
    grid.setRows(250);
    const struct {
        const char* what;
        double position;  // NaN: show the row
        int row;
        double expected;
    } cases[] = {
        {"in view", NAN, 2, 0},
        {"below", NAN, 3, 20},
        {"above", NAN, 0, 0},
        {"far below", NAN, 249, 7400},
        {"still there", NAN, 247, 7400},
        {"before", -5, 0, 0},
        {"behind", 1e9, 0, 7400},
        {"told", 65, 0, 65},
    };
    for (const auto& c : cases) {
        if (std::isnan(c.position))
            grid.showRow(c.row);
        else
            grid.setScrollPosition(c.position);
        EXPECT_EQ(grid.scrollPosition(), c.expected) << c.what;
    }
    EXPECT_EQ(grid.topRow(), 2);
    EXPECT_EQ(static_cast<Text*>(grid.rowItem(3))->text(), "3");
    EXPECT_EQ(grid.rowItem(3)->y, 25);
    EXPECT_LE(made, 5);  // as many as are seen at once

    tap(grid, {60, 10});
    press(grid, {60, 10});
    move(grid, {60, 40});
    lift();  // ends on another cell
    press(grid, {10, 10});
    move(grid, {200, 40});
    move(grid, {20, 12});
    lift();
    EXPECT_EQ(heard(), "2/1 2/0");
    grid.setRows(1);
    EXPECT_EQ(grid.scrollPosition(), 0);
    tap(grid, {60, 80});
    EXPECT_EQ(heard(), "");
}

TEST_F(ControlsTest, ScrollPaneLeavesTapsAndDragsToWhatIsInside) {
    auto& pane = root.add<ScrollPane>("pane", 200, 200);
    pane.setContentHeight(2000);
    auto& button = pane.content().add<Button>("button");
    button.moveTo(0, 150);
    button.onTap = [this](const Touch&) { note("tap"); };
    auto& slider = pane.content().add<Slider>("slider", 100);
    slider.moveTo(50, 100);
    slider.setRange(0, 10, 0);
    listen(slider);
    const auto drag = [&](int steps, int dy) {
        for (int i = 0; i < steps; ++i) {
            world.move(world.finger() + Point{0, double(dy)});
            pass(40);
        }
    };

    press(button, {20, 10});
    drag(2, -4);
    lift();
    EXPECT_EQ(heard(), "tap");
    EXPECT_EQ(pane.scrollPosition(), 0);
    press(slider, {0, 3});
    move(slider, {50, 3});
    drag(3, -20);
    lift();
    EXPECT_EQ(heard(), "press 5 release");
    EXPECT_EQ(pane.scrollPosition(), 0);

    press(button, {20, 10});
    drag(4, -20);
    const double scrolled = pane.scrollPosition();
    EXPECT_EQ(scrolled, 60);  // from where it was no tap any more
    drag(10, 0);
    lift();
    pass(40);
    EXPECT_EQ(pane.scrollPosition(), scrolled);  // a finger that rested flings nothing
    EXPECT_EQ(heard(), "");

    press(root, {20, 190});
    drag(4, -30);
    lift();
    pass(40);
    const double flung = pane.scrollPosition();
    pass(40);
    EXPECT_GT(pane.scrollPosition(), flung);
    for (int i = 0; i < 100; ++i) pass(40);
    const double rest = pane.scrollPosition();
    pass(40);
    EXPECT_EQ(pane.scrollPosition(), rest);
    EXPECT_EQ(world.count().frames, 0);

    press(root, {20, 20});
    drag(4, 100);
    lift();
    for (int i = 0; i < 10; ++i) pass(40);
    EXPECT_EQ(pane.scrollPosition(), 0);
    press(button, {20, 10});
    lift();
    EXPECT_EQ(heard(), "tap");  // at its end it stands still, so this touch has nothing to stop
}

// --- What a script enters

TEST_F(ControlsTest, EnteringAValueDoesWhatAUserDoes) {
    auto& slider = root.add<Slider>("slider");
    slider.setRange(0, 10, 5);
    auto& stepper = root.add<Stepper>("stepper");
    stepper.setRange(0, 10, 0.5, 5);
    auto& box = root.add<CheckBox>("box");
    RadioGroup group;
    root.add<RadioButton>("one", group).setOn(true);
    auto& radio = root.add<RadioButton>("radio", group);
    auto& combo = root.add<ComboBox>("combo");
    combo.setRows(metals);
    listen(slider);
    listen(stepper);
    box.onChange = radio.onChange = [this](bool on) { note(text(on)); };
    combo.onChosen = [this](int row) { note(text(row)); };
    const struct {
        Control& control;
        const char* value;
        bool known;
        const char *expected, *now;
    } cases[] = {
        {slider, "7.25", true, "press 7.25 release", "7.25"},
        {slider, "70", true, "press 10 release", "10"},
        {slider, "much", false, "", "10"},
        {slider, "", false, "", "10"},
        {stepper, "7.3", true, "7.5", "7.5"},
        {stepper, "7.5", true, "", "7.5"},
        {stepper, "x", false, "", "7.5"},
        {box, "on", true, "1", "1"},
        {box, "on", true, "", "1"},
        {box, "off", true, "0", "0"},
        {box, "maybe", false, "", "0"},
        {radio, "on", true, "1", "1"},
        {radio, "off", false, "", "1"},
        {combo, "Gold", true, "2", "Gold"},
        {combo, "1", true, "1", "Iron"},
        {combo, "4", false, "", "Iron"},
        {combo, "Tin", false, "", "Iron"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(c.control.enter(c.value), c.known) << c.value;
        EXPECT_EQ(heard(), c.expected) << c.value;
        EXPECT_EQ(c.control.valueText(), c.now) << c.value;
    }
}
