/*
 * Checks how items of a display tree are placed, measured, ordered, painted and turned in depth.
 * The tests build small trees under the fixture's root, change them and compare what the items
 * report with values worked out by hand. Where looks matter, the world's picture is painted afresh
 * into a small pixel buffer and single pixels are read. Events such as taps and destructor calls
 * leave notes, which heard() returns and clears, so the order of reads is part of a test. Many
 * tests walk a table of cases whose label is printed on failure.
 */
#include "stage/item.h"

#include <gtest/gtest.h>

#include <limits>

#include "stage/module.h"
#include "stage/text.h"
#include "tests/stage/world.h"

using namespace stage;

namespace {

// As a matrix entry this tests overflow: the square of this number, or the length of a vector with
// two such entries, is infinite, so a direction can't be found by plain squaring.
constexpr double largest = std::numeric_limits<double>::max();

class ItemsTest : public WorldTest {
protected:
    // Index 0 is the bottom child, so the names come out from bottom to top. They are joined
    // without a separator, which stays readable only with names of one letter.
    static std::string order(const Item& parent) {
        std::string names;
        for (int i = 0; i < parent.count(); ++i) names += parent.child(i).name();
        return names;
    }

    // The colour that the screen shows at a place; white where nothing is.
    Colour seen(Point p) {
        // A new buffer for each call keeps earlier pictures out of the result. Places must lie
        // within 0 to 199 on both axes, and fractions are cut off.
        Pixels screen(200, 200);
        Painter(1).paint(world.picture(), screen);
        return screen.colour(int(p.x), int(p.y));
    }
};

// The tolerance is absolute, so it suits coordinates of ordinary size and not numbers near the
// largest real.
void expectNear(Point found, Point expected, const char* what = "", double tolerance = 1e-9) {
    EXPECT_NEAR(found.x, expected.x, tolerance) << what;
    EXPECT_NEAR(found.y, expected.y, tolerance) << what;
}

}  // namespace

// --- Place

TEST_F(ItemsTest, AnglesFoldIntoOneTurn) {
    // Both ends, 180 and -180, stay as written; beyond them whole turns are taken off, so 190
    // becomes -170 and 540 becomes 180.
    const struct {
        double written, expected;
    } cases[] = {{180, 180},
                 {-180, -180},
                 {190, -170},
                 {-190, 170},
                 {720.25, 0.25},
                 {540, 180},
                 {1e300, std::fmod(1e300, 360)}};
    for (const auto& c : cases) {
        root.rotation = c.written;
        // Folding is needed for the expected value too, since fmod of 1e300 may be anything from 0
        // up to 360. The other cases are already within half a turn.
        EXPECT_EQ(root.rotation, c.expected > 180 ? c.expected - 360 : c.expected) << c.written;
    }
    root.rotation = 170;
    // Adding must fold just as assigning does: 170 + 20 = 190, which is -170.
    root.rotation += 20;
    EXPECT_EQ(root.rotation, -170);
}

TEST_F(ItemsTest, AMatrixKeepsItsDirections) {
    const double tangent = std::tan(radians(30));
    // The pair (a, b) is where the x axis points and (c, d) where the y axis points. Setting a
    // scale afterwards must change only their lengths. For example, (tan 30, 1) has the direction
    // (sin 30, cos 30), which is (0.5, sqrt(0.75)) at scale 1.
    const struct {
        const char* what;
        Matrix set;
        double scaleX, scaleY;  // set afterwards
        Point xAxis, yAxis;
    } cases[] = {
        {"upright", {2, 0, 0, 3, 5, 6}, 1, 1, {1, 0}, {0, 1}},
        {"mirrored", {-2, 0, 0, 3}, 1, 1, {-1, 0}, {0, 1}},
        {"upside down", {2, 0, 0, -3}, 4, 1, {4, 0}, {0, -1}},
        {"turned and mirrored", {0, 1, 1, 0}, 2, 3, {0, 2}, {3, 0}},
        {"a column of the largest real",
         {1, largest, tangent, 1},
         0.5,
         1,
         {0, 0.5},
         {0.5, std::sqrt(0.75)}},
        {"both so long that their length is infinite",
         {largest, largest, -largest, largest},
         2,
         2,
         {std::sqrt(2), std::sqrt(2)},
         {-std::sqrt(2), std::sqrt(2)}},
    };
    for (const auto& c : cases) {
        Item& item = root.add("item");
        item.setMatrix(c.set);
        // Near the largest real, neighbouring doubles lie much further apart than the tolerance,
        // so reading the matrix back is compared only for ordinary entries. The directions below
        // are checked in either case.
        if (std::abs(c.set.a) < largest && std::abs(c.set.b) < largest) {
            expectNear({item.matrix().a, item.matrix().b}, {c.set.a, c.set.b}, c.what);
            expectNear({item.matrix().c, item.matrix().d}, {c.set.c, c.set.d}, c.what);
        }
        EXPECT_EQ(item.place(), (Point{c.set.tx, c.set.ty}));
        // Mirroring stays in the axes and not in these scales: after the matrix with a = -2, a
        // scaleX of 1 still gives an x axis of (-1, 0).
        item.scaleX = c.scaleX, item.scaleY = c.scaleY;
        const Matrix m = item.matrix();
        expectNear({m.a, m.b}, c.xAxis, c.what);
        expectNear({m.c, m.d}, c.yAxis, c.what);
    }
}

