// The large nucleus and the pointer: the member of the series that the pointer's tip touches
// trembles there and sends off its particles, again and again.
#pragma once

#include <string>

#include "sims/nuclear/jadro_rady/chart.h"
#include "sims/nuclear/jadro_rady/nucleons.h"
#include "sims/nuclear/jadro_rady/series.h"
#include "stage/text.h"

namespace jadro_rady {

// A nuclide's symbol with its two numbers before it, in texts that are named after `suffix`.
class Nuclide {
public:
    Nuclide(stage::Item& scene, const std::string& suffix, stage::Point place, double letters);
    void setNuclide(int A, int Z);
    void show(bool on);

    int A = 0, Z = 0;  // what it names

private:
    stage::Text &IzotopText, &Ztext, &Atext;
};

class Decay {
public:
    Decay(stage::Item& scene, Chart&, stage::Point nucleus);
    void addPointer(stage::Item& scene);  // above all that was added before

    void startSeries(const Series&);  // its first member, at rest
    void reset();                     // back to that
    void rozpad();                    // one frame

    bool rozpadat = false;   // it sends off particles
    Nuclide caption;         // of the large nucleus
    stage::Item& MCizotop0;  // the large nucleus

    stage::Item& pointer() { return *MCovladac; }
    const Series& series() const { return *shownSeries; }

private:
    const rada& member() const { return series().table[aktualniRozpad]; }
    const rada& daughter() const { return series().table[aktualniRozpad + 1]; }

    void znovuVytvoritIzotop(const rada&);  // the large nucleus
    CnukleonRady& decayingNeutron();
    void tremble(double distance, const CnukleonRady* decaying);

    void rest();           // the present member's particles wait
    void spustitRozpad();  // starts the decay
    void nastavitRozpadAlfa();
    void nastavitRozpadBeta();
    void decayByAlpha();
    void decayByBeta();

    void nastavitUkazovatko();        // beside the present member
    void turn(stage::Point towards);  // the arrow points as the line from `zakladna` to there
    stage::Point tip() const;
    void mouseMOVE();  // it is dragged

    Chart& chart;
    const Series* shownSeries = nullptr;
    int aktualniRozpad = 0;  // the row that pointer and nucleus stand on

    int pozice = 0;       // frames since the nucleus began to tremble
    int betaNeutron = 0;  // which neutron decays by beta
    stage::Item &MCalfa, &MCelektron, &MCantineutrino;

    stage::Item* MCovladac = nullptr;
    bool oznacen = false;  // its tip is on a member
};

}  // namespace jadro_rady
