#include "sims/mechanics/mech_pruzna/model.h"

#include <algorithm>

#include "stage/numbers.h"

namespace collision {

using stage::Point;

namespace {

constexpr double restX[] = {200, 760};  // px: the fingers' places for speed 0
constexpr double pxPerSpeed = 2;        // px of a finger's way for 1 mm/s
constexpr double speedStep = 5;         // mm/s
constexpr double reach = 20;            // px: a finger that comes so near has arrived
constexpr double belowTable = 100;      // px: fingers withdraw so far below the edge that is seen
constexpr int restAfterTouch = 4;       // steps, the one of the collision included

bool isInside(const stage::Rect& table, Point middle, double radius, double margin) {
    return middle.x - radius > table.x + margin && middle.x + radius < table.right() - margin &&
           middle.y - radius > table.y + margin && middle.y + radius < table.bottom() - margin;
}

double approach(double from, double to, double part) { return from + (to - from) * part; }

// What remains of a speed that cancels out is no speed.
double withoutResidue(double speed) { return std::abs(speed) < 1e-9 ? 0 : speed; }

}  // namespace

stage::Rect Model::area(int i) const {
    const double r = coins[i].polomer, margin = hranice + r;
    return {i == 0 ? margin : tableWidth / 2 + vrh + margin, margin,
            tableWidth / 2 - vrh - 2 * margin, tableHeight - 2 * margin};
}

void Model::najdiSmer() {
    const Point from = coins[0].middle, to = coins[1].middle;
    angle = std::atan2(to.y - from.y, to.x - from.x);
}

Point Model::fingerPlace(int i, double speed) {
    return {restX[i] + pxPerSpeed * speed, tableHeight};
}

double Model::fingerSpeed(int i, double x) {
    return speedStep * stage::rounded((x - restX[i]) / (pxPerSpeed * speedStep));
}

double Model::gap() const {
    const double touch = kind == Kind::elastic ? coins[0].polomer + coins[1].polomer : 0;
    return stage::distance(coins[0].middle, coins[1].middle) - touch;
}

bool Model::willMeet() const {
    const double v1 = coins[0].rychlost, v2 = coins[1].rychlost;
    if (v1 <= v2) return false;
    if (v1 >= 0 && v2 <= 0) return true;
    // One coin catches up: the one ahead must still be on the table then.
    const Coin& ahead = coins[v1 > 0 ? 1 : 0];
    const double way = ahead.rychlost * gap() / (v1 - v2);
    return isInside({0, 0, tableWidth, tableHeight}, ahead.middle + direction() * way,
                    ahead.polomer, hranice);
}

void Model::reset() {
    for (int i : {0, 1}) fingers[i] = {fingerPlace(i, coins[i].rychlost)};
    hasCollided = false;
    najdiSmer();
}

Events Model::step(bool inRun) {
    Events events;
    if (!hasCollided) {
        najdiSmer();
        const auto awaitsFinger = [this](int i) {
            return coins[i].rychlost != 0 && !fingers[i].hasFlicked;
        };
        for (int i : {0, 1}) {
            if (awaitsFinger(i)) events.flicked[i] = flick(i);
        }
        // A coin that was flicked first waits for the other one.
        if (awaitsFinger(0) || awaitsFinger(1)) return events;
        events.collided = slide();
        for (int i : {0, 1}) withdrawFinger(i);
        if (!events.collided) return events;
        collide();
        rest = kind == Kind::inelastic ? 0 : inRun ? restAfterTouch : 1;
    }
    if (rest > 0)
        --rest;
    else
        events.ended = !moveOn();
    return events;
}

// The finger flies to its coin and flicks it. The coin takes a run-up of two steps.
bool Model::flick(int i) {
    Finger& finger = fingers[i];
    Coin& coin = coins[i];
    const double uhelS = stage::degrees(angle);
    finger.place = {approach(finger.place.x, coin.middle.x, 1.0 / 3),
                    approach(finger.place.y, coin.middle.y, 1.0 / 3)};
    finger.tilt = (finger.tilt + uhelS) / 2;
    const Point left = coin.middle - finger.place;
    if (std::abs(left.x) >= reach || std::abs(left.y) >= reach) return false;
    finger = {coin.middle, uhelS, true};
    coin.middle = coin.middle - direction() * (2 * coin.rychlost / pomerRychlost);
    return true;
}

// The coins go one step towards each other, or the part of it that is left; true: they collide.
bool Model::slide() {
    const double prirustekRychlost =  // px a step
        (coins[0].rychlost - coins[1].rychlost) / pomerRychlost;
    const double left = gap();
    const bool collides = left <= prirustekRychlost;
    const double part = collides ? left / prirustekRychlost : 1;
    for (Coin& coin : coins)
        coin.middle = coin.middle + direction() * (coin.rychlost / pomerRychlost * part);
    if (collides && kind == Kind::inelastic) coins[1].middle = coins[0].middle;
    return collides;
}

void Model::collide() {
    const double m1 = coins[0].hmotnost, m2 = coins[1].hmotnost;
    const double u1 = coins[0].rychlost, u2 = coins[1].rychlost;
    if (kind == Kind::elastic) {
        coins[0].rychlost = withoutResidue((m1 * u1 + m2 * (2 * u2 - u1)) / (m1 + m2));
        coins[1].rychlost = withoutResidue((m2 * u2 + m1 * (2 * u1 - u2)) / (m1 + m2));
    } else {
        coins[0].rychlost = coins[1].rychlost = (m1 * u1 + m2 * u2) / (m1 + m2);
    }
    hasCollided = true;
}

void Model::withdrawFinger(int i) {
    Finger& finger = fingers[i];
    const Point target = fingerPlace(i) + Point{0, seen.bottom() - tableHeight + belowTable};
    finger.place = {approach(finger.place.x, target.x, 1.0 / 8),
                    approach(finger.place.y, target.y, 1.0 / 4)};
    finger.tilt = approach(finger.tilt, 0, 1.0 / 8);
}

// False: a coin would cross the edge; it stays where it is. One that was made larger there hangs
// over the edge already: it goes on, as far as its middle.
bool Model::moveOn() {
    bool allMoved = true;
    const double larger = std::max(coins[0].polomer, coins[1].polomer);
    for (Coin& coin : coins) {
        const Point next = coin.middle + direction() * (coin.rychlost / pomerRychlost);
        if (coin.rychlost == 0) continue;
        const double r = areJoined() ? larger : coin.polomer;
        if (isInside(seen, next, isInside(seen, coin.middle, r, 0) ? r : 0, 0))
            coin.middle = next;
        else
            allMoved = false;
    }
    return allMoved;
}

}  // namespace collision
