// A thermometer whose column stands as high as the simulation says.
#pragma once

#include "stage/item.h"

namespace kit {

class Thermometer {
public:
    static constexpr double studeny = 154.9;  // y of the column's top at room temperature
    static constexpr double plny = -7;        // and at the top of the scale

    // The bulb's middle lies 202 px below (x, y), the glass's top 24 px above.
    Thermometer(stage::Item& scene, const std::string& name, double x, double y);
    double vyska() const { return vrsek->y; }  // y of the column's top
    void ukaz(double y);

private:
    stage::Item *vrsek, *spodek;  // the column's top piece, and the column
};

}  // namespace kit
