#include "sims/gravitation/gp_foucalt/stars.h"

#include <cmath>

#include "sims/gravitation/gp_foucalt/model.h"

namespace gp_foucalt {

namespace {

void kresliHvezdu(stage::Drawing& art) {
    art.fill(0xFFFFFF, 0.1).circle(0, 0, 2.8).endFill();
    art.fill(0xFFFFFF, 0.2).circle(0, 0, 1.5).endFill();
    art.fill(0xFFFFFF).star(0, 0, 4, 2.6, 0.8).endFill();
}

}  // namespace

Hvezdy::Hvezdy(stage::Item& plocha) {
    for (const Hvezda& h : tabulkaHvezd) {
        auto& hvezda = plocha.add<ChvezdaFoucaltExterni>("hvezda" + std::to_string(hvezdy.size()));
        hvezda.uhelVyska = stage::radians(h.rektascenze);
        hvezda.uhelSirka = stage::radians(h.deklinace);
        kresliHvezdu(hvezda.art);
        hvezdy.push_back(&hvezda);
    }
}

void Hvezdy::otocitHvezdy(double krok, double otocenoX) {
    for (ChvezdaFoucaltExterni* h : hvezdy) {
        h->uhelVyska -= stage::radians(krok);
        const double delta = h->uhelSirka, alfa = h->uhelVyska;
        const kit::Point3 bod = kit::turnedX(
            {polomerNebe * std::cos(delta) * std::cos(alfa),
             polomerNebe * std::cos(delta) * std::sin(alfa), polomerNebe * std::sin(delta)},
            180 - otocenoX);
        if (h->uhelVyska <= 0) h->uhelVyska += 2 * stage::pi;
        h->moveTo(bod.x, bod.y);
        const bool naZemi = std::hypot(bod.x, bod.y) < polomerZeme;
        h->visible = !(naZemi && bod.z > 0);
        h->alpha = naZemi ? 0.15 : 1;  // in front of it, or they would seem marks on the map
    }
}

}  // namespace gp_foucalt
