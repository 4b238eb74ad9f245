#include "sims/gravitation/gp_mesic_geol/moon.h"

#include <cmath>
#include <vector>

#include "common/art.h"
#include "stage/numbers.h"

namespace gp_mesic_geol {

using stage::Drawing;
using stage::Gradient;
using stage::pi;

void draw_arc(Drawing& art, double R, double k, stage::Colour stin, double hustota) {
    constexpr double krok = 0.01;  // rad
    const bool dorusta = k >= 0;
    const double lit = std::abs(k);
    const double w = 2 * R * std::abs(lit - 0.5) * (lit <= 0.5 ? 1 : -1);  // px: the bulge
    const double limb = dorusta ? 3 * pi / 2 : pi / 2;  // where the dark limb begins

    art.line(R / 101, stin, hustota).fill(stin, hustota);
    art.moveTo(stage::polar(R, -limb));
    for (double u = limb; u >= limb - pi; u -= krok) art.lineTo(stage::polar(R, -u));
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

namespace {

// The seas, all of one grey, so that those that meet are one shape.
void kresliMore(Drawing& art, double R) {
    struct More {
        double x, y, rx, ry;  // in radii, north up
        double clenitost;     // how ragged its coast is
    };
    constexpr More more[] = {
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
    for (const More& m : more) {
        std::vector<stage::Point> breh;
        for (int stupen = 0; stupen < 360; stupen += 5) {
            const double u = stage::radians(stupen);
            const double vlny =
                std::sin(3 * u + 9 * m.x) + std::sin(5 * u + 7 * m.y) + 0.4 * std::sin(11 * u);
            const double r = 1 + m.clenitost * vlny;
            breh.push_back(
                {(m.x + m.rx * r * std::cos(u)) * R, (m.y + m.ry * r * std::sin(u)) * R});
        }
        art.fill(0xABAAA3).polygon(breh).endFill();
    }
}

// Young craters, bright all around; the rays of the one in the south fade out.
void kresliKratery(Drawing& art, double R) {
    const auto zare = [R](double x, double y, double dosah, double sila) {
        return Gradient{
            .kind = Gradient::radial,
            .stops = {{0, 0xFFFFFF, sila}, {0.4, 0xFFFFFF, 0.4 * sila}, {1, 0xFFFFFF, 0}},
            .box = {(x - dosah) * R, (y - dosah) * R, 2 * dosah * R, 2 * dosah * R}};
    };
    struct Krater {
        double x, y, r;  // in radii
    };
    constexpr Krater tycho{-0.14, 0.68, 0.036};
    constexpr int paprsku = 17;
    art.fill(zare(tycho.x, tycho.y, 0.3, 0.75));
    for (int i = 0; i < paprsku; ++i) {
        const double u = 2 * pi * i / paprsku, sirka = 0.045;  // rad
        const double dosah = 0.2 + 0.05 * (i * 7 % 3);
        const auto bod = [&](double uhel) {
            return (stage::Point{tycho.x, tycho.y} + stage::polar(dosah, uhel)) * R;
        };
        art.polygon({{tycho.x * R, tycho.y * R}, bod(u - sirka), bod(u + sirka)});
    }
    art.endFill();
    for (const Krater& k : {tycho, Krater{-0.34, -0.17, 0.032}, Krater{-0.61, -0.14, 0.02},
                            Krater{-0.67, -0.4, 0.02}}) {
        art.fill(zare(k.x, k.y, 3.5 * k.r, 0.8)).circle(k.x * R, k.y * R, 3.5 * k.r * R).endFill();
        art.fill(0xF6F3EA).circle(k.x * R, k.y * R, k.r * R).endFill();
        art.fill(0xC9C6BC).circle(k.x * R, k.y * R, 0.6 * k.r * R).endFill();
    }
}

}  // namespace

void kresliMesic(Drawing& art, double R) {
    art.fill(0xF7F3E7).circle(0, 0, R).endFill();
    kresliMore(art, R);
    kresliKratery(art, R);
    art.fill(Gradient{.kind = Gradient::radial,
                      .stops = {{0, 0x5B574C, 0}, {0.8, 0x5B574C, 0.04}, {1, 0x5B574C, 0.24}},
                      .box = {-R, -R, 2 * R, 2 * R}});
    art.circle(0, 0, R).endFill();
}

void kresliNov(Drawing& art, double R) {
    art.line(R * 0.01, 0x8C97A6, 0.8).fill(0x1B222C).circle(0, 0, R).endFill().noLine();
}

// Small in a light sky its dark part is a pale blue, and a rim keeps a thin crescent in sight.
void kresliObrazek(Drawing& art, int snimek) {
    constexpr double R = 12;  // px
    constexpr stage::Colour stin = 0x5B6B80, okraj = 0xF4F1E4;
    art.fill(0xFBF7E8).circle(0, 0, R).endFill();
    if (snimek != 15) {
        const double lit = (snimek < 15 ? snimek - 1 : obrazku - snimek) / 14.0;
        draw_arc(art, R, snimek < 15 ? lit : -lit, stin, 0.9);
    }
    art.line(1.5, okraj).circle(0, 0, R).noLine();
}

}  // namespace gp_mesic_geol
