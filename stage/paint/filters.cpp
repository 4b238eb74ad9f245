#include "stage/paint/filters.h"

#include <algorithm>
#include <cmath>

#include "stage/paint/shade.h"

namespace stage {

namespace {

constexpr int passes = 3;  // boxes one after another come close to a bell curve
constexpr double widest = 120;

// Some lines of pixels side by side: so many numbers are worked on at once.
constexpr int lines = 4, lanes = 4 * lines;
struct Lanes {
    float v[lanes];
};

// The mean of a window of real width around each place; clear beyond the ends.
void boxBlur(const std::vector<Lanes>& from, std::vector<Lanes>& to, int count, int margin,
             double width) {
    const double half = (width - 1) / 2;
    const int whole =
        int(half);  // pixels to each side that the window holds wholly, and a part of one more
    const auto rest = float((half - whole) / width), one = float(1 / width);
    Lanes sum{};
    const Lanes* middle = from.data() + margin;
    for (int i = -whole; i < whole; ++i) {
        for (int k = 0; k < lanes; ++k) sum.v[k] += middle[i].v[k];
    }
    for (int i = 0; i < count; ++i) {
        const Lanes &in = middle[i + whole], &out = middle[i - whole],
                    &before = middle[i - whole - 1], &after = middle[i + whole + 1];
        Lanes& mean = to[std::size_t(margin + i)];
        for (int k = 0; k < lanes; ++k) {
            sum.v[k] += in.v[k];
            mean.v[k] = sum.v[k] * one + (before.v[k] + after.v[k]) * rest;
            sum.v[k] -= out.v[k];
        }
    }
}

// `count` pixels a `step` apart; the lines begin `apart` from each other.
void blurLines(std::uint32_t* first, int linesHere, std::ptrdiff_t apart, int count,
               std::ptrdiff_t step, double width) {
    thread_local std::vector<Lanes> a, b;
    const int margin = int(width / 2) + 2;
    a.assign(std::size_t(count + 2 * margin), Lanes{});
    b.assign(a.size(), Lanes{});
    for (int i = 0; i < count; ++i) {
        Lanes& to = a[std::size_t(margin + i)];
        for (int line = 0; line < linesHere; ++line) {
            const std::uint32_t p = first[line * apart + i * step];
            for (int c = 0; c < 4; ++c) to.v[4 * line + c] = float(p >> 8 * c & 255);
        }
    }
    for (int pass = 0; pass < passes; ++pass) {
        boxBlur(a, b, count, margin, width);
        a.swap(b);
    }
    for (int i = 0; i < count; ++i) {
        const Lanes& from = a[std::size_t(margin + i)];
        for (int line = 0; line < linesHere; ++line) {
            std::uint32_t p = 0;
            for (int c = 0; c < 4; ++c)
                p |= std::uint32_t(std::clamp(from.v[4 * line + c] + 0.5f, 0.0f, 255.0f)) << 8 * c;
            first[line * apart + i * step] = p;
        }
    }
}

void blur(Pixels& pixels, double across, double down, Workers& workers) {
    const int width = pixels.width(), height = pixels.height();
    const auto all = [&](int count, const auto& work) {
        workers.run((count + lines - 1) / lines,
                    [&](int i, int) { work(i * lines, std::min(lines, count - i * lines)); });
    };
    if (across > 1)
        all(height, [&](int y, int n) { blurLines(pixels.row(y), n, width, width, 1, across); });
    if (down > 1)
        all(width, [&](int x, int n) { blurLines(pixels.row(0) + x, n, 1, height, width, down); });
}

void glow(Pixels& pixels, const Filter& filter, double across, double down, Workers& workers) {
    const bool inside = filter.kind == Filter::glowInside;
    Pixels light(pixels.width(), pixels.height());
    const auto each = [&](const auto& work) {
        for (int y = 0; y < pixels.height(); ++y) {
            for (int x = 0; x < pixels.width(); ++x) work(pixels.row(y)[x], light.row(y)[x]);
        }
    };
    each([&](std::uint32_t own, std::uint32_t& lit) {
        lit = (inside ? 255 - (own >> 24) : own >> 24) << 24;
    });
    blur(light, across, down, workers);
    std::uint32_t colours[256];
    for (int i = 0; i < 256; ++i)
        colours[i] =
            pixel(filter.colour, std::min(i / 255.0 * filter.strength, 1.0) * filter.alpha);
    each([&](std::uint32_t& own, std::uint32_t lit) {
        const std::uint32_t colour = colours[lit >> 24];
        if (inside)
            own = faded(colour, own >> 24) + faded(own, 255 - (colour >> 24));
        else
            own = own + faded(colour, 255 - (own >> 24));
    });
}

void recolour(Pixels& pixels, const std::array<double, 20>& m) {
    for (int y = 0; y < pixels.height(); ++y) {
        for (int x = 0; x < pixels.width(); ++x) {
            const Colour c = pixels.colour(x, y);
            const double in[4] = {double(red(c)), double(green(c)), double(blue(c)),
                                  pixels.alpha(x, y) * 255};
            int out[4];
            for (int i = 0; i < 4; ++i) {
                const double* row = m.data() + 5 * i;
                out[i] = int(std::clamp(row[0] * in[0] + row[1] * in[1] + row[2] * in[2] +
                                            row[3] * in[3] + row[4] + 0.5,
                                        0.0, 255.0));
            }
            pixels.row(y)[x] = pixel(rgb(out[0], out[1], out[2]), out[3] / 255.0);
        }
    }
}

double wide(double blur, double scale) { return std::clamp(blur, 0.0, widest) * scale; }

}  // namespace

void apply(Pixels& pixels, const Filter& filter, double scaleX, double scaleY, Workers& workers) {
    const double across = wide(filter.blurX, scaleX), down = wide(filter.blurY, scaleY);
    if (filter.kind == Filter::blur)
        blur(pixels, across, down, workers);
    else if (filter.kind == Filter::colourMatrix)
        recolour(pixels, filter.matrix);
    else
        glow(pixels, filter, across, down, workers);
}

int reach(const Filter& filter, double scale) {
    if (filter.kind == Filter::colourMatrix) return 0;
    return int(wide(std::max(filter.blurX, filter.blurY), scale) * passes / 2) + 2;
}

}  // namespace stage
