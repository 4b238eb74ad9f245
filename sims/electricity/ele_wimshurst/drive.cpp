// The drive: a crank turns two wheels, and a belt from each turns a disc. One belt is crossed, so
// that the discs turn against each other.
#include <algorithm>

#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;

namespace {

// px along the axle
constexpr double posunRumpal = 80;  // between the outer faces of the two wheels, and of the pulleys
constexpr double wheelThickness = 10;
constexpr double outer = posunRumpal / 2, inner = outer - wheelThickness;
constexpr double gripFrom = 160, gripTo = 210;  // the crank's grip

// px: radii. For each turn of the crank a disc turns `rim` / its pulley's radius times.
constexpr double shaftRadius = 10;
constexpr double frontPulley = 42, backPulley = 45.5;
constexpr double rim = 100, rimInside = 78, hub = 22.5, flange = 3;
constexpr double spokeStart = 20, spokeWidth = 22;  // a spoke's inner end, its width

constexpr Colour barvaRumpal[] = {0x333333, 0x666666, 0x999999};  // outline, outside, inside
constexpr Colour lightBelt = 0xB96927, darkBelt = 0x995319;
constexpr double beltWidth = 4;  // px

stage::Gradient metal(double r, Colour colour) {
    const kit::Tone t = kit::tone(colour);
    return {.stops = {{0, t.shine}, {0.45, t.lit}, {1, t.shaded}},
            .box = {-r, -r, 2 * r, 2 * r},
            .turn = 45};
}

// A pulley's face: a flange with holes that show how it turns. Returns the holes.
Item& drawPulley(Item& pulley, double radius) {
    Item& MCkladkaPozadi = pulley.add("MCkladkaPozadi");
    const double r = radius + flange;
    pulley.art.line(1, barvaRumpal[0]).fill(metal(r, 0xA9B3BC)).circle(0, 0, r).endFill().noLine();
    for (int k = 0; k < 5; ++k) {
        const double a = stage::radians(72 * k);
        MCkladkaPozadi.art.line(0.75, barvaRumpal[0]).fill(0x4C565F);
        MCkladkaPozadi.art.circle(stage::polar(26, a), 6.5).endFill().noLine();
    }
    return MCkladkaPozadi;
}

// A wheel's face: a disc with four windows between its spokes.
void drawWheelFace(Drawing& art) {
    constexpr Colour castIron = 0xB4BEC7;
    const double w = spokeWidth / 2;
    art.line(1, barvaRumpal[0]).fill(castIron).circle(0, 0, rim + flange);
    for (int k = 0; k < 4; ++k) {
        std::vector<Point> window;
        const auto arc = [&](double r, bool backwards) {
            const double from = std::asin(w / r), to = stage::pi / 2 - from;
            for (int i = 0; i <= 12; ++i) {
                const double t = (backwards ? 12 - i : i) / 12.0;
                const double a = from + (to - from) * t + k * stage::pi / 2;
                window.push_back(stage::polar(r, a));
            }
        };
        arc(rimInside, false);
        arc(hub, true);
        art.polygon(window);
    }
    art.endFill();
    art.circle(0, 0, hub);
    art.line(1, 0xFFFFFF, 0.5).circle(0, 0, rim - 3).noLine();
}

// The end of the shaft, seen from the front.
void drawShaftEnd(Drawing& art) {
    art.line(0.75, barvaOsa).fill(metal(shaftRadius, 0xD5DBE0)).circle(0, 0, shaftRadius);
    art.endFill().noLine();
}

}  // namespace

void Machine::buildDrive() {
    turnWithFrontDisc.push_back(&drawPulley(MCkladkaFront, frontPulley));
    turnWithBackDisc.push_back(&drawPulley(MCkladkaBack, backPulley));
    drawPulley(MCkladkaFront2, frontPulley);  // of their far faces one sees the flange only
    drawPulley(MCkladkaBack2, backPulley);
    for (Film* wheel : {&MCrumpalFront, &MCrumpalFront2, &MCrumpalBack, &MCrumpalBack2}) {
        Item& MCrumpalVnitrek = wheel->add("MCrumpalVnitrek");
        drawWheelFace(MCrumpalVnitrek.art);
        turnWithWheels.push_back(&MCrumpalVnitrek);
    }
    for (Film* end : {&MCosaVpredu, &MCosaVpredu2, &MCosaVzadu}) drawShaftEnd(end->art);
}

