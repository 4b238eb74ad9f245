#include "sims/gravitation/gp_sourad_geol/model.h"

#include <algorithm>
#include <cmath>

#include "common/number_text.h"
#include "stage/numbers.h"

namespace gp_sourad_geol {

Angle split(double coordinate) {
    const double amount = std::abs(coordinate), whole = std::floor(amount);
    const int minutes = int(stage::rounded((amount - whole) * 60));
    return {coordinate < 0, int(whole) + minutes / 60, minutes % 60};
}

std::string degreesText(const Angle& angle) {
    return (angle.isNegative ? "-" : "") + std::to_string(angle.degrees) + "°";
}
std::string minutesText(const Angle& angle) {
    return (angle.minutes < 10 ? "0" : "") + std::to_string(angle.minutes) + "'";
}

// --- Cities

namespace {

struct Halves {
    std::string_view first, second;
};
Halves halves(std::string_view text, char at) {
    const std::size_t i = text.find(at);
    return {text.substr(0, i), text.substr(i + 1)};
}

double valueOf(std::string_view part) {
    const auto [degrees, minutes] = halves(part, '|');
    const double amount = std::abs(stage::number(degrees)) + stage::number(minutes) / 60;
    return degrees.starts_with('-') ? -amount : amount;
}

std::string textOf(std::string_view part) {
    const auto [degrees, minutes] = halves(part, '|');
    return std::string(degrees) + "° " + (minutes.size() == 1 ? "0" : "") + std::string(minutes) +
           "'";
}

}  // namespace

Place placeOf(std::string_view data) {
    const auto [latitude, longitude] = halves(data, ' ');
    return {valueOf(latitude), valueOf(longitude)};
}

Coordinates textsOf(std::string_view data) {
    const auto [latitude, longitude] = halves(data, ' ');
    return {textOf(latitude), textOf(longitude)};
}

// --- Distance

// R times the angle between the two, as the Earth's middle sees them.
double kilometres(Place a, Place b) {
    const kit::Globe sphere{.radius = 1};
    const kit::Point3 p = sphere.dejSouradnice(a), q = sphere.dejSouradnice(b);
    const double cosine = p.x * q.x + p.y * q.y + p.z * q.z;
    return stage::rounded(POLOMER_ZEME * std::acos(std::clamp(cosine, -1.0, 1.0)));
}

std::string tisice(double number) { return number > 0 ? kit::tisice(number) : "0"; }

// --- Glide

void Glide::step(Place& pin, kit::Globe& globe) {
    constexpr double near = 1;     // degrees from the city: the pin has arrived
    constexpr double facing = 10;  // degrees off the disc's middle: the view need not turn
    const auto isFar = [&](double now, double target) { return std::abs(target - now) > near; };
    const auto approach = [&](double& now, double target) {
        now = isFar(now, target) ? now + (target - now) / 10 : target;
    };

    Place followed = pin;  // by the view: in the last step still the place before it
    isUnderway = isFar(pin.latitude, target.latitude) || isFar(pin.longitude, target.longitude);
    approach(pin.latitude, target.latitude);
    approach(pin.longitude, target.longitude);
    if (isUnderway) followed = pin;

    // Whole turns of the globe don't count, and the view goes on until it shows the city.
    globe.otocenoZ -= 360 * std::floor((globe.otocenoZ + 90) / 360);
    const double dX = std::remainder(90 - followed.latitude - globe.otocenoX, 360),
                 dZ = followed.longitude + 90 - globe.otocenoZ;
    if (std::abs(dX) > facing || std::abs(dZ) > facing) {
        globe.otocenoX += dX / 12;
        globe.otocenoZ += dZ / 12;
        isUnderway = true;
    }
}

}  // namespace gp_sourad_geol
