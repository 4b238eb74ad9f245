// A multimeter: a switch between voltmeter, off and ammeter, a display, and two plugs.
#pragma once

#include <array>
#include <functional>

#include "common/digits.h"
#include "stage/film.h"
#include "stage/text.h"

namespace ele_obvod {

class Multimeter : public stage::Item {
public:
    enum Mode { off = 1, current = 2, voltage = 3 };  // frames of the switch and of the unit

    // Its left lower corner stands at this place.
    Multimeter(int ordinal, stage::Point corner);

    std::function<void(Mode)> tlacitkoKlikVA;  // a mode was chosen
    std::function<void()> tlacitkoKlikZmena;   // a plug was tapped: turn it round

    void setMode(Mode);           // the switch; the unit appears with the first reading
    void zapisDisplay(double x);  // in mA or V
    void vypnoutDisplej();        // blank
    void znovunastav();           // off, with nothing plugged in

    stage::Point leadStart(int plug) const;  // where the cable leaves a plug: 0 red, 1 black

    const double scale;
    std::array<stage::Item*, 2> plugs{};  // the red one, the black one

private:
    void nastavError();
    // `dot`: how many of the three characters stand before the point; 3: there is none.
    void showCharacters(const std::string& characters, int dot = 3, bool minus = false);

    stage::Item& MCva;        // what the switch chooses from
    stage::Film& MCprepinac;  // its knob
    stage::Item& MCdisplej;
    std::array<kit::SegmentDigit*, 3> MCs{};  // the digits
    std::array<stage::Film*, 2> decimalPoints{};
    stage::Film& MCminus;
    stage::Text& reading;     // what it shows, for the scripts; not seen
    stage::Film& MCjednotka;  // the unit
};

}  // namespace ele_obvod
