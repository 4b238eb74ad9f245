#include "sims/mathematics/mat_vektory/vector.h"

#include <algorithm>

namespace mat_vektory {

using stage::Drawing;
using stage::Item;
using stage::Point;

constexpr double sirkaSipky = 4;                    // px: length of an arrowhead and of a dash
constexpr double minVelikost = 20;                  // px: the shortest shaft handle
constexpr double tipRadius = 11, shaftHeight = 16;  // px: what a thumb finds

CvektorVektory::CvektorVektory(int slot, stage::Colour colour, bool isSum)
    : cislo(slot),
      soucet(isSum),
      barva(colour),
      MCobrys(add("MCobrys")),
      MCvektor(add("MCvektor")),
      MCsouradnice(add("MCsouradnice")),
      MCukazovatko1(add("MCukazovatko1")),
      MCukazovatko2(add("MCukazovatko2")) {
    handCursor = true;
    MCukazovatko1.art.fill(0, 0)
        .rect(-minVelikost, -shaftHeight / 2, minVelikost, shaftHeight)
        .endFill();
    MCukazovatko2.art.fill(0, 0).circle(0, 0, tipRadius).endFill();
    zmena(0);
}

double CvektorVektory::uhel() const {
    return std::fmod(360 + stage::degrees(std::atan2(yy, xx)), 360);
}

void CvektorVektory::setTip(Point tip) {
    // A cosine that should be 0 may be off by a tiny bit.
    const auto clean = [](double component) { return std::abs(component) < 1e-9 ? 0 : component; };
    xx = clean(tip.x);
    yy = clean(tip.y);
}

void CvektorVektory::zmena(int mode) {
    MCukazovatko1.rotation = 0;  // its width is its own length only while it lies flat
    MCukazovatko1.setWidth(velikost() > sirkaSipky ? velikost() - sirkaSipky + 1 + minVelikost
                                                   : minVelikost);
    for (Item* handle : {&MCukazovatko1, &MCukazovatko2}) handle->moveTo(components());
    for (Item* along : {&MCukazovatko1, &MCobrys, &MCvektor}) along->rotation = uhel();
    kresliObrys();
    kresliVektor();
    nakresliSouradnice(mode);
}

// --- The arrow, along its own x axis

namespace {
void drawArrow(Drawing& pen, double length, double width, stage::Colour colour) {
    pen.line(width, colour).moveTo(0, 0).lineTo(length, 0);
    pen.fill(colour).polygon({{length, 0},
                              {length - sirkaSipky, -sirkaSipky / 2},
                              {length - sirkaSipky, sirkaSipky / 2}});
    pen.endFill();
}
}  // namespace

void CvektorVektory::kresliVektor() {
    MCvektor.pen.clear();
    drawArrow(MCvektor.pen, velikost(), 1, barva);
}

void CvektorVektory::kresliObrys() {
    MCobrys.pen.clear();
    if (soucet) kresliSoucet();
    drawArrow(MCobrys.pen, velikost(), soucet ? 1 : 2, barva);
    hasOutline = true;
    // The tip shows where the finger takes it.
    if (soucet) return;
    MCukazovatko2.pen.clear();
    MCukazovatko2.pen.fill(barva, 0.12).circle(0, 0, tipRadius).endFill();
}

void CvektorVektory::zrusObrys() {
    MCobrys.pen.clear();
    MCukazovatko2.pen.clear();
    hasOutline = false;
}

void CvektorVektory::kresliSoucet() {
    const double neck = velikost() - sirkaSipky, tip = neck + 20 * std::sin(stage::radians(60));
    MCobrys.pen.line(0.1, 0xCCCCCC);
    MCobrys.pen.polyline({{neck, 10},
                          {-20, 10},
                          {-20, -10},
                          {neck, -10},
                          {neck, -20},
                          {tip, 0},
                          {neck, 20},
                          {neck, 10}});
}

// --- Components

void CvektorVektory::nakresliSouradnice(int mode) {
    Drawing& pen = MCsouradnice.pen;
    pen.clear();
    if (mode != 1 && mode != 2) return;
    const Point tip = components(), onX{tip.x, 0}, onY{0, tip.y};
    useComponentLine(pen, barva);
    levelArrow(pen, {}, tip);
    uprightArrow(pen, mode == 1 ? Point{} : onX, tip);
    if (mode == 1) {
        dashedLine(pen, onY, tip);
        dashedLine(pen, onX, tip);
    }
}

void useComponentLine(Drawing& pen, stage::Colour colour) { pen.line(0.5, colour); }

namespace {
// The head of a component's arrow is never longer than the vector.
double headLength(Point components) {
    return std::min(sirkaSipky, std::hypot(components.x, components.y));
}
}  // namespace

void levelArrow(Drawing& pen, Point from, Point components) {
    if (components.x == 0) return;
    const double head = headLength(components), end = from.x + components.x,
                 back = end - (components.x > 0 ? head : -head);
    pen.moveTo(from).lineTo(end, from.y);
    pen.moveTo(back, from.y + head / 2).lineTo(end, from.y).lineTo(back, from.y - head / 2);
}

void uprightArrow(Drawing& pen, Point from, Point components) {
    if (components.y == 0) return;
    const double head = headLength(components), end = from.y + components.y,
                 back = end - (components.y > 0 ? head : -head);
    pen.moveTo(from).lineTo(from.x, end);
    pen.moveTo(from.x + head / 2, back).lineTo(from.x, end).lineTo(from.x - head / 2, back);
}

void dashedLine(Drawing& pen, Point from, Point to, bool isOpen) {
    const double length = distance(from, to);
    const Point dash = length > 0 ? (to - from) * (sirkaSipky / length) : Point{};
    pen.moveTo(from);
    for (int k = 1; k * sirkaSipky <= length; ++k) {
        const Point next = from + dash * k;
        k % 2 ? pen.lineTo(next) : pen.moveTo(next);
    }
    if (!isOpen) pen.lineTo(to);
}

}  // namespace mat_vektory
