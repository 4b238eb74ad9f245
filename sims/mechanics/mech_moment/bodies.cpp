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

constexpr double stupen = pi / 60;  // radians: the step of round outlines, too small to be seen
constexpr double ctvrt = pi / 2;

Point naPlose(Point3 p) { return {p.x, p.y}; }

}  // namespace

// --- Motion

void Teleso::nakresliTeleso() {
    draha = zavod.pomer * zavod.zrychleni(druh().k) * zavod.cas * zavod.cas / 2;
    if (draha > 2 * zavod.delkaDeska - zavod.zacatek) pad = (pad + 1) * 1.2;
    if (pad >= zavod.konec) return;
    pen.clear();
    if (pad == 0) nakresliStin();
    nakresli(pen);
}

Point3 Teleso::misto() const {
    return {-(poradi + 0.5) * zavod.pruh, -zavod.delkaDeska + zavod.zacatek + draha,
            -zavod.tloustkaDeska - polomer + pad};
}

Point3 Teleso::stred() const { return zavod.naDesce(misto()); }

Point3 Teleso::bod(Point3 odStredu) const { return zavod.naDesce(misto() + odStredu); }

// A soft patch on the board, under the body and a little behind the light.
void Teleso::nakresliStin() {
    for (double velikost = 1; velikost > 0.4; velikost -= 0.1) {
        std::vector<Point> okraj;
        for (double t = 0; t < 2 * pi; t += 6 * stupen) {
            okraj.push_back(
                naPlose(bod({polomer * velikost * 0.8 * std::cos(t),
                             polomer * (0.2 + velikost * std::sin(t)), double(polomer)})));
        }
        pen.fill(palette::ink, 0.05).polygon(okraj).endFill();
    }
}

// --- Spheres

std::vector<Koule::Polednik> Koule::poledniky() const {
    const Point3 S = stred();
    std::vector<Polednik> vsechny(8);
    for (int i = 0; i < 8; ++i) {
        const double theta = i * pi / 4 - faze();
        Polednik& polednik = vsechny[i];
        for (int i = 60; i >= 0; --i) {
            const double t = i * stupen, r = polomer * std::sin(t);
            const Point3 p = bod({polomer * std::cos(t), r * std::sin(theta), r * std::cos(theta)});
            (p.z <= S.z ? polednik.vpredu : polednik.vzadu).push_back(naPlose(p));
        }
        const Point mizi = polednik.vpredu.back();
        polednik.obrys = std::atan2(mizi.y - S.y, mizi.x - S.x);
    }
    return vsechny;
}

// The next meridian, the ball's outline back to this one, and this one.
std::vector<Point> Koule::dil(const Polednik& polednik, const Polednik& dalsi, bool vpredu) const {
    const Point S = naPlose(stred());
    std::vector<Point> okraj = vpredu ? dalsi.vpredu : dalsi.vzadu;
    if (!vpredu) std::reverse(okraj.begin(), okraj.end());
    const double az = polednik.obrys;
    for (double t = az < dalsi.obrys ? dalsi.obrys - 2 * pi : dalsi.obrys; t < az; t += stupen) {
        okraj.push_back(S + stage::polar(polomer, t));
    }
    if (vpredu) {
        okraj.insert(okraj.end(), polednik.vpredu.rbegin(), polednik.vpredu.rend());
    } else {
        okraj.insert(okraj.end(), polednik.vzadu.begin(), polednik.vzadu.end());
    }
    return okraj;
}

void Koule::svetlo(Drawing& art) const {
    const Point3 S = stred();
    const double r = polomer;
    art.noLine().fill(Gradient{.kind = Gradient::radial,
                               .stops = {{0, palette::card, 0.75},
                                         {0.3, palette::card, 0.2},
                                         {0.55, palette::ink, 0},
                                         {1, palette::ink, 0.32}},
                               .box = {S.x - r, S.y - r, 2 * r, 2 * r},
                               .turn = -130,
                               .focus = 0.5});
    art.circle(S.x, S.y, r).endFill();
}

void CkoulePlna::nakresli(Drawing& art) const {
    const Point3 S = stred();
    art.line(1, druh().obrys).fill(druh().svetla).circle(S.x, S.y, polomer);
    const auto p = poledniky();
    for (int i = 0; i < 8; i += 2) art.fill(druh().stredni).polygon(dil(p[i], p[i + 1], true));
    art.endFill();
    svetlo(art);
}

