// Where things stand: the board is seen from the front and from above, so that rows further back
// are smaller and closer together. px of the scene.
#pragma once

#include "sims/electricity/ele_obvod/board.h"
#include "stage/module.h"

namespace ele_obvod {

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};

// The middle of each slot's front edge.
constexpr double poziceY[rowCount]{318.75, 244.8, 172.65, 103.5, 39};
constexpr double poziceX[rowCount][columnCount]{
    {242, 392.3, 545}, {249, 392, 538}, {256, 391.7, 531}, {263, 391.5, 524.5}, {270, 391, 518}};
constexpr double frontY = poziceY[0] + 14;  // the board's own; the buttons lie in front of it
// How large things are in each row.
constexpr double pomery[rowCount]{1, 0.959, 0.918, 0.879, 0.831};

// --- On a panel, in its own px: from the middle of its front edge.

// Nothing on a panel is higher: in the back row the scene ends there.
constexpr double maxHeight = 46;

// Lines that lead away from the eye lean towards the middle column, and would meet so many px above
// the front row.
constexpr double vanishingPoint = 1435;

// The place x px along the front edge, and from there `height` px up the screen.
inline stage::Point onPanel(int column, double x, double height) {
    const double fromMiddle = x + poziceX[0][column] - poziceX[0][1];
    return {x - fromMiddle * height / vanishingPoint, -height};
}

// Where the cable leaves a plug that is in this jack. The hole lies right below.
constexpr double plugLength = 13;
constexpr stage::Point plugTop(int panel, int jack) {
    const double x = isConnector(panel) || jack == 2 ? 0 : jack == 0 ? -50 : 50;
    return {x, -25};
}

constexpr double windingY = -34;  // of the rheostat
// The wiper's track on the rheostat, from 0 ohms at its beginning to the whole winding.
struct Track {
    double zacatek, delka;                                   // px: its beginning, its length
    double k() const { return rheostatResistance / delka; }  // ohms a px
    double ohms(double x) const { return k() * (x - zacatek); }
    double x(double ohms) const { return zacatek + ohms / k(); }
};
constexpr Track track(int column) { return column == 2 ? Track{-37, 90} : Track{-44, 89}; }

}  // namespace ele_obvod
