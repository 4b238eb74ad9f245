#include "sims/mathematics/mat_vektory/art.h"

#include "common/arrow.h"
#include "common/dashes.h"
#include "sims/mathematics/mat_vektory/values.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mat_vektory {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// --- The plane

// On wide and on high screens the plane goes on past the drawing area, but for the tools' side.
constexpr int dilkuVen = 50;  // units from where the axes cross
constexpr double ven = dilkuVen * jednotka;

void nakresliMrizku(Drawing& art, bool svisle) {
    art.line(0.5, palette::rule);
    const double stred = svisle ? pocatek.x : pocatek.y;
    const double konec = svisle ? sirkaPlochy : stred + ven;
    for (double p = stred - ven; p <= konec; p += jednotka) {
        svisle ? art.moveTo(p, pocatek.y - ven).lineTo(p, pocatek.y + ven)
               : art.moveTo(pocatek.x - ven, p).lineTo(sirkaPlochy, p);
    }
}

// From (0, 0), where the axes cross. A mark at every unit, a number at every fifth.
void nakresliOsu(Drawing& art, bool svisla) {
    const double pul = (svisla ? vyskaPlochy : sirkaPlochy) / 2 - 6;
    const auto misto = [svisla](double podel, double pres) {
        return svisla ? Point{pres, -podel} : Point{podel, pres};
    };
    const auto usecka = [&art](Point a, Point b) { art.moveTo(a).lineTo(b); };
    art.line(0.75, palette::softInk);
    for (int n = 1; n < dilkuVen; ++n) {
        const double dilek = n % 5 ? 1.5 : 3;
        for (const int k : {-n, n}) {
            if (k * jednotka >= pul - 8) continue;
            usecka(misto(k * jednotka, -dilek), misto(k * jednotka, dilek));
            if (n % 5 || (svisla && n >= 10)) continue;  // the tenth lies on the scene's edge
            const std::string cislo = k < 0 ? "−" + std::to_string(n) : std::to_string(n);
            const stage::TextFormat tf{.size = 10, .colour = palette::softInk};
            const stage::TextSize rozmer = stage::measure(cislo, tf);
            const Point stred = misto(k * jednotka, 0);
            const Point roh = svisla ? Point{-rozmer.width - 6, stred.y - rozmer.height / 2}
                                     : Point{stred.x - rozmer.width / 2, 5};
            art.add(stage::outlines(cislo, tf), stage::at(roh));
        }
    }
    kit::arrow(art, misto(-ven, 0), misto(pul, 0), palette::softInk, 1);
    const Point jmeno = svisla ? Point{8, -pul - 5} : Point{pul - 9, -20};
    art.add(stage::formula(svisla ? "y" : "x", 14, palette::softInk), stage::at(jmeno));
}

// --- Buttons

void nakresliTlacitko(Drawing& art, stage::Rect r, Stav stav, Znak znak) {
    constexpr struct {
        Colour plocha, okraj, znak;
    } vzhledy[] = {{palette::card, palette::rule, palette::ink},
                   {palette::accent, palette::accent, palette::card},
                   {palette::shade, palette::rule, 0xA9B5C1}};
    const auto& vzhled = vzhledy[stav - 1];
    if (stav == pripraveno)
        art.fill(palette::ink, 0.1).roundRect(r.x, r.y + 1.5, r.width, r.height, 8).endFill();
    art.line(1, vzhled.okraj)
        .fill(vzhled.plocha)
        .roundRect(r.x, r.y, r.width, r.height, 8)
        .endFill()
        .noLine();
    Drawing obraz;
    znak(obraz, vzhled.znak);
    art.add(obraz, stage::at(r.x + r.width / 2, r.y + r.height / 2));
}

namespace {
// Signs show the vector itself strongly, what belongs to it finely.
constexpr double silna = 2, jemna = 1.2;

void carka(Drawing& art, Colour barva, std::string_view cesta) {
    art.line({.width = jemna, .colour = barva, .alpha = 0.6, .cap = stage::Cap::flat})
        .path(cesta)
        .noLine();
}
}  // namespace

void znakVektor(Drawing& art, Colour barva) {
    if (barva == palette::ink) barva = palette::accent;  // the first thing to touch
    kit::arrow(art, {-13, 13}, {9, -9}, barva, 2.5);
    art.line(2.5, barva).path("M8 4 V14 M3 9 H13").noLine();
}

void znakOdPocatku(Drawing& art, Colour barva) {
    carka(art, barva,
          "M-11 -10 h3 m2 0 h3 m2 0 h3 m2 0 h3 m2 0 h2 M11 10 v-3 m0 -2 v-3 m0 -2 v-3 m0 -2 v-3");
    kit::arrow(art, {-11, 10}, {11, -10}, barva, silna);
    kit::arrow(art, {-11, 10}, {12, 10}, barva, jemna);
    kit::arrow(art, {-11, 10}, {-11, -11}, barva, jemna);
}

