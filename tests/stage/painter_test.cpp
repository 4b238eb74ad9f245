#include <gtest/gtest.h>

#include <functional>
#include <random>

#include "stage/paint/picture.h"

using namespace stage;

namespace {

constexpr std::uint32_t white = 0xFFFFFFFF;

Transform moved(double x, double y) { return Transform::translation(x, y); }
Transform turned(double degrees) {
    const double c = std::cos(radians(degrees)), s = std::sin(radians(degrees));
    return Transform::of({c, s, -s, c, 0, 0});
}

template <typename Draw>
Pixels painted(int width, int height, std::uint32_t background, const Draw& draw) {
    Picture picture;
    draw(picture);
    Pixels pixels(width, height);
    Painter(1).paint(picture, pixels, background);
    return pixels;
}

Pixels painted(const Drawing& drawing, const Transform& place = {}, int width = 200,
               int height = 100) {
    return painted(width, height, 0, [&](Picture& p) { p.draw(drawing, place, {}); });
}

double area(const Pixels& pixels) {
    double sum = 0;
    for (int y = 0; y < pixels.height(); ++y) {
        for (int x = 0; x < pixels.width(); ++x) sum += pixels.alpha(x, y);
    }
    return sum;
}

int byte(const Pixels& pixels, int x, int y, int shift = 24) {
    return int(pixels.row(y)[x] >> shift & 255);
}

// The largest difference of any channel; `b` shows the same as `a`, moved by so much.
int mostDifference(const Pixels& a, const Pixels& b, int right = 0, int down = 0) {
    int most = 0;
    for (int y = 0; y + down < a.height(); ++y) {
        for (int x = 0; x + right < a.width(); ++x) {
            for (const int shift : {0, 8, 16, 24})
                most = std::max(
                    most, std::abs(byte(a, x, y, shift) - byte(b, x + right, y + down, shift)));
        }
    }
    return most;
}

Drawing box(Colour colour, double x, double y, double width, double height, double alpha = 1) {
    return Drawing().fill(colour, alpha).rect(x, y, width, height);
}

// A line that goes round and round on a circle.
void orbit(Drawing& d, int from, int to, int stepsRound) {
    for (int i = from; i <= to; ++i) {
        const double angle = 2 * pi * i / stepsRound;
        const Point p{100 + 40 * std::cos(angle), 50 + 40 * std::sin(angle)};
        i == 0 ? d.moveTo(p) : d.lineTo(p);
    }
}

}  // namespace

// --- Areas

TEST(Painter, CoversPixelsByTheExactPart) {
    const Pixels pixels = painted(box(0, 60.25, 30.5, 10, 2));
    EXPECT_EQ(byte(pixels, 65, 31), 255);
    EXPECT_EQ(byte(pixels, 60, 31), 191);
    EXPECT_EQ(byte(pixels, 70, 31), 64);
    EXPECT_EQ(byte(pixels, 65, 30), 128);
    EXPECT_EQ(byte(pixels, 60, 30), 96);
    EXPECT_EQ(byte(pixels, 59, 31) + byte(pixels, 71, 31) + byte(pixels, 65, 33), 0);
}

TEST(Painter, AreasAreTrueAndWithoutSeams) {
    const struct {
        const char* what;
        Drawing drawing;
        double area;
    } cases[] = {
        {"disc", Drawing().fill(0).circle(0, 0, 30.3), pi * 30.3 * 30.3},
        {"ring", Drawing().fill(0).circle(0, 0, 30).circle(0, 0, 20), pi * 500},
        {"outlines in two fills", Drawing().fill(0).circle(0, -20, 10).fill(0).circle(0, 20, 10),
         pi * 200},
        {"circle of 4 px", Drawing().line(4).circle(0, 0, 30), pi * (32 * 32 - 28 * 28)},
        {"open fill", Drawing().fill(0).moveTo(-30, 0).lineTo(0, 30).lineTo(30, 0), 900},
        {"flat ends", Drawing().line({.width = 4, .cap = Cap::flat}).moveTo(-20, 0).lineTo(20, 0),
         160},
        {"square ends",
         Drawing().line({.width = 4, .cap = Cap::square}).moveTo(-20, 0).lineTo(20, 0), 176},
        {"round ends", Drawing().line(4).moveTo(-20, 0).lineTo(20, 0), 160 + pi * 4},
        {"dot", Drawing().line(20).moveTo(0, 0).lineTo(0, 0), pi * 100},
        {"bevel",
         Drawing()
             .line({.width = 10, .cap = Cap::flat, .join = Join::bevel})
             .polyline({{-30, 0}, {0, 0}, {0, 30}}),
         587.5},
        {"mitre",
         Drawing()
             .line({.width = 10, .cap = Cap::flat, .join = Join::mitre})
             .polyline({{-30, 0}, {0, 0}, {0, 30}}),
         600},
        {"closed",
         Drawing()
             .line({.width = 10, .cap = Cap::flat, .join = Join::mitre})
             .rect(-25, -20, 50, 40),
         1800},
        {"back and forth",
         Drawing().line({.width = 4, .cap = Cap::flat}).moveTo(0, 0).lineTo(40, 0).lineTo(-10, 0),
         200 + pi * 2},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        const Pixels here = painted(c.drawing, moved(60.3, 50.6)),
                     there = painted(c.drawing, moved(97.3, 53.6));
        EXPECT_NEAR(area(here), c.area, c.area * 0.007 + 0.3);
        EXPECT_LE(mostDifference(here, there, 37, 3), 1);
        const Pixels aside = painted(c.drawing, moved(60.3, 50.6) * turned(31));
        EXPECT_NEAR(area(aside), c.area, c.area * 0.007 + 0.3);
    }
}

