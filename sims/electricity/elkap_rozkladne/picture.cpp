#include "sims/electricity/elkap_rozkladne/picture.h"

#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/axis.h"
#include "common/handle.h"
#include "stage/formula.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace elkap_rozkladne {

using stage::Drawing;
using stage::Point;
using stage::smooth;
namespace palette = stage::palette;

namespace {

void writeFormula(Drawing& art, const char* formula, double size, stage::Colour colour,
                  Point middle) {
    const double width = stage::formulaWidth(formula, size);
    art.add(stage::formula(formula, size, colour),
            stage::at(middle.x - width / 2, middle.y - 0.6 * size));
}

}  // namespace

// --- Rheostat

void drawRheostat(Drawing& art) {
    const double slope = std::tan(stage::radians(uhelJezdec));
    const auto y = [slope](double x, double above) { return slope * (x - 20) + above; };
    const auto addStrip = [&](double from, double to, double top, double bottom) {
        art.polygon(
            {{from, y(from, top)}, {to, y(to, top)}, {to, y(to, bottom)}, {from, y(from, bottom)}});
    };
    // The winding on its tube, between two ends that carry the rail.
    art.fill(stage::Gradient{.stops = {{0, 0xE2965C}, {0.35, 0xC9773F}, {1, 0x6E3B1C}},
                             .box = {0, 0, 140, 30},
                             .turn = 90});
    addStrip(8, 132, -1, 23);
    art.endFill();
    art.line(0.8, 0x5A2F16, 0.75);
    for (double x = 10; x <= 131; x += 3) art.moveTo(x, y(x, -1)).lineTo(x, y(x, 23));
    art.noLine();
    for (const double x : {2.0, 130.0}) kit::plate(art, {x, y(x, -19), 8, 49}, 2, 0x55616E);
    art.line(4, 0x6D7985).moveTo(8, y(8, -13.1)).lineTo(132, y(132, -13.1));
    art.line(1.5, 0xE9EEF2).moveTo(8, y(8, -14)).lineTo(132, y(132, -14)).noLine();
    for (const Point p : {railTerminal, windingTerminal})
        kit::ball(art, p.x, p.y, 4, palette::brass);
}

void drawContact(Drawing& art) {
    kit::plate(art, {-7, -5, 14, 10}, 2, palette::brass);
    art.line(0.75, 0x7A5A1E).fill(palette::brass).polygon({{-4, 5}, {4, 5}, {1.5, 13}, {-1.5, 13}});
    art.endFill().noLine();
}

void drawHandle(Drawing& art, int frame) {
    // A finger may take it by the contact below, too.
    kit::handle(art, kit::Ways::aside,
                {.middle = {0, -9}, .size = frame == 1 ? 28 : 31.0, .finger = 44});
}

// --- Ammeter

namespace {

constexpr double maxTurn = 48;  // degrees of the needle to either side

// The needle rests until a current flows.
double needleTurn(int frame) {
    const double share = double(frame - currentStart) / (frameCount - currentStart);
    return -maxTurn + 2 * maxTurn * std::max(0.0, share);
}

void drawTurned(Drawing& art, const Drawing& piece, double degrees) {
    art.add(piece, stage::turnedAt({}, stage::radians(degrees)));
}

}  // namespace

void drawAmmeter(Drawing& art) {
    const stage::Rect r = ammeter;
    kit::plate(art, r, 9, 0x4A5A6B);
    art.fill(0xFDFDFB).roundRect(r.x + 5, r.y + 5, r.width - 10, r.height - 10, 5).endFill();
    art.line(1.25, palette::ink);
    for (int i = 0; i <= 8; ++i) {
        const double a = stage::radians(-maxTurn + maxTurn * i / 4), from = i % 4 ? 47 : 43;
        art.moveTo(from * std::sin(a), -from * std::cos(a))
            .lineTo(51 * std::sin(a), -51 * std::cos(a));
    }
    art.noLine();
    writeFormula(art, "[A]", 15, palette::ink, {44, -8});
}

void drawMagnet(Drawing& art, int look) {
    const char* const left = "M-34-14H-17V4A17 17 0 0 0 0 21V38A34 34 0 0 1-34 4Z";
    const char* const right = "M34-14H17V4A17 17 0 0 1 0 21V38A34 34 0 0 0 34 4Z";
    if (look == 1) {
        art.line(1, 0x7A1F1B).fill(0xD8403A).path(left).endFill();
        art.line(1, 0x1C3F7A).fill(0x3F7FDD).path(right).endFill().noLine();
        writeFormula(art, "[N]", 13, 0xFFFFFF, {-25.5, -2});
        writeFormula(art, "[S]", 13, 0xFFFFFF, {25.5, -2});
        return;
    }
    art.line(1, 0xD8403A).fill(0xD8403A, 0.12).path(left).endFill();
    art.line(1, 0x3F7FDD).fill(0x3F7FDD, 0.12).path(right).endFill().noLine();
    for (const double y : {-9.0, 0.0, 9.0}) kit::arrow(art, {-17, y}, {17, y}, palette::field, 1);
}

