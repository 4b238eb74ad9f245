// People, all drawn in one hand. Px.
#pragma once

#include <array>
#include <optional>

#include "stage/drawing.h"
#include "stage/palette.h"

namespace kit {

enum class Faces { viewer, right };  // to the left: mirror the item

struct Looks {
    stage::Colour hair = 0x4A3527, skin = stage::palette::skin, skinEdge = 0xB98A62,
                  mouth = 0x9C4A3C;
    bool longHair = false;
};
// Pupils meet all kinds of people, who do all kinds of things.
inline constexpr std::array<Looks, 4> people{
    {{},
     {.hair = 0x9A5B2E, .longHair = true},
     {.hair = 0x1F1A17, .skin = 0x9D6847, .skinEdge = 0x6B4029, .mouth = 0x4A1712},
     {.skin = 0xC99468, .skinEdge = 0x8E6040, .mouth = 0x7A2E24, .longHair = true}}};

// A head on its neck, whose foot stands in the collar; `size` from there to the crown.
void head(stage::Drawing&, stage::Point neck, double size, Faces = Faces::viewer,
          const Looks& = {});
// A closed hand around a place, drawn over what it holds.
void fist(stage::Drawing&, stage::Point, double size, const Looks& = {});
// A hand that points up, its fingertip at (0, 0).
void pointingHand(stage::Drawing&, double height);

struct Person {
    double height = 160;  // from the soles, which stand at (0, 0), to the crown
    Faces faces = Faces::viewer;
    stage::Colour shirt = stage::palette::accent, trousers = 0x43566E;
    Looks looks;
    // Where the hands are; without a place they hang. Facing right, the left one is behind the
    // body. The elbows bend by themselves.
    std::optional<stage::Point> left, right;
    double stride = 0.1;  // from foot to foot, of the height
};
void person(stage::Drawing&, const Person&);

}  // namespace kit
