// Enters the value of a source or a resistor: three digits that a touch steps on, a slider that
// puts the decimal point among them, and a unit.
#pragma once

#include <functional>

#include "sims/electricity/common/digit_entry.h"
#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/film.h"

namespace ele_kirchhoff {

class ValueEditor {
public:
    // `zapisHodnotu` takes every value that is entered, and the one that it opens with.
    ValueEditor(stage::Item& scene, stage::Point at,
                std::function<void(const Value&)> zapisHodnotu);

    void open(Value, bool isVoltage);
    void hide();

private:
    void tlacitkoKlikU(int place);  // a digit was tapped
    void nastavTeckuU();            // the point was moved
    void write();

    stage::Item& MChodnoty;  // the card with all of it
    const std::function<void(const Value&)> zapisHodnotu;
    stage::Film& MCznamenko;  // 1: a touch counts up; 2: down
    kit::DigitEntry entry;
};

}  // namespace ele_kirchhoff
