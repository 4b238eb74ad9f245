#include "sims/light/opt_kepler/saucer.h"

#include "common/art.h"

namespace opt_kepler {

using stage::Drawing;
using stage::Gradient;

namespace {

constexpr double hullY = 21;  // px: y of the hull's middle
constexpr double halfWidth = 34, halfHeight = 8.5;
constexpr int lightCount = 6;

void drawDome(Drawing& art) {
    art.line(kit::thin, 0x5E8FA8);
    art.fill(Gradient{.stops = {{0, 0xE8FBFF}, {0.4, 0x9FDCEC}, {1, 0x4E9DB8}},
                      .box = {-14, 4, 28, 16}});
    art.path("M-14 19C-14 0 14 0 14 19Z").endFill().noLine();
}

void drawHull(Drawing& art) {
    const kit::Tone steel = kit::tone(stage::palette::steel);
    art.line(kit::thin, steel.edge);
    art.fill(Gradient{.stops = {{0, steel.shine}, {0.45, steel.lit}, {1, steel.shaded}},
                      .box = {-halfWidth, hullY - halfHeight, 2 * halfWidth, 2 * halfHeight},
                      .turn = 70});
    art.ellipse(0, hullY, halfWidth, halfHeight).endFill().noLine();
    art.fill(steel.edge, 0.55).ellipse(0, hullY + halfHeight - 3, 13, 3).endFill();
}

}  // namespace

void drawSaucer(Drawing& art, int frame) {
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xFFFFFF, 0.9}, {0.4, 0xFFF2B0, 0.45}, {1, 0xFFF2B0, 0}},
                      .box = {-10, -10, 20, 20}});
    art.circle(0, 0, 10).endFill();
    art.line(1.25, 0x8A97A4).moveTo(0, 0).lineTo(0, 6).noLine();
    drawDome(art);
    // Somebody looks out.
    art.fill(0x6CBF5B).ellipse(0, 13.5, 4.4, 5).endFill();
    art.fill(0x1E2B3A).ellipse(-1.8, 13, 1.2, 1.7).ellipse(1.8, 13, 1.2, 1.7).endFill();
    drawHull(art);
    for (int i = 0; i < lightCount; ++i) {
        const double x = -25 + 10 * i;
        const bool glows = (frame - 1) / 2 == i;
        art.fill(glows ? 0xFFF07A : 0xC7643C).circle(x, hullY + 1, glows ? 2.6 : 1.9).endFill();
    }
    kit::ball(art, 0, 0, 2.8, 0xFFE27A);
}

void drawSmallSaucer(Drawing& art) {
    drawDome(art);
    drawHull(art);
    for (const double x : {-20.0, 0.0, 20.0}) art.fill(0xFFB43C).circle(x, hullY, 3.2).endFill();
    art.fill(0xFFE27A).circle(0, 3, 3).endFill();
}

void drawCone(Drawing& art) {
    art.fill(Gradient{
        .stops = {{0, 0xFFF6C2, 0.75}, {1, 0xFFF6C2, 0.05}}, .box = {-15, 0, 30, 22}, .turn = 90});
    art.path("M-5 0H5L15 20C8 23 -8 23 -15 20Z").endFill();
}

}  // namespace opt_kepler
