#include "sims/light/opt_svtok/lamps.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/colours.h"

namespace opt_svtok {

using kit::Lamp;
using stage::Colour;
using stage::Drawing;
using stage::Gradient;

namespace {

// A bell around a wavelength, 1 high.
double peak(double nm, double middle, double width) {
    return std::exp(-std::pow((nm - middle) / width, 2));
}

// Planck's law, 1 at the longest wavelength shown.
double planck(double nm, double kelvin) {
    constexpr double c2 = 1.4388e7;  // nm K
    const auto radiation = [kelvin](double wavelength) {
        return std::pow(wavelength, -5) / (std::exp(c2 / (wavelength * kelvin)) - 1);
    };
    return radiation(nm) / radiation(longest);
}

// The height of a lamp's spectrum at a wavelength, 0 to 1.
double strength(Lamp lamp, double nm) {
    switch (lamp) {
        case Lamp::incandescent:
            return 0.95 * planck(nm, 2700);
        case Lamp::halogen:
            return 0.95 * planck(nm, 3100);
        case Lamp::led:
            return 0.72 * peak(nm, 450, 14) + 0.9 * peak(nm, 590, 72);
        case Lamp::fluorescent:  // lines of mercury, and those of three phosphors
            return 0.42 * peak(nm, 436, 5) + 0.28 * peak(nm, 488, 9) + 0.95 * peak(nm, 545, 6) +
                   0.24 * peak(nm, 584, 9) + 0.9 * peak(nm, 611, 6) + 0.12 * peak(nm, 650, 20) +
                   0.05 * peak(nm, 540, 110);
    }
    return 0;
}

}  // namespace

void drawGlow(Drawing& art, Lamp lamp) {
    constexpr Colour colours[] = {0xFFB347, 0xD8ECFF, 0xFFE9C2, 0xFFCB75};
    const Colour colour = colours[int(lamp)];
    art
        .fill(Gradient{
            .kind = Gradient::radial,
            .stops = {{0, colour, 0.75}, {0.3, colour, 0.32}, {0.65, colour, 0.09}, {1, colour, 0}},
            .box = {-210, -210, 420, 420}})
        .circle(0, 0, 210)
        .endFill();
}

void drawSpectrum(Drawing& art, Lamp lamp) {
    Gradient rainbow{.box = {0, 0, spectrumWidth, spectrumHeight}};
    // With so few stops red darkens steadily, as it does to the eye.
    for (const int nm : {380, 420, 450, 475, 500, 530, 590, 610, 640, 760})
        rainbow.stops.push_back({spectrumX(nm) / spectrumWidth, kit::getColorFromWaveLength(nm)});

    std::vector<stage::Point> outline{{0, spectrumHeight}};
    for (int nm = shortest; nm <= longest; ++nm)
        outline.push_back(
            {spectrumX(nm), spectrumHeight * (1 - std::min(strength(lamp, nm), 1.0))});
    outline.push_back({spectrumWidth, spectrumHeight});
    art.fill(rainbow).polygon(outline).endFill();
}

}  // namespace opt_svtok
