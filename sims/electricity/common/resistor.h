// Resistors and their values: colour bands, SI prefixes.
#pragma once

#include <array>
#include <optional>
#include <string>

#include "common/circuit.h"

namespace kit {

// Colours of the bands by digit, then gold and silver.
using BandColours = std::array<stage::Colour, 12>;
constexpr BandColours cislaBarva{0x000000, 0xB8860B, 0xFF0000, 0xFFA500, 0xFFFF00, 0x9ACD32,
                                 0x6495ED, 0xEE82EE, 0xA0A0A0, 0xFFFFFF, 0xFFD700, 0xC0C0C0};

constexpr int goldBand = 10, silverBand = 11;  // entries of the palette
constexpr int toleranceBand = 5;               // the last band of all resistors

// Entries of the palette for bands 1 to 5: three digits, the multiplier, the tolerance. None below
// 1 ohm.
std::optional<std::array<int, 5>> bandsOf(double ohms);

// A resistor from (0, 0), its bands the items `MCprouzek1` to `MCprouzek5`. Returns its legs.
Ends addResistor(stage::Item&, double width);
// Colours its bands.
void obarviRezistor(stage::Item& resistor, const std::array<int, 5>&, const BandColours&);

// A mantissa between 1 and 1000 with three digits at least: "5.00", "50.0", "500".
std::string dveDesetiny3(double mantissa);
// Three digits and a prefix: "11.3 µ", "500 ", to stand before a unit.
std::string formatujVysledek(double value);

}  // namespace kit
