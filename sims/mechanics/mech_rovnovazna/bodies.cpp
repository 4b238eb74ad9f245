#include "sims/mechanics/mech_rovnovazna/bodies.h"

#include <cmath>

#include "stage/device.h"

namespace mech_rovnovazna {

using stage::pi;

void Teleso::odZacatku() {
    misto = klid = doma;
    uhel = klidUhel = 0;
    stav = stoji;
    dotek = false;
}

void Teleso::tuknuto(int odkud) {
    smer = odkud;
    stav = stav == visi ? houpeSe : hybeSe;
    if (druh == hranol1) rychlost = 70 + int(70 * stage::random());
}

void Teleso::strceno(double cas) {
    dotek = true;
    start = cas;
}

// --- Each in its own way, t seconds after the push; whether it has come to rest

void Teleso::pohni(double cas) {
    if (!dotek) return;
    const double t = cas - start;
    const bool klidny = druh == koule0 || druh == hranol0 ? kyva(t)
                        : druh == koule1                  ? klouze(t)
                        : druh == koule2                  ? spadne(t)
                        : druh == hranol1                 ? otoci(t)
                                                          : prevrati(t);
    if (!klidny) return;
    stav = druh == hranol2 ? visi : stoji;
    dotek = false;
    klid = misto;
    klidUhel = uhel;
}

namespace {

constexpr double nejmensi = 10;  // degrees: smaller swings stop
double amplituda(double prvni, double t) { return prvni * std::exp(-0.4 * t); }

}  // namespace

// Back and forth, once a second, less and less.
bool Teleso::kyva(double t) {
    const double A = amplituda(45, t);
    uhel = smer * A * std::sin(2 * pi * t);
    if (A >= nejmensi || std::abs(uhel) >= 2) return false;
    uhel = 0;
    return true;
}

// Along the plateau, from 200 px/s evenly slower by 180 px/s^2. Close to the middle it ends there.
bool Teleso::klouze(double t) {
    if (t < 200.0 / 180) {
        misto.x = klid.x - smer * (200 * t - 90 * t * t);
        return false;
    }
    if (std::abs(misto.x - doma.x) < 10) misto.x = doma.x;
    return true;
}

// Faster and faster over the dome, and down beside it, out of sight.
bool Teleso::spadne(double t) {
    const double draha = 100 * t * t;  // degrees, then px a frame
    if (std::abs(uhel) < 90) {
        uhel = -smer * std::min(draha, 90.0);
        return false;
    }
    misto.y += draha;
    if (misto.y <= 600) return false;
    uhel = 0;
    return true;
}

// Evenly slower by 180 degrees/s^2. Upside down it is the same prism.
bool Teleso::otoci(double t) {
    if (t >= rychlost / 180.0) return true;
    double kam = klidUhel + smer * (rychlost * t - 90 * t * t);
    if (kam > 90) kam -= 180;
    if (kam < -90) kam += 180;
    uhel = kam;
    return false;
}

// From its foot it falls all the way round and swings about hanging. Hanging, it is as stable as
// the first one.
bool Teleso::prevrati(double t) {
    const double A = amplituda(stav == hybeSe ? 180 : 45, t);
    uhel = 180 + smer * A * std::cos(2 * pi * t);
    if (A >= nejmensi || uhel <= 178) return false;
    uhel = 180;
    return true;
}

}  // namespace mech_rovnovazna
