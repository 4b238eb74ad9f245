#include "sims/mechanics/mech_newton2/hand.h"

#include <algorithm>

#include "common/art.h"

namespace mech_newton2 {

constexpr int backFrame = 5,  // until then it pushes, afterwards it draws back
    goneFrame = 14;           // and is gone

Hand::Hand(Part part) : Film(goneFrame, {}, false) {
    Item& limb = add("limb");
    limb.rotation = 38;
    if (part == fingers) {
        kit::hand(limb.art, 52);
        limb.scaleX = -1;  // a right hand seen from the other side
    } else {
        const kit::Tone sleeve = kit::tone(stage::palette::accent);
        limb.art.line(kit::edge, sleeve.edge).fill(sleeve.lit);
        limb.art.polygon({{-34, -12}, {-160, -22}, {-160, 22}, {-34, 12}}).endFill();
    }
    pose([&limb](int frame) {
        const double push = 4 * std::min(frame - 1, backFrame - 1);
        const double away = std::pow(std::max(frame - backFrame, 0), 2);
        limb.moveTo(push - 1.1 * away, -0.9 * away);
        limb.alpha = frame == goneFrame ? 0 : 1;
    });
}

}  // namespace mech_newton2
