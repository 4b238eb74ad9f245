#include "sims/mechanics/mech_kolo/model.h"

#include "common/circles.h"

namespace mech_kolo {

using stage::degrees;
using stage::pi;
using stage::radians;

void Model::predStart() {
    cas = -rychlost * prirustek;
    cas2 = -pomer * rychlost * prirustek;
}

void Model::krok() {
    cas += rychlost * prirustek;
    cas2 += pomer * rychlost * prirustek;
}

namespace {

// A point at an angle (degrees) on a circle.
Point naKruhu(Point c, double polomer, double uhel) {
    return {c.x + polomer * std::cos(radians(uhel)), c.y + polomer * std::sin(radians(uhel))};
}

}  // namespace

Noha Model::noha(bool zadni) const {
    const Point F = naKruhu(stred, klika, zadni ? cas + 180 : cas);
    const Point K = kit::prusecikKruznic(kycel.x, kycel.y, F.x, F.y, delkaStehna, delkaBerce, true);
    const double fi = degrees(std::atan2(K.y - kycel.y, K.x - kycel.x));
    const double psi = degrees(std::atan2(K.y - F.y, K.x - F.x));
    return {F, K, fi - 90, psi + 90 + sklonBoty};
}

Point retez(double u) {
    // From each corner of the loop the chain has come `d` px along a straight run or a rim.
    const double stupne = degrees(u);
    const auto d = [&](double od) { return talir * radians(stupne - od); };
    const auto primo = [&](Point od, double delka, double smer) { return naKruhu(od, delka, smer); };
    const auto obvodem = [&](Point c, double r, double od, double draha) { return naKruhu(c, r, od + degrees(draha / r)); };

    if (stupne < 83) return naKruhu(stred, talir, stupne);                                  // on the chainring
    if (stupne < 350) return primo(naKruhu(stred, talir, 83), d(83), 180 - 3.7);            // the lower run
    if (stupne < 383) return obvodem(kolecko2, r2, 102, d(350));
    if (stupne < 417) return primo(naKruhu(kolecko2, r2, 213), d(383), -46);
    if (stupne < 436) return obvodem(kolecko1, r1, 28, -d(417));
    if (stupne < 480) return primo(naKruhu(kolecko1, r1, -41), d(436), 220);
    if (stupne < 508) return obvodem(zadniNaboj, r3, 170, d(480));                          // on the sprocket
    return primo(naKruhu(zadniNaboj, r3, -100), d(508), -2);                                // the upper run
}

Point Model::misto(Bod bod) const {
    switch (bod) {
        case koleno: return noha(false).K;
        case ventil: return naKruhu(predniNaboj, ventilek, cas2 + uhelVentilku);
        case slapka: return noha(false).F;
        default: {
            constexpr double naZacatku = 156;  // degrees: the link's place on the loop at time 0
            double u = radians(cas + naZacatku);
            while (u > konecRetezu) u -= smyckaRetezu;
            return retez(u);
        }
    }
}

}  // namespace mech_kolo
