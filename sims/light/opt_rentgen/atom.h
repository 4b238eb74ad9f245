// An atom of the anode and a fast electron. It passes the nucleus and is braked, or it knocks out
// an electron of the second shell, whose place one of the third takes: either way a photon leaves.
#pragma once

#include "sims/light/opt_rentgen/packet.h"
#include "stage/controls.h"
#include "stage/time.h"

namespace opt_rentgen {

constexpr double okrajVyrezu = 294;  // px: the x up to which the atom's surroundings are shown

class Atom {
public:
    explicit Atom(stage::Item& scena);
    void pojmenuj(const std::string& brzdneZareni, const std::string& charakteristicke);

private:
    void zobrazitElektrony();
    void nahodnaPozice();  // a new start below the atom
    void ukazCekani(bool ceka);
    void naznacDrahu();
    stage::Point pritazlivost(stage::Point kde) const;
    double brzda(stage::Point rychlost) const;
    double rozestupVlny() const { return 0.5 + 0.03 * vlnaBarva; }  // px
    void umistiSlupky(double posun3);
    void tlacitkoKlikR2();
    void tlacitkoKlikY2();
    void spust(bool brzdne);
    void kresleni2();
    void brzdi();
    void letiVlna();
    void srazka();
    void poSrazceKrok();
    bool jeVenku() const;

    bool kreslit2 = false;
    bool brzdne = true;        // the kind of the last run
    bool strana = true;        // it starts at the right
    double startX = 0;         // px
    stage::Point v{0, -10};    // px a frame
    double uhel[4] = {};       // rad: of the shells
    double minVzdalenost = 0;  // px: the closest approach so far
    stage::Point vlnaStart;    // where that was
    double vlnaBarva = 0;      // 0 to 17: how far it passes
    bool spustitVlna = true;   // the photon is still to come
    int poSrazce = 0;          // frames since the collision, which is the first

    stage::Item &MCpaprsek1, &MCpaprsek2;  // traces
    stage::Item& MCatom;
    std::array<stage::Item*, 26> MCelektron2;
    stage::Item &MCelektron, &MCelektronSrazka, &MCelektronPresun;
    Vlna MCvlna;
    stage::Item& pripraven;  // the electron before it flies, with an arrow
    stage::Text *textBrzdne, *textCharakteristicke;
    stage::EveryFrame akceKresleni2;
};

}  // namespace opt_rentgen
