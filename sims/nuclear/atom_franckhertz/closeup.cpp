#include "sims/nuclear/atom_franckhertz/closeup.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/colours.h"
#include "stage/device.h"
#include "stage/text.h"

namespace atom_franckhertz {

using stage::Film;
using stage::Item;
using stage::Point;

namespace {

constexpr double polomerRtuti = 11, w = 8;  // px: an atom's radius, the electron's width
constexpr double u_rychlostNaraz = 10;      // px a frame: faster ones make an atom shine
constexpr int zadny = 999;                  // it has hit none yet
constexpr int konecBuzeni = 25;             // state of an atom
constexpr double dvePi = 2 * stage::pi;

double norma(double uhel) { return uhel + dvePi - dvePi * std::trunc((uhel + dvePi) / dvePi); }

void kresliRtut(stage::Drawing& art, int stav) {
    if (stav > 1) {
        const double sila = std::sin(stage::pi * (stav - 1) / (konecBuzeni - 1)), r = 26;
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, 0xC9A2FF, 0.95 * sila}, {1, 0x7A3CFF, 0}},
                                 .box = {-r, -r, 2 * r, 2 * r}});
        art.circle(0, 0, r).endFill();
    }
    kit::ball(art, 0, 0, polomerRtuti, stav > 1 ? 0xC9A2FFu : 0xA9B7C4u);
    art.add(stage::outlines("Hg", {.size = 10, .colour = 0x1E2B3A, .bold = true}),
            stage::at(-7, -6));
}

}  // namespace

std::optional<Point> getCircleLineIntersectionPoint(Point A, Point B, Point stred, double polomer) {
    const Point d = B - A, e = stred - A;
    const double dd = d.x * d.x + d.y * d.y;
    const double p = (d.x * e.x + d.y * e.y) / dd;
    const double q = (e.x * e.x + e.y * e.y - polomer * polomer) / dd;
    const double D = p * p - q;
    if (!(D > 0)) return {};
    const Point M1 = A + d * (p - std::sqrt(D)), M2 = A + d * (p + std::sqrt(D));
    return distance(A, M1) < distance(A, M2) ? M1 : M2;
}

Ukazka::Ukazka(Item& panel) : MCukazka(panel), u_srazet(zadny) { postavPanel(); }

void Ukazka::postavPanel() {
    constexpr double deska = 22, okraj = 3;  // px: the plates at both ends
    const stage::Rect panel{-deska - okraj, -okraj, u_sirka + 2 * (deska + okraj),
                            u_vyska + 2 * okraj};
    MCukazka.clip = panel;
    stage::Drawing& d = MCukazka.art;
    d.fill(stage::Gradient{.stops = {{0, 0x2F4062}, {1, 0x18222F}}, .box = panel, .turn = 90});
    d.roundRect(panel.x, panel.y, panel.width, panel.height, 6).endFill();
    for (const double x : {-deska, u_sirka + okraj})  // the plates of the field
        kit::plate(d, {x, 0, deska - okraj, u_vyska}, 3, 0xDCE6EF);
    for (int i = 0; i < u_pocetHg; ++i) {
        MCrtut[i] =
            &MCukazka.add<Film>("MCrtut" + std::to_string(i), konecBuzeni, kresliRtut, false);
        MCrtut[i]->rule(konecBuzeni, [this, i] {
            u_srazka = false;
            MCelektron->visible = true;
            MCrtut[i]->goTo(1);
        });
    }
    MCelektron = &MCukazka.add("MCelektron");
    kit::ball(MCelektron->art, 0, 0, w / 2, 0x7DBBFF);
    MCelektron->art.fill(0x1E2B3A).rect(-2, -0.5, 4, 1).endFill();

    const auto znamenko = [&](const char* jmeno, double x, bool plus) {
        Item& item = MCukazka.add(jmeno);
        item.moveTo(x, u_vyska / 2);
        // A strip on the plate's inner side, the sign beside it.
        const double x0 = plus ? 3 : -3;
        item.art.fill(0xFFFFFF);
        item.art.rect(plus ? -7 : 4, 3 - u_vyska / 2, 3, u_vyska - 6).rect(x0 - 6, -2, 12, 4);
        if (plus) item.art.rect(x0 - 2, -6, 4, 4).rect(x0 - 2, 2, 4, 4);
        item.art.endFill();
        return &item;
    };
    MCminus = znamenko("MCminus", -deska / 2, false);
    MCplus = znamenko("MCplus", u_sirka + deska / 2, true);
}

