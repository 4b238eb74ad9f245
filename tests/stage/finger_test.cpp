#include <gtest/gtest.h>

#include "stage/module.h"
#include "stage/numbers.h"
#include "tests/stage/world.h"

using namespace stage;

namespace {

class FingerTest : public WorldTest {
protected:
    // Notes all that an item hears.
    Item& listen(Item& item) {
        const std::string name = item.name();
        item.onPress = notes(name + ".press");
        item.onMove = notes(name + ".move");
        item.onRelease = notes(name + ".release");
        item.onTap = notes(name + ".tap");
        item.onEnter = notes(name + ".enter");
        item.onLeave = notes(name + ".leave");
        return item;
    }
    Item& heardBox(Item& parent, const std::string& name, double x, double y, double width,
                   double height) {
        Item& item = listen(box(parent.add(name), 0, 0, width, height));
        item.moveTo(x, y);
        return item;
    }
    void lift() { world.release(world.finger()); }
    void tap(Point p) {
        world.press(p);
        world.release(p);
    }

    // The item that a press at a place reaches first.
    std::string pressedAt(Point p) {
        std::string first;
        const auto hear = [&](const auto& self, Item& item) -> void {
            if (item.onPress)
                item.onPress = [&, name = item.name()](const Touch&) {
                    first += first.empty() ? name : "";
                };
            for (int i = 0; i < item.count(); ++i) self(self, item.child(i));
        };
        hear(hear, root);
        world.press(p);
        world.cancel();
        return first;
    }
};

std::string written(Point p) {
    return text(std::round(p.x * 1e6) / 1e6) + "," + text(std::round(p.y * 1e6) / 1e6);
}

}  // namespace

// --- Who is met

TEST_F(FingerTest, TheTopmostDrawnShapeIsMet) {
    const struct {
        const char* what;
        std::function<void(Item&)> change;  // of the item "top", which lies over "below"
        std::string met;
    } cases[] = {
        {"as it is", [](Item&) {}, "top"},
        {"nearly clear", [](Item& i) { i.alpha = 0.1; }, "top"},
        {"a clear shape",
         [](Item& i) {
             i.art.clear();
             i.art.fill(0, 0).rect(0, 0, 100, 100);
         },
         "top"},
        {"hidden", [](Item& i) { i.visible = false; }, "below"},
        {"a hole",
         [](Item& i) {
             i.art.clear();
             i.art.fill(0).rect(0, 0, 300, 100).rect(10, 10, 80, 80);
         },
         "below"},
        {"in a child",
         [](Item& i) {
             i.art.clear();
             box(i.add("a").add("b"), 0, 0, 100, 100);
         },
         "top"},
        {"unheard", [](Item& i) { i.onPress = nullptr; }, "below"},
        {"heard by its parent",
         [](Item& i) {
             i.onPress = nullptr;
             i.parent()->onMove = [](const Touch&) {};
         },
         ""},
        {"let through", [](Item& i) { i.finger = Finger::through; }, "below"},
        {"blocking",
         [](Item& i) {
             i.onPress = nullptr;
             i.finger = Finger::blocked;
         },
         ""},
        {"cut off",
         [](Item& i) {
             i.clip = Rect{0, 0, 40, 100};
         },
         "below"},
        {"masked", [](Item& i) { i.setMask(&box(i.parent()->add("mask"), 0, 0, 40, 100)); },
         "below"},
        {"masked elsewhere",
         [](Item& i) { i.setMask(&box(i.parent()->add("mask"), 0, 0, 100, 100)); }, "top"},
        {"a mask", [](Item& i) { i.parent()->add("a").setMask(&i); }, "below"},
        {"without a size", [](Item& i) { i.scaleX = 0; }, "below"},
        {"edgewise", [](Item& i) { i.turnY = 90; }, "below"},
        {"nowhere", [](Item& i) { i.x = NAN; }, "below"},
        {"infinitely large", [](Item& i) { i.scaleX = INFINITY; }, "below"},
    };
    for (const auto& c : cases) {
        box(root.add("below"), 0, 0, 100, 100).onPress = notes("");
        Item& top = box(root.add("group").add("top"), 0, 0, 100, 100);
        top.onPress = notes("");
        c.change(top);
        EXPECT_EQ(pressedAt({50, 50}), c.met) << c.what;
        root.removeAll();
    }
}

