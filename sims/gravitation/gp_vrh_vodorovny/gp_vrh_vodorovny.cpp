// A horizontal throw at a target that lies lower: x = v0 t, y = -g t^2 / 2.
#include <cmath>

#include "sims/gravitation/common/slingshot.h"
#include "stage/numbers.h"

namespace gp_vrh_vodorovny {
namespace {

using stage::rounded;
namespace palette = stage::palette;

constexpr int waiting = 25;  // the frame on which thrower and shot wait

class HorizontalThrow : public kit::Slingshot {
public:
    HorizontalThrow();

private:
    void vypocitej_vysku();  // the height from which the throw hits
    void NastavitHodnoty() override;
    double dotCount() const override;
    void posunStrely() override;
    void showFlight() override { shot.goTo(waiting); }

    stage::Text &lvyska = addGiven("lvyska", "h", "[m]", 1, 0),
                &lh = addMeasured("lh", "h + y", "[m]", 2, 2, palette::ink);
    kit::Pair elevation{*this,
                        {"MVyskaS", "MVyska"},
                        {.minimum = 1, .maximum = 99, .value = 5},
                        pairPlace(1, 0, "h", "[m]"),
                        [this] { update(); }};
};

HorizontalThrow::HorizontalThrow()
    : Slingshot({.horizon = 338,
                 .ground = 350,
                 .landingY = 360,
                 .shot = "Strela",
                 .impact = waiting,
                 .vy = "[|]v_y[|]"}) {
    pairs.push_back(&elevation);
    Hazi.goTo(waiting);
    shot.goTo(waiting);
    vypocitej_vysku();
    begin({{"x = v_0 t", palette::position},
           {"y = - {1}/{2} g t^2", palette::energy},
           {"v_x = v_0", palette::position},
           {"[|]v_y[|] = g t", palette::energy}});
}

void HorizontalThrow::vypocitej_vysku() {
    const double t = distance.value() / speed.value();
    elevation.stepper.setValue(acceleration.value() / 2 * (t * t));
}

// The farther the target, the farther to the left the thrower stands, from 11 m on by the
// logarithm; his height follows in the same way, from 6 m on.
void HorizontalThrow::NastavitHodnoty() {
    const double d = distance.value(), h = elevation.value();
    flight = {.vx = speed.value(), .g = acceleration.value()};
    hand.x =
        std::floor(d <= 10 ? target.x - target.x * d / 20 : target.x * (3 - std::log10(d)) / 8);
    hand.y = std::floor(h <= 5 ? target.y - target.y * h / 10 : 50 - 49.75 * std::log10(h / 500));
    nasx = (target.x - hand.x) / d;
    nasy = (target.y - hand.y) / h;
    lvyska.setText(stage::text(h));
}

double HorizontalThrow::dotCount() const {
    return std::hypot(sceneWidth - hand.x, sceneHeight - hand.y) / 14;
}

void HorizontalThrow::posunStrely() {
    const double vx = rounded(flight.vx, 1), vy = rounded(-flight.vyAt(cas), 1);  // downwards
    showMotion(vx, vy);
    lh.setText(stage::text(rounded(elevation.value() + rounded(flight.y(cas), 1), 1)));
    // Along the path as it is drawn; without speed straight down.
    shot.rotation = vx > 0 ? rounded(stage::degrees(std::atan(vy * nasy / (vx * nasx))), 1) : 90;
    if (canHit() && hitsTarget()) {
        shot.moveTo(target);
        lh.setText("0");
        lx.setText(stage::text(distance.value()));
        ly.setText(stage::text(-elevation.value()));
        burst();
    }
    lastPlace = shot.place();
    if (canHit() && shot.y > landingY) burst();
    setVectors(vx, -vy);
}

const stage::Registration here = stage::simulation<HorizontalThrow>("gp_vrh_vodorovny");

}  // namespace
}  // namespace gp_vrh_vodorovny
