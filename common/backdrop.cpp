#include "common/backdrop.h"

#include <algorithm>

#include "common/art.h"
#include "common/night.h"
#include "common/sizes.h"

namespace kit {

namespace {

struct Tones {
    stage::Colour above, below;
};

// Across the whole screen, from one y down to another. Its tones change within the scene.
void band(stage::Module& scene, double from, double to, Tones tones) {
    const double width = scene.size.width, top = std::max(from, 0.0),
                 bottom = std::min(to, scene.size.height);
    scene.backdrop.fill(stage::Gradient{.stops = {{0, tones.above}, {1, tones.below}},
                                        .box = {0, top, width, bottom - top},
                                        .turn = 90});
    scene.backdrop.rect(-beyond, from, width + 2 * beyond, to - from).endFill();
}

// What is behind things, and what they stand on, with a lit edge.
void ground(stage::Module& scene, Tones behind, Tones below, double y) {
    const double end = scene.size.height + beyond;
    scene.backdrop.clear();
    band(scene, -beyond, std::min(y, end), behind);
    if (y >= scene.size.height) return;
    band(scene, y, end, below);
    const double edge = scene.size.height / 200;
    scene.backdrop.fill(stage::mix(below.above, 0xFFFFFF, 0.25));
    scene.backdrop.rect(-beyond, y, scene.size.width + 2 * beyond, edge).endFill();
}

}  // namespace

void paper(stage::Module& scene, stage::Colour colour) {
    ground(scene, {colour, colour}, {}, beyond);
}

void room(stage::Module& scene, double benchY) {
    ground(scene, {0xFFFFFF, 0xE3EAF1}, {0xB98A5A, 0x94683C}, benchY);
}

void darkRoom(stage::Module& scene, double benchY) {
    ground(scene, {0x2B3542, 0x10161D}, {0x6B4E37, 0x3E2D20}, benchY);
}

void outdoors(stage::Module& scene, double groundY) {
    ground(scene, {0x9FD0F0, 0xF4FAFD}, {0x8CBF6A, 0x6FA34F}, groundY);
}

void space(stage::Module& scene) {
    scene.backdrop.clear();
    nightSky(scene.backdrop, scene.size.height);
}

void shadow(stage::Module& scene, stage::Point foot, double width) {
    shadow(scene.backdrop, foot, width, 0.03 * Sizes(scene.size).scene);
}

}  // namespace kit
