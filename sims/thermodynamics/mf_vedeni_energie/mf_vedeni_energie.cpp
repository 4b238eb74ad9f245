// Conduction: a candle heats a rod of copper and one of iron, which lets the heat through more
// slowly.
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/lamps.h"
#include "common/run_buttons.h"
#include "sims/thermodynamics/common/thermometer.h"
#include "stage/film.h"
#include "stage/geometry.h"
#include "stage/module.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mf_vedeni_energie {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400, 12};
constexpr unsigned prirustek = 1;  // px a frame
constexpr unsigned zelezo = 3;     // as many times more slowly iron conducts
constexpr double studeny = 154.9;  // y of a cold column's top
constexpr double spadne = 113;     // y at which the wax comes off
constexpr double yTyci = 252, vyskaTyci = 15, delkaTyci = 286;
constexpr double stredTyci = 320, stojan = 160;
constexpr double mezera = 8;        // from the middle to either rod
constexpr double deskaStolu = 373;  // y at which the fallen wax lies

struct Misto {
    const char *teplomer, *vosk;
    double x;         // px
    double rychlost;  // px a frame
    double konec;     // y of the last reading
};
constexpr std::array<Misto, 5> mista{
    {{"teplomer0", "", stredTyci, prirustek, -7},
     {"teplomer1l", "MCvosk1l", 206, 2.0 * prirustek / 3, 43},
     {"teplomer1", "MCvosk1", 434, 2.0 * prirustek / 3 / zelezo, 43},
     {"teplomer2l", "MCvosk2l", 92, prirustek / 3.0, 83},
     {"teplomer2", "MCvosk2", 548, prirustek / 3.0 / zelezo, 83}}};

class Vedeni : public stage::Module {
public:
    Vedeni();

private:
    void postavTyce();
    void postavTeplomery();
    Film& vosk(const char* name, double x);
    void nastaveni();
    void kresleni();
    void rozzhavTyce();

