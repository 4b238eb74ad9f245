// The Pythagoras tree: on each square on a leg stands a smaller copy of the triangle, with its own
// squares.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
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
        double meritko;  // its size, of the first one's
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
    const double a = meritko * shape.a, b = meritko * shape.b, c = meritko * shape.c;
    const double alfa = shape.alfa, beta = shape.beta;
    const Point A{0, 0}, B{c, 0}, C = stage::polar(b, -alfa);
    // Out of the triangle, along the sides of its squares.
    const Point outwardB = stage::polar(-b, beta), outwardA = stage::polar(a, -alfa);

    // Each stands on the far side of a square.
    const Point cornerB = Point{xx, yy} + stage::turned(A + outwardB, uhel);
    const Point cornerA = Point{xx, yy} + stage::turned(C + outwardA, uhel);
    onB = {cornerB.x, cornerB.y, uhel - alfa, b / shape.c};
    onA = {cornerA.x, cornerA.y, uhel + beta, a / shape.c};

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
    void tlacitkoKlikG();
    void tlacitkoKlikR();
    void showCount();
    void writeLabels();
    double handleDirection() const;
    void mouseMOVEukazovatkoT();
    void mouseUPukazovatkoT();

    globalniPythagoras& shape;
    // Index of the newest generation's first triangle; the square comes before all.
    int POCETpred = 1;
    int RADA = 0;  // the newest generation's place among the colours
    int generation = 0;
    double uhel = 0;       // rad: where the apex stands on the circle over the hypotenuse
    bool tahnout = false;  // a handle is dragged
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

    MCukazovatkoT.moveTo(root + stage::polar(shape.b, -shape.alfa));
    uhel = handleDirection();
    MCukazovatkoT.rotation = stage::degrees(uhel);
    MCukazovatkoT.onPress = [this](auto&) {
        tahnout = true;
        MCukazovatkoT.startDrag(
            stage::Rect{root.x - 50, root.y - 5, this->shape.c + 100, -this->shape.c / 2});
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (tahnout) mouseMOVEukazovatkoT();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        if (tahnout) mouseUPukazovatkoT();
    };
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
    ++RADA;
    if (RADA == 5) RADA = 7;
    const stage::Colour colour = kit::HSB2RGB(25 * RADA % 320, 100, 100);
    for (int i = POCETpred; i < count; ++i) {
        const auto& parent = static_cast<const Triangle&>(MCctverec.child(i));
        for (const auto& placement : {parent.onB, parent.onA})
            MCctverec.add<Triangle>("", shape, placement, colour);
    }
    fitIn();
    POCETpred = count;
    tlacitkoG.setEnabled(++generation < mostGenerations);
    tlacitkoR.visible = true;
    showCount();
}

void Cpytagoras7::tlacitkoKlikR() {
    while (MCctverec.count() > 2) MCctverec.remove(MCctverec.child(MCctverec.count() - 1));
    fitIn();
    MCukazovatkoT.visible = true;
    POCETpred = 1;
    RADA = 0;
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
    const Point C = stage::polar(shape.b, -shape.alfa);
    labelSides(labels.pen, {0, 0}, {shape.c, 0}, C, 19, 11);  // so small, they stand close
}

// --- The apex

double Cpytagoras7::handleDirection() const {
    const Point p = MCukazovatkoT.place() - root - Point{shape.c / 2, 0};
    return stage::pi + std::atan2(p.y, p.x);
}

// In steps of 5 degrees, never flat.
void Cpytagoras7::mouseMOVEukazovatkoT() {
    const double degrees = 5 * stage::rounded(stage::degrees(handleDirection()) / 5);
    uhel = stage::radians(std::clamp(degrees, 5.0, 175.0));
    MCukazovatkoT.rotation = stage::degrees(uhel);
    const double c = shape.c;
    shape.b = std::hypot(c / 2 - c / 2 * std::cos(uhel), c / 2 * std::sin(uhel));
    shape.a = std::sqrt(c * c - shape.b * shape.b);
    shape.alfa = std::asin(shape.a / c);
    shape.beta = std::asin(shape.b / c);
    dalsi.nakresli();
    writeLabels();
}

void Cpytagoras7::mouseUPukazovatkoT() {
    tahnout = false;
    MCukazovatkoT.stopDrag();
    const double r = shape.c / 2;
    MCukazovatkoT.moveTo(root + Point{r - r * std::cos(uhel), -r * std::sin(uhel)});
}

}  // namespace

stage::Owned proof7(globalniPythagoras& shape) { return std::make_unique<Cpytagoras7>(shape); }

}  // namespace mat_pythagoras
