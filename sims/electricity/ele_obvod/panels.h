// The panels in the slots of the board, each with its jacks and with what stands on it.
#pragma once

#include <functional>
#include <vector>

#include "common/digits.h"
#include "sims/electricity/ele_obvod/places.h"
#include "stage/film.h"
#include "stage/text.h"

namespace ele_obvod {

// Its pictures: 1 to 3 in full colour, for each column; then pale, for each column and for what is
// out or in.
class PanelDesky : public stage::Film {
public:
    PanelDesky(Deska&, int panel, const char* podlozka);

    void nastavSouradnice(int radek, int sloupec);
    void ukaz();  // as the board says

    // Marks over its jacks, for a voltmeter's probe.
    void ukazVoltmetry();
    void skryjVoltmetry();
    std::function<void(Zdirka)> voltmetrKlik;

    void ukazNapeti(int zdirka, double volty);
    void skryjNapeti();

    stage::Point bodNaScene(int zdirka) const;  // where a cable leaves the plug in a jack

    const int panel;
    int radek = 0, sloupec = 0;
    std::vector<stage::Item*> MCvoltmetr;

protected:
    void pridejZdirky();  // last of all: plugs, labels and marks lie above what stands there
    virtual void ukazSoucastku() {}

    Deska& deska;
    Panel& stav;
    stage::Film& MCpodlozka;

private:
    int obrazek() const;
    std::vector<stage::Item*> MCbananek;
    std::vector<stage::Text*> pocet;  // the voltages
};

class Baterka : public PanelDesky {
public:
    Baterka(Deska&, int panel, std::function<void()> klik);

private:
    void ukazSoucastku() override;
    stage::Item &MCclanek, &MCzkrat;
};

class Objimka : public PanelDesky {
public:
    Objimka(Deska&, int panel, stage::Item& MCsvetlo, std::function<void()> klik);

private:
    void ukazSoucastku() override;
    void nastavitVlakno(double proud);
    stage::Item &MCzavity, &MCbezZavitu;
    stage::Item& zare;  // the light around it
    stage::Film& MCbanka;
    stage::Item& zar;  // the lit glass
    stage::Film& MCvlakno;
    stage::Item &MCstred, &MCsvetlo;
};

class Spinac : public PanelDesky {
public:
    Spinac(Deska&, std::function<void()> klik);

private:
    void ukazSoucastku() override;
    stage::Film &znacka, &MCpacka;
};

class Spojka : public PanelDesky {
public:
    Spojka(Deska& deska, int panel) : PanelDesky(deska, panel, "spojka") { pridejZdirky(); }
};

class Reostat : public PanelDesky {
public:
    // `zmena`: the wiper has moved.
    Reostat(Deska&, std::function<void()> zmena);

    bool povolit = true;  // the wiper may be moved

private:
    void ukazSoucastku() override;
    void zapisOdpor();
    void mouseDOWNtahlo();
    void mouseMOVEtahlo(stage::Point prst);
    void mouseUPtahlo();

    const std::function<void()> zmena;
    stage::Item& MCjezdec;
    std::vector<kit::SegmentDigit*> MCodpor0, MCodpor1;
    std::vector<stage::Item*> MCtecky;  // a decimal point in each display
    bool pohybReostat = false;
};

}  // namespace ele_obvod