TEST_F(FingerTest, AHandlerLearnsThePlace) {
    // A scene inside a scene, turned by 90 degrees as a portrait copy is.
    Module& outer = root.add<Module>("outer", SceneSize{400, 800});
    outer.moveTo(100, 0);
    outer.setScale(0.5);
    Module& inner = outer.add<Module>("inner", SceneSize{800, 400});
    inner.moveTo(400, 0);
    inner.rotation = 90;
    Item& ball = inner.add("ball");
    ball.moveTo(200, 300);
    ball.setScale(2);
    Item& skin = box(ball.add("skin"), -10, -10, 20, 20);
    for (Item* item :
         {&skin, &ball, static_cast<Item*>(&inner), static_cast<Item*>(&outer), &root}) {
        item->onPress = [this, item](const Touch& t) {
            EXPECT_EQ(&t.here, item);
            EXPECT_TRUE(t.down);
            note(t.innermost.name() + " " + written(t.at) + " " + written(t.scene));
        };
    }
    // In the inner scene (210, 304): 304 px from the outer one's right edge, 210 px down, then
    // halved.
    world.press({148, 105});
    EXPECT_EQ(heard(),
              "skin 5,2 210,304 skin 5,2 210,304 skin 210,304 210,304 skin 96,210 96,210 skin "
              "148,105 148,105");
    EXPECT_EQ(written(ball.fromScreen(world.finger())), "5,2");
    EXPECT_EQ(written(ball.placeIn(outer, {5, 2})), "96,210");
}

// --- The order of events

TEST_F(FingerTest, OneEventInItsOrder) {
    Item& panel = heardBox(root, "p", 0, 0, 300, 100);
    heardBox(panel, "a", 0, 0, 100, 100);
    heardBox(panel, "b", 200, 0, 100, 100);
    const struct {
        const char* what;
        std::function<void()> act;
        std::string events;
    } cases[] = {
        {"a press moves first",
         [&] {
             world.press({50, 50});
         },
         "a.enter p.enter a.move p.move a.press p.press"},
        {"a move",
         [&] {
             world.move({60, 50});
         },
         "a.move p.move"},
        {"onto a neighbour",
         [&] {
             world.move({250, 50});
         },
         "a.leave b.enter b.move p.move"},
        {"a lift: the pressed one first, a tap for whom held both", [&] { lift(); },
         "a.release b.release p.release p.tap"},
        {"a press at the same place moves nothing",
         [&] {
             world.press({250, 50});
         },
         "b.press p.press"},
        {"away and back",
         [&] {
             world.move({150, 500});
             heard();
             world.move({250, 50});
         },
         "b.enter p.enter b.move p.move"},
        {"and up: a tap", [&] { lift(); }, "b.release p.release b.tap p.tap"},
        {"a lift at a new place moves first",
         [&] {
             world.press({50, 50});
             heard();
             world.release({250, 50});
         },
         "a.leave b.enter b.move p.move a.release b.release p.release p.tap"},
        {"a finger that slips off as it taps",
         [&] {
             world.press({95, 50});
             heard();
             world.release({102, 50});
         },
         "a.leave p.move a.release p.release a.tap p.tap"},
        {"off everything",
         [&] {
             world.press({50, 50});
             heard();
             world.release({50, 500});
         },
         "a.leave p.leave a.release p.release"},
        {"taken away",
         [&] {
             world.press({50, 50});
             heard();
             world.cancel();
         },
         "a.release p.release"},
        {"a lift that got lost",
         [&] {
             world.press({50, 50});
             heard();
             world.press({50, 50});
         },
         "a.release p.release a.press p.press"},
        {"a lift without a press",
         [&] {
             world.cancel();
             heard();
             lift();
         },
         "a.release p.release"},
        {"a mouse that leaves the window", [&] { world.leave(); }, "a.leave p.leave"},
    };
    for (const auto& c : cases) {
        heard();
        c.act();
        EXPECT_EQ(heard(), c.events) << c.what;
    }
}

