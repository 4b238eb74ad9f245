// Light and heat free electrons in silicon: each leaves a hole where it was, and when it comes back
// both are gone.
#include <algorithm>
#include <cmath>
#include <string>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/common/ion.h"
#include "sims/electricity/common/silicon_lattice.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace pol_generace {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr Point stred{320, 200};  // px: the lattice's middle

// --- The photon: a short wave whose head leads.

constexpr double amplituda0 = 12;    // px
constexpr double frekvenceVlny = 8;  // rad for a unit of the clock
constexpr int pocetBodu = 60;        // dots, 1 px apart
constexpr double delkaVlny = 2;      // px
constexpr double rychlostVlny = frekvenceVlny * delkaVlny / (2 * stage::pi);  // px a frame
constexpr stage::Colour barvaFotonu = 0xFF00FF;

struct CvlnaGenerace : Item {
    CvlnaGenerace();
    void vlnit(double cas);
    void namir(double radians);

    double uhelR = 0;  // rad: where it flies, clockwise from the right
    std::vector<Item*> body;
};

// --- The electron: it flies out, slower and slower, and falls back at a constant speed.

struct Navrat {
    double nahoru = 10;  // the part of the way left that it flies in a frame
    double dolu = 40;    // frames that the way back would take
};

class CelektronGeneraceExterni : public kit::BondElectron {
public:
    CelektronGeneraceExterni(int poradi, const Navrat& navrat)
        : BondElectron(poradi), navrat(navrat) {}
    void spustGeneraci(Point vychylka);  // px from its place

    bool blokovat = false;  // a photon is on its way to it

private:
    void krok();

    const Navrat& navrat;
    Point vychylka;
    bool nahoru = true;  // at home, or on its way out
    stage::EveryFrame akceKresleni{*this, [this] { krok(); }};
};

// --- The flame: atoms near it swing farther and faster.

constexpr double plamen = 50;        // px above the candle's origin
constexpr double dalsiGEN = 0.25;    // of the clock, at least, from one pair to the next
constexpr double kontrolaGEN = 0.5;  // of the clock, from one try to free an electron to the next
constexpr double horky = 3;          // the swing from which an atom counts as hot

double amplitudaVeVzdalenosti(double d) { return std::max(1.0, 5 - 0.00009 * d * d); }

double frekvenceVeVzdalenosti(double d) {
    const int f = int(stage::rounded(10 - 0.00019 * d * d));
    return std::max(1, f % 2 ? f : f + 1);
}

// The candle's handle: it asks for a finger until it has had one.
void kresliUchop(stage::Drawing& art, int snimek) {
    kit::handle(art, kit::Ways::everywhere, {.alpha = snimek == 1 ? 1 : 0.45});
}

// A short candle in a circle of radius 1, its flame as large as can be.
void kresliZnakSvicky(stage::Drawing& art) {
    stage::Drawing vosk;
    kit::candle(vosk, 80, false);
    art.add(vosk, {0.017, 0, 0, 0.0085, 0, -0.2});
}

void kresliZnakPlamene(stage::Drawing& art) {
    stage::Drawing plamen;
    kit::candleFlame(plamen, 100, false);
    art.add(plamen, {0.022, 0, 0, 0.022, 0, -0.3});
}

// What light does, until the first touch: a wave waits before its electron, another electron is
// free, and where it was there is a hole.
constexpr int cilNapovedy = 4 * 12 + 3, volnyNapovedy = 4 * 12 + 1;  // their electrons
const double smerNapovedy = stage::radians(98);                      // of the wave

void kresliUvolneny(stage::Drawing& art) {        // around its hole
    const Point ven{30, -58}, dilek = ven * 0.1;  // px
    kit::drawHole(art);
    art.line(1.5, 0xFFFFFF, 0.7);
    for (const int i : {2, 4, 6}) art.moveTo(dilek * i).lineTo(dilek * (i + 1));
    art.noLine().fill(0x8FC7FF, 0.35).circle(ven, 15).endFill();
    stage::Drawing elektron;
    kit::freeElectron(elektron, 0, 0);
    art.add(elektron, {2, 0, 0, 2, ven.x, ven.y});
}

