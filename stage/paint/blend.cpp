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

// Where fewer than four are left, the others become 0.
Four onlyFirst(int left, Four pixels) {
    return left < atOnce ? pixels & Four(Four{0, 1, 2, 3} < std::uint32_t(left)) : pixels;
}

// `left`: how many pixels there are still to paint, these four included.
void layOver(std::uint32_t* to, Four above, int left) {
    above = onlyFirst(left, above);
    constexpr std::uint64_t opaque = 0xFF000000FF000000;
    std::uint64_t pairs[2];
    std::memcpy(pairs, &above, sizeof above);
    if ((pairs[0] & pairs[1] & opaque) != opaque) above += faded(load(to), 255 - (above >> 24));
    store(to, above);
}

// `colours(i)`: the colours of four pixels, from number i on.
template <typename Colours>
void layOver(std::uint32_t* to, const std::uint8_t* cover, int count, const Colours& colours) {
    for (int i = 0; i < count; i += atOnce) {
        std::uint32_t covers;
        std::memcpy(&covers, cover + i, sizeof covers);
        if (covers == 0) continue;
        Four above = colours(i);
        if (covers != 0xFFFFFFFF)
            above = faded(above, Four{cover[i], cover[i + 1], cover[i + 2], cover[i + 3]});
        layOver(to + i, above, count - i);
    }
}

Halves part(Halves a, Halves b) {  // a * b / 255, rounded
    const Halves product = a * b + 128;
    return (product + (product >> 8)) >> 8;
}

Halves lesser(Halves a, Halves b) { return a < b ? a : b; }

// `channel(b, a, below, above)`: what becomes of a channel of four pixels that is b below and a
// above, where the pixels' alphas are `below` and `above`.
template <typename Channel>
void mixEach(std::uint32_t* to, const std::uint32_t* from, int count, const Channel& channel) {
    for (int i = 0; i < count; i += atOnce) {
        const Four under = load(to + i), over = onlyFirst(count - i, load(from + i));
        const auto below = Halves((under >> 24) * 0x10001), above = Halves((over >> 24) * 0x10001),
                   alpha = above + below - part(above, below);
        const auto mixed = [&](Four b, Four a) {
            return Four(lesser(channel(Halves(b), Halves(a), below, above), alpha));
        };
        const Four redBlue = mixed(under & 0xFF00FF, over & 0xFF00FF),
                   green = mixed(under >> 8 & 0xFF, over >> 8 & 0xFF);
        store(to + i, redBlue | green << 8 | Four(alpha) << 24);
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
            mixEach(to, from, count, [](Halves b, Halves a, Halves below, Halves above) {
                return part(a, 255 - below) + part(b, 255 - above) +
                       lesser(part(b, above), part(a, below));
            });
            break;
        case Blend::multiply:
            mixEach(to, from, count, [](Halves b, Halves a, Halves below, Halves above) {
                return part(a, 255 - below) + part(b, 255 - above) + part(a, b);
            });
            break;
        case Blend::add:
            mixEach(to, from, count, [](Halves b, Halves a, Halves, Halves) { return a + b; });
            break;
        case Blend::screen:
            mixEach(to, from, count,
                    [](Halves b, Halves a, Halves, Halves) { return a + b - part(a, b); });
            break;
        case Blend::subtract:
            mixEach(to, from, count,
                    [](Halves b, Halves a, Halves, Halves) { return b - lesser(a, b); });
            break;
    }
}

void mixOver(std::uint32_t* to, const std::uint32_t* painted, const std::uint32_t* shape,
             std::uint32_t alpha, int count) {
    for (int i = 0; i < count; i += atOnce) {
        if (std::memcmp(to + i, painted + i, sizeof(Four)) == 0) continue;
        const Four below = load(to + i), above = load(painted + i),
                   parts = shape ? load(shape + i) >> 24 : all(alpha);
        // Pixels that are equal in both stay exactly as they are: mixed, they would be rounded.
        const Four changed = onlyFirst(count - i, Four(below != above));
        const Four mixed = faded(above, parts) + faded(below, 255 - parts);
        store(to + i, (mixed & changed) | (below & ~changed));
    }
}

int meanOfRows(std::uint32_t* to, const std::uint32_t* rows, int apart, int power, int count) {
    const auto half = Halves(all(0x10001 * ((1U << power) / 2))),
               shift = Halves(all(0x10001 * std::uint32_t(power)));
    int i = 0;
    for (; i + atOnce <= count; i += atOnce) {
        Halves redBlue = half, alphaGreen = half;
        for (int y = 0; y < 1 << power; ++y) {
            const Four pixels = load(rows + y * apart + i);
            redBlue += Halves(pixels & 0xFF00FF);
            alphaGreen += Halves(pixels >> 8 & 0xFF00FF);
        }
        store(to + i, Four(redBlue >> shift) | Four(alphaGreen >> shift) << 8);
    }
    return i;
}

}  // namespace stage
