// Current and voltage in a gas: at first all ions reach the plates, then there are no more of them,
// and at last they knock out others.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/toggles.h"
#include "sims/electricity/common/ion.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_va_charakteristika {
namespace {

using kit::los;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr int konec = 91;        // the film's last state
constexpr double lavice = 336;   // px: the y of the bench
constexpr Point graf{352, 290};  // px: the graph's origin
constexpr double sirka = 250, vyska = 216;

// A molecule trembles, and now and then it breaks apart. Numbers of states; 0: never.
struct Druh {
    int vstupOd, vstupPo;  // where a pass begins
    int chveni;            // from here on it trembles
    int kontrola, mez;     // here it goes back when a draw from 0 to 9 is below the limit
    int posledni;
};
constexpr Druh molekula_12{3, 6, 5, 9, 8, 11}, molekula1_13{3, 6, 4, 7, 6, 9},
    molekula2_14{3, 4, 3, 5, 4, 7}, molekula3_15{3, 3, 0, 4, 4, 6},
    molekulastabilni_7{3, 3, 3, 0, 0, 4};

class Molekula : public Film {
public:
    explicit Molekula(const Druh&);

private:
    double xx = 0, yy = 0;  // its home
    stage::EveryFrame akceKresleni{*this, [this] {
                                       const int dolu = los(0, 5), doprava = los(0, 5);
                                       moveTo(xx + 3 - doprava, yy + 3 - dolu);
                                   }};
};

Molekula::Molekula(const Druh& druh)
    : Film(druh.posledni, [druh](Drawing& d, int stav) {
          const int rozpad = druh.kontrola ? stav - druh.kontrola : 0;
          if (rozpad <= 0) return kit::gasMolecule(d, 0, 0);
          kit::ion(d, -5 - 4 * rozpad, 0);
          kit::freeElectron(d, 7 + 7 * rozpad, 0);
      }) {
    ruleOnce(1, [this] {
        xx = x;
        yy = y;
    });
    rule(2, [this, druh] { goPlay(los(druh.vstupOd, druh.vstupPo)); });
    if (druh.chveni) rule(druh.chveni, [this] { akceKresleni.start(); });
    if (druh.kontrola)
        rule(druh.kontrola, [this, druh] {
            if (los(0, 9) < druh.mez) goPlay(2);
        });
    rule(druh.posledni, [this] { goPlay(2); });
}

// The current for a voltage, both from 0 to 1.
double proud(double u) {
    const double nasyceny = 0.34;
    return nasyceny * std::tanh(u / 0.16) + (u > 0.68 ? 6.4 * std::pow(u - 0.68, 2) : 0);
}

constexpr stage::Colour barvaU = palette::halt, barvaI = palette::accent;

class Charakteristika : public stage::Module {
public:
    Charakteristika();

private:
    void kresliPristroje();
    void zapojObvod();

    bool kreslit = true;  // the film runs
    Item& krivka = add("krivka");
    Item& knoflik = add("knoflik");                         // of the source
    Item &Vrucka = add("Vrucka"), &Arucka = add("Arucka");  // the needles: voltage, current
};

Charakteristika::Charakteristika() : Module(scena, konec) {
    kresliPristroje();
    // The higher the voltage, the more readily they break.
    const struct {
        int od, po;
        Druh druhy[3];
    } useky[] = {{1, 30, {molekulastabilni_7, molekulastabilni_7, molekula_12}},
                 {31, 62, {molekulastabilni_7, molekula_12, molekula1_13}},
                 {63, konec, {molekula1_13, molekula2_14, molekula3_15}}};
    for (const auto& usek : useky)
        for (int i = 0; i < 24; ++i) {
            Item& m = add<Molekula>("", usek.druhy[i % 3]);
            m.moveTo(92 + 38 * (i % 4) + (i / 4 % 2 ? 14 : 0), 32 + 27 * (i / 4));
            hold(m, usek.od, usek.po);
        }
    pose([this](int stav) {
        const double u = double(stav - 1) / (konec - 1);
        knoflik.rotation = -140 + 280 * u;
        Vrucka.rotation = -50 + 100 * u;
        Arucka.rotation = -50 + 100 * proud(u) / proud(1);
        Drawing& d = krivka.art;
        d.clear();
        d.line(3, barvaI).moveTo(0, 0);
        for (double s = 0; s < u; s += 0.01) d.lineTo(sirka * s, -vyska * proud(s));
        const Point bod{sirka * u, -vyska * proud(u)};
        d.lineTo(bod).noLine();
        kit::ball(d, bod.x, bod.y, 6, barvaI);
    });
    const Point dole = kit::lowerLeft(*this);
    const double krok = velikosti.runButton + velikosti.gap;
    kit::addRunButton(*this, "tlacitkoB", kit::Run::again, dole.x, dole.y).onTap = [this](auto&) {
        goPlay(2);
        kreslit = true;
    };
    kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, dole.x + krok, dole.y)
        .onTap = [this](auto&) {
        kreslit = !kreslit;
        kreslit ? play() : stop();
    };
    rule(1, [this] { kreslit = true; });
    rule(konec, [this] { stop(); });
    play();
}

