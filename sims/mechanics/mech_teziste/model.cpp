#include "sims/mechanics/mech_teziste/model.h"

#include <algorithm>

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_teziste {

namespace {

constexpr double zrychleni = 1500;    // px/s^2: half the acceleration on an upright way
constexpr double pomerZrychleni = 5;  // the cone's is so many times that: its way is nearly flat
constexpr double leastSlope = stage::radians(0.14);  // on a flatter way a body stays where it is

}  // namespace

// --- The rails

double Model::criticalHeight() const {
    return vyskaDeska1 + DRAHAx * std::tan(uhelOdklon) * std::tan(spicatost);
}

double Model::criticalSpread() const {
    return 2 * delkaDeska * std::sin(std::atan(std::tan(uhelSklon) / std::tan(spicatost)));
}

double Model::maxPoloha() const {
    constexpr double gap = 0.2;  // before the far post
    return KUZEL ? DRAHAx - polomer - gap : stage::rounded(DRAHAx) - polomer;
}

// --- The middle of the body

double Model::sesupKUZEL(double position) const {
    return -position * std::tan(uhelOdklon) * std::tan(spicatost);
}

double Model::dejVyskuTeziste(double position) const {
    return position * std::tan(uhelSklon) + sesupKUZEL(position);
}

double Model::middleZ() const {
    constexpr double atStart = -vyskaDeska1 - polomer;
    constexpr double aboveRail = 1;  // the cylinder's, so that it doesn't cut into the rails
    return atStart +
           (KUZEL ? dejVyskuTeziste(polohaKUZEL) : polohaVALEC * std::tan(uhelSklon) - aboveRail);
}

// The cone rolls on a circle that shrinks from its base to where the rails are now.
double Model::uhelKUZEL() const {
    const double polomerOrez = polomer - sesupKUZEL(polohaKUZEL);
    return -polohaKUZEL / std::cos(sklonKuzel) / ((polomer + polomerOrez) / 2);
}

double Model::uhelVALEC() const { return -polohaVALEC / std::cos(uhelSklon) / polomer; }

// --- The run

void Model::zmenaParametru() {
    cas = 0;
    uhelOdklon = std::asin(rozpeti / 2 / delkaDeska);
    DRAHAx = delkaDeska * std::cos(uhelOdklon);
    uhelSklon = std::atan((vyskaDeska2 - vyskaDeska1) / DRAHAx);
    KUZEL ? placeCone() : placeCylinder();
}

void Model::placeCone() {
    // Does its middle sink or rise on the way? Its height near the first place and at the last one:
    const double first = polomer / 4, last = DRAHAx - polomer;
    sklonKuzel = std::atan2(dejVyskuTeziste(first) - dejVyskuTeziste(last), DRAHAx);
    hasEnded = std::abs(sklonKuzel) < leastSlope;
    zrychleniKuzel = hasEnded ? 0 : pomerZrychleni * zrychleni * std::sin(sklonKuzel);

    if (sklonKuzel > 0) {
        startKUZEL = -polomer / 2;
    } else {
        // The higher the rails rise above the critical height, the farther up it starts.
        constexpr double nearest = 2 * polomer;
        startKUZEL = -nearest + (maxPoloha() - nearest) * (criticalHeight() - vyskaDeska2) /
                                    (vyskaDeska2 - vyskaDeska1);
    }
    // A cone that can't move stays where it was.
    const bool rests = hasEnded && polohaKUZEL != 0;
    polohaKUZEL = rests ? std::clamp(polohaKUZEL, -maxPoloha(), zaverKuzel) : startKUZEL;
}

void Model::placeCylinder() {
    hasEnded = uhelSklon < leastSlope;
    zrychleniValec = hasEnded ? 0 : zrychleni * std::sin(uhelSklon);
    polohaVALEC = startVALEC = -maxPoloha();
}

void Model::step() {
    cas += prirustek;
    if (KUZEL) {
        if (zrychleniKuzel != 0) polohaKUZEL = startKUZEL - zrychleniKuzel * cas * cas;
        if (polohaKUZEL <= -maxPoloha() || polohaKUZEL >= zaverKuzel) hasEnded = true;
        polohaKUZEL = std::clamp(polohaKUZEL, -maxPoloha(), zaverKuzel);
    } else {
        polohaVALEC = startVALEC + zrychleniValec * cas * cas;
        if (polohaVALEC >= cylinderStop) hasEnded = true;
        polohaVALEC = std::min(polohaVALEC, cylinderStop);
    }
}

}  // namespace mech_teziste
