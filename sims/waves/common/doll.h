// The doll that hangs below a helicopter, in a helmet and a harness.
#pragma once

#include "stage/drawing.h"

namespace kit {

// Places of its joints, px. It hangs from its harness's ring at (0, 0).
struct DollPose {
    stage::Point head, neck, hips;
    struct Limb {
        stage::Point bend, end;  // elbow and hand, knee and foot
    };
    Limb farArm, farLeg, nearLeg, nearArm;
    stage::Point flare;   // where the smoke leaves the flare
    bool inHand = false;  // in its near hand; else it is on its near foot
};
void doll(stage::Drawing&, const DollPose&);

}  // namespace kit
