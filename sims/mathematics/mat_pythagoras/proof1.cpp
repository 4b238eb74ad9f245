// First proof. A square of the side a + b is four triangles and the square on c; it is also the
// same four triangles and the squares on a and b.
#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

#include "common/art.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/palette.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

// px: where the left handle and the right one stand at first; not the triangles' legs.
constexpr int a = 232, b = 174;
constexpr double s = a + b;  // px: the squares' side
constexpr stage::Colour darkGreen = 0x177A34, purple = 0xA349A4;
constexpr double fullArea = 25'000;  // px^2: an area whose name is drawn at scale 1
constexpr double letterGap = 20;     // px from an edge to its letters

class Cpytagoras1 : public Item {
public:
    Cpytagoras1();

private:
    struct Square {  // with what stands on it and around it
        Square(Item& proof, const char* name, Point place);
        Item &item, &MCkresleni;  // itself, the picture on it
        // The letters along its edges.
        Item &MCaLeft, &MCbLeft, &MCaRight, &MCbRight, &MCaTop, &MCbTop, &MCaDown, &MCbDown;
        std::array<Item*, 4> triangles, hypotenuses;  // MC1 to MC4, MCc1 to MCc4
        Item& MCukazovatkoTop;                        // its handle
    };
    void buildSmallPicture();
    void connectHandle(Item& handle, std::function<void()> moved);
    void nastaveni();          // as at first
    void posunVlevoNahore();   // the left handle has moved
    void posunVpravoNahore();  // the right one
    void pythagoras_1();       // all that follows from it
    void drawSquares();
    void placeNames();
    void placeSides();
    void placeHypotenuses();
    void showSmallPicture();

    double u = b;     // px: the leg a of the triangles; their leg b is s - u
    double uhel = 0;  // degrees: how the square on c is turned
    // The right one's handle ends before the app's strip.
    Square left{*this, "MCvlevo", {34, 38}}, right{*this, "MCvpravo", {480, 38}};
    Item& MCa2 = addLabel(*this, "MCa2", "a^2", 26, bila);
    Item& MCb2 = addLabel(*this, "MCb2", "b^2", 26, bila);
    Item &MCc2 = add("MCc2"), &c2Letters = addLabel(MCc2, "letters", "c^2", 26, bila);
    Item& signs = add("signs");
    // The squares of the small picture.
    Item &MCa2Maly = add("MCa2Maly"), &MCb2Maly = add("MCb2Maly"), &MCc2Maly = add("MCc2Maly");
    std::array<Item*, 4> smallL, smallR;  // and its triangles, left and right of the "="
};

Cpytagoras1::Square::Square(Item& proof, const char* name, Point place)
    : item(proof.add(name)),
      MCkresleni(item.add("MCkresleni")),
      MCaLeft(addLabel(item, "MCaLeft", "a")),
      MCbLeft(addLabel(item, "MCbLeft", "b")),
      MCaRight(addLabel(item, "MCaRight", "a")),
      MCbRight(addLabel(item, "MCbRight", "b")),
      MCaTop(addLabel(item, "MCaTop", "a")),
      MCbTop(addLabel(item, "MCbTop", "b")),
      MCaDown(addLabel(item, "MCaDown", "a")),
      MCbDown(addLabel(item, "MCbDown", "b")),
      MCukazovatkoTop(addHandle(item, "MCukazovatkoTop", kit::Ways::aside)) {
    item.moveTo(place);
    for (std::size_t i = 0; i < triangles.size(); ++i) {
        const std::string number = std::to_string(i + 1);
        triangles[i] = &addLabel(item, "MC" + number, number, 26, darkGreen);
        // Its letter stands beside the line, in the triangle.
        hypotenuses[i] = &item.add("MCc" + number);
        hypotenuses[i]->art.add(formula("c", 24, cerna), stage::at(0, i % 2 == 0 ? -14 : 14));
    }
    item.raise(MCukazovatkoTop);
    for (Item* label : {&MCaLeft, &MCbLeft}) label->x = -letterGap;
    for (Item* label : {&MCaRight, &MCbRight}) label->x = s + letterGap;
    for (Item* label : {&MCaTop, &MCbTop}) label->y = -letterGap;
    for (Item* label : {&MCaDown, &MCbDown}) label->y = s + letterGap;
}

Cpytagoras1::Cpytagoras1() {
    buildSmallPicture();
    left.item.onPress = [this](auto&) {
        left.MCukazovatkoTop.alpha = 1;
        right.MCukazovatkoTop.alpha = 0.1;
    };
    right.item.onPress = [this](auto&) {
        left.MCukazovatkoTop.alpha = 0.1;
        right.MCukazovatkoTop.alpha = 1;
    };
    connectHandle(left.MCukazovatkoTop, [this] { posunVlevoNahore(); });
    connectHandle(right.MCukazovatkoTop, [this] { posunVpravoNahore(); });
    nastaveni();
}

