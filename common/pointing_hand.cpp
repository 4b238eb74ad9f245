#include "common/pointing_hand.h"

#include "common/person.h"
#include "common/sizes.h"
#include "stage/stage.h"

namespace kit {

namespace {

class PointingHand : public stage::Item {
public:
    PointingHand() { stage::Stage::now().opened = this; }  // it hears the next touch elsewhere

protected:
    void touchedElsewhere() override { visible = false; }
};

}  // namespace

stage::Item& addPointingHand(stage::Item& scene, stage::Point tip, double degrees) {
    stage::Item& hand = scene.add<PointingHand>("MCprst");
    pointingHand(hand.art, 0.15 * Sizes::of(scene).scene);
    hand.moveTo(tip);
    hand.rotation = degrees;
    hand.finger = stage::Finger::through;
    return hand;
}

}  // namespace kit
