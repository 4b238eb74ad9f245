// The three views: the phasors, the impedances and the phase against the frequency.
#include "sims/electricity/common/rlc.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "common/arrow.h"
#include "common/dashes.h"
#include "sims/electricity/common/rlc_look.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

using namespace rlc;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double lengthX = 300, lengthY = 380;   // px: of the axes
constexpr double arcRadius = 180;                // px
constexpr double curveWidth = 2;                 // px
constexpr double phasorHead = 10;                // px: of a phasor's arrow, when there is room
constexpr double totalHead = 12;                 // px: the same of the total's
constexpr double differenceHead = 8;             // px: and of that between coil and capacitor
constexpr stage::Rect reach{329, 10, 301, 380};  // of the pointer

// The views' buttons show what they lead to; the chosen one is filled.
void setPicture(stage::Button& button, void (*picture)(Drawing&, stage::Colour ink)) {
    button.setLook([picture](Drawing& d, stage::ButtonState state) {
        const bool chosen = state == stage::ButtonState::disabled;
        d.line(1, chosen ? palette::accent : palette::rule)
            .fill(chosen ? palette::accent : palette::accentSoft)
            .roundRect(0.5, 0.5, 43, 33, 8)
            .endFill();
        picture(d.line(2, 0), chosen ? palette::card : palette::accent);
        d.noLine();
    });
}

void drawPhasorPicture(Drawing& d, stage::Colour ink) {
    d.line(2, ink).moveTo(10, 6).lineTo(10, 27).lineTo(36, 27);
    d.noLine();
    arrow(d, {10, 27}, {32, 9}, ink, 2.5);
}

void drawImpedancePicture(Drawing& d, stage::Colour ink) {
    d.line(2, ink).moveTo(8, 5).lineTo(8, 28).lineTo(37, 28);
    d.moveTo(12, 7).curveTo(16, 24, 22, 22).curveTo(28, 22, 35, 9);
}

void drawPhasePicture(Drawing& d, stage::Colour ink) {
    d.line(2, ink).moveTo(8, 5).lineTo(8, 29).moveTo(8, 17).lineTo(37, 17);
    d.moveTo(10, 27).curveTo(21, 27, 22, 17).curveTo(23, 8, 35, 8);
}

// Whether a straight line from O to a tip runs through a box, which is given by its middle.
bool crosses(Point tip, const stage::Rect& box) {
    const Point line = tip - O, middle{box.x - O.x, box.y - O.y};
    const double w = std::abs(line.x), h = std::abs(line.y);
    return meet(box, {O.x + line.x / 2, O.y + line.y / 2, w, h}) &&
           2 * std::abs(line.x * middle.y - line.y * middle.x) < w * box.height + h * box.width;
}

}  // namespace

void Rlc::buildViews() {
    buildAxes();
    buildPhasors();
    buildLetters();
    buildPointer();
    buildViewButtons();
}

void Rlc::buildAxes() {
    MCosaX.moveTo(O);
    MCosaX.art.line(1.5, palette::softInk).moveTo(0, 0).lineTo(lengthX - 6, 0).noLine();
    Drawing head;
    arrowHead(head, palette::softInk, 0, 10);
    MCosaX.art.add(head, stage::at(lengthX, 0));
    MCosaY.moveTo(O);
    MCosaY.art.line(1.5, palette::softInk)
        .moveTo(0, lengthY / 2)
        .lineTo(0, 6 - lengthY / 2)
        .noLine();
    Drawing upHead;
    arrowHead(upHead, palette::softInk, -90, 10);
    MCosaY.art.add(upHead, stage::at(0, -lengthY / 2));
    maxX = int(stage::rounded(MCosaX.width() - 10));
    maxY = int(stage::rounded(MCosaY.height() / 2));

    const stage::LineStyle projection{.width = 1, .colour = palette::softInk, .alpha = 0.6};
    dashed(MCcaraX.art, {}, {0, 10 - lengthY / 2}, projection, {.dash = 4, .gap = 5});
    dashed(MCcaraY.art, {}, {lengthX - 10, 0}, projection, {.dash = 4, .gap = 5});
    MCcaraX.moveTo(O);
    MCcaraY.moveTo(O);
    MCcaraXvoditko.art.line(1, guide).moveTo(0, 0).lineTo(0, -370).noLine();
    MCcaraYvoditko.art.line(1, guide).moveTo(0, 0).lineTo(lengthX, 0).noLine();
    MCcaraXvoditko.moveTo(O.x, frequencyAxis);
    MCcaraYvoditko.moveTo(O);
    dashed(MCcaraHodnota.art, {}, {0, -354}, {.width = 1.5, .colour = palette::ink});
    MCcaraHodnota.art.add(stage::formula("f", 16, palette::ink), stage::at(-3, -374));
    MCcaraHodnota.moveTo(O.x, frequencyAxis);
    MCpaprsek.moveTo(O);
    MCuhel.moveTo(O);
    MCuhel.art.line(curveWidth, magenta).moveTo(arcRadius - 5, 0).lineTo(arcRadius + 5, 0).noLine();
}

