// A horizontal throw at a target that lies lower.
#include <algorithm>
#include <cmath>

#include "sims/gravitation/common/slingshot.h"
#include "stage/numbers.h"

namespace gp_vrh_vodorovny {
namespace {

using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

constexpr double landingY = 360;  // px: a shot lands below it
constexpr double footY = 350;     // px: what the pillar stands on
constexpr int waiting = 25;       // the frame on which thrower and shot wait

class HorizontalThrow : public kit::Slingshot {
public:
    HorizontalThrow();

private:
    void Nastav_x(double d);  // where he stands for this distance of the target
    void Nastav_y(double h);  // and for this height above it
    void NastavitHodnoty();   // reads the controls
    void vypocitej_vysku();   // the height from which the throw hits
    void udelatStopy(bool placesAnew) override;
    void posunStrely() override;
    void showFlight() override { shot.goTo(waiting); }
    Point startPlace() const override { return {startx, starty}; }
    // x = v0 t, y = -g t^2 / 2
    double x(double t) const { return rychlost * t; }
    double y(double t) const { return -zrychleni * t * t / 2; }
    Point onScene(double t) const { return {startx + x(t) * nasx, starty - y(t) * nasy}; }
    void update() { udelatStopy(true); }

    double startx = 0, starty = 0;  // whole px: his hand
    double nasx = 1, nasy = 1;      // px a metre
    double vyska = 5;               // m: h
    double rychlost = 20;           // m/s: v0
    double zrychleni = 10;          // m/s^2: g
    double vzdalenost = 20;         // m: d

    stage::Text &lvpuv = addGiven("lvpuv", "v_0", "[m/s]", 0, 0),
                &lvpuvKM = addGivenKmh("lvpuvKM", 0, 1), &lg = addGiven("lg", "g", "[m/s^2]", 0, 2),
                &lvyska = addGiven("lvyska", "h", "[m]", 1, 0),
                &ls = addGiven("ls", "d", "[m]", 1, 1);
    stage::Text &lcas = addMeasured("lcas", "t", "[s]", 1, 2, palette::ink),
                &lx = addMeasured("lx", "x", "[m]", 2, 0, palette::position),
                &ly = addMeasured("ly", "y", "[m]", 2, 1, palette::energy),
                &lh = addMeasured("lh", "h + y", "[m]", 2, 2, palette::ink),
                &lvx = addMeasured("lvx", "v_x", "[m/s]", 3, 0, palette::position),
                &lvy = addMeasured("lvy", "[|]v_y[|]", "[m/s]", 3, 1, palette::energy),
                &lv = addMeasured("lv", "v", "[m/s]", 3, 2, palette::velocity);

