#include "sims/light/opt_lupa/picture.h"

#include <algorithm>

#include "common/art.h"
#include "sims/light/common/fist.h"
#include "sims/light/common/lens.h"

namespace opt_lupa {

using stage::Drawing;
using stage::Film;
using stage::Gradient;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr int obrazku = 48;           // from the first drop to an empty abdomen again
constexpr Point zadecek{0, -18};      // px: where the abdomen begins
constexpr double sklonZadecku = -12;  // degrees
constexpr stage::Colour telo = 0x5B5148, okraj = 0x2B2521;

// How full it is, 0 to 1.
double nasati(int obrazek) {
    constexpr double plny = 34;  // the picture from which it is full
    constexpr double klid = 42;  // and that from which it rests
    if (obrazek <= klid) return std::min(obrazek / plny, 1.0);
    return (obrazku - obrazek) / (obrazku - klid);
}

void kresliNohy(Drawing& art, bool vzdalene) {
    const double posun = vzdalene ? 3 : 0;
    art.line(vzdalene ? 0.7 : 1, vzdalene ? stage::mix(telo, 0xFFFFFF, 0.25) : okraj);
    art.polyline({{6, -18}, {15 + posun, -13}, {22 + posun, 0}, {24 + posun, 0}});
    art.polyline({{3, -17}, {2 + posun, -9}, {8 + posun, 0}, {10 + posun, 0}});
    art.polyline({{0, -18}, {-12 + posun, -24}, {-18 + posun, -1}, {-21 + posun, 0}}).noLine();
}

// From the thorax to its tip.
void kresliKridlo(Drawing& art, Point spicka, double sytost) {
    const Point koren{3, -21};
    const Point podel = spicka - koren, napric{-podel.y * 0.28, podel.x * 0.28};
    const Point a = koren + podel * 0.5 + napric, b = koren + podel * 0.6 - napric * 1.3;
    art.line(0.6, 0x6C7C88)
        .fill(0xDCEBF5, sytost)
        .moveTo(koren)
        .curveTo(a, spicka)
        .curveTo(b, koren)
        .endFill();
    art.line(0.4, 0x6C7C88, 0.8).moveTo(koren).lineTo(spicka).noLine();
}

void kresliHrud(Drawing& art, int obrazek) {
    const double chveni = obrazek % 2 ? 0 : 0.7;  // its far wing never rests
    kresliNohy(art, true);
    kresliKridlo(art, {-9 - chveni, -36 + chveni}, 0.7);
    kresliKridlo(art, {0, -vyskaKomara}, 0.75);
    const kit::Tone t = kit::tone(telo);
    art.line(1.1, okraj).moveTo(14, -14).lineTo(17, 0.5);  // the sting
    art.line(0.6, okraj).moveTo(14, -18).curveTo(18, -23, 22, -21);
    art.moveTo(14, -18).curveTo(17, -25, 20, -25);
    art.line(0.7, okraj)
        .fill(Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                       .box = {-3, -25, 14, 12},
                       .turn = 90})
        .ellipse(4, -19, 6.5, 5.2)
        .endFill()
        .fill(t.lit)
        .circle(12.5, -16.5, 3.4)
        .endFill()
        .noLine();
    art.fill(0xA33B2E).circle(13.3, -17, 1.9).endFill();
    art.fill(0xFFFFFF, 0.8).circle(12.8, -17.7, 0.6).endFill();
    kresliNohy(art, false);
}

// Hangs from the thorax at (0, 0); grows with what is in it.
void kresliZadecek(Drawing& art, int obrazek) {
    const double h = 2.3 + 4.2 * nasati(obrazek);
    art.line(0.7, okraj).fill(0xC9B7A2, 0.9).ellipse(-12, 0, 12.5, h).endFill();
    for (const double x : {-19.0, -15.0, -11.0, -7.0}) {
        const double pul = h * std::sqrt(1 - (x + 12) * (x + 12) / (12.5 * 12.5));
        art.line(0.6, okraj, 0.7).moveTo(x, -pul).curveTo(x - 1.5, 0, x, pul);
    }
    art.noLine();
}

