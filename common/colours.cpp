#include "common/colours.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "stage/numbers.h"

namespace kit {

namespace {

struct Shares {
    double red = 0, green = 0, blue = 0;
};
Shares sharesOfLight(double nm) {
    if (nm < 440) return {(440 - nm) / 90, 0, 1};
    if (nm < 490) return {0, (nm - 440) / 50, 1};
    if (nm < 510) return {0, 1, (510 - nm) / 20};
    if (nm < 580) return {(nm - 510) / 70, 1, 0};
    if (nm < 645) return {1, (645 - nm) / 65, 0};
    return {1, 0, 0};
}

// At both ends the eye sees light less and less.
double brightnessOfLight(double nm) {
    if (nm < 350 || nm > 790) return 0;
    if (nm < 420) return 0.3 + 0.7 * (nm - 350) / 70;
    if (nm > 700) return 0.3 + 0.7 * (790 - nm) / 90;
    return 1;
}

}  // namespace

stage::Colour HSB2RGB(double hue, double saturation, double brightness) {
    const double s = stage::cut(saturation), v = stage::cut(brightness);
    const auto channel = [](double percent) { return int(stage::rounded(percent * 255 / 100)); };
    if (s == 0) return stage::rgb(channel(v), channel(v), channel(v));

    const int h = (stage::cut(hue) + 360) % 360;
    const double f = h % 60 / 60.0;
    const double p = v * (100 - s) / 100;
    const double q = v * (100 - s * f) / 100;
    const double t = v * (100 - s * (1 - f)) / 100;
    const double sectors[6][3] = {{v, t, p}, {q, v, p}, {p, v, t}, {p, q, v}, {t, p, v}, {v, p, q}};
    const double* c = sectors[h / 60];
    return stage::rgb(channel(c[0]), channel(c[1]), channel(c[2]));
}

HSB RGB2HSB(stage::Colour colour) {
    const double r = stage::red(colour) / 256.0, g = stage::green(colour) / 256.0,
                 b = stage::blue(colour) / 256.0;
    const double least = std::min({r, g, b}), most = std::max({r, g, b});
    const int brightness = int(most * 100);
    if (least == most) return {0, 0, brightness};
    // In sixths of the circle: with the least red a hue lies around cyan (3), with the least green
    // around magenta (5), with the least blue around yellow (1).
    const auto [middle, ahead] = r == least   ? std::pair{3, g - b}
                                 : g == least ? std::pair{5, b - r}
                                              : std::pair{1, r - g};
    const int hue = int(std::floor((middle - ahead / (most - least)) * 60)) % 360;
    return {hue, int((most - least) / most * 100), brightness};
}

stage::Colour getColorFromWaveLength(int nm) {
    const auto channel = [seen = brightnessOfLight(nm)](double share) {
        return int(stage::rounded(255 * (share * seen)));
    };
    const Shares p = sharesOfLight(nm);
    return stage::rgb(channel(p.red), channel(p.green), channel(p.blue));
}

}  // namespace kit
