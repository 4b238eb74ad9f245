#include "sims/electricity/elpole_vandegraaff/machine_art.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/belts.h"
#include "sims/electricity/elpole_vandegraaff/machine.h"

namespace elpole_vandegraaff {

using kit::tone;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

// Places on the machine, px from the left end of its board.
constexpr Point stredKoule{363.5, -515};
constexpr double polomerKoule = 147;
constexpr double plast = 10;            // how thick the sphere's metal is drawn
constexpr Point dolniOsa{363.5, -205};  // the lower pulley; the drive belt turns the same axle
constexpr double sloup = 62;            // half the column's width
constexpr double pataSloupu = -128;
constexpr double hrdloSloupu = -392;  // where it goes into the sphere
constexpr Colour drevo = 0xA8683A, kov = 0xC6D0D9, kuze = 0x9A6840;

// The belts are drawn in their own px, and larger than these on the machine.
constexpr double meritkoPasu = 1.4, meritkoRemene = 1.1;
constexpr Point dolniValec{55, 267}, pritlacnyValec{32, 217};  // of the charge belt
constexpr double polomerDolni = 34, polomerHorni = 21, polomerPritlacny = 15;
constexpr Point kolecko{186.4, 90}, kolo{-38.6, 98.7};  // of the drive belt
constexpr double polomerKolecka = 23.3, polomerKola = 106;

const Point pocatekPasu = dolniOsa - dolniValec * meritkoPasu;
const Point pocatekRemene = dolniOsa - kolecko * meritkoRemene;

// A round rod or tube that stands upright.
Gradient valec(Colour material, const stage::Rect& r) {
    const kit::Tone t = tone(material);
    return {
        .stops = {{0, t.shaded}, {0.25, t.shine}, {0.55, t.lit}, {1, mix(t.shaded, t.edge, 0.45)}},
        .box = r};
}
}  // namespace

Point naStroji(Point naPase) { return pocatekPasu + naPase * meritkoPasu; }

void svislyValec(Drawing& art, const stage::Rect& r, double roh, Colour material) {
    art.line(kit::edge, tone(material).edge).fill(valec(material, r));
    art.roundRect(r.x, r.y, r.width, r.height, roh).endFill().noLine();
}

// A pulley with three spokes, so that one sees it turn.
void kresliValec(Drawing& art, Point p, double polomer, double uhel, Colour material) {
    const kit::Tone t = tone(material);
    art.line(kit::edge, t.edge).fill(t.shaded).circle(p, polomer).endFill();
    art.line(kit::thin, t.edge).fill(t.lit).circle(p, polomer * 0.84).endFill().noLine();
    for (int i = 0; i < 3; ++i) {
        const Point o = p + smer(uhel + 120 * i) * (polomer * 0.48);
        art.fill(mix(t.edge, 0, 0.3)).circle(o, polomer * 0.24).endFill();
    }
    kit::ball(art, p.x, p.y, std::max(polomer * 0.17, 3.0), palette::brass);
}

// Polished metal.
void kresliLesklouKouli(Drawing& art, Point s, double r) {
    art.line(kit::edge, 0x4A5763)
        .fill(Gradient{.kind = Gradient::radial,
                       .stops = {{0, 0xFFFFFF},
                                 {0.16, 0xF0F4F7},
                                 {0.45, 0xBCC7D1},
                                 {0.74, 0x7B8996},
                                 {0.93, 0x4C5965},
                                 {1, 0x71808E}},
                       .box = {s.x - r, s.y - r, 2 * r, 2 * r},
                       .turn = -130,
                       .focus = 0.5})
        .circle(s, r)
        .endFill()
        .noLine();
}

void kresliNaboj(Drawing& art, Point p, double r, bool kladny) {
    const Colour barva = kladny ? kladna : zaporna;
    art.line(r / 7, mix(barva, 0, 0.45)).fill(barva).circle(p, r).endFill();
    art.line(r / 3.2, 0xFFFFFF).moveTo(p.x - r * 0.5, p.y).lineTo(p.x + r * 0.5, p.y);
    if (kladny) art.moveTo(p.x, p.y - r * 0.5).lineTo(p.x, p.y + r * 0.5);
    art.noLine();
}

