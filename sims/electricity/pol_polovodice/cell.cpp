#include "sims/electricity/pol_polovodice/cell.h"

#include <algorithm>
#include <cmath>

#include "sims/electricity/common/diamond_cell.h"

namespace pol_polovodice {

using kit::Point3;
using stage::Point;
namespace diamond = kit::diamond;

namespace {

constexpr double polomerAtom = 6;       // px
constexpr double mrizkaKonstanta = 30;  // px: a quarter of the cell's edge
constexpr double hranaBunky = 4 * mrizkaKonstanta;
constexpr stage::Colour barvaVazby = 0xFF9900, modra = 0x0000FF, fialova = 0xFF00FF;

// Where foreign atoms are. The fifth electron stands opposite one of the atom's four bonds, half a
// bond away.
constexpr struct {
    int bunka, atom;
    Point3 elektron;  // in quarters of the cell's edge
} dopanty[] = {{1, 14, {2.5, 1.5, 1.5}},
               {2, 16, {2.5, 3.5, 3.5}},
               {4, 15, {1.5, 2.5, 1.5}},
               {7, 17, {1.5, 0.5, 3.5}}};

// From the atoms inside the cell to those on its faces. The first bond of each is the one that
// lacks an electron if the atom does.
constexpr diamond::Pair vazbyStredu[] = {{14, 12}, {15, 12}, {16, 10}, {17, 13}, {14, 8},  {15, 10},
                                         {16, 13}, {17, 8},  {14, 11}, {15, 9},  {16, 11}, {17, 9}};
constexpr int pocetVnitrnich = 4;

constexpr diamond::Pair hrany[] = {{4, 0}, {4, 5}, {4, 7}, {0, 1}, {1, 2}, {2, 3},
                                   {3, 0}, {5, 6}, {6, 7}, {1, 5}, {2, 6}, {3, 7}};

Point3 posunBunky(int poradi) {
    return Point3{poradi >= 4 ? 1.0 : 0.0, poradi % 2 ? 1.0 : 0.0, poradi % 4 < 2 ? 1.0 : 0.0} *
           hranaBunky;
}

double znamenko(double x) { return x > 0 ? 1 : x < 0 ? -1 : 0; }
Point3 znamenka(Point3 p) { return {znamenko(p.x), znamenko(p.y), znamenko(p.z)}; }

// Dark blue on the dark ground would look like a gap in the bond: it has a bright rim.
void elektron(stage::Drawing& pen, Point p) {
    pen.fill(0x9CC8FF).circle(p, 2.5).endFill();
    pen.line(1, modra).fill(modra).circle(p, 1).endFill().noLine();
}

}  // namespace

CnevlastniBunka::CnevlastniBunka(int poradi, const Nastaveni& nastaveni)
    : poradi(poradi),
      stred(posunBunky(poradi) - Point3{1, 1, 1} * (hranaBunky / 2)),
      nastaveni(nastaveni) {
    vytvorAtomy();
    vytvorVazby();
    vytvorValence();
    obarvi();
    zmenaPohledu();
}

void CnevlastniBunka::vytvorAtomy() {
    const auto dopant = std::find_if(std::begin(dopanty), std::end(dopanty),
                                     [this](const auto& d) { return d.bunka == poradi; });
    const auto misto = [this](Point3 ctvrtiny) {
        return posunBunky(poradi) - ctvrtiny * mrizkaKonstanta;
    };
    for (std::size_t i = 0; i < diamond::atoms.size(); ++i) {
        atomy.push_back(misto(diamond::atoms[i]));
        const bool cizi = dopant != std::end(dopanty) && dopant->atom == int(i);
        poleAtomu.push_back({.tvar = atom, .zacatek = atomy[i], .konec = atomy[i], .dopant = cizi});
    }
    if (dopant == std::end(dopanty)) return;
    const Point3 od = atomy[dopant->atom], po = misto(dopant->elektron);
    poleAtomu.push_back(
        {.tvar = patyElektron, .zacatek = od + znamenka(po - od) * (polomerAtom / 2), .konec = po});
}

// The cell's edges are drawn in pieces, each of which has a depth of its own.
void CnevlastniBunka::vytvorVazby() {
    constexpr int kusu = 4;
    for (const auto [od, po] : hrany) {
        const Point3 a = atomy[od], cesta = atomy[po] - a;
        const Point3 okraj = znamenka(cesta) * polomerAtom;
        for (int s = 0; s < kusu; ++s) {
            const Point3 zacatek = a + cesta * (double(s) / kusu);
            const Point3 konec = a + cesta * (double(s + 1) / kusu);
            poleAtomu.push_back({.tvar = hrana,
                                 .zacatek = s == 0 ? zacatek + okraj : zacatek,
                                 .konec = s == kusu - 1 ? konec - okraj : konec});
        }
    }
    const auto pridejVazbu = [this](diamond::Pair p, Tvar tvar) {
        const Point3 od = atomy[p.from], po = atomy[p.to];
        const Point3 okraj = znamenka(po - od) * (polomerAtom / 2);
        const bool uDopantu = poleAtomu[p.from].dopant || poleAtomu[p.to].dopant;
        poleAtomu.push_back(
            {.tvar = tvar, .zacatek = od + okraj, .konec = po - okraj, .dopant = uDopantu});
    };
    for (const auto p : diamond::cornerBonds) pridejVazbu(p, vazba);
    for (int i = 0; i < int(std::size(vazbyStredu)); ++i) {
        const auto p = vazbyStredu[i];
        const bool uDopantu = i < pocetVnitrnich && poleAtomu[p.from].dopant;
        pridejVazbu(p, uDopantu ? vazbaDopantu : vazba);
    }
}

// The beginnings of bonds to atoms of other cells.
void CnevlastniBunka::vytvorValence() {
    for (const auto& [atom, smery] : diamond::leaving)
        for (const int smer : smery) {
            const Point3 ven = diamond::direction(smer) * polomerAtom;
            const Point3 odkud = atomy[atom];
            poleAtomu.push_back(
                {.tvar = valence, .zacatek = odkud + ven, .konec = odkud + ven * 2});
        }
}

void CnevlastniBunka::obarvi() {
    for (Prvek& prvek : poleAtomu) {
        prvek.svetlo = 0xBBE3FF;
        prvek.barva = 0x0066FF;
        if (!prvek.dopant || nastaveni.POLOVODIC == kremik) continue;
        prvek.svetlo = nastaveni.POLOVODIC == typN ? 0xFFC6FF : 0xFFB6B6;
        prvek.barva = nastaveni.POLOVODIC == typN ? fialova : 0xFF0000;
    }
}

// Everything is drawn anew, what lies deepest first.
void CnevlastniBunka::zmenaPohledu() {
    const kit::View pohled{.otoceniX = nastaveni.otoceniX, .otoceniZ = nastaveni.otoceniZ};
    struct Kus {
        double viditelnost;  // px: the depth
        Point odkud, pokud;
        const Prvek* prvek;
    };
    std::vector<Kus> kusy;
    for (const Prvek& prvek : poleAtomu) {
        const Point3 od = pohled.turned(prvek.zacatek), po = pohled.turned(prvek.konec);
        kusy.push_back({(od.z + po.z) / 2, {od.x, od.y}, {po.x, po.y}, &prvek});
    }
    std::stable_sort(kusy.begin(), kusy.end(),
                     [](const Kus& a, const Kus& b) { return a.viditelnost > b.viditelnost; });
    pen.clear();
    for (const Kus& kus : kusy) nakresli(pen, *kus.prvek, kus.odkud, kus.pokud);
}

void CnevlastniBunka::zvyrazniDopant(stage::Drawing& art) const {
    constexpr double zar = 26, polomer = 10;  // px
    const kit::View pohled{.otoceniX = nastaveni.otoceniX, .otoceniZ = nastaveni.otoceniZ};
    const auto naScene = [&pohled](Point3 p) {
        const Point3 q = pohled.turned(p);
        return Point{q.x, q.y};
    };
    const auto sviti = [&art](Point p, double r, stage::Colour barva) {
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, barva, 0.75}, {0.4, barva, 0.35}, {1, barva, 0}},
                                 .box = {p.x - r, p.y - r, 2 * r, 2 * r}});
        art.circle(p, r).endFill();
    };
    for (const Prvek& p : poleAtomu) {
        if (p.dopant && p.tvar == atom) sviti(naScene(p.zacatek), zar, p.barva);
        if (p.tvar == patyElektron && nastaveni.POLOVODIC == typN)
            sviti(naScene(p.konec), 0.8 * zar, 0xFF8CFF);
        if (p.tvar == vazbaDopantu && nastaveni.POLOVODIC == typP)  // its hole
            sviti(naScene(p.zacatek + (p.konec - p.zacatek) * (1.0 / 3)), 0.8 * zar, 0xFFB0A0);
    }
    for (const Prvek& p : poleAtomu) {
        if (p.tvar == patyElektron || (p.dopant && p.tvar != atom))
            nakresli(art, p, naScene(p.zacatek), naScene(p.konec));
    }
    for (const Prvek& p : poleAtomu) {
        if (p.dopant && p.tvar == atom)
            diamond::ball(art, naScene(p.zacatek), polomer, p.svetlo, p.barva);
    }
}