void Rlc::buildPhasors() {
    const double up = kind.isParallel ? 90 : -90;
    arrowHead(MCsipkaR.art, blue, 0, phasorHead);
    arrowHead(MCsipkaL.art, red, up, phasorHead);
    arrowHead(MCsipkaC.art, green, -up, phasorHead);
    arrowHead(MCsipkaZ.art, black, 0, totalHead);
    arrowHead(MCsipkaLC.art, grey, -90, differenceHead);
    MCsipkaR.moveTo(O);
    MCsipkaL.moveTo(O);
    MCsipkaC.moveTo(O);
    MCsipkaLC.moveTo(O.x - 4, O.y);
    for (Item* one : std::initializer_list<Item*>{&MCR, &MCXL, &MCXC, &MCXLC}) one->moveTo(O);
}

void Rlc::buildLetters() {
    drawCentred(MCfi.art, "phi", magenta, 18);
    MCfi3.art.add(stage::formula("phi", 18, magenta), stage::at(O.x + 8, 6));
    // Left of the place where the phase has its letter.
    MCf.art.add(stage::formula("f", 17, palette::ink), stage::at(O.x + lengthX - 32, -26));
    for (Item* mark : {&MCpi2, &MCpi2m}) {
        const Drawing letters = stage::formula("{pi}/{2}", 11, palette::ink);
        const stage::Rect box = letters.bounds();
        mark->art.line(1.5, palette::ink).moveTo(0, 0).lineTo(5, 0).noLine();
        mark->art.add(letters, stage::at(-1 - box.x - box.width, -box.y - box.height / 2));
        if (mark == &MCpi2m)  // a short minus: there is no room for a letter's
            mark->art.line(1, palette::ink).moveTo(-box.width - 5, 0).lineTo(-box.width - 2, 0);
        mark->art.noLine();
        mark->moveTo(O.x - 2.5, O.y);
    }
}

void Rlc::buildPointer() {
    MCukazovatko.art.line(2.5, guide).fill(0xFFFFFF, 0.25).circle(0, 0, 13).endFill();
    MCukazovatko.art.line(1.5, guide)
        .moveTo(-6, 0)
        .lineTo(6, 0)
        .moveTo(0, -6)
        .lineTo(0, 6)
        .noLine();
    MCukazovatko.moveTo(O);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { MCukazovatko.startDrag(reach); };
    MCukazovatko.onMove = [this](auto&) { nastavVoditka(); };
    MCukazovatko.onRelease = [this](auto&) { MCukazovatko.stopDrag(); };
}

void Rlc::buildViewButtons() {
    setPicture(MCgraf1, drawPhasorPicture);
    setPicture(MCgraf2, drawImpedancePicture);
    setPicture(MCgraf3, drawPhasePicture);
    double x = 4;
    for (stage::Button* button : {&MCgraf1, &MCgraf2, &MCgraf3, &toggle}) {
        button->moveTo(x, 5);
        x += 50;
    }
    toggle.x += 8;
    toggle.setFormat({.size = 19, .colour = palette::accent, .bold = true, .italic = true});
    toggle.onTap = [this](auto&) {
        isFirstForm = !isFirstForm;
        toggle.setLabel(isFirstForm ? kind.first : kind.second);
        showLabels(labelLook(view));
        if (view == 2) pocitejGraf2();
        nastavVoditka();
    };
    MCgraf1.onTap = [this](auto&) { Graf1(); };
    MCgraf2.onTap = [this](auto&) { tlacitkoKlikGraf2(); };
    MCgraf3.onTap = [this](auto&) { tlacitkoKlikGraf3(); };
    raise(MChodnotyXY);
    raise(MCpanel);  // closed, too: wherever it is led, its button is seen
}

