// How large things are: parts of the height of the scene that they stand in. One hundredth of it is
// 3.6 points on a phone held across, and a finger wants 40.
#pragma once

#include <algorithm>
#include <string>

#include "stage/module.h"

namespace kit {

struct Sizes {
    // A scene for a device held upright is as wide as the others are high.
    constexpr explicit Sizes(const stage::SceneSize& s) : scene(std::min(s.width, s.height)) {}
    static Sizes of(const stage::Item&);  // in the scene that the item stands in

    double scene;  // px
    double runButton = 0.11 * scene;
    double button = 0.085 * scene;     // every other one, steppers too
    double thumb = 0.07 * scene;       // of a slider
    double gap = 0.03 * scene;         // margins; between buttons and cards
    double corner = 0.025 * scene;     // of cards
    double readout = 0.045 * scene;    // letters of up to six readouts
    double label = 0.0325 * scene;     // letters of long tables, names of parts, axes
    double smallest = 0.0275 * scene;  // letters anywhere
    double curve = 0.005 * scene;      // curves, rays, arrows: what is measured
    double outline = 0.003 * scene;    // of things
    double bench = 0.85 * scene;       // benchY where one row of controls lies on the bench
};

// An opaque layer over a part of the scene: what lies below it is neither seen nor touched.
stage::Item& addCover(stage::Item& scene, const std::string& name, const stage::Rect&,
                      stage::Colour);

}  // namespace kit
