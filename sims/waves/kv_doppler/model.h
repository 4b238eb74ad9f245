// The Doppler effect: a listener hears another frequency than the source gives, as long as one of
// them moves.
#pragma once

#include <cmath>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace kv_doppler {

constexpr double fps = 24;
constexpr double prirustek = 1 / fps;  // s a frame
constexpr double rychlostZvuku = 340;  // m/s: c

// The source or a listener. One px is one metre.
struct Body {
    stage::Point place;
    double speed = 0;  // m/s: along the road, to the right
};

// How fast the one comes nearer to where the other is, in whole m/s; as it moves away it is
// negative. Only a part of its speed counts, that along the line between them.
inline double approach(const Body& one, const Body& other) {
    const stage::Point way = other.place - one.place;
    return stage::rounded(one.speed * std::cos(std::atan2(way.y, way.x)));
}

// Hz. Before a moving source the rings lie closer by (c - v) / c, so f' = f c / (c - v). A moving
// listener meets them faster by (c + v) / c, so f' = f (c + v) / c. The source is always slower
// than its sound.
inline double heard(double f, const Body& source, const Body& listener) {
    return f * (rychlostZvuku + approach(listener, source)) /
           (rychlostZvuku - approach(source, listener));
}

}  // namespace kv_doppler
