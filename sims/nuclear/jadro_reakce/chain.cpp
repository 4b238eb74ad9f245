#include <algorithm>
#include <array>
#include <string>
#include <vector>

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

// By generation; the neutrons of each nucleus split two of the next one, 2k and 2k + 1.
const std::array<std::vector<Point>, 3> places{
    {{{92, 200}}, {{274, 118}, {274, 282}}, {{464, 70}, {464, 160}, {464, 250}, {464, 340}}}};
constexpr double freeFlight = 104;  // px that the last neutrons fly

// Where a neutron touches a nucleus that it comes to from the left, and where it comes to rest.
constexpr Point entry{-rim, 0}, inside{-0.6 * rim, 0};

// Where the two neutrons of a nucleus go, from its middle.
std::vector<Point> neutronDestinations(std::size_t generation, std::size_t k) {
    if (generation + 1 == places.size()) return {{freeFlight, -16}, {freeFlight, 16}};
    const Point start = entry - places[generation][k];
    const std::vector<Point>& next = places[generation + 1];
    return {next[2 * k] + start, next[2 * k + 1] + start};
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
Path pathInward(Point home, bool neutron, bool isFirst) {
    Path path{{1, home}};
    if (neutron && isFirst) path = {{1, entry * 1.9}};  // it is seen from the start
    if (neutron && !isFirst) path = {{2, entry}};       // it has come from another nucleus
    path.push_back({insideFrame, home});
    for (int f = insideFrame + 1; f < stretchFrame; ++f)
        path.push_back({f, home * (f % 2 ? 1.1 : 1), Motion::steady});
    return path;
}

NucleonFilm& build(stage::Item& scene, std::size_t generation, std::size_t k) {
    const bool isFirst = generation == 0;
    const std::string number = (isFirst ? "" : std::to_string(generation)) + std::to_string(k);
    auto& film = scene.add<NucleonFilm>("MCretez" + number, frames, radius);
    film.moveTo(places[generation][k]);
    film.addPicture(flash(52), {{1, {}}}, stretchFrame + 3, breakFrame + 7);
    if (isFirst) addCaptions(film);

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
                        .neutrons = neutronDestinations(generation, k)});
    for (std::size_t i = 0; i < nucleons.size(); ++i) {
        const bool isLast = i + 1 == nucleons.size();
        Path path = pathInward(nucleons[i].place, isLast, isFirst);
        path.insert(path.end(), paths[i].begin(), paths[i].end());
        // The next nuclei take its neutrons in.
        const bool hasLeft = path.back().place.x > 2 * rim;
        film.addNucleon(nucleons[i].proton, path, hasLeft && generation + 1 < places.size());
    }
    return film;
}

}  // namespace

ChainReaction::ChainReaction(stage::Item& scene) {
    for (std::size_t g = 0; g < places.size(); ++g) {
        for (std::size_t k = 0; k < places[g].size(); ++k) {
            NucleonFilm& film = build(scene, g, k);
            generations[g].push_back(&film);
            if (g + 1 == places.size()) continue;
            film.rule(arrivalFrame, [this, g] {
                for (NucleonFilm* next : generations[g + 1]) next->play();
            });
        }
    }
}

bool ChainReaction::runs() const {
    return std::any_of(generations.begin(), generations.end(),
                       [](const Generation& g) { return g.front()->isPlaying(); });
}

// Searches from the back: a step to the frame in which the neutrons arrive leaves its generation
// there, short of its end, while the later ones run on by themselves.
ChainReaction::Generation* ChainReaction::present() {
    const auto lastOver = std::find_if(generations.rbegin(), generations.rend(),
                                       [](const Generation& g) { return g.front()->isAtEnd(); });
    return lastOver == generations.rbegin() ? nullptr : &*lastOver.base();
}

void ChainReaction::tlacitkoKlikG() {
    if (!present()) tlacitkoKlikR();
    for (NucleonFilm* film : *present()) film->play();
}

void ChainReaction::tlacitkoKlikY() {
    Generation* generation = present();
    if (!generation) return tlacitkoKlikR();
    const int next = generation->front()->frame() + 1;
    for (NucleonFilm* film : *generation) film->goTo(next);
}

void ChainReaction::tlacitkoKlikR() {
    for (Generation& g : generations)
        for (NucleonFilm* film : g) film->goTo(1);
}

}  // namespace jadro_reakce
