#include "sims/mechanics/mech_moment/bodies.h"

#include <algorithm>
#include <cmath>

#include "stage/palette.h"

namespace mech_moment {

using stage::Drawing;
using stage::Gradient;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double arcStep = pi / 60;  // radians: the step of round outlines, too small to be seen
constexpr double quarter = pi / 2;

Point flat(Point3 p) { return {p.x, p.y}; }

}  // namespace

// --- Motion

void Body::step() {
    draha = race.pomer * race.acceleration(kind().k) * race.cas * race.cas / 2;
    if (draha > 2 * race.delkaDeska - race.zacatek) pad = (pad + 1) * 1.2;
}

void Body::reset() { draha = pad = 0; }

void Body::nakresliTeleso() {
    pen.clear();
    if (pad >= race.konec) return;
    if (pad == 0) drawShadow();
    drawBody(pen);
}

Point3 Body::middleOnBoard() const {
    return {-(poradi + 0.5) * race.laneWidth, -race.delkaDeska + race.zacatek + draha,
            -race.tloustkaDeska - polomer() + pad};
}

Point3 Body::middle() const { return race.onBoard(middleOnBoard()); }

Point3 Body::point(Point3 fromMiddle) const { return race.onBoard(middleOnBoard() + fromMiddle); }

// A soft patch on the board, under the body and a little behind the light.
void Body::drawShadow() {
    for (double size = 1; size > 0.4; size -= 0.1) {
        std::vector<Point> edge;
        for (double t = 0; t < 2 * pi; t += 6 * arcStep) {
            edge.push_back(flat(point({polomer() * size * 0.8 * std::cos(t),
                                       polomer() * (0.2 + size * std::sin(t)), polomer()})));
        }
        pen.fill(palette::ink, 0.05).polygon(edge).endFill();
    }
}

// --- Spheres

std::vector<Sphere::Meridian> Sphere::meridians() const {
    const Point3 c = middle();
    std::vector<Meridian> all(8);
    for (int i = 0; i < 8; ++i) {
        const double theta = i * pi / 4 - faze();
        Meridian& meridian = all[i];
        for (int j = 60; j >= 0; --j) {
            const double t = j * arcStep, r = polomer() * std::sin(t);
            const Point3 p =
                point({polomer() * std::cos(t), r * std::sin(theta), r * std::cos(theta)});
            (p.z <= c.z ? meridian.inFront : meridian.behind).push_back(flat(p));
        }
        const Point vanishing = meridian.inFront.back();
        meridian.outlineAngle = std::atan2(vanishing.y - c.y, vanishing.x - c.x);
    }
    return all;
}

// A segment's edge: the next meridian, the ball's outline back to this one, and this one.
std::vector<Point> Sphere::segment(const Meridian& meridian, const Meridian& next,
                                   bool inFront) const {
    const Point c = flat(middle());
    std::vector<Point> edge = inFront ? next.inFront : next.behind;
    if (!inFront) std::reverse(edge.begin(), edge.end());
    const double to = meridian.outlineAngle;
    for (double t = to < next.outlineAngle ? next.outlineAngle - 2 * pi : next.outlineAngle; t < to;
         t += arcStep) {
        edge.push_back(c + stage::polar(polomer(), t));
    }
    if (inFront) {
        edge.insert(edge.end(), meridian.inFront.rbegin(), meridian.inFront.rend());
    } else {
        edge.insert(edge.end(), meridian.behind.begin(), meridian.behind.end());
    }
    return edge;
}

void Sphere::drawLight(Drawing& art) const {
    const Point3 c = middle();
    const double r = polomer();
    art.noLine().fill(Gradient{.kind = Gradient::radial,
                               .stops = {{0, palette::card, 0.75},
                                         {0.3, palette::card, 0.2},
                                         {0.55, palette::ink, 0},
                                         {1, palette::ink, 0.32}},
                               .box = {c.x - r, c.y - r, 2 * r, 2 * r},
                               .turn = -130,
                               .focus = 0.5});
    art.circle(c.x, c.y, r).endFill();
}

