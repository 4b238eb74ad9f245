// A readout whose decimals are cut, in an item of its own: "MCtlak" holds "text_tlak", which ends
// at its origin, and the unit behind it. In an upright copy it is a row of drawn letters.
#pragma once

#include <string>

#include "stage/item.h"

namespace kit {

// `field`: a text, or a row of drawn letters.
void writeInto(stage::Item& field, const std::string& text);

class CutReadout {
public:
    struct Place {
        double x, y;       // px: the end of the number, its top
        double symbolX;    // px
        double size;       // px: letters
        double above = 0;  // px: the symbol stands over the number where a row is too narrow
    };
    CutReadout(stage::Item& scene, const std::string& name, const std::string& symbol,
               const std::string& unit, stage::Colour, const Place&, bool hasDrawnLetters);

    // Shows a value, cut to so many decimals; one below 0 changes nothing.
    void zaokrouhlit_velicinu(double value, int places);
    void showWhole(double value);                  // whole, in groups of three digits
    void move(double px) { item.x = homeX + px; }  // from its place
    // Closes the gap to the symbol that a value below 100 leaves.
    void closeGap(double value) { move(value < 10 ? -20 : value < 100 ? -10 : 0); }

    stage::Item& item;

private:
    const double homeX;
    stage::Item* field;
};

}  // namespace kit
