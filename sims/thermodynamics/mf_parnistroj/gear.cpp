#include "sims/thermodynamics/mf_parnistroj/gear.h"

#include <cmath>

#include "common/circles.h"

namespace mf_parnistroj {

using stage::Point;

namespace {

// Where two rods meet that are hinged at these places.
Point spoj(Point a, double delkaA, Point b, double delkaB, bool vlevo) {
    return kit::prusecikKruznic(a.x, a.y, b.x, b.y, delkaA, delkaB, vlevo);
}

double smer(Point od, Point kam) { return stage::degrees(std::atan2(kam.y - od.y, kam.x - od.x)); }

}  // namespace

Point Poloha::bod(Point p) const { return kde + stage::turned(p, stage::radians(otoceni)); }

Rozvod::Rozvod(double uhel, bool vpred, double paka) {
    cep = naprava + Point{-klika * std::sin(uhel), klika * std::cos(uhel)};
    const double sklon = std::asin((valecY - cep.y) / ojnice);
    MCojnice = {cep, stage::degrees(sklon)};
    MCpist = {{cep.x + ojnice * std::cos(sklon), valecY}};

    // The valve goes a quarter of a turn ahead of the piston, or behind it when the engine is
    // reversed.
    const double zdvih = soupatko / 7 * std::cos(uhel);
    MCsoupatkovaTyc = {{soupatkoX + (vpred ? zdvih : -zdvih), soupatkoY}};

    const Point krizak{MCpist.kde.x, valecY + spojovaciY}, hlava = MCsoupatkovaTyc.bod({zaves, 0});
    const Point dole = spoj(krizak, spojovaciTyc, hlava, kombinacniPaka, false);
    MCspojovaciTyc = {krizak, smer(krizak, dole)};
    MCkombinacniPaka = {hlava, smer(hlava, dole) - 90};

    MCvystrednik = {cep, 36 + stage::degrees(uhel)};
    const Point radius = MCkombinacniPaka.bod({0, kulisovyCep});
    const Point zavesTahla = Poloha{reverzniPaka, paka}.bod(ramenoTahla);
    const Point nesen = spoj(zavesTahla, tahlo, radius, kulisovaTyc, false);
    MCreverzacniTahlo = {zavesTahla, smer(zavesTahla, nesen) - 90};
    MCkulisovaTyc = {radius, smer(radius, nesen) + 180};

    const Point konecKliky = MCvystrednik.bod({0, protiklika});
    const Point pata =
        spoj(kulisa, std::hypot(kulisniCep.x, kulisniCep.y), konecKliky, vystrednikovaTyc, true);
    MCkulisa = {kulisa, smer(kulisa + Point{kulisniCep.x, 0}, pata) - 90};
    MCvystrednikovaTyc = {konecKliky, smer(konecKliky, pata)};
}

}  // namespace mf_parnistroj
