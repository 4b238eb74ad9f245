// A discharge that does not keep itself going: a candle between the plates breaks the molecules of
// the air apart, and as long as it burns a current flows.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "common/meter.h"
#include "common/run_buttons.h"
#include "sims/electricity/common/ion.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elplyn_vyboj_nesam {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr int delka = 151, prvniRozpad = 11, poRozpadu = 114;  // states of the film
constexpr double vlevo = 170, vpravoDeska = 470;               // px: the plates

int los(int od, int po) { return od + int((po - od + 1) * stage::random()); }

// Ions stream to the plates, each from a place of its own.
struct m_ionty2_12 : Film {
    m_ionty2_12()
        : Film(29, [](Drawing& d, int stav) {
              const double cesta = 4.6 * (stav - 1);
              kit::ion(d, -cesta, 0);
              kit::freeElectron(d, cesta, 4);
          }) {
        rule(1, [this] { goPlay(los(2, 10)); });
        rule(29, [this] { goPlay(1); });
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

Vyboj::Vyboj() : Module({640, 400, 24, true}, delka) {
    kresliPristroje();
    for (int i = 0; i < 15; ++i) {
        a[i] = &a0.add<Klidna>("a" + std::to_string(i + 1));
        a[i]->moveTo(206 + 56 * (i % 5) + (i / 5 % 2 ? 20 : 0), 66 + 44 * (i / 5));
    }
    hold(a0, 1, prvniRozpad - 1);
    hold(a0, poRozpadu, delka);
    for (int i = 0; i < 12; ++i) {
        const std::string cislo = std::to_string(i + 1);
        b[i] = &add<m_ionty2_12>("b" + cislo);
        c[i] = &add<m_rozpadajici_10>("c" + cislo);
        b[i]->moveTo(320 + 5 * (i % 3 - 1), 54 + 11 * i);
        c[i]->moveTo(274 + 32 * (i % 4), 62 + 42 * (i / 4));
        for (Film* f : {b[i], c[i]}) hold(*f, prvniRozpad, poRozpadu - 1);
    }
    label(2, "start");
    for (const int stav : {1, 2, 9, poRozpadu}) rule(stav, [this] { rozpad = false; });
    rule(prvniRozpad, [this] { rozpad = true; });
    rule(delka, [this] { goPlay("start"); });
    // The candle comes between the plates, and goes again.
    pose([this](int stav) {
        const double sem = std::clamp((stav - 1) / 9.0, 0.0, 1.0),
                     pryc = std::clamp((stav - poRozpadu) / 12.0, 0.0, 1.0), tady = sem - pryc;
        svicka.y = 392 - 130 * tady;
        plamen.scaleY = 1 + 0.07 * std::sin(1.7 * stav);
        const double proud = std::clamp((stav - 12) / 14.0, 0.0, 1.0) -
                             std::clamp((stav - poRozpadu) / 10.0, 0.0, 1.0);
        rucicka.rotation = -45 + 70 * proud + 2 * proud * std::sin(0.9 * stav);
    });
    const Point kde = kit::lowerLeft(*this);
    kit::addRunButton(*this, "tlacitko", kit::Run::pause, kde.x, kde.y).onTap = [this](auto&) {
        tlacitkoKlik();
    };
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

void Vyboj::kresliPristroje() {
    kit::room(*this);
    constexpr double vyska = 114;  // y: the plates' middle
    constexpr Point clanek{104, 240}, ampermetr{540, 262};
    constexpr double polomer = 48;

    // The cell stands upright, its minus at the left plate; the ring closes above the plates, so
    // that the candle has free way from below.
    const kit::Terminal minus{clanek - Point{0, 40}, {0, -1}}, plus{clanek + Point{0, 40}, {0, 1}};
    stage::Drawing merak;
    const kit::Ends svorky = kit::kresliStupnici(merak, polomer);
    const kit::Terminal vpravo{ampermetr + svorky.right.at, {1, 0}};
    const kit::Terminal nahore{{ampermetr.x, ampermetr.y - 1.2 * polomer}, {0, -1}};
    kit::Lead({{vlevo - 12, vyska}, {-1, 0}}, minus).draw(art, kit::toMinus);
    kit::Lead(plus, {298, 46, 12, 616}, vpravo).draw(art, kit::toPlus);
    kit::Lead({{vpravoDeska + 12, vyska}, {1, 0}}, nahore).draw(art, kit::toPlus);

    kit::plate(art, {vlevo - 12, 30, 12, 168}, 3, 0x3F84DD);
    kit::plate(art, {vpravoDeska, 30, 12, 168}, 3, 0xE2534C);
    stage::Drawing lezici;
    kit::battery(lezici, {-40, -17, 80, 34});
    art.add(lezici, {0, 1, -1, 0, clanek.x, clanek.y});
    art.add(merak, stage::at(ampermetr.x, ampermetr.y));
    rucicka.moveTo(ampermetr);
    kit::kresliRucicku(rucicka.art, polomer);

    svicka.x = 320;
    kit::plate(svicka.art, {-15, 0, 30, 150}, 4, 0xF3E6C4);
    svicka.art.line(2.5, palette::ink).moveTo(0, 0).lineTo(0, -9).noLine();
    stage::Drawing ruka;
    kit::hand(ruka, 66);
    svicka.art.add(ruka, stage::at(2, 86));
    plamen.y = -6;
    plamen.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFFFBD0}, {0.5, 0xFFC93C}, {1, 0xF07E1B}},
                              .box = {-13, -52, 26, 56}})
        .path("M0-54C12-34 13-20 10-9C7 3-7 3-10-9C-13-20-12-34 0-54Z")
        .endFill();
}

}  // namespace

const stage::Registration here = stage::simulation<Vyboj>("elplyn_vyboj_nesam");

}  // namespace elplyn_vyboj_nesam