void kresliZdirku(Drawing& art, Point p, Colour barva) {
    art.line(kit::edge, tone(barva).edge).fill(barva).circle(p, 13).endFill().noLine();
    art.fill(0x11181F).circle(p, 6).endFill();
}

// --- What stands still

void kresliPozadi(Drawing& art, Point doma) {
    const Point stred = stredKoule + vanDeGraaff - doma, stin = vanDeGraaff - doma;
    constexpr double dosah = 420;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xB9A8E8, 0.3}, {0.5, 0x8F86C8, 0.12}, {1, 0x8F86C8, 0}},
                      .box = {stred.x - dosah, stred.y - dosah, 2 * dosah, 2 * dosah}});
    art.circle(stred, dosah).endFill();
    art.fill(0, 0.35).ellipse(stin.x + 296, stin.y + 2, 316, 8).endFill();
}

void kresliPodstavec(Drawing& art) {
    // The wheel's post on the long board, and the base with the lower socket.
    const Point osaKola = pocatekRemene + kolo * meritkoRemene;
    kit::plate(art, {0, -30, 592, 30}, 5, drevo);
    art.line(kit::edge, tone(palette::wood).edge).fill(palette::wood);
    art.polygon({{osaKola.x - 13, osaKola.y - 16},
                 {osaKola.x + 13, osaKola.y - 16},
                 {osaKola.x + 34, -30},
                 {osaKola.x - 34, -30}});
    art.endFill().noLine();
    const stage::Rect skrin{262, pataSloupu, 304, -30 - pataSloupu};
    kit::plate(art, skrin, 6, 0xB9743F);
    art.line(2, palette::brass, 0.8)
        .roundRect(skrin.x + 9, skrin.y + 9, skrin.width - 18, skrin.height - 18, 4)
        .noLine();
    kresliZdirku(art, bananekDole - vanDeGraaff, zaporna);

    // The sphere as it is when it is cut open: its metal around a dark inside.
    const Point s = stredKoule;
    const double r = polomerKoule, v = r - plast;
    art.line(kit::edge, tone(kov).edge)
        .fill(Gradient{.stops = {{0, 0xFFFFFF}, {0.5, kov}, {1, 0x6C7986}},
                       .box = {s.x - r, s.y - r, 2 * r, 2 * r},
                       .turn = 50})
        .circle(s, r)
        .endFill();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x33404D}, {0.75, 0x202A34}, {1, 0x141B22}},
                      .box = {s.x - v, s.y - v, 2 * v, 2 * v}})
        .circle(s, v)
        .endFill()
        .noLine();
}

void kresliPotrubi(Drawing& art) {
    const double horni = naStroji(horniValec).y + 4;  // the tube ends below the upper pulley
    const stage::Rect uvnitr{dolniOsa.x - sloup, horni, 2 * sloup, pataSloupu - horni};
    art.fill(Gradient{.stops = {{0, 0x26313C}, {0.5, 0x3A4855}, {1, 0x1E2831}}, .box = uvnitr});
    art.rect(uvnitr.x, uvnitr.y, uvnitr.width, uvnitr.height).endFill();
    for (const double x : {uvnitr.x, uvnitr.right() - 7}) {
        svislyValec(art, {x, horni, 7, uvnitr.height}, 2, 0xE9DFC6);
    }
    // Each comb takes the charge off its pulley: up to the sphere, down to the base.
    const auto hreben = [&](int index, Point pata, Colour barva) {
        const Point dotek = naStroji(naPasu(index)), ven = (naStroji(naPasu(index)) - pata) * -1;
        const double delka = std::hypot(ven.x, ven.y);
        const Point u = ven * (1 / delka), n{-u.y, u.x}, tyc = dotek + u * 17;
        art.line(5, mix(barva, 0, 0.35)).moveTo(tyc).lineTo(pata);
        art.line(2.5, barva).moveTo(tyc).lineTo(pata);
        art.line(1.5, palette::brass);
        for (int i = -3; i <= 3; ++i) {
            const Point a = tyc + n * (4.0 * i), b = dotek + u * 5 + n * (2.6 * i);
            art.moveTo(a).lineTo(b);
        }
        art.line(5, palette::brass);
        const Point a = tyc - n * 13, b = tyc + n * 13;
        art.moveTo(a).lineTo(b).noLine();
    };
    hreben(78, stredKoule + smer(205) * (polomerKoule - plast / 2), kladna);
    hreben(40, {naStroji(naPasu(40)).x - 14, pataSloupu - 8}, zaporna);
}

