#include "sims/mechanics/mech_kolo/bike.h"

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
constexpr double plast = 190, rafek = 174;  // px: the inner edges of tyre and rim
constexpr Colour lak = 0x2573B8, kuze = 0xA9683C, guma = 0x39424C;
constexpr Colour kov = palette::steel, tmavyKov = 0x5D6873;

// Light that falls on a material, strongest at one point and spent at another.
Gradient svetlo(const std::vector<stage::Stop>& stops, Point od, Point po) {
    const Point middle = (od + po) * 0.5;
    const double length = stage::distance(od, po);
    return {.stops = stops,
            .box = {middle.x - length / 2, middle.y - length / 2, length, length},
            .turn = stage::degrees(std::atan2(po.y - od.y, po.x - od.x))};
}

// A tube from one point to another, as wide as said at each; the light comes from the upper left.
void trubka(Drawing& art, Point p, Point q, double sirkaP, double sirkaQ, Colour barva) {
    const double length = stage::distance(p, q);
    Point napric{(p.y - q.y) / length, (q.x - p.x) / length};
    if (napric.x + napric.y < 0) napric = napric * -1;  // away from the light
    const Point a = napric * (sirkaP / 2), b = napric * (sirkaQ / 2), osa = (p + q) * 0.5;
    const Tone t = tone(barva);
    const std::vector<stage::Stop> lesk{{0, t.lit}, {0.28, t.shine}, {0.5, t.lit}, {1, t.shaded}};
    art.line(obrys, t.edge).fill(svetlo(lesk, osa - a, osa + a));
    art.polygon({p + a, p - a, q - b, q + b}).endFill().noLine();
}

void tvar(Drawing& art, Colour material, Point od, Point po, const char* path) {
    const Tone t = tone(material);
    art.line(obrys, t.edge).fill(svetlo({{0, t.shine}, {0.35, t.lit}, {1, t.shaded}}, od, po));
    art.path(path).endFill().noLine();
}

void drat(Drawing& art, double width, Colour colour, const char* path) {
    art.line(width, colour).path(path).noLine();
}

// A bent tube: its outline, then its colour.
void ohyb(Drawing& art, double width, Colour material, const char* path) {
    drat(art, width, tone(material).edge, path);
    drat(art, width - 2 * obrys, material, path);
}

// One of the brakes that grip the rim, at the top of the fork or between the stays.
void brzda(Drawing& art, Point place, double smer) {
    Drawing celist;
    tvar(celist, tmavyKov, {0, -20}, {0, 44},
         "M-14 6 Q-10 -16 16 -18 Q42 -18 52 8 L64 40 L52 46 L38 16 Q30 0 14 2 L-4 12 Z");
    celist.line(9, palette::ink).moveTo(44, 50).lineTo(70, 46);
    art.add(celist, {smer, 0, 0, 1, place.x, place.y});
}

}  // namespace

void stin(Drawing& art) {
    const auto skvrna = [&](double x, double rx, double ry, double alpha) {
        const Colour c = palette::ink;
        art.fill(Gradient{.kind = Gradient::radial,
                          .stops = {{0, c, alpha}, {0.5, c, 0.55 * alpha}, {1, c, 0}},
                          .box = {x - rx, -ry, 2 * rx, 2 * ry}});
        art.ellipse(x, 0, rx, ry).endFill();
    };
    skvrna(-delka / 2, 620, 18, 0.3);
    for (const Point naboj : {predniNaboj, zadniNaboj}) skvrna(naboj.x, 120, 12, 0.5);
}

