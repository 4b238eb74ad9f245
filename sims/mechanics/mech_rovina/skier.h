// The skier, who faces left, downhill. His origin lies on the snow under his boots. Each joint
// turns all that it holds, so that he crouches by seven angles; a second chain is his far side.
#pragma once

#include "stage/item.h"

namespace mech_rovina {

class Lyzar : public stage::Item {
public:
    Lyzar();
    void otoc(double drep);         // 0 upright, 1 tucked
    void nastavVelikost(double r);  // 0 at 50 kg, 1 at 150 kg: the heavier, the broader; upright

    // In the air: thrown forward, arms and trunk let go.
    void vykloub();
    void mavni();

private:
    // Boots and ski, and what stands on them: knee, hip, shoulder, elbow.
    struct Strana {
        stage::Item &MClyzak, &MClyzakvrch, &MCvse, &MCvrch, &MCtelo;
        stage::Item* MChlava;
        stage::Item &MCpaze, &MCloket, &hulka;
    };
    Strana postav(int cislo);

    Strana druha, prvni;  // the far side lies below
};

}  // namespace mech_rovina
