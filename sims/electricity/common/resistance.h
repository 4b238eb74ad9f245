// A resistor whose value the user sets: with a slider that grows by powers of ten, a stepper, and a
// button for the unit.
#pragma once

#include <functional>

#include "common/circuit.h"
#include "common/meter.h"
#include "stage/controls.h"

namespace kit {

class ResistanceControls {
public:
    // `least`: ohms, the least value that can be set.
    ResistanceControls(stage::Item& scene, double x, double y, double least,
                       std::function<void()> changed);
    double ODPOR() const { return MCciselnikOdpor.value() * nasobekOdpor; }  // ohms
    std::string text() const;                                                // "500 Ω"
    std::string digits() const;                                              // "5.00": three digits
    // 1: ohms, 2: kilohms, 3: megohms
    int unit() const { return nasobekOdpor == 1 ? 1 : nasobekOdpor == 1000 ? 2 : 3; }

private:
    void setUnit(double factor);

    const double least;
    double nasobekOdpor = 1;  // ohms in the chosen unit
    stage::Slider& MCscrollOdpor;
    stage::Stepper& MCciselnikOdpor;
    stage::Button& MCbuttonOdpor;
};

// A resistor with its bands, 130 px from leg to leg, and below it a display with its value.
class ResistorWithDisplay {
public:
    ResistorWithDisplay(stage::Item& scene, const std::string& name, double x, double y);
    void ukaz(const ResistanceControls&);  // shows its value
    Terminal left() const { return outside(resistor, legs.left); }
    Terminal right() const { return outside(resistor, legs.right); }

private:
    stage::Item& resistor;
    const Ends legs;
    Display digits;
    stage::Film& MCohm;  // the unit
};

}  // namespace kit
