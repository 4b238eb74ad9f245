// A force pump and a lift pump at work. Air pressure drives the water up behind the piston; one
// pump presses it out sideways, the other lifts it through a valve in the piston.
#include <algorithm>
#include <array>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/store.h"
#include "common/vessel.h"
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

constexpr int cyklus = 59;          // states: a stroke up and down
constexpr int prvniPracovni = 178;  // the cycle that repeats, up to the one before `konec`
constexpr int konec = 237;

// Both pumps are cut open. x from the cylinder's axis, y of the scene, px.
constexpr double trava = 300, hladina = 346, dnoStudny = 388;
constexpr double pulValce = 30, pulRoury = 10, pulStudny = 56;
constexpr double nahore = 118, dno = 256;  // the cylinder
constexpr double zdvih = 64, vyskaPistu = 14;
constexpr double pistDole = dno - 18;  // there the foot valve can still open
constexpr double delkaTyce = 118;
constexpr double sani = 372;  // where the pipe ends, in the well
constexpr double stena = 6;
constexpr stage::Colour voda = 0x7DBFE7, vnitrek = 0xD3DDE6;

struct Chod {     // of a pump in one of its states
    double pist;  // y of the piston's lower face
    double cast;  // of this way up or down, 0..1
    bool nahoru;
    int kolikaty;  // stroke since the pump was dry
};

Chod chod(int stav) {
    const double t = (stav - 1) % cyklus / double(cyklus);
    return {pistDole - zdvih * (1 - std::cos(2 * stage::pi * t)) / 2, t < 0.5 ? 2 * t : 2 * t - 1,
            t < 0.5, (stav - 1) / cyklus};
}

void napln(Drawing& d, double vlevo, double odshora, double vpravo, double dolu,
           stage::Colour barva = voda) {
    if (dolu > odshora)
        d.fill(barva).rect(vlevo, odshora, vpravo - vlevo, dolu - odshora).endFill();
}

// A flap over a hole, hinged at its left end.
void ventil(Drawing& d, double x, double y, double sirka, bool otevren) {
    const double a = otevren ? stage::radians(-38) : 0;
    d.line(5, 0x8E2A25).moveTo(x, y).lineTo(x + sirka * std::cos(a), y + sirka * std::sin(a));
    d.line(3, 0xE0483E).moveTo(x, y).lineTo(x + sirka * std::cos(a), y + sirka * std::sin(a));
    d.noLine();
}

// The well, and the water that the air presses up the pipe and after the piston.
void kresliSani(Drawing& d, const Chod& c) {
    kit::liquid(
        d,
        {{-pulStudny, trava}, {-pulStudny, dnoStudny}, {pulStudny, dnoStudny}, {pulStudny, trava}},
        hladina, voda);
    napln(d, -pulRoury, dno, pulRoury, sani, vnitrek);
    napln(d, -pulValce, nahore, pulValce, dno, vnitrek);
    const double vystoupala = c.kolikaty > 0 || !c.nahoru ? 1 : c.cast;
    napln(d, -pulRoury, hladina - (hladina - dno) * vystoupala, pulRoury, sani);
    if (c.kolikaty > 0) napln(d, -pulValce, c.pist, pulValce, dno + 1);
}

void kresliPist(Drawing& d, const Chod& c, bool dira) {
    const double y = c.pist - vyskaPistu, madlo = y - delkaTyce;
    // px above the piston where the rod forks round its valve.
    const double vidlice = dira ? 26 : 0;
    if (dira) {
        const kit::Tone ocel = kit::tone(palette::steel);
        for (const auto& [sirka, barva] : {std::pair{5.0, ocel.edge}, {3.0, ocel.lit}})
            d.line(sirka, barva)
                .polyline(
                    {{-21, y + 2}, {-18, y - 18}, {0, y - vidlice}, {18, y - 18}, {21, y + 2}});
        d.noLine();
    }
    kit::plate(d, {-3.5, madlo, 7, delkaTyce + 2 - vidlice}, 2, palette::steel);
    constexpr double polomer = pulValce - 1, pulDiry = 11;  // px
    const auto deska = [&](double od, double po) {
        kit::plate(d, {od, y, po - od, vyskaPistu}, 2, 0x3E5F8A);
    };
    if (dira) {
        deska(-polomer, -pulDiry);
        deska(pulDiry, polomer);
    } else {
        deska(-polomer, polomer);
    }
    if (dira) ventil(d, -11, y, 22, !c.nahoru);
    kit::plate(d, {-34, madlo - 5, 68, 10}, 5, palette::wood);
    Drawing ruka;
    kit::hand(ruka, 40);
    d.add(ruka, stage::at(22, madlo));
}

