// Length contraction. Einstein's truck is shortened by its speed, and its light runs over the road:
// it has to catch the front mirror, but meets the rear one halfway. Newton's truck keeps its length
// and takes its light along.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/dashes.h"
#include "sims/relativity/common/speed_handle.h"
#include "sims/relativity/str_kontrakce/lines.h"
#include "sims/relativity/str_kontrakce/truck.h"
#include "stage/controls.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace str_kontrakce {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double SVETLO = 40;             // px a frame: the light
constexpr double nejvyssi = 230'000'000;  // m/s: that the handle gives
constexpr double sirkaSceny = 800;
constexpr double yNewton = 178, yEinstein = 320;  // px: where the light runs
constexpr double podKoly = 55;                    // px from there down to the road
constexpr double konecJizdy = 960;                // px: where a truck is taken back
constexpr int nejdele = 120;                      // frames: at most, to come and to leave
constexpr double xNahledu = 242;                  // px
constexpr double mimo = -500;                     // px: where what is not needed waits

constexpr stage::Colour barvaNewton = palette::velocity, barvaEinstein = 0xE8912D;
constexpr stage::Colour barvaSvetla = 0xE02020, barvaDrahy = palette::velocity;
constexpr stage::Colour barvaDelky = palette::position;

// What the speed makes of lengths and times.
struct Zkraceni {
    double POSUN = 5;  // px a frame: the trucks
    double BETA() const { return std::sqrt(1 - POSUN * POSUN / (SVETLO * SVETLO)); }
    double ZKRACENA() const { return delkaHodin * BETA(); }  // px between the mirrors
    double VLEVO2() const { return VLEVO * BETA(); }
    double VPRAVO2() const { return VPRAVO * BETA(); }

    // Frames of Einstein's light on its way out and back, and px of the road that it covers.
    double CAS11() const { return ZKRACENA() / (SVETLO - POSUN); }
    double CAS12() const { return ZKRACENA() / (SVETLO + POSUN); }
    double NDELKA1() const { return POSUN * CAS11() + ZKRACENA(); }
    double NDELKA11() const { return ZKRACENA() - POSUN * CAS12(); }

    // Newton's light: frames out and back, and what its two ways are measured against.
    double CAS2() const { return 2 * delkaHodin / SVETLO; }
    double NDELKA2() const { return delkaHodin + POSUN * CAS2() / 2; }
    double NDELKA22() const { return delkaHodin - POSUN * CAS2() / 2; }
};

enum Zapnuto { zhasnuto, sviti, kopie };  // kopie: Newton's truck stands beside Einstein's
enum Stupen { tam, vPredu, zpet, vzadu, odjezd, odjel, prvniSrovnani, druheSrovnani };

// One truck's run.
struct Jizda {
    bool JED = false;
    int ZAPNUTO = zhasnuto;
    int POKRACOVAT = tam;
    double ZACATEK = 0;     // x at which the torch lights
    int POCITADLO = 0;      // frames since then
    int POCITADLOzpet = 0;  // frames since the light was at the front mirror
    bool POCITAT = false;   // halted
    bool OTOCIT = false;    // the light has just reached the front mirror
    int ODJIZDI = 0;        // frames since it drove off
};

// Green starts a truck, yellow sends it on; each shows whose truck, the one shorter than the other.
constexpr double tlacitkoSirka = 140, tlacitkoVyska = 70;
void kresliTlacitko(stage::Drawing& art, bool jeEinstein, bool start, bool stisknuto) {
    const stage::Colour barva = start ? palette::go : palette::step;
    art.fill(stage::mix(barva, palette::ink, 0.35));
    art.roundRect(0, 2, tlacitkoSirka, tlacitkoVyska - 2, 12).endFill();

    stage::Drawing lic;  // sinks a little under the finger
    lic.fill(barva).roundRect(0, 0, tlacitkoSirka, tlacitkoVyska - 3, 12).endFill();
    lic.add(stage::outlines(jeEinstein ? "Einstein" : "Newton",
                            {.size = 18, .colour = 0xFFFFFF, .bold = true}),
            stage::at(42, 10));
    lic.fill(0xFFFFFF);
    if (!start) lic.rect(14, 12, 5, 18);
    const double x = start ? 16 : 22;
    lic.polygon({{x, 11}, {x + 14, 21}, {x, 31}}).endFill();

    stage::Drawing vuz;
    vuz.fill(0xFFFFFF).rect(0, 4, 92, 5).path("M94 -8H106L112 2V9H94Z").endFill();
    vuz.fill(0xFFFFFF).rect(4, -8, 2.5, 12).rect(85, -8, 2.5, 12).endFill();
    for (const double kolo : {12.0, 26.0, 102.0})
        vuz.fill(0xFFFFFF).circle(kolo, 12, 4.5).endFill();
    const double delka = jeEinstein ? 0.6 : 1;
    lic.add(vuz, {delka, 0, 0, 1, tlacitkoSirka / 2 - 56 * delka, 46});
    art.add(lic, stage::at(0, stisknuto ? 1.5 : 0));
}

