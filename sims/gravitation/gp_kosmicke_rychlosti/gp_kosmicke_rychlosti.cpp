// Newton's cannon: the faster a ball is fired from a mountain top, the farther it falls round the
// Earth, until it circles it, and at last leaves it.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/bang.h"
#include "common/language_route.h"
#include "common/night.h"
#include "common/readout.h"
#include "common/sizes.h"
#include "common/soft_ground.h"
#include "sims/gravitation/common/far_globe.h"
#include "sims/gravitation/common/starry_sky.h"
#include "stage/controls/button.h"
#include "stage/formula.h"
#include "stage/module.h"
#include "stage/palette.h"
#include "stage/sound.h"
#include "stage/time.h"

namespace gp_kosmicke_rychlosti {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize scena{800, 500};
constexpr kit::Sizes velikosti{scena};
constexpr Point zeme{470, 180};           // px: the Earth's middle
constexpr double polomerZeme = 116;       // px
constexpr double polomer = 152;           // px: R, from its middle to the cannon's muzzle
constexpr int kruhova = 8, unikova = 11;  // km/s, shown as 7.9 and 11.2
constexpr double nejdal = 1100;           // px: the edge of the longest screen
enum Pohyb { pada, kruh, elipsa, parabola };

// At 180 degrees straight above the Earth's middle, falling clockwise.
Point naKruhu(double uhel, double r) {
    return zeme + Point{std::sin(stage::radians(uhel)), std::cos(stage::radians(uhel))} * r;
}

// Where the ball is. Its paths are fixed shapes, as large as R makes them.
struct Strela {
    Pohyb pohyb = kruh;
    double rychlost = 0;  // km/s: v

    double uhelS = 180;    // degrees, on every path but the parabola
    double pad = polomer;  // px: of a falling ball from the Earth's middle
    double g2 = 0.2;       // px a frame: how fast it comes closer
    double t = 0;          // the parabola's parameter

    Strela() = default;
    explicit Strela(int v)
        : pohyb(v < kruhova    ? pada
                : v == kruhova ? kruh
                : v < unikova  ? elipsa
                               : parabola),
          rychlost(v) {}

    Point misto() const;
    void krok();
};

Point Strela::misto() const {
    if (pohyb == parabola) {  // the Earth's middle is its focus
        constexpr double p = 2 * polomer;
        return zeme + Point{p * t, p / 2 * t * t - polomer};
    }
    if (pohyb == elipsa) {  // and here the upper one
        const double e = (rychlost == 9 ? 9 : 10.5) * polomer / 30, a = polomer + e;
        const double b = std::sqrt(a * a - e * e), uhel = stage::radians(uhelS);
        return zeme + Point{b * std::sin(uhel), e + a * std::cos(uhel)};
    }
    return naKruhu(uhelS, pad);
}

void Strela::krok() {
    const double uhlova = rychlost / 8 * 10;  // degrees a frame, at the height of the cannon
    switch (pohyb) {
        case parabola:
            t += 36.6 / (2 * polomer);
            break;
        case elipsa:  // the farther from the Earth, the slower
            uhelS -= uhlova * (2 - distance(misto(), zeme) / polomer);
            break;
        case kruh:
            uhelS -= uhlova;
            break;
        case pada:
            uhelS -= uhlova;
            g2 *= 1.2;
            pad -= g2;
    }
}

class Delo : public stage::Module {
public:
    Delo();
    void vyberJazyk(const std::string& code) override { jazyk.vyberJazyk(code); }

private:
    void postavZemi();
    void postavDrahy();
    void postavDelo();
    void postavTlacitka();
    void buttonKlik(int v);
    void vrat();
    void kresleni();
    void napisRychlost(const std::string& klic, const std::string& hodnota);
    void prodluzStopu(const Strela& od, const Strela& az);

