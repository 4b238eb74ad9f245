// Six things that swing and come to rest: v = A0 e^(-t / tau) sin t. A ball in a bowl, a blade,
// water in a tube, a balance wheel, a pendulum and a weight on a spring.
#include <array>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/language_route.h"
#include "common/run_buttons.h"
#include "stage/controls/button.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/time.h"

namespace kv_ocilatory {
namespace {

using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr double R = 136.675;  // px: the bowl
constexpr Point stredMisky{182.55 + R, 59.85 + R};
constexpr Point zacatek2{190, 184};             // the blade's clamp
constexpr double konec2 = 487, vyska = 100;     // x of its free end; px: water at rest
constexpr double delka = 313, uprostred = 216;  // px: of the pendulum; y of the weight at rest
constexpr Point MCzed{320, 14};                 // the pendulum hangs there

struct Oscilator {
    double krok, tlumeni, A0, prah,
        start;  // of t a frame; tau; amplitude; it stops below this; t at first
};
constexpr std::array<Oscilator, 6> oscilatory{{{0.1, 30, 4 * R, 10, -stage::pi / 2},
                                               {0.3, 20, 34, 2, 0},
                                               {0.2, 15, 100, 1, 0},
                                               {0.1, 30, 90, 5, 0},
                                               {0.1, 50, delka / 2, 10, 0},
                                               {0.1, 50, 70, 6, 0}}};
enum Stav { cekani = 1, nastaveni, s1 };  // the six screens follow from s1 on

class Oscilatory : public stage::Module {
public:
    Oscilatory();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavObrazovky();
    void spust(double t) {
        cas = t;
        kreslit = true;
    }
    void prejdi(int o);
    void kresleni();
    void ukaz(std::size_t i, double v);

    kit::LanguageRoute jazyk{*this, {"next", "previous"}, "nastaveni"};
    bool kreslit = false;
    double cas = 0;
    Item& MCpaprsek = add("MCpaprsek");
    Item *MCkoule, *MCvoda1, *MCvoda2, *MCterc, *MCspirala, *MCkoule5, *MCzavazi, *MCpruzina;
    stage::Button &tlacitkoPred = add<stage::Button>("tlacitkoPred", "", 150.0, 40.0),
                  &tlacitkoPo = add<stage::Button>("tlacitkoPo", "", 150.0, 40.0);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit && frame() >= s1) kresleni();
                                   }};
};

Oscilatory::Oscilatory() : Module({640, 400}, 8) {
    art.fill(stage::Gradient{
                 .stops = {{0, 0xE6EFF7}, {1, 0xFFFFFF}}, .box = {0, 0, 640, 400}, .turn = 90})
        .rect(0, 0, 640, 400)
        .endFill();
    postavObrazovky();
    tlacitkoPred.moveTo(14, 350);
    tlacitkoPo.moveTo(476, 350);
    tlacitkoPred.onTap = [this](auto&) { prejdi(-1); };
    tlacitkoPo.onTap = [this](auto&) { prejdi(1); };
    kit::addRoundButton(
        *this, "bReset", palette::go,
        [](Drawing& d) {
            d.line(0.17, palette::card)
                .arc(0, 0, 0.42, -40, 250)
                .noLine()
                .fill(palette::card)
                .polygon({{0.14, -0.5}, {0.62, -0.42}, {0.34, -0.04}})
                .endFill();
        },
        180, 347, 46)
        .onTap = [this](auto&) { spust(0); };
    raise(tlacitkoPred);
    raise(tlacitkoPo);
    label(nastaveni, "nastaveni");
    rule(nastaveni, [this] {
        tlacitkoPo.setLabel(jazyk["next"]);
        tlacitkoPred.setLabel(jazyk["previous"]);
        goTo(s1);
    });
    for (std::size_t i = 0; i < oscilatory.size(); ++i) {
        label(s1 + int(i), "s" + std::to_string(i + 1));
        rule(s1 + int(i), [this, i] {
            MCpaprsek.pen.clear();
            spust(oscilatory[i].start);
            ukaz(i, oscilatory[i].A0 * std::sin(cas));
        });
    }
    akceKresleni.start();
}

