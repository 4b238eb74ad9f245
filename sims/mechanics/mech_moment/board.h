// What the race runs on: the corner of a room, the board on its support, the pit that its lower
// half sinks into, and the path that each body leaves in its lane.
#pragma once

#include <array>

#include "sims/mechanics/mech_moment/model.h"
#include "stage/item.h"

namespace mech_moment {

constexpr double sirkaSceny = 640, vyskaSceny = 400;  // px

class Deska {
public:
    Deska(stage::Item& scene, const globalniMoment&);

    void zmenaPohledu();  // after a turn of the view or another tilt
    // Up to where the bodies are; once the first one has run 1 m, how far each had come by then.
    void barevnePasy(const std::array<double, 4>& drahy);

private:
    // From bottom to top. They share the model's origin.
    stage::Item &MCstena, &MCznak, &MCzeme, &MCdeska, &MCpasy;

public:
    const std::array<stage::Item*, 4> MCteleso;  // the bodies' places, in the order of the lanes

private:
    stage::Item& MCprekryt;

    void zvedaniDesky();
    void nakresliCil();

    const globalniMoment& zavod;
};

}  // namespace mech_moment