TEST(Painter, LinesAreNeverThinnerThanAPixelAndScaleWithTheirItem) {
    const struct {
        double width, scaleX, scaleY, turn;
        bool scales;
        double thickness;  // of an upright line
    } cases[] = {{0.1, 1, 1, 0, true, 1},  {0.1, 1, 1, 30, true, 1},   {0, 0.2, 0.2, 0, true, 1},
                 {2, 3, 1, 0, true, 6},    {2, 0.1, 1, 0, true, 1},    {2, 3, 3, 0, false, 2},
                 {0.5, 1, 40, 0, true, 1}, {6, 0.5, 0.5, -20, true, 3}};
    for (const auto& c : cases) {
        const Drawing line = Drawing()
                                 .line({.width = c.width, .cap = Cap::flat, .scales = c.scales})
                                 .moveTo(0, 0)
                                 .lineTo(0, 40 / c.scaleY);
        const Pixels pixels = painted(
            line, moved(100.4, 30) * turned(c.turn) * Transform::scaling(c.scaleX, c.scaleY));
        EXPECT_NEAR(area(pixels), 40 * c.thickness, 0.4)
            << c.width << " " << c.scaleX << " " << c.scaleY << " " << c.turn;
    }
}

TEST(Painter, LinesThatDontScaleAreAsWideOnAFinerScreen) {
    Picture picture(2);
    picture.draw(Drawing().line({.width = 3, .cap = Cap::flat, .scales = false}).lineTo(10, 0),
                 moved(50, 50) * Transform::scaling(8, 8), {});
    Pixels pixels(200, 100);
    Painter(1).paint(picture, pixels, 0);
    EXPECT_NEAR(area(pixels), 80 * 6, 0.5);
}

TEST(Painter, ALineIsOneEvenToneHoweverLong) {
    const LineStyle style{.width = 6, .colour = 0x204080, .alpha = 0.5, .cap = Cap::flat};
    Drawing once, again;
    once.line(style).moveTo(10.3, 20.2).lineTo(190.3, 80.7);
    for (const int bits : {31, 32, 33, 100, 1000}) {
        Drawing inBits;
        inBits.line(style).moveTo(10.3, 20.2);
        for (int i = 1; i <= bits; ++i)
            inBits.lineTo(10.3 + i * 180.0 / bits, 20.2 + i * 60.5 / bits);
        EXPECT_LE(mostDifference(painted(once), painted(inBits)), 1) << bits;
    }

    // An orbit that was run through a hundred times looks as at first.
    Drawing first;
    orbit(first.line(1, 0, 0.6), 0, 60, 60);
    orbit(again.line(1, 0, 0.6), 0, 6000, 60);
    EXPECT_LE(mostDifference(painted(first), painted(again)), 40);
    EXPECT_NEAR(area(painted(again)), area(painted(first)), 3);

    const Pixels crossing =
        painted(Drawing().line(10, 0, 0.5).polyline({{20, 20}, {100, 80}, {100, 20}, {20, 80}}));
    EXPECT_EQ(byte(crossing, 60, 50), 128);
    EXPECT_EQ(byte(crossing, 100, 50), 128);
}

TEST(Painter, WindingsCloserThanAPixelLeaveNoSeams) {
    // Up and down so closely that no ground shows between, but at the turns.
    const auto wave = [](double period) {
        Drawing d;
        d.line(1).moveTo(20, 50);
        for (int i = 1; i * period / 24 < 150; ++i)
            d.lineTo(20 + i * period / 24, 50 + 45 * std::sin(2 * pi * i / 24));
        return d;
    };
    const Pixels dense = painted(wave(1.2));
    for (int x = 25; x < 165; ++x) EXPECT_GT(byte(dense, x, 50), 200) << x;
    // Further apart, they are as dark as in a picture eight times finer.
    const Pixels fine = painted(wave(3.1), Transform::scaling(8, 8), 1600, 800);
    EXPECT_NEAR(area(painted(wave(3.1))), area(fine) / 64, area(fine) / 64 * 0.01);
}

