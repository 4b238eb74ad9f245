#include "stage/paint/shade.h"

#include <algorithm>

#include "stage/paint/tile.h"

namespace stage {

namespace {

// From -1..1 each way to the gradient's box.
Transform boxOf(const Gradient& gradient) {
    const Rect& box = gradient.box;
    const double c = std::cos(radians(gradient.turn)), s = std::sin(radians(gradient.turn));
    const double w = box.width / 2, h = box.height / 2;
    return Transform::of({w * c, h * s, -w * s, h * c, box.x + w, box.y + h});
}

// The mean of each four pixels.
std::shared_ptr<const Pixels> halved(const Pixels& from) {
    const int width = (from.width() + 1) / 2, height = (from.height() + 1) / 2;
    auto half = std::make_shared<Pixels>(width, height);
    for (int y = 0; y < height; ++y) {
        const std::uint32_t *above = from.row(2 * y),
                            *below = from.row(std::min(2 * y + 1, from.height() - 1));
        for (int x = 0; x < width; ++x) {
            const int left = 2 * x, right = std::min(left + 1, from.width() - 1);
            std::uint32_t mean = 0;
            for (const int shift : {0, 8, 16, 24}) {
                const auto channel = [&](std::uint32_t p) { return p >> shift & 255; };
                mean |= (channel(above[left]) + channel(above[right]) + channel(below[left]) +
                         channel(below[right]) + 2) /
                            4
                        << shift;
            }
            half->row(y)[x] = mean;
        }
    }
    return half;
}

// The four bytes of a pixel, with room between them.
constexpr std::uint64_t bytes = 0x00FF00FF00FF00FF;
std::uint64_t apart(std::uint32_t p) { return (std::uint64_t(p) << 24 | p) & bytes; }
std::uint32_t together(std::uint64_t p) { return std::uint32_t(p >> 24 | p); }
// a at 0, b at 256
std::uint64_t blended(std::uint64_t a, std::uint64_t b, std::uint64_t part) {
    constexpr std::uint64_t half = 0x0080008000800080;
    return (a * (256 - part) + b * part + half) >> 8 & bytes;
}

// A number for each of four pixels. Compilers make single instructions of what is done with them.
using Four = float __attribute__((vector_size(16)));
using Places = std::int32_t __attribute__((vector_size(16)));
static_assert(sizeof(Four) == atOnce * sizeof(float));

Four root(Four v) {
    return Four{std::sqrt(v[0]), std::sqrt(v[1]), std::sqrt(v[2]), std::sqrt(v[3])};
}

Four within01(Four v) {  // what is no number becomes 0
    constexpr Four none{0, 0, 0, 0}, all{1, 1, 1, 1};
    v = v > none ? v : none;
    return v < all ? v : all;
}

}  // namespace

std::uint32_t pixel(Colour colour, double alpha) {
    const auto a = std::uint32_t(std::clamp(std::isnan(alpha) ? 1.0 : alpha, 0.0, 1.0) * 255 + 0.5);
    return faded(0xFF000000 | (colour & 0xFFFFFF), a);
}

Shade::Shade(const Paint& paint, const Transform& toScreen, const ColourChange& change,
             const RampOf& rampOf) {
    const Transform place = toScreen * Transform::of(paint.place);
    if (paint.gradient) {
        const Gradient& gradient = *paint.gradient;
        kind = gradient.kind == Gradient::linear ? linear : radial;
        focus = std::clamp(gradient.focus, -0.995, 0.995);
        fromScreen = (place * boxOf(gradient)).inverse();
        // A box without extent: all lies beyond its end.
        if (!fromScreen.isFinite()) fromScreen = {{0, 0, 1, 0, 0, 0, 0, 0, 1}};
        colours = rampOf(gradient.stops);
        opaque =
            std::all_of(colours->begin(), colours->end(), [](auto p) { return p >> 24 == 255; });
    } else {
        kind = picture;
        fromScreen = place.inverse();
        takePicture(*paint.pixels, change);
        if (!pixels) pixels = paint.pixels;
        const auto& m = fromScreen.m;
        exact = fromScreen.isFlat() && m[0] == 1 && m[1] == 0 && m[3] == 0 && m[4] == 1;
    }
}

Ramp rampThrough(const std::vector<Stop>& stops, const ColourChange& change) {
    Ramp ramp{};
    if (stops.empty()) return ramp;
    constexpr double last = std::tuple_size_v<Ramp> - 1;
    std::size_t i = 0;
    for (std::size_t next = 0; next <= stops.size(); ++next) {
        const Stop &a = stops[next ? next - 1 : 0], &b = stops[std::min(next, stops.size() - 1)];
        const Colour from = change.of(a.colour), to = change.of(b.colour);
        const double end = next < stops.size() ? b.at * last : last + 1;
        for (; i < ramp.size() && double(i) <= end; ++i) {
            const double part =
                b.at > a.at ? std::clamp((double(i) / last - a.at) / (b.at - a.at), 0.0, 1.0) : 0;
            ramp[i] = pixel(mix(from, to, part), a.alpha + (b.alpha - a.alpha) * part);
        }
    }
    return ramp;
}

void Shade::takePicture(const Pixels& source, const ColourChange& change) {
    if (!change.isNone()) {
        auto changed = std::make_shared<Pixels>(source);
        for (int y = 0; y < source.height(); ++y) {
            for (int x = 0; x < source.width(); ++x) {
                changed->row(y)[x] = pixel(change.of(source.colour(x, y)), source.alpha(x, y));
            }
        }
        pixels = std::move(changed);
    }
    constexpr double stillSharp = 1.5;  // pixels of the picture for one of the screen
    for (double shrink = fromScreen.scaleAt({0, 0}); shrink > stillSharp; shrink /= 2) {
        const Pixels& larger = pixels ? *pixels : source;
        if (larger.width() < 2 || larger.height() < 2) break;
        fromScreen = Transform::scaling(0.5, 0.5) * fromScreen;
        pixels = halved(larger);
    }
}

void Shade::row(double x, double y, int count, std::uint32_t* out) const {
    kind == picture ? pictureRow(x, y, count, out) : gradientRow(x, y, count, out);
}

void Shade::gradientRow(double x, double y, int count, std::uint32_t* out) const {
    const Ramp& ramp = *colours;
    // Each pixel is a step further; in perspective, all is divided by the depth.
    const auto& m = fromScreen.m;
    const auto from = [&](int row) { return float(m[row] * x + m[row + 1] * y + m[row + 2]); };
    const float beginX = from(0), beginY = from(3), beginW = from(6);
    const auto stepX = float(m[0]), stepY = float(m[3]), stepW = float(m[6]);
    const bool isFlat = fromScreen.isFlat();
    constexpr float last = std::tuple_size_v<Ramp> - 1;
    constexpr float unseen = 0.01f;  // steps of the ramp
    if (kind == linear && isFlat && std::abs(stepX) * tileWidth * last < unseen) {
        const float at = std::clamp((beginX + 1) / 2, 0.0f, 1.0f);
        std::fill(out, out + tileWidth, ramp[std::size_t(at * last + 0.5f)]);
        return;
    }
    const auto f = float(focus), rim = 1 - f * f;
    for (int i = 0; i < count; i += atOnce) {
        const Four steps = Four{0, 1, 2, 3} + float(i);
        Four px = beginX + stepX * steps, py = beginY + stepY * steps;
        if (!isFlat) {
            const Four depth = beginW + stepW * steps;
            px /= depth;
            py /= depth;
        }
        Four at;  // 0..1 along the gradient
        if (kind == linear) {
            at = (px + 1) / 2;
        } else {
            // The part of the way from the focus f through the point to the rim. With d from f to
            // the point it is 1 / s, where |f + s d| = 1.
            const Four dx = px - f, squared = dx * dx + py * py, along = f * dx;
            at = f == 0 ? root(squared) : squared / (root(along * along + squared * rim) - along);
        }
        const Places places = __builtin_convertvector(within01(at) * last + 0.5f, Places);
        for (int k = 0; k < atOnce; ++k) out[i + k] = ramp[std::size_t(places[k])];
    }
}

// The colour at a point, mixed from the four pixels around it; beyond the edges as at the edge.
std::uint32_t Shade::pictureAt(Point p) const {
    const int width = pixels->width(), height = pixels->height();
    const double x = std::clamp(p.x - 0.5, 0.0, width - 1.0),
                 y = std::clamp(p.y - 0.5, 0.0, height - 1.0);
    const int left = int(x), top = int(y), right = std::min(left + 1, width - 1);
    const auto u = std::uint32_t((x - left) * 255 + 0.5), v = std::uint32_t((y - top) * 255 + 0.5);
    const std::uint32_t *above = pixels->row(top),
                        *below = pixels->row(std::min(top + 1, height - 1));
    return faded(faded(above[left], 255 - u) + faded(above[right], u), 255 - v) +
           faded(faded(below[left], 255 - u) + faded(below[right], u), v);
}

void Shade::pictureRow(double x, double y, int count, std::uint32_t* out) const {
    const Point begin = fromScreen.map({x, y});
    const double column = std::floor(begin.x), line = std::floor(begin.y);
    constexpr double close = 1e-6;
    if (exact && std::abs(begin.x - column - 0.5) < close &&
        std::abs(begin.y - line - 0.5) < close) {
        const std::uint32_t* row = pixels->row(int(std::clamp(line, 0.0, pixels->height() - 1.0)));
        for (int i = 0; i < count; ++i)
            out[i] = row[std::clamp(int(column) + i, 0, pixels->width() - 1)];
        return;
    }
    const Point end = fromScreen.map({x + count - 1, y});
    const auto isInside = [&](Point p) {
        constexpr double edge = 0.51;
        return p.x > edge && p.y > edge && p.x < pixels->width() - edge &&
               p.y < pixels->height() - edge;
    };
    if (fromScreen.isFlat() && isInside(begin) && isInside(end)) {
        constexpr double steps = 1 << 16;  // of a pixel
        std::int64_t px = std::int64_t((begin.x - 0.5) * steps),
                     py = std::int64_t((begin.y - 0.5) * steps);
        const auto nextX = std::int64_t(fromScreen.m[0] * steps),
                   nextY = std::int64_t(fromScreen.m[3] * steps);
        if (nextX == std::int64_t(steps) && nextY == 0 && (px >> 8 & 255) == 0) {
            // Reduced only downwards: each pixel lies between the two above and below it.
            const std::uint32_t *above = pixels->row(int(py >> 16)) + (px >> 16),
                                *below = above + pixels->width();
            const std::uint64_t v = py >> 8 & 255;
            for (int i = 0; i < count; ++i)
                out[i] = together(blended(apart(above[i]), apart(below[i]), v));
            return;
        }
        for (int i = 0; i < count; ++i, px += nextX, py += nextY) {
            const std::uint32_t *above = pixels->row(int(py >> 16)) + (px >> 16),
                                *below = above + pixels->width();
            const std::uint64_t u = px >> 8 & 255, v = py >> 8 & 255;
            out[i] = together(blended(blended(apart(above[0]), apart(above[1]), u),
                                      blended(apart(below[0]), apart(below[1]), u), v));
        }
        return;
    }
    for (int i = 0; i < count; ++i) {
        const Point p = fromScreen.map({x + i, y});
        out[i] = isFinite(p) ? pictureAt(p) : 0;
    }
}

}  // namespace stage
