#include "sims/electricity/pol_polovodice/cell.h"

#include <algorithm>
#include <cmath>

#include "sims/electricity/common/diamond_cell.h"

namespace pol_polovodice {

using kit::Point3;
using stage::Point;
namespace diamond = kit::diamond;

namespace {

constexpr double polomerAtom = 6;       // px
constexpr double mrizkaKonstanta = 30;  // px: a quarter of the cell's edge
constexpr double cellEdge = 4 * mrizkaKonstanta;
constexpr stage::Colour bondColour = 0xFF9900, blue = 0x0000FF, violet = 0xFF00FF;

// Where foreign atoms are. The fifth electron stands opposite one of the atom's four bonds, half a
// bond away.
constexpr struct {
    int cell, atom;
    Point3 electron;  // in quarters of the cell's edge
} dopants[] = {{1, 14, {2.5, 1.5, 1.5}},
               {2, 16, {2.5, 3.5, 3.5}},
               {4, 15, {1.5, 2.5, 1.5}},
               {7, 17, {1.5, 0.5, 3.5}}};

Point3 cellOffset(int ordinal) {
    return Point3{ordinal >= 4 ? 1.0 : 0.0, ordinal % 2 ? 1.0 : 0.0, ordinal % 4 < 2 ? 1.0 : 0.0} *
           cellEdge;
}

// Dark blue on the dark ground would look like a gap in the bond: it has a bright rim.
void drawElectron(stage::Drawing& pen, Point p) {
    pen.fill(0x9CC8FF).circle(p, 2.5).endFill();
    pen.line(1, blue).fill(blue).circle(p, 1).endFill().noLine();
}

}  // namespace

CnevlastniBunka::CnevlastniBunka(int ordinal, const Settings& settings)
    : ordinal(ordinal),
      middle(cellOffset(ordinal) - Point3{1, 1, 1} * (cellEdge / 2)),
      settings(settings) {
    vytvorAtomy();
    vytvorVazby();
    vytvorValence();
    obarvi();
    zmenaPohledu();
}

void CnevlastniBunka::vytvorAtomy() {
    const auto dopant = std::find_if(std::begin(dopants), std::end(dopants),
                                     [this](const auto& d) { return d.cell == ordinal; });
    const auto placeOf = [this](Point3 quarters) {
        return cellOffset(ordinal) - quarters * mrizkaKonstanta;
    };
    for (std::size_t i = 0; i < diamond::atoms.size(); ++i) {
        atoms.push_back(placeOf(diamond::atoms[i]));
        const bool isForeign = dopant != std::end(dopants) && dopant->atom == int(i);
        poleAtomu.push_back(
            {.shape = atom, .zacatek = atoms[i], .konec = atoms[i], .dopant = isForeign});
    }
    if (dopant == std::end(dopants)) return;
    const Point3 from = atoms[dopant->atom], to = placeOf(dopant->electron);
    poleAtomu.push_back({.shape = fifthElectron,
                         .zacatek = from + diamond::signs(to - from) * (polomerAtom / 2),
                         .konec = to});
}

void CnevlastniBunka::vytvorVazby() {
    for (const auto [from, to] : diamond::edges) {
        for (const auto& [zacatek, konec] : diamond::edge(atoms[from], atoms[to], polomerAtom))
            poleAtomu.push_back({edge, zacatek, konec});
    }
    const auto addBond = [this](diamond::AtomPair p, Shape shape) {
        const auto [zacatek, konec] = diamond::bond(atoms[p.from], atoms[p.to], polomerAtom);
        const bool isAtDopant = poleAtomu[p.from].dopant || poleAtomu[p.to].dopant;
        poleAtomu.push_back({shape, zacatek, konec, isAtDopant});
    };
    for (const auto p : diamond::cornerBonds) addBond(p, bond);
    // The first bond of a foreign atom lacks an electron if the atom does.
    constexpr int innerAtoms = 4;
    for (int i = 0; i < int(std::size(diamond::faceBonds)); ++i) {
        const auto p = diamond::faceBonds[i];
        const bool isFirst = i < innerAtoms;
        addBond(p, isFirst && poleAtomu[p.from].dopant ? dopantBond : bond);
    }
}

void CnevlastniBunka::vytvorValence() {
    for (const auto& [zacatek, konec] : diamond::stubs(atoms, polomerAtom))
        poleAtomu.push_back({valence, zacatek, konec});
}

void CnevlastniBunka::obarvi() {
    for (Part& part : poleAtomu) {
        part.lit = 0xBBE3FF;
        part.colour = 0x0066FF;
        if (!part.dopant || settings.POLOVODIC == silicon) continue;
        part.lit = settings.POLOVODIC == typeN ? 0xFFC6FF : 0xFFB6B6;
        part.colour = settings.POLOVODIC == typeN ? violet : 0xFF0000;
    }
}

void CnevlastniBunka::zmenaPohledu() {
    const kit::View view{.otoceniX = settings.otoceniX, .otoceniZ = settings.otoceniZ};
    pen.clear();
    diamond::drawByDepth(view, poleAtomu, [this](const Part& part, Point from, Point to) {
        nakresli(pen, part, from, to);
    });
}

void CnevlastniBunka::highlightDopant(stage::Drawing& art) const {
    constexpr double glow = 26, radius = 10;  // px
    const kit::View view{.otoceniX = settings.otoceniX, .otoceniZ = settings.otoceniZ};
    const auto addGlow = [&art](Point p, double r, stage::Colour colour) {
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, colour, 0.75}, {0.4, colour, 0.35}, {1, colour, 0}},
                                 .box = {p.x - r, p.y - r, 2 * r, 2 * r}});
        art.circle(p, r).endFill();
    };
    for (const Part& p : poleAtomu) {
        if (p.dopant && p.shape == atom) addGlow(view.image(p.zacatek), glow, p.colour);
        if (p.shape == fifthElectron && settings.POLOVODIC == typeN)
            addGlow(view.image(p.konec), 0.8 * glow, 0xFF8CFF);
        if (p.shape == dopantBond && settings.POLOVODIC == typeP)  // its hole
            addGlow(view.image(p.zacatek + (p.konec - p.zacatek) * (1.0 / 3)), 0.8 * glow,
                    0xFFB0A0);
    }
    const auto draw = [&](const Part& p) {
        nakresli(art, p, view.image(p.zacatek), view.image(p.konec));
    };
    for (const Part& p : poleAtomu)
        if (p.shape == fifthElectron || (p.dopant && p.shape != atom)) draw(p);
    for (const Part& p : poleAtomu) {
        if (p.dopant && p.shape == atom)
            diamond::ball(art, view.image(p.zacatek), radius, p.lit, p.colour);
    }
    // The fifth electron, or the hole, is seen before its atom, too.
    const Shape mark = settings.POLOVODIC == typeN ? fifthElectron : dopantBond;
    for (const Part& p : poleAtomu)
        if (p.shape == mark && view.turned(p.konec - p.zacatek).z < 0) draw(p);
}

