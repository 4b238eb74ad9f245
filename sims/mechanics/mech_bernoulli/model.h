// A liquid flows through a pipe of three sections. The same volume passes each, S v = 1000, and
// pressure and kinetic term add up to the same, p + 1000 v^2 = 10000 (in units of this model).
#pragma once

#include <array>
#include <vector>

#include "stage/geometry.h"

namespace mech_bernoulli {

constexpr double poziceY = 300;               // px: the pipe's axis
constexpr double nejuzsi = 8, nejsirsi = 58;  // px: half-heights

struct Usek {
    double d;  // px: half its height
    double S() const { return stage::pi * d * d; }
    double v() const { return 1000 / S(); }
    double q() const { return 1000 * v() * v(); }      // kinetic term
    double p() const { return 10000 - q(); }           // pressure
    double tlak() const { return 100 - 0.006 * p(); }  // px: y of the level in the tube above
};

// The half-height grows exponentially with the slider, from end to end of its range.
double polovinaVysky(double posuvnik);

// The polynomial through some points, by Newton's divided differences.
std::vector<double> vytvoritKoeficienty(const std::vector<stage::Point>&);
double vypocitejNewton(const std::vector<stage::Point>&, const std::vector<double>&, int x);

// From one section's wall to the next one's; it leaves both nearly level.
class Prechod {
public:
    Prechod() = default;
    Prechod(stage::Point od, stage::Point stred, stage::Point po);
    double vyska(double x) const { return vypocitejNewton(body, koeficienty, int(x)); }

private:
    std::vector<stage::Point> body;
    std::vector<double> koeficienty;
};

struct Potrubi {
    std::array<Usek, 3> useky{};
    // Half-heights in the middle of the two transitions.
    double distanceX(int i) const { return int((useky[i].d + useky[i + 1].d) / 2); }
    // Where a particle ahead of the others is: px a frame, 1 in the widest pipe.
    double rychlost(double x) const;
};

// x where sections and transitions meet: the pipe's ends, and the transitions' starts, middles,
// ends.
constexpr double zacatek = -100, konec = 740;
constexpr std::array<std::array<double, 3>, 2> prechody{{{120, 190, 260}, {360, 430, 500}}};

}  // namespace mech_bernoulli