void Machine::nakresliKladku() {
    view.layAcross(MCkladkaFront, {-outer, 0, 0});
    view.layAcross(MCkladkaFront2, {-inner, 0, 0});
    view.layAcross(MCkladkaBack, {inner, 0, 0});
    view.layAcross(MCkladkaBack2, {outer, 0, 0});
    const auto drawSide = [this](Item& layer, const Cylinder& pulley) {
        Drawing& pen = wiped(layer);
        pen.line(tloustkaCary, barvaRumpal[0]).fill(barvaRumpal[1]);
        nearHalf(pen, view, pulley);
        pen.endFill();
    };
    drawSide(MCpaprsekKladkaFront, {discAxis, frontPulley, -outer, -inner});
    drawSide(MCpaprsekKladkaBack, {discAxis, backPulley, inner, outer});
}

void Machine::nakresliRumpal() {
    view.layAcross(MCrumpalFront, {-outer, 0, OSA_Y});
    view.layAcross(MCrumpalFront2, {-inner, 0, OSA_Y});
    view.layAcross(MCrumpalBack, {inner, 0, OSA_Y});
    view.layAcross(MCrumpalBack2, {outer, 0, OSA_Y});
    drawWheel(wiped(MCpaprsekRumpalFront), -outer, -inner);
    drawWheel(wiped(MCpaprsekRumpalBack), outer, inner);
}

// What lies between the faces of a wheel: the inside of its rim, the spokes' sides before and
// behind the hub, the outside of the rim.
void Machine::drawWheel(Drawing& pen, double outerX, double innerX) {
    struct SpokeSide {
        double depth;
        std::vector<Point> corners;
    };
    std::vector<SpokeSide> spokeSides;
    const double OTOCENI2D_START = stage::radians(model.otoceniRumpal);
    for (int k = 0; k < 4; ++k) {
        for (const double side : {-spokeWidth / 2, spokeWidth / 2}) {
            const auto point = [&](double x, double r) {
                return kit::dejOtoceni(OTOCENI2D_START + k * stage::pi / 2, {x, -r, OSA_Y + side},
                                       {0, 0, OSA_Y});
            };
            spokeSides.push_back(
                {view.depth(point(outerX, spokeStart)),
                 {view.onLayer(point(outerX, spokeStart)), view.onLayer(point(outerX, rimInside)),
                  view.onLayer(point(innerX, rimInside)),
                  view.onLayer(point(innerX, spokeStart))}});
        }
    }
    std::sort(spokeSides.begin(), spokeSides.end(),
              [](const SpokeSide& a, const SpokeSide& b) { return a.depth > b.depth; });
    const auto drawSpokes = [&](bool behindHub) {
        for (const SpokeSide& spokeSide : spokeSides) {
            if ((spokeSide.depth > view.depth({outerX, 0, OSA_Y})) != behindHub) continue;
            pen.fill(barvaRumpal[2]).polygon(spokeSide.corners).endFill();
        }
    };

    pen.line(tloustkaCary, barvaRumpal[0]).fill(barvaRumpal[2]);
    farHalf(pen, view, {driveAxis, rimInside, outerX, innerX});
    pen.endFill();
    drawSpokes(true);
    pen.fill(barvaRumpal[2]);
    nearHalf(pen, view, {driveAxis, hub, outerX, innerX});
    pen.endFill();
    drawSpokes(false);
    pen.fill(barvaRumpal[1]);
    nearHalf(pen, view, {driveAxis, rim, outerX, innerX});
    pen.endFill();
}

void Machine::nakresliOsu() {
    const struct {  // the pieces that one sees
        Item& layer;
        double from, to;  // px along the axle
    } OSA[]{{MCpaprsekOsa0, -105, -100},
            {MCpaprsekOsa1, -90, -40},
            {MCpaprsekOsa2, -30, 30},
            {MCpaprsekOsa3, 40, 90},
            {MCpaprsekOsa4, 100, 160}};
    for (const auto& [layer, from, to] : OSA)
        drawRod(wiped(layer), {driveAxis, shaftRadius, from, to});
}