void ram(Drawing& art) {
    constexpr Point hlavaNahore{-362, -566}, hlavaDole{-326, -455};
    constexpr Point uSedla{-727, -495}, podSedlem{-752, -574};

    // The rear triangle, the main one, then the fork over the front wheel
    trubka(art, stred + Point{-6, -2}, zadniNaboj, 17, 11, lak);
    trubka(art, {-716, -460}, zadniNaboj, 14, 10, lak);
    trubka(art, podSedlem, uSedla, 15, 15, kov);
    trubka(art, {-344, -540}, {-722, -472}, 20, 18, lak);
    trubka(art, {-334, -472}, stred, 25, 27, lak);
    trubka(art, uSedla, stred, 21, 23, lak);
    trubka(art, uSedla + Point{-4, -12}, uSedla + Point{2, 8}, 26, 26, tmavyKov);  // the seat clamp
    trubka(art, hlavaNahore, hlavaDole, 27, 30, lak);
    tvar(art, lak, {-330, -430}, {-270, -455},
         "M-336 -453 L-305 -463 Q-292 -440 -284 -412 L-209 -224 Q-206 -212 -222 -209 L-306 -392 "
         "Q-322 -425 -336 -453 Z");
    art.fill(palette::card, 0.9).path("M-300 -382 L-279 -391 L-272 -374 L-293 -364 Z").endFill();
    for (const Point naboj : {predniNaboj, zadniNaboj}) kit::ball(art, naboj.x, naboj.y, 10, kov);

    // Brakes, and the cable along the top tube
    brzda(art, {-312, -442}, 1);
    brzda(art, {-772, -424}, -1);
    drat(art, 3, palette::ink, "M-366 -592 Q-400 -560 -372 -546 L-712 -484 Q-752 -472 -774 -420");

    // A bottle in its cage
    trubka(art, {-488, -369}, {-470, -385}, 20, 18, 0x2F3A45);
    trubka(art, {-500, -358}, {-488, -369}, 40, 26, 0xE9EEF3);
    trubka(art, {-582, -285}, {-500, -358}, 42, 42, 0xE9EEF3);
    drat(art, 5, tmavyKov, "M-566 -328 L-532 -290 M-588 -308 L-554 -270");

    // Saddle
    drat(art, 5, tmavyKov, "M-812 -578 Q-790 -564 -754 -567 Q-716 -569 -690 -582");
    tvar(art, kuze, {0, -613}, {0, -565},
         "M-853 -596 Q-860 -613 -838 -611 Q-790 -600 -752 -600 Q-700 -601 -672 -596 Q-658 -591 "
         "-670 -583 Q-712 -580 -746 -576 Q-784 -570 -806 -565 Q-844 -566 -853 -596 Z");

    // Stem, dropped bars, brake lever
    trubka(art, {-371, -594}, hlavaNahore, 22, 24, tmavyKov);
    trubka(art, {-376, -584}, {-300, -606}, 21, 17, tmavyKov);
    ohyb(art, 8.5, kov, "M-238 -628 Q-200 -590 -214 -522");
    ohyb(art, 21, kuze, "M-302 -606 L-268 -609 Q-222 -606 -232 -556 Q-244 -512 -318 -515");
    drat(art, 3.5, tone(kuze).shine,
         "M-296 -609 L-268 -612 Q-230 -608 -236 -562 Q-250 -517 -312 -519");
    tvar(art, guma, {0, -650}, {0, -598},
         "M-286 -617 Q-262 -621 -250 -636 Q-240 -652 -228 -646 Q-218 -636 -227 -616 Q-236 -600 "
         "-252 -598 L-282 -599 Z");
}

void obruce(Drawing& art) {
    for (const Point c : {predniNaboj, zadniNaboj}) {
        const auto prstenec = [&](double vnejsi, double vnitrni, Colour material) {
            const Tone t = tone(material);
            art.fill(svetlo({{0, mix(t.lit, t.shine, 0.5)}, {0.4, t.lit}, {1, t.shaded}},
                            c - Point{0, vnejsi}, c + Point{0, vnejsi}));
            art.circle(c, vnejsi).circle(c, vnitrni).endFill();
        };
        prstenec(polomer - 1, plast, guma);
        prstenec(plast, rafek, kov);
        art.line(6, 0xCDA671).circle(c, plast + 4);  // the light side wall
        art.line(obrys, 0x2A323B);
        for (const double r : {polomer - 1, 207.0, plast, rafek}) art.circle(c, r);
        art.noLine();
    }
}

