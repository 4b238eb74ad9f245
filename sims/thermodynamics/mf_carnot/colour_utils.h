// The gas's colour, from fractions of red, green and blue.
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

#include "stage/numbers.h"

namespace mf_carnot {

struct ColorUtils {
    struct Rgb {
        double r, g, b;  // 0 to 1
    };

    // 0xAARRGGBB; a part above 1 counts as 1.
    static std::uint32_t getHex(double r = 0, double g = 0, double b = 0, double a = 0) {
        const auto bajt = [](double cast) {
            return stage::cutUnsigned(stage::rounded(std::min(cast, 1.0) * 255));
        };
        return bajt(a) << 24 ^ bajt(r) << 16 ^ bajt(g) << 8 ^ bajt(b);
    }

    // Hue in degrees from 0 upward, saturation and brightness in percent.
    static Rgb HSB2RGB(double h, double s, double v) {
        if (v == 0) return {0, 0, 0};
        s /= 100;
        v /= 100;
        h = std::fmod(h, 360) / 60;
        const double i = std::floor(h), f = h - i;
        const double p = v * (1 - s), q = v * (1 - s * f), t = v * (1 - s * (1 - f));
        switch (int(i)) {
            case 0:
                return {v, t, p};
            case 1:
                return {q, v, p};
            case 2:
                return {p, v, t};
            case 3:
                return {p, q, v};
            case 4:
                return {t, p, v};
            default:
                return {v, p, q};
        }
    }
};

}  // namespace mf_carnot
