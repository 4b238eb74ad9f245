// A standing wave made of pendulums that know nothing of each other. A board holds them in a sine,
// one wave long, and lets all go at once: each swings in the same rhythm, as far as it began,
// s = A cos(omega t), and those at the nodes not at all.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "sims/waves/common/turning_machine.h"
#include "stage/formula.h"
#include "stage/numbers.h"

namespace kv_vlnostojate {
namespace {

using kit::Point3;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::pi;
using stage::Point;

constexpr int pocetKouli = 17;
constexpr double delkaKyvadel = 550;                          // px: from the first to the last
constexpr double rozestup = delkaKyvadel / (pocetKouli - 1);  // px
constexpr double vlnovaDelka = delkaKyvadel;                  // px: one wave is as long as the row
constexpr double amplituda = 45;                              // px
constexpr double perioda = kit::periodaKyvadel;               // s
constexpr double casRozjezd = 0.2;                            // s: when the board lets go

double poloha(int k) { return k * rozestup - delkaKyvadel / 2; }                               // px
double amplitudaKoule(int k) { return -amplituda * std::sin(2 * pi * k / (pocetKouli - 1)); }  // px

// px: how far a ball stands aside at a time
double vychylka(double amplituda0, double cas) {
    if (cas <= casRozjezd) return amplituda0;
    return amplituda0 * std::cos(2 * pi / perioda * (cas - casRozjezd));
}

// Heights above the base board, px. The release board holds the balls half sunk in its top, drops
// at once to below them, and then sinks on until it lies on the base board.
constexpr double nadDeskou = 4;       // under a ball at rest, when the board lies there
constexpr double tloustkaDeska2 = 2;  // of the release board
constexpr double vyskaRozjezd = nadDeskou + tloustkaDeska2 + kit::rKoule;  // of a ball at rest

constexpr kit::PendulumStand rozmery{
    .delkaDeska = 570, .tloustkaDeska = 5, .vyska = 227, .posunSpojky = 1.5, .posunStenaX = 590};

class CkouleVlnostojateExterni : public Item {
public:
    CkouleVlnostojateExterni(double poloha0, double amplituda0)
        : poloha0(poloha0), amplituda0(amplituda0) {
        kit::drawPendulumBall(art, 0xFF9C8C, 0xD8281C);
    }
    const double poloha0, amplituda0;  // px
};

class Vlnostojate : public kit::TurningMachine {
public:
    Vlnostojate();

private:
    void nastavS0() override;
    void nastaveni();  // builds balls and troughs

    void pohyb() override { ROZJEZD < 2 ? rozjezd() : kmitani(); }
    bool drzeno() const override { return ROZJEZD == 0; }
    void rozjezd();
    void kmitani();
    void nakresliKyvadla();
    void tlacitkoKlikR() override;

    void zmenaPohledu() override;
    void nakresliDesku2();
    void nakresliNohy();
    void polozObrazky();
    void zlabkySKoulemi();
    void zlabkyBezKouli();
    // The release board's top: in whole px, as the board is drawn, and exactly.
    double hB() const { return stage::cut(posunDesky - vyskaRozjezd); }
    double hE() const { return posunDesky - vyskaRozjezd; }

    int ROZJEZD = 0;        // the balls are held, the board sinks, it lies below
    double posunDesky = 0;  // px: how far it has sunk