    kit::LanguageRoute jazyk{*this, {"initial_velocity", "orbital_speed", "escape_velocity"}, "s0"};
    Strela strela;
    bool kreslit = false;
    stage::Sound rana{"rana", kit::bangSound()};

    Item& drahy = add("drahy");  // what each speed leads to
    Item &MCpaprsek = add("MCpaprsek"), &popisyDrah = add("popisyDrah"), &MCzeme = add("MCzeme");
    Film &MCdelo = add<Film>("MCdelo", 24, Film::Draw{}, false),
         &MCvybuch = add<Film>("MCvybuch", 10, Film::Draw{}, false);
    Item& MCkoule = add("MCkoule");
    stage::Text& rychlostText;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- The scene

void kresliVybuch(Drawing& art, int snimek) {
    const double cast = (snimek - 1) / 9.0;
    if (cast >= 1) return;
    art.fill(0xFFE27A, 1 - cast).star(0, 0, 9, 12 + 30 * cast, 6 + 14 * cast, 12).endFill();
    art.fill(0xFF9F2E, 0.7 * (1 - cast)).circle(0, 0, 8 + 11 * cast).endFill();
}

// Its muzzle at (0, 0).
void kresliHlaven(Drawing& art) {
    art.line(kit::edge, 0x2A333D);
    art.fill(stage::Gradient{
        .stops = {{0, 0xB9C4CE}, {1, 0x4A5560}}, .box = {-56, -8, 56, 16}, .turn = 90});
    art.path("M-54-8H-6V-9H0V9H-6V8H-54C-61 6-61-6-54-8Z").endFill();
    art.fill(0x4A5560).circle(-61, 0, 3).endFill().noLine();
}

stage::Text& postavText(Item& scene) {
    kit::Equation radek{scene, 24, 20, {.size = velikosti.readout, .colour = palette::card}};
    stage::Text& text = radek.field("rychlostText", false);
    radek.write("[km/s]");
    return text;
}

Delo::Delo() : Module(scena, 2), rychlostText(postavText(*this)) {
    kit::starrySky(*this);
    postavZemi();
    postavDrahy();
    postavDelo();
    postavTlacitka();
    kit::ball(MCkoule.art, 0, 0, 6, 0xD9DEE3);
    MCpaprsek.finger = stage::Finger::through;

    label(2, "s0");
    rule(2, [this] { napisRychlost("initial_velocity", "0"); });
    vrat();
    akceKresleni.start();
}

// Snow on a broad top, (0, 0) in its middle, and two flanks that are equally steep. Its foothills
// lie on the globe's near side; behind the globe's rim it goes on down.
void kresliHoru(Drawing& art, bool predGlobem) {
    constexpr double pata = 53, dolu = 50;  // px
    const auto svah = [&](stage::Colour nahore, stage::Colour dole) {
        return stage::Gradient{.stops = {{0, nahore}, {0.4, nahore}, {1, dole}},
                               .box = {-pata, 0, 2 * pata, dolu},
                               .turn = 90};
    };
    art.noLine().fill(svah(0x8E9A8C, 0xBDBE9E));
    if (!predGlobem) {
        art.polygon({{-45, 38}, {45, 38}, {pata + 10, dolu + 24}, {-pata - 10, dolu + 24}})
            .endFill();
        return;
    }
    art.path(
           "M-32 0H32L33 6L38 12L40 21L45 27L46 36L51 42L53 50Q44 45 36 51Q26 46 15 53Q3 46-9 "
           "52Q-20 47-31 54Q-42 46-51 49L-49 40L-45 34L-44 26L-39 20L-38 12L-33 7Z")
        .endFill();
    art.fill(svah(0x69766C, 0xA3A88C));  // what is turned away from the light
    art.path(
           "M32 0L33 6L38 12L40 21L45 27L46 36L51 42L53 50Q44 45 36 51Q30 48 24 49L28 38L22 "
           "29L25 20L14 12L16 0Z")
        .endFill();
    art.fill(svah(0x7B887D, 0xB0B396));  // a ridge
    art.polygon({{-12, 0}, {-5, 15}, {-8, 24}, {-2, 33}, {-9, 46}, {-20, 47}, {-14, 26}});
    art.polygon({{-30, 12}, {-25, 22}, {-28, 31}, {-24, 42}, {-35, 50}, {-34, 30}}).endFill();
    art.fill(0xF3F7FA);
    art.path(
           "M-38 13L-32-1H32L38 13L31 9L26 15L20 9L14 21L8 12L3 8L-4 14L-11 23L-17 12L-24 9L-30 "
           "16Z")
        .endFill();
    art.fill(0xC9D6E2);  // the snow there
    art.path("M32-1L38 13L31 9L26 15L20 9L14 21L12 10L18-1Z").endFill();
}

// With the mountain that the cannon stands on.
void Delo::postavZemi() {
    MCzeme.moveTo(zeme);
    MCzeme.finger = stage::Finger::through;
    kit::airGlow(MCzeme.art, {}, polomerZeme);
    constexpr Point vrchol{-32, -polomer + 20};  // below the cannon's wheel
    Item& vzadu = MCzeme.add("horaVzadu");
    vzadu.moveTo(vrchol);
    kresliHoru(vzadu.art, false);
    Item& koule = kit::addGlobe(MCzeme, "koule", polomerZeme);
    kit::drawFarGlobe(koule, {.polomer = polomerZeme, .otocenoX = 60, .otocenoZ = 70});
    Item& hora = MCzeme.add("hora");
    hora.moveTo(vrchol);
    kresliHoru(hora.art, true);
}

// The paths that don't end on the Earth, pale, each with its speed: the ball draws its own over
// them, but under the speeds.
void Delo::postavDrahy() {
    drahy.finger = popisyDrah.finger = stage::Finger::through;
    const struct {
        int v;
        const char* napis;
        double kde;  // on the path: degrees, of the parabola its parameter
    } popisy[] = {
        {kruhova, "[7.9]", 50}, {9, "[9]", 25}, {10, "[10]", -25}, {unikova, "[11.2]", 0.8}};
    for (const auto& p : popisy) {
        std::vector<Point> body;
        Strela s(p.v);
        if (s.pohyb == parabola) {
            for (; s.misto().x < nejdal; s.t += 0.04) body.push_back(s.misto());
        } else {
            for (; s.uhelS >= -180; s.uhelS -= 3) body.push_back(s.misto());
        }
        drahy.art.line(1.25, palette::sky, 0.3).polyline(body).noLine();
        s.uhelS = s.t = p.kde;
        Item& popis = popisyDrah.add(std::string("popis") + std::to_string(p.v));
        popis.moveTo(s.misto());
        const double sirka = stage::formulaWidth(p.napis, velikosti.smallest);
        popis.art.add(stage::formula(p.napis, velikosti.smallest, palette::sky),
                      stage::at(-sirka / 2, -0.6 * velikosti.smallest));
        kit::softGround(popis, 0x1B3150);
    }
}

// It hides while the ball goes round the Earth, so that the next touch brings everything back.
void Delo::postavDelo() {
    MCdelo.moveTo(zeme - Point{0, polomer});
    Item &hlaven = MCdelo.add("hlaven"), &kolo = MCdelo.add("kolo");
    kresliHlaven(hlaven.art);
    kit::wheel(kolo.art, -32, 8, 12, 8, 2.5);
    MCdelo.label(2, "s1");
    MCdelo.label(16, "s2");
    MCdelo.rule(1, [this] { MCdelo.stop(); });
    MCdelo.rule(15, [this] { MCdelo.visible = false; });
    MCdelo.rule(24, [this] { MCdelo.stop(); });
    MCdelo.pose([&hlaven](int f) {  // the recoil
        hlaven.x = f == 2 || f == 16 ? -8 : f == 3 || f == 17 ? -4 : 0;
    });

    MCvybuch.draw(kresliVybuch);
    MCvybuch.moveTo(MCdelo.place() + Point{6, 0});
    MCvybuch.label(10, "konec");
    MCvybuch.rule(10, [this] { MCvybuch.stop(); });
}

void Delo::postavTlacitka() {
    // In one row below all paths.
    constexpr double x = 24, y = 446, sirka = 58, vyska = 43, krok = sirka + 6;
    for (int v = 1; v <= unikova; ++v) {
        const std::string napis = v == kruhova ? "7.9" : v == unikova ? "11.2" : std::to_string(v);
        auto& tlacitko = add<stage::Button>("Button" + std::to_string(v), napis, sirka, vyska);
        tlacitko.moveTo(x + krok * (v - 1), y);
        tlacitko.setFormat({.size = 18, .bold = v == kruhova || v == unikova});
        tlacitko.onTap = [this, v](auto&) { buttonKlik(v); };
    }
    art.add(stage::formula("[km/s]", 18, palette::card), stage::at(x + unikova * krok + 2, y + 10));
}

// --- The shots

void Delo::vrat() {
    strela = {};
    MCkoule.moveTo(strela.misto());
    MCkoule.visible = true;
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, 0xCCCCCC).moveTo(MCkoule.x, MCkoule.y);
    MCvybuch.goTo("konec");
    MCdelo.goTo(1);
    MCdelo.visible = true;
    kreslit = false;
}

void Delo::buttonKlik(int v) {
    const bool jenVrat = !MCdelo.visible;
    vrat();
    if (jenVrat) return;
    strela = Strela(v);
    MCvybuch.goPlay(1);
    rana.play();
    MCdelo.goPlay(v >= kruhova && v < unikova ? "s1" : "s2");
    if (v == kruhova)
        napisRychlost("orbital_speed", "7.9");
    else if (v == unikova)
        napisRychlost("escape_velocity", "11.2");
    else
        napisRychlost("initial_velocity", std::to_string(v));
    kreslit = true;
}

// A long one gets smaller, so that its unit too ends before the mountain.
void Delo::napisRychlost(const std::string& klic, const std::string& hodnota) {
    constexpr double misto = 320;  // px
    rychlostText.setMarkup(jazyk[klic] + ": <b>" + hodnota + "</b>");
    rychlostText.setScale(std::min(1.0, misto / rychlostText.textSize().width));
}

// In small steps between the two places.
void Delo::prodluzStopu(const Strela& od, const Strela& az) {
    constexpr int dilku = 20;
    for (int i = 1; i <= dilku; ++i) {
        const auto mezi = [cast = double(i) / dilku](double a, double b) {
            return a + (b - a) * cast;
        };
        Strela bod = az;
        bod.uhelS = mezi(od.uhelS, az.uhelS);
        bod.pad = mezi(od.pad, az.pad);
        bod.t = mezi(od.t, az.t);
        MCpaprsek.pen.lineTo(bod.misto());
    }
}

void Delo::kresleni() {
    const Strela predtim = strela;
    strela.krok();
    MCkoule.moveTo(strela.misto());

    // After a whole turn the trace would only lie on itself.
    if (strela.uhelS > -180 - 15) prodluzStopu(predtim, strela);

    if (strela.pohyb == pada && strela.pad <= polomerZeme) kreslit = false;
    if (strela.pohyb == parabola && MCkoule.x > scena.width + 170) {
        // It is gone; its path goes on.
        MCkoule.visible = false;
        for (Strela dal = strela; dal.misto().x < nejdal;) {
            const Strela odkud = dal;
            dal.krok();
            prodluzStopu(odkud, dal);
        }
        kreslit = false;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Delo>("gp_kosmicke_rychlosti");

}  // namespace gp_kosmicke_rychlosti
