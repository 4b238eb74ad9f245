// Sounds that go on: a noise whose end leads over into its beginning, for
// Sound::play(volume, stage::endlessly).
#pragma once

#include <vector>

namespace kit {

struct Noise {
    double length;      // s, until it repeats itself
    double depth;       // Hz: the middle of the band that is heard, two octaves wide
    int beats = 0;      // how often it swells in that time
    double swell = 0;   // 0 to 1: how much of it dies away between them
    double volume = 1;  // 0 to 1
};
std::vector<float> noiseSound(const Noise&);

constexpr Noise crowd{.length = 2, .depth = 440, .beats = 3, .swell = 0.5};
constexpr Noise rotor{.length = 1, .depth = 160, .beats = 11, .swell = 0.85};  // of a helicopter
constexpr Noise blower{.length = 2, .depth = 1100, .beats = 60, .swell = 0.15};
// So high a noise sounds twice as loud as the others.
constexpr Noise skis{.length = 2, .depth = 2200, .beats = 5, .swell = 0.35, .volume = 0.5};
constexpr Noise locomotive{.length = 1, .depth = 600, .beats = 4, .swell = 0.95};

}  // namespace kit
