// The Moon as it is seen from the Earth, lit from the side. k is the lit part of its disc, negative
// while it wanes.
#pragma once

#include "stage/film.h"

namespace gp_mesic_geol {

constexpr double polomerMesic = 202;  // px
constexpr int pictureCount = 30;      // small pictures of its phases, from new Moon to new Moon
constexpr int fullMoon = 15;          // the picture of the full Moon

// The shadow on a disc. Its inner edge bulges into the lit side while less than half is lit, then
// into the dark one.
void draw_arc(stage::Drawing&, double R, double k, stage::Colour = 0x000000, double density = 0.9);
// Which of the small pictures shows it best.
int pictureOf(double k);

void drawMoon(stage::Drawing&, double R);      // with its seas and craters
void drawNewMoon(stage::Drawing&, double R);   // a dark disc
void drawPicture(stage::Drawing&, int frame);  // one of the small pictures

}  // namespace gp_mesic_geol
