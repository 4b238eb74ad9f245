// Second proof. A square of the side a + b holds a^2, b^2 and four triangles; when two of these
// turn by a quarter, the square on c is left free.
#include <cmath>

#include "common/run_buttons.h"
#include "sims/mathematics/mat_pythagoras/parts.h"
#include "sims/mathematics/mat_pythagoras/proofs.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mat_pythagoras {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr int ab = 406;     // px: the side of the large square
constexpr int posun = 444;  // px from the first figure to the second
constexpr Point origin{55, 55};
constexpr stage::Colour seda = 0xCCCCCC;  // grey: triangles

class Cpytagoras2 : public Item {
public:
    Cpytagoras2();

private:
    // Two squares that hold the same; the first one's triangles turn from 0 to 90 degrees and leave
    // c^2 free, the second one's turn back.
    struct Figure {
        Figure(Item& proof, const char* square, const char* suffix, Point place);
        Item &item,                            // the large square
            &labels,                           // the letters around it
            &MCctverecC,                       // the square on c
            &MCtrojuhelnik1, &MCtrojuhelnik2;  // the triangles that turn
        bool kreslit = false;                  // they turn now
    };
    struct Buttons {
        stage::Button &G, &Y, &R;
    };
    Buttons addButtons(const char* suffix, double x);
    void drawBracket();
    void connectButtons();
    void connectHandle(Item& own, Item& other, double toOther);

    void showHandles(bool on);
    void resetFirst();
    void resetSecond();
    bool firstIsOver() const { return first.MCtrojuhelnik1.rotation == 90; }
    bool secondIsOver() const { return second.MCtrojuhelnik1.rotation == 0; }
    void kresleni1();  // a frame of the first figure
    void kresleni2();  // of the second one
    void presun();     // after a handle has moved
    void nakresli(Figure&);
    void showSquareC(Figure&, bool on);

    double a = 3 * ab / 7.0, b = 4 * ab / 7.0, c = 5 * ab / 7.0;  // px
    Figure first{*this, "MCvzor", "", origin};
    Figure second{*this, "MCobraz", "2", origin + Point{posun, 0}};
    Item& MCukazovatko = addHandle(*this, "MCukazovatko", kit::Ways::aside);
    Item& MCukazovatko2 = addHandle(*this, "MCukazovatko2", kit::Ways::aside);
    Buttons firstButtons = addButtons("1", 55), bothButtons = addButtons("", 388);
    Buttons secondButtons = addButtons("2", 721);
    SpeedControl speed{*this, {348, 531}};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (first.kreslit) kresleni1();
                                       if (second.kreslit) kresleni2();
                                   }};
};

Cpytagoras2::Figure::Figure(Item& proof, const char* square, const char* suffix, Point place)
    : item(proof.add(square)),
      labels(proof.add("labels")),
      MCctverecC(proof.add(std::string("MCctverecC") + suffix)),
      MCtrojuhelnik1(proof.add(std::string("MCtrojuhelnik1") + suffix)),
      MCtrojuhelnik2(proof.add(std::string("MCtrojuhelnik2") + suffix)) {
    item.moveTo(place);
    labels.moveTo(place);
}

Cpytagoras2::Buttons Cpytagoras2::addButtons(const char* suffix, double x) {
    constexpr double y = 470, size = 56, spacing = 64;  // px
    const auto addButton = [&](const char* name, kit::Run kind, int ordinal) -> stage::Button& {
        return kit::addRunButton(*this, std::string(name) + suffix, kind, x + ordinal * spacing, y,
                                 size);
    };
    return {addButton("tlacitkoG", kit::Run::go, 0), addButton("tlacitkoY", kit::Run::step, 1),
            addButton("tlacitkoR", kit::Run::reset, 2)};
}

// From the buttons in the middle to the two figures that they move together.
void Cpytagoras2::drawBracket() {
    constexpr double y = 498, edgeX = 380, arm = 84, endY = 464, rounding = 10;  // px
    constexpr double middle = 480;
    Drawing& lines = add("bracket").art;
    lines.line(2, stage::palette::softInk, 0.7);
    for (const double s : {-1.0, 1.0}) {
        const double x = middle + s * (middle - edgeX + arm);
        lines.moveTo(middle + s * (middle - edgeX), y).lineTo(x - s * rounding, y);
        lines.lineTo(x, y - rounding).lineTo(x, endY);
    }
    lines.noLine();
}

Cpytagoras2::Cpytagoras2() {
    drawBracket();
    connectButtons();
    connectHandle(MCukazovatko, MCukazovatko2, posun);
    connectHandle(MCukazovatko2, MCukazovatko, -posun);
    const auto highlight = [](Figure& figure, Item& its, Item& other) {
        const auto pressed = [&its, &other](auto&) {
            its.alpha = 1;
            other.alpha = 0.1;
        };
        for (Item* part :
             {&figure.item, &figure.MCctverecC, &figure.MCtrojuhelnik1, &figure.MCtrojuhelnik2})
            part->onPress = pressed;
    };
    highlight(first, MCukazovatko, MCukazovatko2);
    highlight(second, MCukazovatko2, MCukazovatko);
    MCukazovatko.moveTo(origin + Point{a, 0});
    MCukazovatko2.moveTo(origin + Point{a + posun, 0});
    presun();
    akceKresleni.start();
}

