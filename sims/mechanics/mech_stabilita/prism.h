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

// What the prisms share: the board, the view of it and the time.
struct globalniStabilita : kit::TiltedBoard {
    globalniStabilita() : TiltedBoard{.otoceniX = -75, .otoceniZ = -79} {}

    static constexpr double otoceniXmin = -89, otoceniXmax = -70;  // degrees
    static constexpr double otoceniZmin = -89, otoceniZmax = -30;
    static constexpr double prirustek = 1.0 / 24;  // s: the step

    double cas = 0;  // s that the model has run; it is never set back
};

struct Kind {
    int posunyHranolu;  // from the board's middle to the uphill face, at the start
    int height, width;
    stage::Colour barvaSten, barvaHran;  // of its faces and of its near face's diagonals
};

class ChranolStabilita : public stage::Item {
public:
    ChranolStabilita(const globalniStabilita&, int poradi, const Kind&);

    void padani();          // one step, and the picture
    void nakresliHranol();  // the picture
    void reset();           // stands where it began, as large as it was set
    void resize(int width, int height);
    void switchLook();

    int chosenWidth() const { return wantedWidth; }  // as they were set
    int chosenHeight() const { return wantedHeight; }
    void drawShadow(stage::Drawing&) const;        // on the board, while it stands there
    std::array<Point3, 2> highestCorners() const;  // the uphill corners of its top at the start
    stage::Point rozek;  // where its near downhill top corner is seen, from the model's origin

private:
    void layDown();
    Point3 fallen(Point3) const;  // a point of the upright prism, as it has fallen
    double farX() const { return -mezera - poradi * (hloubkaHranolu + mezera); }
    double nearX() const { return farX() - hloubkaHranolu; }

    static constexpr int hloubkaHranolu = 100, mezera = 10;  // its depth, and the gap beside it

    const globalniStabilita& world;
    const int poradi;  // its lane, from the far edge on
    const Kind kind;
    int wantedWidth, wantedHeight;
    int sirkaHranolu, vyskaHranolu;  // width and height, as it lies now
    int posun = 0;                   // from the board's middle up to its downhill edge
    int pruhledost = 1;              // 0: only its edges are seen

    double uhelPadu = 0;     // how far it has tipped: 0 on its base, -pi / 2 on its downhill face
    bool hasLanded = false;  // it has come down there, and lies on it from the next step on
    enum Motion { comesBack = -1, stands, pada };  // pada: it falls
    Motion motion = stands;
    double startPadani = 0;  // s: when that began

    Point3 teziste, konecKoty;  // the middle of its near face, and the plumb line's foot
    Item& light = add("light");
};

}  // namespace mech_stabilita