void Machine::nakresliKliku() {
    const double ROTACE_RAD = stage::radians(model.ROTACE);
    const auto turned = [&](Point3 p) { return kit::dejOtoceni(ROTACE_RAD, p, {0, 0, OSA_Y}); };
    const auto isNearer = [&](Point3 a, Point3 b) {
        return view.depth(turned(a)) < view.depth(turned(b));
    };
    Drawing& pen = wiped(MCpaprsekKlika);
    pen.line(tloustkaCary, barvaTmavsi);

    const Point3 grip = turned({0, 140, OSA_Y});
    pen.fill(0x000000);
    nearHalf(pen, view, {{grip.y, grip.z}, shaftRadius, gripFrom, gripTo});
    pen.endFill();

    // The arm from the shaft to the grip, which points to the right at 0 degrees. One sees its
    // front face, and the nearer one of its two sides and of its two ends.
    constexpr double front = gripFrom, back = gripFrom + 10, shaftEnd = -15, gripEnd = 155,
                     top = OSA_Y - 15, bottom = OSA_Y + 15;
    const double side = isNearer({back, 0, top}, {back, 0, bottom}) ? top : bottom;
    const double end = isNearer({back, gripEnd, 0}, {back, shaftEnd, 0}) ? gripEnd : shaftEnd;
    Line crank = line(pen);
    crank.face(0x999999, {turned({front, shaftEnd, side}), turned({front, gripEnd, side}),
                          turned({back, gripEnd, side}), turned({back, shaftEnd, side})});
    crank.face(0x666666, {turned({front, end, top}), turned({front, end, bottom}),
                          turned({back, end, bottom}), turned({back, end, top})});
    crank.face(0x333333, {turned({front, shaftEnd, top}), turned({front, gripEnd, top}),
                          turned({front, gripEnd, bottom}), turned({front, shaftEnd, bottom})});
}

// --- The belts

void Machine::nakresliRemen() {
    drawFrontBelt(-outer + posunRemene);
    drawBackBelt(inner + posunRemene);
}

// Over the top of a pulley, from one angle to another.
void Machine::beltOverPulley(Line& belt, double x, double r, double from, double to) const {
    belt.from(discAxis.point(x, r, from));
    for (double angle = from + 1; angle < to; ++angle) belt.to(discAxis.point(x, r, angle));
    belt.to(discAxis.point(x, r, to));
}

// Down a wheel from an angle towards its lowest point, up to the first point that lies more than
// `limit` px behind the wheel's middle.
void Machine::beltDownWheel(Line& belt, double x, double from, double limit) const {
    const double bottom = 90, sign = from < bottom ? 1 : -1;
    const double middle = view.depth({x, 0, OSA_Y});
    for (double angle = from; sign * angle <= sign * bottom; angle += sign) {
        const Point3 point = driveAxis.point(x, rim, angle);
        belt.to(point);
        if (view.depth(point) > middle + limit) return;
    }
}

// Crossed: its runs meet where they divide the way between the axles as the radii do. Each leaves
// the pulley 30 degrees below its middle and comes to the wheel 30 degrees above the wheel's.
void Machine::drawFrontBelt(double x) {
    const Point3 crossing{x, 0, OSA_Y * frontPulley / (frontPulley + rim)};
    constexpr double limit = 62;
    Drawing &topPen = wiped(MCpaprsekRemen1), &frontPen = wiped(MCpaprsekRemenRumpal1Front),
            &backPen = wiped(MCpaprsekRemenRumpal1Back);
    Line top = line(topPen), front = line(frontPen), back = line(backPen);
    for (Drawing* pen : {&topPen, &frontPen, &backPen}) pen->line(beltWidth, darkBelt);

    beltOverPulley(top, x, frontPulley, 150, 390);
    top.to(crossing);
    topPen.line(beltWidth, lightBelt);
    top.from(discAxis.point(x, frontPulley, 150)).to(crossing);

    front.from(crossing).to(driveAxis.point(x, rim, 210));
    frontPen.line(beltWidth, lightBelt);
    front.from(crossing);
    beltDownWheel(front, x, -30, limit);

    back.from(driveAxis.point(x, rim, 210));
    beltDownWheel(back, x, 210, limit);
}

// Open: its two runs touch the pulley and the wheel at the same angle.
void Machine::drawBackBelt(double x) {
    // Degrees from the top to where the runs touch.
    const double beta = stage::degrees(std::acos((rim - backPulley) / OSA_Y));
    const double left = -90 - beta, right = -90 + beta;
    // The middle of a run: its upper half is drawn with the pulley, its lower half with the wheel.
    const auto middle = [x](double angle) {
        return (discAxis.point(x, backPulley, angle) + driveAxis.point(x, rim, angle)) * 0.5;
    };
    Drawing &topPen = wiped(MCpaprsekRemen2), &frontPen = wiped(MCpaprsekRemenRumpal2Front),
            &backPen = wiped(MCpaprsekRemenRumpal2Back);
    Line top = line(topPen), front = line(frontPen), back = line(backPen);
    for (Drawing* pen : {&topPen, &frontPen, &backPen}) pen->line(beltWidth, lightBelt);

    beltOverPulley(top, x, backPulley, left, right);
    top.to(middle(right));
    top.from(discAxis.point(x, backPulley, left)).to(middle(left));
    front.from(middle(right));
    beltDownWheel(front, x, right, 0);
    back.from(middle(left)).to(driveAxis.point(x, rim, left));
}

}  // namespace ele_wimshurst