void Rlc::choose(int now) {
    view = now;
    MCgraf1.setEnabled(now != 1);
    MCgraf2.setEnabled(now != 2);
    MCgraf3.setEnabled(now != 3);
    toggle.visible = toggleIn(now);
    MChodnotyXY.goTo(now);
    const bool phasor = now == 1;
    for (Item* one : std::initializer_list<Item*>{&MCsipkaR, &MCsipkaL, &MCsipkaC, &MCsipkaZ,
                                                  &MCsipkaLC, &MCXLC, &MCcaraX, &MCcaraY, &MCuhel})
        one->visible = phasor;
    for (Item* one : {&MCR, &MCXL, &MCXC, &MCZ}) one->visible = now != 3;
    MCfi.visible = now != 2;
    MCcaraHodnota.visible = MCf.visible = MCf0.visible = !phasor;
    MCfi3.visible = MCpi2.visible = MCpi2m.visible = now == 3;
    if (!phasor) MCf0.goTo(now - 1);
    const double axis = now == 2 ? frequencyAxis : O.y;
    for (Item* one : std::initializer_list<Item*>{&MCpaprsek, &MCosaX, &MCf, &MCf0}) one->y = axis;
    MCpaprsek.clip = stage::Rect{-6, 5 - axis, lengthX + 6, 390};  // the graph's card
    maxY = int(stage::rounded(now == 2 ? MCosaY.height() - 10 : MCosaY.height() / 2));
    if (now != 3) showLabels(labelLook(now));
}

void Rlc::showLabels(int look) {
    for (Film* one : {&MCR, &MCXL, &MCXC, &MCZ, &MCXLC}) one->goTo(look);
}

void Rlc::Graf1() {
    choose(1);
    readValues();
}

void Rlc::tlacitkoKlikGraf2() {
    choose(2);
    pocitejGraf2();
    nastavVoditka();
}

void Rlc::tlacitkoKlikGraf3() {
    choose(3);
    pocitejGraf3();
    nastavVoditka();
}

void Rlc::showParts() {
    parts.MCrezistor.visible = model.R > 0;
    parts.MCcivka.visible = model.L > 0;
    parts.MCkondenzator.visible = model.C > 0;
    MCuR.visible = model.R > 0;
    MCuL.visible = model.L > 0;
    MCuC.visible = model.C > 0;
}

