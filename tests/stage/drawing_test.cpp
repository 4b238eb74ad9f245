#include "stage/drawing.h"

#include <gtest/gtest.h>

#include "stage/pixels.h"

using namespace stage;

namespace {

void expectRect(const Rect& found, const Rect& expected, double within = 1e-9) {
    EXPECT_NEAR(found.x, expected.x, within);
    EXPECT_NEAR(found.y, expected.y, within);
    EXPECT_NEAR(found.width, expected.width, within);
    EXPECT_NEAR(found.height, expected.height, within);
}

Matrix turned(double degrees) {
    const double c = std::cos(radians(degrees)), s = std::sin(radians(degrees));
    return {c, s, -s, c, 0, 0};
}

}  // namespace

TEST(Drawing, OnlyWhatHasAStyleIsDrawn) {
    Drawing d;
    d.lineTo(10, 10).circle(50, 50, 5);
    EXPECT_TRUE(d.empty());
    EXPECT_EQ(d.pen(), (Point{55, 50}));
    d.line(1).moveTo(3, 4);
    EXPECT_FALSE(d.hasBounds());
    d.lineTo(5, 6).noLine().lineTo(70, 80);
    expectRect(d.bounds(), {3, 4, 2, 2});
    EXPECT_EQ(d.pen(), (Point{70, 80}));
    d.clear();
    EXPECT_TRUE(d.empty());
    EXPECT_EQ(d.pen(), (Point{0, 0}));
    d.lineTo(10, 10);
    EXPECT_TRUE(d.empty()) << "clear() drops the style too";
}

TEST(Drawing, BoundsFollowCurvesExactly) {
    const struct {
        const char* what;
        Drawing drawing;
        Rect box;
    } cases[] = {
        {"quadratic", Drawing().line(9).moveTo(0, 0).curveTo(50, 100, 100, 0), {0, 0, 100, 50}},
        {"cubic",
         Drawing().line(1).moveTo(0, 0).cubicTo(0, 100, 100, 100, 100, 0),
         {0, 0, 100, 75}},
        {"a cubic that is a line",
         Drawing().line(1).moveTo(0, 0).cubicTo(10, 10, 20, 20, 30, 30),
         {0, 0, 30, 30}},
        {"circle", Drawing().fill(0, 0).circle(10, 20, 5), {5, 15, 10, 10}},
        {"star", Drawing().fill(0).star(0, 0, 4, 10, 4), {-10, -10, 20, 20}},
        {"gear", Drawing().fill(0).gear(0, 0, 8, 10, 7), {-10, -10, 20, 20}},
        {"upright line", Drawing().line(3).moveTo(7, 1).lineTo(7, 9), {7, 1, 0, 8}},
        {"path",
         Drawing().line(1).path("m1 2h3v4H1zM10,10q5-10 10 0t10 0", 1, 1, 2),
         {3, 5, 58, 26}},
        {"arc in a path", Drawing().line(1).path("M0 0A10 10 0 0 1 20 0"), {0, -10, 20, 10}},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        expectRect(c.drawing.bounds(), c.box, 2e-4);
    }
}

TEST(Drawing, BoundsOfATurnedDrawingAreThoseOfItsShapes) {
    Drawing circles;
    circles.fill(0);
    for (int i = 0; i < 200; ++i) circles.circle(i, 0, 10);
    const double end = 199 * std::sqrt(0.5);
    expectRect(circles.boundsThrough(turned(45)), {-10, -10, end + 20, end + 20}, 1e-3);
    expectRect(circles.boundsThrough({-2, 0, 0, 1, 5, 0}), {-413, -10, 438, 20}, 1e-3);
}

TEST(Drawing, AFingerMeetsWhatIsDrawn) {
    Drawing d;
    d.fill(0x00FF00, 0).rect(0, 0, 100, 100).circle(50, 50, 20).endFill();
    d.line(10).moveTo(200, 0).lineTo(300, 0);
    d.line(0.1).moveTo(200, 50).curveTo(250, 150, 300, 50);
    const struct {
        Point at;
        bool met;
    } cases[] = {{{10, 10}, true},     {{50, 50}, false},  {{50, 71}, true},
                 {{101, 50}, false},   {{250, 4.9}, true}, {{250, 5.1}, false},
                 {{250, 100.3}, true}, {{250, 80}, false}, {{-3, -3}, false}};
    for (const auto& c : cases) EXPECT_EQ(d.contains(c.at), c.met) << c.at.x << " " << c.at.y;

    // So also where a fill has many outlines.
    Drawing holes;
    holes.fill(0).rect(0, 0, 1000, 100);
    for (int i = 0; i < 90; ++i) holes.rect(10 * i + 2, 10, 6, 80);
    EXPECT_FALSE(holes.contains({875, 50}));
    EXPECT_TRUE(holes.contains({879.5, 50}));
}

TEST(Drawing, NowhereIsNotDrawn) {
    Drawing d;
    d.line(1)
        .moveTo(0, 0)
        .lineTo(10, 0)
        .lineTo(NAN, 5)
        .lineTo(20, 0)
        .lineTo(30, INFINITY)
        .curveTo(NAN, 0, 40, 0)
        .lineTo(50, 10);
    expectRect(d.bounds(), {0, 0, 50, 10});
    EXPECT_FALSE(d.contains({15, 0}));
    EXPECT_TRUE(d.contains({45, 5}));
}

TEST(Drawing, CopiesGoTheirOwnWays) {
    Drawing a;
    a.line(1).lineTo(10, 0);
    Drawing b = a;
    a.lineTo(20, 0);
    b.lineTo(10, 30);
    expectRect(a.bounds(), {0, 0, 20, 0});
    expectRect(b.bounds(), {0, 0, 10, 30});
    b = a;
    a.clear();
    expectRect(b.bounds(), {0, 0, 20, 0});
}

TEST(Drawing, TakesOverOthersInTheirPlace) {
    Drawing leaf, tree;
    leaf.fill(0x00FF00).circle(0, 0, 1).image(std::make_shared<Pixels>(2, 2, 0xFF000000),
                                              {1, 1, 2, 2});
    tree.fill(0x00FF00).rect(0, 0, 5, 5);
    tree.add(leaf, {10, 0, 0, 10, 100, 100}).add(tree);
    tree.rect(200, 0, 5, 5);  // the fill goes on
    expectRect(tree.bounds(), {0, 0, 205, 130}, 1e-6);
    EXPECT_TRUE(tree.contains({105, 100}));
    EXPECT_TRUE(tree.contains({125, 125}));
    EXPECT_TRUE(tree.contains({202, 2}));
}
