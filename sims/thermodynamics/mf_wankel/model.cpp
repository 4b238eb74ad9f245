#include "sims/thermodynamics/mf_wankel/model.h"

namespace mf_wankel {

using stage::Point;

namespace {

// A point below the axis, turned round it.
Point turnedPoint(double distance, double angle) {
    const double a = stage::radians(angle);
    return {-distance * std::sin(a), distance * std::cos(a)};
}

}  // namespace

Pose poseAt(double uhelS) {
    const double shaft = uhelS * R / r;  // the arcs rolled on both circles are alike
    return {shaft, shaft - uhelS, turnedPoint(eccentricity, shaft)};
}

Point wallAt(double angle, double beyond) {
    return turnedPoint(eccentricity, 3 * angle) + turnedPoint(cornerRadius + beyond, angle);
}

Phase phaseOf(int chamber, int cycle) {
    constexpr int firing[] = {60, 540, 300};  // degrees at which the chambers fire
    const int since = (cycle - firing[chamber] + 720) % 720;
    return {Stroke(since / 180), since % 180};
}

}  // namespace mf_wankel
