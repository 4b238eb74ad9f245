#include "sims/mechanics/mech_kolo/landscape.h"

#include <cmath>

#include "common/art.h"

namespace mech_kolo::landscape {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
namespace palette = stage::palette;

namespace {

Gradient shora(double top, double bottom, Colour nahore, Colour dole) {
    return {.stops = {{0, nahore}, {1, dole}}, .box = {0, top, 1, bottom - top}, .turn = 90};
}

// Rolling hills: waves of two lengths, filled down to `dole`.
struct Kopce {
    double vyska, rozkmit, delka, posun;  // px
    Colour hrebeny, udoli;

    double y(double x) const {
        const double uhel = (x + posun) / delka;
        return -vyska - rozkmit * (std::sin(uhel) + 0.45 * std::sin(2.3 * uhel + 1));
    }
    void kresli(Drawing& art, double od, double po, double dole) const {
        // px: curves lead from the middle of one step to that of the next.
        constexpr double krok = 40;
        art.fill(shora(-vyska - 1.45 * rozkmit, dole, hrebeny, udoli))
            .moveTo(od, dole)
            .lineTo(od, y(od));
        double x = od;
        for (; x < po + krok; x += krok)
            art.curveTo(x, y(x), x + krok / 2, (y(x) + y(x + krok)) / 2);
        art.lineTo(x, dole).endFill();
    }
};

// Something in the country, its foot at (x, y). Its shapes are drawn for a height of 100.
struct Vec {
    Drawing& art;
    double x, y, vyska;  // px
    double opar;         // the haze before it, 0 to 1

