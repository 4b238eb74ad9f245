#include "sims/magnetism/mag_wehnelt/gun.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace mag_wehnelt {

using kit::Point3;
using stage::Point;

namespace {

constexpr double nozzleEnd = -78;  // px along x from the bulb's middle

std::vector<Point> onScene(const View& view, const std::vector<Point3>& points) {
    std::vector<Point> seen;
    for (const Point3& p : points) seen.push_back(view.onScene(p));
    return seen;
}
void drawStroke(stage::Drawing& pen, const View& view, const std::vector<Point3>& points) {
    pen.polyline(onScene(view, points));
}
void fillFace(stage::Drawing& pen, const View& view, const std::vector<Point3>& points) {
    pen.polygon(onScene(view, points));
}

}  // namespace

Point3 View::dejSouradnice(Point3 p) const {
    return kit::turnedZ(kit::turnedY(kit::turnedX(p, otoceniX), otoceniY), otoceniZ);
}

Point View::onScene(Point3 p) const {
    const Point3 q = dejSouradnice(p);
    return {q.x, q.y};
}

// --- Marks: they change only when the field turns round, starts or ends.

CmagWehneltKrizky::CmagWehneltKrizky(const View& view, int indukce) : view(view), indukce(indukce) {
    nakresliKrizek();
}

void CmagWehneltKrizky::zmena(const View& newView, int newField) {
    view = newView;
    const bool differs = indukce * newField <= 0;
    indukce = newField;
    if (differs) nakresliKrizek();
}

void CmagWehneltKrizky::nakresliKrizek() {
    pen.clear();
    pen.line(1, fieldColour);
    if (indukce > 0) {
        drawStroke(pen, view, {{-4, 0, -4}, {4, 0, 4}});
        drawStroke(pen, view, {{-4, 0, 4}, {4, 0, -4}});
    } else if (indukce < 0) {
        std::vector<Point3> dot;
        for (int angle = 0; angle < 360; angle += 30)
            dot.push_back(
                {2 * std::cos(stage::radians(angle)), 0, 2 * std::sin(stage::radians(angle))});
        pen.fill(fieldColour);
        fillFace(pen, view, dot);
        pen.endFill();
    }
}

// --- Arrow

CmagWehneltIndukce::CmagWehneltIndukce(const View& view, int indukce) : view(view) {
    nakresliIndukci(indukce);
}

void CmagWehneltIndukce::zmena(const View& newView, int indukce) {
    view = newView;
    nakresliIndukci(indukce);
}

void CmagWehneltIndukce::nakresliIndukci(int indukce) {
    pen.clear();
    if (indukce == 0) return;
    const double strength = -0.15 * indukce;
    const double tip = 55 * strength, end = -tip;
    // The head is 24 px long, but never longer than from 15 times the strength to the tip.
    const double head =
        indukce > 0 ? std::min(tip + 24, 15 * strength) : std::max(tip - 24, 15 * strength);
    pen.line(1, fieldColour).fill(0xFF99FF);
    fillFace(pen, view,
             {{-6, end, 0},
              {6, end, 0},
              {6, head, 0},
              {15, head, 0},
              {0, tip, 0},
              {-15, head, 0},
              {-6, head, 0}});
    pen.endFill();
}

// --- Gun

CmagWehneltElektroda::CmagWehneltElektroda(const View& view) : view(view) { nakresliElektrodu(); }

void CmagWehneltElektroda::zmena(const View& newView) {
    view = newView;
    nakresliElektrodu();
}

// Of the disc and the funnel the nearer one is drawn last.
void CmagWehneltElektroda::nakresliElektrodu() {
    constexpr double start = -110;
    pen.clear();
    pen.line(9, 0x9FB2C2);  // the black gun shows on a bright holder
    drawStroke(pen, view, {{start, 0, 0}, {nozzleEnd, 0, 0}});
    pen.line(1, 0);
    drawStroke(pen, view, {{start, 0, 3}, {nozzleEnd, 0, 3}, {nozzleEnd, 0, 0}});
    drawStroke(pen, view, {{start, 0, 0}, {nozzleEnd, 0, 0}});
    drawStroke(pen, view, {{start, 0, -3}, {nozzleEnd, 0, -3}});
    if (view.otoceniX > posunUhel) {
        nakresliNahore();
        nakresliDole();
    } else {
        nakresliDole();
        nakresliNahore();
    }
}

void CmagWehneltElektroda::drawCircle(double radius, double z) {
    std::vector<Point3> points;
    for (int angle = 0; angle < 360; angle += 15)
        points.push_back({nozzleEnd + radius * std::cos(stage::radians(angle)),
                          radius * std::sin(stage::radians(angle)), z});
    fillFace(pen, view, points);
}

void CmagWehneltElektroda::nakresliDole() {
    pen.line(2, 0).fill(0);
    drawCircle(4, 0);
    pen.endFill();
}

void CmagWehneltElektroda::nakresliNahore() {
    pen.line(1, 0);
    for (int i = 0; i < 5; ++i) {
        if (i == 4) pen.fill(0);
        drawCircle(1.7 + 0.7 * i, i - 7);
    }
    pen.endFill();
}

}  // namespace mag_wehnelt
