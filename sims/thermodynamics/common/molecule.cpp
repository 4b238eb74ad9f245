#include "sims/thermodynamics/common/molecule.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/device.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace kit {

namespace {

using stage::pi;

double nahodnaUhlopricka() { return pi / 4 + stage::rounded(4 * stage::random()) * pi / 2; }

}  // namespace

Nadoba::Nadoba(stage::Item& scene, double vlevo, double vpravo, double nahore, double dole,
               const char* vzor)
    : MCleft(scene.add("MCleft")),
      MCright(scene.add("MCright")),
      MCtop(scene.add("MCtop")),
      MCdown(scene.add("MCdown")),
      MCbod(scene.add(vzor)) {
    const stage::Point stred{(vlevo + vpravo) / 2, (nahore + dole) / 2};
    MCleft.moveTo(vlevo, stred.y);
    MCright.moveTo(vpravo, stred.y);
    MCtop.moveTo(stred.x, nahore);
    MCdown.moveTo(stred.x, dole);
    MCbod.moveTo(stred);
    ball(MCbod.art, 0, 0, 6, stage::palette::steel);
    MCbod.visible = false;
}

Molekula::Molekula(const Nadoba& nadoba, stage::Colour barva, double rychlost, double otaci)
    : rychlost(rychlost), nadoba(nadoba), prumer(nadoba.MCbod.width()), otaci(otaci) {
    ball(art, 0, 0, prumer / 2, barva);
    rozmisti();
    akceKresleni.start();
}

void Molekula::rozmisti() {
    const auto mezi = [this](double od, double po) {
        return od + prumer / 2 + (po - od - prumer) * stage::random();
    };
    x = mezi(nadoba.MCleft.x, nadoba.MCright.x);
    y = mezi(nadoba.MCtop.y, nadoba.MCdown.y);
    uhel = nahodnaUhlopricka();
}

void Molekula::kresleni() {
    const double L = nadoba.MCleft.x, R = nadoba.MCright.x;
    const double T = nadoba.MCtop.y, B = nadoba.MCdown.y;
    const double r = prumer / 2, m = r + 2;
    x += rychlost * std::cos(uhel), y += rychlost * std::sin(uhel);
    const auto odSteny = [this] { uhel = std::fmod(3 * pi - uhel, 2 * pi); };
    const auto odVodorovne = [this] { uhel = std::fmod(2 * pi - uhel, 2 * pi); };
    if (x < L + m) {
        x = L + r + 1;
        odSteny();
    }
    if (x > R - m) {
        x = R - r - 1;
        odSteny();
    }
    if (y < T + m) {
        y = T + r + 1;
        odVodorovne();
    }
    if (y > B - m) {
        y = B - r - 1;
        odVodorovne();
    }
    const double q = std::min((R - L) / 4, (B - T) / 4);
    if (x > L + q && x < R - q && y > T + q && y < B - q && (otaci == 1 || stage::random() < otaci))
        uhel = nahodnaUhlopricka();
    // Whatever met two walls at once is sent out of the corner.
    const bool vlevo = x<L + m, vpravo = x> R - m, nahore = y<T + m, dole = y> B - m;
    if ((vlevo || vpravo) && (nahore || dole)) {
        x += vlevo ? m : -m, y += nahore ? m : -m;
        uhel = (vlevo ? (nahore ? 1 : 7) : (nahore ? 3 : 5)) * pi / 4;
    }
}

}  // namespace kit