TEST(Painter, FarAwayPlacesDoNoHarm) {
    // From inside the screen outward, up to the edge and in its true direction.
    for (const double far : {1e5, 1e9, 1e15}) {
        const Pixels pixels =
            painted(Drawing().line(2).moveTo(50, 50).lineTo(50 + 2 * far, 50 + far));
        EXPECT_EQ(byte(pixels, 148, 99), 255) << far;
        EXPECT_NEAR(area(pixels), std::hypot(100, 50) * 2, 5) << far;
        EXPECT_EQ(area(painted(Drawing().fill(0).rect(-far, -far, 2 * far, 2 * far))), 20000)
            << far;
    }
    // The rim of a huge disc is a straight line, without corners.
    const Pixels rim = painted(Drawing().fill(0).circle(0, 1e8, 1e8), moved(100, 50.5));
    for (int x = 0; x < 200; ++x) EXPECT_NEAR(byte(rim, x, 50), 128, 2) << x;
    // Items far off, and what can't be drawn at all.
    const Drawing small = box(0, -5, -5, 10, 10);
    EXPECT_NEAR(area(painted(box(0, 1e9, 1e9, 10, 10), moved(-1e9 + 50, -1e9 + 50))), 100, 1e-3);
    for (const double v : {1e12, 1e300, -1e308, double(INFINITY), double(NAN)}) {
        EXPECT_EQ(area(painted(small, moved(v, v))), 0) << v;
        EXPECT_EQ(area(painted(Drawing().line(1).fill(0).moveTo(v, v).lineTo(v, 1).cubicTo(
                      v, 0, 1, v, v, v))),
                  0)
            << v;
    }
    EXPECT_EQ(area(painted(small, Transform::scaling(1, 0))), 0);
    painted(Drawing().line(1e300).lineTo(1e300, 5).curveTo(-1e300, 1e300, 5, 5),
            moved(3, 3) * Transform::scaling(1e10, 1e-10));
}

TEST(Painter, PlanesInPerspective) {
    // A floor that goes away from the viewer, w = 1 + y / 100, up to a horizon at (100, 50).
    const Transform floor = moved(100, 0) * Transform{{1, 0, 0, 0, 0.5, 0, 0, 0.01, 1}};
    const Pixels near = painted(Drawing().fill(0).rect(-50, 0, 100, 100), floor);
    // Its far edge is half as wide, at y = 50 / 2.
    EXPECT_NEAR(area(near), (100 + 50) / 2.0 * 25, 1);
    EXPECT_EQ(byte(near, 73, 24), 0);
    EXPECT_EQ(byte(near, 77, 24), 255);
    // A strip that comes towards the viewer and goes on behind him, where it is cut off. On the
    // floor it leaves the picture at once; turned over, it is seen up to the picture's edge.
    const Drawing strip = Drawing().fill(0).rect(-10, -1000, 20, 1000);
    EXPECT_EQ(area(painted(strip, floor)), 0);
    const Transform turnedOver = moved(100, 50) * Transform{{1, 0, 0, 0, -0.5, 0, 0, 0.01, 1}};
    const Pixels overhead = painted(strip, turnedOver);
    EXPECT_GT(area(overhead), 20 * 50);
    EXPECT_EQ(byte(overhead, 100, 99), 255);
    // The lines of a ring are wider towards the viewer: y' = y / 2 / (1 + y / 100).
    const Pixels ring = painted(Drawing().line(40).circle(0, 150, 100), floor);
    const auto thickness = [&](int from, int to) {
        double sum = 0;
        for (int y = from; y < to; ++y) sum += ring.alpha(100, y);
        return sum;
    };
    EXPECT_NEAR(thickness(0, 25), 70 / 3.4 - 30 / 2.6, 0.1);     // from y = 30 to 70
    EXPECT_NEAR(thickness(25, 50), 270 / 7.4 - 230 / 6.6, 0.1);  // from y = 230 to 270
}

TEST(Painter, AWideCurveReachesInFromBesideTheScreen) {
    const Drawing ring = Drawing().line(40).circle(0, 0, 100);
    const Transform tilted{{1, 0, 0, 0, 1, 0, 0, 1e-4, 1}};
    const auto lowered = [&](double y) { return painted(ring, moved(100, y) * tilted, 200, 200); };
    EXPECT_LE(mostDifference(lowered(-105), lowered(-5), 0, 100), 2);
}

// --- Colours

