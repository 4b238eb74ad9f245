#include "stage/paint/blend.h"

#include <algorithm>
#include <cstring>

#include "stage/paint/shade.h"

namespace stage {

namespace {

constexpr int block = 8;  // pixels that are worked on at once, in the middle of an area

// Goes through the pixels that are covered: whole blocks by their first one, others with the part
// covered.
template <typename Partly, typename Wholly>
void paint(const std::uint8_t* cover, int count, const Partly& partly, const Wholly& wholly) {
    int i = 0;
    while (i < count) {
        if (i + block <= count) {
            std::uint64_t covers;
            std::memcpy(&covers, cover + i, block);
            if (covers == 0 || covers == ~std::uint64_t(0)) {
                if (covers) wholly(i);
                i += block;
                continue;
            }
        }
        if (cover[i]) partly(i, cover[i]);
        ++i;
    }
}

std::uint32_t over(std::uint32_t below, std::uint32_t above) {
    return above + faded(below, 255 - (above >> 24));
}

bool isOpaque(const std::uint32_t* colours) {
    std::uint32_t all = ~0u;
    for (int i = 0; i < block; ++i) all &= colours[i];
    return all >> 24 == 255;
}

void blockOver(std::uint32_t* to, const std::uint32_t* colours, bool opaque) {
    if (opaque) {
        std::memcpy(to, colours, block * sizeof *to);
    } else {
        for (int i = 0; i < block; ++i) to[i] = over(to[i], colours[i]);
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
    std::uint32_t colours[block];
    std::fill(colours, colours + block, colour);
    const bool opaque = colour >> 24 == 255;
    paint(
        cover, count, [&](int i, std::uint32_t part) { to[i] = over(to[i], faded(colour, part)); },
        [&](int i) { blockOver(to + i, colours, opaque); });
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, const std::uint8_t* cover,
               int count) {
    paint(
        cover, count,
        [&](int i, std::uint32_t part) { to[i] = over(to[i], faded(colours[i], part)); },
        [&](int i) { blockOver(to + i, colours + i, isOpaque(colours + i)); });
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, int count) {
    for (int i = 0; i < count; ++i) {
        if (colours[i]) to[i] = over(to[i], colours[i]);
    }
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
