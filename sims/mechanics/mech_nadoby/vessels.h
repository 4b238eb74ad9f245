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

struct Wall {
    Point from, to;
};
// The mouths are open; the two arcs of the bulb complete these walls.
extern const std::array<Wall, 14> walls;
constexpr int leftRim = 4, rightRim = 13;  // over the tops of these walls water runs out

extern const double uhelKruznice;  // rad: where the arcs meet the neck
extern const double presahKoule;   // px: how far their ends reach beyond the neck's straight pieces
Point arcMiddle(bool isRight);

void nakresliNadoby(stage::Drawing&);  // white inside, with white mouths
void nakresliObrys(stage::Drawing&);   // their outline, the mouths open
void drawMarks(stage::Drawing&);       // every 40 px of height
void drawGlass(stage::Drawing&);       // around the outline

// A point turned about another one; clockwise on the screen.
Point dejOtoceni2D(double angle, Point, Point middle);
// Where the line y meets a segment is added; a level or upright one gives nothing.
void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& crossings);

}  // namespace mech_nadoby
