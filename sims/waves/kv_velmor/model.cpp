#include "sims/waves/kv_velmor/model.h"

#include <algorithm>
#include <cmath>

#include "stage/numbers.h"

namespace kv_velmor {

namespace {

constexpr int lastRod = pocetKyvadel - 1;
constexpr double dobaVlny = lastRod / rychlost;  // s: from end to end

// Where a sine ends it is not quite 0, and the sign of what is left would decide about damping.
double orZero(double angle) { return std::abs(angle) < 1e-9 ? 0 : angle; }

bool sameSign(double a, double b) { return (a > 0 && b > 0) || (a < 0 && b < 0); }

}  // namespace

CvlnaVelmor::CvlnaVelmor(const globalniVelmor& state, double posun, double faze, double multiple,
                         bool dopredu)
    : posun(posun),
      faze(faze),
      dopredu(dopredu),
      state(state),
      perioda(kv_velmor::perioda * multiple),
      lambda(kv_velmor::lambda * multiple),
      oprava(multiple == 2 ? -1 : 1),
      zacatek(state.cas + posun) {}

const RodTurns& CvlnaVelmor::dejVychylky() {
    vychylky.fill(0);
    if (dopredu)
        dejDopredu();
    else
        dejDozadu();
    for (double& angle : vychylky) angle = orZero(angle);
    return vychylky;
}

void CvlnaVelmor::dejDopredu() { pass(state.PEVNYkonec); }

void CvlnaVelmor::dejDozadu() { pass(state.PEVNYzacatek); }

// The angle that the half-wave gives to rod i, counted from where this pass began, or from the far
// end once it has turned round there.
double CvlnaVelmor::turnAt(int i, double elapsed) const {
    return orZero(-maxUhel * std::sin(2 * stage::pi * (elapsed / perioda - i / lambda) + faze));
}

// One pass; `isFixed`: the end that it runs to is fixed.
void CvlnaVelmor::pass(bool isFixed) {
    const double elapsed = state.cas - zacatek;  // s
    if (elapsed <= 0) return;
    if (elapsed > dobaVlny + perioda / 2) {  // all of it has come back from there
        dopredu = !dopredu;
        zacatek = posun + dobaVlny * ++pocet;
        if (isFixed) faze += stage::pi;
        if (faze > 2 * stage::pi) faze -= 2 * stage::pi;
        return dopredu ? dejDopredu() : dejDozadu();
    }

    // The rods behind a front that has gone so far.
    const auto behindFront = [this](double distance, auto&& work) {
        const int front = int(stage::rounded(distance));
        const int from = std::max(front - int(lambda / 2), 0), to = std::min(front - 1, lastRod);
        for (int i = from; i <= to; ++i) work(i);
    };
    behindFront(rychlost * elapsed, [&](int i) { turnOf(i) = turnAt(i, elapsed); });
    if (elapsed <= dobaVlny) return;
    behindFront(rychlost * (elapsed - dobaVlny), [&](int i) {  // what has turned round already
        double& angle = turnOf(lastRod - i);
        const double reflected = oprava * turnAt(i, elapsed);
        if (isFixed)
            angle -= reflected;
        else if (angle != 0 && reflected != 0)
            angle = utlum * (angle + reflected);
        else
            angle += reflected;
    });
}

void addUp(std::vector<CvlnaVelmor>& VLNY, RodTurns& turns) {
    if (VLNY.empty()) return;
    turns.fill(0);
    for (CvlnaVelmor& wave : VLNY) {
        const RodTurns& vychylky = wave.dejVychylky();
        for (int k = 0; k < pocetKyvadel; ++k) {
            const double sum = orZero(turns[k] + vychylky[k]);
            turns[k] = sameSign(turns[k], vychylky[k]) ? utlum * sum : sum;
        }
    }
}

}  // namespace kv_velmor
