#include "sims/mechanics/mech_zze/graph.h"

#include "common/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_zze {

using stage::Drawing;
using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

namespace {

constexpr struct {
    const char *sloupec, *kolo, *znak;
    stage::Colour barva;
} energie[] = {{"MCEp", "MCkoloEp", "E_p", barvaEp},
               {"MCEk", "MCkoloEk", "E_k", barvaEk},
               {"MCEt", "MCkoloEt", "Q", barvaEt}};

constexpr double zakladna = 127, sirkaSloupce = 26, roztec = 38;  // px
constexpr Point stredKolace{65, 65};
constexpr double polomerKolace = 60;

double stredSloupce(int i) { return MCgraf_5::sirka / 2 + (i - 1) * roztec; }

void nakresliPodklad(Drawing& art, int snimek) {
    kit::card(art, {0, 0, MCgraf_5::sirka, MCgraf_5::vyska});
    for (int i = 0; i < 3; ++i) {
        const double x = stredSloupce(i);
        if (snimek == 1)
            art.fill(palette::shade, 0.6)
                .rect(x - sirkaSloupce / 2, zakladna - 100, sirkaSloupce, 100)
                .endFill();
        const Drawing znak = stage::formula(energie[i].znak, 16, energie[i].barva);
        art.add(znak, stage::at(x - znak.bounds().width / 2, zakladna + 1));
    }
    if (snimek == 1)
        art.line(1, palette::softInk)
            .moveTo(10, zakladna)
            .lineTo(MCgraf_5::sirka - 10, zakladna)
            .noLine();
}

}  // namespace

MCgraf_5::MCgraf_5() : Film(2, nakresliPodklad, false), MCkolac(add("MCkolac")) {
    for (int i = 0; i < 3; ++i) {
        const auto& e = energie[i];
        const kit::Tone t = kit::tone(e.barva);
        sloupce[i] = &add(e.sloupec);
        sloupce[i]->moveTo(stredSloupce(i), zakladna);
        sloupce[i]->art.fill(stage::Gradient{
            .stops = {{0, e.barva}, {0.35, stage::mix(e.barva, t.shine, 0.35)}, {1, e.barva}},
            .box = {-sirkaSloupce / 2, -100, sirkaSloupce, 100}});
        sloupce[i]->art.rect(-sirkaSloupce / 2, -100, sirkaSloupce, 100).endFill();
        kola[i] = &add(e.kolo);
        kola[i]->art.fill(e.barva).circle(stredKolace, polomerKolace).endFill();
        hold(*sloupce[i], 1, 1);
        hold(*kola[i], 2, 2);
    }
    hold(MCkolac, 2, 2);
    raise(MCkolac);
    nastavGraf({});
}

void MCgraf_5::nastavGraf(const Podily& p) {
    const double vysky[] = {p.Ep, double(p.Ek), double(p.Et)};
    for (int i = 0; i < 3; ++i) sloupce[i]->setHeight(vysky[i]);
    nakresliKolac(p);
}

// Heat around the top, kinetic energy on from it clockwise; what they leave free is potential
// energy.
void MCgraf_5::nakresliKolac(const Podily& p) {
    MCkolac.pen.clear();
    kola[0]->visible = p.Ek < 100 && p.Et < 100;
    kola[1]->visible = p.Ek == 100;
    kola[2]->visible = p.Et == 100;
    const int zacatek = int(rounded(p.Et * 3.6 / 2 - 90));  // degrees
    const auto vysec = [this, zacatek](int procenta, int smer, stage::Colour barva) {
        if (procenta <= 0 || procenta == 100) return;
        MCkolac.pen.line(1, barva).fill(barva);
        MCkolac.pen
            .sector(stredKolace, polomerKolace, zacatek, zacatek + smer * rounded(procenta * 3.6))
            .endFill();
    };
    vysec(p.Et, -1, barvaEt);
    vysec(p.Ek, 1, barvaEk);
}

}  // namespace mech_zze
