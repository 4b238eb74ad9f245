// The Franck-Hertz experiment: electrons in mercury vapour lose their energy at every 4.9 V, and
// each time the current falls.
#include <cmath>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/digits.h"
#include "common/meter.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/toggles.h"
#include "sims/nuclear/atom_franckhertz/closeup.h"
#include "sims/nuclear/atom_franckhertz/curve.h"
#include "sims/nuclear/atom_franckhertz/tube.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace atom_franckhertz {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr double yObvodu = 262;  // px: the leads
constexpr stage::Rect graf{440, 8, 176, 212};
constexpr int stavuGrafu = 151;            // one for each 0.1 V
constexpr double citlivost = 0.784883721;  // states of the needle a px
constexpr int stavuRucicky = int(1 + citlivost * nejvyssiVrchol);
constexpr stage::Colour barvaU = 0xD64541, barvaI = 0x2367C9;  // as in every circuit
constexpr int nula = 10, prazdna = 11;                         // looks of a digit

class FranckHertz : public stage::Module {
public:
    FranckHertz();

private:
    void postavObvod();
    void postavGraf();
    void postavOvladani();
    void zmena();
    void ukazNapeti(double napeti);
    void tlacitkoKlikUkazka();

    bool kreslit = true;
    bool ukazka = false;  // the close-up is shown

    Item& obvod = add("obvod");
    Trubice trubice{*this};
    std::array<Film*, 3> MCcislo;  // tenths, units, tens of volts
    Film *MCgraf, *MCgalvanometr;
    Item* MCmodryBod;
    Item* karta;
    Item& zaclona = add("zaclona");  // hides the apparatus behind the close-up
    Item& MCukazka = add("MCukazka");
    Ukazka detail{MCukazka};
    stage::Slider* MCscroll2;
    kit::Pair U;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (!kreslit) return;
                                       ukazka ? detail.nakresliUkazka() : trubice.nakresli();
                                   }};
};

FranckHertz::FranckHertz()
    : Module({640, 400}),
      U(*this, "1",
        {.minimum = 0,
         .maximum = 150,
         .value = 10 + stage::rounded(140 * stage::random()),
         .scale = 10,
         .step = 0.1},
        {.x = 136, .y = 366, .width = 414, .symbol = "U", .unit = "[V]", .colour = barvaU},
        [this] { zmena(); }) {
    kit::darkRoom(*this, 332);
    postavObvod();
    postavGraf();
    postavOvladani();
    zmena();
    detail.dejStart();
    detail.u_zmena(MCscroll2->value());
    detail.rozhazej();
    akceKresleni.start();
}

// The source drives the electrons to the grid; a small one holds back the slow ones behind it.
void FranckHertz::postavObvod() {
    const kit::Terminal katoda{bod1 + podSklem, {0, 1}}, mrizka{bodM + podSklem, {0, 1}},
        anoda{bod2 + podSklem, {0, 1}};
    Item& pristroje = add("pristroje");
    Drawing& d = pristroje.art;

    const kit::Ends zdroj = kit::source(d, {150, yObvodu - 23, 130, 46});
    const stage::Rect voltmetr{162, 288, 106, 36};
    d.line(1.5, 0x7F95A8).fill(kit::displayBlack);
    d.roundRect(voltmetr.x, voltmetr.y, voltmetr.width, voltmetr.height, 6).endFill().noLine();
    d.add(stage::outlines("V", {.size = 20, .colour = kit::litRed, .bold = true}),
          stage::at(243, 295));
    d.fill(kit::litRed).circle(212, 317, 1.6).endFill();
    const kit::Ends mereni = kit::endsOf(voltmetr);

    Drawing clanek;  // its plus to the left, to the grid
    kit::battery(clanek, {-18, -9, 36, 18});
    d.add(clanek, {-1, 0, 0, 1, 368, yObvodu});
    const kit::Ends brzdny = kit::endsOf({350, yObvodu - 9, 36, 18});

    Item& stupnice = add("stupnice");
    constexpr double r = 27;
    stupnice.moveTo(441, yObvodu + 0.42 * r);
    const kit::Ends meridlo = kit::meterScale(stupnice.art, r, 50);
    stupnice.art.add(stage::formula("I", 12, barvaI),
                     stage::at(-30, -14));  // beside the needle's ways
    MCgalvanometr = &add<Film>("MCgalvanometr", stavuRucicky, Film::Draw{}, false);
    MCgalvanometr->moveTo(stupnice.place());
    Item& rucicka = MCgalvanometr->add("rucicka");
    kit::needle(rucicka.art, r);
    MCgalvanometr->pose(
        [&rucicka](int stav) { rucicka.rotation = -50 + 100.0 * (stav - 1) / (stavuRucicky - 1); });

    Drawing& vodice = obvod.art;
    kit::Lead(katoda, mereni.left).draw(vodice, barvaVodice);
    kit::Lead(mrizka, mereni.right).draw(vodice, kit::toPlus);
    kit::branch(vodice, zdroj.left, katoda.at.x, barvaVodice);
    kit::branch(vodice, zdroj.right, mrizka.at.x, kit::toPlus);
    kit::branch(vodice, brzdny.left, mrizka.at.x, kit::toPlus);
    kit::Lead(brzdny.right, kit::outside(stupnice, meridlo.left)).draw(vodice, barvaVodice);
    kit::Lead(kit::outside(stupnice, meridlo.right), {488, 230}, anoda).draw(vodice, barvaVodice);

    constexpr double vyska = 22;
    for (int i = 0; i < 3; ++i) {
        MCcislo[i] = &add<Film>("MCcislo" + std::to_string(i), prazdna,
                                kit::digitLooks("1234567890 ", vyska), false);
        MCcislo[i]->moveTo(218 - 22 * i, voltmetr.y + 7);
    }
}

