#include "sims/mechanics/mech_hranol/picture.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/dashes.h"
#include "common/room.h"
#include "sims/mechanics/mech_hranol/poster.h"
#include "stage/palette.h"

namespace mech_hranol {

using stage::Drawing;
using stage::pi;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double tloustkaCary = 0.1;  // px: a line as thin as the screen allows
constexpr double sirkaSpojky = 10;    // of a strip
// Half a board, along y and along x; the strips' rivets.
constexpr double a = delkaDeska / 2, b = sirkaDeska / 2, rivetY = a - sirkaSpojky / 2;
constexpr double rivetZ[] = {-tloustkaDeska / 2, -vyska / 2 - tloustkaDeska / 2,
                             -vyska - tloustkaDeska / 2};  // from the lowest up
constexpr double boardHeights[] = {0, vyska / 2, vyska};
constexpr double toWall = 90;  // px: from the frame to the walls
constexpr stage::Colour red = 0xFF0000;
constexpr stage::Colour wood = 0xE0A76F, woodEnd = 0xEBAC6F, woodEdge = 0xBE7D3E;

}  // namespace

Picture::Picture(stage::Item& scene, const Model& model)
    : model(model),
      MCstena(scene.add("MCstena")),
      poster(MCstena.add("poster")),
      shadow(scene.add("shadow")),
      MChranol(scene.add("MChranol")),
      MCnytek(scene.add("MCnytek")),
      vertical(scene.add("vertical")) {
    drawPoster(poster.art);
}

void Picture::toggleStrips() {
    VIDITELNOST = 1 - VIDITELNOST;
    zmenaPohledu();
}

void Picture::zmenaPohledu() {
    view.origin = frameTop - view.image({-b, 0, rivetZ[2]});
    for (stage::Item* layer : {&MCstena, &shadow, &MChranol, &MCnytek, &vertical})
        layer->moveTo(view.origin);

    constexpr double farAway = 1500;  // px: out of sight
    MCstena.pen.clear();
    kit::drawRoom(MCstena.pen, view,
                  {.corner = {b + toWall, -a - toWall, 0},
                   .alongX = 0xC6E1FD,
                   .alongY = 0xD2E8FF,
                   .edge = {.width = tloustkaCary, .colour = 0x91DDED}},
                  {-farAway, -farAway, 2 * farAway, 2 * farAway});
    // The poster hangs on the right wall and turns with it.
    const Point along = view.image({0, 1, 0}), down = view.image({0, 0, 1}),
                place = view.image({b + toWall, 175, -322});
    poster.setMatrix({along.x, along.y, down.x, down.y, place.x, place.y});
    kreslitPadani();
}

// --- From the upright frame to the screen

Point Picture::seen(Point3 p) const {
    return view.image(kit::dejOtoceni(-model.uhelPadani, p, {0, a, 0}));
}

// A strip turns about its lowest rivet.
Point Picture::onStrip(Point3 p) const {
    return seen(kit::dejOtoceni(model.SKLON, p, {0, std::copysign(rivetY, p.y), rivetZ[0]}));
}

// The boards stay level: each is the base, moved up and aside.
Picture::Point3 Picture::onBoard(Point3 onBase, double boardHeight) const {
    return onBase + kit::dejOtoceni(model.SKLON, {0, 0, -boardHeight}, {});
}

// --- The frame

// What lies behind comes first.
void Picture::kreslitPadani() {
    Drawing& art = MChranol.pen;
    art.clear();
    vertical.pen.clear();
    drawShadow();
    for (const double y : {-rivetY, rivetY}) drawStrip(b, y, false);
    drawBoard(boardHeights[0]);
    drawPlumbLine();
    drawBoard(boardHeights[1]);
    drawBoard(boardHeights[2]);
    for (const double y : {-rivetY, rivetY}) drawStrip(-b, y, true);
    for (const double y : {-rivetY, rivetY}) {
        drawEnd(y, rivetZ[0], 1);
        drawEnd(y, rivetZ[2], -1);
    }

    MCnytek.pen.clear();
    for (const double y : {-rivetY, rivetY}) {
        for (const double z : rivetZ) drawRivet(y, z);
    }
}

