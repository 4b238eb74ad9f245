// The pulley systems as a table: where everything hangs, how the rope runs, where the arrows stand.
//
// Points of the rope: K1 K3 K4 K5 are pulleys on the frame, L2 L3 L4 pulleys on the load, F3 F4
// free pulleys in ropes of their own; "<" is a pulley's left rim, ">" its right one, "." the hook
// below a free pulley. H1 H2 H3 are hooks on the frame, C a pin on it, LH the load's hook, U its
// anchor, T its top.
#pragma once

#include <vector>

namespace mech_kladkostroj {

// Pulleys and hooks are placed from K1 and from the top, those on the load from its middle and its
// foot.
struct Pulley {
    const char* point;
    double sirka;  // px: its width, over which the rope runs
    double x, y;   // px
    // rad, clockwise, while the balance goes on by the pulley's width: roughly as its rope runs
    double turns = 1;
};

struct Hook {  // or a pin, or an anchor
    const char* point;
    double x, y;
};

// A strand's force on the pulleys, drawn as an arrow.
struct StrandForce {
    const char* point;    // above which it stands
    double above;         // px above the middle of that pulley if it is a free one, else of L2
    double aside = 0;     // px
    double multiple = 1;  // of the pull
};

struct Plan {
    const char* name;
    double advantage;  // the load's weight is so many times the pull that holds it
    double stretch;    // px: how far the balance stretches before the load rises
    double span;       // px: of the whole system
    double k1;         // px: the x of K1, the pulley that leads to the balance
    double loadX;      // px from there to the load's middle
    std::vector<Pulley> pulleys;
    std::vector<Hook> hooks;
    const char* rope;  // strands, from point to point
    std::vector<StrandForce> strandForces;
    double bodyX = 0;           // px from the load's middle to its body
    double weightArrowX = -33;  // px from the load's middle to the arrow of its weight
    double pullArrowX = 30;     // px from the balance to the arrow of the pull
};

const std::vector<Plan>& plans();  // in the order of the strip

}  // namespace mech_kladkostroj
