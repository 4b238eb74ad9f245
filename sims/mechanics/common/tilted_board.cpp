#include "sims/mechanics/common/tilted_board.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/room.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace kit {

using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double L = TiltedBoard::delkaDeska, W = TiltedBoard::sirkaDeska,
                 T = TiltedBoard::tloustkaDeska;
constexpr stage::Colour grass = 0x009900, darkGrass = 0x003300;
constexpr Point3 roomCorner{60, -460, 0};
constexpr double far = 2430;  // px: out of sight

const stage::Gradient meadow = litGrass(grass, {-500, -80, 1000, 200});

Point flat(Point3 p) { return {p.x, p.y}; }

}  // namespace

Point3 TiltedBoard::vMistnosti(Point3 p) const { return dejSouradnice({otoceniX, 0, otoceniZ}, p); }

Point3 TiltedBoard::naDesce(Point3 p) const { return vMistnosti(dejOtoceni(uhelVyska, p, {})); }

void TiltedBoard::place(const std::vector<stage::Item*>& layers, const std::vector<Point3>& points,
                        double room) const {
    const double X = otoceniX, Z = otoceniZ;
    const Point origin{Z < -49 ? 1.5 * Z + 693.5 : -2.5 * Z + 497.5, -5 * X - 110};
    constexpr double margin = 4;  // px
    double height = 0;
    for (const Point3& p : points) height = std::max(height, room - naDesce(p).y);
    const double scale = std::min(1.0, (origin.y - margin) / height);
    for (stage::Item* layer : layers) {
        layer->moveTo(origin);
        layer->setScale(scale);
    }
}

// --- The room

void drawMakersSign(Drawing& art) {
    art.fill(palette::ink, 0.12).roundRect(4, 3, 140, 84, 4).endFill();
    art.line(3, palette::wood).fill(palette::card).roundRect(0, 0, 140, 84, 4).endFill();
    art.noLine().fill(palette::accentSoft).polygon({{14, 56}, {14, 24}, {126, 56}}).endFill();
    ball(art, 61, 23, 14, palette::accent);  // on a slope
    art.add(stage::formula("[Kabinet]", 17, palette::ink), {1.6, 0, 0, 1, 20, 59});
}

void TiltedBoard::drawRoom(Drawing& art) const {
    const stage::Rect all{-far, -far, 2 * far, 2 * far};
    art.clear();
    art.fill(meadow).rect(all.x, all.y, all.width, all.height).endFill();
    kit::drawRoom(art, {otoceniX, otoceniZ}, {.corner = roomCorner}, all);
}

Point TiltedBoard::corner() const { return flat(vMistnosti(roomCorner)); }

Point TiltedBoard::wall() const { return flat(vMistnosti({0, 1, 0})); }

void TiltedBoard::drawPit(Drawing& pit, Drawing& cover) const {
    const auto seen = [this](const std::vector<Point3>& points) {
        std::vector<Point> flat;
        for (const Point3& p : points) flat.push_back(kit::flat(vMistnosti(p)));
        return flat;
    };
    pit.clear();
    pit.fill(darkGrass).polygon(seen({{}, {-W, 0, 0}, {-W, far, 0}, {0, far, 0}})).endFill();
    pit.line(2, 0).polyline(seen({{}, {0, far, 0}}));
    // Light falls into it: black, it would be a hole in the picture.
    pit.fill(palette::grass, 0.4).polygon(seen({{}, {-W, 0, 0}, {-W, far, 0}, {0, far, 0}}));
    pit.endFill();

    std::vector<Point> ground =
        seen({{-W, 0, 0}, {-W, far, 0}, {-W - far, far, 0}, {-W - far, 0, 0}});
    for (const int i : {2, 3}) ground[i].y += far;
    cover.clear();
    cover.fill(meadow).polygon(ground).endFill();
    cover.line(2, darkGrass).polyline(seen({{-W, -L, 0}, {-W, far, 0}}));
}

// --- The board

void TiltedBoard::drawFace(Drawing& art, stage::Colour colour,
                           const std::vector<Point3>& corners) const {
    std::vector<Point> seen;
    for (const Point3& c : corners) seen.push_back(flat(naDesce(c)));
    art.fill(colour).polygon(seen).endFill();
}

void TiltedBoard::drawSides(Drawing& art) const {
    drawFace(art, side, {{-W, -L, 0}, {-W, L, 0}, {-W, L, -T}, {-W, -L, -T}});
    const double end = naDesce({-W, L, 0}).z <= naDesce({-W, -L, 0}).z ? L : -L;
    drawFace(art, side, {{0, end, 0}, {-W, end, 0}, {-W, end, -T}, {0, end, -T}});
}

void TiltedBoard::drawSupport(Drawing& art, double x, stage::Colour colour) const {
    const Point3 axis{x, 0, 0}, end{x, -L, 0};
    std::vector<Point> seen{flat(vMistnosti(axis))};
    for (double angle = uhelVyska; angle < 0; angle += stage::radians(2)) {
        seen.push_back(flat(vMistnosti(dejOtoceni(angle, end, axis))));
    }
    seen.push_back(flat(vMistnosti(end)));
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
