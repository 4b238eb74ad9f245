// The drinking bird: a cool head draws the liquid up until the bird tips over and drinks.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/module.h"

namespace mf_cinsky_ptacek {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int snimku = 260;                          // of one drink
constexpr int naklon = 150, piti = 178, zpet = 205;  // it leans over, drinks, swings back
constexpr stage::Point osa{300, 168};

double hladka(double t) { return t * t * (3 - 2 * t); }

class Ptacek : public stage::Film {
public:
    Ptacek();

private:
    void postoj(int snimek);
    Item &kapalina = add("kapalina"), &telo = add("telo");
};

Ptacek::Ptacek() : Film(snimku) {
    // Its tube runs from the lower bulb to the head, the axle lies at (0, 0).
    stage::Drawing& t = telo.art;
    t.line(1.25, 0x6E97AF)
        .fill(palette::glass, 0.4)
        .path(
            "M-5-84V80C-24 84-34 98-34 114C-34 134-18 146 0 146C18 146 34 134 34 114C34 98 24 84 5 "
            "80V-84Z")
        .endFill();
    t.line(3, 0xFFFFFF, 0.7).arc(0, 114, 25, 200, 250).noLine();
    const stage::Gradient plst{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xF7837A}, {1, 0xB93A33}},
                               .box = {-26, -126, 52, 52},
                               .turn = -130,
                               .focus = 0.4};
    t.line(1.25, 0x7A1F1B)
        .fill(plst)
        .circle(0, -100, 25)
        .endFill()
        .fill(0xFFC22E)
        .path("M22-106L62-97L22-90Z")
        .endFill()
        .noLine();
    t.fill(0xFFFFFF).circle(10, -107, 7).endFill().fill(0x1B1612).circle(12.5, -106, 3.4).endFill();
    t.line(1, 0x14243C)
        .fill(0x2B4F8C)
        .roundRect(-28, -126, 52, 7, 3)
        .endFill()
        .fill(0x2B4F8C)
        .path("M-18-126L-15-154H13L16-126Z")
        .endFill()
        .noLine()
        .fill(0xF0B429)
        .rect(-17, -134, 32, 5)
        .endFill();
    t.line(1, 0x1E5E46)
        .fill(0x2E9E5B)
        .path("M-4 40C-34 44-52 62-66 54C-54 74-28 78-4 66Z")
        .endFill()
        .noLine();
    kit::plate(t, {-9, -5, 18, 10}, 3, palette::steel);
    pose([this](int f) { postoj(f); });
}

void Ptacek::postoj(int f) {
    const double t = f - 1.0;
    double uhel, hladina;  // degrees forward; how full the tube is
    if (t < naklon) {      // the liquid climbs, the bird bobs and leans over more and more
        hladina = hladka(t / naklon);
        uhel = -6 + 24 * hladina + 5 * std::sin(t * 0.35) * (1 - hladina);
    } else if (t < piti) {
        const double u = hladka((t - naklon) / (piti - naklon));
        hladina = 1;
        uhel = 18 + 66 * u;
    } else if (t < zpet) {  // lying, the liquid runs back
        hladina = 1 - hladka((t - piti) / (zpet - piti));
        uhel = 84;
    } else {
        const double u = (t - zpet) / (snimku - zpet);
        hladina = 0;
        uhel = -6 + 90 * std::exp(-5 * u) * std::cos(u * 5 * stage::pi);
    }
    rotation = uhel;
    kapalina.art.clear();
    const double nahore = 96 - 176 * hladina,
                 vBance = 112 + 18 * hladina;  // px: the levels in the tube and in the bulb
    kapalina.art.fill(0xE2574C).rect(-4, nahore, 8, 140 - nahore).endFill();
    const double r = 31, y = vBance - 114, x = std::sqrt(std::max(r * r - y * y, 0.0));
    kapalina.art.fill(0xE2574C)
        .moveTo(-x, vBance)
        .arc(0, 114, r, stage::degrees(std::atan2(y, x)), 180 - stage::degrees(std::atan2(y, x)))
        .lineTo(x, vBance)
        .endFill();
}

class CinskyPtacek : public stage::Module {
public:
    CinskyPtacek() : Module(scena) {
        art.fill(stage::Gradient{
                     .stops = {{0, 0xFFF7E6}, {1, 0xFBE9CC}}, .box = {0, 0, 640, 340}, .turn = 90})
            .rect(0, 0, 640, 340)
            .endFill();
        art.fill(stage::Gradient{
                     .stops = {{0, 0xB98A5A}, {1, 0x8A6038}}, .box = {0, 336, 640, 64}, .turn = 90})
            .rect(0, 336, 640, 64)
            .endFill();
        art.fill(0, 0.15).ellipse(302, 356, 60, 8).ellipse(406, 356, 40, 7).endFill();
        kit::plate(art, {252, 340, 100, 14}, 5, 0x2E9E5B);
        art.line(7, 0x257A48).moveTo(osa.x - 26, 342).lineTo(osa.x - 9, osa.y + 2).noLine();
        MCptacek.moveTo(osa);
        Item& stojan = add("stojan");  // its near leg
        stojan.art.line(7, 0x2E9E5B).moveTo(osa.x + 26, 342).lineTo(osa.x + 9, osa.y + 2).noLine();
        kit::ball(stojan.art, osa.x, osa.y, 6, palette::brass);
        Item& sklenice = add("sklenice");
        sklenice.art.fill(0x6DB7E3, 0.75)
            .path("M371 214H437L431 352H377Z")
            .endFill()
            .line(2, 0x7FA6BD)
            .fill(0xFFFFFF, 0.15)
            .path("M366 198L375 354H433L442 198")
            .endFill()
            .line(3, 0xFFFFFF, 0.7)
            .moveTo(379, 222)
            .lineTo(384, 336)
            .noLine();
    }

private:
    Ptacek& MCptacek = add<Ptacek>("MCptacek");
};

}  // namespace

const stage::Registration here = stage::simulation<CinskyPtacek>("mf_cinsky_ptacek");

}  // namespace mf_cinsky_ptacek
