#include "stage/paint/filters.h"

#include <algorithm>
#include <cmath>

#include "stage/paint/shade.h"

namespace stage {

namespace {

constexpr int passes = 3;  // boxes one after another come close to a bell curve
constexpr double widest = 120;

// One line of pixels, `step` apart, averaged over a window of real width.
void boxBlur(std::uint32_t* first, int count, int step, double width, std::vector<float>& line) {
    const double half = (width - 1) / 2;
    const int whole = int(half);
    const float rest = float(half - whole), scale = float(1 / width);
    line.assign(std::size_t(count + 2 * (whole + 1) + 1) * 4, 0);
    const auto at = [&](int i) { return &line[std::size_t(i + whole + 1) * 4]; };
    for (int i = 0; i < count; ++i) {
        for (int c = 0; c < 4; ++c) at(i)[c] = float(first[i * step] >> 8 * c & 255);
    }
    float sum[4] = {0, 0, 0, 0};
    for (int i = -whole; i < whole; ++i) {
        if (i < count) for (int c = 0; c < 4; ++c) sum[c] += at(i)[c];
    }
    for (int i = 0; i < count; ++i) {
        std::uint32_t mixed = 0;
        const float *in = at(std::min(i + whole, count)), *before = at(i - whole - 1), *after = at(std::min(i + whole + 1, count));
        const float* out = at(i - whole);
        for (int c = 0; c < 4; ++c) {
            if (i + whole < count) sum[c] += in[c];
            const float ends = before[c] + (i + whole + 1 < count ? after[c] : 0);
            mixed |= std::uint32_t(std::clamp((sum[c] + rest * ends) * scale + 0.5f, 0.0f, 255.0f)) << 8 * c;
            sum[c] -= out[c];
        }
        first[i * step] = mixed;
    }
}

void blur(Pixels& pixels, double across, double down) {
    std::vector<float> line;
    for (int pass = 0; pass < passes; ++pass) {
        if (across > 1) for (int y = 0; y < pixels.height(); ++y) boxBlur(pixels.row(y), pixels.width(), 1, across, line);
        if (down > 1) for (int x = 0; x < pixels.width(); ++x) boxBlur(pixels.row(0) + x, pixels.height(), pixels.width(), down, line);
    }
}

void glow(Pixels& pixels, const Filter& filter, double across, double down) {
    const bool inside = filter.kind == Filter::glowInside;
    Pixels light(pixels.width(), pixels.height());
    const auto each = [&](const auto& work) {
        for (int y = 0; y < pixels.height(); ++y) {
            for (int x = 0; x < pixels.width(); ++x) work(pixels.row(y)[x], light.row(y)[x]);
        }
    };
    each([&](std::uint32_t own, std::uint32_t& lit) { lit = (inside ? 255 - (own >> 24) : own >> 24) << 24; });
    blur(light, across, down);
    each([&](std::uint32_t& own, std::uint32_t lit) {
        const double strength = std::min(double(lit >> 24) / 255 * filter.strength, 1.0) * filter.alpha;
        const std::uint32_t colour = pixel(filter.colour, strength);
        if (inside) {
            const std::uint32_t over = faded(colour, own >> 24);
            own = over + faded(own, 255 - (colour >> 24));
        } else {
            own = own + faded(colour, 255 - (own >> 24));
        }
    });
}

void recolour(Pixels& pixels, const std::array<double, 20>& m) {
    for (int y = 0; y < pixels.height(); ++y) {
        for (int x = 0; x < pixels.width(); ++x) {
            const Colour c = pixels.colour(x, y);
            const double in[4] = {double(red(c)), double(green(c)), double(blue(c)), pixels.alpha(x, y) * 255};
            int out[4];
            for (int i = 0; i < 4; ++i) {
                const double* row = m.data() + 5 * i;
                out[i] = int(std::clamp(row[0] * in[0] + row[1] * in[1] + row[2] * in[2] + row[3] * in[3] + row[4] + 0.5, 0.0, 255.0));
            }
            pixels.row(y)[x] = pixel(rgb(out[0], out[1], out[2]), out[3] / 255.0);
        }
    }
}

double wide(double blur, double scale) { return std::clamp(blur, 0.0, widest) * scale; }

}  // namespace

void apply(Pixels& pixels, const Filter& filter, double scaleX, double scaleY) {
    const double across = wide(filter.blurX, scaleX), down = wide(filter.blurY, scaleY);
    if (filter.kind == Filter::blur) blur(pixels, across, down);
    else if (filter.kind == Filter::colourMatrix) recolour(pixels, filter.matrix);
    else glow(pixels, filter, across, down);
}

int reach(const Filter& filter, double scale) {
    if (filter.kind == Filter::colourMatrix || filter.kind == Filter::glowInside) return 0;
    return int(wide(std::max(filter.blurX, filter.blurY), scale) * passes / 2) + 2;
}

}  // namespace stage
