#include "sims/electricity/pol_kremik/unit_cell.h"

#include <algorithm>
#include <cmath>

#include "common/handle.h"
#include "common/run_buttons.h"
#include "sims/electricity/common/diamond_cell.h"
#include "stage/palette.h"

namespace pol_kremik {

using kit::Point3;
using stage::Point;
namespace diamond = kit::diamond;

namespace {

const stage::LineStyle hrana{.width = vlasova, .colour = hranaBunky};
const stage::LineStyle hranaOsminy{.width = 1.3, .colour = 0xFFAEC9};
const stage::LineStyle vazbaAtomu{.width = 4, .colour = vazba};

// Places in quarters of the cell's edge: three corners of the eighth that carry no atom. The fourth
// one is the cell's middle.
constexpr Point3 vrchol18{0, 0, 2}, vrchol19{2, 2, 2}, vrchol20{0, 2, 4}, vrchol21{2, 0, 4};

Point3 model(Point3 ctvrtiny) { return (Point3{2, 2, 2} - ctvrtiny) * mrizkaKonstanta; }

double znamenko(double x) { return x > 0 ? 1 : x < 0 ? -1 : 0; }
Point3 znamenka(Point3 p) { return {znamenko(p.x), znamenko(p.y), znamenko(p.z)}; }

// Once it has been used, the atom behind it is seen.
void kresliUchop(stage::Drawing& art, int snimek) {
    kit::handle(art, kit::Ways::everywhere, {.finger = 34, .alpha = snimek == 1 ? 0.95 : 0.4});
}

double doRozsahu(double uhel) { return uhel > 180 ? uhel - 360 : uhel < -180 ? uhel + 360 : uhel; }

}  // namespace

CpoloKremik1::CpoloKremik1(Pohled& pohled)
    : pohled(pohled),
      MCukazovatko(add<stage::Film>("MCukazovatko", 2, kresliUchop, false)),
      tlacitkoReload(kit::addRunButton(*this, "tlacitkoReload", kit::Run::again, velikosti.gap,
                                       scena.height - velikosti.gap - velikosti.runButton,
                                       velikosti.runButton)) {
    MCatomy.moveTo(stred);
    MCatomy.finger = stage::Finger::through;
    MCukazovatko.moveTo(stred);
    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { mouseDOWNukazovatko(); };
    MCukazovatko.onMove = [this](auto&) { mouseMOVEukazovatko(); };
    MCukazovatko.onRelease = [this](auto&) { mouseUPukazovatko(); };
    tlacitkoReload.visible = false;
    tlacitkoReload.onTap = [this](auto&) { akceKresleni.start(); };

    vytvorAtomy();
    vytvorVazby();
    vytvorValence();
    zmenaPohledu();
}

void CpoloKremik1::vytvorAtomy() {
    for (std::size_t i = 0; i < diamond::atoms.size(); ++i) {
        const bool vOsmine = i == 4 || i == 8 || i == 9 || i == 13 || i == 17;
        atomy.push_back({model(diamond::atoms[i]), vOsmine});
    }
}

// An edge is drawn in pieces, each of which has a depth of its own. It begins at the rim of an
// atom, and ends at one or where no atom is.
void CpoloKremik1::pridejHranu(Point3 od, Point3 po, int kusu, bool atomNaKonci,
                               const stage::LineStyle& styl) {
    const Point3 cesta = po - od, okraj = znamenka(cesta) * polomerAtom;
    for (int s = 0; s < kusu; ++s) {
        Point3 zacatek = od + cesta * (double(s) / kusu);
        Point3 konec = od + cesta * (double(s + 1) / kusu);
        if (s == 0) zacatek = zacatek + okraj;
        if (s == kusu - 1 && atomNaKonci) konec = konec - okraj;
        usecky.push_back({zacatek, konec, styl});
    }
}

void CpoloKremik1::vytvorVazby() {
    const auto atom = [this](int i) { return atomy[i].pozice; };

    // The cell's edges: halves that lead on from the eighth, and whole ones.
    pridejHranu(atom(0), model(vrchol18), 2, false, hrana);
    pridejHranu(atom(5), model(vrchol20), 2, false, hrana);
    pridejHranu(atom(7), model(vrchol21), 2, false, hrana);
    for (const auto [od, po] :
         {diamond::Pair{0, 1}, {1, 2}, {2, 3}, {3, 0}, {5, 6}, {6, 7}, {1, 5}, {2, 6}, {3, 7}})
        pridejHranu(atom(od), atom(po), 4, true, hrana);

    const auto pridejVazbu = [&](diamond::Pair p) {
        const Point3 okraj = znamenka(atom(p.to) - atom(p.from)) * (polomerAtom / 2);
        usecky.push_back({atom(p.from) + okraj, atom(p.to) - okraj, vazbaAtomu});
    };
    for (const auto p : diamond::cornerBonds) pridejVazbu(p);
    for (const auto p : {diamond::Pair{12, 14},
                         {12, 15},
                         {10, 15},
                         {10, 16},
                         {13, 16},
                         {13, 17},
                         {8, 14},
                         {8, 17},
                         {9, 15},
                         {9, 17},
                         {11, 14},
                         {11, 16}})
        pridejVazbu(p);

    const struct {
        int atom;
        Point3 vrcholy[3];
    } osmina[] = {{4, {vrchol18, vrchol20, vrchol21}},
                  {8, {vrchol18, vrchol19, vrchol21}},
                  {9, {vrchol18, vrchol19, vrchol20}},
                  {13, {vrchol19, vrchol20, vrchol21}}};
    for (const auto& roh : osmina)
        for (const Point3 vrchol : roh.vrcholy)
            pridejHranu(atom(roh.atom), model(vrchol), 2, false, hranaOsminy);
}

void CpoloKremik1::vytvorValence() {
    for (const auto& [atom, smery] : diamond::leaving) {
        const Point3 odkud = atomy[atom].pozice;
        for (const int smer : smery) {
            const Point3 ven = diamond::direction(smer) * polomerAtom;
            usecky.push_back({odkud + ven, odkud + ven * 2, vazbaAtomu});
        }
    }
}

// Everything is drawn anew, what lies deepest first.
void CpoloKremik1::zmenaPohledu() {
    const kit::View view{.otoceniX = pohled.otoceniX, .otoceniZ = pohled.otoceniZ};
    struct Kus {
        double viditelnost;  // px: the depth
        Point3 odkud, pokud;
        const Atom* atom;
        const Usecka* usecka;
    };
    std::vector<Kus> kusy;
    for (const Atom& atom : atomy) {
        const Point3 p = view.turned(atom.pozice);
        kusy.push_back({p.z, p, p, &atom, nullptr});
    }
    for (const Usecka& usecka : usecky) {
        const Point3 odkud = view.turned(usecka.zacatek), pokud = view.turned(usecka.konec);
        kusy.push_back({(odkud.z + pokud.z) / 2, odkud, pokud, nullptr, &usecka});
    }
    std::stable_sort(kusy.begin(), kusy.end(),
                     [](const Kus& a, const Kus& b) { return a.viditelnost > b.viditelnost; });

    stage::Drawing& pen = MCatomy.pen;
    pen.clear();
    for (const Kus& kus : kusy) {
        const Point p{kus.odkud.x, kus.odkud.y};
        if (kus.usecka) {
            pen.line(kus.usecka->styl).moveTo(p.x, p.y).lineTo(kus.pokud.x, kus.pokud.y).noLine();
        } else if (kus.atom->cerveny) {
            diamond::ball(pen, p, polomerAtom, 0xFFFFFF, 0xFF0000);
        } else {
            diamond::ball(pen, p, polomerAtom);
        }
    }
}

void CpoloKremik1::mouseDOWNukazovatko() {
    constexpr double dosah = 180;  // px to each side: half a turn
    tahnout = true;
    startToceni = {pohled.otoceniZ, pohled.otoceniX};
    MCukazovatko.startDrag(stage::Rect{stred.x - dosah, stred.y - dosah, 2 * dosah, 2 * dosah});
    MCukazovatko.goTo(2);
}

void CpoloKremik1::mouseMOVEukazovatko() {
    if (!tahnout) return;
    const Point cesta = MCukazovatko.place() - stred;
    pohled.otoceniZ = doRozsahu(startToceni.x - cesta.x);
    pohled.otoceniX = doRozsahu(startToceni.y + cesta.y);
    zmenaPohledu();
}

void CpoloKremik1::mouseUPukazovatko() {
    if (!tahnout) return;
    tahnout = false;
    MCukazovatko.stopDrag();
    MCukazovatko.moveTo(stred);
    tlacitkoReload.visible = true;
}

// The way back to the first view.
void CpoloKremik1::kresleni() {
    if (std::abs(pohled.otoceniX - otoceniX0) > 1) {
        pohled.otoceniX = otoceniX0 + (pohled.otoceniX - otoceniX0) * 0.9;
        pohled.otoceniZ = otoceniZ0 + (pohled.otoceniZ - otoceniZ0) * 0.9;
    } else {
        akceKresleni.stop();
        tlacitkoReload.visible = false;
        pohled = {};
    }
    zmenaPohledu();
}

}  // namespace pol_kremik