// Each phasor's letter stands beside its middle, or as near to it as nothing else is there: farther
// along the phasor, on its other side or farther away from it.
void Rlc::placeLetters() {
    constexpr double air = 2;      // px: around a letter, and beside its phasor once more
    constexpr double beyond = 30;  // px: past the tip
    constexpr double dearer = 15;  // px: each next side counts as so much farther along
    const Point total = MCsipkaZ.place();
    const std::array<Point, 4> lines{total, O + Point{lengthX, 0}, O + Point{0, lengthY / 2},
                                     O - Point{0, lengthY / 2}};
    std::vector<stage::Rect> taken;  // by their middles

    const auto isFree = [&](const stage::Rect& box) {
        return box.x - box.width / 2 > O.x && box.x + box.width / 2 < graphCard.right() &&
               std::none_of(lines.begin(), lines.end(),
                            [&](Point tip) { return crosses(tip, box); }) &&
               std::none_of(taken.begin(), taken.end(),
                            [&](auto& other) { return meet(other, box); });
    };
    const auto angle = [](Point tip) { return std::atan2(tip.y - O.y, tip.x - O.x); };
    // `aside`: to which side of its phasor a letter belongs.
    const auto put = [&](Film& letter, Point tip, Point aside) {
        if (!letter.visible) return;
        const double w = letter.width() + 2 * air, h = letter.height() + 2 * air;
        const double length = stage::distance(O, tip);
        const Point along = stage::polar(1, angle(tip));
        const Point beside = aside * ((std::abs(aside.x) * w + std::abs(aside.y) * h) / 2 + air);
        letter.moveTo(O + along * (length / 2) + beside);
        double least = isFree({letter.x, letter.y, w, h}) ? 0 : INFINITY, price = 0;
        for (const double side : {1, -1, 2, 3}) {
            for (double way = length + beyond; way > 0; --way) {
                const Point place = O + along * way + beside * side;
                const double cost = price + std::abs(way - length / 2);
                if (cost >= least || !isFree({place.x, place.y, w, h})) continue;
                least = cost;
                letter.moveTo(place);
            }
            price += dearer;
        }
        taken.push_back({letter.x, letter.y, w, h});
    };
    // The pointer takes room too: its ring, and a line to the right.
    constexpr double ring = 30;  // px
    const Point pointer = MCukazovatko.place();
    taken.push_back({pointer.x, pointer.y, ring, ring});
    const double quarter = total.y > O.y ? stage::pi / 2 : -stage::pi / 2;
    put(MCZ, total, stage::polar(1, angle(total) + quarter));  // towards the upright axis
    taken.push_back({O.x + lengthX / 2, pointer.y, lengthX, 1});
    put(MCXL, {O.x, MCsipkaL.y}, {1, 0});
    put(MCXC, {O.x, MCsipkaC.y}, {1, 0});
    put(MCR, {MCsipkaR.x, O.y}, {0, -1});
}

void Rlc::pocitejGraf1() {
    showParts();
    MCR.visible = MCsipkaR.visible = model.R > 0;
    MCXL.visible = MCsipkaL.visible = model.L > 0;
    MCXC.visible = MCsipkaC.visible = model.C > 0;
    MCXLC.visible = MCsipkaLC.visible = model.resonates();
    MCfi.visible = MCuhel.visible = model.L > 0 || model.C > 0;
    MCZ.visible = MCsipkaZ.visible = model.Z() != 0;

    const Reading reading = model.reading();
    const double fi = reading.phase;
    double ratio = std::max({reading.R / maxX, reading.L / maxY, reading.C / maxY});
    if (ratio == 0) ratio = 1;
    pomerX = pomerY = ratio;
    const double a = reading.R / ratio, b = reading.L / ratio, c = reading.C / ratio;  // px
    const auto head = [](double length) { return std::clamp(length, 2.0, phasorHead); };
    MCsipkaR.setWidth(head(a));
    MCsipkaL.setHeight(head(b));
    MCsipkaC.setHeight(head(c));
    MCsipkaR.x = O.x + a;
    MCsipkaL.y = O.y + (kind.isParallel ? b : -b);
    MCsipkaC.y = O.y - (kind.isParallel ? c : -c);
    const Point T{MCsipkaR.x, MCsipkaL.y + MCsipkaC.y - O.y};
    const bool below = T.y > O.y;
    MCsipkaZ.moveTo(T);
    MCsipkaZ.scaleX = std::min(stage::distance(O, T) / totalHead, 1.0);

    Drawing& ray = MCpaprsek.pen;
    ray.clear();
    const auto phasor = [&ray](Point to, stage::Colour colour) {
        ray.line(curveWidth, colour).moveTo(0, 0).lineTo(to);
    };
    phasor(T - O, black);
    phasor({a, 0}, blue);
    phasor({0, MCsipkaC.y - O.y}, green);
    phasor({0, MCsipkaL.y - O.y}, red);
    MCsipkaZ.rotation = MCuhel.rotation = 360 - stage::degrees(fi);

    MCXLC.y = (O.y + T.y) / 2;
    placeLetters();
    MCcaraX.x = T.x;
    MCcaraY.y = MCsipkaLC.y = T.y;
    MCcaraX.scaleY = below ? -1 : 1;
    MCsipkaLC.scaleY = std::clamp((O.y - T.y) / differenceHead, -1.0, 1.0);

    if (model.resonates()) ray.line(curveWidth, grey).moveTo(-4, 0).lineTo(-4, T.y - O.y);
    if (model.L > 0 || model.C > 0) {
        constexpr double step = 0.01;  // rad
        ray.line(curveWidth, magenta).moveTo(arcRadius, 0);
        for (double t = 0; fi > 0 ? t <= fi : t >= fi; t += fi > 0 ? step : -step)
            ray.lineTo(stage::polar(arcRadius, -t));
        MCfi.moveTo(O.x + (arcRadius + 20) * std::cos(fi / 2),
                    O.y - (arcRadius + 20) * std::sin(fi / 2));
    }
}

