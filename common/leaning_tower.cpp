#include "common/leaning_tower.h"

#include <cmath>

#include "common/art.h"

namespace kit {

namespace {

constexpr stage::Colour marble = 0xF4EBDA, lit = 0xFFFBF2, behindArches = 0x8C7C68;

// A round storey with its arcade, its foot at y: the arches grow narrow towards its sides.
void storey(stage::Drawing& art, double y, double height, double r) {
    art.noLine().fill(stage::Gradient{.stops = {{0, marble}, {0.3, lit}, {1, 0xC2B49C}},
                                      .box = {-r, y - height, 2 * r, height}});
    art.rect(-r, y - height, 2 * r, height).endFill();
    for (int angle = -72; angle <= 72; angle += 24) {
        const double x = (r - 1) * std::sin(stage::radians(angle));
        const double half = 0.16 * r * std::cos(stage::radians(angle)), arch = y - 0.6 * height;
        art.fill(behindArches).rect(x - half, arch, 2 * half, 0.6 * height - 1).endFill();
        art.fill(behindArches).ellipse(x, arch, half, 0.18 * height).endFill();
    }
    art.line(thin, tone(marble).edge).fill(lit);  // the ledge above it
    art.roundRect(-r - 2, y - height - 1.5, 2 * r + 4, 3, 1).endFill().noLine();
}

}  // namespace

void leaningTower(stage::Drawing& art, double radius, double height) {
    constexpr int galleries = 6;
    const double ground = 0.186 * height, belfry = 0.116 * height,
                 gallery = (height - ground - belfry) / galleries;
    storey(art, 0, ground, radius);
    for (int i = 0; i < galleries; ++i) storey(art, -ground - i * gallery, gallery, radius);
    storey(art, belfry - height, belfry, 0.72 * radius);
}

}  // namespace kit
