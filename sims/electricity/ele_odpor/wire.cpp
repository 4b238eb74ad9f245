#include "sims/electricity/ele_odpor/wire.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "common/colours.h"

namespace ele_odpor {

namespace {

constexpr double leftX = -1, rightX = 641;  // px: the rows reach a little beyond the scene
constexpr double belowScene = 550;          // px: so far below it an upright phone shows more rows

class Painter {
public:
    Painter(stage::Drawing& pen, const Wire& wire) : pen(pen), wire(wire) {
        // The thinner it is, the lighter, and the paler its outline: lead and tungsten, too, must
        // be seen on the dark mat.
        const kit::HSB c = kit::RGB2HSB(wire.colour);
        const double brightness = std::max<double>(c.brightness, 65 * (1 - strength));
        colour = kit::HSB2RGB(c.hue, c.saturation, brightness);
        dark = kit::HSB2RGB(c.hue, c.saturation, 0.4 * brightness);
        const stage::Colour light = kit::HSB2RGB(c.hue, 0.6 * c.saturation, brightness);
        shades = {{60 / 255.0, colour}, {70 / 255.0, light}, {100 / 255.0, colour}, {1, dark}};
        if (wire.isThin())
            pen.line(wire.turns() > 0 ? 2 * wire.radius : 1, colour);
        else
            pen.line(1, dark, strength);
    }

    // A piece of the row at height y; its end shows as a half ellipse where the wire ends.
    void drawPiece(double from, double to, double y, bool isEnd) {
        const double r = wire.radius;
        if (wire.isThin()) {
            pen.moveTo(from, y).lineTo(to, y);
            return;
        }
        pen.fill({.stops = shades, .box = {from, y, to - from, 2 * r}, .turn = 90});
        pen.moveTo(from, y).lineTo(to, y);
        for (int angle = 270; isEnd && angle <= 450; ++angle) {
            const double a = stage::radians(angle);
            pen.lineTo(to + r / 2 * std::cos(a), y + r + r * std::sin(a));
        }
        pen.lineTo(to, y + 2 * r).lineTo(from, y + 2 * r).lineTo(from, y).endFill();
    }

    void drawCut(double x, double y) {
        if (!wire.isThin())
            pen.fill(colour).ellipse(x, y + wire.radius, wire.radius / 2, wire.radius).endFill();
    }

    // The half ring beside the scene, in which the row at height y turns back into the next one.
    void drawTurn(bool atRight, double y) {
        const double r = wire.isThin() ? 0 : wire.radius;
        const double outer = wire.rowHeight() / 2 + r, inner = wire.rowHeight() / 2 - r;
        // One px over the rows, whose outlines end there.
        const stage::Point centre{atRight ? rightX - 1 : leftX + 1, y + outer};
        const auto point = [&](double radius, double part) {  // from the upper row to the lower one
            const double angle = stage::pi * part, x = radius * std::sin(angle);
            return centre + stage::Point{atRight ? x : -x, -radius * std::cos(angle)};
        };
        const auto drawArc = [&](double radius) {
            std::vector<stage::Point> points;
            for (int i = 0; i <= 24; ++i) points.push_back(point(radius, i / 24.0));
            pen.polyline(points);
        };
        if (wire.isThin()) return drawArc(outer);

        // The light comes from above: what is the upper edge in the one row is the lower in the
        // next.
        const int pieces = std::clamp(int(2 * r), 4, 32);
        pen.noLine();
        for (int i = 0; i < pieces; ++i) {
            const double from = double(i) / pieces, to = (i + 1.0) / pieces,
                         middle = (from + to) / 2;
            // No gap before the next piece.
            const double overlap = std::min(to + 0.1 / pieces, 1.0);
            pen.fill({.kind = stage::Gradient::radial,
                      .stops = across(inner / outer, middle),
                      .box = {centre.x - outer, centre.y - outer, 2 * outer, 2 * outer}});
            pen.polygon({point(outer, from), point(outer, middle), point(outer, overlap),
                         point(inner, overlap), point(inner, middle), point(inner, from)});
            pen.endFill();
        }
        pen.line(1, dark, strength);
        drawArc(outer);
        drawArc(inner);
    }

private:
    // The colour at a part of the wire's thickness, from its upper edge down.
    stage::Colour shadeAt(double x) const {
        for (std::size_t i = 1; i < shades.size(); ++i) {
            if (x < shades[i].at)
                return stage::mix(shades[i - 1].colour, shades[i].colour,
                                  stage::share(x, shades[i - 1].at, shades[i].at));
        }
        return dark;
    }

    // Across the ring, from its inner edge out; `progress`: how far it has come down.
    std::vector<stage::Stop> across(double inner, double progress) const {
        constexpr int steps = 12;
        std::vector<stage::Stop> stops;
        for (int i = 0; i <= steps; ++i) {
            const double x = double(i) / steps;
            stops.push_back(
                {inner + (1 - inner) * x, stage::mix(shadeAt(1 - x), shadeAt(x), progress)});
        }
        return stops;
    }

    stage::Drawing& pen;
    const Wire& wire;
    // 0 as thin as a hair, 1 from 4 px on.
    const double strength = stage::share(wire.radius, 0.5, 4);
    stage::Colour colour, dark;
    std::vector<stage::Stop> shades;  // across the wire, from its upper edge down
};

}  // namespace

double Wire::turns() const {
    const double first = rightX - start;
    return length <= first ? 0 : 1 + std::floor((length - first) / (rightX - leftX));
}

// Rows run to the right and back in turn: each begins where the one before it has ended.
bool drawWire(stage::Drawing& pen, const Wire& wire, double height) {
    Painter painter(pen, wire);
    const double turns = wire.turns();
    if (turns == 0) {
        painter.drawPiece(wire.start, wire.start + wire.length, 0, true);
        painter.drawCut(wire.start, 0);
        return true;
    }
    const auto goesBack = [](double row) { return std::fmod(row, 2) == 1; };
    painter.drawPiece(wire.start, rightX, 0, false);
    painter.drawCut(wire.start, 0);
    for (double i = 1; i < turns; ++i) {
        const double y = i * wire.rowHeight();
        if (y > height + belowScene) return false;
        painter.drawPiece(leftX, rightX, y, false);
        painter.drawTurn(goesBack(i), y - wire.rowHeight());
    }
    const double rest = wire.length - (rightX - wire.start) - (turns - 1) * (rightX - leftX),
                 y = turns * wire.rowHeight();
    if (goesBack(turns)) {
        painter.drawPiece(rightX - rest, rightX, y, false);
        painter.drawCut(rightX - rest, y);
    } else {
        painter.drawPiece(leftX, rest, y, true);
    }
    painter.drawTurn(goesBack(turns), y - wire.rowHeight());
    return (turns - 1) * wire.rowHeight() <= height;
}

}  // namespace ele_odpor
