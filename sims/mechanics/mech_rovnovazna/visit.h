// The fly's visit to a body: she leaves her way, flies to it between the columns, pushes it,
// rides on it for a while and flies back.
#pragma once

#include "sims/mechanics/mech_rovnovazna/bodies.h"
#include "sims/mechanics/mech_rovnovazna/walk.h"

namespace mech_rovnovazna {

constexpr double corridorY = 227;  // px: between balls and prisms

class Visit {
public:
    explicit Visit(Walk& walk) : walk(walk) {}

    bool isUnderWay() const { return HLEDANI != walking; }
    void start(Body&, double tappedX);  // that was tapped so far to the right of its middle
    void step(double cas);              // her flight; `cas` in s
    void stepAtBody(double cas);        // the rest of it, once the bodies have moved
    void abort() { HLEDANI = walking; }

private:
    // Where her walk goes on: a point, whether forward, and the part of her way that ends there.
    struct WayBack {
        int point;
        bool isForward;
        int part;
    };
    void toCorridor();
    void alongCorridor();
    void toArc(double cas);
    void alongArc(double cas);
    Point onArc(double angle) const;
    bool touches(double angle) const;
    bool rides(double sincePush);
    WayBack wayBack() const;

    Walk& walk;
    enum {
        walking,
        headingForCorridor,
        followingCorridor,
        headingForArc,
        followingArc,
        onBody
    } HLEDANI = walking;
    Body* aktualni = nullptr;  // the one visited
    struct {
        Point centre;       // of the arc on which she comes to the body
        double radius = 0;  // px
        int downward = 1;   // 1: down along it, -1: up
    } arc;
    double casNarazu = 0;  // s: when she came to the arc's beginning
};

}  // namespace mech_rovnovazna
