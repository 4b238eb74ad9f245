// The pulley systems as a table: where everything hangs, how the rope runs, where the arrows stand.
//
// Points of the rope: K1 K3 K4 K5 are pulleys on the frame, L2 L3 L4 pulleys on the load, F3 F4
// free pulleys in ropes of their own; "<" is a pulley's left rim, ">" its right one, "." the hook
// below a free pulley. H1 H2 H3 are hooks on the frame, C a pin on it, LH the load's hook, U its
// anchor, T its top.
#pragma once

#include <vector>

namespace mech_kladkostroj {

struct Kladka {
    const char* bod;
    double sirka;    // px: over which the rope runs
    double x, y;     // px from the pulley that leads to the balance, and from the top
    double otaceni;  // turns clockwise for each turn of a wheel of its width on that rope
};

struct Zaves {  // a hook, a pin or an anchor, as the pulleys; on the load: from its middle and its
                // foot
    const char* bod;
    double x, y;
};

struct Sipka {            // a strand's force on the pulleys
    const char* misto;    // the point above which it stands
    double posun;         // px aside
    const char* skupina;  // the pulley whose height it follows
    double nad;           // px above that pulley's middle
    double nasobek = 1;   // of the pull
};

struct Kladkostroj {
    const char* jmeno;
    double pomer;      // the load's weight is so many times the pull that holds it
    double zdvihSily;  // px: how far the balance stretches before the load rises
    double sirka;      // px: of the whole system
    double k1;         // px: where the pulley that leads to the balance hangs
    double zavazi;     // px from there to the load's middle
    std::vector<Kladka> kladky;
    std::vector<Zaves> zavesy;
    const char* lano;  // strands, from point to point
    std::vector<Sipka> sipky;
    double telo = 0;      // px from the load's middle to its body
    double modra = -33;   // px from the load's middle to the arrow of its weight
    double cervena = 30;  // px from the balance to the arrow of the pull
};

const std::vector<Kladkostroj>& kladkostroje();  // in the order of the strip

}  // namespace mech_kladkostroj
