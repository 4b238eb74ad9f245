// Formulas, set as a schoolbook sets them: quantities in italics, numbers and units upright.
//
//   F = m a        letters are quantities; whole names are Greek letters: omega, Delta, pi
//   sin cos ln     functions stay upright
//   v_0  r^2       sub- and superscripts; of more than one sign in braces: v_{AB}  10^{-3}
//   {a}/{b}        a fraction; a / b stays on the line
//   sqrt{x}  vec{F}  ( ... )  a'
//   [m.s^-1]       upright: units and words; a point between letters multiplies
//   U_[max]        an upright subscript
//   *  -  +-  <=  >=  !=  ~=  ->  inf  are signs of their own
#pragma once

#include <string_view>

#include "stage/drawing.h"

namespace stage {

// (0, 0) is where a text of that size would have its left top corner, so that both share a base
// line. Its bounds() tell how far a fraction reaches above that and below.
Drawing formula(std::string_view notation, double size, Colour = 0);
double formulaWidth(std::string_view notation, double size);

}  // namespace stage
