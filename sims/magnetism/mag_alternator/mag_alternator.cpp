// An alternator and a dynamo: the magnetic flux through a turning coil and the voltage that its
// change induces.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "sims/magnetism/common/generator_run.h"
#include "sims/magnetism/mag_alternator/machine.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mag_alternator {
namespace {

using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

enum Stav { nacteni = 1, alternator, dynamo };

constexpr double plnaRychlost = 80;           // the slider's units
constexpr double pomerOtacek = 20;            // of them turn the coil one picture a step
constexpr double maxX = 200;                  // px: the graphs' width
constexpr double maxYFi1 = 30, maxYFi2 = 50;  // px: amplitudes of the flux and the voltage
constexpr Point stred{172, 132};              // the machine's middle
constexpr stage::Colour stridavy = 0xA9B4BE;  // leads whose plus changes its side

// Slower it stands: a revolution wouldn't fit into the graphs.
constexpr double minRychlost = POCET * pomerOtacek / maxX;

// A graph's ground with its axes, `vyska` px up and down.
Item& graf(Item& scena, const char* jmeno, Point pocatek, double vyska, const char* velicina,
           stage::Colour barva) {
    Item& item = scena.add(jmeno);
    item.moveTo(pocatek);
    kit::card(item.art, {-42, -vyska - 12, 264, 2 * vyska + 20});
    kit::arrow(item.art, {0, vyska}, {0, -vyska - 4}, palette::ink, 1.25);
    kit::arrow(item.art, {-4, 0}, {maxX + 16, 0}, palette::ink, 1.25);
    item.art.add(stage::formula(velicina, 18, barva), stage::at(-26, -vyska - 4));
    item.art.add(stage::formula("t", 16, palette::ink), stage::at(maxX + 8, 4));
    return item;
}

class Alternator : public stage::Module {
public:
    Alternator();

private:
    void postavOvladani();
    void zobraz();  // the screen that was entered
    void nastaveni();
    void kresleni();
    void obarvi();
    double rychlost() const { return MCscroll1.value(); }
    Stroj& MCrotor() { return frame() == dynamo ? MCdynamo : MCalternator; }

    bool magnetModry = true, ukazatIndukce = false;
    bool PODRUHE = false;  // the curves are drawn; only their markers run on
    double otocka = 0;     // pictures that the coil has turned since the graphs began
    int pocetOtacek = 0;   // revolutions that fit into the graphs
    double xFi = 0;        // px: how far it has come there

    Film& MCpodkovaModra = add<Film>("MCpodkovaModra", 2, kresliPodkovu, false);
    Stroj &MCalternator = add<Stroj>("MCalternator", false),
          &MCdynamo = add<Stroj>("MCdynamo", true);
    Item &MCkartacekA1 = add("MCkartacekA1"), &MCkartacekA2 = add("MCkartacekA2"),
         &MCkartacekD1 = MCdynamo.add("MCkartacekD1"), &MCkartacekD2 = add("MCkartacekD2");
    Film& MCgalvanometr = add<Film>("MCgalvanometr", dilku, kresliGalvanometr, false);
    kit::Krivka tok{graf(*this, "MCgraf1", {408, 62}, 36, "Phi", 0xFF0000), "", 0xFF0000},
        napeti{graf(*this, "MCgraf2", {408, 182}, 56, "U", 0x0000FF), "", 0x0000FF};
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 176.0);
    Film& bMagnet = add<Film>(
        "bMagnet", 2, [](stage::Drawing& d, int barva) { kit::kresliBarvyMagnetu(d, barva, true); },
        false);
    stage::Button &tlacitkoI = add<stage::Button>("tlacitkoI", "", 48, 44),
                  &MCtamzpet = add<stage::Button>("MCtamzpet", "", 48, 44);
    kit::GeneratorRun beh{
        *this,
        MCscroll1,
        434,
        300,
        {.nastaveni = [this] { nastaveni(); },
         .kresleni = [this] { kresleni(); },
         .tociSe = [this] { return rychlost() >= minRychlost; },
         .skryjStopy = [this] { tok.MCstopa.visible = napeti.MCstopa.visible = false; }}};
};

Alternator::Alternator() : Module({640, 400}, dynamo) {
    kit::room(*this, 212);
    kit::shadow(*this, {150, 234}, 276);
    kit::shadow(*this, {300, 342}, 134);
    for (Item* dil : {(Item*)&MCpodkovaModra, (Item*)&MCalternator, (Item*)&MCdynamo})
        dil->moveTo(stred);
    MCgalvanometr.moveTo(300, 322);
    const struct {
        Item& kartacek;
        bool dynamo, prvni;
    } kartacky[] = {{MCkartacekA1, false, true},
                    {MCkartacekA2, false, false},
                    {MCkartacekD1, true, true},
                    {MCkartacekD2, true, false}};
    for (const auto& k : kartacky) {
        kresliKartacek(k.kartacek.art, !k.prvni);
        k.kartacek.moveTo(kartacek(k.dynamo, k.prvni) +
                          (&k.kartacek == &MCkartacekD1 ? Point{} : stred));
        // Its lead to the meter, behind the other one's.
        const Point od{k.prvni ? 18.0 : -18.0, 0};
        const Point doma =
            Point{k.prvni ? 324.0 : 276.0, 268} - stred - kartacek(k.dynamo, k.prvni);
        const stage::Colour barva = !k.dynamo ? stridavy : k.prvni ? kit::toPlus : kit::toMinus;
        kit::Lead({od, {0, 1}}, {doma.y - (k.prvni ? 30 : 20)}, {doma, {0, -1}})
            .draw(k.kartacek.art, barva);
    }
    postavOvladani();
    for (const int stav : {alternator, dynamo}) rule(stav, [this] { zobraz(); });
    goTo(alternator);
}

