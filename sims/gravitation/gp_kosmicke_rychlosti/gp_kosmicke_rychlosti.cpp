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

constexpr stage::SceneSize sceneSize{800, 500};
constexpr kit::Sizes sizes{sceneSize};
constexpr Point earth{470, 180};         // px: the Earth's middle
constexpr double earthRadius = 116;      // px
constexpr double polomer = 152;          // px: R, from its middle to the cannon's muzzle
constexpr int orbital = 8, escape = 11;  // km/s, shown as 7.9 and 11.2
constexpr double farthest = 1100;        // px: the edge of the longest screen
enum Path { falling, circle, ellipse, parabola };

// The angle is 180 degrees straight above the Earth's middle, and gets smaller clockwise.
Point onCircle(double angle, double r) {
    return earth + Point{std::sin(stage::radians(angle)), std::cos(stage::radians(angle))} * r;
}

// Where the ball is. Its paths are fixed shapes, as large as R makes them.
struct Ball {
    Path pohyb = circle;
    double speed = 0;  // km/s: v

    double uhelS = 180;    // degrees, on every path but the parabola
    double pad = polomer;  // px: of a falling ball from the Earth's middle
    double g2 = 0.2;       // px a frame: how fast it comes closer
    double t = 0;          // the parabola's parameter

    Ball() = default;
    explicit Ball(int v)
        : pohyb(v < orbital    ? falling
                : v == orbital ? circle
                : v < escape   ? ellipse
                               : parabola),
          speed(v) {}

    Point place() const;
    void step();
};

Point Ball::place() const {
    if (pohyb == parabola) {  // the Earth's middle is its focus
        constexpr double p = 2 * polomer;
        return earth + Point{p * t, p / 2 * t * t - polomer};
    }
    if (pohyb == ellipse) {  // and here the upper focus, e above the ellipse's middle
        const double e = (speed == 9 ? 9 : 10.5) * polomer / 30, a = polomer + e;
        const double b = std::sqrt(a * a - e * e), angle = stage::radians(uhelS);
        return earth + Point{b * std::sin(angle), e + a * std::cos(angle)};
    }
    return onCircle(uhelS, pad);
}

void Ball::step() {
    const double turn = 10 * speed / orbital;  // degrees a frame, at the cannon's height
    switch (pohyb) {
        case parabola:  // 36.6 px to the right in each frame
            t += 36.6 / (2 * polomer);
            break;
        case ellipse:  // the farther from the Earth, the slower
            uhelS -= turn * (2 - distance(place(), earth) / polomer);
            break;
        case circle:
            uhelS -= turn;
            break;
        case falling:
            uhelS -= turn;
            g2 *= 1.2;
            pad -= g2;
    }
}

class Cannon : public stage::Module {
public:
    Cannon();
    void vyberJazyk(const std::string& code) override { language.vyberJazyk(code); }

private:
    void addEarth();
    void addCannon();
    void addButtons();
    void buttonKlik(int v);  // fires
    void bringBack();
    void kresleni();  // a step
    void showSpeed(const std::string& key, const std::string& value);
    void extendTrace(const Ball& from, const Ball& to);

    kit::LanguageRoute language{
        *this, {"initial_velocity", "orbital_speed", "escape_velocity"}, "s0"};
    Ball ball;
    bool kreslit = false;  // it flies
    stage::Sound rana{"rana", kit::bangSound()};

