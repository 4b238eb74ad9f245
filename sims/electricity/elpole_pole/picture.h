// What charges, tools and buttons look like.
#pragma once

#include <functional>

#include "stage/drawing.h"
#include "stage/geometry.h"

namespace elpole_pole {

constexpr stage::Colour barvaProtonu = 0xD64541, barvaElektronu = 0x2F6FC4;
constexpr stage::Colour barvaSilocary = 0x666666, barvaEkvipotencialy = 0x9900FF;

// A charge around (0, 0), without its sign. Over the bin it pales.
void kresliNaboj(stage::Drawing&, int znamenko, bool nadKosem);
// Of `kolik` charges in one place.
void kresliZnamenko(stage::Drawing&, int znamenko, int kolik);

// The panel begins at x = 0 and goes on to the edges of the screen.
void kresliPanel(stage::Drawing&);
void kresliKos(stage::Drawing&, const stage::Rect&);

// A button of a tool or a choice, lit while it is on, and its sign in the middle.
void kresliTlacitko(stage::Drawing&, double sirka, double vyska, bool zapnuto,
                    const std::function<void(stage::Drawing&)>& znak);
void znakVektory(stage::Drawing&);         // the arrows of the field
void znakMapa(stage::Drawing&);            // the map of the potential
void znakTazeni(stage::Drawing&);          // the field follows a charge that is dragged
void znakSilocara(stage::Drawing&);        // a line of the field
void znakEkvipotenciala(stage::Drawing&);  // a line of equal potential

// What a tool holds to the field: a ring with a cross in it.
void kresliSenzor(stage::Drawing&, stage::Colour);
// The label of a potential, which is 41.1 px long; its tip is at its left end, or at its right one.
constexpr double delkaStitku = 41.1, vyskaStitku = 18;
void kresliStitek(stage::Drawing&, bool kladny, bool vlevo);

}  // namespace elpole_pole
