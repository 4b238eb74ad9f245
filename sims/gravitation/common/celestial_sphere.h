// An ephemeris: where the Sun, the Moon and the planets stand at an instant, seen from a place.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

#include "sims/gravitation/common/ephemeris_tables.h"

namespace kit {

// All angles are degrees. Bodies: "Sun", "Moon", "Earth", "Mercury" to "Neptune". What `get` knows:
//   Earth and planets: `heliocentric_longitude`, `heliocentric_latitude`,
//       `heliocentric_radius` (au)
//   all but the Earth: `longitude`, `latitude` (ecliptic, seen from the Earth),
//       `right_ascension`, `declination`, `azimuth` (from the south over the west),
//       `height` (without refraction)
//   planets and Moon: `distance` (au; the Moon's in km)
//   Moon: `phase`, the part of its disc that is lit, negative while it wanes;
//       `topocentric_right_ascension`, `topocentric_declination`
// Anything else is not a number.
class celestialSphere {
public:
    explicit celestialSphere(double latitude = 50, double longitude = 15);  // starts at the present

    void nastavSouradnice(double latitude, double longitude);  // `setTime` must follow
    void setTime(std::int64_t t, bool withDeltaT);             // s since 1970, universal time
    void setPresentTime(bool withDeltaT);
    double get(std::string_view body, std::string_view field);

    // Of the instant that was set; read only.
    std::int64_t time = 0;    // s since 1970, universal time
    double julianDate = 0;    // days
    double deltaT = 0;        // s that dynamical time, which the theories use, is ahead
    double julianDateDT = 0;  // days, in dynamical time
    double siderealTime = 0;  // of the place

private:
    using Body = std::map<std::string_view, double>;

    void compute(std::string_view body);
    void computeEarth();
    void computeSun();
    void computeMoon();
    void computePlanet(const Planet&);

    void getCorrection();    // sets the nutation and the obliquity
    void getSiderealTime();  // sets it
    double sumOf(std::span<const Series>) const;
    void ecliptical2equatorial(Body&);
    void equatorial2horizontal(Body&, double rightAscension, double declination);
    void geocentric2topocentric(Body&);

    double latitude, longitude;    // of the place, north and east positive
    double T = 0;                  // Julian centuries since 2000, in dynamical time
    double tau = 0;                // the same in millennia
    double obliquityEcliptic = 0;  // true, nutation included
    double nutation = 0;           // in longitude
    std::map<std::string, Body, std::less<>> bodies;  // computed for this instant and place
};

double fixed360(double degrees);         // within one turn
double getDeltaT(std::int64_t seconds);  // s that dynamical time is ahead of universal time

}  // namespace kit
