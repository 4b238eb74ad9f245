#include "sims/waves/kv_velmor/rods.h"

#include <algorithm>
#include <cmath>

#include "common/colours.h"

namespace kv_velmor {

using stage::Drawing;
using stage::Point;

namespace {

constexpr double rKoule = 4, polomerRozjezd = 2;  // px: the radii of a ball and of a drive's ring
constexpr double uchyt = 30;                      // px: how far before the axis the handle stands
constexpr stage::Colour barvaTycky = 0x000000, barvaKoule = 0x666666;  // the bar, a ball's rim

Drawing ballLook(int hue) {
    Drawing art;
    const stage::Gradient gloss{
        .kind = stage::Gradient::radial,
        .stops = {{0, kit::HSB2RGB(hue, 40, 100)}, {1, kit::HSB2RGB(hue, 100, 100)}},
        .box = {-2 - rKoule, -2 - rKoule, 2 * rKoule, 2 * rKoule}};
    art.fill(barvaKoule).circle(0, 0, rKoule + 0.25).endFill();
    art.fill(gloss).circle(0, 0, rKoule - 0.25).endFill();
    return art;
}

// Every fifth rod is marked, in two colours by turns.
int hueOf(int poradi, int usual) {
    if (poradi % 10 == 0) return 45;
    return poradi % 10 == 5 ? 310 : usual;
}

}  // namespace

CkyvadloVelmor::CkyvadloVelmor(const globalniVelmor& state, int poradi, double poloha, int backHue,
                               int frontHue)
    : poradi(poradi),
      poloha(poloha),
      state(state),
      backLook(ballLook(backHue)),
      frontLook(ballLook(frontHue)) {}

kit::Point3 CkyvadloVelmor::pointAt(double y) const {
    return {0, y * std::cos(uhel), y * std::sin(uhel)};
}

void CkyvadloVelmor::drawBall(Drawing& art, const Drawing& look, double y) const {
    const Point middle = state.view.image(pointAt(y));
    art.add(look, stage::at(middle));
}

void CkyvadloVelmor::drawBackBall(Drawing& art) const {
    if (state.shown.VIDITELNOST < 3) drawBall(art, backLook, -rozpeti);
}

void CkyvadloVelmor::drawFrontBall(Drawing& art) const { drawBall(art, frontLook, rozpeti); }

void CkyvadloVelmor::drawBar(Drawing& art) const {
    if (state.shown.viditelnost2() == 0) return;
    const Point end = state.view.image(pointAt(rozpeti - rKoule));
    art.line(1, barvaTycky, state.barStrength).moveTo(-end.x, -end.y).lineTo(end).noLine();
}

// --- A plain rod

CkyvadloVelmorExterni::CkyvadloVelmorExterni(const globalniVelmor& state, int poradi, double poloha)
    : CkyvadloVelmor(state, poradi, poloha, hueOf(poradi, 0), hueOf(poradi, 230)) {}

void CkyvadloVelmorExterni::nakresliKyvadlo() {
    measureWire();
    pen.clear();
    drawBackBall(pen);
    drawBar(pen);
    drawFrontBall(pen);
}

// --- An end rod

CkyvadloVelmorZasun::CkyvadloVelmorZasun(const globalniVelmor& state, Drive& drive, int poradi,
                                         double poloha)
    : CkyvadloVelmor(state, poradi, poloha, 45, 45), drive(drive) {}

void CkyvadloVelmorZasun::nakresliKyvadlo() {
    measureWire();
    const stage::LineStyle style{.width = 1,
                                 .colour = state.shown.viditelnost1() == 0 ? 0x000000u : 0xFF0000u,
                                 .alpha = state.shown.viditelnost2()};
    pen.clear();
    drawBackBall(pen);
    drawRing(style);

    // The handle stands on its post and ends at the ring's lower side.
    const Point foot = state.view.image({0, uchyt, vyska - vyskaRozjezd}),
                end = state.view.image({0, uchyt, ring.h + polomerRozjezd});
    handle.pen.clear();
    handle.pen.line(style).moveTo(foot).lineTo(end).noLine();
    drawBar(handle.pen);

    koule.pen.clear();
    drawFrontBall(koule.pen);
}

CkyvadloVelmorZasun::Ring CkyvadloVelmorZasun::moveRing() {
    double& h = drive.ringDepth;
    if (state.cas == 0) {  // it rises to the rod
        h = std::max(0.9 * h - 1, 0.0);
        return {h, h == 0};
    }
    if (state.cas < drive.holdTime) return {uchyt * std::tan(uhel), true};  // and moves it
    if (poradi == 0 ? state.PEVNYzacatek : state.PEVNYkonec) return {0, true};
    // A free end is let go.
    if (h < vyska - vyskaRozjezd - presahRozjezd) h = 1.1 * (h + 0.1);
    return {h, false};
}

// Two halves, one over the bar and one under it. Open at its top until it has the rod.
void CkyvadloVelmorZasun::drawRing(const stage::LineStyle& style) {
    const double cosZ = std::cos(stage::radians(state.view.otoceniZ));
    const double width = std::max(polomerRozjezd * cosZ * cosZ, 1.0);  // px: of a half
    const Point lower = state.view.image({0, 0, ring.h + polomerRozjezd}),
                upper = state.view.image({0, 0, ring.h - polomerRozjezd});
    for (const int side : {-1, 1}) {
        stage::Item& half = side < 0 ? krouzekL : krouzekR;
        const Point edge = state.view.image({side * polomerRozjezd, 0, ring.h});
        half.moveTo(state.view.image({0, uchyt, 0}));
        half.pen.clear();
        half.pen.line(style).moveTo(lower).lineTo(side * width, edge.y);
        if (ring.isClosed) half.pen.lineTo(upper);
        half.pen.noLine();
    }
}

}  // namespace kv_velmor
