// Where light of two slits adds up: the slits, the wave and its maxima, in px of the scene.
#pragma once

#include <optional>

#include "stage/colour.h"

namespace opt_interference {

constexpr double xSterbin = 150, xStinitka = 410;  // the slits, the screen
constexpr double vzdalenostStinitka = xStinitka - xSterbin;
constexpr double horniOkraj = 21, dolniOkraj = 450;    // of the barrier
constexpr double osa = (horniOkraj + dolniOkraj) / 2;  // halfway between the slits
constexpr double MEZERA = 8;                           // a slit's width
constexpr double paleta = 560;                         // the spectrum's length

struct Sterbiny {
    double stred = 62.15;  // height of the barrier's piece between the slits

    double vyskaKrajni() const { return (dolniOkraj - horniOkraj - 2 * MEZERA - stred) / 2; }
    double vrchStredni() const { return horniOkraj + vyskaKrajni() + MEZERA; }
    double vrchDolni() const { return dolniOkraj - vyskaKrajni(); }
    double y1() const { return vrchStredni() - MEZERA / 2; }  // the slits' middles
    double y2() const { return vrchDolni() - MEZERA / 2; }
    double rozestup() const { return vrchDolni() - vrchStredni(); }
    // Degrees from the upper slit to the screen's upper edge and to its middle.
    double UHELMIN1() const;
    double UHELMIN2() const;
};

struct Svetlo {     // one column of the spectrum, from red at the left
    int LAMBDA;     // nm
    int frekvence;  // THz
    double vlna;    // the drawn wavelength, px
    stage::Colour BARVA;
    stage::Colour CARA;  // the same in thin lines, paler if it is dark
};
Svetlo svetlo(double x);
int vlnovaDelka(double x);     // nm
int frekvence(int nanometry);  // THz

// How far from the axis the light of both slits differs by `rad` wavelengths, to a tenth of a px;
// none where no such place lies on the screen.
std::optional<double> maximum(int rad, double vlna, double rozestup);

}  // namespace opt_interference
