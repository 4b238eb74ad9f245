#include "sims/light/common/lens.h"

namespace kit {

using stage::Point;

namespace {

constexpr double osaY = RayDiagram::osaY;

}  // namespace

Lens::Lens(stage::Module& scene, const Form& form)
    : diagram(scene,
              {.converges = form.converges,
               .reflects = false,
               .ohnisko = 91.5,
               .a1 = 274,
               .height = 152.1},
              {.placeMarks = [this] { placeMarks(); },
               .paths = [this] { return paths(); },
               .drawPointerRay = [this](stage::Drawing& d, Point p) { drawPointerRay(d, p); }}),
      converges(form.converges),
      margin(form.margin),
      MC_F1(diagram.addMark("MC_F1", "F", converges ? -1 : 1)),
      MC_F2(diagram.addMark("MC_F2", "F'", converges ? -1 : 1)),
      MC_C1(diagram.addMark("MC_C1", "2F", converges ? -1 : 1)),
      MC_C2(diagram.addMark("MC_C2", "2F'", converges ? 1 : -1)) {
    stage::Drawing lens;
    drawLens(lens, RayDiagram::maxY - 2 * margin, converges);
    scene.art.add(lens, stage::at(diagram.vertex().x, osaY));
    diagram.raisePanel();  // no mark lies on its formulas
}

// The first focus is the one that rays are aimed at to leave the lens parallel.
void Lens::placeMarks() {
    const double side = converges ? -1 : 1, x = diagram.vertex().x;
    diagram.placeFocus(MC_F1, x + side * diagram.ohnisko());
    diagram.placeFocus(MC_F2, x - side * diagram.ohnisko());
    diagram.placeCentre(MC_C1, x + side * diagram.polomer());
    diagram.placeCentre(MC_C2, x - side * diagram.polomer());
}

std::vector<RayPath> Lens::paths() {
    const Point T = diagram.objectTip(), O = diagram.vertex(), F1 = MC_F1.place(),
                F2 = MC_F2.place();
    const bool isVirtual = diagram.imageTip().x < O.x;
    // From the lens on, and dashed backwards where the image is virtual.
    const auto beyondLens = [isVirtual](Point entry, Point L, Point direction) {
        RayPath path{{entry, L, toEdge(L, direction)}, {}, {}};
        if (isVirtual) path.dashes = {L, toEdge(L, direction * -1)};
        return path;
    };
    const RayPath throughMiddle{{toEdge(T, T - O), toEdge(T, O - T)}, {}, {}};
    const Point L2{O.x, T.y};
    const RayPath parallel = beyondLens(toEdge(T, {-1, 0}), L2, converges ? F2 - L2 : L2 - F2);
    const Point direction = rightwards(F1 - T), L3 = T + direction * ((O.x - T.x) / direction.x),
                entry = toEdge(T, direction * -1);
    RayPath throughFocus = beyondLens(entry, L3, {1, 0});
    if (L3.y < margin || L3.y > RayDiagram::maxY - margin)
        throughFocus = {{entry, toEdge(T, direction)}, {}, {}, false};  // past the lens
    if (!converges) {
        throughFocus.guide = {L3, F1};  // where it was aimed at
        throughFocus.guideAtBend = true;
    }
    return {throughMiddle, parallel, throughFocus};
}

void Lens::drawPointerRay(stage::Drawing& d, Point P) {
    const Point T = diagram.objectTip(), direction = rightwards(T - P),
                L = P + direction * ((diagram.vertex().x - P.x) / direction.x),
                entry = toEdge(P, direction * -1);
    if (L.y < margin || L.y > RayDiagram::maxY - margin) {
        d.polyline({beyondEdge(P, entry), beyondEdge(P, toEdge(P, direction))});
        return;
    }
    const Point I = diagram.imageTip(), onwards = rightwards(I - L);
    d.polyline({beyondEdge(L, entry), L, beyondEdge(L, toEdge(L, onwards))});
    if (I.x < diagram.vertex().x) {
        d.line(1.25, 0xE0A800);
        drawDashes(d, L, beyondEdge(L, toEdge(L, onwards * -1)));
    }
}

void drawLens(stage::Drawing& d, double height, bool converges) {
    const double h = height / 2, rim = converges ? 0.5 : 9, middle = converges ? 11 : 2;
    const stage::Gradient glass{
        .stops = {{0, 0x9CCBEA, 0.55}, {0.5, 0xE8F5FD, 0.55}, {1, 0x9CCBEA, 0.55}},
        .box = {-11, -h, 22, height}};
    d.line(1.25, 0x4E8DB8)
        .fill(glass)
        .moveTo(-rim, -h)
        .curveTo(-2 * middle + rim, 0, -rim, h)
        .lineTo(rim, h)
        .curveTo(2 * middle - rim, 0, rim, -h)
        .lineTo(-rim, -h)
        .endFill()
        .noLine();
}

}  // namespace kit