void kresliKryty(Drawing& art, Drawing& obruc) {
    const double x = dolniOsa.x;
    svislyValec(art, {x - sloup, hrdloSloupu, 2 * sloup, pataSloupu - hrdloSloupu}, 2, 0xE9DFC6);
    svislyValec(obruc, {x - sloup - 9, pataSloupu - 12, 2 * sloup + 18, 14}, 4, palette::brass);
}

void kresliKouli(Drawing& art) {
    const Point s = stredKoule;
    const double r = polomerKoule;
    svislyValec(art, {s.x - sloup - 8, s.y + r - 22, 2 * sloup + 16, 20}, 5, palette::brass);
    kresliLesklouKouli(art, s, r);
    // The seam of its two halves.
    art.line(1.5, 0x4A5763, 0.55).moveTo(s.x - r, s.y);
    art.curveTo(s.x, s.y + 34, s.x + r, s.y);
    art.line(1, 0xFFFFFF, 0.35).moveTo(s.x - r + 1, s.y + 2);
    art.curveTo(s.x, s.y + 36, s.x + r - 1, s.y + 2).noLine();
    kresliZdirku(art, bananekNahore - vanDeGraaff, kladna);
}

void kresliMalouKouli(Drawing& art) {
    svislyValec(art, {-3.5, -285, 7, 280}, 3, palette::brass);
    svislyValec(art, {-8, -34, 16, 36}, 4, zaporna);
    kit::ball(art, 0, -300, 24, palette::brass);
}

void kresliOpacny(Drawing& art, int snimek) {
    for (int i = 0; i < 5 * snimek / 100; ++i) {
        const double uhel = 214 + (i % 2 ? 1 : -1) * 42 * ((i + 1) / 2);
        kresliNaboj(art, smer(uhel) * 17, 6.5, false);
    }
}

void kresliZare(Drawing& art) {
    const Point stred = smer(204) * 32;
    constexpr double r = 105;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xE7D4FF, 0.6}, {0.25, 0xB28CE2, 0.3}, {1, 0xB28CE2, 0}},
                      .box = {stred.x - r, stred.y - r, 2 * r, 2 * r}});
    art.circle(stred, r).endFill();
}

void kresliLozisko(Drawing& pouzdro, Drawing& barva, double r) {
    pouzdro.fill(0x11181F, 0.75).circle(0, 0, r + 2).endFill();
    kit::ball(barva, 0, 0, r, palette::brass);
    barva.fill(mix(palette::brass, 0, 0.55)).circle(0, 0, r * 0.28).endFill();
}

// --- The charge belt

void kresliPas(stage::Item& pas) {
    pas.moveTo(pocatekPasu);
    pas.setScale(meritkoPasu);
    kresliValec(pas.art, pritlacnyValec, polomerPritlacny - 3.5, 20, palette::steel);
    std::vector<Point> smycka;
    for (int i = 0; i < mistNaPasu; i += 2) smycka.push_back(naPasu(i));
    const auto obtahni = [&](double sirka, Colour barva) {
        // Through the middles between the points, so that it is round.
        const Point prvni = (smycka.back() + smycka.front()) * 0.5;
        pas.art.line(sirka, barva).moveTo(prvni);
        for (std::size_t i = 0; i < smycka.size(); ++i) {
            const Point p = smycka[i], m = (p + smycka[(i + 1) % smycka.size()]) * 0.5;
            pas.art.curveTo(p, m);
        }
        pas.art.noLine();
    };
    obtahni(7, 0x0F151B);
    obtahni(5, 0xC9B48C);
}

// A charge that rides on the belt behind its arrow.
void kresliSipku(Drawing& art, int vzhled) {
    const Vzhled& v = vzhledy[vzhled - 1];
    if (v.jmeno == "nic") return;
    const bool kladny = v.od >= 50 && v.od < 76;
    const Colour barva = kladny ? kladna : zaporna;
    const Point tady = naPasu(v.kresleny), dal = naPasu(v.kresleny + 2) - tady,
                zpet = naPasu(v.kresleny - 2) - tady;
    const Point u = (dal - zpet) * (1 / stage::distance(dal, zpet)), n{-u.y, u.x};
    const Point spicka = dal + u * 9, kraj = dal - u * 3;
    for (const bool okraj : {true, false}) {
        const Colour c = okraj ? mix(barva, 0, 0.5) : barva;
        const double w = okraj ? 2 : 0;
        art.line(5 + w, c).moveTo(zpet).curveTo(0, 0, dal.x, dal.y);
        art.line({.width = 1 + w, .colour = c, .join = stage::Join::mitre}).fill(c);
        art.polygon({spicka, kraj + n * 8, kraj - n * 8}).endFill().noLine();
    }
    kresliNaboj(art, zpet * 0.55, 7.5, kladny);
}