TEST_F(ItemsTest, AScaleOfZeroLosesNeitherAngleNorSign) {
    Item& item = box(root.add("item"), 0, 0, 10, 20);
    item.rotation = 30;
    item.skew = 10;
    // Each way brings both scales to zero, where a plain matrix would have lost its angles and
    // signs. A negative size counts as zero, and so does a scale that is no number, whatever its
    // sign bit.
    const struct {
        const char* what;
        void (*make)(Item&);
    } cases[] = {
        {"a scale", [](Item& i) { i.scaleX = i.scaleY = 0; }},
        {"a copied scale", [](Item& i) { i.scaleX = i.scaleY = Scale(0); }},
        {"a size", [](Item& i) { i.setSize(0, -5); }},
        {"no number", [](Item& i) { i.scaleX = i.scaleY = -NAN; }},  // the sign that 0 / 0 may have
        {"a matrix",
         [](Item& i) {
             i.setMatrix({0, 0, 0, 0, 0, 0});
         }},
    };
    for (const auto& c : cases) {
        // The mirrored start is what must survive; it is set anew because the case before has left
        // other scales.
        item.scaleX = -1, item.scaleY = 1;
        c.make(item);
        // The box is 10 by 20, so 20 by 20 needs scales of 2 and 1. The minus of scaleX returns
        // from before the zero. The size is measured along the item's own axes, so the rotation
        // and skew do not enter into it.
        item.setSize(20, 20);
        EXPECT_EQ(item.scaleX, -2) << c.what;
        EXPECT_EQ(item.scaleY, 1) << c.what;
        EXPECT_EQ(item.rotation, 30) << c.what;
        EXPECT_EQ(item.skew, 10) << c.what;
    }
}

// --- Sizes

