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

constexpr stage::SceneSize sceneSize{640, 400, 12};
constexpr double prirustek = 1;  // px that the column over the flame rises in a frame
constexpr double zelezo = 3;     // iron conducts so many times more slowly than copper
constexpr double coldY = 154.9;  // y of a cold column's top
constexpr double fallY = 113;    // y at which the wax comes off
constexpr double rodY = 252, rodHeight = 15, rodLength = 286;
constexpr double middleX = 320, standX = 160;
constexpr double halfGap = 8;   // from the middle to either rod
constexpr double tableY = 373;  // y at which the fallen wax lies

struct Place {
    const char *thermometer, *wax;
    double x;      // px
    double speed;  // px a frame: the further from the flame, the slower
    double endY;   // y of the last reading
};
constexpr std::array<Place, 5> places{
    {{"teplomer0", "", middleX, prirustek, -7},
     {"teplomer1l", "MCvosk1l", 206, 2 * prirustek / 3, 43},
     {"teplomer1", "MCvosk1", 434, 2 * prirustek / 3 / zelezo, 43},
     {"teplomer2l", "MCvosk2l", 92, prirustek / 3, 83},
     {"teplomer2", "MCvosk2", 548, prirustek / 3 / zelezo, 83}}};

// The metal at each of the places, as its thermometer reads it.
struct Model {
    std::array<double, places.size()> tops{coldY, coldY, coldY, coldY, coldY};  // y of its column

    double heat(std::size_t i) const { return stage::share(tops[i], coldY, places[0].endY); }
    // One frame. False once the last reading is reached, that of the iron rod's far end.
    bool krok() {
        const bool goesOn = tops.back() > places.back().endY;
        for (std::size_t i = 0; i < places.size(); ++i) {
            if (tops[i] > places[i].endY) tops[i] -= places[i].speed;
        }
        return goesOn;
    }
};

// The candle flickers, then it is out and smokes.
constexpr int burningFrames = 12, candleFrames = 36;

void drawCandle(Drawing& art, int frame) {
    kit::candle(art, 62, false);
    if (frame <= burningFrames) {
        Drawing flame;
        kit::candleFlame(flame, 62);
        art.add(flame, {1, 0, 0, 1 + 0.08 * std::sin(frame * 2.1), 0, 0});
        return;
    }
    const double left = double(candleFrames - frame) / (candleFrames - burningFrames);
    art.line(2, 0x9AA7B3, 0.7 * left)
        .moveTo(0, 0)
        .cubicTo(10, -18, -10, -34, 4 * std::sin(frame * 0.6), -52)
        .noLine();
}

class Conduction : public stage::Module {
public:
    Conduction();

private:
    void addRods();
    void addThermometers();
    Film& addWax(const char* name, double x);
    void nastaveni();  // back to the cold rods
    void kresleni();   // one frame
    void showHeat();

