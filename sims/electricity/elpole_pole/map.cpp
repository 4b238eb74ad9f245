#include "sims/electricity/elpole_pole/map.h"

#include <algorithm>
#include <string>

#include "common/colours.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace elpole_pole {

using stage::Item;
using stage::Point;

namespace {

constexpr int krokE = 24, krokFI = 24;  // px: from arrow to arrow, from cell to cell

constexpr Rozsah prazdny{INFINITY, -INFINITY};
void rozsir(Rozsah& r, double x) {
    r.od = std::min(r.od, x);
    r.po = std::max(r.po, x);
}

// How strong something is within a range, in whole percent; the top tenth and more counts as 100.
// 0 for a range without width.
int procenta(double x, Rozsah r, double nejmene, double nejvice) {
    return std::min(stage::cut(nejmene + (nejvice - nejmene) * (x - r.od) / (r.po - r.od)), 100);
}

// Calls for each place of a lattice that lies beside the field, as far as a screen may reach.
template <class Call>
void vOkoli(int prvni, int krok, Call call) {
    constexpr int vlevo = int(okoliVlevo), nadPod = int(okoliNadPod);
    for (int x = prvni - vlevo; x < sirka; x += krok) {
        for (int y = prvni - nadPod; y < vyska + nadPod; y += krok) {
            if (x < prvni || y < prvni || y >= vyska) call(Point{double(x), double(y)});
        }
    }
}

constexpr double zmenseni = 0.2;  // of an arrow

// Long enough to be seen at a fifth of its size, which leaves the other four for its thickness.
void kresliVektor(stage::Drawing& art) {
    art.fill(stage::palette::ink)
        .polygon({{-55, -4}, {14, -5}, {8, -16}, {55, 0}, {8, 16}, {14, 5}, {-55, 4}})
        .endFill();
}

}  // namespace

CvektorEpole::CvektorEpole() {
    kresliVektor(art);
    setScale(zmenseni);
    visible = false;
}

// It reaches a little under its neighbours, so that no seams are seen between them.
CpotencialPole::CpotencialPole() {
    constexpr double pul = krokFI / 2.0, presah = 0.75;  // px
    art.fill(0xFFFFFF).rect(-pul, -pul, krokFI + presah, krokFI + presah).endFill();
    visible = false;
}

Mapa::Mapa(Item& okoliFI, Item& okoliE, Item& MCpotencialy, Item& MCvektoryE)
    : okoliFI(okoliFI), okoliE(okoliE) {
    for (int x = krokE; x < sirka; x += krokE) {
        for (int y = krokE; y < vyska; y += krokE) {
            const std::string jmeno = "CvektorEpole" + std::to_string(poleVektoruE.size());
            poleVektoruE.push_back(&MCvektoryE.add<CvektorEpole>(jmeno));
            poleVektoruE.back()->moveTo(x, y);
        }
    }
    for (int x = krokFI / 2; x < sirka; x += krokFI) {
        for (int y = krokFI / 2; y < vyska; y += krokFI) {
            const std::string jmeno = "CpotencialPole" + std::to_string(polePotencialuFI.size());
            polePotencialuFI.push_back(&MCpotencialy.add<CpotencialPole>(jmeno));
            polePotencialuFI.back()->moveTo(x, y);
        }
    }
}

// --- The arrows

void Mapa::vypocitejIntenzitu(const Naboje& naboje, bool force) {
    for (CvektorEpole* v : poleVektoruE) v->intenzitaX = v->intenzitaY = 0;
    okoliE.pen.clear();
    if (!force && !ukazovatIntenzitu) {
        for (CvektorEpole* v : poleVektoruE) v->visible = false;
        return;
    }
    E = prazdny;
    for (CvektorEpole* v : poleVektoruE) {
        bool zakryt = false;  // a charge lies over it
        for (const Naboj& n : naboje) {
            if (stage::distance(n.kde, v->place()) <= polomer) {
                zakryt = true;
                continue;
            }
            const Point f = intenzitaNaboje(n, v->place());
            v->intenzitaX += f.x;
            v->intenzitaY += f.y;
        }
        v->visible = ukazovatIntenzitu && !zakryt;
        v->intenzita = bezChyby(std::hypot(v->intenzitaX, v->intenzitaY));
        rozsir(E, v->intenzita);
    }
    if (ukazovatIntenzitu) ukazVektory(naboje);
}