void Ukazka::rozhazej() {
    for (int j = 0; j < u_pocetHg; ++j) {
        const int sloupec = j / 3, radek = j % 3;
        const double y = 23 + 35 * radek + (sloupec % 2 ? 9 : -7);
        MCrtut[j]->moveTo(40 * sloupec + 40 + 16 * stage::random() - 8, y);
    }
}

void Ukazka::u_zmena(double napeti) {
    constexpr double nejvic = 20;
    u_zrychleni = napeti / nejvic;
    MCplus->visible = MCminus->visible = napeti != 0;
    const double S = 40 + std::floor(60 * napeti / nejvic);
    MCplus->colour = stage::ColourChange::tint(kit::HSB2RGB(360, S, 100));
    MCminus->colour = stage::ColourChange::tint(kit::HSB2RGB(245, S, 100));
}

void Ukazka::dejStart() {
    u_uhelR = 0;
    u_startY = 30 + 60 * stage::random();
    if (u_zrychleni != 0) return;
    // Nothing pulls it to the right: it sets out at a slant.
    const bool dolu = stage::random() > 0.5;
    const double sklon = stage::pi / 18 + stage::random() * stage::pi / 6;
    u_uhelR = dolu ? sklon : dvePi - sklon;
    u_startY = (dolu ? 20 : 40) + 40 * stage::random();
}

void Ukazka::umisti() { MCelektron->moveTo(u_startX, u_startY); }

void Ukazka::pohni() {
    const Point v = stage::polar(u_zrychleni == 0 ? 1 : u_rychlost, u_uhelR);
    const Point posun{v.x + 0.5 * u_zrychleni, v.y};
    u_startX += posun.x;
    u_startY += posun.y;
    if (u_zrychleni == 0) return;
    u_rychlost = std::hypot(posun.x, posun.y);
    u_uhelR = norma(std::atan2(posun.y, posun.x));
}

void Ukazka::nakresliUkazka() {
    if (u_srazka) return;
    const Point P0{u_startX, u_startY};
    pohni();
    umisti();
    if (u_startY <= -2 * w || u_startY >= u_vyska + 2 * w) {
        u_startY = u_startY <= -2 * w ? -2 * w + 1 : u_vyska + 2 * w - 1;
        u_uhelR = norma(dvePi - u_uhelR);
        u_srazet = zadny;
        return;
    }
    const int k = urciNaraz(P0, {u_startX, u_startY});
    if (k >= 0 && k != u_srazet) srazka(k);
    if (!u_srazka) vstup();
}

void Ukazka::srazka(int k) {
    Film& atom = *MCrtut[k];
    const Point P1{u_startX, u_startY}, c = atom.place();
    const Point zpet = P1 - stage::polar(u_rychlost, u_uhelR) - Point{0.5 * u_zrychleni, 0};
    const auto M = getCircleLineIntersectionPoint(zpet, P1, c, polomerRtuti);
    const Point kde = M.value_or(P1);
    if (u_rychlost > u_rychlostNaraz) {
        atom.goPlay(2);
        u_srazka = true;
        u_uhelR = u_rychlost = 0;
        MCelektron->visible = false;
        u_startX = c.x, u_startY = c.y;
    } else {
        const double kolmice = stage::pi + std::atan2(kde.y - c.y, kde.x - c.x);
        u_uhelR = norma(stage::pi + 2 * kolmice - u_uhelR);
        u_startX = kde.x, u_startY = kde.y;
    }
    umisti();
    u_srazet = k;
}

void Ukazka::vstup() {
    if (u_startX > u_sirka || u_startX < -2 * w) {
        u_startX = -w;
        u_srazet = zadny;
        u_rychlost = 0;
        dejStart();
        umisti();
    }
    MCelektron->visible = u_startX >= 0;
}

// The first atom, in their order, that lies on the step.
int Ukazka::urciNaraz(Point P0, Point P1) const {
    const auto mezi = [](double a, double x, double b) {
        return x >= std::min(a, b) && x <= std::max(a, b);
    };
    for (int k = 0; k < u_pocetHg; ++k) {
        const auto M = getCircleLineIntersectionPoint(P0, P1, MCrtut[k]->place(), polomerRtuti);
        if (M && mezi(P0.x, M->x, P1.x) && mezi(P0.y, M->y, P1.y)) return k;
    }
    return -1;
}

}  // namespace atom_franckhertz