void drawNeedle(Drawing& art, int frame) {
    Drawing needle;
    needle.line(2, palette::halt).moveTo(0, 6).lineTo(0, -46).noLine();
    drawTurned(art, needle, needleTurn(frame));
    kit::ball(art, 0, 0, 3, palette::steel);
}

void drawCoil(Drawing& art, int frame) {
    Drawing coil;
    for (const double r : {0.0, 1.8, 3.6}) {
        coil.line(1.1, r == 1.8 ? 0xE5A070 : palette::copper)
            .roundRect(-10 + r, -13 + r, 20 - 2 * r, 26 - 2 * r, 2)
            .noLine();
    }
    drawTurned(art, coil, needleTurn(frame));
}

// The spring's outer end is held, its inner one turns with the axle: it winds itself up.
void drawSpring(Drawing& art, int frame) {
    const double endAngle = stage::radians(needleTurn(frame) + maxTurn) + 4 * stage::pi;
    art.line(0.9, 0x3B6EA5);
    for (int i = 0; i <= 60; ++i) {
        const double share = i / 60.0;
        const double a = share * endAngle;
        const double r = 9 - 6 * share;
        const Point p = stage::polar(r, a);
        i ? art.lineTo(p) : art.moveTo(p);
    }
    art.noLine();
}

// --- Graph

namespace {

constexpr stage::Colour voltageColour = palette::halt, currentColour = palette::accent;
constexpr Point origin{26, 158};
constexpr double graphWidth = 104, graphHeight = 118;  // px at the last frame

Point graphPoint(double frame) {
    const double current = std::max(0.0, (frame - currentStart) / (frameCount - currentStart));
    return origin + Point{graphWidth * frame / frameCount, -graphHeight * current};
}

}  // namespace

void drawAxes(Drawing& art) {
    kit::card(art, graph);
    kit::axis(art, origin, {142, origin.y}, "U [(V)]", 13, voltageColour);
    kit::axis(art, origin, {origin.x, 14}, "I [(A)]", 13, currentColour);
}

void drawGraph(Drawing& art, int frame) {
    const double reached = frame == 1 ? 0 : frame;
    const Point point = graphPoint(reached);
    const bool flows = reached > currentStart;
    const Point knee = graphPoint(currentStart);
    if (flows) {
        writeFormula(art, "U_r", 13, voltageColour, {knee.x, origin.y + 14});
        art.line(1, palette::ink).moveTo(knee.x, origin.y - 3).lineTo(knee.x, origin.y + 3);
    }
    art.line(2.5, currentColour).moveTo(origin);
    if (flows) art.lineTo(knee);
    art.lineTo(point).noLine();
    kit::ball(art, point.x, point.y, 4.5, currentColour);
}

// --- Reactions

namespace {

constexpr stage::Colour oxygen = 0xE2483F, hydrogen = 0xDCE6EE;
constexpr double oxygenRadius = 10, hydrogenRadius = 6.5;
constexpr double electrodeWidth = 20;  // px
constexpr double middleX = viewRoom.width / 2;

Point between(Point a, Point b, double share) { return a + (b - a) * share; }

void drawHydrogenIon(Drawing& art, Point p) {
    kit::ball(art, p.x, p.y, hydrogenRadius, hydrogen);
    art.line(1.4, palette::halt).moveTo(p.x - 3, p.y).lineTo(p.x + 3, p.y);
    art.moveTo(p.x, p.y - 3).lineTo(p.x, p.y + 3).noLine();
}

void drawElectron(Drawing& art, Point p) {
    kit::ball(art, p.x, p.y, 3.8, palette::accent);
    art.line(1, 0xFFFFFF).moveTo(p.x - 2, p.y).lineTo(p.x + 2, p.y).noLine();
}

void drawMolecule(Drawing& art, Point p, double r, stage::Colour colour) {
    kit::ball(art, p.x - 0.75 * r, p.y, r, colour);
    kit::ball(art, p.x + 0.75 * r, p.y, r, colour);
}

}  // namespace

void drawWaterMolecule(Drawing& art, Point p, double turn) {
    for (const double angle : {turn - 52, turn + 52}) {
        const double a = stage::radians(angle);
        kit::ball(art, p.x + 11 * std::cos(a), p.y + 11 * std::sin(a), hydrogenRadius, hydrogen);
    }
    kit::ball(art, p.x, p.y, oxygenRadius, oxygen);
}

void drawWater(Drawing& art) {
    const stage::Rect r = viewRoom;
    art.line(1, palette::rule).fill(0xD9EEFB).roundRect(r.x, r.y, r.width, r.height, 10).endFill();
    art.noLine();
}

void drawElectrode(Drawing& art, bool isAnode) {
    const double x = isAnode ? 4 : viewRoom.width - 4 - electrodeWidth;
    kit::plate(art, {x, 8, electrodeWidth, viewRoom.height - 16}, 4, 0x9AA5AF);
    writeFormula(art, isAnode ? "[+]" : "[-]", 24, isAnode ? palette::halt : palette::ink,
                 {x + electrodeWidth / 2, viewRoom.height / 2 - 3});
}

