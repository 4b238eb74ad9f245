#include "common/pointing_hand.h"

#include "common/person.h"
#include "common/sizes.h"
#include "stage/stage.h"

namespace kit {

namespace {

class PointingHand : public stage::Item {
public:
    PointingHand() { hearTouch(); }

protected:
    void touchedElsewhere() override {
        if (parent()->isPressed())
            visible = false;
        else
            hearTouch();  // nothing listened there
    }

private:
    void hearTouch() { stage::Stage::now().opened = this; }  // the next one elsewhere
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
