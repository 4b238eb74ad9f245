// A lightning arrester: the surge of a bolt jumps its gap to earth, and the arc climbs the horns
// and dies.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/bang.h"
#include "common/toggles.h"
#include "sims/electricity/common/spark.h"
#include "stage/device.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace bleskojistka {
namespace {

using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{528, 330, 12};
constexpr double prirusek = 1.0 / 12;  // s
constexpr unsigned interval = 3;       // s between bolts
constexpr kit::Spark blesk{.length = 84, .spread = 38, .along = {0, 1}, .frayed = 15};
constexpr double vedeni = 82, odkud = 174, rozsah = 180;  // y of the power line; where bolts strike
constexpr double xJiskriste = 96, yJiskriste = 190;       // the horns' narrowest place
constexpr int snimkuDeje = 22;

class Bleskojistka : public stage::Module {
public:
    Bleskojistka();

private:
    void kresliKrajinu();
    void kresliDej(Drawing&, int snimek);
    void uder();
    void kresleni();

    double cas = interval - 1;  // s since the last bolt
    unsigned efekt = 0;
    double zasah = 0;  // px: where the last bolt struck the line
    bool zvuk = true;
    stage::Sound snd{"rana", kit::bangSound()};

    stage::Film& MCstart = add<stage::Film>(
        "MCstart", 1 + 3 * snimkuDeje, [this](Drawing& art, int f) { kresliDej(art, f); }, false);
    stage::Film& tlacitko = kit::addSoundToggle(*this, "tlacitko", 12, 284, 0.9);
    Item &lightning = add("lightning"), &bila = add("bila");
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Bleskojistka::Bleskojistka() : Module(scena) {
    kresliKrajinu();
    const char* deje[] = {"a1", "b1", "c1"};
    for (int i = 0; i < 3; ++i) {
        MCstart.label(2 + i * snimkuDeje, deje[i]);
        MCstart.rule(1 + (i + 1) * snimkuDeje, [this] { MCstart.stop(); });
    }
    tlacitko.onTap = [this](auto&) {
        zvuk = !zvuk;
        tlacitko.goTo(zvuk ? 1 : 2);
    };
    akceKresleni.start();
}

void Bleskojistka::kresliKrajinu() {
    constexpr double daleko = kit::beyond;
    backdrop.fill(stage::Gradient{.stops = {{0, 0x1A2230}, {0.6, 0x3B4A5F}, {1, 0x5E6F80}},
                                  .box = {0, 0, 528, 290},
                                  .turn = 90});
    backdrop.rect(-daleko, -daleko, 528 + 2 * daleko, 290 + daleko).endFill();
    // A ceiling without a gap, in the dark: wherever a bolt falls, it comes out of a cloud. Nearer
    // ones hang before it.
    for (int i = -12; i <= 16; ++i)
        kit::stormCloud(backdrop, 20 + 105 * i, i % 2 ? -4 : 4, i % 2 ? 190 : 160);
    backdrop.fill(0x1A2230, 0.55).rect(-daleko, -daleko, 528 + 2 * daleko, 36 + daleko).endFill();
    for (int i = -8; i <= 11; ++i)
        kit::stormCloud(backdrop, 52 + 142 * i, i % 2 ? 24 : 30, i % 2 ? 128 : 96);
    // Hills and a meadow, on to the edges of the screen.
    backdrop.fill(0x2E4436).moveTo(-800, 300);
    for (int x = -800; x <= 1400; x += 10)
        backdrop.lineTo(x, 252 + 7 * std::sin(x / 43.0) + 5 * std::sin(x / 71.0));
    backdrop.lineTo(1400, 300).endFill();
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0x3F5C3C}, {1, 0x2A3F2B}}, .box = {0, 284, 528, 46}, .turn = 90});
    backdrop.rect(-daleko, 284, 528 + 2 * daleko, 46 + daleko).endFill();

    // The power line on its poles.
    constexpr double sloup = 150;
    for (double x : {sloup, 400.0}) {
        kit::plate(art, {x - 5, 62, 10, 226}, 2, 0x6B5238);
        kit::plate(art, {x - 30, 96, 60, 6}, 1, 0x6B5238);
        kit::plate(art, {x - 5, 82, 10, 14}, 3, 0xA3563E);
    }
    backdrop.line(2, 0xC9D2DB).moveTo(-daleko, vedeni).lineTo(528 + daleko, vedeni).noLine();

    // The arrester: a horn on the line, a horn to earth, each on its insulator.
    art.line(2, 0xC9D2DB)
        .moveTo(xJiskriste - 26, vedeni)
        .lineTo(xJiskriste - 26, yJiskriste + 26)
        .moveTo(xJiskriste + 24, yJiskriste + 26)
        .lineTo(xJiskriste + 24, 300)
        .noLine();
    for (double s : {-1.0, 1.0}) {
        const double x = xJiskriste + 26 * s;
        kit::plate(art, {x - 7, yJiskriste + 30, 14, 26}, 4, 0xA3563E);
        for (int i = 0; i < 3; ++i)
            kit::plate(art, {x - 11, yJiskriste + 33 + 8.0 * i, 22, 4}, 2, 0xC0674A);
        art.line({.width = 4, .colour = palette::copper})
            .moveTo(x, yJiskriste + 28)
            .lineTo(xJiskriste + 8 * s, yJiskriste + 6)
            .curveTo(xJiskriste + 4 * s, yJiskriste - 8, xJiskriste + 30 * s, yJiskriste - 70)
            .noLine();
    }
    // They stand on an arm of the first pole.
    const double rameno = xJiskriste - 44, yRamena = yJiskriste + 56;
    art.line(4, kit::tone(palette::steel).shaded);
    art.moveTo(sloup, yRamena + 34).lineTo(xJiskriste + 4, yRamena + 5).noLine();
    kit::plate(art, {rameno, yRamena, sloup + 5 - rameno, 7}, 2, palette::steel);
    art.line(2.5, 0xC9D2DB);
    for (int i = 0; i < 3; ++i)
        art.moveTo(xJiskriste + 10 + 5 * i, 300 + 6 * i)
            .lineTo(xJiskriste + 38 - 5 * i, 300 + 6 * i);
    art.noLine();
    // What it protects.
    constexpr double xDomu = 468, zem = 288, vyskaDomu = 92;
    art.line(1.5, 0xC9D2DB).moveTo(400, vedeni).lineTo(xDomu, zem - vyskaDomu + 4).noLine();
    Item &dum = add("dum"), &okno = add("okno");
    setIndex(dum, 0);
    setIndex(okno, 1);
    kit::house(dum.art, xDomu, zem, vyskaDomu);
    dum.colour = {.factor = {0.72, 0.74, 0.84}};
    const double k = vyskaDomu / 45;  // the lit panes of its window
    for (const double x : {-15.5, -9.5}) {
        okno.art.fill(0xFFDF8A).rect(xDomu + k * x, zem - 20.5 * k, 5 * k, 9 * k).endFill();
    }
}

