// A travelling wave made of pendulums that know nothing of each other. A board holds all of them
// aside and slides along the row: whom its end has passed swings, s = -A cos(omega (t - t0)). So
// each does what its left neighbour did a moment before, and the wave is as long as the board's way
// in one period, lambda = v T.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/pair.h"
#include "sims/waves/common/turning_machine.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_vlnostroj {
namespace {

using stage::Drawing;
using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr int pocetKouli = 19;
constexpr double delkaKyvadel = 550;                          // px: from the first to the last
constexpr double rozestup = delkaKyvadel / (pocetKouli - 1);  // px
constexpr double perioda = kit::periodaKyvadel;               // s
constexpr double nadDeskou = 4;                               // px: under a ball at rest

constexpr kit::PendulumStand rozmery{
    .delkaDeska = 570, .tloustkaDeska = 7, .vyska = 225, .posunSpojky = 1.5, .posunStenaX = 590};

// px: the wavelength's card. It is free in every view, and while the machine waits nothing else is
// shown there.
constexpr stage::Rect karta{426, 314, 208, 36};

// What the wavelength sets, as a multiple of the row's length.
struct Vlna {
    explicit Vlna(double nasobek) : vlnovaDelka(nasobek * delkaKyvadel) {}
    double vlnovaDelka;                                        // px
    double rychlost() const { return vlnovaDelka / perioda; }  // px/s: of the board
    // px. A short wave has smaller swings, so that balls turned along the row don't meet.
    double amplituda() const {
        if (vlnovaDelka >= delkaKyvadel) return 45;
        return stage::rounded(stage::onLine(vlnovaDelka, {0, 11}, {delkaKyvadel, 45}));
    }
};

class CkouleVlnostrojExterni : public Item {
public:
    explicit CkouleVlnostrojExterni(double poloha0) : poloha0(poloha0) {
        kit::drawPendulumBall(art, 0xFF9C8C, 0xD8281C);
    }
    // px: how far it stands aside
    double vychylka(double amplituda, double cas) const {
        return -amplituda * (kmita ? std::cos(2 * pi / perioda * (cas - posunFaze)) : 1);
    }

    const double poloha0;  // px
    bool kmita = false;    // the board has let it go,
    double posunFaze = 0;  // s: at this time
};

// The marked part of the wave: all of it, its half, its quarter. In front of the line's middle.
void kresliVlnovouDelku(Drawing& art, int vzhled) {
    const char* napisy[] = {"lambda", "{lambda}/{2}", "{lambda}/{4}"};
    const double pismo = vzhled == 1 ? 44 : 33;  // px
    const Drawing napis = stage::formula(napisy[vzhled - 1], pismo);
    const stage::Rect box = napis.bounds();
    // A lone letter is stretched, as on a road, for those who look from the front.
    const double vyska = vzhled == 1 ? 1.3 : 1.05;
    art.add(napis, {1, 0, 0, vyska, -box.x - box.width / 2, 8 - vyska * box.y});
}

class Vlnostroj : public kit::TurningMachine {
public:
    Vlnostroj();

private:
    void nastavS0() override;
    void nastaveni();  // builds the balls
    void postavVolbu();

    void pohyb() override { ROZJEZD ? rozjezd(false) : kmitani(); }
    bool drzeno() const override { return ROZJEZD; }
    void rozjezd(bool jenKresleni);
    void kmitani();
    void nakresliKyvadla();
    void nakresliRozjezd(double konec);
    void tlacitkoKlikR() override;
    void zmenav();
    void ukazVolbu(bool);

    void zmenaPohledu() override;
    void nakresliVlnovouDelku();

    bool ROZJEZD = true;  // the board is under way, or waits
    Vlna vlna{1};
    std::array<CkouleVlnostrojExterni*, pocetKouli> koule{};

