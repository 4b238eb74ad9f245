// Those who hear: a figure that can be chosen, and the number above it that says what it hears.
#pragma once

#include "stage/controls/button.h"
#include "stage/film.h"
#include "stage/text.h"

namespace kv_doppler {

// Its ear is at (0, 0). Frame 1: chosen; frame 2: one that can be chosen. `postava` draws the
// figure on both; without it there is only the disc around the ear.
class MCvolci_13 : public stage::Film {
public:
    explicit MCvolci_13(Draw postava = {});
    void zvol(bool ano);

    bool zmacknuto = false;
    stage::Button& Btlacitko;
    stage::Film& postava;  // it stands before the button
};

// A frequency in a bubble, whose tip points at (0, 0).
class Frekvence {
public:
    Frekvence(stage::Item& scene, const char* skupina, const char* text);
    void ukaz(double hertzu);
    // Moves the tip there; the bubble stands above or below it, and stays on the scene.
    void nad(stage::Point);
    void pod(stage::Point);

    stage::Item& item;

private:
    void nakresli();
    bool dole = false;  // the bubble is below its tip
    stage::Text& text;
    const double symbol;    // px: the width of what stands before the number
    const double jednotka;  // px: the width of what stands behind the number
};

}  // namespace kv_doppler
