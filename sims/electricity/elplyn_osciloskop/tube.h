// The tube: its gun and anodes on one line, the housing of the deflecting plates, and the screen,
// which is seen from the front.
#pragma once

#include "stage/drawing.h"

namespace elplyn_osciloskop {

constexpr double osa = 188;                         // y: the line on which all lie
constexpr stage::Rect stinitko{326, 78, 270, 220};  // px of the scene: what glows
constexpr stage::Rect kryt{216, 92, 88, 192};       // the plates' housing
constexpr stage::Point delo{52, osa}, ohyb{258, osa};

constexpr stage::Colour barvaSignalu = 0xFF00FF, barvaZakladny = 0x00FFFF, barvaPaprsku = 0xC7FFD8;

void kresliPodstavec(stage::Drawing&, double lavice);  // on the bench at this y
void kresliBanku(stage::Drawing&);
void kresliDelo(stage::Drawing&);
void kresliAnodu(stage::Drawing&);     // around its hole
void kresliStinitko(stage::Drawing&);  // from its left top corner
void kresliKryt(stage::Drawing&);
void kresliDesky(stage::Drawing&);        // above, below and behind the beam
void kresliPredniDesku(stage::Drawing&);  // before it

}  // namespace elplyn_osciloskop
