#include "sims/light/opt_lupa/picture.h"

#include <algorithm>

#include "common/art.h"
#include "sims/light/common/fist.h"
#include "sims/light/common/lens.h"

namespace opt_lupa {

using stage::Drawing;
using stage::Film;
using stage::Gradient;
using stage::Point;
namespace palette = stage::palette;

namespace {

constexpr int pictureCount = 48;       // from the first drop to an empty abdomen again
constexpr Point abdomenStart{0, -18};  // px
constexpr double abdomenTilt = -12;    // degrees
constexpr stage::Colour bodyColour = 0x5B5148, edgeColour = 0x2B2521;

// How full the abdomen is, 0 to 1.
double fullness(int picture) {
    constexpr double full = 34;  // the picture from which it is full
    constexpr double rest = 42;  // and that from which it rests
    if (picture <= rest) return std::min(picture / full, 1.0);
    return (pictureCount - picture) / (pictureCount - rest);
}

void drawLegs(Drawing& art, bool isFar) {
    const double offset = isFar ? 3 : 0;
    art.line(isFar ? 0.7 : 1, isFar ? stage::mix(bodyColour, 0xFFFFFF, 0.25) : edgeColour);
    art.polyline({{6, -18}, {15 + offset, -13}, {22 + offset, 0}, {24 + offset, 0}});
    art.polyline({{3, -17}, {2 + offset, -9}, {8 + offset, 0}, {10 + offset, 0}});
    art.polyline({{0, -18}, {-12 + offset, -24}, {-18 + offset, -1}, {-21 + offset, 0}}).noLine();
}

// From the thorax to its tip.
void drawWing(Drawing& art, Point tip, double alpha) {
    const Point root{3, -21};
    const Point along = tip - root, across{-along.y * 0.28, along.x * 0.28};
    const Point a = root + along * 0.5 + across, b = root + along * 0.6 - across * 1.3;
    art.line(0.6, 0x6C7C88)
        .fill(0xDCEBF5, alpha)
        .moveTo(root)
        .curveTo(a, tip)
        .curveTo(b, root)
        .endFill();
    art.line(0.4, 0x6C7C88, 0.8).moveTo(root).lineTo(tip).noLine();
}

void drawThorax(Drawing& art, int picture) {
    const double tremble = picture % 2 ? 0 : 0.7;  // its far wing never rests
    drawLegs(art, true);
    drawWing(art, {-9 - tremble, -36 + tremble}, 0.7);
    drawWing(art, {0, -mosquitoHeight}, 0.75);
    const kit::Tone t = kit::tone(bodyColour);
    art.line(1.1, edgeColour).moveTo(14, -14).lineTo(17, 0.5);  // the sting
    art.line(0.6, edgeColour).moveTo(14, -18).curveTo(18, -23, 22, -21);
    art.moveTo(14, -18).curveTo(17, -25, 20, -25);
    art.line(0.7, edgeColour)
        .fill(Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                       .box = {-3, -25, 14, 12},
                       .turn = 90})
        .ellipse(4, -19, 6.5, 5.2)
        .endFill()
        .fill(t.lit)
        .circle(12.5, -16.5, 3.4)
        .endFill()
        .noLine();
    art.fill(0xA33B2E).circle(13.3, -17, 1.9).endFill();
    art.fill(0xFFFFFF, 0.8).circle(12.8, -17.7, 0.6).endFill();
    drawLegs(art, false);
}

// Hangs from the thorax at (0, 0); grows with what is in it.
void drawAbdomen(Drawing& art, int picture) {
    const double h = 2.3 + 4.2 * fullness(picture);
    art.line(0.7, edgeColour).fill(0xC9B7A2, 0.9).ellipse(-12, 0, 12.5, h).endFill();
    for (const double x : {-19.0, -15.0, -11.0, -7.0}) {
        const double half = h * std::sqrt(1 - (x + 12) * (x + 12) / (12.5 * 12.5));
        art.line(0.6, edgeColour, 0.7).moveTo(x, -half).curveTo(x - 1.5, 0, x, half);
    }
    art.noLine();
}

void drawBlood(Drawing& art, int picture) {
    const double full = fullness(picture), h = (2.3 + 4.2 * full) * 0.86;
    if (full <= 0) return;
    const double length = 3 + 8.3 * std::min(1.0, 1.6 * full);
    art.fill(0xC0261D, 0.85).ellipse(-1.2 - length, 0, length, h).endFill();
    art.fill(0xFF8A75, 0.5).ellipse(-1.2 - length, -h * 0.45, length * 0.6, h * 0.2).endFill();
}

}  // namespace

Mosquito::Mosquito()
    : Film(pictureCount, drawThorax, false),
      MCzadecek(add<Film>("MCzadecek", pictureCount, drawAbdomen, false)),
      MCkrev(MCzadecek.add<Film>("MCkrev", pictureCount, drawBlood, false)) {
    MCzadecek.moveTo(abdomenStart);
    MCzadecek.rotation = abdomenTilt;
}

void drawMosquito(Drawing& art) {
    constexpr int fed = 24;
    drawThorax(art, fed);
    Drawing abdomen;
    drawAbdomen(abdomen, fed);
    drawBlood(abdomen, fed);
    art.add(abdomen, stage::turnedAt(abdomenStart, stage::radians(abdomenTilt)));
}

void Mosquito::move(bool moves) {
    for (Film* film : films) moves ? film->play() : film->stop();
}

void Mosquito::restart() {
    for (Film* film : films) film->goPlay(1);
}