    stage::Film& MCvlnovaDelka = add<stage::Film>("MCvlnovaDelka", 3, stage::Film::Draw{}, false);
    stage::Film& napisDelky = MCvlnovaDelka.add<stage::Film>("", 3, kresliVlnovouDelku, false);
    Item& MCrozjezd = vrstva("MCrozjezd");
    Item& kartaVolby = add("kartaVolby");
    kit::Pair volba{*this,
                    "v",
                    {.minimum = 50, .maximum = 400, .value = 100, .scale = 100, .step = 0.1},
                    {.x = karta.x + 8,
                     .y = karta.y + karta.height / 2,
                     .width = karta.width - 50,
                     .symbol = "lambda",
                     .height = 29,
                     .stepper = 76},
                    [this] { zmenav(); }};
};

// Painted at the back edge: a wave that runs to the right.
void kresliTolmire(Drawing& art) {
    constexpr stage::Colour barva = 0xA8703A;
    constexpr double x0 = 330, y0 = 12, vlna = 60, vyska = 6;  // px
    art.line(1.75, barva).moveTo(x0, y0);
    for (int i = 1; i <= 48; ++i) {
        art.lineTo(x0 + i * 2 * vlna / 48, y0 - vyska * std::sin(i * pi / 12));
    }
    art.lineTo(x0 + 2 * vlna + 14, y0).noLine();
    Drawing hrot;
    kit::arrowHead(hrot, barva, 0, 14);
    art.add(hrot, stage::at(x0 + 2 * vlna + 24, y0));
}

Vlnostroj::Vlnostroj() : TurningMachine(rozmery, 1, {"longitudinal_wave", "transverse_wave"}) {
    setOrder({&MCsteny,  &MCdesky,   &MCtabulka, &MCtolmire, &MCsipka1,  &MCsipka2, &MCvlnovaDelka,
              &MCstiny,  &MCstojany, &MCtyc1,    &MCtyc2,    &MCspojky,  &MCuchyty, &MCkonzole,
              &MCnytek1, &MCnytek2,  &MCprovaz1, &MCprovaz2, &MCkyvadla, &MCrozjezd});
    for (Item* sipka : {&MCsipka1, &MCsipka2}) kit::arrowHead(sipka->art, 0x000000, 180, 14);
    kit::drawPeriodPlate(MCtabulka.art, {110, -26.5});  // at the edge, where balls hardly come
    kresliTolmire(MCtolmire.art);
    postavVolbu();
    nastaveni();
    postavOvladani();
    posunVrstvy();
    zmenaPohledu();
    rozjezd(false);
}

void Vlnostroj::nastavS0() {
    kreslit = true;
    akceKresleni.start();
}

void Vlnostroj::nastaveni() {
    // The camera never stands at their right: the first one lies over all others.
    for (int k = pocetKouli - 1; k >= 0; --k) {
        koule[k] = &MCkyvadla.add<CkouleVlnostrojExterni>(
            "CkouleVlnostrojExterni" + std::to_string(k), k * rozestup - delkaKyvadel / 2);
    }
}

// --- The run

void Vlnostroj::rozjezd(bool jenKresleni) {
    const double konec = cas * vlna.rychlost() - rozmery.delkaDeska / 2;  // px: of the board
    nakresliRozjezd(konec);
    kamera.PRELET = 0;
    for (CkouleVlnostrojExterni* jedna : koule) {
        if (jedna->kmita || konec < jedna->poloha0) continue;
        jedna->kmita = true;
        jedna->posunFaze = (jedna->poloha0 + rozmery.delkaDeska / 2) / vlna.rychlost();
    }
    nakresliKyvadla();
    const double presah = 40;  // px: so far beyond the machine's end it is gone
    if (!jenKresleni && konec >= rozmery.delkaDeska / 2 + presah) {
        MCrozjezd.pen.clear();
        ROZJEZD = false;
        uvolneno();
    }
    if (cas > 0) ukazVolbu(false);
}

// It stands beside the row, and its face touches the balls.
void Vlnostroj::nakresliRozjezd(double konec) {
    constexpr stage::Colour barva = 0x006699;
    const double A = vlna.amplituda();
    MCrozjezd.pen.clear();
    kit::drawBox(
        MCrozjezd.pen, pohled,
        {{konec, -A + kit::rKoule, -4 * kit::rKoule}, {konec + rozmery.delkaDeska, -A / 2, 0}},
        {stage::mix(barva, 0xFFFFFF, 0.15), barva, barva, 0x0000FF}, videt);
}

void Vlnostroj::kmitani() {
    pootoceni();
    nakresliKyvadla();
}

void Vlnostroj::nakresliKyvadla() {
    novaVlakna(0);
    for (CkouleVlnostrojExterni* jedna : koule) {
        kyvadlo(*jedna, jedna->poloha0, jedna->vychylka(vlna.amplituda(), cas),
                nadDeskou + kit::rKoule);
    }
}

// The view stays; the next run flies back to the first one.
void Vlnostroj::tlacitkoKlikR() {
    kreslit = false;
    cas = 0;
    ROZJEZD = true;
    zadrzeno();
    ukazVolbu(true);
    napric();
    for (CkouleVlnostrojExterni* jedna : koule) jedna->kmita = false;
    zmenaVlneni();
    kamera.PRELET = kamera.predPRELET = 0;
    rozjezd(true);
}

// --- The wavelength

void Vlnostroj::postavVolbu() {
    kit::card(kartaVolby.art, karta);
    // Its unit: the row.
    const double x1 = karta.right() - 11, x0 = x1 - 24, stred = (x0 + x1) / 2, y = karta.y + 23;
    for (const double x : {x0, x1}) kit::arrow(kartaVolby.art, {stred, y}, {x, y}, palette::ink, 1);
    for (int i = 0; i < 5; ++i) {
        kartaVolby.art.fill(0xD8281C).circle(x0 + i * (x1 - x0) / 4, y - 10, 2.5).endFill();
    }
    ukazVolbu(false);
}

void Vlnostroj::ukazVolbu(bool ano) {
    kartaVolby.visible = ano;
    volba.show(ano);
}

void Vlnostroj::zmenav() {
    vlna = Vlna(volba.value());
    zmenaPohledu();
}

// --- The view

void Vlnostroj::zmenaPohledu() {
    nakresliKulisy(0);
    nakresliLeta(MCdesky, 0);
    std::vector<double> x;
    for (const CkouleVlnostrojExterni* jedna : koule) x.push_back(jedna->poloha0);
    nakresliKrizky(MCdesky, 0, x);
    nakresliVlnovouDelku();
    zmenaVlneni();
    if (ROZJEZD && !kreslit) rozjezd(true);
}

// As much of the wave as the row has room for, from the first ball on.
void Vlnostroj::nakresliVlnovouDelku() {
    const double lambda = vlna.vlnovaDelka;
    const int vzhled = lambda <= delkaKyvadel ? 1 : lambda <= 2 * delkaKyvadel ? 2 : 3;
    const double dilu = vzhled == 3 ? 4 : vzhled;
    const kit::Point3 od{-delkaKyvadel / 2, 4, 0}, az = od + kit::Point3{lambda / dilu, 0, 0};
    const Point a = pohled.image(od), b = pohled.image(az);
    MCdesky.pen.line(1, 0x000000).moveTo(a).lineTo(b).noLine();

    const double L = rozmery.delkaDeska / 2, W = kit::sirkaDeska / 2;
    MCvlnovaDelka.goTo(vzhled);
    napisDelky.goTo(vzhled);
    narovnej(napisDelky);
    poloz(MCsipka1, naScene(od));
    poloz(MCsipka2, naScene(az), -1);  // turned round
    poloz(MCvlnovaDelka, naScene((od + az) * 0.5), 0.8);
    poloz(MCtabulka, naScene({0, W, 0}));
    poloz(MCtolmire, naScene({-L, -W, 0}));
}

const stage::Registration here = stage::simulation<Vlnostroj>("kv_vlnostroj");

}  // namespace
}  // namespace kv_vlnostroj
