// A discharge that does not keep itself going: a candle between the plates breaks the molecules of
// the air apart, and as long as it burns a current flows.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/lamps.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/electricity/common/ion.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/text.h"

namespace elplyn_vyboj_nesam {
namespace {

using kit::los;
using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int delka = 151, prvniRozpad = 11, poRozpadu = 114;  // states of the film
constexpr int odchod = poRozpadu - 14;                         // here the candle begins to leave
constexpr double vlevo = 170, vpravoDeska = 470;               // px: the plates
constexpr double lavice = 336;                                 // px: the y of the bench
constexpr double vyskaSvicky = 100;                            // px

// A molecule broke at this x: its parts stream to the plates and touch them in the last
// state that is seen.
struct m_ionty2_12 : Film {
    static constexpr int stavu = 29;
    explicit m_ionty2_12(double x)
        : Film(stavu, [x](Drawing& d, int stav) {
              const double cesta = (stav - 1.0) / (stavu - 2);
              kit::ion(d, -cesta * (x - kit::ionRadius - vlevo), 0);
              kit::freeElectron(d, cesta * (vpravoDeska - kit::electronRadius - x), 4);
          }) {
        rule(1, [this] { goPlay(los(2, 10)); });
        rule(stavu, [this] { goPlay(1); });
    }
};

// A molecule trembles in the heat and breaks.
struct m_rozpadajici_10 : Film {
    m_rozpadajici_10()
        : Film(26, [](Drawing& d, int stav) {
              const double chveni = 2 * std::sin(2.4 * stav), rozpad = std::max(0, stav - 18);
              if (rozpad == 0) return kit::gasMolecule(d, chveni, -chveni / 2);
              kit::ion(d, -4 - 2 * rozpad, 0);
              kit::freeElectron(d, 6 + 3 * rozpad, 0);
          }) {
        rule(5, [this] { goPlay(los(6, 25)); });
        rule(26, [this] { goPlay(los(1, 9)); });
    }
};

// A neutral molecule that only drifts about.
struct Klidna : Film {
    Klidna()
        : Film(24, [](Drawing& d, int stav) {
              const double t = 2 * stage::pi * stav / 24;
              kit::gasMolecule(d, 3 * std::sin(t), 2 * std::cos(t));
          }) {}
};

class Vyboj : public stage::Module {
public:
    Vyboj();

private:
    void kresliPristroje();
    void tlacitkoKlik();

