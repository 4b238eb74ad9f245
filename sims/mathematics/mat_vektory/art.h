// What the plane and the controls look like. Sizes in px.
#pragma once

#include "stage/controls/button.h"
#include "stage/film.h"

namespace mat_vektory {

constexpr double sirkaPlochy = 500, vyskaPlochy = 400;  // the drawing area
constexpr stage::Point pocatek{250, 200};               // where the axes cross

void nakresliMrizku(stage::Drawing&, bool svisle);
void nakresliOsu(stage::Drawing&, bool svisla);

constexpr double vyskaTlacitka = 42;

// The sign of a button, drawn around (0, 0) in one colour.
using Znak = void (*)(stage::Drawing&, stage::Colour);
enum Stav { pripraveno = 1, sviti, vypnuto };  // looks of a button
void nakresliTlacitko(stage::Drawing&, stage::Rect, Stav, Znak);

void znakVektor(stage::Drawing&, stage::Colour);     // a new vector
void znakOdPocatku(stage::Drawing&, stage::Colour);  // components from the tail
void znakZaSebou(stage::Drawing&, stage::Colour);    // components head to tail
void znakNaOsach(stage::Drawing&, stage::Colour);    // components on the axes
void znakSoucet(stage::Drawing&, stage::Colour);
void znakSkladani(stage::Drawing&, stage::Colour);  // vectors laid head to tail, one after another
void znakKos(stage::Drawing&, stage::Colour);
void znakMrizka(stage::Drawing&, stage::Colour);

// The colour button, and the swatch in it.
void nakresliVyberBarvu(stage::Drawing& tlacitko, stage::Drawing& vzorek);
// Until the first touch: what the new vector's button makes.
void nakresliNapovedu(stage::Drawing&, stage::Point tlacitko, stage::Colour);
void nakresliMys(stage::Drawing&);  // a mouse pointer, its tip at (0, 0)

}  // namespace mat_vektory
