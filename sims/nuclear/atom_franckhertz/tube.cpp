#include "sims/nuclear/atom_franckhertz/tube.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "common/art.h"
#include "common/circuit.h"
#include "sims/nuclear/atom_franckhertz/curve.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace atom_franckhertz {

using stage::Film;
using stage::Item;
using stage::onLine;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr std::array<int, 12> radky{4, 8, 10, 10, 12, 12, 12, 12, 10, 10, 8, 4};
constexpr int pocetElektronu = 112;
constexpr double naklonKatody = 85, naklonMrizky = 65, otoceni = 105;  // degrees
constexpr int vzhledu = 5, s0 = 6, konecSrazky = 30;                   // states of an electron

int nahodnyVzhled() { return int(std::floor(vzhledu * stage::random() + 1)); }

// The share of the electrons behind the grid that reach the anode: all at the peaks of the current,
// which rise with the voltage, fewest at its lows.
double podilDopadlych(double U) {
    constexpr double vrcholy = nejvyssiVrchol / 14.6;  // px a volt
    return proud(U) / (vrcholy * U);
}

constexpr double rtut = 4.9;  // eV: what an atom of mercury takes

// The chance of a collision in a frame is 1 less this: 0.1 where a zone opens, 0.9 at the current's
// next low.
double prah(std::size_t zona, double U) {
    constexpr std::array<double, 3> minima{6, 11.2, 15.8};  // V
    return stage::onLine(U, {rtut * double(zona + 1), 0.9}, {minima[zona], 0.1});
}

std::vector<Point> obvod(double naklon) {
    std::vector<Point> body;
    for (int i = 0; i < 48; ++i) {
        const double a = 2 * stage::pi * i / 48, r = polomer + 3;
        body.push_back(dejTransformace(r * std::cos(a), r * std::sin(a), 0, naklon, otoceni));
    }
    return body;
}

void kresliElektron(Film& film, stage::Colour barva) {
    Item& zablesk = film.add("zablesk");
    zablesk.art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFFFFF, 0.95}, {0.3, 0xB07CFF, 0.85}, {1, 0x7A3CFF, 0}},
                        .box = {-13, -13, 26, 26}});
    zablesk.art.circle(0, 0, 13).endFill();
    Item& tecka = film.add("tecka");
    kit::ball(tecka.art, 0, 0, 2.8, barva);
    film.pose([&zablesk, &tecka](int stav) {
        const bool srazka = stav >= s0;
        zablesk.visible = srazka;
        zablesk.alpha = srazka ? 1 - double(stav - s0) / (konecSrazky - s0) : 0;
        const double a = stav * 2 * stage::pi / vzhledu;  // it trembles
        tecka.moveTo(srazka ? 0 : 0.8 * std::cos(a), srazka ? 0 : 0.8 * std::sin(a));
    });
}

}  // namespace

Point dejTransformace(double x, double y, double z, double naklon, double otoceni) {
    const double alfa = stage::radians(-naklon), gama = stage::radians(-otoceni);
    const double y1 = y * std::cos(alfa) - z * std::sin(alfa);
    return {x * std::cos(gama) - y1 * std::sin(gama), x * std::sin(gama) + y1 * std::cos(gama)};
}

Trubice::Trubice(Item& scena) {
    postavDisky(scena);
    std::vector<double> odStredu;  // squared
    const double rozestup = 2 * polomer / double(radky.size());
    for (std::size_t r = 0; r < radky.size(); ++r) {
        for (int k = 0; k < radky[r]; ++k) {
            const double a = rozestup * (double(r) - 5.5);
            const double b = 4 + rozestup * (k - radky[r] / 2);
            odStredu.push_back(a * a + b * b);
            postavElektron(int(elektrony.size()), a, b);
        }
    }
    zamichane.resize(elektrony.size());
    std::iota(zamichane.begin(), zamichane.end(), 0);
    std::stable_sort(zamichane.begin(), zamichane.end(),
                     [&](std::size_t i, std::size_t j) { return odStredu[i] < odStredu[j]; });
    constexpr std::size_t prvni = 48;
    for (std::size_t i = 0; i < elektrony.size(); ++i) {
        Elektron& e = elektrony[i];
        naStart(e, i == prvni ? 0 : 2 * int(stage::rounded(pocetElektronu * stage::random())));
    }
}