TEST_F(ItemsTest, ASizeIsTheBoxOfTheGeometry) {
    const struct {
        const char* what;
        void (*make)(Item&);
        double width, height;
    } cases[] = {
        {"nothing", [](Item&) {}, 0, 0},
        {"lines have no width", [](Item& i) { i.art.line(20).moveTo(0, 0).lineTo(30, 0); }, 30, 0},
        {"drawn twice",
         [](Item& i) {
             box(i, 0, 0, 10, 10);
             // The two drawings of one item count together: x runs from 0 to 30 and y from 0 to
             // 15.
             i.pen.fill(0).rect(20, 5, 10, 10);
         },
         30, 15},
        {"an unseen fill", [](Item& i) { i.art.fill(0, 0).rect(0, 0, 40, 10); }, 40, 10},
        {"a hidden child", [](Item& i) { box(i.add("a"), 50, 0, 10, 10).visible = false; }, 10, 10},
        {"empty layers",
         [](Item& i) {
             // Layers without geometry add no point to the box, or the one at 500 would stretch
             // it.
             box(i, 0, 0, 10, 10);
             i.add("a").moveTo(500, 500);
             i.add("b").add("c");
         },
         10, 10},
        {"an absent child",
         [](Item& i) {
             // A film starts on frame 1, so the child held on frame 2 only is not measured.
             // Compare the hidden child above, which does count.
             Film& film = i.add<Film>("film", 2);
             film.hold(box(film.add("a"), 0, 0, 90, 90), 2, 2);
             box(film.add("b"), 0, 0, 10, 5);
         },
         10, 5},
        {"a mask and what it covers",
         [](Item& i) { box(i.add("a"), 0, 0, 90, 90).setMask(&box(i.add("b"), -10, 0, 20, 20)); },
         100, 90},
        {"a moved, scaled, turned child",
         [](Item& i) {
             // The scale applies before the turn: 10 by 20 becomes 30 by 20, and a quarter turn
             // makes it 20 by 30. The distance of the child from the origin adds nothing to the
             // size.
             Item& child = box(i.add("a"), 0, 0, 10, 20);
             child.moveTo(1000, 7);
             child.rotation = 90;
             child.scaleX = -3;
         },
         20, 30},
        {"a child nowhere",
         [](Item& i) {
             // One coordinate that is not finite is enough to leave a child out; otherwise the
             // whole width or height would be lost.
             box(i, 0, 0, 10, 10);
             box(i.add("a"), 0, 0, 10, 10).x = NAN;
             box(i.add("b"), 0, 0, 10, 10).y = INFINITY;
         },
         10, 10},
        {"stretched",
         [](Item& i) {
             box(i, -5, -5, 10, 10);
             i.scaleX = -2;
             i.scaleY = 0.5;
         },
         20, 5},
        {"turned by 45 degrees",
         [](Item& i) {
             box(i, 0, 0, 10, 10);
             i.rotation = 45;
         },
         10 * std::sqrt(2), 10 * std::sqrt(2)},
        {"a turned circle",
         [](Item& i) {
             // The curve itself is measured after the turn. Turning its 20 by 20 box instead would
             // give about 27.7.
             i.art.fill(0).circle(3, 4, 10);
             i.rotation = 33;
         },
         20, 20},
        {"turned out of the plane",
         [](Item& i) {
             box(i, 0, 0, 10, 10);
             // The width shrinks by the cosine of 60 degrees, from 10 to 5.
             i.turnY = 60;
         },
         5, 10},
    };
    for (const auto& c : cases) {
        Item& item = root.add("item");
        c.make(item);
        EXPECT_NEAR(item.width(), c.width, 0.02) << c.what;
        EXPECT_NEAR(item.height(), c.height, 0.02) << c.what;
    }
}

TEST_F(ItemsTest, ASizeThatWasSetReadsBackExactly) {
    // With a width of 0.7, going through a scale and back can be off by a rounding error, yet the
    // comparisons below are exact.
    Item& item = box(root.add("item"), 0.1, 0, 0.7, 3);
    // The zero stands before larger sizes so that the item must also recover from having no
    // extent.
    for (const double size : {0.1, 1 / 3.0, 138.0, 1e-9, 74.3, 0.0, 1e9, 5.0}) {
        item.setSize(size, size / 7);
        EXPECT_EQ(item.width(), size);
        EXPECT_EQ(item.height(), size / 7);
        item.rotation = 90;
        // After a quarter turn the box on the parent's axes has its sides exchanged, while
        // ownWidth() still gives the side that was set.
        EXPECT_NEAR(item.width(), size / 7, 1e-9 * size);
        EXPECT_EQ(item.ownWidth(), size);
        item.rotation = 0;
    }
    item.setMatrix({-1, 0, 0, -1, 5, 5});  // half a turn, or mirrored both ways
    item.setWidth(1 / 7.0);
    EXPECT_EQ(item.width(), 1 / 7.0);
    item.setMatrix({});
    item.setWidth(-3);
    EXPECT_EQ(item.width(), 0);
    item.setWidth(7);
    // The width had been zero, and 7 / 0.7 gives the scale of 10.
    EXPECT_DOUBLE_EQ(item.scaleX, 10);
    item.scaleX = 2;
    // A scale written directly must replace the remembered size: 2 * 0.7 is 1.4.
    EXPECT_DOUBLE_EQ(item.width(), 1.4);
    box(item, 0, 0, 5.7, 1);
    // New drawing must do so too. The new box covers the old one and is 5.7 wide, so at scale 2
    // the item measures 11.4.
    EXPECT_DOUBLE_EQ(item.width(), 11.4);

    Item& line = root.add("line");
    line.art.line(1).moveTo(0, 0).lineTo(0, 10);
    line.setSize(50, 20);  // it has no width to stretch
    // No scale can turn a width of 0 into 50, so the old one stays, free of a division by zero.
    // The height still goes from 10 to 20.
    EXPECT_EQ(line.scaleX, 1);
    EXPECT_EQ(line.height(), 20);
}

