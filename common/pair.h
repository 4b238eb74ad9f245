// A number that is set with a slider and a stepper side by side: each shows what the other one
// does. One row: symbol, slider, stepper, unit. Rows stand 1.25 of their height apart, from middle
// line to middle line, or more: 43 px in a scene 400 px high, 64 in one of 600, 85 in one of 800.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "common/glyph_row.h"
#include "stage/controls.h"
#include "stage/palette.h"

namespace kit {

struct PairRange {
    double minimum, maximum, value;  // of the slider
    double scale = 1;                // the slider's units in one of the stepper's
    double step = 1;                 // of the stepper
    double snap = 0;                 // of the slider; 0: it stands anywhere
};

struct PairPlace {
    double x, y, width;       // px: the row's left end, its middle line, its length
    std::string symbol = {};  // a formula, as is the unit
    std::string unit = {};
    stage::Colour colour = stage::palette::ink;  // of the symbol
    bool twoLines = false;                       // the stepper stands below the slider
    double height = 0;  // px of the stepper, thumb and letters in proportion; 0: by the scene's
    double symbolWidth = 0, stepper = 0, unitWidth = 0;  // px; 0: as much as each needs
};

struct PairNames {
    PairNames(const char* index) : PairNames(std::string(index)) {}
    PairNames(const std::string& index) : PairNames("MCscroll" + index, "MCciselnik" + index) {}
    PairNames(std::string slider, std::string stepper)
        : slider(std::move(slider)), stepper(std::move(stepper)) {}
    std::string slider, stepper;
};

// A slider alone on a card: half a thumb is free at both ends of its track. Letters before or
// behind it take that many px of the card.
void sliderCard(stage::Drawing&, const stage::Rect& card, stage::Slider&, double before = 0,
                double behind = 0);

class Pair {
public:
    // `changed` runs after every change by the user.
    Pair(stage::Item& scene, const PairNames&, const PairRange&, const PairPlace&,
         std::function<void()> changed);
    Pair(const Pair&) = delete;

    double value() const { return stepper.value(); }
    void set(double value);  // silent, as is setRange()
    void setRange(const PairRange&);
    void show(bool);
    // Has these drawn letters stand for the stepper's number where the scene lies on its side.
    void writeOn(CvertikalniText&);

    stage::Item& label;  // symbol and unit
    stage::Slider& slider;
    stage::Stepper& stepper;

private:
    friend void lineUp(const std::vector<Pair*>&);
    void layOut();
    void writeNumber();

    PairPlace place;
    double scale = 1;
    CvertikalniText* row = nullptr;
};

// Rows one below the other: their tracks, steppers and units begin in one line.
void lineUp(const std::vector<Pair*>& rows);

}  // namespace kit
