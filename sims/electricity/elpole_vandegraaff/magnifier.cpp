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

struct Lupa {
    Point stred;     // of the glass
    double polomer;  // px
    Point osa;       // of the pulley in it
    double valec;    // px: from there to the belt

    // Where the belt meets the rim, below the pulley's left or right side.
    double kraj(int strana) const {
        const double x = osa.x + strana * valec - stred.x;
        return stred.y + std::sqrt(polomer * polomer - x * x);
    }
};
constexpr Lupa lupa{{912, -372}, 212, {918, -338}, 76};
constexpr double uhelHrebenu = 225;  // degrees: where the comb stands at the pulley

void kresliObrubu(Drawing& art) {
    const Point c = lupa.stred;
    art.line(12, kit::tone(palette::brass).edge).circle(c.x, c.y, lupa.polomer);
    art.line(8, palette::brass).circle(c.x, c.y, lupa.polomer).noLine();
}

}  // namespace

void kresliLupu(Drawing& art) {
    const Point c = lupa.stred;
    const double r = lupa.polomer, sirka = 150;
    art.fill(0, 0.3).ellipse(c.x, 0, sirka * 0.56, 7).endFill();
    svislyValec(art, {c.x - 7, c.y + r, 14, -c.y - r - 20}, 3, palette::brass);
    kit::plate(art, {c.x - sirka / 2, -30, sirka, 30}, 7, 0xB9743F);
    art.fill(Gradient{.stops = {{0, 0xDCEBF6, 0.3}, {0.45, 0x9DB9CC, 0.1}, {1, 0x9DB9CC, 0.2}},
                      .box = {c.x - r, c.y - r, 2 * r, 2 * r},
                      .turn = 50});
    art.circle(c.x, c.y, r).endFill();
    art.line(9, 0xFFFFFF, 0.35).arc(c.x, c.y, r - 30, 190, 238).noLine();
    art.line(9, 0xFFFFFF, 0.2).arc(c.x, c.y, r - 30, 246, 254).noLine();
    kresliObrubu(art);
}

void kresliHrebenVLupe(Drawing& art) {
    const Point c = lupa.stred, osa = lupa.osa, maly = naStroji(horniValec) + Point{-8, -14};
    const double r = lupa.polomer, valec = lupa.valec;
    constexpr double malyR = 56, pas = 13;

    // The light that falls from the place into the glass.
    const Point nahore = c + smer(-95) * r, dole = c + smer(97) * r;
    art.fill(0xFFFFFF, 0.07).arc(maly.x, maly.y, malyR, 97, 265);
    art.lineTo(nahore.x, nahore.y).lineTo(dole.x, dole.y).endFill();
    art.line(2.5, palette::brass).circle(maly.x, maly.y, malyR).noLine();
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x40505F}, {1, 0x1C252E}},
                      .box = {c.x - r, c.y - r, 2 * r, 2 * r}});
    art.circle(c.x, c.y, r).endFill();

    for (const bool okraj : {true, false}) {
        art.line({.width = okraj ? pas + 3 : pas,
                  .colour = Colour(okraj ? 0x0F151B : 0xC9B48C),
                  .cap = stage::Cap::flat})
            .moveTo(osa.x - valec, lupa.kraj(-1))
            .lineTo(osa.x - valec, osa.y)
            .arc(osa.x, osa.y, valec, 180, 360)
            .lineTo(osa.x + valec, lupa.kraj(1))
            .noLine();
    }

    // The comb, and its rod to the rim.
    const Point ven = smer(uhelHrebenu), n{-ven.y, ven.x}, hreben = osa + ven * (valec + 38),
                konec = osa + ven * 239, a = hreben - n * 38, b = hreben + n * 38;
    art.line(9, mix(kladna, 0, 0.4)).moveTo(hreben.x, hreben.y).lineTo(konec.x, konec.y);
    art.line(5.5, kladna).moveTo(hreben.x, hreben.y).lineTo(konec.x, konec.y);
    art.line(2.5, palette::brass);
    for (int i = -4; i <= 4; ++i) {
        const Point od = hreben + n * (8.5 * i),
                    k = osa + smer(uhelHrebenu + 5.5 * i) * (valec + 13);
        art.moveTo(od.x, od.y).lineTo(k.x, k.y);
    }
    art.line(9, palette::brass).moveTo(a.x, a.y).lineTo(b.x, b.y);
    kresliObrubu(art.noLine());
}

// Slowed down.
void kresliNabojeVLupe(Drawing& art, int snimek) {
    const Point osa = lupa.osa, ven = smer(uhelHrebenu);
    const double r = lupa.valec, otoceni = 240.0 * snimek / 70;  // degrees
    kresliValec(art, osa, r - 7, otoceni, palette::steel);

    // They follow each other at ten frames.
    const double roztec = stage::radians(240.0 / 7) * r, posun = roztec * (snimek % 10) / 10;
    const double nahoru = lupa.kraj(-1) - osa.y, kHrebenu = stage::radians(uhelHrebenu - 180) * r;
    for (double s = posun + 20; s < nahoru + kHrebenu + 95; s += roztec) {
        const double naValci = s - nahoru, venku = naValci - kHrebenu;
        const Point p = naValci < 0 ? osa + Point{-r, -naValci}
                        : venku < 0 ? osa + smer(180 + stage::degrees(naValci / r)) * r
                                    : osa + ven * (r + venku);
        kresliNaboj(art, p, 13, true);
    }
    constexpr double prvni = 255;  // degrees: where negative ones come on to the belt
    const double kBoku = stage::radians(360 - prvni) * r, dolu = lupa.kraj(1) - osa.y;
    for (double s = posun - 36; s < kBoku + dolu - 20; s += roztec) {
        const Point p = s < 0       ? osa + smer(prvni) * (r - s * 0.8)
                        : s < kBoku ? osa + smer(prvni + stage::degrees(s / r)) * r
                                    : osa + Point{r, s - kBoku};
        kresliNaboj(art, p, 13, false);
    }
}

}  // namespace elpole_vandegraaff