TEST(Painter, GradientsFitTheirBox) {
    const Gradient across{.stops = {{0.25, 0x000000}, {0.75, 0xFFFFFF, 0.5}},
                          .box = {0, 0, 100, 100}};
    Gradient down = across, radial = across;
    down.turn = 90;
    radial.kind = Gradient::radial;
    radial.focus = 0.5;
    const auto paintedWith = [](const Gradient& g, const ColourChange& change = {},
                                const Transform& place = {}) {
        return painted(200, 100, 0, [&](Picture& p) {
            p.draw(Drawing().fill(g).rect(0, 0, 200, 100), place, change);
        });
    };
    const Pixels a = paintedWith(across), b = paintedWith(down), c = paintedWith(radial);
    EXPECT_EQ(a.row(50)[10], 0xFF000000);
    EXPECT_EQ(a.row(50)[150], 0x80808080);  // padded beyond the last stop
    EXPECT_NEAR(red(a.colour(50, 10)), 128, 3);
    EXPECT_NEAR(byte(a, 50, 10), 191, 2);
    EXPECT_EQ(b.row(10)[150], 0xFF000000);
    EXPECT_EQ(b.row(90)[10], 0x80808080);
    EXPECT_EQ(c.row(50)[75], 0xFF000000);  // starts at its focus
    EXPECT_EQ(c.row(50)[3], 0x80808080);
    EXPECT_NEAR(red(c.colour(37, 50)), 128, 4);  // half way from there to the left rim
    // Recoloured like all else, and moved with the item.
    EXPECT_EQ(paintedWith(across, ColourChange::tint(0xFF0000)).row(50)[150], 0x80800000);
    EXPECT_EQ(paintedWith(across, ColourChange::brightness(1)).row(50)[10], 0xFFFFFFFF);
    EXPECT_LE(mostDifference(a, paintedWith(across, {}, moved(30, 0)), 30), 1);
    // A box without extent does no harm.
    EXPECT_EQ(byte(paintedWith({.stops = {{0, 0}, {1, 0}}, .box = {5, 5, 0, 0}}), 50, 50), 255);
}

TEST(Painter, PicturesKeepTheirPixels) {
    auto chess = std::make_shared<Pixels>(40, 40);
    for (int y = 0; y < 40; ++y) {
        for (int x = 0; x < 40; ++x) chess->row(y)[x] = (x + y) % 2 ? 0xFFFF0000 : 0x80000080;
    }
    const Drawing art = Drawing().image(chess, {0, 0, 40, 40});
    const Pixels whole = painted(art, moved(50, 20));
    for (int y = 0; y < 40; ++y) {
        for (int x = 0; x < 40; ++x)
            ASSERT_EQ(whole.row(20 + y)[50 + x], chess->row(y)[x]) << x << " " << y;
    }
    EXPECT_EQ(area(painted(Drawing().image(nullptr, {0, 0, 9, 9}))), 0);
    // Shown small it is the mean of its pixels, to the edge.
    const Pixels small = painted(art, moved(50, 20) * Transform::scaling(0.25, 0.25));
    EXPECT_NEAR(byte(small, 50, 20), 192, 2);
    EXPECT_NEAR(byte(small, 59, 29, 16), 128, 2);
    EXPECT_EQ(byte(small, 60, 25), 0);
    const Pixels tinted =
        painted(200, 100, 0, [&](Picture& p) { p.draw(art, {}, ColourChange::tint(0x00FF00)); });
    EXPECT_EQ(tinted.row(0)[0], 0x80008000);
    EXPECT_EQ(tinted.row(0)[1], 0xFF00FF00);
}

// --- Groups

TEST(Painter, AGroupFadesAsAWhole) {
    const Pixels pixels = painted(100, 100, white, [](Picture& p) {
        p.open(0.5, Blend::normal, {}, {});
        p.draw(box(0, 10, 10, 40, 40), {}, {});
        p.draw(box(0, 30, 30, 40, 40), {}, {});
        p.close();
    });
    for (const int place : {15, 40, 60}) EXPECT_EQ(byte(pixels, place, place, 0), 127) << place;
    EXPECT_EQ(pixels.row(80)[80], white);
}

TEST(Painter, BlendsWithAllThatLiesBeneath) {
    const Colour below = 0x806040, above = 0x40C0A0;
    const struct {
        Blend blend;
        Colour expected;
    } cases[] = {{Blend::normal, above}, {Blend::darken, 0x406040}, {Blend::multiply, 0x204828},
                 {Blend::add, 0xC0FFE0}, {Blend::screen, 0xA0D8B8}, {Blend::subtract, 0x400000}};
    for (const auto& c : cases) {
        const Pixels pixels = painted(100, 100, 0xFF000000 | below, [&](Picture& p) {
            // Also out of groups that are themselves faded, masked or clipped.
            p.open(0.9999, Blend::normal, {}, {});
            p.openMask();
            p.draw(box(0, 0, 0, 80, 80), {}, {});
            p.masked();
            p.draw(box(above, 60, 0, 20, 20), {}, {});
            p.open(1, c.blend, {}, {});
            p.draw(box(above, 0, 0, 50, 50), {}, {});
            p.close();
            p.close();
            p.close();
        });
        for (const int shift : {0, 8, 16})
            EXPECT_NEAR(byte(pixels, 20, 20, shift), int(c.expected >> shift & 255), 1)
                << int(c.blend);
        EXPECT_EQ(pixels.colour(90, 90), below);
    }
}

