#include "sims/mechanics/mech_rovnovazna/visit.h"

#include <cmath>

namespace mech_rovnovazna {

using stage::pi;

constexpr double flightSpeed = 1.1 * puvRychlost;  // px a frame

// She comes from the side that was tapped. Only a neutral ball that lies aside is sent back.
void Visit::start(Body& body, double tappedX) {
    const Point p = body.place;
    const bool isUpsideDown = body.state == Body::hanging;
    int side = (tappedX > 0) != isUpsideDown ? 1 : -1;
    switch (body.kind) {
        case stableBall:
            arc = {.centre = p, .radius = r - rKoule};
            break;
        case neutralBall:
            if (p.x != body.home.x) side = p.x > body.home.x ? 1 : -1;
            arc = {.centre = {p.x, corridorY}, .radius = p.y - corridorY};
            break;
        case unstableBall:
            arc = {.centre = {p.x, corridorY}, .radius = p.y - r - rKoule - corridorY};
            break;
        case neutralPrism:
            arc = {.centre = p + Point{0, 90}, .radius = 60, .downward = -1};
            break;
        case stablePrism:
        case unstablePrism:
            arc = {.centre = p + Point{0, 120}, .radius = 60, .downward = -1};
            if (body.kind == unstablePrism && !isUpsideDown) {
                arc = {.centre = p + Point{0, 60}, .radius = 120, .downward = -1};
            }
    }
    body.tap(side);
    aktualni = &body;
    HLEDANI = headingForCorridor;
    walk.rychlost = puvRychlost;
    walk.polohaPred = walk.place;
}

void Visit::step(double cas) {
    switch (HLEDANI) {
        case headingForCorridor:
            toCorridor();
            break;
        case followingCorridor:
            alongCorridor();
            break;
        case headingForArc:
            toArc(cas);
            break;
        case followingArc:
            alongArc(cas);
            break;
        default:
            return;
    }
    if (HLEDANI != onBody) walk.natocMuchu();
}

// --- There

// Through a gap between the columns, clear of the bodies.
void Visit::toCorridor() {
    constexpr double tolerance = 15;  // px
    walk.kreslit = walk.TOCENI = false;
    Point& p = walk.place;
    if (std::abs(p.y - corridorY) < tolerance) {
        HLEDANI = followingCorridor;
        return;
    }
    const double bezpecneX = p.x > 540 ? 630 : p.x > 320 ? 430 : p.x > 100 ? 210 : 10;
    p = p + Point{(bezpecneX - p.x) / 3, (corridorY - p.y) / 5};
}

void Visit::alongCorridor() {
    Point& p = walk.place;
    const double target = onArc(0).x;
    p = p + Point{std::copysign(flightSpeed, target - p.x), (corridorY - p.y) / 5};
    if (std::abs(target - p.x) >= flightSpeed) return;
    p.x = target;
    HLEDANI = headingForArc;
}

void Visit::toArc(double cas) {
    constexpr double rychlost = flightSpeed / 2;
    Point& p = walk.place;
    const double target = onArc(0).y;
    p.y += std::copysign(rychlost, target - p.y);
    if (std::abs(target - p.y) >= rychlost) return;
    p.y = target;
    casNarazu = cas;
    HLEDANI = followingArc;
}

// Beside a turned prism the arc is turned with it.
Point Visit::onArc(double angle) const {
    const Point fromMiddle{aktualni->side * std::cos(angle), arc.downward * std::sin(angle)};
    return dejOtoceni(aktualni->kind == neutralPrism ? aktualni->restAngle : 0,
                      arc.centre + fromMiddle * arc.radius, aktualni->place);
}

// A radian a second, until she touches the body.
void Visit::alongArc(double cas) {
    const double angle = cas - casNarazu;
    walk.place = onArc(angle);
    if (!touches(angle)) return;
    if (aktualni->kind >= stablePrism && aktualni->kind != neutralPrism) {
        walk.place.x = aktualni->place.x + aktualni->side * a / 2;  // right at its side
    }
    aktualni->push(cas);
    HLEDANI = onBody;
}

bool Visit::touches(double angle) const {
    const Body& body = *aktualni;
    const double halfWidth = body.kind <= unstableBall ? rKoule : a / 2;
    const bool isBeside = body.side * (walk.place.x - body.place.x) - halfWidth < 1;
    if (body.kind == neutralPrism) return angle >= pi / 3;
    if (body.kind == neutralBall) return isBeside && body.place.y - walk.place.y < rKoule;
    return isBeside;
}

// --- And back

void Visit::stepAtBody(double cas) {
    if (HLEDANI != onBody) return;
    const bool isStill = aktualni->kind == neutralPrism && aktualni->state == Body::resting;
    if (!isStill && !rides(cas - aktualni->start)) {
        const Point target = Walk::points[wayBack().point];
        const double shareX = aktualni->kind == neutralPrism ? 0.5 : 0.2;
        Point& p = walk.place;
        p = p + Point{(target.x - p.x) * shareX, (target.y - p.y) / 5};
    }
    walk.natocMuchu();
    const Point left = Walk::points[wayBack().point] - walk.place;
    if (!isStill && (std::abs(left.x) >= 4 || std::abs(left.y) >= 4)) return;
    walk.goOn(wayBack().part, wayBack().isForward);
    HLEDANI = walking;
}

// Whether she still rides on the body, where she has pushed it.
bool Visit::rides(double sincePush) {
    const Body& body = *aktualni;
    const double s = body.side;
    constexpr double quarterSwing = 0.25;  // s
    constexpr double rideShare = 1.0 / 6;  // of the time that a neutral body moves
    const auto sitAt = [&](double x, double y) {
        walk.place = dejOtoceni(body.angle, body.place + Point{x, y}, body.place);
        return true;
    };
    switch (body.kind) {
        case stableBall: {
            constexpr double fromPivot = r - rKoule;  // px
            const double beside = s * 2 * std::asin(rKoule / (2 * fromPivot));
            return sincePush <= quarterSwing &&
                   sitAt(fromPivot * std::sin(beside), fromPivot * std::cos(beside));
        }
        case neutralBall:
            return sincePush < rideShare * ballSpeed / braking && sitAt(s * rKoule, 0);
        case stablePrism:
            return sincePush <= quarterSwing && sitAt(s * a / 2, 60);
        case neutralPrism:
            return sincePush < rideShare * body.rychlost / braking && sitAt(s * a / 2, 30);
        case unstablePrism:
            return body.state == Body::swinging && sincePush <= quarterSwing &&
                   sitAt(-s * a / 2, -60);
        default:
            return false;
    }
}

Visit::WayBack Visit::wayBack() const {
    const Body& body = *aktualni;
    const bool fromRight = body.side > 0;
    switch (body.kind) {
        case stableBall:
            return fromRight ? WayBack{7, true, 6} : WayBack{8, false, 8};
        case neutralBall:
            return fromRight ? WayBack{5, false, 5} : WayBack{7, true, 6};
        case unstableBall:
            return fromRight ? WayBack{4, false, 4} : WayBack{5, true, 4};
        case stablePrism:
            return fromRight ? WayBack{10, true, 9} : WayBack{9, false, 9};
        case neutralPrism:
            if (body.side * body.angle > 45) return {6, false, 6};
            return fromRight ? WayBack{2, true, 1} : WayBack{10, false, 10};
        default:
            if (fromRight) return {3, true, 2};
            return body.state == Body::moving ? WayBack{2, false, 2} : WayBack{0, false, 0};
    }
}

}  // namespace mech_rovnovazna
