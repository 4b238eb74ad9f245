// Where the enlarged image stands: one ray leaves the thing parallel to the axis and is bent to the
// focus, one goes straight through the middle of the lens. Behind the lens both seem to come from
// the image's point, where the dashed lines meet.
#pragma once

#include "sims/light/common/growing_ray.h"
#include "stage/film.h"
#include "stage/time.h"

namespace opt_lupa {

struct Points {
    stage::Point MCbod1;  // the thing's point
    stage::Point MCbod2;  // where the parallel ray meets the lens
    stage::Point MCbod3;  // the image's point
    stage::Point MCbod4;  // the lens's middle
};

// It begins anew with each one that is made: after an empty picture.
class MCgraphics_39 : public stage::Film {
public:
    static constexpr stage::Colour lightColour = 0xFF9900;
    static constexpr double endX = 1000;  // px: so far light runs on

    MCgraphics_39(const Points&, double lineWidth);

private:
    void nastaveni();
    void kresleni();
    bool dashBack();  // a step backwards; true: the dashed line is complete

    static constexpr double prirustek = 100.0 / 12;  // px a tick
    static constexpr double presah = 25;  // px: so far the dashed lines run past the image

    const Points points;
    const double lineWidth;  // px
    bool akce = false;       // it is being drawn
    int pozice = 0;  // the light to the lens; back from there; back from the thing; complete
    kit::GrowingRay ray{pen, prirustek}, back{pen, 2 * prirustek};
    kit::DashPen dashes;
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (akce) kresleni();
                                   }};
};

}  // namespace opt_lupa
