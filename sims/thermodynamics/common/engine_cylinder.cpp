#include "sims/thermodynamics/common/engine_cylinder.h"

#include <cmath>

namespace kit::engine {

using stage::Item;
using stage::Point;

Crank crankAt(double turn) {
    const double theta = stage::radians(turn), sideways = arm * std::sin(theta),
                 down = arm * std::cos(theta);
    const double tilt = std::asin(sideways / rod);
    return {{-sideways, down}, stage::degrees(tilt), down - rod * std::cos(tilt)};
}

Piston::Piston(Item& scene, Item& crank, Point centre, double skirt)
    : MCpist(scene.add("MCpist")), MCojnice(scene.add("MCojnice")), centre(centre) {
    drawCrank(crank.art);
    drawPiston(MCpist.art, skirt);
    drawRod(MCojnice.art);
    // Marks: the crank's pin, the rod's other end, and where the charge ends.
    crank.add("MCbod").y = arm;
    MCojnice.add("MCbod").y = -rod;
    MCpist.add("MCbod").y = -crown - 2 * rozptyl;
    MCpist.x = centre.x;
}

double Piston::follow(double turn) {
    const Crank crank = crankAt(turn);
    MCojnice.moveTo(centre + crank.pin);
    MCojnice.rotation = crank.tilt;
    return MCpist.y = centre.y + crank.piston;
}

void Piston::spread(const Particles& charge, double width, double jitter) const {
    constexpr int columnCount = 4, rowCount = 5;
    const double left = centre.x - width / 2, top = centre.y + chargeTop,
                 height = MCpist.y - crown - rozptyl - top;
    for (int k = 0; k < pocetPar; ++k)
        charge[k]->moveTo({left + k / rowCount * width / (columnCount - 1) + scatter(jitter),
                           top + k % rowCount * height / (rowCount - 1) + scatter(jitter)});
}

Fire::Fire(Point centre, double reach, int frames, Draw draw)
    : Film(frames, std::move(draw), false) {
    moveTo(centre + Point{0, chargeTop});
    clip = stage::Rect{-halfBore, roofY - chargeTop, 2 * halfBore, reach};
    rule(1, [this] { stop(); });
}

}  // namespace kit::engine