class Generace : public stage::Module {
public:
    Generace();

private:
    void vytvorMrizku();
    void postavSvicku();
    void postavTlacitka();
    void postavNapovedu();
    void ukazNapovedu();

    void kresleni();
    void zmenaPohledu();

    void tlacitkoKlikF();
    void vlnit();
    void zmenaSmeruFotonu();

    void tlacitkoKlikR();
    void mouseDOWNukazovatkoSvicka();
    void mouseMOVEukazovatkoSvicka();
    void mouseUPukazovatkoSvicka();
    void vypocitejVzdalenosti();
    void generaceParu(int atom);

    CelektronGeneraceExterni& elektron(int n) {
        auto& atom = *mrizka.atomy[n / 4];
        return static_cast<CelektronGeneraceExterni&>(*atom.elektrony[n % 4]);
    }

    Navrat navrat;
    Item& MCatomy = add("MCatomy");
    kit::SiliconLattice mrizka{
        MCatomy, [this](int n) { return std::make_unique<CelektronGeneraceExterni>(n, navrat); }};
    std::vector<CvlnaGenerace*> vlny;

    Item& napoveda = add("napoveda");
    CvlnaGenerace& cekajici = napoveda.add<CvlnaGenerace>("cekajici");
    Item& uvolneny = napoveda.add("uvolneny");
    Item* prst = nullptr;  // shows the way to the light, and hears the first touch

    Item& MCsvicka = add("MCsvicka");
    stage::Film& MCukazovatkoSvicka = add<stage::Film>("MCukazovatkoSvicka", 2, kresliUchop, false);
    bool SVICKA = false;
    bool tahnoutSvicka = false;
    Point poziceUkazovatkoSvicka{320, 274};  // where the candle last heated the atoms
    int maxAtom = 12;                        // the hottest one
    double casGEN = 0;                       // of the clock: the last pair by heat
    double casKontrolaGEN = 0;               // the last try

