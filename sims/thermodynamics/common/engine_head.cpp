#include "sims/thermodynamics/common/engine_head.h"

#include "common/art.h"
#include "sims/thermodynamics/common/engine_art.h"
#include "sims/thermodynamics/common/engine_cylinder.h"
#include "stage/numbers.h"

namespace kit::engine {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

namespace {

constexpr Colour oil = 0xD0A24C;
constexpr double pipeWall = 5;                     // px: the pipes' walls
constexpr double camBase = 17;                     // px: a cam's radius where it lifts nothing
constexpr double rockerY = -352;                   // px
constexpr double rockerArm = (camX - valveX) / 2;  // px: from its pivot to either end
constexpr double springLength = 32;                // px, the valve closed

// What stands on one side; the other one is its mirror image.
void drawSide(Drawing& art, double pipeEnd) {
    art.line(thin, tone(castIron).edge);
    fillArea(art, insideCase, {79, -306, 16, 10});  // the push rod's shaft
    fillArea(art, insideCase, {79, -252, 16, 184});
    drawRound(art, palette::water, {60, -228, 12, 142}, 5);  // cooling water
    drawRound(art, steel, {halfBore, roofY, 5, 176});        // the cylinder's liner
    for (const double y : {pipeY - halfPipe - pipeWall, pipeY + halfPipe}) {
        drawRound(art, aluminium, {101, y, pipeEnd - 101, pipeWall}, 0, lying);   // the pipe
        drawRound(art, castIron, {101, y < pipeY ? y - 8 : y, 8, 13}, 2, lying);  // and its flange
    }
    drawCasting(art, castIron, "M54 -352 L50 -306 H66 L62 -352 Z");  // the rocker's stand
}

}  // namespace

// --- What stands still

void drawPipes(Drawing& art, const Body& body) {
    const double middle = (body.crankcase - camX) / 2, half = (body.crankcase + camX) / 2;
    art.fill(palette::ink, 0.12).ellipse(middle, 84, half + 81, 6).endFill();  // its shadow
    fillArea(art, behindGas, {-body.left, pipeY - halfPipe, body.left + body.right, 2 * halfPipe});
    fillArea(art, behindGas, {-70, -292, 140, 55});
}

void drawCavities(Drawing& art, const Body& body) {
    fillArea(art, behindGas, {-halfBore, roofY, 2 * halfBore, -70 - roofY});
    fillArea(art, insideCase, {-camX - 70, -70, camX + body.crankcase + 140, 140}, 70);
}

void drawBlock(Drawing& art, const Body& body) {
    // The valves' cover.
    fillArea(art, insideCase, {-97, -372, 194, 70}, 14);
    drawCasting(art, castIron,
                "M-101 -306 V-358 A18 18 0 0 1 -83 -376 H83 A18 18 0 0 1 101 -358 V-306"
                "H94 V-356 A13 13 0 0 0 81 -369 H-81 A13 13 0 0 0 -94 -356 V-306 Z");
    // The crankcase, open to the cylinder, with oil in it.
    const std::string caseEnd = stage::text(body.crankcase),
                      oilEnd = stage::text(body.crankcase + 47);
    drawCasting(art, castIron,
                "M-59 -78 H-87 A78 78 0 0 0 -87 78 H" + caseEnd + " A78 78 0 0 0 " + caseEnd +
                    " -78 H59 V-69 H" + caseEnd + " A69 69 0 0 1 " + caseEnd +
                    " 69 H-87 A69 69 0 0 1 -87 -69 H-59 Z");
    art.fill(oil, 0.75);
    art.path("M-134 51 H" + oilEnd + " A69 69 0 0 1 " + caseEnd +
             " 68.4 H-87 A69 69 0 0 1 -134 51 Z");
    art.endFill();
    // Head and block: above the two channels, and beside the cylinder.
    drawCasting(art, castIron,
                "M-101 -306 H101 V-291 H60 A48 48 0 0 0 12 -243 V-238"
                "H-12 V-243 A48 48 0 0 0 -60 -291 H-101 Z"
                "M-101 -257 H-60 A14 14 0 0 1 -46 -243 V-238 H-54 V-72 H-101 Z"
                "M101 -257 H60 A14 14 0 0 0 46 -243 V-238 H54 V-72 H101 Z");

    Drawing left, right;
    drawSide(left, body.left);
    drawSide(right, body.right);
    art.add(right).add(left, {-1, 0, 0, 1, 0, 0});
}

// --- Below the piston

void drawBelowPiston(Drawing& art) {
    fillArea(art, insideCase, {-halfBore, -10, 2 * halfBore, 132});
}

void drawShadow(Drawing& art) {
    const Rect r{-halfBore, 18, 2 * halfBore, 26};
    art.fill(
        Gradient{.stops = {{0, palette::ink, 0.3}, {1, palette::ink, 0}}, .box = r, .turn = 90});
    art.rect(r.x, r.y, r.width, r.height).endFill();
}

// --- The valve gear

double camLift(double share) {
    constexpr double highest = 9;  // px
    return highest * std::sin(stage::pi / 2 * std::max(share, 0.0));
}

// Turned by `turn` its nose points up.
static void drawCam(Drawing& art, double flank, double turn) {
    std::vector<Point> outline;
    for (int angle = -180; angle < 180; angle += 2) {  // from the nose
        const double toEnd = flank - std::abs(angle);
        if (toEnd < 14 && toEnd > -21) continue;  // straight flanks
        outline.push_back(
            stage::polar(camBase + camLift(toEnd / flank), stage::radians(angle - 90 - turn)));
    }
    const Tone t = tone(palette::accent);
    art.line(edge, t.edge).fill(mix(t.lit, t.shine, 0.25)).polygon(outline).endFill().noLine();
    ball(art, 0, 0, 6, steel);
}

void buildCamWheel(stage::Item& wheel, Point middle, const Cam& cam) {
    wheel.moveTo(middle);
    drawGear(wheel.art, camTeeth, camWheel, cam.firstTooth);
    stage::Item& MCvacka = wheel.add("MCvacka");
    drawCam(MCvacka.art, cam.flank, cam.peak + cam.turn);
    MCvacka.rotation = cam.turn;
}

ValveGear::ValveGear(int frames, Point centre, Side side) : Film(frames, {}, false) {
    moveTo(centre);
    scaleX = side;
    valve.art.line(thin, tone(castIron).edge).fill(shineOf(steel, {-19, -110, 38, 113}));
    valve.art.path("M-2.5 -110 H2.5 V-20 Q3 -8 17 -3 L19 0 V3 H-19 V0 L-17 -3 Q-3 -8 -2.5 -20 Z")
        .endFill();
    drawRound(valve.art, castIron, {-11, -102, 22, 5}, 2, lying);
    spring(valveSpring.art, springLength, 17, 4, 2);
    drawRound(pushRod.art, steel, {-2.5, rockerY, 5, -rockerY - 30});
    drawRound(pushRod.art, steel, {-6, -34, 12, 34 - camBase}, 4);
    drawCasting(rocker.art, aluminium,
                "M-34 -2 Q-34 -6 -29 -6 L-8 -9 H8 L29 -6 Q34 -6 34 -1"
                "Q34 5 29 5 L8 7 H-8 L-29 5 Q-34 4 -34 -2 Z");
    ball(rocker.art, 0, 0, 4.5, palette::steel);

    rocker.moveTo(rockerArm - camX, rockerY);
    pushRod.x = -camX;
    valve.x = valveSpring.x = -valveX;
    pose([this, frames](int frame) {
        const double lift = camLift((frame - 1.0) / (frames - 1));
        pushRod.y = -lift;
        rocker.rotation = stage::degrees(std::asin(lift / rockerArm));
        valve.y = roofY + lift;
        valveSpring.y = roofY - 100 + lift;
        valveSpring.scaleY = 1 - lift / springLength;
    });
}

// --- The gas

namespace {

// The middle of the intake channel, so many px before its valve: up, round the bend, and along the
// pipe.
Point channelAxis(double before) {
    constexpr double upright = 5;                     // px from the valve up to the bend
    constexpr double bend = roofY - pipeY - upright;  // px: its radius
    const double angle = (before - upright) / bend;
    if (angle < 0) return {-valveX, roofY - before};
    if (angle < stage::pi / 2)
        return {-valveX - bend + bend * std::cos(angle), roofY - upright - bend * std::sin(angle)};
    return {-valveX - bend - (before - upright - bend * stage::pi / 2), pipeY};
}

// A place in the cylinder between its roof and the piston.
Point inCylinder(int marker, double crankTurn) {
    constexpr int rowCount = 5, columnCount = 4;
    constexpr double pitch = 24;   // px between the columns
    constexpr double margin = 11;  // px kept free at the roof and at the piston
    const double piston = crankAt(crankTurn).piston - crown;
    const double height = piston - roofY - 2 * margin;
    return {pitch * (marker % columnCount - 1.5),
            roofY + margin + height * (marker / columnCount) / (rowCount - 1)};
}

Point between(Point a, Point b, double share) { return a + (b - a) * share; }

}  // namespace

Point intakePlace(int marker, int frame, const Queue& queue, double crankTurn) {
    const double start = queue.first + queue.spacing * marker,
                 remaining = start - queue.speed * (frame - 1);
    if (remaining > 0) return channelAxis(remaining) + Point{0, 3.0 * (marker * 3 % 5 - 2)};

    const double entry = 1 + start / queue.speed;
    return between(channelAxis(0), inCylinder(pocetPar - 1 - marker, crankTurn),
                   (frame - entry) / (intakeFrames - entry));
}

Point exhaustPlace(int marker, int frame, double crankTurn) {
    constexpr double speed = 7.2;  // px a frame
    constexpr double end = 340;    // px behind the valve: inside the silencer
    // The last one leaves before the valve shuts.
    const double departure = 6 + 1.6 * marker;
    if (frame < departure) {
        const double share = (frame - 1) / (departure - 1);  // of its time until it leaves
        return between(inCylinder(marker, crankTurn), {valveX, roofY}, share * share * share);
    }
    const Point p = channelAxis(std::min(speed * (frame - departure), end));
    return {-p.x, p.y};
}

}  // namespace kit::engine