TEST_F(ItemsTest, PlacesThatAreNoneDoNoHarm) {
    Item& item = box(root.add("item"), 0, 0, 100, 100, 0xFF0000);
    item.onTap = notes("tap");
    // The finite numbers are included because a place can be far too large for pixels without
    // being infinite.
    for (const double nowhere :
         {double(INFINITY), -double(INFINITY), double(NAN), 1e300, largest}) {
        for (double* place : {&item.x, &item.y, &item.z}) {
            // Without a projection depth does not move an item on the screen, so a finite z would
            // leave the square in sight and fail the checks below.
            if (place == &item.z && std::isfinite(nowhere)) continue;
            *place = nowhere;
            EXPECT_EQ(seen({50, 50}), 0xFFFFFFu) << nowhere;
            world.press({50, 50});
            world.release({50, 50});
            EXPECT_EQ(heard(), "") << nowhere;
            *place = 0;
            EXPECT_EQ(seen({50, 50}), 0xFF0000u) << nowhere;
        }
        // What is seen or tapped with such an angle and scale is left open; painting and pressing
        // only have to get through.
        item.rotation = nowhere;
        item.scaleX = nowhere;
        seen({50, 50});
        world.press({50, 50});
        world.release({50, 50});
        // Drops a tap that may have been noted, so that it can't show up in a later comparison.
        heard();
        item.rotation = 0;
        item.scaleX = 1;
    }
    // The same item must still work after all those values, so none of them may have left a trace
    // in its state.
    world.press({50, 50});
    world.release({50, 50});
    EXPECT_EQ(heard(), "tap");
}

// --- Children

TEST_F(ItemsTest, ANameBelongsToTheNewestChildThatIsPresent) {
    Film& film = root.add<Film>("film", 3);
    Item& first = film.add("MC1");
    EXPECT_EQ(film.child("MC1"), &first);
    Item& second = film.add("MC1");
    EXPECT_EQ(film.child("MC1"), &second);
    // Being held on frame 2 only makes the newer child absent on frame 1, and the name falls back
    // to the older one.
    film.hold(second, 2, 2);  // the film is on its first frame
    EXPECT_EQ(film.child("MC1"), &first);
    film.goTo(2);
    EXPECT_EQ(root.find("film.MC1"), &second);
    film.remove(second);
    EXPECT_EQ(film.child("MC1"), &first);
    Owned kept = film.take(first);
    EXPECT_EQ(film.child("MC1"), nullptr);
    // Putting the child back restores the lookup, so its name has to travel with it while it is
    // out of the tree.
    film.putAt(0, std::move(kept));
    EXPECT_EQ(film.child("MC1"), &first);
    EXPECT_EQ(first.name(), "MC1");

    film.add("");
    EXPECT_EQ(film.child(""), nullptr);
    EXPECT_EQ(root.find("film.MC1.none"), nullptr);
    // find() answers a missing path with null, while get() throws, with different exceptions for a
    // missing item and for one of another type.
    EXPECT_THROW(root.get<Film>("film.none"), std::invalid_argument);
    EXPECT_THROW(root.get<Film>("film.MC1"), std::bad_cast);
}

