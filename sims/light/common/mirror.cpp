#include "sims/light/common/mirror.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/circles.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double osaY = RayDiagram::osaY;
constexpr double maxUkazovatkoV = osaY - RayDiagram::handleSize / 2 - 4;  // px: the tallest object

// The angle of a line, whichever way it is followed: 0 to pi.
double angleOfLine(Point direction) {
    const double a = std::atan(direction.y / direction.x);
    return a < 0 ? a + stage::pi : a;
}

// The angle by which a ray errs, in percent of a right angle: the larger, the fewer decimals.
std::string zaokrouhliChybu(double angle) {
    const double p = 100 * std::abs(angle) / (stage::pi / 2);
    const double factor = p < 1 ? 1000 : p < 10 ? 100 : 10;
    return stage::text(stage::rounded(p * factor) / factor) + "%";
}

// Degrees: where the half circle of a mirror begins. It goes on clockwise.
double startAngle(bool isConcave) { return isConcave ? -90 : 90; }

}  // namespace

void drawMirror(stage::Drawing& d, Point centre, double radius, bool isConcave) {
    constexpr int steps = 90;
    constexpr stage::Colour glass = 0xCFEDF3;
    const double from = startAngle(isConcave), to = from + 180;
    const double frontRadius = isConcave ? radius + 1 : radius - 1;
    const double backRadius = isConcave ? radius + glassDepth : std::max(radius - glassDepth, 1.0);
    std::vector<Point> band;
    for (int i = 0; i <= 2 * steps + 1; ++i) {
        const bool isFront = i <= steps;
        const double a = stage::radians(from +
                                        (to - from) * (isFront ? i : 2 * steps + 1 - i) / steps),
                     r = isFront ? frontRadius : backRadius;
        band.push_back(centre + stage::polar(r, a));
    }
    d.fill(glass).polygon(band).endFill();
    d.line(3, 0x7F9DAE).arc(centre.x, centre.y, backRadius, from, to);  // its dark back
    d.line(1.5, 0x0000FF).arc(centre.x, centre.y, radius, from, to).noLine();
}

void drawShadow(stage::Drawing& d, Point centre, double radius, bool isConcave) {
    constexpr int steps = 60;
    std::vector<Point> outline;
    for (int i = 0; i <= steps; ++i) {
        const double angle = startAngle(isConcave) + 180.0 * i / steps;
        outline.push_back(centre + stage::polar(radius, stage::radians(angle)));
    }
    // The shadow fades from the vertex on, to all sides.
    const double length = std::min(330.0, 1.2 * radius);  // px: farther on it is light
    const double vertexX = outline[steps / 2].x;
    const double y1 = outline.front().y, y2 = outline.back().y;
    outline.insert(outline.end(), {{vertexX + length, y2}, {vertexX + length, y1}});
    d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                           .stops = {{0, palette::ink, 0.12}, {1, palette::ink, 0}},
                           .box = {vertexX - length, centre.y - radius, 2 * length, 2 * radius}});
    d.polygon(outline).endFill();
}

Mirror::Mirror(stage::Module& scene, const Optics& optics)
    : diagram(scene, optics,
              {.placeMarks = [this] { placeMarks(); },
               .paths = [this] { return paths(); },
               .drawPointerRay = [this](stage::Drawing& d, Point p) { drawPointerRay(d, p); },
               .zjistiMaxVelikost = [this] { zjistiMaxVelikost(); }}),
      Bparabola(scene.add<stage::Button>("Bparabola", "", 120.0, 30.0)),
      isConcave(optics.converges),
      side(isConcave ? -1 : 1),
      MCparabola(scene.add("MCparabola")),
      MCzrcadlo(scene.add("MCzrcadlo")),
      MC_V(diagram.addMark("MC_V", "V", 1)),
      MC_F1(diagram.addMark("MC_F1", "F")),
      MC_C1(diagram.addMark("MC_C1", "C", isConcave ? -1 : 1)),
      paraText(scene.add<stage::Text>("paraText", "",
                                      stage::TextFormat{.size = 12, .colour = palette::softInk})),
      chybaText(scene.add<stage::Text>("chybaText", "",
                                       stage::TextFormat{.size = 12, .colour = palette::ink})),
      Puhel2Text(scene.add<stage::Text>(
          "Puhel2Text", "", stage::TextFormat{.size = 14, .colour = 0xFF0000, .bold = true}, 62.0,
          18.0)),
      Puhel3Text(scene.add<stage::Text>(
          "Puhel3Text", "", stage::TextFormat{.size = 14, .colour = 0xFF00FF, .bold = true}, 62.0,
          18.0)) {
    MC_V.child("letter")->filters.clear();  // it stands on the glass, where no light comes
    // The curve of a concave mirror would be hidden by the glass.
    scene.setIndex(isConcave ? MCparabola : MCzrcadlo, 0);
    scene.setIndex(isConcave ? MCzrcadlo : MCparabola, 0);
    stage::Item& errorCard = scene.add("errorCard");
    // Beside the controls, and so low that a concave mirror's image hangs above it.
    const Point corner{isConcave ? RayDiagram::cardX : 312, RayDiagram::errorsY};
    solidCard(errorCard.art, {corner.x, corner.y, 322, 42});
    // Below the handles; the button stays above them.
    for (stage::Item* item : std::initializer_list<stage::Item*>{&errorCard, &paraText, &chybaText,
                                                                 &Puhel2Text, &Puhel3Text})
        scene.setIndex(*item, scene.indexOf(diagram.MCukazovatkoH));
    paraText.moveTo(corner.x + 7, corner.y + 4);
    chybaText.moveTo(corner.x + 7, corner.y + 22);
    Puhel2Text.y = Puhel3Text.y = corner.y + 20;
    Bparabola.moveTo(corner.x + 196, corner.y + 5);
    Bparabola.setFormat({.size = 14});
    Bparabola.onTap = [this](auto&) {
        parabola = !parabola;
        parabola ? vytvorit_parabolu() : MCparabola.pen.clear();
    };
    diagram.raisePanel();  // no mark lies on its formulas
}

