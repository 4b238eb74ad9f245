// Kepler's second law: the line from the Sun to a comet sweeps equal areas in equal times.
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/night.h"
#include "common/pair.h"
#include "common/run_buttons.h"
#include "stage/controls/slider.h"
#include "stage/controls/stepper.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace gp_2kepleruv_zakon {
namespace {

using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point stred{320, 160};     // of the ellipse
constexpr double zaklad = 0.05;      // radians a frame, at the mean distance
constexpr double rozdil = 20;        // px: e stays so much below a
constexpr double pomerS = 5.0 / 6;   // how far out a sector's label stands
constexpr double delkaVektoru = 56;  // px: the arrow at the mean distance
constexpr stage::Colour barvaPlochy = 0x0099FF;

class Kepler : public stage::Module {
public:
    Kepler();

private:
    void omezE(double nejvic);  // the foci stay inside the ellipse
    void nastaveni();
    void kresleni();
    void pohybKomety();
    void zmenaPlochy();
    Point bod(double t) const { return {stred.x + a * std::cos(t), stred.y + b * std::sin(t)}; }

    double a = 150, e = 130, b = 0;  // px: half the axes, and the foci's distance from the middle
    double deltaAkt = 0, prirustek = zaklad;  // radians: the comet's parameter; its step
    unsigned pocitadlo = 0;                   // frames
    int poradi = 0;                           // sectors and gaps so far
    bool zmena = true, kreslit = true;        // a sector grows; sectors are still drawn
    double predDelta = 0, predDelta2 = 0;     // radians: where the sector and the gap have come to

