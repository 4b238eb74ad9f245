// A pulse on a rope comes back upside down from a fixed end, upright from a free one.
#include <cmath>

#include "common/art.h"
#include "common/person.h"
#include "common/run_buttons.h"
#include "stage/film.h"
#include "stage/module.h"

namespace kv_odraz_na_konci {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int snimku = 130;
constexpr double delka = 446;                  // px: of the rope
constexpr double sirkaPulsu = 34, vyska = 34;  // px: of the pulse
constexpr double krok = 8;                     // px a frame

// Two lanes, one below the other, each with its buttons on the grass. Their px:
constexpr double pas = 200, trava = 148;
constexpr double xRuky = 134, yLana = 90;  // where the hand holds the rope
constexpr double konec = xRuky + delka;

// How far a place of the rope is up, at a frame. The reflected pulse comes as if from behind the
// end, and dies out before the hand, which rests by then. In the last frames it sends the next one,
// so that the first frame shows a pulse on its way.
double vychylka(double x, double snimek, double odraz) {
    constexpr double zacatek = 44;  // px: the pulse's middle in the first frame
    constexpr double utlum = 60;    // px before the hand, in which it dies out
    const double stred = zacatek + krok * (snimek - 1);
    const auto puls = [](double d) { return vyska * std::exp(-d * d / (sirkaPulsu * sirkaPulsu)); };
    return puls(x - stred) + puls(x - (stred - krok * snimku)) +
           odraz * stage::share(x, 0, utlum) * puls(x - (2 * delka - stred));
}

class Odraz : public stage::Module {
public:
    Odraz();

private:
    void kresliKrajinu();
    void postavLano(int i, bool pevny);

    bool akce1 = true, akce2 = true;  // each animation runs
    Item& MCkotva1 = add("MCkotva1");
};

// He holds the rope's end in both hands; it lies y px below (0, 0).
void kresliCloveka(Drawing& d, stage::Colour triko, double y) {
    constexpr stage::Point chodidla{-34, trava + 1 - yLana};
    d.fill(0, 0.16).ellipse(chodidla.x, chodidla.y, 26, 4).endFill();
    const stage::Point ruce = stage::Point{0, y} - chodidla;
    Drawing clovek;
    kit::person(clovek, {.height = 124,
                         .faces = kit::Faces::right,
                         .shirt = triko,
                         .left = ruce,
                         .right = ruce,
                         .stride = 0.16});
    d.add(clovek, stage::at(chodidla));
}

Odraz::Odraz() : Module(scena) {
    kresliKrajinu();
    // The wall, and a pole as high as the ring on it can rise.
    MCkotva1.moveTo(konec, yLana);
    const double nahore = 8 - yLana, dole = trava + 2 - yLana;
    kit::plate(MCkotva1.art, {0, nahore, 36, dole - nahore}, 2, 0xC67C5A);
    MCkotva1.art.line(1, 0x8E4F33);
    for (int i = 1; i < 9; ++i) {
        const double y = nahore + i * (dole - nahore) / 9, spara = i % 2 ? 12 : 24;
        MCkotva1.art.moveTo(0, y).lineTo(36, y);
        MCkotva1.art.moveTo(spara, y).lineTo(spara, y - (dole - nahore) / 9);
    }
    MCkotva1.art.noLine();
    kit::ball(MCkotva1.art, 0, 0, 6, palette::steel);
    kit::plate(art, {konec - 3, pas + 8, 6, trava - 6}, 3, palette::steel);
    postavLano(0, true);
    postavLano(1, false);
}

void Odraz::kresliKrajinu() {
    constexpr double dal = 3000;
    const auto pruh = [this](double od, double az, stage::Colour nahore, stage::Colour dole,
                             double y) {
        const stage::Gradient barva{
            .stops = {{0, nahore}, {1, dole}}, .box = {0, y, scena.width, pas - trava}, .turn = 90};
        backdrop.fill(barva).rect(-dal, od, 2 * dal, az - od).endFill();
    };
    for (const double y : {0.0, pas}) {
        pruh(y > 0 ? y : -dal, y + trava, 0xBFE0F4, 0xEEF7FC, y + 40);
        pruh(y + trava, y > 0 ? dal : pas, 0x8CBF6A, 0x6FA34F, y + trava);
    }
}

void Odraz::postavLano(int i, bool pevny) {
    const std::string n = i ? "2" : "1";
    Item& clovek = add(i ? "MCclovek2" : "MCclovek");
    clovek.moveTo(xRuky, yLana + i * pas);
    const stage::Colour triko = i ? 0x2E9E5B : 0xD64541;
    Film& MCruka = clovek.add<Film>("MCruka", snimku, [pevny, triko](Drawing& d, int f) {
        const double odraz = pevny ? -1 : 1;
        const auto y = [&](double x) { return -vychylka(x, f, odraz); };
        kresliCloveka(d, triko, y(0));
        for (const auto& [sirka, barva] : {std::pair{4.5, 0x8A6A3Fu}, std::pair{1.75, 0xD9BC8Au}}) {
            d.line(sirka, barva).moveTo(0, y(0));
            for (double x = 4; x <= delka; x += 4) d.lineTo(x, y(x));
            d.lineTo(delka, y(delka));
        }
        if (!pevny) d.line(3.5, palette::step).ellipse(delka, y(delka), 8, 4);
        kit::fist(d, {0, y(0)}, 12);
    });
    bool& akce = i ? akce2 : akce1;
    constexpr double velikost = 42, roztec = 52;
    const double x = kit::lowerLeft(*this).x, y = i * pas + trava + 7;
    stage::Button& tlacitkoG =
        kit::addRunButton(*this, "tlacitkoG" + n, kit::Run::go, x, y, velikost);
    kit::ringWhile(tlacitkoG, [&akce] { return akce; });
    tlacitkoG.onTap = [&akce, &MCruka](auto&) {
        akce = true;
        MCruka.play();
    };
    kit::addRunButton(*this, "tlacitkoY" + n, kit::Run::pause, x + roztec, y, velikost).onTap =
        [&akce, &MCruka](auto&) {
            akce = !akce;
            akce ? MCruka.play() : MCruka.stop();
        };
    kit::addRunButton(*this, "tlacitkoR" + n, kit::Run::reset, x + 2 * roztec, y, velikost).onTap =
        [&akce, &MCruka](auto&) {
            akce = false;
            MCruka.goTo(1);
        };
}

}  // namespace

const stage::Registration here = stage::simulation<Odraz>("kv_odraz_na_konci");

}  // namespace kv_odraz_na_konci
