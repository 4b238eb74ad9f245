#include "sims/electricity/elplyn_osciloskop/signal.h"

#include <cmath>

namespace elplyn_osciloskop {

namespace {

constexpr double amplitudaS = 30;  // px
constexpr double third = perioda / 3.0;

double sineAt(double t) { return std::sin(2 * stage::pi * (t + perioda / 2.0) / perioda); }

}  // namespace

double deflection(Kind kind, int tick, double A) {
    const double r = tick % perioda;
    const double share = r / perioda;
    switch (kind) {
        case sine:
            return A * sineAt(tick);
        case sawtooth:
            return -A * share;
        case triangle:
            return A - 2 * A * (r > perioda / 2.0 ? share : 1 - share);
        case falling:
            return -A * (1 - share);
        case square:
            return r < perioda / 4.0 || r > perioda * 3 / 4.0 ? 0 : -A;
        case spikes:
            for (const double spike : {0.0, third, 2 * third})
                if (std::abs(r - spike) <= 0.5) return -A;
            return 0;
    }
    return 0;
}

std::vector<stage::Point> onePeriod(Kind kind) {
    constexpr double h = -amplitudaS, p = perioda;
    switch (kind) {
        case sine: {
            std::vector<stage::Point> points;
            for (int x = 0; x <= perioda; ++x) points.push_back({double(x), h * sineAt(x)});
            return points;
        }
        case sawtooth:
            return {{0, 0}, {p, h}, {p, 0}};
        case triangle:
            return {{0, h}, {p / 2, 0}, {p, h}};
        case falling:
            return {{0, h}, {p, 0}};
        case square:
            return {{0, 0}, {p / 4, 0}, {p / 4, h}, {p * 3 / 4, h}, {p * 3 / 4, 0}, {p, 0}};
        case spikes: {
            std::vector<stage::Point> points;
            for (const double spike : {0.0, third, 2 * third}) {
                points.push_back({spike, 0});
                points.push_back({spike + 1.5, h});
                points.push_back({spike + 3, 0});
            }
            points.push_back({p, 0});
            return points;
        }
    }
    return {};
}

}  // namespace elplyn_osciloskop
