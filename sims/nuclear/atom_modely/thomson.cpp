#include <cmath>

#include "common/art.h"
#include "sims/nuclear/atom_modely/models.h"

namespace atom_modely {

using kit::Point3;

namespace {

constexpr double rotaceY = -30;         // degrees: the view
constexpr double krok = 3 * prirustek;  // rad: between one electron and the next
constexpr int pocetElektronu1 = 10;     // the outer ones

struct Misto {
    double r, theta, fi;  // px, degrees from the z axis, degrees about it
};
constexpr std::array<Misto, 14> mista{{{170, 90, 0},
                                       {170, 90, 45},
                                       {170, 90, 315},
                                       {170, 90, 90},
                                       {170, 90, -90},
                                       {170, 135, 0},
                                       {170, 45, 0},
                                       {170, 180, 0},
                                       {170, 135, 90},
                                       {170, 135, -90},
                                       {130, 135, -55},
                                       {130, 135, 55},
                                       {130, 45, -55},
                                       {130, 45, 55}}};

stage::Point dejSouradniceT(double r, const Misto& m) {
    const double theta = stage::radians(m.theta), fi = stage::radians(m.fi);
    const Point3 p{std::sin(theta) * std::cos(fi), std::sin(theta) * std::sin(fi), std::cos(theta)};
    return obraz(kit::turnedY(p * r, rotaceY));
}

// The positive charge is everywhere in the ball.
void kresliKouli(stage::Drawing& art) {
    constexpr double r = 184;
    art.fill(
        stage::Gradient{.kind = stage::Gradient::radial,
                        .stops = {{0, 0xFFC7A0, 0.75}, {0.75, 0xE0704A, 0.6}, {1, 0xA83A2C, 0.75}},
                        .box = {-r, -r, 2 * r, 2 * r},
                        .turn = -135,
                        .focus = 0.45});
    art.circle(0, 0, r).endFill();
    art.line(1.5, 0xFFB591, 0.7).circle(0, 0, r).noLine();
    art.line(2.2, 0xFFFFFF, 0.33);
    constexpr double dilek = 37, rameno = 5.5;
    for (int i = -5; i <= 5; ++i) {
        for (int j = -5; j <= 5; ++j) {
            const double x = dilek * (i + 0.5 * (j & 1)), y = 0.87 * dilek * j;
            if (std::hypot(x, y) > r - 14) continue;
            art.moveTo(x - rameno, y).lineTo(x + rameno, y);
            art.moveTo(x, y - rameno).lineTo(x, y + rameno);
        }
    }
    art.noLine();
}

}  // namespace

Thomson::Thomson(stage::Item& scena) {
    stage::Item& koule = scena.add("koule");
    koule.moveTo(stred);
    kresliKouli(koule.art);
    for (std::size_t i = 0; i < mista.size(); ++i) {
        MCelektron.push_back(&scena.add("MCelektron" + std::to_string(i)));
        kresliElektron(MCelektron[i]->art, 11);
    }
}

void Thomson::vstup() {
    cas = 0;
    for (std::size_t i = 0; i < mista.size(); ++i)
        MCelektron[i]->moveTo(dejSouradniceT(mista[i].r, mista[i]));
}

void Thomson::nakresli() {
    for (int i = 0; i < int(mista.size()); ++i) {
        cas += krok;
        const bool vnejsi = i < pocetElektronu1;
        const int poradi = vnejsi ? i : i - pocetElektronu1;
        const double vychylka = (vnejsi ? 5 : 3) * std::sin(cas + 10 * krok * poradi);
        const Misto& m = mista[i];
        MCelektron[i]->moveTo(dejSouradniceT(m.r - vychylka, m));
    }
}

}  // namespace atom_modely
