// Five discharge tubes, each with another gas and its colour.
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/controls.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace elplyn_trubice {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr double fpsec = 12, prirustek = 1 / fpsec;  // s
constexpr double doba1 = 1, doba2 = 5;               // s: for a tube, for a choice
constexpr int pocet = 5, vsechny = 6;
constexpr struct {
    const char* plyn;
    stage::Colour barva;
} trubice[pocet] = {
    {"H₂", 0xFF6FB5}, {"He", 0xFFC58A}, {"Ne", 0xFF4A26}, {"Ar", 0xA77BFF}, {"Hg", 0x7FD4FF}};
constexpr double roztec = 112, nahore = 44, vyska = 240;  // px
constexpr double tlacitka = 330;                          // px: their y

double osa(int trubice) { return 60 + roztec * trubice; }  // px: its x

void trubka(Drawing& d, double sirka) {  // two bulbs joined by a narrow part
    const double s = sirka;
    d.moveTo(-18 * s, 8).curveTo(-18 * s, 0, 0, 0).curveTo(18 * s, 0, 18 * s, 8);
    d.lineTo(18 * s, 62).curveTo(18 * s, 76, 6 * s, 82).lineTo(6 * s, vyska - 82);
    d.curveTo(18 * s, vyska - 76, 18 * s, vyska - 62).lineTo(18 * s, vyska - 8);
    d.curveTo(18 * s, vyska, 0, vyska).curveTo(-18 * s, vyska, -18 * s, vyska - 8);
    d.lineTo(-18 * s, vyska - 62).curveTo(-18 * s, vyska - 76, -6 * s, vyska - 82);
    d.lineTo(-6 * s, 82).curveTo(-18 * s, 76, -18 * s, 62).lineTo(-18 * s, 8);
}

// Brightest where the current is squeezed together, paler towards the electrodes.
void kresliVyboj(Drawing& art, stage::Colour barva) {
    constexpr int vrstev = 28;  // so many that none is seen
    for (int i = 0; i < vrstev; ++i) {
        const double kJadru = double(i) / (vrstev - 1);  // from the glass to the middle
        const stage::Colour odstin = stage::mix(barva, 0xFFFFFF, 0.8 * kJadru * kJadru);
        const double sytost = 0.1 + 0.06 * kJadru;
        art.fill(stage::Gradient{.stops = {{0, odstin, 0.3 * sytost},
                                           {0.33, odstin, sytost},
                                           {0.67, odstin, sytost},
                                           {1, odstin, 0.3 * sytost}},
                                 .box = {-18, 0, 36, vyska},
                                 .turn = 90});
        trubka(art, 0.96 - 0.7 * kJadru);
        art.endFill();
    }
}

class Trubice : public stage::Module {
public:
    Trubice();

private:
    void kresliPrivody();
    void vyboj(int n);
    void kresleni();
    void tlacitkoKlik(int n);

    double cas = 0, cas2 = 0;  // s: of this tube, since the choice
    int pozice = 1;            // the tube that is lit, or all
    bool kreslit = true;       // they take turns
    Item* d[pocet];            // the glow around each
    Film* p[pocet];
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Trubice::Trubice() : Module({640, 400, fpsec}) {
    kit::darkRoom(*this, nahore + vyska + 6);
    kresliPrivody();
    for (int i = 0; i < pocet; ++i) {
        const std::string cislo = std::to_string(i + 1);
        const double x = osa(i);
        const stage::Colour barva = trubice[i].barva;
        d[i] = &add("d" + cislo);
        d[i]->art
            .fill(stage::Gradient{.kind = stage::Gradient::radial,
                                  .stops = {{0, barva, 0.5}, {1, barva, 0}},
                                  .box = {-90, -40, 180, vyska + 80}})
            .rect(-90, -40, 180, vyska + 80)
            .endFill();
        p[i] = &add<Film>(
            "p" + cislo, 2,
            [barva](Drawing& art, int stav) {
                if (stav == 2) kresliVyboj(art, barva);
                art.line(1.5, 0xBFD9EA, 0.85).fill(0xDDF1FF, 0.1);
                trubka(art, 1);
                art.endFill().noLine();
                for (const double y : {-6.0, vyska - 8})
                    kit::plate(art, {-12, y, 24, 14}, 3, palette::brass);
                for (const double y : {8.0, vyska - 34})
                    kit::plate(art, {-2, y, 4, 26}, 1.5, palette::steel);
            },
            false);
        d[i]->moveTo(x, nahore);
        p[i]->moveTo(x, nahore);
    }
    for (int n = 1; n <= vsechny; ++n) {
        const bool vse = n == vsechny;
        auto& b =
            add<stage::Button>(vse ? "tlacitkoAll" : "tlacitko" + std::to_string(n), "", 56, 44);
        b.moveTo(vse ? 572 : 32 + roztec * (n - 1), tlacitka);
        b.setLook([n, vse](Drawing& look, stage::ButtonState) {
            kit::card(look, {0, 0, 56, 44});
            if (vse) {
                for (int i = 0; i < pocet; ++i)
                    look.fill(trubice[i].barva).roundRect(9 + 8 * i, 10, 6, 24, 3).endFill();
                return;
            }
            const stage::TextFormat pismo{.size = 19, .colour = palette::ink, .bold = true};
            const char* plyn = trubice[n - 1].plyn;
            const stage::TextSize velikost = stage::measure(plyn, pismo);
            look.add(stage::outlines(plyn, pismo),
                     stage::at(28 - velikost.width / 2, 22 - velikost.height / 2));
        });
        b.onTap = [this, n](auto&) { tlacitkoKlik(n); };
    }
    vyboj(1);
    akceKresleni.start();
}

// One lead along the wall serves all upper caps; from each lower one its own runs to its switch.
void Trubice::kresliPrivody() {
    constexpr double nadTrubicemi = 22;  // px
    const double posledni = osa(pocet - 1);
    art.line(2, 0x8A97A5).moveTo(-kit::beyond, nadTrubicemi).lineTo(posledni, nadTrubicemi);
    for (int i = 0; i < pocet; ++i) {
        art.moveTo(osa(i), nadTrubicemi).lineTo(osa(i), nahore);
        art.moveTo(osa(i), nahore + vyska).lineTo(osa(i), tlacitka + 4);
    }
    art.noLine().fill(0x8A97A5);
    for (int i = 0; i < pocet - 1; ++i) art.circle(osa(i), nadTrubicemi, 3.5);
    art.endFill();
}

void Trubice::vyboj(int n) {
    for (int i = 0; i < pocet; ++i) {
        const bool sviti = n == vsechny || n == i + 1;
        p[i]->goTo(sviti ? 2 : 1);
        d[i]->visible = sviti;
    }
}

void Trubice::kresleni() {
    if (!kreslit) {
        cas2 += prirustek;
        if (cas2 > doba2) {
            kreslit = true;
            cas2 = 0;
        }
        return;
    }
    cas += prirustek;
    if (cas > doba1) {
        cas = 0;
        pozice = pozice % vsechny + 1;
        vyboj(pozice);
    }
    cas2 = 0;
}

void Trubice::tlacitkoKlik(int n) {
    kreslit = false;
    pozice = n;
    cas = 0;
    vyboj(n);
}

}  // namespace

const stage::Registration here = stage::simulation<Trubice>("elplyn_trubice");

}  // namespace elplyn_trubice