    kit::Pair speed{*this,
                    {"MRychlostS", "MRychlost"},
                    {.minimum = 0, .maximum = 50, .value = 20, .step = 0.1},
                    pairPlace(0, 0, "v_0", "[m/s]"),
                    [this] { update(); }};
    kit::Pair elevation{*this,
                        {"MVyskaS", "MVyska"},
                        {.minimum = 1, .maximum = 99, .value = 5},
                        pairPlace(1, 0, "h", "[m]"),
                        [this] { update(); }};
    kit::Pair acceleration{*this,
                           {"MZrychleniS", "MZrychleni"},
                           {.minimum = 1, .maximum = 100, .value = 10, .step = 0.1},
                           pairPlace(0, 1, "g", "[m/s^2]"),
                           [this] { update(); }};
    kit::Pair distance{*this,
                       {"MVzdalenostS", "MVzdalenost"},
                       {.minimum = 1, .maximum = 100, .value = 20},
                       pairPlace(1, 1, "d", "[m]"),
                       [this] { update(); }};
};

HorizontalThrow::HorizontalThrow()
    : Slingshot({.horizon = 338, .ground = footY, .shot = "Strela", .impact = waiting}) {
    pairs = {&speed, &elevation, &acceleration, &distance};
    Hazi.goTo(waiting);
    shot.goTo(waiting);
    Nastav_x(distance.value());
    Nastav_y(elevation.value());
    vypocitej_vysku();
    begin({{"x = v_0 t", palette::position},
           {"y = - {1}/{2} g t^2", palette::energy},
           {"v_x = v_0", palette::position},
           {"[|]v_y[|] = g t", palette::energy}});
}

// The farther the target, the farther to the left he stands; from 11 m on by the logarithm.
void HorizontalThrow::Nastav_x(double d) {
    startx =
        std::floor(d <= 10 ? target.x - target.x * d / 20 : target.x * (3 - std::log10(d)) / 8);
    nasx = (target.x - startx) / d;
    Hazi.standAt(startPlace(), footY);
    shot.moveTo(startPlace());
}

// The same upwards, from 6 m on.
void HorizontalThrow::Nastav_y(double h) {
    starty = std::floor(h <= 5 ? target.y - target.y * h / 10 : 50 - 49.75 * std::log10(h / 500));
    nasy = (target.y - starty) / h;
    Hazi.standAt(startPlace(), footY);
    shot.moveTo(startPlace());
}

void HorizontalThrow::vypocitej_vysku() {
    const double t = distance.value() / speed.value();
    elevation.stepper.setValue(acceleration.value() / 2 * (t * t));
}

void HorizontalThrow::NastavitHodnoty() {
    vyska = elevation.value();
    rychlost = speed.value();
    zrychleni = acceleration.value();
    vzdalenost = distance.value();
    lvyska.setText(stage::text(vyska));
    lvpuv.setText(stage::text(rychlost));
    lvpuvKM.setText(stage::text(rounded(3.6 * rychlost, 1)));
    lg.setText(stage::text(zrychleni));
    ls.setText(stage::text(vzdalenost));
}

void HorizontalThrow::udelatStopy(bool placesAnew) {
    odstranitStopy();
    NastavitHodnoty();
    if (placesAnew) {
        Nastav_x(vzdalenost);
        Nastav_y(vyska);
        odstranitStopy();  // the line begins at the new place
    }
    const double tillBottom = std::sqrt((sceneHeight - starty) / (zrychleni / 2 * nasy));
    const double tillRight = rychlost > 0 ? (sceneWidth - startx) / (rychlost * nasx) : tillBottom;
    const double T = std::min(tillRight, tillBottom);
    const double dots = std::hypot(sceneWidth - startx, sceneHeight - starty) / 14;
    double t = 0;
    for (int i = 0; i < dots; ++i) {
        t += T / dots;
        addDot(onScene(t));
    }
}

void HorizontalThrow::posunStrely() {
    const double vx = rounded(rychlost, 1), vy = rounded(zrychleni * cas, 1),
                 below = rounded(y(cas), 1);
    lcas.setText(stage::text(rounded(cas, 1)));
    lx.setText(stage::text(rounded(x(cas), 1)));
    ly.setText(stage::text(below));
    lvx.setText(stage::text(vx));
    lvy.setText(stage::text(vy));
    lv.setText(stage::text(rounded(std::sqrt(vx * vx + vy * vy), 1)));
    lh.setText(stage::text(rounded(vyska + below, 1)));
    shot.moveTo(onScene(cas));
    // Along the path as it is drawn; without speed straight down.
    shot.rotation =
        rychlost > 0 ? rounded(stage::degrees(std::atan(vy * nasy / (vx * nasx))), 1) : 90;
    if (canHit && hitsTarget()) {
        shot.moveTo(target);
        lh.setText("0");
        lx.setText(stage::text(vzdalenost));
        ly.setText(stage::text(-vyska));
        burst();
    }
    lastPlace = shot.place();
    // A metre down is longer or shorter than one across: the velocity lies along the drawn path.
    setVectors(vx, -vy * nasy / nasx, rychlost);
    if (canHit && shot.y > landingY) burst();
}

const stage::Registration here = stage::simulation<HorizontalThrow>("gp_vrh_vodorovny");

}  // namespace
}  // namespace gp_vrh_vodorovny
