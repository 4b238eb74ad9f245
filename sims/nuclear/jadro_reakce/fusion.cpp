#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/equation.h"
#include "sims/nuclear/jadro_reakce/reactions.h"

namespace jadro_reakce {
namespace {

using stage::Point;

constexpr double radius = 27;  // px: of a nucleon
constexpr int meetFrame = 30, joinFrame = 38, leaveFrame = 50, endFrame = 84;
constexpr double belowNucleus = 75;  // px: to its label

stage::Drawing caption(const char* symbol, int A, int Z) {
    return kit::nuclide(symbol, A, Z, 26, 0xFFFFFF);
}

}  // namespace

Fusion::Fusion(stage::Item& scene) : MCfuze(scene.add<NucleonFilm>("MCfuze", endFrame, radius)) {
    MCfuze.moveTo(330, 180);
    const Point deuterium{-200, 0}, tritium{200, 0}, touch{54, 0};
    const Point helium{-70, 0}, neutron{225, -60};
    MCfuze.addPicture(flash(170), {{1, {}}}, joinFrame, leaveFrame + 12);

    // Two nucleons come from the left, three from the right; the last neutron flies off.
    const std::vector<Point> two = kit::heap(2, radius), three = kit::heap(3, radius);
    const std::vector<Point> five = kit::heap(5, radius), four = kit::heap(4, radius);
    constexpr bool proton[] = {true, false, true, false, false};
    // Places in the heap: those from the left go left.
    constexpr std::size_t heapPlace[] = {0, 3, 1, 2, 4};
    for (std::size_t i = 0; i < five.size(); ++i) {
        const bool isFromLeft = i < two.size();
        const Point home = isFromLeft ? two[i] : three[i - two.size()];
        const Point start = isFromLeft ? deuterium : tritium;
        Path path{{1, start + home},
                  {meetFrame, home + (isFromLeft ? touch * -1 : touch), Motion::steady},
                  {joinFrame, five[heapPlace[i]], Motion::steady}};
        for (int f = joinFrame + 1; f < leaveFrame; ++f)
            path.push_back({f, five[heapPlace[i]] * (f % 2 ? 1.08 : 1), Motion::steady});
        path.push_back({leaveFrame, five[heapPlace[i]]});
        const bool fliesOff = i + 1 == five.size();
        const Point target = fliesOff ? neutron : helium + four[heapPlace[i]];
        path.push_back({endFrame, target, Motion::steady});
        MCfuze.addNucleon(proton[i], path);
    }

    const Point below{6, belowNucleus};
    const auto addArriving = [&](const char* symbol, int A, Point from, Point to) {
        MCfuze.addPicture(caption(symbol, A, 1),
                          {{1, from + below}, {meetFrame, to + below, Motion::steady}}, 1,
                          meetFrame);
    };
    addArriving("H", 2, deuterium, touch * -1);
    addArriving("H", 3, tritium, touch);
    const auto addLeaving = [&](const char* symbol, int A, int Z, Point to) {
        MCfuze.addPicture(caption(symbol, A, Z),
                          {{leaveFrame, below}, {endFrame, to + below, Motion::steady}},
                          leaveFrame + 10, endFrame);
    };
    addLeaving("He", 4, 2, helium);
    addLeaving("n", 1, 0, neutron - Point{0, 22});

    const Equation r =
        equation({{"H", 2, 1}, {"+"}, {"H", 3, 1}}, {{"→"}, {"He", 4, 2}, {"+"}, {"n", 1, 0}});
    scene.add("equation").art = r.left;
    MCfuze.addPicture(r.right, {{1, Point{} - MCfuze.place()}}, joinFrame, endFrame);
}

void Fusion::tlacitkoKlikG() { MCfuze.isAtEnd() ? MCfuze.goPlay(1) : MCfuze.play(); }

void Fusion::tlacitkoKlikY() { MCfuze.goTo(MCfuze.isAtEnd() ? 2 : MCfuze.frame() + 1); }

}  // namespace jadro_reakce
