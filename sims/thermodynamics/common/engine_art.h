// Engines cut open: cast metal, turned parts, and what every crank engine is made of. Each part is
// drawn around its own pivot, sizes in px.
#pragma once

#include <string>
#include <vector>

#include "stage/item.h"
#include "stage/palette.h"

namespace kit::engine {

constexpr stage::Colour behindGas = 0x25313F;   // so that the gas shines
constexpr stage::Colour insideCase = 0xE3E9EF;  // an empty crankcase
constexpr stage::Colour castIron = 0x9FB0C0, aluminium = 0xC6D0D9, steel = 0xD5DCE3,
                        bronze = 0xE0B04C;
constexpr stage::Colour rubber = 0x4A5563, fuel = 0xF2A93B;

constexpr double arm = 46, rod = 138;  // crank pin from the centre, and the rod's length
constexpr double halfBore = 54;        // half a cylinder's bore
constexpr double crown = 32;           // piston: from its pin up to its crown
constexpr double roofY = -238;         // the cylinder's roof, from the crank's centre

void fillArea(stage::Drawing&, stage::Colour, const stage::Rect&, double corner = 0);
// Cast or cut metal: an outline around a shape (an SVG path) that darkens to the lower right.
void drawCasting(stage::Drawing&, stage::Colour metal, const std::string& shape);
// A round part with its axis upright, or lying.
enum Axis { standing = 0, lying = 90 };
stage::Gradient shineOf(stage::Colour metal, const stage::Rect&, Axis = standing);
void drawRound(stage::Drawing&, stage::Colour metal, const stage::Rect&, double corner = 0,
               Axis = standing);

// A part of a larger drawing.
void drawAt(stage::Drawing&, void (*draw)(stage::Drawing&), stage::Point);

struct Part {
    stage::Item& item;
    void (*draw)(stage::Drawing&);
    stage::Point place{};  // px from the engine's centre
};
void buildParts(stage::Point centre, const std::vector<Part>&);

// What stands in the pipes, its middle on their axis.
void drawFilter(stage::Drawing&);
void drawCarburettor(stage::Drawing&);
void drawSilencer(stage::Drawing&);

// The outline of a toothed wheel with this pitch radius. Its first tooth points right, or stands
// `offset` teeth further on.
std::vector<stage::Point> gearOutline(int teeth, double radius, double offset = 0);
void drawGear(stage::Drawing&, int teeth, double radius, double offset = 0);
void drawCrank(stage::Drawing&);
void drawRod(stage::Drawing&);
void drawPiston(stage::Drawing&, double skirt);  // px of its skirt below the pin
void drawPlug(stage::Drawing&);                  // the spark plug, its electrodes at (0, 0)
void drawLead(stage::Drawing&);                  // its lead, on to beyond the screen
// Fire that spreads from (0, 0) and dies away: frame 1 dark, then 2 to 12.
void drawFlame(stage::Drawing&, int frame);
void drawIgnition(stage::Drawing&, int frame);  // the same, lit by a spark

}  // namespace kit::engine