    Item &MCpaprsek = add("MCpaprsek"), &MCzeme = add("MCzeme");  // the ball's path, the Earth
    // The cannon, the blast at its muzzle.
    Film &MCdelo = add<Film>("MCdelo", 24, Film::Draw{}, false),
         &MCvybuch = add<Film>("MCvybuch", 10, Film::Draw{}, false);
    Item& MCkoule = add("MCkoule");  // the ball
    stage::Text& rychlostText;       // the speed, and what it is
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- The scene

void drawBlast(Drawing& art, int frame) {
    const double share = (frame - 1) / 9.0;
    if (share >= 1) return;
    art.fill(0xFFE27A, 1 - share).star(0, 0, 9, 12 + 30 * share, 6 + 14 * share, 12).endFill();
    art.fill(0xFF9F2E, 0.7 * (1 - share)).circle(0, 0, 8 + 11 * share).endFill();
}

// Its muzzle at (0, 0).
void drawBarrel(Drawing& art) {
    art.line(kit::edge, 0x2A333D);
    art.fill(stage::Gradient{
        .stops = {{0, 0xB9C4CE}, {1, 0x4A5560}}, .box = {-56, -8, 56, 16}, .turn = 90});
    art.path("M-54-8H-6V-9H0V9H-6V8H-54C-61 6-61-6-54-8Z").endFill();
    art.fill(0x4A5560).circle(-61, 0, 3).endFill().noLine();
}

stage::Text& addSpeedReadout(Item& scene) {
    kit::Equation equation{scene, 24, 20, {.size = sizes.readout, .colour = palette::card}};
    stage::Text& text = equation.field("rychlostText", false);
    equation.write("[km/s]");
    return text;
}

Cannon::Cannon() : Module(sceneSize, 2), rychlostText(addSpeedReadout(*this)) {
    kit::starrySky(*this);
    addEarth();
    addCannon();
    addButtons();
    kit::ball(MCkoule.art, 0, 0, 6, 0xD9DEE3);
    MCpaprsek.finger = stage::Finger::through;

    label(2, "s0");
    rule(2, [this] { showSpeed("initial_velocity", "0"); });
    bringBack();
    akceKresleni.start();
}

// Snow on a broad top, (0, 0) in its middle, and two flanks that are equally steep. Its foothills
// lie on the globe's near side; behind the globe's rim it goes on down.
void drawMountain(Drawing& art, bool beforeGlobe) {
    constexpr double foot = 53, depth = 50;  // px
    const auto slope = [&](stage::Colour top, stage::Colour bottom) {
        return stage::Gradient{.stops = {{0, top}, {0.4, top}, {1, bottom}},
                               .box = {-foot, 0, 2 * foot, depth},
                               .turn = 90};
    };
    art.noLine().fill(slope(0x8E9A8C, 0xBDBE9E));
    if (!beforeGlobe) {
        art.polygon({{-45, 38}, {45, 38}, {foot + 10, depth + 24}, {-foot - 10, depth + 24}})
            .endFill();
        return;
    }
    art.path(
           "M-32 0H32L33 6L38 12L40 21L45 27L46 36L51 42L53 50Q44 45 36 51Q26 46 15 53Q3 46-9 "
           "52Q-20 47-31 54Q-42 46-51 49L-49 40L-45 34L-44 26L-39 20L-38 12L-33 7Z")
        .endFill();
    art.fill(slope(0x69766C, 0xA3A88C));  // what is turned away from the light
    art.path(
           "M32 0L33 6L38 12L40 21L45 27L46 36L51 42L53 50Q44 45 36 51Q30 48 24 49L28 38L22 "
           "29L25 20L14 12L16 0Z")
        .endFill();
    art.fill(slope(0x7B887D, 0xB0B396));  // a ridge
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
void Cannon::addEarth() {
    MCzeme.moveTo(earth);
    MCzeme.finger = stage::Finger::through;
    kit::airGlow(MCzeme.art, {}, earthRadius);
    constexpr Point peak{-32, -polomer + 20};  // below the cannon's wheel
    Item& behind = MCzeme.add("mountainBehind");
    behind.moveTo(peak);
    drawMountain(behind.art, false);
    Item& globe = kit::addGlobe(MCzeme, "globe", earthRadius);
    kit::drawFarGlobe(globe, {.radius = earthRadius, .otocenoX = 60, .otocenoZ = 70});
    Item& mountain = MCzeme.add("mountain");
    mountain.moveTo(peak);
    drawMountain(mountain.art, true);
}

// The cannon hides while the ball circles the Earth, so that the next touch brings everything back.
void Cannon::addCannon() {
    MCdelo.moveTo(earth - Point{0, polomer});
    Item &barrel = MCdelo.add("barrel"), &wheel = MCdelo.add("wheel");
    drawBarrel(barrel.art);
    kit::wheel(wheel.art, -32, 8, 12, 8, 2.5);
    MCdelo.label(2, "s1");
    MCdelo.label(16, "s2");
    MCdelo.rule(1, [this] { MCdelo.stop(); });
    MCdelo.rule(15, [this] { MCdelo.visible = false; });
    MCdelo.rule(24, [this] { MCdelo.stop(); });
    MCdelo.pose([&barrel](int f) {  // the recoil
        barrel.x = f == 2 || f == 16 ? -8 : f == 3 || f == 17 ? -4 : 0;
    });

    MCvybuch.draw(drawBlast);
    MCvybuch.moveTo(MCdelo.place() + Point{6, 0});
    MCvybuch.label(10, "end");
    MCvybuch.rule(10, [this] { MCvybuch.stop(); });
}

void Cannon::addButtons() {
    // In one row below all paths.
    constexpr double x = 24, y = 446, width = 58, height = 43, step = width + 6;
    for (int v = 1; v <= escape; ++v) {
        const std::string number = v == orbital ? "7.9" : v == escape ? "11.2" : std::to_string(v);
        auto& button = add<stage::Button>("Button" + std::to_string(v), number, width, height);
        button.moveTo(x + step * (v - 1), y);
        button.setFormat({.size = 18, .bold = v == orbital || v == escape});
        button.onTap = [this, v](auto&) { buttonKlik(v); };
    }
    art.add(stage::formula("[km/s]", 18, palette::card), stage::at(x + escape * step + 2, y + 10));
}

// --- The shots

void Cannon::bringBack() {
    ball = {};
    MCkoule.moveTo(ball.place());
    MCkoule.visible = true;
    MCpaprsek.pen.clear();
    MCpaprsek.pen.line(1, 0xCCCCCC).moveTo(MCkoule.x, MCkoule.y);
    MCvybuch.goTo("end");
    MCdelo.goTo(1);
    MCdelo.visible = true;
    kreslit = false;
}

void Cannon::buttonKlik(int v) {
    const bool onlyBringsBack = !MCdelo.visible;
    bringBack();
    if (onlyBringsBack) return;
    ball = Ball(v);
    MCvybuch.goPlay(1);
    rana.play();
    MCdelo.goPlay(v >= orbital && v < escape ? "s1" : "s2");
    if (v == orbital)
        showSpeed("orbital_speed", "7.9");
    else if (v == escape)
        showSpeed("escape_velocity", "11.2");
    else
        showSpeed("initial_velocity", std::to_string(v));
    kreslit = true;
}

// A long text gets smaller, so that its unit too ends before the mountain.
void Cannon::showSpeed(const std::string& key, const std::string& value) {
    constexpr double room = 320;  // px
    rychlostText.setMarkup(language[key] + ": <b>" + value + "</b>");
    rychlostText.setScale(std::min(1.0, room / rychlostText.textSize().width));
}

// In small steps between the two places.
void Cannon::extendTrace(const Ball& from, const Ball& to) {
    constexpr int steps = 20;
    for (int i = 1; i <= steps; ++i) {
        const auto between = [share = double(i) / steps](double a, double b) {
            return a + (b - a) * share;
        };
        Ball now = to;
        now.uhelS = between(from.uhelS, to.uhelS);
        now.pad = between(from.pad, to.pad);
        now.t = between(from.t, to.t);
        MCpaprsek.pen.lineTo(now.place());
    }
}

void Cannon::kresleni() {
    const Ball before = ball;
    ball.step();
    MCkoule.moveTo(ball.place());

    // After a whole turn, and a step more, the trace would only lie on itself.
    if (ball.uhelS > -180 - 15) extendTrace(before, ball);

    if (ball.pohyb == falling && ball.pad <= earthRadius) kreslit = false;
    if (ball.pohyb == parabola && MCkoule.x > sceneSize.width + 170) {
        // Out of sight; its path goes on.
        MCkoule.visible = false;
        for (Ball onward = ball; onward.place().x < farthest;) {
            const Ball from = onward;
            onward.step();
            extendTrace(from, onward);
        }
        kreslit = false;
    }
}

}  // namespace

const stage::Registration here = stage::simulation<Cannon>("gp_kosmicke_rychlosti");

}  // namespace gp_kosmicke_rychlosti
