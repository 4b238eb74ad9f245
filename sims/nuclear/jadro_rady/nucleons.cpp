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

constexpr int pocetNeutronu = pocetNukleonu - pocetProtonu + 1;  // the most of any nuclide

void drawNucleon(stage::Drawing& art, int frame) {
    frame == CnukleonRady::proton ? kit::proton(art, {}, kit::ringNucleonRadius)
                                  : kit::neutron(art, {}, kit::ringNucleonRadius);
}

double protonsDrawn(int A, int Z) { return stage::rounded(Z * double(kit::nucleonsDrawn) / A); }

// With each nucleon that joins a ring, two of the first ring, the outermost, change places in the
// drawing order, so that it looks less regular.
void shuffle(Item& holder, int ring, int j) {
    const bool isOdd = ring % 2 == 0;  // the first one and the third
    if (isOdd && j > 2) holder.swap(holder.child(j), holder.child(j - 1));
    if (!isOdd && j > 3) holder.swap(holder.child(j - 1), holder.child(j - 2));
}

}  // namespace

CnukleonRady::CnukleonRady(Point rest) : Film(2, drawNucleon, false), xx(rest.x), yy(rest.y) {
    label(neutron, "neutron");
    label(proton, "proton");
    goBack();
}

void CnukleonRady::push(double distance) {
    const double direction = std::atan2(y, x);
    moveTo(x + distance * std::cos(direction), y + distance * std::sin(direction));
}

void vytvoritIzotop(Item& holder, int A, int Z, const std::vector<int>& neutrons) {
    double P = protonsDrawn(A, Z);                            // protons still to be placed
    double N = kit::nucleonsDrawn - double(neutrons.size());  // places still free for them
    const std::vector<Point> places = kit::nucleusPlaces();
    int index = 0;
    for (int ring = 0; ring < int(kit::nucleusRings.size()); ++ring) {
        for (int j = 0; j < kit::nucleusRings[ring].nucleons; ++j, ++index) {
            auto& nucleon = holder.add<CnukleonRady>("n" + std::to_string(index), places[index]);
            if (std::count(neutrons.begin(), neutrons.end(), index) == 0) {
                if (stage::random() * N < P) {
                    nucleon.become(CnukleonRady::proton);
                    --P;
                }
                --N;
            }
            shuffle(holder, ring, j);
        }
    }
}

void decayInto(Item& holder, int A, int Z, bool byAlpha) {
    const auto isProton = [&holder](int i) {
        return nucleon(holder, i).frame() == CnukleonRady::proton;
    };
    int protons = 0;
    for (int i = 0; i < kit::nucleonsDrawn; ++i) protons += isProton(i);
    int surplus = byAlpha ? protons - int(protonsDrawn(A, Z)) : -1;
    while (surplus != 0) {  // by lot
        const int i = int(kit::nucleonsDrawn * stage::random());
        if (isProton(i) != (surplus > 0)) continue;
        nucleon(holder, i).become(surplus > 0 ? CnukleonRady::neutron : CnukleonRady::proton);
        surplus += surplus > 0 ? -1 : 1;
    }
}

CnukleonRady& nucleon(Item& holder, int index) {
    return holder.get<CnukleonRady>("n" + std::to_string(index));
}

Nucleons::Nucleons(Item& scene, Point neutrons, Point protons)
    : MCplochaNeutron(scene.add("MCplochaNeutron")), MCplochaProton(scene.add("MCplochaProton")) {
    MCplochaNeutron.moveTo(neutrons);
    MCplochaProton.moveTo(protons);
    constexpr int perRow = 50, perGroup = 10;
    constexpr double size = 5, step = 6, gap = 2;  // px
    const auto fill = [&](Item& panel, auto& discs, int count, stage::Colour colour) {
        stage::Drawing disc;
        disc.fill(colour).circle(0, 0, size / 2).endFill();
        for (int i = 0; i < count; ++i) {
            const int column = i % perRow;
            const Point place{5 + step * column + gap * (column / perGroup),
                              step * (i / perRow + 1)};
            Item& n = panel.add("n" + std::to_string(i));
            n.moveTo(place);
            n.art = disc;
            discs.push_back(&n);
        }
    };
    fill(MCplochaNeutron, poleNeutronu, pocetNeutronu, 0x8595A5);
    fill(MCplochaProton, poleProtonu, pocetProtonu, 0xD8453B);
}

void Nucleons::nastavitNukleony(int A, int Z) {
    for (std::size_t i = 0; i < poleNeutronu.size(); ++i) poleNeutronu[i]->visible = int(i) < A - Z;
    for (std::size_t i = 0; i < poleProtonu.size(); ++i) poleProtonu[i]->visible = int(i) < Z;
}

}  // namespace jadro_rady
