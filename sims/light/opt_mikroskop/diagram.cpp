#include "sims/light/opt_mikroskop/diagram.h"

#include "common/art.h"
#include "sims/light/common/eye.h"
#include "sims/light/common/lens.h"
#include "sims/light/common/line.h"
#include "stage/formula.h"

namespace opt_mikroskop {

using kit::Line;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour orange = 0xFF9900;
constexpr double thingHeight = 16;      // px
constexpr double arrowHeadHeight = 10;  // px: the head of an image's arrow
constexpr double objectiveX = 50;       // px
constexpr double f1 = 37.25;            // px: the objective's focal length
constexpr double eyepieceX = 250;       // px
constexpr double eyepieceFocusX = 147;  // px: the eyepiece's focus keeps its place
constexpr stage::Point pupil{310, 47};  // px: here the light enters the eye

}  // namespace

Ray::Ray(const MCvysvetleni_49& diagram) : diagram(diagram), line(pen, diagram.prirustek) {}

void Ray::startLine() {
    pen.clear();
    pen.line(kit::strong, orange);
    line.start(diagram.thingTip());
}

void Ray::nastaveni() {
    zastavit();
    startLine();
    line.aimAt(bends().front());
    akce = true;
}

void Ray::zastavit() {
    akce = false;
    pozice = 0;
    dashPen = {.pokolika = diagram.pokolika};
}

void Ray::drawToEye(Point bend) {
    const double x = diagram.MCoko.x;
    pen.lineTo(x, Line::through(bend, diagram.MCobraz2.place()).y(x));
    line.start(bend);
    line.aimAt(diagram.MCobraz2.place());
}

void Ray::kresleni() {
    const std::vector<Point> points = bends();
    if (pozice < points.size()) {
        const bool atLens = line.growTo(points[pozice].x);
        line.draw();
        passed(line.end.x, false);
        if (atLens && ++pozice < points.size()) line.aimAt(points[pozice]);
    } else if (pozice == points.size()) {
        drawToEye(points.back());
        ++pozice;
    } else {
        const bool atEnd = line.growTo(diagram.MCobraz2.x - diagram.presah);
        line.draw(dashPen);
        dashPen.next();
        passed(line.end.x, true);
        if (!atEnd) return;
        akce = false;
        whenDone();
    }
}

void Ray::nakreslit() {
    startLine();
    const std::vector<Point> points = bends();
    for (const Point bend : points) pen.lineTo(bend);
    drawToEye(points.back());
    kit::DashPen dashPen{.pokolika = diagram.pokolika};
    while (line.end.x > diagram.MCobraz2.x - diagram.presah) {
        line.grow();
        line.draw(dashPen);
        dashPen.next();
    }
}

std::vector<Point> MCpaprsek1_60::bends() const {
    return {{diagram.MCspojka1.x, diagram.thingTip().y}, diagram.bend1};
}

void MCpaprsek1_60::passed(double x, bool back) {
    if (!back && x > diagram.MCobraz1.x) diagram.MCobraz1.visible = true;
    if (back && x < diagram.MCobraz2.x) diagram.MCobraz2.visible = true;
}

std::vector<Point> MCpaprsek2_61::bends() const { return {diagram.bend2}; }

MCvysvetleni_49::MCvysvetleni_49(std::function<void()> whenDone)
    : MCpaprsek1(add<MCpaprsek1_60>("MCpaprsek1", *this, std::move(whenDone))),
      MCpaprsek2(add<MCpaprsek2_61>("MCpaprsek2", *this)) {
    MCpredmet.y = -thingHeight;
    MCohnisko2.x = eyepieceFocusX;
    drawLenses();
    drawEye();
    MCobraz1.visible = MCobraz2.visible = false;
    vypocet(0);
}

// Its tip at (0, 0), pointing down; its shaft reaches up to the axis.
Item& MCvysvetleni_49::addArrow(const std::string& name, stage::Colour colour) {
    Item& item = add(name);
    item.art.fill(colour)
        .polygon({{0, 0}, {-5, -arrowHeadHeight}, {5, -arrowHeadHeight}})
        .endFill();
    Item& MCcara = item.add("MCcara");
    MCcara.y = -arrowHeadHeight;
    MCcara.art.fill(colour).rect(-1.5, -1, 3, 1).endFill();
    return item;
}

