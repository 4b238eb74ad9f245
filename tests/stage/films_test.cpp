#include "stage/film.h"

#include <gtest/gtest.h>

#include "stage/module.h"
#include "stage/time.h"
#include "tests/stage/world.h"

using namespace stage;

namespace {

class FilmsTest : public WorldTest {
protected:
    // A film whose rules note its name and their frames.
    Film& told(Item& parent, const std::string& name, int frames, bool plays = true) {
        Film& film = parent.add<Film>(name, frames, Film::Draw{}, plays);
        tell(film);
        return film;
    }
    void tell(Film& film) {
        for (int i = 1; i <= film.frames(); ++i)
            film.rule(i, [this, &film, i] { note(film.name() + std::to_string(i)); });
    }
};

}  // namespace

// --- Frames

TEST_F(FilmsTest, Jumps) {
    const struct {
        const char* what;
        void (*act)(Film&);
        int frame;
        bool plays;
        std::string rules;
    } cases[] = {
        {"nothing", [](Film&) {}, 3, true, ""},
        {"play", [](Film& f) { f.play(); }, 3, true, ""},
        {"stop", [](Film& f) { f.stop(); }, 3, false, ""},
        {"go to", [](Film& f) { f.goTo(5); }, 5, false, "f5"},
        {"go to the frame shown", [](Film& f) { f.goTo(3); }, 3, false, "f3"},
        {"go beyond the end", [](Film& f) { f.goTo(99); }, 6, false, "f6"},
        {"go before the start", [](Film& f) { f.goPlay(-1); }, 1, true, "f1"},
        {"a label", [](Film& f) { f.goPlay("end"); }, 5, true, "f5"},
        {"the first of two labels of a frame", [](Film& f) { f.goTo("start"); }, 2, false, "f2"},
        {"an unknown label", [](Film& f) { f.goTo("none"); }, 3, true, ""},
        {"on", [](Film& f) { f.next(); }, 4, false, "f4"},
        {"on from the last",
         [](Film& f) {
             f.goTo(6);
             f.next();
         },
         1, false, "f6 f1"},
        {"back", [](Film& f) { f.previous(); }, 2, false, "f2"},
        {"back from the first",
         [](Film& f) {
             f.goPlay(1);
             f.previous();
         },
         1, false, "f1"},
    };
    for (const auto& c : cases) {
        Film& film = told(root, "f", 6);
        film.label(2, "start");
        film.label(2, "second");
        film.label(5, "end");
        film.goPlay(3);
        heard();
        c.act(film);
        EXPECT_EQ(film.frame(), c.frame) << c.what;
        EXPECT_EQ(film.isPlaying(), c.plays) << c.what;
        EXPECT_EQ(heard(), c.rules) << c.what;
        EXPECT_EQ(film.label(), c.frame == 1 ? "" : c.frame < 5 ? "second" : "end") << c.what;
        root.remove(film);
    }
}

TEST_F(FilmsTest, OneFrameATickFromTheFirstTick) {
    Film& film = told(root, "f", 3);
    Film& rests = told(root, "r", 3, false);
    Film& single = told(root, "s", 1);
    world.run([] {});
    EXPECT_EQ(heard(), "f1 r1 s1");
    tick(4);
    EXPECT_EQ(heard(), "f2 f3 f1 f2");  // a single frame is never entered again
    rests.play();
    film.stop();
    single.visible = rests.visible = false;
    tick(2);
    EXPECT_EQ(heard(), "r2 r3");
}

