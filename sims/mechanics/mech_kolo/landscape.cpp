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
    constexpr double krok = 40;  // px
    art.fill(svisly(-k.vyska - 1.45 * k.rozkmit, dole, {{0, nahore}, {1, vdoli}})).moveTo(od, dole);
    for (double x = od; x < po + krok; x += krok) art.lineTo(x, k.y(x));
    art.lineTo(po + krok, dole).endFill();
}

// --- What stands in the country, its foot at (x, y). `vzduch` is the air between, 0 to 1, which pales it.

struct Misto {
    double x, y, vyska, vzduch;
    Colour barva(Colour c) const { return mix(c, 0xCFE3EE, vzduch); }
};

void listnac(Drawing& art, const Misto& m, Colour zelen) {
    const double h = m.vyska, r = h * 0.21;
    const Colour svetla = m.barva(mix(zelen, 0xF5F0A8, 0.35)), stredni = m.barva(zelen), tmava = m.barva(mix(zelen, palette::ink, 0.26));
    art.fill(m.barva(0x7A5B42)).path("M-4 0 Q-2 -22 -3 -50 L3 -50 Q2 -22 5 0 Z", m.x, m.y, h / 100).endFill();
    const auto koruna = [&](Colour c, double dx, double dy, double k) {
        art.fill(c);
        for (const Point p : {Point{-0.95, 0.35}, {0.95, 0.3}, {-0.55, -0.6}, {0.5, -0.75}, {0, 0.1}, {0, -1.15}}) {
            art.circle(m.x + (p.x + dx) * r, m.y - h * 0.62 + (p.y + dy) * r, r * k).endFill().fill(c);
        }
        art.endFill();
    };
    koruna(tmava, 0.06, 0.08, 0.98);
    koruna(stredni, -0.08, -0.1, 0.84);
    art.fill(svetla, 0.8).circle(m.x - 0.75 * r, m.y - h * 0.62 - 0.75 * r, r * 0.5).endFill();
    art.fill(svetla, 0.8).circle(m.x + 0.25 * r, m.y - h * 0.62 - 1.3 * r, r * 0.46).endFill();
    art.fill(svetla, 0.6).circle(m.x - 1.2 * r, m.y - h * 0.62 + 0.15 * r, r * 0.4).endFill();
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

void ker(Drawing& art, const Misto& m, Colour zelen) {
    const double r = m.vyska / 2;
    for (const double strana : {0.0, 1.0}) {
        const Colour c = m.barva(strana > 0 ? zelen : mix(zelen, palette::ink, 0.25));
        const double d = strana * r * 0.16;
        for (const Point p : {Point{-1.1, 0.25}, {0, 0.5}, {1.1, 0.2}}) art.fill(c).circle(m.x + p.x * r - d, m.y - r * (0.5 + p.y) - d, r * 0.8).endFill();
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
constexpr Colour svezi = 0x7DB356, sytá = 0x5C9A58, tmava = 0x4C8562;
constexpr struct { Druh druh; double x, y, vyska, vzduch; Colour barva; } porost[] = {
    // far
    {KOSTEL, 380, -96, 62, 0.42, 0}, {DUM, 318, -88, 22, 0.42, 0}, {DUM, 446, -92, 20, 0.45, 0}, {LISTNAC, 285, -86, 34, 0.4, sytá},
    {LISTNAC, 486, -90, 30, 0.4, svezi}, {SMRK, 900, -92, 44, 0.4, tmava}, {SMRK, 922, -92, 54, 0.4, tmava}, {SMRK, 946, -91, 40, 0.4, tmava},
    {SMRK, 972, -90, 50, 0.42, tmava}, {SMRK, 994, -90, 36, 0.42, tmava}, {LISTNAC, 1210, -90, 38, 0.38, sytá}, {LISTNAC, 1240, -90, 30, 0.38, svezi},
    // in the middle
    {DUM, 800, -54, 66, 0.12, 0}, {LISTNAC, 700, -52, 112, 0.14, sytá}, {KER, 874, -50, 22, 0.1, sytá}, {SMRK, 1130, -52, 130, 0.15, tmava},
    {SMRK, 1178, -50, 104, 0.15, tmava}, {LISTNAC, 90, -50, 104, 0.14, svezi}, {KER, 150, -48, 20, 0.1, sytá},
    // near
    {LISTNAC, 230, -26, 196, 0, sytá}, {KER, 300, -22, 30, 0, svezi}, {KER, 566, -24, 34, 0, sytá}, {LISTNAC, 600, -28, 168, 0, svezi},
    {SMRK, 1010, -28, 205, 0, tmava}, {KER, 1064, -22, 30, 0, svezi}, {LISTNAC, 1390, -26, 186, 0, sytá}, {KER, 1330, -22, 26, 0, svezi}};

}  // namespace

void atelier(Drawing& art, double sirka, double vyska, double podlaha) {
    art.fill(svisly(0, vyska, {{0, 0xF6F9FC}, {1, 0xE3ECF4}})).rect(0, 0, sirka, vyska).endFill();
    const Point c{sirka / 2 - 10, podlaha - 352};
    art.fill(svisly(c.y - 350, c.y + 350, {{0, 0xFFE9B8}, {0.55, 0xFCE3C4}, {1, 0xF3E4DC}})).circle(c.x, c.y, 350).endFill();
    art.fill(svisly(podlaha - 12, vyska, {{0, 0xC9D6E2}, {1, 0xDCE6EF}})).rect(0, podlaha - 12, sirka, vyska - podlaha + 12).endFill();
}

void dalky(Drawing& art, double sirka, double vyska) {
    art.fill(svisly(0, vyska, {{0, 0xA9D3F2}, {0.75, 0xE6F3FB}})).rect(0, 0, sirka, vyska).endFill();
    kit::cloud(art, 210, 74, 96);
    kit::cloud(art, 640, 44, 70);
    kit::cloud(art, 1010, 92, 110);
    Drawing hory;
    kopce(hory, {.vyska = 150, .rozkmit = 26, .delka = 118, .posun = 40}, 0, sirka, 0, 0xB4CFE4, 0xD3E5F0);
    kopce(hory, {.vyska = 118, .rozkmit = 17, .delka = 90, .posun = 700}, 0, sirka, 0, 0xA3C7D6, 0xC5DEE4);
    art.add(hory, {1, 0, 0, 1, 0, vyska});
}

void krajina(Drawing& art, double od, double po, double dole) {
    kopce(art, {.vyska = 92, .rozkmit = 13, .delka = 150, .posun = 0}, od, po, obzor, 0xB9DBA6, 0xA9D193);
    kopce(art, {.vyska = 62, .rozkmit = 10, .delka = 210, .posun = 300}, od, po, 0, 0xA4CF87, 0x97C777);
    for (double x = std::floor(od / usek) * usek; x < po; x += usek) {
        for (const auto& p : porost) {
            const Misto m{x + p.x, p.y, p.vyska, p.vzduch};
            switch (p.druh) {
                case LISTNAC: listnac(art, m, p.barva); break;
                case SMRK: smrk(art, m, p.barva); break;
                case KER: ker(art, m, p.barva); break;
                case DUM: dum(art, m); break;
                case KOSTEL: kostel(art, m); break;
            }
        }
    }
    art.fill(0x8FC06C).rect(od, -22, po - od, dole + 22).endFill();
    art.fill(svisly(-14, 15, {{0, 0x8D97A2}, {1, 0x9BA5AF}})).rect(od, -14, po - od, 29).endFill();
    constexpr double cara = 37;  // px: dashes of the road's edge, and the gaps between them
    for (double x = std::floor(od / usek) * usek; x < po; x += 2 * cara) art.fill(0xF4F6F8).rect(x, -11.5, cara, 2).endFill();
    for (double x = std::floor(od / usek) * usek; x < po; x += usek / 4) patnik(art, x);
}

}  // namespace mech_kolo::landscape
