#include "sims/nuclear/jadro_reakce/equation.h"

#include <string>

#include "sims/nuclear/common/nucleus.h"
#include "stage/text.h"

namespace jadro_reakce {
namespace {

constexpr double pismo = 24;             // px
constexpr stage::Point stred{385, 364};  // px on the scene
constexpr double mezera = 8;             // px

// Its left end at (x, 0); returns where the next one may begin.
double napis(stage::Drawing& art, const Clen& c, double x) {
    if (c.A == 0) {
        const stage::TextFormat format{.size = pismo, .colour = 0xFFFFFF};
        const stage::TextSize s = stage::measure(c.znak, format);
        art.add(stage::outlines(c.znak, format), stage::at(x, -s.height / 2));
        return x + s.width + mezera;
    }
    const stage::Drawing nuklid = kit::nuclide(c.znak, c.A, c.Z, pismo, 0xFFFFFF);
    const stage::Rect r = nuklid.bounds();
    art.add(nuklid, stage::at(x - r.x, 0));
    return x + r.width + mezera;
}

}  // namespace

Rovnice rovnice(std::initializer_list<Clen> vlevo, std::initializer_list<Clen> vpravo) {
    stage::Drawing leva, prava;
    double x = 0;
    for (const Clen& c : vlevo) x = napis(leva, c, x);
    for (const Clen& c : vpravo) x = napis(prava, c, x);
    const stage::Matrix posun = stage::at(stred.x - (x - mezera) / 2, stred.y);
    Rovnice r;
    r.leva.add(leva, posun);
    r.prava.add(prava, posun);
    return r;
}

}  // namespace jadro_reakce
