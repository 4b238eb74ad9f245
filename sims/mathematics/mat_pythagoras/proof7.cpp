// The Pythagoras tree: on each square on a leg stands a smaller copy of the triangle, with its own
// squares.
#include <algorithm>

#include "common/art.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mat_pythagoras {
namespace {

using stage::Item;
using stage::Point;

constexpr Point root{475, 449};  // A of the first triangle
constexpr int mostGenerations = 10;

// A triangle of the tree, with the squares on its legs.
class CtrojuhelnikPytagorasExterni : public Item {
public:
    struct Placement {
        double xx, yy;   // px: its vertex A
        double uhel;     // rad: where its hypotenuse points
        double meritko;  // its size, as a part of the first triangle's
    };
    CtrojuhelnikPytagorasExterni(const globalniPythagoras& shape, const Placement& p,
                                 stage::Colour colour)
        : shape(shape), placement(p), barva(colour) {
        rotation = stage::degrees(p.uhel);
        nakresli();
    }
    void nakresli();

    Placement onB{}, onA{};  // of the triangles on its two squares

private:
    const globalniPythagoras& shape;
    const Placement placement;
    const stage::Colour barva;  // of its squares
};

void CtrojuhelnikPytagorasExterni::nakresli() {
    const auto& [xx, yy, uhel, meritko] = placement;
    const Apex& apex = shape.apex;
    const Point A{0, 0}, B{meritko * shape.c, 0}, C = apex.C * meritko;
    const Point outwardA = apex.outwardA * meritko, outwardB = apex.outwardB * meritko;

    // The next two triangles, each on the far side of a square.
    const Point cornerB = Point{xx, yy} + stage::turned(A + outwardB, uhel);
    const Point cornerA = Point{xx, yy} + stage::turned(C + outwardA, uhel);
    onB = {cornerB.x, cornerB.y, uhel - apex.alfa, meritko * apex.b / shape.c};
    onA = {cornerA.x, cornerA.y, uhel + apex.beta, meritko * apex.a / shape.c};

    moveTo(xx, yy);
    pen.clear();
    drawPolygon(pen, {A, B, C}, zelena);
    drawPolygon(pen, {A, C, C + outwardB, A + outwardB}, barva);
    drawPolygon(pen, {B, C, C + outwardA, B + outwardA}, barva);
}

class Cpytagoras7 : public Item {
public:
    explicit Cpytagoras7(globalniPythagoras&);

private:
    using Triangle = CtrojuhelnikPytagorasExterni;
    void fitIn();
    void tlacitkoKlikG();  // grows
    void tlacitkoKlikR();  // back to the one triangle
    void showCount();
    void writeLabels();
    void mouseMOVEukazovatkoT();  // the apex follows its handle

