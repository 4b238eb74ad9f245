// Axes of the graphs: lines, ticks, grid and numbers for any range.
#pragma once

#include <vector>

#include "sims/mechanics/mech_newton2/art.h"
#include "stage/text.h"

namespace mech_newton2 {

constexpr int posunGrafu = 60;  // px from the origin to time 0 in the graph with three value axes
// Of distance, speed and acceleration.
constexpr stage::Colour barvaDraha = 0xFF0000, barvaRychlost = 0x0000FF,
                        barvaZrychleni = art::accelerationColour;

class Axes {
public:
    // The origin, and the lengths of the axes.
    Axes(stage::Item& scene, stage::Point origin, int sirkaGrafu, int vyskaGrafu);

    void zrusCas();  // wipes off all lines, and the numbers of the time axis,
    void zrusY();    // and those of the value axes
    void nakresliCas(double casCelkem, int offset);  // the time axis
    // A value axis. A black one is the only one, and has a grid.
    void nakresliY(double range, int offset, stage::Colour colour);
    void nakresliX();  // the time axis once more, over coloured ticks

private:
    void addNumber(std::vector<stage::Item*>& numbers, std::unique_ptr<stage::Item>, stage::Point);

    stage::Item& scene;
    const stage::Point origin;
    const int width, height;
    stage::Item &MCpaprsekGrafMaly, &MCpaprsekGraf;    // grid; lines and ticks
    std::vector<stage::Item*> poleCiselX, poleCiselY;  // the numbers at the ticks
    stage::Item &MCcislo0,                             // the zero of a single value axis
        &MCcislo01, &MCcislo02, &MCcislo03;            // the zeros of three value axes
};

}  // namespace mech_newton2
