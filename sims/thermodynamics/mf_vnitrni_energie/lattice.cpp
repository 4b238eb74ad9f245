#include "sims/thermodynamics/mf_vnitrni_energie/lattice.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "common/art.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace mf_vnitrni_energie {

using kit::Point3;
using stage::Point;

Mrizka::Mrizka(stage::Item& MCmolekuly) : MCmolekuly(MCmolekuly) {
    for (int jj = 0; jj < radek; ++jj) {
        for (int ii = 0; ii < radek; ++ii) {
            for (int kk = 0; kk < radek; ++kk) {
                stage::Item& kulicka =
                    MCmolekuly.add("MCmolekula" + std::to_string(molekuly.size()));
                kit::ball(kulicka.art, 0, 0, polomer, 0xE88B3A);
                molekuly.push_back({&kulicka, ii, jj, kk, 2 * stage::pi * stage::random()});
            }
        }
    }
    for (int p = 0; p < pocetMolekul; ++p) {
        for (int q = p + 1; q < pocetMolekul; ++q) {
            const auto &a = molekuly[p], &b = molekuly[q];
            if (std::abs(a.ii - b.ii) + std::abs(a.jj - b.jj) + std::abs(a.kk - b.kk) != 1)
                continue;
            const std::size_t poradi = pocetMolekul + vazby.size();
            vazby.push_back({&MCmolekuly.add("MCvazba" + std::to_string(poradi)), p, q});
        }
    }
}

// --- What heat and pressure do to the swings

void Mrizka::zahrej(double svicka) {
    for (CmolekulaVnitrniExterni& m : molekuly) {
        const double y = (m.amplituda.y + 1 - 0.003 * svicka) * (10 - 0.045 * m.vzdalenost);
        m.amplituda.y = std::clamp(y, amplitudaMin, amplitudaMax);
        m.amplituda.x = m.amplituda.z = std::max(m.amplituda.y / 2, amplitudaMin);
    }
}

void Mrizka::stlac(double posuvnik) {
    const double x = 5.8 - 0.06 * posuvnik;
    for (CmolekulaVnitrniExterni& m : molekuly) m.amplituda = {x, x < 2 ? 1 : x / 2, x};
}

void Mrizka::zmerVzdalenost(Point plamen) {
    for (CmolekulaVnitrniExterni& m : molekuly) {
        const Point stred = MCmolekuly.place() + m.kulicka->place();
        m.vzdalenost = stage::rounded(stage::distance(plamen, stred));
    }
}

void Mrizka::chladni() {
    for (CmolekulaVnitrniExterni& m : molekuly) {
        m.amplituda.y = std::max(m.amplituda.y - 1, 0.0);
        m.vzdalenost += (vzdalenostMax - m.vzdalenost) / 10;
    }
}

void Mrizka::uklidni() {
    for (CmolekulaVnitrniExterni& m : molekuly) {
        m.amplituda = {amplitudaMin, amplitudaMin, amplitudaMin};
        m.vzdalenost = vzdalenostMax;
    }
}

// --- Where all stands

void CmolekulaVnitrniExterni::nastav(const globalniVnitrni& s) {
    const double vychylka = std::sin(s.cas + faze);
    Point3 misto{(ii - 1) * s.mezera, (jj - 2) * s.mezeraY, (kk - 1) * s.mezera};
    misto = misto + Point3{amplituda.x, 0, amplituda.z} * vychylka;
    // The outer layers can't swing into the plates of the press.
    const double odDesky = 1.5 * std::abs(amplituda.y * vychylka);
    misto.y += s.stlaceno && jj == 0   ? odDesky
               : s.stlaceno && jj == 2 ? -odDesky
                                       : amplituda.y * vychylka;
    const Point3 videno = s.dejSouradnice(misto);
    kulicka->moveTo(videno.x, videno.y);
    viditelnost = videno.z;
}