// Where the curve is higher than the picture, the pen goes far above and comes down from there; one
// that begins so high has no line up to it.
template <class Sample>
void Rlc::drawCurve(stage::Colour colour, Sample sample) {
    constexpr double highest = -1200;  // px
    Drawing& ray = MCpaprsek.pen;
    ray.line(curveWidth, colour).moveTo(0, 0);
    for (int x = 0; x < maxX; ++x) {
        const double y = std::max(highest, pomerVeliciny2(sample(x)));
        if (x > 0 || y > highest)
            ray.lineTo(x, y);
        else
            ray.moveTo(x, y);
    }
}

void Rlc::pocitejGraf2() {
    showParts();
    MCR.visible = model.R > 0;
    MCXL.visible = model.L > 0;
    MCXC.visible = model.C > 0;
    MCZ.visible = model.hasAny();
    maxR = topOfScale();
    MCpaprsek.pen.clear();
    if (model.hasAny()) drawCurve(black, [this](double x) { return spocitejZ2(x); });
    if (model.C > 0) drawCurve(green, [this](double x) { return spocitejXC2(x); });
    if (model.L > 0) drawCurve(red, [this](double x) { return spocitejXL2(x); });
    if (model.R > 0) {
        const double y = pomerVeliciny2(lineR());
        MCpaprsek.pen.line(curveWidth, blue).moveTo(0, y).lineTo(maxX, y);
    }
    placeFrequencyMarks();
}

void Rlc::pocitejGraf3() {
    showParts();
    constexpr double top = 1.05 * stage::pi / 2;  // rad
    constexpr double jump = 95;                   // px: from one quarter turn to the other
    pomerY = top / maxY;
    MCpi2.y = O.y - stage::pi / 2 / pomerY;
    MCpi2m.y = O.y + stage::pi / 2 / pomerY;
    const auto height = [&](double x) { return pomerVeliciny3(spocitejFI3(x), top); };
    constexpr double letterX = 620;  // px: below the curve's end, or above it at the card's edge
    if (model.C > 0) {
        const double y = O.y + height(letterX - O.x), h = MCfi.height();
        MCfi.moveTo(letterX, y + (y + 2 * h < graphCard.bottom() ? 1.5 : -1.5) * h);
    } else {
        MCfi.moveTo(540, 365);
    }

    Drawing& ray = MCpaprsek.pen;
    ray.clear();
    ray.line(curveWidth, magenta).moveTo(0, 0);
    if (model.L > 0 || model.C > 0) {
        double before = height(0);
        if (kind.isParallel)
            ray.moveTo(0, before);
        else
            ray.lineTo(0, before);
        for (int x = 1; x < maxX; ++x) {
            const double y = height(x);
            if (model.R == 0 && std::abs(y - before) > jump)
                ray.moveTo(x, y);
            else
                ray.lineTo(x, y);
            before = y;
        }
    } else {
        ray.lineTo(maxX, 0);
        MCfi.y = 190;
    }
    placeFrequencyMarks();
}

void Rlc::placeFrequencyMarks() {
    const double half = maxX / 2.0;
    pomerX = docasnaF0() / half;
    MCf0.visible = model.resonates();
    MCf0.x = O.x + half;
    MCcaraHodnota.x = O.x + model.F / docasnaF0() * half;
    MCcaraHodnota.visible = MCcaraHodnota.x < graphCard.right();
}

}  // namespace kit
