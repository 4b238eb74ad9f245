#include "sims/mathematics/mat_pythagoras/water.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace mat_pythagoras {
namespace {

// For every eighth of a turn: the corners from the lowest to the highest, and how the row between
// the second and the third one is measured.
struct Osmina {
    int poradi[4];
    int znamenko;
    bool tangens;
};
constexpr Osmina osminy[]{{{3, 4, 2, 1}, -1, true},  {{3, 2, 4, 1}, -1, false},
                          {{2, 3, 1, 4}, 1, false},  {{2, 1, 3, 4}, -1, true},
                          {{1, 2, 4, 3}, 1, true},   {{1, 4, 2, 3}, 1, false},
                          {{4, 1, 3, 2}, -1, false}, {{4, 3, 1, 2}, 1, true}};

}  // namespace

Nadrz::Nadrz(const std::array<stage::Point, 4>& rohy, double strana, double sklon)
    : strana(strana), sklon(sklon) {
    const Osmina& osmina = osminy[std::min(int(sklon / 45), 7)];
    const auto roh = [&](int i) { return rohy[osmina.poradi[i] - 1]; };
    nejnizsi = roh(0);
    nejvyssi = roh(3);
    for (int i = 0; i < 3; ++i) hloubka[i] = int(stage::rounded(nejnizsi.y - roh(i + 1).y));
    znamenko = osmina.znamenko;
    tangens = osmina.tangens;
}

std::optional<Nadrz::Radek> Nadrz::radek(int d) const {
    const double theta = stage::radians(sklon), tan = std::tan(theta), cotg = 1 / tan;
    if (d < 0 || d >= hloubka[2]) return {};
    if (d < hloubka[0]) return Radek{-d * cotg, d * tan};
    if (d < hloubka[1]) {
        const double stena = tangens ? d * tan : -d * cotg;
        const double sirka = tangens ? strana / std::cos(theta) : -strana / std::sin(theta);
        return Radek{stena, stena + znamenko * sirka};
    }
    if (std::fmod(sklon, 90) == 0) return {};
    const double shora = hloubka[2] - d, x = nejvyssi.x - nejnizsi.x;
    return Radek{x + shora * cotg, x - shora * tan};
}

}  // namespace mat_pythagoras
