#include "sims/electricity/elpole_vandegraaff/magnifier.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

// A round window on the upper pulley.
struct Okno {
    Point stred;
    double polomer;  // px
    Point osa;       // of the pulley in it
    double valec;    // px: from there to the belt

    // Where a way from here meets the rim; `u` is 1 px long.
    Point naKraji(Point odkud, Point u) const {
        const Point o = odkud - stred;
        const double podel = o.x * u.x + o.y * u.y, napric = o.x * u.y - o.y * u.x;
        return odkud + u * (std::sqrt(polomer * polomer - napric * napric) - podel);
    }
    double konecPasu(int strana) const {  // the y at which the belt leaves it on that side
        return naKraji(osa + Point{strana * valec, 0}, {0, 1}).y;
    }
};
constexpr Okno lupa{{912, -372}, 212, {918, -338}, 76};
Okno naKouli() {
    const Point osa = naStroji(horniValec);
    return {osa + Point{-8, -6}, 48, osa, 28};
}
constexpr double uhelHrebenu = 225;  // degrees: where the comb stands at the pulley

void kresliValecVOkne(Drawing& art, const Okno& okno, double uhel) {
    kresliValec(art, okno.osa, okno.valec * 0.9, uhel, palette::steel);
}

// The belt over its pulley, and the comb with its rod.
void kresliOkno(Drawing& art, const Okno& okno, double obruba) {
    const Point c = okno.stred, osa = okno.osa;
    const double r = okno.polomer, valec = okno.valec, m = valec / 76, pas = 13 * m;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x40505F}, {1, 0x1C252E}},
                      .box = {c.x - r, c.y - r, 2 * r, 2 * r}});
    art.circle(c, r).endFill();

    for (const bool okraj : {true, false}) {
        art.line({.width = okraj ? pas + 3 * m : pas,
                  .colour = Colour(okraj ? 0x0F151B : 0xC9B48C),
                  .cap = stage::Cap::flat})
            .moveTo(osa.x - valec, okno.konecPasu(-1))
            .lineTo(osa.x - valec, osa.y)
            .arc(osa.x, osa.y, valec, 180, 360)
            .lineTo(osa.x + valec, okno.konecPasu(1))
            .noLine();
    }
    kresliValecVOkne(art, okno, 0);

    const Point ven = smer(uhelHrebenu), n{-ven.y, ven.x}, hreben = osa + ven * (valec + 38 * m),
                konec = okno.naKraji(osa, ven), a = hreben - n * (38 * m),
                b = hreben + n * (38 * m);
    art.line(9 * m, mix(kladna, 0, 0.4)).moveTo(hreben).lineTo(konec);
    art.line(5.5 * m, kladna).moveTo(hreben).lineTo(konec);
    art.line(2.5 * m, palette::brass);
    for (int i = -4; i <= 4; ++i) {
        const Point od = hreben + n * (8.5 * m * i),
                    k = osa + smer(uhelHrebenu + 5.5 * i) * (valec + 13 * m);
        art.moveTo(od).lineTo(k);
    }
    art.line(9 * m, palette::brass).moveTo(a).lineTo(b);

    art.line(obruba * 1.5, kit::tone(palette::brass).edge).circle(c, r);
    art.line(obruba, palette::brass).circle(c, r).noLine();
}

}  // namespace

void kresliLupu(Drawing& art) {
    const Okno male = naKouli();
    const Point c = lupa.stred, m = male.stred;
    const double r = lupa.polomer, sirka = 150;
    art.fill(0, 0.3).ellipse(c.x, 0, sirka * 0.56, 7).endFill();
    svislyValec(art, {c.x - 7, c.y + r, 14, -c.y - r - 20}, 3, palette::brass);
    kit::plate(art, {c.x - sirka / 2, -30, sirka, 30}, 7, 0xB9743F);

    // The light that falls from the place into the glass.
    const Point nahore = c + smer(-95) * r, dole = c + smer(97) * r;
    art.fill(0xFFFFFF, 0.07).arc(m.x, m.y, male.polomer, 97, 265);
    art.lineTo(nahore).lineTo(dole).endFill();
    art.line(2.5, palette::brass).circle(m, male.polomer).noLine();
    kresliOkno(art, lupa, 8);
}

void kresliOknoNaKouli(Drawing& art) { kresliOkno(art, naKouli(), 3.5); }

// Slowed down.
void kresliNabojeVLupe(Drawing& art, int snimek) {
    const Point osa = lupa.osa, ven = smer(uhelHrebenu);
    const double r = lupa.valec;
    kresliValecVOkne(art, lupa, 240.0 * snimek / 70);

    // They follow each other at ten frames.
    const double roztec = stage::radians(240.0 / 7) * r, posun = roztec * (snimek % 10) / 10;
    const double nahoru = lupa.konecPasu(-1) - osa.y,
                 kHrebenu = stage::radians(uhelHrebenu - 180) * r;
    for (double s = posun + 20; s < nahoru + kHrebenu + 95; s += roztec) {
        const double naValci = s - nahoru, venku = naValci - kHrebenu;
        const Point p = naValci < 0 ? osa + Point{-r, -naValci}
                        : venku < 0 ? osa + smer(180 + stage::degrees(naValci / r)) * r
                                    : osa + ven * (r + venku);
        kresliNaboj(art, p, 13, true);
    }
    constexpr double prvni = 255;  // degrees: where negative ones come on to the belt
    const double kBoku = stage::radians(360 - prvni) * r, dolu = lupa.konecPasu(1) - osa.y;
    for (double s = posun - 36; s < kBoku + dolu - 20; s += roztec) {
        const Point p = s < 0       ? osa + smer(prvni) * (r - s * 0.8)
                        : s < kBoku ? osa + smer(prvni + stage::degrees(s / r)) * r
                                    : osa + Point{r, s - kBoku};
        kresliNaboj(art, p, 13, false);
    }
}

}  // namespace elpole_vandegraaff
