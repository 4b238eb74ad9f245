// An electric arc between two carbon rods.
#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/module.h"
#include "stage/text.h"

namespace elplyn_oblouk {
namespace {

using stage::Point;
namespace palette = stage::palette;

constexpr int delka = 24;                      // frames
constexpr double y = 190, od = 256, po = 384;  // px: the rods' height and their tips
constexpr double pul = 14;                     // px: half a rod's thickness
constexpr double krater = 4;                   // px: the depth of the positive one's hollow

// A wave that comes back after the whole film, another one for each `k`.
double vlna(int snimek, int k) {
    return std::sin(2 * stage::pi * (snimek * k + 5.0 * k * k) / delka);
}

// A carbon rod, white-hot at its tip. The positive one burns hollow, the negative one to a point.
void kresliUhlik(stage::Drawing& d, double hrot, double smer, bool kladny) {
    const double konec = hrot - smer * 178;
    const stage::Colour studeny = 0x4A525B, zhavy = 0xFFFFFF;
    kit::plate(d, {std::min(hrot - smer * 14, konec), y - pul, 164, 2 * pul}, 3, studeny);
    const double hrana = kladny ? 10 : 3;  // px: half the height of its end
    std::vector<Point> obrys{{hrot - smer * 44, y - pul}, {hrot - smer * 10, y - pul},
                             {hrot, y - hrana},           {hrot, y + hrana},
                             {hrot - smer * 10, y + pul}, {hrot - smer * 44, y + pul}};
    if (kladny)
        obrys.insert(obrys.begin() + 3,
                     {{hrot - smer * krater, y - 4}, {hrot - smer * krater, y + 4}});
    d.fill(stage::Gradient{
               .stops = {{0, 0xB0603A, 0}, {0.45, 0xFF9A4A}, {0.75, 0xFFE9B0}, {1, zhavy}},
               .box = {std::min(hrot, hrot - smer * 44), y - pul, 44, 2 * pul},
               .turn = smer > 0 ? 0.0 : 180.0})
        .polygon(obrys)
        .endFill();
    constexpr double r = 40;  // px: its shine
    d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                           .stops = {{0, 0xFFFFFF, 1},
                                     {0.25, 0xFFFFFF, 0.55},
                                     {0.5, 0xDCE6FF, 0.18},
                                     {1, 0xCFE0FF, 0}},
                           .box = {hrot - r, y - r, 2 * r, 2 * r}});
    d.circle(hrot, y, r).endFill();

    kit::plate(d, {konec - 22, y - 24, 44, 48}, 5, palette::brass);
    const stage::TextFormat pismo{.size = 30, .colour = palette::ink, .bold = true};
    const char* const pol = kladny ? "+" : "−";
    const stage::TextSize velikost = stage::measure(pol, pismo);
    d.add(stage::outlines(pol, pismo),
          stage::at(konec - velikost.width / 2, y - velikost.height / 2));
    kit::plate(d, {konec - 6, y + 24, 12, 334 - y - 24}, 3, palette::steel);
}

// Hot gas rises: the flame between the tips bends upward and flickers. Its outline so many px above
// and below its core.
std::vector<Point> plamen(int snimek, double nad, double pod) {
    constexpr int dilku = 64;
    std::vector<Point> obrys(2 * dilku + 2);
    for (int i = 0; i <= dilku; ++i) {
        const double t = double(i) / dilku, klenba = std::pow(4 * t * (1 - t), 0.8);
        // So little that its top stays round.
        const double chveni = 1.2 * vlna(snimek, 3) * std::sin(3 * stage::pi * t) +
                              0.4 * vlna(snimek, 5) * std::sin(5 * stage::pi * t);
        const double x = od - krater + (po - od + krater) * t;
        const double stred = y - klenba * (56 + 6 * vlna(snimek, 2) + chveni);
        const double jadro = 4 + 3.5 * klenba;    // px: half of it
        const double sirka = 0.3 + 0.7 * klenba;  // at the tips the flame is narrow
        obrys[i] = {x, stred - jadro - nad * sirka};
        obrys[2 * dilku + 1 - i] = {x, stred + jadro + pod * sirka};
    }
    return obrys;
}

void kresliPlamen(stage::Drawing& d, int snimek) {
    constexpr int vrstev = 20;
    constexpr double okraj = 20;  // px around the core
    for (int i = vrstev; i > 0; --i) {
        const double podil = double(i) / vrstev;
        d.fill(0x8A4DFF, 0.055).polygon(plamen(snimek, 1.7 * okraj * podil, 0)).endFill();
        d.fill(stage::mix(0xEAF0FF, 0x7D93FF, podil), 0.085)
            .polygon(plamen(snimek, okraj * podil, okraj * podil))
            .endFill();
    }
    d.fill(0xFFFFFF).polygon(plamen(snimek, 0, 0)).endFill();
}

void kresli(stage::Drawing& d, int snimek) {
    const double zar = 210 + 14 * vlna(snimek, 7), stred = (od + po) / 2;
    d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                           .stops = {{0, 0xCFE0FF, 0.7}, {0.25, 0x9FB8FF, 0.35}, {1, 0x6F8CFF, 0}},
                           .box = {stred - zar, y - 56 - zar, 2 * zar, 2 * zar}})
        .rect(stred - zar, y - 56 - zar, 2 * zar, 2 * zar)
        .endFill();
    kit::plate(d, {60, 334, 520, 22}, 5, palette::wood);
    constexpr stage::Colour keMinus = 0x8A97A5;  // pale: it is seen in the dark
    d.line(4, kit::toPlus).moveTo(82, y).lineTo(-kit::beyond, y);
    d.line(4, keMinus).moveTo(558, y).lineTo(640 + kit::beyond, y).noLine();
    kresliPlamen(d, snimek);
    kresliUhlik(d, od, 1, true);
    kresliUhlik(d, po, -1, false);
}

struct Oblouk : stage::Module {
    Oblouk() : Module({640, 400}, delka) {
        kit::darkRoom(*this, 355);
        kit::shadow(*this, {320, 355}, 517);
        draw(kresli);
        play();
    }
};

}  // namespace

const stage::Registration here = stage::simulation<Oblouk>("elplyn_oblouk");

}  // namespace elplyn_oblouk
