#include "common/circuit.h"

#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/lamps.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace kit {

using stage::Drawing;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

Terminal outside(const stage::Item& part, const Terminal& t) {
    const stage::Transform place = stage::Transform::of(part.matrix());
    const Point at = place.map(t.at), out = place.map(t.at + t.out) - at;
    return {at, out * (1 / std::hypot(out.x, out.y))};
}

// --- Leads

namespace {

constexpr double bend = 8;    // px: the radius of a corner
constexpr double clear = 24;  // px that a lead goes away from two terminals that look the same way

std::vector<Point> cornersOf(const Terminal& from, const std::vector<double>& turns,
                             const Terminal& to) {
    std::vector<Point> corners{from.at};
    Point pen = from.at;
    bool level = from.isLevel();
    const auto goTo = [&](double place) {
        (level ? pen.x : pen.y) = place;
        corners.push_back(pen);
        level = !level;
    };
    for (const double place : turns) goTo(place);

    const auto along = [&](Point p) { return level ? p.x : p.y; };
    const auto aside = [&](Point p) { return level ? p.y : p.x; };
    if (level != to.isLevel()) {
        goTo(along(to.at));
    } else if (aside(pen) != aside(to.at)) {
        const double a = along(pen), b = along(to.at), way = along(to.out);
        const bool sameWay = turns.empty() && way * along(from.out) > 0;
        goTo(sameWay ? (way > 0 ? std::max(a, b) : std::min(a, b)) + way * clear : (a + b) / 2);
        goTo(along(to.at));
    }
    corners.push_back(to.at);
    return corners;
}

}  // namespace

Lead::Lead(const Terminal& from, std::vector<double> turns, const Terminal& to)
    : Lead(cornersOf(from, turns, to), false) {}

Lead Lead::ring(const Rect& r) {
    const auto corners = r.corners();
    return Lead({corners.begin(), corners.end()}, true);
}

Lead::Lead(const std::vector<Point>& corners, bool closed) : closed(closed) {
    constexpr int steps = 6;  // of a corner's bend
    const int count = int(corners.size());
    for (int i = 0; i < count; ++i) {
        const Point corner = corners[i];
        if (!closed && (i == 0 || i == count - 1)) {
            points.push_back(corner);
            continue;
        }
        const Point before = corners[(i + count - 1) % count], after = corners[(i + 1) % count];
        const auto towards = [&](Point p) {
            const double d = distance(corner, p);
            return d == 0 ? Point{} : (p - corner) * (std::min(bend, d / 2) / d);
        };
        for (int k = 0; k <= steps; ++k) {
            const double t = double(k) / steps;
            points.push_back(corner + towards(before) * ((1 - t) * (1 - t)) +
                             towards(after) * (t * t));
        }
    }
    if (closed) points.push_back(points.front());
    ends.push_back(0);
    for (std::size_t i = 1; i < points.size(); ++i) {
        ends.push_back(ends.back() + distance(points[i - 1], points[i]));
    }
}

void Lead::draw(Drawing& art, stage::Colour colour, double width) const {
    art.line(width, colour).polyline(points);
    art.line(width * 0.35, stage::mix(colour, 0xFFFFFF, 0.22)).polyline(points).noLine();
}

Point Lead::at(double way) const {
    way = closed ? way - length() * std::floor(way / length()) : std::clamp(way, 0.0, length());
    const std::size_t i = std::clamp<std::size_t>(
        std::upper_bound(ends.begin(), ends.end(), way) - ends.begin(), 1, ends.size() - 1);
    const double piece = ends[i] - ends[i - 1], share = piece > 0 ? (way - ends[i - 1]) / piece : 0;
    return points[i - 1] + (points[i] - points[i - 1]) * share;
}

void branch(Drawing& art, const Terminal& t, double x, stage::Colour colour) {
    Lead(t, {{x, t.at.y}, t.out * -1}).draw(art, colour);
    art.fill(colour).circle(x, t.at.y, 4.5).endFill();
}

// --- Parts

Ends endsOf(const Rect& r) {
    const double y = r.y + r.height / 2;
    return {{{r.x, y}, {-1, 0}}, {{r.right(), y}, {1, 0}}};
}