// A length between two arrowheads, with its letter in the middle.
void kota(stage::Drawing& art, double od, double po, double y, const char* velicina) {
    constexpr double pismo = 20;
    const double stred = (od + po) / 2, pul = stage::formulaWidth(velicina, pismo) / 2;
    kit::doubleArrow(art, {od, y}, {po, y}, 0xFFFFFF);
    art.fill(palette::card).roundRect(stred - pul - 8, y - 13, 2 * pul + 16, 26, 8).endFill();
    art.add(stage::formula(velicina, pismo, barvaDelky), stage::at(stred - pul, y - 12));
}

class Kontrakce : public stage::Module {
public:
    Kontrakce();

private:
    void nakresliPozadi();
    void postavOvladani();
    stage::Button& tlacitko(const std::string& jmeno, bool jeEinstein, bool start);

    void tlacitkoKlikEinstein();
    void tlacitkoKlikNewton();
    void skryjTlacitka();
    bool smiTahnout() const { return tlacitkoN[0]->visible && tlacitkoE[0]->visible; }
    void vyjed(Truck&, Jizda&);

    void krokEinstein();
    void krokNewton();
    void odrazy1();
    void odrazy2();
    void srovnani1();
    void srovnani2();
    void postavKopii(int stupen, bool baterka);
    void ukliditSrovnani();
    void odjeto(Truck&, Jizda&);

    void zmenaSipky();
    void nakresliNahled();
    void restart();
    void restart1();
    void ukazPrijezd();
    void restart2();

    Zkraceni z;
    Jizda einstein, newton;

    // From back to front.
    Item &MCmrak1 = add("MCmrak1"), &MCmrak2 = add("MCmrak2");
    // Before a start both trucks can be seen at their lengths.
    Item& nahled = add("nahled");
    Truck& nahled2 = nahled.add<Truck>("nahled2", barvaNewton);
    Truck& nahled1 = nahled.add<Truck>("nahled1", barvaEinstein);
    Truck& MCtruck2 = add<Truck>("MCtruck2", barvaNewton);
    Truck& MCtruck1 = add<Truck>("MCtruck1", barvaEinstein);
    Item &MCpravitko1 = add("MCpravitko1"), &MCpravitko2 = add("MCpravitko2");
    Cara& MCstopa1 = add<Cara>("MCstopa1", barvaDrahy, 4);
    Cara& MCstopa11 = add<Cara>("MCstopa11", barvaDrahy, 4);
    Cara& MCstopa112 = add<Cara>("MCstopa112", barvaDrahy, 4);
    Cara& MCcara1 = add<Cara>("MCcara1", barvaSvetla, 5);
    Cara& MCcara11 = add<Cara>("MCcara11", barvaSvetla, 5, true);
    Cara& MCcara2 = add<Cara>("MCcara2", barvaSvetla, 5);
    Cara& MCcara22 = add<Cara>("MCcara22", barvaSvetla, 5, true);
    Popis& MCdrahavt1 = add<Popis>("MCdrahavt1", "v t_1", barvaDrahy);
    Popis& MCdrahact1 = add<Popis>("MCdrahact1", "c t_1", barvaSvetla);
    Popis& MCdrahavt2 = add<Popis>("MCdrahavt2", "v t_2", barvaDrahy);
    Popis& MCdrahact2 = add<Popis>("MCdrahact2", "c t_2", barvaSvetla);
    Popis& MCdrahal = add<Popis>("MCdrahal", "l", barvaDelky, Popis::doX);
    Popis& MCdrahal0 = add<Popis>("MCdrahal0", "l_0", barvaDelky, Popis::doX);
    kit::SpeedHandle rychlost{*this,
                              {.length = 672,
                               .fastest = nejvyssi,
                               .light = SVETLO,
                               .c = {62, 99},
                               .v = {288, 99},
                               .card = {8, 8, 754, 116},
                               .atFirst = 0.6}};
    stage::Text& textbeta;
    stage::Stepper& MCzadani = add<stage::Stepper>("MCzadani", 176, 42);
    Popis& MCvysledek = add<Popis>("MCvysledek", "l = l_0 sqrt{1 - {v^2}/{c^2}}", barvaDelky);
    std::array<stage::Button*, 5> tlacitkoN;
    std::array<stage::Button*, 3> tlacitkoE;
    stage::Sound rana{"rana", kit::bangSound()};
    stage::EveryFrame akceKresleni{*this, [this] {
                                       krokEinstein();
                                       krokNewton();
                                       ukazPrijezd();
                                   }};
};

