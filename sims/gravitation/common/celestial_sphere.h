// An ephemeris: where the Sun, the Moon and the planets stand at an instant, seen from a place.
#pragma once

#include <cmath>
#include <cstdint>
#include <map>

#include "sims/gravitation/common/ephemeris_tables.h"

namespace kit {

// Where a body stands. All angles are degrees; what is not known of it is NAN.
struct Position {
    // Of the Earth and the planets, seen from the Sun.
    double heliocentric_longitude = NAN, heliocentric_latitude = NAN;
    double heliocentric_radius = NAN;  // au
    // Of all bodies but the Earth, seen from the Earth.
    double longitude = NAN, latitude = NAN;  // ecliptic
    double right_ascension = NAN, declination = NAN;
    double azimuth = NAN;   // from the south over the west
    double height = NAN;    // above the horizon, without refraction
    double distance = NAN;  // au, the Moon's in km; not given for the Sun
    // Of the Moon.
    double phase = NAN;  // the part of its disc that is lit, negative while it wanes
    double topocentric_right_ascension = NAN, topocentric_declination = NAN;
};

class celestialSphere {
public:
    explicit celestialSphere(double latitude = 50, double longitude = 15);  // starts at the present

    void nastavSouradnice(double latitude, double longitude);  // `setTime` must follow
    void setTime(std::int64_t t, bool withDeltaT);             // s since 1970, universal time
    void setPresentTime(bool withDeltaT);
    const Position& get(Body);  // valid until another instant or place is set

    // Of the instant that was set; read only.
    std::int64_t time = 0;    // s since 1970, universal time
    double julianDate = 0;    // days
    double deltaT = 0;        // s that dynamical time, which the theories use, is ahead
    double julianDateDT = 0;  // days, in dynamical time
    double siderealTime = 0;  // degrees, at the place

private:
    Position compute(Body);
    Position computeEarth() const;
    Position computeSun();
    Position computeMoon();
    Position computePlanet(const Planet&);

    void getCorrection();    // sets the nutation and the obliquity
    void getSiderealTime();  // sets `siderealTime`
    double sumOf(std::span<const Series>) const;
    void ecliptical2equatorial(Position&) const;
    void equatorial2horizontal(Position&, double rightAscension, double declination) const;
    void geocentric2topocentric(Position&) const;

    double latitude, longitude;       // of the place, north and east positive
    double T = 0;                     // Julian centuries since 2000, in dynamical time
    double tau = 0;                   // the same in millennia
    double obliquityEcliptic = 0;     // degrees: true, nutation included
    double nutation = 0;              // degrees, in longitude
    std::map<Body, Position> bodies;  // computed for this instant and place
};

double fixed360(double degrees);         // the same angle, from 0 to 360
double getDeltaT(std::int64_t seconds);  // s that dynamical time is ahead of universal time

}  // namespace kit
