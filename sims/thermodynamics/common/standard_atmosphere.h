// The standard atmosphere of 1976 up to a geopotential altitude of 84.85 km.
#pragma once

#include <cmath>
#include <utility>

namespace kit {

// The geopotential altitude of a geometric one, both in km.
inline double getGeopotential(double h) { return 6356.766 * h / (6356.766 + h); }

// K at a geopotential altitude in km; -1 above the model.
inline double getStandardTemperature(double H) {
    if (H <= 11) return 288.15 - 6.5 * H;
    if (H <= 20) return 216.65;
    if (H <= 32) return 196.65 + H;
    if (H <= 47) return 228.65 + 2.8 * (H - 32);
    if (H <= 51) return 270.65;
    if (H <= 71) return 270.65 - 2.8 * (H - 51);
    if (H <= 84.85) return 214.65 - 2 * (H - 71);
    return -1;
}

// Pa and K at a geometric altitude in m; -1 above the model. The pressure falls with a power of the
// temperature where that changes evenly, and exponentially where that stays.
inline std::pair<double, double> getStandardPressure(double altitude) {
    const double H = getGeopotential(altitude / 1000), T = getStandardTemperature(H);
    if (H <= 11) return {101325 * std::pow(288.15 / T, -5.255877), T};
    if (H <= 20) return {22632.06 * std::exp(-0.1577 * (H - 11)), T};
    if (H <= 32) return {5474.889 * std::pow(216.65 / T, 34.16319), T};
    if (H <= 47) return {868.0187 * std::pow(228.65 / T, 12.2011), T};
    if (H <= 51) return {110.9063 * std::exp(-0.1262 * (H - 47)), T};
    if (H <= 71) return {66.93887 * std::pow(270.65 / T, -12.2011), T};
    if (H <= 84.85) return {3.95642 * std::pow(214.65 / T, -17.0816), T};
    return {-1, -1};
}

}  // namespace kit