Ends battery(Drawing& art, const Rect& r) {
    const double h = r.height, nub = h * 0.2, cap = h * 0.9, body = r.width - nub - cap;
    const auto round = [&](stage::Colour material) {
        const Tone t = tone(material);
        return stage::Gradient{.stops = {{0, t.lit}, {0.3, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                               .box = r,
                               .turn = 90};
    };
    const stage::Colour line = tone(palette::accent).edge;
    art.line(edge, line);
    art.fill(round(palette::steel)).rect(r.right() - nub - 2, r.y + h * 0.3, nub + 2, h * 0.4);
    art.fill(round(palette::brass)).roundRect(r.x + body - 4, r.y, cap + 4, h, h * 0.14);
    art.fill(round(0x4C8FC7)).roundRect(r.x, r.y, body, h, h * 0.14).endFill().noLine();

    stage::LineStyle stroke{.width = h * 0.11, .colour = 0xFFFFFF, .cap = stage::Cap::flat};
    sign(art, {r.x + h * 0.4, r.y + h / 2}, h * 0.2, false, stroke);
    stroke.colour = palette::ink;
    sign(art, {r.x + body + cap / 2, r.y + h / 2}, h * 0.2, true, stroke);
    return endsOf(r);
}

Ends source(Drawing& art, const Rect& r, bool alternating) {
    constexpr double inside = 13;  // px from an end to its socket
    plate(art, r, 8, 0x55616E);
    const stage::TextFormat letters{.size = 14, .colour = palette::card, .bold = true};
    const double y = r.y + r.height / 2;
    const auto end = [&](double x, double out, const char* sign, stage::Colour colour) {
        const double width = stage::measure(sign, letters).width;
        art.add(stage::outlines(sign, letters), stage::at(x - width / 2, y - 25));
        socket(art, {x, y}, colour);
        return plug(art, {x, y}, {out, 0}, colour);
    };
    return {end(r.x + inside, -1, alternating ? "~" : "−", alternating ? toEither : toMinus),
            end(r.right() - inside, 1, alternating ? "~" : "+", alternating ? toEither : toPlus)};
}

Ends bulb(Drawing& art, const Rect& r, bool glows) {
    constexpr double top = 45, bottom = 76, half = 43;  // px: of the bulb, whose screw sinks in
    const double h = r.height, foot = r.bottom() - h * 0.18, x = r.x + r.width / 2;
    const double k = std::min((foot - r.y) / (top + bottom), r.width / (2 * half));
    const double middle = foot - k * bottom;
    if (glows) {
        const double far = 2.4 * half * k;
        art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                                 .stops = {{0, 0xFFE9A8, 0.8}, {1, 0xFFC040, 0}},
                                 .box = {x - far, middle - far, 2 * far, 2 * far}});
        art.circle(x, middle, far).endFill();
    }
    Drawing glass;
    standingBulb(glass, glows);
    art.add(glass, {k, 0, 0, k, x, middle});
    plate(art, {r.x, foot, r.width, h * 0.18}, h * 0.05, 0x55616E);  // the socket, a contact a side
    Ends ends = endsOf(r);
    ends.left.at.y = ends.right.at.y = foot + h * 0.09;
    return ends;
}

void tapSign(Drawing& art, const Rect& r) {
    constexpr double air = 5;  // px around the thing
    const double width = r.width + 2 * air, height = r.height + 2 * air;
    const double corner = std::min({width / 2, height / 2, 12.0});
    for (const auto& [line, colour] : {std::pair{4.5, palette::card}, {2.0, palette::accent}})
        art.line(line, colour).roundRect(r.x - air, r.y - air, width, height, corner).noLine();
}

void socket(Drawing& art, Point p, stage::Colour colour) {
    art.line(edge, tone(colour).edge).fill(colour).circle(p, 7).endFill().noLine();
    art.fill(0x11181F).circle(p, 3.2).endFill();
}

Terminal plug(Drawing& art, Point socket, Point out, stage::Colour colour, bool taps) {
    constexpr double length = 28;  // px from the socket to the lead
    if (taps) tapSign(art, {socket.x - 7, socket.y - 7, 14, 14});
    const Tone t = tone(colour);
    Drawing hanging;
    hanging.line(edge, t.edge)
        .fill(
            stage::Gradient{.stops = {{0, t.shaded}, {0.35, t.shine}, {0.6, t.lit}, {1, t.shaded}},
                            .box = {-6, -7, 12, length + 7}});
    hanging.roundRect(-3, 12, 6, length - 12, 2).endFill();  // it holds the lead
    hanging.fill(t.lit).roundRect(-6, -7, 12, 25, 5).endFill().noLine();
    hanging.fill(0xFFFFFF, 0.45).roundRect(-3.5, -4, 2.5, 18, 1.2).endFill();
    art.add(hanging, {out.y, -out.x, out.x, out.y, socket.x, socket.y});
    return {socket + out * length, out};
}

}  // namespace kit
