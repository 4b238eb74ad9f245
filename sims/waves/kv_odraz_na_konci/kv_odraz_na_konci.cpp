// A pulse on a rope comes back upside down from a fixed end, upright from a free one.
#include <algorithm>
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
constexpr double delka = 446, sirkaPulsu = 34, vyska = 44;  // px: of the rope; of the pulse
constexpr double krok = 8;                                  // px a frame
constexpr double xRuky = 134, kroky[] = {92, 268};          // where the hands hold the ropes

// How far a place of the rope is up, at a frame. The reflected pulse comes as if from behind the
// end.
double vychylka(double x, double snimek, double odraz) {
    const double stred = krok * (snimek - 1) - 2.2 * sirkaPulsu;
    const auto puls = [](double d) { return vyska * std::exp(-d * d / (sirkaPulsu * sirkaPulsu)); };
    return puls(x - stred) + odraz * puls(x - (2 * delka - stred));
}

class Odraz : public stage::Module {
public:
    Odraz();

private:
    void postavLano(int i, bool pevny);

    bool akce1 = true, akce2 = true;  // each animation runs
    Item& MCkotva1 = add("MCkotva1");
};

// He holds the rope's end, which lies y px below (0, 0).
void kresliCloveka(Drawing& d, stage::Colour triko, double y) {
    constexpr stage::Point chodidla{-48, 120};
    d.fill(0, 0.14).ellipse(chodidla.x, chodidla.y + 1, 34, 5).endFill();
    Drawing clovek;
    kit::person(clovek, {.height = 168,
                         .faces = kit::Faces::right,
                         .shirt = triko,
                         .right = stage::Point{0, y} - chodidla,
                         .stride = 0.16});
    d.add(clovek, stage::at(chodidla.x, chodidla.y));
}

Odraz::Odraz() : Module(scena) {
    art.fill(stage::Gradient{
                 .stops = {{0, 0xE6F1F9}, {1, 0xFFFFFF}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    for (double y : kroky) art.fill(palette::grass).roundRect(10, y + 118, 620, 8, 4).endFill();
    // The wall, and a ring that slides on a pole.
    const double konec = xRuky + delka;
    MCkotva1.moveTo(konec, kroky[0]);
    kit::plate(MCkotva1.art, {0, -76, 34, 196}, 2, 0xC67C5A);
    MCkotva1.art.line(1, 0x8E4F33);
    for (int i = 1; i < 10; ++i) MCkotva1.art.moveTo(0, -76 + 19.6 * i).lineTo(34, -76 + 19.6 * i);
    MCkotva1.art.noLine();
    kit::ball(MCkotva1.art, 0, 0, 6, palette::steel);
    kit::plate(art, {konec - 3, kroky[1] - 52, 6, 172}, 3, palette::steel);
    postavLano(0, true);
    postavLano(1, false);
}

void Odraz::postavLano(int i, bool pevny) {
    const std::string n = i ? "2" : "1";
    Item& clovek = add(i ? "MCclovek2" : "MCclovek");
    clovek.moveTo(xRuky, kroky[i]);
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
    const double x = 190, yTlacitek = kroky[i] - 84;
    kit::addRunButton(*this, "tlacitkoG" + n, kit::Run::go, x, yTlacitek, 36).onTap =
        [&akce, &MCruka](auto&) {
            akce = true;
            MCruka.play();
        };
    kit::addRunButton(*this, "tlacitkoY" + n, kit::Run::pause, x + 42, yTlacitek, 36).onTap =
        [&akce, &MCruka](auto&) { (akce = !akce) ? MCruka.play() : MCruka.stop(); };
    kit::addRunButton(*this, "tlacitkoR" + n, kit::Run::reset, x + 84, yTlacitek, 36).onTap =
        [&akce, &MCruka](auto&) {
            akce = false;
            MCruka.goTo(1);
        };
}

}  // namespace

const stage::Registration here = stage::simulation<Odraz>("kv_odraz_na_konci");

}  // namespace kv_odraz_na_konci