Kontrakce::Kontrakce()
    : Module({sirkaSceny, 500}),
      textbeta(add<stage::Text>(
          "textbeta", "", stage::TextFormat{.size = 16, .colour = palette::ink, .bold = true})) {
    nakresliPozadi();
    postavOvladani();
    rychlost.mayMove = [this] { return smiTahnout(); };
    rychlost.onMove = [this] {
        restart();
        zmenaSipky();
    };
    zmenaSipky();
    restart();
    akceKresleni.start();
}

void Kontrakce::nakresliPozadi() {
    constexpr double obzor = yNewton + 20;
    kit::outdoors(*this, obzor);
    for (const auto& [x, vyska] :
         {std::pair{-210, 24}, std::pair{-180, 30}, std::pair{46, 26}, std::pair{70, 32},
          std::pair{690, 30}, std::pair{722, 22}, std::pair{748, 27}, std::pair{930, 28}})
        kit::tree(backdrop, x, obzor + 3, vyska, x % 3 == 0 ? 1 : 0);
    for (const double y : {yNewton + podKoly, yEinstein + podKoly}) {
        const double vyska = y > 300 ? 44 : 26, nad = 12;  // the near road is the wider one
        backdrop.fill(0x77828D).rect(-kit::beyond, y - nad, 2 * kit::beyond + 800, vyska).endFill();
        backdrop.fill(0xFFFFFF, 0.8);
        backdrop.rect(-kit::beyond, y - nad, 2 * kit::beyond + 800, 1.5).endFill();
    }
    kit::cloud(MCmrak1.art, 640, 152, 90);
    kit::cloud(MCmrak2.art, 110, 156, 80);
    nahled1.moveTo(xNahledu, yEinstein);
    nahled2.moveTo(xNahledu, yNewton);

    MCtruck1.y = yEinstein;
    MCtruck2.y = yNewton;
    // The light back runs a little below the light out; the ways of the truck lie on its road.
    MCcara1.y = yEinstein - 11;
    MCcara11.y = MCstopa112.y = yEinstein + 1;
    MCcara2.y = yNewton - 11;
    MCcara22.y = yNewton + 1;
    MCstopa1.y = MCstopa11.y = yEinstein + podKoly + 6;
    MCdrahavt1.y = yEinstein + podKoly + 12;
    MCdrahact1.y = MCdrahact2.y = yEinstein - 43;
    MCdrahal.y = yEinstein - 66;
    MCdrahal0.y = yNewton - 43;
    MCpravitko1.y = yEinstein + 9;
    MCpravitko2.y = yNewton + 9;
    kit::ruler(MCpravitko2.art, delkaHodin, 12, delkaHodin / 10, 2);
}

