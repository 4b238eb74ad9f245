#include "sims/electricity/elkap_disociace/bath.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/elkap_disociace/crystal.h"
#include "stage/device.h"
#include "stage/palette.h"

namespace elkap_disociace {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr int pocetKrystalu = 64, pocetPlynu = 60, pocetIontuNaCl = 40;
constexpr double tloustka = 6;  // px: of a plate
constexpr double okraj = 118;   // px: the trough's rim
constexpr stage::Colour barvaVody = 0x8CCBEE;

// A place on the trough's floor: in plates' distances along it, in plates' widths across it.
Point dno(double podel, double napric) { return kDruheDesce * podel + sirkaDesky * napric; }

constexpr double zacatek = -0.2, konec = 1.22, blizko = -0.8, daleko = 1.8;
Point vys(Point p, double vyska) { return {p.x, p.y - vyska}; }

// The trough's outline at some height: near left, near right, far right, far left.
std::vector<Point> obrys(double vyska) {
    return {vys(dno(zacatek, blizko), vyska), vys(dno(konec, blizko), vyska),
            vys(dno(konec, daleko), vyska), vys(dno(zacatek, daleko), vyska)};
}

void kresliDesku(Drawing& art, Point p) {
    const Point q = p + sirkaDesky, ven{tloustka, tloustka * kDruheDesce.y / kDruheDesce.x};
    const kit::Tone t = kit::tone(0x75818C);
    art.line(kit::edge, t.edge);
    art.fill(t.lit).polygon({vys(p, vyskaDesky), vys(p + ven, vyskaDesky), vys(q + ven, vyskaDesky),
                             vys(q, vyskaDesky)});
    art.endFill();
    art.fill(stage::Gradient{.stops = {{0, t.lit}, {0.3, t.shine}, {1, t.shaded}},
                             .box = {p.x, p.y - vyskaDesky, 44, vyskaDesky}});
    art.polygon({p + ven, q + ven, vys(q + ven, vyskaDesky), vys(p + ven, vyskaDesky)}).endFill();
    art.fill(t.shaded)
        .polygon({p, p + ven, vys(p + ven, vyskaDesky), vys(p, vyskaDesky)})
        .endFill();
    art.noLine();
}

// The water before a plate, as far as it stands in it.
void kresliPonor(Drawing& art, Point p) {
    const Point q = p + sirkaDesky, ven{tloustka, tloustka * kDruheDesce.y / kDruheDesce.x};
    art.fill(barvaVody, 0.5);
    art.polygon(
        {p, p + ven, q + ven, vys(q + ven, hloubka), vys(p + ven, hloubka), vys(p, hloubka)});
    art.endFill();
    art.line(1, 0xFFFFFF, 0.9)
        .polyline({vys(p, hloubka), vys(p + ven, hloubka), vys(q + ven, hloubka)});
    art.noLine();
}

int los(int od, int pocet) { return od + int(stage::random() * pocet); }

// A bubble that rises along a plate.
struct CplynDisociace : stage::Film {
    CplynDisociace()
        : Film(
              30,
              [](Drawing& art, int stav) {
                  const double r = 1.2 + 0.06 * stav;
                  art.line(0.6, 0x4A86B5).fill(0xFFFFFF, 0.85);
                  art.circle(1.5 * std::sin(stav * 0.7), -hloubka * stav / 30, r)
                      .endFill()
                      .noLine();
              },
              false) {
        rule(30, [this] { goPlay(los(4, 22)); });
    }
};

// An ion on its way from plate to plate: sodium to the first one, chlorine to the second.
struct CNaClDisociace : stage::Film {
    explicit CNaClDisociace(bool sodik)
        : Film(
              60,
              [sodik](Drawing& art, int stav) {
                  const double podil = (stav - 1) / 59.0;
                  const Point p = kDruheDesce * (sodik ? 1 - podil : podil);
                  Drawing iont;
                  kresliIont(iont, sodik, sodik ? 5 : 7);
                  art.add(iont, stage::at(p));
              },
              false) {
        rule(60, [this] { goPlay(los(1, 50)); });
    }
};

void kresliZrno(Drawing& art) {
    art.line(0.5, 0x7D8FA0).fill(0xFFFFFF).rect(-2, -2, 4, 4).endFill().noLine();
}

}  // namespace

