#include "sims/electricity/pol_kremik/unit_cell.h"

#include <cmath>

#include "common/handle.h"
#include "common/run_buttons.h"

namespace pol_kremik {

using kit::Point3;
using stage::Point;
namespace diamond = kit::diamond;

namespace {

const stage::LineStyle edge{.width = hairline, .colour = edgeColour};
const stage::LineStyle eighthEdge{.width = 1.3, .colour = 0xFFAEC9};
const stage::LineStyle bond{.width = 4, .colour = bondColour};

// The corners of the eighth that carry no atom, in quarters of the cell's edge. The second one is
// the cell's middle.
constexpr Point3 corner18{0, 0, 2}, corner19{2, 2, 2}, corner20{0, 2, 4}, corner21{2, 0, 4};

Point3 model(Point3 quarters) { return (Point3{2, 2, 2} - quarters) * mrizkaKonstanta; }

// A finger takes the cell anywhere. Once used, the handle is pale, so that the atom behind it is
// seen.
void drawHandle(stage::Drawing& art, int frame) {
    kit::handle(art, kit::Ways::everywhere, {.finger = 380, .alpha = frame == 1 ? 0.95 : 0.4});
}

double folded(double angle) {  // degrees: into -180 to 180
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
    tlacitkoReload.onTap = [this](auto&) { akceKresleni.start(); };
    tlacitkoReload.visible = false;

    vytvorAtomy();
    vytvorVazby();
    vytvorValence();
    zmenaPohledu();
}

void CpoloKremik1::vytvorAtomy() {
    for (std::size_t i = 0; i < diamond::atoms.size(); ++i) {
        const bool inEighth = i == 4 || i == 8 || i == 9 || i == 13 || i == 17;
        pozice.push_back(model(diamond::atoms[i]));
        parts.push_back({.zacatek = pozice[i], .konec = pozice[i], .isRed = inEighth});
    }
}

void CpoloKremik1::addLines(const std::vector<diamond::Line>& lines,
                            const stage::LineStyle& style) {
    for (const auto& [zacatek, konec] : lines) parts.push_back({zacatek, konec, &style});
}

void CpoloKremik1::vytvorVazby() {
    const auto addHalfEdge = [this](int atom, Point3 corner, const stage::LineStyle& style) {
        addLines(diamond::edge(pozice[atom], model(corner), polomerAtom, 2, false), style);
    };
    // The cell's edges. The first three, from the eighth's corner, lie half on its own edges: of
    // these only the other half is added here.
    addHalfEdge(0, corner18, edge);
    addHalfEdge(5, corner20, edge);
    addHalfEdge(7, corner21, edge);
    for (std::size_t i = 3; i < std::size(diamond::edges); ++i) {
        const auto [from, to] = diamond::edges[i];
        addLines(diamond::edge(pozice[from], pozice[to], polomerAtom), edge);
    }
    const auto addBonds = [this](const auto& pairs) {
        for (const auto [from, to] : pairs)
            addLines({diamond::bond(pozice[from], pozice[to], polomerAtom)}, bond);
    };
    addBonds(diamond::cornerBonds);
    addBonds(diamond::faceBonds);

    const struct {
        int atom;
        Point3 corners[3];
    } eighth[] = {{4, {corner18, corner20, corner21}},
                  {8, {corner18, corner19, corner21}},
                  {9, {corner18, corner19, corner20}},
                  {13, {corner19, corner20, corner21}}};
    for (const auto& start : eighth)
        for (const Point3 corner : start.corners) addHalfEdge(start.atom, corner, eighthEdge);
}

void CpoloKremik1::vytvorValence() { addLines(diamond::stubs(pozice, polomerAtom), bond); }

void CpoloKremik1::zmenaPohledu() {
    const kit::View view{.otoceniX = turn.otoceniX, .otoceniZ = turn.otoceniZ};
    stage::Drawing& pen = MCatomy.pen;
    pen.clear();
    diamond::drawByDepth(view, parts, [&pen](const Part& part, Point from, Point to) {
        if (part.style)
            pen.line(*part.style).moveTo(from).lineTo(to).noLine();
        else if (part.isRed)
            diamond::ball(pen, from, polomerAtom, 0xFFFFFF, 0xFF0000);
        else
            diamond::ball(pen, from, polomerAtom);
    });
}

void CpoloKremik1::mouseDOWNukazovatko() {
    constexpr double reach = 180;  // px to each side: half a turn
    akceKresleni.stop();           // it may be on its way back
    startToceni = turn;
    MCukazovatko.startDrag(stage::Rect{middle.x - reach, middle.y - reach, 2 * reach, 2 * reach});
    MCukazovatko.goTo(2);
}

void CpoloKremik1::mouseMOVEukazovatko() {
    if (!MCukazovatko.isDragged()) return;
    const Point way = MCukazovatko.place() - middle;
    turn.otoceniZ = folded(startToceni.otoceniZ - way.x);
    turn.otoceniX = folded(startToceni.otoceniX + way.y);
    zmenaPohledu();
}

void CpoloKremik1::mouseUPukazovatko() {
    if (!MCukazovatko.isDragged()) return;
    MCukazovatko.stopDrag();
    MCukazovatko.moveTo(middle);
    tlacitkoReload.visible = turn != Turn{};
}

// The way back to the first view.
void CpoloKremik1::kresleni() {
    if (std::abs(turn.otoceniX - otoceniX0) > 1) {
        turn.otoceniX = otoceniX0 + (turn.otoceniX - otoceniX0) * 0.9;
        turn.otoceniZ = otoceniZ0 + (turn.otoceniZ - otoceniZ0) * 0.9;
    } else {
        akceKresleni.stop();
        turn = {};
        tlacitkoReload.visible = false;
    }
    zmenaPohledu();
}

}  // namespace pol_kremik