void Mapa::ukazVektory(const Naboje& naboje) {
    Rozsah videt = prazdny;
    for (const CvektorEpole* v : poleVektoruE) {
        if (v->visible) rozsir(videt, v->intenzita);
    }
    for (CvektorEpole* v : poleVektoruE) {
        if (!v->visible) continue;
        // The sum points against the field.
        v->uhel = stage::degrees(std::atan2(v->intenzitaY, v->intenzitaX)) + 180;
        // Where there is no field it has no direction, and no arrow.
        v->scaleY = v->intenzita == 0 ? 0 : procenta(v->intenzita, videt, 20, 120) / 200.0;
        v->rotation = v->uhel;
    }
    if (naboje.empty()) return;
    stage::Drawing vektor;
    kresliVektor(vektor);
    vOkoli(krokE, krokE, [&](Point kde) {
        const Point F = zjistiIntenzitu(naboje, kde);
        const double velikost = bezChyby(std::hypot(F.x, F.y));
        if (velikost == 0) return;
        const Point smer = F * (-1 / velikost);
        const double podel = zmenseni,
                     napric = std::max(procenta(velikost, videt, 20, 120), 0) / 200.0;
        okoliE.pen.add(vektor, {podel * smer.x, podel * smer.y, -napric * smer.y, napric * smer.x,
                                kde.x, kde.y});
    });
}

// --- The potential

void Mapa::vypocitejPotencial(const Naboje& naboje, bool force) {
    for (CpotencialPole* p : polePotencialuFI) p->potencial = 0;
    okoliFI.pen.clear();
    if (force || ukazovatPotencial) {
        FI = prazdny;
        for (CpotencialPole* p : polePotencialuFI) {
            bool zakryt = false;
            for (const Naboj& n : naboje) {
                const double r = stage::distance(n.kde, p->place());
                zakryt |= r <= polomer;
                p->potencial = r > polomer ? p->potencial + n.znamenko / r : n.znamenko;
            }
            p->potencial = bezChyby(p->potencial);
            p->visible = ukazovatPotencial && !zakryt;
            if (!zakryt) rozsir(FI, p->potencial);
        }
        // The larger of the two is 70, the other one in proportion to the whole range. Among many
        // charges of one sign that would reach 70 too, and the labels would change their sign.
        constexpr double meritko = 70, nejvic = 60;
        const double cele = FI.po - FI.od;
        const auto druhy = [=](double x) { return double(stage::cut(2 * meritko * x / cele)); };
        FI100 = std::abs(FI.po) > std::abs(FI.od)
                    ? Rozsah{std::min(druhy(FI.od), nejvic), meritko}
                    : Rozsah{-meritko, std::max(druhy(FI.po), -nejvic)};
    }
    if (ukazovatPotencial) {
        obarviPole(naboje);
    } else {
        for (CpotencialPole* p : polePotencialuFI) p->visible = false;
    }
}

// The paler, the weaker. What lies under a charge has its full colour.
void Mapa::obarviPole(const Naboje& naboje) {
    Rozsah kladne = prazdny, zaporne = prazdny;
    for (const CpotencialPole* p : polePotencialuFI) {
        if (p->visible) rozsir(p->potencial > 0 ? kladne : zaporne, p->potencial);
    }
    const auto barva = [&](double potencial) {
        const bool plus = potencial > 0;
        const int sytost = plus ? procenta(potencial, kladne, 10, 110)
                                : procenta(potencial, {zaporne.po, zaporne.od}, 10, 110);
        return kit::HSB2RGB(plus ? 0 : 240, std::max(sytost, 0), 100);
    };
    for (CpotencialPole* p : polePotencialuFI) {
        if (!p->visible) p->potencial = p->potencial > 0 ? kladne.po : zaporne.od;
        p->colour = stage::ColourChange::tint(barva(p->potencial));
        p->visible = true;
    }
    if (naboje.empty()) return;
    vOkoli(krokFI / 2, krokFI, [&](Point kde) {
        constexpr double pul = krokFI / 2.0, presah = 0.75;  // px
        okoliFI.pen.fill(barva(zjistiPotencial(naboje, kde)));
        okoliFI.pen.rect(kde.x - pul, kde.y - pul, krokFI + presah, krokFI + presah).endFill();
    });
}

}  // namespace elpole_pole
