// What the pictures of the two circuits have in common.
#pragma once

#include <cmath>
#include <string>

#include "stage/drawing.h"
#include "stage/numbers.h"

namespace kit::rlc {

constexpr stage::Colour blue = 0x0000FF, red = 0xFF0000, green = 0x009900, darkGreen = 0x4A9100;
constexpr stage::Colour black = 0, magenta = 0xFF00FF, grey = 0x666666;
constexpr stage::Colour guide = 0xE08A00;  // the pointer, its lines and what it reads
constexpr stage::Point O{330, 200};        // where the axes cross
constexpr stage::Rect graphCard{311, 4, 325, 392};
constexpr double frequencyAxis = 380;  // px: its y in the second view
// px: of the card with what the pointer reads.
constexpr double readoutWidth(int view) { return view == 1 ? 140 : 104; }

inline std::string hundredths(double x) { return stage::text(stage::rounded(x, 2)); }
inline std::string tenths(double x) { return stage::text(stage::rounded(x, 1)); }
// Whether two boxes lie on each other; both are given by their middles.
inline bool meet(const stage::Rect& a, const stage::Rect& b) {
    return 2 * std::abs(a.x - b.x) < a.width + b.width &&
           2 * std::abs(a.y - b.y) < a.height + b.height;
}
// A formula around (0, 0), on the card's colour.
void drawCentred(stage::Drawing&, const std::string& formula, stage::Colour, double size = 17);

}  // namespace kit::rlc