    void tvar(const char* path, Colour barva) const {
        art.fill(mix(barva, 0xCFE3EE, opar)).path(path, x, y, vyska / 100).endFill();
    }
};

Colour vStinu(Colour zelen) { return mix(zelen, palette::ink, 0.25); }
Colour naSlunci(Colour zelen) { return mix(zelen, 0xF5F0A8, 0.3); }

void listnac(const Vec& v, Colour zelen) {
    v.tvar("M-5 0 Q-2 -18 -3 -40 L4 -40 Q2 -18 6 0 Z", 0x8A6A4E);
    v.tvar("M6 0 Q2 -18 4 -40 L1 -40 Q0 -18 1 0 Z", 0x6B503B);
    v.tvar(
        "M-24 -38 A13 13 0 0 1 -32 -58 A14 14 0 0 1 -20 -78 A16 16 0 0 1 6 -92 A15 15 0 0 1 26 -75 "
        "A13 13 0 0 1 32 -52 A12 12 0 0 1 20 -36 A12 12 0 0 1 0 -33 A13 13 0 0 1 -24 -38 Z",
        zelen);
    v.tvar(
        "M26 -75 A13 13 0 0 1 32 -52 A12 12 0 0 1 20 -36 A12 12 0 0 1 0 -33 A13 13 0 0 1 -24 -38 "
        "A11 11 0 0 0 -6 -43 A11 11 0 0 0 11 -49 A10 10 0 0 0 20 -62 A9 9 0 0 0 26 -75 Z",
        vStinu(zelen));
    v.tvar(
        "M-30 -62 A13 13 0 0 1 -18 -77 A14 14 0 0 1 3 -90 A9 9 0 0 1 -3 -78 A8 8 0 0 1 -14 -69 "
        "A9 9 0 0 1 -30 -62 Z",
        naSlunci(zelen));
    v.tvar(
        "M-18 -54 a6 6 0 0 0 10 2 a8 8 0 0 1 -10 -2 M-4 -62 a6 6 0 0 0 10 1 a8 8 0 0 1 -10 -1 "
        "M6 -77 a5 5 0 0 0 9 1 a7 7 0 0 1 -9 -1 M-14 -46 a5 5 0 0 0 8 2 a6 6 0 0 1 -8 -2",
        vStinu(zelen));
}

void smrk(const Vec& v, Colour zelen) {
    v.tvar("M-3 0 L-3 -14 L3 -14 L3 0 Z", 0x6E5440);
    for (const char* patro : {"M0 -62 L24 -10 Q12 -5 0 -9 Q-12 -5 -24 -10 Z",
                              "M0 -82 L19 -36 Q9 -31 0 -35 Q-9 -31 -19 -36 Z",
                              "M0 -100 L14 -62 Q7 -58 0 -61 Q-7 -58 -14 -62 Z"}) {
        v.tvar(patro, zelen);
    }
    for (const char* stin : {"M4 -53 L24 -10 Q12 -5 4 -8 Z", "M4 -72 L19 -36 Q9 -31 4 -34 Z",
                             "M3 -92 L14 -62 Q7 -58 3 -60 Z"}) {
        v.tvar(stin, vStinu(zelen));
    }
}

void ker(const Vec& v, Colour zelen) {
    v.tvar(
        "M-44 0 A17 17 0 0 1 -38 -27 A18 18 0 0 1 -12 -43 A19 19 0 0 1 20 -38 A16 16 0 0 1 42 -20 "
        "A12 12 0 0 1 44 0 Z",
        zelen);
    v.tvar(
        "M20 -38 A16 16 0 0 1 42 -20 A12 12 0 0 1 44 0 L-20 0 A13 13 0 0 0 2 -8 A12 12 0 0 0 18 "
        "-20 "
        "A10 10 0 0 0 20 -38 Z",
        vStinu(zelen));
    v.tvar("M-37 -26 A18 18 0 0 1 -12 -42 A10 10 0 0 1 -18 -30 A11 11 0 0 1 -37 -26 Z",
           naSlunci(zelen));
}

void dum(const Vec& v, Colour strecha) {
    v.tvar("M34 -96 L34 -66 L46 -60 L46 -96 Z", 0xA9664F);       // chimney
    v.tvar("M-70 0 L-70 -52 L-34 -92 L2 -52 L2 0 Z", 0xF7EBD5);  // gable
    v.tvar("M2 0 L2 -52 L74 -52 L74 0 Z", 0xE2D2B6);             // the wall in the shade
    v.tvar("M-34 -98 L46 -98 L82 -50 L8 -50 L-34 -92 L-74 -46 L-80 -52 Z", strecha);
    v.tvar(
        "M-52 -38 h14 v16 h-14 Z M-30 -38 h14 v16 h-14 Z M18 -38 h14 v16 h-14 Z M46 -38 h14 v16 "
        "h-14 Z "
        "M-41 -74 h14 v13 h-14 Z",
        0x6C8FA8);
}

void kostel(const Vec& v, Colour strecha) {
    v.tvar("M10 0 L10 -30 L60 -30 L60 0 Z", 0xE9DCC3);
    v.tvar("M6 -28 L14 -46 L58 -46 L66 -28 Z", strecha);
    v.tvar("M-12 0 L-12 -58 L12 -58 L12 0 Z", 0xF7EFE0);
    v.tvar("M-16 -57 Q-12 -70 0 -96 Q12 -70 16 -57 Z", 0x7E5A55);
    v.tvar("M-3 -52 h6 v12 h-6 Z M22 -22 h6 v14 h-6 Z M40 -22 h6 v14 h-6 Z", 0x6C7F90);
}

void patnik(const Vec& v, Colour pruh) {  // a white post at the roadside
    v.tvar("M-10 0 L-10 -91 L10 -100 L10 0 Z", 0xFFFFFF);
    v.tvar("M-10 -61 L10 -70 L10 -49 L-10 -40 Z", pruh);
}

// One stretch of the country, from far to near; it comes again and again along the road.
constexpr double usek = 1480;  // px
constexpr Colour svezi = 0x7DB356, syta = 0x5C9A58, tmava = 0x4C8562, tasky = 0xC8604A;
const struct {
    void (*kresli)(const Vec&, Colour);
    double x, y, vyska, opar;
    Colour barva;
} veci[] = {{kostel, 380, -96, 62, 0.42, tasky},
            {dum, 318, -88, 22, 0.42, tasky},
            {dum, 446, -92, 20, 0.45, tasky},
            {listnac, 285, -86, 34, 0.4, syta},
            {listnac, 486, -90, 30, 0.4, svezi},
            {smrk, 900, -92, 44, 0.4, tmava},
            {smrk, 922, -92, 54, 0.4, tmava},
            {smrk, 946, -91, 40, 0.4, tmava},
            {smrk, 972, -90, 50, 0.42, tmava},
            {smrk, 994, -90, 36, 0.42, tmava},
            {listnac, 1210, -90, 38, 0.38, syta},
            {listnac, 1240, -90, 30, 0.38, svezi},

            {dum, 800, -54, 66, 0.12, tasky},
            {listnac, 694, -52, 112, 0.14, syta},
            {ker, 664, -50, 41, 0.1, syta},
            {smrk, 1082, -52, 130, 0.15, tmava},
            {smrk, 1122, -50, 104, 0.15, tmava},
            {listnac, 66, -50, 104, 0.14, svezi},
            {ker, 150, -48, 38, 0.1, syta},

            {listnac, 230, -26, 196, 0, syta},
            {ker, 300, -22, 57, 0, svezi},
            {ker, 566, -24, 64, 0, syta},
            {listnac, 600, -28, 168, 0, svezi},
            {smrk, 1030, -28, 205, 0, tmava},
            {ker, 1142, -22, 57, 0, svezi},
            {ker, 1330, -22, 49, 0, svezi},
            {listnac, 905, -26, 186, 0, syta},
            {patnik, 0, -15, 33, 0, palette::ink},
            {patnik, 370, -15, 33, 0, palette::ink},
            {patnik, 740, -15, 33, 0, palette::ink},
            {patnik, 1110, -15, 33, 0, palette::ink}};

void silnice(Drawing& art, double od, double po) {
    constexpr double pruh = 37;  // px: the dashes along the far edge, and the gaps between them
    art.fill(shora(-14, 15, 0x8D97A2, 0x9BA5AF))
        .rect(od, -14, po - od, 29)
        .endFill()
        .fill(0xF4F6F8);
    for (double x = std::floor(od / usek) * usek; x < po; x += 2 * pruh)
        art.rect(x, -11.5, pruh, 2);
    art.endFill();
}

void louka(Drawing& art, double od, double po, double dole) {  // before the road
    art.fill(shora(15, dole, 0x8DC168, 0x7DB45C)).rect(od, 15, po - od, dole - 15).endFill();
    constexpr double krok = 38;  // px
    for (int i = 0; od + krok * i < po; ++i) {
        const double x = od + krok * i + 13 * (i % 3), y = 30 + (i * 29) % 53;
        art.line(1.4, 0x639C48)
            .path("M0 0 Q-1 -6 -5 -9 M1 0 L1 -11 M2 0 Q3 -6 7 -8", x, y)
            .noLine();
        if (i % 4 != 1) continue;
        art.fill(0xFFFFFF).star(x + 14, y - 6, 7, 4.2, 2.2).endFill();  // a daisy
        art.fill(0xF2C14E).circle(x + 14, y - 6, 1.5).endFill();
    }
}

}  // namespace

void atelier(Drawing& art, double sirka, double vyska, double podlaha) {
    constexpr double r = 350;  // px
    const double x = sirka / 2 - 10, y = podlaha - r;
    art.fill(shora(0, vyska, 0xF6F9FC, 0xE3ECF4))
        .rect(-presah, -presah, sirka + 2 * presah, vyska + presah)
        .endFill();
    art.fill(shora(y - r, y + r, 0xFFE9B8, 0xF5E3DA)).circle(x, y, r).endFill();
    art.fill(shora(podlaha - 12, vyska, 0xC9D6E2, 0xDCE6EF))
        .rect(-presah, podlaha - 12, sirka + 2 * presah, vyska)
        .endFill();
}

void dalky(Drawing& art, double sirka, double vyska, double nahoru) {
    art.fill(shora(0, vyska * 0.75, 0xA9D3F2, 0xE6F3FB))
        .rect(-presah, -nahoru, sirka + 2 * presah, vyska - 120 + nahoru)
        .endFill();
    kit::cloud(art, 210, 74, 96);
    kit::cloud(art, 640, 44, 70);
    kit::cloud(art, 1010, 92, 110);
    Drawing hory;
    Kopce{150, 26, 118, 40, 0xB4CFE4, 0xCADFEC}.kresli(hory, -presah, sirka + presah, -90);
    Kopce{118, 17, 90, 700, 0xA3C7D6, 0xBBD7E0}.kresli(hory, -presah, sirka + presah, -75);
    art.add(hory, stage::at(0, vyska));
}

Drawing stromyADomy() {
    Drawing art;
    for (const auto& v : veci) v.kresli({art, v.x, v.y, v.vyska, v.opar}, v.barva);
    return art;
}

void krajina(stage::Item& kam, const Drawing& veciUseku, double od, double po, double dole) {
    Kopce{92, 13, 150, 0, 0xB9DBA6, 0xA9D193}.kresli(kam.art, od, po, -46);
    Kopce{62, 10, 210, 300, 0xA4CF87, 0x93C573}.kresli(kam.art, od, po, -14);
    for (double x = std::floor(od / usek) * usek; x < po; x += usek) {
        stage::Item& kus = kam.add("");  // one that is out of sight costs nothing
        kus.art = veciUseku;
        kus.x = x;
    }
    Drawing& cesta = kam.add("").art;
    silnice(cesta, od, po);
    if (dole > 15) louka(cesta, od, po, dole);
}

}  // namespace mech_kolo::landscape
