#include "sims/mechanics/mech_rovnobeznik/balance.h"

#include <algorithm>

namespace mech_rovnobeznik {

using stage::pi;
using stage::Point;

// By the law of cosines in the triangle of the three forces.
double Weights::alpha() const { return std::acos((n1 * n1 + n2 * n2 - n3 * n3) / (2.0 * n1 * n2)); }
double Weights::beta() const { return std::acos((n2 * n2 + n3 * n3 - n1 * n1) / (2.0 * n2 * n3)); }

bool Weights::isPossible() const {
    const bool isTriangle = n1 < n2 + n3 && n2 < n1 + n3 && n3 < n1 + n2;
    return isTriangle && n3 * n3 < n1 * n1 + n2 * n2 && n1 * n1 < n2 * n2 + n3 * n3;
}

Balance findBalance(const Weights& weights, const Stands& s) {
    const double alpha = weights.alpha(), beta = weights.beta();
    const Point leftPoint{s.x1 + pulleyRadius * std::cos(alpha),
                          footY + s.h1 - pulleyRadius * std::sin(alpha)};
    const Point rightPoint{s.x2 - pulleyRadius * std::cos(beta),
                           footY + s.h2 - pulleyRadius * std::sin(beta)};
    const double leftSlope = std::tan(pi / 2 - alpha), rightSlope = std::tan(pi / 2 + beta);
    double x = std::trunc(
        (rightPoint.y - leftPoint.y + leftSlope * leftPoint.x - rightSlope * rightPoint.x) /
        (leftSlope - rightSlope));
    double y = std::trunc(leftPoint.y + leftSlope * (x - leftPoint.x));

    // At the limit the pulleys move, so that the strings keep their angles. As the knot stands in
    // whole px, so does the limit: else a slow finger could not lead it away from there.
    const double leftLimit = s.x1 + odstup, rightLimit = s.x2 - odstup;
    const double beyond = x < std::floor(leftLimit)   ? x - leftLimit
                          : x > std::ceil(rightLimit) ? x - rightLimit
                                                      : 0;
    double h1 = s.h1, h2 = s.h2;
    if (beyond != 0) {
        x -= beyond;
        h1 += beyond / std::tan(alpha);
        h2 -= beyond / std::tan(beta);
    }
    const double down = kladka2 - std::min(h1, h2);
    if (down > 0) {
        h1 += down;
        h2 += down;
        y = std::trunc(y + down);
    }
    return {{x, y}, h1, h2, beyond != 0};
}

Point tangentPoint(Point knot, Point pulley, double side) {
    // Angles at the pulley's centre, in rad.
    const double toKnot =  // from straight down
        std::atan2(side * (knot.x - pulley.x), knot.y - pulley.y);
    const double toTangent =  // from there on to where the string leaves
        std::acos(std::min(pulleyRadius / distance(knot, pulley), 1.0));
    const double rise = toKnot + toTangent - pi / 2;  // from level to that place
    return {pulley.x + side * pulleyRadius * std::cos(rise),
            pulley.y - pulleyRadius * std::sin(rise)};
}

}  // namespace mech_rovnobeznik