void CnevlastniBunka::nakresli(stage::Drawing& pen, const Part& part, Point from, Point to) const {
    const auto drawLine = [&pen](Point a, Point b, double width, stage::Colour colour) {
        pen.line(width, colour).moveTo(a).lineTo(b).noLine();
    };
    const Point third = (to - from) * (1.0 / 3);
    const Point first = from + third, second = to - third;  // where a bond's electrons are
    switch (part.shape) {
        case atom:
            diamond::ball(pen, from, polomerAtom, part.lit, part.colour);
            return;
        case edge:
            drawLine(from, to, 0.1, 0x99D9EA);
            return;
        case valence:
            drawLine(from, to, 2, bondColour);
            return;
        case fifthElectron:
            if (settings.POLOVODIC != typeN) return;
            drawLine(from, to, 1.5, violet);
            pen.line(2, violet).fill(0xFFE3FF).circle(to, 8).endFill().noLine();
            pen.fill(blue).rect(to.x - 4.5, to.y - 1, 9, 2).endFill();
            return;
        case dopantBond:
            if (settings.POLOVODIC == typeP) {
                constexpr double holeRadius = 3;  // px
                const double length = std::hypot(third.x, third.y);
                const Point rim = length > 0 ? third * (holeRadius / length) : Point{holeRadius, 0};
                drawLine(from, first - rim, 2, bondColour);
                drawLine(first + rim, to, 2, bondColour);
                pen.fill(0xFFC2B8).circle(first, 5.5).endFill();  // it is seen beside red
                pen.line(2, 0xFF0000).circle(first, holeRadius).noLine();
                drawElectron(pen, second);
                return;
            }
            [[fallthrough]];
        case bond:
            drawLine(from, to, 2, bondColour);
            drawElectron(pen, first);
            drawElectron(pen, second);
    }
}

}  // namespace pol_polovodice
