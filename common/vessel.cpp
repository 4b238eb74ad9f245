#include "common/vessel.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"

namespace kit {

using stage::Colour;
using stage::Drawing;
using stage::mix;
using stage::Point;
namespace palette = stage::palette;

namespace {

stage::Rect around(const Face& face) {
    stage::Bounds bounds;
    for (const Point p : face) bounds.add(p);
    return bounds.rect();
}

// The line beside a face, so far from it to the right hand (outward).
Face beside(const Face& face, double distance) {
    const auto normal = [&](std::size_t i) {  // of the stretch from point i on
        const Point d = face[i + 1] - face[i];
        const double length = std::hypot(d.x, d.y);
        return Point{-d.y / length, d.x / length};
    };
    Face line;
    for (std::size_t i = 0; i < face.size(); ++i) {
        const Point before = normal(i == 0 ? 0 : i - 1),
                    after = normal(i + 1 == face.size() ? i - 1 : i), sum = before + after;
        // A sharp corner is cut.
        const double square = std::max(sum.x * sum.x + sum.y * sum.y, 0.5);
        line.push_back(face[i] + sum * (2 * distance / square));
    }
    return line;
}

void wall(Drawing& art, const Face& face, double thickness, Colour edge, Colour body,
          Colour shine) {
    const Face middle = beside(face, thickness / 2);
    const double outline = std::min(kit::edge, thickness / 4), rim = thickness * 0.62;
    art.line(thickness, edge).polyline(middle).noLine().fill(edge);
    for (const Point end : {middle.front(), middle.back()}) art.circle(end, rim);
    art.endFill().fill(body);
    for (const Point end : {middle.front(), middle.back()}) art.circle(end, rim - outline);
    art.endFill().line(thickness - 2 * outline, body).polyline(middle);
    Face lit = middle;
    for (Point& p : lit) p = p - Point{thickness * 0.14, thickness * 0.14};
    art.line(thickness * 0.25, shine).polyline(lit).noLine();
}

// The part of a closed outline below y = level.
Face below(const Face& face, double level) {
    Face part;
    for (std::size_t i = 0; i < face.size(); ++i) {
        const Point a = face[i], b = face[(i + 1) % face.size()];
        if (a.y >= level) part.push_back(a);
        if ((a.y < level) != (b.y < level))
            part.push_back({a.x + (b.x - a.x) * (level - a.y) / (b.y - a.y), level});
    }
    return part;
}

double area(const Face& face) {
    double twice = 0;
    for (std::size_t i = 0; i < face.size(); ++i) {
        const Point a = face[i], b = face[(i + 1) % face.size()];
        twice += a.x * b.y - b.x * a.y;
    }
    return std::abs(twice) / 2;
}

Face upright(Face face, double turn) {
    if (turn != 0) {
        for (Point& p : face) p = turned(p, stage::radians(turn));
    }
    return face;
}

void drawLiquid(Drawing& art, const Face& face, double level, Colour colour, double turn,
                double alpha) {
    const Face outline = upright(face, turn);
    const Face part = below(outline, level);
    if (part.size() < 3) return;
    art.fill(stage::Gradient{.stops = {{0, mix(colour, 0xFFFFFF, 0.3), alpha}, {1, colour, alpha}},
                             .box = around(upright(part, -turn)),
                             .turn = 90 - turn})
        .polygon(upright(part, -turn))
        .endFill();

    // Where the surface meets the outline; between each two of these places there is liquid.
    std::vector<double> ends;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        const Point a = outline[i], b = outline[(i + 1) % outline.size()];
        if ((a.y < level) != (b.y < level))
            ends.push_back(a.x + (b.x - a.x) * (level - a.y) / (b.y - a.y));
    }
    std::sort(ends.begin(), ends.end());
    art.line({.width = strong, .colour = mix(colour, palette::ink, 0.3), .cap = stage::Cap::flat});
    for (std::size_t i = 0; i + 1 < ends.size(); i += 2) {
        const Point from = turned(Point{ends[i], level}, stage::radians(-turn)),
                    to = turned(Point{ends[i + 1], level}, stage::radians(-turn));
        art.moveTo(from).lineTo(to);
    }
    art.noLine();
}

}  // namespace

