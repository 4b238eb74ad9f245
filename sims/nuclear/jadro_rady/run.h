// The run of a series over the chart: a line grows from each member to the next, for as long as the
// member's time class says. Where a series branches, two lines grow side by side.
#pragma once

#include "sims/nuclear/jadro_rady/chart.h"
#include "sims/nuclear/jadro_rady/decay.h"
#include "sims/nuclear/jadro_rady/nucleons.h"
#include "sims/nuclear/jadro_rady/series.h"

namespace jadro_rady {

constexpr int fps = 24;

class Run {
public:
    Run(stage::Item& scene, Chart&, Nucleons&, Decay&, stage::Point secondNucleus);

    void startSeries();  // the one shown, at its start, whether it runs or not
    void reset();        // back to the start: nothing drawn, nothing runs
    void hideHeads();
    void kresleni();  // one frame

    bool kreslit = true;  // it runs; the first series that is chosen does so at once
    double koefCas = 3;   // how many times as fast as the time classes say

    stage::Item& MCsipka;  // the head of the main line

private:
    struct Line {
        stage::Item& paprsek;  // what it is drawn on
        stage::Item& head;
        int pozice = 0;           // the row that it stands on
        bool isUnderway = false;  // it has left that row for the next one
        double cas = 0;           // frames that this step takes
        int pocitadlo = 0;        // frames it has taken
    };

    const rada& row(int k) const { return decay.series().table[k]; }
    stage::Point middle(int k) const { return cellMiddle(row(k).A, row(k).Z); }
    stage::Point place(const Line&) const;  // how far it has come
    bool isBranch(int k) const;

    void clearLines();
    void leave(Line&);
    bool advance(Line&);
    void followBranch(int b);
    void showMember(int k);
    void finish();
    void showSecondNucleus(bool on);

    Chart& chart;
    Nucleons& nucleons;
    Decay& decay;

    Line main, byAlpha, byBeta;  // in a branch the main one waits

    stage::Item& MCizotop00;  // what the way by beta has led to
    Nuclide secondCaption;
};

}  // namespace jadro_rady
