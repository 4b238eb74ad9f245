#include "sims/thermodynamics/mf_parnistroj/gear.h"

#include <cmath>

#include "common/circles.h"
#include "sims/thermodynamics/mf_parnistroj/model.h"

namespace mf_parnistroj {

using stage::Point;

namespace {

// Where two rods meet that are hinged at these places.
Point joint(Point a, double lengthA, Point b, double lengthB, bool left) {
    return kit::prusecikKruznic(a.x, a.y, b.x, b.y, lengthA, lengthB, left);
}

double directionTo(Point from, Point to) {
    return stage::degrees(std::atan2(to.y - from.y, to.x - from.x));
}

}  // namespace

Point Pose::point(Point p) const { return place + stage::turned(p, stage::radians(turn)); }

ValveGear::ValveGear(double angle, double lever) {
    crankPin = axle + Point{-crank * std::sin(angle), crank * std::cos(angle)};
    const double tilt = std::asin((cylinderY - crankPin.y) / connectingRod);
    MCojnice = {crankPin, stage::degrees(tilt)};
    MCpist = {{crankPin.x + connectingRod * std::cos(tilt), cylinderY}};

    // The valve goes a quarter of a turn ahead of the piston, or behind it when the engine is
    // reversed. With the lever half way it stays in its middle.
    const double travel = valveTravel * (1 - 2 * stage::share(lever, 0, leverBack));
    MCsoupatkovaTyc = {{valveX + travel * std::cos(angle), valveY}};

    const Point crosshead{MCpist.place.x, cylinderY + unionLinkY},
        head = MCsoupatkovaTyc.point({valveRodEnd, 0});
    const Point lower = joint(crosshead, unionLink, head, combinationLever, false);
    MCspojovaciTyc = {crosshead, directionTo(crosshead, lower)};
    MCkombinacniPaka = {head, directionTo(head, lower) - 90};

    MCvystrednik = {crankPin, returnCrankTurn + stage::degrees(angle)};
    const Point radiusPin = MCkombinacniPaka.point({0, radiusRodPin});
    MCreversacniPaka = {reversingLever, lever};
    const Point liftingPin = MCreversacniPaka.point(liftingArm);
    const Point lifted = joint(liftingPin, liftingLink, radiusPin, radiusRod, false);
    MCreverzacniTahlo = {liftingPin, directionTo(liftingPin, lifted) - 90};
    MCkulisovaTyc = {radiusPin, directionTo(radiusPin, lifted) + 180};

    const Point crankEnd = MCvystrednik.point({0, returnCrank});
    const Point foot = joint(link, std::hypot(linkPin.x, linkPin.y), crankEnd, eccentricRod, true);
    MCkulisa = {link, directionTo(link + Point{linkPin.x, 0}, foot) - 90};
    MCvystrednikovaTyc = {crankEnd, directionTo(crankEnd, foot)};

    // The reach rod's far end stays at its height and slides.
    constexpr double rodTilt = 5;  // degrees, forward
    const double endY =
        reversingLever.y + reachArm.y + reachRod * std::sin(stage::radians(rodTilt));
    const Point reachPin = MCreversacniPaka.point(reachArm);
    MCreverzniTyc = {reachPin, stage::degrees(std::asin((endY - reachPin.y) / reachRod))};
}

}  // namespace mf_parnistroj