// The surge reaches the horns, an arc strikes where they are closest, climbs, lengthens and breaks.
void Bleskojistka::kresliDej(Drawing& d, int f) {
    if (f == 1) return;
    const int dej = (f - 2) / snimkuDeje, snimek = (f - 2) % snimkuDeje;
    constexpr int nabeh = 4, konec[] = {15, 18, 21};  // each bolt's arc climbs a little higher
    if (snimek < nabeh) {
        const double x = zasah + (xJiskriste - 26 - zasah) * snimek / (nabeh - 1);
        d.fill(0xC79BFF, 0.4)
            .circle(x, vedeni, 13)
            .endFill()
            .fill(0xFFFFFF)
            .circle(x, vedeni, 5)
            .endFill();
        return;
    }
    if (snimek >= konec[dej]) return;
    const double t = double(snimek - nabeh) / (20 - nabeh), y = yJiskriste - 2 - 66 * t,
                 pul = 6 + 22 * t * t;
    for (const auto& [sirka, barva, sytost] :
         {std::tuple{9.0, 0xB28CE2u, 0.35}, std::tuple{4.0, 0xFF9CFFu, 0.8},
          std::tuple{1.75, 0xFFFFFFu, 1.0}}) {
        d.line(sirka, barva, sytost * (1 - 0.5 * t)).moveTo(xJiskriste - pul, y);
        for (int i = 1; i <= 6; ++i) {
            const double u = i / 6.0,
                         vlna = i < 6 ? 5 * std::sin(i * 2.3 + f * 1.7) * (0.3 + t) : 0;
            d.lineTo(xJiskriste - pul + 2 * pul * u, y - 26 * t * std::sin(u * stage::pi) + vlna);
        }
        d.noLine();
    }
    // The current runs to earth.
    d.fill(0xFFFFFF)
        .circle(xJiskriste + 24, yJiskriste + 30 + std::fmod(snimek * 27.0, 76), 3.5)
        .endFill();
}

void Bleskojistka::uder() {
    const double x = odkud + rozsah * stage::random();
    zasah = x;
    bila.moveTo(x, 0);
    lightning.moveTo(x + 0.3, 0);
    kit::drawSpark(lightning, bila, blesk, true);
}

void Bleskojistka::kresleni() {
    constexpr const char* deje[] = {"a1", "b1", "c1"};
    cas += prirusek;
    if (cas > interval) {
        uder();
        if (zvuk) snd.play();
        cas = 0;
        MCstart.goPlay(deje[efekt]);
        efekt = (efekt + 1) % 3;
    } else if (cas < 4 * prirusek) {
        lightning.pen.clear();
        bila.pen.clear();
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Bleskojistka>("bleskojistka");

}  // namespace bleskojistka
