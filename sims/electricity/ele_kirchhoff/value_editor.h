// Enters the value of a source or a resistor: three digits that a touch steps on, a slider that
// puts the decimal point among them, and a unit.
#pragma once

#include <array>
#include <functional>

#include "common/drop_down.h"
#include "sims/electricity/ele_kirchhoff/schematic.h"
#include "stage/controls.h"

namespace ele_kirchhoff {

class EditorHodnoty {
public:
    // `zapisHodnotu` takes every value that is entered, and the one that it opens with.
    EditorHodnoty(stage::Item& scene, stage::Point at,
                  std::function<void(const Hodnota&)> zapisHodnotu);

    void otevri(Hodnota, bool jeNapeti);
    void skryj();

private:
    int cislo() const;
    void piseCislo(int);
    void tlacitkoKlikU(int misto);
    void nastavTeckuU();
    void zapis();

    stage::Item& MChodnoty;
    const std::function<void(const Hodnota&)> zapisHodnotu;
    std::array<stage::Button*, 3> cislice;  // MChodnota0 ...: ones, tens, hundreds
    stage::Film& MCznamenko;                // 1: a touch counts up; 2: down
    stage::Slider& MCscrollHodnota;         // 0: d.dd, 1: dd.d, 2: ddd
    stage::Item& MCteckaHodnota;
    kit::DropDown jednotky;
};

}  // namespace ele_kirchhoff
