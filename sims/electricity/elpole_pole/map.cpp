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

constexpr int krokFI = 24;  // px from cell to cell

constexpr Range emptyRange{INFINITY, -INFINITY};
void widen(Range& r, double x) {
    r.from = std::min(r.from, x);
    r.to = std::max(r.to, x);
}

// How strong something is within a range, in whole percent: they grow from `least` towards `most`,
// but stop at 0 and 100. 0 for a range without width.
int percent(double x, Range r, double least, double most) {
    return std::clamp(stage::cut(stage::onLine(x, {r.from, least}, {r.to, most})), 0, 100);
}

}  // namespace

CvektorEpole::CvektorEpole() {
    art.fill(stage::palette::ink)
        .polygon({{-55, -4}, {14, -5}, {8, -16}, {55, 0}, {8, 16}, {14, 5}, {-55, 4}})
        .endFill();
    setScale(0.2);
    visible = false;
}

CpotencialPole::CpotencialPole() {
    // It reaches a little under its neighbours, so that no seams are seen between them.
    constexpr double half = krokFI / 2.0, overlap = 0.75;  // px
    art.fill(0xFFFFFF).rect(-half, -half, krokFI + overlap, krokFI + overlap).endFill();
    visible = false;
}

Map::Map(Item& MCpotencialy, Item& MCvektoryE) {
    for (int x = krokE; x < sirka; x += krokE) {
        for (int y = krokE; y < vyska; y += krokE) {
            const std::string name = "CvektorEpole" + std::to_string(poleVektoruE.size());
            poleVektoruE.push_back(&MCvektoryE.add<CvektorEpole>(name));
            poleVektoruE.back()->moveTo(x, y);
        }
    }
    for (int x = krokFI / 2; x < sirka; x += krokFI) {
        for (int y = krokFI / 2; y < vyska; y += krokFI) {
            const std::string name = "CpotencialPole" + std::to_string(polePotencialuFI.size());
            polePotencialuFI.push_back(&MCpotencialy.add<CpotencialPole>(name));
            polePotencialuFI.back()->moveTo(x, y);
        }
    }
}

// --- The arrows

void Map::vypocitejIntenzitu(const Charges& charges) {
    fieldRange = emptyRange;
    for (CvektorEpole* v : poleVektoruE) {
        v->intenzitaX = v->intenzitaY = 0;
        bool isCovered = false;  // a charge lies over it
        for (const Charge& c : charges) {
            if (stage::distance(c.place, v->place()) <= polomer) {
                isCovered = true;
                continue;
            }
            const Point f = fieldOf(c, v->place());
            v->intenzitaX += f.x;
            v->intenzitaY += f.y;
        }
        v->visible = ukazovatIntenzitu && !isCovered;
        widen(fieldRange, v->intenzita());
    }
    if (ukazovatIntenzitu) showArrows();
}

void Map::showArrows() {
    Range seen = emptyRange;
    for (const CvektorEpole* v : poleVektoruE) {
        if (v->visible) widen(seen, v->intenzita());
    }
    for (CvektorEpole* v : poleVektoruE) {
        if (!v->visible) continue;
        v->rotation = stage::degrees(std::atan2(v->intenzitaY, v->intenzitaX)) + 180;
        // It keeps its length, and grows thicker with the field. Where there is no field it has no
        // direction, and no arrow.
        v->scaleY = v->intenzita() == 0 ? 0 : percent(v->intenzita(), seen, 20, 120) / 200.0;
    }
}

// --- The potential

void Map::vypocitejPotencial(const Charges& charges) {
    potentialRange = emptyRange;
    for (CpotencialPole* p : polePotencialuFI) {
        p->potencial = 0;
        bool isCovered = false;
        for (const Charge& c : charges) {
            const double r = stage::distance(c.place, p->place());
            isCovered |= r <= polomer;
            // Under a charge only its sign is asked for.
            p->potencial = r > polomer ? p->potencial + c.sign / r : c.sign;
        }
        p->potencial = cleaned(p->potencial);
        p->visible = ukazovatPotencial && !isCovered;
        if (!isCovered) widen(potentialRange, p->potencial);
    }
    if (ukazovatPotencial) colourCells();
}

// The labels' range by that of the potential. Its larger end lies at 70, the other one in
// proportion to the whole, but at 60 at most: among many charges of one sign it would pass the
// larger one, and all labels would change their sign.
double Map::labelScale() const {
    constexpr double largest = 70, most = 60;
    const auto [from, to] = potentialRange;
    const double whole = to - from;
    const auto inProportion = [=](double x) { return double(stage::cut(2 * largest * x / whole)); };
    return std::abs(to) > std::abs(from) ? (largest - std::min(inProportion(from), most)) / whole
                                         : (std::max(inProportion(to), -most) + largest) / whole;
}

// The weaker, the paler. What lies under a charge has its full colour.
void Map::colourCells() {
    Range positive = emptyRange, negative = emptyRange;
    for (const CpotencialPole* p : polePotencialuFI) {
        if (p->visible) widen(p->potencial > 0 ? positive : negative, p->potencial);
    }
    for (CpotencialPole* p : polePotencialuFI) {
        const bool plus = p->potencial > 0;
        if (!p->visible) p->potencial = plus ? positive.to : negative.from;
        const int saturation = plus ? percent(p->potencial, positive, 10, 110)
                                    : percent(p->potencial, {negative.to, negative.from}, 10, 110);
        p->colour = stage::ColourChange::tint(kit::HSB2RGB(plus ? 0 : 240, saturation, 100));
        p->visible = true;
    }
}

}  // namespace elpole_pole
