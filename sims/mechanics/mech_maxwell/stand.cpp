// The stand: base, two rods with nuts and sleeves, the cross-bar that the threads are tied to.
#include "common/art.h"
#include "sims/mechanics/mech_maxwell/apparatus.h"
#include "sims/mechanics/mech_maxwell/energy_panel.h"
#include "stage/formula.h"

namespace mech_maxwell {

using stage::Colour;
using stage::Drawing;
using stage::Item;

namespace {

// px of the model
constexpr double baseHalfX = 100, baseHalfY = 125, baseThickness = 15;
constexpr double rodY = 90;   // the rods' distance from the middle
constexpr double tyckaR = 8;  // radius of the rods and of the cross-bar
constexpr double nutHeight = 10;
constexpr double vyska = 500, konec = 580;          // the sleeves' lower and upper ends
constexpr double sleeveRadius = 15, flatSide = 10;  // the flat side: so far from the axis
constexpr double barHeight = (vyska + konec) / 2;   // of the cross-bar
const double flatEdge = std::sqrt(sleeveRadius * sleeveRadius - flatSide * flatSide);

constexpr Point nutCorners[] = {{-26.5, 0}, {-13.25, 23}, {13.25, 23},
                                {26.5, 0},  {13.25, -23}, {-13.25, -23}};

constexpr Colour wood = 0xF0B578, woodSide = 0xE0A76F, woodEdge = 0xD5856A;
constexpr Colour metal = 0x999999, metalEdge = 0x666666, sleeve = 0x333333;

const std::vector<stage::Stop> rodTones{
    {0, 0x999999}, {155 / 255., 0xCCCCCC}, {185 / 255., 0xDDDDDD}, {195 / 255., 0xCCCCCC}};
const std::vector<stage::Stop> barTones{
    {60 / 255., 0xCCCCCC}, {70 / 255., 0xDDDDDD}, {100 / 255., 0xCCCCCC}, {1, 0x999999}};

// An upright strip from one point of the floor plan to another, between two heights.
void drawUpright(Drawing& pen, const SceneView& view, Point a, Point b, double bottom, double top) {
    view.face(pen, {{a.x, a.y, -bottom}, {b.x, b.y, -bottom}, {b.x, b.y, -top}, {a.x, a.y, -top}});
}

// A sleeve's end; its flat side looks to the stand's middle.
void drawSleeveEnd(Drawing& art, int side, Colour colour) {
    const double angle = stage::degrees(std::atan2(flatEdge, flatSide)), turn = side < 0 ? 0 : 180;
    art.line(tloustkaCary, 0)
        .fill(colour)
        .arc(0, 0, sleeveRadius, turn + angle, turn + 360 - angle)
        .endFill();
}

// The sum of energies on a plate at the base's front edge, in the colours of the energy panel.
void printSum(Drawing& art) {
    constexpr double size = 18, gap = 22;  // px
    constexpr stage::Rect plate{14, 152, 222, 44};
    art.line(0.5, woodEdge)
        .fill(0xFFFFFF, 0.92)
        .roundRect(plate.x, plate.y, plate.width, plate.height, 6)
        .endFill()
        .noLine();
    const stage::Rect fraction = stage::formula("{1}/{2}", size).bounds();
    const double y = plate.y + (plate.height - fraction.height) / 2 - fraction.y;
    Drawing sum;
    double x = 0;
    for (const Share& share : shares) {
        if (!*share.formula) continue;
        if (x > 0) sum.add(stage::formula("+", size), stage::at(x - (gap + 10) / 2, y));
        sum.add(stage::formula(share.formula, size, share.colour), stage::at(x, y));
        x += stage::formulaWidth(share.formula, size) + gap;
    }
    art.add(sum, stage::at(plate.x + (plate.width - x + gap) / 2, 0));
}

}  // namespace

void Apparatus::buildStand() {
    for (const Rod* rod : {&leftRod, &rightRod}) {
        Drawing& nut = rod->nutTop.art;
        nut.line(tloustkaCary, metalEdge).fill(0xC2C2C2);
        std::vector<Point> corners;
        for (const Point& corner : nutCorners) corners.push_back({corner.y, -corner.x});
        nut.polygon(corners).endFill();
        nut.line(0.75, 0xDDDDDD).circle(0, 0, 19);
        drawSleeveEnd(rod->sleeveBottom.art, rod->side, sleeve);
        drawSleeveEnd(rod->sleeveTop.art, rod->side, 0x5A5A5A);
    }
    MChrazdaL.art
        .fill(stage::Gradient{.stops = barTones, .box = {-tyckaR, -tyckaR, 2 * tyckaR, 2 * tyckaR}})
        .circle(0, 0, tyckaR)
        .endFill();

    printSum(MCvzorec.art);

    // What the base says of the apparatus: its makers in front, its measures at the side.
    const Colour lettering = kit::tone(wood).edge;
    MCwww.art.add(stage::formula("[Kabinet]", 11, lettering), {0.8, 0, 0, 1, 10, 1});
    MCmail.art.add(stage::formula(dimensions, 13, stage::palette::ink), {0, -1, 1, 0, 0, -8});
}

void Apparatus::drawStand() {
    drawBase();
    drawRod(leftRod);
    drawRod(rightRod);
    drawSleeves();
    drawCrossBar();
    MChrazdaL.setMatrix(view.onSide({0, -rodY + flatSide, -barHeight}));
    MCmail.setMatrix(view.onSide({-baseHalfX, baseHalfY, 0}));
    MCvzorec.setMatrix(view.onFloor({baseHalfX, -baseHalfY, 0}));
    MCwww.setMatrix(view.onFront({-baseHalfX, -baseHalfY, 0}));
}

void Apparatus::drawBase() {
    const double x = baseHalfX, y = baseHalfY, z = baseThickness;
    Drawing& pen = MCpodstava.pen;
    MCpodstava.moveTo(view.origin);
    pen.clear();
    for (const double margin : {2, 6, 10}) {  // its shadow on the floor, soft at the edge
        const double X = x + margin, Y = y + margin;
        pen.fill(stage::palette::ink, 0.05);
        view.face(pen, {{-X, -Y, z}, {X, -Y, z}, {X, Y, z}, {-X, Y, z}});
    }
    pen.line(tloustkaCary, woodEdge).fill(wood);
    view.face(pen, {{-x, -y, 0}, {x, -y, 0}, {x, y, 0}, {-x, y, 0}});
    pen.fill(woodSide);
    view.face(pen, {{-x, y, 0}, {x, y, 0}, {x, y, z}, {-x, y, z}});
    pen.fill(woodSide);
    view.face(pen, {{-x, -y, 0}, {-x, y, 0}, {-x, y, z}, {-x, -y, z}});
    pen.endFill();
}

void Apparatus::drawRod(const Rod& rod) {
    const double y = rod.side * rodY;
    rod.nutTop.setMatrix(view.onFloor({0, y, -nutHeight}));
    rod.sleeveBottom.setMatrix(view.onFloor({0, y, -vyska}));
    rod.sleeveTop.setMatrix(view.onFloor({0, y, -konec}));

    const Point foot = view.image({0, y, -nutHeight}), top = view.image({0, y, -konec});
    const double r = tyckaR;
    const stage::Gradient shine{.stops = rodTones,
                                .box = {foot.x - r, top.y, 2 * r, foot.y - top.y}};
    Drawing& pen = rod.shaft.pen;
    rod.shaft.moveTo(view.origin);
    pen.clear();
    pen.fill(shine).rect(foot.x - r, top.y, 2 * r, foot.y - top.y).endFill();
    pen.line(tloustkaCary, metalEdge);
    for (const double x : {foot.x - r, foot.x + r}) pen.moveTo(x, foot.y).lineTo(x, top.y);

    // Its round foot on the nut.
    const double depth = r * std::abs(std::sin(stage::radians(view.otoceniX)));
    rod.foot.moveTo(view.origin);
    rod.foot.pen.clear();
    rod.foot.pen.line(tloustkaCary, metalEdge)
        .fill(shine)
        .ellipse(foot.x, foot.y, r, depth)
        .endFill();
    drawNut(rod);
}

void Apparatus::drawNut(const Rod& rod) {
    Drawing& pen = rod.nut.pen;
    rod.nut.moveTo(view.origin);
    pen.clear();
    pen.line(tloustkaCary, metalEdge);
    const auto drawFace = [&](int i, int j) {
        const Point axis{0, rod.side * rodY};
        pen.fill(metal);
        drawUpright(pen, view, axis + nutCorners[i], axis + nutCorners[j], 0, nutHeight);
    };
    if (view.otoceniZ > -30) drawFace(2, 3);  // else it faces away
    drawFace(1, 2);
    drawFace(5, 0);
    drawFace(0, 1);
    pen.endFill();
}

void Apparatus::drawSleeves() {
    // Where the outline of the round part lies, unless the flat side cuts it away.
    const double Z = stage::radians(view.otoceniZ);
    const Point across = stage::polar(sleeveRadius, -Z);
    const bool showsOutline = std::abs(Z) < std::atan2(flatSide, flatEdge);

    const auto drawPart = [&](Item& item, Point a, Point b) {
        item.pen.noLine().fill(sleeve);
        drawUpright(item.pen, view, a, b, vyska, konec);
        item.pen.endFill().line(tloustkaCary, 0);
        for (const Point& edge : {a, b}) {
            const Point bottom = view.image({edge.x, edge.y, -vyska}),
                        top = view.image({edge.x, edge.y, -konec});
            item.pen.moveTo(bottom).lineTo(top);
        }
    };
    for (Item* item : {leftRod.flatSide, &leftRod.roundSide, &rightRod.roundSide}) {
        item->moveTo(view.origin);
        item->pen.clear();
    }
    const Point leftAxis{0, -rodY}, rightAxis{0, rodY};
    const Point near{-flatEdge, flatSide}, far{flatEdge, flatSide};  // the flat side's edges
    if (showsOutline) drawPart(*leftRod.flatSide, leftAxis + far, leftAxis + across);
    drawPart(*leftRod.flatSide, leftAxis + near, leftAxis + far);
    drawPart(leftRod.roundSide, leftAxis - across, leftAxis + near);
    drawPart(rightRod.roundSide,
             showsOutline ? rightAxis - across : rightAxis + Point{-flatEdge, -flatSide},
             rightAxis + across);
}

void Apparatus::drawCrossBar() {
    const double end = rodY - flatSide;
    kit::cylinder(MChrazdicka, view, {0, -end, -barHeight}, {0, end, -barHeight}, tyckaR, barTones,
                  {.width = tloustkaCary, .colour = hrazdaBarva});
    // The knots of the threads, on top of the bar.
    Drawing& pen = MChrazdicka.pen;
    for (const int side : {-1, 1}) {
        const auto point = [&](double x, double y, double z) {
            return view.onScene({x, side * (provazNahore + y), -(barHeight + tyckaR + z)}) -
                   MChrazdicka.place();
        };
        const Point knot = point(0, 0, 0), ends[] = {point(-3, 1, 5), point(3, 1, 5)};
        pen.noLine().fill(provazBarva).circle(knot, 1.5).endFill();
        pen.line(1, provazBarva).polyline({ends[0], knot, ends[1]});
    }
}

}  // namespace mech_maxwell
