// Cities and where they lie.
#pragma once

#include <array>

namespace gp_sourad_geol {

struct Mesto {
    const char* label;
    const char* data;  // latitude and longitude, each as degrees|minutes; "-" for south and west
};
extern const std::array<Mesto, 256> itemsVyber;

// The cities that are shown first.
constexpr int zlin = 254, praha = 192, rioDeJaneiro = 203;

}  // namespace gp_sourad_geol
