#include "sims/mechanics/mech_newton2/clock.h"

#include <string>

#include "stage/numbers.h"
#include "stage/text.h"

namespace mech_newton2 {

using stage::Drawing;
using stage::Point;

namespace {

constexpr stage::Colour displej = 0x22303D, svetlo = 0x7CF2B4;

void cislice(Drawing& art, int frame) {
    // Segments by bits: top, upper left, upper right, middle, lower left, lower right, bottom.
    constexpr int sviti[] = {0b1110111, 0b0100100, 0b1011101, 0b1101101, 0b0101110,
                             0b1101011, 0b1111011, 0b0100101, 0b1111111, 0b1101111};
    constexpr double w = 38, h = 34, tloustka = 3.6, mezera = 1.2;  // px
    constexpr Point hrany[][2] = {
        {{0, 0}, {w, 0}},     {{0, 0}, {0, h}},     {{w, 0}, {w, h}},        {{0, h}, {w, h}},
        {{0, h}, {0, 2 * h}}, {{w, h}, {w, 2 * h}}, {{0, 2 * h}, {w, 2 * h}}};
    for (int i = 0; i < 7; ++i) {
        const auto [a, b] = hrany[i];
        const Point podel = (b - a) * (1 / stage::distance(a, b));
        const Point napric{podel.y * tloustka, podel.x * tloustka};
        const Point od = a + podel * mezera, od2 = od + podel * tloustka;
        const Point po = b - podel * mezera, po2 = po - podel * tloustka;
        art.fill(svetlo, sviti[frame - 1] >> i & 1 ? 1 : 0.07)
            .polygon({od, od2 + napric, po2 + napric, po, po2 - napric, od2 - napric})
            .endFill();
    }
}

}  // namespace

Hodiny::Hodiny() {
    art.line(1.5, 0x0F161D).fill(displej).roundRect(0, 0, 300, 112, 12).endFill().noLine();
    art.fill(svetlo).circle(138, 90, 4).endFill();
    art.add(stage::outlines("s", {.size = 28, .colour = svetlo}), stage::at(264, 64));
    constexpr double mista[] = {210, 154, 84, 28};  // px
    for (int i = 0; i < 4; ++i) {
        cislo[i] = &add<stage::Film>("cislo" + std::to_string(i), 10, cislice, false);
        cislo[i]->moveTo(mista[i], 22);
    }
}

void Hodiny::napisCas(double s) {
    int setiny = int(stage::rounded(100 * s));
    for (stage::Film* cislice : cislo) {
        cislice->goTo(setiny % 10 + 1);
        setiny /= 10;
    }
}

}  // namespace mech_newton2
