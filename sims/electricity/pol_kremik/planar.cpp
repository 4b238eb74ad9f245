#include "sims/electricity/pol_kremik/planar.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "common/art.h"
#include "sims/electricity/common/diamond_cell.h"
#include "sims/electricity/common/silicon_lattice.h"
#include "stage/palette.h"

namespace pol_kremik {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double delka = 2 * mrizkaKonstanta;  // px from atom to atom
constexpr int middleAtom = 17;
constexpr double bondOffset = 4;  // px from a bond's middle line to each of its two
constexpr stage::Colour highlight = 0xFF00FF;

void drawLine(Drawing& pen, Point from, Point to) { pen.moveTo(from).lineTo(to); }

void drawElectron(Drawing& art, Point p, bool isHighlighted) {
    kit::ball(art, p.x, p.y, 5.5, isHighlighted ? highlight : stage::palette::accent);
    kit::sign(art, p, 2.7, false, {.width = 1.2, .colour = 0xFFFFFF});
}

}  // namespace

CpoloKremik3::CpoloKremik3() {
    finger = stage::Finger::through;
    MCatomy.moveTo(middle);
    electrons.visible = false;
    surroundings.alpha = 0;
    drawSurroundings();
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
        } else {
            otoceniX *= 0.96;
            otoceniZ *= 0.96;
        }
        vypocitejodstupy();
    } else {
        surroundings.alpha = std::min(surroundings.alpha + 0.04, 1.0);
    }
    otoc();
}

void CpoloKremik3::otoc() {
    for (int k = 0; k < rows * columns; ++k) {
        cas += kit::trembleStep;
        const Point swing = kit::trembling(cas, k) * kit::trembleAmplitude;
        atoms[k] = axes.x * (delka * (k / rows - 3) + swing.x) +
                   axes.y * (delka * (k % rows - 2) + swing.y) + axes.z * swing.y;
    }
    MCatomy.pen.clear();
    electrons.pen.clear();
    for (int k = 0; k < rows * columns; ++k) HOTOVO ? drawFlat(k) : drawAslant(k);
}

std::array<CpoloKremik3::Way, 2> CpoloKremik3::ways(int k) const {
    return {{{k % rows, rows, 1, axes.y, axes.x}, {k / rows, columns, rows, axes.x, axes.y * -1}}};
}

// A bond is a single line. An atom draws those to the atoms before it, and those that leave the
// lattice.
void CpoloKremik3::drawAslant(int k) {
    const Point p = atoms[k];
    Drawing& pen = MCatomy.pen;
    pen.line(2, bondColour);
    for (const Way& way : ways(k)) {
        const Point rim = way.along * polomerAtom;
        if (way.place > 0)
            drawLine(pen, p - rim, atoms[k - way.toNext] + rim);
        else
            drawLine(pen, p + rim, p - way.along * delka + rim);
    }
    pen.noLine();
    kit::diamond::ball(pen, p, polomerAtom);
    pen.line(2, bondColour);
    for (const Way& way : ways(k)) {
        const Point rim = way.along * polomerAtom;
        if (way.place == way.count - 1) drawLine(pen, p + rim, p + way.along * delka - rim);
    }
    pen.noLine();
}

// A bond is a pair of lines, and each of them carries an electron near the atom that gave it. Those
// of the atom in the middle stand out.
void CpoloKremik3::drawFlat(int k) {
    const Point p = atoms[k];
    const double rim = std::sqrt(polomerAtom * polomerAtom - bondOffset * bondOffset);
    // The end of a line that leaves the lattice.
    const double outerEnd = delka - 2 * polomerAtom + rim;
    Drawing& pen = MCatomy.pen;

    // `electron`: where on the line it is, from 0 to 1.
    const auto drawBondLine = [&](Point from, Point to, std::optional<double> electron,
                                  bool isHighlighted = false) {
        pen.line(isHighlighted ? 1.5 : 1, isHighlighted ? highlight : bondColour);
        drawLine(pen, from, to);
        pen.noLine();
        if (electron) drawElectron(electrons.pen, from + (to - from) * *electron, isHighlighted);
    };
    // To the atom before it, or out of the lattice: two lines, moved to the sides.
    for (const Way& way : ways(k)) {
        const Point a = p + way.across * bondOffset, b = p - way.across * bondOffset;
        const Point out = way.along * rim;
        if (way.place > 0) {
            const Point toNeighbour = atoms[k - way.toNext] - p + out;
            drawBondLine(a - out, a + toNeighbour, 1.0 / 3, k == middleAtom);
            drawBondLine(b - out, b + toNeighbour, 2.0 / 3, k == middleAtom + way.toNext);
        } else {
            drawBondLine(a + out, a + out - way.along * delka, 0.5);
            drawBondLine(b + out, b + out - way.along * delka, {});
        }
    }
    if (k == middleAtom)
        kit::diamond::ball(pen, p, polomerAtom, 0xFFFFFF, 0xFF0000);
    else
        kit::diamond::ball(pen, p, polomerAtom);
    for (const Way& way : ways(k)) {
        if (way.place < way.count - 1) continue;
        const Point a = p + way.across * bondOffset, b = p - way.across * bondOffset;
        drawBondLine(a + way.along * rim, a + way.along * outerEnd, {});
        drawBondLine(b + way.along * rim, b + way.along * outerEnd, 1.1 / 3);
    }
}

// Larger screens show more of the crystal around it, pale: it comes once the lattice lies flat.
void CpoloKremik3::drawSurroundings() {
    Drawing& art = surroundings.art;
    constexpr int farColumn = 5, farRow = 8;  // from the middle; beyond any screen's edge
    const auto isDrawn = [](int column, int row) {
        return std::abs(column) <= columns / 2 && std::abs(row) <= rows / 2;
    };
    for (int column = -farColumn; column <= farColumn; ++column) {
        for (int row = -farRow; row <= farRow; ++row) {
            if (isDrawn(column, row)) continue;
            const Point p = middle + Point{delka * column, delka * row};
            art.line(1, bondColour, 0.35);
            for (const double g : {-bondOffset, bondOffset}) {
                if (!isDrawn(column + 1, row)) drawLine(art, p + Point{0, g}, p + Point{delka, g});
                if (!isDrawn(column, row + 1)) drawLine(art, p + Point{g, 0}, p + Point{g, delka});
            }
            art.noLine().fill(0x12406F).circle(p, polomerAtom).endFill();
        }
    }
}

}  // namespace pol_kremik
