#include "sims/nuclear/jadro_rady/stairs.h"

#include <algorithm>
#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "sims/nuclear/common/nucleus.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace jadro_rady {
namespace {

using stage::Point;
namespace palette = stage::palette;

// A decay by alpha takes four nucleons away: a step down. One by beta takes none: along the step.
constexpr double vyskaSchodu = 14;          // px
constexpr double poAlfa = 8, poBeta = 9.3;  // px across
constexpr double polomer = 4.4;             // px: of a nucleus
constexpr double okraj = 6;                 // px: of the stairs beside the first and the last one
constexpr double podlaha = 8;               // px: below the last step

// Its members one after the other, at a branch by the way that most nuclei take.
std::vector<rada> clenove(const Serie& s) {
    std::vector<rada> cesta;
    for (int k = 0; k <= s.konec(); ++k) {
        const rada& r = s.tabulka[k];
        if (cesta.empty() && (r.A != s.A || r.Z != s.Z)) continue;
        if (std::find(s.vetveni.begin(), s.vetveni.end(), k) == s.vetveni.end()) {
            cesta.push_back(r);
            continue;
        }
        const int zacatek = r.A == 211 ? k : k + 3;  // bismuth 211 by alpha, the others by beta
        cesta.push_back(s.tabulka[zacatek]);
        cesta.push_back(s.tabulka[zacatek + 1]);
        k += 4;  // on from where the ways meet
    }
    return cesta;
}

// Where they stand, from (0, 0) on.
std::vector<Point> mista(const std::vector<rada>& cesta) {
    std::vector<Point> body{{0, 0}};
    for (std::size_t i = 0; i + 1 < cesta.size(); ++i) {
        const Point krok = cesta[i].zareni ? Point{poAlfa, vyskaSchodu} : Point{poBeta, 0};
        body.push_back(body.back() + krok);
    }
    return body;
}

// The steps under them; an edge follows each that decays by alpha.
std::vector<Point> obrys(const std::vector<Point>& body) {
    const Point prvni = body.front(), posledni = body.back();
    const double dole = posledni.y + podlaha;
    std::vector<Point> rohy{{prvni.x - okraj, dole}, {prvni.x - okraj, prvni.y}};
    for (std::size_t i = 0; i + 1 < body.size(); ++i) {
        if (body[i + 1].y == body[i].y) continue;
        const double hrana = body[i].x + polomer;
        rohy.push_back({hrana, body[i].y});
        rohy.push_back({hrana, body[i + 1].y});
    }
    rohy.push_back({posledni.x + okraj, posledni.y});
    rohy.push_back({posledni.x + okraj, dole});
    return rohy;
}

// How many decays lead down and how many along.
stage::Drawing pocty(const std::vector<rada>& cesta) {
    constexpr double radek = 21;  // px from line to line
    constexpr double pul = 8;     // px: half an arrow
    const stage::TextFormat pismo{.size = 17, .colour = palette::ink};
    const auto rozpadu = [&cesta](bool alfa) {
        return std::count_if(cesta.begin(), cesta.end() - 1,
                             [alfa](const rada& r) { return r.zareni == alfa; });
    };
    stage::Drawing art;
    art.add(stage::outlines(std::to_string(rozpadu(true)) + " α", pismo), stage::at(14, 0));
    art.add(stage::outlines(std::to_string(rozpadu(false)) + " β", pismo), stage::at(14, radek));
    kit::arrow(art, {0, 10 - pul}, {0, 10 + pul}, palette::accent);
    kit::arrow(art, {-pul, 10 + radek}, {pul, 10 + radek}, palette::accent);
    return art;
}

}  // namespace

void kresliSchody(stage::Drawing& art, const Serie& s, Point pata) {
    const std::vector<rada> cesta = clenove(s);
    const std::vector<Point> body = mista(cesta);
    const Point posledni = body.back();

    stage::Drawing schody;
    schody.line(kit::edge, stage::mix(palette::accentSoft, palette::accent, 0.35));
    schody.fill(palette::accentSoft).polygon(obrys(body)).endFill().noLine();
    for (const Point p : body) {
        const bool stabilni = p == posledni;
        const stage::Colour barva = stabilni ? palette::softInk : palette::flame;
        kit::ball(schody, p.x, p.y - polomer, polomer, barva);
    }
    const rada& konec = cesta.back();
    schody.add(kit::nuclide(prvek(konec.Z), konec.A, konec.Z, 20, palette::ink),
               stage::at(38, posledni.y - 8));
    art.add(pocty(cesta), stage::at(pata.x + 20, pata.y - 120));  // beside the upper steps
    art.add(schody, stage::at(pata.x - posledni.x / 2, pata.y - posledni.y - podlaha));
}

}  // namespace jadro_rady