void Kontrakce::postavOvladani() {
    const double beta = 500;  // px: where it stands
    rychlost.nastaveniRychlosti();
    Item& znak = add("znakBeta");
    znak.art.add(stage::formula("sqrt{1 - v^2 / c^2} =", 16, palette::ink), stage::at(beta, 98));
    textbeta.moveTo(beta + stage::formulaWidth("sqrt{1 - v^2 / c^2} =", 16) + 6, 99);
    raise(textbeta);

    Item& karta = add("karta");
    kit::card(karta.art, {312, 422, 480, 70});
    karta.art.add(stage::formula("l_0 =", 22, barvaDelky), stage::at(326, 442));
    karta.art.add(stage::formula("[cm]", 18, barvaDelky), stage::at(552, 446));
    raise(MCzadani);
    raise(MCvysledek);
    MCzadani.moveTo(372, 436);
    MCzadani.setFormat({.size = 26});
    MCzadani.setRange(0, 10000, 1, 1000);
    MCzadani.onChange = [this](double) {
        zmenaSipky();
        restart();
    };
    MCvysledek.moveTo(588, 445);
    MCvysledek.naKarte = true;

    for (std::size_t i = 0; i < tlacitkoN.size(); ++i) {
        tlacitkoN[i] = &tlacitko("tlacitko" + std::to_string(i + 1) + "N", false, i == 0);
        tlacitkoN[i]->onTap = [this](auto&) { tlacitkoKlikNewton(); };
    }
    for (std::size_t i = 0; i < tlacitkoE.size(); ++i) {
        tlacitkoE[i] = &tlacitko("tlacitko" + std::to_string(i + 1) + "E", true, i == 0);
        tlacitkoE[i]->onTap = [this](auto&) { tlacitkoKlikEinstein(); };
    }
}

stage::Button& Kontrakce::tlacitko(const std::string& jmeno, bool jeEinstein, bool start) {
    auto& b = add<stage::Button>(jmeno, "", tlacitkoSirka, tlacitkoVyska);
    b.moveTo(jeEinstein ? 160 : 12, 422);
    b.setLook([jeEinstein, start](stage::Drawing& art, stage::ButtonState stav) {
        kresliTlacitko(art, jeEinstein, start, stav == stage::ButtonState::pressed);
    });
    return b;
}

// --- The buttons

void Kontrakce::skryjTlacitka() {
    nahled.visible = false;
    for (Item* b : tlacitkoN) b->visible = false;
    for (Item* b : tlacitkoE) b->visible = false;
}

// Its torch lights at the first place from x 5 on that it reaches in whole steps. A slow truck sets
// out nearer: nothing else can be done while it is on its way.
void Kontrakce::vyjed(Truck& truck, Jizda& j) {
    const double kroku = std::ceil((5 - truck.x) / z.POSUN);
    j.ZACATEK = truck.x + kroku * z.POSUN;
    truck.x = j.ZACATEK - std::min<double>(kroku, nejdele) * z.POSUN;
    j.JED = true;
}

void Kontrakce::tlacitkoKlikEinstein() {
    if (einstein.ZAPNUTO == zhasnuto && z.POSUN == 0) return;  // it would never arrive
    skryjTlacitka();
    if (einstein.ZAPNUTO == zhasnuto) {
        MCtruck1.x = -MCtruck1.width();
        vyjed(MCtruck1, einstein);
        return;
    }
    if (einstein.POKRACOVAT == vPredu || einstein.POKRACOVAT == vzadu) ++einstein.POKRACOVAT;
}

void Kontrakce::tlacitkoKlikNewton() {
    if (newton.ZAPNUTO == zhasnuto && z.POSUN == 0) return;
    skryjTlacitka();
    if (newton.ZAPNUTO == zhasnuto) {
        newton.POKRACOVAT = tam;
        vyjed(MCtruck2, newton);
        return;
    }
    if (newton.ZAPNUTO != sviti) return;
    if (++newton.POKRACOVAT == vPredu) {
        MCtruck2.sviti(false);
        tlacitkoN[2]->visible = true;
    }
}

// --- Einstein's truck

