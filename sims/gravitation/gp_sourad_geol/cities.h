// Cities and where they lie.
#pragma once

#include <array>

namespace gp_sourad_geol {

struct City {
    const char* label;
    const char* data;  // latitude and longitude, each as degrees|minutes; "-" for south and west
};
extern const std::array<City, 256> itemsVyber;  // all of them, by name

// The cities that are shown first.
constexpr int zlin = 254, prague = 192, rioDeJaneiro = 203;

}  // namespace gp_sourad_geol
