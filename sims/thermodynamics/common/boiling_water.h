// Water that boils: whole bubbles in it, half ones on its surface, each renewing itself at another
// place near its home.
#pragma once

#include <cmath>
#include <memory>

#include "sims/thermodynamics/common/thermometer.h"
#include "stage/film.h"
#include "stage/module.h"

namespace kit {

// Antoine: the degrees at which water boils under a pressure in Pa.
inline double boilingPoint(double p) { return 1730.63 / (10.19621 - std::log10(p)) - 233.426; }

class Bubble : public stage::Film {
public:
    enum Kind { whole, half };
    Bubble(Kind, stage::Point home);

private:
    void renew();

    const Kind kind;
    const double homeX, homeY;  // px
};

// Twelve whole bubbles, `cela1`..., and five half ones, `pulka1`..., in the water, whose surface is
// the rectangle's top.
void addBubbles(stage::Item& water, const stage::Rect& inside);

// A glass pot of boiling water on a hot plate, with a thermometer from 0 to 120 degrees. Under a
// lid the pressure above the water is another one than in the room.
class BoilingPot : public stage::Item {
public:
    struct Letters {
        double size = 20;        // px
        double numberStep = 20;  // degrees from number to number
    };
    explicit BoilingPot(const Letters&);
    // Its middle at x, and its shadow on the bench.
    void standOnBench(stage::Module& scene, double x, double benchY, double scale);
    void showDegrees(double t) { thermometer->showDegrees(t); }
    void cover(double alpha) { lid.alpha = alpha; }  // 0: it stands open

    static constexpr stage::Point outlet{84, 100};  // where a pipe leaves the lid

private:
    stage::Item& lid = add("lid");
    std::unique_ptr<Thermometer> thermometer;
};

}  // namespace kit
