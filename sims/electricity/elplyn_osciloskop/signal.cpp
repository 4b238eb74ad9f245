#include "sims/electricity/elplyn_osciloskop/signal.h"

#include <cmath>

namespace elplyn_osciloskop {

namespace {

constexpr double amplitudaS = 30;  // px
constexpr double tretina = perioda / 3.0;

double sinusovka(double t) { return std::sin(2 * stage::pi * (t + perioda / 2.0) / perioda); }

}  // namespace

double vychylka(Druh druh, int tik, double A) {
    const double r = tik % perioda;
    const double podil = r / perioda;
    switch (druh) {
        case sinus:
            return A * sinusovka(tik);
        case pila:
            return -A * podil;
        case trojuhelnik:
            return A - 2 * A * (r > perioda / 2.0 ? podil : 1 - podil);
        case klesajici:
            return -A * (1 - podil);
        case obdelnik:
            return r < perioda / 4.0 || r > perioda * 3 / 4.0 ? 0 : -A;
        case hroty:
            for (const double hrot : {0.0, tretina, 2 * tretina})
                if (std::abs(r - hrot) <= 0.5) return -A;
            return 0;
    }
    return 0;
}

std::vector<stage::Point> prubeh(Druh druh) {
    constexpr double h = -amplitudaS, p = perioda;
    switch (druh) {
        case sinus: {
            std::vector<stage::Point> body;
            for (int x = 0; x <= perioda; ++x) body.push_back({double(x), h * sinusovka(x)});
            return body;
        }
        case pila:
            return {{0, 0}, {p, h}, {p, 0}};
        case trojuhelnik:
            return {{0, h}, {p / 2, 0}, {p, h}};
        case klesajici:
            return {{0, h}, {p, 0}};
        case obdelnik:
            return {{0, 0}, {p / 4, 0}, {p / 4, h}, {p * 3 / 4, h}, {p * 3 / 4, 0}, {p, 0}};
        case hroty: {
            std::vector<stage::Point> body;
            for (const double hrot : {0.0, tretina, 2 * tretina}) {
                body.push_back({hrot, 0});
                body.push_back({hrot + 1.5, h});
                body.push_back({hrot + 3, 0});
            }
            body.push_back({p, 0});
            return body;
        }
    }
    return {};
}

}  // namespace elplyn_osciloskop
