// What stands on the bench and what the hand holds. Px of the scene, unless it says otherwise.
#pragma once

#include "stage/drawing.h"

namespace elplyn_ionizace {

constexpr double lavice = 340;
constexpr stage::Colour kladny = 0xE0261B;   // what faces the charge
constexpr stage::Colour zaporny = 0x0A3CFF;  // the rod's charge and all that it comes to

// --- The electroscope
constexpr stage::Point koule{340, 45};  // its knob
constexpr int stavuListku = 32;         // of its leaves, the first one closed
constexpr double zaves = 110;           // y: where they hang

void kresliElektroskop(stage::Drawing&);  // case and stand
void kresliSklo(stage::Drawing&);
void kresliKatodu(stage::Drawing&, stage::Colour);  // knob and stem
void kresliListky(stage::Drawing&, int stav, stage::Colour);

// --- The first experiment: two plates, one of them joined to the knob, the other one to the earth
void kresliStojany(stage::Drawing&);
void kresliNastavec(stage::Drawing&, stage::Colour);
void kresliSvorku(stage::Drawing&, stage::Point, double degrees, stage::Colour);
void kresliDesku(stage::Drawing&, bool pravou, stage::Colour);
constexpr stage::Point svorkaE1{320, 45}, svorkaC{176, 224}, svorkaE2{288, 304};

// --- The second one: a comb on the knob, its points to the right
void kresliHreben(stage::Drawing&, stage::Colour);
void kresliHroty(stage::Drawing&, stage::Colour);  // what streams from its points

// --- In the hand, from where it is held
constexpr double predRukou = 96, zaRukou = 34;  // px of the rod
constexpr double lezici = 25;                   // px by which it looks longer before it turns
void kresliTyc(stage::Drawing&, double vpredu);
void kresliKonecTyce(stage::Drawing&);  // its end behind the hand
void kresliHadr(stage::Drawing&, int stav);
void kresliRukuSHadrem(stage::Drawing&);
void kresliRuku(stage::Drawing&, int stav);
void kresliVosk(stage::Drawing&);
void kresliPlamen(stage::Drawing&, int stav);
constexpr double plamenNadRukou = 62;

}  // namespace elplyn_ionizace
