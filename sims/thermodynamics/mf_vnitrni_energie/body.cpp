#include "sims/thermodynamics/mf_vnitrni_energie/body.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/palette.h"

namespace mf_vnitrni_energie {

using kit::Point3;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double vyskaCihly = 18;                         // px
constexpr double vyskaStolu = presahTelesa + vyskaCihly;  // px below the lowest layer
constexpr stage::Colour cihla = 0xB9583C;

// A block from one corner to the other, the second one behind, to the right and below. One that
// stands in the middle may bulge, by so many px halfway up.
class Kvadr {
public:
    Kvadr(const globalniVnitrni& s, Point3 a, Point3 b, double vyduti = 0)
        : s(s), a(a), b(b), vyduti(vyduti) {}
    std::vector<Point> vpredu() const { return stena(a.x, a.z, b.x, a.z); }
    std::vector<Point> vzadu() const { return stena(a.x, b.z, b.x, b.z); }
    std::vector<Point> vlevo() const { return bok(a.x); }
    std::vector<Point> vpravo() const { return bok(b.x); }
    std::vector<Point> nahore() const { return podstava(a.y); }
    std::vector<Point> dole() const { return podstava(b.y); }

private:
    Point bod(double x, double y, double z) const {
        const Point3 p = s.dejSouradnice({x, y, z});
        return {p.x, p.y};
    }
    // An upright face, from one of its edges to the other.
    std::vector<Point> stena(double x1, double z1, double x2, double z2) const {
        std::vector<Point> obrys = hrana(x1, z1);
        const std::vector<Point> druha = hrana(x2, z2);
        obrys.insert(obrys.end(), druha.rbegin(), druha.rend());
        return obrys;
    }
    std::vector<Point> hrana(double x, double z) const {
        if (vyduti == 0) return {bod(x, a.y, z), bod(x, b.y, z)};
        constexpr int dilku = 20;
        std::vector<Point> body;
        for (int i = 0; i <= dilku; ++i) {
            const double t = double(i) / dilku, ven = 2 * vyduti * std::sqrt(t * (1 - t));
            body.push_back(
                bod(x + std::copysign(ven, x), a.y + (b.y - a.y) * t, z + std::copysign(ven, z)));
        }
        return body;
    }
    std::vector<Point> bok(double x) const { return stena(x, a.z, x, b.z); }
    std::vector<Point> podstava(double y) const {
        return {bod(a.x, y, a.z), bod(b.x, y, a.z), bod(b.x, y, b.z), bod(a.x, y, b.z)};
    }

    const globalniVnitrni& s;
    const Point3 a, b;
    const double vyduti;
};

}  // namespace

void kresliCihly(Drawing& art, const globalniVnitrni& s) {
    const double naklon = stage::radians(s.otoceni.x), y = vyskaStolu * std::cos(naklon);
    // Below the body it is dark.
    const double stin = 160, stinSvisle = stin * std::sin(naklon);
    art.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, palette::ink, 0.3}, {0.55, palette::ink, 0.2}, {1, palette::ink, 0}},
        .box = {14 - stin, y - stinSvisle, 2 * stin, 2 * stinSvisle}});
    art.ellipse(14, y, stin, stinSvisle).endFill();

    const kit::Tone t = kit::tone(cihla);
    for (const double x : {-72.0, 72.0}) {
        const Kvadr k(s, {x - 17, presahTelesa, -76}, {x + 17, vyskaStolu, 76});
        art.line(kit::thin, t.edge);
        art.fill(t.lit).polygon(k.nahore()).endFill();
        art.fill(cihla).polygon(k.vpredu()).endFill();
        art.fill(t.shaded).polygon(k.vpravo()).endFill().noLine();
    }
}

void kresliTeleso(Drawing& vzadu, Drawing& vpredu, const globalniVnitrni& s, double presah) {
    const double pul = s.mezera + presah;
    // What is squeezed bulges as far as its bonds do.
    const double vyduti = std::max(0.0, 0.6 * (lis - s.mezeraY));
    const Kvadr k(s, {-pul, -2 * s.mezeraY - presah, -pul}, {pul, presah, pul}, vyduti);
    const kit::Tone med = kit::tone(palette::copper);
    vzadu.line(kit::thin, med.edge, 0.45);
    for (const auto& stena : {k.dole(), k.vzadu(), k.vlevo()})
        vzadu.fill(palette::copper, 0.14).polygon(stena).endFill();
    vpredu.line(kit::edge, med.edge, 0.8);
    vpredu.fill(med.shine, 0.2).polygon(k.nahore()).endFill();
    vpredu.fill(palette::copper, 0.1).polygon(k.vpredu()).endFill();
    vpredu.fill(med.shaded, 0.2).polygon(k.vpravo()).endFill();
}

}  // namespace mf_vnitrni_energie
