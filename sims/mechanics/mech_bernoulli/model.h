// A liquid flows through a pipe of three sections. The same volume passes each, S v = 1000, and
// pressure and dynamic pressure add up to the same, p + 1000 v^2 = 10000 (in units of this model).
#pragma once

#include <array>
#include <vector>

#include "stage/geometry.h"

namespace mech_bernoulli {

constexpr double poziceY = 300;               // px: the pipe's axis
constexpr double narrowest = 8, widest = 58;  // px: half-heights

struct Section {
    double d;  // px: half its height
    double S() const { return stage::pi * d * d; }
    double v() const { return 1000 / S(); }
    double q() const { return 1000 * v() * v(); }        // dynamic pressure
    double p() const { return 10000 - q(); }             // pressure
    double levelY() const { return 100 - 0.006 * p(); }  // px: y of the level in the tube above it
};

// The half-height that a slider from `narrowest` to `widest` sets: it grows by equal factors.
double halfHeightFor(double slider);

// The polynomial through some points, by Newton's divided differences: its coefficients, and its
// value at x.
std::vector<double> vytvoritKoeficienty(const std::vector<stage::Point>&);
double vypocitejNewton(const std::vector<stage::Point>&, const std::vector<double>&, int x);

// From one section's wall to the next one's; it leaves both nearly level.
class Transition {
public:
    Transition() = default;
    Transition(stage::Point from, stage::Point middle, stage::Point to);
    double y(double x) const { return vypocitejNewton(points, coefficients, int(x)); }

private:
    std::vector<stage::Point> points;
    std::vector<double> coefficients;
};

struct Pipe {
    std::array<Section, 3> sections{};
    // px: half the pipe's height in the middle of transition i.
    double middleHeight(int i) const { return int((sections[i].d + sections[i + 1].d) / 2); }
    // Px a frame at x, for the particles in the middle, which run ahead: 1 in the widest pipe.
    double speed(double x) const;
};

// px: the pipe's ends, and the start, middle and end of both transitions.
constexpr double pipeStart = -100, pipeEnd = 740;
constexpr std::array<std::array<double, 3>, 2> transitionX{{{120, 190, 260}, {360, 430, 500}}};

}  // namespace mech_bernoulli
