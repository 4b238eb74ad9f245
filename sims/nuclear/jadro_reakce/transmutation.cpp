#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/equation.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "stage/numbers.h"

namespace jadro_reakce {
namespace {

using stage::Item;
using stage::Point;

constexpr double rychlostAlfa = 100;  // px/s
constexpr double srazkaT = 140;  // px that the alpha particle flies until it touches the target
constexpr double radius = 23;    // px: of a nucleon
constexpr Point targetMiddle{316, 184};
constexpr double captionGap = 16;  // px: from a nucleus to its label

double rim(const std::vector<Point>& nucleus) { return distance({}, nucleus.front()) + radius; }

const std::vector<Point> targetHome = kit::heap(14, radius), alphaHome = kit::heap(4, radius);
const double alphaFlight = flownPast(srazkaT, rychlostAlfa);  // px from the start to the hit

// How near the particle's middle comes to the target's until two nucleons touch.
double touchDistance() {
    double nearest = -INFINITY;
    for (Point t : targetHome) {
        for (Point a : alphaHome) {
            const double height = t.y - a.y;
            if (std::abs(height) >= 2 * radius) continue;
            const double across = std::sqrt(4 * radius * radius - height * height);
            nearest = std::max(nearest, a.x - t.x + across);
        }
    }
    return nearest;
}
const double alphaStart = -touchDistance() - alphaFlight;

// The same places in another order: each nucleon goes to one that is near, and few ways cross.
std::vector<Point> nearestPlaces(const std::vector<Point>& from, std::vector<Point> to) {
    const auto way = [&](std::size_t i, std::size_t j) {
        const Point p = to[j] - from[i];
        return p.x * p.x + p.y * p.y;
    };
    for (bool improves = true; improves;) {
        improves = false;
        for (std::size_t i = 0; i < from.size(); ++i) {
            for (std::size_t j = 0; j < i; ++j) {
                if (way(i, j) + way(j, i) >= way(i, i) + way(j, j) - 0.001) continue;
                std::swap(to[i], to[j]);
                improves = true;
            }
        }
    }
    return to;
}

stage::Drawing caption(const char* symbol, int A, int Z) {
    return kit::nuclide(symbol, A, Z, 26, 0xFFFFFF);
}

}  // namespace

Transmutation::Transmutation(Item& scene)
    : MCtransmutace1(scene.add("MCtransmutace1")),
      MCtransmutace2(scene.add<NucleonFilm>("MCtransmutace2", 72, radius)),
      MCdusik(scene.add("MCdusik")),
      alphaTrail(MCtransmutace1.add("alphaTrail")),
      alphaCaption(MCtransmutace1.add("alphaCaption")) {
    MCtransmutace1.moveTo(targetMiddle);
    MCtransmutace2.moveTo(targetMiddle);
    buildApproach();
    buildOutcome();
    const Equation r =
        equation({{"N", 14, 7}, {"+"}, {"He", 4, 2}}, {{"→"}, {"O", 17, 8}, {"+"}, {"H", 1, 1}});
    scene.add("transmutationEquation").art = r.left;
    MCdusik.art = r.right;
}

void Transmutation::buildApproach() {
    // Protons and neutrons take turns.
    const auto addNucleon = [this](const std::string& name, Point place, bool proton) -> Item* {
        Item& n = MCtransmutace1.add(name);
        proton ? kit::proton(n.art, {}, radius) : kit::neutron(n.art, {}, radius);
        n.moveTo(stage::rounded(place.x), stage::rounded(place.y));
        return &n;
    };
    for (std::size_t i = 0; i < targetHome.size(); ++i) {
        const bool proton = i % 2 == 0;
        target.push_back(addNucleon((proton ? "MCproton" : "MCneutron") + std::to_string(i / 2),
                                    targetHome[i], proton));
    }
    const char* names[] = {"MCprotonA0", "MCneutronA0", "MCprotonA1", "MCneutronA1"};
    for (std::size_t i = 0; i < alphaHome.size(); ++i)
        alpha.push_back(addNucleon(names[i], alphaHome[i] + Point{alphaStart, 0}, i % 2 == 0));
    for (Item* n : target) nucleonPlaces.push_back(n->place());
    for (Item* n : alpha) alphaPlaces.push_back(n->place());
    MCtransmutace1.art.add(caption("N", 14, 7), stage::at(6, rim(targetHome) + captionGap));
    alphaCaption.art = caption("He", 4, 2);
    alphaCaption.y = rim(alphaHome) + captionGap;

    // Behind each nucleon a streak, for it is fast.
    constexpr double length = 120, halfWidth = 0.9 * radius;  // px
    for (const Point n : alphaHome) {
        alphaTrail.art.fill(
            stage::Gradient{.stops = {{0, 0xFFE9C8, 0}, {1, 0xFFE9C8, 0.45}},
                            .box = {n.x - length, n.y - halfWidth, length, 2 * halfWidth}});
        alphaTrail.art.polygon(
            {{n.x - length, n.y}, {n.x, n.y - halfWidth}, {n.x, n.y + halfWidth}});
        alphaTrail.art.endFill();
    }
}

// The alpha particle dives into the nucleus, the whole trembles, and a proton leaves it.
void Transmutation::buildOutcome() {
    constexpr int joinFrame = 14, leaveFrame = 30, endFrame = 72;
    const Point proton{212, -74};
    MCtransmutace2.addPicture(alphaTrail.art, {{1, {alphaStart + alphaFlight, 0}}}, 1, 6);
    std::vector<Point> start = nucleonPlaces;
    for (const Point p : alphaPlaces) start.push_back(p + Point{alphaFlight, 0});
    const std::vector<Point> together = nearestPlaces(start, kit::heap(18, radius));

    // The proton that leaves is the one nearest to its way. The others close up.
    std::size_t leaving = 0;
    for (std::size_t i = 0; i < together.size(); i += 2) {
        if (distance(together[i], proton) < distance(together[leaving], proton)) leaving = i;
    }
    std::vector<Point> remaining = together;
    remaining.erase(remaining.begin() + std::ptrdiff_t(leaving));
    const std::vector<Point> oxygen = nearestPlaces(remaining, kit::heap(17, radius));
    for (std::size_t i = 0, place = 0; i < together.size(); ++i) {
        Path path{{1, start[i]}, {joinFrame, together[i], Motion::steady}};  // as fast as it came
        for (int f = joinFrame + 1; f < leaveFrame; ++f)
            path.push_back({f, together[i] * (f % 2 ? 1.05 : 1), Motion::steady});
        path.push_back({leaveFrame, together[i]});
        if (i == leaving) {
            path.push_back({endFrame, proton, Motion::steady});
        } else {
            path.push_back({leaveFrame + 12, oxygen[place++]});
        }
        MCtransmutace2.addNucleon(i % 2 == 0, path);
    }
    const double below = rim(kit::heap(17, radius)) + captionGap;
    MCtransmutace2.addPicture(caption("O", 17, 8), {{1, {6, below}}}, leaveFrame + 6, endFrame);
    MCtransmutace2.addPicture(caption("H", 1, 1),
                              {{leaveFrame, Point{6, radius + captionGap}},
                               {endFrame, proton + Point{6, radius + captionGap}, Motion::steady}},
                              leaveFrame + 20, endFrame);
}

void Transmutation::nastaveni() {
    tlacitkoKlikR();
    kreslit = std::exchange(poprve, false);
}

void Transmutation::kresleni() {
    trepaniT();
    if (!kreslit) return;
    if (!hasHit()) return pohybAlfa();
    showOutcome();
    MCtransmutace2.play();
}

// The target goes round a small diamond.
void Transmutation::trepaniT() {
    constexpr Point offsets[] = {{-0.5, 0}, {0, -0.5}, {0.5, 0}, {0, 0.5}};  // px
    smer = (smer + 1) % 4;
    for (std::size_t i = 0; i < target.size(); ++i)
        target[i]->moveTo(nucleonPlaces[i] + offsets[smer]);
}

double Transmutation::vzdalenostAlfa() const { return rychlostAlfa * casT; }
bool Transmutation::hasHit() const { return vzdalenostAlfa() > srazkaT; }

void Transmutation::moveAlpha() {
    const double flown = vzdalenostAlfa();
    for (std::size_t i = 0; i < alpha.size(); ++i) alpha[i]->x = alphaPlaces[i].x + flown;
    alphaCaption.x = alphaStart + 6 + flown;
    alphaTrail.x = alphaStart + flown;
    alphaTrail.visible = flown > 0;
}

void Transmutation::pohybAlfa() {
    casT += prirustek;
    moveAlpha();
    MCdusik.visible = hasHit();
}

void Transmutation::showOutcome() {
    kreslit = false;
    MCtransmutace1.visible = false;
    MCtransmutace2.visible = true;
}

void Transmutation::tlacitkoKlikG() {
    if (MCtransmutace2.visible && !MCtransmutace2.isAtEnd()) return MCtransmutace2.play();
    if (MCtransmutace2.visible) tlacitkoKlikR();
    kreslit = true;
}

void Transmutation::tlacitkoKlikY() {
    kreslit = false;
    MCtransmutace2.stop();
    if (!MCtransmutace2.visible) {
        if (!hasHit()) pohybAlfa();
        if (hasHit()) showOutcome();
    } else if (MCtransmutace2.isAtEnd()) {
        tlacitkoKlikR();
    } else {
        MCtransmutace2.goTo(MCtransmutace2.frame() + 1);
    }
}

void Transmutation::tlacitkoKlikR() {
    kreslit = false;
    casT = 0;
    MCdusik.visible = false;
    MCtransmutace1.visible = true;
    MCtransmutace2.visible = false;
    MCtransmutace2.goTo(1);
    moveAlpha();
}

}  // namespace jadro_reakce
