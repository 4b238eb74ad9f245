#include "stage/paint/blend.h"

#include <algorithm>
#include <cstring>

#include "stage/paint/shade.h"

namespace stage {

namespace {

// Four pixels, or the 16-bit halves of them. Compilers make single instructions of what is done
// with such a vector.
using Four = std::uint32_t __attribute__((vector_size(16)));
using Halves = std::uint16_t __attribute__((vector_size(16)));
static_assert(sizeof(Four) == atOnce * sizeof(std::uint32_t));

Four all(std::uint32_t value) { return Four{value, value, value, value}; }

Four load(const std::uint32_t* from) {
    Four pixels;
    std::memcpy(&pixels, from, sizeof pixels);
    return pixels;
}

void store(std::uint32_t* to, Four pixels) { std::memcpy(to, &pixels, sizeof pixels); }

// As for a single pixel. Each byte has room to grow in 16 bits.
Four faded(Four pixels, Four by) {
    const auto part = Halves(by | by << 16);
    Halves rb = Halves(pixels & 0xFF00FF) * part + 128,
           ag = Halves(pixels >> 8 & 0xFF00FF) * part + 128;
    rb = (rb + (rb >> 8)) >> 8;
    ag = (ag + (ag >> 8)) & 0xFF00;
    return Four(rb) | Four(ag);
}

// `count`: of the four, and maybe of more behind them.
void layOver(std::uint32_t* to, Four above, int count) {
    if (count < atOnce) above &= Four(Four{0, 1, 2, 3} < std::uint32_t(count));
    store(to, above + faded(load(to), 255 - (above >> 24)));
}

// `colours(i)`: of four pixels from this one on.
template <typename Colours>
void layOver(std::uint32_t* to, const std::uint8_t* cover, int count, const Colours& colours) {
    for (int i = 0; i < count; i += atOnce) {
        std::uint32_t covers;
        std::memcpy(&covers, cover + i, sizeof covers);
        if (covers == 0) continue;
        const Four parts{cover[i], cover[i + 1], cover[i + 2], cover[i + 3]};
        layOver(to + i, faded(colours(i), parts), count - i);
    }
}

int part(int a, int b) { return (a * b + 127) / 255; }

template <typename Channel>
void mixEach(std::uint32_t* to, const std::uint32_t* from, int count, const Channel& channel) {
    for (int i = 0; i < count; ++i) {
        if (from[i] == 0) continue;
        const int below = int(to[i] >> 24), above = int(from[i] >> 24),
                  alpha = above + below - part(above, below);
        std::uint32_t mixed = std::uint32_t(alpha) << 24;
        for (const int shift : {0, 8, 16}) {
            const int value =
                channel(int(to[i] >> shift & 255), int(from[i] >> shift & 255), below, above);
            mixed |= std::uint32_t(std::clamp(value, 0, alpha)) << shift;
        }
        to[i] = mixed;
    }
}

}  // namespace

void paintOver(std::uint32_t* to, std::uint32_t colour, const std::uint8_t* cover, int count) {
    layOver(to, cover, count, [colours = all(colour)](int) { return colours; });
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, const std::uint8_t* cover,
               int count) {
    layOver(to, cover, count, [colours](int i) { return load(colours + i); });
}

void paintOver(std::uint32_t* to, std::uint32_t colour, int count) {
    const Four colours = all(colour);
    if (colour >> 24 < 255) {
        for (int i = 0; i < count; i += atOnce) layOver(to + i, colours, count - i);
        return;
    }
    int i = 0;
    for (; i + atOnce <= count; i += atOnce) store(to + i, colours);
    for (; i < count; ++i) to[i] = colour;
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, int count) {
    for (int i = 0; i < count; i += atOnce) layOver(to + i, load(colours + i), count - i);
}

void blendOver(std::uint32_t* to, const std::uint32_t* from, int count, Blend blend) {
    switch (blend) {
        case Blend::normal:
            paintOver(to, from, count);
            break;
        // What both cover becomes the mode's mix, the rest stays as it is.
        case Blend::darken:
            mixEach(to, from, count, [](int b, int a, int below, int above) {
                return part(a, 255 - below) + part(b, 255 - above) +
                       std::min(part(b, above), part(a, below));
            });
            break;
        case Blend::multiply:
            mixEach(to, from, count, [](int b, int a, int below, int above) {
                return part(a, 255 - below) + part(b, 255 - above) + part(a, b);
            });
            break;
        case Blend::add:
            mixEach(to, from, count, [](int b, int a, int, int) { return a + b; });
            break;
        case Blend::screen:
            mixEach(to, from, count, [](int b, int a, int, int) { return a + b - part(a, b); });
            break;
        case Blend::subtract:
            mixEach(to, from, count, [](int b, int a, int, int) { return b - a; });
            break;
    }
}

std::uint32_t between(std::uint32_t below, std::uint32_t painted, std::uint32_t part) {
    return faded(painted, part) + faded(below, 255 - part);
}

}  // namespace stage
