#include "sims/mechanics/mech_zze/track.h"

#include <algorithm>

#include "stage/numbers.h"

namespace mech_zze {

using stage::pi;

namespace {

constexpr double zaobleni = 30;    // px from the corners at both ends of the flat to their arcs
constexpr Point vrchol{sirka, 0};  // where the ramp ends

Point smerem(Point odkud, double uhel, double delka) { return odkud + stage::polar(delka, uhel); }

double sklon(Point a, Point b) { return std::atan((b.y - a.y) / (b.x - a.x)); }

// On the line through a and b: y at x, and x at y.
double dejVysledekPrimky(double x, Point a, Point b) {
    return a.y + (x - a.x) * (b.y - a.y) / (b.x - a.x);
}
double dejVysledekPrimky2(double y, Point a, Point b) {
    return a.x + (y - a.y) * (b.x - a.x) / (b.y - a.y);
}

// The arc touches both legs equally far from the corner; its centre lies on their bisector.
Roh nastavBody(int i, Point pred, Point roh, Point za) {
    const double a = sklon(pred, roh), b = sklon(roh, za);
    const double d = i < 2 ? std::min(distance(pred, roh), distance(roh, za)) / 3 : zaobleni;
    Roh r{.T1 = smerem(roh, a + pi, d), .T2 = smerem(roh, b, d)};
    r.vPrimce = i < pocet && stage::rounded(roh.y - dejVysledekPrimky(roh.x, pred, za)) == 0;
    r.skok = b > a;  // steeper down than before
    r.kruh.r = std::abs(d / std::tan((b - a) / 2));
    r.kruh.stred = smerem(r.T1, a + (r.skok ? pi / 2 : -pi / 2), r.kruh.r);
    return r;
}

}  // namespace

double Roh::vyska(double x) const {
    if (vPrimce) return dejVysledekPrimky(x, T1, T2);
    const double dx = x - kruh.stred.x, dy = std::sqrt(std::max(kruh.r * kruh.r - dx * dx, 0.0));
    return kruh.stred.y + (skok ? -dy : dy);
}

void Trasa::nastavSmycku(double x) {
    constexpr double k = 85.0 / 270, c = 185 - 645 * k;
    Rdole = int(k * x + c);
    Rnahore = 70 * Rdole / 100;
}

void Trasa::nastavTrasu() {
    rovina = ukazovatka[2];
    const double stredy = rovina - Rdole, presah = Rdole - Rnahore;
    smycka = {Kruh{{stredKruznic - presah, stredy}, double(Rdole)},
              Kruh{{stredKruznic, stredy}, double(Rnahore)},
              Kruh{{stredKruznic + presah, stredy}, double(Rdole)}};

    const Point H0{pozice[0], ukazovatka[0]}, H1{pozice[1], ukazovatka[1]},
        H2{pozice[2], ukazovatka[2]};
    rohy = {nastavBody(0, start, H0, H1), nastavBody(1, H0, H1, H2),
            nastavBody(2, H1, H2, {zacatek, rovina}),
            nastavBody(3, {konec, rovina}, {konec + zaobleni, rovina}, vrchol)};
    uhly = {sklon(start, rohy[0].T1), sklon(rohy[0].T2, rohy[1].T1), sklon(rohy[1].T2, rohy[2].T1),
            0, sklon(rohy[3].T2, vrchol)};
    najdiMeze();
}

// Over the arcs, from the left: down into the first valley, up the hump, and no further.
void Trasa::najdiMeze() {
    enum { udoli, kopec, dal } hleda = udoli;
    zeme = rovina;
    lokMinimum = lokMaximum = {};
    for (int i = 0; i < pocet; ++i) {
        const Roh& roh = rohy[i];
        if (roh.vPrimce) continue;
        for (double x = std::floor(roh.T1.x) + 1; x < roh.T2.x; ++x) {
            const Point p{x, roh.vyska(x)};
            zeme = std::max(zeme, p.y);
            if (hleda == udoli && p.y > lokMinimum.y) {
                lokMinimum = lokMaximum = p;
                continue;
            }
            if (hleda == udoli) hleda = kopec;
            if (hleda == kopec && p.y < lokMaximum.y)
                lokMaximum = p;
            else
                hleda = dal;
        }
    }
    EnergieMax = m * g * (zeme - start.y);
}

double Trasa::dejVysku(double x) const {
    if (x < start.x) return start.y;
    if (x >= sirka) return rovina;
    Point odkud = start;  // of the straight piece before the corner
    for (const Roh& roh : rohy) {
        if (x < roh.T1.x) return dejVysledekPrimky(x, odkud, roh.T1);
        if (x < roh.T2.x) return roh.vyska(x);
        odkud = roh.T2;
    }
    return dejVysledekPrimky(x, odkud, vrchol);
}

double Trasa::dejPoziciNaSvahu(Point p) const {
    while (p.x > 1 && dejVysku(p.x - 1) < p.y) --p.x;
    const Point zde{p.x, dejVysku(p.x)}, vlevo{p.x - 1, dejVysku(p.x - 1)};
    return zde.y < p.y ? dejVysledekPrimky2(p.y, zde, vlevo) : p.x;
}

bool Trasa::kriziObdelnik(const stage::Rect& r) const {
    constexpr double okraj = 8;  // px: as thick as the loop's snow
    const auto& [stred, polomer] = smycka[1];
    const bool smyckou = r.x < stred.x + polomer + okraj && r.right() > stred.x - polomer - okraj &&
                         r.y < rovina && r.bottom() > stred.y - polomer - okraj;
    bool nad = false, pod = false;
    for (double x = r.x; x <= r.right(); x += 5) {
        if (dejVysku(x) < r.bottom() + okraj) nad = true;
        if (dejVysku(x) > r.y - okraj) pod = true;
    }
    return smyckou || (nad && pod);
}

int Trasa::dejPozici(double x) const {
    const bool kopec = lokMaximum.x != lokMinimum.x;
    int pasmo = 0;
    for (const double mez : {lokMinimum.x, lokMaximum.x, stredKruznic, konec}) pasmo += x >= mez;
    return !kopec && x >= lokMinimum.x ? pasmo - 1 : pasmo;
}

}  // namespace mech_zze
