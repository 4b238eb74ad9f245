// What both screens share: their size, alpha particles, and the source that sends these out.
#pragma once

#include <cmath>

#include "common/art.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace atom_rutheford {

constexpr double sceneWidth = 640, sceneHeight = 400;  // px

// At a distance d the nucleus pushes by odpuzovani / d^2 px a frame squared.
constexpr double odpuzovani = 2200;

struct Particle {
    stage::Point place, prirustek{14, 0};  // px, px a frame

    // A frame's flight; then the nucleus pushes it straight away from itself.
    void step(stage::Point nucleus) {
        place = place + prirustek;
        const stage::Point away = place - nucleus;
        const double d = std::hypot(away.x, away.y);
        prirustek = prirustek + away * (odpuzovani / (d * d * d));
    }
};

// A lead box, the sign of the particles `signX` px from (0, 0).
inline void drawSource(stage::Drawing& art, const stage::Rect& casing, double signX) {
    kit::plate(art, casing, 6, 0x6F7D8B);
    art.fill(0xFFD34D).circle(signX, 0, 12).endFill();
    art.addCentred(stage::formula("alpha", 19, stage::palette::ink), {signX, 0});
}

}  // namespace atom_rutheford
