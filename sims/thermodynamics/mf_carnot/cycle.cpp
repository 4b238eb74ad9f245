#include "sims/thermodynamics/mf_carnot/cycle.h"

#include <algorithm>
#include <cmath>

namespace mf_carnot {

void Cycle::vypocetKonstant(stage::Point corner1, stage::Point corner3) {
    const double V1 = prevodX2(corner1.x), p1 = prevodY2(corner1.y);
    const double V3 = prevodX2(corner3.x), p3 = prevodY2(corner3.y);
    k01 = V1 * p1;
    k02 = V3 * p3;
    kA01 = std::pow(V1, cpcv) * p1;
    kA02 = std::pow(V3, cpcv) * p3;
    const double V2 = std::pow(kA02 / k01, 1 / (cpcv - 1));
    const double V4 = std::pow(kA01 / k02, 1 / (cpcv - 1));
    objemy = {V1, V2, V3, V4};
}

bool Cycle::isPossible() const {
    const auto [V1, V2, V3, V4] = objemy;
    return V1 < V2 && V2 < V3 && V1 < V4 && V4 < V3;
}

double Cycle::pressure(Process process, double V) const {
    switch (process) {
        case isothermalExpansion:
            return k01 / V;
        case adiabaticExpansion:
            return kA02 / std::pow(V, cpcv);
        case isothermalCompression:
            return k02 / V;
        default:
            return kA01 / std::pow(V, cpcv);
    }
}

std::vector<stage::Point> Cycle::curve(Process process) const {
    constexpr double step = 0.5;  // px
    const double from = prevodX(objemy[process - 1]), to = prevodX(objemy[process % 4]);
    const double direction = to > from ? 1 : -1;
    std::vector<stage::Point> curve;
    for (double x = from; direction * x <= direction * to; x += direction * step)
        curve.push_back({x, prevodY(pressure(process, prevodX2(x)))});
    return curve;
}

Heats Cycle::heats() const {
    const auto [V1, V2, V3, V4] = objemy;
    return {k01 * std::log(V2 / V1), k02 * std::log(V3 / V4)};
}

void Gas::krok(const Cycle& cycle, double prirustekObjem) {
    const auto [V1, V2, V3, V4] = cycle.objemy;
    objem = std::clamp(objem + (expands(dej) ? prirustekObjem : -prirustekObjem), V1, V3);
    const double end = cycle.objemy[dej % 4];
    if (expands(dej) ? objem >= end : objem <= end) dej = Process(dej % 4 + 1);
}

}  // namespace mf_carnot