void Cpytagoras2::connectButtons() {
    const auto connect = [this](const Buttons& buttons, bool movesFirst, bool movesSecond) {
        const auto isOver = [=, this] {
            return (firstIsOver() || !movesFirst) && (secondIsOver() || !movesSecond);
        };
        const auto setRunning = [=, this](bool on) {
            if (movesFirst) first.kreslit = on && !firstIsOver();
            if (movesSecond) second.kreslit = on && !secondIsOver();
        };
        kit::ringWhile(buttons.G, [=, this] {
            return !isOver() && (first.kreslit || firstIsOver() || !movesFirst) &&
                   (second.kreslit || secondIsOver() || !movesSecond);
        });
        kit::paleWhile({&buttons.G, &buttons.Y}, isOver);
        buttons.G.onTap = [this, setRunning](auto&) {
            showHandles(false);
            setRunning(true);
        };
        buttons.Y.onTap = [=, this](auto&) {
            showHandles(false);
            setRunning(false);
            if (movesFirst) kresleni1();
            if (movesSecond) kresleni2();
        };
        buttons.R.onTap = [=, this](auto&) {
            setRunning(false);
            if (movesFirst) resetFirst();
            if (movesSecond) resetSecond();
            if (movesFirst && movesSecond) showHandles(true);
        };
    };
    connect(firstButtons, true, false);
    connect(bothButtons, true, true);
    connect(secondButtons, false, true);
}

void Cpytagoras2::connectHandle(Item& own, Item& other, double toOther) {
    const double fromX = toOther > 0 ? origin.x : origin.x + posun;
    kit::dragWithin(own, {fromX, origin.y, ab, 0}, [=, this, &own, &other] {
        other.x = own.x + toOther;
        presun();
    });
    own.onPress = [drag = own.onPress, &own, &other](const stage::Touch& touch) {
        drag(touch);
        own.alpha = 1;
        other.alpha = 0.1;
    };
}

void Cpytagoras2::showHandles(bool on) { MCukazovatko.visible = MCukazovatko2.visible = on; }

void Cpytagoras2::resetFirst() {
    first.MCtrojuhelnik1.rotation = first.MCtrojuhelnik2.rotation = 0;
    showSquareC(first, false);
}

void Cpytagoras2::resetSecond() {
    second.MCtrojuhelnik1.rotation = 90;
    second.MCtrojuhelnik2.rotation = -90;
    showSquareC(second, true);
}

// From a^2 + b^2 to c^2.
void Cpytagoras2::kresleni1() {
    first.MCtrojuhelnik1.rotation += speed.pomerRychlost();
    first.MCtrojuhelnik2.rotation -= speed.pomerRychlost();
    if (first.MCtrojuhelnik1.rotation < 90) return;
    first.MCtrojuhelnik1.rotation = 90;
    first.MCtrojuhelnik2.rotation = -90;
    showSquareC(first, true);
    first.kreslit = false;
}

// And back.
void Cpytagoras2::kresleni2() {
    second.MCtrojuhelnik1.rotation -= speed.pomerRychlost();
    second.MCtrojuhelnik2.rotation += speed.pomerRychlost();
    if (second.MCtrojuhelnik1.rotation > 0) return;
    second.MCtrojuhelnik1.rotation = second.MCtrojuhelnik2.rotation = 0;
    showSquareC(second, false);
    second.kreslit = false;
}

void Cpytagoras2::presun() {
    a = MCukazovatko.x - origin.x;
    b = ab - a;
    c = std::hypot(a, b);
    nakresli(first);
    resetFirst();
    nakresli(second);
    resetSecond();
}

void Cpytagoras2::nakresli(Figure& figure) {
    const double s = ab;
    Drawing& pen = figure.item.pen;
    pen.clear();
    drawPolygon(pen, square(s), fialova);
    drawPolygon(pen, square(a), modra);
    drawPolygon(pen, {{0, a}, {b, a}, {b, s}, {0, s}}, cervena);
    drawPolygon(pen, {{a, 0}, {s, 0}, {s, a}}, seda);
    drawPolygon(pen, {{s, a}, {s, s}, {b, s}}, seda);
    pen.add(formula("a^2", a / 4, bila), stage::at(a / 2, a / 2));
    pen.add(formula("b^2", b / 4, bila), stage::at(b / 2, a + b / 2));

    const Point cornerA = figure.item.place() + Point{a, 0};
    const Point cornerB = figure.item.place() + Point{b, s};
    const auto drawPart = [](Item& item, Point place, const std::vector<Point>& shape,
                             stage::Colour colour) {
        item.pen.clear();
        item.moveTo(place);
        drawPolygon(item.pen, shape, colour);
    };
    drawPart(figure.MCtrojuhelnik1, cornerA, {{0, 0}, {0, a}, {b, a}}, seda);
    drawPart(figure.MCtrojuhelnik2, cornerB, {{0, -b}, {a, -b}, {0, 0}}, seda);
    drawPart(figure.MCctverecC, cornerA, square(c), fialova);
    figure.MCctverecC.rotation = stage::degrees(std::atan2(a, b));
    figure.MCctverecC.pen.add(formula("c^2", c / 4, bila), stage::at(c / 2, c / 2));
}

// Also writes the letters around the large square: c^2 divides its left side the other way.
void Cpytagoras2::showSquareC(Figure& figure, bool on) {
    figure.MCctverecC.visible = on;
    constexpr double letterGap = 18;  // px
    Drawing& letters = figure.labels.pen;
    letters.clear();
    const auto write = [&](const char* letter, double length, Point at) {
        if (length > 12) letters.add(formula(letter, 24, cerna), stage::at(at));
    };
    write("a", a, {a / 2, -letterGap});
    write("b", b, {a + b / 2, -letterGap});
    write("a", a, {-letterGap, on ? b + a / 2 : a / 2});
    write("b", b, {-letterGap, on ? b / 2 : a + b / 2});
}

}  // namespace

stage::Owned proof2() { return std::make_unique<Cpytagoras2>(); }

}  // namespace mat_pythagoras
