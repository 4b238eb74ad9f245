// The card with what the pointer reads of an RLC circuit: rows of its own in each of the three
// views.
#pragma once

#include <string>

#include "stage/film.h"

namespace kit {

class RlcReadout : public stage::Film {
public:
    RlcReadout();
    // Writes a symbol and its value, or nothing, into a row of the present view.
    void write(const char* row, const std::string& symbol, stage::Colour,
               const std::string& markup);

private:
    void addRow(const char* name, int view, int line);
};

}  // namespace kit
