// Places as the user reads and enters them, the distance between two, and the glide of a pin to its
// city.
#pragma once

#include <string>
#include <string_view>

#include "sims/gravitation/common/globe.h"

namespace gp_sourad_geol {

using kit::Place;

constexpr int POLOMER_ZEME = 6378;  // km: the Earth's radius

// A coordinate in whole degrees and minutes. Less than one degree south or west its sign stands
// alone.
struct Angle {
    bool isNegative;
    int degrees, minutes;
};
Angle split(double coordinate);         // to the nearest minute
std::string degreesText(const Angle&);  // "-0°"
std::string minutesText(const Angle&);  // "05'"

// A city's latitude and longitude, "50|5 14|26", as a place and as two texts, "50° 05'".
Place placeOf(std::string_view data);
struct Coordinates {
    std::string latitude, longitude;
};
Coordinates textsOf(std::string_view data);

double kilometres(Place, Place);  // whole ones
std::string tisice(double);       // "9 872"; "0" for what is not above 0

// A pin on its way to a city, and the view that follows it.
struct Glide {
    Place target;
    bool isUnderway = false;

    void step(Place& pin, kit::Globe&);
};

}  // namespace gp_sourad_geol