// On the floor, straight below it, and softer towards its edge.
void Picture::drawShadow() {
    double from = a, to = -a;  // y
    for (const double y : {-a, a}) {
        for (const double boardHeight : {0.0, vyska}) {
            const double end =
                kit::dejOtoceni(-model.uhelPadani, onBoard({0, y, 0}, boardHeight), {0, a, 0}).y;
            from = std::min(from, end);
            to = std::max(to, end);
        }
    }
    shadow.pen.clear();
    for (const double margin : {6.0, 14.0, 22.0}) {
        shadow.pen.fill(palette::ink, 0.1);
        view.face(shadow.pen, {{-b - margin, from - margin / 2, 0},
                               {b + margin, from - margin / 2, 0},
                               {b + margin, to + 2 * margin, 0},
                               {-b - margin, to + 2 * margin, 0}});
        shadow.pen.endFill();
    }
}

void Picture::drawStrip(double x, double y, bool isNear) {
    Drawing& art = MChranol.pen;
    const double left = y - sirkaSpojky / 2, right = y + sirkaSpojky / 2;
    const Corners corners{onStrip({x, left, rivetZ[0]}), onStrip({x, right, rivetZ[0]}),
                          onStrip({x, right, rivetZ[2]}), onStrip({x, left, rivetZ[2]})};
    art.noLine().fill(0xCCCCCC, VIDITELNOST).polygon(corners).endFill();
    if (VIDITELNOST) {  // lit from the left
        const Point bottom = (corners[0] + corners[1]) * 0.5, top = (corners[2] + corners[3]) * 0.5;
        art.fill(0xFFFFFF, 0.4).polygon({corners[0], bottom, top, corners[3]}).endFill();
        art.fill(palette::ink, 0.14).polygon({bottom, corners[1], corners[2], top}).endFill();
    }
    art.line(tloustkaCary, 0);
    art.polyline({corners[1], corners[2]}).polyline({corners[3], corners[0]});
    if (!isNear) art.polyline({corners[0], corners[1]}).polyline({corners[2], corners[3]});
    art.noLine();
}

// Half a disc around an end's rivet, below it (1) or above it (-1).
void Picture::drawEnd(double y, double z, int direction) {
    Drawing& art = MChranol.pen;
    Corners arc;
    for (int t = 0; t <= 180; t += 10) {
        const double angle = stage::radians(t), r = sirkaSpojky / 2;
        arc.push_back(onStrip({-b, y + r * std::cos(angle), z + direction * r * std::sin(angle)}));
    }
    art.noLine().fill(0xCCCCCC, VIDITELNOST).polygon(arc).endFill();
    art.line(tloustkaCary, 0).polyline(arc).noLine();
}

void Picture::drawBoard(double boardHeight) {
    Drawing& art = MChranol.pen;
    Point U[4], D[4];  // above and below, from the near left corner round the far ones
    const Point plan[] = {{-b, -a}, {b, -a}, {b, a}, {-b, a}};
    for (int i = 0; i < 4; ++i) {
        const auto [x, y] = plan[i];
        U[i] = seen(onBoard({x, y, -tloustkaDeska}, boardHeight));
        D[i] = seen(onBoard({x, y, 0}, boardHeight));
    }
    art.line(tloustkaCary, woodEdge);
    art.fill(wood).polygon({U[0], U[1], U[2], U[3]}).endFill();
    art.fill(wood).polygon({D[0], D[3], U[3], U[0]}).endFill();
    // Of its two ends the nearer one is seen.
    const Point3 rightward = kit::dejOtoceni(-model.uhelPadani, {0, 1, 0}, {});
    art.fill(woodEnd);
    if (view.turned(rightward).z <= 0) {
        art.polygon({D[2], D[3], U[3], U[2]});
    } else {
        art.polygon({D[0], D[1], U[1], U[0]});
    }
    art.endFill().noLine();
}

void Picture::drawRivet(double y, double z) {
    Drawing& art = MCnytek.pen;
    Corners head;
    for (int t = 0; t < 360; t += 60) {
        const double angle = stage::radians(t);
        head.push_back(onStrip({-b, y + 4 * std::cos(angle), z + 4 * std::sin(angle)}));
    }
    art.noLine().fill(0x666666).polygon(head).endFill().line(1, 0);
    for (const int s : {1, -1}) {
        art.polyline({onStrip({-b, y - 1, z - s}), onStrip({-b, y + 1, z + s})});
    }
    art.noLine();
}

// --- The plumb line

