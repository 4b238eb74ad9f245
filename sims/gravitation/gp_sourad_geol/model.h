// Places as the user reads and enters them, the distance between two, and the glide of a pin to its
// city.
#pragma once

#include <string>
#include <string_view>

#include "sims/gravitation/common/globe.h"

namespace gp_sourad_geol {

using kit::Place;

constexpr int POLOMER_ZEME = 6378;  // km

// A coordinate in whole degrees and minutes. Less than one degree south or west its sign stands
// alone.
struct Stupne {
    bool zaporne;
    int stupne, minuty;
};
Stupne rozdel(double souradnice);       // to the nearest minute
std::string stupneText(const Stupne&);  // "-0°"
std::string minutyText(const Stupne&);  // "05'"

// A city's latitude and longitude, "50|5 14|26", as a place and as two texts, "50° 05'".
Place misto(std::string_view data);
struct Souradnice {
    std::string sirka, delka;
};
Souradnice texty(std::string_view data);

double vzdalenost(Place, Place);  // km, whole
std::string tisice(double);       // "9 872"; "0" for what is not above 0

// A pin on its way to a city, and the view that follows it.
struct Hledani {
    Place konec;
    bool probiha = false;

    void krok(Place& spendlik, kit::Globe&);
};

}  // namespace gp_sourad_geol