    Item& MCukazovatko = add("MCukazovatko");
    kit::ViewHandle otaceni{MCukazovatko, mrizka.otoceniX, mrizka.otoceniZ, mrizka.handle(),
                            [this] { zmenaPohledu(); }};
    Item* horiNaTlacitku = nullptr;  // the flame on the candle's switch, pale until it burns
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

// --- Photon

CvlnaGenerace::CvlnaGenerace() {
    visible = false;
    finger = stage::Finger::through;
    art.fill(barvaFotonu).polygon({{9, 0}, {-2, -5}, {-2, 5}}).endFill();
    for (int i = 0; i < pocetBodu; ++i) {
        Item& bod = add("MCfoton" + std::to_string(i));
        bod.x = -i * delkaVlny / 2;
        Item& barva = bod.add("MCbarvaFoton");
        barva.art.fill(0xFFFFFF).circle(0, 0, 1.6).endFill();
        barva.colour = stage::ColourChange::tint(barvaFotonu);
        body.push_back(&bod);
    }
}

void CvlnaGenerace::namir(double radians) {
    uhelR = radians;
    rotation = stage::degrees(radians);
}

// Still at the head and at the tail, it ripples most in the middle.
void CvlnaGenerace::vlnit(double cas) {
    std::vector<Point> cara;
    for (int i = 0; i < pocetBodu; ++i) {
        const double obalka = std::sin(i * stage::pi / pocetBodu);
        body[i]->y =
            amplituda0 * obalka * std::sin(frekvenceVlny * (cas - i / scena.framesPerSecond));
        cara.push_back(body[i]->place());
    }
    pen.clear();
    pen.line(3, barvaFotonu).polyline(cara).noLine();  // no gaps where it is steep
}

// --- Electron

void CelektronGeneraceExterni::spustGeneraci(Point kam) {
    vychylka = kam;
    MCdira.visible = true;
    akceKresleni.start();
}

void CelektronGeneraceExterni::krok() {
    if (nahoru) {
        MCelektron.moveTo(MCelektron.place() +
                          (vychylka - MCelektron.place()) * (1 / navrat.nahoru));
        if (std::abs(vychylka.y - MCelektron.y) < 2) nahoru = false;
        return;
    }
    MCelektron.moveTo(MCelektron.place() - vychylka * (1 / navrat.dolu));
    if (std::abs(MCelektron.y) >= 10) return;
    nahoru = true;
    MCelektron.moveTo(0, 0);
    akceKresleni.stop();
    MCdira.visible = false;
}

// --- Scene

Generace::Generace() : Module(scena) {
    kit::darkRoom(*this);
    vytvorMrizku();
    postavSvicku();
    kit::drawViewSign(MCukazovatko.art, 21);
    postavTlacitka();
    postavNapovedu();
    akceKresleni.start();
}

// The photons that fly at an electron below its atom stay below the atom themselves.
void Generace::vytvorMrizku() {
    MCatomy.moveTo(stred);
    vlny.resize(4 * kit::SiliconLattice::pocetAtomu);
    const auto pridejVlnu = [this](int n) {
        vlny[n] = &MCatomy.add<CvlnaGenerace>("vlny" + std::to_string(n));
    };
    for (int k = 0; k < kit::SiliconLattice::pocetAtomu; ++k) {
        pridejVlnu(4 * k + 2);
        pridejVlnu(4 * k + 3);
        mrizka.addAtom();
        pridejVlnu(4 * k);
        pridejVlnu(4 * k + 1);
    }
    mrizka.otoc();
}

void Generace::postavSvicku() {
    stage::Drawing svicka;
    kit::candle(svicka, 90, true);
    MCsvicka.art.add(svicka, stage::at(0, -plamen));
    MCsvicka.finger = stage::Finger::through;
    MCukazovatkoSvicka.handCursor = true;
    MCukazovatkoSvicka.onPress = [this](auto&) { mouseDOWNukazovatkoSvicka(); };
    MCukazovatkoSvicka.onMove = [this](auto&) { mouseMOVEukazovatkoSvicka(); };
    MCukazovatkoSvicka.onRelease = [this](auto&) { mouseUPukazovatkoSvicka(); };
    for (Item* item : {&MCsvicka, static_cast<Item*>(&MCukazovatkoSvicka)}) {
        item->moveTo(poziceUkazovatkoSvicka);
        item->visible = false;
    }
}

void Generace::postavTlacitka() {
    const double velikost = velikosti.runButton;
    const double okraj = velikosti.gap;
    const double x = scena.width - okraj - velikost, y = scena.height - okraj - velikost;
    // Their card hides the atoms that would look out between them.
    const stage::Rect plocha{x - 1.75 * okraj - velikost, y - 0.75 * okraj,
                             2 * velikost + 2.5 * okraj, velikost + 1.5 * okraj};
    Item& karta = add("karta");
    karta.finger = stage::Finger::blocked;
    kit::solidCard(karta.art, plocha, velikosti.corner);
    auto& tlacitkoF = kit::addRoundButton(
        *this, "tlacitkoF", palette::acceleration,
        [](stage::Drawing& art) {
            art.line(0.13, 0xFFFFFF)
                .path("M-0.62 0C-0.5-0.5-0.35-0.5-0.24 0C-0.12 0.5 0.02 0.5 0.14 0H0.3");
            art.noLine().fill(0xFFFFFF).polygon({{0.66, 0}, {0.26, -0.26}, {0.26, 0.26}}).endFill();
        },
        x - okraj - velikost, y);
    tlacitkoF.onTap = [this](auto&) { tlacitkoKlikF(); };
    auto& tlacitkoR =
        kit::addRoundButton(*this, "tlacitkoR", palette::halt, kresliZnakSvicky, x, y);
    tlacitkoR.onTap = [this](auto&) { tlacitkoKlikR(); };

    horiNaTlacitku = &add("MCplamen");
    horiNaTlacitku->finger = stage::Finger::through;
    horiNaTlacitku->alpha = 0.5;
    horiNaTlacitku->moveTo(x + velikost / 2, y + velikost / 2 - velikost / 30);
    horiNaTlacitku->setScale(velikost / 2);
    kresliZnakPlamene(horiNaTlacitku->art);
    Item& krouzek = horiNaTlacitku->add("krouzek");
    krouzek.art.line(0.1, 0xFFD45A).circle(0, 0, 0.86).noLine();
    krouzek.visible = false;

    // A candle that is left here can be taken away again.
    raise(MCsvicka);
    raise(MCukazovatkoSvicka);
}

void Generace::postavNapovedu() {
    const Item& tlacitkoF = *child("tlacitkoF");
    prst = &kit::addPointingHand(*this, tlacitkoF.place() + Point{0, velikosti.runButton / 2}, 90);
    napoveda.finger = stage::Finger::through;
    napoveda.alpha = 0.85;
    kresliUvolneny(uvolneny.art);
    cekajici.visible = true;
    cekajici.setScale(1.5);
    cekajici.namir(smerNapovedy);
    ukazNapovedu();
}

void Generace::ukazNapovedu() {
    napoveda.visible = prst->visible;
    elektron(volnyNapovedy).MCelektron.visible = !napoveda.visible;
    if (!napoveda.visible) return;
    constexpr double predCilem = 26;  // px
    cekajici.vlnit(mrizka.cas);
    cekajici.moveTo(stred + mrizka.place(elektron(cilNapovedy)) -
                    stage::polar(predCilem, smerNapovedy));
    uvolneny.moveTo(stred + mrizka.place(elektron(volnyNapovedy)));
}

void Generace::kresleni() {
    mrizka.otoc();
    ukazNapovedu();
    if (SVICKA && mrizka.cas > casKontrolaGEN + kontrolaGEN) {
        generaceParu(maxAtom);
        generaceParu(-1);
        casKontrolaGEN = mrizka.cas;
    }
    vlnit();
}

void Generace::zmenaPohledu() {
    mrizka.vypocitejodstupy();
    mrizka.otoc();
    zmenaSmeruFotonu();
}

// --- Light

// From above, steeply to the right, at any electron well inside the scene that is at home.
void Generace::tlacitkoKlikF() {
    constexpr double okraj = 50;  // px
    const stage::Rect uvnitr{okraj, okraj, scena.width - 2 * okraj, scena.height - 2 * okraj};
    std::vector<int> kandidati;
    for (int n = 0; n < int(vlny.size()); ++n) {
        const Point p = stred + mrizka.place(elektron(n));
        const bool vidan =
            p.x > uvnitr.x && p.x < uvnitr.right() && p.y > uvnitr.y && p.y < uvnitr.bottom();
        if (vidan && !elektron(n).MCdira.visible && !vlny[n]->visible) kandidati.push_back(n);
    }
    if (kandidati.empty()) return;

    const int n = kandidati[stage::random() * double(kandidati.size())];
    elektron(n).blokovat = true;
    const Point cil = mrizka.place(elektron(n));
    CvlnaGenerace& vlna = *vlny[n];
    vlna.namir(stage::radians(-(280 + 20 * stage::random())));
    vlna.y = -stred.y;
    vlna.x = cil.x - (cil.y + stred.y) * std::cos(vlna.uhelR) / std::sin(vlna.uhelR);
    if (vlna.x < -stred.x) {  // from the corner instead
        vlna.x = -stred.x;
        vlna.namir(stage::pi + std::atan2(vlna.y - cil.y, vlna.x - cil.x));
    }
    vlna.vlnit(mrizka.cas);
    vlna.visible = true;
}

void Generace::vlnit() {
    constexpr double dosah = 10;  // px from its electron
    constexpr stage::Rect obzor{-80, -80, scena.width + 160, scena.height + 160};
    for (int n = 0; n < int(vlny.size()); ++n) {
        CvlnaGenerace& vlna = *vlny[n];
        if (!vlna.visible) continue;
        vlna.vlnit(mrizka.cas);
        vlna.x += rychlostVlny * std::cos(vlna.uhelR);
        vlna.y += rychlostVlny * std::sin(vlna.uhelR);

        const Point chybi = mrizka.place(elektron(n)) - vlna.place();
        if (std::abs(chybi.x) <= dosah && std::abs(chybi.y) <= dosah) {
            vlna.visible = false;
            const double r = 40 + 40 * stage::random();
            elektron(n).blokovat = false;
            elektron(n).spustGeneraci({r * std::cos(vlna.uhelR), -r * std::sin(vlna.uhelR)});
        }
        const Point p = stred + vlna.place();
        if (p.x > obzor.right() || p.y > obzor.bottom() || p.x < obzor.x || p.y < obzor.y)
            vlna.visible = false;
    }
}

void Generace::zmenaSmeruFotonu() {
    for (int n = 0; n < int(vlny.size()); ++n) {
        CvlnaGenerace& vlna = *vlny[n];
        if (!vlna.visible) continue;
        const Point cil = mrizka.place(elektron(n));
        vlna.namir(stage::pi + std::atan2(vlna.y - cil.y, vlna.x - cil.x));
    }
}

// --- Heat

void Generace::tlacitkoKlikR() {
    SVICKA = !SVICKA;
    MCsvicka.visible = SVICKA;
    MCukazovatkoSvicka.visible = SVICKA;
    horiNaTlacitku->alpha = SVICKA ? 1 : 0.5;
    horiNaTlacitku->child("krouzek")->visible = SVICKA;
    navrat.dolu = SVICKA ? 40 : 10;
    if (SVICKA) return vypocitejVzdalenosti();
    for (auto* atom : mrizka.atomy) {
        atom->amplituda = 1;
        atom->frekvence = 1;
    }
}

void Generace::mouseDOWNukazovatkoSvicka() {
    tahnoutSvicka = true;
    MCsvicka.moveTo(MCukazovatkoSvicka.place());
    MCukazovatkoSvicka.startDrag(stage::Rect{20, 20, scena.width - 40, scena.height - 40});
    MCukazovatkoSvicka.goTo(2);
    poziceUkazovatkoSvicka = MCsvicka.place();
}

void Generace::mouseMOVEukazovatkoSvicka() {
    if (!tahnoutSvicka) return;
    MCsvicka.moveTo(MCukazovatkoSvicka.place());
    const Point cesta = MCsvicka.place() - poziceUkazovatkoSvicka;
    if (std::abs(cesta.x) > 5 || std::abs(cesta.y) > 5) vypocitejVzdalenosti();
}

void Generace::mouseUPukazovatkoSvicka() {
    if (!tahnoutSvicka) return;
    tahnoutSvicka = false;
    MCukazovatkoSvicka.stopDrag();
    MCsvicka.moveTo(MCukazovatkoSvicka.place());
}

void Generace::vypocitejVzdalenosti() {
    const Point ohen = MCsvicka.place() - Point{0, plamen};
    for (auto* atom : mrizka.atomy) {
        const double d = stage::distance(stred + atom->place(), ohen);
        atom->amplituda = amplitudaVeVzdalenosti(d);
        atom->frekvence = frekvenceVeVzdalenosti(d);
    }
    poziceUkazovatkoSvicka = MCsvicka.place();
    const auto studenejsi = [](auto* a, auto* b) { return a->amplituda < b->amplituda; };
    maxAtom = (*std::max_element(mrizka.atomy.begin(), mrizka.atomy.end(), studenejsi))->poradi;
}

// One try at an atom, or (-1) at a random one if it is hot; it may be drawn twice.
void Generace::generaceParu(int atom) {
    for (int los = 0; atom < 0; ++los) {
        if (los == 2) return;
        const int k = int(stage::random() * kit::SiliconLattice::pocetAtomu);
        if (mrizka.atomy[k]->amplituda > horky) atom = k;
    }
    auto& zvoleny = elektron(4 * atom + int(4 * stage::random()));
    if (zvoleny.MCdira.visible || zvoleny.blokovat || mrizka.cas <= casGEN + dalsiGEN) return;

    const double doStranX = 40 * stage::random() - 20;
    const double doStranY = 40 * stage::random() - 20;
    const double ven = -40 * stage::random() - 80;  // out of the lattice's plane
    const kit::View pohled{.otoceniX = mrizka.otoceniX, .otoceniZ = mrizka.otoceniZ};
    zvoleny.spustGeneraci(pohled.image({doStranX, doStranY, ven}));
    casGEN = mrizka.cas;
}

const stage::Registration here = stage::simulation<Generace>("pol_generace");

}  // namespace
}  // namespace pol_generace
