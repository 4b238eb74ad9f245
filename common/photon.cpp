#include "common/photon.h"

#include <cmath>
#include <string>

namespace kit {

Photon::Photon(const Wave& wave) : wave(wave) {
    finger = stage::Finger::through;
    const double r = wave.radius;
    const stage::Gradient glow{.kind = stage::Gradient::radial,
                               .stops = {{0, 0xFFFFFF, 0.2}, {1, 0xFFFFFF, 0}},
                               .box = {-3 * r, -3 * r, 6 * r, 6 * r}};
    for (int i = 0; i < wave.dots; ++i) {
        stage::Item& dot = add("MCfoton" + std::to_string(i));
        dot.art.fill(0xFFFFFF, 0.7).circle(0, 0, r + 0.7).endFill();
        stage::Drawing& art = dot.add("MCbarvaFoton").art;
        art.fill(glow).circle(0, 0, 3 * r).endFill();
        art.fill(0xFFFFFF).circle(0, 0, r).endFill();
        dots.push_back(&dot);
    }
}

void Photon::zmenaVlny(stage::Colour colour, double spacing) {
    for (std::size_t i = 0; i < dots.size(); ++i) {
        (wave.upright ? dots[i]->y : dots[i]->x) = double(i) * spacing;
        dots[i]->child(0).colour = stage::ColourChange::tint(colour);
    }
}

void Photon::vlnit(double cas) {
    constexpr double prirustek = 1.0 / 24;  // s: a frame
    for (std::size_t i = 0; i < dots.size(); ++i)
        (wave.upright ? dots[i]->x : dots[i]->y) =
            wave.amplitude * std::sin(wave.speed * (cas - double(i) * prirustek));
}

}  // namespace kit
