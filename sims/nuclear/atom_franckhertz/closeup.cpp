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

constexpr double atomRadius = 11, electronWidth = 8;  // px
constexpr double u_rychlostNaraz = 10;                // px a frame: faster ones make an atom shine
constexpr int excitedEnd = 25;                        // state of an atom

void drawAtom(stage::Drawing& art, int state) {
    if (state > 1) {
        const double strength = std::sin(stage::pi * (state - 1) / (excitedEnd - 1)), r = 26;
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, 0xC9A2FF, 0.95 * strength}, {1, 0x7A3CFF, 0}},
                                 .box = {-r, -r, 2 * r, 2 * r}});
        art.circle(0, 0, r).endFill();
    }
    kit::ball(art, 0, 0, atomRadius, state > 1 ? 0xC9A2FFu : 0xA9B7C4u);
    art.add(stage::outlines("Hg", {.size = 10, .colour = 0x1E2B3A, .bold = true}),
            stage::at(-7, -6));
}

// Where the line through A and B meets a circle first, as seen from A.
std::optional<Point> getCircleLineIntersectionPoint(Point A, Point B, Point middle, double radius) {
    const Point d = B - A, e = middle - A;
    const double dd = d.x * d.x + d.y * d.y;
    const double p = (d.x * e.x + d.y * e.y) / dd;
    const double q = (e.x * e.x + e.y * e.y - radius * radius) / dd;
    const double D = p * p - q;
    if (!(D > 0)) return {};
    const Point M1 = A + d * (p - std::sqrt(D)), M2 = A + d * (p + std::sqrt(D));
    return distance(A, M1) < distance(A, M2) ? M1 : M2;
}

}  // namespace

CloseUp::CloseUp(Item& panel) : MCukazka(panel) { buildPanel(); }

void CloseUp::buildPanel() {
    constexpr double plate = 22, margin = 3;  // px: the plates at both ends
    const stage::Rect panel{-plate - margin, -margin, u_sirka + 2 * (plate + margin),
                            u_vyska + 2 * margin};
    MCukazka.clip = panel;
    stage::Drawing& d = MCukazka.art;
    d.fill(stage::Gradient{.stops = {{0, 0x2F4062}, {1, 0x18222F}}, .box = panel, .turn = 90});
    d.roundRect(panel.x, panel.y, panel.width, panel.height, 6).endFill();
    for (const double x : {-plate, u_sirka + margin})  // the plates of the field
        kit::plate(d, {x, 0, plate - margin, u_vyska}, 3, 0xDCE6EF);
    for (int i = 0; i < u_pocetHg; ++i) {
        atoms[i] = &MCukazka.add<Film>("MCrtut" + std::to_string(i), excitedEnd, drawAtom, false);
        atoms[i]->rule(excitedEnd, [this, i] {
            u_srazka = false;
            MCelektron->visible = true;
            atoms[i]->goTo(1);
        });
    }
    MCelektron = &MCukazka.add("MCelektron");
    kit::ball(MCelektron->art, 0, 0, electronWidth / 2, 0x7DBBFF);
    MCelektron->art.fill(0x1E2B3A).rect(-2, -0.5, 4, 1).endFill();

    const auto addSign = [&](const char* name, double x, bool plus) {
        Item& item = MCukazka.add(name);
        item.moveTo(x, u_vyska / 2);
        // A strip on the plate's inner side, the sign beside it.
        const double x0 = plus ? 3 : -3;
        item.art.fill(0xFFFFFF);
        item.art.rect(plus ? -7 : 4, 3 - u_vyska / 2, 3, u_vyska - 6).rect(x0 - 6, -2, 12, 4);
        if (plus) item.art.rect(x0 - 2, -6, 4, 4).rect(x0 - 2, 2, 4, 4);
        item.art.endFill();
        return &item;
    };
    MCminus = addSign("MCminus", -plate / 2, false);
    MCplus = addSign("MCplus", u_sirka + plate / 2, true);
}

void CloseUp::scatter() {
    for (int j = 0; j < u_pocetHg; ++j) {
        const int column = j / 3, row = j % 3;
        // Never quite level: between two that are, an electron would bounce for ever.
        const double y = 23 + 35 * row + (column % 2 ? 9 : -7) + column;
        atoms[j]->moveTo(40 * column + 40 + 16 * stage::random() - 8, y);
    }
}

