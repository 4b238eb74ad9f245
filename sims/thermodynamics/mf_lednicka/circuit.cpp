#include "sims/thermodynamics/mf_lednicka/circuit.h"

#include <algorithm>
#include <cmath>

namespace mf_lednicka {

using stage::Point;

namespace {

constexpr double step = 2;                         // px between two places
constexpr double gasPitch = 46, liquidPitch = 11;  // px between two portions
constexpr double bendRadius = 11;                  // px

// Parts of a stroke: the portion enters the cylinder, the outlet valve opens, the portion leaves.
constexpr double entry = 0.15, outletOpens = 0.77, exit = 0.85;

Place between(const Place& a, const Place& b, double t) {
    const auto mix = [t](double from, double to) { return from + (to - from) * t; };
    return {a.point + (b.point - a.point) * t, mix(a.liquid, b.liquid), mix(a.warmth, b.warmth),
            mix(a.narrowing, b.narrowing)};
}

// The corners of a pipe that crosses a plate; refrigerant enters it as `a` and leaves it as `b`.
void layCoil(std::vector<Place>& corners, const Coil& coil, const Place& a, const Place& b) {
    for (int i = 0; i < 2 * coil.passes; ++i) {
        Place place = between(a, b, i / (2.0 * coil.passes - 1));
        place.point = {(i + 1) / 2 % 2 == 0 ? coil.right : coil.left,
                       coil.top + i / 2 * coil.pitch};
        corners.push_back(place);
    }
}

std::vector<Place> pathCorners() {
    constexpr Place hotGas{.warmth = 1}, warmLiquid{.liquid = 1, .warmth = lukewarm};
    constexpr Place coldLiquid{.liquid = 1}, coldGas{};
    const auto corner = [](double x, double y, Place place, double narrowing = 0) {
        place.point = {x, y};
        place.narrowing = narrowing;
        return place;
    };
    constexpr double outletY = 246, riserX = 548, inletX = 332;

    std::vector<Place> corners{
        corner(outletValve.x, outletValve.y, hotGas), corner(outletValve.x, outletY, hotGas),
        corner(riserX, outletY, hotGas), corner(riserX, condenserCoil.top, hotGas)};
    layCoil(corners, condenserCoil, hotGas, warmLiquid);

    // Up to the throttle. Behind it the pressure is low, and the liquid cold.
    corners.push_back(corner(liquidX, condenserCoil.bottom(), warmLiquid));
    corners.push_back(corner(liquidX, throttleBottom, warmLiquid));
    corners.push_back(corner(liquidX, throttleBottom - 8, warmLiquid, 1));
    corners.push_back(corner(liquidX, throttleTop + 8, coldLiquid, 1));
    corners.push_back(corner(liquidX, throttleTop, coldLiquid));
    corners.push_back(corner(liquidX, evaporatorCoil.top, coldLiquid));

    layCoil(corners, evaporatorCoil, coldLiquid, coldGas);
    corners.push_back(corner(inletX, evaporatorCoil.bottom(), coldGas));
    corners.push_back(corner(inletX, 242, coldGas));
    corners.push_back(corner(inletValve.x, 254, coldGas));
    corners.push_back(corner(inletValve.x, inletValve.y, coldGas));
    return corners;
}

// From corner to corner, each of them rounded.
std::vector<Place> rounded(const std::vector<Place>& corners) {
    std::vector<Place> path{corners.front()};
    const auto goStraight = [&](const Place& to) {
        const Place from = path.back();
        const int pieces =
            std::max(1, int(std::ceil(stage::distance(from.point, to.point) / step)));
        for (int i = 1; i <= pieces; ++i) path.push_back(between(from, to, double(i) / pieces));
    };
    for (std::size_t i = 1; i + 1 < corners.size(); ++i) {
        const Place &a = corners[i - 1], &b = corners[i], &c = corners[i + 1];
        const double ab = stage::distance(a.point, b.point), bc = stage::distance(b.point, c.point);
        const double r = std::min({bendRadius, ab / 2, bc / 2});
        const Place from = between(b, a, r / ab), to = between(b, c, r / bc);
        goStraight(from);
        const int pieces = int(std::ceil(1.6 * r / step)) + 1;
        for (int k = 1; k <= pieces; ++k) {
            const double t = double(k) / pieces;
            path.push_back(between(between(from, b, t), between(b, to, t), t));
        }
    }
    goStraight(corners.back());
    return path;
}

}  // namespace

Circuit::Circuit() : places(rounded(pathCorners())) {
    times.push_back(0);
    for (std::size_t i = 1; i < places.size(); ++i) {
        const double liquid = places[i].liquid,
                     density = liquid / liquidPitch + (1 - liquid) / gasPitch;
        times.push_back(times.back() +
                        stage::distance(places[i - 1].point, places[i].point) * density);
    }
    // All distances are stretched a little, so that the way takes a whole number of strokes.
    count = int(std::round(times.back() + exit - entry));
    const double stretch = (count - (exit - entry)) / times.back();
    for (double& time : times) time *= stretch;
}

Place Circuit::portion(int index, const Compressor& pump) const {
    const double sinceExit = pump.stroke - exit,
                 strokes = index + sinceExit - std::floor(sinceExit);
    if (strokes >= times.back()) {  // in the cylinder it follows the piston
        const double t = (strokes - times.back()) / (count - times.back());
        const Compressor moment{entry + t * (exit - entry)};
        const double depth = std::min(4 * std::min(t, 1 - t), 1.0) * moment.piston() * 0.55;
        return {inletValve + (outletValve - inletValve) * t + Point{0, depth}, 0,
                moment.compression()};
    }
    const auto next = std::upper_bound(times.begin(), times.end(), strokes);
    const std::size_t i = std::max<std::size_t>(next - times.begin(), 1);
    return between(places[i - 1], places[i], (strokes - times[i - 1]) / (times[i] - times[i - 1]));
}

double Compressor::piston() const {
    const double angle = 2 * stage::pi * stroke;
    return crank + rod - crank * std::cos(angle) -
           std::sqrt(rod * rod - std::pow(crank * std::sin(angle), 2));
}

double Compressor::compression() const { return stage::share(stroke, 0.5, outletOpens); }

bool Compressor::drawsIn() const { return stroke > 0.06 && stroke < 0.5; }
bool Compressor::pressesOut() const { return stroke > outletOpens && stroke < 1; }

}  // namespace mf_lednicka