// 2 H2O -> O2 + 4 H+ + 4 e-: the electrons go into the anode, the ions across to the cathode.
void drawAnodeReaction(Drawing& art, int frame, double y) {
    const double t = double(frame - 1) / celkemLupa;
    const Point atElectrode[] = {{electrodeWidth + 18, y - 11}, {electrodeWidth + 18, y + 11}};
    constexpr double splitTime = 0.35;
    if (t < splitTime) {
        for (int i : {0, 1}) {
            const Point from{middleX - 14, i ? viewRoom.bottom() + 18 : viewRoom.y - 18};
            drawWaterMolecule(art, between(from, atElectrode[i], smooth(t, 0, splitTime)),
                              (i ? 60 : -60) * (1 - smooth(t, 0, splitTime)));
        }
        return;
    }
    for (int i = 0; i < 4; ++i) {
        const double a = stage::radians(i % 2 ? 52 : -52);
        const Point from = atElectrode[i / 2] + stage::polar(11, a);
        const double electronWay = smooth(t, splitTime, 0.5);
        if (electronWay < 1)
            drawElectron(art, between(from, {electrodeWidth / 2, from.y}, electronWay));
        drawHydrogenIon(art, between(from, {middleX, y - 24 + 16.0 * i}, smooth(t, splitTime, 1)));
    }
    const double joining = smooth(t, splitTime, 0.5), risen = (y + 30) * smooth(t, 0.5, 1.05);
    const Point middle{electrodeWidth + 26, y - risen};
    for (int i : {0, 1}) {
        const Point atom = between(atElectrode[i], middle + Point{i ? 7.5 : -7.5, 0}, joining);
        kit::ball(art, atom.x, joining < 1 ? atom.y : middle.y, oxygenRadius, oxygen);
    }
}

// 2 H+ + 2 e- -> H2: a half of what the equation says, and twice as often.
void drawCathodeReaction(Drawing& art, int frame, double y) {
    const double t = double(frame - 1) / celkemLupa;
    constexpr double meetingTime = 0.5;
    const double edgeX = viewRoom.width - electrodeWidth - 4;
    const Point target{edgeX - 14, y};
    if (t < meetingTime) {
        for (int i : {0, 1}) {
            const double side = i ? 1 : -1;
            const Point atElectrode = target + Point{0, 6.5 * side};
            drawHydrogenIon(art, between({middleX, y + 8 * side}, atElectrode, smooth(t, 0, 0.45)));
            if (t > 0.3)
                drawElectron(art, between({edgeX + electrodeWidth / 2, y + 14 * side},
                                          atElectrode + Point{4, 0}, smooth(t, 0.3, meetingTime)));
        }
        return;
    }
    drawMolecule(art, {target.x - 2, y - (y + 20) * smooth(t, meetingTime, 1.05)}, hydrogenRadius,
                 hydrogen);
    // The anode frees four ions at a time: the lower two wait a quarter of the film for their turn.
    if (t >= 0.75 && y > viewRoom.height / 2) {
        for (const double side : {-1.0, 1.0}) drawHydrogenIon(art, {middleX, y + 8 * side});
    }
}

void drawSplitting(Drawing& art) {
    art.fill(0xFFFFFF)
        .roundRect(viewRoom.x, viewRoom.y, viewRoom.width, viewRoom.height, 10)
        .endFill();
    kit::card(art, viewRoom);
    const double y = 66;
    drawWaterMolecule(art, {34, y - 22}, 90);
    drawWaterMolecule(art, {34, y + 22}, 90);
    kit::arrow(art, {66, y}, {108, y}, palette::ink, 2.5);
    drawMolecule(art, {140, y - 18}, hydrogenRadius, hydrogen);
    drawMolecule(art, {140, y + 18}, hydrogenRadius, hydrogen);
    writeFormula(art, "[+]", 20, palette::ink, {172, y});
    drawMolecule(art, {209, y}, oxygenRadius, oxygen);
    writeFormula(art, "2 [H_2O] -> 2 [H_2] + [O_2]", 20, palette::ink, {viewRoom.width / 2, 146});
}

void drawEquations(Drawing& art, const stage::Rect& r) {
    kit::card(art, r);
    const double y = r.y + r.height / 2;
    const auto addEquation = [&](const char* sign, stage::Colour colour, const char* formula,
                                 double x) {
        art.fill(colour).circle(x, y, 9).endFill();
        writeFormula(art, sign, 16, 0xFFFFFF, {x, y - 1});
        art.add(stage::formula(formula, 15, palette::ink), stage::at(x + 16, y - 9));
    };
    addEquation("[+]", palette::halt, "2 [H_2O] -> [O_2] + 4 [H^+] + 4 [e^-]", r.x + 18);
    addEquation("[-]", palette::ink, "4 [H^+] + 4 [e^-] -> 2 [H_2]", r.x + 0.57 * r.width);
}

}  // namespace elkap_rozkladne
