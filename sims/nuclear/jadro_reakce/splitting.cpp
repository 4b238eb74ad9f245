#include "sims/nuclear/jadro_reakce/splitting.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "sims/nuclear/common/nucleus.h"
#include "stage/numbers.h"

namespace jadro_reakce {

using stage::Point;

std::vector<Particle> uranium(double scale) {
    constexpr int protons = 17;  // of 43, as 92 of 235
    std::vector<Particle> nucleons;
    for (Point p : kit::nucleusPlaces()) {
        const int i = int(nucleons.size());
        const bool proton =
            (i + 1) * protons / kit::nucleonsDrawn != i * protons / kit::nucleonsDrawn;
        nucleons.push_back({proton, {stage::rounded(p.x * scale), stage::rounded(p.y * scale)}});
    }
    return nucleons;
}

namespace {

using Indices = std::vector<std::size_t>;  // of nucleons, the lowest first

struct Groups {
    Indices free, left, right;
};

// The free neutrons are those on top. The others go to the nearer fragment, as long as it still
// wants protons, or neutrons.
Groups groupsOf(const Splitting& s) {
    Groups groups;
    Indices fromLeft;
    for (std::size_t i = s.nucleons.size(); i-- > 0;) {
        const bool fliesOff = !s.nucleons[i].proton && groups.free.size() < s.neutrons.size();
        (fliesOff ? groups.free : fromLeft).push_back(i);
    }
    const Point axis = s.right.destination - s.left.destination;
    const auto alongAxis = [&](std::size_t i) {
        const Point p = s.nucleons[i].place;
        return p.x * axis.x + p.y * axis.y;
    };
    std::stable_sort(fromLeft.begin(), fromLeft.end(),
                     [&](std::size_t a, std::size_t b) { return alongAxis(a) < alongAxis(b); });
    int protons = s.left.protons;
    int neutrons = s.left.nucleons - s.left.protons;
    for (std::size_t i : fromLeft) {
        int& missing = s.nucleons[i].proton ? protons : neutrons;
        (missing > 0 ? groups.left : groups.right).push_back(i);
        --missing;
    }
    std::sort(groups.left.begin(), groups.left.end());
    std::sort(groups.right.begin(), groups.right.end());
    return groups;
}

}  // namespace

std::vector<Path> splittingPaths(const Splitting& s) {
    std::vector<Path> paths(s.nucleons.size());
    const Groups groups = groupsOf(s);
    const auto addFragment = [&](const Fragment& fragment, const Indices& members) {
        constexpr double spread = 0.56;
        std::vector<Point> places =
            kit::heap(int(members.size()), kit::ringNucleonRadius * s.scale, spread);
        // The two still touch when they break.
        const Point touch = fragment.destination *
                            (distance({}, places.front()) / distance({}, fragment.destination));
        // Each nucleon takes the nearest free place of its ring, so that the nucleus stretches
        // before it breaks.
        for (std::size_t k = 0; k < places.size(); ++k) {
            const Point home = s.nucleons[members[k]].place - touch;
            const double ring = distance({}, places[k]);
            for (std::size_t j = k + 1; j < places.size(); ++j) {
                const bool isSameRing = std::abs(distance({}, places[j]) - ring) < 0.5;
                if (isSameRing && distance(places[j], home) < distance(places[k], home))
                    std::swap(places[j], places[k]);
            }
        }
        for (std::size_t k = 0; k < members.size(); ++k)
            paths[members[k]] = {{s.stretchFrame, s.nucleons[members[k]].place},
                                 {s.breakFrame, touch + places[k]},
                                 {s.endFrame, fragment.destination + places[k], Motion::steady}};
    };
    addFragment(s.left, groups.left);
    addFragment(s.right, groups.right);
    for (std::size_t k = 0; k < groups.free.size(); ++k) {
        const Point home = s.nucleons[groups.free[k]].place;
        paths[groups.free[k]] = {{s.stretchFrame, home},
                                 {s.breakFrame, home},
                                 {s.endFrame, s.neutrons[k], Motion::steady}};
    }
    return paths;
}

}  // namespace jadro_reakce