TEST_F(FilmsTest, AJumpPosesTheFrameBeforeItsRule) {
    std::vector<int> drawn;
    Film& film = root.add<Film>("film", 3, [&](Drawing& art, int frame) {
        drawn.push_back(frame);
        art.fill(0).rect(0, 0, 10 * frame, 10).endFill();
    });
    Item& marker = film.add("marker");
    Item& mine = film.add("mine");
    film.pose([&](int frame) { marker.x = 10 * frame; });
    film.hold(film.add("late"), 3, 3);
    film.rule(3, [&] {
        film.stop();  // wins over goPlay
        EXPECT_EQ(marker.x, 30);
        EXPECT_EQ(film.width(), 30);
        EXPECT_TRUE(film.child("late"));
    });
    marker.y = 5;
    mine.x = 7;
    film.goPlay(3);
    EXPECT_FALSE(film.isPlaying());
    EXPECT_EQ(marker.place(), (Point{30, 5}));
    marker.x = 1;
    film.goTo(3);
    EXPECT_EQ(marker.x, 30);
    film.goTo(1);
    EXPECT_EQ(mine.x, 7);
    EXPECT_FALSE(film.child("late"));
    EXPECT_EQ(drawn, (std::vector{1, 3, 1}));
}

// --- Rules

TEST_F(FilmsTest, RulesSendFilmsOn) {
    Film& film = root.add<Film>("film", 4);
    film.rule(2, [&] {
        note("2");
        film.goTo(3);
        note("after " + std::to_string(film.frame()));
    });
    film.rule(3, [&] {
        note("3");
        film.goPlay(4);
    });
    film.rule(4, notes("4"));
    tick();
    EXPECT_EQ(heard(), "2 3 4 after 4");
    EXPECT_TRUE(film.isPlaying());
    tick();
    EXPECT_EQ(film.frame(), 1);

    film.ruleOnce(1, notes("once"));
    film.rule(1, notes("always"));
    film.goTo(1);
    film.goTo(1);
    EXPECT_EQ(heard(), "once always always");
}

TEST_F(FilmsTest, RulesInACircleEnd) {
    Film& film = root.add<Film>("film", 2);
    int runs = 0;
    film.rule(1, [&] {
        ++runs;
        film.goTo(2);
        film.goTo(2);
    });
    film.rule(2, [&] {
        ++runs;
        film.goTo(1);
        film.goTo(1);
    });
    film.goTo(1);
    EXPECT_GT(runs, 100);
    runs = 0;
    film.goTo(1);  // and the next chain starts anew
    EXPECT_GT(runs, 100);
}

TEST_F(FilmsTest, ANewFilmBeginsWhenItsMakerHasReturned) {
    const struct {
        const char* what;
        std::function<void()> make;
        std::string rules;
    } cases[] = {
        {"parents before children",
         [&] {
             auto inner = std::make_unique<Film>(2);
             Film &child = *inner, &parent = root.add<Film>("p", 2);
             parent.put(std::move(inner), "c");
             tell(child);
             tell(parent);
             note("made");
         },
         "made p1 c1"},
        {"where it was put",
         [&] {
             Film& film = root.add<Film>("f");
             film.rule(1, [this, &film] { note("at " + std::to_string(int(film.x))); });
             film.x = 7;
         },
         "at 7"},
        {"sent elsewhere",
         [&] {
             told(root, "f", 2).goTo(2);
             note("made");
         },
         "f2 made"},
        {"stopped", [&] { told(root, "f", 2).stop(); }, "f1"},
        {"removed", [&] { root.remove(told(root, "f", 2)); }, ""},
        {"made by a rule",
         [&] {
             Film& film = root.add<Film>("f", 2);
             film.rule(2, [this] {
                 told(root, "g", 2);
                 note("made");
             });
             film.goTo(2);
             note("back");
         },
         "made g1 back"},
        {"absent",
         [&] {
             Film& film = root.add<Film>("f", 2);
             film.hold(told(film, "g", 2), 2, 2);
         },
         ""},
    };
    for (const auto& c : cases) {
        world.run([&] { c.make(); });
        EXPECT_EQ(heard(), c.rules) << c.what;
        root.removeAll();
        c.make();
        heard();
        root.removeAll();
        tick();
        EXPECT_EQ(heard(), "") << c.what;
    }
    // A film that waits outside the tree begins when it is put into it.
    Owned outside = std::make_unique<Film>(1);
    static_cast<Film&>(*outside).rule(1, notes("begins"));
    tick();
    EXPECT_EQ(heard(), "");
    root.put(std::move(outside));
    tick(2);
    EXPECT_EQ(heard(), "begins");
}