TEST_F(ItemsTest, ChildrenAreOrderedFromBottomToTop) {
    const struct {
        const char* what;
        void (*act)(Item&);
        std::string order;
    } cases[] = {
        {"raised", [](Item& i) { i.raise(*i.child("a")); }, "bcdea"},
        {"up", [](Item& i) { i.setIndex(*i.child("b"), 3); }, "acdbe"},
        {"down", [](Item& i) { i.setIndex(*i.child("d"), 1); }, "adbce"},
        {"beyond the ends",
         [](Item& i) {
             // Indices beyond the ends are clamped: b goes to the top, giving acdeb, then e to the
             // bottom, giving eacdb.
             i.setIndex(*i.child("b"), 99);
             i.setIndex(*i.child("e"), -1);
         },
         "eacdb"},
        {"swapped", [](Item& i) { i.swap(*i.child("a"), *i.child("d")); }, "dbcae"},
        {"all",
         [](Item& i) {
             i.setOrder({i.child("e"), i.child("a"), i.child("d"), i.child("c"), i.child("b")});
         },
         "eadcb"},
        {"some",
         [](Item& i) {
             // Children that are not listed keep their places. The listed ones share the places
             // they held, here 0 and 3, in the order given.
             i.setOrder({i.child("d"), i.child("a")});
         },
         "dbcae"},
        {"put back", [](Item& i) { i.put(i.take(*i.child("c"))); }, "abdec"},
        {"at another's place",
         [](Item& i) { i.putAt(i.indexOf(*i.child("b")), i.take(*i.child("e"))); }, "aebcd"},
        {"removed",
         [](Item& i) {
             i.remove(*i.child("c"));
             i.child("a")->leave();
         },
         "bde"},
    };
    for (const auto& c : cases) {
        Item& parent = root.add("parent");
        for (const char* name : {"a", "b", "c", "d", "e"}) parent.add(name);
        c.act(parent);
        EXPECT_EQ(order(parent), c.order) << c.what;
        for (int i = 0; i < parent.count(); ++i) EXPECT_EQ(parent.indexOf(parent.child(i)), i);
    }
    // The name finds the parent of the last case, so that case must leave a child b behind. A
    // grandchild is no child: it has no index and can't be taken.
    EXPECT_EQ(root.indexOf(*root.child("parent")->child("b")), -1);
    EXPECT_THROW(root.take(*root.child("parent")->child("b")), std::invalid_argument);
}

TEST_F(ItemsTest, RemovedFromLastToFirst) {
    // Notes its own destruction. A destructor's body runs before that of the base class, so the
    // outer item is noted ahead of the inner one it holds.
    struct Told : Item {
        explicit Told(std::function<void()> last) : last(std::move(last)) {}
        ~Told() override { last(); }
        std::function<void()> last;
    };
    Item& parent = root.add("parent");
    // Counted once the empty parent exists, so that the final comparison shows whether both
    // fillings have gone completely.
    const Stage::Count before = world.count();
    const auto fill = [&] {
        for (const char* name : {"a", "b", "c"})
            parent.add<Told>(name, [this, name] { note(name); }).add<Told>("", notes("inner"));
    };
    fill();
    parent.removeAll();
    EXPECT_EQ(heard(), "c inner b inner a inner");
    fill();
    // Within a handler the children leave the tree at once but are destroyed only when it ends, so
    // code still running in one of them keeps its object.
    world.run([&] {
        parent.removeAll();
        EXPECT_EQ(parent.count(), 0);
        EXPECT_EQ(heard(), "");  // they stay in memory until the handler is over
    });
    EXPECT_EQ(heard(), "c inner b inner a inner");
    EXPECT_EQ(world.count(), before);
}

// --- Look

