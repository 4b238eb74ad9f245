// Newton's cannon: the faster a ball is fired from a mountain top, the farther it falls round the
// Earth, until it circles it, and at last leaves it.
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/bang.h"
#include "common/language_route.h"
#include "common/night.h"
#include "sims/gravitation/common/globe.h"
#include "stage/controls/button.h"
#include "stage/film.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/sound.h"
#include "stage/text.h"
#include "stage/time.h"

namespace gp_kosmicke_rychlosti {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr Point zeme{330, 196};           // the Earth's middle
constexpr double polomerZeme = 132;       // px
constexpr double polomer = 164;           // px: R, from its middle to the cannon's muzzle
constexpr int kruhova = 8, unikova = 11;  // km/s, shown as 7.9 and 11.2
constexpr double g = 0.2,
                 rustPadu = 1.2;  // px a frame: the fall's first step, and by what it grows
enum Pohyb { pada, kruh, elipsa, parabola };

class Delo : public stage::Module {
public:
    Delo();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavDelo();
    void buttonKlik(int v);
    void vrat();
    void kresleni();
    Point misto(double uhel) const;
    void stopa(double odUhlu, double doUhlu, double odPolomeru = 0, double doPolomeru = 0);

    kit::LanguageRoute jazyk{*this, {"initial_velocity", "orbital_speed", "escape_velocity"}, "s0"};
    bool kreslit = false;
    Pohyb pohyb = kruh;
    double uhelS = 180, pad = polomer, g2 = g,
           rychlostPad = 0;             // degrees; px; px a frame; degrees a frame
    double e = 0, a = 0, b = 0, t = 0;  // px: the ellipse; the parabola's parameter
    stage::Sound rana{"rana", kit::bangSound()};

