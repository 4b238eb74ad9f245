// The wheel, its axle and the two threads with what is still wound of them.
#include "sims/mechanics/mech_maxwell/apparatus.h"

namespace mech_maxwell {

using stage::Colour;
using stage::Drawing;
using stage::Item;

namespace {

// px of the model
constexpr double halfThickness = 8;  // of the disc
constexpr double halfAxle = 60;      // its length
constexpr double threadTop = 532;    // where the threads leave the cross-bar, its underside
constexpr double stupen2 = 0.5;      // step along a wound thread
// How far a thread moves along the axle:
constexpr double windingOffset = 1 / (2 * stage::pi * setrvacnikRsmall);  // for each px wound
constexpr double posunProvaz = 12 / (maxVyskaStart - minVyska);  // for each px that has run off
constexpr Colour edge = 0x666666;
const stage::LineStyle hairline{.width = tloustkaCary, .colour = edge};
constexpr Point3 alongAxle{0, 1, 0};

const std::vector<stage::Stop> tones{
    {0, 0xCCCCCC}, {50 / 255., 0xDDDDDD}, {205 / 255., 0xCCCCCC}, {1, 0x999999}};

// A circle around the axle, drawn from the wheel's centre.
void drawCircle(Item& item, const SceneView& view, Point3 centre, double y, double radius) {
    std::vector<Point> points;
    const int step = radius > 10 ? 2 : 10;  // degrees
    for (int t = 0; t < 360; t += step) {
        const double angle = stage::radians(t);
        points.push_back(view.image({radius * std::cos(angle), y, radius * std::sin(angle)}));
    }
    item.moveTo(view.onScene(centre));
    item.pen.clear();
    item.pen.line(hairline)
        .fill(kit::shine(view, alongAxle, {}, radius, tones))
        .polygon(points)
        .endFill();
}

// The disc's pattern: six coloured fields between two radii.
constexpr double inner = 11, outer = 54;
constexpr Colour colours[] = {0xE4572E, 0xF3A712, 0xF5E04B, 0x4CAF6E, 0x2E86DE, 0x8E5BC0};
constexpr Colour mixed = 0xA6997C;  // their mean

void drawPattern(Drawing& art) {
    for (int i = 0; i < 6; ++i) {
        const double from = 60 * i + 1, to = 60 * i + 59;
        const auto point = [](double r, double angle) {
            return stage::polar(r, stage::radians(angle));
        };
        std::vector<Point> field;
        for (double angle = from; angle <= to; angle += 3) field.push_back(point(outer, angle));
        field.push_back(point(inner, to - 4));
        field.push_back(point(inner, from + 4));
        art.fill(colours[i]).polygon(field).endFill();
    }
}

}  // namespace

void Apparatus::buildFlywheel() {
    const stage::Rect face{-setrvacnikRbig, -setrvacnikRbig, 2 * setrvacnikRbig,
                           2 * setrvacnikRbig};
    MCsetrvacnikR2.art.line(hairline)
        .fill(stage::Gradient{.stops = {{0, 0xDDDDDD}, {1, 0xCCCCCC}}, .box = face})
        .circle(0, 0, setrvacnikRbig)
        .endFill();
    drawPattern(MCbarvy.art);
    blur.art.fill(mixed).circle(0, 0, outer).circle(0, 0, inner).endFill();
    rightHalf.rightEnd->art.line(0.5, edge).fill(0xDDDDDD).circle(0, 0, setrvacnikRsmall).endFill();
    for (int i = 1; i <= 3; ++i) {  // soft at its edge
        const double margin = 3 - 2 * i;
        shadow.art.fill(0x5A3A1A, 0.12)
            .roundRect(-halfThickness - margin, -setrvacnikRbig - margin,
                       2 * (halfThickness + margin), 2 * (setrvacnikRbig + margin), 4)
            .endFill();
        shadow.art.fill(0x5A3A1A, 0.12)
            .roundRect(-halfAxle - margin, -setrvacnikRsmall - margin, 2 * (halfAxle + margin),
                       2 * (setrvacnikRsmall + margin), 4)
            .endFill();
    }
}

void Apparatus::udelejSetrvacnik() {
    const Point3 centre{model.posunKyvadla(), 0, -model.poloha}, halfDisc{0, halfThickness, 0};
    shadow.setMatrix(view.onFloor({centre.x, 0, 0}));
    shadow.alpha = 1 - 0.8 * model.poloha / maxVyskaStart;

    kit::cylinder(MCsetrvacnikC, view, centre - halfDisc, centre + halfDisc, setrvacnikRbig, tones,
                  hairline);
    drawCircle(MCsetrvacnikL, view, centre, -halfThickness, setrvacnikRbig);
    // Seen from this side, so that the pattern turns as the axle does.
    MCsetrvacnikR2.setMatrix(view.plane(centre + halfDisc, {0, 0, 1}, {1, 0, 0}));
    MCbarvy.rotation = model.polohaUhel;
    // The faster it spins, the more its colours run together.
    blur.alpha = 0.4 * std::sqrt(model.energy().rotational / EnergieCelkem);

    drawHalf(leftHalf, centre);
    drawHalf(rightHalf, centre);
    drawCircle(leftHalf.leftEnd, view, centre, -halfAxle, setrvacnikRsmall);
    drawCircle(rightHalf.leftEnd, view, centre, halfThickness, setrvacnikRsmall);
    rightHalf.rightEnd->setMatrix(view.onSide(centre + Point3{0, halfAxle, 0}));
}

void Apparatus::drawHalf(const Half& half, Point3 centre) {
    const int side = half.side;
    kit::cylinder(half.axle, view, centre + Point3{0, side * halfThickness, 0},
                  centre + Point3{0, side * halfAxle, 0}, setrvacnikRsmall, tones,
                  {.width = tloustkaCary, .colour = hrazdaBarva});

    const double theta = model.polohaUhelR(), sense = model.faze ? 1 : -1;
    const double wound = model.poloha - minVyska - dojezd;  // px of thread on the axle
    // Where its end is fastened, and where it leaves the axle.
    const double fastenedAt = provazNahore + (model.maxVyska - minVyska - dojezd) * posunProvaz;
    const double leavesAt = provazNahore + (model.maxVyska - model.poloha - dojezd) * posunProvaz;
    const auto fromAxis = [](double angle) {
        return Point3{setrvacnikRsmall * std::cos(angle), 0, -setrvacnikRsmall * std::sin(angle)};
    };
    const auto onAxis = [&](double y) { return centre + Point3{0, side * y, 0}; };

    const Point fastening = view.image(onAxis(fastenedAt) + fromAxis(theta));
    for (Item* item : {&half.coil, &half.threadBehind, &half.threadInFront}) {
        item->moveTo(view.origin);
        item->pen.clear();
    }
    Drawing& pen = half.coil.pen;
    if (view.inFront(fromAxis(theta))) pen.fill(provazBarva).circle(fastening, 0.75).endFill();
    pen.line(1, provazBarva).moveTo(fastening);
    for (double d = 0; d <= wound; d += stupen2) {
        const Point3 loop = fromAxis(theta + sense * d / setrvacnikRsmall);
        const Point point = view.image(onAxis(fastenedAt - d * windingOffset) + loop);
        if (view.inFront(loop))
            pen.lineTo(point);
        else
            pen.moveTo(point);  // behind the axle
    }

    const Point lower =
        wound > 0 ? view.image(onAxis(leavesAt) + fromAxis(model.uhelUchytu())) : fastening;
    const Point upper = view.image({0, side * provazNahore, -threadTop});
    Item& thread = model.faze ? half.threadBehind : half.threadInFront;
    thread.pen.line(1, provazBarva).moveTo(lower).lineTo(upper);
}

}  // namespace mech_maxwell
