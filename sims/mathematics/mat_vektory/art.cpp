#include "sims/mathematics/mat_vektory/art.h"

#include <cmath>

#include "common/arrow.h"
#include "sims/mathematics/mat_vektory/values.h"
#include "stage/formula.h"
#include "stage/palette.h"

namespace mat_vektory {

using stage::Colour;
using stage::Drawing;
using stage::Point;
namespace palette = stage::palette;

// --- The plane

void drawGrid(Drawing& art, bool upright) {
    art.line(0.5, palette::rule);
    const double end = upright ? areaWidth : areaHeight;
    for (double p = std::fmod(upright ? origin.x : origin.y, unit); p <= end; p += unit)
        upright ? art.moveTo(p, 0).lineTo(p, areaHeight) : art.moveTo(0, p).lineTo(areaWidth, p);
}

// From (0, 0), where the axes cross. A mark at every unit, a number at every fifth.
void drawAxis(Drawing& art, bool upright) {
    const double reach = upright ? origin.y : origin.x, end = reach - 6;
    const auto place = [upright](double along, double across) {
        return upright ? Point{across, -along} : Point{along, across};
    };
    const auto line = [&art](Point a, Point b) { art.moveTo(a).lineTo(b); };
    art.line(0.75, palette::softInk);
    for (int n = 1; n * unit < reach; ++n) {
        const double mark = n % 5 ? 1.5 : 3;
        for (const int k : {-n, n}) {
            if (k * unit >= end - 8) continue;
            line(place(k * unit, -mark), place(k * unit, mark));
            if (n % 5) continue;
            const std::string number = k < 0 ? "−" + std::to_string(n) : std::to_string(n);
            const stage::TextFormat format{.size = 10, .colour = palette::softInk};
            const stage::TextSize size = stage::measure(number, format);
            const Point middle = place(k * unit, 0);
            const Point corner = upright ? Point{-size.width - 6, middle.y - size.height / 2}
                                         : Point{middle.x - size.width / 2, 5};
            art.add(stage::outlines(number, format), stage::at(corner));
        }
    }
    kit::arrow(art, place(-reach, 0), place(end, 0), palette::softInk, 1);
    const Point namePlace = upright ? Point{8, -end - 5} : Point{end - 9, -20};
    art.add(stage::formula(upright ? "y" : "x", 14, palette::softInk), stage::at(namePlace));
}

// --- Buttons

void drawButton(Drawing& art, stage::Rect r, Look look, Sign sign) {
    constexpr Colour colours[] = {palette::ink, palette::card, 0xA9B5C1};  // of the sign
    Drawing face, picture;
    if (look == lit)
        face.fill(palette::accent).roundRect(0, 0, r.width, r.height, 8).endFill();
    else
        stage::drawPlainButton(face, r.width, r.height,
                               look == off ? stage::ButtonState::disabled : stage::ButtonState::up);
    sign(picture, colours[look - 1]);
    art.add(face, stage::at(r.x, r.y));
    art.add(picture, stage::at(r.x + r.width / 2, r.y + r.height / 2));
}

namespace {
// Signs show the vector itself strongly, what belongs to it finely.
constexpr double strong = 2, fine = 1.2;

void drawDashes(Drawing& art, Colour colour, std::string_view path) {
    art.line({.width = fine, .colour = colour, .alpha = 0.6, .cap = stage::Cap::flat})
        .path(path)
        .noLine();
}
}  // namespace

void vectorSign(Drawing& art, Colour colour) {
    if (colour == palette::ink) colour = palette::accent;  // the first thing to touch
    kit::arrow(art, {-13, 13}, {9, -9}, colour, 2.5);
    art.line(2.5, colour).path("M8 4 V14 M3 9 H13").noLine();
}

void fromTailSign(Drawing& art, Colour colour) {
    drawDashes(
        art, colour,
        "M-11 -10 h3 m2 0 h3 m2 0 h3 m2 0 h3 m2 0 h2 M11 10 v-3 m0 -2 v-3 m0 -2 v-3 m0 -2 v-3");
    kit::arrow(art, {-11, 10}, {11, -10}, colour, strong);
    kit::arrow(art, {-11, 10}, {12, 10}, colour, fine);
    kit::arrow(art, {-11, 10}, {-11, -11}, colour, fine);
}

void headToTailSign(Drawing& art, Colour colour) {
    kit::arrow(art, {-11, 10}, {11, -10}, colour, strong);
    kit::arrow(art, {-11, 10}, {12, 10}, colour, fine);
    kit::arrow(art, {12, 10}, {12, -10}, colour, fine);
}

void onAxesSign(Drawing& art, Colour colour) {
    art.line(fine * 0.6, colour, 0.7).path("M-12 -13 V13 M-15 10 H14").noLine();
    drawDashes(
        art, colour,
        "M-12 1 h3 m2 0 h3 M-12 -11 h3 m2 0 h3 m2 0 h3 m2 0 h3 m2 0 h3 M-3 10 v-3 m0 -2 v-3 M11 "
        "10 v-3 m0 -2 v-3 m0 -2 v-3 m0 -2 v-3");
    kit::arrow(art, {-3, 1}, {11, -11}, colour, strong);
}

void sumSign(Drawing& art, Colour colour) {
    art.line({.width = 2.5, .colour = colour, .join = stage::Join::mitre});
    art.path("M8 -7 V-10 H-8 L1 0 L-8 10 H8 V7").noLine();
}

void chainSign(Drawing& art, Colour colour) {
    kit::arrow(art, {-13, 9}, {-6, -7}, colour, fine);
    kit::arrow(art, {-6, -7}, {4, -10}, colour, fine);
    kit::arrow(art, {4, -10}, {12, 3}, colour, fine);
    kit::arrow(art, {-13, 9}, {13, 4}, colour, strong);
}

void binSign(Drawing& art, Colour colour) {
    art.line(1.8, colour).path("M-10 -7 H10 M-4 -7 V-11 H4 V-7 M-8 -7 L-6.5 11 H6.5 L8 -7");
    art.line(1.4, colour).path("M-3 -3 L-2.4 7 M3 -3 L2.4 7").noLine();
}

void gridSign(Drawing& art, Colour colour) {
    art.line(1.4, colour)
        .path("M-11 -4 H11 M-11 4 H11 M-4 -11 V11 M4 -11 V11 M-11 -11 H11 V11 H-11 Z")
        .noLine();
}

void drawColourButton(Drawing& surface, Drawing& swatch) {
    constexpr double side = buttonHeight, margin = 6, stripHeight = 5;
    constexpr Colour colours[] = {0xFF0000, 0xFF9900, 0xFFCC00, 0x009900, 0x0099FF, 0x9933CC};
    drawButton(surface, {0, 0, side, side}, ready, [](Drawing&, Colour) {});
    const double width = (side - 2 * margin) / std::size(colours);
    for (double x = margin; const Colour colour : colours) {
        surface.fill(colour).rect(x, side - margin - stripHeight, width, stripHeight).endFill();
        x += width;
    }
    swatch.fill(0)
        .roundRect(margin, margin, side - 2 * margin, side - 2 * margin - stripHeight - 4, 4)
        .endFill();
}

void drawPointer(Drawing& art) {
    constexpr std::string_view arrow = "M0 0 V25 L6 19.5 L10 29 L14.5 27 L10.5 18 H18.5 Z";
    art.fill(palette::ink, 0.2).path(arrow, 2, 2.5).endFill();
    art.line({.width = 1.5, .colour = palette::ink, .join = stage::Join::round})
        .fill(0xFFFFFF)
        .path(arrow)
        .endFill()
        .noLine();
}

}  // namespace mat_vektory