TEST_F(FingerTest, WhatLiesUnderAFingerThatRests) {
    Item& a = heardBox(root, "a", 0, 0, 100, 100);
    Item& b = heardBox(root, "b", 0, 0, 100, 100);
    b.onPress = [&](const Touch&) {
        note("b.press");
        b.x = 500;
    };
    world.press({50, 50});
    lift();
    // No tap: it was lifted from another one.
    EXPECT_EQ(heard(), "b.enter b.move b.press b.release a.release");
    world.press({50, 50});
    lift();
    EXPECT_EQ(heard(), "b.leave a.enter a.press a.release a.tap");
    a.visible = false;
    world.press({50, 50});
    lift();
    EXPECT_EQ(heard(), "a.leave");
    // Nor is what has gone tapped by a finger that slips a little.
    b.x = 0;
    world.press({50, 50});
    world.release({55, 50});
    EXPECT_EQ(heard(), "b.enter b.press b.leave b.release");
}

TEST_F(FingerTest, ADraggedItemHearsEveryMoveAndTheLift) {
    Item& panel = heardBox(root, "p", 0, 0, 300, 300);
    Item& knob = heardBox(panel, "k", 0, 0, 50, 50);
    box(knob.add("skin"), 0, 0, 50, 50);
    heardBox(root, "o", 400, 0, 100, 100);
    knob.onPress = [&](const Touch&) { knob.startDrag(Rect{0, 0, 100, 0}); };
    world.press({10, 10});
    heard();
    world.move({20, 20});
    EXPECT_EQ(heard(), "k.move p.move");
    world.move({450, 50});
    EXPECT_EQ(heard(), "k.leave p.leave o.enter k.move o.move");
    EXPECT_EQ(knob.place(), (Point{100, 0}));
    lift();
    EXPECT_EQ(heard(), "k.release p.release o.release");

    // The part by which an item is dragged hears the lift, too.
    knob.onPress = [&](const Touch&) { panel.startDrag(Rect{0, 0, 100, 0}); };
    world.press({110, 10});
    world.move({450, 50});
    heard();
    lift();
    EXPECT_EQ(heard(), "k.release p.release o.release");
    // But it isn't tapped by that.
    world.press({210, 10});
    world.move({190, 10});
    heard();
    lift();
    EXPECT_EQ(heard(), "k.release p.release p.tap");
}

