#include "sims/waves/kv_zvuk/graph.h"

#include <cmath>

#include "common/art.h"

namespace kv_zvuk {

using stage::Drawing;
using stage::pi;

constexpr stage::Colour waveColour = 0xFF0000;
constexpr double step = 0.1;  // rad between points of a curve

void nakresliGraf(Drawing& pen, Source vlna, unsigned frekvence, double phase, double A) {
    const double pomer = sirkaPlatna / (2 * pi * frekvence / A440);  // px a radian
    const auto x = [&](double angle) { return pomer * (angle - phase); };
    pen.clear();
    pen.line(kit::strong, waveColour);
    switch (vlna) {
        case sinus:
            pen.moveTo(0, -A * std::sin(phase));
            for (double angle = phase; x(angle) < sirkaPlatna;) {
                angle += step;
                pen.lineTo(x(angle), -A * std::sin(angle));
            }
            break;
        case obdelnik:
            pen.moveTo(x(0), A);
            for (int k = 0; x(pi * k) < sirkaPlatna; ++k) {
                const double y = k % 2 == 0 ? -A : A;
                pen.lineTo(x(pi * k), y).lineTo(x(pi * (k + 1)), y);
            }
            break;
        case puls:
            pen.moveTo(0, A).lineTo(sirkaPlatna, A);
            for (int k = 0; x(2 * pi * k) < sirkaPlatna; ++k)
                pen.moveTo(x(2 * pi * k), A).lineTo(x(2 * pi * k), -A);
            break;
        case pila:
            pen.moveTo(x(0), A);
            for (int k = 1; x(2 * pi * (k - 1)) < sirkaPlatna; ++k) {
                pen.lineTo(x(2 * pi * k), -A).lineTo(x(2 * pi * k), A);
            }
            break;
        case microphone:
            break;
    }
}

void drawIcon(Drawing& art, Source vlna, stage::Colour colour) {
    art.clear();
    art.noLine().fill(0, 0).rect(-6, -38, 92, 56).endFill();  // what a finger may touch
    art.line(kit::strong, colour).moveTo(0, 0);
    switch (vlna) {
        case sinus:
            for (int i = 0; i <= 80; ++i) art.lineTo(i, -20 * std::sin(2 * pi * i / 80));
            break;
        case obdelnik:
            art.path("M0 0 H10 V-20 H30 V0 H50 V-20 H70 V0 H80");
            break;
        case puls:
            art.path("M0 0 H80 M10 0 V-20 M30 0 V-20 M50 0 V-20 M70 0 V-20");
            break;
        case pila:
            art.path("M0 0 H10 L30 -20 V0 L50 -20 V0 L70 -20 V0 H80");
            break;
        case microphone:
            break;
    }
}

}  // namespace kv_zvuk