// A bucket that fills during the first strokes; then it runs over.
void kresliVedro(Drawing& d, double x, double usti, double plno, bool tece) {
    constexpr double okraj = 258, dnoVedra = trava - 4;
    const kit::Face vedro{{x - 25, okraj}, {x - 19, dnoVedra}, {x + 19, dnoVedra}, {x + 25, okraj}};
    const double y = dnoVedra - (dnoVedra - okraj - 2) * plno;
    if (plno > 0) kit::liquid(d, vedro, y, voda);
    kit::metalWall(d, vedro, 4);
    if (!tece) return;
    kit::stream(d, {x, usti}, {x, y}, 12, voda);
    if (plno == 1) {
        for (const double strana : {-1.0, 1.0})
            kit::stream(d, {x + strana * 27, okraj - 2}, {x + strana * 31, trava}, 4, voda);
    }
}

// Down to the well, and up the right side of the cylinder.
kit::Face pravaStena() {
    return {{pulRoury, sani}, {pulRoury, dno}, {pulValce, dno}, {pulValce, nahore}};
}

void kresliTlak(Drawing& d, int stav) {
    const Chod c = chod(stav);
    constexpr double strop = dno - 20, ventilY = strop - 4;   // of the way out at the floor
    constexpr double vlevo = -80, vpravo = -60;               // the pipe that goes up
    constexpr double horni = 178, spodni = 196, usti = -126;  // its spout
    const double stlaceno = c.kolikaty - 1 + (c.nahoru ? 0 : c.cast);  // strokes pressed out
    constexpr double naRouru = 0.25;                                   // of a stroke fills the pipe
    const double plno = std::clamp(stlaceno / naRouru, 0.0, 1.0);
    const bool tece = stlaceno > naRouru && !c.nahoru;

    kresliSani(d, c);
    napln(d, vlevo, strop, -pulValce + 1, dno, vnitrek);
    napln(d, vlevo, horni, vpravo, dno, vnitrek);
    napln(d, usti, horni, vpravo, spodni, vnitrek);
    if (c.kolikaty > 0) {
        napln(d, vlevo, strop, -pulValce + 1, dno);
        napln(d, vlevo, ventilY - (ventilY - spodni) * plno, vpravo, strop + 1);
    }
    if (tece) {
        napln(d, usti, spodni - 10, vpravo, spodni);
        napln(d, usti, spodni - 10, usti + 14, spodni + 10);
    }
    kresliVedro(d, usti + 7, spodni + 8, stage::share(stlaceno, naRouru, 2), tece);
    kresliPist(d, c, false);
    kit::metalWall(d, pravaStena(), stena);
    kit::metalWall(d,
                   {{-pulValce, nahore},
                    {-pulValce, strop},
                    {vpravo, strop},
                    {vpravo, horni},
                    {usti, horni},
                    {usti, spodni + 8}},
                   stena);
    kit::metalWall(d,
                   {{usti + 14, spodni + 8},
                    {usti + 14, spodni},
                    {vlevo, spodni},
                    {vlevo, dno},
                    {-pulRoury, dno},
                    {-pulRoury, sani}},
                   stena);
    ventil(d, -pulRoury - 1, dno, 2 * pulRoury + 2, c.nahoru);
    ventil(d, vlevo, ventilY, vpravo - vlevo, !c.nahoru);
}

void kresliZdviz(Drawing& d, int stav) {
    const Chod c = chod(stav);
    constexpr double horni = 140, spodni = 158, usti = -92;  // the spout
    // What came through the piston on its way down is lifted on its way up.
    const bool nadPistem = c.kolikaty > 1 || (c.kolikaty == 1 && !c.nahoru);
    const bool tece = c.kolikaty > 1 && c.nahoru;
    const double nabrano = c.kolikaty - 2 + (c.nahoru ? c.cast : 1);  // strokes lifted out

    kresliSani(d, c);
    napln(d, usti, horni, -pulValce + 1, spodni, vnitrek);
    if (c.kolikaty > 0) napln(d, -12, c.pist - vyskaPistu, 12, c.pist + 1);  // through the piston
    if (nadPistem) napln(d, -pulValce, spodni + 2, pulValce, c.pist - vyskaPistu + 1);
    if (tece) {
        napln(d, usti, spodni - 8, pulValce, c.pist - vyskaPistu < spodni ? spodni : spodni + 3);
        napln(d, usti, spodni - 8, usti + 14, spodni + 10);
    }
    kresliVedro(d, usti + 7, spodni + 8, std::clamp(nabrano, 0.0, 1.0), tece);
    kresliPist(d, c, true);
    kit::metalWall(d, pravaStena(), stena);
    kit::metalWall(d, {{-pulValce, nahore}, {-pulValce, horni}, {usti, horni}, {usti, spodni + 8}},
                   stena);
    kit::metalWall(d,
                   {{usti + 14, spodni + 8},
                    {usti + 14, spodni},
                    {-pulValce, spodni},
                    {-pulValce, dno},
                    {-pulRoury, dno},
                    {-pulRoury, sani}},
                   stena);
    ventil(d, -pulRoury - 1, dno, 2 * pulRoury + 2, c.nahoru);
}

