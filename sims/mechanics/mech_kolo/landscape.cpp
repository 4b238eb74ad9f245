#include "sims/mechanics/mech_kolo/landscape.h"

#include <cmath>

#include "common/art.h"

namespace mech_kolo::landscape {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double obzor = -46;  // px above the road: where the meadow ends

Gradient svisly(double top, double bottom, std::vector<stage::Stop> stops) {
    return {.stops = std::move(stops), .box = {0, top, 1, bottom - top}, .turn = 90};
}

// Rolling hills: waves of two lengths, filled down to `dole`.
struct Kopce {
    double vyska, rozkmit, delka, posun;  // px
    double y(double x) const {
        return -vyska - rozkmit * (std::sin((x + posun) / delka) + 0.45 * std::sin((x + posun) / delka * 2.3 + 1));
    }
};

void kopce(Drawing& art, const Kopce& k, double od, double po, double dole, Colour nahore, Colour vdoli) {
    constexpr double krok = 40;  // px: curves from the middle of one step to the middle of the next
    art.fill(svisly(-k.vyska - 1.45 * k.rozkmit, dole, {{0, nahore}, {1, vdoli}})).moveTo(od, dole);
    art.lineTo(od, k.y(od));
    for (double x = od; x < po; x += krok) art.curveTo(x, k.y(x), x + krok / 2, (k.y(x) + k.y(x + krok)) / 2);
    art.lineTo(po, dole).endFill();
}

// --- What stands in the country, its foot at (x, y). `vzduch` is the air between, 0 to 1, which pales it.

struct Misto {
    double x, y, vyska, vzduch;
    Colour barva(Colour c) const { return mix(c, 0xCFE3EE, vzduch); }
};

// A crown or a bush in three tones: the whole shape, its shaded side, its lit side.
struct Listi { const char *cele, *stin, *svetlo; };
constexpr Listi koruna{"M-24 -38 A13 13 0 0 1 -32 -58 A14 14 0 0 1 -20 -78 A16 16 0 0 1 6 -92 A15 15 0 0 1 26 -75 A13 13 0 0 1 32 -52 A12 12 0 0 1 20 -36 A12 12 0 0 1 0 -33 A13 13 0 0 1 -24 -38 Z",
                       "M26 -75 A13 13 0 0 1 32 -52 A12 12 0 0 1 20 -36 A12 12 0 0 1 0 -33 A13 13 0 0 1 -24 -38 A11 11 0 0 0 -6 -43 A11 11 0 0 0 11 -49 A10 10 0 0 0 20 -62 A9 9 0 0 0 26 -75 Z",
                       "M-30 -62 A13 13 0 0 1 -18 -77 A14 14 0 0 1 3 -90 A9 9 0 0 1 -3 -78 A8 8 0 0 1 -14 -69 A9 9 0 0 1 -30 -62 Z"};
constexpr Listi keriky{"M-44 0 A17 17 0 0 1 -38 -27 A18 18 0 0 1 -12 -43 A19 19 0 0 1 20 -38 A16 16 0 0 1 42 -20 A12 12 0 0 1 44 0 Z",
                       "M20 -38 A16 16 0 0 1 42 -20 A12 12 0 0 1 44 0 L-20 0 A13 13 0 0 0 2 -8 A12 12 0 0 0 18 -20 A10 10 0 0 0 20 -38 Z",
                       "M-37 -26 A18 18 0 0 1 -12 -42 A10 10 0 0 1 -18 -30 A11 11 0 0 1 -37 -26 Z"};

void listi(Drawing& art, const Misto& m, const Listi& tvar, Colour zelen) {
    const double k = m.vyska / 100;
    art.fill(m.barva(zelen)).path(tvar.cele, m.x, m.y, k).endFill();
    art.fill(m.barva(mix(zelen, palette::ink, 0.24))).path(tvar.stin, m.x, m.y, k).endFill();
    art.fill(m.barva(mix(zelen, 0xF5F0A8, 0.3))).path(tvar.svetlo, m.x, m.y, k).endFill();
}

void listnac(Drawing& art, const Misto& m, Colour zelen) {
    const double k = m.vyska / 100;
    art.fill(m.barva(0x8A6A4E)).path("M-5 0 Q-2 -18 -3 -40 L4 -40 Q2 -18 6 0 Z", m.x, m.y, k).endFill();
    art.fill(m.barva(0x6B503B)).path("M6 0 Q2 -18 4 -40 L1 -40 Q0 -18 1 0 Z", m.x, m.y, k).endFill();
    listi(art, m, koruna, zelen);
    art.line(0.9 * k, m.barva(mix(zelen, palette::ink, 0.24)));
    art.path("M-18 -54 a6 6 0 0 0 10 2 M-4 -62 a6 6 0 0 0 10 1 M6 -77 a5 5 0 0 0 9 1 M-14 -46 a5 5 0 0 0 8 2", m.x, m.y, k).noLine();
}

void smrk(Drawing& art, const Misto& m, Colour zelen) {
    const double k = m.vyska / 100;
    art.fill(m.barva(0x6E5440)).rect(m.x - 3 * k, m.y - 14 * k, 6 * k, 14 * k).endFill();
    const Colour lic = m.barva(zelen), rub = m.barva(mix(zelen, palette::ink, 0.3));
    for (const char* patro : {"M0 -62 L24 -10 Q12 -5 0 -9 Q-12 -5 -24 -10 Z", "M0 -82 L19 -36 Q9 -31 0 -35 Q-9 -31 -19 -36 Z", "M0 -100 L14 -62 Q7 -58 0 -61 Q-7 -58 -14 -62 Z"}) {
        art.fill(lic).path(patro, m.x, m.y, k).endFill();
    }
    for (const char* stin : {"M4 -53 L24 -10 Q12 -5 4 -8 Z", "M4 -72 L19 -36 Q9 -31 4 -34 Z", "M3 -92 L14 -62 Q7 -58 3 -60 Z"}) {
        art.fill(rub).path(stin, m.x, m.y, k).endFill();
    }
}

void dum(Drawing& art, const Misto& m) {
    const double k = m.vyska / 100;
    const auto cast = [&](const char* path, Colour c) { art.fill(m.barva(c)).path(path, m.x, m.y, k).endFill(); };
    cast("M34 -96 L34 -66 L46 -60 L46 -96 Z", 0xA9664F);                      // chimney
    cast("M-70 0 L-70 -52 L-34 -92 L2 -52 L2 0 Z", 0xF7EBD5);                 // gable
    cast("M2 0 L2 -52 L74 -52 L74 0 Z", 0xE2D2B6);                            // side wall
    cast("M-34 -98 L46 -98 L82 -50 L8 -50 L-34 -92 L-74 -46 L-80 -52 Z", 0xC8604A);
    for (const char* okno : {"M-52 -38 h14 v16 h-14 Z", "M-30 -38 h14 v16 h-14 Z", "M18 -38 h14 v16 h-14 Z", "M46 -38 h14 v16 h-14 Z"}) cast(okno, 0x6C8FA8);
    cast("M-41 -74 h14 v13 h-14 Z", 0x6C8FA8);
}

void kostel(Drawing& art, const Misto& m) {
    const double k = m.vyska / 100;
    const auto cast = [&](const char* path, Colour c) { art.fill(m.barva(c)).path(path, m.x, m.y, k).endFill(); };
    cast("M10 0 L10 -30 L60 -30 L60 0 Z", 0xE9DCC3);
    cast("M6 -28 L14 -46 L58 -46 L66 -28 Z", 0xB85C48);
    cast("M-12 0 L-12 -58 L12 -58 L12 0 Z", 0xF7EFE0);
    cast("M-16 -57 Q-12 -70 0 -96 Q12 -70 16 -57 Z", 0x7E5A55);
    cast("M-3 -52 h6 v12 h-6 Z M22 -22 h6 v14 h-6 Z M40 -22 h6 v14 h-6 Z", 0x6C7F90);
}

// A white post at the roadside.
void patnik(Drawing& art, double x) {
    art.fill(0xFFFFFF).path("M-3.5 0 L-3.5 -30 L3.5 -33 L3.5 0 Z", x, -15).endFill();
    art.fill(palette::ink).path("M-3.5 -20 L3.5 -23 L3.5 -16 L-3.5 -13 Z", x, -15).endFill();
}

// One stretch of the country; it comes again, always after the same way.
constexpr double usek = 1480;  // px
enum Druh { LISTNAC, SMRK, KER, DUM, KOSTEL };
constexpr Colour svezi = 0x7DB356, syta = 0x5C9A58, tmava = 0x4C8562;
constexpr struct { Druh druh; double x, y, vyska, vzduch; Colour barva; } porost[] = {
    // far
    {KOSTEL, 380, -96, 62, 0.42, 0}, {DUM, 318, -88, 22, 0.42, 0}, {DUM, 446, -92, 20, 0.45, 0}, {LISTNAC, 285, -86, 34, 0.4, syta},
    {LISTNAC, 486, -90, 30, 0.4, svezi}, {SMRK, 900, -92, 44, 0.4, tmava}, {SMRK, 922, -92, 54, 0.4, tmava}, {SMRK, 946, -91, 40, 0.4, tmava},
    {SMRK, 972, -90, 50, 0.42, tmava}, {SMRK, 994, -90, 36, 0.42, tmava}, {LISTNAC, 1210, -90, 38, 0.38, syta}, {LISTNAC, 1240, -90, 30, 0.38, svezi},
    // in the middle
    {DUM, 800, -54, 66, 0.12, 0}, {LISTNAC, 700, -52, 112, 0.14, syta}, {KER, 874, -50, 41, 0.1, syta}, {SMRK, 1130, -52, 130, 0.15, tmava},
    {SMRK, 1178, -50, 104, 0.15, tmava}, {LISTNAC, 90, -50, 104, 0.14, svezi}, {KER, 150, -48, 38, 0.1, syta},
    // near
    {LISTNAC, 230, -26, 196, 0, syta}, {KER, 300, -22, 57, 0, svezi}, {KER, 566, -24, 64, 0, syta}, {LISTNAC, 600, -28, 168, 0, svezi},
    {SMRK, 1010, -28, 205, 0, tmava}, {KER, 1064, -22, 57, 0, svezi}, {LISTNAC, 1390, -26, 186, 0, syta}, {KER, 1330, -22, 49, 0, svezi}};

}  // namespace

