// The unit cell of silicon's crystal: a cube with atoms at its corners, on the middles of its faces
// and, four of them, inside. Each atom is bound to four others.
#pragma once

#include <array>
#include <cmath>
#include <vector>

#include "common/view3d.h"

namespace kit::diamond {

// Places in quarters of the cube's edge: 8 corners, 6 faces, 4 inside.
constexpr std::array<Point3, 18> atoms{{{0, 0, 0},
                                        {0, 4, 0},
                                        {4, 4, 0},
                                        {4, 0, 0},
                                        {0, 0, 4},
                                        {0, 4, 4},
                                        {4, 4, 4},
                                        {4, 0, 4},
                                        {2, 0, 2},
                                        {0, 2, 2},
                                        {2, 4, 2},
                                        {4, 2, 2},
                                        {2, 2, 0},
                                        {2, 2, 4},
                                        {3, 1, 1},
                                        {1, 3, 1},
                                        {3, 3, 3},
                                        {1, 1, 3}}};

struct Pair {
    int from, to;  // atoms
};
constexpr std::array<Pair, 4> cornerBonds{{{1, 15}, {3, 14}, {4, 17}, {6, 16}}};

// Bonds that leave the cell, by the numbers of their directions.
struct Leaving {
    int atom;
    std::vector<int> directions;
};
inline const std::vector<Leaving> leaving{
    {0, {0, 2, 5, 7}}, {2, {0, 2, 5, 7}}, {5, {0, 2, 5, 7}}, {7, {0, 2, 5, 7}}, {1, {0, 2, 5}},
    {3, {0, 2, 7}},    {4, {2, 5, 7}},    {6, {0, 5, 7}},    {8, {2, 7}},       {9, {2, 5}},
    {10, {0, 5}},      {11, {0, 7}},      {12, {0, 2}},      {13, {5, 7}}};

// 0 to 7: towards a corner of a cube, 1 long. The model's axes run against those of the table.
inline Point3 direction(int number) {
    const double part = 1 / std::sqrt(3.0);
    const int quarter = number % 4;
    const double x = quarter == 0 || quarter == 3 ? -part : part;
    const double y = quarter < 2 ? -part : part;
    return {x, y, number < 4 ? part : -part};
}

// A ball that is lit from the upper left.
inline void ball(stage::Drawing& art, stage::Point at, double radius, stage::Colour lit = 0xBBE3FF,
                 stage::Colour colour = 0x0066FF) {
    const double r = radius;
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, lit}, {1, colour}},
                             .box = {at.x - 1.5 * r, at.y - 1.5 * r, 2 * r, 2 * r}});
    art.circle(at, r).endFill();
}

// What stands far back in the dark room, whose colour is all that is left where there is no light.
inline stage::ColourChange farBack(double light) {
    constexpr double dark[] = {0x1D, 0x26, 0x30};
    stage::ColourChange change;
    for (int i = 0; i < 3; ++i) {
        change.factor[i] = light;
        change.offset[i] = (1 - light) * dark[i];
    }
    return change;
}

}  // namespace kit::diamond
