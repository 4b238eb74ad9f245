// The unit cell of silicon's crystal: a cube with atoms at its corners, on the middles of its faces
// and, four of them, inside. Each atom is bound to four others.
#pragma once

#include <algorithm>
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

struct AtomPair {
    int from, to;  // atoms
};
// The first three meet in atom 4.
constexpr AtomPair edges[] = {{4, 0}, {4, 5}, {4, 7}, {0, 1}, {1, 2}, {2, 3},
                              {3, 0}, {5, 6}, {6, 7}, {1, 5}, {2, 6}, {3, 7}};
// Each atom inside is bound to one at a corner, and to three on the faces: the first four bonds
// belong to one atom each.
constexpr AtomPair cornerBonds[] = {{1, 15}, {3, 14}, {4, 17}, {6, 16}};
constexpr AtomPair faceBonds[] = {{14, 12}, {15, 12}, {16, 10}, {17, 13}, {14, 8},  {15, 10},
                                  {16, 13}, {17, 8},  {14, 11}, {15, 9},  {16, 11}, {17, 9}};

// Bonds that leave the cell, by the numbers of their directions.
struct Leaving {
    int atom;
    std::vector<int> directions;
};
inline const std::vector<Leaving> leaving{
    {0, {0, 2, 5, 7}}, {2, {0, 2, 5, 7}}, {5, {0, 2, 5, 7}}, {7, {0, 2, 5, 7}}, {1, {0, 2, 5}},
    {3, {0, 2, 7}},    {4, {2, 5, 7}},    {6, {0, 5, 7}},    {8, {2, 7}},       {9, {2, 5}},
    {10, {0, 5}},      {11, {0, 7}},      {12, {0, 2}},      {13, {5, 7}}};

// Unit vectors, 0 to 7: from the middle of a cube towards its corners. They fit the cell as scenes
// place it, with the axes of `atoms` reversed.
inline Point3 direction(int number) {
    const double part = 1 / std::sqrt(3.0);
    const int quarter = number % 4;
    const double x = quarter == 0 || quarter == 3 ? -part : part;
    const double y = quarter < 2 ? -part : part;
    return {x, y, number < 4 ? part : -part};
}

// --- The lines between atoms, which begin and end at their rims. Places and radii in px.

struct Line {
    Point3 zacatek, konec;  // its ends
};

inline Point3 signs(Point3 p) {  // 1, 0 or -1 along each axis
    const auto sign = [](double x) { return double((x > 0) - (x < 0)); };
    return {sign(p.x), sign(p.y), sign(p.z)};
}

inline Line bond(Point3 from, Point3 to, double atomRadius) {
    const Point3 rim = signs(to - from) * (atomRadius / 2);
    return {from + rim, to - rim};
}

// An edge in pieces, each of which has a depth of its own. It may end where no atom is.
inline std::vector<Line> edge(Point3 from, Point3 to, double atomRadius, int pieceCount = 4,
                              bool endsAtAtom = true) {
    const Point3 way = to - from, rim = signs(way) * atomRadius;
    std::vector<Line> pieces;
    for (int s = 0; s < pieceCount; ++s)
        pieces.push_back(
            {from + way * (double(s) / pieceCount), from + way * (double(s + 1) / pieceCount)});
    pieces.front().zacatek = pieces.front().zacatek + rim;
    if (endsAtAtom) pieces.back().konec = pieces.back().konec - rim;
    return pieces;
}

// The beginnings of the bonds that leave the cell.
inline std::vector<Line> stubs(const std::vector<Point3>& atoms, double atomRadius) {
    std::vector<Line> lines;
    for (const auto& [atom, directions] : leaving) {
        for (const int number : directions) {
            const Point3 outward = direction(number) * atomRadius;
            lines.push_back({atoms[atom] + outward, atoms[atom] + outward * 2});
        }
    }
    return lines;
}

// Draws lines and atoms, the deepest first. `draw` takes each part and the points where its two
// ends are seen; an atom's ends are both its middle.
template <class Part, class Draw>
void drawByDepth(const View& view, const std::vector<Part>& parts, Draw draw) {
    struct Piece {
        double viditelnost;         // the depth
        stage::Point odkud, pokud;  // its ends
        const Part* part;
    };
    std::vector<Piece> pieces;
    for (const Part& part : parts) {
        const Point3 from = view.turned(part.zacatek), to = view.turned(part.konec);
        pieces.push_back({(from.z + to.z) / 2, {from.x, from.y}, {to.x, to.y}, &part});
    }
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](const Piece& a, const Piece& b) { return a.viditelnost > b.viditelnost; });
    for (const Piece& piece : pieces) draw(*piece.part, piece.odkud, piece.pokud);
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

// Fades what stands far back in the dark room towards the room's colour: `light` 1 changes nothing,
// 0 leaves only that colour.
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
