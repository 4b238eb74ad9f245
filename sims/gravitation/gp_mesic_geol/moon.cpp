#include "sims/gravitation/gp_mesic_geol/moon.h"

#include <cmath>
#include <vector>

#include "common/art.h"
#include "stage/numbers.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Gradient;
using stage::pi;

namespace {
constexpr int halfMonth = fullMoon - 1;  // pictures from the new Moon's to the full Moon's
}

void draw_arc(Drawing& art, double R, double k, stage::Colour shade, double density) {
    constexpr double step = 0.01;  // rad
    const bool waxes = k >= 0;
    const double w = R * (1 - 2 * std::abs(k));       // px: the bulge
    const double limb = waxes ? 3 * pi / 2 : pi / 2;  // where the dark limb begins

    art.line(R / 101, shade, density).fill(shade, density);
    art.moveTo(stage::polar(R, -limb));
    for (double u = limb; u >= limb - pi; u -= step) art.lineTo(stage::polar(R, -u));
    for (double u = limb - pi; u >= limb - 2 * pi; u -= step)
        art.lineTo(w * std::cos(u), -R * std::sin(u));
    art.endFill().noLine();
}

int pictureOf(double k) {
    const double lit = std::abs(k);
    if (lit < 0.006) return 1;
    if (lit > 0.994) return fullMoon;
    const double percent = stage::rounded(100 * lit, 1);
    const int n = int(stage::rounded(percent * halfMonth / 100));
    return k >= 0 ? n + 1 : pictureCount - n;
}

namespace {

// The seas, all of one grey, so that those that meet are one shape.
void drawSeas(Drawing& art, double R) {
    struct Sea {
        double x, y, rx, ry;  // in radii, north up
        double raggedness;    // amplitude of the coast's waves, in the sea's own radii
    };
    constexpr Sea seas[] = {
        {-0.24, -0.52, 0.33, 0.28, 0.012},   // Imbrium, a round basin
        {-0.68, -0.22, 0.2, 0.36, 0.07},     // Procellarum, an ocean that runs into it
        {-0.46, 0.02, 0.3, 0.2, 0.07},       // Insularum
        {-0.36, 0.22, 0.2, 0.15, 0.06},      // Cognitum
        {-0.22, 0.35, 0.2, 0.14, 0.06},      // Nubium
        {-0.57, 0.42, 0.1, 0.11, 0.02},      // Humorum
        {0.27, -0.43, 0.2, 0.19, 0.02},      // Serenitatis
        {0.49, -0.14, 0.27, 0.2, 0.05},      // Tranquillitatis
        {0.73, 0.1, 0.13, 0.21, 0.04},       // Fecunditatis
        {0.55, 0.18, 0.1, 0.13, 0.03},       // Nectaris
        {0.83, -0.27, 0.075, 0.115, 0.02},   // Crisium, by itself
        {0.07, -0.2, 0.11, 0.065, 0.05},     // Vaporum
        {-0.24, -0.848, 0.17, 0.022, 0.06},  // Frigoris, a narrow bow
        {0.04, -0.855, 0.2, 0.026, 0.06},   {0.29, -0.8, 0.16, 0.035, 0.06},
    };
    for (const Sea& sea : seas) {
        std::vector<stage::Point> coast;
        for (int degree = 0; degree < 360; degree += 5) {
            const double u = stage::radians(degree);
            const double waves =
                std::sin(3 * u + 9 * sea.x) + std::sin(5 * u + 7 * sea.y) + 0.4 * std::sin(11 * u);
            const double r = 1 + sea.raggedness * waves;
            coast.push_back(
                {(sea.x + sea.rx * r * std::cos(u)) * R, (sea.y + sea.ry * r * std::sin(u)) * R});
        }
        art.fill(0xABAAA3).polygon(coast).endFill();
    }
}

// Young craters, bright all around; the rays of the one in the south fade out.
void drawCraters(Drawing& art, double R) {
    const auto glow = [R](double x, double y, double reach, double strength) {
        return Gradient{
            .kind = Gradient::radial,
            .stops = {{0, 0xFFFFFF, strength}, {0.4, 0xFFFFFF, 0.4 * strength}, {1, 0xFFFFFF, 0}},
            .box = {(x - reach) * R, (y - reach) * R, 2 * reach * R, 2 * reach * R}};
    };
    struct Crater {
        double x, y, r;  // in radii
    };
    constexpr Crater tycho{-0.14, 0.68, 0.036};
    constexpr int rayCount = 17;
    art.fill(glow(tycho.x, tycho.y, 0.3, 0.75));
    for (int i = 0; i < rayCount; ++i) {
        const double u = 2 * pi * i / rayCount, halfWidth = 0.045;  // rad
        const double reach = 0.2 + 0.05 * (i * 7 % 3);
        const auto point = [&](double angle) {
            return (stage::Point{tycho.x, tycho.y} + stage::polar(reach, angle)) * R;
        };
        art.polygon({{tycho.x * R, tycho.y * R}, point(u - halfWidth), point(u + halfWidth)});
    }
    art.endFill();
    for (const Crater& crater : {tycho, Crater{-0.34, -0.17, 0.032}, Crater{-0.61, -0.14, 0.02},
                                 Crater{-0.67, -0.4, 0.02}}) {
        art.fill(glow(crater.x, crater.y, 3.5 * crater.r, 0.8))
            .circle(crater.x * R, crater.y * R, 3.5 * crater.r * R)
            .endFill();
        art.fill(0xF6F3EA).circle(crater.x * R, crater.y * R, crater.r * R).endFill();
        art.fill(0xC9C6BC).circle(crater.x * R, crater.y * R, 0.6 * crater.r * R).endFill();
    }
}

}  // namespace

void drawMoon(Drawing& art, double R) {
    art.fill(0xF7F3E7).circle(0, 0, R).endFill();
    drawSeas(art, R);
    drawCraters(art, R);
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x5B574C, 0}, {0.8, 0x5B574C, 0.04}, {1, 0x5B574C, 0.24}},
                      .box = {-R, -R, 2 * R, 2 * R}});
    art.circle(0, 0, R).endFill();
}

void drawNewMoon(Drawing& art, double R) {
    art.line(R * 0.01, 0x8C97A6, 0.8).fill(0x1B222C).circle(0, 0, R).endFill().noLine();
}

// Small in a light sky its dark part is a pale blue, and a rim keeps a thin crescent in sight.
void drawPicture(Drawing& art, int frame) {
    constexpr double R = 12;  // px
    constexpr stage::Colour shade = 0x5B6B80, rim = 0xF4F1E4;
    art.fill(0xFBF7E8).circle(0, 0, R).endFill();
    if (frame != fullMoon) {
        const bool waxes = frame < fullMoon;
        const double lit = double(waxes ? frame - 1 : pictureCount - frame) / halfMonth;
        draw_arc(art, R, waxes ? lit : -lit, shade, 0.9);
    }
    art.line(1.5, rim).circle(0, 0, R).noLine();
}

}  // namespace gp_mesic_geol
