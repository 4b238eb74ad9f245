#include "sims/thermodynamics/mf_zareni_energie/dish.h"

#include <algorithm>
#include <cmath>

namespace mf_zareni_energie {

using stage::Drawing;
using stage::Point;

namespace {

constexpr int ringCount = 4;
constexpr double posuny[] = {-50, -44, -25, 5, 48};  // px along the axis: where the rings end
// The rings' colours; that of the panels' edges.
constexpr stage::Colour vyplne[] = {0x000000, 0x333333, 0x555555, 0x777777}, cary = 0x999999;

// The parabola's point at t lies (p t^2 / 2 - p / 2, p t) from the focus.
double atRim(int ring) { return std::sqrt(2 * (parametr / 2 + posuny[ring]) / parametr); }

// By day the rim's near panels lie over everything: on which rings, from which angle, how many.
struct Cover {
    double cas;              // rad: up to there
    int first[3], count[3];  // of the outermost ring, the next one, the one after
};
constexpr Cover byDay[] = {{3.4, {0, 15, 30}, {11, 10, 8}},
                           {3.6, {0, 15, 30}, {11, 10, 7}},
                           {3.7, {0, 15, 45}, {10, 8, 5}},
                           {3.8, {0, 30}, {9, 6}},
                           {4.0, {0, 30}, {8, 5}},
                           {4.1, {0, 45}, {7, 3}},
                           {4.2, {0}, {6}},
                           {4.3, {0}, {5}},
                           {4.4, {0}, {4}},
                           {4.5, {0}, {4}},
                           {4.6, {0}, {3}},
                           {4.7, {345}, {3}},
                           {4.8, {345}, {3}},
                           {4.9, {330}, {3}},
                           {5.0, {315}, {4}},
                           {5.1, {300}, {4}},
                           {5.2, {285}, {5}},
                           {5.3, {270}, {6}},
                           {5.4, {270}, {6}},
                           {5.5, {255}, {6}},
                           {5.6, {255, 270}, {6, 4}},
                           {5.7, {240, 255}, {7, 5}},
                           {5.8, {225, 240}, {8, 6}},
                           {5.9, {210, 225, 255}, {9, 8, 4}},
                           {6.0, {210, 210, 240}, {9, 9, 5}},
                           {6.1, {195, 210, 210}, {10, 9, 8}},
                           {6.2, {195, 195, 210}, {11, 10, 8}},
                           {6.3, {180, 195, 210}, {12, 10, 8}}};

}  // namespace

Mirror::Mirror(stage::Item& scene, stage::Item& light) : light(light) {
    const auto addLayer = [&](const std::string& name) {
        stage::Item& item = scene.add(name);
        item.moveTo(ohnisko);
        return &item;
    };
    light.moveTo(ohnisko);
    MCohniskoPod = addLayer("MCohniskoPod");
    MCohniskoNad = addLayer("MCohniskoNad");
    for (int i = 0; i < ringCount; ++i) MCpaprsek[i] = addLayer("MCpaprsek" + std::to_string(i));
}

void Mirror::addFront(stage::Item& scene) {
    for (const auto& [layer, name] : {std::pair{&MCohniskoPrekrytR, "MCohniskoPrekrytR"},
                                      {&MCohniskoPrekrytL, "MCohniskoPrekrytL"}}) {
        *layer = &scene.add(name);
        (*layer)->moveTo(ohnisko);
    }
}

// --- Where its points are seen: turned about its own axis, tilted, and turned to the sun

void Mirror::turnTo(const View& view) {
    cas = view.cas;
    for (stage::Item* layer : {MCohniskoPod, MCohniskoNad, MCohniskoPrekrytR, MCohniskoPrekrytL})
        layer->colour = view.dusk;
    const auto seen = [&](kit::Point3 p) {
        const kit::Point3 q = kit::turnedY(kit::turnedZ(p, stage::degrees(view.tilt)), view.uhelY);
        return Point{q.x, q.y};
    };
    axis = seen({1, 0, 0});
    down = seen({0, 1, 0});
    depth = seen({0, 0, 1});
}

Point Mirror::point(double t, double angle) const {
    const double a = stage::radians(angle), r = parametr * t;
    return axis * (parametr / 2 * (t * t - 1)) + down * (r * std::cos(a)) +
           depth * (r * std::sin(a));
}

// --- The mirror

// Polished metal shines in two opposite sectors, where it sends the sky to the viewer. On the bare
// greys the rays, every second one in turn, would flash.
stage::Colour Mirror::shineAt(int ring, double angle) const {
    const double a = stage::radians(angle);
    const Point outward = down * std::cos(a) + depth * std::sin(a);
    const double toLight =
        (outward.x + outward.y) / (std::sqrt(2) * std::hypot(outward.x, outward.y) + 1e-9);
    return stage::mix(vyplne[ring], 0xDCEBFA, 0.24 + 0.62 * std::pow(toLight, 4));
}

// Two of a panel's edges are drawn, the other two by its neighbours.
void Mirror::nakresliClanek(Drawing& drawing, int ring, int from) const {
    const double inner = atRim(ring), outer = atRim(ring + 1);
    const int to = from + clanek;
    const auto drawTo = [&](double t, double angle) {
        const Point p = point(t, angle);
        drawing.lineTo(p);
    };
    drawing.line({.width = 1, .colour = cary, .join = stage::Join::bevel})
        .fill(shineAt(ring, from + clanek / 2.0));
    const Point start = point(inner, from);
    drawing.moveTo(start);
    for (double t = inner; t <= outer; t += 0.1) drawTo(t, from);
    drawTo(outer, from);
    for (int a = from; a <= to; a += 5) drawTo(outer, a);
    drawing.noLine();
    for (double t = outer; t >= inner; t -= 0.1) drawTo(t, to);
    drawTo(inner, to);
    for (int a = to; a >= from; a -= 5) drawTo(inner, a);
    drawing.endFill();
}

void Mirror::nakresliParabolu(stage::Item& layer, int from, int to) {
    layer.pen.clear();
    for (int ring = 0; ring < ringCount; ++ring) {
        for (int a = from; a < to; a += clanek) nakresliClanek(layer.pen, ring, a);
    }
}

// The halves change their places at noon.
void Mirror::drawHalves() {
    const bool isMorning = cas < poledne;
    nakresliParabolu(isMorning ? *MCohniskoNad : *MCohniskoPod, 0, 180);
    nakresliParabolu(isMorning ? *MCohniskoPod : *MCohniskoNad, 180, 360);
}

void Mirror::coverByDay() {
    coverMiddle(false);
    MCohniskoPrekrytR->pen.clear();
    MCohniskoPrekrytL->pen.clear();
    const auto row = std::find_if(std::begin(byDay), std::end(byDay),
                                  [&](const Cover& cover) { return cas <= cover.cas; });
    if (row == std::end(byDay)) return;
    for (int i = 0; i < 3; ++i) {
        for (int k = 0; k < row->count[i]; ++k)
            nakresliClanek(MCohniskoPrekrytR->pen, 3 - i, row->first[i] + clanek * k);
    }
}

// At night the near panels lie over everything only near the ends of the sun's way.
void Mirror::coverByNight() {
    const auto drawPanels = [this](Drawing& drawing, int ring, int from, int to) {
        for (int a = from; a <= to; a += clanek) nakresliClanek(drawing, ring, a);
    };
    Drawing &right = MCohniskoPrekrytR->pen, &left = MCohniskoPrekrytL->pen;
    right.clear();
    left.clear();
    coverMiddle(cas < 3.77 || cas > 5.65);
    if (cas < 3.77) drawPanels(right, 3, 60, 105);
    if (cas < 3.51) {
        drawPanels(right, 2, 75, 120);
        drawPanels(right, 1, 75, 120);
    }
    if (cas > 5.65) drawPanels(left, 3, 225, 285);
    if (cas > 5.87) {
        drawPanels(left, 2, 210, 270);
        drawPanels(left, 1, 210, 270);
    }
}

// Seen from its side, the mirror's near half hides what is in it.
void Mirror::coverMiddle(bool isCovered) {
    stage::Item& scene = *MCohniskoNad->parent();
    const int place =
        isCovered ? scene.indexOf(*MCohniskoPrekrytR) - 1 : scene.indexOf(*MCohniskoPod) + 1;
    if (scene.indexOf(*MCohniskoNad) != place) scene.setIndex(*MCohniskoNad, place);
}

// --- The rays: every second one in turn, from the focus to the mirror and on to the sun

void Mirror::nakresliPaprsky(Point slunce) {
    const double slope = (slunce.y - ohnisko.y) / (slunce.x - ohnisko.x);
    // Towards noon the sky gets white: there darker rims set them off.
    const double high = stage::share(std::abs(slope), 1.5, 3);
    paprsky = !paprsky;
    const int first = paprsky ? 0 : clanek;
    drawLight(slunce - ohnisko);
    for (int i = 0; i < ringCount; ++i) {
        Drawing& drawing = MCpaprsek[i]->pen;
        drawing.clear();
        const auto drawRays = [&](double width, stage::Colour colour, double opacity) {
            drawing.line(
                {.width = width, .colour = colour, .alpha = opacity, .cap = stage::Cap::flat});
            for (int a = first; a < 360; a += 2 * clanek)
                drawRay(drawing, point(atRim(i + 1), a), slope);
        };
        if (high > 0) drawRays(2, 0xB88600, 0.16 * high);
        drawRays(1, 0xFFFF00, 0.5);
        for (int a = first; a < 360; a += 2 * clanek)
            drawing.moveTo(0, 0).lineTo(point(atRim(i + 1), a));
    }
}

// A shaft as wide as the mirror is seen, out to the edge of the screen.
void Mirror::drawLight(Point toSun) {
    const Point direction = toSun * (1 / std::hypot(toSun.x, toSun.y)),
                across{-direction.y, direction.x};
    Point left, right;
    double least = 0, most = 0;
    for (int a = 0; a < 360; a += 5) {
        const Point p = point(atRim(ringCount), a);
        const double sideways = p.x * across.x + p.y * across.y;
        if (sideways < least) least = sideways, left = p;
        if (sideways > most) most = sideways, right = p;
    }
    const Point far = direction * 1200;
    light.pen.clear();
    light.pen.fill(0xFFF4BC, 0.42);
    light.pen.polygon({left, left + far, right + far, right}).endFill();
}

void Mirror::drawRay(Drawing& drawing, Point reflection, double slope) const {
    constexpr double top = -800, sideways = 620;  // px from the focus: out of the picture
    Point end{reflection.x + (top - reflection.y) / slope, top};
    // When the sun is low the top is far away: the ray ends at the side.
    if (std::abs(end.x) > sideways) {
        const double x = std::copysign(sideways, end.x);
        end = {x, reflection.y + (x - reflection.x) * slope};
    }
    // Long slanting lines cost less in pieces.
    constexpr int pieces = 12;
    for (int i = 0; i < pieces; ++i) {
        const Point from = reflection + (end - reflection) * (double(i) / pieces),
                    to = reflection + (end - reflection) * (double(i + 1) / pieces);
        drawing.moveTo(from).lineTo(to);
    }
}

void Mirror::clearRays() {
    light.pen.clear();
    for (stage::Item* layer : MCpaprsek) layer->pen.clear();
}

}  // namespace mf_zareni_energie
