#include "sims/mechanics/mech_maxwell/energy_panel.h"

#include "common/art.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace mech_maxwell {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double plnySloupec = 377;  // px: all the energy
constexpr double zakladna = -26;     // where the bars stand
constexpr double sirkaSloupce = 24, roztec = 30;
constexpr Point stredKolace{65, -312};
constexpr double polomerKolace = 60;

double xSloupce(int i) { return 8 + roztec * i; }

void naStred(Drawing& art, const char* vzorec, double velikost, stage::Colour barva, Point stred) {
    const Drawing napis = stage::formula(vzorec, velikost, barva);
    art.add(napis, stage::at(stred.x - napis.bounds().width / 2, stred.y));
}

void nakresliPanel(Drawing& art, int frame) {
    art.line(1, palette::rule)
        .fill(palette::card)
        .roundRect(0, -MCgraf_2::vyska, MCgraf_2::sirka, MCgraf_2::vyska, 4)
        .endFill()
        .noLine();
    int i = 0;
    for (const Podil& podil : podily) {
        if (frame == 1) {
            art.fill(palette::shade, 0.6)
                .rect(xSloupce(i), zakladna - plnySloupec, sirkaSloupce, plnySloupec)
                .endFill();
            naStred(art, podil.symbol, 18, palette::ink,
                    {xSloupce(i) + sirkaSloupce / 2, zakladna + 1});
        } else {
            const double y = -226 + 54 * i;
            art.fill(podil.barva).roundRect(8, y, 14, 14, 3).endFill();
            art.add(stage::formula(podil.symbol, 21, palette::ink), stage::at(27, y - 5));
            art.add(stage::formula(podil.vzorec, 21, palette::softInk), stage::at(62, y - 5));
        }
        ++i;
    }
}

}  // namespace

MCgraf_2::MCgraf_2()
    : Film(2, nakresliPanel, false), MCkoloEp(add("MCkoloEp")), MCkolac(add("MCkolac")) {
    int i = 0;
    for (const char* name : {"MCEp", "MCEkt", "MCEkr", "MCEt"}) {
        Item& sloupec = add(name);
        const kit::Tone t = kit::tone(podily[i].barva);
        sloupec.art.fill(stage::Gradient{.stops = {{0, t.lit},
                                                   {0.35, stage::mix(t.lit, t.shine, 0.4)},
                                                   {1, stage::mix(t.lit, t.shaded, 0.5)}},
                                         .box = {0, -plnySloupec, sirkaSloupce, plnySloupec}});
        sloupec.art.rect(0, -plnySloupec, sirkaSloupce, plnySloupec).endFill();
        sloupec.moveTo(xSloupce(i++), zakladna);
        hold(sloupec, 1, 1);
        sloupce.push_back(&sloupec);
    }
    hold(MCkoloEp, 2, 2);
    hold(MCkolac, 2, 2);
    MCkoloEp.art.fill(podily[0].barva).circle(stredKolace, polomerKolace).endFill();
}

void MCgraf_2::nastavGraf(const Energie& energie) {
    if (frame() == 2) return nakresliKolac(energie);
    for (std::size_t i = 0; i < sloupce.size(); ++i) {
        sloupce[i]->setHeight(plnySloupec * energie.*podily[i].hodnota / EnergieCelkem);
    }
}

// Rotation, translation and loss from the top on; what they leave free is potential energy.
void MCgraf_2::nakresliKolac(const Energie& energie) {
    MCkolac.pen.clear();
    int zacatek = -90;  // degrees
    for (const int i : {2, 1, 3}) {
        const double procenta = 100 * energie.*podily[i].hodnota / EnergieCelkem;
        if (procenta <= 0) continue;
        const int konec = zacatek + int(stage::rounded(procenta * 360 / 100));
        MCkolac.pen.line(1, podily[i].barva).fill(podily[i].barva);
        MCkolac.pen.sector(stredKolace, polomerKolace, zacatek, konec).endFill();
        zacatek = konec + 1;
    }
}

}  // namespace mech_maxwell