// --- What a film holds

TEST_F(FilmsTest, AbsentChildren) {
    Film& film = root.add<Film>("film", 3);
    Item& child = box(film.add("child"), 0, 0, 10, 10);
    Film& inner = told(child, "i", 9);
    child.onPress = notes("press");
    film.hold(child, 1, 1);
    film.hold(child, 3, 3);
    const auto touch = [&] {
        world.press({5, 5});
        world.release({5, 5});
    };
    film.stop();
    tick();
    touch();
    EXPECT_EQ(heard(), "i1 i2 press");
    film.goTo(2);
    EXPECT_FALSE(child.isPresent());
    EXPECT_TRUE(inner.isPresent());
    EXPECT_FALSE(inner.isOnStage());
    EXPECT_EQ(film.width(), 0);
    tick();
    touch();
    EXPECT_EQ(heard(), "");
    EXPECT_EQ(inner.frame(), 2);
    child.x = 1;
    film.goTo(3);
    EXPECT_EQ(heard(), "i1");  // it comes back at its start, and where code has put it
    EXPECT_EQ(child.x, 1);
    film.remove(child);
    film.goTo(2);
    film.goTo(1);
    tick();
    EXPECT_EQ(heard(), "");
}

TEST_F(FilmsTest, WhatComesWithAFrameBeginsAfterItsRule) {
    Film& film = told(root, "f", 3, false);
    Film& first = told(film, "a", 3);
    Film& later = told(film, "b", 3, false);
    Film& prepared = told(film, "c", 3, false);
    Film& within = told(later, "d", 3);
    film.hold(first, 1, 1);
    for (Film* child : {&later, &prepared}) film.hold(*child, 2, 2);
    prepared.goTo(3);
    tick();
    heard();
    film.goTo(2);
    EXPECT_EQ(heard(), "f2 b1 d1");
    EXPECT_EQ(prepared.frame(), 3);
    tick();
    EXPECT_EQ(heard(), "d2");
    film.rule(2, [&] { later.goTo(2); });
    film.goTo(1);
    EXPECT_EQ(heard(), "f1 a1");
    film.goTo(2);
    EXPECT_EQ(heard(), "f2 b2 c1 d1");  // `later` was sent elsewhere by the rule
    EXPECT_EQ(within.frame(), 1);
}

TEST_F(FilmsTest, AModulesStates) {
    struct Scene : Module {
        explicit Scene(const std::function<std::function<void()>(const char*)>& notes)
            : Module({100, 100}, 3) {
            label(1, "wait");
            label(2, "pass");
            label(3, "work");
            hold(add("a"), 1, 1);
            hold(add("b"), 3, 3);
            ruleOnce(1, notes("once"));
            rule(1, notes("wait"));
            rule(2, [this] { goTo("work"); });
            rule(3, notes("work"));
        }
    };
    Scene* scene = nullptr;
    world.run([&] {
        scene = &root.add<Scene>("scene", [this](const char* what) { return notes(what); });
    });
    tick(3);
    EXPECT_EQ(heard(), "once wait");
    scene->goTo("pass");
    EXPECT_EQ(scene->label(), "work");
    EXPECT_FALSE(scene->child("a"));
    EXPECT_TRUE(scene->child("b"));
    scene->goTo(1);
    EXPECT_EQ(heard(), "work wait");
}

// --- One tick

TEST_F(FilmsTest, OuterFilmsAdvanceBeforeInnerOnesAndNewcomersWait) {
    Film& outer = told(root, "o", 9);
    Film& inner = told(outer, "i", 9);
    Film& sent = told(root, "s", 9);
    Film& started = told(root, "p", 9, false);
    Film& removed = told(root, "r", 9);
    Film& stopped = told(root, "t", 9);
    tick();
    heard();
    outer.rule(3, [&] {
        sent.goPlay(7);
        started.play();
        stopped.stop();
        removed.leave();
        told(root, "n", 9);
    });
    tick();
    EXPECT_EQ(heard(), "o3 s7 n1 i3");
    stopped.play();
    tick();
    EXPECT_EQ(heard(), "o4 i4 s8 p2 t3 n2");

    // Stopping a film does not stop those inside it.
    outer.stop();
    tick();
    EXPECT_EQ(heard(), "i5 s9 p3 t4 n3");
    EXPECT_EQ(inner.frame(), 5);
}

