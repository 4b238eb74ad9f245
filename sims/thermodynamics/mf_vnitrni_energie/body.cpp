#include "sims/thermodynamics/mf_vnitrni_energie/body.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "stage/palette.h"

namespace mf_vnitrni_energie {

using kit::Point3;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr double brickHeight = 18;                         // px
constexpr double tableDepth = bodyOverhang + brickHeight;  // px below the lowest layer
constexpr stage::Colour brick = 0xB9583C;

// A block from corner `a` to corner `b`, which lies behind, to the right and below. A block around
// the upright axis may bulge, by `bulge` px halfway up.
class Block {
public:
    Block(const globalniVnitrni& s, Point3 a, Point3 b, double bulge = 0)
        : s(s), a(a), b(b), bulge(bulge) {}
    std::vector<Point> inFront() const { return face(a.x, a.z, b.x, a.z); }
    std::vector<Point> behind() const { return face(a.x, b.z, b.x, b.z); }
    std::vector<Point> left() const { return side(a.x); }
    std::vector<Point> right() const { return side(b.x); }
    std::vector<Point> top() const { return levelFace(a.y); }
    std::vector<Point> bottom() const { return levelFace(b.y); }

private:
    Point point(double x, double y, double z) const {
        const Point3 p = s.dejSouradnice({x, y, z});
        return {p.x, p.y};
    }
    // An upright face, from one of its edges to the other.
    std::vector<Point> face(double x1, double z1, double x2, double z2) const {
        std::vector<Point> outline = uprightEdge(x1, z1);
        const std::vector<Point> second = uprightEdge(x2, z2);
        outline.insert(outline.end(), second.rbegin(), second.rend());
        return outline;
    }
    std::vector<Point> uprightEdge(double x, double z) const {
        if (bulge == 0) return {point(x, a.y, z), point(x, b.y, z)};
        constexpr int pieces = 20;
        std::vector<Point> points;
        for (int i = 0; i <= pieces; ++i) {
            const double t = double(i) / pieces, outward = 2 * bulge * std::sqrt(t * (1 - t));
            points.push_back(point(x + std::copysign(outward, x), a.y + (b.y - a.y) * t,
                                   z + std::copysign(outward, z)));
        }
        return points;
    }
    std::vector<Point> side(double x) const { return face(x, a.z, x, b.z); }
    std::vector<Point> levelFace(double y) const {
        return {point(a.x, y, a.z), point(b.x, y, a.z), point(b.x, y, b.z), point(a.x, y, b.z)};
    }

    const globalniVnitrni& s;
    const Point3 a, b;
    const double bulge;
};

}  // namespace

void drawBricks(Drawing& art, const globalniVnitrni& s) {
    const double tilt = stage::radians(s.turn.x), y = tableDepth * std::cos(tilt);
    // Below the body it is dark.
    const double shadow = 160, shadowHeight = shadow * std::sin(tilt);
    art.fill(stage::Gradient{
        .kind = stage::Gradient::radial,
        .stops = {{0, palette::ink, 0.3}, {0.55, palette::ink, 0.2}, {1, palette::ink, 0}},
        .box = {14 - shadow, y - shadowHeight, 2 * shadow, 2 * shadowHeight}});
    art.ellipse(14, y, shadow, shadowHeight).endFill();

    const kit::Tone t = kit::tone(brick);
    for (const double x : {-72.0, 72.0}) {
        const Block block(s, {x - 17, bodyOverhang, -76}, {x + 17, tableDepth, 76});
        art.line(kit::thin, t.edge);
        art.fill(t.lit).polygon(block.top()).endFill();
        art.fill(brick).polygon(block.inFront()).endFill();
        art.fill(t.shaded).polygon(block.right()).endFill().noLine();
    }
}

void drawBody(Drawing& behind, Drawing& inFront, const globalniVnitrni& s, double overhang) {
    const double half = s.mezera + overhang;
    // What is squeezed bulges as far as its bonds do.
    const double bulge = std::max(0.0, 0.6 * (lis - s.mezeraY));
    const Block block(s, {-half, -2 * s.mezeraY - overhang, -half}, {half, overhang, half}, bulge);
    const kit::Tone copper = kit::tone(palette::copper);
    behind.line(kit::thin, copper.edge, 0.45);
    for (const auto& face : {block.bottom(), block.behind(), block.left()})
        behind.fill(palette::copper, 0.14).polygon(face).endFill();
    inFront.line(kit::edge, copper.edge, 0.8);
    inFront.fill(copper.shine, 0.2).polygon(block.top()).endFill();
    inFront.fill(palette::copper, 0.1).polygon(block.inFront()).endFill();
    inFront.fill(copper.shaded, 0.2).polygon(block.right()).endFill();
}

}  // namespace mf_vnitrni_energie