TEST(Painter, MasksAndClipsNest) {
    const Gradient soft{.stops = {{0, 0, 0}, {1, 0, 1}}, .box = {0, 0, 100, 100}};
    const Pixels pixels = painted(200, 100, white, [&](Picture& p) {
        p.openClip({0, 0, 50, 50}, Transform::scaling(2, 2));
        p.openMask();
        p.draw(Drawing().fill(soft).rect(0, 0, 200, 90), {}, {});
        p.masked();
        p.openMask();
        p.draw(box(0, 0, 10, 200, 90), {}, {});
        p.masked();
        // A square on its corner.
        p.openClip({0, 0, 70.710678, 70.710678}, moved(100, 0) * turned(45));
        p.draw(box(0, 0, 0, 200, 100), {}, {});
        for (int i = 0; i < 4; ++i) p.close();
    });
    EXPECT_NEAR(byte(pixels, 75, 50, 0), 255 - 192, 2);  // as dense as the mask
    EXPECT_NEAR(byte(pixels, 90, 80, 0), 255 - 230, 2);
    EXPECT_EQ(pixels.row(50)[101], white);  // beyond the clip
    EXPECT_EQ(pixels.row(80)[60], white);   // beyond the turned one
    EXPECT_EQ(pixels.row(5)[99], white);    // beyond the second mask
    // Nothing shows through a mask that isn't there.
    const Pixels none = painted(200, 100, white, [&](Picture& p) {
        p.openMask();
        p.masked();
        p.draw(box(0, 0, 0, 200, 100), {}, {});
        p.close();
    });
    EXPECT_EQ(none.row(50)[50], white);
}

// --- Filters

TEST(Painter, BlursAlongTheItemsOwnAxes) {
    const auto blurred = [](double x, double y, const Transform& place) {
        return painted(200, 200, 0, [&](Picture& p) {
            p.open(1, Blend::normal, {{.kind = Filter::blur, .blurX = x, .blurY = y}}, place);
            p.draw(box(0, -20, -20, 40, 40), place, {});
            p.close();
        });
    };
    const Transform middle = moved(100, 100);
    const Pixels both = blurred(20, 20, middle), across = blurred(20, 0, middle),
                 none = blurred(0, 0, middle);
    for (const Pixels* p : {&both, &across, &none}) EXPECT_NEAR(area(*p), 1600, 8);
    EXPECT_NEAR(byte(both, 80, 100), 128, 8);  // half at an edge
    EXPECT_NEAR(byte(both, 80, 80), 64, 8);
    EXPECT_EQ(byte(both, 100, 49), 0);  // three boxes of 20 px reach 30 px far
    EXPECT_GT(byte(both, 100, 60), 0);
    EXPECT_EQ(byte(across, 100, 80), byte(across, 100, 100));
    EXPECT_EQ(byte(across, 100, 79), 0);
    EXPECT_EQ(byte(none, 80, 80), 255);
    // A quarter turn and half the size.
    const Pixels turnedHalf = blurred(20, 0, middle * turned(90) * Transform::scaling(0.5, 0.5));
    EXPECT_NEAR(byte(turnedHalf, 100, 90), 128, 12);
    EXPECT_NEAR(byte(turnedHalf, 91, 100), 255, 12);
    EXPECT_NEAR(byte(turnedHalf, 88, 100), 0, 12);
    // A blur so wide that it is made of a smaller picture, and the same wherever it stands.
    const Pixels wide = blurred(0, 60, middle), aside = blurred(0, 60, moved(107, 105));
    EXPECT_NEAR(area(wide), 1600, 8);
    EXPECT_NEAR(byte(wide, 100, 100), 121, 2);
    EXPECT_EQ(byte(wide, 79, 100), 0);
    EXPECT_EQ(mostDifference(wide, aside, 7, 5), 0);
    // A clip shows it as it is without one.
    const Pixels clipped = painted(200, 200, 0, [&](Picture& p) {
        for (const Rect& clip : {Rect{90, 0, 20, 75}, Rect{300, 300, 9, 9}}) {
            p.openClip(clip, {});
            p.open(1, Blend::normal, {{.kind = Filter::blur, .blurY = 60}}, middle);
            p.draw(box(0, -20, -20, 40, 40), middle, {});
            p.close();
            p.close();
        }
    });
    for (const int y : {20, 40, 60, 74}) EXPECT_NEAR(byte(clipped, 100, y), byte(wide, 100, y), 1);
    EXPECT_EQ(byte(clipped, 100, 75), 0);
    // Turned, it stays sharp along one side.
    const Pixels slanted = blurred(30, 0, middle * turned(45));
    EXPECT_NEAR(byte(slanted, 100 + 12, 100 - 12), byte(slanted, 100, 100), 3);
    EXPECT_LT(byte(slanted, 100 + 17, 100 - 17), 20);
    EXPECT_NEAR(byte(slanted, 100 + 14, 100 + 14), 128, 25);
}

// A colour that rounding has made more than its opacity would turn dark there.
TEST(Painter, BlurredWhiteStaysWhiteOnWhite) {
    const Pixels paper = painted(400, 300, white, [](Picture&) {});
    const Pixels blurred = painted(400, 300, white, [](Picture& p) {
        p.open(1, Blend::normal, {{.kind = Filter::blur, .blurX = 115}}, {});
        p.draw(Drawing().fill(white).circle(200, 150, 120).fill(0xFFF0FF).circle(120, 100, 20), {},
               {});
        p.close();
    });
    EXPECT_LE(mostDifference(blurred, paper), 0xF);
}