void Oscilatory::postavObrazovky() {
    const auto predmet = [this](int obrazovka, const char* name) -> Item& {
        Item& item = add(name);
        hold(item, s1 + obrazovka, s1 + obrazovka);
        return item;
    };
    const auto [cx, cy] = stredMisky;
    Drawing& miska = predmet(0, "miska").art;
    std::vector<Point> obrys;
    for (int i = 0; i <= 61; ++i) {
        const double a = stage::pi * (i <= 30 ? i : 61 - i) / 30, r = i <= 30 ? R + 20 : R + 32;
        obrys.push_back({cx + r * std::cos(a), cy + r * std::sin(a)});
    }
    miska.line(1.5, 0x5C7C94)
        .fill(stage::Gradient{
            .stops = {{0, 0xD6E8F4}, {1, 0x6F9CBC}}, .box = {cx - 180, cy, 360, 180}, .turn = 90})
        .polygon(obrys)
        .endFill()
        .noLine();
    MCkoule = &predmet(0, "MCkoule");
    kit::ball(MCkoule->art, 0, 0, 19, 0xD64541);

    Drawing& sverak = predmet(1, "sverak").art;
    kit::plate(sverak, {96, 132, 96, 46}, 5, palette::steel);
    kit::plate(sverak, {96, 190, 96, 46}, 5, palette::steel);
    kit::plate(sverak, {70, 120, 32, 150}, 5, 0x3E5F8A);
    kit::plate(sverak, {136, 108, 12, 26}, 2, 0x3A4653);

    Drawing& trubice = predmet(2, "trubice").art;
    MCvoda1 = &predmet(2, "MCvoda1");
    MCvoda2 = &predmet(2, "MCvoda2");
    constexpr double dno = 262;
    trubice.line({.width = 46, .colour = palette::water, .cap = stage::Cap::flat})
        .moveTo(250, dno - 1)
        .cubicTo(250, 340, 390, 340, 390, dno - 1)
        .noLine();
    for (const auto& [voda, x] : {std::pair{MCvoda1, 250.0}, std::pair{MCvoda2, 390.0}}) {
        voda->moveTo(x, dno);
        voda->art.fill(palette::water).rect(-23, -vyska, 46, vyska).endFill();
    }
    Drawing& sklo = predmet(2, "sklo").art;
    sklo.line(3, 0x7FA6BD)
        .path("M226 40V262C226 374 414 374 414 262V40M274 40V262C274 310 366 310 366 262V40")
        .noLine();

    MCterc = &predmet(3, "MCterc");
    MCspirala = &predmet(3, "MCspirala");
    MCterc->moveTo(320, 176);
    MCspirala->moveTo(320, 176);
    kit::wheel(MCterc->art, 0, 0, 132, 3, 16);
    MCterc->art.fill(0xD64541).circle(0, -118, 6).endFill();
    MCspirala->art.line(2, 0x2F6FD0).moveTo(4, 0);
    for (int i = 1; i <= 300; ++i)
        MCspirala->art.lineTo((4 + 0.28 * i) * std::cos(i * 0.105),
                              (4 + 0.28 * i) * std::sin(i * 0.105));
    MCspirala->art.noLine();

    Item& strop = predmet(4, "MCzed");
    kit::plate(strop.art, {220, 0, 200, 15}, 3, palette::wood);
    MCkoule5 = &predmet(4, "MCkoule5");
    kit::ball(MCkoule5->art, 0, 0, 19, 0xE0B04C);

    Item& drzak = predmet(5, "drzak");
    kit::plate(drzak.art, {240, 0, 160, 15}, 3, palette::wood);
    MCpruzina = &predmet(5, "MCpruzina");
    MCzavazi = &predmet(5, "MCzavazi");
    MCpruzina->moveTo(320, 15);
    kit::spring(MCpruzina->art, 200, 34, 14, 2.4);
    MCzavazi->x = 320;
    kit::weight(MCzavazi->art, 0, 0, 62, 0x4E7BB0);
}

void Oscilatory::prejdi(int o) {
    if (frame() < s1) return;
    kreslit = false;
    MCpaprsek.pen.clear();
    goTo(s1 + (frame() - s1 + o + 6) % 6);
}

void Oscilatory::kresleni() {
    const std::size_t i = std::size_t(frame() - s1);
    const Oscilator& o = oscilatory[i];
    cas += o.krok;
    const double A = o.A0 * std::exp(-cas / o.tlumeni), v = A * std::sin(cas);
    ukaz(i, v);
    if (A < o.prah && std::abs(v) < 1) kreslit = false;
}

void Oscilatory::ukaz(std::size_t i, double v) {
    const auto naKruznici = [v](Point stred, double r) {
        const double a = std::atan2(r, v);
        return stred + Point{std::cos(a), std::sin(a)} * r;
    };
    Drawing& d = MCpaprsek.pen;
    d.clear();
    if (i == 0) MCkoule->moveTo(naKruznici(stredMisky, R));
    if (i == 1)
        d.line(5, 0x8A97A5)
            .moveTo(zacatek2.x, zacatek2.y)
            .curveTo(387, zacatek2.y, konec2, zacatek2.y + v)
            .line(1.5, 0xE9EEF3)
            .moveTo(zacatek2.x, zacatek2.y - 1)
            .curveTo(387, zacatek2.y - 1, konec2, zacatek2.y + v - 1)
            .noLine();
    if (i == 2) {
        MCvoda1->setHeight(vyska + v);
        MCvoda2->setHeight(vyska - v);
    }
    if (i == 3) {
        MCterc->rotation = v;
        MCspirala->setScale(0.8 - 0.2 / 90 * v);
        MCspirala->rotation = v / 2;
    }
    if (i == 4) {
        MCkoule5->moveTo(naKruznici(MCzed, delka));
        d.line(2, palette::softInk)
            .moveTo(MCzed.x, MCzed.y)
            .lineTo(MCkoule5->x, MCkoule5->y)
            .noLine();
    }
    if (i == 5) {
        MCzavazi->y = uprostred + v;
        MCpruzina->setHeight(MCzavazi->y - MCpruzina->y + 4);
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Oscilatory>("kv_ocilatory");

}  // namespace kv_ocilatory
