#include "sims/mechanics/mech_rovnobeznik/balance.h"

#include <algorithm>

namespace mech_rovnobeznik {

using stage::pi;
using stage::Point;

// By the law of cosines in the triangle of the three forces.
double Zavazi::alfa() const { return std::acos((z1 * z1 + z2 * z2 - z3 * z3) / (2.0 * z1 * z2)); }
double Zavazi::beta() const { return std::acos((z2 * z2 + z3 * z3 - z1 * z1) / (2.0 * z2 * z3)); }

bool Zavazi::jeMozne() const {
    const bool trojuhelnik = z1 < z2 + z3 && z2 < z1 + z3 && z3 < z1 + z2;
    return trojuhelnik && z3 * z3 < z1 * z1 + z2 * z2 && z1 * z1 < z2 * z2 + z3 * z3;
}

Rovnovaha najdiRovnovahu(const Zavazi& zavazi, const Stojany& s) {
    const double alfa = zavazi.alfa(), beta = zavazi.beta();
    const Point bod1{s.x1 + r * std::cos(alfa), pata + s.h1 - r * std::sin(alfa)};
    const Point bod2{s.x2 - r * std::cos(beta), pata + s.h2 - r * std::sin(beta)};
    const double sklon1 = std::tan(pi / 2 - alfa), sklon2 = std::tan(pi / 2 + beta);
    double x =
        std::trunc((bod2.y - bod1.y + sklon1 * bod1.x - sklon2 * bod2.x) / (sklon1 - sklon2));
    double y = std::trunc(bod1.y + sklon1 * (x - bod1.x));

    // At the limit the pulleys move, so that the strings keep their angles.
    const double pres = x < s.x1 + odstup   ? x - (s.x1 + odstup)
                        : x > s.x2 - odstup ? x - (s.x2 - odstup)
                                            : 0;
    double h1 = s.h1, h2 = s.h2;
    if (pres != 0) {
        x -= pres;
        h1 += pres / std::tan(alfa);
        h2 -= pres / std::tan(beta);
    }
    const double dolu = kladka2 - std::min(h1, h2);
    if (dolu > 0) {
        h1 += dolu;
        h2 += dolu;
        y = std::trunc(y + dolu);
    }
    return {{x, y}, h1, h2, pres != 0};
}

Point tecna(Point uzel, Point kladka, double smer) {
    const double dx = smer * (uzel.x - kladka.x), dy = uzel.y - kladka.y;
    const double a = dy == 0 ? pi / 2 : std::atan(dx / dy);
    const double b = std::acos(std::min(r / stage::distance(uzel, kladka), 1.0));
    const double fi = a < 0 ? pi / 2 + a + b : a + b - pi / 2;
    return {kladka.x + smer * r * std::cos(fi), kladka.y - r * std::sin(fi)};
}

}  // namespace mech_rovnobeznik
