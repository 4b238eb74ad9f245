// The colours of the whole app. Where a simulation needs a colour that no rule gives it, it is one
// of these.
#pragma once

#include "stage/colour.h"

namespace stage::palette {

// Grounds and writing.
constexpr Colour paper = 0xF5F7FA;    // behind a simulation
constexpr Colour card = 0xFFFFFF;     // panels, graphs
constexpr Colour ink = 0x1E2B3A;      // writing, outlines of things
constexpr Colour softInk = 0x5C6B7B;  // second-rank writing, units
constexpr Colour rule = 0xC8D2DC;     // grid lines, borders
constexpr Colour shade = 0xE4E9EF;    // tracks, quiet fills

// Controls.
constexpr Colour accent = 0x2367C9;
constexpr Colour accentSoft = 0xDCE8FA;
constexpr Colour go = 0x2E9E5B;          // run
constexpr Colour step = 0xF0B429;        // pause and step
constexpr Colour halt = 0xD64541;        // reset
constexpr Colour blueButton = 0x2F86D6;  // the fourth run button, where there is one

// Quantities, the same in every simulation.
constexpr Colour force = 0xD64541;
constexpr Colour velocity = 0x2367C9;
constexpr Colour acceleration = 0x8E44AD;
constexpr Colour position = 0x1F8A70;
constexpr Colour energy = 0xE67E22;
constexpr Colour temperature = 0xC0392B;
constexpr Colour current = 0xE0A100;
constexpr Colour field = 0x3C6E9F;

// Materials, as they look in the light; the kit's `tone` gives them shade, outline and shine.
constexpr Colour wood = 0xD7A368;
constexpr Colour steel = 0xB4C0CB;
constexpr Colour brass = 0xE0B04C;
constexpr Colour copper = 0xC9773F;
constexpr Colour glass = 0xD3EAF5;
constexpr Colour water = 0x6DB7E3;
constexpr Colour rubber = 0x4A5563;
constexpr Colour skin = 0xF0C6A0;
constexpr Colour grass = 0x8CC26B;
constexpr Colour sky = 0xCFE6F7;
constexpr Colour stone = 0xA9B0B8;
constexpr Colour flame = 0xFF9F2E;

}  // namespace stage::palette