void Picture::drawPlumbLine() {
    Drawing& art = MChranol.pen;
    const Point3 hangsFrom = kit::dejOtoceni(-model.uhelPadani, onBoard({}, vyska / 2), {0, a, 0});
    const bool hangs = model.DOTEKteznice == Model::hangs;

    // The bob hangs straight down; once its tip has landed, it turns about that.
    const Point3 bobTip =
        hangs ? hangsFrom + Point3{0, 0, delkaProvazku + delkaTezitka} : Point3{0, dopadTezitka, 0};
    const double tilt = model.uhelTezitkaSklon();
    const auto onBob = [&](double x, double y, double aboveTip) {
        return view.image(kit::dejOtoceni(tilt, bobTip + Point3{x, y, -aboveTip}, bobTip));
    };
    const auto circle = [&](double aboveTip) {  // from its right side round the near one
        Corners points;
        for (int t = 90; t < 450; t += 5) {
            const double angle = stage::radians(t);
            points.push_back(
                onBob(rTeznice * std::cos(angle), rTeznice * std::sin(angle), aboveTip));
        }
        return points;
    };

    // The plumb line goes on down to the base, or beside it to the floor.
    const Point tip = view.image(bobTip);
    if (hangs) {
        const double floorZ = std::abs(model.SKLON) >= PADrad ? 0 : -tloustkaDeska;
        const Point foot = view.image({0, hangsFrom.y, floorZ});
        drawVertical(tip, {foot.x, std::trunc(foot.y)});
    }
    drawBob(circle(delkaTezitka), circle(delkaTezitka - delkaValce), tip);

    const Point hook = view.image(hangsFrom), eye = onBob(0, 0, delkaTezitka);
    art.line(1.5, palette::ink).moveTo(hook);
    if (model.DOTEKteznice != Model::lies) {
        art.lineTo(eye).noLine();
        return;
    }
    // The string has become too long and sags.
    const double middle = (hook.x + eye.x) / 2, r = std::abs(eye.x - hook.x) / 2;
    art.lineTo(hook.x, eye.y);
    for (int t = 0; t <= 180; t += 5) {
        const double angle = stage::radians(t);
        art.lineTo(middle + r * std::cos(angle), eye.y + 2 * r * std::sin(angle));
    }
    art.noLine();
}

// The plumb line, drawn over the strips too, and the base's edge that it must not pass, also red.
void Picture::drawVertical(Point tip, Point foot) {
    constexpr kit::Dashes dashes{.dash = 5, .gap = 5};
    kit::dashed(MChranol.pen, foot, tip, {.width = tloustkaCary, .colour = red}, dashes);
    Drawing& art = vertical.pen;
    kit::dashed(art, foot, tip, {.width = 2, .colour = red, .alpha = 0.6}, dashes);
    art.line(3, palette::halt).polyline({seen({0, a, 0}), seen({0, a, -tloustkaDeska})}).noLine();
}

// A cone under a short cylinder, between the circles that bound it.
void Picture::drawBob(const Corners& upper, const Corners& lower, Point tip) {
    constexpr stage::Colour outline = 0xE2C561, lidOutline = 0xFF7F27;
    const std::size_t half = upper.size() / 2;  // the near half of a circle
    const Corners top(upper.begin(), upper.begin() + half + 1),
        bottom(lower.begin(), lower.begin() + half + 1);
    Drawing& art = MChranol.pen;

    Corners side = top;
    side.insert(side.end(), bottom.rbegin(), bottom.rend());
    art.noLine().fill(0xEBCD64).polygon(side).endFill();
    Corners cone = bottom;
    cone.push_back(tip);
    art.fill(0xFFC90E).polygon(cone).endFill();
    // A shine along it.
    const auto between = [](Point left, Point right, double share) {
        return left + (right - left) * share;
    };
    art.fill(0xFFFFFF, 0.6)
        .polygon({between(top.back(), top.front(), 0.22), between(top.back(), top.front(), 0.4),
                  between(bottom.back(), bottom.front(), 0.4), tip,
                  between(bottom.back(), bottom.front(), 0.22)})
        .endFill();
    art.fill(palette::ink, 0.18)
        .polygon({between(top.back(), top.front(), 0.7), top.front(), bottom.front(), tip,
                  between(bottom.back(), bottom.front(), 0.7)})
        .endFill();
    art.line(tloustkaCary, outline);
    art.polyline({top.front(), bottom.front(), tip, bottom.back(), top.back()});
    art.line(tloustkaCary, lidOutline).fill(0xF8D869).polygon(upper).endFill().noLine();
}

}  // namespace mech_hranol