void CnevlastniBunka::nakresli(stage::Drawing& pen, const Prvek& prvek, Point odkud,
                               Point pokud) const {
    const auto cara = [&pen](Point a, Point b, double sirka, stage::Colour barva) {
        pen.line(sirka, barva).moveTo(a).lineTo(b).noLine();
    };
    const Point tretina = (pokud - odkud) * (1.0 / 3);
    const Point prvni = odkud + tretina, druhy = pokud - tretina;  // where a bond's electrons are
    switch (prvek.tvar) {
        case atom:
            diamond::ball(pen, odkud, polomerAtom, prvek.svetlo, prvek.barva);
            return;
        case hrana:
            cara(odkud, pokud, 0.1, 0x99D9EA);
            return;
        case valence:
            cara(odkud, pokud, 2, barvaVazby);
            return;
        case patyElektron:
            if (nastaveni.POLOVODIC != typN) return;
            cara(odkud, pokud, 1.5, fialova);
            pen.line(2, fialova).fill(0xFFE3FF).circle(pokud, 8).endFill().noLine();
            pen.fill(modra).rect(pokud.x - 4.5, pokud.y - 1, 9, 2).endFill();
            return;
        case vazbaDopantu:
            if (nastaveni.POLOVODIC == typP) {
                constexpr double dira = 3;  // px: the hole's radius
                const double delka = std::hypot(tretina.x, tretina.y);
                const Point okraj = delka > 0 ? tretina * (dira / delka) : Point{dira, 0};
                cara(odkud, prvni - okraj, 2, barvaVazby);
                cara(prvni + okraj, pokud, 2, barvaVazby);
                pen.fill(0xFFC2B8).circle(prvni, 5.5).endFill();  // it is seen beside red
                pen.line(2, 0xFF0000).circle(prvni, dira).noLine();
                elektron(pen, druhy);
                return;
            }
            [[fallthrough]];
        case vazba:
            cara(odkud, pokud, 2, barvaVazby);
            elektron(pen, prvni);
            elektron(pen, druhy);
    }
}

}  // namespace pol_polovodice
