// Pascal's law on a hydraulic jack: a small piston pumps oil under a large one, which lifts a car.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/colours.h"
#include "common/run_buttons.h"
#include "common/steps.h"
#include "common/vessel.h"
#include "sims/mechanics/common/car.h"
#include "stage/controls.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/time.h"

namespace mech_lis {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{460, 288};
constexpr double prirustek = 1.0 / 24;  // s: a step

// What leaves the small cylinder arrives in the large one: there the same oil rises less, as the
// square of the widths.
constexpr double amplituda = 15;     // px: half the small piston's way
constexpr double prumer1 = 12;       // px: the small piston
constexpr double prumer2 = 61;       // px: the large one
constexpr double prumerHrdla = 7;    // px: the tank's neck
constexpr double prumerNadrze = 67;  // px: the tank's body

// Px a cycle in a vessel as wide as this.
constexpr double zdvih(double prumer) {
    return 2 * amplituda * (prumer1 / prumer) * (prumer1 / prumer);
}
constexpr double POMER1 = zdvih(prumer2);       // px a cycle: the car goes up,
constexpr double POMER2 = zdvih(prumerHrdla);   // the oil in the neck down,
constexpr double POMER3 = zdvih(prumerNadrze);  // and then that in the body

constexpr int pocetZdvihuMax = 68;
constexpr double maxVzduch1 = 52;          // px: the neck's height
constexpr double maxVzduch2 = 32.7;        // px: the air in the body after the last stroke
constexpr double maxPist2 = -39.3;         // px: the large piston then
constexpr double vyskaOlejeTeceMax = 115;  // px: of the streams that drain

// The way of the oil, cut open: from the tank through the first valve to the pump, through the
// second one and the channel below to the large cylinder, up the drain, past its screw, and down
// into the tank again. Px.
constexpr double stul = 246;
constexpr double xVelky = 166, yVelky = 190, vrchVelkeho = 140;
constexpr double kanal = 221, dno = 235;  // the channel's ceiling and floor
constexpr double xNadrz = 274, hrdlo = 115, nadrz = hrdlo + maxVzduch1, dnoNadrze = 215;
constexpr double sani = 201;                      // the ceiling of the way to the pump
constexpr double xKlapka1 = 326, xKlapka2 = 322;  // the valves: in that way, in the channel
constexpr double xMaly = 350, xCep0 = 376, yPaky = 160, vrchPumpy = 162;
constexpr double podPistem = 23;  // from the lever's pin to the lower face of the small piston
constexpr double xOdtok = 208, yOdtok = 85, sroub = 130;  // the drain, its upper end, its screw
constexpr double pulOdtoku = 2.5;

constexpr stage::Colour vnitrek = 0xE4EBF1;
// Where the oil has one colour it has one pressure: deep under the load, pale in the open tank.
constexpr stage::Colour olejVolny = 0xF0CB7C, olejStlaceny = 0xD1831A;

// The demonstration: two pistons on one liquid.
constexpr double rychlost2 = 20;                          // px/s
constexpr double sirka11 = 20, sirka22 = 36;              // px
constexpr double x11 = 26, y11 = 36, x22 = 72, y22 = 84;  // px: where they stand at first
constexpr double maxPist11Y = 62, dnoUkazky = 130;        // px

class Lis : public stage::Module {
public:
    Lis();

private:
    void kresliVnitrek();
    void kresliSteny();
    void kresliPisty();
    void kresliUkazku();
    void postavOvladani();
    Film& klapka(const char* name, double x, double y, double vyska, double otevrena);
    Item& sloupec(const char* name, double x, double y, double sirka, stage::Colour);
    void srovnejOlej();  // under both pistons, and in the open drain
    void srovnejUkazku();
    void nastaveni();
    void umistiPumpu(double y);
    void pohybPaky();
    void pripravOdtok();
    bool ubyvaVzduch(double o);  // true: none is left
    void vratitPisty(double h);
    void pohybPistu12();
    void tlacitkoKlikR();

