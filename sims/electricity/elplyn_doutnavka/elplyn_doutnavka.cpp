// A glow lamp: the thin neon in it shines around its cathode while the switch is closed.
#include "common/art.h"
#include "common/backdrop.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/time.h"

namespace elplyn_doutnavka {
namespace {

using stage::Item;
namespace palette = stage::palette;

constexpr double fpsec = 12, prirustek = 1 / fpsec;  // s
constexpr double doba1 = 3, doba2 = 1;               // s: lit, dark
constexpr stage::Point stred{320, 150};              // of the lamp

void kresliVypinac(stage::Drawing& d, int stav) {
    const stage::Point konec = stav == 1 ? stage::Point{86, -2} : stage::Point{76, -40};
    d.line(7, kit::tone(palette::brass).edge).moveTo(0, 0).lineTo(konec.x, konec.y);
    d.line(4.5, palette::brass).moveTo(0, 0).lineTo(konec.x, konec.y).noLine();
    for (const double x : {0.0, 90.0}) kit::ball(d, x, 0, 7, palette::brass);
}

class Doutnavka : public stage::Module {
public:
    Doutnavka();

private:
    void ukazat(bool sviti);
    void kresliObvod();

    double cas = 0;  // s in this phase
    bool videt = true;
    Item& cervena_pozadi = add("cervena_pozadi");
    Item& lampa = add("lampa");
    Item& cervena = add("cervena");
    Item* vyboj[4];
    stage::Film& vypinac = add<stage::Film>("vypinac", 2, kresliVypinac, false);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       cas += prirustek;
                                       if (cas > (videt ? doba1 : doba2)) {
                                           cas = 0;
                                           ukazat(!videt);
                                       }
                                   }};
};

Doutnavka::Doutnavka() : Module({640, 400, fpsec}) {
    kresliObvod();
    cervena_pozadi.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFF6A2A, 0.5}, {1, 0xFF6A2A, 0}},
                              .box = {-190, -170, 380, 340}})
        .rect(-190, -170, 380, 340)
        .endFill();
    cervena.art
        .fill(stage::Gradient{.kind = stage::Gradient::radial,
                              .stops = {{0, 0xFFB27A, 0.75}, {1, 0xFF5A1F, 0}},
                              .box = {-52, -66, 104, 118}})
        .rect(-52, -66, 104, 118)
        .endFill();
    for (int i = 0; i < 4; ++i) {  // the glow hugs both sides of both electrodes
        vyboj[i] = &add("vyboj" + std::to_string(i + 1));
        const double x = i < 2 ? -15 : 15, strana = i % 2 ? 1 : -1;
        vyboj[i]->art.fill(0xFFD2A6, 0.95).roundRect(x + 6 * strana - 3, -44, 6, 82, 3).endFill();
        vyboj[i]->moveTo(stred);
    }
    for (Item* zare : {&cervena_pozadi, &cervena}) zare->moveTo(stred);
    vypinac.moveTo(150, 330);
    akceKresleni.start();
}

void Doutnavka::kresliObvod() {
    kit::darkRoom(*this, 352);
    kit::shadow(*this, {449, 354}, 108);
    art.line(4, palette::copper)
        .moveTo(305, 240)
        .lineTo(305, 262)
        .lineTo(110, 262)
        .lineTo(110, 330)
        .lineTo(150, 330)
        .moveTo(240, 330)
        .lineTo(400, 330)
        .moveTo(500, 330)
        .lineTo(540, 330)
        .lineTo(540, 262)
        .lineTo(335, 262)
        .lineTo(335, 240)
        .noLine();
    // On an alternating current each electrode is the cathode in turn: both glow.
    kit::plate(art, {396, 304, 108, 52}, 8, 0x5C6B7B);
    art.line(4, 0xFFFFFF).moveTo(428, 330).curveTo(439, 302, 450, 330);
    art.curveTo(461, 358, 472, 330).noLine();

    lampa.moveTo(stred);
    stage::Drawing& d = lampa.art;
    for (const double x : {-15.0, 15.0}) {
        d.line(3, palette::steel).moveTo(x, 90).lineTo(x, 34).noLine();
        kit::plate(d, {x - 3, -44, 6, 82}, 2, palette::steel);
    }
    d.line(2, 0xBFD9EA, 0.9)
        .fill(0xDDF1FF, 0.1)
        .path("M-34 66C-66 46-72 8-64-24C-54-66-24-84 0-84C24-84 54-66 64-24C72 8 66 46 34 66Z")
        .endFill()
        .line(5, 0xFFFFFF, 0.35)
        .moveTo(-46, -18)
        .curveTo(-40, -52, -16, -64)
        .noLine();
    kit::plate(d, {-36, 64, 72, 30}, 5, palette::brass);
    for (const double y : {72.0, 80.0, 88.0}) d.line(1.5, 0x7B5E22).moveTo(-35, y).lineTo(35, y);
    d.noLine();
}

void Doutnavka::ukazat(bool sviti) {
    videt = sviti;
    cervena.visible = cervena_pozadi.visible = sviti;
    for (Item* v : vyboj) v->visible = sviti;
    vypinac.goTo(sviti ? 1 : 2);
}

}  // namespace

const stage::Registration here = stage::simulation<Doutnavka>("elplyn_doutnavka");

}  // namespace elplyn_doutnavka