void drawLyingHand(Drawing& art) {
    const kit::Tone skin = kit::tone(palette::skin), sleeve = kit::tone(palette::accent);
    const auto shape = [&](const char* outline, stage::Colour colour, stage::Colour edge) {
        art.line(kit::edge, edge).fill(colour).path(outline).endFill().noLine();
    };
    const Gradient light{.stops = {{0, stage::mix(skin.lit, skin.shine, 0.35)},
                                   {0.45, skin.lit},
                                   {1, stage::mix(skin.lit, skin.shaded, 0.7)}},
                         .box = {-200, 0, 420, handHeight},
                         .turn = 90};
    shape("M96 16 C134 10 166 28 192 50 C216 70 236 92 236 103 C235 111 224 111 216 107 L160 70 Z",
          skin.shaded, skin.edge);  // the fingers behind
    art.line(kit::edge, skin.edge)
        .fill(light)
        .path(
            "M-190 26 C-140 16 -80 2 -30 0 C5 -1 45 1 78 11 C100 9 120 16 140 30"
            " C165 44 190 66 208 92 C214 102 210 110 200 110 C188 110 182 104 176 98"
            " C160 84 146 76 128 72 C118 86 96 104 70 110 L-130 110 C-160 108 -180 100 -190 94 Z")
        .endFill();
    art.path(
        "M72 15 C80 18 84 24 84 30 M132 31 C139 33 143 38 143 43 M137 29 C144 32 148 36 149 40");
    art.path("M196 80 C206 86 212 98 207 106").noLine();  // a nail
    // The thumb: its ball rises softly from the palm.
    art.fill(Gradient{.stops = {{0, skin.lit, 0}, {1, stage::mix(skin.lit, skin.shine, 0.3)}},
                      .box = {-100, 50, 80, 60}})
        .path(
            "M-100 66 C-60 50 -20 56 20 76 C50 88 84 90 100 97 C109 103 106 110 96 110 L-60 110"
            " C-90 108 -104 90 -100 66 Z")
        .endFill();
    art.line(kit::edge, skin.edge)
        .path("M-84 61 C-50 52 -15 58 20 76 C50 88 84 90 100 97 C109 103 106 110 96 110 L10 110");
    art.path("M82 92 C90 96 100 98 104 104 M14 84 C18 86 20 90 19 94").noLine();
    shape("M-3000 -6 L-176 8 C-164 40 -164 80 -176 112 L-3000 112 Z", palette::accent, sleeve.edge);
    shape("M-198 6 L-176 8 C-164 40 -164 80 -176 112 L-198 112 C-186 80 -186 40 -198 6 Z",
          sleeve.shaded, sleeve.edge);  // its cuff
}

namespace {

constexpr double rim = 0.1;  // of the glass's radius

// To the right of a glass whose middle lies at (0, 0).
Drawing handle(double r) {
    const double neck = r + rim * r;
    Drawing art;
    kit::plate(art, {neck, -0.06 * r, 0.25 * r, 0.12 * r}, 2, palette::brass);
    kit::plate(art, {neck + 0.22 * r, -0.09 * r, 1.15 * r, 0.18 * r}, 0.09 * r, palette::wood);
    return art;
}

void addTurned(Drawing& art, const Drawing& drawing, double degrees) {
    art.add(drawing, stage::turnedAt({}, stage::radians(degrees)));
}

void drawGlass(Drawing& art, double r) {
    const double width = rim * r;
    const kit::Tone brass = kit::tone(palette::brass);
    art.fill(0xBFE3F7, 0.14).circle(0, 0, r).endFill();
    art.line({.width = 0.06 * r, .colour = 0xFFFFFF, .alpha = 0.75})
        .arc(0, 0, 0.84 * r, 195, 250)
        .noLine();
    art.line(width, brass.edge).circle(0, 0, r + width / 2);
    art.line(0.7 * width, brass.lit).circle(0, 0, r + width / 2);
    art.line(0.2 * width, brass.shine).arc(0, 0, r + width / 2, 180, 280).noLine();
}

}  // namespace

void drawHangingMagnifier(Drawing& art, double r) {
    const double pegY = -2.62 * r;
    // A peg in a board on the wall, and the loop that hangs on it.
    kit::plate(art, {-0.95 * r, pegY - 0.2 * r, 1.9 * r, 0.4 * r}, 3, palette::wood);
    art.line(1.5, palette::ink).ellipse(0, (pegY - 2.36 * r) / 2, 0.09 * r, 0.17 * r).noLine();
    kit::ball(art, 0, pegY, 0.1 * r, palette::brass);
    addTurned(art, handle(r), -90);
    drawGlass(art, r);
}

void drawMagnifier(Drawing& art, double r) {
    Drawing held = handle(r), hand;
    const double s = 0.0085 * r;  // of the hand
    // Its sleeve goes on past the edge of every screen.
    hand.line(kit::edge, kit::tone(palette::accent).edge).fill(palette::accent);
    hand.polygon({{80 * s, -23 * s}, {3000, -23 * s}, {3000, 23 * s}, {80 * s, 23 * s}});
    hand.endFill().noLine();
    kit::hand(hand, 100 * s);
    held.add(hand, stage::at((1 + rim + 0.85) * r, 0));
    addTurned(art, held, 20);
    drawGlass(art, r);
}

void drawMagnifierFromSide(Drawing& art, double r) {
    Drawing hand;
    kit::drawFist(hand);
    art.add(hand, stage::at(0, r + 26));
    kit::plate(art, {-5, r + 4, 10, 34}, 4, palette::wood);
    kit::drawLens(art, 2 * r, true);
    for (const double y : {-r - 5, r - 3}) kit::plate(art, {-7, y, 14, 8}, 3, palette::brass);
}

}  // namespace opt_lupa