// --- What moves inside: pulleys, and charge that fills the sphere until it sparks

void kresliPohyb(Drawing& art, int snimek) {
    // In the 70 frames from one spark to the next each pulley turns by whole thirds.
    kresliValec(art, naStroji(dolniValec), polomerDolni * meritkoPasu - 4, 120.0 * snimek * 13 / 70,
                palette::wood);
    kresliValec(art, naStroji(horniValec), polomerHorni * meritkoPasu - 4, 120.0 * snimek * 21 / 70,
                palette::steel);

    constexpr int mist = 34;
    const int naboju = mist * snimek / 100;
    for (int i = 0; i < naboju; ++i) {
        // One after the other all over the skin, but not where the column comes in.
        const double uhel = 115 + 310.0 * (i * 21 % mist + 0.5) / mist;
        kresliNaboj(art, stredKoule + smer(uhel) * (polomerKoule - plast / 2), 8, true);
    }
}

// --- The drive

void postavKolo(stage::Film& MCkolo) {
    const double r = polomerKola * meritkoRemene - 2;
    MCkolo.moveTo(pocatekRemene + kolo * meritkoRemene);
    stage::Item &vence = MCkolo.add(""), &male = MCkolo.add("");
    male.moveTo(dolniOsa - MCkolo.place());
    kresliValec(male.art, {}, polomerKolecka * meritkoRemene + 3, 0, palette::wood);

    // A wooden rim with six spokes, and the crank's handle.
    const kit::Tone t = tone(palette::wood);
    Drawing& art = vence.art;
    art.line(9, tone(drevo).edge);
    for (int i = 0; i < 6; ++i) {
        const Point p = smer(60 * i) * (r - 10);
        art.moveTo(0, 0).lineTo(p);
    }
    art.line(6, palette::wood);
    for (int i = 0; i < 6; ++i) {
        const Point p = smer(60 * i) * (r - 10);
        art.moveTo(0, 0).lineTo(p);
    }
    art.line(kit::edge, t.edge).fill(t.lit).circle(0, 0, r + 3).circle(0, 0, r - 17).endFill();
    art.line(kit::edge, t.shaded).circle(0, 0, r - 7).noLine();
    kit::ball(art, 0, 0, 20, palette::wood);
    const Point klika = smer(-60) * (r - 38);
    kit::ball(art, klika.x, klika.y, 15, 0xA23B2A);

    MCkolo.pose([&vence, &male](int snimek) {
        vence.rotation = 360.0 / snimkyKola * (snimek - 1);
        male.rotation = 120.0 * 13 / snimkyKola * (snimek - 1);
    });
}

void kresliRemen(stage::Item& remen) {
    remen.moveTo(pocatekRemene);
    remen.setScale(meritkoRemene);
    // Its runs touch both wheels at these angles.
    constexpr double nahore = -70.7, dole = 66.1;
    const Point konec = kolecko + smer(nahore) * polomerKolecka,
                spodek = kolo + smer(dole) * polomerKola;
    const auto obtahni = [&](double sirka, Colour barva) {
        remen.art.line(sirka, barva)
            .arc(kolecko.x, kolecko.y, polomerKolecka, nahore, dole)
            .lineTo(spodek)
            .arc(kolo.x, kolo.y, polomerKola, dole, 360 + nahore)
            .lineTo(konec)
            .noLine();
    };
    obtahni(8, tone(kuze).edge);
    obtahni(5.5, kuze);
}

void kresliStopu(Drawing& art, double sklon) {
    const Point u = stage::polar(1, sklon);
    art.line(5.5, 0xF3DDB8).moveTo(-9 * u.x, -9 * u.y).lineTo(9 * u.x, 9 * u.y).noLine();
}

}  // namespace elpole_vandegraaff
