#include "sims/mechanics/mech_kolo/bike.h"

#include <algorithm>

#include "common/art.h"
#include "sims/mechanics/mech_kolo/model.h"

namespace mech_kolo::bike {

using kit::tone;
using kit::Tone;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

constexpr double obrys = 2.2;  // px: outlines, which are seen at a third to all of their size
constexpr Colour lak = 0x2573B8, kuze = 0xA9683C, guma = 0x39424C, kov = palette::steel, tmavyKov = 0x5D6873;

// A tube from one point to another, lit from the upper left.
void trubka(Drawing& art, Point p, Point q, double sirkaP, double sirkaQ, Colour barva) {
    const double length = stage::distance(p, q);
    Point across{(p.y - q.y) / length, (q.x - p.x) / length};  // points away from the light
    if (across.x + across.y < 0) across = across * -1;
    const Tone t = tone(barva);
    const double sirka = std::max(sirkaP, sirkaQ);
    const Point middle = (p + q) * 0.5;
    Gradient light{.stops = {{0, t.lit}, {0.28, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                   .box = {middle.x - sirka / 2, middle.y - length / 2, sirka, length},
                   .turn = stage::degrees(std::atan2(across.y, across.x))};
    art.line(obrys, t.edge).fill(light);
    art.polygon({p + across * (sirkaP / 2), p - across * (sirkaP / 2), q - across * (sirkaQ / 2), q + across * (sirkaQ / 2)});
    art.endFill().noLine();
}

void drat(Drawing& art, const char* path, double width, Colour colour) { art.line(width, colour).path(path).noLine(); }

// A shape in a material: lit above, shaded below.
void tvar(Drawing& art, const char* path, Colour material, double top, double bottom) {
    const Tone t = tone(material);
    art.line(obrys, t.edge).fill(Gradient{.stops = {{0, t.shine}, {0.35, t.lit}, {1, t.shaded}}, .box = {0, top, 1, bottom - top}, .turn = 90});
    art.path(path).endFill().noLine();
}

}  // namespace

void stin(Drawing& art) {
    const auto skvrna = [&](double x, double rx, double ry, double alpha) {
        art.fill(Gradient{.kind = Gradient::radial, .stops = {{0, palette::ink, alpha}, {0.5, palette::ink, alpha * 0.55}, {1, palette::ink, 0}}, .box = {x - rx, -ry, 2 * rx, 2 * ry}});
        art.ellipse(x, 0, rx, ry).endFill();
    };
    skvrna(-delka / 2, 620, 18, 0.3);
    for (const Point naboj : {predniNaboj, zadniNaboj}) skvrna(naboj.x, 120, 12, 0.5);
}

void ram(Drawing& art) {
    constexpr Point hlavaNahore{-362, -566}, hlavaDole{-326, -455}, koruna{-319, -434}, sedlovka{-727, -495};
    constexpr Point podsedlovka{-754, -584};

    // The rear triangle, then the fork over the front wheel
    trubka(art, stred + Point{-6, -2}, zadniNaboj, 17, 11, lak);
    trubka(art, {-716, -458}, zadniNaboj, 13, 10, lak);
    trubka(art, podsedlovka, sedlovka, 15, 15, kov);
    trubka(art, sedlovka, stred, 21, 23, lak);
    trubka(art, {-344, -540}, {-714, -470}, 20, 18, lak);
    trubka(art, {-331, -470}, stred + Point{0, -4}, 25, 26, lak);
    trubka(art, hlavaNahore, hlavaDole, 27, 30, lak);
    tvar(art, "M-334 -452 L-306 -461 Q-296 -440 -288 -412 L-209 -222 Q-210 -210 -222 -212 L-307 -395 Q-322 -425 -334 -452 Z", lak, -460, -210);
    kit::ball(art, predniNaboj.x, predniNaboj.y, 10, kov);
    kit::ball(art, zadniNaboj.x, zadniNaboj.y, 10, kov);

    // Saddle
    drat(art, "M-812 -592 Q-790 -578 -754 -580 Q-716 -582 -690 -594", 5, tmavyKov);
    tvar(art, "M-851 -609 Q-858 -625 -838 -624 Q-790 -613 -752 -613 Q-700 -613 -672 -608 Q-660 -603 -670 -595 Q-712 -592 -746 -588 Q-784 -582 -806 -578 Q-842 -580 -851 -609 Z", kuze, -625, -578);

    // Stem and dropped bars, with their brake levers
    trubka(art, {-370, -590}, hlavaNahore, 22, 25, tmavyKov);
    trubka(art, {-370, -584}, {-300, -606}, 20, 17, tmavyKov);
    drat(art, "M-252 -622 Q-230 -590 -240 -528", 7, tone(kov).edge);
    drat(art, "M-252 -622 Q-230 -590 -240 -528", 4, kov);
    drat(art, "M-302 -606 L-268 -609 Q-222 -606 -232 -556 Q-244 -512 -318 -515", 20, tone(kuze).edge);
    drat(art, "M-302 -606 L-268 -609 Q-222 -606 -232 -556 Q-244 -512 -318 -515", 16, kuze);
    tvar(art, "M-284 -618 Q-262 -622 -250 -636 Q-240 -650 -229 -644 Q-220 -634 -228 -616 Q-236 -600 -252 -598 L-280 -600 Z", guma, -648, -598);
}

void kolo(Drawing& art) {
    const Tone rafek = tone(kov), plast = tone(guma);
    constexpr double vnejsi = polomer, pneu = 190, vnitrek = 176;  // px: tyre, rim
    art.line(obrys, 0x20262D).fill(guma).circle(0, 0, vnejsi - 1).circle(0, 0, pneu).endFill().noLine();
    art.line(6, 0xC9A26B).circle(0, 0, pneu + 3);
    for (const double uhel : {40.0, 220.0}) art.line(4, 0xFFFFFF, 0.7).arc(0, 0, 205, uhel, uhel + 20);
    art.line(1.5, plast.edge).fill(rafek.lit).circle(0, 0, pneu).circle(0, 0, vnitrek).endFill().noLine();
    art.line(3, rafek.shine).circle(0, 0, 186).noLine();

    // Ten pairs: their pattern comes back only after 36 degrees, so no speed makes it seem to run backwards.
    constexpr int paru = 10;
    art.line(2.2, 0x8C98A4);
    for (int i = 0; i < paru; ++i) {
        for (const double strana : {-1.0, 1.0}) {
            const double unaboje = stage::radians(360.0 * i / paru + 50 * strana), uRafku = stage::radians(360.0 * i / paru + 2.5 * strana);
            art.moveTo(20 * std::cos(unaboje), 20 * std::sin(unaboje)).lineTo(vnitrek * std::cos(uRafku), vnitrek * std::sin(uRafku));
        }
    }
    art.noLine();
    art.line(obrys, rafek.edge).fill(rafek.lit).circle(0, 0, 23).endFill().noLine();
    art.fill(tmavyKov).circle(0, 0, 15).endFill();

    const double a = stage::radians(uhelVentilku);
    const auto kus = [&](double od, double po, double width, Colour colour) {
        art.line({.width = width, .colour = colour, .cap = stage::Cap::flat}).moveTo(od * std::cos(a), od * std::sin(a)).lineTo(po * std::cos(a), po * std::sin(a)).noLine();
    };
    kus(vnitrek, 150, 8, tone(palette::brass).edge);
    kus(vnitrek, 152, 5, palette::brass);
    kus(164, 148, 10, 0x20262D);
}

void talire(Drawing& art) {
    const Tone t = tone(kov);
    constexpr int zubu = 45, ramen = 5;
    art.line(1.5, t.edge).fill(tmavyKov).gear(0, 0, zubu, talir + 3, talir - 3).circle(0, 0, 50).endFill();
    art.line(obrys, t.edge).fill(t.lit).circle(0, 0, 57).circle(0, 0, 45).endFill().noLine();
    for (int i = 0; i < ramen; ++i) {
        const double a = stage::radians(360.0 * i / ramen + 36);
        art.line(15, t.edge).moveTo(0, 0).lineTo(48 * std::cos(a), 48 * std::sin(a));
        art.line(11, t.lit).moveTo(0, 0).lineTo(48 * std::cos(a), 48 * std::sin(a)).noLine();
        art.fill(tmavyKov).circle(49 * std::cos(a), 49 * std::sin(a), 4).endFill();
    }
}

void klika(Drawing& art) {
    trubka(art, {0, 0}, {mech_kolo::klika, 0}, 27, 18, kov);
    kit::ball(art, 0, 0, 15, kov);
    art.fill(tmavyKov).circle(0, 0, 6).endFill();
    kit::ball(art, mech_kolo::klika, 0, 10, kov);
}

void slapka(Drawing& art) {
    tvar(art, "M-44 -7 L44 -7 Q48 0 44 7 L-44 7 Q-48 0 -44 -7 Z", guma, -7, 7);
    for (const double x : {-38.0, 32.0}) art.fill(0xF2C14E).rect(x, -3.5, 6, 7).endFill();
    kit::ball(art, 0, 0, 6, kov);
}

void kolecko(Drawing& art, double polomer, int zubu) {
    const Tone t = tone(kov);
    art.line(1.2, t.edge).fill(tmavyKov).gear(0, 0, zubu, polomer + 2.5, polomer - 2.5).endFill().noLine();
    for (int i = 0; i < 3; ++i) {
        const double a = stage::radians(120 * i);
        art.fill(t.lit).circle(polomer * 0.52 * std::cos(a), polomer * 0.52 * std::sin(a), polomer * 0.2).endFill();
    }
}

void drzakKolecek(Drawing& art) {
    trubka(art, zadniNaboj + Point{4, 12}, kolecko1 + Point{-2, 2}, 14, 14, tmavyKov);
    trubka(art, kolecko1, kolecko2, 11, 11, tmavyKov);
    for (const Point p : {kolecko1, kolecko2}) kit::ball(art, p.x, p.y, 6, kov);
}

void retez(Drawing& art, int obrazek, bool vpredu) {
    constexpr int clanku = 108;  // links of 8 degrees of the chainring's rim, nearly
    constexpr double clanek = smyckaRetezu / clanku;
    constexpr double predRamem = -840;  // px: further back the chain runs behind the frame
    std::vector<Point> cepy;
    for (int i = 0; i < clanku; ++i) cepy.push_back(mech_kolo::retez(zacatekRetezu + (i + (obrazek - 1.0) / obrazkuRetezu) * clanek));
    const auto clanky = [&](double width, Colour colour, int sude) {
        art.line(width, colour);
        for (int i = sude; i < clanku; i += 2) {
            const Point p = cepy[std::size_t(i)], q = cepy[std::size_t((i + 1) % clanku)];
            if ((p.x > predRamem) == vpredu) art.moveTo(p.x, p.y).lineTo(q.x, q.y);
        }
    };
    clanky(7.5, 0x2B333B, 0), clanky(7.5, 0x2B333B, 1);
    clanky(4, 0x7D8893, 0), clanky(5, 0xAEB9C4, 1);
    art.noLine();
}

}  // namespace mech_kolo::bike