void kresliKrev(Drawing& art, int obrazek) {
    const double n = nasati(obrazek), h = (2.3 + 4.2 * n) * 0.86;
    if (n <= 0) return;
    const double delka = 3 + 8.3 * std::min(1.0, 1.6 * n);
    art.fill(0xC0261D, 0.85).ellipse(-1.2 - delka, 0, delka, h).endFill();
    art.fill(0xFF8A75, 0.5).ellipse(-1.2 - delka, -h * 0.45, delka * 0.6, h * 0.2).endFill();
}

}  // namespace

Komar::Komar()
    : Film(obrazku, kresliHrud, false),
      MCzadecek(add<Film>("MCzadecek", obrazku, kresliZadecek, false)),
      MCkrev(MCzadecek.add<Film>("MCkrev", obrazku, kresliKrev, false)) {
    MCzadecek.moveTo(zadecek);
    MCzadecek.rotation = sklonZadecku;
}

void kresliKomara(Drawing& art) {
    constexpr int nasaty = 24;
    kresliHrud(art, nasaty);
    Drawing zadni;
    kresliZadecek(zadni, nasaty);
    kresliKrev(zadni, nasaty);
    art.add(zadni, stage::turnedAt(zadecek, stage::radians(sklonZadecku)));
}

void Komar::hraj(bool jede) {
    for (Film* film : vse) jede ? film->play() : film->stop();
}

void Komar::odZacatku() {
    for (Film* film : vse) film->goPlay(1);
}

void kresliLeziciRuku(Drawing& art) {
    const kit::Tone kuze = kit::tone(palette::skin), rukav = kit::tone(palette::accent);
    const auto tvar = [&](const char* obrys, stage::Colour barva, stage::Colour kraj) {
        art.line(kit::edge, kraj).fill(barva).path(obrys).endFill().noLine();
    };
    const Gradient svetlo{.stops = {{0, stage::mix(kuze.lit, kuze.shine, 0.35)},
                                    {0.45, kuze.lit},
                                    {1, stage::mix(kuze.lit, kuze.shaded, 0.7)}},
                          .box = {-200, 0, 420, vyskaDlane},
                          .turn = 90};
    tvar("M96 16 C134 10 166 28 192 50 C216 70 236 92 236 103 C235 111 224 111 216 107 L160 70 Z",
         kuze.shaded, kuze.edge);  // the fingers behind
    art.line(kit::edge, kuze.edge)
        .fill(svetlo)
        .path(
            "M-190 26 C-140 16 -80 2 -30 0 C5 -1 45 1 78 11 C100 9 120 16 140 30"
            " C165 44 190 66 208 92 C214 102 210 110 200 110 C188 110 182 104 176 98"
            " C160 84 146 76 128 72 C118 86 96 104 70 110 L-130 110 C-160 108 -180 100 -190 94 Z")
        .endFill();
    art.path(
        "M72 15 C80 18 84 24 84 30 M132 31 C139 33 143 38 143 43 M137 29 C144 32 148 36 149 40");
    art.path("M196 80 C206 86 212 98 207 106").noLine();  // a nail
    // The thumb: its ball rises softly from the palm.
    art.fill(Gradient{.stops = {{0, kuze.lit, 0}, {1, stage::mix(kuze.lit, kuze.shine, 0.3)}},
                      .box = {-100, 50, 80, 60}})
        .path(
            "M-100 66 C-60 50 -20 56 20 76 C50 88 84 90 100 97 C109 103 106 110 96 110 L-60 110"
            " C-90 108 -104 90 -100 66 Z")
        .endFill();
    art.line(kit::edge, kuze.edge)
        .path("M-84 61 C-50 52 -15 58 20 76 C50 88 84 90 100 97 C109 103 106 110 96 110 L10 110");
    art.path("M82 92 C90 96 100 98 104 104 M14 84 C18 86 20 90 19 94").noLine();
    tvar("M-3000 -6 L-176 8 C-164 40 -164 80 -176 112 L-3000 112 Z", palette::accent, rukav.edge);
    tvar("M-198 6 L-176 8 C-164 40 -164 80 -176 112 L-198 112 C-186 80 -186 40 -198 6 Z",
         rukav.shaded, rukav.edge);  // its cuff
}

