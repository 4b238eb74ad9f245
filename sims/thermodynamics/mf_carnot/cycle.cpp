#include "sims/thermodynamics/mf_carnot/cycle.h"

#include <cmath>

namespace mf_carnot {

void Cyklus::vypocetKonstant(stage::Point roh1, stage::Point roh3) {
    const double V1 = prevodX2(roh1.x), p1 = prevodY2(roh1.y);
    const double V3 = prevodX2(roh3.x), p3 = prevodY2(roh3.y);
    k01 = V1 * p1;
    k02 = V3 * p3;
    kA01 = std::pow(V1, cpcv) * p1;
    kA02 = std::pow(V3, cpcv) * p3;
    const double V2 = std::pow(kA02 / k01, 1 / (cpcv - 1));
    const double V4 = std::pow(kA01 / k02, 1 / (cpcv - 1));
    objemy = {V1, V2, V3, V4};
}

bool Cyklus::jeMozny() const {
    const auto [V1, V2, V3, V4] = objemy;
    return V1 < V2 && V2 < V3 && V1 < V4 && V4 < V3;
}

double Cyklus::tlak(Dej dej, double V) const {
    switch (dej) {
        case izotermickaExpanze:
            return k01 / V;
        case adiabatickaExpanze:
            return kA02 / std::pow(V, cpcv);
        case izotermickaKomprese:
            return k02 / V;
        default:
            return kA01 / std::pow(V, cpcv);
    }
}

Krivka Cyklus::krivka(Dej dej) const {
    constexpr double krok = 0.5;  // px
    const double od = prevodX(objemy[dej - 1]), po = prevodX(objemy[dej % 4]);
    const double smer = po > od ? 1 : -1;
    Krivka krivka;
    for (double x = od; smer * x <= smer * po; x += smer * krok) {
        const double V = prevodX2(x), p = tlak(dej, V);
        krivka.body.push_back({x, prevodY(p)});
        krivka.prace += p * prevodX2(krok);
    }
    return krivka;
}

}  // namespace mf_carnot
