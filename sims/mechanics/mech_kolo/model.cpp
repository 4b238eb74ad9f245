#include "sims/mechanics/mech_kolo/model.h"

#include "common/circles.h"

namespace mech_kolo {

using stage::degrees;
using stage::pi;
using stage::radians;

Point onCircle(Point middle, double r, double angle) {
    return middle + stage::polar(r, radians(angle));
}

Leg Model::leg(bool isFar) const {
    const Point F = onCircle(stred, klika, isFar ? cas + 180 : cas), H = hip;
    const Point K = kit::prusecikKruznic(H.x, H.y, F.x, F.y, thighLength, shinLength, true);
    const double phi = degrees(std::atan2(K.y - H.y, K.x - H.x));
    const double psi = degrees(std::atan2(K.y - F.y, K.x - F.x));
    return {F, K, phi - 90, psi + 90 + shoeTilt};
}

Point onChain(double u) {
    const double angle = degrees(u);
    // px that the chain has come since an angle; then its place on a straight run or on a rim.
    const auto d = [&](double from) { return talir * radians(angle - from); };
    const auto straight = [](Point from, double distance, double direction) {
        return onCircle(from, distance, direction);
    };
    const auto around = [](Point middle, double r, double from, double distance) {
        return onCircle(middle, r, from + degrees(distance / r));
    };
    // Degrees at which it leaves one wheel or meets the next.
    if (angle < 83) return onCircle(stred, talir, angle);
    if (angle < 350)
        return straight(onCircle(stred, talir, 83), d(83), 180 - 3.7);  // the lower run
    if (angle < 383) return around(lowerJockey, r2, 102, d(350));
    if (angle < 417) return straight(onCircle(lowerJockey, r2, 213), d(383), -46);
    if (angle < 436) return around(upperJockey, r1, 28, -d(417));
    if (angle < 480) return straight(onCircle(upperJockey, r1, -41), d(436), 220);
    if (angle < 508) return around(rearHub, r3, 170, d(480));
    return straight(onCircle(rearHub, r3, -100), d(508), -2);  // the upper run
}

Point Model::place(TracedPoint point) const {
    switch (point) {
        case knee:
            return leg(false).knee;
        case valve:
            return onCircle(frontHub, ventilek, cas2() + valveAngle);
        case pedal:
            return leg(false).foot;
        default: {
            constexpr double linkStart = 156;  // degrees: the link's place on the loop at time 0
            double u = radians(cas + linkStart);
            while (u > chainEnd) u -= chainLoop;
            return onChain(u);
        }
    }
}

}  // namespace mech_kolo
