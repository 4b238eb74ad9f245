#include "sims/mechanics/mech_zze/track.h"

#include <algorithm>

#include "stage/numbers.h"

namespace mech_zze {

using stage::onLine;
using stage::pi;

namespace {

constexpr double zaobleni = 30;  // px from the corners at both ends of the flat to their arcs
constexpr Point rampEnd{sceneWidth, 0};

Point towards(Point from, double angle, double length) {
    return from + stage::polar(length, angle);
}

double slopeOf(Point a, Point b) { return std::atan((b.y - a.y) / (b.x - a.x)); }

// The arc touches both legs equally far from the corner; its centre lies on their bisector.
Corner nastavBody(int i, Point before, Point corner, Point after) {
    const double a = slopeOf(before, corner), b = slopeOf(corner, after);
    const double d =
        i < 2 ? std::min(distance(before, corner), distance(corner, after)) / 3 : zaobleni;
    Corner rounding{.T1 = towards(corner, a + pi, d), .T2 = towards(corner, b, d)};
    rounding.vPrimce = i < pocet && stage::rounded(corner.y - onLine(corner.x, before, after)) == 0;
    rounding.skok = b > a;  // steeper down than before
    rounding.circle.r = std::abs(d / std::tan((b - a) / 2));
    rounding.circle.centre =
        towards(rounding.T1, a + (rounding.skok ? pi / 2 : -pi / 2), rounding.circle.r);
    return rounding;
}

}  // namespace

double Corner::heightAt(double x) const {
    if (vPrimce) return onLine(x, T1, T2);
    const double dx = x - circle.centre.x,
                 dy = std::sqrt(std::max(circle.r * circle.r - dx * dx, 0.0));
    return circle.centre.y + (skok ? -dy : dy);
}

void Track::setLoop(double x) {
    Rdole = int(onLine(x, {loopFrom, 57.5}, {loopTo, 142.5}));
    Rnahore = 70 * Rdole / 100;
}

void Track::nastavTrasu() {
    rovina = handles[2];
    const double centresY = rovina - Rdole, aside = Rdole - Rnahore;
    loop = {Circle{{stredKruznic - aside, centresY}, double(Rdole)},
            Circle{{stredKruznic, centresY}, double(Rnahore)},
            Circle{{stredKruznic + aside, centresY}, double(Rdole)}};

    const Point H0{pozice[0], handles[0]}, H1{pozice[1], handles[1]}, H2{pozice[2], handles[2]};
    corners = {nastavBody(0, start, H0, H1), nastavBody(1, H0, H1, H2),
               nastavBody(2, H1, H2, {zacatek, rovina}),
               nastavBody(3, {konec, rovina}, {konec + zaobleni, rovina}, rampEnd)};
    uhly = {slopeOf(start, corners[0].T1), slopeOf(corners[0].T2, corners[1].T1),
            slopeOf(corners[1].T2, corners[2].T1), 0, slopeOf(corners[3].T2, rampEnd)};
    findExtremes();
}

// Over the arcs, from the left: down into the first valley, up the hump, and no further.
void Track::findExtremes() {
    enum { valley, hump, further } seeking = valley;
    zeme = rovina;
    lokMinimum = lokMaximum = {};
    for (int i = 0; i < pocet; ++i) {
        const Corner& corner = corners[i];
        if (corner.vPrimce) continue;
        for (double x = std::floor(corner.T1.x) + 1; x < corner.T2.x; ++x) {
            const Point p{x, corner.heightAt(x)};
            zeme = std::max(zeme, p.y);
            if (seeking == valley && p.y > lokMinimum.y) {
                lokMinimum = lokMaximum = p;
                continue;
            }
            if (seeking == valley) seeking = hump;
            if (seeking == hump && p.y < lokMaximum.y)
                lokMaximum = p;
            else
                seeking = further;
        }
    }
    EnergieMax = m * g * (zeme - start.y);
}

double Track::dejVysku(double x) const {
    if (x < start.x) return start.y;
    if (x >= sceneWidth) return rovina;
    Point from = start;  // of the straight piece before the corner
    for (const Corner& corner : corners) {
        if (x < corner.T1.x) return onLine(x, from, corner.T1);
        if (x < corner.T2.x) return corner.heightAt(x);
        from = corner.T2;
    }
    return onLine(x, from, rampEnd);
}

double Track::dejPoziciNaSvahu(Point p) const {
    while (p.x > 1 && dejVysku(p.x - 1) < p.y) --p.x;
    const Point here{p.x, dejVysku(p.x)}, left{p.x - 1, dejVysku(p.x - 1)};
    if (here.y >= p.y) return p.x;
    return onLine(p.y, {here.y, here.x}, {left.y, left.x});  // x and y exchanged: x at p.y
}

int Track::dejPozici(double x) const {
    const bool hasHump = lokMaximum.x != lokMinimum.x;
    int zone = 0;
    for (const double limit : {lokMinimum.x, lokMaximum.x, stredKruznic, konec}) zone += x >= limit;
    return !hasHump && x >= lokMinimum.x ? zone - 1 : zone;
}

}  // namespace mech_zze
