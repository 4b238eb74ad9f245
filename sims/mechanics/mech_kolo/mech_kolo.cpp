// Frames of reference on a bicycle. On the first screen a cyclist pedals on the spot; on the second
// one ride is seen twice, from the bike and from the roadside, with the path of a point of the bike
// in both.
#include <algorithm>

#include "common/run_buttons.h"
#include "common/store.h"
#include "sims/mechanics/mech_kolo/controls.h"
#include "sims/mechanics/mech_kolo/cyclist.h"
#include "sims/mechanics/mech_kolo/landscape.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mech_kolo {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{.width = 1280, .height = 800, .framesPerSecond = fps};
constexpr double velikost = 56;  // px: of the round buttons

// The first screen: where the bike stands alone, and where with its rider.
constexpr struct {
    Point misto;
    double meritko;
} samo{{1270, 775}, 1.1}, sJezdcem{{970, 780}, 0.65};

// The second one: two views, one above the other. Lengths in px.
constexpr double meritko = 0.3;          // of both bikes
constexpr double R = polomer * meritko;  // their wheels
constexpr double vyskaPohledu = 362;
constexpr double cesta1 = 346, cesta2 = 346;  // the road below the top of each view
constexpr double mistoKola = 790;             // where the bike stands in its own frame
constexpr double startKrajina = 0;            // where the landscape lies before it scrolls
constexpr double okraj = 10;                  // between the bike and the screen's edge
constexpr double cilRetezu = 2955;            // a chain link has been once around

class Kolo : public stage::Module {
public:
    Kolo();

private:
    void obrazovka1();
    void obrazovka2();
    void kresleni0();
    void kresleni();
    void konecJizdy();
    void kresliCary();
    void smazCary();
    void zapomenBod();
    double ujeto() const;                              // px that the bike has rolled
    void karta(double y, double sirka, double vyska);  // under the controls
    void tlacitkoKlikB0();
    void tlacitkoKlikOrange(Bod);
    void tlacitkoKlikG();
    void tlacitkoKlikY();
    void tlacitkoKlikR();
    void tlacitkoKlikB();
    void tlacitkoKlikInterval(double zmena);

    Model model;
    bool kreslit = false;   // the model runs
    bool STOP = false;      // the ride has ended
    Bod coKreslit = zadny;  // the traced point

    // From bottom to top: the bike's frame, then the landscape's.
    Item& atelier = add("atelier");
    Item& dalky1 = add("dalky1");
    Item& MCkrajina1 = add("MCkrajina1");
    Cyklista kolo1{*this, "1"};
    Item& MCpaprsek1 = add("MCpaprsek1");  // the path
    Item& MCstopa1 = add("MCstopa1");      // the traced point
    Item& dalky2 = add("dalky2");
    Item& MCkoloKrajina = add("MCkoloKrajina");
    Item& MCkrajina2 = MCkoloKrajina.add("MCkrajina2");
    Cyklista kolo2{MCkoloKrajina, "2"};
    Item& MCpaprsek2 = MCkoloKrajina.add("MCpaprsek2");
    Item& MCstopa2 = MCkoloKrajina.add("MCstopa2");
    Sipky& MCsipky = add<Sipky>("MCsipky", meritko);

    Item& panel = add("panel");
    kit::RunButtons beh{*this, {28, 732}, velikost};
    stage::Button& tlacitkoB = tlacitkoJezdce(*this, "tlacitkoB", 246, 732, velikost);
    stage::Button& tlacitkoB0 = tlacitkoJezdce(*this, "tlacitkoB0", 28, 22, velikost);
    SetRychlost& MCsetRychlost = add<SetRychlost>("MCsetRychlost");
    stage::Button& MCnext = kit::addArrowButton(*this, "MCnext", true, 1160, 22, 64);
    stage::Button& bLOGO = kit::addLogoButton(*this, 1160, 102);

