#include "sims/mechanics/mech_pruzna/picture.h"

#include <algorithm>
#include <random>
#include <string>
#include <vector>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "sims/mechanics/mech_pruzna/model.h"
#include "stage/formula.h"
#include "stage/item.h"
#include "stage/text.h"

namespace srazka {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr Colour svetlyKamen = 0xE3EAEF, tmavyKamen = 0xBCCAD6, barvaZil = 0x68727B;
constexpr double podStupnici = 28;  // px: the fingertips lie so far below their drawn place
// Where veins run: the longest screens show no more.
constexpr stage::Rect deska{-320, -160, sirka + 640, vyska + 320};

struct Zila {
    Point odkud;
    double smer, kryti;
    int delka = 100;  // steps; most end earlier, at the slab's edge
};

// A closed patch without corners: it touches the middles between the points.
void skvrna(Drawing& art, const std::vector<Point>& okraj, double kryti) {
    art.fill(barvaZil, kryti).moveTo((okraj.back() + okraj[0]) * 0.5);
    for (std::size_t i = 0; i < okraj.size(); ++i)
        art.curveTo(okraj[i], (okraj[i] + okraj[(i + 1) % okraj.size()]) * 0.5);
    art.endFill();
}

// A vein wanders across the stone: a fine crack in a cloud of its own colour, which is wide in one
// place and narrow in another. Thinner veins leave it.
void zila(Drawing& art, std::minstd_rand& los, const Zila& z) {
    constexpr double krok = 45, nejsirsi = 18, odbocka = 0.6;  // px, px, rad
    constexpr int delkaVetve = 6;
    const auto nahodne = [&los](double od, double po) {
        return od + (po - od) * los() / std::minstd_rand::max();
    };
    std::vector<Point> cesta{z.odkud}, leva, prava;  // the crack; from it to the cloud's two edges
    double uhel = z.smer;
    for (int i = 0; i < z.delka && deska.contains(cesta.back()); ++i) {
        const double zuzeni = std::min(1.0, double(z.delka - i) / delkaVetve);
        leva.push_back(stage::polar(nahodne(1, nejsirsi) * zuzeni, uhel - stage::pi / 2));
        prava.push_back(stage::polar(nahodne(1, nejsirsi) * zuzeni, uhel + stage::pi / 2));
        uhel += nahodne(-0.55, 0.55) + (z.smer - uhel) * 0.35;
        cesta.push_back(cesta.back() + stage::polar(krok * nahodne(0.5, 1.5), uhel));
    }
    const int n = int(leva.size());
    for (const double podil : {1.0, 0.7, 0.45, 0.2}) {
        std::vector<Point> okraj;
        for (int i = 0; i < n; ++i) okraj.push_back(cesta[i] + leva[i] * podil);
        okraj.push_back(cesta[n]);
        for (int i = n - 1; i >= 0; --i) okraj.push_back(cesta[i] + prava[i] * podil);
        skvrna(art, okraj, 0.06 * z.kryti);
    }
    art.line(1, barvaZil, 0.2 * z.kryti).moveTo(cesta[0]);
    for (int i = 1; i < n; ++i) art.curveTo(cesta[i], (cesta[i] + cesta[i + 1]) * 0.5);
    art.noLine();
    if (z.delka <= delkaVetve) return;
    for (int i = 5, strana = 1; i < n; i += 8, strana = -strana)
        zila(art, los, {cesta[i], z.smer + strana * odbocka, 0.6 * z.kryti, delkaVetve});
}

void tvar(Drawing& art, const char* obrys, const kit::Tone& t, Colour barva) {
    art.line(kit::edge, t.edge).fill(barva).path(obrys).endFill().noLine();
}

void ukazovak(Drawing& art, const kit::Tone& kuze) {
    tvar(art, "M-13 46 L-14 -56 Q-14 -72 0 -72 Q14 -72 14 -56 L15 46 Q1 56 -13 46 Z", kuze,
         kuze.lit);
    art.fill(kuze.shaded, 0.55).path("M8 -66 Q14 -62 14 -54 L15 44 Q11 48 7 49 L7 -40 Z").endFill();
    tvar(art, "M-8 -52 Q-9 -67 0 -67 Q9 -67 8 -52 Q0 -47 -8 -52 Z", kuze, kuze.shine);  // the nail
    art.line(kit::thin, kuze.edge, 0.5)
        .path("M-8 -22 Q0 -18 8 -22")
        .path("M-8 12 Q0 16 8 12")
        .noLine();
}

// The rest of the hand, in its cuff.
void dlan(Drawing& art, const kit::Tone& kuze, const kit::Tone& manzeta) {
    tvar(art, "M-13 20 Q-24 40 -24 70 Q-24 100 -18 128 L40 128 Q52 96 54 66 Q55 38 44 30 L14 24 Z",
         kuze, kuze.lit);
    art.fill(kuze.shaded, 0.45)
        .path("M46 34 Q54 40 53 66 Q51 96 39 127 L26 127 Q42 90 42 60 Z")
        .endFill();
    for (int i = 2; i >= 0; --i) {  // the bent fingers
        art.line(kit::edge, kuze.edge)
            .fill(mix(kuze.lit, kuze.shaded, 0.15 * i))
            .roundRect(12 + 14.5 * i, 14 + 4 * i, 17, 36, 8.5)
            .endFill()
            .noLine();
    }
    tvar(art, "M-22 78 Q-38 58 -32 40 Q-26 26 -12 30 L4 54 Q14 72 4 80 Q-8 84 -22 78 Z", kuze,
         mix(kuze.lit, kuze.shine, 0.25));  // the thumb
    art.line(kit::edge, manzeta.edge)
        .fill(manzeta.lit)
        .roundRect(-26, 120, 72, 20, 5)
        .endFill()
        .noLine();
}

// An arrow with its sign above it, whichever way it points.
void rychlost(Drawing& art, Point od, Point po, Colour barva, int i) {
    constexpr double odSipky = 26, velikost = 26;  // px
    kit::arrow(art, od, po, barva, 6);
    const Point smer = (po - od) * (1 / stage::distance(od, po));
    const double nahoru = smer.x > 0 ? 1 : -1;
    art.addCentred(stage::formula(i == 0 ? "v_1" : "v_2", velikost, barva),
                   (od + po) * 0.5 + Point{smer.y, -smer.x} * (odSipky * nahoru));
}

// The speeds that a finger sets by its place.
void stupnice(Drawing& art, int i) {
    constexpr double horni = 524, carky = 553;  // px: below the coins, above the fingertips
    const double leva = Model::klid(i, -100).x;
    art.noLine()
        .fill(palette::card, 0.85)
        .roundRect(leva, horni, 400, carky - horni + 1, 6)
        .endFill();
    for (int v = -100; v <= 100; v += 5) {
        const double x = Model::klid(i, v).x, delka = v % 50 == 0 ? 10 : v % 10 == 0 ? 7 : 4;
        art.line(v % 50 == 0 ? 1.5 : kit::thin, barvy[i])
            .moveTo(x, carky)
            .lineTo(x, carky - delka)
            .noLine();
        if (v % 50 != 0) continue;
        const std::string cislo = v < 0 ? "−" + std::to_string(-v) : std::to_string(v);
        const stage::TextFormat format{.size = 15, .colour = barvy[i], .bold = true};
        const double s = stage::measure(cislo, format).width;
        art.add(stage::outlines(cislo, format),
                stage::at(std::clamp(x - s / 2, leva + 3, leva + 397 - s), horni));
    }
    art.add(stage::formula(i == 0 ? "v_1" : "v_2", 17, barvy[i]), stage::at(leva + 142, horni - 2));
    art.add(stage::formula("[mm.s^-1]", 15, barvy[i]), stage::at(leva + 217, horni));
}

}  // namespace

