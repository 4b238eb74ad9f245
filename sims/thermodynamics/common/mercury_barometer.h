// A tube of mercury upside down in a dish of it, between a scale in kPa and one in mmHg. The column
// falls with the pressure, and what leaves it lifts the dish's surface.
#pragma once

#include "common/glyph_row.h"
#include "stage/item.h"

namespace kit {

class MercuryBarometer : public stage::Item {
public:
    // Its numbers are texts, or rows of drawn letters.
    struct Letters {
        bool drawn = false;
        Alignment alignment = Alignment::left;  // of the red rows, at x
        double x = 0;                           // px
    };
    explicit MercuryBarometer(const Letters&);
    void zmenaBarometr(double p);  // shows a pressure in Pa

private:
    void nastaveniBarometr(const Letters&);  // the scales

    stage::Item &MCstupniceL = add("MCstupniceL"),              // the left scale
        &MCstupniceR = add("MCstupniceR");                      // the right one
    stage::Item& MCrtutDoleKadinka = add("MCrtutDoleKadinka");  // the mercury in the dish
    stage::Item &MCtrubiceDole = add("MCtrubiceDole"),          // the tube's lower end
        &MCrtutDole = add("MCrtutDole");                        // the mercury in that
    stage::Item &MCrtutNahore = add("MCrtutNahore"),            // the column
        &MCrtutVrsek = add("MCrtutVrsek");                      // its top
    stage::Item& glass = add("glass");
};

}  // namespace kit
