// An oblique throw at a target as high as the thrower's hand.
#include <algorithm>
#include <cmath>

#include "sims/gravitation/common/slingshot.h"
#include "stage/numbers.h"

namespace gp_vrh_sikmy2 {
namespace {

using stage::Point;
using stage::rounded;
namespace palette = stage::palette;

// x = v0 t cos alpha, y = v0 t sin alpha - g t^2 / 2
struct Throw {
    double rychlostx = 0, rychlosty = 0;  // m/s, at the start
    double g = 10;                        // m/s^2
    double x(double t) const { return rychlostx * t; }
    double y(double t) const { return rychlosty * t - g * t * t / 2; }
    double vy(double t) const { return rychlosty - g * t; }
    // s until it has fallen so many m below the start.
    double fallTime(double depth) const {
        return (2 * rychlosty + std::sqrt(4 * rychlosty * rychlosty + 8 * g * depth)) / (2 * g);
    }
};

constexpr double startx = 27, starty = 299, maxx = 516;  // px: the start, the way to the target
constexpr double groundY = 386;                          // px: what the pillar stands on
constexpr double landingY = 390;                         // px: a shot lands below it

class ObliqueThrow : public kit::Slingshot {
public:
    ObliqueThrow();

private:
    void NastavitHodnoty();     // reads the controls
    void vypocitej_rychlost();  // the speed that hits the target
    void udelatStopy(bool) override;
    void posunStrely() override;
    void showFlight() override { shot.goPlay(1); }
    Point startPlace() const override { return {startx, starty}; }
    Point onScene(double t) const {
        return {startx + flight.x(t) * nasx, starty - flight.y(t) * nasy};
    }
    void showDirection(double vyy);
    void update() { udelatStopy(true); }

    Throw flight;
    double vpuvv = 0;           // m/s: v0
    double nasx = 1, nasy = 1;  // px a metre

    stage::Text &lvpuv = addGiven("lvpuv", "v_0", "[m/s]", 0, 0),
                &lvpuvKM = addGivenKmh("lvpuvKM", 0, 1), &lg = addGiven("lg", "g", "[m/s^2]", 0, 2),
                &lalfa = addGiven("lalfa", "alpha", "°", 1, 0),
                &ls = addGiven("ls", "d", "[m]", 1, 1);
    stage::Text &lcas = addMeasured("lcas", "t", "[s]", 1, 2, palette::ink),
                &lx = addMeasured("lx", "x", "[m]", 2, 0, palette::position),
                &ly = addMeasured("ly", "y", "[m]", 2, 1, palette::energy),
                &la = addMeasured("la", "phi", "°", 2, 2, palette::velocity),
                &lvx = addMeasured("lvx", "v_x", "[m/s]", 3, 0, palette::position),
                &lvy = addMeasured("lvy", "v_y", "[m/s]", 3, 1, palette::energy),
                &lv = addMeasured("lv", "v", "[m/s]", 3, 2, palette::velocity);

    kit::Pair speed{*this,
                    {"MRychlostS", "MRychlost"},
                    {.minimum = 0, .maximum = 50, .value = 14.1, .step = 0.1},
                    pairPlace(0, 0, "v_0", "[m/s]"),
                    [this] { update(); }};
    kit::Pair angle{*this,
                    {"MUhelS", "MUhel"},
                    {.minimum = 1, .maximum = 89, .value = 45, .step = 0.1},
                    pairPlace(1, 0, "alpha", "°"),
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

ObliqueThrow::ObliqueThrow()
    : Slingshot({.horizon = 368, .ground = groundY, .shot = "strela", .impact = 9}) {
    pairs = {&speed, &angle, &acceleration, &distance};
    Hazi.standAt(startPlace(), groundY);
    vypocitej_rychlost();
    begin({{"x = v_0 t cos alpha", palette::position},
           {"y = v_0 t sin alpha - {1}/{2} g t^2", palette::energy},
           {"v_x = v_0 cos alpha", palette::position},
           {"v_y = v_0 sin alpha - g t", palette::energy}},
          startPlace());
}

void ObliqueThrow::vypocitej_rychlost() {
    const double alpha = stage::radians(angle.value());
    speed.stepper.setValue(std::sqrt(distance.value() * acceleration.value() /
                                     (2 * std::sin(alpha) * std::cos(alpha))));
}

void ObliqueThrow::NastavitHodnoty() {
    const double alpha = stage::radians(angle.value()), d = distance.value();
    vpuvv = speed.value();
    flight = {vpuvv * std::cos(alpha), vpuvv * std::sin(alpha), acceleration.value()};
    lalfa.setText(stage::text(angle.value()));
    lvpuv.setText(stage::text(vpuvv));
    lvpuvKM.setText(stage::text(rounded(3.6 * vpuvv, 1)));
    lg.setText(stage::text(flight.g));
    ls.setText(stage::text(d));
    nasx = maxx / d;
    nasy = starty / (2 * d / 3);
}

void ObliqueThrow::udelatStopy(bool) {
    odstranitStopy();
    NastavitHodnoty();
    const double tillBottom = flight.fallTime((sceneHeight - starty) / nasy);
    const double tillRight =
        vpuvv > 0 ? (sceneWidth - startx) / (nasx * flight.rychlostx) : tillBottom;
    const double T = std::min(tillRight, tillBottom);
    const double L = std::hypot(flight.x(T), flight.y(T)) * nasx;  // px to the path's end
    const int dots = int(std::clamp(stage::rounded(L / 6), 10.0, 100.0));
    double t = 0;
    for (int i = 0; i < dots; ++i) {
        t += T / dots;
        addDot(onScene(t));
    }
}

void ObliqueThrow::posunStrely() {
    const double vxx = rounded(flight.rychlostx, 1), vyy = rounded(flight.vy(cas), 1);
    const double vv = rounded(std::sqrt(vxx * vxx + vyy * vyy), 1);
    lcas.setText(stage::text(rounded(cas, 1)));
    lx.setText(stage::text(rounded(flight.x(cas), 1)));
    ly.setText(stage::text(rounded(flight.y(cas), 1)));
    lvx.setText(stage::text(vxx));
    lvy.setText(stage::text(vyy));
    lv.setText(stage::text(vv));
    showDirection(vyy);
    shot.moveTo(onScene(cas));
    if (canHit && hitsTarget()) {
        shot.moveTo(target);
        lx.setText(stage::text(distance.value()));
        ly.setText("0");
        lv.setText(stage::text(vpuvv));  // as fast as at the start, since it is as high
        la.setText(stage::text(rounded(360 - angle.value(), 1)));
        burst();
        pendulum.play();
    }
    lastPlace = shot.place();
    setVectors(vxx, vyy, vpuvv);
    if (canHit && shot.y > landingY) burst();
}

// From the right against the clock; level while v_y reads 0.
void ObliqueThrow::showDirection(double vyy) {
    const double direction =
        vyy == 0 ? 0 : stage::degrees(std::atan2(flight.vy(cas), flight.rychlostx));
    la.setText(stage::text(rounded(direction < 0 ? direction + 360 : direction, 1)));
}

const stage::Registration here = stage::simulation<ObliqueThrow>("gp_vrh_sikmy2");

}  // namespace
}  // namespace gp_vrh_sikmy2
