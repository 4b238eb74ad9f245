#include "sims/mechanics/mech_kridlo/streamlines.h"

#include <algorithm>

#include "stage/palette.h"

namespace mech_kridlo {

using stage::Item;
namespace palette = stage::palette;

constexpr double krok = 9;      // px a tick, the air's own speed
constexpr double zmena = 0.03;  // of the speeds, a tick
constexpr double mimo = -1000;  // px: off the scene
constexpr std::array<double, lin> zacatek{1.8, 1.7, 1.6, 1.5, 1, 1, 1};
constexpr std::array<double, lin> nejvice{2, 1.9, 1.8, 1.7, 1, 1.05, 1.12};

static double na2(double x) { return x * x; }

double dej0(double x) {
    if (x < 384) return -0.0004 * na2(0.94 * x);
    if (x < 622) return na2(x - 439) / 1054 - 55;
    if (x < 929) return (x - 622) / 3 - 23.4;
    if (x < 987) return (x - 929) / 3.6 + 78.9;
    return (x - 987) / 4.7 + 94.7;
}

double dej3(double x) {
    if (x < 267) return -na2(x - 16) / 3086;
    if (x < 311) return -(x - 172) / 3.62 + 6;
    if (x < 363) return -na2(x - 303) / 77 - 31.7;
    if (x < 426) return na2(x - 423) / 139 - 103.6;
    if (x < 622) return na2(x - 436) / 836 - 103.8;
    if (x < 748) return (x - 661) / 2.2 - 44.9;
    return -na2(x - 1280) / 2060 + 131.8;
}

double dej4(double x) {
    if (x < 298) return -na2(x - 16) / 3325;
    if (x < 348) return -na2(x - 200) / 1089 - 15.4;
    if (x < 441) return na2(x - 373) / 260 - 38.5;
    if (x < 792) return -na2(x - 1150) / 4450 + 92;
    return (x - 1150) / 5 + 135.1;
}

double dej6(double x) {
    if (x < 270) return -na2(x - 16) / 7630;
    if (x < 588) return na2(x - 284) / 2742 - 7.5;
    return (x - 284) / 5.2 - 32.2;
}

// The lines between take their places between their neighbours.
static std::array<double, lin> ohyby(double d0, double d3, double d4, double d6) {
    return {d0, d0 + (d3 - d0) / 3, d0 + 2 * (d3 - d0) / 3, d3, d4, (d4 + d6) / 2, d6};
}

double vyskaProudnice(int i, double x) {
    return i * odstupProudnic + ohyby(dej0(x), dej3(x), dej4(x), dej6(x))[i];
}

Cmolekula::Cmolekula()
    : Film(
          3,
          [](stage::Drawing& art, int vzhled) {
              if (vzhled == 1) art.fill(0x5C88B5).circle(0, 0, 2);
              if (vzhled == 2) art.fill(0x16324F).circle(0, 0, 4);
              if (vzhled == 3) art.fill(palette::force).circle(0, 0, 8);
              art.endFill();
          },
          false) {
    finger = stage::Finger::through;
    moveTo(mimo, mimo);
}

Proudnice::Proudnice(Item& scena, double y) {
    Item &MCproudniceNahore = scena.add("MCproudniceNahore"),
         &MCproudniceDole = scena.add("MCproudniceDole");
    MCproudniceNahore.y = MCproudniceDole.y = y;
    for (int i = 0; i < lin; ++i) {
        kontejner[i] = i < 4 ? &MCproudniceNahore : &MCproudniceDole;
        MCmolekula[i] = &scena.add("MCmolekula" + std::to_string(i));
        MCmolekula[i]->art.fill(0x16324F).circle(0, 0, 4).endFill();
        MCmolekula[i]->finger = stage::Finger::through;
        MCmolekula[i]->moveTo(mimo, mimo);
        for (int m = 0; m < celkemMolekul; ++m)
            molekuly[i].push_back(&kontejner[i]->add<Cmolekula>(""));
    }
    zacni();
}

void Proudnice::zacni() {
    cas.fill(0);
    prirustek = zacatek;
    k = kk = kkk = kstop = 0;
    PROUDNICE = false;
    for (Item* hlava : MCmolekula) hlava->visible = false;
}

// Over the wing the air speeds up, behind it slows down; the highest line decides for all.
void Proudnice::zmenRychlosti() {
    const double x0 = MCmolekula[0]->x;
    if (x0 <= 350 || x0 >= 850) return;
    const bool brzdi = x0 > 750;
    const double o = brzdi ? -zmena : zmena;
    prirustek[0] += o;
    if (prirustek[0] < 1 || prirustek[0] > nejvice[0]) {
        prirustek[0] = brzdi ? 1 : nejvice[0];
        return;
    }
    for (const int i : {1, 2, 3, 5, 6})
        prirustek[i] = std::clamp(prirustek[i] + o, 1.0, nejvice[i]);
}

void Proudnice::kresleni1() {
    cas[4] += krok;
    if (k >= celkemMolekul) {
        cas.fill(0);
        k %= celkemMolekul;
        kstop = k;
        kkk %= celkemMolekul;
        PROUDNICE = true;
    }
    zmenRychlosti();
    const double x0 = MCmolekula[0]->x;
    const bool uKridla = x0 > 350 && x0 < 850;
    for (const int i : {0, 1, 2, 3, 5, 6}) cas[i] += krok * (uKridla ? prirustek[i] : 1);

    const auto ohyb = ohyby(dej0(cas[0]), dej3(cas[3]), dej4(cas[4]), dej6(cas[6]));
    for (int i = 0; i < lin; ++i) {
        MCmolekula[i]->visible = !PROUDNICE;  // they lay the markers, and then their work is done
        MCmolekula[i]->moveTo(cas[i], kontejner[i]->y + i * odstupProudnic + ohyb[i]);
        molekuly[i][k]->moveTo(cas[i], MCmolekula[i]->y - kontejner[i]->y);
    }
    ++k;
}

bool Proudnice::kresleni2(bool mazat) {
    bool smazano = false;
    if (mazat && PROUDNICE) {
        for (auto& linie : molekuly) linie[kstop]->x = mimo;
        smazano = ++kstop == celkemMolekul;
        if (smazano) kstop = 0;
    }
    for (int m = 0; m < celkemMolekul; ++m) {
        const bool oznacena = m == kkk || m == (kkk + 50) % celkemMolekul;
        const int vzhled = oznacena ? 3 : m % 10 == kk ? 2 : 1;
        for (auto& linie : molekuly) {
            Cmolekula& molekula = *linie[m];
            if (molekula.frame() != vzhled) molekula.goTo(vzhled);
        }
    }
    kk = (kk + 1) % 10;
    kkk = (kkk + 1) % celkemMolekul;
    return smazano;
}

}  // namespace mech_kridlo
