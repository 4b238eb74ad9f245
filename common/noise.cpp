#include "common/noise.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "stage/geometry.h"
#include "stage/sound.h"

namespace kit {

namespace {

constexpr double joint = 0.2;      // s in which the end leads over into the beginning
constexpr double loudness = 0.25;  // root of the mean square, where it is loudest

// What lies between two pitches, one octave to either side of the middle.
std::vector<double> band(double middle, int samples) {
    constexpr int settling = int(0.1 * stage::soundRate);
    const auto share = [](double hertz) {
        return 1 - std::exp(-2 * stage::pi * hertz / stage::soundRate);
    };
    const double upper = share(2 * middle), lower = share(middle / 2);
    std::minstd_rand chance;
    std::uniform_real_distribution<double> noise(-1, 1);
    double smooth = 0, deep = 0;
    std::vector<double> sound;
    for (int i = -settling; i < samples; ++i) {
        smooth += upper * (noise(chance) - smooth);
        deep += lower * (smooth - deep);
        if (i >= 0) sound.push_back(smooth - deep);
    }
    return sound;
}

}  // namespace

std::vector<float> noiseSound(const Noise& noise) {
    const int length = int(noise.length * stage::soundRate), over = int(joint * stage::soundRate);
    std::vector<double> sound = band(noise.depth, length + over);
    // Two noises that know nothing of each other keep their strength when the squares add up to 1.
    for (int i = 0; i < over; ++i) {
        const double share = double(i) / over;
        sound[i] = sound[i] * std::sqrt(share) + sound[length + i] * std::sqrt(1 - share);
    }
    sound.resize(length);

    double square = 0;
    for (const double sample : sound) square += sample * sample / length;
    const double gain = noise.volume * loudness / std::sqrt(square);
    std::vector<float> result;
    for (int i = 0; i < length; ++i) {
        const double beat = (1 - std::cos(2 * stage::pi * noise.beats * i / length)) / 2;
        const double fading = noise.beats > 0 ? noise.swell * (1 - beat) : 0;
        result.push_back(float(std::clamp(gain * (1 - fading) * sound[i], -1.0, 1.0)));
    }
    return result;
}

}  // namespace kit
