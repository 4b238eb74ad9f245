// People, all drawn in one hand. Px.
#pragma once

#include <optional>

#include "stage/drawing.h"
#include "stage/palette.h"

namespace kit {

enum class Faces { viewer, right };  // to the left: mirror the item

// A head on its neck, whose foot stands in the collar; `size` from there to the crown.
void head(stage::Drawing&, stage::Point neck, double size, Faces = Faces::viewer,
          stage::Colour hair = 0x4A3527);
// A closed hand around a place, drawn over what it holds.
void fist(stage::Drawing&, stage::Point, double size);
// A hand that points up, its fingertip at (0, 0).
void pointingHand(stage::Drawing&, double height);

struct Person {
    double height = 160;  // from the soles, which stand at (0, 0), to the crown
    Faces faces = Faces::viewer;
    stage::Colour shirt = stage::palette::accent, trousers = 0x43566E, hair = 0x4A3527;
    // Where the hands are; without a place they hang. Facing right, the left one is behind the
    // body. The elbows bend by themselves.
    std::optional<stage::Point> left, right;
    double stride = 0.1;  // from foot to foot, of the height
};
void person(stage::Drawing&, const Person&);

}  // namespace kit
