#include "sims/waves/kv_velmor/model.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace kv_velmor {

namespace {

constexpr int posledni = pocetKyvadel - 1;
constexpr double dobaVlny = posledni / rychlost;  // s: from end to end

// Where a sine ends it is not quite 0, and the sign of what is left would decide about damping.
double bezPrachu(double uhel) { return std::abs(uhel) < 1e-9 ? 0 : uhel; }

bool stejnyZnak(double a, double b) { return (a > 0 && b > 0) || (a < 0 && b < 0); }

}  // namespace

CvlnaVelmor::CvlnaVelmor(const globalniVelmor& stav, double posun, double faze, double nasobek,
                         bool dopredu)
    : posun(posun),
      faze(faze),
      dopredu(dopredu),
      stav(stav),
      perioda(kv_velmor::perioda * nasobek),
      lambda(kv_velmor::lambda * nasobek),
      oprava(nasobek == 2 ? -1 : 1),
      zacatek(stav.cas + posun) {}

const Vychylky& CvlnaVelmor::dejVychylky() {
    vychylky.fill(0);
    if (dopredu)
        dejDopredu();
    else
        dejDozadu();
    for (double& uhel : vychylky) uhel = bezPrachu(uhel);
    return vychylky;
}

void CvlnaVelmor::dejDopredu() { pruchod(stav.PEVNYkonec); }

void CvlnaVelmor::dejDozadu() { pruchod(stav.PEVNYzacatek); }

// The angle that it gives to the rod i, counted from where this pass began, and beyond the far end.
double CvlnaVelmor::vychylka(int i, double tau) const {
    return bezPrachu(-maxUhel * std::sin(2 * stage::pi * (tau / perioda - i / lambda) + faze));
}

// One pass; `pevny`: the end that it runs to is fixed.
void CvlnaVelmor::pruchod(bool pevny) {
    const double tau = stav.cas - zacatek;  // s
    if (tau <= 0) return;
    if (tau > dobaVlny + perioda / 2) {  // all of it has come back from there
        dopredu = !dopredu;
        zacatek = posun + dobaVlny * ++pocet;
        if (pevny) faze += stage::pi;
        if (faze > 2 * stage::pi) faze -= 2 * stage::pi;
        return dopredu ? dejDopredu() : dejDozadu();
    }

    // The rods behind a front that has gone so far.
    const auto zaCelem = [this](double draha, auto&& work) {
        const int celo = int(stage::rounded(draha));
        const int od = std::max(celo - int(lambda / 2), 0), az = std::min(celo - 1, posledni);
        for (int i = od; i <= az; ++i) work(i);
    };
    zaCelem(rychlost * tau, [&](int i) { tyc(i) = vychylka(i, tau); });
    if (tau <= dobaVlny) return;
    zaCelem(rychlost * (tau - dobaVlny), [&](int i) {  // what has turned round already
        double& uhel = tyc(posledni - i);
        const double odraz = oprava * vychylka(i, tau);
        if (pevny)
            uhel -= odraz;
        else if (uhel != 0 && odraz != 0)
            uhel = utlum * (uhel + odraz);
        else
            uhel += odraz;
    });
}

void secti(std::vector<CvlnaVelmor>& VLNY, Vychylky& uhly) {
    if (VLNY.empty()) return;
    uhly.fill(0);
    for (CvlnaVelmor& vlna : VLNY) {
        const Vychylky& vychylky = vlna.dejVychylky();
        for (int k = 0; k < pocetKyvadel; ++k) {
            const double soucet = uhly[k] + vychylky[k];
            uhly[k] = stejnyZnak(uhly[k], vychylky[k]) ? utlum * soucet : soucet;
        }
    }
}

}  // namespace kv_velmor
