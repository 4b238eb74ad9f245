// What stands around the voltameter: the rheostat, the ammeter with its inside, the graph, and the
// reactions at the electrodes, magnified.
#pragma once

#include "stage/drawing.h"

namespace elkap_rozkladne {

constexpr int stavu = 60;        // of the ammeter and the graph, over the whole way of the contact
constexpr int prvniProud = 13;   // up to this one no current flows
constexpr int celkemLupa = 180;  // frames of a magnified reaction

// The rheostat. Px of its own: the contact slides from x = 20 to 120 on a rail that falls a little.
constexpr double uhelJezdec = 4.07;              // degrees
constexpr stage::Point svorkaKolejnice{2, -13};  // the rail's left end
constexpr stage::Point svorkaVinuti{138, 24};    // the winding's right one
void kresliReostat(stage::Drawing&);
void kresliJezdec(stage::Drawing&);             // the contact, its origin on the rail
void kresliUchop(stage::Drawing&, int snimek);  // its handle; the second one is held

// The ammeter turns about (0, 0).
constexpr stage::Rect ampermetr{-58, -60, 116, 108};
void kresliAmpermetr(stage::Drawing&);
void kresliMagnet(stage::Drawing&, int vzhled);  // 1 with its poles, 2 see-through with its field
void kresliRucicku(stage::Drawing&, int stav);
void kresliCivku(stage::Drawing&, int stav);
void kresliSpiralu(stage::Drawing&, int stav);

// The current over the voltage.
constexpr stage::Rect graf{0, 0, 150, 188};
void kresliOsy(stage::Drawing&);
void kresliGraf(stage::Drawing&, int stav);

// Both electrodes, the anode at the left.
constexpr stage::Rect lupa{0, 0, 248, 188};
void kresliVodu(stage::Drawing&);  // the ground of the view
void kresliElektrodu(stage::Drawing&, bool anoda);
void kresliAnodu(stage::Drawing&, int snimek, double y);   // a pair of molecules breaks up
void kresliKatodu(stage::Drawing&, int snimek, double y);  // a molecule of hydrogen is born
void kresliMolekuluVody(stage::Drawing&, stage::Point, double turn);
void kresliRozklad(stage::Drawing&);  // 2 H2O -> 2 H2 + O2, in balls
void kresliRovnice(stage::Drawing&, const stage::Rect&);

}  // namespace elkap_rozkladne
