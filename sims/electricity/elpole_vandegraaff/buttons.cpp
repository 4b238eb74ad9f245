#include "sims/electricity/elpole_vandegraaff/buttons.h"

#include <array>

#include "common/art.h"
#include "sims/electricity/elpole_vandegraaff/machine_art.h"

namespace elpole_vandegraaff {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr stage::Colour kov = 0xB7C3CE, seda = 0x6B7885;

void kresliDlazdici(Drawing& art, const stage::Rect& r, bool zvolena) {
    art.line(zvolena ? 5 : 1.5, zvolena ? palette::accent : palette::rule)
        .fill(zvolena ? palette::accentSoft : palette::card)
        .roundRect(0, 0, r.width, r.height, 14)
        .endFill()
        .noLine();
}

void cara(Drawing& art, Point a, Point b) { art.moveTo(a).lineTo(b); }

// Hair on a stand: all around, or leaning to one side (-1, 1).
void chochol(Drawing& art, double x, double delka, int nakloneni, stage::Colour barva) {
    art.line(3, palette::brass);
    cara(art, {x, -6}, {x, 27});
    art.line(2, seda);
    for (int i = 0; i < 14; ++i) {
        const Point p = smer(360.0 * i / 14 + 8) * delka;
        if (nakloneni == 0) {
            cara(art, {x, -6}, Point{x, -6} + p);
        } else {
            const double strana = nakloneni * p.x > 0 ? 1.25 : 0.35;
            art.moveTo(x, -6).curveTo(x + p.x * 0.2, -6 + p.y * 0.7,
                                      x + p.x * strana + nakloneni * 3, -6 + p.y * 0.8);
        }
    }
    art.noLine();
    kit::ball(art, x, -6, 5, barva);
    art.fill(barva).roundRect(x - 9, 24, 18, 8, 2).endFill();
}

void stroj(Drawing& art) {
    art.fill(0xB9743F).roundRect(-26, 24, 52, 8, 2).endFill();
    art.fill(0xE0D3B4).rect(-16, -6, 12, 30).endFill();
    kit::ball(art, -10, -14, 16, kov);
    art.line(2.5, palette::brass);
    cara(art, {20, 24}, {25, 2});
    art.line(3, 0xC728D8).polyline({{5, -8}, {11, -8}, {13, -2}, {20, -2}}).noLine();
    kit::ball(art, 25, 0, 6, palette::brass);
}

void mrizky(Drawing& art) {
    for (const int s : {-1, 1}) {
        const stage::Colour barva = s < 0 ? kladna : zaporna;
        art.line(4, barva);
        cara(art, {32.0 * s, -28}, {32.0 * s, 30});
        art.line(2.5, seda);
        for (int i = 0; i < 4; ++i) {
            art.moveTo(31.0 * s, -24 + 13 * i)
                .curveTo(18.0 * s, -24 + 13 * i, 5.0 * s, -19 + 13 * i);
        }
    }
    art.noLine();
}

void ohrada(Drawing& art) {
    art.line(1.5, kov);
    for (int i = -3; i <= 3; ++i) cara(art, {8.0 * i, -14}, {8.0 * i, 26});
    art.line(3, palette::brass).ellipse(0, -14, 25, 5).ellipse(0, 26, 25, 5);
    art.line(4, seda);
    for (const int s : {-1, 1}) {
        cara(art, {26.0 * s, -14}, {40.0 * s, -17});  // outside they stand out
        cara(art, {9.0 * s, -10}, {9.0 * s, 6});      // inside they hang
    }
    art.noLine();
}

void vetrnik(Drawing& art) {
    art.line(3, seda);
    cara(art, {0, -6}, {0, 28});
    art.line(4, 0xB98522);
    for (int i = 0; i < 4; ++i) {
        const Point a = smer(90 * i + 20) * 27, b = smer(90 * i - 8) * 30;
        art.moveTo(0, -3).lineTo(a.x, a.y - 3).lineTo(b.x, b.y - 3);
    }
    art.noLine();
    kit::ball(art, 0, -3, 5, palette::brass);
}

void koule(Drawing& art) {
    art.line(3, palette::brass);
    cara(art, {-14, 10}, {-14, 30});
    kit::ball(art, -14, -2, 19, kov);
    art.line(2, seda);
    cara(art, {30, -30}, {17, -1});
    art.noLine();
    kit::ball(art, 15, 3, 9, 0xF3EFE4);
}

void zvonek(Drawing& art) {
    art.line(1.5, 0x8A651B).fill(palette::brass);
    art.path("M-24 16 C-16 6 -20 -20 -6 -20 C8 -20 4 6 12 16 Z").endFill();
    art.line(2, seda);
    cara(art, {32, -28}, {20, 12});
    art.noLine();
    kit::ball(art, 19, 15, 7, kov);
}

}  // namespace

