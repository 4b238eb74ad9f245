// The values of the selected vector: components, length and direction, each in a row of its own.
// The user sets them in steppers; while nothing may be set they are plain texts.
#pragma once

#include <array>
#include <functional>

#include "stage/controls/stepper.h"
#include "stage/text.h"
#include "stage/time.h"

namespace mat_vektory {

constexpr double unit = 20;  // px: one unit of the plane

enum Quantity { X, Y, length, direction };

class Values {
public:
    Values(stage::Item& scene, double x, double y);

    std::function<void(Quantity)> stepperChanged;  // the user set one

    enum Form { none, steppers, texts };
    void show(Form);
    void nameAfter(const std::string& letter, stage::Colour);
    void write(stage::Point components);  // px from tail to tip, y downwards
    void reset();
    // The tip that the steppers give once one of them has changed.
    stage::Point tip(Quantity changed, stage::Point components) const;

    stage::Stepper& stepper(Quantity quantity) { return *MCciselnik[quantity]; }

private:
    stage::Item& rows;                          // captions, and what lies under the values
    stage::Text &sourX, &sourY, &velText;       // the vector's letter in the captions
    std::array<stage::Stepper*, 4> MCciselnik;  // MCciselnikX, Y, R, FI
    std::array<stage::Text*, 4> labels;         // MClabelX, Y, R, FI
    stage::Item& MCstupen;                      // the degree sign after FI
    stage::EveryFrame whileTyped;               // hides it: the typed number may be longer
};

}  // namespace mat_vektory
