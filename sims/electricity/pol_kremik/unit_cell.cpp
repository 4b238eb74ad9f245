#include "sims/electricity/pol_kremik/unit_cell.h"

#include <algorithm>
#include <cmath>

#include "common/handle.h"
#include "common/run_buttons.h"
#include "sims/electricity/common/diamond_cell.h"
#include "stage/palette.h"

namespace pol_kremik {

using kit::Point3;
using stage::Point;
namespace diamond = kit::diamond;

namespace {

const stage::LineStyle edge{.width = hairline, .colour = edgeColour};
const stage::LineStyle eighthEdge{.width = 1.3, .colour = 0xFFAEC9};
const stage::LineStyle bond{.width = 4, .colour = bondColour};

// Places in quarters of the cell's edge: three corners of the eighth that carry no atom. The fourth
// one is the cell's middle.
constexpr Point3 corner18{0, 0, 2}, corner19{2, 2, 2}, corner20{0, 2, 4}, corner21{2, 0, 4};

Point3 model(Point3 quarters) { return (Point3{2, 2, 2} - quarters) * mrizkaKonstanta; }

double sign(double x) { return x > 0 ? 1 : x < 0 ? -1 : 0; }
Point3 signs(Point3 p) { return {sign(p.x), sign(p.y), sign(p.z)}; }

// Once it has been used, the atom behind it is seen.
void drawHandle(stage::Drawing& art, int frame) {
    kit::handle(art, kit::Ways::everywhere, {.finger = 34, .alpha = frame == 1 ? 0.95 : 0.4});
}

double folded(double angle) {
    return angle > 180 ? angle - 360 : angle < -180 ? angle + 360 : angle;
}

}  // namespace

CpoloKremik1::CpoloKremik1(Turn& turn)
    : turn(turn),
      MCukazovatko(add<stage::Film>("MCukazovatko", 2, drawHandle, false)),
      tlacitkoReload(kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, sizes.gap,
                                       sceneSize.height - sizes.gap - sizes.runButton,
                                       sizes.runButton)) {
    MCatomy.moveTo(middle);
    MCatomy.finger = stage::Finger::through;
    MCukazovatko.moveTo(middle);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { mouseDOWNukazovatko(); };
    MCukazovatko.onMove = [this](auto&) { mouseMOVEukazovatko(); };
    MCukazovatko.onRelease = [this](auto&) { mouseUPukazovatko(); };
    tlacitkoReload.visible = false;
    tlacitkoReload.onTap = [this](auto&) { akceKresleni.start(); };

    vytvorAtomy();
    vytvorVazby();
    vytvorValence();
    zmenaPohledu();
}

void CpoloKremik1::vytvorAtomy() {
    for (std::size_t i = 0; i < diamond::atoms.size(); ++i) {
        const bool inEighth = i == 4 || i == 8 || i == 9 || i == 13 || i == 17;
        atoms.push_back({model(diamond::atoms[i]), inEighth});
    }
}

// An edge is drawn in pieces, each of which has a depth of its own. It begins at the rim of an
// atom, and ends at one or where no atom is.
void CpoloKremik1::addEdge(Point3 from, Point3 to, int pieceCount, bool endsAtAtom,
                           const stage::LineStyle& style) {
    const Point3 way = to - from, rim = signs(way) * polomerAtom;
    for (int s = 0; s < pieceCount; ++s) {
        Point3 zacatek = from + way * (double(s) / pieceCount);
        Point3 konec = from + way * (double(s + 1) / pieceCount);
        if (s == 0) zacatek = zacatek + rim;
        if (s == pieceCount - 1 && endsAtAtom) konec = konec - rim;
        segments.push_back({zacatek, konec, style});
    }
}

