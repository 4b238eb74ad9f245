#include "sims/gravitation/common/celestial_sphere.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <limits>
#include <vector>

#include "stage/numbers.h"
#include "stage/stage.h"

namespace kit {
namespace {

constexpr double RAD = 0.01745329252, DEG = 57.2957795131;  // rad in a degree, degrees in a rad

double dsin(double x) { return std::sin(x * RAD); }
double dcos(double x) { return std::cos(x * RAD); }
double dtan(double x) { return std::tan(x * RAD); }
double dasin(double x) {  // x may pass 1 by a bit
    return std::asin(std::clamp(x, -1.0, 1.0)) / RAD;
}
double datan2(double y, double x) { return std::atan2(y, x) / RAD; }

constexpr double J2000 = 2451545;  // Julian date of noon on 1 January 2000

const Planet& tablesOf(Body body) {
    return *std::find_if(planetTables.begin(), planetTables.end(),
                         [body](const Planet& planet) { return planet.body == body; });
}

}  // namespace

double fixed360(double degrees) {
    const double turns = degrees / 360;
    const double rest = turns - stage::rounded(turns);
    return (rest < 0 ? rest + 1 : rest) * 360;
}

// Polynomials published in 2006, each for the years before `until`.
double getDeltaT(std::int64_t seconds) {
    using namespace std::chrono;
    const year_month_day date(floor<days>(sys_seconds(std::chrono::seconds(seconds))));
    const int year = int(date.year());
    const double y = year + (unsigned(date.month()) - 0.5) / 12;

    constexpr int always = std::numeric_limits<int>::max();
    const struct {
        int until;
        double start, unit;  // years
        std::vector<double> coefficients;
    } eras[] = {
        {-500, 1820, 100, {-20, 0, 32}},
        {500,
         0,
         100,
         {10583.6, -1014.41, 33.78311, -5.952053, -0.1798452, 0.022174192, 0.0090316521}},
        {1600,
         1000,
         100,
         {1574.2, -556.01, 71.23472, 0.319781, -0.8503463, -0.005050998, 0.0083572073}},
        {1700, 1600, 1, {120, -0.9808, -0.01532, 1 / 7129.0}},
        {1800, 1700, 1, {8.83, 0.1603, -0.0059285, 0.00013336, -1 / 1174000.0}},
        {1860,
         1800,
         1,
         {13.72, -0.332447, 0.0068612, 0.0041116, -0.00037436, 0.0000121272, -0.0000001699,
          0.000000000875}},
        {1900, 1860, 1, {7.62, 0.5737, -0.251754, 0.01680668, -0.0004473624, 1 / 233174.0}},
        {1920, 1900, 1, {-2.79, 1.494119, -0.0598939, 0.0061966, -0.000197}},
        {1941, 1920, 1, {21.2, 0.84493, -0.0761, 0.0020936}},
        {1961, 1950, 1, {29.07, 0.407, -1 / 233.0, 1 / 2547.0}},
        {1986, 1975, 1, {45.45, 1.067, -1 / 260.0, -1 / 718.0}},
        {2005, 2000, 1, {63.86, 0.3345, -0.060374, 0.0017275, 0.000651814, 0.00002373599}},
        {2050, 2000, 1, {62.92, 0.32217, 0.005589}},
        {2150, 1820, 100, {-20 - 0.5628 * (2150 - y), 0, 32}},
        {always, 1820, 100, {-20, 0, 32}},
    };
    const auto& era = *std::find_if(std::begin(eras), std::end(eras),
                                    [year](const auto& e) { return year < e.until; });
    const double t = (y - era.start) / era.unit;
    double sum = 0;
    for (auto coefficient = era.coefficients.rbegin(); coefficient != era.coefficients.rend();
         ++coefficient)
        sum = sum * t + *coefficient;
    return sum;
}

// --- The instant and the place

celestialSphere::celestialSphere(double latitude, double longitude)
    : latitude(latitude), longitude(longitude) {
    setPresentTime(true);
}

void celestialSphere::nastavSouradnice(double latitude, double longitude) {
    bodies.clear();
    this->latitude = latitude;
    this->longitude = longitude;
}

void celestialSphere::setPresentTime(bool withDeltaT) {
    const double now = stage::Stage::now().device().now().sinceEpoch;  // ms
    setTime(std::int64_t(stage::rounded(now / 1000)), withDeltaT);
}

void celestialSphere::setTime(std::int64_t t, bool withDeltaT) {
    bodies.clear();
    time = t;
    julianDate = 2440587.5 + double(time) / 86400;
    deltaT = withDeltaT ? getDeltaT(time) : 0;
    julianDateDT = julianDate + deltaT / 86400;
    T = (julianDateDT - J2000) / 36525;
    tau = (julianDateDT - J2000) / 365250;
    getCorrection();
    getSiderealTime();
}

// Nutation, the nodding of the Earth's axis, by its largest terms.
void celestialSphere::getCorrection() {
    const double node =  // of the Moon's orbit
        125.04452 - 1934.136261 * T + 0.0020708 * T * T + 0.000002222 * T * T * T;
    const double sun = 280.4665 + 36000.7698 * T;  // mean longitudes
    const double moon = 218.3165 + 481267.8813 * T;
    const double obliquity =
        23.439291111 - 0.013004167 * T - 1.639e-7 * T * T + 5.036e-7 * T * T * T;

    // In seconds of arc.
    const double nodding =
        9.2 * dcos(node) + 0.57 * dcos(2 * sun) + 0.1 * dcos(2 * moon) - 0.09 * dcos(2 * node);
    const double swaying =
        -17.2 * dsin(node) - 1.32 * dsin(2 * sun) - 0.23 * dsin(2 * moon) + 0.21 * dsin(2 * node);
    obliquityEcliptic = obliquity + nodding / 3600;
    nutation = swaying / 3600;
}

void celestialSphere::getSiderealTime() {
    const double d = julianDate - J2000;
    const double centuries = d / 36525;
    siderealTime =
        fixed360(280.46061837 + 360.98564736629 * d + 0.000387933 * centuries * centuries -
                 2.58e-8 * centuries * centuries * centuries + longitude);
}

// --- The bodies

const Position& celestialSphere::get(Body body) {
    if (!bodies.contains(body)) bodies[body] = compute(body);
    return bodies[body];
}

Position celestialSphere::compute(Body body) {
    if (body == Body::Earth) return computeEarth();
    if (body == Body::Sun) return computeSun();
    if (body == Body::Moon) return computeMoon();
    return computePlanet(tablesOf(body));
}

// The sum of all series, each times its power of tau: rad, or au for a distance.
double celestialSphere::sumOf(std::span<const Series> coordinate) const {
    double sum = 0;
    double factor = 1;
    for (const Series& series : coordinate) {
        double terms = 0;
        for (const Term& term : series) terms += term.A * std::cos(term.B + term.C * tau);
        sum += terms * factor;
        factor *= tau;
    }
    return sum / 1e8;
}

Position celestialSphere::computeEarth() const {
    const Planet& tables = tablesOf(Body::Earth);
    return {.heliocentric_longitude = fixed360(sumOf(tables.L) * DEG),
            .heliocentric_latitude = 0,
            .heliocentric_radius = sumOf(tables.R)};
}

// The Sun's place is opposite to the Earth's heliocentric one, with nutation and aberration added.
Position celestialSphere::computeSun() {
    const Position& earth = get(Body::Earth);
    const double aberration = -20.4898 / earth.heliocentric_radius / 3600;
    const double opposite = earth.heliocentric_longitude + 180;
    Position sun{.longitude = fixed360(opposite + nutation + aberration), .latitude = 0};
    ecliptical2equatorial(sun);
    equatorial2horizontal(sun, sun.right_ascension, sun.declination);
    return sun;
}

Position celestialSphere::computeMoon() {
    const double T2 = T * T, T3 = T2 * T, T4 = T3 * T;
    const double L = fixed360(218.3164477 + 481267.88123421 * T - 0.0015786 * T2 + T3 / 538841 -
                              1.53e-8 * T4);  // mean longitude
    const double D = fixed360(297.8501921 + 445267.1114034 * T - 0.0018819 * T2 +
                              0.0000018319 * T3 - 8.8e-9 * T4);  // mean elongation
    // The Sun's mean anomaly.
    const double M = fixed360(357.5291092 + 35999.0502909 * T - 0.0001536 * T2 + 4.08e-8 * T3);
    const double M_ = fixed360(134.9633964 + 477198.8675055 * T + 0.0087414 * T2 +
                               0.000014347 * T3 - 6.797e-8 * T4);  // the Moon's mean anomaly
    const double F = fixed360(93.272095 + 483202.0175233 * T - 0.0036539 * T2 - 2.836e-7 * T3 +
                              T4 / 863310000);          // argument of latitude
    const double A1 = fixed360(119.75 + 131.849 * T);   // Venus's pull
    const double A2 = fixed360(53.09 + 479264.29 * T);  // Jupiter's
    const double A3 = fixed360(313.45 + 481266.484 * T);
    // Terms with the Sun's anomaly fade as the Earth's orbit grows rounder.
    const double E = 1 - 0.002516 * T - 0.0000074 * T2;

    const auto argument = [&](const MoonTerm& t) {
        return t.d * D + t.m * M + t.m_ * M_ + t.f * F;
    };
    const auto weight = [E](const MoonTerm& t) { return std::pow(E, std::abs(t.m)); };
    double l = 3958 * dsin(A1) + 1962 * dsin(L - F) + 318 * dsin(A2);  // 1e-6 degrees
    double r = 0;                                                      // 1e-3 km
    for (const MoonTerm& t : moonLongitudeAndDistance) {
        l += t.sine * weight(t) * dsin(argument(t));
        r += t.cosine * weight(t) * dcos(argument(t));
    }
    double b = -2235 * dsin(L) + 382 * dsin(A3) + 175 * dsin(A1 - F) + 175 * dsin(A1 + F) +
               127 * dsin(L - M_) - 115 * dsin(L + M_);  // 1e-6 degrees
    for (const MoonTerm& t : moonLatitude) b += t.sine * weight(t) * dsin(argument(t));

    Position moon{
        .longitude = fixed360(L + l / 1e6), .latitude = b / 1e6, .distance = 385000 + r / 1000};
    ecliptical2equatorial(moon);
    geocentric2topocentric(moon);
    equatorial2horizontal(moon, moon.topocentric_right_ascension, moon.topocentric_declination);

    const double phaseAngle = 180 - D - 6.289 * dsin(M_) + 2.1 * dsin(M) -
                              1.274 * dsin(2 * D - M_) - 0.658 * dsin(2 * D) -
                              0.214 * dsin(2 * M_) - 0.11 * dsin(D);
    const double lit = (1 + dcos(phaseAngle)) / 2;
    const Position& sun = get(Body::Sun);
    const double sunIsEast =
        dcos(sun.declination) * dsin(sun.right_ascension - moon.right_ascension);
    moon.phase = sunIsEast > 0 ? -lit : lit;
    return moon;
}

Position celestialSphere::computePlanet(const Planet& tables) {
    const double L = fixed360(sumOf(tables.L) * DEG);
    const double B = sumOf(tables.B) * DEG;
    const double R = sumOf(tables.R);
    const double earthL = get(Body::Earth).heliocentric_longitude;
    const double earthR = get(Body::Earth).heliocentric_radius;

    // Seen from the Earth: x and y in the plane of the ecliptic, z up from it.
    const double x = R * dcos(B) * dcos(L) - earthR * dcos(earthL);
    const double y = R * dcos(B) * dsin(L) - earthR * dsin(earthL);
    const double z = R * dsin(B);

    Position planet{.heliocentric_longitude = L,
                    .heliocentric_latitude = B,
                    .heliocentric_radius = R,
                    .longitude = fixed360(datan2(y, x)),
                    .latitude = datan2(z, std::sqrt(x * x + y * y)),
                    .distance = std::sqrt(x * x + y * y + z * z)};
    ecliptical2equatorial(planet);
    equatorial2horizontal(planet, planet.right_ascension, planet.declination);
    return planet;
}

// --- From one kind of coordinates to the next

void celestialSphere::ecliptical2equatorial(Position& body) const {
    const double lambda = body.longitude, beta = body.latitude, eps = obliquityEcliptic;
    body.right_ascension =
        fixed360(datan2(dsin(lambda) * dcos(eps) - dtan(beta) * dsin(eps), dcos(lambda)));
    body.declination = dasin(dsin(beta) * dcos(eps) + dcos(beta) * dsin(eps) * dsin(lambda));
}

void celestialSphere::equatorial2horizontal(Position& body, double rightAscension,
                                            double delta) const {
    const double H = siderealTime - rightAscension;  // hour angle
    const double h = dasin(dsin(latitude) * dsin(delta) + dcos(latitude) * dcos(delta) * dcos(H));
    double s = 0, c = 0;  // sine and cosine of the azimuth; none at the zenith
    if (!(dcos(h) < 1e-9)) {
        s = dcos(delta) * dsin(H) / dcos(h);
        c = (dsin(latitude) * dcos(delta) * dcos(H) - dcos(latitude) * dsin(delta)) / dcos(h);
    }
    body.height = h;
    if (s >= 0 && c >= 0) {
        body.azimuth = dasin(s);
    } else if (c < 0) {
        body.azimuth = 180 - dasin(s);
    } else if (s < 0 && c >= 0) {
        body.azimuth = 360 + dasin(s);
    } else {
        body.azimuth = 100000000;  // where sine or cosine is not a number
    }
}

// The Moon is so near that it is seen lower from the Earth's surface than from its centre.
void celestialSphere::geocentric2topocentric(Position& body) const {
    const double alpha = body.right_ascension, delta = body.declination;
    const double parallax = dasin(6378 / body.distance);
    // The observer's latitude and distance from the centre of the flattened Earth.
    const double phi = latitude - 0.1924 * dsin(2 * latitude);
    const double rho = 0.99833 + 0.00167 * dcos(2 * latitude);  // Earth radii
    const double H = siderealTime - alpha;
    double &alpha_ = body.topocentric_right_ascension, &delta_ = body.topocentric_declination;
    if (delta == 90 || phi == 0) {
        alpha_ = alpha;
        delta_ = delta - parallax * rho * dsin(-delta) * dcos(H);
    } else {
        const double gamma = datan2(dtan(phi), dcos(H));
        alpha_ = alpha - parallax * rho * dcos(phi) * dsin(H) / dcos(delta);
        delta_ = delta - parallax * rho * dsin(phi) * dsin(gamma - delta) / dsin(gamma);
    }
}

}  // namespace kit
