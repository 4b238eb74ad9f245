// A multimeter: a switch between voltmeter, off and ammeter, a display, and two plugs.
#pragma once

#include <array>
#include <functional>

#include "common/digits.h"
#include "stage/film.h"
#include "stage/text.h"

namespace ele_obvod {

class Merak : public stage::Item {
public:
    enum Rezim { vypnuty = 1, proud = 2, napeti = 3 };  // frames of the switch and of the unit

    // Its left lower corner stands at this place.
    Merak(int poradi, stage::Point kde);

    std::function<void(Rezim)> tlacitkoKlikVA;  // a mode was chosen
    std::function<void()> tlacitkoKlikZmena;    // a plug was tapped: turn it round

    void nastav(Rezim);  // the switch; the unit appears with the first reading
    Rezim rezim() const { return Rezim(MCprepinac.frame()); }
    bool getZapnuto(Rezim r) const {  // it measures
        return rezim() == r && MCbananekVA[0]->visible && MCbananekVA[1]->visible;
    }
    void zapisDisplay(double x);  // in mA or V
    void vypnoutDisplej();
    void znovunastav();  // off, with nothing plugged in

    stage::Point bodNaScene(int bananek) const;  // where the cable leaves a plug: 0 red, 1 black

    const int poradi;
    const double pomer;
    int drat = -1;  // the place of the lead that it sits in

private:
    void nastavError();
    void ukazZnaky(const std::string& znaky, int tecka, bool minus);

    stage::Item& MCva;  // what the switch chooses from
    stage::Film& MCprepinac;
    stage::Item& MCdisplej;
    std::array<kit::SegmentDigit*, 3> MCs;
    std::array<stage::Film*, 2> MCtecka;
    stage::Film& MCminus;
    stage::Text& cteni;  // what it shows, for the scripts; not seen
    stage::Film& MCjednotka;

public:
    std::array<stage::Item*, 2> MCbananekVA;
};

}  // namespace ele_obvod
