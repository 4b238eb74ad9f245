// What the three pictures of the crystal have in common.
#pragma once

#include "common/sizes.h"
#include "common/view3d.h"
#include "stage/module.h"

namespace pol_kremik {

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};
constexpr stage::Point middle{320, 200};

constexpr double polomerAtom = 12;      // px
constexpr double mrizkaKonstanta = 50;  // px: a quarter of the cell's edge

constexpr stage::Colour bondColour = 0xFF9900;
constexpr stage::Colour edgeColour = 0x99D9EA;
constexpr double hairline = 0.8;  // px: as thin as can still be seen from afar

constexpr double otoceniX0 = -78, otoceniZ0 = 69;  // degrees: the view at first

// How the single cell was turned; it stays so while the other pictures are shown.
struct Turn {
    double otoceniX = otoceniX0;
    double otoceniZ = otoceniZ0;
    friend bool operator==(const Turn&, const Turn&) = default;
};

}  // namespace pol_kremik
