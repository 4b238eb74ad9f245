// What the race runs on: the corner of a room, the board on its support, the pit that its lower
// half sinks into, and the path that each body leaves in its lane.
#pragma once

#include <array>

#include "sims/mechanics/mech_moment/model.h"
#include "stage/item.h"

namespace mech_moment {

class Board {
public:
    Board(stage::Item& scene, const globalniMoment&);

    void zmenaPohledu();  // after a turn of the view or another tilt
    // Each path ends where its body is; once the fastest has run 1 m, where the body was then.
    void drawPaths(const std::array<double, 4>& distances);

private:
    // From bottom to top. They share the model's origin.
    // MCstena is the room, with a sign on its wall, MCzeme the pit, MCdeska the board.
    stage::Item &MCstena, &sign, &MCzeme, &MCdeska, &paths;

public:
    const std::array<stage::Item*, 4> places;  // the bodies' places, in the order of the lanes

private:
    stage::Item& MCprekryt;  // the ground before the pit

    void zvedaniDesky();  // draws the board at its tilt
    void drawFinish();

    const globalniMoment& race;
};

}  // namespace mech_moment
