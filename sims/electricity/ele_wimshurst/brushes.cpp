// The upper axle and what touches the discs: the brushes on their neutralising rods, and the combs
// that take the charge off.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/device.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

// px
constexpr double axleRadius = 10, hubRadius = 20;          // the axle, the rods' hubs
constexpr double axleEnd = 165, hubFrom = 90, hubTo = 80;  // along the axle
constexpr double rodX = 85;          // a rod, from the middle between the discs
constexpr double brushOffset = 150;  // a brush, from the axle down or up, and to the side
constexpr double brushRoot = 60, brushTip = 42, discFace = 20;  // along the axle
constexpr double rozptylDratu = 8;                              // how far a brush's wires spread
double randomOffset() { return stage::random() * rozptylDratu - rozptylDratu / 2; }

void drawEndFace(Drawing& art, double radius, Colour colour) {
    const kit::Tone t = kit::tone(colour);
    art.line(0.75, t.edge)
        .fill(stage::Gradient{.stops = {{0, t.shine}, {0.5, t.lit}, {1, t.shaded}},
                              .box = {-radius, -radius, 2 * radius, 2 * radius},
                              .turn = 45})
        .circle(0, 0, radius)
        .endFill()
        .noLine();
}

}  // namespace

void Machine::buildBrushes() {
    drawEndFace(MCosaTop0.art, axleRadius, palette::steel);
    // The axle ends there in the front rod's hub.
    drawEndFace(MCosaVysvetleni.art, hubRadius, palette::steel);
    drawEndFace(MCosaVysvetleni.art, axleRadius, palette::brass);
    for (Film* hub : {&MCosaSteracFront, &MCosaSteracBack})
        drawEndFace(hub->art, hubRadius, palette::steel);
    for (const RodEnd& end : rodEnds) {
        drawEndFace(end.brush.MCsterac.art, 4, palette::brass);
        drawEndFace(end.brush.MCsterac2.art, 2, palette::brass);
    }
    for (const Side& side : sides) drawEndFace(side.combEnd.art, 3, palette::steel);
}

void Machine::nastaveni() {
    for (Point& wire : poziceDratu) {
        wire.x = randomOffset();
        wire.y = randomOffset();
    }
}

void Machine::nakresliOsuNahore() {
    view.layAcross(MCosaVysvetleni, {-hubFrom, 0, 0});
    view.layAcross(MCosaTop0, {-axleEnd, 0, 0});
    const struct {
        Item& layer;
        double from, to;  // px along the axle
    } pieces[]{{MCpaprsekOsaTop0, -axleEnd, -160}, {MCpaprsekOsaTop1, -140, -100},
               {MCpaprsekOsaTop2, -80, -40},       {MCpaprsekOsaTop3, -30, -20},
               {MCpaprsekOsaTop4, -10, 10},        {MCpaprsekOsaTop5, 20, 30},
               {MCpaprsekOsaTop6, 40, 80},         {MCpaprsekOsaTop7, 100, 105}};
    for (const auto& [layer, from, to] : pieces)
        drawRod(wiped(layer), {discAxis, axleRadius, from, to});
}

// --- The rods

void Machine::nakresliSterace() {
    for (const RodEnd& end : rodEnds) {
        view.layAcross(end.brush.MCsterac, end.place(brushRoot, brushOffset));
        view.layAcross(end.brush.MCsterac2, end.place(brushTip, brushOffset));
    }
    for (const bool isFront : {false, true}) neutralizujSterace(isFront);
    view.layAcross(MCosaSteracFront, {-hubTo, 0, 0});
    view.layAcross(MCosaSteracBack, {hubTo, 0, 0});
    drawRod(wiped(MCpaprsekOsaSteracFront), {discAxis, hubRadius, -hubFrom, -hubTo});
    drawRod(wiped(MCpaprsekOsaSteracBack), {discAxis, hubRadius, hubFrom, hubTo});
}

void Machine::neutralizujSterace(bool isFront) {
    const Model::Rod& rod = isFront ? model.frontRod : model.backRod;
    if (isFront) {  // its arms on either side of the hub, the nearer one before it
        Item &top = MCpaprsekDrzakSteracFrontTop, &bottom = MCpaprsekDrzakSteracFrontDown;
        const double h = hubRadius * std::sqrt(0.5);
        const bool isNearer = view.depth({-rodX, -h, -h}) < view.depth({-rodX, 0, 0});
        if (isNearer != (scene.indexOf(top) > scene.indexOf(bottom))) scene.swap(top, bottom);
    }
    for (const RodEnd& end : rodEnds) {
        if (end.isFront != isFront) continue;
        drawArm(end, !rod.isCharged() ? uncharged : end.isTop == rod.isTopPositive ? red : blue);
    }
}