TEST_F(FingerTest, HandlersMayChangeEverything) {
    const struct {
        const char* what;
        std::function<void(Item&p, Item&a)> press, release;  // of the button "a" on the panel "p"
        std::string events;
    } cases[] = {
        {"nothing", {}, {}, "p.press a.release p.release a.tap p.tap"},
        {"the item goes", {}, [](Item&, Item& a) { a.leave(); }, "p.press p.release p.tap"},
        {"the item goes at once", [](Item&, Item& a) { a.leave(); }, {}, "p.press p.release p.tap"},
        {"its panel goes", {}, [](Item& p, Item&) { p.leave(); }, "p.press"},
        {"its panel is dropped", [](Item& p, Item&) { p.parent()->take(p); }, {}, ""},
        {"its panel is taken out",
         [this](Item& p, Item&) { kept = p.parent()->take(p); },
         {},
         "a.release p.release"},
        {"taken out and put back",
         [](Item& p, Item& a) { p.put(p.take(a)); },
         {},
         "p.press a.release p.release a.tap p.tap"},
        {"into another parent",
         [this](Item& p, Item& a) { root.put(p.take(a)); },
         {},
         "p.press a.release p.release a.tap"},
        {"other handlers",
         {},
         [this](Item&, Item& a) {
             a.onTap = notes("new");
             a.onRelease = nullptr;
         },
         "p.press p.release p.tap"},
        {"a handler since the press",
         [this](Item& p, Item& a) { a.onTap = p.onTap = notes("new"); },
         {},
         "p.press a.release p.release"},
        {"a copied handler since the press",
         [](Item& p, Item& a) { a.onTap = p.onTap; },
         {},
         "p.press a.release p.release p.tap"},
        {"a new child under the finger",
         {},
         [](Item&, Item& a) { box(a.add("b"), 0, 0, 50, 50); },
         "p.press p.release a.tap p.tap"},
        {"switched off",
         [](Item&, Item& a) { a.enabled = false; },
         {},
         "p.press a.release p.release p.tap"},
        {"its state is left at once",
         [](Item& p, Item&) { static_cast<Film&>(*p.parent()).goTo(2); },
         {},
         "a.release p.release"},
        {"its state is left",
         {},
         [](Item& p, Item&) { static_cast<Film&>(*p.parent()).goTo(2); },
         "p.press p.release"},
        {"the tap is dropped",
         [this](Item&, Item&) { world.dropTap(); },
         {},
         "p.press a.release p.release"},
        {"all goes", {}, [this](Item&, Item&) { root.removeAll(); }, "p.press"},
    };
    const Stage::Count empty = world.count();
    for (const auto& c : cases) {
        Film& scene = root.add<Film>("scene", 2, Film::Draw{}, false);
        Item& panel = heardBox(scene, "p", 0, 0, 300, 300);
        scene.hold(panel, 1, 1);
        Item& button = heardBox(panel, "a", 0, 0, 50, 50);
        world.move({10, 10});
        if (c.press)
            button.onPress = [&](const Touch&) { c.press(panel, button); };
        else
            button.onPress = nullptr;
        if (c.release) button.onRelease = [&](const Touch&) { c.release(panel, button); };
        heard();
        tap({10, 10});
        EXPECT_EQ(heard(), c.events) << c.what;
        kept.reset();
        root.removeAll();
        EXPECT_EQ(world.count(), empty) << c.what;
        world.move({-1, -1});
        heard();
    }
}

TEST_F(FingerTest, TheHandAndTheSwitchOfAButton) {
    Item& button = heardBox(root, "b", 0, 0, 100, 100);
    button.handCursor = true;
    world.move({50, 50});
    EXPECT_TRUE(world.wantsHand());
    button.enabled = false;
    EXPECT_FALSE(world.wantsHand());
    heard();
    tap({50, 50});
    EXPECT_EQ(heard(), "b.press b.release");
    button.enabled = true;
    tap({50, 50});
    EXPECT_EQ(heard(), "b.press b.release b.tap");
}

TEST_F(FingerTest, KeysAndTheWheel) {
    box(root.add("ground"), 0, 0, 100, 100).onPress = [](const Touch&) {};
    Item& outer = box(root.add("outer"), 0, 0, 100, 100);
    Item& inner = box(outer.add("inner"), 0, 0, 50, 50);
    outer.onPress = [](const Touch&) {};
    inner.onKey = [&](const Key& key) {
        note("inner " + key.text);
        inner.leave();
    };
    inner.add("gone").onKey = notes("gone");
    root.onKey = [&](const Key& key) {
        note("root");
        key.taken = key.code == Key::back;
    };
    world.key({Key::character, "x"});
    world.key({Key::back});
    EXPECT_EQ(heard(), "root inner x root");
    for (Item* item : {&outer, &root})
        item->onWheel = [&, item](double px) {
            note(item->name() + text(px));
            item->leave();
        };
    world.move({10, 10});
    world.wheel(3);
    world.wheel(4);
    EXPECT_EQ(heard(), "outer3 4");
}

