// Water in the air. Temperatures in degrees Celsius, water in g/m^3, relative humidity in percent.
#pragma once

#include <cmath>

namespace kit {

// The pressure of the vapour that saturates air of this temperature; 1 at 0 degrees.
inline double saturation(double t) { return std::exp(17.269 * t / (237.3 + t)); }

// In percent, from the temperature of the air and its dew point.
inline double relativeHumidity(double t, double dewPoint) {
    return 100 * saturation(dewPoint) / saturation(t);
}

// Magnus: the temperature to which air must cool for its water to condense. The readouts go by
// these constants, which differ a little from those of saturation().
inline double dewPoint(double t, double humidity) {
    constexpr double a = 17.271, b = 237.7;
    const double gamma = a * t / (b + t) + std::log(humidity / 100);
    return b * gamma / (a - gamma);
}

// The vapour's density, rho = p M / (R T): at 0 degrees 1322 / 273 = 4.84 g/m^3 saturate the air.
inline double waterOfHumidity(double t, double humidity) {
    return 13.220346 * humidity * saturation(t) / (273 + t);
}
inline double waterOfDewPoint(double t, double dewPoint) {
    return 1322.0346 * saturation(dewPoint) / (273 + t);
}

}  // namespace kit