void nakresliMramor(Drawing& art) {
    art.fill(stage::Gradient{
        .stops = {{0, svetlyKamen}, {1, tmavyKamen}}, .box = {0, 0, sirka, vyska}, .turn = 90});
    art.rect(-kit::beyond, -kit::beyond, sirka + 2 * kit::beyond, vyska + 2 * kit::beyond)
        .endFill();
    std::minstd_rand los(10);
    for (const Zila& z : {Zila{{-300, -90}, 0.5, 1}, Zila{{-300, 220}, 0.45, 0.7},
                          Zila{{330, -150}, 0.6, 0.8}, Zila{{860, -150}, 0.7, 0.7}})
        zila(art, los, z);
}

void nakresliStupnice(Drawing& art) {
    for (int i : {0, 1}) stupnice(art, i);
}

void nakresliPobidku(Drawing& art, int i) {
    const double kam = i == 0 ? 1 : -1;
    kit::arrow(art, {kam * 26, -20}, {kam * 96, -20}, barvy[i], 5);
}

void nakresliSpojnici(Drawing& art, Point a, Point b) {
    kit::dashed(art, a, b, {.width = 2, .colour = palette::softInk, .alpha = 0.7},
                {.dash = 10, .gap = 8, .fits = true});
}

void nakresliPrizrak(Drawing& art, Point stred, double polomer, int i) {
    art.line({.width = 2.5, .colour = barvy[i], .alpha = 0.45})
        .fill(palette::card, 0.35)
        .circle(stred, polomer)
        .endFill()
        .noLine();
}

