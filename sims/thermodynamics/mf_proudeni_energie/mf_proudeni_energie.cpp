// Convection: warm water rises over the flame, cools at the top and sinks at the sides.
#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/vessel.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/pixels.h"

namespace mf_proudeni_energie {
namespace {

using stage::Drawing;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{640, 400};
constexpr double stred = 320, hladina = 66, dno = 288, polovina = 166;  // px: the water
constexpr double roh = 14;                                              // px: the vessel's corners
constexpr double noha = 187;   // px: from the middle to each foot of the tripod
constexpr int rozbeh = 120;    // frames until the water flows evenly
constexpr int obeh = 160;      // frames of one round then
constexpr int castic = 54;     // on each side
constexpr double polomer = 4;  // px: of a grain

// On each side of the flame the water goes round a loop: up in the middle, outward at the top, down
// at the wall and back along the floor.
struct Misto {
    double drah;  // 0 in the middle of the loop, 1 at its rim
    double uhel;  // rad: 0 in the rising stream, pi at the wall
};

constexpr double pulSirky = polovina / 2, pulVysky = (dno - hladina) / 2;  // px: a loop

stage::Point bod(double strana, const Misto& m) {
    const double c = std::cos(m.uhel), s = std::sin(m.uhel);
    const double hranatost = std::pow(std::pow(c, 4) + std::pow(s, 4), -0.25);
    return {stred + strana * pulSirky * (1 - m.drah * hranatost * c),
            hladina + pulVysky * (1 - m.drah * hranatost * s)};
}

Misto misto(stage::Point p) {
    const double c = 1 - std::abs(p.x - stred) / pulSirky, s = 1 - (p.y - hladina) / pulVysky;
    return {std::pow(std::pow(c, 4) + std::pow(s, 4), 0.25), std::atan2(s, c)};
}

// 1 where the water has just passed the flame, 0 where it has cooled at the wall. `ohrato` grows
// from 0 to 1 while the first warm water makes its way. As long as that rises, its front is level.
double teplota(const Misto& m, double ohrato) {
    const double a = stage::degrees(m.uhel), celo = stage::onLine(ohrato, {0, -45}, {1, 230});
    const double vyska = 1 - (bod(1, m).y - hladina) / pulVysky;  // -1 at the floor, 1 at the top
    const double cesta = std::max(a, stage::degrees(std::atan(vyska)));  // as in the middle
    const double proud = a > -90 ? stage::smooth(a, -80, -45) * (1 - stage::smooth(a, 50, 175)) *
                                       (1 - stage::smooth(cesta, celo - 50, celo))
                                 : 0;
    return stage::onLine(stage::smooth(m.drah, 0, 0.8), {0, 0.4 * ohrato}, {1, proud});
}

// How many rounds the water has made: it starts slowly.
double kolo(int f) {
    const double t = f - 1;
    return t < rozbeh ? t * t / (2.0 * rozbeh * obeh) : (t - rozbeh / 2.0) / obeh;
}

double rychlost(int f) { return std::min((f - 1.0) / rozbeh, 1.0); }  // of the even flow

// Where a grain has come from: its way back through so many rad, thinner and thinner.
void kresliStopu(Drawing& d, double strana, const Misto& m, double delka, stage::Colour barva) {
    constexpr int kusu = 5;
    std::vector<stage::Point> vlevo, vpravo;
    for (int k = 0; k < kusu; ++k) {
        const double uhel = m.uhel - delka * k / kusu;
        const stage::Point p = bod(strana, {m.drah, uhel}),
                           zpet = bod(strana, {m.drah, uhel - 0.01}) - p;
        const double sirka = 0.8 * polomer * (1 - double(k) / kusu);
        const stage::Point napric =
            stage::Point{-zpet.y, zpet.x} * (sirka / std::hypot(zpet.x, zpet.y));
        vlevo.push_back(p + napric);
        vpravo.push_back(p - napric);
    }
    vlevo.push_back(bod(strana, {m.drah, m.uhel - delka}));
    vlevo.insert(vlevo.end(), vpravo.rbegin(), vpravo.rend());
    d.fill(barva, 0.4).polygon(vlevo).endFill();
}

// What swims in the water, each grain with its trail.
void kresliZmenu(Drawing& d, int f) {
    const double v = rychlost(f);
    for (const double strana : {-1.0, 1.0}) {
        for (int i = 0; i < castic; ++i) {
            const double uhel =
                std::remainder(2 * stage::pi * (i * 0.381966 + kolo(f)), 2 * stage::pi);
            // At rest they are spread evenly, then the stream takes them along.
            const double poradi = double((i * 7) % castic) / castic;
            const double drah =
                stage::onLine(v, {0, 0.94 * std::sqrt(poradi)}, {1, 0.46 + 0.46 * poradi});
            const Misto m{drah, uhel};
            const double t = stage::smooth(teplota(m, v), 0.35, 0.6);  // hardly ever purple
            const stage::Colour zrno = stage::mix(0x1F5FB8, 0xC92A20, t);
            if (v > 0) kresliStopu(d, strana, m, 0.34 * v, zrno);
            d.fill(zrno).circle(bod(strana, m), polomer).endFill();
        }
    }
}

void kresliPlameny(Drawing& d, int f) {
    for (int i = -1; i <= 1; ++i) {
        const double x = stred + 19 * i, vyska = 30 + 2 * std::sin(f * 0.9 + i * 2);
        const auto jazyk = [&](double sirka, double v) {
            d.moveTo(x - sirka, 334)
                .curveTo(x - 0.9 * sirka, 334 - v * 0.6, x, 334 - v)
                .curveTo(x + 0.9 * sirka, 334 - v * 0.6, x + sirka, 334)
                .endFill();
        };
        d.fill(0x2F8CFF, 0.8);
        jazyk(9, vyska);
        d.fill(0xC9E8FF, 0.9);
        jazyk(4, 0.5 * vyska);
    }
}

// Between warm and cold lies a pale tone: red mixed with blue would be mud.
stage::Colour barvaVody(double t) {
    constexpr stage::Colour studena = 0x6FB2E6, vlazna = 0xF6E3DC, tepla = 0xF58A72;
    return t < 0.5 ? stage::mix(studena, vlazna, 2 * t) : stage::mix(vlazna, tepla, 2 * t - 1);
}

void kresliTeplo(Drawing& d, double ohrato) {
    constexpr int jemnost = 2;  // px: a pixel of the picture
    constexpr int sirka = int(2 * polovina) / jemnost, vyska = int(dno - hladina) / jemnost;
    const auto obraz = std::make_shared<stage::Pixels>(sirka, vyska);
    for (int y = 0; y < vyska; ++y) {
        for (int x = 0; x < sirka / 2; ++x) {
            const double odStredu = polovina - jemnost * (x + 0.5),
                         odDna = jemnost * (vyska - y - 0.5);
            const double kRohu = roh - polovina + odStredu, kDnu = roh - odDna;
            if (kRohu > 0 && kDnu > 0 && std::hypot(kRohu, kDnu) > roh) continue;
            const double t = teplota(misto({stred + odStredu, dno - odDna}), ohrato);
            obraz->row(y)[x] = obraz->row(y)[sirka - 1 - x] = 0xFF000000u | barvaVody(t);
        }
    }
    d.clear();
    d.image(obraz, {stred - polovina, hladina, 2 * polovina, dno - hladina});
}

// Which way it goes round.
void kresliSmer(Drawing& d) {
    constexpr double drah = 0.25, konec = 2.9;
    for (const double strana : {-1.0, 1.0}) {
        d.line({.width = 7, .colour = 0xFFFFFF, .alpha = 0.95, .cap = stage::Cap::flat});
        d.moveTo(bod(strana, {drah, -0.7}));
        for (double a = -0.6; a < konec; a += 0.1) d.lineTo(bod(strana, {drah, a}));
        const stage::Point hrot = bod(strana, {drah, konec});
        d.noLine().fill(0xFFFFFF, 0.95);
        d.polygon(
            {hrot + stage::Point{-10, 0}, hrot + stage::Point{10, 0}, hrot + stage::Point{0, 17}});
        d.endFill();
    }
}

class Proudeni : public stage::Module {
public:
    Proudeni() : Module(scena) {
        kit::room(*this, 344);
        kit::shadow(*this, {stred, 369}, 80);
        for (const double x : {stred - noha, stred + noha}) kit::shadow(backdrop, {x, 371}, 18, 6);
        postavKahan();
        const kit::Face kadinka = kit::beaker({stred - polovina, 26, 2 * polovina, dno - 26}, roh);
        kit::liquid(art, kadinka, hladina);
        kresliSmer(smer.art);
        kit::glassWall(add("sklo").art, kadinka);
        raise(MCzmena);  // the glass would dull its colours

        MCzmena.draw([this](Drawing& d, int f) {
            ukazTeplo(rychlost(f));
            if (f > 1) kresliPlameny(d, f);
            kresliZmenu(d, f);
        });
        MCzmena.label(1, "s0");
        MCzmena.rule(MCzmena.frames(), [this] { MCzmena.goPlay(rozbeh + 1); });
        const auto [x, y] = kit::lowerLeft(*this);
        stage::Button& tlacitkoG = kit::addRunButton(*this, "tlacitkoG", kit::Run::go, x, y);
        kit::ringWhile(tlacitkoG, [this] { return MCzmena.isPlaying(); });
        tlacitkoG.onTap = [this](auto&) { MCzmena.goPlay("s0"); };
        kit::addRunButton(*this, "tlacitkoR", kit::Run::reset, x + 56, y).onTap = [this](auto&) {
            MCzmena.goTo("s0");
        };
        MCzmena.goPlay(rozbeh + 1);  // it opens while the water flows
    }

private:
    void postavKahan();
    void ukazTeplo(double ohrato);