// --- Drags

TEST_F(FingerTest, ADraggedItemIsFingerPlusGripWithinItsRectangle) {
    const struct {
        const char* what;
        std::function<void(Item& parent)> change;
        std::optional<Rect> bounds;
        bool originOnFinger;
        Point to, expected;  // the finger goes from (15, 25) to there; the item starts at (10, 20)
    } cases[] = {
        {"free", {}, {}, false, {115, 65}, {110, 60}},
        {"its origin on the finger", {}, {}, true, {115, 65}, {115, 65}},
        {"in a rectangle", {}, Rect{0, 0, 50, 50}, false, {115, 65}, {50, 50}},
        {"of no height", {}, Rect{0, 20, 500, 0}, false, {115, 65}, {110, 20}},
        {"of no size elsewhere", {}, Rect{7, 8, 0, 0}, false, {16, 25}, {7, 8}},
        {"with negative sides", {}, Rect{100, 100, -60, -200}, false, {115, 300}, {100, 100}},
        {"scaled", [](Item& p) { p.setScale(2); }, {}, false, {115, 65}, {60, 40}},
        {"scaled, in a rectangle",
         [](Item& p) { p.setScale(2); },
         Rect{0, 0, 50, 500},
         false,
         {115, 65},
         {50, 40}},
        {"turned", [](Item& p) { p.rotation = 90; }, {}, false, {115, 65}, {50, -80}},
        {"mirrored", [](Item& p) { p.scaleX = -1; }, {}, false, {115, 65}, {-90, 60}},
        {"flattened to nothing", [](Item& p) { p.scaleX = 0; }, {}, false, {115, 65}, {10, 20}},
    };
    for (const auto& c : cases) {
        Item& parent = root.add("parent");
        Item& item = parent.add("item");
        item.moveTo(10, 20);
        if (c.change) c.change(parent);
        world.press({15, 25});
        item.startDrag(c.bounds, c.originOnFinger);
        EXPECT_EQ(item.place(), (Point{10, 20})) << "starting moves nothing";
        world.move(c.to);
        EXPECT_EQ(written(item.place()), written(c.expected)) << c.what;
        item.stopDrag();
        lift();
        world.move({0, 0});
        EXPECT_EQ(written(item.place()), written(c.expected)) << c.what;
    }
}

TEST_F(FingerTest, WhatIsDraggedToTheStripStaysInReach) {
    Item& handle = heardBox(root, "handle", 100, 100, 60, 60);
    world.strip = &heardBox(root, "strip", 270, 0, 30, 80);  // narrower than a thumb
    world.press({130, 130});
    handle.startDrag();
    world.move({290, 20});
    heard();
    lift();
    EXPECT_EQ(heard(), "handle.release handle.tap");
    handle.stopDrag();

    handle.moveTo(100, 100);
    world.press({130, 130});
    handle.startDrag(Rect{0, 100, 240, 0});  // below the strip
    world.move({299, 20});
    EXPECT_EQ(handle.place(), (Point{240, 100}));
    lift();

    handle.moveTo(100, 100);
    world.press({102, 158});  // its lower left corner
    handle.startDrag();
    world.move({290, 20});
    lift();
    EXPECT_EQ(pressedAt(handle.toScreen({30, 30})), "handle");
}

TEST_F(FingerTest, DragsOnABoardInPerspective) {
    Module& scene = root.add<Module>("scene", SceneSize{600, 400});
    scene.setScale(1.5);
    Item& board = scene.add("board");
    board.projection = Projection{40, {300, 100}};
    board.moveTo(300, 200);
    board.turnX = 55;
    Item& stone = heardBox(board, "s", 0, 0, 60, 60);
    stone.onPress = [&](const Touch& t) {
        note(written(t.at));
        stone.startDrag();
    };
    world.press(stone.toScreen({20, 30}));
    EXPECT_EQ(heard(), "s.enter s.move 20,30");
    world.move(board.toScreen({120, -70}));
    EXPECT_EQ(written(stone.place()), "100,-100");
    // Beyond the board's horizon there is no place on it.
    world.move({450, 1100});
    EXPECT_EQ(written(stone.place()), "100,-100");
}

