// The stopwatch on the bench: seconds and hundredths, up to 59.99.
#pragma once

#include <array>

#include "stage/film.h"

namespace mech_newton2 {

class Hodiny : public stage::Item {
public:
    Hodiny();
    void napisCas(double s);

private:
    std::array<stage::Film*, 4> cislo;  // hundredths, tenths, units, tens of a second
};

}  // namespace mech_newton2
