#include "sims/gravitation/gp_sourad_geol/earth.h"

#include <algorithm>
#include <vector>

namespace gp_sourad_geol {

using kit::Globe;
using kit::Place;
using stage::Colour;
using stage::Drawing;

namespace {

constexpr double thick = 1;  // px: lines that have a meaning of their own

// The equator and the prime meridian, each with the pin's own line. Where the two are one, it has
// the pin's colour.
void drawEquator(Drawing& pen, const Globe& globe, Place pin) {
    globe.vytvorRovnobezku(pin.latitude, pen, barva_oranzova, thick);
    if (pin.latitude != 0) globe.vytvorRovnobezku(0, pen, barva_cervena, thick);
}

void drawPrimeMeridian(Drawing& pen, const Globe& globe, Place pin) {
    if (pin.longitude != 0) globe.vytvorPolednik(0, pen, barva_cervena, thick);
    globe.vytvorPolednik(pin.longitude, pen, barva_oranzova, thick);
}

// Fills a part of a circle around the globe's middle: all of it faintly, and the part from 0 to
// `angle`.
template <class Circle>  // degrees along the circle -> place
void drawSector(Drawing& pen, const Globe& globe, Colour colour, int from, int to, double angle,
                Circle circle) {
    const auto point = [&](int degree) {
        const kit::Point3 p = globe.dejSouradnice(circle(degree));
        return stage::Point{p.x, p.y};
    };
    std::vector<stage::Point> plane, sector{{0, 0}};
    for (int i = from; i <= to; ++i) plane.push_back(point(i));
    const int direction = angle < 0 ? -1 : 1;
    for (int i = 0; i * direction <= angle * direction; i += direction) sector.push_back(point(i));
    pen.noLine()
        .fill(colour, 0.1)
        .polygon(plane)
        .endFill()
        .fill(colour, 0.3)
        .polygon(sector)
        .endFill();
}

// The longitude, around the Earth's axis.
void vytvorVysecDelka(double longitude, Drawing& pen, const Globe& globe, Colour colour) {
    drawSector(pen, globe, colour, -180, 180, longitude, [](int degree) {
        return Place{0, double(degree)};
    });
}

// The latitude, in the plane of the place's meridian.
void vytvorVysecSirka(Place place, Drawing& pen, const Globe& globe, Colour colour) {
    drawSector(pen, globe, colour, -90, 90, place.latitude, [&](int degree) {
        return Place{double(degree), place.longitude};
    });
}

}  // namespace

void nakresliZemi(Drawing& pen, const Globe& globe, const Lines& lines, Place pin, double speed) {
    // The faster it turns, the more its lines blur, so that the globe doesn't flicker.
    constexpr double blurredFrom = 8;  // degrees a frame
    constexpr Colour haze = 0xCFE3EA;  // between the land's colour and the sea's
    const auto blurred = [share = 0.75 * std::min(speed / blurredFrom, 1.0)](Colour colour) {
        return stage::mix(colour, haze, share);
    };
    const Colour grid = blurred(gridColour);
    pen.clear();
    globe.drawLand(pen);

    constexpr double tropic = 23.45, polarCircle = 66.55;  // degrees
    if (lines.tropicOfCancer) globe.vytvorRovnobezku(tropic, pen, barva_obratnik, thick);
    if (lines.tropicOfCapricorn) globe.vytvorRovnobezku(-tropic, pen, barva_obratnik, thick);
    if (lines.arcticCircle) globe.vytvorRovnobezku(polarCircle, pen, barva_seda, thick);
    if (lines.antarcticCircle) globe.vytvorRovnobezku(-polarCircle, pen, barva_seda, thick);
    for (double latitude = 10; lines.parallels && latitude <= 80; latitude += 10)
        globe.drawParallels({latitude, -latitude}, pen, grid);
    drawEquator(pen, globe, pin);
    if (lines.meridians) globe.drawMeridians(10, pen, grid);
    drawPrimeMeridian(pen, globe, pin);

    globe.drawCoast(pen, blurred(0x000000));
}

void drawAngles(Drawing& pen, const Globe& globe, Place pin) {
    pen.clear();
    drawEquator(pen, globe, pin);
    drawPrimeMeridian(pen, globe, pin);
    vytvorVysecDelka(pin.longitude, pen, globe, barva_cervena);
    vytvorVysecSirka(pin, pen, globe, barva_modra);
}

}  // namespace gp_sourad_geol
