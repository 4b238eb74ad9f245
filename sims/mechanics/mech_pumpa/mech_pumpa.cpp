// A force pump and a lift pump at work. Air pressure drives the water up behind the piston; one
// pump presses it out sideways, the other lifts it through a valve in the piston.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace mech_pumpa {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr int cyklus = 59, prvniPracovni = 178,
              konec = 237;  // states: a stroke up and down; the cycle that repeats
constexpr double dno = 250, nahore = 138, zdvih = 88,
                 hladina = 352;  // y: the cylinder's floor, its top; px; the well
constexpr double w = 34;         // px: half the cylinder's width

struct Chod {     // of a pump in one of its states
    double pist;  // y of the piston's lower face
    double cast;  // of the stroke, 0..1
    bool nahoru;
    int kolikaty;  // stroke since the pump was dry
};

Chod chod(int stav) {
    const double t = (stav - 1) % cyklus / double(cyklus);
    return {dno - 14 - zdvih * (1 - std::cos(2 * stage::pi * t)) / 2, t < 0.5 ? 2 * t : 2 * t - 1,
            t < 0.5, (stav - 1) / cyklus};
}

void voda(Drawing& d, double x, double y, double sirka, double vyska) {
    if (vyska > 0) d.fill(palette::water).rect(x, y, sirka, vyska).endFill();
}

// A flap over a hole, hinged at its left end.
void ventil(Drawing& d, double x, double y, double sirka, bool otevren) {
    const double a = otevren ? stage::radians(-42) : 0;
    d.line(4, 0xD8322B)
        .moveTo(x, y)
        .lineTo(x + sirka * std::cos(a), y + sirka * std::sin(a))
        .noLine();
}

// What both have: the well, the pipe, the cylinder, the piston with its rod.
void kresliSpolecne(Drawing& d, const Chod& c, bool dira) {
    const double sani =
        c.kolikaty == 0 ? (c.nahoru ? c.cast : 1) : 1;  // the water's way up the pipe
    voda(d, -80, hladina, 160, 40);
    voda(d, -11, hladina - (hladina - dno) * sani, 22, (hladina - dno) * sani + 14);
    if (c.kolikaty > 0) voda(d, -w, c.pist, 2 * w, dno - c.pist);
    d.line(3, 0x5F6B77)
        .moveTo(-12, hladina + 16)
        .lineTo(-12, dno)
        .lineTo(-w - 2, dno)
        .lineTo(-w - 2, nahore - 16)
        .moveTo(12, hladina + 16)
        .lineTo(12, dno)
        .lineTo(w + 2, dno)
        .noLine();
    d.line(4, palette::steel).moveTo(0, c.pist - 14).lineTo(0, c.pist - 148).noLine();
    kit::plate(d, {-22, c.pist - 154, 44, 9}, 4, palette::wood);
    if (dira) {
        kit::plate(d, {-w, c.pist - 14, w - 10, 14}, 2, 0x3E5F8A);
        kit::plate(d, {10, c.pist - 14, w - 10, 14}, 2, 0x3E5F8A);
    } else {
        kit::plate(d, {-w, c.pist - 14, 2 * w, 14}, 2, 0x3E5F8A);
    }
    ventil(d, -12, dno, 24, c.nahoru);
}

void kresliVedro(Drawing& d, double x) {
    d.line(1.25, 0x4E5A66)
        .fill(palette::steel)
        .polygon({{x - 20, 286}, {x + 20, 286}, {x + 15, 319}, {x - 15, 319}})
        .endFill()
        .noLine()
        .fill(palette::water)
        .ellipse(x, 287, 19, 3)
        .endFill();
}

void kresliTlak(Drawing& d, int stav) {
    const Chod c = chod(stav);
    // The pipe to the side fills a little with every stroke; then water runs out at its end.
    constexpr double vyusteni = 118;
    const double plno =
        c.kolikaty == 0 ? 0 : std::min(c.kolikaty - 1 + (c.nahoru ? 0 : c.cast), 2.0) / 2;
    voda(d, 62, 236 - (236 - vyusteni) * plno, 20, (236 - vyusteni) * plno + 10);
    if (c.kolikaty > 0) voda(d, w, 226, 48, 20);
    if (c.kolikaty > 2 && !c.nahoru)
        d.fill(palette::water)
            .path("M62 118H104C122 118 124 132 124 150V306H112V150C112 138 110 132 100 132H62Z")
            .endFill();
    kresliVedro(d, 118);
    kresliSpolecne(d, c, false);
    d.line(3, 0x5F6B77)
        .moveTo(w + 2, dno)
        .lineTo(84, dno - 2)
        .lineTo(84, 134)
        .lineTo(104, 134)
        .moveTo(104, 114)
        .lineTo(60, 114)
        .lineTo(60, 224)
        .lineTo(w + 2, 224)
        .lineTo(w + 2, nahore - 16)
        .noLine();
    ventil(d, 62, 220, 21, !c.nahoru);
}

