// Engines cut open: cast metal, turned parts, and what every crank engine is made of. Each part is
// drawn around its own pivot, sizes in px.
#pragma once

#include <string>
#include <vector>

#include "stage/drawing.h"
#include "stage/palette.h"

namespace kit::engine {

constexpr stage::Colour plyn = 0x25313F;   // behind the gas, so that it shines
constexpr stage::Colour skrin = 0xE3E9EF;  // inside an empty crankcase
constexpr stage::Colour litina = 0x9FB0C0, hlinik = 0xC6D0D9, ocel = 0xD5DCE3, bronz = 0xE0B04C;
constexpr stage::Colour pryz = 0x4A5563, nafta = 0xF2A93B;

constexpr double rameno = 46, ojnice = 138;  // crank pin from the centre, and the rod's length
constexpr double vrtani = 54;                // half a cylinder's bore
constexpr double dno = 32;                   // piston: from its pin up to its crown
constexpr double strop = -238;               // the cylinder's roof, from the crank's centre

void plocha(stage::Drawing&, stage::Colour, const stage::Rect&, double zaobleni = 0);
// Cast or cut metal: an outline around a shape (an SVG path) that darkens to the lower right.
void odlitek(stage::Drawing&, stage::Colour kov, const std::string& tvar);
// A round part with its axis upright, or lying.
enum Osa { stojici = 0, lezici = 90 };
stage::Gradient lesk(stage::Colour kov, const stage::Rect&, Osa = stojici);
void valec(stage::Drawing&, stage::Colour kov, const stage::Rect&, double zaobleni = 0,
           Osa = stojici);

// A part of a larger drawing.
void umisti(stage::Drawing&, void (*kresli)(stage::Drawing&), stage::Point);

// What stands in the pipes, its middle on their axis.
void kresliFiltr(stage::Drawing&);
void kresliKarburator(stage::Drawing&);
void kresliTlumic(stage::Drawing&);

// The outline of a toothed wheel, from the pitch radius.
std::vector<stage::Point> ozubeni(int zubu, double polomer, double posun = 0);
// A toothed wheel; its first tooth points right, or stands so many teeth further on.
void kresliKolo(stage::Drawing&, int zubu, double polomer, double posun = 0);
void kresliKliku(stage::Drawing&);
void kresliOjnici(stage::Drawing&);
void kresliPist(stage::Drawing&, double plast);  // px of its skirt below the pin
void kresliSvicku(stage::Drawing&);              // the spark plug, its electrodes at (0, 0)
void kresliKabel(stage::Drawing&);               // its lead, on to beyond the screen
// Fire that spreads from (0, 0) and dies away: frame 1 dark, then 2 to 12.
void kresliPlamen(stage::Drawing&, int frame);
void kresliZazeh(stage::Drawing&, int frame);  // the same, lit by a spark

}  // namespace kit::engine
