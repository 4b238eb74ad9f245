// The strength of a field of gravity at a point that the finger moves about. Each touch leaves the
// arrow there, so that many of them show the whole field.
#pragma once

#include <vector>

#include "stage/controls/button.h"

namespace kit {

class FieldArrow {
public:
    explicit FieldArrow(stage::Item& scene);
    void addButton();  // that wipes off the arrows left behind; last, so that nothing covers it
    void setLength(double px);
    void leave();  // a copy of the arrow, as it is now
    // The nearest place for a handle's middle that is on the scene, neither under the button or the
    // app's strip nor on the card with the readouts.
    stage::Point freePlace(stage::Point, const stage::Rect& card) const;

    static constexpr double length = 70;  // px, on the Earth's surface
    stage::Item &MCcara, &MCsipka;        // the shaft's origin is its start, the head's is its tip

private:
    void tlacitkoKlik();

    stage::Item& scene;
    std::vector<stage::Item*> poleObjektu;  // a shaft and a head for each touch
};

}  // namespace kit