    bool kreslit = false;       // the lever works
    bool kreslit2 = false;      // the demonstration runs
    double posun = 0;           // px: the pin from the middle of its way, down
    int smer = 1;               // of the pin: 1 down, -1 up
    int rychlost = 100;         // px/s: of the pin
    int pocetZdvihu = 0;        // strokes up and down, together
    double pist1Pred = 0;       // px: the small piston's y a step ago
    double poziceSroub = 0;     // px: x of the closed screw
    kit::Steps odtok;           // the oil drains
    double vyskaOlejeTece = 3;  // px: of the idle streams, which are not seen
    bool vzduch1 = false;       // the neck is empty

    // When the draining began, px: the pistons' y, the depth of the air in the tank. Then how far
    // the large piston sank while the screw opened.
    double pozicePistu1 = 0;
    double pozicePistu2 = 0;
    double velikostVzduchu2 = 0;
    double rozdilPistu2 = 0;

    // From back to front: what is in the steel, the steel, what works on it.
    Item &MCvzduch1 = sloupec("MCvzduch1", xNadrz, hrdlo, prumerHrdla, vnitrek),
         &MCvzduch2 = sloupec("MCvzduch2", xNadrz, nadrz, prumerNadrze, vnitrek);
    Item &MColej1 = sloupec("MColej1", xNadrz, yOdtok, 3, olejVolny),
         &MColej2 = sloupec("MColej2", xNadrz - 1.8, yOdtok, 2, olejVolny),
         &MColej3 = sloupec("MColej3", xNadrz + 1.8, yOdtok, 2, olejVolny);
    Item &olejVelky = sloupec("olejVelky", xVelky, dno, prumer2 + 2, olejStlaceny),
         &olejPumpy = add("olejPumpy");    // between the valves
    Item& olejOdtoku = add("olejOdtoku");  // behind the open screw
    Item &MCpist2 = add("MCpist2"), &MCauto = MCpist2.add("MCauto");
    kit::Car vuz{MCauto};
    Item& MCpist1 = add("MCpist1");
    Film &MCklapka1 = klapka("MCklapka1", xKlapka1, sani, dnoNadrze - sani, -64),
         &MCklapka2 = klapka("MCklapka2", xKlapka2, kanal, dno - kanal, 64);
    Film& MCsroub = add<Film>(
        "MCsroub", 2,
        [](Drawing& art, int stav) {  // its tip at (0, 0), its head to the right
            kit::plate(art, {0, -2.5, 31, 5}, 1, palette::steel);
            kit::plate(art, {30, -8, 7, 16}, 2, palette::brass);
            const double drazka = stav == 1 ? -3 : 3;
            art.line(1.25, 0x6B4E17).moveTo(31, drazka).lineTo(36, drazka).noLine();
        },
        false);
    Item &steny = add("steny"), &MCpaka = add("MCpaka"), &MCcep0 = add("MCcep0"),
         &MCcep = add("MCcep");
    // The forces stand before the glass.
    Item &vodaUkazky = add("vodaUkazky"), &stenyUkazky = add("stenyUkazky"),
         &MCpist11 = add("MCpist11"), &MCpist22 = add("MCpist22");
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 110);
    kit::RunButtons jack{*this, {8, 251}, 32};
    stage::Button &tlacitkoG2 = kit::addRunButton(*this, "tlacitkoG2", kit::Run::go, 9, 146, 28),
                  &tlacitkoY2 = kit::addRunButton(*this, "tlacitkoY2", kit::Run::step, 41, 146, 28),
                  &tlacitkoR2 =
                      kit::addRunButton(*this, "tlacitkoR2", kit::Run::reset, 73, 146, 28);
    stage::Button& bTeorie = kit::addTheoryButton(*this, "bTeorie", 416, 249, 36);
    Item& MCteorie = add("MCteorie");
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) pohybPaky();
                                       odtok.frame();
                                       if (kreslit2) pohybPistu12();
                                       srovnejOlej();
                                   }};
};

Lis::Lis() : Module(scena) {
    kit::room(*this, stul);
    kit::shadow(*this, {260, stul}, 281);
    kresliVnitrek();
    kresliSteny();
    kresliPisty();
    kresliUkazku();
    postavOvladani();
    nastaveni();
    akceKresleni.start();
}