void kresliZdviz(Drawing& d, int stav) {
    const Chod c = chod(stav);
    constexpr double vyusteni = 156;
    // What has come through the piston on its way down is lifted on its way up.
    const double nad = c.kolikaty == 0 ? 0 : c.kolikaty == 1 ? (c.nahoru ? 0 : c.cast * 60) : 60;
    voda(d, -w, std::max(c.pist - 14 - nad, vyusteni), 2 * w,
         std::min(nad, c.pist - 14 - vyusteni));
    if (c.kolikaty > 1 && c.nahoru && c.pist - 14 - nad < vyusteni)
        d.fill(palette::water)
            .path("M30 156H96C112 156 114 168 114 182V306H102V182C102 174 100 170 92 170H30Z")
            .endFill();
    kresliVedro(d, 108);
    kresliSpolecne(d, c, true);
    d.line(3, 0x5F6B77)
        .moveTo(w + 2, dno)
        .lineTo(w + 2, 172)
        .lineTo(94, 172)
        .moveTo(94, 152)
        .lineTo(w + 2, 152)
        .lineTo(w + 2, nahore - 16)
        .noLine();
    ventil(d, -11, c.pist - 15, 22, !c.nahoru);
}

// The second layer: what moves, and what drives it.
void kresliSipky(Drawing& d, int stav, bool zdviz) {
    const Chod c = chod(stav);
    kit::arrow(d, {-w - 20, c.nahoru ? 204.0 : 164.0}, {-w - 20, c.nahoru ? 164.0 : 204.0},
               palette::halt, 4);
    if (c.nahoru) {
        kit::arrow(d, {0, hladina - 6}, {0, hladina - 50}, palette::accent, 4);
        kit::arrow(d, {-58, hladina - 36}, {-58, hladina - 4}, palette::position, 3);
        kit::arrow(d, {58, hladina - 36}, {58, hladina - 4}, palette::position, 3);
    }
    if (!c.nahoru && !zdviz) kit::arrow(d, {72, 206}, {72, 160}, palette::accent, 4);
}

class Pumpy : public stage::Module {
public:
    Pumpy();

private:
    struct Pumpa {
        Film *vnitrek, *vrstva;
        bool kreslit = true;
        void kresleni() {
            vnitrek->next();
            if (vnitrek->frame() == konec) vnitrek->goTo(prvniPracovni);
            vrstva->goTo(vnitrek->frame());
        }
    };
    void postav(std::size_t i, const std::string& name, double x, bool zdviz);

    std::array<Pumpa, 2> pumpy;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       for (Pumpa& pumpa : pumpy)
                                           if (pumpa.kreslit) pumpa.kresleni();
                                   }};
};

Pumpy::Pumpy() : Module({640, 400}) {
    art.fill(stage::Gradient{
                 .stops = {{0, 0xE3EEF7}, {1, 0xFBFDFE}}, .box = {0, 0, 640, 320}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill()
        .fill(0xB79A74)
        .rect(0, 322, 640, 78)
        .endFill()
        .fill(palette::grass)
        .rect(0, 318, 640, 7)
        .endFill();
    postav(0, "MCpumpaTlak", 162, false);
    postav(1, "MCpumpaZdviz", 478, true);
    kit::addLogoButton(*this, 574, 8);
    akceKresleni.start();
}

void Pumpy::postav(std::size_t i, const std::string& name, double x, bool zdviz) {
    constexpr int zacatek = 30;
    const std::string n = std::to_string(i + 1);
    art.fill(0x8E7350)
        .roundRect(x - 86, 316, 172, 84, 4)
        .endFill()
        .fill(0xE3EEF7)
        .rect(x - 80, 314, 160, 78)
        .endFill();
    Pumpa& pumpa = pumpy[i];
    pumpa.vnitrek = &add<Film>(name, konec, zdviz ? kresliZdviz : kresliTlak, false);
    pumpa.vrstva = &add<Film>(
        name + "2", konec, [zdviz](Drawing& d, int f) { kresliSipky(d, f, zdviz); }, false);
    for (Film* film : {pumpa.vnitrek, pumpa.vrstva}) {
        film->x = x;
        film->goTo(zacatek);
    }
    const double xTlacitek = x - 154;
    const auto tlacitko = [&](const char* jmeno, kit::Run druh, int poradi) -> stage::Button& {
        return kit::addRunButton(*this, jmeno + n, druh, xTlacitek, 20 + 46 * poradi, 38);
    };
    tlacitko("tlacitkoG", kit::Run::go, 0).onTap = [&pumpa](auto&) { pumpa.kreslit = true; };
    tlacitko("tlacitkoY", kit::Run::pause, 1).onTap = [&pumpa](auto&) {
        pumpa.kreslit = false;
        pumpa.kresleni();
    };
    tlacitko("tlacitkoR", kit::Run::reset, 2).onTap = [&pumpa](auto&) {
        pumpa.vnitrek->goTo(1);
        pumpa.vrstva->goTo(1);
        pumpa.kreslit = false;
    };
    kit::addRoundButton(
        *this, "bViditelnost" + n, palette::accent,
        [](Drawing& d) {
            d.line(0.16, palette::card)
                .moveTo(-0.25, 0.45)
                .lineTo(-0.25, -0.2)
                .moveTo(0.25, -0.45)
                .lineTo(0.25, 0.2)
                .noLine()
                .fill(palette::card)
                .polygon({{-0.25, -0.55}, {-0.5, -0.12}, {0, -0.12}})
                .polygon({{0.25, 0.55}, {0.5, 0.12}, {0, 0.12}})
                .endFill();
        },
        xTlacitek, 158, 38)
        .onTap = [&pumpa](auto&) { pumpa.vrstva->visible = !pumpa.vrstva->visible; };
}

}  // namespace

const stage::Registration here = stage::simulation<Pumpy>("mech_pumpa");

}  // namespace mech_pumpa
