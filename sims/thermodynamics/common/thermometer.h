// A thermometer whose column stands as high as the simulation says. Places are its own px, growing
// downward from (0, 0).
#pragma once

#include <string>

#include "stage/item.h"

namespace kit {

// What its glass is marked with, in degrees of any scale.
struct ThermometerScale {
    double from = 0, to = 20;  // the first mark, the last one
    double firstY = 172;       // y of the first mark
    double degree = 9;         // px
    double markStep = 1;       // degrees from mark to mark
    double numberStep = 0;     // degrees from number to number, 0: none
    double letters = 11;       // px
    double bulbY = 202;        // y of the bulb's middle

    double y(double degrees) const { return firstY - degree * (degrees - from); }
};

class Thermometer {
public:
    // The glass ends 12 px above the last mark. `column`: the item that holds `cap` and `stem`.
    Thermometer(stage::Item& scene, const std::string& name, double x, double y,
                const ThermometerScale& = {}, const std::string& column = "MCcelsius");
    void show(double y);  // the column's top
    void showDegrees(double degrees) { show(scale.y(degrees)); }

    stage::Item& item;

private:
    const ThermometerScale scale;
    stage::Item *cap, *stem;  // the column's top piece, and the column
};

}  // namespace kit