    Item &MCpaprsek = add("MCpaprsek"), &MCzeme = add("MCzeme");
    Film &MCdelo = add<Film>("MCdelo", 24, Film::Draw{}, false),
         &MCvybuch = add<Film>(
             "MCvybuch", 10,
             [](Drawing&d, int f) {
                 const double cast = (f - 1) / 9.0;
                 if (f < 10)
                     d.fill(0xFFE27A, 1 - cast)
                         .star(0, 0, 9, 8 + 22 * cast, 4 + 10 * cast, 12)
                         .endFill()
                         .fill(0xFF9F2E, 0.7 * (1 - cast))
                         .circle(0, 0, 5 + 8 * cast)
                         .endFill();
             },
             false);
    Item& MCkoule = add("MCkoule");
    stage::Text& rychlostText = add<stage::Text>(
        "rychlostText", "", stage::TextFormat{.size = 24, .colour = 0xFFFFFF, .bold = true}, 620.0,
        34.0);
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

Point naKruhu(double uhel, double r) {
    return {zeme.x + r * std::sin(stage::radians(uhel)),
            zeme.y + r * std::cos(stage::radians(uhel))};
}

Delo::Delo() : Module({800, 500}, 2) {
    kit::nightSky(art, 500);
    MCzeme.moveTo(zeme);
    kit::airGlow(MCzeme.art, {}, polomerZeme);
    // The mountain stands on the globe's top.
    MCzeme.art.fill(0x6E7C72)
        .polygon({{-46, -polomerZeme + 10},
                  {-16, -polomer + 8},
                  {10, -polomer + 8},
                  {40, -polomerZeme + 8}})
        .endFill()
        .fill(0xF3F7FA)
        .polygon({{-24, -polomer + 17},
                  {-16, -polomer + 8},
                  {10, -polomer + 8},
                  {18, -polomer + 17},
                  {8, -polomer + 14},
                  {-2, -polomer + 19},
                  {-12, -polomer + 14}})
        .endFill();
    Item& koule = kit::addGlobe(MCzeme, "koule", polomerZeme);
    kit::Globe{.polomer = polomerZeme, .otocenoX = 60, .otocenoZ = 70}.vytvorPevninu(
        koule.child("MCkresleni")->art);
    kit::ball(MCkoule.art, 0, 0, 5, 0xD9DEE3);
    postavDelo();
    MCpaprsek.finger = MCzeme.finger = stage::Finger::through;
    rychlostText.moveTo(24, 454);
    for (int v = 1; v <= unikova; ++v) {
        auto& tlacitko = add<stage::Button>("Button" + std::to_string(v),
                                            v == kruhova   ? "7.9"
                                            : v == unikova ? "11.2"
                                                           : std::to_string(v),
                                            62.0, 44.0);
        tlacitko.moveTo(636 + 68 * ((v - 1) % 2), 30 + 52 * ((v - 1) / 2));
        tlacitko.setFormat({.size = 18, .bold = v == kruhova || v == unikova});
        tlacitko.onTap = [this, v](auto&) { buttonKlik(v); };
    }
    art.add(stage::outlines("km/s", {.size = 18, .colour = 0xFFFFFF}), stage::at(712, 302));
    label(2, "s0");
    rule(2, [this] { rychlostText.setText(jazyk["initial_velocity"] + ": 0"); });
    vrat();
    akceKresleni.start();
}

// It hides while the ball is out in space, so that the next touch brings everything back.
void Delo::postavDelo() {
    MCdelo.moveTo(zeme.x, zeme.y - polomer);
    Item& hlaven = MCdelo.add("hlaven");
    kit::wheel(MCdelo.art, -16, 6, 6, 6, 1.5);
    hlaven.art.line(0.75, 0x2A333D)
        .fill(stage::Gradient{
            .stops = {{0, 0xA9B4BE}, {1, 0x4A5560}}, .box = {-30, -5, 30, 10}, .turn = 90})
        .path("M-30-5H-4V-6H0V6H-4V5H-30C-34 4-34-4-30-5Z")
        .endFill()
        .noLine();
    MCdelo.label(2, "s1");
    MCdelo.label(16, "s2");
    MCdelo.rule(1, [this] { MCdelo.stop(); });
    MCdelo.rule(15, [this] { MCdelo.visible = false; });
    MCdelo.rule(24, [this] { MCdelo.stop(); });
    MCdelo.pose([&hlaven](int f) {
        hlaven.x = f == 2 || f == 16 ? -5 : f == 3 || f == 17 ? -2.5 : 0;
    });  // the recoil
    MCvybuch.moveTo(zeme.x + 4, zeme.y - polomer);
    MCvybuch.label(10, "konec");
    MCvybuch.rule(10, [this] { MCvybuch.stop(); });
}

void Delo::vrat() {
    uhelS = 180;
    pad = polomer;
    g2 = g;
    t = 0;
    MCkoule.moveTo(zeme.x, zeme.y - polomer);
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1.25, 0xCCCCCC).moveTo(MCkoule.x, MCkoule.y);
    MCvybuch.goTo("konec");
    kreslit = false;
}

void Delo::buttonKlik(int v) {
    const bool jenVrat = !MCdelo.visible;
    vrat();
    MCdelo.goTo(1);
    MCdelo.visible = true;
    if (jenVrat) return;
    MCvybuch.goPlay(1);
    rana.play();
    pohyb = v < kruhova ? pada : v == kruhova ? kruh : v < unikova ? elipsa : parabola;
    rychlostPad = v / 8.0 * 10;
    e = (v == 9 ? 9 : 10.5) * polomer / 30;
    a = polomer + e;
    b = std::sqrt(a * a - e * e);
    rychlostText.setText(v == kruhova   ? jazyk["orbital_speed"] + ": 7.9"
                         : v == unikova ? jazyk["escape_velocity"] + ": 11.2"
                                        : jazyk["initial_velocity"] + ": " + std::to_string(v));
    MCdelo.goPlay(v < kruhova ? "s2" : "s1");
    kreslit = true;
}

// On the ellipse the Earth's middle is the upper focus.
Point Delo::misto(double uhel) const {
    if (pohyb != elipsa) return naKruhu(uhel, polomer);
    const double u = stage::radians(uhel);
    return {zeme.x + b * std::sin(u), zeme.y + e + a * std::cos(u)};
}

void Delo::stopa(double odUhlu, double doUhlu, double odPolomeru, double doPolomeru) {
    constexpr int dilku = 20;
    for (int i = 1; i <= dilku; ++i) {
        const double cast = double(i) / dilku, uhel = odUhlu + (doUhlu - odUhlu) * cast;
        const Point p = odPolomeru > 0
                            ? naKruhu(uhel, odPolomeru + (doPolomeru - odPolomeru) * cast)
                            : misto(uhel);
        MCpaprsek.pen.lineTo(p.x, p.y);
    }
}

void Delo::kresleni() {
    const double odUhlu = uhelS;
    if (pohyb == parabola) {  // its focus is the Earth's middle
        constexpr double p = 2 * polomer, rychlostP = 36.6 / p;
        for (int i = 0; i < 10; ++i) {
            t += rychlostP / 10;
            MCkoule.moveTo(zeme.x + p * t, zeme.y - polomer + p / 2 * t * t);
            MCpaprsek.pen.lineTo(MCkoule.x, MCkoule.y);
        }
        if (MCkoule.x > 800) {
            MCdelo.goTo(1);
            MCdelo.visible = true;
            kreslit = false;
        }
        return;
    }
    if (pohyb == pada) {
        uhelS -= rychlostPad;
        g2 *= rustPadu;
        stopa(odUhlu, uhelS, pad, pad - g2);
        pad -= g2;
        MCkoule.moveTo(naKruhu(uhelS, pad));
        if (pad <= polomerZeme) kreslit = false;
    } else {
        // The farther from the Earth, the slower.
        const double r = distance(MCkoule.place(), zeme);
        uhelS -= pohyb == kruh ? 10 : rychlostPad * (2 - r / polomer);
        stopa(odUhlu, uhelS);
        MCkoule.moveTo(misto(uhelS));
    }
    if (uhelS < 0) uhelS += 360;
}

}  // namespace

const stage::Registration here = stage::simulation<Delo>("gp_kosmicke_rychlosti");

}  // namespace gp_kosmicke_rychlosti