Vana::Vana() {
    const std::vector<Point> dole = obrys(0), nahore = obrys(okraj), hladina = obrys(hloubka);
    art.fill(0x1E2B3A, 0.16)
        .polygon({dole[0] + Point{-4, 4}, dole[1] + Point{0, 8}, dole[2] + Point{14, 4}, dole[3]})
        .endFill();
    art.line(1.25, 0x8FB3C7)
        .fill(palette::glass, 0.4)
        .polygon({dole[0], dole[1], dole[2], nahore[2], nahore[3], nahore[0]});
    art.endFill().moveTo(dole[3]).lineTo(nahore[3]);
    art.polyline({dole[0], dole[3], dole[2]}).noLine();

    MCvoda11.art.fill(barvaVody, 0.75)
        .polygon({dole[0], dole[1], dole[2], hladina[2], hladina[3], hladina[0]})
        .endFill();
    const Point stred = vys(dno(0.5, 0.5), hloubka);
    MChladina.moveTo(stred);
    std::vector<Point> kolem;
    for (const Point p : hladina) kolem.push_back(p - stred);
    MChladina.art.line(1, 0xFFFFFF).fill(0xC4E6F8, 0.85).polygon(kolem).endFill().noLine();

    kresliDesku(deska1.art, {});
    kresliDesku(deska2.art, kDruheDesce);
    kresliPonor(MCvoda12.art, {});
    kresliPonor(MCvoda21.art, kDruheDesce);
    MCplyny11.moveTo(sirkaDesky);
    MCvoda22.art.fill(barvaVody, 0.22)
        .polygon({dole[0], dole[1], dole[2], hladina[2], hladina[1], hladina[0]})
        .endFill();

    sklo.art.line(2, 0x7FA6BD).polygon(nahore);
    sklo.art.line(1.5, 0x7FA6BD).polyline({nahore[0], dole[0], dole[1], dole[2], nahore[2]});
    sklo.art.moveTo(dole[1]).lineTo(nahore[1]);
    sklo.art.line(3, 0xFFFFFF, 0.7)
        .moveTo(dole[0].x + 10, dole[0].y - 12)
        .lineTo(nahore[0].x + 10, nahore[0].y + 16)
        .noLine();

    // The poles: sodium comes to the first plate, chlorine to the second.
    for (const bool plus : {false, true}) {
        const Point p =
            vys(plus ? kDruheDesce : Point{}, vyskaDesky - 14) + Point{plus ? 58.0 : -16.0, 0};
        const stage::Colour barva = plus ? palette::halt : palette::ink;
        sklo.art.fill(barva).circle(p, 10).endFill();
        sklo.art.line(2.5, 0xFFFFFF).moveTo(p.x - 5, p.y).lineTo(p.x + 5, p.y);
        if (plus) sklo.art.moveTo(p.x, p.y - 5).lineTo(p.x, p.y + 5);
        sklo.art.noLine();
    }

    for (int i = 0; i < pocetKrystalu; ++i) {
        poleKrystalu.push_back(&MChladina.add("poleKrystalu" + std::to_string(i)));
        kresliZrno(poleKrystalu.back()->art);
    }
    for (int i = 0; i < pocetPlynu; ++i) {
        stage::Item& vrstva = i < 32 ? MCplyny3 : i < 40 || i >= 52 ? MCplyny2 : MCplyny1;
        polePlynu.push_back(&vrstva.add<CplynDisociace>("polePlynu" + std::to_string(i)));
    }
    for (int i = 0; i < pocetIontuNaCl; ++i)
        poleNaCl.push_back(
            &MCionty1.add<CNaClDisociace>("poleNaCl" + std::to_string(i), i % 2 == 0));
    sypatSul(true);
    elektrolyza(false, false);
}

void Vana::ukazVodu(bool ukaz) {
    for (stage::Item* item : {&MChladina, &MCvoda11, &MCvoda12, &MCvoda21, &MCvoda22})
        item->visible = ukaz;
}

void Vana::sypatSul(bool skryt) {
    for (stage::Item* zrno : poleKrystalu) {
        zrno->visible = !skryt;
        if (skryt) continue;
        const double uhel = stage::random() * 2 * stage::pi;
        zrno->x = 40 * stage::random() * std::cos(uhel);
        zrno->y = 20 * stage::random() * std::sin(uhel);
    }
}

// Gas rises along the faces and the edges of both plates, and ions drift between them. Without a
// current those of the salt are there all the same, but stand still.
void Vana::elektrolyza(bool on, bool ionty) {
    const Point sklon = MCplyny11.place() - MCplyny1.place();
    for (int i = 0; i < pocetPlynu; ++i) {
        stage::Film& plyn = *polePlynu[i];
        plyn.visible = on;
        const bool naHrane = (i >= 32 && i < 40) || i >= 52;
        const double x = stage::random() * (naHrane ? tloustka : sirkaDesky.x);
        plyn.moveTo(x, x * sklon.y / sklon.x);
        if (i >= 40) plyn.moveTo(plyn.place() + kDruheDesce + Point{naHrane ? tloustka : 0, 0});
        on ? plyn.goPlay(los(4, 22)) : plyn.goTo(1);
    }
    for (int i = 0; i < pocetIontuNaCl; ++i) {
        stage::Film& iont = *poleNaCl[i];
        if (!iont.visible) {
            iont.moveTo(polePlynu[i]->place() - Point{0, stage::random() * 90});
            iont.goTo(los(1, 50));
        }
        on ? iont.play() : iont.stop();
        iont.visible = ionty;
    }
}

}  // namespace elkap_disociace
