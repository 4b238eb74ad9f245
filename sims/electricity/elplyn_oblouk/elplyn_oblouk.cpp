// An electric arc between two carbon rods.
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace elplyn_oblouk {
namespace {

namespace palette = stage::palette;

constexpr int delka = 24;                      // frames
constexpr double y = 180, od = 268, po = 372;  // px: the rods' height and their tips

// A wave that comes back after the whole film, another one for each `k`.
double vlna(int snimek, int k) {
    return std::sin(2 * stage::pi * (snimek * k + 5.0 * k * k) / delka);
}

void kresliUhlik(stage::Drawing& d, double hrot, double smer) {
    const double konec = hrot - smer * 190;
    const stage::Colour studeny = 0x4A525B, zhavy = 0xFFF3C4;
    kit::plate(d, {std::min(hrot - smer * 14, konec), y - 11, 176, 22}, 3, 0x4A525B);
    d.fill(stage::Gradient{
               .stops = {{0, smer > 0 ? studeny : zhavy}, {1, smer > 0 ? zhavy : studeny}},
               .box = {std::min(hrot, hrot - smer * 44), y - 11, 44, 22}})
        .polygon({{hrot - smer * 44, y - 11},
                  {hrot - smer * 10, y - 11},
                  {hrot, y},
                  {hrot - smer * 10, y + 11},
                  {hrot - smer * 44, y + 11}})
        .endFill();
    kit::plate(d, {konec - 22, y - 24, 44, 48}, 5, palette::brass);
    kit::plate(d, {konec - 6, y + 24, 12, 130}, 3, palette::steel);
}

void kresli(stage::Drawing& d, int snimek) {
    const double zar = 210 + 14 * vlna(snimek, 7), stred = (od + po) / 2;
    d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                           .stops = {{0, 0xCFE0FF, 0.95}, {0.25, 0x9FB8FF, 0.4}, {1, 0x6F8CFF, 0}},
                           .box = {stred - zar, y - 20 - zar, 2 * zar, 2 * zar}})
        .rect(stred - zar, y - 20 - zar, 2 * zar, 2 * zar)
        .endFill();
    kit::plate(d, {60, 334, 520, 22}, 5, palette::wood);
    kresliUhlik(d, od, 1);
    kresliUhlik(d, po, -1);

    // Hot gas rises: the arc bends upward and flickers.
    for (const auto& [sirka, barva, alfa] :
         {std::tuple{34.0, 0x8FA6FF, 0.35}, {20.0, 0xC7D4FF, 0.6}, {8.0, 0xFFFFFF, 1.0}}) {
        d.line({.width = sirka, .colour = stage::Colour(barva), .alpha = alfa}).moveTo(od, y);
        for (int i = 1; i <= 16; ++i) {
            const double t = i / 16.0, klenba = 4 * t * (1 - t);
            const double chveni = 4 * vlna(snimek, 3) * std::sin(3 * stage::pi * t) +
                                  3 * vlna(snimek, 5) * std::sin(5 * stage::pi * t);
            d.lineTo(od + (po - od) * t, y - klenba * (40 + 6 * vlna(snimek, 2) + chveni));
        }
        d.noLine();
    }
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