void Mirror::setTexts(const std::string& parabola, const std::string& paraxial,
                      const std::string& error) {
    Bparabola.setLabel(parabola + " ");
    paraText.setText(paraxial + ":");
    chybaText.setText(error + ":");
    Puhel2Text.x = chybaText.x + chybaText.textSize().width + 4;
    Puhel3Text.x = Puhel2Text.x + 52;
}

void Mirror::placeMarks() {
    const double x = diagram.vertex().x;
    MC_V.x = x;
    diagram.placeFocus(MC_F1, x + side * diagram.ohnisko());
    diagram.placeCentre(MC_C1, x + side * diagram.polomer());
    vytvorit_zrcadlo();
    if (parabola) vytvorit_parabolu();
}

// The object's tip stays inside a concave mirror.
void Mirror::zjistiMaxVelikost() {
    if (!isConcave) return;
    const double R = diagram.polomer(), fromC = diagram.objectTip().x - C().x;
    const bool isBeyondC = fromC < 0;
    const double mirrorHeight = isBeyondC ? R : std::sqrt(R * R - fromC * fromC);
    const double most = std::min(mirrorHeight, maxUkazovatkoV) - 4;
    diagram.limitHeight(most, isBeyondC ? most : mirrorHeight);
}

void Mirror::vytvorit_zrcadlo() {
    MCzrcadlo.pen.clear();
    drawShadow(MCzrcadlo.pen, C(), diagram.polomer(), isConcave);
    drawMirror(MCzrcadlo.pen, C(), diagram.polomer(), isConcave);
}

// x = y^2 / 2R from the vertex, with a band in the place of the glass.
void Mirror::vytvorit_parabolu() {
    const double R = diagram.polomer();
    const auto curve = [&](double parameter, double offset) {
        std::vector<Point> points;
        const double height = std::sqrt(2) * parameter;  // there x is R, as at the mirror's edge
        for (int i = -60; i <= 60; ++i) {
            const double y = height * i / 60;
            points.push_back(diagram.vertex() + Point{offset + side * y * y / (2 * parameter), y});
        }
        return points;
    };
    stage::Drawing& d = MCparabola.pen;
    d.clear();
    std::vector<Point> band = curve(isConcave ? R + 1 : R - 1, 1),
                       back = curve(isConcave ? R + glassDepth : std::max(R - glassDepth, 1.0),
                                    glassDepth);
    band.insert(band.end(), back.rbegin(), back.rend());
    d.fill(0xFFCCFF).polygon(band).endFill().line(1.5, 0xFF0000).polyline(curve(R, 0)).noLine();
}

// What becomes of light that comes from the left through a point. Where it misses the circle,
// najdiPrusecik gives that point back.
Mirror::Reflection Mirror::reflect(Point through, Point direction) const {
    direction = rightwards(direction);
    const Point point = najdiPrusecik(C(), diagram.polomer(), through, direction, !isConcave);
    const bool hits = !(point == through) && (isConcave ? point.x >= C().x : point.x <= C().x);
    // The normal points to C; the direction's part along it is reversed.
    const Point n = (C() - point) * (1.0 / diagram.polomer());
    const double along = direction.x * n.x + direction.y * n.y;
    return {entryOf(through, direction), point, direction - n * (2 * along), hits};
}

// Light doesn't pass a mirror: where a concave one stands between the scene's edge and the object's
// tip, the ray starts on it...
Point Mirror::entryOf(Point tip, Point direction) const {
    const Point edge = toEdge(tip, direction * -1),
                inside = najdiPrusecik(C(), diagram.polomer(), tip, direction, true);
    const bool isInWay =
        isConcave && inside.x > C().x && distance(inside, tip) < distance(edge, tip);
    return isInWay ? inside : edge;
}