TEST(Painter, GlowsAndColourMatrices) {
    const auto filtered = [](const std::vector<Filter>& filters) {
        return painted(100, 100, 0, [&](Picture& p) {
            p.open(1, Blend::normal, filters, {});
            p.draw(box(0x800000, 30, 30, 40, 40), {}, {});
            p.close();
        });
    };
    const Filter outside{
        .kind = Filter::glowOutside, .blurX = 10, .blurY = 10, .colour = 0x00FF00, .strength = 4};
    const Pixels lit = filtered({outside});
    EXPECT_EQ(lit.row(50)[50], 0xFF800000);
    EXPECT_EQ(lit.row(50)[28], 0xFF00FF00) << "strong, up to full opacity";
    EXPECT_EQ(byte(lit, 10, 50), 0);
    Filter inside = outside;
    inside.kind = Filter::glowInside;
    const Pixels within = filtered({inside});
    EXPECT_EQ(within.row(50)[50], 0xFF800000);
    EXPECT_EQ(within.row(50)[31], 0xFF00FF00);
    EXPECT_EQ(byte(within, 28, 50), 0);
    Filter swap{.kind = Filter::colourMatrix};
    swap.matrix = {0, 0, 0, 0, 10, 1, 0, 0, 0, 0, 0, 0, 0, 0, 255, 0, 0, 0, 0.5, 0};
    EXPECT_EQ(filtered({swap}).row(50)[50], 0x80054080);
    // In their order: what glows is recoloured too.
    EXPECT_EQ(filtered({outside, swap}).row(50)[28], 0x80050080);
}

// --- From picture to picture

TEST(Painter, RepaintsWhatChangedAndNothingElse) {
    std::mt19937 chance(7);
    const auto random = [&](double to) { return to * (chance() / 4294967296.0); };
    struct Thing {
        Drawing drawing;
        Transform place;
        double alpha = 1;
    };
    std::vector<Thing> things(40);
    for (Thing& thing : things) {
        const auto colour = Colour(chance() & 0xFFFFFF);
        thing.drawing.fill(Gradient{
            .kind = Gradient::radial, .stops = {{0, colour}, {1, 0}}, .box = {-20, -20, 40, 40}});
        thing.drawing.line(1 + random(3), ~colour & 0xFFFFFF).circle(0, 0, 5 + random(15));
        thing.place = moved(random(300), random(200));
    }
    Drawing trace, dots;  // that grow
    trace.line(1.5, 0x2040A0, 0.5);
    Painter painter(3);
    Pixels screen(300, 200);
    for (int frame = 0; frame < 60; ++frame) {
        if (frame % 5 > 0) {  // at times all rests
            Thing& thing = things[chance() % things.size()];
            thing.place = moved(random(300), random(200)) * turned(random(360));
            if (chance() % 4 == 0) thing.alpha = random(1);
            if (chance() % 4 == 0) {
                thing.drawing.clear();
                thing.drawing.fill(0x808080).rect(0, 0, random(50), random(50));
            }
            for (int i = 0; i < 90; ++i) trace.lineTo(random(300), 100 + random(40));
            for (int i = 0; i < 20; ++i) {
                dots.fill(Colour(chance() & 0xFFFFFF), random(1)).circle(random(99), random(99), 3);
                if (i % 5 == 0)
                    dots.endFill().line(2, 0x804020, 0.7).lineTo(random(99), 50).noLine();
            }
        }
        Picture picture;
        picture.draw(trace, {}, {});
        picture.draw(dots, moved(0.3, 0.6), {});
        picture.openClip({10, 10, 280, 180}, {});
        for (const Thing& thing : things) {
            if (thing.alpha < 1) picture.open(thing.alpha, Blend::normal, {}, thing.place);
            picture.draw(thing.drawing, thing.place, {});
            if (thing.alpha < 1) picture.close();
        }
        picture.close();
        painter.paint(picture, screen);
        Pixels afresh(300, 200);
        Painter(1).paint(picture, afresh);
        // Thousands of translucent dots, kept as one picture, are rounded in another order.
        ASSERT_LE(mostDifference(screen, afresh), 4) << "frame " << frame;
    }
}

