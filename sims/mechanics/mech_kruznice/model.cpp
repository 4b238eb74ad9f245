#include "sims/mechanics/mech_kruznice/model.h"

#include "stage/numbers.h"

namespace mech_kruznice {

using stage::rounded;

constexpr double pomer = 100;  // slider units per second of period

void Model::setPeriod(double slider) { T = rounded(slider / pomer, 1); }

double Model::polomer() const { return rounded(r_kruznice * 10 / R, 2); }

double Model::cas2() const { return rounded(CAS, 2); }

void Model::step() {
    CAS += 1 / fps;
    cas += omega() / fps;
    if (cas > 2 * stage::pi) cas -= 2 * stage::pi;
    cas1 += perioda / T / fps;
}

void Model::stopAtEnd() {
    CAS = rounded(maxDraha / rychlost(), 2);
    if (isAtEnd()) CAS -= 0.01;
    cas = CAS * omega();
    cas1 = CAS * perioda / T;
}

}  // namespace mech_kruznice
