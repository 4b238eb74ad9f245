#include "stage/paint/blend.h"

#include <algorithm>
#include <cstring>

#include "stage/paint/shade.h"

namespace stage {

namespace {

// Goes through the pixels that are covered; those in the middle of an area, eight at once.
template <typename Partly, typename Wholly>
void paint(const std::uint8_t* cover, int count, const Partly& partly, const Wholly& wholly) {
    constexpr int block = 8;
    int i = 0;
    while (i < count) {
        if (i + block <= count) {
            std::uint64_t covers;
            std::memcpy(&covers, cover + i, block);
            if (covers == 0 || covers == ~std::uint64_t(0)) {
                if (covers) wholly(i, i + block);
                i += block;
                continue;
            }
        }
        if (cover[i] == 255)
            wholly(i, i + 1);
        else if (cover[i])
            partly(i, cover[i]);
        ++i;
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
    const std::uint32_t through = 255 - (colour >> 24);
    paint(
        cover, count,
        [&](int i, std::uint32_t part) {
            const std::uint32_t over = faded(colour, part);
            to[i] = over + faded(to[i], 255 - (over >> 24));
        },
        [&](int i, int end) {
            if (through == 0)
                std::fill(to + i, to + end, colour);
            else
                for (; i < end; ++i) to[i] = colour + faded(to[i], through);
        });
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, const std::uint8_t* cover,
               int count) {
    paint(
        cover, count,
        [&](int i, std::uint32_t part) {
            const std::uint32_t over = faded(colours[i], part);
            to[i] = over + faded(to[i], 255 - (over >> 24));
        },
        [&](int i, int end) { paintOver(to + i, colours + i, end - i); });
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, int count) {
    for (int i = 0; i < count; ++i) {
        const std::uint32_t over = colours[i];
        if (over >> 24 == 255)
            to[i] = over;
        else if (over)
            to[i] = over + faded(to[i], 255 - (over >> 24));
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