void Charakteristika::kresliPristroje() {
    kit::room(*this, lavice);
    kit::shadow(*this, {97, lavice}, 102);
    kit::shadow(*this, {236, lavice}, 108);
    zapojObvod();

    krivka.moveTo(graf);
    kit::card(art, {graf.x - 34, graf.y - vyska - 40, sirka + 62, vyska + 70});
    kit::arrow(art, {graf.x, graf.y + 4}, {graf.x, graf.y - vyska - 24}, palette::ink, 1.5);
    kit::arrow(art, {graf.x - 4, graf.y}, {graf.x + sirka + 16, graf.y}, palette::ink, 1.5);
    art.add(stage::formula("I", 18, barvaI), stage::at(graf.x - 18, graf.y - vyska - 26));
    art.add(stage::formula("U", 18, barvaU), stage::at(graf.x + sirka, graf.y + 4));
}

// The source drives a current through the ammeter and the gas; the voltmeter lies across the gas.
void Charakteristika::zapojObvod() {
    constexpr double polomer = 40;       // px: of the scales
    constexpr double dole = lavice + 4;  // px: the feet of what stands on the bench
    constexpr stage::Rect skrinka{46, dole - 1.68 * polomer, 102, 1.68 * polomer};  // the source
    constexpr double vlevo = 24, vpravo = 302;  // px: the upright leads
    // The needles' axles.
    constexpr Point naNapeti{158, 245}, naProud{236, dole - 0.42 * polomer};
    art.fill(palette::glass, 0.45).roundRect(58, 12, 200, 172, 10).endFill();
    kit::plate(art, {48, 16, 12, 164}, 3, 0x3F84DD);
    kit::plate(art, {256, 16, 12, 164}, 3, 0xE2534C);
    const kit::Terminal katoda{{48, 98}, {-1, 0}}, anoda{{268, 98}, {1, 0}};

    const kit::Ends zdroj = kit::source(art, skrinka);
    kit::ball(knoflik.art, 0, 0, 18, 0xC9D2DA);
    knoflik.art.line(3, palette::halt).moveTo(0, -6).lineTo(0, -15).noLine();
    knoflik.moveTo(skrinka.x + skrinka.width / 2, skrinka.y + skrinka.height / 2);

    const auto pristroj = [&](Item& rucka, Point osa, const char* jednotka) {
        stage::Drawing stupnice;
        const kit::Ends boky = kit::meterScale(stupnice, polomer, 50);
        stupnice.add(stage::outlines(jednotka, {.size = 17, .colour = palette::ink, .bold = true}),
                     stage::at(34, -17));  // where the needle does not come
        art.add(stupnice, stage::at(osa));
        kit::needle(rucka.art, polomer);
        rucka.moveTo(osa);
        return kit::Ends{kit::outside(rucka, boky.left), kit::outside(rucka, boky.right)};
    };
    const kit::Ends voltmetr = pristroj(Vrucka, naNapeti, "V");
    const kit::Ends ampermetr = pristroj(Arucka, naProud, "A");

    kit::Lead(katoda, {vlevo}, zdroj.left).draw(art, kit::toMinus);
    kit::Lead(anoda, {vpravo}, ampermetr.right).draw(art, kit::toPlus);
    kit::Lead(zdroj.right, ampermetr.left).draw(art, kit::toPlus);
    kit::branch(art, voltmetr.left, vlevo, kit::toMinus);
    kit::branch(art, voltmetr.right, vpravo, kit::toPlus);
}

}  // namespace

const stage::Registration here = stage::simulation<Charakteristika>("elplyn_va_charakteristika");

}  // namespace elplyn_va_charakteristika