// ... and it may end on it once more. Behind a convex one the red dashes end where they would come
// out through it.
Point Mirror::endOf(Point point, Point direction) const {
    const Point edge = toEdge(point, direction), n = point - C();
    const double chord = -2 * (direction.x * n.x + direction.y * n.y) /
                         (direction.x * direction.x + direction.y * direction.y);
    const Point next = point + direction * chord;
    const bool onMirror = chord > 0 && (isConcave ? next.x > C().x : next.x < C().x);
    return onMirror && distance(next, point) < distance(edge, point) ? next : edge;
}

bool Mirror::isVirtual() const {
    return !isConcave || (diagram.hasImage() && diagram.objectTip().x > MC_F1.x);
}

std::vector<RayPath> Mirror::paths() {
    const Point T = diagram.objectTip(), middle = C(), F = MC_F1.place(), V = MC_V.place();
    const double R = diagram.polomer();
    const auto normal = [&](Point point) {
        return std::vector<Point>{middle, middle + (point - middle) * ((R + glassDepth) / R)};
    };
    // They lead on to the image, which may stand higher than a small convex mirror.
    const auto dashes = [&](const Reflection& reflection) {
        return isVirtual() ? std::vector<Point>{reflection.point,
                                                toEdge(reflection.point, reflection.direction * -1)}
                           : std::vector<Point>{};
    };

    // Through C: it comes back on itself.
    const Reflection green = reflect(T, middle - T);
    const Point back = (green.entry - green.point) * (1 / distance(green.entry, green.point));
    const RayPath throughMiddle{{green.entry, green.point, green.entry + back * 50},
                                isConcave ? dashes(green) : std::vector<Point>{green.point, middle},
                                {}};

    // Parallel to the axis.
    const Reflection red = reflect(T, {1, 0});
    RayPath parallel{{red.entry, toEdge(T, {1, 0})}, {}, {}, false};
    if (red.hits && T.y > osaY - R) {
        parallel = {{red.entry, red.point, endOf(red.point, red.direction)},
                    dashes(red),
                    normal(red.point)};
        const Point onAxis = red.point - red.direction * ((red.point.y - osaY) / red.direction.y);
        if (!isConcave)
            parallel.dashes = {red.point,
                               onAxis.x > V.x ? onAxis : endOf(red.point, red.direction * -1)};
        Puhel2Text.setText(
            zaokrouhliChybu(angleOfLine(red.direction) - angleOfLine(red.point - F)));
    } else
        Puhel2Text.setText("");

    // Through F: back almost parallel to the axis.
    const Reflection violet = reflect(T, F - T);
    const RayPath throughFocus{{violet.entry, violet.point, endOf(violet.point, violet.direction)},
                               dashes(violet),
                               normal(violet.point)};
    Puhel3Text.setText(zaokrouhliChybu(std::atan(violet.direction.y / violet.direction.x)));

    // To the vertex, where the axis is the normal.
    const Point toV = rightwards(V - T), entry = entryOf(T, toV), fromV{-toV.x, toV.y};
    RayPath toVertex{{entry, V, endOf(V, fromV)}, {}, {}};
    if (isVirtual()) toVertex.dashes = {V, toEdge(V, fromV * -1)};
    return {throughMiddle, parallel, throughFocus, toVertex};
}

void Mirror::drawPointerRay(stage::Drawing& d, Point P) {
    const Point T = diagram.objectTip();
    if (distance(P, T) < 1) return;
    const Reflection reflection = reflect(T, T - P);
    if (!reflection.hits) {
        d.polyline({reflection.entry,
                    beyondEdge(reflection.entry, toEdge(reflection.entry, rightwards(T - P)))});
        return;
    }
    const Point backwards = toEdge(reflection.point, reflection.direction * -1);
    d.polyline({beyondEdge(reflection.point, reflection.entry), reflection.point,
                beyondEdge(reflection.point, endOf(reflection.point, reflection.direction))});
    if (isConcave) {
        if (isVirtual()) drawDashes(d, reflection.point, beyondEdge(reflection.point, backwards));
        return;
    }
    // From a convex mirror the light seems to come from within.
    const double R = diagram.polomer();
    Point next = najdiPrusecik(C(), R, reflection.point, reflection.direction, true);
    if (distance(next, reflection.point) < 2)
        next = najdiPrusecik(C(), R, reflection.point, reflection.direction, false);
    const bool isInside =
        distance(next, reflection.point) < distance(backwards, reflection.point) &&
        next.x < C().x + R;
    drawDashes(d, reflection.point, isInside ? next : beyondEdge(reflection.point, backwards));
}

}  // namespace kit
