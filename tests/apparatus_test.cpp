// The kit's apparatus: what simulations count on beyond its looks.
#include <gtest/gtest.h>

#include "common/dashes.h"
#include "common/digits.h"
#include "common/spring.h"
#include "common/stopwatch.h"
#include "common/vessel.h"
#include "sims/waves/common/paper.h"
#include "stage/simulated_device.h"
#include "stage/stage.h"

class Apparatus : public testing::Test {
protected:
    stage::Stage world{std::make_unique<stage::SimulatedDevice>()};
    stage::Item& root = world.root();
};

TEST_F(Apparatus, LiquidStaysLevelAndKeepsItsArea) {
    const kit::Face beaker = kit::beaker({-45, -66, 90, 66}, 0.001);
    EXPECT_NEAR(kit::levelOf(beaker, 90 * 23), -23, 0.01);
    // Tipped by atan(66 / 62.7) the same water just reaches the lip.
    const double turn = -46.45,
                 lip = -66 * std::cos(stage::radians(turn)) + -45 * std::sin(stage::radians(turn));
    EXPECT_NEAR(kit::levelOf(beaker, 90 * 23, turn), lip, 0.2);

    stage::Drawing art;
    kit::liquid(art, beaker, lip, stage::palette::water, turn);
    EXPECT_FALSE(art.contains({40, -40}));  // high on the far side
    EXPECT_TRUE(art.contains({-40, -40}));

    // Between the two arms of a tube there is nothing.
    stage::Drawing tube;
    kit::liquid(tube, {{0, 0}, {0, 60}, {90, 60}, {90, 0}, {60, 0}, {60, 40}, {30, 40}, {30, 0}},
                20);
    EXPECT_TRUE(tube.contains({15, 25}));
    EXPECT_TRUE(tube.contains({75, 25}));
    EXPECT_FALSE(tube.contains({45, 25}));
    EXPECT_FALSE(tube.contains({15, 10}));

    auto& water = root.add<kit::Liquid>("water", beaker);
    water.setHeight(23);
    EXPECT_EQ(water.height(), 23);
}

TEST_F(Apparatus, DashesEndAsTheyBeginWhereTheyFit) {
    const struct {
        double length;
        kit::Dashes dashes;
        double inDash, inGap;  // px along the line; none: -1
    } cases[] = {{100, {10, 10}, 5, 15},
                 {100, {10, 10, true}, 15, 5},
                 {100, {4, 2, false, true}, 99, -1},
                 {100, {4, 4, true, true}, -1, 98},
                 {11, {4, 4, true, true}, -1, 5},
                 {5, {4, 2, false, true}, 2.5, -1}};
    for (const auto& c : cases) {
        stage::Drawing art;
        kit::dashed(art, {0, 0}, {c.length, 0}, {.width = 2}, c.dashes);
        if (c.inDash >= 0) {
            EXPECT_TRUE(art.contains({c.inDash, 0})) << c.length;
        }
        if (c.inGap >= 0) {
            EXPECT_FALSE(art.contains({c.inGap, 0})) << c.length;
        }
    }
}

// An 8 less its middle is a 0, less its upper right a 6, less its lower left a 9.
TEST_F(Apparatus, SegmentsShowDigitsAndNothingElse) {
    auto& digit = root.add<kit::SegmentDigit>("digit", 40.0);
    const auto dark = [&] {
        std::string segments;
        for (char i = '1'; i <= '7'; ++i)
            if (digit.get<stage::Film>(std::string("MCs") + i).frame() != 1) segments += i;
        return segments;
    };
    const std::pair<char, const char*> table[] = {{'8', ""},  {'0', "4"},       {'6', "3"},
                                                  {'9', "5"}, {' ', "1234567"}, {'x', "1234567"}};
    for (const auto& [sign, segments] : table) {
        digit.show(sign);
        EXPECT_EQ(dark(), segments) << sign;
    }
}

TEST_F(Apparatus, AStopwatchCutsOrCountsWholeTenths) {
    kit::Stopwatch fall(root, "fall", {}, 40), run(root, "run", {}, 40, kit::Stopwatch::minutes);
    const auto shows = [](kit::Stopwatch& watch, const char* name) {
        return watch.item.get<stage::Text>(name).text();
    };
    fall.show(kit::cutTime(0.96));  // it never runs ahead to the next second, nor back
    EXPECT_EQ(shows(fall, "Tsekundy") + "." + shows(fall, "Tmilisekundy"), "0.9");
    fall.show(kit::cutTime(61.75));
    EXPECT_EQ(shows(fall, "Tsekundy") + "." + shows(fall, "Tmilisekundy"), "1.8");
    run.show(kit::wholeTenths(36000 + 677));
    EXPECT_EQ(shows(run, "Tminuty") + shows(run, "Tsekundy") + shows(run, "Tmilisekundy"), "01077");
}

TEST_F(Apparatus, ATraceForgetsWhatHasLeftThePaper) {
    auto& trace = root.add<kit::Trace>("trace", stage::LineStyle{}, 100.0);
    for (int i = 1; i <= 10000; ++i) trace.lineTo(-i, 0);
    EXPECT_LE(trace.pen.bounds().width, 200);
    EXPECT_GE(trace.pen.bounds().width, 100);
    EXPECT_EQ(trace.pen.bounds().x, -10000);
}

TEST_F(Apparatus, SpringsKeepTheLengthThatWasSet) {
    auto& hangs = root.add<kit::Spring>("hangs", kit::Spring::Shape{.width = 20, .turns = 7});
    auto& lies = root.add<kit::Spring>(
        "lies", kit::Spring::Shape{.width = 20, .turns = 7, .pose = kit::Spring::lies});
    hangs.setHeight(80);
    lies.setWidth(55);
    EXPECT_EQ(hangs.height(), 80);
    EXPECT_EQ(lies.width(), 55);
    EXPECT_EQ(lies.height(), 20);
}
