// A quantity that is entered digit by digit: three digits, a slider that puts the decimal point
// among them, and a unit.
#pragma once

#include <array>
#include <string>

#include "common/drop_down.h"
#include "stage/controls/slider.h"

namespace kit {

struct Unit {
    std::string label;
    double multiplier;
};

class DigitEntry {
public:
    struct Names {  // the name of each digit is followed by its place, 0 for the units
        std::string digit, dot, slider;
        DropDown::Names units;
    };
    struct Look {
        stage::Colour digitColour, unitColour;
        double width = 24, height = 28;      // px, of a digit
        double pitch = 25.5;                 // px between digits, and between the point's places
        double letters = 19;                 // px, of the digits
        double sliderY = 44;                 // px below the digits' upper edge
        stage::Rect unitBox{79, 3, 48, 22};  // from the corner of the first digit
        double unitLetters = 13;
    };
    // `at`: the corner of its first digit.
    DigitEntry(stage::Item& parent, const Names&, stage::Point at, const Look&);
    // Puts the quantity's symbol before the digits, and names the items after it: MCR2, MCR1, MCR0,
    // MCscrollR, MCteckaR, CBR ...
    DigitEntry(stage::Module& scene, const std::string& quantity, stage::Point at,
               stage::Colour digitColour, stage::Colour unitColour, std::array<Unit, 3>);

    int number() const { return written; }
    void write(int number);       // all three digits
    void writeShort(int number);  // without the zeros that the point doesn't need
    void set(int number, int point, int row);
    // Adds or subtracts one at a place (0: the units), modulo 1000. Instead of 0 it takes 999 or 1,
    // and the direction turns round. Returns whether the next step goes up.
    bool step(int place, bool up);
    int point() const { return int(slider.value()); }  // 0: d.dd, 1: dd.d, 2: ddd
    int row() const { return units.selected(); }
    std::string digitsShown() const;  // without the zeros that the point doesn't need: "05", "5"
    double shown() const;             // the number as it reads, without the unit
    double value() const { return shown() * rows[row()].multiplier; }
    std::string text() const;  // " = 4.7 kΩ"
    // Number and prefix in one, the prefix in the point's place: "4k7". `larger` stands for the
    // thousandfold of each row.
    std::string letterCode(const std::array<const char*, 3>& letters,
                           const std::array<const char*, 3>& larger) const;
    void placePoint();
    void limitPoint(bool twoPlaces);  // the point stands after the first or second digit only

    std::array<stage::Button*, 3> digits;  // units, tens, hundreds
    stage::Item& dot;
    stage::Slider& slider;
    DropDown units;

private:
    int written = 0;
    const double pitch;
    std::array<Unit, 3> rows;
};

}  // namespace kit