    globalniPythagoras& shape;
    // Index of the newest generation's first triangle; the square comes before all.
    int POCETpred = 1;
    int generation = 0;
    Item& MCctverec = add("MCctverec");  // the tree
    Item& labels = add("labels");
    Item& card = add("card");
    stage::Text &pocetText1, &pocetText2;  // below 100, and from there on
    stage::Button& tlacitkoG =
        kit::addRunButton(*this, "tlacitkoG", kit::Run::go, runPlace.x, runPlace.y, runButtonSize);
    stage::Button& tlacitkoR = kit::addRunButton(*this, "tlacitkoR", kit::Run::reset,
                                                 runPlace.x + 84, runPlace.y, runButtonSize);
    Item& MCukazovatkoT = addHandle(*this, "MCukazovatkoT", kit::Ways::upright);
    Triangle& dalsi;  // the first one
};

stage::Text& addCounter(Item& parent, const char* name) {
    auto& text = parent.add<stage::Text>(name, "1", stage::TextFormat{.size = 30, .bold = true});
    text.moveTo(79, 30);
    return text;
}

Cpytagoras7::Cpytagoras7(globalniPythagoras& shape)
    : shape(shape),
      pocetText1(addCounter(*this, "pocetText1")),
      pocetText2(addCounter(*this, "pocetText2")),
      dalsi([&]() -> Triangle& {
          const double c = shape.c;
          drawPolygon(MCctverec.add("squareC").art, square(c), fialova);
          return MCctverec.add<Triangle>("", shape, Triangle::Placement{0, 0, 0, 1}, cervena);
      }()) {
    MCctverec.moveTo(root);
    kit::card(card.art, {19, 20, 142, 56});  // up there hardly a branch comes
    drawPolygon(card.art, {{33, 62}, {67, 62}, {45, 36}}, zelena, zelenaT);
    labels.moveTo(root);
    writeLabels();
    pocetText2.visible = tlacitkoR.visible = false;
    tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    MCukazovatkoT.moveTo(root + shape.apex.C);
    MCukazovatkoT.rotation = shape.apex.fi;
    kit::dragWithin(MCukazovatkoT, {root.x - 50, root.y - 5, shape.c + 100, -shape.c / 2},
                    [this] { mouseMOVEukazovatkoT(); });
}

// A crown that outgrows the scene shrinks with its trunk and comes to its middle, the trunk never
// behind the buttons.
void Cpytagoras7::fitIn() {
    MCctverec.setScale(1);
    MCctverec.moveTo(root);
    const stage::Rect tree = MCctverec.bounds();
    const double halfTrunk = shape.c / 2;  // px: of the trunk's width
    const Point foot = root + Point{halfTrunk, shape.c};
    const double left = foot.x - tree.x, right = tree.right() - foot.x;
    constexpr double margin = 8;                      // px
    constexpr double trunkFrom = 200, trunkTo = 850;  // px: between the buttons
    constexpr double rightEnd = sceneSize.width - margin;
    const double scale = std::min(
        {1.0, (foot.y - margin) / (foot.y - tree.y), (rightEnd - margin) / (left + right),
         (rightEnd - trunkFrom) / (halfTrunk + right), (trunkTo - margin) / (left + halfTrunk)});
    const double rightmost = std::min(rightEnd - scale * right, trunkTo - scale * halfTrunk);
    const double leftmost = std::max(margin + scale * left, trunkFrom + scale * halfTrunk);
    const double centred =
        (sceneSize.width + scale * (left - right)) / 2;  // the crown, not the trunk
    const double x = scale < 1 ? centred : foot.x;
    const Point place{std::max(leftmost, std::min(x, rightmost)), foot.y};
    for (Item* item : {&MCctverec, &labels}) {
        item->setScale(scale);
        item->moveTo(place + (root - foot) * scale);
    }
}

// Each triangle of the newest generation gets two more.
void Cpytagoras7::tlacitkoKlikG() {
    MCukazovatkoT.visible = false;
    const int count = MCctverec.count();
    ++generation;
    // The colours go round in steps of 25 degrees, past the triangles' green.
    const int RADA = generation < 5 ? generation : generation + 2;
    const stage::Colour colour = kit::HSB2RGB(25 * RADA % 320, 100, 100);
    for (int i = POCETpred; i < count; ++i) {
        const auto& parent = static_cast<const Triangle&>(MCctverec.child(i));
        for (const auto& placement : {parent.onB, parent.onA})
            MCctverec.add<Triangle>("", shape, placement, colour);
    }
    fitIn();
    POCETpred = count;
    tlacitkoG.setEnabled(generation < mostGenerations);
    tlacitkoR.visible = true;
    showCount();
}

void Cpytagoras7::tlacitkoKlikR() {
    while (MCctverec.count() > 2) MCctverec.remove(MCctverec.child(MCctverec.count() - 1));
    fitIn();
    MCukazovatkoT.visible = true;
    POCETpred = 1;
    generation = 0;
    tlacitkoG.setEnabled(true);
    tlacitkoR.visible = false;
    showCount();
}

void Cpytagoras7::showCount() {
    const int triangles = MCctverec.count() - 1;
    pocetText1.visible = triangles < 100;
    pocetText2.visible = !pocetText1.visible;
    (pocetText1.visible ? pocetText1 : pocetText2).setText(std::to_string(triangles));
}

void Cpytagoras7::writeLabels() {
    labels.pen.clear();
    constexpr double size = 19, fromSides = 11;  // px: the triangle is small
    labelSides(labels.pen, {0, 0}, {shape.c, 0}, shape.apex.C, size, fromSides);
}

// --- The apex

// The apex goes in steps of 5 degrees, never flat; a handle that is let go stands at it.
void Cpytagoras7::mouseMOVEukazovatkoT() {
    if (!MCukazovatkoT.isDragged()) {
        MCukazovatkoT.moveTo(root + shape.apex.C);
        return;
    }
    const Apex wanted(shape.c, MCukazovatkoT.place() - root);
    const double fi = std::clamp(5 * stage::rounded(wanted.fi / 5), 5.0, 175.0);
    const double r = shape.c / 2;
    shape.apex = Apex(shape.c, Point{r, 0} - stage::polar(r, stage::radians(fi)));
    MCukazovatkoT.rotation = shape.apex.fi;
    dalsi.nakresli();
    writeLabels();
}

}  // namespace

stage::Owned proof7(globalniPythagoras& shape) { return std::make_unique<Cpytagoras7>(shape); }

}  // namespace mat_pythagoras