void CkoulePlna::drawBody(Drawing& art) const {
    const Point3 c = middle();
    art.line(1, kind().outline).fill(kind().light).circle(c.x, c.y, polomer());
    const auto lines = meridians();
    for (int i = 0; i < 8; i += 2)
        art.fill(kind().medium).polygon(segment(lines[i], lines[i + 1], true));
    art.endFill();
    drawLight(art);
}

// Its far side shines through the near one.
void CkouleDuta::drawBody(Drawing& art) const {
    const auto lines = meridians();
    for (const bool inFront : {true, false}) {
        if (inFront)
            art.line(1, kind().outline);
        else
            art.line(0.5, kind().outline, 0.2);
        for (int i = 0; i < 8; ++i) {
            art.fill(i % 2 ? kind().light : kind().medium, inFront ? 0.9 : 0.2)
                .polygon(segment(lines[i], lines[(i + 1) % 8], inFront));
        }
        art.endFill();
    }
    drawLight(art);
}

// --- Cylinders

std::vector<Point> Cylinder::rim(double from, double to, bool isNear) const {
    std::vector<Point> points;
    const int steps = std::max(1, int(std::ceil((to - from) / arcStep)));
    for (int i = 0; i <= steps; ++i) {
        const double t = from + (to - from) * i / steps;
        points.push_back(flat(point({isNear ? -polomer() / 2 : polomer() / 2,
                                     polomer() * std::sin(t), polomer() * std::cos(t)})));
    }
    return points;
}

std::vector<Point> Cylinder::strip(double from, double to) const {
    std::vector<Point> edge = rim(from, to);
    const std::vector<Point> farRim = rim(from, to, false);
    edge.insert(edge.end(), farRim.rbegin(), farRim.rend());
    return edge;
}

double Cylinder::facing() const {
    const double depth = middle().z;
    return std::atan2(depth - point({0, 1, 0}).z, depth - point({0, 0, 1}).z);
}

// The half of the wall that faces the viewer, in bands a quarter turn wide.
void Cylinder::drawWall(Drawing& art) const {
    const double from = facing() - quarter, to = facing() + quarter;
    art.line(1, kind().outline);
    const int first = int(std::floor((from + faze()) / quarter));
    for (int q = first; q < first + 3; ++q) {
        const double begin = std::max(from, q * quarter - faze()),
                     end = std::min(to, (q + 1) * quarter - faze());
        if (begin >= end) continue;
        art.fill(q % 2 ? kind().light : kind().medium).polygon(strip(begin, end));
    }
    const double top = middle().y - polomer();
    art.noLine().fill(Gradient{.stops = {{0, palette::card, 0.1},
                                         {0.2, palette::card, 0.5},
                                         {0.45, palette::ink, 0},
                                         {1, palette::ink, 0.35}},
                               .box = {middle().x - polomer(), top, 2 * polomer(), 2 * polomer()},
                               .turn = 90});
    art.polygon(strip(from, to)).endFill();
}

void CvalecPlny::drawBody(Drawing& art) const {
    const Point axle = flat(point({-polomer() / 2, 0, 0}));
    art.line(1, kind().outline);
    for (int q = 0; q < 4; ++q) {
        std::vector<Point> sector = rim(q * quarter - faze(), (q + 1) * quarter - faze());
        sector.push_back(axle);
        art.fill(q % 2 ? kind().medium : kind().light).polygon(sector);
    }
    art.endFill();
    drawWall(art);
}

void CvalecDuty::drawBody(Drawing& art) const {
    art.line(1, kind().outline).polygon(rim(0, 2 * pi, false)).noLine();
    // Its inner wall, darker towards the far end.
    const auto inside = strip(facing() + quarter, facing() + 3 * quarter);
    art.fill(0xCCCCCC).polygon(inside);
    art.fill(Gradient{
        .stops = {{0, palette::card, 0.35}, {0.35, palette::ink, 0}, {1, palette::ink, 0.3}},
        .box = {middle().x - polomer(), middle().y - polomer(), 1.2 * polomer(), 2 * polomer()},
        .turn = 90});
    art.polygon(inside).endFill();
    drawWall(art);
    art.line(1, kind().outline).polygon(rim(0, 2 * pi)).noLine();
}

}  // namespace mech_moment
