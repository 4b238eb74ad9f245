#include "sims/mechanics/mech_stabilita/prism.h"

#include <algorithm>
#include <cmath>

#include "common/dashes.h"
#include "stage/palette.h"

namespace mech_stabilita {

using stage::pi;
using stage::Point;

namespace {

constexpr double T = globalniStabilita::tloustkaDeska;
constexpr double zmizi = 1000;  // px: so far past the board's end it is out of sight

Point naPlose(Point3 p) { return {p.x, p.y}; }

}  // namespace

ChranolStabilita::ChranolStabilita(const globalniStabilita& svet, int poradi, const Druh& druh)
    : svet(svet),
      poradi(poradi),
      druh(druh),
      chtenaSirka(druh.sirkaHran),
      chtenaVyska(druh.vyskaHran) {
    odZacatku();
}

void ChranolStabilita::odZacatku() {
    sirkaHranolu = chtenaSirka;
    vyskaHranolu = chtenaVyska;
    posun = druh.posunyHranolu - sirkaHranolu;
    uhelPadu = 0;
    zmena = false;
}

void ChranolStabilita::zmenVelikost(int sirka, int vyska) {
    chtenaSirka = sirkaHranolu = sirka;
    chtenaVyska = vyskaHranolu = vyska;
    posun = druh.posunyHranolu - sirka;
    padani();
}

void ChranolStabilita::prepniPruhlednost() {
    pruhledost = 1 - pruhledost;
    padani();
}

std::array<Point3, 2> ChranolStabilita::nejvys() const {
    const double y = -druh.posunyHranolu, z = -T - chtenaVyska;
    return {{{vnejsi(), y, z}, {vnitrni(), y, z}}};
}

// --- Tipping

// Its downhill face becomes its base.
void ChranolStabilita::poloz() {
    zmena = false;
    uhelPadu = 0;
    posun -= vyskaHranolu;
    std::swap(vyskaHranolu, sirkaHranolu);
}

void ChranolStabilita::padani() {
    if (zmena) {
        poloz();
    } else if (uhelPadu == 0) {
        startPadani = svet.cas;
        smer = stoji;
    }

    // It leans to where its lower edge is the lowest point: the plumb line through that edge parts
    // its side in two. The larger part pulls it over, and the faster the longer it falls.
    const double w = sirkaHranolu, h = vyskaHranolu;
    const double naklon = -uhelPadu - svet.uhelVyska, mez = std::atan(w / h);
    const auto zacni = [&](auto kam) {
        if (smer != kam) startPadani = svet.cas;
        smer = kam;
    };
    double prevaha = 0;  // that part, of the whole
    if (naklon < mez) {
        zacni(vraciSe);
        prevaha = 1 - h * std::tan(naklon) / w / 2;
    } else if (naklon > mez) {
        zacni(pada);
        prevaha = 1 - w / std::tan(naklon) / h / 2;
    } else {
        startPadani = svet.cas;
        smer = stoji;
    }
    const double t = svet.cas - startPadani + svet.prirustek;
    uhelPadu -= smer * std::min(prevaha, 1.0) * t * t;
    if (smer == pada && uhelPadu < -pi / 2) {
        uhelPadu = -pi / 2;
        zmena = true;
    }
    if (smer == vraciSe) uhelPadu = std::min(uhelPadu, 0.0);

    teziste = kit::dejOtoceni(svet.uhelVyska, otoceny({vnejsi(), -w / 2 - posun, -T - h / 2}), {});
    const double nadDeskou = std::hypot(w, h) / 2 * std::cos(uhelPadu + mez);
    konecKoty = teziste + Point3{0, 0, nadDeskou / std::cos(svet.uhelVyska)};
    nakresliHranol();
}

// --- The picture

Point3 ChranolStabilita::otoceny(Point3 p) const {
    return kit::dejOtoceni(uhelPadu, p, {vnitrni(), -double(posun), -T});
}

void ChranolStabilita::kresliStin(stage::Drawing& art) const {
    if (uhelPadu != 0) return;
    const double dole = -posun, vzhuru = dole - sirkaHranolu;
    for (double d = 16; d > 0; d -= 2) {  // px: most below and beside it
        const double x1 = vnitrni() + d / 2, x2 = vnejsi() - d / 2;
        std::vector<stage::Point> okraj;
        for (const Point q :
             {Point{x1, dole + d}, {x1, vzhuru - d / 3}, {x2, vzhuru - d / 3}, {x2, dole + d}})
            okraj.push_back(naPlose(svet.naDesce({q.x, q.y, -T})));
        art.fill(stage::palette::ink, 0.035).polygon(okraj).endFill();
    }
}

void ChranolStabilita::nakresliHranol() {
    const auto misto = [this](Point3 p) { return svet.naDesce(otoceny(p)); };
    const double nahore = -T - vyskaHranolu, dole = -posun, vzhuru = dole - sirkaHranolu;
    Point3 B[4], T4[4];  // from the far downhill corner round to the near one
    const Point pudorys[] = {
        {vnitrni(), dole}, {vnitrni(), vzhuru}, {vnejsi(), vzhuru}, {vnejsi(), dole}};
    for (int i = 0; i < 4; ++i) {
        B[i] = misto({pudorys[i].x, pudorys[i].y, -T});
        T4[i] = misto({pudorys[i].x, pudorys[i].y, nahore});
    }
    rozek = naPlose(T4[3]);

    pen.clear();
    svetlo.pen.clear();
    if (teziste.y >= zmizi) return;
    struct Svetlo {
        stage::Colour barva;
        double sila;
    };
    constexpr Svetlo shora{0xFFFFFF, 0.25}, zepredu{0xFFFFFF, 0}, stin{stage::palette::ink, 0.2};
    const auto stena = [&](Point3 a, Point3 b, Point3 c, Point3 d, Svetlo s) {
        const std::vector<Point> rohy{naPlose(a), naPlose(b), naPlose(c), naPlose(d)};
        pen.fill(druh.barvaSten, pruhledost).polygon(rohy).endFill();
        if (pruhledost) svetlo.pen.fill(s.barva, s.sila).polygon(rohy).endFill();
    };
    pen.line(1, stage::mix(druh.barvaSten, stage::palette::ink, 0.55));
    const bool dolniKonec = B[3].z <= B[2].z;  // the downhill end is seen
    stena(B[0], B[1], B[2], B[3], zepredu);
    stena(T4[0], T4[1], T4[2], T4[3], shora);
    stena(B[2], B[3], T4[3], T4[2], zepredu);
    if (!pruhledost) {  // the edge that no face has drawn
        const int i = dolniKonec ? 1 : 0;
        pen.polyline({naPlose(B[i]), naPlose(T4[i])});
    }
    if (dolniKonec) {
        stena(B[0], B[3], T4[3], T4[0], stin);
    } else {
        stena(B[2], B[1], T4[1], T4[2], stin);
    }

    // The diagonals cross in its middle; from there the plumb line hangs down to the board.
    const stage::LineStyle hrana{.width = 1, .colour = druh.barvaHran}, olovnice{.width = 1};
    const kit::Dashes uhlopricka{.dash = 4, .gap = 4, .gapFirst = true, .fits = true};
    kit::dashed(pen, naPlose(T4[2]), naPlose(B[3]), hrana, uhlopricka);
    kit::dashed(pen, naPlose(T4[3]), naPlose(B[2]), hrana, uhlopricka);
    const Point stred = naPlose(svet.vMistnosti(teziste)),
                pata = naPlose(svet.vMistnosti(konecKoty));
    kit::dashed(pen, stred, pata, olovnice, {.dash = 4, .gap = 2, .fits = true});
    svetlo.pen.fill(0).circle(stred, 2.2).ellipse(pata.x, pata.y, 3.2, 1.8).endFill();
}

}  // namespace mech_stabilita
