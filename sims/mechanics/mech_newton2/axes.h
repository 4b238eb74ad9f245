// Axes of the graphs: lines, ticks, grid and numbers for any range.
#pragma once

#include <vector>

#include "stage/text.h"

namespace mech_newton2 {

constexpr int posunGrafu = 60;  // px: the time zero of the graph with three value axes
constexpr stage::Colour barvaDraha = 0xFF0000, barvaRychlost = 0x0000FF, barvaZrychleni = 0xFF00FF;

class Osy {
public:
    // The origin, and the lengths of the axes.
    Osy(stage::Item& scene, stage::Point pocatek, int sirkaGrafu, int vyskaGrafu);

    void zrusCas();
    void zrusY();
    void nakresliCas(double casCelkem, int posun);  // clears, and builds the time axis
    void nakresliY(double rozsah, int posun, stage::Colour barva);  // adds a value axis
    void nakresliX();  // the time axis over coloured ticks

    double pomerCas = 1;  // px for a tenth of a second
    double pomerY = 1;    // px for a unit of the last value axis

private:
    void cislo(std::vector<stage::Item*>& pole, std::unique_ptr<stage::Item>, stage::Point);

    stage::Item& scene;
    const stage::Point pocatek;
    const int W, H;
    stage::Item &MCpaprsekGrafMaly, &MCpaprsekGraf;  // grid; lines and ticks
    std::vector<stage::Item*> poleCiselX, poleCiselY;
    stage::Item &MCcislo0, &MCcislo01, &MCcislo02, &MCcislo03;  // zeros
};

}  // namespace mech_newton2
