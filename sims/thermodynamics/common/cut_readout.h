// A readout whose decimals are cut, in an item of its own: "MCtlak" holds "text_tlak", which ends
// at its origin, and the unit behind it. In an upright copy it is a row of drawn letters.
#pragma once

#include <string>

#include "stage/item.h"

namespace kit {

class CutReadout {
public:
    struct Place {
        double x, y;       // px: the end of the number, its top
        double start;      // px: of the quantity's symbol
        double size;       // px: letters
        double above = 0;  // px: the symbol stands over the number where a row is too narrow
    };
    CutReadout(stage::Item& scene, const std::string& name, const std::string& symbol,
               const std::string& unit, stage::Colour, const Place&, bool drawnLetters);

    void zaokrouhlit_velicinu(double value, int places);  // nothing changes for one below 0
    void zaokrouhlit_velicinu2(double value);             // whole, in groups of three digits
    void posun(double px) { item.x = place + px; }        // from its place

    stage::Item& item;

private:
    void pis(const std::string&);
    const double place;
    stage::Item* pole;
};

}  // namespace kit