TEST_F(FingerTest, ADragThatIsLeftOn) {
    heardBox(root, "ground", 0, 0, 600, 600);
    Item& ball = heardBox(root, "ball", 0, 0, 50, 50);
    heardBox(root, "above", 500, 0, 100, 100);
    ball.onPress = [&](const Touch&) { ball.startDrag(); };
    world.press({10, 10});
    world.move({110, 10});
    lift();
    EXPECT_EQ(ball.x, 100);
    EXPECT_TRUE(ball.isDragged());

    heard();
    world.press({310, 10});  // the next touch takes it up, though it meets the ground
    EXPECT_EQ(ball.x, 300);
    EXPECT_EQ(heard(), "ball.move");
    world.move({320, 10});
    lift();
    heard();

    world.press({550, 50});  // this one is for the thing above it
    EXPECT_EQ(heard(), "ball.leave above.enter above.move above.press");
    EXPECT_EQ(world.dragged(), nullptr);
    world.move({560, 50});
    lift();
    EXPECT_EQ(ball.x, 310);
    EXPECT_EQ(heard(), "above.move above.release above.tap");

    world.move({210, 10});  // a mouse, unpressed
    EXPECT_EQ(ball.x, 200);
    Item& other = root.add("other");
    other.startDrag({}, true);
    world.move({220, 10});
    EXPECT_EQ(ball.x, 200);
    EXPECT_EQ(other.x, 220);
    ball.stopDrag();
    EXPECT_TRUE(other.isDragged());
    root.remove(other);
    world.press({400, 300});
    EXPECT_EQ(world.dragged(), nullptr);
}

// --- Thumbs

