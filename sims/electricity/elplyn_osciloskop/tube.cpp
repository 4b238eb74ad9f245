#include "sims/electricity/elplyn_osciloskop/tube.h"

#include "common/art.h"
#include "stage/palette.h"

namespace elplyn_osciloskop {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

constexpr double neckRadius = 19;  // px
constexpr double frameWidth = 10;

}  // namespace

void drawStand(Drawing& art, double benchY) {
    constexpr double thickness = 9;
    const double housingX = housing.x + housing.width / 2, screenX = screen.x + screen.width / 2;
    for (const double x : {housingX, screenX})
        kit::plate(art, {x - 16, 270, 32, benchY - 270}, 3, 0x3A4653);
    kit::plate(art, {housingX - 44, benchY - thickness + 2, screenX - housingX + 120, thickness}, 4,
               0x56636F);
}

// The neck, and the cone that opens towards the screen.
void drawTube(Drawing& art) {
    const stage::Gradient glass{
        .stops = {{0, 0xBFD6E2, 0.34}, {0.3, 0xFFFFFF, 0.2}, {1, 0x6F8898, 0.3}},
        .box = {0, axisY - neckRadius, 300, 2 * neckRadius},
        .turn = 90};
    art.line(1.5, 0x8FA9B8).fill(glass);
    art.path("M300 169H26Q12 169 12 188Q12 207 26 207H300Z").endFill();
    art.fill(
        stage::Gradient{.stops = {{0, 0xBFD6E2, 0.3}, {0.35, 0xFFFFFF, 0.12}, {1, 0x6F8898, 0.34}},
                        .box = {290, screen.y, 60, screen.height},
                        .turn = 90});
    const double x = screen.x - frameWidth + 6;
    art.moveTo(housing.right() - 8, axisY - neckRadius - 14)
        .curveTo(x - 10, axisY - 60, x, screen.y + 4);
    art.lineTo(x, screen.bottom() - 4)
        .curveTo(x - 10, axisY + 60, housing.right() - 8, axisY + neckRadius + 14);
    art.endFill().noLine();
}

// A heated cathode in a cylinder that lets the electrons out through a hole.
void drawGun(Drawing& art) {
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFB347, 0.9}, {1, 0xFF7A1A, 0}},
                             .box = {-40, -20, 40, 40}});
    art.circle(-20, 0, 20).endFill();
    art.line(2, 0xFFE0A0).moveTo(-20, -8);
    for (int i = 1; i <= 6; ++i) art.lineTo(i % 2 ? -15 : -21, -8 + 16 * i / 6.0);
    art.noLine();
    kit::plate(art, {-32, -14, 32, 4}, 1.5, palette::steel);
    kit::plate(art, {-32, 10, 32, 4}, 1.5, palette::steel);
    kit::plate(art, {-3, -14, 4, 10}, 1, palette::steel);
    kit::plate(art, {-3, 4, 4, 10}, 1, palette::steel);
}

void drawAnode(Drawing& art) {
    for (const double s : {-1.0, 1.0})
        kit::plate(art, {-4, s < 0 ? -16.0 : 5.0, 8, 11}, 2, palette::brass);
}

void drawScreen(Drawing& art) {
    const auto [x, y, w, h] = screen;
    kit::plate(art, {-frameWidth, -frameWidth, w + 2 * frameWidth, h + 2 * frameWidth}, 16,
               0x56636F);
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0x15382C}, {1, 0x081812}},
                             .box = {-40, -40, w + 80, h + 80}});
    art.roundRect(0, 0, w, h, 9).endFill();
    for (int i = 1; i < 10; ++i) {
        art.line(i == 5 ? 1 : 0.6, 0x5FA98A, i == 5 ? 0.7 : 0.35);
        art.moveTo(w * i / 10, 0).lineTo(w * i / 10, h);
        if (i < 8) {
            art.line(i == 4 ? 1 : 0.6, 0x5FA98A, i == 4 ? 0.7 : 0.35);
            art.moveTo(0, h * i / 8).lineTo(w, h * i / 8);
        }
    }
    art.noLine();
}

// Where the strips go in: that of the signal to the plates above and below, the saw-tooth to those
// at the sides.
void drawHousing(Drawing& art) {
    kit::plate(art, housing, 9, 0x4A5865);
    art.fill(0x121A22).roundRect(housing.x + 7, axisY - 50, housing.width - 14, 100, 7).endFill();
    const auto drawInlet = [&art](double y, double height, stage::Colour colour) {
        art.line(1.5, colour)
            .fill(0x0C1116)
            .roundRect(housing.x - 3, y - height, 8, height, 3)
            .endFill();
        art.noLine();
    };
    drawInlet(168, 64, signalColour);
    drawInlet(272, 64, sweepColour);
}

void drawPlates(Drawing& art) {
    const double x1 = plates.x, x2 = 268;  // where each pair begins
    art.line(2, signalColour)
        .polyline({{housing.x + 5, 130}, {x1 + 14, 130}, {x1 + 14, axisY - 28}})
        .noLine();
    art.line(2, sweepColour)
        .polyline({{housing.x + 5, 252}, {x2 + 12, 252}, {x2 + 12, axisY + 26}})
        .noLine();
    const stage::Colour pink = stage::mix(signalColour, 0x301030, 0.25);
    const stage::Colour turquoise = stage::mix(sweepColour, 0x103030, 0.35);
    for (const double y : {axisY - 30, axisY + 25}) {
        art.line(1, 0xFFFFFF, 0.5).fill(pink);
        art.polygon({{x1, y}, {x1 + 26, y}, {x1 + 32, y + 6}, {x1 + 5, y + 6}}).endFill().noLine();
    }
    art.line(1, 0xFFFFFF, 0.5).fill(turquoise).rect(x2 + 4, axisY - 30, 22, 48).endFill().noLine();
}

void drawFrontPlate(Drawing& art) {
    art.line(1, 0xFFFFFF, 0.6)
        .fill(sweepColour, 0.35)
        .rect(266, axisY - 20, 22, 48)
        .endFill()
        .noLine();
}

}  // namespace elplyn_osciloskop
