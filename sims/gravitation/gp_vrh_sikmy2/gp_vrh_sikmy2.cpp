// An oblique throw at a target as high as the thrower's hand:
// x = v0 t cos alpha, y = v0 t sin alpha - g t^2 / 2.
#include <algorithm>
#include <cmath>

#include "sims/gravitation/common/slingshot.h"
#include "stage/numbers.h"

namespace gp_vrh_sikmy2 {
namespace {

using stage::rounded;
namespace palette = stage::palette;

class ObliqueThrow : public kit::Slingshot {
public:
    ObliqueThrow();

private:
    void vypocitej_rychlost();  // the speed that hits the target
    void NastavitHodnoty() override;
    double dotCount() const override;
    void posunStrely() override;
    void showFlight() override { shot.goPlay(1); }
    void showDirection(double vy);

    stage::Text &lalfa = addGiven("lalfa", "alpha", "°", 1, 0),
                &la = addMeasured("la", "phi", "°", 2, 2, palette::velocity);
    kit::Pair angle{*this,
                    {"MUhelS", "MUhel"},
                    {.minimum = 1, .maximum = 89, .value = 45, .step = 0.1},
                    pairPlace(1, 0, "alpha", "°"),
                    [this] { update(); }};
};

ObliqueThrow::ObliqueThrow()
    : Slingshot({.horizon = 368,
                 .ground = 386,
                 .landingY = 390,
                 .shot = "strela",
                 .impact = 9,
                 .vy = "v_y"}) {
    hand = {27, 299};
    pairs.push_back(&angle);
    vypocitej_rychlost();
    begin({{"x = v_0 t cos alpha", palette::position},
           {"y = v_0 t sin alpha - {1}/{2} g t^2", palette::energy},
           {"v_x = v_0 cos alpha", palette::position},
           {"v_y = v_0 sin alpha - g t", palette::energy}},
          hand);
}

void ObliqueThrow::vypocitej_rychlost() {
    const double alpha = stage::radians(angle.value());
    const double v0 = std::sqrt(distance.value() * acceleration.value() / std::sin(2 * alpha));
    speed.set(rounded(v0, 1));
}

void ObliqueThrow::NastavitHodnoty() {
    const double alpha = stage::radians(angle.value()), v0 = speed.value(), d = distance.value();
    flight = {.vx = v0 * std::cos(alpha), .vy = v0 * std::sin(alpha), .g = acceleration.value()};
    nasx = (target.x - hand.x) / d;
    nasy = hand.y / (2 * d / 3);  // two thirds of d are seen above the hand
    lalfa.setText(stage::text(angle.value()));
}

double ObliqueThrow::dotCount() const {
    const double T = timeInPicture();
    const double L = std::hypot(flight.x(T), flight.y(T)) * nasx;  // px to the path's end
    return std::clamp(rounded(L / 6), 10.0, 100.0);
}

void ObliqueThrow::posunStrely() {
    const double vx = rounded(flight.vx, 1), vy = rounded(flight.vyAt(cas), 1);
    showMotion(vx, vy);
    showDirection(vy);
    if (canHit() && hitsTarget()) {
        shot.moveTo(target);
        lx.setText(stage::text(distance.value()));
        ly.setText("0");
        lv.setText(stage::text(speed.value()));  // as fast as at the start, since it is as high
        la.setText(stage::text(rounded(360 - angle.value(), 1)));
        burst();
        pendulum.play();
    }
    lastPlace = shot.place();
    if (canHit() && shot.y > landingY) burst();
    setVectors(vx, vy);
}

// From the right against the clock; level while v_y reads 0.
void ObliqueThrow::showDirection(double vy) {
    const double direction = vy == 0 ? 0 : stage::degrees(std::atan2(flight.vyAt(cas), flight.vx));
    la.setText(stage::text(rounded(direction < 0 ? direction + 360 : direction, 1)));
}

const stage::Registration here = stage::simulation<ObliqueThrow>("gp_vrh_sikmy2");

}  // namespace
}  // namespace gp_vrh_sikmy2
