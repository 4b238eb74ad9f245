// A prism on a tilted board. It stands as long as the plumb line from its middle meets its base;
// beyond, it tips over its lower edge, lies down on its side, and may tumble on.
//
// Lengths in px, angles in radians, in the space of the board. Downhill is +y.
#pragma once

#include <array>

#include "common/view3d.h"
#include "sims/mechanics/common/tilted_board.h"
#include "stage/item.h"

namespace mech_stabilita {

using kit::Point3;

struct globalniStabilita : kit::TiltedBoard {
    globalniStabilita() : TiltedBoard{.otoceniX = -75, .otoceniZ = -79} {}

    static constexpr double otoceniXmin = -89, otoceniXmax = -70;  // degrees
    static constexpr double otoceniZmin = -89, otoceniZmax = -30;
    static constexpr double prirustek = 1.0 / 24;  // s: the step

    double cas = 0;  // s that the model has run; it is never set back
};

struct Druh {
    int posunyHranolu;  // from the board's middle to the uphill face, at the start
    int vyskaHran, sirkaHran;
    stage::Colour barvaSten, barvaHran;  // of its faces and of its near face's diagonals
};

class ChranolStabilita : public stage::Item {
public:
    ChranolStabilita(const globalniStabilita&, int poradi, const Druh&);

    void padani();     // one step, and the picture
    void odZacatku();  // stands where it began, as large as it was set
    void zmenVelikost(int sirka, int vyska);
    void prepniPruhlednost();

    int sirkaHran() const { return chtenaSirka; }  // as they were set
    int vyskaHran() const { return chtenaVyska; }
    void kresliStin(stage::Drawing&) const;  // on the board, while it stands there
    std::array<Point3, 2> nejvys() const;    // the uphill corners of its top at the start
    stage::Point rozek;  // where its near downhill top corner is seen, from the model's origin

private:
    void poloz();
    void nakresliHranol();
    Point3 otoceny(Point3) const;  // a point of the upright prism, as it has fallen
    double vnitrni() const { return -mezera - poradi * (hloubkaHranolu + mezera); }  // x: far side
    double vnejsi() const { return vnitrni() - hloubkaHranolu; }                     // x: near side

    static constexpr int hloubkaHranolu = 100, mezera = 10;

    const globalniStabilita& svet;
    const int poradi;  // its lane, from the far edge on
    const Druh druh;
    int chtenaSirka, chtenaVyska;
    int sirkaHranolu, vyskaHranolu;  // as it lies now
    int posun = 0;                   // from the board's middle up to its downhill edge
    int pruhledost = 1;              // 0: only its edges are seen

    double uhelPadu = 0;  // 0 on its base, -pi / 2 on its downhill face
    bool zmena = false;   // it has come down there, and lies on it from the next step on
    enum { vraciSe = -1, stoji, pada } smer = stoji;
    double startPadani = 0;  // s: since when

    Point3 teziste, konecKoty;  // the middle of its near face, and the plumb line's foot
    Item& svetlo = add("svetlo");
};

}  // namespace mech_stabilita