void znakZaSebou(Drawing& art, Colour barva) {
    kit::arrow(art, {-11, 10}, {11, -10}, barva, silna);
    kit::arrow(art, {-11, 10}, {12, 10}, barva, jemna);
    kit::arrow(art, {12, 10}, {12, -10}, barva, jemna);
}

void znakNaOsach(Drawing& art, Colour barva) {
    art.line(jemna * 0.6, barva, 0.7).path("M-12 -13 V13 M-15 10 H14").noLine();
    carka(art, barva,
          "M-12 1 h3 m2 0 h3 M-12 -11 h3 m2 0 h3 m2 0 h3 m2 0 h3 m2 0 h3 M-3 10 v-3 m0 -2 v-3 M11 "
          "10 v-3 m0 -2 v-3 m0 -2 v-3 m0 -2 v-3");
    kit::arrow(art, {-3, 1}, {11, -11}, barva, silna);
}

void znakSoucet(Drawing& art, Colour barva) {
    art.line({.width = 2.5, .colour = barva, .join = stage::Join::mitre});
    art.path("M8 -7 V-10 H-8 L1 0 L-8 10 H8 V7").noLine();
}

void znakSkladani(Drawing& art, Colour barva) {
    kit::arrow(art, {-17, 9}, {-8, -7}, barva, jemna);
    kit::arrow(art, {-8, -7}, {5, -10}, barva, jemna);
    kit::arrow(art, {5, -10}, {16, 3}, barva, jemna);
    kit::arrow(art, {-17, 9}, {16, 4}, barva, silna);
}

void znakKos(Drawing& art, Colour barva) {
    art.line(1.8, barva).path("M-10 -7 H10 M-4 -7 V-11 H4 V-7 M-8 -7 L-6.5 11 H6.5 L8 -7");
    art.line(1.4, barva).path("M-3 -3 L-2.4 7 M3 -3 L2.4 7").noLine();
}

void znakMrizka(Drawing& art, Colour barva) {
    art.line(1.4, barva)
        .path("M-11 -4 H11 M-11 4 H11 M-4 -11 V11 M4 -11 V11 M-11 -11 H11 V11 H-11 Z")
        .noLine();
}

void nakresliVyberBarvu(Drawing& plocha, Drawing& vzorek) {
    constexpr double strana = vyskaTlacitka, okraj = 6, paleta = 5;
    constexpr Colour barvy[] = {0xFF0000, 0xFF9900, 0xFFCC00, 0x009900, 0x0099FF, 0x9933CC};
    nakresliTlacitko(plocha, {0, 0, strana, strana}, pripraveno, [](Drawing&, Colour) {});
    const double dilek = (strana - 2 * okraj) / std::size(barvy);
    for (double x = okraj; const Colour barva : barvy) {
        plocha.fill(barva).rect(x, strana - okraj - paleta, dilek, paleta).endFill();
        x += dilek;
    }
    vzorek.fill(0)
        .roundRect(okraj, okraj, strana - 2 * okraj, strana - 2 * okraj - paleta - 4, 4)
        .endFill();
}

void nakresliNapovedu(Drawing& art, Point tlacitko, Colour barva) {
    constexpr double bledost = 0.4;
    const Point hrot = pocatek + Point{4 * jednotka, -3 * jednotka};
    kit::arrow(art, pocatek, hrot, stage::mix(barva, palette::card, 1 - bledost), 3);
    const stage::LineStyle slozka{.width = 1.5, .colour = barva, .alpha = bledost};
    kit::dashed(art, {hrot.x, pocatek.y}, hrot, slozka, {.dash = 5, .gap = 4});
    kit::dashed(art, {pocatek.x, hrot.y}, hrot, slozka, {.dash = 5, .gap = 4});
    const Point dlan = tlacitko + Point{-44, 30};  // the hand lies to the button's left
    kit::dashed(art, hrot + (dlan - hrot) * 0.1, dlan,
                {.width = 1.5, .colour = palette::softInk, .alpha = 0.7}, {.dash = 5, .gap = 5});
}

void nakresliMys(Drawing& art) {
    constexpr std::string_view sipka = "M0 0 V25 L6 19.5 L10 29 L14.5 27 L10.5 18 H18.5 Z";
    art.fill(palette::ink, 0.2).path(sipka, 2, 2.5).endFill();
    art.line({.width = 1.5, .colour = palette::ink, .join = stage::Join::round})
        .fill(0xFFFFFF)
        .path(sipka)
        .endFill()
        .noLine();
}

}  // namespace mat_vektory
