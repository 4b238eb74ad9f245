// One cell of the crystal, turned by a finger. An eighth of it, with an atom bound to its four
// corners, stands out.
#pragma once

#include <vector>

#include "sims/electricity/pol_kremik/crystal.h"
#include "stage/controls.h"
#include "stage/time.h"

namespace pol_kremik {

class CpoloKremik1 : public stage::Item {
public:
    explicit CpoloKremik1(Pohled&);
    void ukazPouzite() { MCukazovatko.goTo(2); }  // the handle: it has been turned before

private:
    struct Atom {
        kit::Point3 pozice;
        bool cerveny;
    };
    struct Usecka {
        kit::Point3 zacatek, konec;
        const stage::LineStyle& styl;
    };

    void vytvorAtomy();
    void vytvorVazby();
    void vytvorValence();
    void pridejHranu(kit::Point3 od, kit::Point3 po, int kusu, bool atomNaKonci,
                     const stage::LineStyle&);

    void zmenaPohledu();
    void kresleni();
    void mouseDOWNukazovatko();
    void mouseMOVEukazovatko();
    void mouseUPukazovatko();

    Pohled& pohled;
    std::vector<Atom> atomy;
    std::vector<Usecka> usecky;
    stage::Item& MCatomy = add("MCatomy");
    stage::Film& MCukazovatko;
    stage::Button& tlacitkoReload;
    bool tahnout = false;
    stage::Point startToceni;  // degrees about z and x
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
