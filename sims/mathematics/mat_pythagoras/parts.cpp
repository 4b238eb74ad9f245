#include "sims/mathematics/mat_pythagoras/parts.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/run_buttons.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mat_pythagoras {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

stage::Colour edgeColour(stage::Colour colour) { return stage::mix(colour, palette::ink, 0.55); }

void drawPolygon(Drawing& art, const std::vector<Point>& corners, stage::Colour fill,
                 stage::Colour outline) {
    art.line(1, outline).fill(fill).polygon(corners).endFill().noLine();
}
void drawPolygon(Drawing& art, const std::vector<Point>& corners, stage::Colour fill) {
    drawPolygon(art, corners, fill, edgeColour(fill));
}

std::vector<Point> square(double side, double right, double down) {
    const double x = side * right, y = side * down;
    return {{0, 0}, {x, 0}, {x, y}, {0, y}};
}

Drawing formula(const std::string& text, double size, stage::Colour colour) {
    Drawing art;
    art.addCentred(stage::formula(text, size, colour), {});
    return art;
}

Item& addLabel(Item& parent, const std::string& name, const std::string& text, double size,
               stage::Colour colour) {
    Item& label = parent.add(name);
    label.art = formula(text, size, colour);
    label.finger = stage::Finger::through;
    return label;
}

std::array<Point, 3> letterPlaces(Point A, Point B, Point C, double fromC, double fromLegs) {
    const Point middle = (A + B + C) * (1.0 / 3);
    const auto besideSide = [&](Point p, Point q, double gap) {
        const Point midpoint = (p + q) * 0.5;
        const double toMiddle = distance(midpoint, middle);
        return midpoint + (middle - midpoint) * (std::min(gap, 0.8 * toMiddle) / toMiddle);
    };
    return {besideSide(B, C, fromLegs), besideSide(A, C, fromLegs), besideSide(A, B, fromC)};
}

void labelSides(Drawing& art, Point A, Point B, Point C, double size, double fromSides) {
    if (std::abs(C.y - A.y) < flat) return;
    const std::array<Point, 3> places = letterPlaces(A, B, C, fromSides, fromSides);
    const char* letters[] = {"a", "b", "c"};
    for (std::size_t i = 0; i < places.size(); ++i)
        art.add(formula(letters[i], size, cerna), stage::at(places[i]));
}

Item& addHandle(Item& parent, const std::string& name, kit::Ways ways) {
    Item& handle = parent.add(name);
    handle.handCursor = true;
    kit::handle(handle.art, ways, {.size = 42, .finger = 46});
    return handle;
}

Apex::Apex(double c, Point handle) {
    const double r = c / 2;
    const double direction = stage::pi + std::atan2(handle.y, handle.x - r);
    fi = stage::degrees(direction);
    C = {r - r * std::cos(direction), -r * std::sin(direction)};
    b = std::hypot(C.x, C.y);
    a = std::sqrt(c * c - b * b);
    alfa = std::asin(a / c);
    beta = stage::pi / 2 - alfa;
    outwardA = stage::polar(a, -alfa);
    outwardB = {-b * std::cos(beta), -b * std::sin(beta)};
}

// --- The speed control

namespace {

constexpr double pomerMin = 1, pomerMax = 100;
constexpr double factor = 2.5;                        // how many times as fast, or as slow
constexpr double walksFrom = 50;                      // slower than this it walks
constexpr double buttonSize = 51, trackLength = 150;  // px

// A figure seen from the side, 44 px high, its feet at (0, 0).
struct Person {
    Point head;
    const char* limbs;  // an outline of its arms and legs
};

void drawPerson(Drawing& art, const Person& p) {
    art.line({.width = 5, .colour = palette::accent}).path(p.limbs).noLine();
    art.fill(palette::accent).circle(p.head, 5.5).endFill();
}

constexpr Person walker{{1, -39}, "M0-30L-1-17L6-9L5 0M-1-17L-6-8L-10-1M0-29L-6-19M0-29L6-22"};
constexpr Person runner{
    {8, -38}, "M4-29L-2-16L8-12L5-2M-2-16L-10-10L-17-13M4-28L-7-26L-9-19M4-28L9-20L15-23"};

void drawMinus(Drawing& art) { art.fill(bila).rect(-0.42, -0.1, 0.84, 0.2).endFill(); }

void drawPlus(Drawing& art) {
    drawMinus(art);
    art.fill(bila).rect(-0.1, -0.42, 0.2, 0.32).rect(-0.1, 0.1, 0.2, 0.32).endFill();
}

}  // namespace

SpeedControl::SpeedControl(Item& proof, Point p)
    : card(proof.add("speedCard")),
      bInterval1(kit::addRoundButton(proof, "bInterval1", palette::accent, drawMinus, p.x + 6,
                                     p.y + 6, buttonSize)),
      bInterval2(kit::addRoundButton(proof, "bInterval2", palette::accent, drawPlus,
                                     p.x + 6 + buttonSize + trackLength, p.y + 6, buttonSize)),
      MCchodec(proof.add("MCchodec")),
      MCbezec(proof.add("MCbezec")) {
    kit::card(card.art, {p.x, p.y, 2 * buttonSize + trackLength + 12, buttonSize + 12});
    drawPerson(MCchodec.art, walker);
    drawPerson(MCbezec.art, runner);
    const double groundY = p.y + 54;
    MCchodec.y = MCbezec.y = groundY;
    slowestX = p.x + 6 + buttonSize + 18;
    fastestX = p.x + 6 + buttonSize + trackLength - 24;
    bInterval1.onTap = [this](auto&) { tlacitkoKlikRychlost(factor); };
    bInterval2.onTap = [this](auto&) { tlacitkoKlikRychlost(1 / factor); };
    nastaveniRychlost();
}

void SpeedControl::tlacitkoKlikRychlost(double timesSlow) {
    pomer *= timesSlow;
    nastaveniRychlost();
}

void SpeedControl::nastaveniRychlost() {
    bInterval1.visible = pomer < pomerMax;
    bInterval2.visible = pomer > pomerMin;
    pomer = std::clamp(pomer, pomerMin, pomerMax);
    MCchodec.visible = pomer > walksFrom;
    MCbezec.visible = !MCchodec.visible;
    MCchodec.x = MCbezec.x = stage::onLine(pomer, {pomerMax, slowestX}, {pomerMin, fastestX});
}

}  // namespace mat_pythagoras
