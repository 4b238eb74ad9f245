#include "sims/nuclear/jadro_reakce/splitting.h"

#include <algorithm>
#include <cmath>

#include "sims/nuclear/common/nucleus.h"
#include "stage/numbers.h"

namespace jadro_reakce {

using stage::Point;

std::vector<Castice> uran(double meritko) {
    constexpr int protonu = 17;  // of 43, as 92 of 235
    std::vector<Castice> nukleony;
    for (Point p : kit::nucleusPlaces()) {
        const int i = int(nukleony.size());
        const bool proton =
            (i + 1) * protonu / kit::ringNucleons != i * protonu / kit::ringNucleons;
        nukleony.push_back(
            {proton, {stage::rounded(p.x * meritko), stage::rounded(p.y * meritko)}});
    }
    return nukleony;
}

namespace {

using Indexy = std::vector<std::size_t>;  // of nucleons, the lowest first

struct Rozdeleni {
    Indexy volne, leva, prava;
};

// The free neutrons are those on top. The others go to the nearer fragment, as long as it still
// wants protons, or neutrons.
Rozdeleni rozdel(const Stepeni& s) {
    Rozdeleni kam;
    Indexy odLeva;
    for (std::size_t i = s.nukleony.size(); i-- > 0;) {
        const bool odleti = !s.nukleony[i].proton && kam.volne.size() < s.neutrony.size();
        (odleti ? kam.volne : odLeva).push_back(i);
    }
    const Point osa = s.prava.kam - s.leva.kam;
    const auto podelOsy = [&](std::size_t i) {
        const Point p = s.nukleony[i].misto;
        return p.x * osa.x + p.y * osa.y;
    };
    std::stable_sort(odLeva.begin(), odLeva.end(),
                     [&](std::size_t a, std::size_t b) { return podelOsy(a) < podelOsy(b); });
    int protonu = s.leva.protonu;
    int neutronu = s.leva.nukleonu - s.leva.protonu;
    for (std::size_t i : odLeva) {
        int& chybi = s.nukleony[i].proton ? protonu : neutronu;
        (chybi > 0 ? kam.leva : kam.prava).push_back(i);
        --chybi;
    }
    std::sort(kam.leva.begin(), kam.leva.end());
    std::sort(kam.prava.begin(), kam.prava.end());
    return kam;
}

}  // namespace

std::vector<Cesta> cestyStepeni(const Stepeni& s) {
    std::vector<Cesta> cesty(s.nukleony.size());
    const Rozdeleni kam = rozdel(s);
    const auto odstepek = [&](const Odstepek& o, const Indexy& cleny) {
        constexpr double tesne = 0.56;
        std::vector<Point> mista =
            kit::heap(int(cleny.size()), kit::ringNucleon * s.meritko, tesne);
        // The two still touch when they break.
        const Point dotyk = o.kam * (distance({}, mista.front()) / distance({}, o.kam));
        // Each takes the nearest free place of its ring, so that it stretches before it breaks.
        for (std::size_t k = 0; k < mista.size(); ++k) {
            const Point doma = s.nukleony[cleny[k]].misto - dotyk;
            const double prstenec = distance({}, mista[k]);
            for (std::size_t j = k + 1; j < mista.size(); ++j) {
                const bool stejny = std::abs(distance({}, mista[j]) - prstenec) < 0.5;
                if (stejny && distance(mista[j], doma) < distance(mista[k], doma))
                    std::swap(mista[j], mista[k]);
            }
        }
        for (std::size_t k = 0; k < cleny.size(); ++k)
            cesty[cleny[k]] = {{s.roztazeni, s.nukleony[cleny[k]].misto},
                               {s.odtrzeni, dotyk + mista[k]},
                               {s.konec, o.kam + mista[k], Jizda::rovnomerne}};
    };
    odstepek(s.leva, kam.leva);
    odstepek(s.prava, kam.prava);
    for (std::size_t k = 0; k < kam.volne.size(); ++k) {
        const Point doma = s.nukleony[kam.volne[k]].misto;
        cesty[kam.volne[k]] = {
            {s.roztazeni, doma}, {s.odtrzeni, doma}, {s.konec, s.neutrony[k], Jizda::rovnomerne}};
    }
    return cesty;
}

}  // namespace jadro_reakce
