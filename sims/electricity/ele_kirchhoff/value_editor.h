// Enters the value of a source or a resistor: three digits that a touch steps on, a slider that
// puts the decimal point among them, and a unit.
#pragma once

#include <functional>

#include "sims/electricity/common/digit_entry.h"
#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/film.h"

namespace ele_kirchhoff {

class EditorHodnoty {
public:
    // `zapisHodnotu` takes every value that is entered, and the one that it opens with.
    EditorHodnoty(stage::Item& scene, stage::Point at,
                  std::function<void(const Hodnota&)> zapisHodnotu);

    void otevri(Hodnota, bool jeNapeti);
    void skryj();

private:
    void tlacitkoKlikU(int misto);
    void nastavTeckuU();
    void zapis();

    stage::Item& MChodnoty;
    const std::function<void(const Hodnota&)> zapisHodnotu;
    stage::Film& MCznamenko;  // 1: a touch counts up; 2: down
    kit::DigitEntry cislo;
};

}  // namespace ele_kirchhoff
