#include "sims/waves/kv_razova_vlna/haze.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "sims/waves/common/rings.h"
#include "stage/pixels.h"

namespace kv_razova_vlna {

namespace {

constexpr double cell = 5;  // px
constexpr int columns = 288;
constexpr double startX = -400;  // px: the widest screens show so much beside the scene
constexpr double softness = 10;  // px to both sides of a ring, over which its haze ends

// The first column whose middle isn't left of x.
int columnAt(double x) {
    return int(std::clamp(std::ceil((x - startX) / cell - 0.5), 0.0, double(columns)));
}

}  // namespace

Haze::Haze(double top, double bottom)
    : top(top),
      bottom(bottom),
      rows(int((bottom - top) / cell)),
      amounts(std::size_t(rows * columns)),
      left(columns) {}

void Haze::add(stage::Point centre, double radius, double strength) {
    radius -= softness;  // none of it lies before the front
    left = std::min(left, columnAt(centre.x - radius - softness - cell));
    right = std::max(right, columnAt(centre.x + radius + softness + cell));
    for (int row = 0; row < rows; ++row) {
        const double y = top + cell * (row + 0.5) - centre.y;
        // How far to the side a circle is at this height.
        const auto reach = [y](double r) { return r > std::abs(y) ? std::sqrt(r * r - y * y) : 0; };
        const double outer = reach(radius + softness), inner = reach(radius - softness);
        for (const auto& [from, to] : {std::pair{-outer, -inner}, std::pair{inner, outer}}) {
            const int end = columnAt(centre.x + to);
            for (int i = columnAt(centre.x + from); i < end; ++i) {
                const double x = startX + cell * (i + 0.5) - centre.x;
                const double off = std::abs(std::sqrt(x * x + y * y) - radius);
                amounts[row * columns + i] += float(strength * std::max(0.0, 1 - off / softness));
            }
        }
    }
}

void Haze::draw(stage::Drawing& pen) const {
    if (left >= right) return;
    const auto picture = std::make_shared<stage::Pixels>(right - left, rows);
    for (int row = 0; row < rows; ++row) {
        for (int i = left; i < right; ++i) {
            // The more there already is, the less darker a ring makes it.
            const double opacity = 1 - 1 / (1 + 0.35 * amounts[row * columns + i]);
            picture->row(row)[i - left] =
                unsigned(255 * opacity + 0.5) << 24 | stage::mix(0, kit::ringBlue, opacity);
        }
    }
    pen.image(picture, {startX + cell * left, top, cell * (right - left), bottom - top});
}

}  // namespace kv_razova_vlna