void MCvysvetleni_49::drawLenses() {
    kit::solidCard(art, {-margin, -above, width, above + below});
    MCosa.art.line(kit::thin, palette::softInk)
        .moveTo(-margin / 2, 0)
        .lineTo(width - 1.5 * margin, 0)
        .noLine();
    MCpaprsek3.art.fill(0xFFD84D).polygon({{-28, -2}, {-14, -2}, {-14, -6}, {-5, 0}});
    MCpaprsek3.art.polygon({{-28, 2}, {-14, 2}, {-14, 6}, {-5, 0}, {-14, 0}, {-28, 0}}).endFill();
    MCpredmet.art.line(kit::strong, palette::ink).moveTo(0, 5).lineTo(0, thingHeight).noLine();
    MCpredmet.art.fill(palette::ink).polygon({{0, 0}, {-4, 7}, {4, 7}}).endFill();
    for (const auto& [lens, height] : {std::pair{&MCspojka1, 84.0}, {&MCspojka2, 164.0}}) {
        Drawing glass;
        kit::drawLens(glass, height, true);
        lens->art.add(glass, {0.7, 0, 0, 1, 0, 0});
    }
    // Their letters stand where no light passes.
    const struct {
        Item& focus;
        const char* letter;
        Point place;
    } foci[] = {{MCohnisko1, "F_1", {-5, 3}},
                {MCohnisko12, "F_1'", {3, -24}},
                {MCohnisko2, "F_2", {-3, -24}}};
    for (const auto& mark : foci) {
        mark.focus.art.fill(palette::ink).circle(0, 0, 2.5).endFill();
        mark.focus.art.add(stage::formula(mark.letter, 17, palette::ink), stage::at(mark.place));
    }
}

// It looks the way that the light comes: up to the axis and on.
void MCvysvetleni_49::drawEye() {
    constexpr double r = 26;
    Drawing eye;
    kit::wholeEye(eye, r, 0.3);
    const double angle = -stage::radians(13);
    const Point middle = Point{0, pupil.y} + stage::polar(-kit::eyeLensX * r, angle);
    MCoko.art.add(eye, stage::turnedAt(middle, angle));
}

// The images stand where the rays meet; all lengths in px, the axis at y = 0.
void MCvysvetleni_49::vypocet(double posunJemny) {
    MCspojka1.x = objectiveX + posunJemny;
    MCohnisko1.x = objectiveX - f1 + posunJemny;
    MCohnisko12.x = objectiveX + f1 + posunJemny;
    MCspojka2.x = eyepieceX + posunJemny;
    MCoko.x = pupil.x + posunJemny;

    const double x = MCspojka2.x;
    const Point tip = thingTip(), middle{x, 0};
    const Line throughFocus = Line::through({MCspojka1.x, tip.y}, MCohnisko12.place());
    const Line throughMiddle = Line::through(tip, MCspojka1.place());
    const Point objectiveImage = crossing(throughFocus, throughMiddle);
    bend1 = {x, throughFocus.y(x)};
    bend2 = {x, throughMiddle.y(x)};

    const double f2 = x - eyepieceFocusX;
    const Point finalImage = crossing(Line::through({x, objectiveImage.y}, {x + f2, 0}),
                                      Line::through(objectiveImage, middle));
    for (const auto& [arrow, place] :
         {std::pair{&MCobraz1, objectiveImage}, {&MCobraz2, finalImage}}) {
        arrow->moveTo(place);
        arrow->child("MCcara")->setHeight(place.y - arrowHeadHeight);
    }
}

void MCvysvetleni_49::start() {
    hasStarted = true;
    MCpaprsek1.nastaveni();
    MCpaprsek2.nastaveni();
}

void MCvysvetleni_49::grow() {
    if (!hasStarted) return start();
    if (MCpaprsek1.grows()) MCpaprsek1.kresleni();
    if (MCpaprsek2.grows()) MCpaprsek2.kresleni();
}

void MCvysvetleni_49::nakreslit() {
    MCobraz1.visible = MCobraz2.visible = true;
    MCpaprsek1.zastavit();
    MCpaprsek1.nakreslit();
    MCpaprsek2.zastavit();
    MCpaprsek2.nakreslit();
}

}  // namespace opt_mikroskop
