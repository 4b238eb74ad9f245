// The laboratory: bench, cart, pulley, load. All items have their origin where the layout below
// says.
#pragma once

#include "stage/drawing.h"

namespace mech_newton2::art {

// px in the scene
constexpr double sirka = 1088, vyska = 680;
constexpr double stul = 112;                // height of the table's top
constexpr double start = 147, konec = 562;  // the cart's front at its start and at the end stop
constexpr stage::Point kladka{602, 120};    // the pulley's axle
constexpr double polomerKladky = 20;
constexpr double podlaha = 668;                   // where the load would touch the floor
constexpr stage::Rect tabule{50, 184, 470, 274};  // where the second formulas open
constexpr double schemaMeritko = 0.74;            // the scheme is smaller than the experiment
constexpr stage::Point schemaMisto{111, 222};
// px in the cart, from its front end at the table's top
constexpr double plosina = -34;  // the platform under the blocks
constexpr double polomerKola = 10;
constexpr double osaKol = -polomerKola;

void mistnost(stage::Drawing&);   // wall and floor, to the edges of the screen
void laborator(stage::Drawing&);  // the bench
// The same experiment as a scheme, on the board between the table's legs; 2: with a resistance.
void schema(stage::Drawing&, int frame);
void schemaZrychleni(stage::Drawing&);  // its arrows of a
void okrajJamy(stage::Drawing&);        // the floor in front of the hole that long loads sink into
void deska(stage::Drawing&);            // the table's top; origin at its left end
void drsnost(stage::Drawing&);          // its rough surface
void pisek(stage::Drawing&, bool hluboky);
void vozik(stage::Drawing&);
void piskuKol(stage::Drawing&);            // sand in front of the cart's wheels
void kolo(stage::Drawing&, int frame);     // 1 still, 2 turning fast
void zarazka(stage::Drawing&, int frame);  // a stop; 2: lower, for a cart without wheels
void cep(stage::Drawing&);                 // the pulley's bracket
void spodek(stage::Drawing&);              // the carrier's bottom plate
// A block of 0.1 kg, its bottom's middle at (0, 0); 2 inactive.
void zavazi(stage::Drawing&, int frame);
void stopka(stage::Drawing&);  // the stop sign

}  // namespace mech_newton2::art