void atelier(Drawing& art, double sirka, double vyska, double podlaha) {
    art.fill(svisly(0, vyska, {{0, 0xF6F9FC}, {1, 0xE3ECF4}})).rect(0, 0, sirka, vyska).endFill();
    const Point c{sirka / 2 - 10, podlaha - 352};
    art.fill(svisly(c.y - 350, c.y + 350, {{0, 0xFFE9B8}, {0.55, 0xFCE3C4}, {1, 0xF3E4DC}})).circle(c.x, c.y, 350).endFill();
    art.fill(svisly(podlaha - 12, vyska, {{0, 0xC9D6E2}, {1, 0xDCE6EF}})).rect(0, podlaha - 12, sirka, vyska - podlaha + 12).endFill();
}

void dalky(Drawing& art, double sirka, double vyska) {
    art.fill(svisly(0, vyska, {{0, 0xA9D3F2}, {0.75, 0xE6F3FB}})).rect(0, 0, sirka, vyska - 120).endFill();
    kit::cloud(art, 210, 74, 96);
    kit::cloud(art, 640, 44, 70);
    kit::cloud(art, 1010, 92, 110);
    Drawing hory;
    kopce(hory, {.vyska = 150, .rozkmit = 26, .delka = 118, .posun = 40}, 0, sirka, -90, 0xB4CFE4, 0xD3E5F0);
    kopce(hory, {.vyska = 118, .rozkmit = 17, .delka = 90, .posun = 700}, 0, sirka, -75, 0xA3C7D6, 0xC5DEE4);
    art.add(hory, {1, 0, 0, 1, 0, vyska});
}

