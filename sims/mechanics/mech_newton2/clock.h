// The stopwatch on the bench: seconds and hundredths, up to 99.99.
#pragma once

#include <array>

#include "stage/film.h"

namespace mech_newton2 {

class Clock : public stage::Item {
public:
    Clock();
    void napisCas(double s);  // shows this time

private:
    std::array<stage::Film*, 4> cislo;  // hundredths, tenths, seconds, tens
};

}  // namespace mech_newton2
