#include "sims/mechanics/mech_newton2/hand.h"

#include <algorithm>

#include "common/art.h"

namespace mech_newton2 {

constexpr int odtahne = 5, zmizi = 14;  // frames: it draws back; it is gone

Ruka::Ruka(Cast cast) : Film(zmizi, {}, false) {
    Item& telo = add("telo");
    telo.rotation = 38;
    if (cast == prsty) {
        kit::hand(telo.art, 52);
        telo.scaleX = -1;  // a right hand seen from the other side
    } else {
        const kit::Tone rukav = kit::tone(stage::palette::accent);
        telo.art.line(kit::edge, rukav.edge).fill(rukav.lit);
        telo.art.polygon({{-34, -12}, {-160, -22}, {-160, 22}, {-34, 12}}).endFill();
    }
    pose([&telo](int frame) {
        const double postrk = 4 * std::min(frame - 1, odtahne - 1);
        const double pryc = std::pow(std::max(frame - odtahne, 0), 2);
        telo.moveTo(postrk - 1.1 * pryc, -0.9 * pryc);
        telo.alpha = frame == zmizi ? 0 : 1;
    });
    rule(zmizi, [this] { stop(); });
}

}  // namespace mech_newton2