    Item& MCstojany2 = vrstva("MCstojany2");
    Item& MCdeska2 = vrstva("MCdeska2");
    Item& MCvlnovaDelka = add("MCvlnovaDelka");
    Item& napisDelky = MCvlnovaDelka.add("");
    Item& MCzlabky = vrstva("MCzlabky");
    Item& MCprekryt = vrstva("MCprekryt");
    std::array<CkouleVlnostojateExterni*, pocetKouli> koule{};
    std::array<Film*, pocetKouli> zlabky{};
    stage::Text* stojateText = nullptr;
};

// An empty trough in the board's top: carved, its outline, nothing.
void kresliZlabek(Drawing& art, int vzhled) {
    if (vzhled == 3) return;
    art.line(0.5, 0x8A5530);
    if (vzhled == 1) art.fill(0xB87A45);
    art.circle(0, 0, kit::rKoule).endFill().noLine();
}

// Painted at the back edge: between its nodes the row swings to one side and to the other.
void kresliTolmire(Drawing& art) {
    constexpr double x0 = 330, y0 = 14, vlna = 132, vyska = 7;  // px
    for (const int strana : {1, -1}) {
        art.line(1.75, 0xA8703A).moveTo(x0, y0);
        for (int i = 1; i <= 48; ++i) {
            art.lineTo(x0 + i * vlna / 48, y0 + strana * vyska * std::sin(i * pi / 24));
        }
    }
    art.noLine();
}

Vlnostojate::Vlnostojate()
    : TurningMachine(rozmery, -1, {"standing_waves", "longitudinal_wave", "transverse_wave"}) {
    setOrder({&MCsteny,       &MCdesky,   &MCstojany2, &MCdeska2, &MCtabulka, &MCtolmire,
              &MCvlnovaDelka, &MCstiny,   &MCstojany,  &MCtyc1,   &MCtyc2,    &MCspojky,
              &MCuchyty,      &MCkonzole, &MCnytek1,   &MCnytek2, &MCprovaz1, &MCprovaz2,
              &MCkyvadla,     &MCzlabky,  &MCprekryt,  &MCsipka1, &MCsipka2});
    for (Item* sipka : {&MCsipka1, &MCsipka2}) kit::arrowHead(sipka->art, 0x000000, 180, 14);
    // Stretched, as letters on a road are, for those who look from the front.
    napisDelky.art.add(stage::formula("lambda", 38), {1.1, 0, 0, 1.5, -11, -64});
    kresliTolmire(MCtolmire.art);
    kit::drawPeriodPlate(MCtabulka.art, {-103, -34});  // near the node, where balls hardly swing
    nastaveni();
    postavOvladani();
    stojateText = &add<stage::Text>("stojateText", "", vlneniText->format());
    stojateText->moveTo(584, 312);
    posunVrstvy();
    rozjezd();
}

void Vlnostojate::nastavS0() {
    stojateText->setText(jazyk["standing_waves"]);
    kreslit = true;
    akceKresleni.start();
}

void Vlnostojate::nastaveni() {
    // The camera never stands at their right: the first one lies over all others.
    for (int k = pocetKouli - 1; k >= 0; --k) {
        const std::string poradi = std::to_string(k);
        const auto n = std::size_t(k);
        koule[n] = &MCkyvadla.add<CkouleVlnostojateExterni>("CkouleVlnostojateExterni" + poradi,
                                                            poloha(k), amplitudaKoule(k));
        zlabky[n] = &MCdeska2.add<Film>("CzlabekStojate" + poradi, 3, kresliZlabek, false);
        zlabky[n]->visible = false;
    }
}

// --- The run

void Vlnostojate::rozjezd() {
    nakresliKyvadla();
    const double pokles = cas - casRozjezd;
    if (pokles > 0) {
        ROZJEZD = 1;
        posunDesky = kit::rKoule + std::min(pokles, nadDeskou);  // it sinks 1 px a second
        if (pokles >= nadDeskou) {
            ROZJEZD = 2;
            uvolneno();
        }
    }
    zmenaPohledu();
}

void Vlnostojate::kmitani() {
    pootoceni();
    nakresliKyvadla();
}

void Vlnostojate::nakresliKyvadla() {
    novaVlakna(hE());
    for (CkouleVlnostojateExterni* jedna : koule) {
        kyvadlo(*jedna, jedna->poloha0, vychylka(jedna->amplituda0, cas), vyskaRozjezd);
    }
}

void Vlnostojate::tlacitkoKlikR() {
    kreslit = false;
    cas = 0;
    ROZJEZD = 0;
    posunDesky = 0;
    napric();
    zadrzeno();
    kamera.jump(0);
    kamera.PRELET = kamera.predPRELET = 0;
    posunVrstvy();
    for (Film* zlabek : zlabky) zlabek->visible = false;
    rozjezd();
}

// --- The view

void Vlnostojate::zmenaPohledu() {
    nakresliKulisy(hB());
    nakresliDesku2();
    nakresliNohy();
    polozObrazky();
    zmenaVlneni();
    if (ROZJEZD == 0) {
        zlabkySKoulemi();
    } else {
        zlabkyBezKouli();
    }
}

void Vlnostojate::nakresliDesku2() {
    const double L = rozmery.delkaDeska / 2, W = kit::sirkaDeska / 2;
    const kit::Box deska{{-L, -W, hB()}, {L, W, hB() + tloustkaDeska2}};
    MCdeska2.pen.clear();
    kit::drawBox(MCdeska2.pen, pohled, deska, kit::tonyDesky, videt, kit::topFace);
    nakresliLeta(MCdeska2, hB());
    std::vector<double> x;
    for (const CkouleVlnostojateExterni* jedna : koule) x.push_back(jedna->poloha0);
    nakresliKrizky(MCdeska2, hB(), x);
    MCprekryt.pen.clear();
    kit::drawBox(MCprekryt.pen, pohled, deska, kit::tonyDesky, videt,
                 kit::frontFace | kit::leftFace);
}

// The release board slides on four posts: the rear ones carry the rods.
void Vlnostojate::nakresliNohy() {
    const double t = rozmery.tloustkaDeska, vzadu = -kit::sirkaDeska / 2 + t, vpredu = -vzadu - t;
    MCstojany2.pen.clear();
    for (const double y : {vzadu, vpredu}) nakresliSloupky(MCstojany2, y, hB() + tloustkaDeska2, 0);
    nakresliSloupky(MCprekryt, vpredu, -vyskaRozjezd, hE());
}

// The wavelength, from the first ball to the last, and the plates.
void Vlnostojate::polozObrazky() {
    const double L = rozmery.delkaDeska / 2, W = kit::sirkaDeska / 2;
    const Point3 od{-delkaKyvadel / 2, W - 14, hE()}, az = od + Point3{vlnovaDelka, 0, 0};
    const Point a = pohled.image(od), b = pohled.image(az);
    MCprekryt.pen.line(1, 0x000000).moveTo(a).lineTo(b).noLine();

    const Point stred = naScene((od + az) * 0.5);
    poloz(MCsipka1, naScene(od));
    poloz(MCsipka2, naScene(az), -1);  // turned round
    poloz(MCvlnovaDelka, stred, 0.8);
    narovnej(napisDelky);
    poloz(MCtabulka, {naScene({0, W, hB()}).x, stred.y});
    poloz(MCtolmire, naScene({-L, -W, hB()}));
}

// --- The troughs in the release board

// Each covers the lower half of its ball. The view is that of the start.
void Vlnostojate::zlabkySKoulemi() {
    MCzlabky.pen.clear();
    const int natoceni = std::abs(stage::cut(pohled.otoceniZ));
    for (const CkouleVlnostojateExterni* jedna : koule) {
        const Point3 stred{jedna->poloha0, jedna->amplituda0, -vyskaRozjezd};
        MCzlabky.pen.line(0.5, 0x666666, videt.viditelnost1);
        MCzlabky.pen.fill(kit::barvaDeskaTop, videt.viditelnost1);
        for (int a = natoceni; a <= natoceni + 180; ++a) {
            const double uhel = stage::radians(a);
            const Point bod = pohled.image(
                stred + Point3{kit::rKoule * std::cos(uhel), kit::rKoule * std::sin(uhel), 0});
            a == natoceni ? MCzlabky.pen.moveTo(bod) : MCzlabky.pen.lineTo(bod);
        }
        MCzlabky.pen.line(0.1, kit::barvaDeskaTop, videt.viditelnost1);
        const Point c = pohled.image(stred);
        for (const Point p : {Point{-5, 5}, Point{0, 5}, Point{5, 5}, Point{4, 0}}) {
            MCzlabky.pen.lineTo(c.x + p.x, c.y + p.y);
        }
        MCzlabky.pen.endFill().noLine();
    }
}

// They sink with the board and stay where the balls were.
void Vlnostojate::zlabkyBezKouli() {
    MCzlabky.pen.clear();
    for (std::size_t k = 0; k < zlabky.size(); ++k) {
        const Point3 misto{koule[k]->poloha0, koule[k]->amplituda0, hE()};
        poloz(*zlabky[k], pohled.image(misto));
        zlabky[k]->goTo(VIDITELNOST + 1);
        zlabky[k]->visible = true;
    }
}

const stage::Registration here = stage::simulation<Vlnostojate>("kv_vlnostojate");

}  // namespace
}  // namespace kv_vlnostojate
