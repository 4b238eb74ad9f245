// Where the enlarged image stands: one ray leaves the thing parallel to the axis and is bent to the
// focus, one goes straight through the middle of the lens. Behind the lens both seem to come from
// the image's point, where the dashed lines meet.
#pragma once

#include "sims/light/common/growing_ray.h"
#include "stage/module.h"
#include "stage/time.h"

namespace opt_lupa {

constexpr stage::SceneSize sceneSize{640, 400, 12};

struct Points {
    stage::Point MCbod1;  // the thing's point
    stage::Point MCbod2;  // where the parallel ray meets the lens
    stage::Point MCbod3;  // the image's point
    stage::Point MCbod4;  // the lens's middle
};

// The construction as a film: picture 1 is empty, with picture 2 the rays begin to grow.
class MCgraphics_39 : public stage::Film {
public:
    static constexpr stage::Colour lightColour = 0xFF9900;
    static constexpr double endX = 1000;  // px: so far light runs on

    MCgraphics_39(const Points&, double lineWidth);

private:
    void nastaveni();
    void kresleni();
    bool dashBack();  // a step backwards; true: the dashed line is complete

    static constexpr double prirustek = 100 / sceneSize.framesPerSecond;  // px a tick
    static constexpr double presah = 25;  // px: so far the dashed lines run past the image

    const Points points;
    const double lineWidth;  // px
    // What grows: the light, up to the lens; then the dashes back from there, and from the thing.
    enum { toLens, backFromLens, backFromThing } pozice = toLens;
    kit::GrowingRay ray{pen, prirustek}, back{pen, 2 * prirustek};
    kit::DashPen dashes;
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace opt_lupa
