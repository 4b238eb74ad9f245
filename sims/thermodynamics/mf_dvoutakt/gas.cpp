#include "sims/thermodynamics/mf_dvoutakt/gas.h"

#include <cmath>

#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/mf_dvoutakt/engine.h"

namespace mf_dvoutakt {

using namespace kit::engine;
using stage::Point;

namespace {

constexpr double rozestup = 11;  // px from one to the next in the pipe
constexpr double rychlost = 9;   // px a frame: all are in before the flap closes

// Spread over the crankcase, behind the crank.
Point veSkrini(int znacka, double polomer) {
    const double r = polomer * std::sqrt((znacka + 0.5) / pocetPar), uhel = 2.4 * znacka;
    return stage::polar(r, uhel);
}

// In the cylinder above the ports, in rows from the top.
Point veValci(int znacka) {
    constexpr double nahore = strop + 12, dole = -172;
    return {27 * (znacka % 4 - 1.5), nahore + (dole - nahore) * (znacka / 4) / 4.0};
}

}  // namespace

Point drahaSani(int znacka, int frame) {
    constexpr int vytlak = 61;  // the frame from which the piston drives the gas up the channel
    const double stlaceni = stage::share(frame, 31, 61);
    const Point skrin = veSkrini(znacka, 76 - 12 * stlaceni);
    if (frame < vytlak) {
        const std::vector<Point> dovnitr{
            {-124 - rozestup * znacka, saniY + 5 + 2.0 * (znacka * 3 % 5 - 2)},
            {-84, saniY + 5},
            skrin};
        return naCeste(dovnitr, rychlost * (frame - 1));
    }
    const std::vector<Point> nahoru{skrin,       {-66, -40},  {-75, -66},     {-75, -134},
                                    {-50, -146}, {-20, -160}, veValci(znacka)};
    const double odchod = vytlak + 0.6 * znacka, cesta = 18;  // frames
    return naCeste(nahoru, delkaCesty(nahoru) * (frame - odchod) / cesta);
}

Point drahaVyfuku(int znacka, int frame) {
    const double odchod = 4 + 1.3 * znacka;  // the frame in which it passes the port
    const Point port{vrtani, vyfukY - 5};
    if (frame < odchod) {
        const double cast = (frame - 1) / (odchod - 1);
        const Point doma = veValci((znacka * 7 + 3) % pocetPar);
        return doma + (port - doma) * (cast * cast);
    }
    const std::vector<Point> ven{
        port, {206, vyfukY - 5}, {230, vyfukY + 6}, {ohyb + 5, vyfukY + 30}, {ohyb + 5, -20}};
    return naCeste(ven, 10 * (frame - odchod));
}

}  // namespace mf_dvoutakt
