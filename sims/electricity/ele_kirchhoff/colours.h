#pragma once

#include <array>

#include "stage/colour.h"

namespace ele_kirchhoff {

using stage::Colour;

// Cells, and the parts box that their blocks come from. `defaultBarva`: a block's paper;
// `ramBarva`: its frame.
constexpr Colour defaultBarva = 0xFFFFCC, ramBarva = 0xCCCCCC;
constexpr Colour zvolenaBarva = 0x00FF00;      // the chosen block or cell
constexpr Colour vhodnaBarva = 0xCCFFCC;       // the block that the chosen cell holds
constexpr Colour spatneBarva = 0xFFE0E0;       // a cell whose wires don't match its neighbours'
constexpr Colour velmiSpatneBarva = 0xFF5050;  // what keeps a drawing from being a circuit
constexpr Colour sedaBarva = 0x777777;         // the parts box while no block is placed
// The parts box while blocks are placed, by their kind.
constexpr std::array<Colour, 5> partColours{0xB3B3FF, 0xFFFFB3, 0x80FFFF, 0xFF99FF, 0xFF8080};

// What an analysis shows.
constexpr std::array<Colour, 10> poleBarev{0xFF0000, 0x0000FF, 0x006600, 0xFF6600, 0x9900FF,
                                           0x8E8E00, 0xFF0099, 0x0000CC, 0x00AAAA, 0x990000};
constexpr Colour branchColour(int branch) { return poleBarev[9 - branch % 10]; }
constexpr Colour loopColour(int loop) { return poleBarev[loop % 10]; }
constexpr Colour nevyraznaBarva = 0xDDDDDD;  // branches and loops that aren't chosen
constexpr Colour uzelBarva = 0xFFFF00;       // a node
constexpr Colour white = 0xFFFFFF;

// The values of a loop without nodes.
constexpr Colour voltageColour = 0xFF0000, resistanceColour = 0x0000FF, currentColour = 0x009900;

}  // namespace ele_kirchhoff
