#include "sims/light/opt_galileo/diagram.h"

#include "sims/light/opt_galileo/puppet.h"

namespace opt_galileo {

using stage::Point;

namespace {

constexpr double objektiv = 200;  // px: x of the objective
constexpr double klesani = 26;    // px that the beam falls on its way there
const kit::PopisVysvetleni galileuv{
    .kde = {26, 246},
    .meritko = 1,
    .vyskaCocky = 150,
    .vyskaCocky2 = 96,
    .cocky = {.c1 = objektiv, .f12 = 425, .c2 = 380, .f22 = 335, .smernice = klesani / objektiv},
    .ohnisko2 = 425,
    .posunScroll = 0.4,
    .obrat = 2.0 / 3,
    .obraz1 = "MCpinocch",
    .obraz2 = "MCpinocch2",
    .kresliObraz = kresliPanacka,
    .oko = {459, 72},
    .kota1 = -77,
    .kota2 = -53,
    .kotaD = 90,
    .vzorec2 = {486, -62},
    .podF22 = 27,
};

// The x, in px, that the first ray reaches on its way back...
constexpr double vzorecOd = 200;  // ... when the magnification is told
constexpr double konecOd = 100;   // ... when the construction is complete
constexpr double nejtenci = 0.1;  // px: as thin as the screen can show

}  // namespace

MCvysvetleni_11::MCvysvetleni_11(kit::Dalekohled& scena) : Vysvetleni(scena, galileuv) {}

void MCvysvetleni_11::barvy() {
    for (Paprsek& p : paprsky) p.cara(1, p.barva);
}

void MCvysvetleni_11::sede() {
    for (Paprsek& p : paprsky) p.cara(nejtenci, 0xCCCCCC);
}

void MCvysvetleni_11::kresleni() {
    switch (pozice) {
        case 0:
            if (kresliSvazek()) pozice = 1;
            break;
        case 1:
            if (kOkularu()) pozice = 2;
            break;
        case 2:
            if (kPrvnimuObrazu()) pozice = 3;
            break;
        case 3:
            barvy();
            pozice = 4;
            break;
        case 4:
            kresliVystup();
            vratNaOkular();
            pero = {pokolika, false};
            pozice = 5;
            break;
        case 5:
            kresliZpet();
            if (scena.poprve && paprsky[0].konec.odkud.x < vzorecOd) {
                MCvzorec2.visible = true;
                scena.poprve = false;
            }
            if (paprsky[0].konec.odkud.x >= konecOd) break;
            pozice = 6;
            hotovo();
    }
}

bool MCvysvetleni_11::kOkularu() {
    for (Paprsek& p : paprsky) {
        if (p.konec.odkud == p.okular) continue;  // it waits there for the others
        p.konec.draw();
        p.konec.grow();
        if (!p.konec.isPast(cocky.c2)) continue;
        p.konec.odkud = p.okular;
        p.konec.draw();
    }
    if (paprsky[0].konec.odkud != paprsky[0].okular) return false;
    sede();
    pero = {0};
    return true;
}

bool MCvysvetleni_11::kPrvnimuObrazu() {
    const Point obraz = cocky.obraz1();
    for (Paprsek& p : paprsky) {
        if (p.konec.isPast(obraz.x)) continue;
        p.konec.draw(pero);
        p.konec.grow();
    }
    pero.next();
    if (!paprsky[0].konec.isPast(obraz.x)) return false;
    for (Paprsek& p : paprsky) p.vrstva.pen.lineTo(obraz);
    MCobraz1.visible = true;
    return true;
}

void MCvysvetleni_11::nakreslit() {
    const Point obraz = cocky.obraz1();
    for (Paprsek& p : paprsky) {
        p.vrstva.pen.lineTo(p.objektiv).lineTo(p.okular);
        p.konec.odkud = p.okular;
        p.konec.aimAt(obraz);
    }
    sede();
    pero = {pokolika, false};
    while (paprsky[3].konec.odkud.x <= obraz.x - krok) {
        for (Paprsek& p : paprsky) {
            p.konec.grow();
            p.konec.draw(pero);
        }
        pero.next();
    }
    for (Paprsek& p : paprsky) p.vrstva.pen.lineTo(obraz);
    barvy();
    kresliVystup();
    vratNaOkular();
    carkujZpet(0);
    MCobraz1.visible = MCobraz2.visible = true;
}

}  // namespace opt_galileo
