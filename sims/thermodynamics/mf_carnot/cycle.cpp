#include "sims/thermodynamics/mf_carnot/cycle.h"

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

Curve Cycle::curve(Process process) const {
    constexpr double step = 0.5;  // px
    const double from = prevodX(objemy[process - 1]), to = prevodX(objemy[process % 4]);
    const double direction = to > from ? 1 : -1;
    Curve curve;
    for (double x = from; direction * x <= direction * to; x += direction * step) {
        const double V = prevodX2(x), p = pressure(process, V);
        curve.points.push_back({x, prevodY(p)});
        curve.work += p * prevodX2(step);
    }
    return curve;
}

// As the adiabats have equal areas, each may stand for the other one.
Heats Cycle::heats() const {
    return {curve(isothermalExpansion).work + curve(adiabaticCompression).work,
            curve(adiabaticExpansion).work + curve(isothermalCompression).work};
}

void Gas::krok(const Cycle& cycle, double prirustekObjem) {
    objem += expands(dej) ? prirustekObjem : -prirustekObjem;
    const double end = cycle.objemy[dej % 4];
    if (expands(dej) ? objem < end : objem > end) return;
    if (dej == adiabaticExpansion || dej == adiabaticCompression) objem = end;
    dej = Process(dej % 4 + 1);
}

}  // namespace mf_carnot