    stage::Item &teplo = add("teplo"), &smer = add("smer");
    double ukazano = -1;  // how far it had warmed when `teplo` was painted
    stage::Film& MCzmena =
        add<stage::Film>("MCzmena", rozbeh + obeh + 1, stage::Film::Draw{}, false);
};

// While the water warms up, every fourth frame has its own picture.
void Proudeni::ukazTeplo(double ohrato) {
    smer.alpha = ohrato;
    if (ohrato < 1 && std::abs(ohrato - ukazano) < 3.5 / rozbeh) return;
    if (ohrato == ukazano) return;
    ukazano = ohrato;
    kresliTeplo(teplo.art, ohrato);
}

// A burner under a tripod.
void Proudeni::postavKahan() {
    kit::plate(art, {stred - 46, 354, 92, 16}, 5, palette::rubber);
    kit::plate(art, {stred - 32, 333, 64, 24}, 4, palette::steel);
    art.line(6, 0x5F6B77);
    for (const double strana : {-1.0, 1.0})
        art.moveTo(stred + strana * noha, 369).lineTo(stred + strana * (noha - 22), 300);
    art.noLine();
    for (const double x : {stred - noha, stred + noha})
        kit::plate(art, {x - 10, 366, 20, 6}, 3, palette::rubber);
    kit::plate(art, {stred - 182, 294, 364, 7}, 2, palette::steel);
}

}  // namespace

const stage::Registration here = stage::simulation<Proudeni>("mf_proudeni_energie");

}  // namespace mf_proudeni_energie
