#include "sims/nuclear/jadro_rady/run.h"

#include <algorithm>
#include <cmath>

namespace jadro_rady {
namespace {

using stage::Item;
using stage::Point;

constexpr int inBranch = 100;  // added to the position there

}  // namespace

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
    return std::count(series->branches.begin(), series->branches.end(), k) > 0;
}

void Run::startSeries(const Series& chosen) {
    series = &chosen;
    const rada& second = row(series->secondNucleus);
    MCizotop00.removeAll();
    vytvoritIzotop(MCizotop00, second.A, second.Z);
    showSecondNucleus(false);
    nucleons.nastavitNukleony(row(0).A, row(0).Z);
    chart.oznacBunku(0, row(0).A, row(0).Z);
}

void Run::reset() {
    kreslit = false;
    pozice = 0;
    pozice2 = pozice3 = firstStep;
    clearLines();
    chart.hideSteps(series->last());
    chart.hideMarks(1, series->last());
    hideHeads();
    showSecondNucleus(false);
}

void Run::clearLines() {
    for (Line* line : {&main, &byAlpha, &byBeta}) {
        line->paprsek.pen.clear();
        line->paprsek.pen.line(1, barvaSipky);
        line->head.moveTo(-200, -200);
    }
}

void Run::hideHeads() {
    for (Line* line : {&main, &byAlpha, &byBeta}) line->head.visible = false;
}

void Run::kresleni() {
    if (pozice >= inBranch) {
        const int b = (pozice - inBranch) / 2;
        pozice % 2 == 0 ? startBranch(b) : followBranch(b);
    } else if (pozice == 2 * series->last()) {
        finish();
    } else {
        const int k = pozice / 2;
        pozice % 2 == 0 ? startStep(k) : followStep(k);
    }
}

// --- One line

// It will take as long as the time class of its first member says.
void Run::startLine(Line& line, int fromRow, int toRow, double timeClass) {
    line.cas = timeClass / koefCas * fps;
    line.odkud = line.aktualni = middle(fromRow);
    line.kam = middle(toRow);
    line.prirustek = {(line.kam.x - line.odkud.x) / line.cas,
                      (line.kam.y - line.odkud.y) / line.cas};
    line.pocitadlo = 0;
    line.zaPulkou = false;
    line.paprsek.pen.moveTo(line.odkud);
    const Point direction = line.kam - line.odkud;
    line.head.rotation = stage::degrees(std::atan2(direction.y, direction.x));
    line.head.moveTo(line.odkud);
    line.head.visible = true;
}

// One frame on; true: it had arrived.
bool Run::advance(Line& line, int fromRow) {
    stage::Drawing& pen = line.paprsek.pen;
    if (line.pocitadlo >= line.cas) {
        pen.lineTo(line.kam);
        return true;
    }
    pen.lineTo(line.aktualni);
    ++line.pocitadlo;
    // The last step may be a shorter one: no line runs past its end.
    line.aktualni = line.pocitadlo < line.cas ? line.aktualni + line.prirustek : line.kam;
    if (line.pocitadlo > line.cas / 2 && !line.zaPulkou) {
        line.zaPulkou = true;
        chart.markStep(fromRow, row(fromRow).zareni, line.odkud, line.kam);
    }
    line.head.moveTo(line.aktualni);
    return false;
}

// --- From member to member

void Run::startStep(int k) {
    startLine(main, k, k + 1, row(k).T);
    ++pozice;
}

void Run::followStep(int k) {
    if (!advance(main, k)) return;
    const rada& next = row(k + 1);
    chart.oznacBunku(k + 1, next.A, next.Z);
    nucleons.nastavitNukleony(next.A, next.Z);
    decay.znovuVytvoritIzotop(next);
    decay.caption.setNuclide(next.A, next.Z);
    pozice = 2 * (k + 1) + (isBranch(k + 1) ? inBranch : 0);
}

// --- Two ways side by side

void Run::startBranch(int b) {
    MCsipka.visible = false;
    startLine(byAlpha, b, b + 1, row(b).T);
    startLine(byBeta, b + 3, b + 4, row(b).T);
    ++pozice;
}

void Run::followBranch(int b) {
    MCsipka.visible = false;
    followWay(byAlpha, pozice2, b, b);
    followWay(byBeta, pozice3, b + 3, b);
    if (pozice2 != done || pozice3 != done) return;
    byAlpha.head.visible = byBeta.head.visible = false;
    pozice = 2 * (b + 5);
    pozice2 = pozice3 = firstStep;
}

// A way's rows begin with `first`; the branch's own with b.
void Run::followWay(Line& line, Progress& progress, int first, int b) {
    const bool alpha = first == b;
    if (progress == between) {
        startLine(line, first + 1, first + 2, row(b + 1).T);
        progress = secondStep;
        return;
    }
    if (progress == done) return;
    const int fromRow = progress == firstStep ? first : first + 1;
    if (!advance(line, fromRow)) return;

    const rada& next = row(fromRow + 1);
    const bool isBetaEnd = !alpha && progress == secondStep;
    if (!isBetaEnd) chart.oznacBunku(fromRow + 1, next.A, next.Z);
    nucleons.nastavitNukleony(next.A, next.Z);
    if (alpha) {
        decay.znovuVytvoritIzotop(next);
        decay.caption.setNuclide(next.A, next.Z);
    } else {
        secondCaption.setNuclide(next.A, next.Z);
        showSecondNucleus(progress == firstStep);
    }
    progress = progress == firstStep ? between : done;
}

void Run::showSecondNucleus(bool on) {
    MCizotop00.visible = on;
    secondCaption.show(on);
}

void Run::finish() {
    hideHeads();
    decay.znovuVytvoritIzotop(row(series->last()));
    decay.pointer().visible = true;
    kreslit = false;
}

}  // namespace jadro_rady
