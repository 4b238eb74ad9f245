// The skier, who faces left, downhill. His origin lies on the snow under his boots. Each joint
// turns all that it holds, from the boots up to the poles; his far side is a second such chain.
#pragma once

#include "stage/item.h"

namespace mech_rovina {

class Skier : public stage::Item {
public:
    Skier();
    void otoc(double tuck);           // his posture: 0 upright, 1 tucked
    void setBreadth(double breadth);  // 0 at 50 kg, 1 at 150 kg: the heavier, the broader

    // Thrown into the air: his body straight, his arms flailing.
    void straighten();
    void flail();

private:
    struct Side {
        stage::Item &boot,     // with its ski
            &MClyzakvrch,      // the boot's top
            &body,             // what the ankle holds,
            &MCvrch,           // the knee,
            &MCtelo;           // and the hip
        stage::Item* MChlava;  // the head, on the near side only
        stage::Item &MCpaze,   // what the shoulder holds,
            &MCloket,          // and the elbow
            &pole;
    };
    Side build(int side);  // 1 near, 2 far

    Side farSide, nearSide;  // the far one lies below
};

}  // namespace mech_rovina