Item& Lis::sloupec(const char* name, double x, double y, double sirka, stage::Colour barva) {
    Item& item = add(name);
    item.moveTo(x, y);
    item.art.fill(barva).rect(-sirka / 2, 0, sirka, 100).endFill();
    item.setHeight(0);
    return item;
}

// A flap that hangs from the ceiling of a channel and lets the oil push it open: at once, since a
// fast stroke is over after four frames.
Film& Lis::klapka(const char* name, double x, double y, double vyska, double otevrena) {
    constexpr int snimku = 3;
    Film& film = add<Film>(name, 2 * snimku, Film::Draw{}, false);
    film.moveTo(x, y);
    film.label(1, "start1");
    film.label(snimku + 1, "start2");
    Item& deska = film.add("");
    deska.art.line(4, palette::force).moveTo(0, 2).lineTo(0, vyska - 2).noLine();
    kit::ball(deska.art, 0, 0, 2.5, palette::steel);
    for (int konec : {snimku, 2 * snimku}) film.rule(konec, [&film] { film.stop(); });
    film.pose([&deska, otevrena](int f) {
        const double t = (f - 1) % snimku / double(snimku - 1);
        deska.rotation = otevrena * (f <= snimku ? t : 1 - t);
    });
    return film;
}

// The bores behind all, and the oil that always fills them.
void Lis::kresliVnitrek() {
    const double vlevo = xVelky - prumer2 / 2, vpravo = xMaly + prumer1 / 2,
                 nadrzVlevo = xNadrz - prumerNadrze / 2;
    kit::plate(art, {vlevo - 16, dno + 3, vpravo - vlevo + 60, stul - dno - 3}, 3, 0x5F6B77);
    art.fill(vnitrek)
        .rect(vlevo, vrchVelkeho, prumer2, dno - vrchVelkeho)
        .rect(xMaly - prumer1 / 2, vrchPumpy, prumer1, dno - vrchPumpy)
        .endFill();
    art.fill(vnitrek)
        .rect(xOdtok - pulOdtoku, yOdtok - 5, 2 * pulOdtoku, sroub - yOdtok + 5)
        .endFill()
        .fill(vnitrek)
        .rect(xOdtok, yOdtok - 5, xNadrz + pulOdtoku + 2 - xOdtok, 5)
        .endFill();
    // Under the large piston and in the drain, then in the tank up to the first valve.
    const std::pair<stage::Colour, stage::Rect> plne[] = {
        {olejStlaceny, {vlevo, kanal, vpravo - vlevo, dno - kanal}},
        {olejStlaceny, {xOdtok - pulOdtoku, sroub, 2 * pulOdtoku, kanal - sroub}},
        {olejVolny, {xNadrz - prumerHrdla / 2, hrdlo, prumerHrdla, nadrz - hrdlo}},
        {olejVolny, {nadrzVlevo, nadrz, prumerNadrze, dnoNadrze - nadrz}},
        {olejVolny, {nadrzVlevo, sani, vpravo - nadrzVlevo, dnoNadrze - sani}}};
    for (const auto& [barva, r] : plne)
        art.fill(barva).rect(r.x - 1, r.y, r.width + 2, r.height).endFill();  // into the wall
    olejOdtoku.art.fill(olejVolny)
        .rect(xOdtok - pulOdtoku, yOdtok - 5, 2 * pulOdtoku, sroub - yOdtok + 5)
        .endFill();
    olejOdtoku.art.fill(olejVolny)
        .rect(xOdtok, yOdtok - 5, xNadrz + pulOdtoku + 2 - xOdtok, 5)
        .endFill();
}

