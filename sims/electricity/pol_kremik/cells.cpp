#include "sims/electricity/pol_kremik/cells.h"

#include <cmath>

#include "sims/electricity/common/diamond_cell.h"

namespace pol_kremik {

using kit::Point3;
using stage::Drawing;
using stage::Point;

namespace {

const kit::View view{.otoceniX = otoceniX0, .otoceniZ = otoceniZ0};

// The corners of an eighth, below and above, and its middle.
enum Corner { B0, B1, B2, B3, T0, T1, T2, T3, C };
constexpr Point3 corners[] = {{0, 0, 0},  {0, L, 0},  {L, L, 0},
                              {L, 0, 0},  {0, 0, -L}, {0, L, -L},
                              {L, L, -L}, {L, 0, -L}, {L / 2, L / 2, -L / 2}};

constexpr double startDistance = 0.6;  // of L, along each axis: so far off an eighth begins

Point onScene(Corner corner) { return view.image(corners[corner]); }

// A place in steps along the model's axes.
Point spot(Point3 steps) {
    const Axes& a = axes();
    return a.x * steps.x + a.y * steps.y + Point{0, a.z * steps.z};
}

// From a corner to the rim of its atom, along the edge that leads to another one.
Point rim(Corner from, Corner to) {
    const Point3 direction = (corners[to] - corners[from]) * (1 / L);
    if (direction.z != 0) return {0, direction.z * polomerAtom};
    return view.image(direction * polomerAtom);
}

void drawLine(Drawing& art, Point from, Point to) {
    art.line(hairline, edgeColour).moveTo(from).lineTo(to).noLine();
}

void drawAtomOutline(Drawing& art, Point p) {
    art.line(hairline, edgeColour).circle(p, polomerAtom).noLine();
}

void drawAtom(Drawing& art, Point p) {
    kit::diamond::ball(art, p, polomerAtom);
    drawAtomOutline(art, p);
}

// An eighth with its atoms, from its far parts to its near ones.
struct Eighth {
    Drawing& art;
    Point at = {};
    bool hasUpperAtoms = true;  // those at the ends of its upper face's diagonal

    void drawEdge(Corner from, Corner to) const {
        const auto end = [this](Corner corner, Corner other) {
            const bool hasAtom = corner == T0 || corner == T2 || corner == B1 || corner == B3;
            return at + onScene(corner) + (hasAtom ? rim(corner, other) : Point{});
        };
        drawLine(art, end(from, to), end(to, from));
    }
    void drawAtom(Corner corner) const {
        if ((corner == T0 || corner == T2) && !hasUpperAtoms) return;
        pol_kremik::drawAtom(art, at + onScene(corner));
    }
    void drawBondTo(Corner corner) const {
        const Point3 direction =
            (corners[corner] - corners[C]) * (2 / L / std::sqrt(3.0));  // 1 long
        const Point from = at + view.image(corners[C] + direction * polomerAtom);
        const Point to = at + view.image(corners[corner] - direction * polomerAtom);
        art.line(4, bondColour).moveTo(from).lineTo(to).noLine();
    }
    void nakresli() const {
        for (const auto& [from, to] : {std::pair{B0, B1},
                                       {B3, B0},
                                       {T1, T2},
                                       {T2, T3},
                                       {B0, T0},
                                       {B1, T1},
                                       {B2, T2},
                                       {B3, T3}})
            drawEdge(from, to);
        drawAtom(T0);
        drawAtom(B1);
        drawBondTo(B1);
        drawBondTo(T0);
        drawAtom(C);
        drawBondTo(T2);
        drawBondTo(B3);
        drawEdge(B1, B2);
        drawEdge(T3, T0);
        drawAtom(T2);
        drawAtom(B3);
        drawEdge(T0, T1);
        drawEdge(B2, B3);
    }
};

// A whole cell: four eighths with atoms, and at the corners between them the outline of an atom
// that the next cell brings, with the halves of the edges that meet there.
Drawing wholeCell() {
    const struct {
        Point3 spot;    // of the eighth, in steps
        Point3 corner;  // of the outline
        struct {
            int eighth;  // whose corner the half edge leads to
            Corner corner;
        } edges[3];
    } parts[] = {{{-1, 0, 0}, {-1, -1, 0}, {{0, B0}, {1, B0}, {2, B0}}},
                 {{-1, -1, -1}, {-1, 1, -2}, {{0, T1}, {1, T1}, {3, T1}}},
                 {{0, -1, 0}, {1, 1, 0}, {{0, B2}, {2, B2}, {3, B2}}},
                 {{0, 0, -1}, {1, -1, -2}, {{1, T3}, {2, T3}, {3, T3}}}};
    Drawing art;
    for (int k = 0; k < 4; ++k) {
        drawAtomOutline(art, spot(parts[k].corner));
        for (const auto& part : parts)
            for (const auto& edge : part.edges)
                if (edge.eighth == k)
                    drawLine(art, spot(part.corner), spot(parts[k].spot) + onScene(edge.corner));
        Eighth{art, spot(parts[k].spot), k == 1 || k == 3}.nakresli();
    }
    return art;
}

struct Way {
    Point3 spot;  // where it belongs, in steps
    Point3 away;  // away from the cell's middle: 1 or -1 along each axis
};

void setWay(Cell& cell, const Way& way) {
    cell.konec = spot(way.spot);
    cell.zacatek = cell.konec + spot(way.away) * startDistance;
}

}  // namespace

const Axes& axes() {
    static const Axes a{view.image({L, 0, 0}), view.image({0, L, 0}), view.image({0, 0, L}).y};
    return a;
}

CbunkaKremikExterni::CbunkaKremikExterni(int ordinal) {
    constexpr Way ways[] = {{{0, -1, 0}, {1, -1, 1}},
                            {{-1, 0, 0}, {-1, 1, 1}},
                            {{0, 0, -1}, {1, 1, -1}},
                            {{-1, -1, -1}, {-1, -1, -1}}};
    Eighth{art}.nakresli();
    setWay(*this, ways[ordinal]);
}

CbunkaPrazdnaKremikExterni::CbunkaPrazdnaKremikExterni(int ordinal) {
    constexpr Way ways[] = {{{0, 0, 0}, {1, 1, 1}},
                            {{-1, -1, 0}, {-1, -1, 1}},
                            {{0, -1, -1}, {1, -1, -1}},
                            {{-1, 0, -1}, {-1, 1, -1}}};
    constexpr Corner outlines[] = {B2, B0, T3, T1};
    for (const Corner corner : {B1, B3, T0}) {
        drawLine(MCkonecCar.art, {}, rim(B0, corner));
        drawLine(art, rim(B0, corner), onScene(corner));
    }
    for (const auto& [from, to] : {std::pair{T1, T2},
                                   {T2, T3},
                                   {B1, T1},
                                   {B2, T2},
                                   {B3, T3},
                                   {B1, B2},
                                   {T3, T0},
                                   {T0, T1},
                                   {B2, B3}})
        drawLine(art, onScene(from), onScene(to));
    drawAtomOutline(art, onScene(outlines[ordinal]));
    setWay(*this, ways[ordinal]);
}

// Three layers of three rows of three, from the far ones to the near ones.
CbunkaCelaKremikExterni::CbunkaCelaKremikExterni(int ordinal) {
    static const Drawing picture = wholeCell();
    art = picture;
    const int a = 2 - ordinal % 3, b = 2 - ordinal / 9, c = ordinal % 9 / 3;
    konec = spot({double(-b), double(-a), double(-c)});
    zacatek = konec * 4;
}

}  // namespace pol_kremik
