// The values of the selected vector: components, length and direction, each in a row of its own.
// The user sets them in steppers; while nothing may be set they are plain texts.
#pragma once

#include <array>
#include <functional>

#include "stage/controls/stepper.h"
#include "stage/text.h"

namespace mat_vektory {

constexpr double jednotka = 20;  // px: one unit of the plane

enum Velicina { X, Y, delka, FI };

class Hodnoty {
public:
    Hodnoty(stage::Item& scena, double x, double y);

    std::function<void(Velicina)> stepperChanged;  // the user set one

    enum Podoba { zadna, ciselniky, texty };
    void ukaz(Podoba);
    void pojmenuj(const std::string& vektor, stage::Colour);
    void napis(stage::Point slozky);  // px from tail to tip, y downwards
    void vynuluj();
    // The tip that the steppers give once one of them has changed.
    stage::Point hrot(Velicina zmenena, stage::Point slozky) const;

    stage::Stepper& ciselnik(Velicina v) { return *MCciselnik[v]; }

private:
    stage::Item& radky;                         // captions, and what lies under the values
    stage::Text &sourX, &sourY, &velText;       // the vector's letter in the captions
    std::array<stage::Stepper*, 4> MCciselnik;  // MCciselnikX, Y, R, FI
    std::array<stage::Text*, 4> MClabel;        // MClabelX, Y, R, FI
    stage::Item& MCstupen;                      // the degree sign after FI
};

}  // namespace mat_vektory
