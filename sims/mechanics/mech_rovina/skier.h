// The skier, who faces left, downhill. His origin lies on the snow under his boots. Each joint
// turns all that it holds, so that he crouches by seven angles; a second chain is his far side.
#pragma once

#include "stage/item.h"

namespace mech_rovina {

class Skier : public stage::Item {
public:
    Skier();
    void otoc(double tuck);           // 0 upright, 1 tucked
    void setBreadth(double breadth);  // 0 at 50 kg, 1 at 150 kg: the heavier, the broader; upright

    // Thrown into the air: his body straight, his arms flailing.
    void straighten();
    void flail();

private:
    // The boot with its ski, the boot's top, and what the ankle holds, the knee and the hip; the
    // head; what the shoulder holds and the elbow.
    struct Side {
        stage::Item &boot, &MClyzakvrch, &body, &MCvrch, &MCtelo;
        stage::Item* MChlava;
        stage::Item &MCpaze, &MCloket, &pole;
    };
    Side build(int side);

    Side farSide, nearSide;  // the far one lies below
};

}  // namespace mech_rovina
