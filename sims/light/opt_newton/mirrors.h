// Two mirrors make a telescope. A hollow one, x = -y^2 / 2p, gathers the light of a far thing in
// its focus, p / 2 before it. On the way there a small flat one, at 45 degrees, throws the light
// out at the side, and a lens shows the image that forms there larger.
//
// Px from the hollow mirror's vertex, x to the right, y down; light comes in from the left.
#pragma once

#include <array>

#include "stage/geometry.h"

namespace opt_newton {

struct Primka {  // y = k x + q
    double k = 0, q = 0;
    static Primka skrz(stage::Point, double k);
    static Primka skrz(stage::Point, stage::Point);
    double y(double x) const { return k * x + q; }
    double x(double y) const { return (y - q) / k; }
    stage::Point nad(double x) const { return {x, y(x)}; }       // its point at this x
    stage::Point vHloubce(double y) const { return {x(y), y}; }  // and at this y
};

constexpr double sirka = 140;        // of the hollow mirror
constexpr double odstup = 10;        // from its rim to where the two rays meet it
constexpr double sirkaZrcadla = 30;  // of the flat one
constexpr double sirkaCocky = 43.6;

// All that follows from the hollow mirror's parameter. Ray 1 meets it above the axis, ray 2 below.
struct Zrcadla {
    explicit Zrcadla(int p);

    int p;
    std::array<stage::Point, 2> M;   // where the rays meet the hollow mirror
    std::array<stage::Point, 2> E;   // where they meet the flat one: its ends
    std::array<Primka, 2> dopada;    // the rays before both mirrors
    std::array<Primka, 2> odrazeny;  // between them
    std::array<Primka, 2> vzhuru;    // after them
    double ohnisko;                  // x of the hollow mirror's focus F1
    double osaOkularu;               // x of the eyepiece's upright axis
    double ohnisko2;                 // y of F2, where the rays meet on it
    double obraz;                    // the first image's size; the flat mirror keeps it

    double vyskaCocky() const { return stage::onLine(ohnisko2, {-92, 0}, {-2, 20}); }
    double poziceMax() const { return 2 * ohnisko2; }  // y of the lens when F2 lies in its focus
    double posuv() const { return -ohnisko2 - vyskaCocky() / 2 - 5; }  // the way it can move
};

// The lens at a height y: its focal length is that from F2 to the axis.
struct Okular {
    Okular(const Zrcadla&, double y);

    double y;
    double ohnisko;                 // y of its focus F' below it
    stage::Point obraz;             // the tip of what one sees
    std::array<stage::Point, 2> L;  // where the rays meet it
    std::array<Primka, 2> vystup;   // and where they go from there, as if they came from the image
};

}  // namespace opt_newton