void Kontrakce::krokEinstein() {
    Jizda& j = einstein;
    if (j.JED && MCtruck1.x < j.ZACATEK - z.POSUN / 2) {
        MCtruck1.x += z.POSUN;
    } else if (j.JED && j.ZAPNUTO == zhasnuto) {
        MCtruck1.x = j.ZACATEK;
        rana.play();
        MCtruck1.sviti(true);
        MCcara1.x = MCstopa1.x = MCtruck1.x + z.VLEVO2();
        MCcara1.setWidth(1);
        MCstopa1.setWidth(1);
        MCcara1.visible = MCstopa1.visible = true;
        j.ZAPNUTO = sviti;
    } else if (j.JED) {
        odrazy1();
        if (j.POKRACOVAT == vPredu) tlacitkoE[1]->visible = true;
        if (j.POKRACOVAT == zpet || j.POKRACOVAT == vzadu) tlacitkoE[2]->visible = true;
        if (j.POKRACOVAT == odjezd) odjeto(MCtruck1, j);
    }
    if (!einstein.POCITAT) MCtruck1.houpani();
}

void Kontrakce::odjeto(Truck& truck, Jizda& j) {
    truck.x += z.POSUN;
    if (truck.x > konecJizdy || ++j.ODJIZDI == nejdele) restart();
}

void Kontrakce::odrazy1() {
    Jizda& j = einstein;
    if (j.OTOCIT) {
        j.OTOCIT = false;
        MCstopa11.x = MCstopa1.konec();
        MCstopa11.setWidth(0);
        MCstopa11.visible = true;
        j.POCITADLOzpet = 0;
    }
    if (!j.POCITAT) {
        ++j.POCITADLO;
        ++j.POCITADLOzpet;
    }
    if (j.POKRACOVAT == vPredu && newton.POKRACOVAT < prvniSrovnani) srovnani1();
    if (j.POKRACOVAT == vzadu && newton.POKRACOVAT < druheSrovnani) srovnani2();
    if (j.POKRACOVAT == odjezd) ukliditSrovnani();

    const double urazeno = j.POCITADLO * z.POSUN;
    if (j.POKRACOVAT == tam) {
        if (SVETLO * j.POCITADLO > z.NDELKA1()) {
            MCcara1.setWidth(z.NDELKA1());
            MCtruck1.x = MCcara1.konec() - z.VPRAVO2();
            MCstopa1.setWidth(MCtruck1.x + z.VLEVO2() - MCcara1.x);
            j.OTOCIT = j.POCITAT = true;
            j.POKRACOVAT = vPredu;
            return;
        }
        j.POCITAT = false;
        MCtruck1.x = j.ZACATEK + urazeno;
        MCcara1.setWidth(SVETLO * j.POCITADLO);
        MCstopa1.setWidth(urazeno);
        return;
    }
    if (j.POKRACOVAT == zpet) {
        MCtruck1.ukazBaterku(false);
        for (Item* popis : {&MCdrahavt1, &MCdrahact1, &MCdrahal, &MCdrahal0}) popis->x = mimo;
        MCcara11.x = MCcara1.konec();
        if (SVETLO * j.POCITADLOzpet > z.NDELKA11()) {
            MCcara11.setWidth(z.NDELKA11());
            MCtruck1.x = MCcara11.konec() - z.VLEVO2();
            MCstopa11.setWidth(MCtruck1.x + z.VLEVO2() - MCstopa1.konec());
            j.POCITAT = true;
            j.POKRACOVAT = vzadu;
        } else {
            j.POCITAT = false;
            MCcara11.setWidth(SVETLO * j.POCITADLOzpet);
            MCtruck1.x = j.ZACATEK + urazeno;
            MCstopa11.setWidth(j.POCITADLOzpet * z.POSUN);
        }
    }
    MCcara11.visible = j.POKRACOVAT != odjezd;
}

// Newton's truck is laid beside the shortened one, with rulers on both.
void Kontrakce::postavKopii(int stupen, bool baterka) {
    restart2();
    MCtruck2.ukazBaterku(baterka);
    newton.POCITAT = true;
    newton.POKRACOVAT = stupen;
    newton.ZAPNUTO = kopie;
    MCtruck2.x = std::min(MCtruck1.x, sirkaSceny - MCtruck2.width());
    MCpravitko1.x = MCtruck1.x + z.VLEVO2();
    MCpravitko2.x = MCtruck2.x + VLEVO;
    MCdrahal.x = MCtruck1.x + z.VPRAVO2();
    MCdrahal0.x = MCtruck2.x + VPRAVO;
}

