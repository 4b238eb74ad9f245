// A readout: an italic symbol, "=", and the value in a field of its own.
#pragma once

#include <string>

#include "stage/text.h"

namespace kit {

struct ReadoutStyle {
    double width = 120;  // px from the symbol's left edge to the value's right edge
    double size = 15;    // px of the letters
    stage::Colour colour = 0x1E2B3A;
};

// `symbol` and `exponent` are formulas (see stage/formula.h). The value ends at the right edge; the
// unit's exponent, which the field's text leaves out, stands behind it.
stage::Text& addReadout(stage::Item& parent, const std::string& name, const std::string& symbol,
                        const std::string& exponent, double x, double y, const ReadoutStyle& = {});

// A field that holds the number alone; its unit (a formula) stands behind it.
stage::Text& addValue(stage::Item& parent, const std::string& name, const std::string& symbol,
                      const std::string& unit, double x, double y, const ReadoutStyle& = {});

}  // namespace kit