void CloseUp::u_zmena(double voltage) {
    u_zrychleni = 0.5 * voltage / highestVoltage;
    MCplus->visible = MCminus->visible = voltage != 0;
    const double S = 40 + std::floor(60 * voltage / highestVoltage);
    MCplus->colour = stage::ColourChange::tint(kit::HSB2RGB(360, S, 100));
    MCminus->colour = stage::ColourChange::tint(kit::HSB2RGB(245, S, 100));
}

void CloseUp::dejStart() {
    u_uhelR = 0;
    u_startY = 30 + 60 * stage::random();
    if (u_zrychleni != 0) return;
    // Without a field the electron sets out at a slant.
    const bool down = stage::random() > 0.5;
    const double slope = stage::pi / 18 + stage::random() * stage::pi / 6;
    u_uhelR = down ? slope : -slope;
    u_startY = (down ? 20 : 40) + 40 * stage::random();
}

void CloseUp::placeElectron() { MCelektron->moveTo(u_startX, u_startY); }

void CloseUp::move() {
    constexpr double slowly = 1;  // px a frame: without a field
    if (u_zrychleni == 0) u_rychlost = slowly;
    const Point v = stage::polar(u_rychlost, u_uhelR);
    const Point step{v.x + u_zrychleni, v.y};
    u_startX += step.x;
    u_startY += step.y;
    u_rychlost = std::hypot(step.x, step.y);
    u_uhelR = std::atan2(step.y, step.x);
}

void CloseUp::nakresliUkazka() {
    if (u_srazka) return atoms[*u_srazet]->next();
    const Point P0{u_startX, u_startY};
    move();
    placeElectron();
    constexpr double outside = 2 * electronWidth;  // px beyond the panel's edges: there it turns
    if (u_startY <= -outside || u_startY >= u_vyska + outside) {
        u_startY = std::clamp(u_startY, 1 - outside, u_vyska + outside - 1);
        u_uhelR = -u_uhelR;
        u_srazet.reset();
        return;
    }
    const std::optional<int> atom = urciNaraz(P0, {u_startX, u_startY});
    if (atom && atom != u_srazet) collide(*atom);
    if (!u_srazka) enter();
}

void CloseUp::collide(int index) {
    Film& atom = *atoms[index];
    const Point P1{u_startX, u_startY}, c = atom.place();
    const Point back = P1 - stage::polar(u_rychlost, u_uhelR) - Point{u_zrychleni, 0};
    const auto M = getCircleLineIntersectionPoint(back, P1, c, atomRadius);
    const Point hit = M.value_or(P1);
    if (u_rychlost > u_rychlostNaraz) {
        atom.goTo(2);
        u_srazka = true;
        u_uhelR = u_rychlost = 0;
        MCelektron->visible = false;
        u_startX = c.x, u_startY = c.y;
    } else {
        const double normal = stage::pi + std::atan2(hit.y - c.y, hit.x - c.x);
        u_uhelR = stage::pi + 2 * normal - u_uhelR;
        u_startX = hit.x, u_startY = hit.y;
    }
    placeElectron();
    u_srazet = index;
}

void CloseUp::enter() {
    if (u_startX > u_sirka || u_startX < -2 * electronWidth) {
        u_startX = -electronWidth;
        u_srazet.reset();
        u_rychlost = 0;
        dejStart();
        placeElectron();
    }
    MCelektron->visible = u_startX >= 0;
}

// The first atom in the list that lies on the way from P0 to P1.
std::optional<int> CloseUp::urciNaraz(Point P0, Point P1) const {
    const auto isBetween = [](double a, double x, double b) {
        return x >= std::min(a, b) && x <= std::max(a, b);
    };
    for (int k = 0; k < u_pocetHg; ++k) {
        const auto M = getCircleLineIntersectionPoint(P0, P1, atoms[k]->place(), atomRadius);
        if (M && isBetween(P0.x, M->x, P1.x) && isBetween(P0.y, M->y, P1.y)) return k;
    }
    return {};
}

}  // namespace atom_franckhertz