// Out: c t1 = l + v t1.
void Kontrakce::srovnani1() {
    MCtruck1.sviti(false);
    postavKopii(prvniSrovnani, false);
    const double l0 = MCzadani.value(), l = l0 * z.BETA();
    MCdrahavt1.x = MCstopa1.x + 3;
    MCdrahact1.x = MCcara1.x + 3;
    MCdrahavt1.ukaz(z.POSUN * l / (SVETLO - z.POSUN));
    MCdrahact1.ukaz(SVETLO * l / (SVETLO - z.POSUN));
    MCdrahal.ukaz(l);
    MCdrahal0.ukaz(l0);
}

// Back: c t2 = l - v t2.
void Kontrakce::srovnani2() {
    postavKopii(druheSrovnani, true);
    const double l = MCzadani.value() * z.BETA();
    MCdrahavt2.moveTo(MCstopa11.x + 10, MCstopa11.y + 10);
    MCdrahact2.x = MCcara11.konec() + 3;
    MCstopa112.x = MCcara11.x;
    MCstopa112.setWidth(MCtruck1.x + z.VPRAVO2() - MCcara11.x + 1);
    MCdrahavt2.ukaz(z.POSUN * l / (SVETLO + z.POSUN));
    MCdrahact2.ukaz(SVETLO * l / (SVETLO + z.POSUN));
}

void Kontrakce::ukliditSrovnani() {
    for (Item* popis : {&MCdrahavt1, &MCdrahact1, &MCdrahavt2, &MCdrahact2, &MCdrahal, &MCdrahal0})
        popis->x = mimo;
    MCstopa112.x = mimo - MCstopa112.width();
    MCpravitko1.x = MCpravitko2.x = 2 * mimo;
    MCtruck2.x = -MCtruck2.width();
    MCtruck2.baterkaNaZacatku();
    for (Cara* cara : {&MCcara1, &MCcara11, &MCstopa1, &MCstopa11}) {
        cara->visible = false;
        cara->setWidth(1);
        cara->x = 2 * mimo;
    }
}

// --- Newton's truck

void Kontrakce::krokNewton() {
    Jizda& j = newton;
    if (j.JED && MCtruck2.x < j.ZACATEK - z.POSUN / 2 && j.ZAPNUTO == zhasnuto) {
        MCtruck2.x += z.POSUN;
    } else if (j.JED) {
        if (j.ZAPNUTO == zhasnuto) {
            MCtruck2.x = j.ZACATEK;
            rana.play();
            MCtruck2.sviti(true);
            MCcara2.x = MCtruck2.x + VLEVO;
            MCcara2.setWidth(1);
            MCcara2.visible = true;
            j.ZAPNUTO = sviti;
            tlacitkoN[1]->visible = true;
        }
        odrazy2();
        if (j.POKRACOVAT == zpet) tlacitkoN[3]->visible = true;
        if (j.POKRACOVAT == vzadu) tlacitkoN[4]->visible = true;
        if (j.POKRACOVAT == odjezd) odjeto(MCtruck2, j);
    }
    if (!newton.POCITAT) MCtruck2.houpani();
}

void Kontrakce::odrazy2() {
    Jizda& j = newton;
    if (j.OTOCIT) {
        j.OTOCIT = false;
        j.POCITADLOzpet = 0;
    }
    if (!j.POCITAT) {
        ++j.POCITADLO;
        ++j.POCITADLOzpet;
    }
    const auto ukliditCaru = [](Cara& cara) {
        cara.visible = false;
        cara.setWidth(1);
        cara.x = 2 * mimo;
    };
    if (j.POKRACOVAT == vPredu) ukliditCaru(MCcara2);

    const double urazeno = j.POCITADLO * z.POSUN;
    if (j.POKRACOVAT == tam) {
        j.POCITAT = (SVETLO + z.POSUN) * j.POCITADLO > z.NDELKA2();
        if (!j.POCITAT) MCtruck2.x = j.ZACATEK + urazeno;
        j.OTOCIT = j.POCITAT;
        MCcara2.x = MCtruck2.x + VLEVO;
        MCcara2.setWidth(j.POCITAT ? delkaHodin : SVETLO * j.POCITADLO);
        return;
    }
    if (j.POKRACOVAT == zpet) {
        MCtruck2.ukazBaterku(false);
        j.POCITAT = (SVETLO - z.POSUN) * j.POCITADLOzpet > z.NDELKA22();
        if (!j.POCITAT) MCtruck2.x = j.ZACATEK + urazeno;
        MCcara22.x = MCtruck2.x + VPRAVO;
        MCcara22.setWidth(j.POCITAT ? delkaHodin : SVETLO * j.POCITADLOzpet);
    }
    MCcara22.visible = true;
    if (j.POKRACOVAT == vzadu) ukliditCaru(MCcara22);
}

