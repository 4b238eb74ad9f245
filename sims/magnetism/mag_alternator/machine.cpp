#include "sims/magnetism/mag_alternator/machine.h"

#include "common/art.h"
#include "common/magnet.h"
#include "common/meter.h"
#include "stage/numbers.h"
#include "stage/text.h"

namespace mag_alternator {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour jih[] = {kit::southPole, kit::greenSouthPole};
constexpr double hloubka = 50;       // px: half the depth of the magnet
constexpr double hloubkaCivky = 46;  // px: half the coil's
constexpr double mezera = 92;        // px from the axis to a pole, which leaves the coil in sight
constexpr double sirkaPolu = 46;     // px
constexpr double r = 48;             // px: half the coil's width
constexpr double uOsy = 0.13;        // of r: how far from the axis its ends lead to their rings
constexpr double krouzek = 15;       // px: the radius of a ring
constexpr double prvniKrouzek = -104, druhyKrouzek = -160, komutator = -124;  // px of depth

constexpr Point vHloubce(double z) { return {0.42 * z, -0.30 * z}; }
Point bok(double uhel) { return stage::polar(r, uhel); }

stage::Film::Draw pol(bool levy) {
    return [levy](Drawing& d, int barva) {
        const Point predek = vHloubce(-hloubka);
        const stage::Rect celo{predek.x + (levy ? -mezera - sirkaPolu : mezera), predek.y - 52,
                               sirkaPolu, 104};
        kit::box(d, celo, vHloubce(2 * hloubka), levy ? kit::northPole : jih[barva - 1]);
        const stage::TextFormat pismo{.size = 30, .colour = 0xFFFFFF, .bold = true};
        const char* text = levy ? "N" : "S";
        const stage::TextSize s = stage::measure(text, pismo);
        d.add(stage::outlines(text, pismo), stage::at(celo.x + (celo.width - s.width) / 2,
                                                      celo.y + (celo.height - s.height) / 2));
    };
}

void drat(Drawing& d, std::initializer_list<Point> body, stage::Colour barva) {
    for (const auto& [sirka, odstin] : {std::pair{6.5, kit::tone(barva).edge}, {4.0, barva}}) {
        d.line(sirka, odstin).moveTo(body.begin()->x, body.begin()->y);
        for (const Point& p : body) d.lineTo(p);
    }
    d.noLine();
}

void prstenec(Drawing& d, double z) {
    for (const double posun : {12.0, 8.0, 4.0, 0.0}) {
        const Point p = vHloubce(z + posun);
        d.line(kit::edge, kit::tone(palette::brass).edge)
            .fill(posun == 0 ? palette::brass : kit::tone(palette::brass).shaded)
            .circle(p, krouzek)
            .endFill()
            .noLine();
    }
}

// The flux is largest at first, with the coil upright. Its ends lead along the axis, each to its
// own ring, or to its half of the commutator. One side is red, to be followed by the eye.
stage::Film::Draw rotor(bool dynamo) {
    return [dynamo](Drawing& d, int obrazek) {
        const double uhel = stage::pi / 2 + 2 * stage::pi * (obrazek - 1) / POCET;
        const Point predek = vHloubce(-hloubkaCivky), zadek = vHloubce(hloubkaCivky);
        const struct Strana {
            Point kraj;  // from the axis
            stage::Colour barva;
        } a{bok(uhel), 0xE8453C}, b{bok(uhel + stage::pi), palette::copper};
        const auto nakresli = [&](const Strana& s) {
            const Point konec = vHloubce(dynamo ? komutator : prvniKrouzek) + s.kraj * uOsy;
            drat(d, {zadek, zadek + s.kraj, predek + s.kraj, predek + s.kraj * uOsy, konec},
                 s.barva);
        };
        const bool aVpredu = a.kraj.y > 0;
        nakresli(aVpredu ? b : a);
        nakresli(aVpredu ? a : b);
        if (!dynamo) {
            prstenec(d, prvniKrouzek);
            const Point odsazeni = b.kraj * uOsy;
            drat(d, {vHloubce(prvniKrouzek) + odsazeni, vHloubce(druhyKrouzek) + odsazeni},
                 b.barva);
            prstenec(d, druhyKrouzek);
            return;
        }
        prstenec(d, komutator);
        const Point p = vHloubce(komutator), rez = bok(uhel + stage::pi / 2) * (krouzek / r);
        d.line(4, palette::ink).moveTo(p.x - rez.x, p.y - rez.y).lineTo(p.x + rez.x, p.y + rez.y);
        d.noLine();
        kit::ball(d, p.x, p.y, 4, palette::steel);
    };
}

}  // namespace

Stroj::Stroj(bool dynamo)
    : Film(POCET, {}, false),
      MCmodre1(add<Film>("MCmodre1", 2, pol(true), false)),
      civka(add<Film>("civka", POCET, rotor(dynamo), false)),
      MCindukce(add("MCindukce")),
      MCmodre2(add<Film>("MCmodre2", 2, pol(false), false)) {
    pose([this](int obrazek) { civka.goTo(obrazek); });
    MCindukce.art.line(2, palette::field);
    for (const double y : {-34.0, 0.0, 34.0}) {
        MCindukce.art.moveTo(-mezera, y).lineTo(mezera, y);
        MCindukce.art.moveTo(10, y - 5).lineTo(18, y).lineTo(10, y + 5);
    }
    MCindukce.art.noLine();
}

void kresliPodkovu(Drawing& d, int barva) {
    const Point predek = vHloubce(-hloubka);
    constexpr double pul = mezera + sirkaPolu;
    kit::box(d, {predek.x - pul, predek.y + 52, 2 * pul, 34}, vHloubce(2 * hloubka),
             barva == 1 ? 0x5877A8 : 0x6B7A88);
}

Point kartacek(bool dynamo, bool prvni) {
    const double z = dynamo ? komutator : prvni ? prvniKrouzek : druhyKrouzek;
    return vHloubce(z) + Point{prvni ? krouzek : -krouzek, 0};
}

void kresliKartacek(Drawing& d, bool zleva) {
    kit::plate(d, {zleva ? -20.0 : 0.0, -5, 20, 10}, 2, 0x3B4652);
}

void kresliGalvanometr(Drawing& d, int obrazek) {
    kit::meterScale(d, 50);
    Drawing rucicka;
    kit::needle(rucicka, 50);
    const double u = stage::radians(60.0 * (obrazek - nula) / (nula - 1));
    d.add(rucicka, stage::turnedAt({}, u));
}

}  // namespace mag_alternator