    Item &MCplatno = add("MCplatno"), &MCgraf = add("MCgraf"), &koty = add("koty"),
         &MCslunce = add("MCslunce");
    std::array<Item*, 4> MCs;
    Item &MCrychlost = add("MCrychlost"), &MCkometa = add("MCkometa");
    kit::Pair parA{
        *this, "2a", {40, 300, a}, {.x = 186, .y = 369, .width = 214, .symbol = "a"}, [this] {
            omezE(parA.slider.value() - rozdil);
            nastaveni();
        }};
    kit::Pair parE{
        *this, "2e", {0, a - 1, e}, {.x = 412, .y = 369, .width = 214, .symbol = "e"}, [this] {
            nastaveni();
        }};
    kit::ModelRun beh{*this, {10, 347}, [this] { nastaveni(); }, [this] { kresleni(); }, 0, true};
};

Kepler::Kepler() : Module({640, 400}) {
    kit::nightSky(art, 400);
    const stage::Gradient zar{
        .kind = stage::Gradient::radial,
        .stops = {{0, 0xFFF6C2}, {0.3, 0xFFD34D}, {0.45, 0xFF9F2E, 0.5}, {1, 0xFF9F2E, 0}},
        .box = {-30, -30, 60, 60}};
    MCslunce.art.fill(zar).circle(0, 0, 30).endFill();
    MCslunce.y = stred.y;
    // Its tail points away from the Sun.
    const stage::Gradient ohon{.stops = {{0, 0xDFF2FF, 0.9}, {1, 0x9CCBFF, 0}},
                               .box = {0, -9, 66, 18}};
    MCkometa.art.fill(ohon).path("M0-4C20-8 44-9 66-9V9C44 9 20 8 0 4Z").endFill();
    kit::ball(MCkometa.art, 0, 0, 5.5, 0xE9F4FF);
    for (std::size_t i = 0; i < MCs.size(); ++i) {
        const std::string znak = "S_" + std::to_string(i + 1);
        MCs[i] = &add("MCs" + std::to_string(i + 1));
        MCs[i]->art.add(stage::formula(znak, 18, 0xFFFFFF), stage::at(-9, -12));
    }
    for (Item* vrstva : std::initializer_list<Item*>{&MCplatno, &MCgraf, &koty})
        vrstva->finger = stage::Finger::through;
    raise(MCrychlost);
    raise(MCkometa);
    kit::card(art, {176, 344, 458, 50});
    nastaveni();
    beh.kreslit = true;
}

void Kepler::omezE(double nejvic) {
    const double v = parE.stepper.value(), nova = std::min(v, nejvic);
    parE.slider.setRange(0, nejvic, nova);
    parE.stepper.setRange(0, nejvic, 1, nova);
    if (v >= nejvic - rozdil) parE.set(nejvic - rozdil);
}

void Kepler::nastaveni() {
    a = parA.stepper.value();
    e = parE.stepper.value();
    b = std::sqrt(a * a - e * e);
    beh.kreslit = false;
    prirustek = zaklad;
    deltaAkt = predDelta = predDelta2 = 2 * stage::pi;
    pocitadlo = 0;
    poradi = 0;
    zmena = kreslit = true;
    for (Item* znacka : MCs) znacka->visible = false;
    MCplatno.pen.clear();
    MCgraf.pen.clear();
    koty.pen.clear();
    MCgraf.pen.line(2, 0xFFFFFF).ellipse(stred.x, stred.y, a, b).noLine();
    // The axes: a from a focus to the upper end of the short one, b, and e.
    const Point slunce{stred.x - e, stred.y}, f2{stred.x + e, stred.y},
        vrchol{stred.x, stred.y - b};
    koty.pen.line(1, 0x9FB4CB, 0.8)
        .polyline({slunce, vrchol, f2, slunce})
        .polyline({stred, vrchol})
        .noLine()
        .fill(0x9FB4CB)
        .circle(f2.x, f2.y, 3)
        .circle(stred.x, stred.y, 2)
        .endFill();
    const auto znak = [this](const char* pismeno, double x, double y) {
        koty.pen.add(stage::formula(pismeno, 16, 0xFFFFFF), stage::at(x, y));
    };
    znak("a", stred.x - e / 2 - 14, stred.y - b / 2 - 18);
    znak("a", stred.x + e / 2 + 6, stred.y - b / 2 - 18);
    znak("b", stred.x + 4, stred.y - b / 2 - 8);
    if (e > 20) {
        znak("e", stred.x - e / 2 - 4, stred.y + 2);
        znak("e", stred.x + e / 2 - 4, stred.y + 2);
    }
    MCslunce.x = slunce.x;
    pohybKomety();
}

void Kepler::kresleni() {
    ++pocitadlo;
    deltaAkt -= prirustek;
    pohybKomety();
    if (deltaAkt <= 0) deltaAkt = 2 * stage::pi;  // round once
    if (pocitadlo % 15 == 0) zmenaPlochy();
    if (!kreslit) return;
    if (!zmena) {
        predDelta2 = deltaAkt;
        return;
    }
    if (predDelta - deltaAkt < 2 * prirustek + 0.1) {
        const Point slunce{stred.x - e, stred.y};
        std::vector<Point> vysec{slunce};
        constexpr int dilku = 12;
        for (int i = 0; i <= dilku; ++i)
            vysec.push_back(bod(predDelta + (deltaAkt - predDelta) * i / dilku));
        MCplatno.pen.line(0.75, barvaPlochy).fill(barvaPlochy).polygon(vysec).endFill();
    }
    predDelta = deltaAkt;
}

// Its speed is greatest next to the Sun: v r is the same at both ends of the orbit.
void Kepler::pohybKomety() {
    const Point P = bod(deltaAkt), slunce{stred.x - e, stred.y};
    const double k = a / distance(P, slunce);
    MCkometa.moveTo(P);
    MCkometa.rotation = stage::degrees(std::atan2(P.y - slunce.y, P.x - slunce.x));
    MCrychlost.moveTo(P);
    MCrychlost.rotation =
        stage::degrees(std::atan2(-b * std::cos(deltaAkt), a * std::sin(deltaAkt)));
    MCrychlost.pen.clear();
    kit::arrow(MCrychlost.pen, {0, 0}, {delkaVektoru * k / 2 + 14, 0}, 0xFFD34D, 2.5);
    prirustek = zaklad * k;
}

// Every fifteen frames a sector ends, or a gap.
void Kepler::zmenaPlochy() {
    ++poradi;
    if (kreslit && poradi % 2 == 1 && poradi < 9) {
        const double od = poradi == 1 ? 2 * stage::pi : predDelta2, m = (od + deltaAkt) / 2;
        Item& znacka = *MCs[std::size_t(poradi / 2)];
        znacka.moveTo(stred.x + a * std::cos(m) * pomerS, stred.y + b * std::sin(m) * pomerS);
        znacka.visible = true;
    }
    zmena = !zmena;
    if (zmena) predDelta = deltaAkt;
    if (deltaAkt <= 1) kreslit = false;
}

}  // namespace

const stage::Registration here = stage::simulation<Kepler>("gp_2kepleruv_zakon");

}  // namespace gp_2kepleruv_zakon
