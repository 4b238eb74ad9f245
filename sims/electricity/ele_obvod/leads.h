// Leads: two bends that meet smoothly in the middle, a pale core in a darker coat. And the marks
// that lie at their middles.
#pragma once

#include <functional>

#include "sims/electricity/ele_obvod/meter.h"
#include "sims/electricity/ele_obvod/panels.h"

namespace ele_obvod {

struct KonecDratu {
    stage::Point bod, rizeni;  // rizeni: where it heads for from there
};
constexpr double odskok = 60;  // px that a lead rises from a jack

KonecDratu zeZdirky(const PanelDesky&, int zdirka, double vyska = odskok);
KonecDratu zMeraku(const Merak&, int bananek);
KonecDratu zVolneho(stage::Point bananek);

struct BarvyDratu {
    stage::Colour vnejsi, vnitrni;
};
constexpr BarvyDratu zeleny{0x009900, 0x00FF00}, cerveny{0x990000, 0xFF0000},
    cerny{0x000000, 0x444444}, pretizeny{0xFF8800, 0xFF0000};

stage::Point stredDratu(const KonecDratu&, const KonecDratu&);
stage::Point bodDratu(const KonecDratu&, const KonecDratu&, double cast);  // 0..1 of its way
void kresliDrat(stage::Drawing&, const KonecDratu&, const KonecDratu&, BarvyDratu,
                double sirkaJadra = 1);

// Of one lead: takes an ammeter, takes the lead away, tells its current.
struct ZnackyDratu {
    ZnackyDratu(stage::Item& MCpoleSpojeni, int poradi, std::function<void()> klikAmpermetr,
                std::function<void()> klikOdstranit);
    void umisti(stage::Point);
    void ukazProud(double A);

    stage::Item &ampermetr, &odstranit, &proudy;
    stage::Text& pocet;
};

}  // namespace ele_obvod