// Each face has the oil at its left hand.
void Lis::kresliSteny() {
    const double vlevo = xVelky - prumer2 / 2, vpravo = xVelky + prumer2 / 2;
    const double pumpaVlevo = xMaly - prumer1 / 2, pumpaVpravo = xMaly + prumer1 / 2;
    const double nadrzVlevo = xNadrz - prumerNadrze / 2, nadrzVpravo = xNadrz + prumerNadrze / 2;
    const double hrdloVlevo = xNadrz - prumerHrdla / 2, hrdloVpravo = xNadrz + prumerHrdla / 2;
    const double odtokVlevo = xOdtok - pulOdtoku, odtokVpravo = xOdtok + pulOdtoku;
    const double ustiVlevo = xNadrz - pulOdtoku - 1, ustiVpravo = xNadrz + pulOdtoku + 1;
    Drawing& d = steny.art;
    const auto stena = [&d](const kit::Face& lic, double tloustka) {
        kit::metalWall(d, lic, tloustka, 0x9AA7B4);
    };
    stena({{vlevo, vrchVelkeho}, {vlevo, dno}, {pumpaVpravo, dno}, {pumpaVpravo, vrchPumpy}}, 5);
    stena({{ustiVpravo, yOdtok + 5},
           {ustiVpravo, yOdtok - 5},
           {odtokVlevo, yOdtok - 5},
           {odtokVlevo, kanal},
           {vpravo, kanal},
           {vpravo, vrchVelkeho}},
          4);
    stena({{odtokVpravo, dnoNadrze},
           {odtokVpravo, yOdtok},
           {ustiVlevo, yOdtok},
           {ustiVlevo, yOdtok + 5}},
          4);
    stena({{hrdloVlevo, hrdlo}, {hrdloVlevo, nadrz}, {nadrzVlevo, nadrz}, {nadrzVlevo, dnoNadrze}},
          4);
    stena({{pumpaVlevo, vrchPumpy},
           {pumpaVlevo, sani},
           {nadrzVpravo, sani},
           {nadrzVpravo, nadrz},
           {hrdloVpravo, nadrz},
           {hrdloVpravo, hrdlo}},
          4);
    // What parts the tank and the way to the pump from the channel below.
    kit::plate(d, {odtokVpravo, dnoNadrze, pumpaVlevo - odtokVpravo, kanal - dnoNadrze}, 1,
               0x9AA7B4);
    // The valves' seats, on the side that each closes against.
    constexpr double sedlo = 5, pulKlapky = 2;  // px
    kit::plate(d, {xKlapka1 - pulKlapky - sedlo, dnoNadrze - sedlo, sedlo, sedlo + 1}, 0.5,
               0x9AA7B4);
    kit::plate(d, {xKlapka2 + pulKlapky, dno - sedlo, sedlo, sedlo + 1}, 0.5, 0x9AA7B4);
    kit::plate(d, {odtokVpravo + 1, sroub - 7, 20, 14}, 2, 0x7C8A97);  // the screw's thread
    kit::plate(d, {xCep0 - 5, yPaky - 4, 10, dno + 8 - yPaky}, 2, 0x7C8A97);
}

void Lis::kresliPisty() {
    constexpr double plosina = 79;  // y of the platform at first
    MCpist2.moveTo(xVelky, yVelky);
    kit::plate(MCpist2.art, {-8, plosina - yVelky, 16, yVelky - plosina + 2}, 2, palette::steel);
    kit::plate(MCpist2.art, {-prumer2 / 2, 0, prumer2, 12}, 1.5, palette::steel);
    kit::plate(MCpist2.art, {-32, plosina - yVelky, 64, 7}, 2, palette::rubber);
    MCauto.y = plosina - yVelky;
    MCauto.scaleX = -0.66;  // it looks to the right
    MCauto.scaleY = 0.66;
    MCpist1.moveTo(xMaly, yPaky);
    kit::plate(MCpist1.art, {-2, 0, 4, podPistem - 4}, 1, palette::steel);
    kit::plate(MCpist1.art, {-prumer1 / 2, podPistem - 6, prumer1, 8}, 1, palette::steel);
    MCsroub.moveTo(xOdtok - pulOdtoku, sroub);
    poziceSroub = MCsroub.x;

    // The lever hangs on its own y axis, its arm to the pump pointing up that axis.
    MCpaka.moveTo(xCep0, yPaky);
    MCcep0.moveTo(xCep0, yPaky);
    MCcep.moveTo(xMaly, yPaky);
    kit::plate(MCpaka.art, {-3, -30, 6, 92}, 2.5, 0xD64541);
    kit::plate(MCpaka.art, {-4.5, 40, 9, 30}, 4, palette::rubber);
    Drawing ruka;
    kit::hand(ruka, 26);
    MCpaka.art.add(ruka, stage::at(0, 56));
    kit::ball(MCcep0.art, 0, 0, 3.5, palette::steel);
    kit::ball(MCcep.art, 0, 0, 3, palette::steel);
}