void CpoloKremik1::vytvorVazby() {
    const auto atom = [this](int i) { return atoms[i].pozice; };

    // The cell's edges: halves that lead on from the eighth, and whole ones.
    addEdge(atom(0), model(corner18), 2, false, edge);
    addEdge(atom(5), model(corner20), 2, false, edge);
    addEdge(atom(7), model(corner21), 2, false, edge);
    for (const auto [from, to] :
         {diamond::Pair{0, 1}, {1, 2}, {2, 3}, {3, 0}, {5, 6}, {6, 7}, {1, 5}, {2, 6}, {3, 7}})
        addEdge(atom(from), atom(to), 4, true, edge);

    const auto addBond = [&](diamond::Pair p) {
        const Point3 rim = signs(atom(p.to) - atom(p.from)) * (polomerAtom / 2);
        segments.push_back({atom(p.from) + rim, atom(p.to) - rim, bond});
    };
    for (const auto p : diamond::cornerBonds) addBond(p);
    for (const auto p : {diamond::Pair{12, 14},
                         {12, 15},
                         {10, 15},
                         {10, 16},
                         {13, 16},
                         {13, 17},
                         {8, 14},
                         {8, 17},
                         {9, 15},
                         {9, 17},
                         {11, 14},
                         {11, 16}})
        addBond(p);

    const struct {
        int atom;
        Point3 corners[3];
    } eighth[] = {{4, {corner18, corner20, corner21}},
                  {8, {corner18, corner19, corner21}},
                  {9, {corner18, corner19, corner20}},
                  {13, {corner19, corner20, corner21}}};
    for (const auto& start : eighth)
        for (const Point3 corner : start.corners)
            addEdge(atom(start.atom), model(corner), 2, false, eighthEdge);
}

void CpoloKremik1::vytvorValence() {
    for (const auto& [atom, directions] : diamond::leaving) {
        const Point3 from = atoms[atom].pozice;
        for (const int direction : directions) {
            const Point3 outward = diamond::direction(direction) * polomerAtom;
            segments.push_back({from + outward, from + outward * 2, bond});
        }
    }
}

// Everything is drawn anew, what lies deepest first.
void CpoloKremik1::zmenaPohledu() {
    const kit::View view{.otoceniX = turn.otoceniX, .otoceniZ = turn.otoceniZ};
    struct Piece {
        double viditelnost;   // px: the depth
        Point3 odkud, pokud;  // px: its ends
        const Atom* atom;
        const Segment* segment;
    };
    std::vector<Piece> pieces;
    for (const Atom& atom : atoms) {
        const Point3 p = view.turned(atom.pozice);
        pieces.push_back({p.z, p, p, &atom, nullptr});
    }
    for (const Segment& segment : segments) {
        const Point3 odkud = view.turned(segment.zacatek), pokud = view.turned(segment.konec);
        pieces.push_back({(odkud.z + pokud.z) / 2, odkud, pokud, nullptr, &segment});
    }
    std::stable_sort(pieces.begin(), pieces.end(),
                     [](const Piece& a, const Piece& b) { return a.viditelnost > b.viditelnost; });

    stage::Drawing& pen = MCatomy.pen;
    pen.clear();
    for (const Piece& piece : pieces) {
        const Point p{piece.odkud.x, piece.odkud.y};
        if (piece.segment) {
            pen.line(piece.segment->style)
                .moveTo(p.x, p.y)
                .lineTo(piece.pokud.x, piece.pokud.y)
                .noLine();
        } else if (piece.atom->isRed) {
            diamond::ball(pen, p, polomerAtom, 0xFFFFFF, 0xFF0000);
        } else {
            diamond::ball(pen, p, polomerAtom);
        }
    }
}

void CpoloKremik1::mouseDOWNukazovatko() {
    constexpr double reach = 180;  // px to each side: half a turn
    tahnout = true;
    startToceni = {turn.otoceniZ, turn.otoceniX};
    MCukazovatko.startDrag(stage::Rect{middle.x - reach, middle.y - reach, 2 * reach, 2 * reach});
    MCukazovatko.goTo(2);
}

void CpoloKremik1::mouseMOVEukazovatko() {
    if (!tahnout) return;
    const Point way = MCukazovatko.place() - middle;
    turn.otoceniZ = folded(startToceni.x - way.x);
    turn.otoceniX = folded(startToceni.y + way.y);
    zmenaPohledu();
}

void CpoloKremik1::mouseUPukazovatko() {
    if (!tahnout) return;
    tahnout = false;
    MCukazovatko.stopDrag();
    MCukazovatko.moveTo(middle);
    tlacitkoReload.visible = true;
}

// The way back to the first view.
void CpoloKremik1::kresleni() {
    if (std::abs(turn.otoceniX - otoceniX0) > 1) {
        turn.otoceniX = otoceniX0 + (turn.otoceniX - otoceniX0) * 0.9;
        turn.otoceniZ = otoceniZ0 + (turn.otoceniZ - otoceniZ0) * 0.9;
    } else {
        akceKresleni.stop();
        tlacitkoReload.visible = false;
        turn = {};
    }
    zmenaPohledu();
}

}  // namespace pol_kremik