namespace {

constexpr double obruba = 0.1;  // of the glass's radius: the width of its rim

// To the right of a glass whose middle lies at (0, 0).
Drawing drzadlo(double r) {
    const double krk = r + obruba * r;
    Drawing art;
    kit::plate(art, {krk, -0.06 * r, 0.25 * r, 0.12 * r}, 2, palette::brass);
    kit::plate(art, {krk + 0.22 * r, -0.09 * r, 1.15 * r, 0.18 * r}, 0.09 * r, palette::wood);
    return art;
}

void pridejOtocene(Drawing& art, const Drawing& co, double stupnu) {
    art.add(co, stage::turnedAt({}, stage::radians(stupnu)));
}

void kresliSkloLupy(Drawing& art, double r) {
    const double sirka = obruba * r;
    const kit::Tone mosaz = kit::tone(palette::brass);
    art.fill(0xBFE3F7, 0.14).circle(0, 0, r).endFill();
    art.line({.width = 0.06 * r, .colour = 0xFFFFFF, .alpha = 0.75})
        .arc(0, 0, 0.84 * r, 195, 250)
        .noLine();
    art.line(sirka, mosaz.edge).circle(0, 0, r + sirka / 2);
    art.line(0.7 * sirka, mosaz.lit).circle(0, 0, r + sirka / 2);
    art.line(0.2 * sirka, mosaz.shine).arc(0, 0, r + sirka / 2, 180, 280).noLine();
}

}  // namespace

void kresliVisiciLupu(Drawing& art, double r) {
    const double hrebik = -2.62 * r;
    // A peg in a board on the wall, and the loop that hangs on it.
    kit::plate(art, {-0.95 * r, hrebik - 0.2 * r, 1.9 * r, 0.4 * r}, 3, palette::wood);
    art.line(1.5, palette::ink).ellipse(0, (hrebik - 2.36 * r) / 2, 0.09 * r, 0.17 * r).noLine();
    kit::ball(art, 0, hrebik, 0.1 * r, palette::brass);
    pridejOtocene(art, drzadlo(r), -90);
    kresliSkloLupy(art, r);
}

void kresliLupu(Drawing& art, double r) {
    Drawing drzena = drzadlo(r), ruka;
    const double s = 0.0085 * r;  // of the hand
    // Its sleeve goes on past the edge of every screen.
    ruka.line(kit::edge, kit::tone(palette::accent).edge).fill(palette::accent);
    ruka.polygon({{80 * s, -23 * s}, {3000, -23 * s}, {3000, 23 * s}, {80 * s, 23 * s}});
    ruka.endFill().noLine();
    kit::hand(ruka, 100 * s);
    drzena.add(ruka, stage::at((1 + obruba + 0.85) * r, 0));
    pridejOtocene(art, drzena, 20);
    kresliSkloLupy(art, r);
}

void kresliLupuZboku(Drawing& art, double r) {
    Drawing ruka;
    kit::kresliPest(ruka);
    art.add(ruka, stage::at(0, r + 26));
    kit::plate(art, {-5, r + 4, 10, 34}, 4, palette::wood);
    kit::kresliCocku(art, 2 * r, true);
    for (const double y : {-r - 5, r - 3}) kit::plate(art, {-7, y, 14, 8}, 3, palette::brass);
}

}  // namespace opt_lupa