stage::Film& pridejVolbu(stage::Item& scena, const std::string& jmeno, const stage::Rect& r,
                         std::function<void(Drawing&)> obrazek) {
    const auto kresli = [r, obrazek](Drawing& art, int vzhled) {
        kresliDlazdici(art, r, vzhled == 2);
        Drawing maly;
        obrazek(maly);
        art.add(maly, stage::at(r.width / 2, r.height / 2));
    };
    auto& film = scena.add<stage::Film>(jmeno, 2, kresli, false);
    film.moveTo(r.x, r.y);
    film.handCursor = true;
    return film;
}

void zvol(stage::Film& volba, bool zvolena) {
    volba.goTo(zvolena ? 2 : 1);
    volba.enabled = volba.handCursor = !zvolena;
}

stage::Film& pridejBarvy(stage::Item& scena, const std::string& jmeno, const stage::Rect& r) {
    const auto kresli = [r](Drawing& art, int vzhled) {
        kresliDlazdici(art, r, vzhled > 1);
        const Point s{r.width / 2, r.height / 2};
        if (vzhled > 1) {
            kresliNaboj(art, s - Point{13, 0}, 24, vzhled == 3);
            kresliNaboj(art, s + Point{24, 10}, 14, vzhled == 2);
            return;
        }
        for (const auto& [x, y, polomer] : {std::array{-13.0, 0.0, 24.0}, {24.0, 10.0, 14.0}}) {
            art.line(2.5, seda).fill(palette::shade).circle(s.x + x, s.y + y, polomer).endFill();
            art.line(4, seda);
            cara(art, s + Point{x - polomer / 2, y}, s + Point{x + polomer / 2, y});
            if (polomer > 20)
                cara(art, s + Point{x, y - polomer / 2}, s + Point{x, y + polomer / 2});
            art.noLine();
        }
    };
    auto& film = scena.add<stage::Film>(jmeno, 3, kresli, false);
    film.moveTo(r.x, r.y);
    film.handCursor = true;
    return film;
}

void obrazekPokusu(Drawing& art, int experiment) {
    switch (experiment) {
        case 1:
            return stroj(art);
        case 2:
            return chochol(art, 0, 26, 0, palette::brass);
        case 3:
            return mrizky(art);
        case 4:
            return ohrada(art);
        case 5:
            return vetrnik(art);
        case 6:
            return koule(art);
        default:
            return zvonek(art);
    }
}

void obrazekChocholu(Drawing& art, int podExperiment) {
    const bool cervenaL = podExperiment == 3 || podExperiment == 5,
               cervenaR = podExperiment == 4 || podExperiment == 5;
    if (podExperiment <= 2) {
        return chochol(art, 0, 28, 0, podExperiment == 2 ? kladna : zaporna);
    }
    const int k = cervenaL == cervenaR ? -1 : 1;  // apart, or towards each other
    chochol(art, -23, 17, k, cervenaL ? kladna : zaporna);
    chochol(art, 23, 17, -k, cervenaR ? kladna : zaporna);
}

void obrazekMicku(Drawing& art, bool pingPong) {
    art.line(2.5, seda);
    cara(art, {0, -40}, {0, -10});
    art.noLine();
    kit::ball(art, 0, 6, 25, pingPong ? 0xF3EFE4 : 0x4B5560);
}

}  // namespace elpole_vandegraaff
