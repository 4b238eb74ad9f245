// A tube of mercury upside down in a dish of it, between a scale in kPa and one in mmHg. The column
// falls with the pressure, and what leaves it lifts the dish's surface.
#pragma once

#include "stage/item.h"

namespace kit {

class MercuryBarometer : public stage::Item {
public:
    // What its numbers are: texts, or rows of drawn letters, the red ones from or up to an x.
    struct Letters {
        bool drawn = false;
        int alignment = 0;
        double x = 0;
    };
    explicit MercuryBarometer(const Letters&);
    void zmenaBarometr(double p);  // shows a pressure in Pa

private:
    void nastaveniBarometr(const Letters&);  // the scales

    // The scales; the mercury in the dish; the lower end of the tube and the mercury in it; the
    // column and its top.
    stage::Item &MCstupniceL = add("MCstupniceL"), &MCstupniceR = add("MCstupniceR");
    stage::Item& MCrtutDoleKadinka = add("MCrtutDoleKadinka");
    stage::Item &MCtrubiceDole = add("MCtrubiceDole"), &MCrtutDole = add("MCrtutDole");
    stage::Item &MCrtutNahore = add("MCrtutNahore"), &MCrtutVrsek = add("MCrtutVrsek");
    stage::Item& glass = add("glass");
};

}  // namespace kit
