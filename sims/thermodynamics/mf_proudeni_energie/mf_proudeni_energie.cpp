// Convection: warm water rises over the flame, cools at the top and sinks at the sides.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/vessel.h"
#include "stage/film.h"
#include "stage/module.h"

namespace mf_proudeni_energie {
namespace {

using stage::Drawing;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr int rozbeh = 120;  // frames until the water flows evenly
constexpr int obeh = 160;    // frames of one round then
constexpr int castic = 66;   // a side
constexpr double stred = 320, hladina = 92, dno = 286, polovina = 132;  // px: the vessel
constexpr stage::Colour studena = 0x3F7FD6, tepla = 0xE5483A;

// How many rounds the water has made: it starts slowly.
double kolo(int f) {
    const double t = f - 1;
    return t < rozbeh ? t * t / (2.0 * rozbeh * obeh) : (t - rozbeh / 2.0) / obeh;
}

void kresliZmenu(Drawing& d, int f) {
    const double teplo = std::min((f - 1.0) / rozbeh, 1.0), otoceno = kolo(f);
    for (double strana : {-1.0, 1.0}) {
        for (int i = 0; i < castic; ++i) {
            // Each particle goes round its own loop: up in the middle, outward at the top, down at
            // the side.
            const double drah = 0.28 + 0.62 * ((i * 7) % castic) / castic,
                         a = 2 * stage::pi * (i * 0.381966 + otoceno);
            const double sx = std::cos(a), sy = std::sin(a),
                         hranatost =
                             std::pow(std::pow(std::abs(sx), 4) + std::pow(std::abs(sy), 4), -0.25);
            const double x = stred +
                             strana * (polovina / 2 - drah * hranatost * sx * (polovina / 2 - 6)),
                         y = (hladina + dno) / 2 -
                             drah * hranatost * sy * ((dno - hladina) / 2 - 8);
            // It gets warm above the flame, and cools on its way.
            const double faze = std::fmod(a / (2 * stage::pi) + 0.2, 1.0),
                         ohrati = teplo * std::max({0.0, 1 - 1.25 * faze, 10 * faze - 9});
            d.fill(stage::mix(studena, tepla, ohrati), 0.85).circle(x, y, 4.2).endFill();
        }
    }
    if (f == 1) return;
    // The flame, and the ways of the water.
    for (int i = -1; i <= 1; ++i) {
        const double v = 28 + 2 * std::sin(f * 0.9 + i * 2);
        d.fill(0x2F8CFF, 0.75)
            .moveTo(stred + 17 * i - 8, 332)
            .curveTo(stred + 17 * i - 7, 332 - v * 0.6, stred + 17 * i, 332 - v)
            .curveTo(stred + 17 * i + 7, 332 - v * 0.6, stred + 17 * i + 8, 332)
            .endFill();
    }
    if (teplo < 1) return;
    // Darker than the water and what swims in it.
    kit::arrow(d, {stred, 268}, {stred, 128}, stage::mix(tepla, palette::ink, 0.15), 5);
    for (double s : {-1.0, 1.0}) {
        kit::arrow(d, {stred + s * 112, 122}, {stred + s * 112, 262},
                   stage::mix(studena, palette::ink, 0.4), 5);
    }
}

class Proudeni : public stage::Module {
public:
    Proudeni() : Module(scena) {
        kit::room(*this, 344);
        kit::shadow(*this, {stred, 369}, 80);
        for (const double noha : {170, 470}) kit::shadow(*this, {noha, 370}, 6);
        postavKahan();
        const kit::Face kadinka =
            kit::beaker({stred - polovina - 4, 50, 2 * polovina + 8, 240}, 14);
        kit::liquid(art, kadinka, hladina);
        kit::glassWall(add("sklo").art, kadinka);
        raise(MCzmena);  // the glass would dull its colours

        MCzmena.label(1, "s0");
        MCzmena.rule(MCzmena.frames(), [this] { MCzmena.goPlay(rozbeh + 1); });
        const auto [x, y] = kit::lowerLeft(*this);
        stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, y);
        kit::ringWhile(tlacitkoG, [this] { return MCzmena.isPlaying(); });
        tlacitkoG.onTap = [this](auto&) { MCzmena.goPlay("s0"); };
        kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, x + 56, y).onTap = [this](auto&) {
            MCzmena.goTo("s0");
        };
        MCzmena.goPlay("s0");
    }

private:
    void postavKahan();

    stage::Film& MCzmena = add<stage::Film>("MCzmena", rozbeh + obeh + 1, kresliZmenu, false);
};

// A burner under a tripod.
void Proudeni::postavKahan() {
    kit::plate(art, {stred - 40, 354, 80, 16}, 5, palette::rubber);
    kit::plate(art, {stred - 28, 332, 56, 24}, 4, palette::steel);
    art.line(6, 0x5F6B77)
        .moveTo(stred - 150, 369)
        .lineTo(stred - 128, 300)
        .moveTo(stred + 150, 369)
        .lineTo(stred + 128, 300)
        .noLine();
    kit::plate(art, {stred - 146, 295, 292, 7}, 2, palette::steel);
}

}  // namespace

const stage::Registration here = stage::simulation<Proudeni>("mf_proudeni_energie");

}  // namespace mf_proudeni_energie
