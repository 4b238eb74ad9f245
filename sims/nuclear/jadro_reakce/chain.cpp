#include <cmath>
#include <string>

#include "sims/nuclear/common/nucleus.h"
#include "sims/nuclear/jadro_reakce/reactions.h"
#include "sims/nuclear/jadro_reakce/splitting.h"

namespace jadro_reakce {
namespace {

using stage::Point;

constexpr double scale = 1.6;  // of a nucleus
constexpr double radius = scale * kit::ringNucleonRadius;
constexpr double rim = scale * kit::nucleusRings[0].radius;

constexpr int frames = 41;
// The neutron sinks in, the nucleus trembles, stretches and breaks; one frame before the last its
// neutrons are where the next nuclei begin.
constexpr int insideFrame = 6, stretchFrame = 13, breakFrame = 21, arrivalFrame = 40;

constexpr Point firstPlace{92, 200};
constexpr std::array<Point, 2> secondPlaces{{{274, 118}, {274, 282}}};
constexpr std::array<Point, 4> thirdPlaces{{{464, 70}, {464, 160}, {464, 250}, {464, 340}}};
constexpr double freeFlight = 104;  // px that the last neutrons fly

// Where a neutron touches a nucleus that it comes to from the left, and where it comes to rest.
constexpr Point entry{-rim, 0}, inside{-0.6 * rim, 0};

// Where the two neutrons of a nucleus go, from its middle.
std::vector<Point> neutronDestinations(Point place, int generation) {
    if (generation == 3) return {{freeFlight, -16}, {freeFlight, 16}};
    const bool isUpper = place.y < firstPlace.y;
    const Point* next = generation == 1 ? &secondPlaces[0] : &thirdPlaces[isUpper ? 0 : 2];
    return {next[0] + entry - place, next[1] + entry - place};
}

// The first nucleus, and what it breaks into.
void addCaptions(NucleonFilm& film) {
    const auto nuclide = [&film](const char* symbol, int A, int Z, Point place, int from, int to) {
        film.addPicture(kit::nuclide(symbol, A, Z, 18, 0xFFFFFF), {{1, place}}, from, to);
    };
    nuclide("U", 235, 92, {6, 50}, 1, stretchFrame);
    nuclide("Xe", 140, 54, {-20, -60}, breakFrame, frames);
    nuclide("Sr", 94, 38, {30, 58}, breakFrame, frames);
}

// Until the nucleus stretches: the neutron comes in, then all tremble.
Path pathInward(Point home, bool neutron, int generation) {
    Path path{{1, home}};
    if (neutron && generation == 1) path = {{1, entry * 1.9}};  // it is seen from the start
    if (neutron && generation > 1) path = {{2, entry}};         // it has come from another nucleus
    path.push_back({insideFrame, home});
    for (int f = insideFrame + 1; f < stretchFrame; ++f)
        path.push_back({f, home * (f % 2 ? 1.1 : 1), Motion::steady});
    return path;
}

}  // namespace

ChainReaction::ChainReaction(stage::Item& scene)
    : MCretez0(build(scene, "MCretez0", firstPlace, 1)),
      secondGeneration{&build(scene, "MCretez10", secondPlaces[0], 2),
                       &build(scene, "MCretez11", secondPlaces[1], 2)},
      thirdGeneration{&build(scene, "MCretez20", thirdPlaces[0], 3),
                      &build(scene, "MCretez21", thirdPlaces[1], 3),
                      &build(scene, "MCretez22", thirdPlaces[2], 3),
                      &build(scene, "MCretez23", thirdPlaces[3], 3)} {
    MCretez0.rule(2, [this] { poziceR = 1; });
    MCretez0.rule(arrivalFrame, [this] {
        for (NucleonFilm* film : secondGeneration) film->play();
    });
    MCretez0.rule(frames, [this] { poziceR = 2; });
    for (NucleonFilm* film : secondGeneration) {
        film->rule(arrivalFrame, [this] {
            for (NucleonFilm* next : thirdGeneration) next->play();
        });
        film->rule(frames, [this] { poziceR = 3; });
    }
    for (NucleonFilm* film : thirdGeneration) film->rule(frames, [this] { poziceR = 4; });
}

NucleonFilm& ChainReaction::build(stage::Item& scene, const char* name, Point place,
                                  int generation) {
    auto& film = scene.add<NucleonFilm>(name, frames, radius);
    film.moveTo(place);
    film.addPicture(flash(52), {{1, {}}}, stretchFrame + 3, breakFrame + 7);
    if (generation == 1) addCaptions(film);

    std::vector<Particle> nucleons = uranium(scale);
    nucleons.push_back({false, inside});
    const std::vector<Path> paths =
        splittingPaths({.scale = scale,
                        .nucleons = nucleons,
                        .stretchFrame = stretchFrame,
                        .breakFrame = breakFrame,
                        .endFrame = arrivalFrame,
                        .left = {25, 10, {-23, -17}},
                        .right = {17, 7, {24, 18}},
                        .neutrons = neutronDestinations(place, generation)});
    for (std::size_t i = 0; i < nucleons.size(); ++i) {
        const bool isLast = i + 1 == nucleons.size();
        Path path = pathInward(nucleons[i].place, isLast, generation);
        path.insert(path.end(), paths[i].begin(), paths[i].end());
        // The next nuclei take its neutrons in.
        const bool hasLeft = path.back().place.x > 2 * rim;
        film.addNucleon(nucleons[i].proton, path, hasLeft && generation < 3);
    }
    return film;
}

void ChainReaction::tlacitkoKlikG() {
    if (poziceR < 2) {
        MCretez0.play();
    } else if (poziceR == 2) {
        for (NucleonFilm* film : secondGeneration) film->play();
    } else if (poziceR == 3) {
        for (NucleonFilm* film : thirdGeneration) film->play();
    } else {
        tlacitkoKlikR();
        MCretez0.goPlay(1);
    }
}

void ChainReaction::tlacitkoKlikY() {
    const auto step = [](auto& generation) {
        const int next = generation[0]->frame() + 1;
        for (NucleonFilm* film : generation) film->goTo(next);
    };
    if (poziceR < 2) {
        MCretez0.goTo(MCretez0.frame() + 1);
    } else if (poziceR == 2) {
        step(secondGeneration);
    } else if (poziceR == 3) {
        step(thirdGeneration);
    } else {
        tlacitkoKlikR();
    }
}

void ChainReaction::tlacitkoKlikR() {
    MCretez0.goTo(1);
    for (NucleonFilm* film : secondGeneration) film->goTo(1);
    for (NucleonFilm* film : thirdGeneration) film->goTo(1);
    poziceR = 0;
}

}  // namespace jadro_reakce
