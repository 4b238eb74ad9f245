// A long board in the corner of a room: it is tilted about its middle, and its lower half sinks
// into a pit.
//
// The model stands on the floor z = 0, up is -z. The board turns about the line y = 0; from there
// it runs up to y = -430 and down to y = 430, its far edge at x = 0, its near one at x = -340.
#pragma once

#include <vector>

#include "common/view3d.h"

namespace kit {

struct TiltedBoard {
    static constexpr double delkaDeska = 430;                      // px: half its length
    static constexpr double sirkaDeska = 340, tloustkaDeska = 10;  // px

    double otoceniX, otoceniZ;  // degrees: the view
    double uhelVyska = 0;       // radians: minus the tilt

    // As it is seen from the model's origin: a point of the room, and one of the untilted board.
    Point3 inRoom(Point3) const;
    Point3 onBoard(Point3) const;

    // Places layers of one origin, the model's. A steep board is seen from farther off, so that
    // what stands `headroom` px above these points of the untilted board still shows at its top.
    void place(const std::vector<stage::Item*>& layers, const std::vector<Point3>& points,
               double headroom = 0) const;

    // The walls and the floor before them, on a layer whose origin is the model's. From `corner`
    // the foot of the right wall runs along `wall`.
    void drawRoom(stage::Drawing&) const;
    stage::Point corner() const;
    stage::Point wall() const;
    // A face of the board, given by its corners on the untilted one: its outline in the picture,
    // and the face drawn.
    std::vector<stage::Point> face(const std::vector<Point3>& corners) const;
    void drawFace(stage::Drawing&, stage::Colour, const std::vector<Point3>& corners) const;
    void drawSides(stage::Drawing&) const;  // the near one, and of the two ends the nearer one
    // The side of its support at one edge: a sector that the raised half sweeps over.
    void drawSupport(stage::Drawing&, double x, stage::Colour) const;
    // The pit, and the ground on the viewer's side of it, which hides what sinks into it.
    void drawPit(stage::Drawing& pit, stage::Drawing& cover) const;

    static constexpr stage::Colour outline = 0xBE7D3E, side = 0xE0A76F;
    static constexpr stage::Colour farSupport = 0x999999, nearSupport = 0xAAAAAA;
};

}  // namespace kit