TEST_F(ItemsTest, WhatIsSeen) {
    const auto red = [](Item& i) -> Item& { return box(i, 0, 0, 100, 100, 0xFF0000); };
    const struct {
        const char* what;
        std::function<void(Item&)> make;
        Colour at50, at150;  // at (50, 50) and (150, 50)
    } cases[] = {
        {"children over the item's own drawing, its pen under its art",
         [&](Item& i) {
             // The pen's blue reaches across both places but shows at neither: the art covers its
             // left half and the child its right half.
             box(i.add("a"), 100, 0, 100, 100, 0x00FF00);
             red(i).pen.fill(0x0000FF).rect(0, 0, 200, 100);
         },
         0xFF0000, 0x00FF00},
        {"a tint, for later children too",
         [&](Item& i) {
             // Set before there is anything to colour, so it must act when painting and not on
             // what has been drawn so far.
             i.colour = ColourChange::tint(0x123456);
             red(i);
             box(i.add("a"), 100, 0, 100, 100, 0x00FF00);
         },
         0x123456, 0x123456},
        {"darker, within a lighter one",
         [&](Item& i) {
             // The inner change comes first: green turns black, then the outer one makes it white.
             // The reverse order would give black at 150.
             i.colour = ColourChange::brightness(1);
             red(i);
             box(i.add("a"), 100, 0, 100, 100, 0x00FF00).colour = ColourChange::brightness(-1);
         },
         0xFFFFFF, 0xFFFFFF},
        {"a group fades as a whole",
         [&](Item& i) {
             // The top red hides the black and the other red within the group, and only the result
             // is mixed with white: (0 + 255) / 2 gives 7F. Fading each part by itself would let
             // the black show through.
             i.alpha = 0.5;
             box(i, 0, 0, 200, 100, 0);
             red(i.add("a"));
             red(i.add("b"));
         },
         0xFF7F7F, 0x7F7F7F},
        {"alpha out of its range",
         [&](Item& i) {
             red(i).alpha = 7;
             box(i.add("a"), 100, 0, 100, 100).alpha = -1;
         },
         0xFF0000, 0xFFFFFF},
        {"a mask that moves and turns, itself unseen",
         [&](Item& i) {
             Item& mask = box(i.add("mask"), 0, 0, 100, 100);
             box(i.add("a"), 0, 0, 200, 100, 0xFF0000).setMask(&mask);
             // An alpha of 0 does not weaken a mask; its shape alone counts. Turned by 180 degrees
             // about its origin and moved to (200, 100), it covers x from 100 to 200.
             mask.alpha = 0;
             mask.moveTo(200, 100);
             mask.rotation = 180;
         },
         0xFFFFFF, 0xFF0000},
        {"a mask that is gone",
         [&](Item& i) {
             Item& mask = box(i.add("mask"), 0, 0, 10, 10);
             red(i.add("a")).setMask(&mask);
             // Removing the mask must also undo its link, after which the item is seen in full.
             i.remove(mask);
         },
         0xFF0000, 0xFFFFFF},
        {"a mask that is taken out",
         [&](Item& i) {
             Item& mask = box(i.add("mask"), 0, 0, 10, 10);
             red(i.add("a")).setMask(&mask);
             // Unlike the case above, the mask lives on outside the tree, and still it no longer
             // covers anything.
             kept = i.take(mask);
         },
         0xFF0000, 0xFFFFFF},
        {"masks in a circle",
         [&](Item& i) {
             // Each masks the other, so neither is painted. Following the links without a stop
             // would never end.
             red(i).setMask(&red(i.add("a")));
             i.child("a")->setMask(&i);
         },
         0xFFFFFF, 0xFFFFFF},
        {"a clip",
         [&](Item& i) {
             box(i, 0, 0, 200, 100, 0xFF0000).clip = Rect{100, 0, 100, 100};
         },
         0xFFFFFF, 0xFF0000},
        {"hidden",
         [&](Item& i) {
             red(i);
             box(i.add("a"), 100, 0, 100, 100).visible = false;
         },
         0xFF0000, 0xFFFFFF},
        {"absent",
         [&](Item& i) {
             Film& film = i.add<Film>("film", 2);
             film.hold(red(film.add("a")), 1, 1);
             film.hold(box(film.add("b"), 100, 0, 100, 100), 2, 2);
         },
         0xFF0000, 0xFFFFFF},
        {"darkened by all beneath",
         [&](Item& i) {
             red(i);
             // Darkening takes the lower value of each colour channel: FF0000 with 00FFFF gives
             // black, and over white the cyan stays. The blend belongs to the layer, though its
             // drawing is in a child.
             box(i.add("a").add("b"), 0, 0, 200, 100, 0x00FFFF);
             i.child("a")->blend = Blend::darken;
         },
         0x000000, 0x00FFFF},
    };
    for (const auto& c : cases) {
        Item& item = root.add("item");
        c.make(item);
        EXPECT_EQ(seen({50, 50}), c.at50) << c.what;
        EXPECT_EQ(seen({150, 50}), c.at150) << c.what;
        // The cases draw at the same places, so each must start from an empty root. A mask that
        // was taken out is not reached by this and is released separately.
        root.removeAll();
        kept.reset();
    }
}

TEST_F(ItemsTest, AScenePaintsBeyondItsEdgesUnlessItIsCut) {
    for (const bool cut : {false, true}) {
        Module& scene =
            root.add<Module>("scene", SceneSize{.width = 100, .height = 100, .cutAtEdges = cut});
        box(scene, 0, 0, 200, 100, 0xFF0000);
        EXPECT_EQ(seen({150, 50}), cut ? 0xFFFFFFu : 0xFF0000u);
        scene.backdrop.fill(0x0000FF).rect(-500, -500, 1000, 1000).endFill();
        // The backdrop lies beneath the scene's drawing and is not cut, even when the scene is.
        EXPECT_EQ(seen({150, 150}), 0x0000FFu);
        EXPECT_EQ(seen({50, 50}), 0xFF0000u);
        root.remove(scene);
    }
}

