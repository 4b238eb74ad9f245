#include "sims/electricity/pol_kremik/planar.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/common/diamond_cell.h"
#include "stage/palette.h"

namespace pol_kremik {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double delka = 2 * mrizkaKonstanta;  // px from atom to atom
constexpr double amplitude = 2;                // px along each axis
constexpr double timeStep = 1.0 / 240;         // rad: what the clock gains with every atom
constexpr int middleAtom = 17;
constexpr double bondOffset = 4;  // px from a bond's middle line to each of its two
constexpr stage::Colour highlight = 0xFF00FF;

void drawLine(Drawing& pen, Point from, Point to) { pen.moveTo(from).lineTo(to); }

void drawElectron(Drawing& art, Point p, bool isHighlighted) {
    kit::ball(art, p.x, p.y, 5.5, isHighlighted ? highlight : stage::palette::accent);
    art.line(1.2, 0xFFFFFF).moveTo(p.x - 2.7, p.y).lineTo(p.x + 2.7, p.y).noLine();
}

}  // namespace

CpoloKremik3::CpoloKremik3() {
    finger = stage::Finger::through;
    MCatomy.moveTo(middle);
    electrons.visible = false;
    vypocitejodstupy();
    akceKresleni.start();
}

void CpoloKremik3::vypocitejodstupy() {
    const kit::View view{.otoceniX = otoceniX, .otoceniZ = otoceniZ};
    axes = {view.image({1, 0, 0}), view.image({0, 1, 0}), HOTOVO ? Point{} : view.image({0, 0, 1})};
}

void CpoloKremik3::kresleni() {
    if (!HOTOVO) {
        if (otoceniX >= -4) {
            otoceniX = otoceniZ = 0;
            HOTOVO = true;
            electrons.visible = true;
            drawSurroundings();
        } else {
            otoceniX *= 0.96;
            otoceniZ *= 0.96;
        }
        vypocitejodstupy();
    }
    otoc();
}

// Neighbours swing against each other.
void CpoloKremik3::otoc() {
    for (int k = 0; k < rows * columns; ++k) {
        cas += timeStep;
        const double direction = k % 2 ? amplitude : -amplitude;
        const double x = direction * std::sin(3 * cas / 4), y = direction * std::sin(cas);
        atoms[k] = axes.x * (delka * (k / rows - 3) + x) + axes.y * (delka * (k % rows - 2) + y) +
                   axes.z * y;
    }
    MCatomy.pen.clear();
    electrons.pen.clear();
    for (int k = 0; k < rows * columns; ++k) HOTOVO ? drawFlat(k) : drawAslant(k);
}

// A bond is a single line. An atom draws those to the atoms before it, and those that leave the
// lattice.
void CpoloKremik3::drawAslant(int k) {
    const int r = k % rows, c = k / rows;
    const Point p = atoms[k];
    const Point radiusX = axes.x * polomerAtom, radiusY = axes.y * polomerAtom;
    const Point stepX = axes.x * delka, stepY = axes.y * delka;
    Drawing& pen = MCatomy.pen;

    pen.line(2, bondColour);
    if (r > 0)
        drawLine(pen, p - radiusY, atoms[k - 1] + radiusY);
    else
        drawLine(pen, p + radiusY, p - stepY + radiusY);
    if (c > 0)
        drawLine(pen, p - radiusX, atoms[k - rows] + radiusX);
    else
        drawLine(pen, p + radiusX, p - stepX + radiusX);
    pen.noLine();
    kit::diamond::ball(pen, p, polomerAtom);
    pen.line(2, bondColour);
    if (r == rows - 1) drawLine(pen, p + radiusY, p + stepY - radiusY);
    if (c == columns - 1) drawLine(pen, p + radiusX, p + stepX - radiusX);
    pen.noLine();
}

// A bond is a pair of lines, and each of them carries an electron near the atom that gave it. Those
// of the atom in the middle stand out.
void CpoloKremik3::drawFlat(int k) {
    const int r = k % rows, c = k / rows;
    const Point p = atoms[k];
    const double rim = std::sqrt(polomerAtom * polomerAtom - bondOffset * bondOffset);
    // The end of a line that leaves the lattice.
    const double outerEnd = delka - 2 * polomerAtom + rim;
    constexpr double g = bondOffset;
    Drawing& pen = MCatomy.pen;

    constexpr double none = -1;
    const auto drawBondLine = [&](Point from, Point to, double electron,
                                  bool isHighlighted = false) {
        pen.line(isHighlighted ? 1.5 : 1, isHighlighted ? highlight : bondColour);
        drawLine(pen, from, to);
        pen.noLine();
        if (electron != none)
            drawElectron(electrons.pen, from + (to - from) * electron, isHighlighted);
    };
    // To the atom before it, or out of the lattice: two lines, moved to the sides.
    if (r > 0) {
        const Point n = atoms[k - 1];
        drawBondLine(p + Point{g, -rim}, n + Point{g, rim}, 1.0 / 3, k == middleAtom);
        drawBondLine(p + Point{-g, -rim}, n + Point{-g, rim}, 2.0 / 3, k == middleAtom + 1);
    } else {
        drawBondLine(p + Point{g, rim}, p + Point{g, rim - delka}, 0.5);
        drawBondLine(p + Point{-g, rim}, p + Point{-g, rim - delka}, none);
    }
    if (c > 0) {
        const Point n = atoms[k - rows];
        drawBondLine(p + Point{-rim, -g}, n + Point{rim, -g}, 1.0 / 3, k == middleAtom);
        drawBondLine(p + Point{-rim, g}, n + Point{rim, g}, 2.0 / 3, k == middleAtom + rows);
    } else {
        drawBondLine(p + Point{rim, g}, p + Point{rim - delka, g}, none);
        drawBondLine(p + Point{rim, -g}, p + Point{rim - delka, -g}, 0.5);
    }

    if (k == middleAtom)
        kit::diamond::ball(pen, p, polomerAtom, 0xFFFFFF, 0xFF0000);
    else
        kit::diamond::ball(pen, p, polomerAtom);

    if (r == rows - 1) {
        drawBondLine(p + Point{g, rim}, p + Point{g, outerEnd}, none);
        drawBondLine(p + Point{-g, rim}, p + Point{-g, outerEnd}, 1.1 / 3);
    }
    if (c == columns - 1) {
        drawBondLine(p + Point{rim, g}, p + Point{outerEnd, g}, 1.1 / 3);
        drawBondLine(p + Point{rim, -g}, p + Point{outerEnd, -g}, none);
    }
}

// Wide screens show another column on each side, pale: the crystal goes on.
void CpoloKremik3::drawSurroundings() {
    for (const int side : {-1, 1}) {
        const auto point = [side](double outward, double down) {
            return middle + Point{side * (delka * (columns + 1) / 2 + outward), down};
        };
        pen.line(1, bondColour, 0.35);
        for (const double g : {-bondOffset, bondOffset}) {
            drawLine(pen, point(g, -delka * rows), point(g, delka * rows));
            for (int r = 0; r < rows; ++r)
                drawLine(pen, point(0, delka * (r - 2) + g), point(delka, delka * (r - 2) + g));
        }
        pen.noLine().fill(0x12406F);
        for (int r = 0; r < rows; ++r) pen.circle(point(0, delka * (r - 2)), polomerAtom);
        pen.endFill();
    }
}

}  // namespace pol_kremik