// Two pistons of different widths on one liquid.
void Lis::kresliUkazku() {
    kit::card(art, {4, 6, 100, 174});
    constexpr double vrch = 18, strop = dnoUkazky - 10, p1 = sirka11 / 2, p2 = sirka22 / 2;
    kit::glassWall(
        stenyUkazky.art,
        {{x11 - p1, vrch}, {x11 - p1, dnoUkazky}, {x22 + p2, dnoUkazky}, {x22 + p2, vrch}}, 4);
    kit::glassWall(stenyUkazky.art,
                   {{x22 - p2, vrch}, {x22 - p2, strop}, {x11 + p1, strop}, {x11 + p1, vrch}}, 4);
    const auto pist = [](Item& item, double x, double y, double sirka) {
        item.moveTo(x, y);
        kit::plate(item.art, {-sirka / 2, -7, sirka, 7}, 1, palette::steel);
    };
    pist(MCpist11, x11, y11, sirka11);
    pist(MCpist22, x22, y22, sirka22);
    // The forces stand to each other as the pistons' areas do.
    constexpr double sila = 16, pomer = (sirka22 * sirka22) / (sirka11 * sirka11);  // px
    constexpr double hrot = 8, pismo = 10;                                          // px
    const auto sipka = [](Drawing& d, const char* jmeno, double x, double od, double po) {
        const double dolu = po > od ? 1 : -1;
        d.line({.width = 3, .colour = palette::force, .cap = stage::Cap::flat});
        d.moveTo(x, od).lineTo(x, po - dolu * hrot * 0.7).noLine();
        Drawing spicka;
        kit::arrowHead(spicka, palette::force, 90 * dolu, hrot);
        d.add(spicka, stage::at(x, po));
        d.add(stage::formula(jmeno, pismo, palette::force),
              stage::at(x + 4, (od + po) / 2 - 0.6 * pismo));
    };
    constexpr double naPistu = -8;  // px: just above a piston
    sipka(MCpist11.art, "F_1", -6, naPistu - sila, naPistu);
    sipka(MCpist22.art, "F_2", -4, naPistu, naPistu - sila * pomer);
    srovnejUkazku();
}

void Lis::srovnejUkazku() {
    Drawing& d = vodaUkazky.art;
    d.clear();
    d.fill(palette::water);
    const double vlevo = x11 - sirka11 / 2, vpravo = x22 + sirka22 / 2, strop = dnoUkazky - 10;
    d.polygon({{vlevo, MCpist11.y},
               {vlevo, dnoUkazky},
               {vpravo, dnoUkazky},
               {vpravo, MCpist22.y},
               {vpravo - sirka22 - 1, MCpist22.y},  // into the walls
               {vpravo - sirka22 - 1, strop},
               {vlevo + sirka11 + 1, strop},
               {vlevo + sirka11 + 1, MCpist11.y}});
    d.endFill();
}

