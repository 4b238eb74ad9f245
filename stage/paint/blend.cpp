#include "stage/paint/blend.h"

#include <algorithm>

#include "stage/paint/shade.h"

namespace stage {

void paintOver(std::uint32_t* to, std::uint32_t colour, const std::uint8_t* cover, int count) {
    const std::uint32_t alpha = colour >> 24;
    for (int i = 0; i < count; ++i) {
        const std::uint32_t part = cover[i];
        if (part == 0) continue;
        if (part == 255 && alpha == 255) {
            to[i] = colour;
        } else {
            const std::uint32_t over = faded(colour, part);
            to[i] = over + faded(to[i], 255 - (over >> 24));
        }
    }
}

void paintOver(std::uint32_t* to, const std::uint32_t* colours, const std::uint8_t* cover, int count) {
    for (int i = 0; i < count; ++i) {
        if (cover[i] == 0) continue;
        const std::uint32_t over = cover[i] == 255 ? colours[i] : faded(colours[i], cover[i]);
        to[i] = over + faded(to[i], 255 - (over >> 24));
    }
}

namespace {

using Channel = int (*)(int below, int above, int alphaBelow, int alphaAbove);

int part(int a, int b) { return (a * b + 127) / 255; }

// What both cover becomes the mode's mix, the rest stays as it is.
int darken(int b, int a, int ab, int aa) { return part(a, 255 - ab) + part(b, 255 - aa) + std::min(part(b, aa), part(a, ab)); }
int multiply(int b, int a, int ab, int aa) { return part(a, 255 - ab) + part(b, 255 - aa) + part(a, b); }
int add(int b, int a, int, int) { return a + b; }
int screen(int b, int a, int, int) { return a + b - part(a, b); }
int subtract(int b, int a, int, int) { return b - a; }

void mixEach(std::uint32_t* to, const std::uint32_t* from, int count, Channel channel) {
    for (int i = 0; i < count; ++i) {
        if (from[i] == 0) continue;
        const int ab = int(to[i] >> 24), aa = int(from[i] >> 24), alpha = aa + ab - part(aa, ab);
        std::uint32_t mixed = std::uint32_t(alpha) << 24;
        for (const int shift : {0, 8, 16}) {
            const int value = channel(int(to[i] >> shift & 255), int(from[i] >> shift & 255), ab, aa);
            mixed |= std::uint32_t(std::clamp(value, 0, alpha)) << shift;
        }
        to[i] = mixed;
    }
}

}  // namespace

void blendOver(std::uint32_t* to, const std::uint32_t* from, int count, Blend blend) {
    switch (blend) {
        case Blend::normal:
            for (int i = 0; i < count; ++i) {
                if (from[i]) to[i] = from[i] + faded(to[i], 255 - (from[i] >> 24));
            }
            break;
        case Blend::darken: mixEach(to, from, count, darken); break;
        case Blend::multiply: mixEach(to, from, count, multiply); break;
        case Blend::add: mixEach(to, from, count, add); break;
        case Blend::screen: mixEach(to, from, count, screen); break;
        case Blend::subtract: mixEach(to, from, count, subtract); break;
    }
}

}  // namespace stage
