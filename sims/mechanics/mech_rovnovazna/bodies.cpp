#include "sims/mechanics/mech_rovnovazna/bodies.h"

#include <cmath>

#include "stage/device.h"

namespace mech_rovnovazna {

using stage::pi;

void Body::reset() {
    place = restPlace = home;
    angle = restAngle = 0;
    state = resting;
    isPushed = false;
}

void Body::tap(int from) {
    side = from;
    state = state == hanging ? swinging : moving;
    if (kind == neutralPrism) rychlost = 70 + int(70 * stage::random());
}

void Body::push(double cas) {
    isPushed = true;
    start = cas;
}

// --- How each body moves, t seconds after the push; true: it has come to rest

void Body::move(double cas) {
    if (!isPushed) return;
    const double t = cas - start;
    const bool isAtRest = kind == stableBall || kind == stablePrism ? swing(t)
                          : kind == neutralBall                     ? slide(t)
                          : kind == unstableBall                    ? drop(t)
                          : kind == neutralPrism                    ? turn(t)
                                                                    : topple(t);
    if (!isAtRest) return;
    state = kind == unstablePrism ? hanging : resting;
    isPushed = false;
    restPlace = place;
    restAngle = angle;
}

namespace {

constexpr double leastSwing = 10;  // degrees: smaller swings stop
double amplitude(double first, double t) { return first * std::exp(-0.4 * t); }

}  // namespace

// Back and forth, once a second, less and less.
bool Body::swing(double t) {
    const double A = amplitude(45, t);
    angle = side * A * std::sin(2 * pi * t);
    if (A >= leastSwing || std::abs(angle) >= 2) return false;
    angle = 0;
    return true;
}

// Along the plateau, evenly slower. A ball that stops close to the middle ends right in it.
bool Body::slide(double t) {
    if (t < ballSpeed / braking) {
        place.x = restPlace.x - side * (ballSpeed * t - braking * t * t / 2);
        return false;
    }
    if (std::abs(place.x - home.x) < 10) place.x = home.x;
    return true;
}

// Faster and faster over the dome, and down beside it, out of sight.
bool Body::drop(double t) {
    const double way = 100 * t * t;  // degrees, then px a frame
    if (std::abs(angle) < 90) {
        angle = -side * std::min(way, 90.0);
        return false;
    }
    place.y += way;
    if (place.y <= 600) return false;
    angle = 0;
    return true;
}

// Evenly slower. Upside down it is the same prism.
bool Body::turn(double t) {
    if (t >= rychlost / braking) return true;
    double to = restAngle + side * (rychlost * t - braking * t * t / 2);
    if (to > 90) to -= 180;
    if (to < -90) to += 180;
    angle = to;
    return false;
}

// From its foot it falls all the way round and swings about hanging. Hanging, it is as stable as
// the first one.
bool Body::topple(double t) {
    const double A = amplitude(state == moving ? 180 : 45, t);
    angle = 180 + side * A * std::cos(2 * pi * t);
    if (A >= leastSwing || angle <= 178) return false;
    angle = 180;
    return true;
}

}  // namespace mech_rovnovazna