void Lis::postavOvladani() {
    constexpr double y = 267;  // the middle of the bench
    kit::card(art, {136, y - 16, 204, 32});
    // Slow at the left, fast at the right.
    art.line(2, palette::softInk);
    for (const double x : {150.0, 304.0, 312.0, 320.0})
        art.polyline({{x, y - 5}, {x + 5, y}, {x, y + 5}});
    art.noLine();
    MCscroll1.moveTo(174, y);
    MCscroll1.setRange(0, 200, 100);
    MCscroll1.setThumb(20);
    MCscroll1.onChange = [this](double v) { rychlost = stage::cut(v); };

    bTeorie.onTap = [this](auto&) { MCteorie.visible = !MCteorie.visible; };
    MCteorie.moveTo(294, 10);
    MCteorie.visible = false;
    kit::card(MCteorie.art, {0, 0, 140, 66});
    MCteorie.art.addCentred(stage::formula("p = {F_1}/{S_1} = {F_2}/{S_2}", 17, palette::ink),
                            {70, 33});
    raise(MCteorie);

    kit::ringWhile(jack.tlacitkoG, [this] { return kreslit && pocetZdvihu < pocetZdvihuMax; });
    jack.tlacitkoG.onTap = [this](auto&) {
        if (odtok.over()) kreslit = true;
    };
    jack.tlacitkoY.onTap = [this](auto&) {
        if (odtok.over()) {
            kreslit = false;
            pohybPaky();
        }
    };
    jack.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    kit::ringWhile(tlacitkoG2, [this] { return kreslit2; });
    tlacitkoG2.onTap = [this](auto&) { kreslit2 = true; };
    tlacitkoY2.onTap = [this](auto&) {
        kreslit2 = false;
        pohybPistu12();
    };
    tlacitkoR2.onTap = [this, y1 = MCpist11.y, y2 = MCpist22.y](auto&) {
        kreslit2 = false;
        MCpist11.y = y1;
        MCpist22.y = y2;
        srovnejUkazku();
    };
}

void Lis::nastaveni() {
    smer = 1;
    MCvzduch1.setHeight(0);
    MCvzduch2.setHeight(0);
    posun = -amplituda;
    MCpist2.y = yVelky;
    vzduch1 = false;
    poziceSroub = MCsroub.x;
    umistiPumpu(yPaky + posun);
    MCklapka1.goTo("start1");
    MCklapka2.goTo("start2");
    pist1Pred = MCpist1.y;
    pocetZdvihu = 0;
    for (Item* proud : {&MColej1, &MColej2, &MColej3}) proud->setHeight(vyskaOlejeTece);
    srovnejOlej();
    vuz.paint(kit::HSB2RGB(std::floor(550 * stage::random()) * 320 / 550, 100, 100));
}

void Lis::srovnejOlej() {
    olejVelky.y = MCpist2.y + 10;
    olejVelky.setHeight(kanal + 1 - olejVelky.y);

    // What the pump draws is as free as the tank's oil, what it presses bears the car with the
    // rest.
    const double vlevo = xMaly - prumer1 / 2, vpravo = xMaly + prumer1 / 2,
                 pist = MCpist1.y + podPistem;
    olejPumpy.pen.clear();
    olejPumpy.pen.fill(smer > 0 && odtok.over() ? olejStlaceny : olejVolny)
        .polygon({{vlevo - 1, pist},
                  {vlevo - 1, sani},
                  {xKlapka1, sani},
                  {xKlapka1, dnoNadrze},
                  {vlevo, dnoNadrze},
                  {vlevo, kanal},
                  {xKlapka2, kanal},
                  {xKlapka2, dno},
                  {vpravo, dno},
                  {vpravo, pist}})
        .endFill();
    for (Item* proud : {&MColej1, &MColej2, &MColej3})
        proud->visible = proud->height() > vyskaOlejeTece;
    olejOdtoku.visible = MColej1.visible;
}

void Lis::umistiPumpu(double y) {
    MCpaka.rotation = 270 - stage::degrees(std::atan2(y - yPaky, xCep0 - xMaly));
    MCcep.y = MCpist1.y = y;
}