void vyplet(Drawing& art) {
    // Ten pairs of spokes: the pattern comes back after 36 degrees only, so that it seems to run
    // backwards at no speed.
    constexpr int paru = 10;
    art.line(2.2, 0x87939F);
    for (int i = 0; i < paru; ++i) {
        for (const double strana : {-1.0, 1.0}) {
            const Point p = naKruhu({}, 18, 360.0 / paru * i + 50 * strana),
                        q = naKruhu({}, rafek - 1, 360.0 / paru * i + 2.5 * strana);
            art.moveTo(p).lineTo(q);
        }
    }
    art.noLine();
    const Tone naboj = tone(kov);
    art.line(obrys, naboj.edge).fill(naboj.lit).circle(0, 0, 22).endFill().noLine();
    art.fill(tmavyKov).circle(0, 0, 15).endFill();

    const auto kus = [&](double od, double po, double width, Colour colour) {  // of the valve
        const Point p = naKruhu({}, od, uhelVentilku), q = naKruhu({}, po, uhelVentilku);
        art.line({.width = width, .colour = colour, .cap = stage::Cap::flat});
        art.moveTo(p).lineTo(q).noLine();
    };
    kus(rafek, 150, 9, tone(palette::brass).edge);
    kus(rafek, 150, 5.5, palette::brass);
    kus(160, 143, 10, 0x20262D);
}

void talire(Drawing& art) {
    const Tone t = tone(kov);
    constexpr int zubu = 45, ramen = 5;
    art.line(1.5, t.edge).fill(tmavyKov);
    art.gear(0, 0, zubu, talir + 3, talir - 3).circle(0, 0, 50).endFill();
    art.line(obrys, t.edge).fill(t.lit).circle(0, 0, 57).circle(0, 0, 45).endFill().noLine();
    for (int i = 0; i < ramen; ++i) {
        const Point konec = naKruhu({}, 49, 360.0 / ramen * i + 36);
        art.line(15, t.edge).moveTo(0, 0).lineTo(konec);
        art.line(11, t.lit).moveTo(0, 0).lineTo(konec).noLine();
        art.fill(tmavyKov).circle(konec, 4).endFill();
    }
}

void klika(Drawing& art) {
    trubka(art, {0, 0}, {mech_kolo::klika, 0}, 27, 18, kov);
    kit::ball(art, 0, 0, 15, kov);
    art.fill(tmavyKov).circle(0, 0, 6).endFill();
    kit::ball(art, mech_kolo::klika, 0, 10, kov);
}

void slapka(Drawing& art) {
    tvar(art, guma, {0, -7}, {0, 7}, "M-44 -7 L44 -7 Q48 0 44 7 L-44 7 Q-48 0 -44 -7 Z");
    for (const double x : {-38.0, 32.0}) art.fill(0xF2C14E).rect(x, -3.5, 6, 7).endFill();
    kit::ball(art, 0, 0, 6, kov);
}

void kolecko(Drawing& art, double polomer, int zubu) {
    const Tone t = tone(kov);
    art.line(1.2, t.edge).fill(tmavyKov);
    art.gear(0, 0, zubu, polomer + 2.5, polomer - 2.5).endFill().noLine();
    for (int i = 0; i < 3; ++i) {
        const Point otvor = naKruhu({}, polomer * 0.52, 120 * i);
        art.fill(t.lit).circle(otvor, polomer * 0.2).endFill();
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
    for (int i = 0; i < clanku; ++i) {
        const double posun = (obrazek - 1.0) / obrazkuRetezu;  // in links
        cepy.push_back(mech_kolo::retez(zacatekRetezu + (i + posun) * clanek));
    }
    // All links look alike, so that the pictures go on from the last to the first.
    const auto clanky = [&](double width, Colour colour, double od, double po) {
        const stage::Cap cap = od == po ? stage::Cap::round : stage::Cap::flat;
        art.line({.width = width, .colour = colour, .cap = cap});
        for (int i = 0; i < clanku; ++i) {
            const Point p = cepy[i], q = cepy[(i + 1) % clanku];
            if ((p.x > predRamem) != vpredu) continue;
            const Point a = p + (q - p) * od, b = p + (q - p) * po;
            art.moveTo(a).lineTo(b);
        }
        art.noLine();
    };
    clanky(8, 0x262E36, 0, 1);
    clanky(4.6, 0xB4BEC8, 0.2, 0.8);
    clanky(2.2, 0x55606B, 0, 0);
}

}  // namespace mech_kolo::bike
