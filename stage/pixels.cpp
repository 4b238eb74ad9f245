#include "stage/pixels.h"

#include <algorithm>

namespace stage {

Colour Pixels::colour(int x, int y) const {
    if (x < 0 || y < 0 || x >= w || y >= h) return 0;
    const std::uint32_t p = row(y)[x];
    const int a = int(p >> 24);
    if (a == 0) return 0;
    const auto plain = [&](int shift) {
        return std::min((int(p >> shift & 255) * 255 + a / 2) / a, 255);
    };
    return rgb(plain(16), plain(8), plain(0));
}

double Pixels::alpha(int x, int y) const {
    return x < 0 || y < 0 || x >= w || y >= h ? 0 : double(row(y)[x] >> 24) / 255;
}

}  // namespace stage