TEST_F(ItemsTest, ASnapshotHasPixelsToRead) {
    Item& item = box(root.add("item"), -10, 0, 20, 10, 0x112233);
    item.moveTo(500, 500);
    item.rotation = 45;
    item.alpha = 0;
    box(item.add("a"), 0, 0, 5, 5, 0x445566);
    // Drawn in the item's own coordinates from (-10, 0) at two pixels per unit, so the item's
    // place, turn and alpha have no effect. Pixel (25, 5) shows the point (2.5, 2.5), which lies
    // in the child.
    const Pixels pixels = item.snapshot(40, 20, -10, 0, 2);
    EXPECT_EQ(pixels.colour(5, 5), 0x112233u);
    EXPECT_EQ(pixels.colour(25, 5), 0x445566u);
    EXPECT_EQ(pixels.alpha(39, 19), 1);
    EXPECT_EQ(item.snapshot(30, 30).alpha(25, 25), 0);
}

// --- Depth

TEST_F(ItemsTest, PlacesInDepth) {
    // With 90 degrees the eye is half the scene's width before it: 200 px.
    const struct {
        const char* what;
        double x, y, z, turnX, turnY, rotation;
        bool eye;
        Point own, onScreen;
    } cases[] = {
        {"flat", 10, 20, 0, 0, 0, 0, true, {5, 5}, {15, 25}},
        {"twice as far", 300, 100, 200, 0, 0, 0, true, {0, 0}, {250, 100}},
        {"half as far", 300, 120, -100, 0, 0, 0, true, {0, 0}, {400, 140}},
        {"without an eye", 300, 100, 200, 0, 0, 0, false, {0, 0}, {300, 100}},
        {"about x, the lower edge to the back", 200, 100, 0, 90, 0, 0, true, {50, 200}, {225, 100}},
        {"about y, the right edge to the front",
         200,
         100,
         0,
         0,
         90,
         0,
         true,
         {100, 50},
         {200, 200}},
        {"x first, then y, then z", 0, 0, 0, 90, 90, 90, false, {30, 40}, {0, 40}},
        {"behind the eye", 0, 0, -250, 0, 0, 0, true, {0, 0}, {NAN, NAN}},
    };
    Module& scene = root.add<Module>("scene", SceneSize{400, 200});
    for (const auto& c : cases) {
        Item& room = scene.add("room");
        if (c.eye) room.projection = Projection{90, {200, 100}};
        Item& item = room.add("item");
        item.moveTo(c.x, c.y);
        item.z = c.z;
        item.turnX = c.turnX;
        item.turnY = c.turnY;
        item.rotation = c.rotation;
        const Point p = item.toScreen(c.own);
        // A point behind the eye has no place on the screen, so there is nothing to compare or to
        // lead back.
        if (std::isnan(c.onScreen.x)) {
            EXPECT_FALSE(isFinite(p)) << c.what;
            continue;
        }
        expectNear(p, c.onScreen, c.what);
        // At 90 degrees these items are seen edge-on: many of their own points share one place on
        // the screen, so the way back has no single answer.
        if (c.turnX != 90 && c.turnY != 90) expectNear(item.fromScreen(p), c.own, c.what);
    }
}

TEST_F(ItemsTest, TurnsNest) {
    Module& scene = root.add<Module>("scene", SceneSize{400, 200});
    scene.projection = Projection{90, {200, 100}};
    Item& board = scene.add("board");
    board.moveTo(200, 100);
    board.turnX = 60;
    Item& figure = board.add("figure");  // stands upright on the board
    figure.y = 100;
    // The opposite turn cancels the board's, so the whole figure keeps the depth of its foot and
    // one factor serves all its points.
    figure.turnX = -60;
    // The foot is 100 px down the board: 50 px lower and 86.6 px to the back.
    const double part = 200 / (200 + 100 * std::sqrt(0.75));
    expectNear(figure.toScreen({0, 0}), {200, 100 + 50 * part});
    // The head is 40 px above a foot that is 50 px below the centre, which leaves 10 px before the
    // shrinking.
    expectNear(figure.toScreen({30, -40}), {200 + 30 * part, 100 + 10 * part});
    // Between two items only their places count: the foot is 100 down the board itself, without
    // the eye's shrinking.
    expectNear(figure.placeIn(board, {0, 0}), {0, 100});
    expectNear(figure.fromScreen(figure.toScreen({30, -40})), {30, -40});
}
