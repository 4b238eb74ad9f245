// A mirror whose section is the parabola y^2 = 2 p (x + p / 2): whatever comes along its axis, it
// sends to the focus at (0, 0). It is made of flat panels in four rings, and is seen from any side.
#pragma once

#include <array>

#include "common/view3d.h"
#include "stage/item.h"

namespace mf_zareni_energie {

constexpr stage::Point ohnisko{320, 256};    // px of the scene: the focus
constexpr double parametr = 100;             // px: p
constexpr int clanek = 15;                   // degrees about the axis: a panel
constexpr double poledne = 1.5 * stage::pi;  // rad: the sun at noon

struct View {
    double uhelY = 180;        // degrees about the upright axis
    double tilt = 0;           // rad about the axis that looks at the viewer
    double cas = 0;            // rad: the sun's angle, which tells what lies in front
    stage::ColourChange dusk;  // darker at night
};

class Mirror {
public:
    // `scene` gets what lies behind the glass of water first, and what lies before it when
    // `addFront` is called. `light`, which lies far behind, gets the light that falls on the
    // mirror.
    Mirror(stage::Item& scene, stage::Item& light);
    void addFront(stage::Item& scene);

    void turnTo(const View&);
    void drawHalves();
    void coverByDay();
    void coverByNight();
    void nakresliPaprsky(stage::Point slunce);  // draws the rays from the sun, px of the scene
    void clearRays();

private:
    stage::Point point(double t, double angle) const;             // px from the focus
    void nakresliParabolu(stage::Item& layer, int from, int to);  // the panels between two angles
    void nakresliClanek(stage::Drawing&, int ring, int from) const;  // one panel
    void coverMiddle(bool);  // of the mirror, by its near half
    stage::Colour shineAt(int ring, double angle) const;
    void drawLight(stage::Point toSun);
    void drawRay(stage::Drawing&, stage::Point reflection, double slope) const;

    stage::Item& light;
    std::array<stage::Item*, 4> MCpaprsek{};   // the rays, by the rings
    stage::Item *MCohniskoPod, *MCohniskoNad;  // both halves; over them lies what is in the mirror
    stage::Item *MCohniskoPrekrytR = nullptr, *MCohniskoPrekrytL = nullptr;  // what hides that
    double cas = 0;                                                          // the view's
    stage::Point axis, down, depth;  // how 1 px along each axis of the mirror is seen
    bool paprsky = true;             // which half of the rays was drawn last
};

}  // namespace mf_zareni_energie
