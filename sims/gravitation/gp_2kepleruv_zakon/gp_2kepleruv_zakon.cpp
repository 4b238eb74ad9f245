// Kepler's second law: the line from the Sun to a comet sweeps equal areas in equal times.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/bodies.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/formula.h"
#include "stage/module.h"

namespace gp_2kepleruv_zakon {
namespace {

using stage::Item;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr kit::Sizes velikosti{scena};
constexpr Point stred{320, 160};              // of the ellipse
constexpr stage::Colour barvaKot = 0x9FB4CB;  // of the lines that measure the ellipse
constexpr stage::Colour barvaPlochy = 0x0099FF;
constexpr double rozdil = 20;     // px: e stays so much below a
constexpr double ploche = 45;     // px: with a smaller b there is no room for letters
constexpr double nejvyssi = 150;  // px: a larger b would lie below the card

// The comet's parameter t falls from 2 pi to 0. The farther from the Sun, the smaller its step: so
// the area that is swept in a frame, b r dt / 2, stays the same.
struct Obeh {
    double a = 150, e = 130;   // px: half the long axis, a focus's distance from the middle
    double deltaAkt = 2 * pi;  // radians: t
    double prirustek = 0.05;   // radians: its next step

    double b() const { return std::sqrt(a * a - e * e); }
    Point slunce() const { return stred - Point{e, 0}; }
    Point bod(double t) const { return stred + Point{a * std::cos(t), b() * std::sin(t)}; }
    Point kometa() const { return bod(deltaAkt); }
    double zrychleni() const { return a / distance(kometa(), slunce()); }  // of its mean step
    void krok() {
        deltaAkt -= prirustek;
        if (deltaAkt <= 0) deltaAkt = 2 * pi;  // round once
        prirustek = 0.05 * zrychleni();
    }
};

class Kepler : public stage::Module {
public:
    Kepler();

private:
    void postavKoty();
    void postavRychlost();
    void omezE(double nejvic);  // the foci stay inside the ellipse
    void nastaveni();
    void polozKoty();
    void kresleni();
    void predkresli();
    void vybarvi();
    void zmenaPlochy();
    void pohybKomety();

    // Sectors and gaps take turns, each 15 frames long, until the comet has been round.
    static constexpr int dobaPlochy = 15;
    Obeh obeh;
    int pocitadlo = 0;                     // frames
    int poradi = 0;                        // sectors and gaps so far
    bool zmena = true;                     // a sector grows, not a gap
    bool kreslit = true;                   // still on the first round
    double predDelta = 0, predDelta2 = 0;  // radians: where the last sector and the last gap ended
    Point bodPred;                         // where the comet was

