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

void stars(stage::Module& scene) {
    int i = 0;
    for (const auto& [count, radius, alpha] : magnitudes) {
        scene.backdrop.fill(0xFFFFFF, alpha);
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
    stars(scene);
}

void squares(stage::Drawing& art, stage::Point middle, double scale) {
    constexpr double far = 1500;  // px: no screen shows more
    const double side = 50 * scale;
    art.line(1, 0xFFFFFF, 0.09);
    for (int i = -int(far / side); i * side <= far; ++i) {
        const double x = middle.x + i * side, y = middle.y + i * side;
        art.moveTo(x, middle.y - far).lineTo(x, middle.y + far);
        art.moveTo(middle.x - far, y).lineTo(middle.x + far, y);
    }
    art.noLine();
}

}  // namespace kit
