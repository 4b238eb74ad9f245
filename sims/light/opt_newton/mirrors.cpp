#include "sims/light/opt_newton/mirrors.h"

#include <cmath>

namespace opt_newton {

using stage::Point;
using stage::radians;

namespace {

constexpr double uhel = 1;  // degrees: of the light that comes in, downwards

// A ray of slope k after a mirror whose normal has the slope n.
double odraz(double k, double n) { return std::tan(2 * std::atan(n) - std::atan(k)); }

}  // namespace

Primka Primka::skrz(Point p, double k) { return {k, p.y - k * p.x}; }

Primka Primka::skrz(Point a, Point b) { return skrz(a, (b.y - a.y) / (b.x - a.x)); }

Zrcadla::Zrcadla(int p) : p(p), ohnisko(-p / 2.0) {
    const double kraj = sirka / 2 - odstup;
    for (int i : {0, 1}) {
        const double y = i == 0 ? -kraj : kraj;
        M[i] = {-y * y / (2 * p), y};
        dopada[i] = Primka::skrz(M[i], std::tan(radians(uhel)));
        const double tecna = Primka::skrz(M[i], Point{0, y / 2}).k;
        const double kolmice = std::tan(std::atan(tecna) + radians(90));
        odrazeny[i] = Primka::skrz(M[i], odraz(dopada[i].k, kolmice));
    }

    // The flat mirror falls to the right with a slope of 1 and reaches from one ray to the other.
    const double vyskaZrcadla = sirkaZrcadla * std::sin(radians(45));
    const double r1 = odrazeny[0].k, r2 = odrazeny[1].k;
    const double poziceZrcadlaX = (2 * kraj - vyskaZrcadla * (1 - r1)) / (r2 - r1);
    E[1] = {M[1].x - poziceZrcadlaX, M[1].y - poziceZrcadlaX * r2};
    E[0] = E[1] - Point{vyskaZrcadla, vyskaZrcadla};
    osaOkularu = E[1].x - E[1].y;
    for (int i : {0, 1}) vzhuru[i] = Primka::skrz(E[i], odraz(odrazeny[i].k, 1));

    obraz = odrazeny[1].y(ohnisko);
    const Primka &a = vzhuru[0], &b = vzhuru[1];
    ohnisko2 = (b.q * a.k - a.q * b.k) / (a.k - b.k);
}

Okular::Okular(const Zrcadla& z, double y) : y(y), ohnisko(y - z.ohnisko2) {
    // One ray from the image's tip goes through the lens's middle. Another one goes through the
    // focus behind it and leaves the lens along its axis. They seem to come from where they meet.
    const Point vrchol{z.osaOkularu + z.obraz, z.ohnisko2};
    const Primka stredem = Primka::skrz(vrchol, Point{z.osaOkularu, y});
    const Primka ohniskem = Primka::skrz(vrchol, Point{z.osaOkularu, ohnisko});
    obraz = stredem.nad(ohniskem.x(y));
    for (int i : {0, 1}) {
        L[i] = z.vzhuru[i].vHloubce(y);
        vystup[i] = Primka::skrz(L[i], obraz);
    }
}

}  // namespace opt_newton