TEST(Painter, WhatComesAgainLooksAsItDidAtFirst) {
    const auto figure = [](double lean) {
        Drawing d;
        d.fill(0xFFFFFF).polygon({{-8, 0}, {8, 0}, {6 + lean, -25}, {-6 + lean, -25}}).endFill();
        d.line(2, 0x303030).circle(lean, -32, 7);
        return d;
    };
    Drawing large, shaded;  // one larger than a tile, one in colours that can't change later
    large.line(3, 0x2060A0, 0.5).circle(0, 0, 70).fill(0xE0A040, 0.7).circle(0, 0, 40);
    shaded.fill(Gradient{.stops = {{0, 0xFFFFFF}, {1, 0x404040}}, .box = {-9, -9, 18, 18}})
        .circle(0, 0, 9);
    Drawing coil;  // its windings lie closer than a pixel, on several tiles
    coil.line(1, 0x802010).moveTo(0, 0);
    for (int i = 1; i < 800; ++i) coil.lineTo(i * 0.11, 25 * std::sin(i * 0.7));
    const Drawing farOff = box(0x208040, 1e9, 1e9, 12, 12);
    const Drawing ground = box(0xFFFFFF, 0, 0, 900, 600);
    Drawing hills;  // that go on far beyond the screen
    hills.fill(0x8CC26B, 0.5).moveTo(-5000, 600);
    for (int x = -5000; x <= 5000; x += 40) hills.lineTo(x, 500 + 30 * std::sin(x * 0.02));
    hills.lineTo(5000, 600).endFill();
    Painter painter(3);  // on a screen large enough for all of them
    Pixels screen(900, 600);
    for (int frame = 0; frame < 24; ++frame) {
        const int pose = frame % 5;
        Picture picture;
        picture.draw(ground, {}, ColourChange::brightness(-0.1 * pose));
        picture.draw(hills, moved(0, -2 * (pose / 2)), {});
        picture.draw(hills, moved(0, -700), {});  // out of sight
        picture.draw(large, moved(130 + 7 * pose, 90.4), {});
        picture.openClip({20, 15, 820, 530}, {});
        for (int i = 0; i < 30; ++i) {
            const Transform place = moved(20 + i % 10 * 91.37, 60 + i / 10 * 250.21);
            const ColourChange colour = ColourChange::tint(Colour(i * 0x081020 + pose));
            if (i % 7 == 0) picture.open(0.6, Blend::normal, {}, place);
            picture.draw(figure((i + pose) % 5), place, colour);
            if (i % 3 == 0) picture.draw(shaded, place, colour);
            if (i % 7 == 0) picture.close();
        }
        picture.close();
        for (const double turn : {0, 20}) {
            const Transform place = moved(700 + 11 * pose, 340 + 5 * turn) * turned(turn);
            if (turn > 0) picture.open(1, Blend::normal, {{.blurX = 1, .blurY = 1}}, place);
            picture.draw(coil, place, {});
            if (turn > 0) picture.close();
        }
        picture.draw(farOff, moved(-1e9 + 50 + pose, -1e9 + 50), {});
        painter.paint(picture, screen);
        Pixels afresh(900, 600);
        Painter(1).paint(picture, afresh);
        ASSERT_LE(mostDifference(screen, afresh), 1) << "frame " << frame;
    }
}

