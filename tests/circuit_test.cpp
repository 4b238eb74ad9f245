#include "common/circuit.h"

#include <gtest/gtest.h>

using kit::Lead;
using kit::Terminal;
using stage::Point;

// From terminal to terminal in right angles, through the turns that are given; the others it finds.
TEST(Circuit, LeadsRunFromTerminalToTerminal) {
    const Point right{1, 0}, left{-1, 0}, down{0, 1};
    const struct {
        const char* what;
        Terminal from;
        std::vector<double> turns;
        Terminal to;
        Point on;       // a point that it passes
        double length;  // px, with sharp corners
        int corners;
    } cases[] = {
        {"straight", {{0, 0}, right}, {}, {{100, 0}, left}, {50, 0}, 100, 0},
        {"one corner", {{0, 0}, right}, {}, {{100, 80}, {0, -1}}, {100, 40}, 180, 1},
        {"a step", {{0, 0}, right}, {}, {{100, 80}, left}, {50, 40}, 180, 2},
        {"around", {{0, 0}, down}, {}, {{100, 40}, down}, {50, 64}, 188, 2},
        {"a turn given", {{0, 0}, right}, {20}, {{100, 80}, left}, {20, 40}, 180, 2},
        {"two given", {{0, 0}, down}, {60, 30}, {{100, -50}, left}, {30, 0}, 270, 3},
    };
    for (const auto& c : cases) {
        const Lead lead(c.from, c.turns, c.to);
        EXPECT_EQ(lead.at(0), c.from.at) << c.what;
        EXPECT_EQ(lead.at(lead.length()), c.to.at) << c.what;
        double nearest = INFINITY;
        for (double way = 0; way <= lead.length(); ++way) {
            nearest = std::min(nearest, distance(lead.at(way), c.on));
        }
        EXPECT_LE(nearest, 1) << c.what;
        EXPECT_NEAR(lead.length(), c.length - 3 * c.corners, 2 * c.corners + 1e-9) << c.what;
    }
}

TEST(Circuit, ARingGoesOnForEver) {
    const Lead ring = Lead::ring({10, 20, 300, 200});
    const Point p = ring.at(150);
    for (const double turn : {-1, 1, 7}) {
        EXPECT_LE(distance(ring.at(150 + turn * ring.length()), p), 1e-6);
    }
}