void Alternator::postavOvladani() {
    MCscroll1.setRange(0, plnaRychlost, 20);

    beh.tlacitkoY->onTap = [this](auto&) {
        beh.kreslit = !beh.kreslit;
        if (rychlost() < minRychlost) beh.zastav();
    };

    tlacitkoI.moveTo(462, 344);
    tlacitkoI.setLook([](stage::Drawing& d, stage::ButtonState) {
        kit::card(d, {0, 0, 48, 44});
        for (const double y : {12.0, 22.0, 32.0}) kit::arrow(d, {7, y}, {41, y}, palette::field, 2);
    });
    tlacitkoI.onTap = [this](auto&) {
        MCrotor().MCindukce.visible = ukazatIndukce = !ukazatIndukce;
    };
    bMagnet.moveTo(522, 344);
    bMagnet.handCursor = true;
    bMagnet.onTap = [this](auto&) {
        magnetModry = !magnetModry;
        obarvi();
    };
    MCtamzpet.moveTo(582, 344);
    MCtamzpet.onTap = [this](auto&) { goTo(frame() == alternator ? dynamo : alternator); };
}

void Alternator::zobraz() {
    const bool stridavy = frame() == alternator;
    MCalternator.visible = MCkartacekA1.visible = MCkartacekA2.visible = stridavy;
    MCdynamo.visible = MCkartacekD2.visible = !stridavy;
    MCrotor().MCindukce.visible = ukazatIndukce;
    // The button shows the voltage that the other machine gives.
    MCtamzpet.setLook([stridavy](stage::Drawing& d, stage::ButtonState) {
        kit::card(d, {0, 0, 48, 44});
        d.line(1, palette::softInk).moveTo(7, 22).lineTo(41, 22).line(2.5, 0x0000FF).moveTo(7, 22);
        for (int i = 1; i <= 34; ++i) {
            const double y = 12 * std::sin(2 * stage::pi * i / 34);
            d.lineTo(7 + i, 22 - (stridavy ? std::abs(y) : y));
        }
        d.noLine();
    });
    obarvi();
    nastaveni();
}

void Alternator::obarvi() {
    for (Film* film : {&MCpodkovaModra, &MCrotor().MCmodre1, &MCrotor().MCmodre2, &bMagnet})
        film->goTo(magnetModry ? 1 : 2);
}

void Alternator::nastaveni() {
    xFi = otocka = 0;
    PODRUHE = false;
    MCrotor().goTo(1);
    // px: a revolution, as the graphs grow by 1 a step. A speed that turns nothing has none.
    const double LAMBDA = POCET * pomerOtacek / std::max(rychlost(), minRychlost);
    pocetOtacek = std::max(1, int(maxX / LAMBDA));
    tok.zacni(-maxYFi1);
    napeti.zacni(0);
    MCgalvanometr.goTo(nula);
    beh.pokracuj();
}

void Alternator::kresleni() {
    const double v = rychlost();
    if (v < minRychlost) return;
    otocka += v / pomerOtacek;
    ++xFi;
    if (otocka >= pocetOtacek * POCET) {  // the graphs are full
        PODRUHE = true;
        xFi = otocka = 0;
    }
    MCrotor().goTo(int(stage::rounded(otocka)) % POCET + 1);

    Item* const kartacky[2][2] = {{&MCkartacekA2, &MCkartacekA1}, {&MCkartacekD2, &MCkartacekD1}};
    for (Item* k : kartacky[frame() == dynamo])
        if (stage::random() > 0.8) k->rotation = k->rotation == 0 ? 0.3 : 0;

    // The flux is greatest while the coil stands upright, as it does at first; its change induces
    // the voltage.
    const double uhel = 2 * stage::pi * otocka / POCET;
    tok.bod(xFi, -std::cos(uhel) * maxYFi1, !PODRUHE);
    double y = -std::sin(uhel) * maxYFi2 * v / plnaRychlost;
    // The commutator turns the voltage over at every zero.
    if (frame() == dynamo) y = std::fmod(otocka, POCET / 2.0) < v / pomerOtacek ? 0 : -std::abs(y);
    napeti.bod(xFi, y, !PODRUHE);
    MCgalvanometr.goTo(int(nula - (nula - 1) * y / maxYFi2));
}

}  // namespace

const stage::Registration here = stage::simulation<Alternator>("mag_alternator");

}  // namespace mag_alternator