// A tile of 64 x 32 px that an opaque area fills changes only with that area: what moves beneath is
// not painted. Whatever lets it through, somewhere in the tile, lets it be seen.
TEST(Painter, PaintsNothingBeneathWhatHidesIt) {
    constexpr Colour cover = 0x2060A0;
    const auto shape = [](double alpha = 1) { return Drawing().fill(cover, alpha); };
    const auto shaded = [](double alpha) {
        return Drawing().fill(
            Gradient{.stops = {{0, cover}, {1, cover, alpha}}, .box = {0, 0, 200, 100}});
    };
    const Drawing all = shape().rect(0, 0, 200, 100);
    const auto draw = [](const Drawing& d, const Transform& place = {}) {
        return [=](Picture& p) { p.draw(d, place, {}); };
    };
    const struct {
        const char* what;
        std::function<void(Picture&)> draw;
        bool hides;  // the tile from (64, 32) to (128, 64)
    } cases[] = {
        {"a rectangle", draw(all), true},
        {"just the tile", draw(shape().rect(64, 32, 64, 32)), true},
        {"not its last column", draw(shape().rect(64, 32, 63.5, 32)), false},
        {"a disc", draw(shape().circle(96, 48, 40)), true},
        {"round corners in the tile", draw(shape().roundRect(64, 32, 200, 100, 8)), false},
        {"turned", draw(shape().rect(-50, -50, 100, 100), moved(96, 48) * turned(30)), true},
        {"its corner", draw(shape().rect(0, 0, 100, 100), moved(96, 34) * turned(45)), false},
        {"seen in perspective", draw(all, Transform{{1, 0, 0, 0, 1, 0, 0, 0.001, 1}}), true},
        {"a hole", draw(shape().rect(0, 0, 200, 100).circle(96, 48, 5)), false},
        {"a hole around the tile", draw(shape().rect(0, 0, 200, 100).rect(60, 30, 80, 40)), false},
        {"a hole elsewhere", draw(shape().rect(0, 0, 200, 100).circle(30, 48, 20)), true},
        {"the hole of a star",
         draw(shape().polygon({{96, -200}, {250, 250}, {-150, -30}, {342, -30}, {-58, 250}})),
         false},
        {"a bay", draw(shape().polygon({{0, 0}, {200, 0}, {200, 100}, {96, 50}, {0, 100}})), false},
        {"half clear", draw(shape(0.5).rect(0, 0, 200, 100)), false},
        {"a gradient", draw(shaded(1).rect(0, 0, 200, 100)), true},
        {"half clear at its end", draw(shaded(0.5).rect(0, 0, 200, 100)), false},
        {"a wide line", draw(Drawing().line(90, cover).moveTo(0, 48).lineTo(200, 48)), false},
        {"in a clip",
         [&](Picture& p) {
             p.openClip({10, 10, 180, 80}, {});
             p.draw(all, {}, {});
             p.close();
         },
         true},
        {"in a smaller clip",
         [&](Picture& p) {
             p.openClip({70, 10, 120, 80}, {});
             p.draw(all, {}, {});
             p.close();
         },
         false},
        {"a faded item",
         [&](Picture& p) {
             p.open(0.5, Blend::normal, {}, {});
             p.draw(all, {}, {});
             p.close();
         },
         false},
        {"in a faded group",
         [&](Picture& p) {
             p.open(0.5, Blend::normal, {}, {});
             p.draw(all, {}, {});
             p.draw(box(0, 0, 0, 9, 9), {}, {});
             p.close();
         },
         false},
        {"in a mask",
         [&](Picture& p) {
             p.openMask();
             p.draw(Drawing().fill(0).circle(96, 48, 20), {}, {});
             p.masked();
             p.draw(all, {}, {});
             p.close();
         },
         false},
    };
    constexpr std::uint32_t left = 0xFF123456;  // in a pixel that isn't painted anew
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        Painter painter(1);
        Pixels screen(200, 100), afresh(200, 100);
        for (const Colour beneath : {0xFF0000, 0x00FF00}) {
            Picture picture;
            picture.draw(box(beneath, 0, 0, 200, 100), {}, {});
            c.draw(picture);
            picture.draw(box(0xFFFFFF, 90, 40, 5, 5), {}, {});
            painter.paint(picture, screen);
            if (beneath == 0xFF0000) screen.row(50)[100] = left;
            Painter(1).paint(picture, afresh);
        }
        EXPECT_EQ(screen.row(50)[100] == left, c.hides);
        screen.row(50)[100] = afresh.row(50)[100];
        EXPECT_EQ(mostDifference(screen, afresh), 0);
        EXPECT_EQ(afresh.colour(92, 42), 0xFFFFFFu);
        if (c.hides) {
            EXPECT_EQ(afresh.colour(100, 50), cover);
        }
    }
}

// As while a window is dragged wider: what a tile kept belongs to another place now.
TEST(Painter, EachPictureMayHaveAnotherSize) {
    Drawing ground;
    ground.fill(Gradient{.stops = {{0, 0xFFFFFF}, {1, 0x204060}}, .box = {0, 0, 256, 64}});
    ground.rect(0, 0, 256, 64).endFill();
    Painter painter(1);
    Pixels screen;
    int left = 0;
    for (const int width : {128, 128, 128, 192, 256}) {
        Picture picture;
        picture.draw(ground, {}, {});
        picture.draw(box(0xC04020, 0, 10, 240, 40, 0.5), moved(++left, 0), {});
        if (screen.width() != width) screen = Pixels(width, 64);
        painter.paint(picture, screen);
        Pixels afresh(width, 64);
        Painter(1).paint(picture, afresh);
        EXPECT_LE(mostDifference(screen, afresh), 1) << width << " px wide";
    }
}

// A window brings only that to the screen.
TEST(Painter, TellsWhereItHasPainted) {
    Painter painter(1);
    Pixels screen(200, 100), window(200, 100);
    for (const double x : {10, 10, 60, 150}) {
        Picture picture;
        picture.draw(box(0xC04020, x, 20, 30, 30), {}, {});
        for (const Rect& r : painter.paint(picture, screen)) {
            for (int y = int(r.y); y < int(r.bottom()); ++y)
                std::copy_n(screen.row(y) + int(r.x), int(r.width), window.row(y) + int(r.x));
        }
        EXPECT_EQ(mostDifference(screen, window), 0) << x;
    }
}

TEST(Painter, APictureKeepsWhatItWasGiven) {
    Drawing d = box(0xFF0000, 0, 0, 50, 50);
    Picture picture;
    picture.draw(d, {}, {});
    d.clear();
    d.fill(0x0000FF).rect(0, 0, 50, 50);
    Pixels pixels(64, 64);
    Painter painter(1);
    painter.paint(picture, pixels);
    EXPECT_EQ(pixels.colour(20, 20), 0xFF0000u);
    Picture next;
    next.draw(d, {}, {});
    painter.paint(next, pixels);
    EXPECT_EQ(pixels.colour(20, 20), 0x0000FFu);
    painter.paint(next, pixels, 0xFF00FF00);
    EXPECT_EQ(pixels.colour(60, 60), 0x00FF00u);
}
