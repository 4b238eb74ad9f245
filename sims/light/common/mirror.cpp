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
    for (const double end : {from, to}) {  // its ends are round
        const double a = stage::radians(end), r = (frontRadius + backRadius) / 2;
        d.fill(glass).circle(centre + stage::polar(r, a), std::abs(backRadius - frontRadius) / 2);
        d.endFill();
    }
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
    const double length = std::min(330.0, 1.2 * radius);  // px: farther on it is light
    // The shadow fades from `front` on. Little of it is seen near a concave mirror's rim: there it
    // stays darkest.
    const double rimX = outline.front().x, vertexX = outline[steps / 2].x;
    const double front = vertexX < rimX ? vertexX : (rimX + vertexX) / 2;
    const double y1 = outline.front().y, y2 = outline.back().y;
    outline.insert(outline.end(), {{front + length, y2}, {front + length, y1}});
    d.fill(stage::Gradient{.stops = {{0, palette::ink, 0.12}, {1, palette::ink, 0}},
                           .box = {front, 0, length, 1}});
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
      MC_C1(diagram.addMark("MC_C1", "C", isConcave ? 0 : 1)),
      paraText(scene.add<stage::Text>(
          "paraText", "", stage::TextFormat{.size = 12, .colour = palette::softInk}, 128.0, 32.0)),
      chybaText(scene.add<stage::Text>(
          "chybaText", "", stage::TextFormat{.size = 13, .colour = palette::ink}, 128.0, 17.0)),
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
    // In the corner where no image stands; a concave mirror has its controls on the right.
    const Point corner{isConcave ? RayDiagram::cardX : 486, 288};
    solidCard(errorCard.art, {corner.x, corner.y, RayDiagram::errorsWidth, 108});
    // Below the handles; the button stays above them.
    for (stage::Item* item : std::initializer_list<stage::Item*>{&errorCard, &paraText, &chybaText,
                                                                 &Puhel2Text, &Puhel3Text})
        scene.setIndex(*item, scene.indexOf(diagram.MCukazovatkoH));
    for (stage::Text* text : {&paraText, &chybaText, &Puhel2Text}) text->x = corner.x + 4;
    Puhel3Text.x = corner.x + 70;
    Bparabola.moveTo(corner.x + 7, corner.y + 74);
    Bparabola.setFormat({.size = 14});
    Bparabola.onTap = [this](auto&) {
        parabola = !parabola;
        parabola ? vytvorit_parabolu() : MCparabola.pen.clear();
    };
    scene.raise(diagram.MCpanel);  // no mark lies on its formulas
}

void Mirror::setTexts(const std::string& parabola, const std::string& paraxial,
                      const std::string& error) {
    Bparabola.setLabel(parabola + " ");
    paraText.setText(paraxial + ":");
    const stage::TextFormat letters{.size = 12};
    const bool twoLines = stage::measure(paraText.text(), letters).width > 126;
    // If the first text takes one line only, there is room for all of them to move apart.
    const double buttonY = Bparabola.y;
    paraText.y = buttonY - (twoLines ? 70 : 65);
    chybaText.y = buttonY - (twoLines ? 38 : 45);
    Puhel2Text.y = Puhel3Text.y = buttonY - (twoLines ? 20 : 24);
    chybaText.setText(error + ":");
}

void Mirror::placeMarks() {
    const double x = diagram.vertex().x;
    MC_V.x = x;
    diagram.placeFocus(MC_F1, x + side * diagram.ohnisko());
    MC_C1.x = x + side * diagram.polomer();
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
    const Point entry = toEdge(through, direction * -1),
                point = najdiPrusecik(C(), diagram.polomer(), through, direction, !isConcave);
    const bool hits = !(point == through) && (isConcave ? point.x >= C().x : point.x <= C().x);
    // The normal points to C; the direction's part along it is reversed.
    const Point n = (C() - point) * (1.0 / diagram.polomer());
    const double along = direction.x * n.x + direction.y * n.y;
    return {entry, point, direction - n * (2 * along), hits};
}

// Light doesn't pass a mirror: a concave one may stand in the reflected ray's way once more.
Point Mirror::endOf(Point point, Point direction) const {
    const Point edge = toEdge(point, direction), n = point - C();
    if (!isConcave) return edge;
    const double chord = -2 * (direction.x * n.x + direction.y * n.y) /
                         (direction.x * direction.x + direction.y * direction.y);
    const Point next = point + direction * chord;
    return next.x > C().x && distance(next, point) < distance(edge, point) ? next : edge;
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
    RayPath parallel{{red.entry, {RayDiagram::maxX, T.y}}, {}, {}, false};
    if (red.hits && T.y > osaY - R) {
        parallel = {{red.entry, red.point, endOf(red.point, red.direction)},
                    dashes(red),
                    normal(red.point)};
        if (!isConcave)
            parallel.dashes = {red.point,
                               red.point - red.direction * ((red.point.y - osaY) /
                                                            red.direction.y)};  // to the axis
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
    const Point toV = rightwards(V - T), entry = toEdge(T, toV * -1), fromV{-toV.x, toV.y};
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
