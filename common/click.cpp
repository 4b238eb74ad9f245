#include "common/click.h"

#include <cmath>

#include "stage/geometry.h"
#include "stage/sound.h"

namespace kit {

std::vector<float> clickSound() {
    constexpr double length = 0.03, pitch = 1900, fading = 160;  // s, Hz, 1/s
    std::vector<float> sound;
    for (int i = 0; i < length * stage::soundRate; ++i) {
        const double t = i / stage::soundRate;
        sound.push_back(float(0.4 * std::sin(2 * stage::pi * pitch * t) * std::exp(-fading * t)));
    }
    return sound;
}

}  // namespace kit