TEST_F(FilmsTest, WorkOfEveryFrame) {
    Item& item = root.add("item");
    Film& film = root.add<Film>("film", 2);
    film.rule(2, notes("film"));
    std::unique_ptr<EveryFrame> c;
    EveryFrame late(item, notes("late"));
    EveryFrame a(item, notes("a")), b(item, [&] {
        note("b");
        b.stop();
        c.reset();
        late.start();
    });
    c = std::make_unique<EveryFrame>(item, notes("c"));
    EveryFrame d(item, [&] {
        note("d");
        a.stop();
        a.start();
        b.start();
        b.start();
    });
    for (EveryFrame* work : {&d, &a, &b, c.get(), &a}) work->start();
    a.stop();
    a.start();  // now the last one
    item.visible = false;
    tick();
    EXPECT_EQ(heard(), "film d b");  // `c` and `a` went before their turn, and `a` came anew
    tick();
    EXPECT_EQ(heard(), "d late");  // what starts during a tick waits for the next one
    d.stop();
    b.stop();
    kept = root.take(item);
    tick();
    EXPECT_EQ(heard(), "film late a") << "off the scene it goes on";
    kept.reset();
    a.stop();
    a.start();  // its item is gone, and with it the work
    tick(2);
    EXPECT_EQ(heard(), "film");
    EXPECT_EQ(world.count().frames, 0);
}

TEST_F(FilmsTest, Timers) {
    Item& item = root.add("item");
    const auto pass = [this](double milliseconds) {
        device.advance(milliseconds);
        world.tick();
        return heard();
    };
    Timer often(item, 10, notes("o")), thrice(item, 25, notes("t"), 3),
        once(item, 30, notes("x"), 1);
    often.start();
    once.start();
    EXPECT_EQ(pass(5), "");
    thrice.start();
    often.start();  // starting what runs changes nothing
    EXPECT_EQ(pass(5), "o");
    EXPECT_EQ(pass(40), "o o x t o o");
    EXPECT_FALSE(once.isRunning());
    often.stop();
    once.start();
    EXPECT_EQ(pass(100), "t t");
    EXPECT_EQ(thrice.runs(), 3);
    thrice.reset();
    thrice.start();
    once.reset();
    once.start();
    EXPECT_EQ(pass(30), "t x");

    // Timers may be reset, started and removed in their own runs.
    thrice.reset();
    Timer restarts(
        item, 0,
        [&] {
            note("r");
            restarts.reset();
            restarts.start();
        },
        1);
    restarts.start();
    EXPECT_EQ(pass(10), "r");
    EXPECT_EQ(pass(10), "r");
    restarts.stop();
    std::unique_ptr<Timer> goes;
    goes = std::make_unique<Timer>(item, 10, [&] {
        goes.reset();
        note("g");
    });
    goes->start();
    EXPECT_EQ(pass(50), "g");
    // After a long sleep they go on from now.
    often.start();
    EXPECT_EQ(pass(100'000), "o");
    EXPECT_EQ(pass(10), "o");

    // They end with their item.
    root.remove(item);
    often.stop();
    often.start();
    EXPECT_EQ(pass(100), "");
    EXPECT_EQ(world.count().timers, 0);
}

TEST_F(FilmsTest, AHandlerMayThrow) {
    Item& item = root.add("item");
    const Stage::Count before = world.count();
    EXPECT_THROW(world.run([&] {
        Film& film = item.add<Film>("film", 2);
        film.rule(2, [] { throw std::runtime_error("no luck"); });
        item.removeAll();
        film.goTo(2);
    }),
                 std::runtime_error);
    tick();
    EXPECT_EQ(world.count(), before);  // what was removed is freed all the same
}