TEST_F(FingerTest, SmallThingsHaveRoomForAThumb) {
    // All in px of the screen, whatever the scene's scale.
    struct Thing {
        std::string name;
        Rect place;  // the first is the lowest; none of them lies inside another one in the tree
        std::function<void(Item&)> change = {};
    };
    const auto hearsMoves = [](Item& i) {
        i.onPress = nullptr;
        i.onMove = [](const Touch&) {};
    };
    const struct {
        const char* what;
        std::vector<Thing> things;
        std::vector<std::pair<Point, std::string>> met;
    } cases[] = {
        {"alone",
         {{"h", {100, 100, 10, 10}}},
         {{{126, 105}, "h"}, {{105, 84}, "h"}, {{128, 105}, ""}, {{105, 82}, ""}}},
        {"a slim one", {{"h", {100, 100, 200, 6}}}, {{{200, 124}, "h"}, {{303, 103}, ""}}},
        {"on a panel that can be dragged",
         {{"panel", {0, 0, 300, 300}}, {"h", {100, 100, 10, 10}}},
         {{{126, 105}, "h"}, {{128, 105}, "panel"}}},
        {"at a panel's edge",
         {{"panel", {0, 0, 107, 300}}, {"h", {100, 100, 10, 10}}},
         {{{90, 105}, "h"}, {{120, 105}, "h"}, {{80, 105}, "panel"}}},
        {"on a panel that hears only moves",
         {{"panel", {112, 0, 300, 300}, hearsMoves}, {"h", {100, 100, 10, 10}}},
         {{{120, 105}, "h"}}},
        {"under a panel",
         {{"h", {100, 100, 10, 10}}, {"panel", {0, 0, 300, 300}}},
         {{{105, 105}, "panel"}, {{120, 105}, "panel"}}},
        {"two neighbours",
         {{"a", {100, 100, 16, 16}}, {"b", {120, 100, 16, 16}}},
         {{{115, 108}, "a"},
          {{117, 108}, "a"},
          {{119, 108}, "b"},
          {{121, 108}, "b"},
          {{95, 108}, "a"}}},
        {"two that overlap",
         {{"a", {100, 100, 16, 16}}, {"b", {106, 100, 16, 16}}},
         {{{103, 108}, "a"}, {{110, 108}, "b"}, {{130, 108}, "b"}}},
        {"beside a large button",
         {{"button", {115, 80, 120, 50}}, {"h", {100, 100, 10, 10}}},
         {{{114, 105}, "h"}, {{116, 105}, "button"}, {{90, 105}, "h"}}},
        {"beside a large button that lies above",
         {{"h", {100, 100, 10, 10}}, {"button", {115, 80, 120, 50}}},
         {{{114, 105}, "h"}, {{116, 105}, "button"}}},
        {"a thumb on its track",
         {{"track", {0, 100, 300, 18}}, {"thumb", {100, 95, 29, 29}}},
         {{{136, 109}, "thumb"}, {{138, 109}, "track"}}},
        {"two slides below each other",
         {{"track1", {0, 100, 300, 10}},
          {"thumb1", {100, 95, 20, 20}},
          {"track2", {0, 120, 300, 10}}},
         {{{110, 116}, "thumb1"}, {{110, 121}, "track2"}}},
        {"a slim one that is turned",
         {{"rod", {100, 100, 200, 4}, [](Item& i) { i.rotation = 45; }}},
         {{{182, 155}, "rod"}, {{230, 110}, ""}}},
        {"with a hidden glow",
         {{"h",
           {100, 100, 10, 10},
           [](Item& i) { box(i.add("glow"), -90, -90, 190, 190).visible = false; }}},
         {{{120, 105}, "h"}, {{150, 105}, ""}}},
        {"a large ring, also in its middle",
         {{"ground", {0, 0, 300, 300}},
          {"ring", {100, 100, 0, 0}, [](Item& i) { i.art.line(4).circle(0, 0, 60); }}},
         {{{100, 41}, "ring"}, {{100, 60}, "ground"}, {{100, 80}, "ring"}, {{100, 100}, "ring"}}},
        {"switched off",
         {{"h",
           {100, 100, 10, 10},
           [](Item& i) {
               i.enabled = false;
               i.onTap = std::exchange(i.onPress, {});
           }}},
         {{{120, 105}, ""}}},
    };
    for (const double scale : {0.5, 1.0, 2.0}) {
        for (const auto& c : cases) {
            Module& scene = root.add<Module>("scene", SceneSize{2000, 2000});
            scene.setScale(scale);
            for (const Thing& thing : c.things) {
                Item& item = scene.add(thing.name);
                item.moveTo(thing.place.x / scale, thing.place.y / scale);
                item.setScale(1 / scale);
                if (thing.place.width > 0) box(item, 0, 0, thing.place.width, thing.place.height);
                item.onPress = notes("");
                if (thing.change) thing.change(item);
            }
            for (const auto& [finger, met] : c.met) {
                EXPECT_EQ(pressedAt(finger), met)
                    << c.what << ", scale " << scale << ", at " << written(finger);
            }
            root.removeAll();
        }
    }
}

TEST_F(FingerTest, AHeldThingIsLeftOutsideItsRoom) {
    Item& panel = box(root.add("panel"), 0, 0, 300, 300);
    panel.onMove = [](const Touch&) {};
    heardBox(panel, "h", 100, 100, 10, 10);
    heardBox(panel, "b", 115, 0, 200, 200);
    world.press({105, 105});
    heard();
    world.move({120, 105});  // over `b`, which can't take a held thing's room
    EXPECT_EQ(heard(), "h.move");
    world.move({130, 105});
    EXPECT_EQ(heard(), "h.leave b.enter b.move");
    lift();
    EXPECT_EQ(heard(), "h.release b.release");
}
