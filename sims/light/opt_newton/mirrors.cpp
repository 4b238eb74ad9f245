#include "sims/light/opt_newton/mirrors.h"

#include <cmath>

namespace opt_newton {

using stage::Point;
using stage::radians;

namespace {

constexpr double angle = 1;  // degrees: of the light that comes in, downwards

// A ray of slope k after a mirror whose normal has the slope n.
double reflectedSlope(double k, double n) { return std::tan(2 * std::atan(n) - std::atan(k)); }

}  // namespace

Mirrors::Mirrors(int p) : p(p), focus(-p / 2.0) {
    const double rimY = sirka / 2 - odstup;
    for (int i : {0, 1}) {
        const double y = i == 0 ? -rimY : rimY;
        M[i] = {-y * y / (2 * p), y};
        incoming[i] = Line::through(M[i], std::tan(radians(angle)));
        const double tangent = Line::through(M[i], Point{0, y / 2}).k;
        const double normal = std::tan(std::atan(tangent) + radians(90));
        reflected[i] = Line::through(M[i], reflectedSlope(incoming[i].k, normal));
    }

    // The flat mirror falls to the right with a slope of 1 and reaches from one ray to the other.
    // Its lower end lies `poziceZrcadlaX` left of where ray 2 leaves the concave one.
    const double vyskaZrcadla = sirkaZrcadla * std::sin(radians(45));
    const double r1 = reflected[0].k, r2 = reflected[1].k;
    const double poziceZrcadlaX = (2 * rimY - vyskaZrcadla * (1 - r1)) / (r2 - r1);
    E[1] = {M[1].x - poziceZrcadlaX, M[1].y - poziceZrcadlaX * r2};
    E[0] = E[1] - Point{vyskaZrcadla, vyskaZrcadla};
    eyepieceX = E[1].x - E[1].y;
    for (int i : {0, 1}) outgoing[i] = Line::through(E[i], reflectedSlope(reflected[i].k, 1));

    imageSize = reflected[1].y(focus);
    secondFocus = crossing(outgoing[0], outgoing[1]).y;
}

Eyepiece::Eyepiece(const Mirrors& m, double y) : y(y), focus(y - m.secondFocus) {
    // One ray from the image's tip goes through the lens's middle. Another one goes through the
    // focus behind it and leaves the lens along its axis. They seem to come from where they meet.
    const Point tip{m.eyepieceX + m.imageSize, m.secondFocus};
    const Line throughMiddle = Line::through(tip, Point{m.eyepieceX, y});
    const Line throughFocus = Line::through(tip, Point{m.eyepieceX, focus});
    image = throughMiddle.atX(throughFocus.x(y));
    for (int i : {0, 1}) {
        L[i] = m.outgoing[i].atY(y);
        exit[i] = Line::through(L[i], image);
    }
}

}  // namespace opt_newton
