#include "common/bang.h"

#include <cmath>
#include <random>

#include "stage/geometry.h"
#include "stage/sound.h"

namespace kit {

// Noise that dies away over a deep thump.
std::vector<float> bangSound() {
    constexpr double length = 0.22, fading = 34, pitch = 85;  // s, 1/s, Hz
    std::minstd_rand chance;
    std::uniform_real_distribution<float> noise(-1, 1);
    std::vector<float> sound;
    float smooth = 0;
    for (int i = 0; i < length * stage::soundRate; ++i) {
        const double t = i / stage::soundRate;
        smooth += 0.55f * (noise(chance) - smooth);
        sound.push_back(float(std::exp(-fading * t) *
                              (0.6 * smooth + 0.35 * std::sin(2 * stage::pi * pitch * t))));
    }
    return sound;
}

}  // namespace kit
