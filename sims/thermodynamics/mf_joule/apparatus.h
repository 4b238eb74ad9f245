// What the apparatus looks like. Its turning parts are drawn by the angle of the spindle, seen a
// little from above: 72 frames are one turn, and near sides go to the right.
#pragma once

#include "stage/drawing.h"

namespace mf_joule {

// px of the scene
constexpr stage::Point hridel{392, 0};  // the spindle's x
constexpr double kladkaR = 40.25;       // radius of the pulleys
constexpr stage::Point kladky[2] = {{242, 138}, {542, 138}};
constexpr double startZavazi = 194;                // y of the weights' hooks at first
constexpr double buben = 24;                       // radius of the drum
constexpr stage::Rect nadoba{295, 156, 194, 144};  // inside the vessel
constexpr double hladina = 172;                    // y of the water

constexpr double naFazi(int snimek) { return stage::radians(5.0 * (snimek - 1)); }

void kresliPilir(stage::Drawing&);   // a tall pier below the vessel, the rods that hold the beam
void kresliRam(stage::Drawing&);     // the beam that carries the pulleys, the vessel's slab
void kresliZavesy(stage::Drawing&);  // what the pulleys hang from, before them
void kresliHridel(stage::Drawing&);  // the spindle with its drum, without cord
void kresliZavazi(stage::Drawing&);
void kresliPodObrazem(stage::Drawing&);  // a small weight that goes on down
// Over its wheel, from where it comes from the drum.
void kresliProvazNaKladce(stage::Drawing&, int kladka);
void kresliKliku(stage::Drawing&, int snimek);
void kresliLopatku(stage::Drawing&, int snimek);
void kresliZavit(stage::Drawing&, int snimek, int poradi);  // of cord on the drum

// The thermometer's bulb lies at (0, 0); its scale is for a column of 46 px at 14.5 °C and 87 px at
// 15.5 °C.
void kresliTeplomer(stage::Drawing&);
void kresliSloupec(stage::Drawing&);

}  // namespace mf_joule
