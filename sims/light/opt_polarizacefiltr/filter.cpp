#include "sims/light/opt_polarizacefiltr/filter.h"

#include <algorithm>
#include <cmath>

#include "common/handle.h"

namespace opt_polarizacefiltr {

using stage::Point;

namespace {

constexpr double posunUkazovatkaX = 122, posunUkazovatkaY = 60;  // px from the filter's centre
constexpr stage::Rect rect{20, 20, 600, 360};                    // where handles go

// On a long screen a handle is seen beyond these edges, too: taken there, it must not jump.
stage::Rect reachOf(const stage::Item& handle) {
    stage::Bounds reach;
    reach.add(rect);
    reach.add(handle.place());
    return reach.rect();
}

void drawHandle(stage::Drawing& d, bool turns) {
    kit::handle(d, turns ? kit::Ways::round : kit::Ways::everywhere, {.finger = 34});
}

// With its axis level.
void drawFilter(stage::Drawing& d) {
    constexpr double r = prumer / 2, rim = 6;  // px
    d.fill(0x7A8794, 0.2).circle(0, 0, r).endFill().line(1, 0x35414D, 0.45);
    for (double y = -r + 1.5 * rim + 2; y < r; y += 1.5 * rim + 1) {  // along its axis
        const double x = std::sqrt(r * r - y * y);
        d.moveTo(-x, y).lineTo(x, y);
    }
    d.line(rim, 0x3C4854).circle(0, 0, r - rim / 2);
    d.line(rim / 4, 0x93A1AE).circle(0, 0, r - 0.83 * rim).noLine();
}

}  // namespace

Filter::Filter(stage::Item& scene, const std::string& number, Point place, double angle)
    : MCfiltr(scene.add("MCfiltr" + number)),
      MCukazovatkoT(scene.add("MCukazovatkoT" + number)),
      MCukazovatkoR(scene.add("MCukazovatkoR" + number)),
      uhel(angle) {
    drawFilter(MCfiltr.art);
    MCfiltr.finger = stage::Finger::through;
    drawHandle(MCukazovatkoT.art, false);
    drawHandle(MCukazovatkoR.art, true);
    MCfiltr.moveTo(place);
    settle();

    MCukazovatkoT.handCursor = MCukazovatkoR.handCursor = true;
    MCukazovatkoT.onPress = [this](auto&) {
        MCukazovatkoT.startDrag(reachOf(MCukazovatkoT));
        pohybT = true;
    };
    MCukazovatkoT.onMove = [this](auto&) {
        if (!pohybT) return;
        MCfiltr.moveTo(MCukazovatkoT.place() - offset(0, posunUkazovatkaY));
        MCukazovatkoR.moveTo(MCfiltr.place() + offset(posunUkazovatkaX, 0));
        afterMove();
    };
    MCukazovatkoT.onRelease = [this](auto&) {
        MCukazovatkoT.stopDrag();
        pohybT = false;
        settle();
        afterMove();
    };
    MCukazovatkoR.onPress = [this](auto&) {
        MCukazovatkoR.startDrag(reachOf(MCukazovatkoR));
        pohybR = true;
    };
    MCukazovatkoR.onMove = [this](auto&) {
        if (!pohybR) return;
        const Point d = MCukazovatkoR.place() - MCfiltr.place();
        uhel = std::atan2(d.y, d.x);
        MCfiltr.rotation = stage::degrees(uhel);
        MCukazovatkoT.moveTo(MCfiltr.place() + offset(0, posunUkazovatkaY));
        afterTurn();
    };
    MCukazovatkoR.onRelease = [this](auto&) {
        MCukazovatkoR.stopDrag();
        pohybR = false;
        settle();
        // A turn at the edge can take both handles out of sight: the filter comes back with one.
        if (!rect.contains(MCukazovatkoT.place())) {
            const Point R = MCukazovatkoR.place();
            const Point withinReach{std::clamp(R.x, rect.x, rect.right()),
                                    std::clamp(R.y, rect.y, rect.bottom())};
            MCfiltr.moveTo(MCfiltr.place() + (withinReach - R));
            settle();
        }
        afterTurn();
    };
}

Point Filter::offset(double along, double across) const {
    return stage::turned({along, across}, uhel);
}

void Filter::settle() {
    MCfiltr.rotation = stage::degrees(uhel);
    MCukazovatkoT.moveTo(MCfiltr.place() + offset(0, posunUkazovatkaY));
    MCukazovatkoR.moveTo(MCfiltr.place() + offset(posunUkazovatkaX, 0));
}

}  // namespace opt_polarizacefiltr
