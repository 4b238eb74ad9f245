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

Point naKruhu(Point osa, double r, double uhel) { return osa + stage::polar(r, radians(uhel)); }

Noha Model::noha(bool zadni) const {
    const Point F = naKruhu(stred, klika, zadni ? cas + 180 : cas), H = kycel;
    const Point K = kit::prusecikKruznic(H.x, H.y, F.x, F.y, delkaStehna, delkaBerce, true);
    const double fi = degrees(std::atan2(K.y - H.y, K.x - H.x));
    const double psi = degrees(std::atan2(K.y - F.y, K.x - F.x));
    return {F, K, fi - 90, psi + 90 + sklonBoty};
}

Point retez(double u) {
    const double stupne = degrees(u);
    // px that the chain has come since an angle; then its place on a straight run or on a rim.
    const auto d = [&](double od) { return talir * radians(stupne - od); };
    const auto rovne = [](Point od, double draha, double smer) { return naKruhu(od, draha, smer); };
    const auto dokola = [](Point osa, double r, double od, double draha) {
        return naKruhu(osa, r, od + degrees(draha / r));
    };
    if (stupne < 83) return naKruhu(stred, talir, stupne);
    if (stupne < 350) return rovne(naKruhu(stred, talir, 83), d(83), 180 - 3.7);  // the lower run
    if (stupne < 383) return dokola(kolecko2, r2, 102, d(350));
    if (stupne < 417) return rovne(naKruhu(kolecko2, r2, 213), d(383), -46);
    if (stupne < 436) return dokola(kolecko1, r1, 28, -d(417));
    if (stupne < 480) return rovne(naKruhu(kolecko1, r1, -41), d(436), 220);
    if (stupne < 508) return dokola(zadniNaboj, r3, 170, d(480));
    return rovne(naKruhu(zadniNaboj, r3, -100), d(508), -2);  // the upper run
}

Point Model::misto(Bod bod) const {
    switch (bod) {
        case koleno:
            return noha(false).prusecik;
        case ventil:
            return naKruhu(predniNaboj, ventilek, cas2 + uhelVentilku);
        case slapka:
            return noha(false).chodidlo;
        default: {
            constexpr double naZacatku = 156;  // degrees: the link's place on the loop at time 0
            double u = radians(cas + naZacatku);
            while (u > konecRetezu) u -= smyckaRetezu;
            return retez(u);
        }
    }
}

}  // namespace mech_kolo
