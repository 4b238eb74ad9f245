// The frame with its plumb line, in the corner of a room.
#pragma once

#include <vector>

#include "common/view3d.h"
#include "sims/mechanics/mech_hranol/model.h"

namespace mech_hranol {

constexpr stage::Point frameTop{160, 42};  // px: where the upright frame's top stays in every view

class Picture {
public:
    Picture(stage::Item& scene, const Model&);

    void zmenaPohledu();   // the room and the frame
    void kreslitPadani();  // the frame alone
    void toggleStrips();   // they are seen, or seen through

    kit::View view{.otoceniX = -87, .otoceniZ = -83};

private:
    using Point3 = kit::Point3;
    using Corners = std::vector<stage::Point>;

    stage::Point seen(Point3) const;     // where a point is seen, given as it was before the fall
    stage::Point onStrip(Point3) const;  // the same for a strip's point, given as it is upright
    Point3 onBoard(Point3 onBase, double boardHeight) const;  // a board's point, before the fall

    void drawStrip(double x, double y, bool isNear);
    void drawBoard(double boardHeight);
    void drawEnd(double y, double z, int direction);
    void drawPlumbLine();
    void drawShadow();
    void drawVertical(stage::Point tip, stage::Point foot);
    void drawBob(const Corners& upper, const Corners& lower, stage::Point tip);
    void drawRivet(double y, double z);

    const Model& model;
    int VIDITELNOST = 1;  // the strips' opacity
    // MCstena is the walls, MChranol the frame, MCnytek its rivets; `vertical` goes on from the
    // plumb line's tip straight down.
    stage::Item &MCstena, &poster, &shadow, &MChranol, &MCnytek, &vertical;
};

}  // namespace mech_hranol
