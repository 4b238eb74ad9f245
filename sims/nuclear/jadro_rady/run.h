// The run of a series over the chart: a line grows from each member to the next, for as long as the
// member's time class says. Where a series branches, two lines grow side by side.
#pragma once

#include "sims/nuclear/jadro_rady/chart.h"
#include "sims/nuclear/jadro_rady/decay.h"
#include "sims/nuclear/jadro_rady/nucleons.h"
#include "sims/nuclear/jadro_rady/series.h"

namespace jadro_rady {

constexpr int fps = 24;

class Beh {
public:
    Beh(stage::Item& scena, Graf&, Nukleony&, Rozpad&, stage::Point druheJadro);

    void zacniSerii(const Serie&);  // at its start, whether it runs or not
    void uklid();                   // back to the start: nothing drawn, nothing runs
    void skryjSipky();
    void kresleni();  // one frame

    bool kreslit = true;  // it runs; the first series that is chosen does so at once
    double koefCas = 3;   // how many times as fast as the time classes say

    stage::Item& MCsipka;  // the head of the main line

private:
    struct Cara {
        stage::Item& paprsek;  // what it is drawn on
        stage::Item& hrot;
        stage::Point odkud{}, aktualni{}, kam{};
        stage::Point prirustek{};  // px a frame
        double cas = 0;            // frames that this step takes
        int pocitadlo = 0;         // frames it has taken
        bool zaPulkou = false;     // the mark in its middle is set
    };
    // A line's place in a branch.
    enum Vetev { prvniKrok, obrat, druhyKrok, hotovo };

    const rada& radek(int k) const { return serie->tabulka[k]; }
    stage::Point stred(int k) const { return stredBunky(radek(k).A, radek(k).Z); }
    bool jeVetveni(int k) const;

    void smazCary();
    void vytahni(Cara&, int odRadku, int doRadku, double trida);
    bool postup(Cara&, int odRadku);
    void zacatekRady(int k);
    void konecRady(int k);
    void zacatekVetveni(int b);
    void dvojRady(int b);
    void vetev(Cara&, Vetev&, int prvni, int b);
    void konec();
    void ukazDruheJadro(bool ano);

    Graf& graf;
    Nukleony& nukleony;
    Rozpad& rozpad;
    const Serie* serie = nullptr;

    // Twice the row that it stands on, 1 more while it is on the way to the next; from 100 on the
    // same in a branch.
    int pozice = 0;
    Vetev pozice2 = prvniKrok, pozice3 = prvniKrok;
    Cara hlavni, presAlfa, presBeta;

    stage::Item& MCizotop00;  // what the way by beta has led to
    Nuklid popis2;
};

}  // namespace jadro_rady
