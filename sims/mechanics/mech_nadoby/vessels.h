// Four vessels on one channel: their outline, and where a level line meets their walls. Px from the
// lower left corner; what stands higher has a smaller y.
#pragma once

#include <array>
#include <vector>

#include "stage/drawing.h"

namespace mech_nadoby {

using stage::Point;

constexpr double podstava = 580;             // px: the floor
constexpr double vyska = 280, polomer = 80;  // px: of the vessels; of the bulb's two arcs
constexpr double tloustkaSkla = 7;           // px
constexpr double kanal = 40;                 // px: height of the channel

struct Stena {
    Point od, po;
};
// The mouths are open; the two arcs of the bulb complete these walls.
extern const std::array<Stena, 14> steny;
constexpr int levyOkraj = 4, pravyOkraj = 13;  // over the tops of these walls water runs out

extern const double uhelKruznice;  // rad: where the arcs meet the neck
extern const double presahKoule;   // px: how far their ends reach beyond the neck's straight pieces
Point stredOblouku(bool pravy);

void nakresliNadoby(stage::Drawing&);  // white inside, with white mouths
void nakresliObrys(stage::Drawing&);
void nakresliRysky(stage::Drawing&);  // marks every 40 px of height
void nakresliSklo(stage::Drawing&);   // the glass around the outline

// A point turned about another one; clockwise on the screen.
Point dejOtoceni2D(double uhel, Point, Point stred);
// Where the line y meets a segment is added; a level or upright one gives nothing.
void najdiPrusecikUsecka(double y, Point a, Point b, std::vector<double>& pruseciky);

}  // namespace mech_nadoby
