// A handle sets a speed along a bar that stands for the speed of light.
#pragma once

#include <functional>

#include "stage/text.h"

namespace str_dilatace {

constexpr double rychlostSvetla = 299'792'458;  // m/s

class RychlostniTahlo {
public:
    // The bar's length in px; the highest speed, m/s; the light's step, px a frame.
    RychlostniTahlo(stage::Item& scena, double delka, double nejvyssi, double svetlo);

    double rychlostv = 1;  // m/s, to three digits
    double POSUN = 10;     // px a frame
    std::function<void()> poPusteni;

private:
    void nastaveniRychlosti();

    const double delka, nejvyssi, svetlo;
    stage::Item &MCdelkac, &MCdelkav, &MCsipkav, &voditko;
    stage::Text *rychlostv1, *rychlostv2, *rychlostv3;  // millions, thousands, units
};

}  // namespace str_dilatace
