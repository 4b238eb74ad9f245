// The caliper's parts. The reading edge, where both scales meet, is y = 0; the jaws close at x = 0.
#pragma once

#include "stage/drawing.h"

namespace mech_posuvka::art {

constexpr double nula = 230;        // px: zero of the main scale, and of the vernier while closed
constexpr double konecNonia = 786;  // px: the slide's right end while the jaws are closed

void telo(stage::Drawing&);       // the beam with the fixed jaws and the main scale's lines
void noniusNad(stage::Drawing&);  // the slide above the scale, with the inner jaw
void noniusPod(stage::Drawing&);  // the slide below it, with the vernier and the outer jaw
void ukazovatko(stage::Drawing&, bool nahoru);  // a pointer whose tip is at (0, 0)

constexpr double delkaCary(int poradi, int velky, int stredni) {
    return poradi % velky == 0 ? 78 : poradi % stredni == 0 ? 60 : 42;  // px
}

}  // namespace mech_posuvka::art
