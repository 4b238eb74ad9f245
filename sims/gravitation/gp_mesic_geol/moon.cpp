#include "sims/gravitation/gp_mesic_geol/moon.h"

#include <cmath>

#include "common/art.h"
#include "stage/numbers.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Gradient;
using stage::pi;

void draw_arc(Drawing& art, double R, double k) {
    constexpr double krok = 0.01;  // rad
    const bool dorusta = k >= 0;
    const double lit = std::abs(k);
    const double w = 2 * R * std::abs(lit - 0.5) * (lit <= 0.5 ? 1 : -1);  // px: the bulge
    const double limb = dorusta ? 3 * pi / 2 : pi / 2;  // where the dark limb begins

    art.line(R / 101, 0x000000, 0.9).fill(0x000000, 0.9);
    art.moveTo(R * std::cos(limb), -R * std::sin(limb));
    for (double u = limb; u >= limb - pi; u -= krok) art.lineTo(R * std::cos(u), -R * std::sin(u));
    for (double u = limb - pi; u >= limb - 2 * pi; u -= krok)
        art.lineTo(w * std::cos(u), -R * std::sin(u));
    art.endFill().noLine();
}

int obrazek(double k) {
    const double lit = std::abs(k);
    if (lit < 0.006) return 1;
    if (lit > 0.994) return 15;
    const double procent = stage::rounded(100 * lit, 1);
    const int n = int(stage::rounded(procent * 14 / 100));
    return k >= 0 ? n + 1 : obrazku - n;
}

void kresliMesic(Drawing& art, double R) {
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0xF7F4EA}, {0.8, 0xE4E0D4}, {1, 0xBDB9AE}},
                      .box = {-R, -R, 2 * R, 2 * R}});
    art.circle(0, 0, R).endFill();

    const struct {
        double x, y, rx, ry, tmavost;
    } more[] = {{-0.34, -0.44, 0.31, 0.25, 0.5}, {0.24, -0.41, 0.18, 0.16, 0.5},
                {0.45, -0.13, 0.21, 0.16, 0.55}, {0.78, -0.27, 0.08, 0.11, 0.5},
                {0.7, 0.07, 0.11, 0.17, 0.42},   {0.52, 0.25, 0.1, 0.1, 0.42},
                {-0.68, -0.1, 0.2, 0.34, 0.42},  {-0.4, 0.02, 0.24, 0.17, 0.36},
                {-0.2, 0.31, 0.2, 0.15, 0.42},   {-0.58, 0.41, 0.11, 0.11, 0.48},
                {0.02, -0.76, 0.42, 0.05, 0.32}, {0.07, -0.16, 0.1, 0.06, 0.3}};
    for (const auto& m : more) {
        const double rx = 1.15 * m.rx * R, ry = 1.15 * m.ry * R;
        art.fill(Gradient{
            .kind = Gradient::radial,
            .stops = {{0, 0x7F8288, m.tmavost + 0.2}, {0.7, 0x7F8288, m.tmavost}, {1, 0x7F8288, 0}},
            .box = {m.x * R - rx, m.y * R - ry, 2 * rx, 2 * ry}});
        art.ellipse(m.x * R, m.y * R, rx, ry).endFill();
    }

    // A young crater in the south, with the bright rays around it, and three others.
    art.line(R * 0.012, 0xFFFFFF, 0.35);
    for (int i = 0; i < 9; ++i) {
        const double u = 2 * pi * i / 9 + 0.3, delka = i % 2 ? 0.3 : 0.52;
        art.moveTo((-0.12 + 0.06 * std::cos(u)) * R, (0.69 + 0.06 * std::sin(u)) * R);
        art.lineTo((-0.12 + delka * std::cos(u) * 0.9) * R,
                   std::min(0.69 + delka * std::sin(u), 0.93) * R);
    }
    art.noLine();
    const struct {
        double x, y, r;
    } kratery[] = {
        {-0.12, 0.69, 0.045}, {-0.34, -0.17, 0.04}, {-0.62, -0.13, 0.028}, {-0.16, -0.74, 0.03}};
    for (const auto& k : kratery) {
        art.fill(0xFFFFFF, 0.85).circle(k.x * R, k.y * R, k.r * R).endFill();
        art.fill(0x9A9990, 0.7).circle(k.x * R, k.y * R, 0.5 * k.r * R).endFill();
    }
}

void kresliNov(Drawing& art, double R) {
    art.line(R * 0.01, 0x8C97A6, 0.8).fill(0x1B222C).circle(0, 0, R).endFill().noLine();
}

void kresliObrazek(Drawing& art, int snimek) {
    constexpr double R = 12;  // px
    art.line(1, 0xC9CED6).fill(0xFBF7E8).circle(0, 0, R).endFill().noLine();
    if (snimek == 15) return;
    const double lit = (snimek < 15 ? snimek - 1 : obrazku - snimek) / 14.0;
    draw_arc(art, R, snimek < 15 ? lit : -lit);
}

}  // namespace gp_mesic_geol
