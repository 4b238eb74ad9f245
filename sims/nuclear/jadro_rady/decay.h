// The large nucleus and the pointer: the member of the series that the pointer's tip touches
// trembles there and sends off its particles, again and again.
#pragma once

#include <string>

#include "sims/nuclear/jadro_rady/chart.h"
#include "sims/nuclear/jadro_rady/nucleons.h"
#include "sims/nuclear/jadro_rady/series.h"
#include "stage/text.h"

namespace jadro_rady {

// A nuclide's symbol with its two numbers before it, in texts that are named after `konec`.
class Nuklid {
public:
    Nuklid(stage::Item& scena, const std::string& konec, stage::Point misto, double pismo);
    void napis(int A, int Z);
    void ukaz(bool ano);

    int A = 0, Z = 0;  // what it names

private:
    stage::Text &IzotopText, &Ztext, &Atext;
};

class Rozpad {
public:
    Rozpad(stage::Item& scena, Graf&, stage::Point jadro);
    void pripravUkazovatko(stage::Item& scena);  // above all that was added before

    void zacniSerii(const Serie&);          // its first member, at rest
    void uklid();                           // the present member, at rest
    void rozpad();                          // one frame
    void znovuVytvoritIzotop(const rada&);  // the large nucleus

    bool rozpadat = false;  // it sends off particles
    Nuklid popis;           // of the large nucleus
    stage::Item& MCizotop0;

    stage::Item& ukazovatko() { return *MCovladac; }

private:
    const rada& clen() const { return serie->tabulka[aktualniRozpad]; }
    const rada& dcera() const { return serie->tabulka[aktualniRozpad + 1]; }

    CnukleonRady& rozpadlyNeutron();
    void rozechvej(double oKolik, const CnukleonRady* vic);

    void spustitRozpad();
    void nastavitRozpadAlfa(const rada&);
    void nastavitRozpadBeta(const rada&);
    void rozpadAlfa();
    void rozpadBeta();

    void nastavitUkazovatko();
    void natoc(stage::Point smerem);  // the pointer's arrow, as the line from the base runs
    stage::Point hrot() const;
    void mouseMOVE();

    Graf& graf;
    const Serie* serie = nullptr;
    int aktualniRozpad = 0;       // the row that pointer and nucleus stand on
    int aktualniRozpadPred = -1;  // the one whose particles were started last; -1: the tip left it

    bool rozpadALFA = false, rozpadBETA = false;  // which particles are on their way
    int poziceA = 0, poziceB = 0;                 // frames since the nucleus began to tremble
    int betaNeutron = 0;                          // which neutron decays by beta
    stage::Item &MCalfa, &MCelektron, &MCantineutrino;

    stage::Item* MCovladac = nullptr;
    bool pohybMysi = false;  // it is dragged
    bool oznacen = true;     // its tip is on a member
};

}  // namespace jadro_rady
