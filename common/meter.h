// Electric meters: with a needle, with lit digits.
#pragma once

#include <string>

#include "common/circuit.h"
#include "common/digits.h"
#include "stage/text.h"

namespace kit {

// A meter whose needle turns about (0, 0): its case and a scale of this radius, with marks up to
// `outermost` degrees either way; and the needle, upright. Leads are joined to the case's sides.
Ends meterScale(stage::Drawing&, double radius, int outermost = 60);
void needle(stage::Drawing&, double radius);

// A display of seven-segment digits. A point takes no place of its own. At the right its frame has
// room for a unit, `unitRoom` px.
class Display {
public:
    Display(stage::Item& parent, const std::string& name, double x, double y, int places,
            double height = 24, stage::Colour = litRed, double unitRoom = 0);
    void ukaz(const std::string& text);  // shows it; blanks leave dark places

private:
    stage::Item& item;
    stage::Text& reading;  // what it shows, for the scripts; not seen
    const int places;
    const double height;
    const stage::Colour colour;
    const double unitRoom;
};

}  // namespace kit