void Lis::pohybPaky() {
    if (pocetZdvihu >= pocetZdvihuMax) return;
    posun += smer * rychlost * prirustek;
    if (std::abs(posun) > amplituda) {
        const bool dole = posun > 0;
        posun = dole ? amplituda : -amplituda;
        smer = dole ? -1 : 1;
        ++pocetZdvihu;
        MCklapka1.goPlay(dole ? "start1" : "start2");
        MCklapka2.goPlay(dole ? "start2" : "start1");
    }
    umistiPumpu(yPaky + posun);

    const double y = MCpist1.y, cyklu = pocetZdvihu / 2,
                 podil = (y - yPaky + amplituda) / (2 * amplituda);
    if (smer < 0 &&
        y < pist1Pred) {  // oil is drawn from the tank: first from its neck, then from its body
        const double n = cyklu + 1 - podil;
        if (!vzduch1 && n * POMER2 < maxVzduch1) {
            MCvzduch1.setHeight(n * POMER2);
        } else {
            vzduch1 = true;
            MCvzduch1.setHeight(maxVzduch1);
            MCvzduch2.setHeight(n * POMER3);
        }
    } else if (smer > 0 && y > pist1Pred) {
        MCpist2.y = yVelky - (cyklu + podil) * POMER1;
    }
    pist1Pred = y;
}

bool Lis::ubyvaVzduch(double o) {
    const double vzduch = MCvzduch2.height();
    // The stream has not reached the oil.
    if (MColej1.y + MColej1.height() <= MCvzduch2.y + vzduch) return false;
    const double zbyva = std::max(vzduch - o, 0.0);
    MCvzduch2.setHeight(zbyva);
    vratitPisty(zbyva);
    return zbyva == 0;
}

// The oil runs back into the tank.
void Lis::pripravOdtok() {
    constexpr double otevreny = 24, tece = 18, klapky = 23;  // px that the screw is open
    const auto otocSroub = [this](double o) {
        MCsroub.x += o;
        MCsroub.goTo(3 - MCsroub.frame());
    };
    odtok = {};
    odtok.until([this, otocSroub] {
        const double o = MCsroub.x + 1 - poziceSroub;
        otocSroub(1);
        if (o > tece) {
            MColej1.setHeight(MColej1.height() + 2);
            if (MCpist2.y < yVelky - 0.2) MCpist2.y += 0.2;
        }
        if (o > klapky) {
            MCklapka1.goTo("start2");
            MCklapka2.goTo("start1");
            rozdilPistu2 = MCpist2.y - pozicePistu2;
        }
        return o >= otevreny;
    });
    // One stream after the other gets as long as it can, and the air goes faster with each.
    const auto roste = [this](Item& proud, double o, double vzduch) {
        if (ubyvaVzduch(vzduch) || proud.height() >= vyskaOlejeTeceMax) return true;
        proud.setHeight(proud.height() + o);
        return false;
    };
    odtok.until([this, roste] { return roste(MColej1, 5, 0.05); });
    odtok.until([this, roste] { return roste(MColej2, 10, 0.1); });
    odtok.until([this] { return ubyvaVzduch(1); });
    odtok.until([this, otocSroub] {
        MColej3.setHeight(MColej1.height());
        otocSroub(-1);
        if (MCsroub.x > poziceSroub) return false;
        MCsroub.x = poziceSroub;
        return true;
    });
    odtok.once([this] { nastaveni(); });
}

void Lis::vratitPisty(double h) {
    MCpist2.y = std::min(yVelky + maxPist2 * h / maxVzduch2 + rozdilPistu2, yVelky);
    const double nahore = yPaky - amplituda, V = velikostVzduchu2;
    umistiPumpu(V == 0 ? nahore
                       : std::max(pozicePistu1 - (pozicePistu1 - nahore) * (V - h) / V, nahore));
}

void Lis::tlacitkoKlikR() {
    if (MCvzduch1.height() <= 0) return;
    pozicePistu1 = MCpist1.y;
    pozicePistu2 = MCpist2.y;
    velikostVzduchu2 = MCvzduch2.height();
    kreslit = false;
    pripravOdtok();
}

void Lis::pohybPistu12() {
    const double d = rychlost2 * prirustek;
    if (MCpist11.y + d > maxPist11Y) {
        kreslit2 = false;
        return;
    }
    MCpist11.y += d;
    MCpist22.y -= d * (sirka11 * sirka11) / (sirka22 * sirka22);
    srovnejUkazku();
}

}  // namespace

const stage::Registration here = stage::simulation<Lis>("mech_lis");

}  // namespace mech_lis