// --- A new speed, and back to the start

void Kontrakce::zmenaSipky() {
    rychlost.nastaveniRychlosti();
    z.POSUN = rychlost.POSUN;
    const double beta = stage::rounded(z.BETA(), 3);
    textbeta.setText(beta == 1 && z.POSUN > 0 ? "0.999" : stage::text(beta));  // 1 only at rest
    MCtruck1.setWidth(MCtruck2.width() * z.BETA());
    MCtruck1.x = -MCtruck1.width();
    MCtruck2.x = -MCtruck2.width();
    MCpravitko1.art.clear();
    kit::ruler(MCpravitko1.art, z.ZKRACENA(), 12, delkaHodin / 10, 2);
    MCvysledek.ukaz(MCzadani.value() * z.BETA());

    nakresliNahled();
}

// Both trucks with their rear mirrors above one another, so that what the speed takes off shows.
void Kontrakce::nakresliNahled() {
    constexpr double vlevo = xNahledu + VLEVO, vpravo = xNahledu + VPRAVO;
    constexpr double kotaNewton = yNewton + podKoly + 26, kotaEinstein = yEinstein + podKoly + 20;
    nahled1.setWidth(MCtruck1.width());
    nahled1.x = vlevo - z.VLEVO2();
    stage::Drawing& pen = nahled.pen;
    pen.clear();
    pen.add(MCpravitko2.art, stage::at(vlevo, yNewton + 9));
    pen.add(MCpravitko1.art, stage::at(vlevo, yEinstein + 9));
    for (const double x : {vlevo, vpravo})
        kit::dashed(pen, {x, yNewton + 21}, {x, kotaEinstein + 6},
                    {.width = 1.5, .colour = 0xFFFFFF, .alpha = 0.9}, {.dash = 6, .gap = 5});
    kota(pen, vlevo, vpravo, kotaNewton, "l_0");
    kota(pen, vlevo, vlevo + z.ZKRACENA(), kotaEinstein, "l");
}

void Kontrakce::restart() {
    skryjTlacitka();
    tlacitkoN[0]->visible = tlacitkoE[0]->visible = nahled.visible = true;
    ukliditSrovnani();
    restart1();
    restart2();
    ukazPrijezd();
}

// Long screens show where the trucks wait, to the left of the scene: they appear as they set out.
// So do slow ones, which set out and are taken back in plain view.
void Kontrakce::ukazPrijezd() {
    constexpr double naplno = 40;    // px
    constexpr double prolnuti = 12;  // frames
    for (const auto& [truck, j] : {std::pair{&MCtruck1, &einstein}, {&MCtruck2, &newton}}) {
        const double zbyvaDojet = (j->ZACATEK - truck->x) / z.POSUN;
        truck->alpha = std::min({stage::share(truck->x + truck->width(), 0, naplno),
                                 stage::share(nejdele - zbyvaDojet, 0, prolnuti),
                                 stage::share(nejdele - j->ODJIZDI, 0, prolnuti)});
    }
}

void Kontrakce::restart1() {
    einstein = {};
    newton.POKRACOVAT = tam;
    MCtruck1.x = -MCtruck1.width();
    MCtruck1.baterkaNaZacatku();
}

void Kontrakce::restart2() {
    newton = {};
    for (Cara* cara : {&MCcara2, &MCcara22}) {
        cara->visible = false;
        cara->setWidth(1);
        cara->x = 2 * mimo;
    }
    MCpravitko2.x = 2 * mimo;
    MCtruck2.x = -MCtruck2.width();
    MCtruck2.baterkaNaZacatku();
}

}  // namespace

const stage::Registration here = stage::simulation<Kontrakce>("str_kontrakce");

}  // namespace str_kontrakce