Face beaker(const stage::Rect& r, double corner) {
    constexpr int steps = 5;  // of a quarter of a circle
    corner = std::min({corner, r.width / 2, r.height});
    Face face{{r.x, r.y}};
    for (const double side : {-1.0, 1.0}) {
        const double x = side < 0 ? r.x + corner : r.right() - corner;
        for (int i = 0; i <= steps; ++i) {
            const double angle = stage::pi / 2 * (side < 0 ? steps - i : i) / steps;
            face.push_back({x + side * corner * std::sin(angle),
                            r.bottom() - corner + corner * std::cos(angle)});
        }
    }
    face.push_back({r.right(), r.y});
    return face;
}

void glassWall(Drawing& art, const Face& face, double thickness) {
    art.fill(palette::glass, 0.14).polygon(face).endFill();
    glassPart(art, face, thickness);
}

void glassPart(Drawing& art, const Face& face, double thickness) {
    wall(art, face, thickness, 0x6F9BB5, 0xD9ECF5, 0xFFFFFF);

    // The streak stands inside the first stretch that goes down far enough.
    for (std::size_t i = 0; i + 1 < face.size(); ++i) {
        const Point down = face[i + 1] - face[i];
        if (down.y < 4 * thickness || down.y < 2 * std::abs(down.x)) continue;
        const Point from = face[i] + down * 0.12, to = face[i] + down * 0.62;
        art.line(thickness * 0.6, 0xFFFFFF, 0.7)
            .moveTo(from.x + 1.5 * thickness, from.y)
            .lineTo(to.x + 1.5 * thickness, to.y)
            .noLine();
        break;
    }
}

void metalWall(Drawing& art, const Face& face, double thickness, Colour material) {
    const Tone t = tone(material);
    wall(art, face, thickness, t.edge, t.lit, t.shine);
}

void liquid(Drawing& art, const Face& face, double level, Colour colour, double turn) {
    drawLiquid(art, face, level, colour, turn, 1);
}

void veil(Drawing& art, const Face& face, double level, Colour colour, double turn) {
    drawLiquid(art, face, level, colour, turn, 0.28);
}

double levelOf(const Face& face, double wanted, double turn) {
    const Face outline = upright(face, turn);
    const stage::Rect box = around(outline);
    double full = box.y, empty = box.bottom();
    for (int i = 0; i < 30; ++i) {
        const double level = (full + empty) / 2;
        (area(below(outline, level)) > wanted ? full : empty) = level;
    }
    return (full + empty) / 2;
}

void stream(Drawing& art, Point lip, Point end, double width, Colour colour) {
    constexpr int steps = 16;
    constexpr double thinned = 0.5;  // of its width is left at its end
    const auto at = [&](double t) {  // it goes sideways evenly and falls ever faster
        return Point{lip.x + (end.x - lip.x) * t, lip.y + (end.y - lip.y) * t * t};
    };
    Face middle;
    for (int i = 0; i <= steps; ++i) middle.push_back(at(double(i) / steps));
    const auto side = [&](double part) {
        Face line;
        for (std::size_t i = 0; i < middle.size(); ++i) {
            const Point along = middle[std::min(i + 1, middle.size() - 1)] - middle[i ? i - 1 : 0];
            const double length = std::max(std::hypot(along.x, along.y), 1e-9),
                         half = width / 2 * (1 - thinned * double(i) / steps);
            line.push_back(middle[i] + Point{-along.y, along.x} * (part * half / length));
        }
        return line;
    };
    Face outline = side(1);
    const Face other = side(-1);
    outline.insert(outline.end(), other.rbegin(), other.rend());
    art.line(thin, mix(colour, palette::ink, 0.2)).fill(mix(colour, 0xFFFFFF, 0.15));
    art.polygon(outline).endFill();
    art.line(width * 0.16, 0xFFFFFF, 0.7).polyline(side(0.35)).noLine();
}

Liquid::Liquid(Face face, Layer layer, Colour colour)
    : face(std::move(face)), layer(layer), colour(colour), inside(around(this->face)) {}

void Liquid::setHeight(double height) {
    depth = std::max(height, 0.0);
    art.clear();
    (layer == behind ? liquid : veil)(art, face, inside.bottom() - depth, colour, 0);
}

std::optional<stage::Rect> Liquid::box() const {
    return stage::Rect{inside.x, inside.bottom() - depth, inside.width, depth};
}

}  // namespace kit
