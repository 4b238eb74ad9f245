#include "stage/paint/filters.h"

#include <algorithm>

#include "stage/paint/shade.h"

namespace stage {

namespace {

constexpr int passes = 3;  // boxes one after another come close to a bell curve
constexpr double widest = 120;
constexpr int mostReduced = 16;  // pixels that become one; a tile's sides are multiples of it

// Bytes of several lines side by side: so many numbers are worked on at once.
constexpr int lanes = 16;
struct Lanes {
    float v[lanes];
};

// The mean of a window around each place, whose width need not be whole; clear beyond the ends.
void boxBlur(const std::vector<Lanes>& from, std::vector<Lanes>& to, int count, int margin,
             double width) {
    const double half = (width - 1) / 2;
    const int whole = int(half);  // to each side, and a part of one more
    const auto rest = float((half - whole) / width), one = float(1 / width);
    Lanes sum{};
    const Lanes* middle = from.data() + margin;
    for (int i = -whole; i < whole; ++i) {
        for (int k = 0; k < lanes; ++k) sum.v[k] += middle[i].v[k];
    }
    for (int i = 0; i < count; ++i, ++middle) {
        const Lanes &in = middle[whole], &out = middle[-whole];
        const Lanes &before = middle[-whole - 1], &after = middle[whole + 1];
        Lanes& mean = to[margin + i];
        for (int k = 0; k < lanes; ++k) {
            const float inside = sum.v[k] + in.v[k];
            mean.v[k] = inside * one + (before.v[k] + after.v[k]) * rest;
            sum.v[k] = inside - out.v[k];
        }
    }
}

// Pixels of 1 or 4 bytes, in rows.
struct Bytes {
    std::uint8_t* first;
    int each, width, height;
};

// Blurs each line along `count` pixels that are `step` bytes apart; the next line begins `apart`
// bytes on.
void blurLines(std::uint8_t* first, int each, int lines, std::ptrdiff_t apart, int count,
               std::ptrdiff_t step, double width) {
    thread_local std::vector<Lanes> from, to;
    const int margin = int(width / 2) + 2;
    from.assign(std::size_t(count + 2 * margin), Lanes{});
    to.assign(from.size(), Lanes{});
    std::ptrdiff_t lane[lanes];
    const int used = lines * each;
    for (int k = 0; k < used; ++k) lane[k] = k / each * apart + k % each;
    for (int i = 0; i < count; ++i) {
        float* v = from[margin + i].v;
        for (int k = 0; k < used; ++k) v[k] = float(first[lane[k] + i * step]);
    }
    for (int pass = 0; pass < passes; ++pass) {
        boxBlur(from, to, count, margin, width);
        from.swap(to);
    }
    for (int i = 0; i < count; ++i) {
        const float* v = from[margin + i].v;
        for (int k = 0; k < used; ++k) {  // rounding leaves no colour more than its opacity
            first[lane[k] + i * step] = std::uint8_t(std::min(v[k], v[k | (each - 1)]) + 0.5f);
        }
    }
}

void blur(const Bytes& b, double across, double down, Workers& workers) {
    const std::ptrdiff_t row = std::ptrdiff_t(b.width) * b.each;
    const int lines = lanes / b.each;
    const auto all = [&](int count, const auto& work) {
        workers.run((count + lines - 1) / lines,
                    [&](int i, int) { work(i * lines, std::min(lines, count - i * lines)); });
    };
    if (across > 1) {
        all(b.height, [&](int y, int n) {
            blurLines(b.first + y * row, b.each, n, row, b.width, b.each, across);
        });
    }
    if (down > 1) {
        all(b.width, [&](int x, int n) {
            blurLines(b.first + x * b.each, b.each, n, b.each, b.height, row, down);
        });
    }
}

void glow(Pixels& pixels, const Filter& filter, double across, double down, Workers& workers) {
    const bool inside = filter.kind == Filter::glowInside;
    const std::size_t count = std::size_t(pixels.width()) * std::size_t(pixels.height());
    std::uint32_t* const all = pixels.row(0);
    std::vector<std::uint8_t> light(count);
    for (std::size_t i = 0; i < count; ++i)
        light[i] = std::uint8_t((inside ? ~all[i] : all[i]) >> 24);
    blur({light.data(), 1, pixels.width(), pixels.height()}, across, down, workers);

    std::uint32_t colours[256];
    for (int i = 0; i < 256; ++i) {
        colours[i] =
            pixel(filter.colour, std::min(i / 255.0 * filter.strength, 1.0) * filter.alpha);
    }
    for (std::size_t i = 0; i < count; ++i) {
        const std::uint32_t own = all[i], colour = colours[light[i]];
        if (inside)
            all[i] = faded(colour, own >> 24) + faded(own, 255 - (colour >> 24));
        else if (own >> 24 < 255)
            all[i] = own + faded(colour, 255 - (own >> 24));
    }
}

void recolour(Pixels& pixels, const std::array<double, 20>& m, Workers& workers) {
    using Channels = float __attribute__((vector_size(16)));  // red, green, blue, alpha, at once
    const auto column = [&](std::size_t i) {
        return Channels{float(m[i]), float(m[5 + i]), float(m[10 + i]), float(m[15 + i])};
    };
    const Channels ofRed = column(0), ofGreen = column(1), ofBlue = column(2), ofAlpha = column(3),
                   offset = column(4) + 0.5f;
    workers.run(pixels.height(), [&](int y, int) {
        std::uint32_t* row = pixels.row(y);
        for (int x = 0; x < pixels.width(); ++x) {
            const std::uint32_t p = row[x];
            const float alpha = float(p >> 24), full = alpha > 0 ? 255 / alpha : 0;
            Channels c = ofRed * (float(p >> 16 & 255) * full) +
                         ofGreen * (float(p >> 8 & 255) * full) + ofBlue * (float(p & 255) * full) +
                         ofAlpha * alpha + offset;
            c = c > 0 ? c : Channels{};
            c = c < 255 ? c : Channels{} + 255;
            row[x] = faded(0xFF000000 | rgb(int(c[0]), int(c[1]), int(c[2])), std::uint32_t(c[3]));
        }
    });
}

// The width of a blur in pixels; `blur` is in px.
double wide(double blur, double scale) {
    constexpr double largest = 16;  // scale; beyond it nobody sees where a blur ends
    return std::min(std::max(0.0, blur), widest) * std::min(std::max(0.0, scale), largest);
}

}  // namespace

void apply(Pixels& pixels, const Filter& filter, Point scale, Reduction reduced, Workers& workers) {
    const double across = wide(filter.blurX, scale.x) / reduced.x,
                 down = wide(filter.blurY, scale.y) / reduced.y;
    if (filter.kind == Filter::blur)
        blur({reinterpret_cast<std::uint8_t*>(pixels.row(0)), 4, pixels.width(), pixels.height()},
             across, down, workers);
    else if (filter.kind == Filter::colourMatrix)
        recolour(pixels, filter.matrix, workers);
    else
        glow(pixels, filter, across, down, workers);
}

Reduction reductionFor(const std::vector<Filter>& filters, Point scale) {
    constexpr double stillWide = 8;  // pixels of the reduced picture
    const auto by = [](double width) {
        int reduced = 1;
        while (reduced < mostReduced && width / (2 * reduced) >= stillWide) reduced *= 2;
        return reduced;
    };
    Reduction all;
    int blurs = 0;
    for (const Filter& f : filters) {
        if (f.kind == Filter::colourMatrix) continue;
        if (f.kind != Filter::blur || ++blurs > 1) return {};  // a glow lies around sharp edges
        all = {by(wide(f.blurX, scale.x)), by(wide(f.blurY, scale.y))};
    }
    return all;
}

Reach reach(const Filter& filter, Point scale) {
    if (filter.kind == Filter::colourMatrix) return {};
    const auto far = [](double width) { return int(width * passes / 2) + 2; };
    return {far(wide(filter.blurX, scale.x)), far(wide(filter.blurY, scale.y))};
}

}  // namespace stage
