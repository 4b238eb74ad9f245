#include "sims/nuclear/jadro_rady/nucleons.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "sims/nuclear/jadro_rady/series.h"
#include "stage/device.h"
#include "stage/numbers.h"

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;

constexpr int pocetNeutronu = pocetNukleonu - pocetProtonu + 1;

void kresliNukleon(stage::Drawing& art, int snimek) {
    snimek == CnukleonRady::proton ? kit::proton(art, {}, kit::ringNucleon)
                                   : kit::neutron(art, {}, kit::ringNucleon);
}

// Nucleons of the first ring change places in the drawing order, so that it looks less regular.
void promichejPoradi(Item& drzak, int prstenec, int j) {
    const bool lichy = prstenec % 2 == 0;  // the first one and the third
    if (lichy && j > 2) drzak.swap(drzak.child(j), drzak.child(j - 1));
    if (!lichy && j > 3) drzak.swap(drzak.child(j - 1), drzak.child(j - 2));
}

}  // namespace

CnukleonRady::CnukleonRady(Point klid) : Film(2, kresliNukleon, false), xx(klid.x), yy(klid.y) {
    label(neutron, "neutron");
    label(proton, "proton");
    vrat();
}

void CnukleonRady::odstrc(double oKolik) {
    const double smer = std::atan2(y, x);
    moveTo(x + oKolik * std::cos(smer), y + oKolik * std::sin(smer));
}

void vytvoritIzotop(Item& drzak, int A, int Z, const std::vector<int>& neutrony) {
    double P = stage::rounded(Z * double(kit::ringNucleons) / A);  // protons still to be placed
    double N = kit::ringNucleons - double(neutrony.size());        // places still free for them
    const std::vector<Point> mista = kit::nucleusPlaces();
    int index = 0;
    for (int prstenec = 0; prstenec < int(kit::nucleusRings.size()); ++prstenec) {
        for (int j = 0; j < kit::nucleusRings[prstenec].nucleons; ++j, ++index) {
            auto& novy = drzak.add<CnukleonRady>("n" + std::to_string(index), mista[index]);
            if (std::count(neutrony.begin(), neutrony.end(), index) == 0) {
                if (stage::random() * N < P) {
                    novy.zmen(CnukleonRady::proton);
                    --P;
                }
                --N;
            }
            promichejPoradi(drzak, prstenec, j);
        }
    }
}

CnukleonRady& nukleon(Item& drzak, int index) {
    return drzak.get<CnukleonRady>("n" + std::to_string(index));
}

Nukleony::Nukleony(Item& scena, Point neutrony, Point protony)
    : MCplochaNeutron(scena.add("MCplochaNeutron")), MCplochaProton(scena.add("MCplochaProton")) {
    MCplochaNeutron.moveTo(neutrony);
    MCplochaProton.moveTo(protony);
    constexpr int vRade = 50, veSkupine = 10;
    constexpr double velikost = 5, krok = 6, mezera = 2;  // px
    const auto napln = [&](Item& plocha, auto& pole, int pocet, stage::Colour barva) {
        stage::Drawing kotouc;
        kotouc.fill(barva).circle(0, 0, velikost / 2).endFill();
        for (int i = 0; i < pocet; ++i) {
            const int sloupec = i % vRade;
            const Point misto{5 + krok * sloupec + mezera * (sloupec / veSkupine),
                              krok * (i / vRade + 1)};
            Item& n = plocha.add("n" + std::to_string(i));
            n.moveTo(misto);
            n.art = kotouc;
            pole.push_back(&n);
        }
    };
    napln(MCplochaNeutron, poleNeutronu, pocetNeutronu, 0x8595A5);
    napln(MCplochaProton, poleProtonu, pocetProtonu, 0xD8453B);
}

void Nukleony::nastavitNukleony(int A, int Z) {
    for (std::size_t i = 0; i < poleNeutronu.size(); ++i) poleNeutronu[i]->visible = int(i) < A - Z;
    for (std::size_t i = 0; i < poleProtonu.size(); ++i) poleProtonu[i]->visible = int(i) < Z;
}

}  // namespace jadro_rady