void Trubice::postavDisky(Item& scena) {
    // The glass with its vapour lies along the axis.
    constexpr double uhel = -15, delka = 322, vpred = 36, vzad = 42, r = 62;
    Item& sklo = scena.add("sklo");
    sklo.moveTo(bod1);
    sklo.rotation = uhel;
    const stage::Rect telo{-vzad, -r, vzad + delka + vpred, 2 * r};
    sklo.art.line(2, 0xB9D3E2);
    sklo.art.fill(stage::Gradient{
        .stops = {{0, 0x4B5F86}, {0.3, 0x27354F}, {1, 0x18222F}}, .box = telo, .turn = 90});
    sklo.art.roundRect(telo.x, telo.y, telo.width, telo.height, 40).endFill().noLine();
    sklo.art.fill(0xFFFFFF, 0.28).roundRect(-10, -r + 7, delka - 10, 5, 2.5).endFill();

    Item& vyvody = scena.add("vyvody");
    for (const auto& [kde, barva] : {std::pair{bod1, barvaVodice}, std::pair{bodM, kit::toPlus},
                                     std::pair{bod2, barvaVodice}}) {
        const kit::Terminal naDisku{kde + spodek, {0, 1}}, veSkle{kde + podSklem, {0, -1}};
        kit::Lead(naDisku, veSkle).draw(vyvody.art, barva);
    }

    const auto disk = [&](const char* jmeno, Point kde) -> Item& {
        Item& item = scena.add(jmeno);
        item.moveTo(kde);
        return item;
    };
    Item& MCbod1 = disk("MCbod1", bod1);
    MCbod1.art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                    .stops = {{0, 0xFF8A3A, 0.6}, {1, 0xFF8A3A, 0}},
                                    .box = {-40, -62, 80, 124}});
    MCbod1.art.ellipse(0, 0, 40, 62).endFill();
    MCbod1.art.line(2.5, 0xFFB05A);  // the heater behind it
    for (int i = 0; i <= 8; ++i) {
        const Point p = dejTransformace(40 - 10 * i, 0, i % 2 ? -15 : -8, naklonKatody, otoceni);
        i == 0 ? MCbod1.art.moveTo(p) : MCbod1.art.lineTo(p);
    }
    MCbod1.art.line(1.25, 0x7A3B14).fill(0xF2A15E).polygon(obvod(naklonKatody)).endFill().noLine();

    Item& MCbod2 = disk("MCbod2", bod2);
    MCbod2.art.line(1.5, 0x33414F).fill(palette::steel).polygon(obvod(naklonMrizky)).endFill();
    MCbod2.art.noLine();
    MCelektrony2 = &scena.add("MCelektrony2");

    Item& MCbodM = disk("MCbodM", bodM);
    MCbodM.art.line(1, 0xE8C46A, 0.75);
    for (int i = -5; i <= 5; ++i) {  // a net
        const double x = 9 * i, y = std::sqrt((polomer + 3) * (polomer + 3) - x * x);
        for (const bool napric : {false, true}) {
            const auto bod = [&](double kraj) {
                return dejTransformace(napric ? kraj : x, napric ? x : kraj, 0, naklonMrizky,
                                       otoceni);
            };
            const Point p = bod(-y), q = bod(y);
            MCbodM.art.moveTo(p).lineTo(q);
        }
    }
    MCbodM.art.line(2, 0xE8C46A).polygon(obvod(naklonMrizky)).noLine();
    MCelektrony1 = &scena.add("MCelektrony1");
    for (Item* item : {MCelektrony1, MCelektrony2}) item->finger = stage::Finger::through;
}

void Trubice::postavElektron(int poradi, double a, double b) {
    const std::string cislo = "_" + std::to_string(poradi);
    Elektron e;
    e.pred =
        &MCelektrony1->add<Film>("CelektronFranckHertz1" + cislo, konecSrazky, Film::Draw{}, false);
    e.za = &MCelektrony2->add<Film>("CelektronFranckHertz2" + cislo, vzhledu, Film::Draw{}, false);
    kresliElektron(*e.pred, 0x7DBBFF);
    kresliElektron(*e.za, 0x9CFFD0);

    const Point T1 = dejTransformace(a, b, 5, naklonKatody, otoceni);
    const Point T2 = dejTransformace(a, b, 0, naklonMrizky, otoceni);
    const Point start = bod1 + T1, anoda = bod2 + T2;
    e.xx = start.x, e.yy = start.y;
    e.uhel = std::atan2(anoda.y - start.y, anoda.x - start.x);
    e.vzdalenost = distance(start, anoda);
    e.mrizka = distance(start, bodM + T2);
    elektrony.push_back(e);

    const auto i = std::size_t(poradi);
    e.pred->label(s0, "s0");
    e.pred->rule(konecSrazky, [this, i] {
        elektrony[i].naraz = false;
        elektrony[i].pred->stop();
    });
}