// The handle moves along the square's upper edge. Let go, it almost vanishes.
void Cpytagoras1::connectHandle(Item& handle, std::function<void()> moved) {
    kit::dragWithin(handle, {0, 0, s, 0}, [&handle, moved] {
        moved();
        if (!handle.isDragged()) handle.alpha = 0.1;
    });
}

void Cpytagoras1::nastaveni() {
    left.MCukazovatkoTop.moveTo(a, 0);
    right.MCukazovatkoTop.moveTo(b, 0);
    MCc2.moveTo(left.item.place() + Point{s / 2, s / 2});
    pythagoras_1();
}

void Cpytagoras1::posunVlevoNahore() {
    u = s - left.MCukazovatkoTop.x;
    right.MCukazovatkoTop.x = u;
    pythagoras_1();
}

void Cpytagoras1::posunVpravoNahore() {
    u = right.MCukazovatkoTop.x;
    left.MCukazovatkoTop.x = s - u;
    pythagoras_1();
}

void Cpytagoras1::pythagoras_1() {
    uhel = stage::degrees(std::atan2(s - u, u));
    drawSquares();
    placeNames();
    placeSides();
    placeHypotenuses();
    showSmallPicture();
}

void Cpytagoras1::drawSquares() {
    Drawing& leftPen = left.MCkresleni.pen;
    leftPen.clear();
    leftPen.line(1, darkGreen, 0);
    leftPen.fill(zelena).rect(0, 0, s, s).endFill();
    leftPen.fill(purple).polygon({{u, s}, {0, u}, {s - u, 0}, {s, s - u}}).endFill();

    Drawing& rightPen = right.MCkresleni.pen;
    rightPen.clear();
    rightPen.line(1, darkGreen, 0);
    rightPen.fill(zelena).rect(0, 0, s, s).endFill();
    rightPen.fill(modra).rect(0, s - u, u, u).endFill();
    rightPen.fill(cervena).rect(u, 0, s - u, s - u).endFill();
    rightPen.line(1, darkGreen);
    rightPen.moveTo(0, 0).lineTo(u, s - u).moveTo(u, s).lineTo(s, s - u).noLine();

    // A dot where the side is split, since the handle there almost vanishes after a drag.
    leftPen.line(2, stage::palette::ink).fill(bila).circle(s - u, 0, 6).endFill().noLine();
    rightPen.line(2, stage::palette::ink).fill(bila).circle(u, 0, 6).endFill().noLine();
}

// The names of the squares and triangles are as large as what they name.
void Cpytagoras1::placeNames() {
    const Point p = right.item.place();
    MCa2.moveTo(p.x + u / 2, p.y + (s - u) + u / 2);
    MCa2.setScale(u * u / fullArea);
    MCb2.moveTo(p.x + u + (s - u) / 2, p.y + (s - u) / 2);
    MCb2.setScale((s - u) * (s - u) / fullArea);
    MCc2.setScale((u * u + (s - u) * (s - u)) / fullArea);
    MCc2.rotation = uhel;
    c2Letters.rotation = uhel > 45 ? -90 : 0;  // along the side that is less steep

    constexpr double margin = 30;  // px
    const Point placesL[] = {
        {s - margin, margin}, {margin, s - margin}, {margin, margin}, {s - margin, s - margin}};
    const Point placesR[] = {{u - margin, margin},
                             {margin, s - u - margin},
                             {u + margin, s - u + margin},
                             {s - margin, s - margin}};
    for (std::size_t i = 0; i < 4; ++i) {
        left.triangles[i]->moveTo(placesL[i]);
        right.triangles[i]->moveTo(placesR[i]);
        for (Square* figure : {&left, &right})
            figure->triangles[i]->setScale(u * (s - u) / 2 / fullArea);
    }
}

// Every edge is a on its part of the length u and b on the other one.
void Cpytagoras1::placeSides() {
    const double aFromZero = u / 2, bBehind = u + (s - u) / 2;
    const double bFromZero = (s - u) / 2, aBehind = (s - u) + u / 2;
    left.MCaLeft.y = left.MCaDown.x = aFromZero;
    left.MCbLeft.y = left.MCbDown.x = bBehind;
    left.MCaRight.y = left.MCaTop.x = aBehind;
    left.MCbRight.y = left.MCbTop.x = bFromZero;

    constexpr double shortest = 16;  // px: shorter parts bear no letter
    for (const Square* figure : {&left, &right}) {
        for (Item* label : {&figure->MCaLeft, &figure->MCaRight, &figure->MCaTop, &figure->MCaDown})
            label->visible = u > shortest;
        for (Item* label : {&figure->MCbLeft, &figure->MCbRight, &figure->MCbTop, &figure->MCbDown})
            label->visible = s - u > shortest;
    }
    right.MCaLeft.visible = right.MCbLeft.visible = false;
    right.MCaRight.y = aBehind;
    right.MCbRight.y = bFromZero;
    right.MCaTop.x = right.MCaDown.x = aFromZero;
    right.MCbTop.x = right.MCbDown.x = bBehind;
}

