// The swing, its magnet and its circuit as they are drawn. What lies deeper in the picture is drawn
// further right and higher up.
#pragma once

#include "stage/drawing.h"

namespace mag_fleming {

constexpr int STRED = 31, KONEC = 61;          // the swing's pictures: at rest, all the way right
constexpr int packaCELKEM = 30, KONTAKT = 23;  // the lever's pictures: closed, it first touches
constexpr double predniKonec = -16, zadniKonec = 116;          // px of depth: the conductor's ends
constexpr stage::Point levyPol{462, 306}, pravyPol{590, 306};  // of the source

// The swing's axis at this depth; the magnet lies between 0 and 100.
constexpr stage::Point vHloubce(double z) { return {250 + 0.5 * z, 66 - 0.34 * z}; }

// The stand, the source and the leads, for either direction of the current (1: the left pole is the
// plus).
void kresliStojan(stage::Drawing&, int smer);
void kresliPodkovu(stage::Drawing&, int barva);
void kresliPoly(stage::Drawing&, int obrazek);
void kresliBarvy(stage::Drawing&, int barva);
void kresliPol(stage::Drawing&, bool plus);

// The swing's parts, each around its own point of the axis; the conductor and the needle stand in
// the scene.
void kresliZaves(stage::Drawing&, int obrazek);
void kresliKrouzek(stage::Drawing&, int obrazek);
void kresliVodic(stage::Drawing&, int obrazek);
void kresliRucicku(stage::Drawing&, int obrazek);

void kresliPacku(stage::Drawing&, int obrazek);

}  // namespace mag_fleming
