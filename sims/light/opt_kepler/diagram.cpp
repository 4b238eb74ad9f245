#include "sims/light/opt_kepler/diagram.h"

#include <algorithm>

#include "sims/light/opt_kepler/saucer.h"

namespace opt_kepler {

namespace {

constexpr double objektiv = 110;  // px: x of the objective
constexpr double klesani = 6;     // px that the beam falls on its way there
const kit::PopisVysvetleni kepleruv{
    .kde = {28, 220},
    .meritko = 1.3,
    .vyskaCocky = 100,
    .vyskaCocky2 = 60,
    .cocky = {.c1 = objektiv, .f12 = 310, .c2 = 350, .f22 = 390, .smernice = klesani / objektiv},
    .ohnisko2 = 310,
    .posunScroll = 0.2,
    .obrat = 1.0 / 3,
    .obraz1 = "MCufon",
    .obraz2 = "MCufon2",
    .kresliObraz = kresliObraz,
    .oko = {424, -5},
    .kota1 = 66,
    .kota2 = 66,
    .kotaD = 88,
    .vzorec2 = {384, 56},
    .podF22 = 12,
};

}  // namespace

MCvysvetleni_1::MCvysvetleni_1(kit::Dalekohled& scena) : Vysvetleni(scena, kepleruv) {}

void MCvysvetleni_1::kresleni() {
    switch (pozice) {
        case 0:
            if (kresliSvazek()) pozice = 1;
            break;
        case 1:
            if (kPrvnimuObrazu()) pozice = 2;
            break;
        case 2:
            if (kOkularu()) pozice = 3;
            break;
        case 3:
            kresliVystup();
            vratNaOkular();
            pero = {pokolika, false};
            pozice = 4;
            break;
        case 4:
            kresliZpet();
            if (scena.poprve) MCvzorec2.visible = true;
            scena.poprve = false;
            if (paprsky[0].konec.odkud.x >= (cocky.c1 + cocky.c2) / 2) break;
            pozice = 5;
            hotovo();
    }
}

bool MCvysvetleni_1::kPrvnimuObrazu() {
    for (Paprsek& p : paprsky) {
        p.konec.draw();
        p.konec.grow();
    }
    if (!paprsky[3].konec.isPast(cocky.f12)) return false;
    MCobraz1.visible = true;
    return true;
}

bool MCvysvetleni_1::kOkularu() {
    for (Paprsek& p : paprsky) {
        if (p.konec.isPast(cocky.c2)) continue;
        p.konec.draw();
        p.konec.grow();
    }
    if (!paprsky[0].konec.isPast(cocky.c2)) return false;
    for (Paprsek& p : paprsky) p.vrstva.pen.lineTo(p.okular);
    return true;
}

void MCvysvetleni_1::nakreslit() {
    for (Paprsek& p : paprsky) p.vrstva.pen.lineTo(p.objektiv).lineTo(p.okular);
    kresliVystup();
    // The dashes begin at the far ends. The final image may be as wide as the sky: they stop where
    // the card does.
    carkujZpet(std::max(-2 * MCobraz2.width(), clip->x));
    MCobraz1.visible = MCobraz2.visible = true;
}

}  // namespace opt_kepler