    Model model;
    bool kreslit = true;       // it runs
    Item& tani = add("tani");  // the rods on their stands
    Item& glow = add("glow");
    std::vector<kit::Thermometer> thermometers;
    std::array<Film*, places.size()> waxes{};
    Film& MCsvicka = add<Film>("MCsvicka", candleFrames, drawCandle, false);
    stage::Button& tlacitko = kit::addRunButton(*this, "tlacitko", kit::Run::go,
                                                kit::lowerLeft(*this).x, kit::lowerLeft(*this).y);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Conduction::Conduction() : Module(sceneSize) {
    kit::room(*this, 344);
    for (const double x : {standX, sceneSize.width - standX}) kit::shadow(*this, {x, 370}, 52);
    kit::shadow(*this, {middleX, 376}, 16);
    addRods();
    addThermometers();
    MCsvicka.moveTo(middleX, 296);
    MCsvicka.label(1, "s0");
    MCsvicka.label(burningFrames + 1, "s1");
    MCsvicka.rule(burningFrames, [this] { MCsvicka.goPlay("s0"); });
    MCsvicka.rule(candleFrames, [this] { MCsvicka.stop(); });
    kit::ringWhile(tlacitko, [this] { return kreslit; });
    tlacitko.onTap = [this](auto&) {
        kreslit = true;
        nastaveni();
    };
    nastaveni();
    akceKresleni.start();
}

void Conduction::addRods() {
    for (const double x : {standX, sceneSize.width - standX}) {
        kit::plate(tani.art, {x - 5, rodY, 10, 118}, 2, palette::steel);
        kit::plate(tani.art, {x - 26, 362, 52, 8}, 3, palette::rubber);
    }
    const auto addRod = [this](double from, stage::Colour metal, const char* symbol, double x) {
        kit::plate(tani.art, {from, rodY, rodLength, rodHeight}, 3, metal);
        tani.art.add(stage::outlines(symbol, {.size = 22, .colour = palette::ink, .bold = true}),
                     stage::at(x, rodY + 26));
    };
    addRod(middleX - halfGap - rodLength, palette::copper, "Cu", 236);
    addRod(middleX + halfGap, 0x7E8A96, "Fe", 376);
}

// The rods' thermometers sit in notches, since they measure the metal. The one between them hangs
// in the hot air over the flame.
void Conduction::addThermometers() {
    constexpr double bulbY = kit::ThermometerScale{}.bulbY, notch = 9;  // px
    constexpr double holderY = 213;                                     // y
    kit::plate(tani.art, {standX - 2, holderY, 4, rodY - holderY}, 1, palette::steel);
    kit::plate(tani.art, {standX - 2, holderY - 2, middleX - standX, 4}, 1, palette::steel);
    for (std::size_t i = 0; i < places.size(); ++i) {
        if (*places[i].wax) waxes[i] = &addWax(places[i].wax, places[i].x);
        const double y = rodY - bulbY - 12 + (i > 0 ? notch : 0);
        if (i > 0)
            tani.art.fill(palette::ink, 0.55).arc(places[i].x, y + bulbY, 14, 12, 168).endFill();
        thermometers.emplace_back(*this, places[i].thermometer, places[i].x, y);
    }
    kit::plate(add("clamp").art, {middleX - 14, holderY - 6, 28, 12}, 3, palette::steel);
}

Film& Conduction::addWax(const char* name, double x) {
    Film& film = add<Film>(name, 16, Film::Draw{}, false);
    film.moveTo(x, rodY + rodHeight);
    Item& drop = film.add("drop");
    drop.art.line(1, 0xA98F4E)
        .fill(0xF6E7AE)
        .path("M-12 0H12C12 8 5 9 4 14C3 20-3 20-4 14C-5 9-12 8-12 0Z")
        .endFill();
    Item& ball = film.add("ball");  // as soon as it falls
    ball.art.line(1, 0xA98F4E).fill(0xF6E7AE).circle(0, 8, 7.5).endFill();
    Item& puddle = film.add("puddle");  // it sets on the table
    puddle.y = tableY - film.y;
    puddle.art.line(1, 0xA98F4E).fill(0xF6E7AE).ellipse(0, -2, 15, 3.5).endFill();
    film.label(1, "s0");
    film.rule(16, [&film] { film.stop(); });
    film.pose([&drop, &ball, &puddle](int f) {
        const double t = (f - 1) / 15.0;
        ball.y = 94 * t * t;
        drop.visible = f == 1;
        puddle.visible = f == 16;
        ball.visible = !drop.visible && !puddle.visible;
    });
    return film;
}

void Conduction::nastaveni() {
    model = {};
    for (Film* wax : waxes) {
        if (wax) wax->goTo("s0");
    }
    MCsvicka.goPlay("s0");
    showHeat();
}

// Each rod glows from the flame outward, as its thermometers tell.
void Conduction::showHeat() {
    for (std::size_t i = 0; i < places.size(); ++i) thermometers[i].show(model.tops[i]);
    glow.pen.clear();
    for (const auto& [near, far] : {std::pair{1, 3}, {2, 4}}) {
        const double direction = places[near].x < middleX ? -1 : 1,
                     from = middleX + direction * halfGap;
        const auto share = [from](double x) { return std::abs(x - from) / rodLength; };
        stage::Gradient colour{
            .box = {std::min(from, from + direction * rodLength), rodY, rodLength, rodHeight}};
        for (const auto& [place, heat] : {std::pair{0.0, model.heat(0)},
                                          {share(places[near].x), model.heat(near)},
                                          {share(places[far].x), model.heat(far)},
                                          {1.0, 0.7 * model.heat(far)}})
            colour.stops.push_back({place, 0xFF4A12, 0.85 * heat});
        if (direction < 0) colour.turn = 180;
        glow.pen.fill(colour).rect(colour.box.x + 1, rodY + 1, rodLength - 2, rodHeight - 2);
        glow.pen.endFill();
    }
}

void Conduction::kresleni() {
    if (!model.krok()) {
        kreslit = false;
        nastaveni();
        MCsvicka.goPlay("s1");
    }
    for (std::size_t i = 0; i < places.size(); ++i) {
        const bool holds = waxes[i] && waxes[i]->frame() == 1;
        if (holds && model.tops[i] < fallY) waxes[i]->play();
    }
    showHeat();
}

}  // namespace

const stage::Registration here = stage::simulation<Conduction>("mf_vedeni_energie");

}  // namespace mf_vedeni_energie