    bool kreslit = true;
    Item& tani = add("tani");  // the rods on their stands
    Item& zar = add("zar");    // their glow
    std::vector<kit::Thermometer> teplomery;
    std::array<Film*, mista.size()> vosky{};
    std::array<bool, mista.size()> drzi{};  // the wax is still on its rod
    Film& MCsvicka = add<Film>(
        "MCsvicka", 36,
        [](Drawing& art, int f) {
            const bool hori = f <= 12;
            kit::candle(art, 62, false);
            Drawing plamen;
            kit::candleFlame(plamen, 62);
            if (hori) art.add(plamen, {1, 0, 0, 1 + 0.08 * std::sin(f * 2.1), 0, 0});
            if (!hori)
                art.line(2, 0x9AA7B3, 0.7 * (36 - f) / 24.0)
                    .moveTo(0, 0)
                    .cubicTo(10, -18, -10, -34, 4 * std::sin(f * 0.6), -52)
                    .noLine();
        },
        false);
    stage::Button& tlacitko = kit::addRunButton(*this, "tlacitko", kit::Run::go,
                                                kit::lowerLeft(*this).x, kit::lowerLeft(*this).y);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Vedeni::Vedeni() : Module(scena) {
    kit::room(*this, 344);
    for (const double x : {160, 480}) kit::shadow(*this, {x, 370}, 52);
    kit::shadow(*this, {320, 376}, 16);
    postavTyce();
    postavTeplomery();
    MCsvicka.moveTo(stredTyci, 296);
    MCsvicka.label(1, "s0");
    MCsvicka.label(13, "s1");
    MCsvicka.rule(12, [this] { MCsvicka.goPlay("s0"); });
    MCsvicka.rule(36, [this] { MCsvicka.stop(); });
    kit::ringWhile(tlacitko, [this] { return kreslit; });
    tlacitko.onTap = [this](auto&) {
        kreslit = true;
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

void Vedeni::postavTyce() {
    for (const double x : {stojan, scena.width - stojan}) {
        kit::plate(tani.art, {x - 5, yTyci, 10, 118}, 2, palette::steel);
        kit::plate(tani.art, {x - 26, 362, 52, 8}, 3, palette::rubber);
    }
    const auto tyc = [this](double od, stage::Colour kov, const char* znacka, double x) {
        kit::plate(tani.art, {od, yTyci, delkaTyci, vyskaTyci}, 3, kov);
        tani.art.add(stage::outlines(znacka, {.size = 22, .colour = palette::ink, .bold = true}),
                     stage::at(x, yTyci + 26));
    };
    tyc(stredTyci - mezera - delkaTyci, palette::copper, "Cu", 236);
    tyc(stredTyci + mezera, 0x7E8A96, "Fe", 376);
}

// Those of the rods sit in notches, since they measure the metal. The one between them hangs in the
// hot air over the flame.
void Vedeni::postavTeplomery() {
    constexpr double banka = kit::ThermometerScale{}.bulb, zapusteni = 9;  // px
    constexpr double drzak = 213;                                          // y
    kit::plate(tani.art, {stojan - 2, drzak, 4, yTyci - drzak}, 1, palette::steel);
    kit::plate(tani.art, {stojan - 2, drzak - 2, stredTyci - stojan, 4}, 1, palette::steel);
    for (std::size_t i = 0; i < mista.size(); ++i) {
        if (*mista[i].vosk) vosky[i] = &vosk(mista[i].vosk, mista[i].x);
        const double y = yTyci - banka - 12 + (i > 0 ? zapusteni : 0);
        if (i > 0)
            tani.art.fill(palette::ink, 0.55).arc(mista[i].x, y + banka, 14, 12, 168).endFill();
        teplomery.emplace_back(*this, mista[i].teplomer, mista[i].x, y);
    }
    kit::plate(add("svorka").art, {stredTyci - 14, drzak - 6, 28, 12}, 3, palette::steel);
}

Film& Vedeni::vosk(const char* name, double x) {
    Film& film = add<Film>(name, 16, Film::Draw{}, false);
    film.moveTo(x, yTyci + vyskaTyci);
    Item& kapka = film.add("kapka");
    kapka.art.line(1, 0xA98F4E)
        .fill(0xF6E7AE)
        .path("M-12 0H12C12 8 5 9 4 14C3 20-3 20-4 14C-5 9-12 8-12 0Z")
        .endFill();
    Item& kulicka = film.add("kulicka");  // as soon as it falls
    kulicka.art.line(1, 0xA98F4E).fill(0xF6E7AE).circle(0, 8, 7.5).endFill();
    Item& louze = film.add("louze");  // it sets on the table
    louze.y = deskaStolu - film.y;
    louze.art.line(1, 0xA98F4E).fill(0xF6E7AE).ellipse(0, -2, 15, 3.5).endFill();
    film.label(1, "s0");
    film.rule(16, [&film] { film.stop(); });
    film.pose([&kapka, &kulicka, &louze](int f) {
        const double t = (f - 1) / 15.0;
        kulicka.y = 94 * t * t;
        kapka.visible = f == 1;
        louze.visible = f == 16;
        kulicka.visible = !kapka.visible && !louze.visible;
    });
    return film;
}

void Vedeni::nastaveni() {
    for (std::size_t i = 0; i < mista.size(); ++i) {
        teplomery[i].show(studeny);
        if (!vosky[i]) continue;
        drzi[i] = true;
        vosky[i]->goTo("s0");
    }
    MCsvicka.goPlay("s0");
    rozzhavTyce();
}

// Each rod glows from the flame outward, as its thermometers tell.
void Vedeni::rozzhavTyce() {
    const auto teplo = [this](std::size_t i) {
        return stage::share(teplomery[i].top(), studeny, mista[0].konec);
    };
    zar.pen.clear();
    for (const auto& [blizky, vzdaleny] : {std::pair{1, 3}, {2, 4}}) {
        const double smer = mista[blizky].x < stredTyci ? -1 : 1, od = stredTyci + smer * mezera;
        const auto cast = [od](double x) { return std::abs(x - od) / delkaTyci; };
        stage::Gradient barva{
            .box = {std::min(od, od + smer * delkaTyci), yTyci, delkaTyci, vyskaTyci}};
        for (const auto& [kde, kolik] : {std::pair{0.0, teplo(0)},
                                         {cast(mista[blizky].x), teplo(blizky)},
                                         {cast(mista[vzdaleny].x), teplo(vzdaleny)},
                                         {1.0, 0.7 * teplo(vzdaleny)}})
            barva.stops.push_back({kde, 0xFF4A12, 0.85 * kolik});
        if (smer < 0) barva.turn = 180;
        zar.pen.fill(barva).rect(barva.box.x + 1, yTyci + 1, delkaTyci - 2, vyskaTyci - 2);
        zar.pen.endFill();
    }
}

void Vedeni::kresleni() {
    bool pohnulSePosledni = false;  // the far one on the iron rod
    for (std::size_t i = 0; i < mista.size(); ++i) {
        const double y = teplomery[i].top();
        pohnulSePosledni = y > mista[i].konec;
        if (pohnulSePosledni) teplomery[i].show(y - mista[i].rychlost);
    }
    if (!pohnulSePosledni) {
        kreslit = false;
        nastaveni();
        MCsvicka.goPlay("s1");
    }
    for (std::size_t i = 0; i < mista.size(); ++i) {
        if (drzi[i] && teplomery[i].top() < spadne) {
            vosky[i]->play();
            drzi[i] = false;
        }
    }
    rozzhavTyce();
}

}  // namespace

const stage::Registration here = stage::simulation<Vedeni>("mf_vedeni_energie");

}  // namespace mf_vedeni_energie