void Trubice::naStart(Elektron& e, int zpozdeni) {
    e.zpozdeni = zpozdeni;
    e.cas = 0;
    e.draha = e.urazeno = e.rychlost = 0;
    e.zaMrizkou = e.naraz = false;
    e.delatNaraz.fill(true);
    e.pred->moveTo(e.xx, e.yy);
    e.pred->goTo(nahodnyVzhled());
    e.pred->visible = true;
    e.za->visible = false;
}

void Trubice::umisti(Elektron& e) {
    const double s = e.zaMrizkou ? std::clamp(e.s(), e.mrizka, e.vzdalenost) : e.s();
    const Point kde = Point{e.xx, e.yy} + stage::polar(s, e.uhel);
    Film& vzhled = e.zaMrizkou ? *e.za : *e.pred;
    vzhled.moveTo(kde);
    vzhled.goTo(nahodnyVzhled());
    e.pred->visible = !e.zaMrizkou;
    e.za->visible = e.zaMrizkou;
}

void Trubice::zmena(double napeti) {
    U = napeti;
    pocetPovolenych = int(std::floor(pocetElektronu * U / 15));
    if (U == 0) {
        for (Elektron& e : elektrony)
            naStart(e, int(stage::rounded(pocetElektronu * stage::random())));
    }
    // A zone lies where an electron has gained 4.9 eV once more. Of n zones the kth one lies at k /
    // n when the nth opens, at k / (n + 1) when the next one does.
    pocetPozic = std::min(int(U / rtut + 1e-9), 3);
    const double n = pocetPozic;
    for (int k = 1; k <= pocetPozic; ++k)
        poziceNarazu[k - 1] = stage::onLine(U, {n * rtut, k / n}, {(n + 1) * rtut, k / (n + 1)});
    constexpr double pomerA = 10;
    zrychleni = U / pomerA;
}

void Trubice::nakresli() {
    for (std::size_t i = 0; i < zamichane.size(); ++i) {
        Elektron& e = elektrony[zamichane[i]];
        if (int(i) < pocetPovolenych) --e.zpozdeni;
        if (e.zpozdeni > 0 || e.naraz) continue;
        ++e.cas;
        e.zaMrizkou ? zaMrizkou(e) : predMrizkou(e);
    }
}

void Trubice::predMrizkou(Elektron& e) {
    e.draha = e.urazeno + 0.5 * zrychleni * e.cas * e.cas;
    if (e.s() > e.mrizka) {
        e.rychlost = zrychleni * e.cas;
        // Those that don't reach the anode turn back half-way to it.
        const double dolet = (stage::random() < podilDopadlych(U) ? 2.5 : 0.5) * (100 - e.draha);
        e.zpomaleni = e.rychlost * e.rychlost / (2 * dolet);
        e.urazeno = e.draha;
        e.cas = 0;
        e.zaMrizkou = true;
        return;
    }
    umisti(e);
    srazky(e);
}

void Trubice::srazky(Elektron& e) {
    for (std::size_t zona = 0; zona < e.delatNaraz.size(); ++zona) {
        const double r = stage::random();
        if (r <= prah(zona, U) || int(zona) >= pocetPozic || !e.delatNaraz[zona]) continue;
        if (e.s() <= 0.8 * poziceNarazu[zona] * e.mrizka) continue;
        e.delatNaraz[zona] = false;
        e.urazeno = e.draha;
        e.cas = 0;
        e.naraz = true;
        e.pred->goPlay("s0");
    }
}

// A fast one is at the anode after a single frame: each is seen there before it starts anew.
void Trubice::zaMrizkou(Elektron& e) {
    if (e.s() >= e.vzdalenost || e.s() < e.mrizka)
        return naStart(e, int(stage::rounded(stage::random() * pocetPovolenych)));
    e.draha = e.urazeno + e.rychlost * e.cas - 0.5 * e.zpomaleni * e.cas * e.cas;
    umisti(e);
}

}  // namespace atom_franckhertz