void Cpytagoras1::placeHypotenuses() {
    const bool isFlat = std::min(u, s - u) < flat;  // no room for a letter
    const auto set = [isFlat](Item* label, Point place, double turn) {
        label->visible = !isFlat;
        label->moveTo(place);
        label->rotation = turn;
    };
    set(left.hypotenuses[0], {(s - u) / 2, u / 2}, uhel - 90);
    set(left.hypotenuses[1], {u / 2, u + (s - u) / 2}, uhel);
    set(left.hypotenuses[2], {(s - u) + u / 2, (s - u) / 2}, uhel);
    set(left.hypotenuses[3], {u + (s - u) / 2, (s - u) + u / 2}, uhel - 90);
    set(right.hypotenuses[0], {u / 2, (s - u) / 2}, uhel);
    set(right.hypotenuses[2], {u + (s - u) / 2, (s - u) + u / 2}, uhel - 90);
    right.hypotenuses[1]->visible = right.hypotenuses[3]->visible = false;
}

// --- The small picture: c^2 and four triangles are a^2 and b^2 and four triangles

constexpr double smallSide = 72;  // px: of a small square at its full size

void Cpytagoras1::buildSmallPicture() {
    const auto drawSmallSquare = [](Item& item, stage::Colour colour) {
        item.art.fill(colour).rect(-smallSide / 2, -smallSide / 2, smallSide, smallSide).endFill();
    };
    drawSmallSquare(MCa2Maly, modra);
    drawSmallSquare(MCb2Maly, cervena);
    drawSmallSquare(MCc2Maly, purple);
    const auto addTriangle = [this](const std::string& name) {
        Item& triangle = add(name);
        triangle.art.line({.width = 1, .colour = darkGreen, .scales = false});
        triangle.art.fill(zelena).polygon({{-20, 20}, {20, 20}, {-20, -20}});
        triangle.art.endFill().noLine();
        return &triangle;
    };
    for (std::size_t i = 0; i < 4; ++i) {
        const std::string number = std::to_string(i + 1);
        smallL[i] = addTriangle("smallTriangleL" + number);
        smallR[i] = addTriangle("smallTriangleR" + number);
    }
}

void Cpytagoras1::showSmallPicture() {
    MCa2Maly.setScale(u / s);
    MCb2Maly.setScale((s - u) / s);
    MCc2Maly.setScale(std::hypot(u, s - u) / s);
    MCc2Maly.rotation = uhel;
    const bool hasTriangles = std::min(u, s - u) > 2;  // px; else one square is all
    for (std::size_t i = 0; i < 4; ++i) {
        for (Item* t : {smallL[i], smallR[i]}) {
            const Item& widthOf = i < 2 ? MCa2Maly : MCb2Maly;
            const Item& heightOf = i < 2 ? MCb2Maly : MCa2Maly;
            t->setSize(widthOf.width(), heightOf.height());
            t->visible = hasTriangles;
        }
    }

    // The pieces stand in one row, as an equation.
    constexpr double y = 532, gap = 7;  // px
    Drawing& pen = signs.pen;
    pen.clear();
    double x = 0;
    const auto append = [&](Item& item) {
        const double w = item.width();
        item.moveTo(x + w / 2, y);
        x += w + gap;
    };
    const auto appendSquare = [&](Item& item, stage::Colour colour) {
        constexpr double smallest = 5;  // px: a smaller one is seen as a dot
        if (hasTriangles && item.width() < smallest) {
            pen.fill(colour).rect(x, y - smallest / 2, smallest, smallest).endFill();
            x += smallest - item.width();
        }
        append(item);
    };
    const auto write = [&](const char* sign) {
        if (*sign == '+' && !hasTriangles) return;
        pen.add(formula(sign, 26, cerna), stage::at(x + 9, y));
        x += 18 + gap;
    };
    x = left.item.x;
    append(MCc2Maly);
    write("+");
    for (Item* t : smallL) append(*t);
    x = std::max(x + gap, right.item.x - 18 - 2 * gap);
    write("=");
    appendSquare(MCa2Maly, modra);
    write("+");
    appendSquare(MCb2Maly, cervena);
    write("+");
    for (Item* t : smallR) append(*t);
}

}  // namespace

stage::Owned proof1() { return std::make_unique<Cpytagoras1>(); }

}  // namespace mat_pythagoras
