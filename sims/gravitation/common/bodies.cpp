#include "sims/gravitation/common/bodies.h"

#include <algorithm>

#include "common/art.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;

void litGlobe(Drawing& art, double radius, Colour colour, double light) {
    constexpr Colour space = 0x0B1626;
    const stage::Rect box{-radius, -radius, 2 * radius, 2 * radius};
    const Colour night = stage::mix(colour, space, 0.72);
    art.fill(Gradient{.stops = {{0, stage::mix(colour, 0xFFFFFF, 0.35)},
                                {0.42, colour},
                                {0.54, night},
                                {1, night}},
                      .box = box,
                      .turn = light + 180});
    art.line(std::min(thin, radius / 8), stage::mix(colour, space, 0.45));
    art.circle(0, 0, radius).endFill().noLine();
}

void sunDisc(Drawing& art, double radius, bool shines) {
    const double glow = shines ? 1.7 * radius : radius;
    if (shines) {
        art.fill(
            Gradient{.kind = Gradient::radial,
                     .stops = {{0.5, 0xFFC83D, 0.75}, {0.72, 0xFF9F2E, 0.25}, {1, 0xFF9F2E, 0}},
                     .box = {-glow, -glow, 2 * glow, 2 * glow}});
        art.circle(0, 0, glow).endFill();
    }
    const Colour middle = shines ? 0xFFFBE0 : 0xF2D9A0;
    const Colour face = shines ? 0xFFE071 : 0xDFAE5E;
    const Colour rim = shines ? 0xFFA726 : 0xC9863A;
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, middle}, {0.6, face}, {1, rim}},
                      .box = {-radius, -radius, 2 * radius, 2 * radius}});
    art.circle(0, 0, radius).endFill();
}

void sunSpots(Drawing& art, double radius) {
    const struct {
        double x, y, size;  // in radii
    } spots[] = {{0.45, 0.2, 0.12}, {0.62, 0.05, 0.07}, {-0.3, 0.5, 0.08}};
    for (const auto& spot : spots) {
        art.fill(0xB5651D, 0.55);
        art.circle(spot.x * radius, spot.y * radius, spot.size * radius).endFill();
    }
}

void pointingHand(Drawing& art, double height) {
    constexpr double drawn = 64;  // px: the height of these outlines
    const double k = height / drawn;
    const Tone skin = tone(stage::palette::skin);
    const Tone cuff = tone(stage::palette::accent);
    art.line(edge, cuff.edge).fill(cuff.lit);
    art.path("M-5 52H25V61Q25 64 22 64H-2Q-5 64-5 61Z", 0, 0, k).endFill();
    art.line(edge, skin.edge).fill(skin.lit);
    art.path(
           "M-5 5Q-5 0 0 0Q5 0 5 5V24Q7 20 11 21Q14 22 14 25Q16 22 20 23.5Q23 25 23 28Q28 26 29 32"
           "V42Q29 50 25 54H-3Q-6 50-9 44L-17 34Q-18 29-13 30Q-9 32-5 38Z",
           0, 0, k)
        .endFill();
    art.line(thin, skin.edge);
    for (const double x : {5.0, 14.0, 23.0}) {  // between the bent fingers
        art.moveTo(x * k, 26 * k);
        art.lineTo(x * k, 35 * k);
    }
    art.noLine();
}

}  // namespace kit
