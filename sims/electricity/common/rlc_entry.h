// Where the values of the parts and the frequency are entered, digit by digit: a tap counts up or
// down, as a switch says.
#pragma once

#include <functional>

#include "sims/electricity/common/digit_entry.h"
#include "stage/film.h"

namespace kit {

struct RlcEntry : DigitEntry {
    using DigitEntry::DigitEntry;
    std::function<void()> onChange;  // another value was entered
};

class RlcEntries {
public:
    explicit RlcEntries(stage::Module& scene);

    void nastavTecku(RlcEntry&);  // the point stands where its slider does

    RlcEntry R, L, C, F;

private:
    // A digit was tapped.
    void tlacitkoKlikR(int place);
    void tlacitkoKlikL(int place);
    void tlacitkoKlikC(int place);
    void tlacitkoKlikF(int place);
    bool countsUp() const { return MCznamenko.frame() == 1; }

    stage::Film& MCznamenko;  // the switch: 1 up, 2 down
};

}  // namespace kit
