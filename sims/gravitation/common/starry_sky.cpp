#include "sims/gravitation/common/starry_sky.h"

#include <cmath>

#include "common/backdrop.h"

namespace kit {

namespace {

constexpr struct {
    int count;
    double radius;  // in thousandths of the scene's height
    double alpha;
} magnitudes[] = {{110, 1.1, 0.35}, {34, 1.6, 0.55}, {10, 2.4, 0.8}};

void stars(stage::Module& scene, stage::Colour colour) {
    int i = 0;
    for (const auto& [count, radius, alpha] : magnitudes) {
        scene.backdrop.fill(colour, alpha);
        for (int last = i + count; i < last; ++i) {
            // Steps by parts of the golden ratio scatter them evenly and without a pattern, also
            // past the edges of the scene, where a long screen shows them.
            const double x = std::fmod(i * 0.7548776662, 1) * 1.5 - 0.25;
            const double y = std::fmod(i * 0.5698402910, 1) * 1.3 - 0.15;
            scene.backdrop.circle(x * scene.size.width, y * scene.size.height,
                                  radius * scene.size.height / 1000);
        }
        scene.backdrop.endFill();
    }
}

}  // namespace

void starrySky(stage::Module& scene) {
    space(scene);
    stars(scene, 0xFFFFFF);
}

void starChart(stage::Module& scene, stage::Point middle) {
    paper(scene, 0xD3E6F4);
    const double reach = 1.15 * scene.size.height;
    scene.backdrop.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFFFFF}, {0.35, 0xF7FBFE}, {1, 0xD3E6F4}},
                        .box = {middle.x - reach, middle.y - reach, 2 * reach, 2 * reach}});
    scene.backdrop.circle(middle, reach).endFill();
    stars(scene, 0x5F86B0);
}

}  // namespace kit
