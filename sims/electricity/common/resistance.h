// A resistor whose value the user sets: with a slider that grows by powers of ten, a stepper, and a
// button for the unit.
#pragma once

#include <functional>

#include "common/circuit.h"
#include "common/meter.h"
#include "stage/controls.h"

namespace kit {

class OvladaniOdporu {
public:
    // `nejmin`: ohms, the least value that can be set.
    OvladaniOdporu(stage::Item& scene, double x, double y, double nejmin,
                   std::function<void()> zmena);
    double ODPOR() const { return MCciselnikOdpor.value() * nasobekOdpor; }  // ohms
    std::string text() const;                                                // "500 Ω"
    std::string displej() const;                                             // "5.00": three digits
    int jednotka() const { return nasobekOdpor == 1 ? 1 : nasobekOdpor == 1000 ? 2 : 3; }

private:
    void nastavJednotku(double nasobek);

    const double nejmin;
    double nasobekOdpor = 1;
    stage::Slider& MCscrollOdpor;
    stage::Stepper& MCciselnikOdpor;
    stage::Button& MCbuttonOdpor;
};

// A resistor with its bands, 130 px from leg to leg, and below it a display with its value.
class OdporSDisplejem {
public:
    OdporSDisplejem(stage::Item& scene, const std::string& name, double x, double y);
    void ukaz(const OvladaniOdporu&);
    Terminal left() const { return outside(rezistor, legs.left); }
    Terminal right() const { return outside(rezistor, legs.right); }

private:
    stage::Item& rezistor;
    const Ends legs;
    Display displej;
    stage::Film& MCohm;
};

}  // namespace kit
