// Four vessels on one channel: their outline, and where a level line meets their walls. Px from the
// lower left corner; what stands higher has a smaller y.
#pragma once

#include <array>
#include <vector>

#include "stage/drawing.h"

namespace mech_nadoby {

using stage::Point;

constexpr double floorWidth = 580;           // px
constexpr double vyska = 280, polomer = 80;  // px: of the vessels; of the bulb's two arcs
constexpr double glassThickness = 7;         // px
constexpr double channelHeight = 40;         // px

// Where a vessel's walls end: at its mouth, and at the channel's ceiling or floor.
struct Vessel {
    Point leftRim, leftFoot, rightFoot, rightRim;
};
constexpr double rimY = -vyska, ceilingY = -channelHeight;
constexpr Vessel tube{{0, rimY}, {0, 0}, {160, ceilingY}, {160, rimY}},
    funnel{{200, rimY}, {240, ceilingY}, {320, ceilingY}, {360, rimY}},
    flask{{440, rimY}, {440, ceilingY}, {500, ceilingY}, {500, rimY}},
    slanted{{660, rimY}, {540, ceilingY}, {floorWidth, 0}, {720, rimY}};

// The flask's bulb: an arc on either side of its neck, its middle so far inside the neck's wall.
constexpr double bulbY = (rimY + ceilingY) / 2, arcInset = 20;
constexpr Point arcMiddle(bool isRight) {
    return {isRight ? flask.rightFoot.x - arcInset : flask.leftFoot.x + arcInset, bulbY};
}
extern const double uhelKruznice;  // rad: where the arcs meet the neck
Point neck(bool isRight);          // the lower end of an arc

struct Wall {
    Point from, to;
};
// The mouths are open; the two arcs of the bulb complete these walls.
extern const std::array<Wall, 14> walls;

void nakresliNadoby(stage::Drawing&);  // white inside, with white mouths
void nakresliObrys(stage::Drawing&);   // their outline, the mouths open
void drawMarks(stage::Drawing&);       // every 40 px of height
void drawGlass(stage::Drawing&);       // around the outline

// The x of a wall through two points at a height.
constexpr double wallX(double y, Point a, Point b) {
    return stage::onLine(y, {a.y, a.x}, {b.y, b.x});
}
// Adds where the line y meets a segment. A corner on the line counts once where the walls cross the
// line, else twice or not at all.
void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& crossings);

}  // namespace mech_nadoby
