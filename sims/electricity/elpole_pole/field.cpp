#include "sims/electricity/elpole_pole/field.h"

#include <algorithm>

#include "stage/numbers.h"

namespace elpole_pole {

using stage::Point;

namespace {

Point jednotkovy(Point v) {
    const double delka = std::hypot(v.x, v.y);
    return delka > 0 ? v * (1 / delka) : Point{1, 0};
}

// A quarter turn, clockwise on the screen.
Point kolmo(Point v) { return {-v.y, v.x}; }

// Ends at a charge. Where there are charges of one sign only it may run off for ever; where there
// are both it comes back from afar, in longer steps.
Cara pulkaSilocary(const Naboje& naboje, Point p, Point krok, double smysl) {
    constexpr int kratkych = 500, nejvic = 3000;  // steps
    constexpr double blizko = 6;                  // px
    const auto je = [&](int znamenko) {
        return std::any_of(naboje.begin(), naboje.end(),
                           [=](const Naboj& n) { return n.znamenko == znamenko; });
    };
    const bool oboje = je(1) && je(-1);
    const auto naNaboji = [&] {
        return std::any_of(naboje.begin(), naboje.end(), [&](const Naboj& n) {
            return std::abs(p.x - n.kde.x) < blizko && std::abs(p.y - n.kde.y) < blizko;
        });
    };
    Cara cara{p};
    for (int n = 1;; ++n) {
        p = p + krok * (smysl * (n > kratkych ? 12 : 2));
        cara.push_back(p);
        const bool posledni = n > kratkych && (!oboje || n > nejvic);
        if (posledni || naNaboji()) return cara;
        krok = jednotkovy(zjistiIntenzitu(naboje, p));
    }
}

}  // namespace

bool naObrazovce(Point p) {
    return p.x >= -okoliVlevo && p.x <= sirka && p.y >= -okoliNadPod && p.y <= vyska + okoliNadPod;
}

Point intenzitaNaboje(const Naboj& n, Point p) {
    const double r = std::max(stage::distance(n.kde, p), polomer);
    return jednotkovy(p - n.kde) * (-n.znamenko / (r * r));
}

Point zjistiIntenzitu(const Naboje& naboje, Point p) {
    Point soucet;
    for (const Naboj& n : naboje) soucet = soucet + intenzitaNaboje(n, p);
    return soucet;
}

double zjistiPotencial(const Naboje& naboje, Point p) {
    double soucet = 0;
    for (const Naboj& n : naboje) {
        const double r = stage::distance(n.kde, p);
        if (r > polomer) soucet += n.znamenko / r;
    }
    return bezChyby(soucet);
}

bool uNaboje(const Naboje& naboje, Point p, double vzdalenost) {
    return std::any_of(naboje.begin(), naboje.end(),
                       [&](const Naboj& n) { return stage::distance(n.kde, p) <= vzdalenost; });
}

Pulky silocara(const Naboje& naboje, Point odkud, double smer) {
    const Point krok = stage::polar(1, smer);
    return {pulkaSilocary(naboje, odkud, krok, 1), pulkaSilocary(naboje, odkud, krok, -1)};
}

// Two ends walk in opposite senses until they meet or are both out of sight. Some never do.
Pulky ekvipotenciala(const Naboje& naboje, Point odkud) {
    constexpr double krok = 0.5, blizko = 4;  // px
    constexpr int aspon = 1500, nejvic = 10'000;
    Point p{stage::rounded(odkud.x), stage::rounded(odkud.y)}, q = p;
    Point smerP = kolmo(jednotkovy(zjistiIntenzitu(naboje, odkud))), smerQ = smerP * -1;
    Pulky cara{{p}, {q}};
    for (int n = 1; n <= nejvic; ++n) {
        p = p + smerP * krok;
        q = q + smerQ * krok;
        cara.prvni.push_back(p);
        cara.druha.push_back(q);
        smerP = kolmo(jednotkovy(zjistiIntenzitu(naboje, p)));
        smerQ = kolmo(jednotkovy(zjistiIntenzitu(naboje, q))) * -1;
        if (n <= 3 * blizko) continue;
        if (std::abs(q.x - p.x) < blizko && std::abs(q.y - p.y) < blizko) {
            cara.prvni.push_back(q);
            break;
        }
        if (n > aspon && !naObrazovce(p) && !naObrazovce(q)) break;
    }
    return cara;
}

}  // namespace elpole_pole
