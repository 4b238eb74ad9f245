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

double vrchol(double nm, double stred, double sirka) {
    return std::exp(-std::pow((nm - stred) / sirka, 2));
}

// Planck's law, 1 at 760 nm.
double teplota(double nm, double kelvin) {
    constexpr double c2 = 1.4388e7;  // nm K
    const auto zareni = [kelvin](double vlna) {
        return std::pow(vlna, -5) / (std::exp(c2 / (vlna * kelvin)) - 1);
    };
    return zareni(nm) / zareni(760);
}

double sila(Lamp lampa, double nm) {  // 0..1
    switch (lampa) {
        case Lamp::zarovka:
            return 0.95 * teplota(nm, 2700);
        case Lamp::halogen:
            return 0.95 * teplota(nm, 3100);
        case Lamp::led:
            return 0.72 * vrchol(nm, 450, 14) + 0.9 * vrchol(nm, 590, 72);
        case Lamp::zarivka:  // lines of mercury, and those of three phosphors
            return 0.42 * vrchol(nm, 436, 5) + 0.28 * vrchol(nm, 488, 9) +
                   0.95 * vrchol(nm, 545, 6) + 0.24 * vrchol(nm, 584, 9) +
                   0.9 * vrchol(nm, 611, 6) + 0.12 * vrchol(nm, 650, 20) +
                   0.05 * vrchol(nm, 540, 110);
    }
    return 0;
}

}  // namespace

void kresliZari(Drawing& art, Lamp lampa) {
    constexpr Colour barvy[] = {0xFFB347, 0xD8ECFF, 0xFFE9C2, 0xFFCB75};
    const Colour barva = barvy[int(lampa)];
    art
        .fill(Gradient{
            .kind = Gradient::radial,
            .stops = {{0, barva, 0.75}, {0.3, barva, 0.32}, {0.65, barva, 0.09}, {1, barva, 0}},
            .box = {-210, -210, 420, 420}})
        .circle(0, 0, 210)
        .endFill();
}

void kresliSpektrum(Drawing& art, Lamp lampa) {
    constexpr int od = 380, po = 760;  // nm
    Gradient duha{.box = {0, 0, sirkaSpektra, vyskaSpektra}};
    // Between so few colours of light red darkens steadily, as it does to the eye.
    for (const int nm : {380, 420, 450, 475, 500, 530, 590, 610, 640, 760})
        duha.stops.push_back({double(nm - od) / (po - od), kit::getColorFromWaveLength(nm)});

    std::vector<stage::Point> obrys{{0, vyskaSpektra}};
    for (int nm = od; nm <= po; ++nm) {
        const double x = sirkaSpektra * (nm - od) / (po - od);
        obrys.push_back({x, vyskaSpektra * (1 - std::min(sila(lampa, nm), 1.0))});
    }
    obrys.push_back({sirkaSpektra, vyskaSpektra});
    art.fill(duha).polygon(obrys).endFill();
}

}  // namespace opt_svtok
