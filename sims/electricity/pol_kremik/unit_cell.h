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
    explicit CpoloKremik1(Turn&);
    void showUsed() { MCukazovatko.goTo(2); }  // the handle: it has been turned before

private:
    struct Atom {
        kit::Point3 pozice;  // px
        bool isRed;
    };
    struct Segment {
        kit::Point3 zacatek, konec;  // px: its ends
        const stage::LineStyle& style;
    };

    // The atoms, the edges and bonds, the beginnings of bonds to other cells.
    void vytvorAtomy();
    void vytvorVazby();
    void vytvorValence();
    void addEdge(kit::Point3 from, kit::Point3 to, int pieceCount, bool endsAtAtom,
                 const stage::LineStyle&);

    void zmenaPohledu();  // draws it, turned as it is
    void kresleni();      // a frame of the way back
    void mouseDOWNukazovatko();
    void mouseMOVEukazovatko();
    void mouseUPukazovatko();

    Turn& turn;
    std::vector<Atom> atoms;
    std::vector<Segment> segments;
    stage::Item& MCatomy = add("MCatomy");
    stage::Film& MCukazovatko;  // the handle
    stage::Button& tlacitkoReload;
    bool tahnout = false;      // a finger holds it
    stage::Point startToceni;  // degrees about z and x, when it was taken
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

}  // namespace pol_kremik
