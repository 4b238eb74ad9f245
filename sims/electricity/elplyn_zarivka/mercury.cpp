#include "sims/electricity/elplyn_zarivka/mercury.h"

#include <cmath>
#include <string>

#include "common/art.h"
#include "sims/electricity/common/ion.h"
#include "stage/formula.h"

namespace elplyn_zarivka {

using stage::Drawing;
using stage::Point;
using stage::share;

namespace {

constexpr Point atom{150, 47};             // px of the view
constexpr double glassX = 302, coat = 8;   // px: the tube's wall, and what coats it inside
constexpr double shells[] = {16, 25, 36};  // px; the last one is free as a rule

Point onShell(double radius, double angle) { return atom + stage::polar(radius, angle); }

void drawElectron(Drawing& art, Point p) {
    Drawing e;
    kit::freeElectron(e, 0, 0);
    art.add(e, {1.2, 0, 0, 1.2, p.x, p.y});
}

void drawPhoton(Drawing& art, Point from, double frame) {
    art.line(2.5, 0xB884FF);
    for (int i = 0; i <= 36; ++i) {
        const double x = -i;
        const double y = 7 * std::sin(i * stage::pi / 36) * std::sin((i + frame) * 0.7);
        i ? art.lineTo(from.x + x, from.y + y) : art.moveTo(from);
    }
    art.noLine();
    art.fill(0xB884FF).polygon(
        {{from.x + 9, from.y}, {from.x - 2, from.y - 5}, {from.x - 2, from.y + 5}});
    art.endFill();
}

// The tube's glass with its coat, which turns the atom's invisible light into white.
void drawWall(Drawing& art, double glow) {
    art.fill(0x8FB3C7, 0.45).rect(glassX, 0, 9, view.height).endFill();
    art.fill(stage::mix(0x93A1AE, 0xFFFFFF, glow)).rect(glassX - coat, 0, coat, view.height);
    art.endFill();
    if (glow == 0) return;
    constexpr double r = 46;  // px
    art.fill(stage::Gradient{.kind = stage::Gradient::radial,
                             .stops = {{0, 0xFFFFFF, 0.9 * glow}, {1, 0xF2FAFF, 0}},
                             .box = {glassX - r, atom.y - r, 2 * r, 2 * r}});
    art.circle(glassX, atom.y, r).endFill();
}

}  // namespace

void drawAtom(Drawing& art, const Collision& collision, int frame) {
    const bool isAtRest = frame > collision.dark;
    const double frontX =
        atom.x + 30 + 6.5 * (frame - collision.fall - 2);  // px: the light's front
    const bool hasArrived = frontX > glassX - coat - 9;
    drawWall(art,
             hasArrived && !isAtRest ? 1 - share(frame, collision.dark - 8, collision.dark) : 0);
    art.line(1, 0x6F8598, 0.8);
    for (const double r : shells) art.circle(atom, r);
    art.noLine();
    kit::ball(art, atom.x, atom.y, 11, 0xE2604F);
    const double width = stage::formulaWidth("[Hg]", 12);
    art.add(stage::formula("[Hg]", 12, 0xFFFFFF), stage::at(atom.x - width / 2, atom.y - 7.5));
    for (int i = 0; i < 4; ++i)
        drawElectron(art, onShell(shells[0], 0.09 * frame + i * stage::pi / 2));

    // The outer electron waits where the other one will strike.
    const double angle = collision.fromAbove ? -stage::pi * 0.75 : stage::pi;
    const double lift = isAtRest ? 0
                                 : share(frame, collision.strike, collision.strike + 6) -
                                       share(frame, collision.fall, collision.fall + 5);
    const double radius = shells[1] + (shells[2] - shells[1]) * lift;
    drawElectron(art, onShell(radius, angle));
    if (isAtRest) return;

    const Point place = onShell(shells[1] + 11, angle),
                from{-10, collision.fromAbove ? -8.0 : atom.y};
    const double flight = share(frame, 1, collision.strike),
                 rebound = share(frame, collision.strike, collision.strike + 34);
    if (flight < 1)
        drawElectron(art, from + (place - from) * flight);
    else if (rebound < 1)
        drawElectron(art, place + Point{-70, collision.fromAbove ? 90.0 : 70.0} * rebound);
    if (frame > collision.fall + 2 && !hasArrived) drawPhoton(art, {frontX, atom.y}, frame);
}

// --- The spectroscope: an instrument whose screen is dark until the lamp burns

namespace {

constexpr stage::Rect spectroscope{384, 240, 244, 150};
constexpr stage::Rect screen{396, 252, 220, 90};

double onScreen(double nm) {
    constexpr double from = 390, to = 710;  // nm
    return screen.x + screen.width * share(nm, from, to);
}

}  // namespace

void drawSpectroscope(Drawing& art) {
    constexpr stage::Colour digitColour = 0xDCE6EE;
    constexpr double letterSize = 14;
    kit::shadow(art, {spectroscope.x + spectroscope.width / 2, spectroscope.bottom()},
                spectroscope.width);
    kit::plate(art, spectroscope, 10, 0x4A5663);
    art.line(1, 0x1B232B).fill(0x0B0F14);
    art.rect(screen.x, screen.y, screen.width, screen.height).endFill();
    art.line(1, digitColour);
    for (int nm = 400; nm <= 700; nm += 50) {
        const double length = nm % 100 == 0 ? 6 : 3;
        art.moveTo(onScreen(nm), screen.bottom() + 1)
            .lineTo(onScreen(nm), screen.bottom() + 1 + length);
    }
    art.noLine();
    for (int nm = 400; nm <= 700; nm += 100) {
        const std::string number = std::to_string(nm);
        art.add(stage::formula(number, letterSize, digitColour),
                stage::at(onScreen(nm) - stage::formulaWidth(number, letterSize) / 2,
                          screen.bottom() + 9));
    }
    const double width = stage::formulaWidth("lambda [(nm)]", letterSize);
    art.add(stage::formula("lambda [(nm)]", letterSize, digitColour),
            stage::at(onScreen(550) - width / 2, screen.bottom() + 26));
}

// The lines of mercury on the glow of what coats the tube.
void drawSpectrum(Drawing& art) {
    art.fill(stage::Gradient{.stops = {{0, 0x2A0845, 0.7},
                                       {0.15, 0x2B2BFF, 0.55},
                                       {0.32, 0x00B7D8, 0.45},
                                       {0.5, 0x2FD84A, 0.55},
                                       {0.62, 0xF4E12E, 0.6},
                                       {0.72, 0xFF8A1E, 0.6},
                                       {0.85, 0xE0261B, 0.45},
                                       {1, 0x4A0505, 0.4}},
                             .box = screen});
    art.rect(screen.x, screen.y, screen.width, screen.height).endFill();
    const struct {
        double nm, width;
        stage::Colour colour;
    } lines[] = {{404.7, 2, 0x9A5CFF},
                 {435.8, 4, 0x5A6BFF},
                 {546.1, 5, 0x6BFF5A},
                 {578, 3, 0xFFE94A},
                 {611, 4, 0xFF7A2E}};
    for (const auto& line : lines) {
        art.line({.width = line.width, .colour = line.colour, .cap = stage::Cap::flat});
        art.moveTo(onScreen(line.nm), screen.y).lineTo(onScreen(line.nm), screen.bottom());
    }
    art.noLine();
}

}  // namespace elplyn_zarivka
