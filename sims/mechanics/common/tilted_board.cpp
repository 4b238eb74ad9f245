#include "sims/mechanics/common/tilted_board.h"

#include <algorithm>

#include "common/art.h"
#include "common/room.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double L = TiltedBoard::delkaDeska, W = TiltedBoard::sirkaDeska,
                 T = TiltedBoard::tloustkaDeska;
constexpr Room walls{.corner = {60, -460, 0}};
constexpr double floorThickness = 12, pitDepth = 300;  // px
constexpr double far = 2430;                           // px: out of sight
constexpr double horizon = 10 * far;  // px: out of sight even for an eye as low as the floor
constexpr stage::Colour inPit = 0x5E7862, floorEdge = 0xD3DDCF;

const stage::Gradient ground = linoleum({-500, -80, 1000, 200});

Point flat(Point3 p) { return {p.x, p.y}; }

}  // namespace

Point3 TiltedBoard::inRoom(Point3 p) const { return dejSouradnice({otoceniX, 0, otoceniZ}, p); }

Point3 TiltedBoard::onBoard(Point3 p) const { return inRoom(dejOtoceni(uhelVyska, p, {})); }

void TiltedBoard::place(const std::vector<stage::Item*>& layers, const std::vector<Point3>& points,
                        double headroom) const {
    const double X = otoceniX, Z = otoceniZ;
    // The origin goes along with the view, so that the board stays in the picture: farthest to the
    // right at Z = -49, and lower down the more one looks from the side.
    const Point origin{Z < -49 ? 1.5 * Z + 693.5 : -2.5 * Z + 497.5, -5 * X - 110};
    constexpr double margin = 4;  // px
    double height = 0;
    for (const Point3& p : points) height = std::max(height, headroom - onBoard(p).y);
    const double scale = std::min(1.0, (origin.y - margin) / height);
    for (stage::Item* layer : layers) {
        layer->moveTo(origin);
        layer->setScale(scale);
    }
}

// --- The room

void TiltedBoard::drawRoom(Drawing& art) const {
    const stage::Rect all{-far, -far, 2 * far, 2 * far};
    art.clear();
    art.fill(ground).rect(all.x, all.y, all.width, all.height).endFill();
    kit::drawRoom(art, {otoceniX, otoceniZ}, walls, all);
}

Point TiltedBoard::corner() const { return flat(inRoom(walls.corner)); }

Point TiltedBoard::wall() const { return flat(inRoom({0, 1, 0})); }

void TiltedBoard::drawPit(Drawing& pit, Drawing& cover) const {
    const auto seen = [this](const std::vector<Point3>& points) {
        std::vector<Point> outline;
        for (const Point3& p : points) outline.push_back(flat(inRoom(p)));
        return outline;
    };
    pit.clear();
    pit.fill(inPit).polygon(seen({{}, {-W, 0, 0}, {-W, horizon, 0}, {0, horizon, 0}})).endFill();
    // Its far wall in strips, the floor's edge first. Less and less light falls on them.
    for (double z = 0, height = floorThickness; z < pitDepth; z += height, height = 24) {
        const double light = z == 0 ? 1 : 0.6 * (1 - z / pitDepth);
        pit.fill(stage::mix(inPit, floorEdge, light))
            .polygon(seen({{0, 0, z}, {0, far, z}, {0, far, z + height}, {0, 0, z + height}}))
            .endFill();
    }
    pit.line(1.25, inPit).polyline(seen({{}, {0, far, 0}})).noLine();

    std::vector<Point> front =
        seen({{-W, 0, 0}, {-W, horizon, 0}, {-W - far, horizon, 0}, {-W - far, 0, 0}});
    for (const int i : {2, 3}) front[i].y += far;  // it reaches to below the screen
    cover.clear();
    cover.fill(ground).polygon(front).endFill();
    drawJoints(cover, {otoceniX, otoceniZ}, walls, {-W - 4 * far, 0}, {-W, far});
    cover.line(1.25, inPit).polyline(seen({{-W, -L, 0}, {-W, horizon, 0}})).noLine();
}

// --- The board

std::vector<Point> TiltedBoard::face(const std::vector<Point3>& corners) const {
    std::vector<Point> seen;
    for (const Point3& c : corners) seen.push_back(flat(onBoard(c)));
    return seen;
}

void TiltedBoard::drawFace(Drawing& art, stage::Colour colour,
                           const std::vector<Point3>& corners) const {
    art.fill(colour).polygon(face(corners)).endFill();
}

void TiltedBoard::drawSides(Drawing& art) const {
    drawFace(art, side, {{-W, -L, 0}, {-W, L, 0}, {-W, L, -T}, {-W, -L, -T}});
    const double end = onBoard({-W, L, 0}).z <= onBoard({-W, -L, 0}).z ? L : -L;
    drawFace(art, side, {{0, end, 0}, {-W, end, 0}, {-W, end, -T}, {0, end, -T}});
}

void TiltedBoard::drawSupport(Drawing& art, double x, stage::Colour colour) const {
    const Point3 axis{x, 0, 0}, end{x, -L, 0};
    std::vector<Point> seen{flat(inRoom(axis))};
    for (double angle = uhelVyska; angle < 0; angle += stage::radians(2)) {
        seen.push_back(flat(inRoom(dejOtoceni(angle, end, axis))));
    }
    seen.push_back(flat(inRoom(end)));
    const double top = seen[1].y, bottom = seen[0].y;
    art.noLine()
        .fill(stage::Gradient{.stops = {{0, stage::mix(colour, 0xFFFFFF, 0.2)},
                                        {0.6, colour},
                                        {1, stage::mix(colour, palette::ink, 0.2)}},
                              .box = {seen[1].x, top, seen[0].x - seen[1].x, bottom - top},
                              .turn = 90})
        .polygon(seen)
        .endFill();
}

}  // namespace kit
