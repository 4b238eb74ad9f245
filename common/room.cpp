#include "common/room.h"

#include <algorithm>
#include <cmath>

#include "common/backdrop.h"
#include "stage/palette.h"

namespace kit {

using stage::Point;
namespace palette = stage::palette;

// --- The room

namespace {

// A wall: from the corner along its foot to the border, and up on its side.
void drawWall(stage::Drawing& art, Point corner, Point foot, double side, const stage::Rect& border,
              stage::Colour colour) {
    if (std::hypot(foot.x, foot.y) < 1e-6) foot = {0, 1};  // it runs straight towards the eye
    const double toSide = foot.x == 0 ? INFINITY : (side - corner.x) / foot.x;
    const double toBottom = foot.y > 0 ? (border.bottom() - corner.y) / foot.y : INFINITY;

    std::vector<Point> outline{corner, corner + foot * std::min(toSide, toBottom)};
    if (toBottom < toSide) outline.push_back({side, border.bottom()});
    outline.push_back({side, border.y});
    outline.push_back({corner.x, border.y});
    art.fill(colour).polygon(outline).endFill();
}

constexpr double tile = 180, skirting = 11;  // px of the model
constexpr double outOfSight = 3000;

// The ends of the pieces in which a long line is drawn: as a whole, lying at a slant, it would cost
// the painter as much as all the picture between its ends.
std::vector<Point> inPieces(const View& view, Point3 from, Point3 to) {
    constexpr double piece = 3 * tile;
    const Point3 way = to - from;
    const double pieces = std::ceil(std::hypot(way.x, way.y) / piece);
    std::vector<Point> places{view.image(from)};
    for (int i = 1; i <= pieces; ++i) places.push_back(view.image(from + way * (i / pieces)));
    return places;
}

// Whether both lie beyond the same edge of all that a screen can show.
bool areOutOfSight(Point a, Point b) {
    constexpr double farthest = 1500;  // px from the origin of what is drawn on
    return std::min(a.x, b.x) > farthest || std::max(a.x, b.x) < -farthest ||
           std::min(a.y, b.y) > farthest || std::max(a.y, b.y) < -farthest;
}

// Needs a line style with flat ends: with these the pieces add up to one line.
void drawPieces(stage::Drawing& art, const std::vector<Point>& places) {
    for (std::size_t i = 1; i < places.size(); ++i) {
        if (!areOutOfSight(places[i - 1], places[i])) art.moveTo(places[i - 1]).lineTo(places[i]);
    }
}

// Where a wall stands on the floor, from the corner on.
void drawSkirting(stage::Drawing& art, const View& view, Point3 corner, Point3 end, double shade) {
    const Point3 up{0, 0, -skirting};
    const std::vector<Point> foot = inPieces(view, corner, end),
                             top = inPieces(view, corner + up, end + up);
    art.fill(stage::mix(0xF4F7FA, palette::ink, shade));
    for (std::size_t i = 1; i < foot.size(); ++i)
        art.polygon({foot[i - 1], foot[i], top[i], top[i - 1]});
    art.endFill();
    art.line({.width = 0.75, .colour = palette::softInk, .alpha = 0.5, .cap = stage::Cap::flat});
    drawPieces(art, top);
    art.noLine();
}

}  // namespace

void drawJoints(stage::Drawing& art, const View& view, const Room& room, Point from, Point to) {
    // Seen more from the side they fade: there they would be a mere hatching.
    const double depth = tile * std::cos(stage::radians(view.otoceniX));  // px: a tile's, as seen
    const double clarity = stage::share(depth, 2, 20);
    if (clarity == 0) return;
    const auto joint = [&](Point a, Point b) {
        const double z = room.corner.z;
        drawPieces(art, inPieces(view, {a.x, a.y, z}, {b.x, b.y, z}));
    };
    art.line({.width = 1, .colour = palette::ink, .alpha = 0.1 * clarity, .cap = stage::Cap::flat});
    for (double x = room.corner.x - tile; x > from.x; x -= tile) {
        if (x < to.x) joint({x, from.y}, {x, to.y});
    }
    for (double y = room.corner.y + tile; y < to.y; y += tile) {
        if (y > from.y) joint({from.x, y}, {to.x, y});
    }
    art.noLine();
}

stage::Gradient linoleum(const stage::Rect& box) {
    return {.stops = {{0, 0xA3BF9F}, {1, 0x86A884}}, .box = box, .turn = 90};
}

void layFloor(stage::Module& scene, double top) {
    const double width = scene.size.width, height = scene.size.height;
    scene.backdrop.clear();
    scene.backdrop.fill(linoleum({0, top, width, height - top}));
    scene.backdrop.rect(-beyond, -beyond, width + 2 * beyond, height + 2 * beyond).endFill();
}

void drawRoom(stage::Drawing& art, const View& view, const Room& room, const stage::Rect& reach) {
    const Point corner = view.image(room.corner);
    stage::Bounds border;
    border.add(reach);
    border.add(corner);
    art.noLine();
    drawWall(art, corner, view.image({-1, 0, 0}), border.left, border.rect(), room.alongX);
    drawWall(art, corner, view.image({0, 1, 0}), border.right, border.rect(), room.alongY);
    art.line(room.edge).moveTo(corner).lineTo(corner.x, border.top).noLine();

    const auto [x, y, z] = room.corner;
    // Towards the viewer the floor fills the lower half of an upright phone.
    drawJoints(art, view, room, {x - 4 * outOfSight, y}, {x, y + outOfSight});
    drawSkirting(art, view, room.corner, {x, y + outOfSight, z}, 0.04);
    drawSkirting(art, view, room.corner, {x - outOfSight, y, z}, 0.12);
}

stage::Gradient litGrass(stage::Colour grass, const stage::Rect& box) {
    constexpr stage::Colour light = 0xF6E0C8;
    return {.stops = {{0, stage::mix(grass, light, 0.58)}, {1, stage::mix(grass, light, 0.45)}},
            .box = box,
            .turn = 90};
}

// --- The handle

ViewHandle::ViewHandle(stage::Item& handle, double& otoceniX, double& otoceniZ,
                       const Settings& settings, std::function<void()> turned)
    : handle(handle),
      otoceniX(otoceniX),
      otoceniZ(otoceniZ),
      settings(settings),
      turned(std::move(turned)) {
    handle.moveTo(settings.home);
    handle.handCursor = true;
    handle.onPress = [this](auto&) { grab(); };
    handle.onMove = [this](auto&) { follow(); };
    handle.onRelease = [this](auto&) { letGo(); };
}

void ViewHandle::grab() {
    start = {otoceniZ, otoceniX};
    const auto [x, y] = settings.reach;
    handle.startDrag(stage::Rect{settings.home.x - x, settings.home.y - y, 2 * x, 2 * y});
    if (onGrab) onGrab();
}

void ViewHandle::follow() {
    if (!handle.isDragged()) return;
    const Point way = handle.place() - settings.home;
    const auto angle = [this](double from, double px, double reach, double degrees, Limits limits) {
        if (!settings.toLimits) return std::clamp(from + px * degrees, limits.least, limits.most);
        return from + std::abs(px) / reach * ((px > 0 ? limits.least : limits.most) - from);
    };
    otoceniZ = angle(start.x, way.x, settings.reach.x, settings.degrees.x, settings.z);
    otoceniX = angle(start.y, way.y, settings.reach.y, settings.degrees.y, settings.x);
    turned();
}

void ViewHandle::letGo() {
    if (!handle.isDragged()) return;
    handle.stopDrag();
    handle.moveTo(settings.home);
    if (onLetGo) onLetGo();
}

void drawViewSign(stage::Drawing& art, double radius) {
    const double k = radius / 21;
    art.line(1, palette::rule).fill(palette::card, 0.95).circle(0, 0, radius).endFill();
    art.line(1.5 * k, palette::accent).path("M-9 0Q0 -9 9 0Q0 9 -9 0Z", 0, 0, k).noLine();
    art.fill(palette::accent).circle(0, 0, 2.8 * k);
    for (int i = 0; i < 4; ++i) {
        const Point out = stage::polar(k, i * stage::pi / 2), side{-out.y, out.x};
        art.polygon({out * 18, out * 13.5 + side * 4, out * 13.5 - side * 4});
    }
    art.endFill();
}

}  // namespace kit