// The second layer: what moves, and what drives it.
void kresliSipky(Drawing& d, int stav, bool zdviz) {
    const Chod c = chod(stav);
    const double x = pulValce + 22;
    kit::arrow(d, {x, c.nahoru ? 220.0 : 170.0}, {x, c.nahoru ? 170.0 : 220.0}, palette::halt, 5);
    if (c.nahoru) {
        kit::arrow(d, {0, sani - 8}, {0, sani - 62}, palette::accent, 4);
        for (const double strana : {-34.0, 34.0})  // the air presses on the well
            kit::arrow(d, {strana, hladina - 38}, {strana, hladina - 3}, palette::position, 4);
    } else if (!zdviz && c.kolikaty > 0) {  // a dry pump presses out nothing
        kit::arrow(d, {-70, 214}, {-70, 184}, palette::accent, 4);
    }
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
    // The ground is cut open too: grass on top, earth below.
    kit::outdoors(*this, trava);
    backdrop.fill(0xA98458)
        .rect(-kit::beyond, trava + 9, 640 + 2 * kit::beyond, 100 + kit::beyond)
        .endFill();
    postav(0, "MCpumpaTlak", 248, false);
    postav(1, "MCpumpaZdviz", 568, true);
    kit::addLogoButton(*this, 322, 10);
    akceKresleni.start();
}

void Pumpy::postav(std::size_t i, const std::string& name, double x, bool zdviz) {
    constexpr int zacatek = 30;
    const std::string n = std::to_string(i + 1);
    constexpr double zed = 6;  // px: the well's wall
    art.fill(0x7C5C3A)
        .rect(x - pulStudny - zed, trava, 2 * (pulStudny + zed), dnoStudny + zed - trava)
        .endFill();
    art.fill(0xDCE8F0).rect(x - pulStudny, trava, 2 * pulStudny, dnoStudny - trava).endFill();
    // It stands on a plank over the well.
    for (const double noha : {1 - pulValce, pulValce - 8})
        kit::plate(art, {x + noha, dno, 7, trava - 6 - dno}, 1, palette::steel);
    kit::plate(art, {x - pulStudny - zed, trava - 8, 2 * (pulStudny + zed), 9}, 2, palette::wood);
    Pumpa& pumpa = pumpy[i];
    pumpa.vnitrek = &add<Film>(name, konec, zdviz ? kresliZdviz : kresliTlak, false);
    pumpa.vrstva = &add<Film>(
        name + "2", konec, [zdviz](Drawing& d, int f) { kresliSipky(d, f, zdviz); }, false);
    for (Film* film : {pumpa.vnitrek, pumpa.vrstva}) {
        film->x = x;
        film->goTo(zacatek);
    }
    constexpr double prumer = 38, yTlacitek = 340;
    const auto misto = [x](int poradi) { return x - 240 + 43 * poradi; };
    const auto tlacitko = [&](const char* jmeno, kit::Run druh, int poradi) -> stage::Button& {
        return kit::addRunButton(*this, jmeno + n, druh, misto(poradi), yTlacitek, prumer);
    };
    stage::Button& tlacitkoG = tlacitko("tlacitkoG", kit::Run::go, 0);
    kit::ringWhile(tlacitkoG, [&pumpa] { return pumpa.kreslit; });
    tlacitkoG.onTap = [&pumpa](auto&) { pumpa.kreslit = true; };
    tlacitko("tlacitkoY", kit::Run::step, 1).onTap = [&pumpa](auto&) {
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
        misto(3), yTlacitek, prumer)
        .onTap = [&pumpa](auto&) { pumpa.vrstva->visible = !pumpa.vrstva->visible; };
}

}  // namespace

const stage::Registration here = stage::simulation<Pumpy>("mech_pumpa");

}  // namespace mech_pumpa
