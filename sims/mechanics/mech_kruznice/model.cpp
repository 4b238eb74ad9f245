#include "sims/mechanics/mech_kruznice/model.h"

#include "stage/geometry.h"
#include "stage/numbers.h"

namespace mech_kruznice {

using stage::pi;
using stage::rounded;

constexpr double pomer = 100;  // slider units per second of period

void Model::setPeriod(double slider) {
    nasobek = 2 * pi / (slider / pomer);
    T = rounded(slider / pomer, 1);
    omega = 2 * pi / T;
    rychlost = polomer * omega;
    zrychleni = omega * omega * polomer;
}

void Model::setRadius(int px) {
    r_kruznice = px;
    polomer = rounded(px * 10 / R, 2);
    rychlost = polomer * omega;
    zrychleni = omega * omega * polomer;
}

double Model::fi() const { return 2 * pi * cas2 / T; }

void Model::reset() { CAS = cas2 = cas = cas1 = draha = 0; }

void Model::step() {
    CAS += 1 / fps;
    cas += nasobek / fps;
    if (cas > 2 * pi) cas -= 2 * pi;
    cas1 += nasobek / fps * perioda / (2 * pi);
    cas2 = rounded(CAS, 2);
}

void Model::stopAtEnd() {
    cas2 = rounded(maxDraha / polomer * T / (2 * pi), 2);
    if (2 * pi * polomer * cas2 / T > maxDraha) cas2 -= 0.01;
    CAS = cas2;
    cas = CAS * nasobek;
    cas1 = CAS * nasobek * perioda / (2 * pi);
}

}  // namespace mech_kruznice
