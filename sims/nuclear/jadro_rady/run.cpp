#include "sims/nuclear/jadro_rady/run.h"

#include <algorithm>
#include <cmath>

namespace jadro_rady {

using stage::Item;
using stage::Point;

Run::Run(Item& scene, Chart& chart, Nucleons& nucleons, Decay& decay, Point secondNucleus)
    : MCsipka(chart.lineHead(0)),
      chart(chart),
      nucleons(nucleons),
      decay(decay),
      main{chart.paprsekSipky(0), MCsipka},
      byAlpha{chart.paprsekSipky(1), chart.lineHead(1)},
      byBeta{chart.paprsekSipky(2), chart.lineHead(2)},
      MCizotop00(scene.add("MCizotop00")),
      secondCaption(scene, "2", {secondNucleus.x + 78, secondNucleus.y - 20}, 24) {
    MCizotop00.moveTo(secondNucleus);
    MCizotop00.setScale(2);
    clearLines();
}

bool Run::isBranch(int k) const {
    const std::vector<int>& branches = decay.series().branches;
    return std::count(branches.begin(), branches.end(), k) > 0;
}

void Run::startSeries() {
    // The first branch's daughter by beta: drawn from a sample, those of the others look the same.
    const rada& second = row(decay.series().branches.front() + 4);
    MCizotop00.removeAll();
    vytvoritIzotop(MCizotop00, second.A, second.Z);
    showSecondNucleus(false);
    nucleons.nastavitNukleony(row(0).A, row(0).Z);
    chart.oznacBunku(0, row(0).A, row(0).Z);
}

void Run::reset() {
    kreslit = false;
    clearLines();
    chart.hideSteps(decay.series().last());
    chart.hideMarks(1, decay.series().last());
    hideHeads();
    showSecondNucleus(false);
    nucleons.nastavitNukleony(row(0).A, row(0).Z);
}

void Run::clearLines() {
    for (Line* line : {&main, &byAlpha, &byBeta}) {
        line->paprsek.pen.clear();
        line->paprsek.pen.line(1, barvaSipky);
        line->head.moveTo(-200, -200);  // out of sight until it sets out
        line->pozice = 0;
        line->isUnderway = false;
    }
}

void Run::hideHeads() {
    for (Line* line : {&main, &byAlpha, &byBeta}) line->head.visible = false;
}

void Run::kresleni() {
    if (main.pozice == decay.series().last()) {
        finish();
    } else if (isBranch(main.pozice)) {
        followBranch(main.pozice);
    } else if (advance(main)) {
        showMember(main.pozice);
        byAlpha.pozice = main.pozice;  // should the series branch there
        byBeta.pozice = main.pozice + 3;
    }
}

// --- One line

// The step takes as long as the time class of the member that the line leaves says.
void Run::leave(Line& line) {
    line.isUnderway = true;
    line.cas = row(line.pozice).T / koefCas * fps;
    line.pocitadlo = 0;
    const Point from = middle(line.pozice), direction = middle(line.pozice + 1) - from;
    line.paprsek.pen.moveTo(from);
    line.head.rotation = stage::degrees(std::atan2(direction.y, direction.x));
    line.head.moveTo(from);
    line.head.visible = true;
}

// The last frame may bring a shorter piece: no line runs past its end.
Point Run::place(const Line& line) const {
    const Point from = middle(line.pozice), to = middle(line.pozice + 1);
    return from + (to - from) * std::min(line.pocitadlo / line.cas, 1.0);
}

// One frame on; true: it stands on the next row.
bool Run::advance(Line& line) {
    if (!line.isUnderway) {
        leave(line);
        return false;
    }
    line.paprsek.pen.lineTo(place(line));
    if (line.pocitadlo >= line.cas) {
        ++line.pozice;
        line.isUnderway = false;
        return true;
    }
    ++line.pocitadlo;
    if (line.pocitadlo == std::floor(line.cas / 2) + 1)  // past the middle
        chart.markStep(line.pozice, row(line.pozice).zareni, middle(line.pozice),
                       middle(line.pozice + 1));
    line.head.moveTo(place(line));
    return false;
}

// --- What it shows

void Run::showMember(int k) {
    const rada& r = row(k);
    chart.oznacBunku(k, r.A, r.Z);
    nucleons.nastavitNukleony(r.A, r.Z);
    decayInto(decay.MCizotop0, r.A, r.Z, row(k - 1).zareni);
    decay.caption.setNuclide(r.A, r.Z);
}

// Two ways side by side, to where they meet; the way by alpha marks that member.
void Run::followBranch(int b) {
    const int alphaEnd = b + 2, betaEnd = b + 5;
    MCsipka.visible = false;
    if (byAlpha.pozice < alphaEnd && advance(byAlpha)) showMember(byAlpha.pozice);
    if (byBeta.pozice < betaEnd && advance(byBeta)) {
        const rada& r = row(byBeta.pozice);
        const bool isDaughter = byBeta.pozice < betaEnd;
        if (isDaughter) chart.oznacBunku(byBeta.pozice, r.A, r.Z);
        nucleons.nastavitNukleony(r.A, r.Z);
        secondCaption.setNuclide(r.A, r.Z);
        showSecondNucleus(isDaughter);
    }
    if (byAlpha.pozice < alphaEnd || byBeta.pozice < betaEnd) return;
    byAlpha.head.visible = byBeta.head.visible = false;
    main.pozice = betaEnd;
}

void Run::showSecondNucleus(bool on) {
    MCizotop00.visible = on;
    secondCaption.show(on);
}

void Run::finish() {
    hideHeads();
    decay.pointer().visible = true;
    kreslit = false;
}

}  // namespace jadro_rady