void krajina(Drawing& art, double od, double po, double dole) {
    kopce(art, {.vyska = 92, .rozkmit = 13, .delka = 150, .posun = 0}, od, po, obzor, 0xB9DBA6, 0xA9D193);
    kopce(art, {.vyska = 62, .rozkmit = 10, .delka = 210, .posun = 300}, od, po, -21, 0xA4CF87, 0x97C777);
    for (double x = std::floor(od / usek) * usek; x < po; x += usek) {
        for (const auto& p : porost) {
            const Misto m{x + p.x, p.y, p.vyska, p.vzduch};
            switch (p.druh) {
                case LISTNAC: listnac(art, m, p.barva); break;
                case SMRK: smrk(art, m, p.barva); break;
                case KER: listi(art, m, keriky, p.barva); break;
                case DUM: dum(art, m); break;
                case KOSTEL: kostel(art, m); break;
            }
        }
    }
    art.fill(svisly(-22, dole, {{0, 0x8FC36B}, {1, 0x7DB45C}})).rect(od, -22, po - od, dole + 22).endFill();
    art.fill(svisly(-14, 15, {{0, 0x8D97A2}, {1, 0x9BA5AF}})).rect(od, -14, po - od, 29).endFill();
    constexpr double cara = 37;  // px: dashes of the road's edge, and the gaps between them
    for (double x = std::floor(od / usek) * usek; x < po; x += 2 * cara) art.fill(0xF4F6F8).rect(x, -11.5, cara, 2).endFill();
    for (double x = std::floor(od / usek) * usek; x < po; x += usek / 4) patnik(art, x);

    // Grass and daisies before the road
    for (int i = 0; dole > 60 && od + 38 * i < po; ++i) {
        const double x = od + 38 * i + 13 * (i % 3), y = 30 + (i * 29) % 53;
        art.line(1.4, 0x639C48).path("M0 0 Q-1 -6 -5 -9 M1 0 L1 -11 M2 0 Q3 -6 7 -8", x, y).noLine();
        if (i % 4 == 1) art.fill(0xFFFFFF).star(x + 14, y - 6, 7, 4.2, 2.2).endFill().fill(0xF2C14E).circle(x + 14, y - 6, 1.5).endFill();
    }
}

}  // namespace mech_kolo::landscape
