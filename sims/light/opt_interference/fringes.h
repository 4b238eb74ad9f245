// Where light of two slits adds up: the slits, the wave and its maxima, in px of the scene.
#pragma once

#include <optional>

#include "stage/colour.h"

namespace opt_interference {

constexpr double slitsX = 150, screenX = 410;
constexpr double screenDistance = screenX - slitsX;
constexpr double topEdge = 21, bottomEdge = 450;      // of the barrier
constexpr double axisY = (topEdge + bottomEdge) / 2;  // halfway between the slits
constexpr double MEZERA = 8;                          // a slit's width
constexpr double spectrumLength = 560;

struct Slits {
    double middleHeight = 62.15;  // of the barrier's piece between the slits

    double outerHeight() const { return (bottomEdge - topEdge - 2 * MEZERA - middleHeight) / 2; }
    double middleTop() const { return topEdge + outerHeight() + MEZERA; }
    double lowerTop() const { return bottomEdge - outerHeight(); }
    double y1() const { return middleTop() - MEZERA / 2; }  // the slits' middles
    double y2() const { return lowerTop() - MEZERA / 2; }
    double spacing() const { return lowerTop() - middleTop(); }
    // Degrees from the upper slit to the screen's upper edge and to its middle.
    double UHELMIN1() const;
    double UHELMIN2() const;
};

struct Light {          // one column of the spectrum, from red at the left
    int LAMBDA;         // nm
    double wavelength;  // px, as drawn
    stage::Colour BARVA;
    stage::Colour CARA;  // the same in thin lines, paler if it is dark
};
Light lightAt(double x);
int wavelengthAt(double x);     // nm
int frequency(int nanometres);  // THz

// Places whose distances from the slits differ by `difference`, less than the slits' spacing, lie
// on a hyperbola: its distance from the axis, at x behind the slits.
double hyperbola(double difference, double spacing, double x);

// Light adds up where the distances differ by `order` wavelengths: how far from the axis that is on
// the screen, to a tenth of a px; none beyond the screen's edges.
std::optional<double> maximum(int order, double wavelength, double spacing);

}  // namespace opt_interference
