// Two mirrors make a telescope. A concave one, x = -y^2 / 2p, gathers the light of a far thing in
// its focus, p / 2 before it. On the way there a small flat one, at 45 degrees, throws the light
// out at the side, and a lens shows the image that forms there larger.
//
// Px from the concave mirror's vertex, x to the right, y down; light comes in from the left.
#pragma once

#include <array>

#include "sims/light/common/line.h"

namespace opt_newton {

using kit::Line;

constexpr double sirka = 140;        // of the concave mirror
constexpr double odstup = 10;        // from its rim to where the two rays meet it
constexpr double sirkaZrcadla = 30;  // of the flat one
constexpr double lensWidth = 43.6;

// All that follows from the concave mirror's parameter. Ray 1 meets it above the axis, ray 2 below.
struct Mirrors {
    explicit Mirrors(int p);

    int p;
    std::array<stage::Point, 2> M;  // where the rays meet the concave mirror
    std::array<stage::Point, 2> E;  // where they meet the flat one: its ends
    std::array<Line, 2> incoming;   // the rays before both mirrors
    std::array<Line, 2> reflected;  // between them
    std::array<Line, 2> outgoing;   // after them
    double focus;                   // x of the concave mirror's focus F1
    double eyepieceX;               // x of the eyepiece's upright axis
    double secondFocus;             // y of F2, where the rays meet on it
    double imageSize;               // of the first image; the flat mirror keeps it

    // The nearer F2 lies to the axis, the stronger the eyepiece has to be, and the thicker.
    double lensHeight() const { return stage::onLine(secondFocus, {-92, 0}, {-2, 20}); }
    double poziceMax() const { return 2 * secondFocus; }  // y of the lens when F2 lies in its focus
    double travel() const { return -secondFocus - lensHeight() / 2 - 5; }  // how far the lens goes
};

// The lens at a height y: its focal length is that from F2 to the axis.
struct Eyepiece {
    Eyepiece(const Mirrors&, double y);

    double y;
    double focus;                   // y of its focus F' below it
    stage::Point image;             // the tip of what one sees
    std::array<stage::Point, 2> L;  // where the rays meet it
    std::array<Line, 2> exit;       // and where they go from there, as if they came from the image
};

}  // namespace opt_newton
