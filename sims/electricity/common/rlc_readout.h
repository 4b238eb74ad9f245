// The card with what the pointer reads of an RLC circuit: rows of its own in each of the three
// views.
#pragma once

#include <string>

#include "stage/film.h"

namespace kit {

class RlcReadout : public stage::Film {
public:
    RlcReadout();
    // Into a row of the view that is seen: a symbol and its value, or nothing.
    void write(const char* row, const std::string& symbol, stage::Colour,
               const std::string& markup);

private:
    void addRow(const char* name, int view, int line);
};

}  // namespace kit
