#include "sims/electricity/pol_kremik/planar.h"

#include <cmath>

#include "common/art.h"
#include "sims/electricity/common/diamond_cell.h"
#include "stage/palette.h"

namespace pol_kremik {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double delka = 2 * mrizkaKonstanta;  // px from atom to atom
constexpr double amplituda = 2;                // px along each axis
constexpr double krokCasu = 1.0 / 240;         // rad: what the clock gains with every atom
constexpr int stredni = 17;                    // the atom in the middle
constexpr double posunVazby = 4;               // px from a bond's middle line to each of its two
constexpr stage::Colour zvyraznena = 0xFF00FF;

void cara(Drawing& pen, Point od, Point po) { pen.moveTo(od).lineTo(po); }

void kresliElektron(Drawing& art, Point p, bool zvyrazneny) {
    kit::ball(art, p.x, p.y, 5.5, zvyrazneny ? zvyraznena : stage::palette::accent);
    art.line(1.2, 0xFFFFFF).moveTo(p.x - 2.7, p.y).lineTo(p.x + 2.7, p.y).noLine();
}

}  // namespace

CpoloKremik3::CpoloKremik3() {
    finger = stage::Finger::through;
    MCatomy.moveTo(stred);
    elektrony.visible = false;
    vypocitejodstupy();
    akceKresleni.start();
}

void CpoloKremik3::vypocitejodstupy() {
    const kit::View pohled{.otoceniX = otoceniX, .otoceniZ = otoceniZ};
    osy = {pohled.image({1, 0, 0}), pohled.image({0, 1, 0}),
           HOTOVO ? Point{} : pohled.image({0, 0, 1})};
}

void CpoloKremik3::kresleni() {
    if (!HOTOVO) {
        if (otoceniX >= -4) {
            otoceniX = otoceniZ = 0;
            HOTOVO = true;
            elektrony.visible = true;
            nakresliOkoli();
        } else {
            otoceniX *= 0.96;
            otoceniZ *= 0.96;
        }
        vypocitejodstupy();
    }
    otoc();
}

// Neighbours swing against each other.
void CpoloKremik3::otoc() {
    for (int k = 0; k < radky * sloupce; ++k) {
        cas += krokCasu;
        const double smer = k % 2 ? amplituda : -amplituda;
        const double x = smer * std::sin(3 * cas / 4), y = smer * std::sin(cas);
        atomy[k] = osy.x * (delka * (k / radky - 3) + x) + osy.y * (delka * (k % radky - 2) + y) +
                   osy.z * y;
    }
    MCatomy.pen.clear();
    elektrony.pen.clear();
    for (int k = 0; k < radky * sloupce; ++k) HOTOVO ? nakresliRovne(k) : nakresliSikmo(k);
}

// A bond is a single line. An atom draws those to the atoms before it, and those that leave the
// lattice.
void CpoloKremik3::nakresliSikmo(int k) {
    const int r = k % radky, c = k / radky;
    const Point p = atomy[k];
    const Point polomerX = osy.x * polomerAtom, polomerY = osy.y * polomerAtom;
    const Point krokX = osy.x * delka, krokY = osy.y * delka;
    Drawing& pen = MCatomy.pen;

    pen.line(2, vazba);
    if (r > 0)
        cara(pen, p - polomerY, atomy[k - 1] + polomerY);
    else
        cara(pen, p + polomerY, p - krokY + polomerY);
    if (c > 0)
        cara(pen, p - polomerX, atomy[k - radky] + polomerX);
    else
        cara(pen, p + polomerX, p - krokX + polomerX);
    pen.noLine();
    kit::diamond::ball(pen, p, polomerAtom);
    pen.line(2, vazba);
    if (r == radky - 1) cara(pen, p + polomerY, p + krokY - polomerY);
    if (c == sloupce - 1) cara(pen, p + polomerX, p + krokX - polomerX);
    pen.noLine();
}

// A bond is a pair of lines, and each of them carries an electron near the atom that gave it. Those
// of the atom in the middle stand out.
void CpoloKremik3::nakresliRovne(int k) {
    const int r = k % radky, c = k / radky;
    const Point p = atomy[k];
    const double okraj = std::sqrt(polomerAtom * polomerAtom - posunVazby * posunVazby);
    // The end of a line that leaves the lattice.
    const double ven = delka - 2 * polomerAtom + okraj;
    constexpr double g = posunVazby;
    Drawing& pen = MCatomy.pen;

    constexpr double zadny = -1;
    const auto linka = [&](Point od, Point po, double elektron, bool zvyraznit = false) {
        pen.line(zvyraznit ? 1.5 : 1, zvyraznit ? zvyraznena : vazba);
        cara(pen, od, po);
        pen.noLine();
        if (elektron != zadny) kresliElektron(elektrony.pen, od + (po - od) * elektron, zvyraznit);
    };
    // To the atom before it, or out of the lattice: two lines, moved to the sides.
    if (r > 0) {
        const Point n = atomy[k - 1];
        linka(p + Point{g, -okraj}, n + Point{g, okraj}, 1.0 / 3, k == stredni);
        linka(p + Point{-g, -okraj}, n + Point{-g, okraj}, 2.0 / 3, k == stredni + 1);
    } else {
        linka(p + Point{g, okraj}, p + Point{g, okraj - delka}, 0.5);
        linka(p + Point{-g, okraj}, p + Point{-g, okraj - delka}, zadny);
    }
    if (c > 0) {
        const Point n = atomy[k - radky];
        linka(p + Point{-okraj, -g}, n + Point{okraj, -g}, 1.0 / 3, k == stredni);
        linka(p + Point{-okraj, g}, n + Point{okraj, g}, 2.0 / 3, k == stredni + radky);
    } else {
        linka(p + Point{okraj, g}, p + Point{okraj - delka, g}, zadny);
        linka(p + Point{okraj, -g}, p + Point{okraj - delka, -g}, 0.5);
    }

    if (k == stredni)
        kit::diamond::ball(pen, p, polomerAtom, 0xFFFFFF, 0xFF0000);
    else
        kit::diamond::ball(pen, p, polomerAtom);

    if (r == radky - 1) {
        linka(p + Point{g, okraj}, p + Point{g, ven}, zadny);
        linka(p + Point{-g, okraj}, p + Point{-g, ven}, 1.1 / 3);
    }
    if (c == sloupce - 1) {
        linka(p + Point{okraj, g}, p + Point{ven, g}, 1.1 / 3);
        linka(p + Point{okraj, -g}, p + Point{ven, -g}, zadny);
    }
}

// Wide screens show another column on each side, pale: the crystal goes on.
void CpoloKremik3::nakresliOkoli() {
    for (const int strana : {-1, 1}) {
        const auto bod = [strana](double ven, double dolu) {
            return stred + Point{strana * (delka * (sloupce + 1) / 2 + ven), dolu};
        };
        pen.line(1, vazba, 0.35);
        for (const double g : {-posunVazby, posunVazby}) {
            cara(pen, bod(g, -delka * radky), bod(g, delka * radky));
            for (int r = 0; r < radky; ++r)
                cara(pen, bod(0, delka * (r - 2) + g), bod(delka, delka * (r - 2) + g));
        }
        pen.noLine().fill(0x12406F);
        for (int r = 0; r < radky; ++r) pen.circle(bod(0, delka * (r - 2)), polomerAtom);
        pen.endFill();
    }
}

}  // namespace pol_kremik
