// Where things stand: the board is seen from the front and from above, so that rows further back
// are smaller and closer together. px of the scene.
#pragma once

#include "sims/electricity/ele_obvod/board.h"
#include "stage/module.h"

namespace ele_obvod {

constexpr stage::SceneSize scena{.width = 640, .height = 400};

// The middle of each slot's front edge, and how large things are in its row.
constexpr double poziceY[radku]{318.75, 244.8, 172.65, 103.5, 39};
constexpr double poziceX[radku][sloupcu]{
    {242, 392.3, 545}, {249, 392, 538}, {256, 391.7, 531}, {263, 391.5, 524.5}, {270, 391, 518}};
constexpr double pomery[radku]{1, 0.959, 0.918, 0.879, 0.831};

// --- On a panel, in its own px: from the middle of its front edge.

// Nothing on a panel is higher: in the back row the scene ends there.
constexpr double nejvyse = 46;

// Lines that lead away from the eye lean towards the middle column; `vyska` px up the screen.
inline stage::Point naDesce(int sloupec, double x, double vyska) {
    constexpr double ubeznik = 1435;  // px up to where they meet
    const double odStredu = x + poziceX[0][sloupec] - poziceX[0][1];
    return {x - odStredu * vyska / ubeznik, -vyska};
}

// Where the cable leaves a plug that is in this jack. The hole lies right below.
constexpr double hloubkaBananku = 13;
constexpr stage::Point bodZdirky(int panel, int zdirka) {
    const double x = jeSpojka(panel) || zdirka == 2 ? 0 : zdirka == 0 ? -50 : 50;
    return {x, -25};
}

constexpr double vyskaVinuti = -34;  // the y of the rheostat's winding
// The wiper's track on the rheostat: 0 ohms at its beginning.
struct Draha {
    double zacatek, delka;
    double k() const { return odporReostatu / delka; }  // ohms a px
    double odpor(double x) const { return k() * (x - zacatek); }
    double x(double odpor) const { return zacatek + odpor / k(); }
};
constexpr Draha draha(int sloupec) { return sloupec == 2 ? Draha{-37, 90} : Draha{-44, 89}; }

}  // namespace ele_obvod