void FranckHertz::postavGraf() {
    karta = &add("karta");
    kit::card(karta->art, graf);
    MCgraf = &add<Film>("MCgraf", stavuGrafu, Film::Draw{}, false);
    MCgraf->moveTo(graf.x + 14, graf.bottom() - 22);
    Drawing& d = MCgraf->art;
    kit::arrow(d, {0, 0}, {158, 0}, palette::softInk, 1.25);
    kit::arrow(d, {0, 0}, {0, -186}, palette::softInk, 1.25);
    d.add(stage::formula("I", 15, barvaI), stage::at(5, -189));
    d.add(stage::formula("U", 15, barvaU), stage::at(146, -22));
    for (const int volty : {5, 10, 15}) {
        d.line(1, palette::softInk).moveTo(10 * volty, -3).lineTo(10 * volty, 3).noLine();
        d.add(stage::formula(std::to_string(volty), 12, palette::softInk),
              stage::at(10 * volty - (volty < 10 ? 3 : 7), 4));
    }
    d.line(2.25, barvaI).moveTo(0, 0);
    for (int i = 1; i < stavuGrafu; ++i) d.lineTo(i, -proud(0.1 * i));
    d.noLine();
    MCmodryBod = &MCgraf->add("MCmodryBod");
    kit::ball(MCmodryBod->art, 0, 0, 6, palette::step);
    MCgraf->pose([this](int stav) { MCmodryBod->moveTo(stav - 1, -proud(0.1 * (stav - 1))); });
}

void FranckHertz::postavOvladani() {
    constexpr double y = 344;
    kit::addPauseButton(
        *this, "tlacitkoY", [this] { return kreslit; }, 12, y)
        .onTap = [this](auto&) { kreslit = !kreslit; };
    const auto lupa = [](Drawing& znak) {
        znak.line(0.15, 0xFFFFFF).circle(-0.12, -0.12, 0.36);
        znak.moveTo(0.16, 0.16).lineTo(0.52, 0.52).noLine();
    };
    kit::addRoundButton(*this, "Bukazka", palette::blueButton, lupa, 66, y).onTap = [this](auto&) {
        tlacitkoKlikUkazka();
    };
    Item& podklad = add("podklad");
    kit::card(podklad.art, {124, y - 2, 436, 48});
    raise(U.label);
    raise(U.slider);
    raise(U.stepper);
    MCscroll2 = &add<stage::Slider>("MCscroll2", 350);
    MCscroll2->art.add(stage::formula("U", 18, barvaU), stage::at(-34, -11));
    MCscroll2->moveTo(168, y + 22);
    MCscroll2->setRange(0, 20, 10);
    MCscroll2->setThumb(29);
    MCscroll2->onChange = [this](double v) { detail.u_zmena(v); };
    kit::addLogoButton(*this, {.inTheDark = true});

    // It covers the meters too: they show the tube's voltage, not the close-up's.
    constexpr stage::Rect kryt{8, 8, 624, 318};
    constexpr double meritko = 2.2;
    MCukazka.setScale(meritko);
    MCukazka.moveTo(kryt.x + (kryt.width - meritko * Ukazka::u_sirka) / 2,
                    kryt.y + (kryt.height - meritko * Ukazka::u_vyska) / 2);
    zaclona.art.line(1.5, 0x7F95A8).fill(0x1B2530);
    zaclona.art.roundRect(kryt.x, kryt.y, kryt.width, kryt.height, 12).endFill().noLine();
    zaclona.finger = stage::Finger::blocked;
    raise(zaclona);
    raise(MCukazka);
    zaclona.visible = MCukazka.visible = MCscroll2->visible = false;
}

void FranckHertz::tlacitkoKlikUkazka() {
    ukazka = !ukazka;
    zaclona.visible = MCukazka.visible = MCscroll2->visible = ukazka;
    U.show(!ukazka);
    kreslit = true;
}

void FranckHertz::zmena() {
    const double napeti = U.value();
    trubice.zmena(napeti);
    ukazNapeti(napeti);
    MCgraf->goTo(int(stage::rounded(10 * napeti)) + 1);
    MCgalvanometr->goTo(int(std::floor(1 - citlivost * MCmodryBod->y)));
}

void FranckHertz::ukazNapeti(double napeti) {
    const int m = int(stage::rounded(10 * napeti));
    const auto stav = [](int cislice) { return cislice == 0 ? nula : cislice; };
    MCcislo[0]->goTo(stav(m % 10));
    MCcislo[1]->goTo(stav(m / 10 % 10));
    MCcislo[2]->goTo(m < 100 ? prazdna : m / 100);
}

}  // namespace

const stage::Registration here = stage::simulation<FranckHertz>("atom_franckhertz");

}  // namespace atom_franckhertz