    stage::EveryFrame akceKresleni0{*this, [this] {
                                        if (kreslit) kresleni0();
                                    }};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Kolo::Kolo() : Module(scena, 2) {
    landscape::atelier(atelier.art, scena.width, scena.height, samo.misto.y);
    landscape::dalky(dalky1.art, scena.width, vyskaPohledu, landscape::presah);
    landscape::dalky(dalky2.art, scena.width, vyskaPohledu, 0);
    dalky2.y = MCkoloKrajina.y = vyskaPohledu;
    const stage::Drawing veciUseku = landscape::stromyADomy();
    landscape::krajina(MCkrajina1, veciUseku, -mistoKola - landscape::presah,
                       cilRetezu + scena.width - mistoKola + okraj + landscape::presah,
                       vyskaPohledu - cesta1);
    landscape::krajina(MCkrajina2, veciUseku, -landscape::presah,
                       cilRetezu + 5 * okraj + landscape::presah,
                       scena.height - vyskaPohledu - cesta2 + landscape::presah);
    MCkrajina1.y = cesta1;
    MCkrajina2.y = cesta2;
    for (Item* stopa : {&MCstopa1, &MCstopa2}) {
        stopa->art.line(2, palette::card).fill(barvaStopy).circle(0, 0, 7).endFill().noLine();
    }
    MCsipky.moveTo(mistoKola, cesta1);
    bLOGO.setScale(MCnext.width() / bLOGO.width());

    using Items = std::initializer_list<Item*>;
    for (Item* item : Items{&atelier, &tlacitkoB0, &MCnext, &bLOGO}) hold(*item, 1, 1);
    for (Item* item : Items{&dalky1, &MCkrajina1, &MCpaprsek1, &MCstopa1, &dalky2, &MCkoloKrajina,
                            &MCsipky, &beh.tlacitkoG, &beh.tlacitkoY, &beh.tlacitkoR, &tlacitkoB}) {
        hold(*item, 2, 2);
    }

    MCsetRychlost.setScale(2);
    MCsetRychlost.bInterval1.onTap = [this](auto&) { tlacitkoKlikInterval(-10); };
    MCsetRychlost.bInterval2.onTap = [this](auto&) { tlacitkoKlikInterval(10); };
    rule(1, [this] { obrazovka1(); });
    rule(2, [this] { obrazovka2(); });
}

void Kolo::karta(double y, double sirka, double vyska) {
    panel.art.line(1, palette::rule).fill(palette::card, 0.95);
    panel.art.roundRect(16, y, sirka, vyska, 12).endFill().noLine();
}

// --- The first screen: pedalling on the spot

void Kolo::obrazovka1() {
    karta(12, 376, 76);
    MCsetRychlost.moveTo(160, 24);
    MCsetRychlost.ukaz(model.rychlost);
    kolo1.schovej();
    kolo1.postav(samo.misto, samo.meritko);
    akceKresleni0.start();
    MCnext.onTap = [this](auto&) { goTo(2); };
    tlacitkoB0.onTap = [this](auto&) { tlacitkoKlikB0(); };
    kreslit = true;
    model.predStart();
    kresleni0();
}

void Kolo::kresleni0() {
    model.krok();
    kolo1.natoc(model);
}

void Kolo::tlacitkoKlikB0() {
    kolo1.dalsiVzhled();
    const auto& [misto, velikost] = kolo1.jeVidet() ? sJezdcem : samo;
    kolo1.postav(misto, velikost);
}

void Kolo::tlacitkoKlikInterval(double zmena) {
    model.rychlost = std::clamp(model.rychlost + zmena, 20.0, 100.0);
    MCsetRychlost.ukaz(model.rychlost);
}

// --- The second screen: one ride in two frames of reference

void Kolo::obrazovka2() {
    akceKresleni0.stop();
    panel.art.clear();
    panel.art.line(4, palette::card).moveTo(-landscape::presah, vyskaPohledu);
    panel.art.lineTo(scena.width + landscape::presah, vyskaPohledu);
    karta(724, 600, 72);
    MCsetRychlost.moveTo(380, 734);
    model = {};
    MCsetRychlost.ukaz(model.rychlost);
    for (Cyklista* kolo : {&kolo1, &kolo2}) kolo->schovej();
    kolo1.postav({mistoKola, cesta1}, meritko);
    kolo2.postav({0, cesta2}, meritko);

    kit::ringWhile(beh.tlacitkoG, [this] { return kreslit; });
    beh.tlacitkoG.onTap = [this](auto&) { tlacitkoKlikG(); };
    beh.tlacitkoY.onTap = [this](auto&) { tlacitkoKlikY(); };
    beh.tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };
    tlacitkoB.onTap = [this](auto&) { tlacitkoKlikB(); };
    for (const Bod bod : {koleno, ventil, slapka, clanek}) {
        MCsipky.tlacitkoOrange[bod]->onTap = [this, bod](auto&) { tlacitkoKlikOrange(bod); };
    }
    akceKresleni.start();
    tlacitkoKlikR();
}