    Item &predkresleno = add("predkresleno"), &MCplatno = add("MCplatno"), &MCgraf = add("MCgraf"),
         &MCkota1 = add("MCkota1"), &MCkota2 = add("MCkota2"), &MCf1 = add("MCf1"),
         &MCf2 = add("MCf2"), &MCa1 = add("MCa1"), &MCa2 = add("MCa2"), &MCb = add("MCb"),
         &MCe1 = add("MCe1"), &MCe2 = add("MCe2"), &MCslunce = add("MCslunce");
    std::array<Item*, 4> MCs;
    Item &MCrychlost = add("MCrychlost"), &MCdelkaVektoru = MCrychlost.add("MCdelkaVektoru"),
         &MCsipka = MCrychlost.add("MCsipka"), &MCkometa = add("MCkometa"), &karta = add("karta");
    kit::Pair parA{
        *this, "2a", {40, 300, obeh.a}, {.x = 194, .y = 334, .width = 426, .symbol = "a"}, [this] {
            omezE(parA.value() - rozdil);
            nastaveni();
        }};
    kit::Pair parE{*this,
                   "2e",
                   {0, obeh.a - 1, obeh.e},
                   {.x = 194, .y = 372, .width = 426, .symbol = "e"},
                   [this] { nastaveni(); }};
    kit::ModelRun beh{
        *this, kit::lowerLeft(*this), [this] { nastaveni(); }, [this] { kresleni(); }, 0, true};
};

Kepler::Kepler() : Module(scena) {
    kit::starrySky(*this);
    kit::solidCard(karta.art, {182, 313, 448, 80}, velikosti.corner);
    kit::sunDisc(MCslunce.art, 14);
    MCslunce.y = stred.y;
    kit::comet(MCkometa.art);
    postavKoty();
    postavRychlost();
    nastaveni();
    beh.kreslit = true;
}

void Kepler::postavKoty() {
    constexpr double pismo = 16;
    const auto pis = [](Item& kam, const std::string& vzorec, Point odsazeni) {
        kam.art.add(
            stage::formula(vzorec, pismo, palette::card),
            stage::at(odsazeni.x - stage::formulaWidth(vzorec, pismo) / 2, odsazeni.y - 10));
    };
    for (Item* ohnisko : {&MCf1, &MCf2}) {
        ohnisko->y = stred.y;
        ohnisko->art.fill(barvaKot).circle(0, 0, 3).endFill();
    }
    pis(MCa1, "a", {-12, -6});
    pis(MCa2, "a", {12, -6});
    pis(MCb, "b", {9, 0});
    pis(MCe1, "e", {0, 12});
    pis(MCe2, "e", {0, 12});
    for (Item* pismeno : {&MCa1, &MCa2, &MCb, &MCe1, &MCe2}) kit::softGround(*pismeno, 0x20385C);
    for (int i = 0; i < 4; ++i) {
        const std::string znak = std::to_string(i + 1);
        MCs[i] = &add("MCs" + znak);
        pis(MCs[i]->add("pismeno"), "S_" + znak, {});
    }
    for (Item* nahore : {&MCrychlost, &MCkometa, &karta}) raise(*nahore);
    for (const char* tlacitko : {"tlacitkoG", "tlacitkoY", "tlacitkoR"}) raise(*child(tlacitko));
    for (Item* ovladac : {&parA.label, &parE.label}) raise(*ovladac);
    for (Item* ovladac :
         std::initializer_list<Item*>{&parA.slider, &parA.stepper, &parE.slider, &parE.stepper}) {
        raise(*ovladac);
    }
}

// The arrow runs to the left from the comet, before it is turned.
void Kepler::postavRychlost() {
    constexpr stage::Colour barva = 0xFFD34D;
    constexpr double delka = 80;  // px, at twice the mean speed
    MCdelkaVektoru.art.line({.width = 2.5, .colour = barva, .cap = stage::Cap::flat});
    MCdelkaVektoru.art.polyline({{0, 0}, {-delka, 0}}).noLine();
    kit::arrowHead(MCsipka.art, barva, 180, 14);
    MCsipka.art = stage::Drawing().add(MCsipka.art, stage::at(-10, 0));
}

// --- The settings

void Kepler::omezE(double nejvic) {
    const double hodnota = parE.value();
    parE.slider.setRange(0, nejvic, hodnota);
    parE.stepper.setRange(0, nejvic, 1, hodnota);
    if (hodnota >= nejvic - rozdil) parE.set(nejvic - rozdil);
}

void Kepler::nastaveni() {
    obeh = {.a = parA.value(), .e = parE.value()};
    // What doesn't fit is seen from farther away.
    const double meritko = std::min(1.0, nejvyssi / obeh.b());
    obeh.a *= meritko;
    obeh.e *= meritko;
    for (Item* teleso : {&MCslunce, &MCkometa}) teleso->setScale(meritko);
    beh.kreslit = false;
    pocitadlo = poradi = 0;
    zmena = kreslit = true;
    predDelta = predDelta2 = obeh.deltaAkt;
    for (Item* znacka : MCs) znacka->visible = false;
    MCplatno.pen.clear();
    predkresli();
    MCplatno.pen.line(0.75, barvaPlochy);
    MCgraf.pen.clear();
    MCgraf.pen.line(1, barvaKot, 0.8).polyline({stred, stred - Point{0, obeh.b()}});
    MCgraf.pen.line(2, 0xFFFFFF).ellipse(stred.x, stred.y, obeh.a, obeh.b()).noLine();
    polozKoty();

    MCkometa.moveTo(obeh.kometa());
    MCkometa.rotation = 0;
    MCrychlost.moveTo(obeh.kometa());
    MCrychlost.rotation = 90;
    MCdelkaVektoru.scaleX = 0.1;
    MCsipka.x = -MCdelkaVektoru.width();
    bodPred = obeh.kometa();
}

// a runs from each focus to the upper end of the short axis. Letters that would lie on one another
// are left out.
void Kepler::polozKoty() {
    const double a = obeh.a, e = obeh.e, b = obeh.b();
    MCslunce.x = MCf1.x = stred.x - e;
    MCf2.x = stred.x + e;
    MCkota1.moveTo(MCf1.place());
    MCkota2.moveTo(MCf2.place());
    // The lines are turned by whole degrees; what is missing to the ellipse they make up
    // themselves.
    const double presne = std::acos(e / a), sklon = std::floor(stage::degrees(presne));
    const double zbytek = a * std::tan(presne - stage::radians(sklon));
    for (const auto& [kota, uhel] : {std::pair{&MCkota1, -sklon}, {&MCkota2, sklon - 180}}) {
        kota->rotation = 0;
        kota->art.clear();
        const double konec = kota == &MCkota1 ? -zbytek : zbytek;
        kota->art.line(1, barvaKot, 0.8).polyline({{0, 0}, {100, konec}}).noLine();
        kota->setWidth(a);
        kota->rotation = uhel;
    }
    MCa1.moveTo(stred - Point{e / 2, b / 2});
    MCa2.moveTo(stred + Point{e / 2, -b / 2});
    MCb.moveTo(stred - Point{0, b / 2});
    MCe1.moveTo(stred - Point{e / 2, 0});
    MCe2.moveTo(stred + Point{e / 2, 0});
    constexpr double mistoNaPismena = 50;  // px
    const bool vejdouSe = a >= 80 && b > ploche;
    MCa1.visible = MCb.visible = vejdouSe;
    MCa2.visible = MCe1.visible = MCe2.visible = vejdouSe && e > mistoNaPismena;
}

// --- The run

void Kepler::kresleni() {
    ++pocitadlo;
    obeh.krok();
    pohybKomety();
    if (!kreslit) return;
    if (zmena) vybarvi();
    (zmena ? predDelta : predDelta2) = obeh.deltaAkt;
    if (pocitadlo % dobaPlochy == 0) zmenaPlochy();
}

// The sectors of the whole round, pale until the comet has swept them.
void Kepler::predkresli() {
    predkresleno.pen.clear();
    kit::squares(predkresleno.pen, stred, obeh.a / parA.value());
    Obeh napred = obeh;
    for (bool plocha = true; napred.deltaAkt > 1; plocha = !plocha) {
        std::vector<Point> vysec{napred.slunce(), napred.kometa()};
        for (int i = 0; i < dobaPlochy; ++i) {
            napred.krok();
            vysec.push_back(napred.kometa());
        }
        if (plocha) predkresleno.pen.fill(barvaPlochy, 0.25).polygon(vysec).endFill();
    }
}

// What the line from the Sun has swept in this frame.
void Kepler::vybarvi() {
    constexpr int dilku = 12;
    std::vector<Point> vysec{obeh.slunce()};
    for (int i = 0; i <= dilku; ++i) {
        vysec.push_back(obeh.bod(predDelta + (obeh.deltaAkt - predDelta) * i / dilku));
    }
    MCplatno.pen.fill(barvaPlochy).polygon(vysec).endFill();
}

// A sector ends and gets its name, or a gap does.
void Kepler::zmenaPlochy() {
    if (zmena && poradi / 2 < int(MCs.size())) {
        const double uprostred = (predDelta2 + predDelta) / 2;
        Item& znacka = *MCs[poradi / 2];
        // The first one lies where a comes down to the focus; farther out it is clear of that line.
        const double dil = poradi == 0 ? 0.89 : 5.0 / 6;
        const Point kraj = obeh.bod(uprostred) - stred;
        znacka.moveTo(stred + kraj * dil);
        constexpr double volno = 12;  // px: its letters keep from the curve
        const double b = obeh.b(), vyska = znacka.y - stred.y;
        const double vedle = vyska < 0 ? -b - volno : b + volno;  // beside a flat ellipse
        const double uvnitr = std::min(dil, 1 - volno / distance({}, kraj));
        znacka.child("pismeno")->moveTo(b > ploche ? kraj * (uvnitr - dil)
                                                   : Point{0, vedle - vyska});
        znacka.visible = true;
    }
    ++poradi;
    zmena = !zmena;
    predDelta = predDelta2 = obeh.deltaAkt;
    if (obeh.deltaAkt <= 1) kreslit = false;
}

void Kepler::pohybKomety() {
    const auto stupne = [](double uhel) { return std::floor(stage::degrees(uhel)); };
    const Point P = obeh.kometa(), odSlunce = P - obeh.slunce(), posun = P - bodPred;
    MCkometa.moveTo(P);
    MCkometa.rotation = stupne(std::atan2(odSlunce.y, odSlunce.x));
    MCrychlost.moveTo(P);
    MCrychlost.rotation = 0;
    MCdelkaVektoru.scaleX = obeh.zrychleni() / 2;
    MCsipka.x = -MCdelkaVektoru.width();
    MCrychlost.rotation = 270 - stupne(std::atan2(posun.x, posun.y));
    bodPred = P;
}

}  // namespace

const stage::Registration here = stage::simulation<Kepler>("gp_2kepleruv_zakon");

}  // namespace gp_2kepleruv_zakon
