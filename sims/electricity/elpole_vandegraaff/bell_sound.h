// A small brass bell.
#pragma once

#include <cmath>
#include <vector>

#include "stage/geometry.h"
#include "stage/sound.h"

namespace elpole_vandegraaff {

inline std::vector<float> bellSound() {
    struct Partial {
        double frequency, strength, decay;  // Hz, part of the whole, 1/s
    };
    constexpr Partial partials[] = {
        {1180, 0.34, 4}, {2390, 0.22, 6}, {3170, 0.16, 8}, {5020, 0.1, 13}};
    constexpr double duration = 0.9;  // s
    std::vector<float> sound;
    for (int i = 0; i < duration * stage::soundRate; ++i) {
        const double t = i / stage::soundRate;
        double sample = 0;
        for (const Partial& partial : partials) {
            sample += partial.strength * std::exp(-partial.decay * t) *
                      std::sin(2 * stage::pi * partial.frequency * t);
        }
        sound.push_back(float(sample * std::min(1.0, (duration - t) * 20)));
    }
    return sound;
}

}  // namespace elpole_vandegraaff