double Kolo::ujeto() const { return stage::radians(model.cas2) * R; }

void Kolo::kresleni() {
    model.krok();
    kolo1.natoc(model);
    kolo2.natoc(model);
    const double x = ujeto();
    const double poskok = 0.5 * std::sin(8 * model.cas2R());
    kolo1.posun({mistoKola, cesta1 + poskok});
    kolo2.posun({x, cesta2 + poskok});
    MCkrajina1.x = mistoKola - (x - MCkrajina2.x);

    if (x > scena.width - okraj && coKreslit == clanek) {  // the landscape moves on under the bike
        MCkoloKrajina.x -= R * stage::radians(pomer * model.rychlost * prirustek);
        if (x > cilRetezu) konecJizdy();
    } else if (x > scena.width + delka * meritko + okraj) {
        konecJizdy();
    }
    if (coKreslit != zadny) kresliCary();
}

void Kolo::konecJizdy() {
    STOP = true;
    kreslit = false;
    zapomenBod();
}

void Kolo::zapomenBod() {
    coKreslit = zadny;
    MCstopa1.visible = MCstopa2.visible = false;
}

// Both paths grow by one line; at the start the pens only move to the point.
void Kolo::kresliCary() {
    const double x = ujeto();
    const Point bod = model.misto(coKreslit) * meritko;
    const struct {
        Item &paprsek, &stopa;
        Point p;
    } cary[] = {{MCpaprsek1, MCstopa1, bod + Point{mistoKola, cesta1}},
                {MCpaprsek2, MCstopa2, bod + Point{x, cesta2}}};
    for (const auto& [paprsek, stopa, p] : cary) {
        stopa.moveTo(p);
        for (stage::Drawing* cara : {&paprsek.pen, &paprsek.art}) {
            x > 0 ? cara->lineTo(p) : cara->moveTo(p);
        }
    }
}

void Kolo::smazCary() {
    for (Item* paprsek : {&MCpaprsek1, &MCpaprsek2}) {
        paprsek->pen.clear();
        paprsek->art.clear();
    }
}

void Kolo::tlacitkoKlikOrange(Bod bod) {
    coKreslit = bod;
    if (bod == koleno && !kolo1.jeVidet()) {
        kolo1.ukaz(2);
        kolo2.ukaz(2);
    }
    smazCary();
    for (Item* paprsek : {&MCpaprsek1, &MCpaprsek2}) {
        paprsek->pen.line(5, palette::card, 0.7);  // a rim that sets it off from the picture
        paprsek->art.line(2, barvaStopy);
    }
    MCstopa1.visible = MCstopa2.visible = true;
    kresliCary();
    MCsipky.visible = false;
    kreslit = true;
}

void Kolo::tlacitkoKlikG() {
    if (STOP) return tlacitkoKlikR();
    if (model.cas <= 0) {
        zapomenBod();
        MCsipky.visible = false;
    }
    kreslit = !kreslit;
}

void Kolo::tlacitkoKlikY() {
    if (STOP) return tlacitkoKlikR();
    if (model.cas <= 0) {
        zapomenBod();
        MCsipky.visible = false;
    }
    kreslit = false;
    kresleni();
}

void Kolo::tlacitkoKlikR() {
    STOP = kreslit = false;
    MCsipky.visible = true;
    MCsipky.noha.visible = !kolo1.jeVidet();
    smazCary();
    MCstopa1.visible = MCstopa2.visible = false;
    MCkoloKrajina.x = startKrajina;
    model.predStart();
    kresleni();
}

void Kolo::tlacitkoKlikB() {
    kolo1.dalsiVzhled();
    kolo2.dalsiVzhled();
    MCsipky.noha.visible = !kolo1.jeVidet();
}

}  // namespace

const stage::Registration here = stage::simulation<Kolo>("mech_kolo");

}  // namespace mech_kolo