    bool kreslit = false;  // paused
    bool rozpad = false;   // molecules break
    Item& svicka = add("svicka");
    Item& plamen = svicka.add("plamen");
    Item& rucicka = add("rucicka");  // of the ammeter
    Item& a0 = add("a0");
    Film *a[15], *b[12], *c[12];
};

Vyboj::Vyboj() : Module({640, 400}, delka) {
    kresliPristroje();
    for (int i = 0; i < 15; ++i) {
        a[i] = &a0.add<Klidna>("a" + std::to_string(i + 1));
        a[i]->moveTo(206 + 56 * (i % 5) + (i / 5 % 2 ? 20 : 0), 66 + 44 * (i / 5));
    }
    hold(a0, 1, prvniRozpad - 1);
    hold(a0, poRozpadu, delka);
    for (int i = 0; i < 12; ++i) {
        const std::string cislo = std::to_string(i + 1);
        const double x = 320 + 5 * (i % 3 - 1);
        b[i] = &add<m_ionty2_12>("b" + cislo, x);
        c[i] = &add<m_rozpadajici_10>("c" + cislo);
        b[i]->moveTo(x, 54 + 11 * i);
        c[i]->moveTo(274 + 32 * (i % 4), 62 + 42 * (i / 4));
        for (Film* f : {b[i], c[i]}) hold(*f, prvniRozpad, poRozpadu - 1);
    }
    label(2, "start");
    for (const int stav : {1, 2, 9, poRozpadu}) rule(stav, [this] { rozpad = false; });
    rule(prvniRozpad, [this] { rozpad = true; });
    rule(delka, [this] { goPlay("start"); });
    // The candle comes between the plates, and goes again; with it the last ions and the current.
    pose([this](int stav) {
        const double sem = stage::share(stav, 1, 10),
                     pryc = stage::share(stav, odchod, odchod + 12), tady = sem - pryc;
        const double ionty = stage::share(stav, poRozpadu, poRozpadu - 8);
        for (int i = 0; i < 12; ++i) b[i]->alpha = c[i]->alpha = ionty;
        svicka.y = 292 - 96 * tady;
        plamen.scaleY = 1 + 0.07 * std::sin(1.7 * stav);
        const double proud =
            stage::share(stav, 12, 26) - stage::share(stav, odchod + 4, odchod + 14);
        rucicka.rotation = -60 + 85 * proud + 2 * proud * std::sin(0.9 * stav);
    });
    const Point kde = kit::lowerLeft(*this);
    kit::addPauseButton(
        *this, "tlacitko", [this] { return !kreslit; }, kde.x, kde.y)
        .onTap = [this](auto&) { tlacitkoKlik(); };
    play();
}

void Vyboj::tlacitkoKlik() {
    kreslit = !kreslit;
    const auto prepni = [this](Film& film) { kreslit ? film.stop() : film.play(); };
    if (rozpad) {
        for (Film* film : b) prepni(*film);
        for (Film* film : c) prepni(*film);
    } else {
        for (Film* film : a) prepni(*film);
    }
    prepni(*this);
}

// The cell and the ammeter stand on the bench. The lead between them lies on it, in front of the
// candle.
void Vyboj::kresliPristroje() {
    kit::room(*this, lavice);
    for (const double x : {164, 475}) kit::shadow(*this, {x, lavice + 5}, 32);  // of the plates
    kit::shadow(*this, {86, lavice + 3}, 84);
    kit::shadow(*this, {561, lavice + 3}, 130);
    constexpr double vyska = 114;   // px: the y of the plates' middle
    constexpr double polomer = 48;  // px: of the scale
    constexpr Point ampermetr{561, lavice + 4 - 0.42 * polomer};
    constexpr stage::Rect clanek{44, lavice - 30, 84, 34};

    stage::Drawing merak;
    const kit::Ends boky = kit::meterScale(merak, polomer);
    merak.add(stage::outlines("A", {.size = 18, .colour = palette::ink, .bold = true}),
              stage::at(41, -19));  // where the needle does not come
    const kit::Ends svorky{{ampermetr + boky.left.at, boky.left.out},
                           {ampermetr + boky.right.at, boky.right.out}};
    const kit::Ends poly = kit::endsOf(clanek);
    kit::Lead({{vlevo - 12, vyska}, {-1, 0}}, {24}, poly.left).draw(art, kit::toMinus);
    kit::Lead(poly.right, {142, 374, 446}, svorky.left).draw(art, kit::toPlus);
    kit::Lead({{vpravoDeska + 12, vyska}, {1, 0}}, {634}, svorky.right).draw(art, kit::toPlus);

    // Each plate on a foot of glass.
    for (const double x : {vlevo - 6, vpravoDeska + 6}) {
        kit::plate(art, {x - 4, 196, 8, lavice - 192}, 2, palette::glass);
        kit::plate(art, {x - 14, lavice - 4, 28, 10}, 3, palette::wood);
    }
    kit::plate(art, {vlevo - 12, 30, 12, 168}, 3, 0x3F84DD);
    kit::plate(art, {vpravoDeska, 30, 12, 168}, 3, 0xE2534C);
    kit::battery(art, clanek);
    art.add(merak, stage::at(ampermetr));
    rucicka.moveTo(ampermetr);
    kit::needle(rucicka.art, polomer);

    svicka.x = 320;
    kit::candle(svicka.art, vyskaSvicky, false);
    stage::Drawing ruka;
    kit::hand(ruka, 60);
    svicka.art.add(ruka, stage::at(2, 0.72 * vyskaSvicky));
    kit::candleFlame(plamen.art, 1.5 * vyskaSvicky);
}

}  // namespace

const stage::Registration here = stage::simulation<Vyboj>("elplyn_vyboj_nesam");

}  // namespace elplyn_vyboj_nesam
