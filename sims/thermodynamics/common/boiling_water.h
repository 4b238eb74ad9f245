// Water that boils: whole bubbles in it, half ones on its surface, each renewing itself at another
// place near its home.
#pragma once

#include <cmath>
#include <memory>

#include "sims/thermodynamics/common/thermometer.h"
#include "stage/film.h"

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
    const double xx, yy;  // px: its home
};

// Twelve `cela1`... and five `pulka1`... in the water, whose surface is the rectangle's top.
void addBubbles(stage::Item& water, const stage::Rect& inside);

// A glass pot of it on a hot plate, with a thermometer from 0 to 120 degrees. Under a lid the
// pressure above the water is another one than in the room.
class BoilingPot : public stage::Item {
public:
    struct Letters {
        double size = 20;   // px
        double apart = 20;  // degrees from number to number
    };
    explicit BoilingPot(const Letters&);
    void showDegrees(double t) { teplomer->showDegrees(t); }
    void cover(double alpha) { viko.alpha = alpha; }  // 0: it stands open

    static constexpr double dole = 290;            // px: what it stands on
    static constexpr stage::Point hrdlo{84, 100};  // where a pipe leaves the lid

private:
    stage::Item& viko = add("viko");
    std::unique_ptr<Thermometer> teplomer;
};

}  // namespace kit