void nakresliPrani(Drawing& art, Point od, Point smer, int i) {
    constexpr double delka = 62;  // px
    rychlost(art, od, od + smer * delka, mix(barvy[i], palette::card, 0.15), i);
}

void nakresliPrichod(Drawing& art, Point stred, double polomer, Point ven, double v, int i) {
    nakresliPrizrak(art, stred, polomer, i);
    if (v == 0) return;
    const Point okraj = stred + ven * polomer;
    rychlost(art, okraj + ven * std::max(-v, 0.0), okraj + ven * std::max(v, 0.0),
             mix(barvy[i], palette::card, 0.45), i);
}

void nakresliPrst(Drawing& art) {
    Drawing prst;
    ukazovak(prst, kit::tone(palette::skin));
    art.add(prst, stage::at(0, podStupnici));
}

void nakresliRuku(Drawing& art, Colour barvaRukavu, bool prava) {
    // The arm reaches in from beyond the table, wherever the finger is.
    const kit::Tone rukav = kit::tone(mix(mix(barvaRukavu, palette::ink, 0.35), 0xFFFFFF, 0.15));
    Drawing ruka;
    ruka.line(kit::edge, rukav.edge)
        .fill(
            {.stops = {{0, rukav.lit}, {0.3, mix(rukav.lit, rukav.shine, 0.25)}, {1, rukav.shaded}},
             .box = {-40, 0, 100, 1}});
    ruka.path("M-28 136 L48 136 Q60 420 92 1200 L-72 1200 Q-40 420 -28 136 Z").endFill().noLine();
    dlan(ruka, kit::tone(palette::skin), kit::tone(palette::card));
    art.add(ruka, {prava ? 1.0 : -1.0, 0, 0, 1, 0, podStupnici});
}

void nakresliMys(Drawing& art, bool stisknuta) {
    if (stisknuta)
        art.line(4, palette::accent, 0.75)
            .fill(palette::accent, 0.2)
            .circle(0, 4, 20)
            .endFill()
            .noLine();
    const kit::Tone rukavice = kit::tone(palette::card);
    Drawing ruka;
    dlan(ruka, rukavice, kit::tone(palette::accent));
    ukazovak(ruka, rukavice);
    const double velikost = stisknuta ? 0.56 : 0.62;
    art.add(ruka, {velikost, 0, 0, velikost, 0, 72 * velikost});
}

void nakresliHrot(Drawing& art, Colour barva) {
    const auto trojuhelnik = [&](double zmenseni) {
        art.polygon({{-1.6 * zmenseni, 0},
                     {-delkaKoty + 0.5 * zmenseni, -9 + zmenseni},
                     {-delkaKoty + 0.5 * zmenseni, 9 - zmenseni}})
            .endFill();
    };
    art.noLine().fill(0x000000);
    trojuhelnik(0);
    art.fill(0xFFFFFF);
    trojuhelnik(1);
    art.fill(barva);
    trojuhelnik(2.4);
}

void nakresliTelo(Drawing& art, Point from, Point to, Colour barva) {
    const struct {
        double posun, tloustka;
        Colour barva;
    } cary[] = {{0, 2, barva},
                {-2, 0.5, 0xFFFFFF},
                {2, 0.5, 0xFFFFFF},
                {-3, 0.5, 0x000000},
                {3, 0.5, 0x000000}};
    for (const auto& c : cary) {
        art.line({.width = c.tloustka, .colour = c.barva, .cap = stage::Cap::flat})
            .moveTo(from.x, from.y + c.posun)
            .lineTo(to.x, to.y + c.posun);
    }
    art.noLine();
}

}  // namespace srazka
