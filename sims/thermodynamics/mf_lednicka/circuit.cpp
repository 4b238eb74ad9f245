#include "sims/thermodynamics/mf_lednicka/circuit.h"

#include <algorithm>
#include <cmath>

namespace mf_lednicka {

using stage::Point;

namespace {

constexpr double krok = 2;                               // px between two places
constexpr double roztecPlynu = 46, roztecKapaliny = 11;  // px between two portions
constexpr double zaobleni = 11;                          // px: of the pipe's bends

// Parts of a stroke: the portion enters the cylinder, and leaves it.
constexpr double vstup = 0.15, vystup = 0.85;

Misto mezi(const Misto& a, const Misto& b, double t) {
    const auto mix = [t](double od, double po) { return od + (po - od) * t; };
    return {a.kde + (b.kde - a.kde) * t, mix(a.kapalina, b.kapalina), mix(a.teplo, b.teplo),
            mix(a.hrdlo, b.hrdlo)};
}

// The corners of a pipe that crosses a plate; it enters it as `a` and leaves it as `b`.
void poloz(std::vector<Misto>& rohy, const Had& had, const Misto& a, const Misto& b) {
    for (int i = 0; i < 2 * had.pruchodu; ++i) {
        Misto m = mezi(a, b, i / (2.0 * had.pruchodu - 1));
        m.kde = {(i + 1) / 2 % 2 == 0 ? had.vpravo : had.vlevo, had.nahore + i / 2 * had.roztec};
        rohy.push_back(m);
    }
}

std::vector<Misto> rohyCesty() {
    constexpr Misto horky{.teplo = 1}, teplaKapalina{.kapalina = 1, .teplo = 0.55};
    constexpr Misto studenaKapalina{.kapalina = 1}, studeny{};
    const auto roh = [](double x, double y, Misto m, double hrdlo = 0) {
        m.kde = {x, y};
        m.hrdlo = hrdlo;
        return m;
    };
    constexpr double vytlakY = 246, stoupackaX = 548, saniX = 332;

    std::vector<Misto> rohy{roh(vytlakVentil.x, vytlakVentil.y, horky),
                            roh(vytlakVentil.x, vytlakY, horky), roh(stoupackaX, vytlakY, horky),
                            roh(stoupackaX, kondenzator.nahore, horky)};
    poloz(rohy, kondenzator, horky, teplaKapalina);

    // Up to the throttle. Behind it the pressure is low, and the liquid cold.
    rohy.push_back(roh(kapalinaX, kondenzator.dole(), teplaKapalina));
    rohy.push_back(roh(kapalinaX, skrceniDole, teplaKapalina));
    rohy.push_back(roh(kapalinaX, skrceniDole - 8, teplaKapalina, 1));
    rohy.push_back(roh(kapalinaX, skrceniNahore + 8, studenaKapalina, 1));
    rohy.push_back(roh(kapalinaX, skrceniNahore, studenaKapalina));
    rohy.push_back(roh(kapalinaX, vyparnik.nahore, studenaKapalina));

    poloz(rohy, vyparnik, studenaKapalina, studeny);
    rohy.push_back(roh(saniX, vyparnik.dole(), studeny));
    rohy.push_back(roh(saniX, 242, studeny));
    rohy.push_back(roh(saniVentil.x, 254, studeny));
    rohy.push_back(roh(saniVentil.x, saniVentil.y, studeny));
    return rohy;
}

// From corner to corner, each of them rounded.
std::vector<Misto> zaoblene(const std::vector<Misto>& rohy) {
    std::vector<Misto> cesta{rohy.front()};
    const auto rovne = [&](const Misto& kam) {
        const Misto od = cesta.back();
        const int dilu = std::max(1, int(std::ceil(stage::distance(od.kde, kam.kde) / krok)));
        for (int i = 1; i <= dilu; ++i) cesta.push_back(mezi(od, kam, double(i) / dilu));
    };
    for (std::size_t i = 1; i + 1 < rohy.size(); ++i) {
        const Misto &a = rohy[i - 1], &b = rohy[i], &c = rohy[i + 1];
        const double ab = stage::distance(a.kde, b.kde), bc = stage::distance(b.kde, c.kde);
        const double r = std::min({zaobleni, ab / 2, bc / 2});
        const Misto od = mezi(b, a, r / ab), kam = mezi(b, c, r / bc);
        rovne(od);
        const int dilu = int(std::ceil(1.6 * r / krok)) + 1;
        for (int k = 1; k <= dilu; ++k) {
            const double t = double(k) / dilu;
            cesta.push_back(mezi(mezi(od, b, t), mezi(b, kam, t), t));
        }
    }
    rovne(rohy.back());
    return cesta;
}

}  // namespace

Okruh::Okruh() : mista(zaoblene(rohyCesty())) {
    cas.push_back(0);
    for (std::size_t i = 1; i < mista.size(); ++i) {
        const double kapalina = mista[i].kapalina,
                     hustota = kapalina / roztecKapaliny + (1 - kapalina) / roztecPlynu;
        cas.push_back(cas.back() + stage::distance(mista[i - 1].kde, mista[i].kde) * hustota);
    }
    // All distances are stretched a little, so that the way takes a whole number of strokes.
    pocet = int(std::round(cas.back() + vystup - vstup));
    const double natazeni = (pocet - (vystup - vstup)) / cas.back();
    for (double& c : cas) c *= natazeni;
}

Misto Okruh::davka(int poradi, const Kompresor& pumpa) const {
    const double odVystupu = pumpa.zdvih - vystup,
                 zdvihy = poradi + odVystupu - std::floor(odVystupu);
    if (zdvihy >= cas.back()) {  // in the cylinder it follows the piston
        const double t = (zdvihy - cas.back()) / (pocet - cas.back());
        const Kompresor k{vstup + t * (vystup - vstup)};
        const double hloubka = std::min(4 * std::min(t, 1 - t), 1.0) * k.pist() * 0.55;
        return {saniVentil + (vytlakVentil - saniVentil) * t + Point{0, hloubka}, 0, k.stlaceni()};
    }
    const auto dalsi = std::upper_bound(cas.begin(), cas.end(), zdvihy);
    const std::size_t i = std::max<std::size_t>(dalsi - cas.begin(), 1);
    return mezi(mista[i - 1], mista[i], (zdvihy - cas[i - 1]) / (cas[i] - cas[i - 1]));
}

double Kompresor::pist() const {
    const double uhel = 2 * stage::pi * zdvih;
    return klika + ojnice - klika * std::cos(uhel) -
           std::sqrt(ojnice * ojnice - std::pow(klika * std::sin(uhel), 2));
}

double Kompresor::stlaceni() const {
    return std::min(std::max(zdvih - 0.5, 0.0) / (vystup - 0.08 - 0.5), 1.0);
}

bool Kompresor::saje() const { return zdvih > 0.06 && zdvih < 0.5; }
bool Kompresor::vytlacuje() const { return zdvih > vystup - 0.08 && zdvih < 1; }

}  // namespace mf_lednicka
