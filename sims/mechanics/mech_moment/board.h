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
    // Up to where the bodies are; once the first one has run 1 m, how far each had come by then.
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