void Machine::drawArm(const RodEnd& end, Conductor colour) {
    Drawing& arm = wiped(end.arm);
    for (const auto& [width, shade] : {std::pair{5.0, colour.dark}, {2.0, colour.light}}) {
        arm.line({.width = width, .colour = shade, .cap = stage::Cap::flat});
        line(arm)
            .from(end.place(rodX, hubRadius * std::sqrt(0.5)))
            .to(end.place(rodX, 125))
            .bendTo(end.place(rodX, brushOffset), end.place(brushRoot, brushOffset));
    }

    // The brush's plate, always seen at its full width.
    const double slant = stage::radians(view.UHELXY_Z0);
    const auto platePoint = [&](double towardsDisc, double aside) {
        return end.place(brushRoot - towardsDisc, brushOffset) +
               Point3{0, std::cos(slant), std::sin(slant)} * aside;
    };
    Drawing& pen = wiped(end.brush.MCpaprsekSterac);
    Line plate = line(pen);
    plate.face(colour.light,
               {platePoint(0, 0), platePoint(0, 5), platePoint(12, 5), platePoint(18, 2),
                platePoint(18, -2), platePoint(12, -5), platePoint(0, -5)});
    pen.line(tloustkaCary, barvaTmavsi);
    plate.from(platePoint(0, 5)).to(platePoint(12, 5)).to(platePoint(18, 2));
    plate.from(platePoint(18, -2)).to(platePoint(12, -5)).to(platePoint(0, -5));
}

void Machine::nakreslimeDratky(bool swept) {
    constexpr Colour colours[] = {0xFF6600, 0xFF9900, 0xFFCC00};
    for (const RodEnd& end : rodEnds) {
        Drawing& pen = wiped(end.brush.MCpaprsekSteracDratky);
        for (int k = 0; k < pocetDratu; ++k) {
            Point offset = poziceDratu[k];
            if (swept) {  // away from the axle
                offset.x = randomOffset();
                offset.y = (end.isTop ? -1 : 1) * stage::random() * 2 * rozptylDratu;
            }
            pen.line(0.5, colours[k % 3]);
            line(pen)
                .from(end.place(brushTip, brushOffset))
                .to(end.place(discFace, brushOffset) + Point3{0, offset.x, offset.y});
        }
    }
}

// --- The combs

// The charge that runs through a side of the machine now.
Conductor Machine::colourOf(const Side& side) const {
    if (!model.NABIJIM || model.NABOJ == 0) return uncharged;
    return (model.NABOJ > 0) == (side.sign < 0) ? blue : red;
}

void Machine::nakresliFixSterace() {
    constexpr Colour colours[] = {0xFFCC00, 0xFF6600, 0xFF9900};
    for (const Side& side : sides) {
        const auto point = [&](double x, double y) { return Point3{x, side.sign * y, 0}; };
        Drawing &front = wiped(side.combFront), &outerPiece = wiped(side.combOutside),
                &back = wiped(side.combBack);

        // Three tufts of wires on each arm point at the disc and stop short of it.
        const auto drawTufts = [&](Drawing& pen, double sign) {
            for (int t = 0; t < 3; ++t) {
                const double y = posunStrana + 15 + 19 * t;
                for (int k = 0; k < pocetDratu; ++k) {
                    pen.line(0.5, colours[(k + t + (side.sign < 0 ? 1 : 0)) % 3]);
                    const Point offset = poziceDratu[k];
                    line(pen)
                        .from(point(sign * 42.5, y))
                        .to(point(sign * 29, y) + Point3{0, offset.x, offset.y});
                }
            }
        };
        const Conductor colour = colourOf(side);
        drawTufts(front, -1);
        for (const auto& [width, shade] : {std::pair{6.0, colour.dark}, {4.0, colour.light}}) {
            const stage::LineStyle stroke{.width = width, .colour = shade, .cap = stage::Cap::flat};
            for (Drawing* pen : {&front, &outerPiece, &back}) pen->line(stroke);
            line(front)
                .from(point(-90, 170))
                .to(point(-65, 170))
                .bendTo(point(-45, 170), point(-45, 190))
                .to(point(-45, 260))
                .bendTo(point(-45, 280), point(-25, 280));
            line(outerPiece).from(point(-25, 280)).to(point(25, 280));
            line(back)
                .from(point(25, 280))
                .bendTo(point(45, 280), point(45, 260))
                .to(point(45, 170));
        }
        drawTufts(back, 1);
        view.layAlong(side.combEnd, point(45, 170));
    }
}

}  // namespace ele_wimshurst
