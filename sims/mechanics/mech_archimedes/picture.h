// What the two experiments stand on, hang from and run into. Scene px unless said otherwise.
#pragma once

#include "common/vessel.h"

namespace mech_archimedes {

constexpr double stul = 372;                             // y of the bench
constexpr double hladina = 280;                          // y of the water in both overflow vessels
constexpr double vyskaValce = 45.5, prumerValce = 45.5;  // px: of a cylinder
constexpr double prumer2 = 90;                           // px: a collecting vessel
// The water that a cylinder has pushed out: one sees that it is the same wherever it goes.
constexpr stage::Colour vytlacena = 0x45B8A6;

// An overflow vessel, by its middle: what lies behind the cylinder, and what lies before it.
constexpr double prepad = 70;  // px from the middle to the spout's lip
kit::Face prepadovaNadoba(double x);
void kresliVodu(stage::Drawing&, double x);
void kresliSklo(stage::Drawing&, double x);
// The water that runs over, from the spout of the vessel at x to a surface.
void kresliPreliv(stage::Drawing&, double x, double kam);

// In px of their own.
void kresliValec(stage::Drawing&);  // its lower edge at (0, 0), a ring on top
void kresliZavesnouVahu(stage::Drawing&);
void kresliObal(stage::Drawing&);     // of the spring balance
void kresliSilomer(stage::Drawing&);  // its rod, with the scale that the case's edge reads
kit::Face vedro();                    // as large inside as a cylinder
void kresliVedro(stage::Drawing&);

}  // namespace mech_archimedes