// Between its molecules, in depth too.
void Mrizka::nastavVazbu(CvazbaVnitrniExterni& v) {
    const auto &a = molekuly[v.ii], &b = molekuly[v.jj];
    v.cara->moveTo((a.kulicka->place() + b.kulicka->place()) * 0.5);
    v.viditelnost = (a.viditelnost + b.viditelnost) / 2;
}

void Mrizka::zmena(const globalniVnitrni& s) {
    stredy = {s.dejSouradnice({polomer, 0, 0}), s.dejSouradnice({0, polomer, 0}),
              s.dejSouradnice({0, 0, polomer})};
    for (CmolekulaVnitrniExterni& m : molekuly) m.nastav(s);
    for (CvazbaVnitrniExterni& v : vazby) nastavVazbu(v);
    sortArrays();
    for (const CvazbaVnitrniExterni& v : vazby) nakresliVazbu(v, s);
}

namespace {

struct Polozka {
    stage::Item* item;
    double viditelnost;  // depth
};
bool compareFunction(const Polozka& a, const Polozka& b) { return a.viditelnost > b.viditelnost; }

}  // namespace

// The deepest one lies at the bottom.
void Mrizka::sortArrays() {
    std::vector<Polozka> poleMolekul;
    for (const CmolekulaVnitrniExterni& m : molekuly)
        poleMolekul.push_back({m.kulicka, m.viditelnost});
    for (const CvazbaVnitrniExterni& v : vazby) poleMolekul.push_back({v.cara, v.viditelnost});
    std::stable_sort(poleMolekul.begin(), poleMolekul.end(), compareFunction);
    std::vector<stage::Item*> odzadu;
    for (const Polozka& p : poleMolekul) odzadu.push_back(p.item);
    MCmolekuly.setOrder(odzadu);
}

// --- The bonds, from the surface of one molecule to that of the other

void Mrizka::nakresliVazbu(const CvazbaVnitrniExterni& v, const globalniVnitrni& s) {
    const auto &a = molekuly[v.ii], &b = molekuly[v.jj];
    const Point mistoA = a.kulicka->place(), mistoB = b.kulicka->place();
    const int osa = a.ii != b.ii ? 0 : a.jj != b.jj ? 1 : 2;
    const bool prvniDal = osa == 0   ? mistoA.x > mistoB.x
                          : osa == 1 ? mistoA.y > mistoB.y
                                     : a.viditelnost > b.viditelnost;
    const Point3 r = stredy[osa];
    const Point povrch = Point{r.x, r.y} * (prvniDal ? -1 : 1);
    const Point od = mistoA + povrch - v.cara->place(), po = mistoB - povrch - v.cara->place();
    v.cara->pen.clear();
    v.cara->pen.line(1, 0x0099FF);
    if (osa == 1 && s.stlaceno)
        prohniVazbu(v, s, prvniDal ? po : od, prvniDal ? od : po);
    else
        v.cara->pen.moveTo(od).lineTo(po);
}

// An upright bond that is squeezed gives way: outward at the faces, the middle ones to a corner.
void Mrizka::prohniVazbu(const CvazbaVnitrniExterni& v, const globalniVnitrni& s, Point od,
                         Point po) {
    const auto& m = molekuly[v.ii];
    const bool horni = m.jj == 0;
    const double prohnuti = 0.7 * (lis - s.mezeraY), vnitrni = horni ? prohnuti : -prohnuti;
    const auto strana = [&](int sloupec, int druhy) {
        if (sloupec != 1) return (sloupec - 1) * (s.mezera + prohnuti);
        return druhy == 1 ? vnitrni : 0.0;
    };
    const Point3 c = s.dejSouradnice(
        {strana(m.ii, m.kk), (horni ? -1.5 : -0.5) * s.mezeraY, strana(m.kk, m.ii)});
    const Point stred = Point{c.x, c.y} - v.cara->place();
    v.cara->pen.moveTo(od)
        .curveTo(stred.x, stred.y - 10, stred.x, stred.y)
        .curveTo(stred.x, stred.y + 10, po.x, po.y);
}

}  // namespace mf_vnitrni_energie