// Its far side shines through the near one.
void CkouleDuta::nakresli(Drawing& art) const {
    const auto p = poledniky();
    for (const bool vpredu : {true, false}) {
        if (vpredu)
            art.line(1, druh().obrys);
        else
            art.line(0.5, druh().obrys, 0.2);
        for (int i = 0; i < 8; ++i) {
            art.fill(i % 2 ? druh().svetla : druh().stredni, vpredu ? 0.9 : 0.2)
                .polygon(dil(p[i], p[(i + 1) % 8], vpredu));
        }
        art.endFill();
    }
    svetlo(art);
}

// --- Cylinders

std::vector<Point> Valec::obruc(double od, double az, bool blizsi) const {
    std::vector<Point> body;
    const int kroky = std::max(1, int(std::ceil((az - od) / stupen)));
    for (int i = 0; i <= kroky; ++i) {
        const double t = od + (az - od) * i / kroky;
        body.push_back(naPlose(bod({blizsi ? -polomer / 2.0 : polomer / 2.0, polomer * std::sin(t),
                                    polomer * std::cos(t)})));
    }
    return body;
}

std::vector<Point> Valec::pas(double od, double az) const {
    std::vector<Point> okraj = obruc(od, az);
    const std::vector<Point> vzdaleny = obruc(od, az, false);
    okraj.insert(okraj.end(), vzdaleny.rbegin(), vzdaleny.rend());
    return okraj;
}

double Valec::privraceny() const {
    const double hloubka = stred().z;
    return std::atan2(hloubka - bod({0, 1, 0}).z, hloubka - bod({0, 0, 1}).z);
}

// The half of the wall that faces the viewer, in bands a quarter turn wide.
void Valec::nakresliPlast(Drawing& art) const {
    const double od = privraceny() - ctvrt, az = privraceny() + ctvrt;
    art.line(1, druh().obrys);
    const int prvni = int(std::floor((od + faze()) / ctvrt));
    for (int q = prvni; q < prvni + 3; ++q) {
        const double zacatek = std::max(od, q * ctvrt - faze()),
                     konec = std::min(az, (q + 1) * ctvrt - faze());
        if (zacatek >= konec) continue;
        art.fill(q % 2 ? druh().svetla : druh().stredni).polygon(pas(zacatek, konec));
    }
    const double vyska = stred().y - polomer;
    art.noLine().fill(Gradient{.stops = {{0, palette::card, 0.1},
                                         {0.2, palette::card, 0.5},
                                         {0.45, palette::ink, 0},
                                         {1, palette::ink, 0.35}},
                               .box = {stred().x - polomer, vyska, 2.0 * polomer, 2.0 * polomer},
                               .turn = 90});
    art.polygon(pas(od, az)).endFill();
}

void CvalecPlny::nakresli(Drawing& art) const {
    const Point osa = naPlose(bod({-polomer / 2.0, 0, 0}));
    art.line(1, druh().obrys);
    for (int q = 0; q < 4; ++q) {
        std::vector<Point> vysec = obruc(q * ctvrt - faze(), (q + 1) * ctvrt - faze());
        vysec.push_back(osa);
        art.fill(q % 2 ? druh().stredni : druh().svetla).polygon(vysec);
    }
    art.endFill();
    nakresliPlast(art);
}

void CvalecDuty::nakresli(Drawing& art) const {
    art.line(1, druh().obrys).polygon(obruc(0, 2 * pi, false)).noLine();
    // Its inner wall, darker towards the far end.
    const auto vnitrek = pas(privraceny() + ctvrt, privraceny() + 3 * ctvrt);
    art.fill(0xCCCCCC).polygon(vnitrek);
    art.fill(Gradient{
        .stops = {{0, palette::card, 0.35}, {0.35, palette::ink, 0}, {1, palette::ink, 0.3}},
        .box = {stred().x - polomer, stred().y - polomer, 1.2 * polomer, 2.0 * polomer},
        .turn = 90});
    art.polygon(vnitrek).endFill();
    nakresliPlast(art);
    art.line(1, druh().obrys).polygon(obruc(0, 2 * pi)).noLine();
}

}  // namespace mech_moment
