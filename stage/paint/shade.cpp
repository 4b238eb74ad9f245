#include "stage/paint/shade.h"

#include <algorithm>

namespace stage {

namespace {

constexpr int steps = std::tuple_size_v<Ramp>;

// From -1..1 each way to the gradient's box.
Transform boxOf(const Gradient& gradient) {
    const Rect& box = gradient.box;
    const double c = std::cos(radians(gradient.turn)), s = std::sin(radians(gradient.turn));
    const double w = box.width / 2, h = box.height / 2;
    return Transform::of({w * c, h * s, -w * s, h * c, box.x + w, box.y + h});
}

std::shared_ptr<const Pixels> recoloured(std::shared_ptr<const Pixels> pixels, const ColourChange& change) {
    if (change.none()) return pixels;
    auto changed = std::make_shared<Pixels>(*pixels);
    for (int y = 0; y < changed->height(); ++y) {
        for (int x = 0; x < changed->width(); ++x) {
            changed->row(y)[x] = pixel(change.of(pixels->colour(x, y)), pixels->alpha(x, y));
        }
    }
    return changed;
}

}  // namespace

std::shared_ptr<const Ramp> rampOf(const Gradient& gradient, const ColourChange& change) {
    Ramp ramp{};
    if (gradient.stops.empty()) return std::make_shared<const Ramp>(ramp);
    std::size_t next = 0;
    for (int i = 0; i < steps; ++i) {
        const double at = double(i) / (steps - 1);
        while (next < gradient.stops.size() && gradient.stops[next].at <= at) ++next;
        const Stop& a = gradient.stops[next ? next - 1 : 0];
        const Stop& b = gradient.stops[std::min(next, gradient.stops.size() - 1)];
        const double part = b.at > a.at ? std::clamp((at - a.at) / (b.at - a.at), 0.0, 1.0) : 0;
        ramp[std::size_t(i)] = pixel(change.of(mix(a.colour, b.colour, part)), a.alpha + (b.alpha - a.alpha) * part);
    }
    return std::make_shared<const Ramp>(ramp);
}

std::uint32_t pixel(Colour colour, double alpha) {
    const auto a = std::uint32_t(std::clamp(std::isnan(alpha) ? 1.0 : alpha, 0.0, 1.0) * 255 + 0.5);
    return faded(0xFF000000 | (colour & 0xFFFFFF), a);
}

Shade::Shade(Colour colour, double alpha) : one(pixel(colour, alpha)) {}

Shade::Shade(const FillStyle& style, const Transform& toScreen, const ColourChange& change) {
    if (!style.gradient) {
        one = pixel(change.of(style.colour), style.alpha);
        return;
    }
    const Gradient& gradient = *style.gradient;
    kind = gradient.kind == Gradient::linear ? linear : radial;
    fromScreen = (toScreen * Transform::of(style.gradientPlace) * boxOf(gradient)).inverse();
    focus = std::clamp(gradient.focus, -0.995, 0.995);
    ramp = change.none() ? style.ramp : rampOf(gradient, change);
}

Shade::Shade(std::shared_ptr<const Pixels> source, const Transform& place, const ColourChange& change)
    : kind(picture), fromScreen(place.inverse()), pixels(recoloured(std::move(source), change)) {
    const double shrink = fromScreen.scaleAt({0, 0});
    samples = std::clamp(int(std::ceil(shrink - 0.3)), 1, 8);
    const auto whole = [](double v) { return std::abs(v - std::round(v)) < 1e-9; };
    exact = place.isFlat() && place.m[0] == 1 && place.m[1] == 0 && place.m[3] == 0 && place.m[4] == 1 &&
            whole(place.m[2]) && whole(place.m[5]);
}

void Shade::fade(double alpha) {
    opacity = std::uint32_t(std::clamp(alpha, 0.0, 1.0) * opacity + 0.5);
    if (kind == plain) one = faded(one, opacity), opacity = 255;
}

// Between the four pixels around a point; clear beyond the edges.
std::uint32_t Shade::image(double x, double y) const {
    x -= 0.5, y -= 0.5;
    const double fx = std::floor(x), fy = std::floor(y);
    if (!(fx >= -1 && fy >= -1 && fx < pixels->width() && fy < pixels->height())) return 0;
    const int ix = int(fx), iy = int(fy);
    const auto at = [&](int px, int py) {
        return px < 0 || py < 0 || px >= pixels->width() || py >= pixels->height() ? 0u : pixels->row(py)[px];
    };
    const auto u = std::uint32_t((x - fx) * 255 + 0.5), v = std::uint32_t((y - fy) * 255 + 0.5);
    const std::uint32_t above = faded(at(ix, iy), 255 - u) + faded(at(ix + 1, iy), u);
    const std::uint32_t below = faded(at(ix, iy + 1), 255 - u) + faded(at(ix + 1, iy + 1), u);
    return faded(above, 255 - v) + faded(below, v);
}

void Shade::row(int x, int y, int count, std::uint32_t* out) const {
    if (kind == plain) {
        std::fill(out, out + count, one);
        return;
    }
    if (exact) {
        const int fromX = x + int(std::round(fromScreen.m[2])), fromY = y + int(std::round(fromScreen.m[5]));
        for (int i = 0; i < count; ++i) {
            const bool inside = fromX + i >= 0 && fromX + i < pixels->width() && fromY >= 0 && fromY < pixels->height();
            out[i] = inside ? pixels->row(fromY)[fromX + i] : 0;
        }
    } else if (kind == picture) {
        for (int i = 0; i < count; ++i) {
            std::uint32_t sum[4] = {0, 0, 0, 0};
            for (int k = 0; k < samples * samples; ++k) {
                const Point p = fromScreen.map({x + i + (k % samples + 0.5) / samples, y + (k / samples + 0.5) / samples});
                const std::uint32_t colour = image(p.x, p.y);
                for (int c = 0; c < 4; ++c) sum[c] += colour >> 8 * c & 255;
            }
            const std::uint32_t n = std::uint32_t(samples * samples);
            out[i] = 0;
            for (int c = 0; c < 4; ++c) out[i] |= (sum[c] + n / 2) / n << 8 * c;
        }
    } else if (kind == linear && fromScreen.isFlat()) {
        const float last = steps - 1, perPixel = float(fromScreen.m[0] / 2 * last);
        const float start = float((fromScreen.map({x + 0.5, y + 0.5}).x + 1) / 2 * last + 0.5);
        const Ramp& colours = *ramp;
        if (std::abs(perPixel) * float(count) < 0.01f) {
            std::fill(out, out + count, colours[std::size_t(std::clamp(start, 0.0f, last))]);
        } else {
            for (int i = 0; i < count; ++i) out[i] = colours[std::size_t(std::clamp(start + perPixel * float(i), 0.0f, last))];
        }
    } else {
        for (int i = 0; i < count; ++i) {
            const Point p = fromScreen.map({x + i + 0.5, y + 0.5});
            double t;
            if (kind == linear) {
                t = (p.x + 1) / 2;
            } else if (focus == 0) {
                t = std::sqrt(p.x * p.x + p.y * p.y);
            } else {
                // The part of the way from the focus through the point to the rim.
                const double dx = p.x - focus, length = dx * dx + p.y * p.y, along = focus * dx;
                const double rest = -along + std::sqrt(along * along + length * (1 - focus * focus));
                t = rest > 0 ? length / rest : 0;
            }
            out[i] = (*ramp)[std::size_t(t > 0 ? std::min(t, 1.0) * (steps - 1) + 0.5 : 0)];
        }
    }
    if (opacity < 255) {
        for (int i = 0; i < count; ++i) out[i] = faded(out[i], opacity);
    }
}

}  // namespace stage
