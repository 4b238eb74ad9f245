// The upper axle and what touches the discs: the brushes on their neutralising rods, and the combs
// that take the charge off.
#include "common/art.h"
#include "sims/electricity/ele_wimshurst/machine.h"
#include "stage/device.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
using stage::Item;
namespace palette = stage::palette;

namespace {

// px
constexpr double axleRadius = 10, hubRadius = 20;          // the axle, the rods' hubs
constexpr double axleEnd = 165, hubFrom = 90, hubTo = 80;  // along the axle
constexpr double rodX = 85;          // a rod, from the middle between the discs
constexpr double brushOffset = 150;  // a brush, from the axle down or up, and to the side
constexpr double brushRoot = 60, brushTip = 42, discFace = 20;  // along the axle
constexpr double rozptylDratu = 8;                              // that a brush's wires spread

struct Piece {
    const char* layer;
    double from, to;
};
constexpr Piece axlePieces[] = {{"MCpaprsekOsaTop0", -165, -160}, {"MCpaprsekOsaTop1", -140, -100},
                                {"MCpaprsekOsaTop2", -80, -40},   {"MCpaprsekOsaTop3", -30, -20},
                                {"MCpaprsekOsaTop4", -10, 10},    {"MCpaprsekOsaTop5", 20, 30},
                                {"MCpaprsekOsaTop6", 40, 80},     {"MCpaprsekOsaTop7", 100, 105}};

// The end of one rod: on which disc, at which end, and where it stands.
struct RodEnd {
    std::string name;
    double x, y, z;  // signs
};
RodEnd rodEnd(bool isFront, bool isTop) {
    return {std::string(isFront ? "Front" : "Back") + (isTop ? "Top" : "Down"),
            isFront ? -1.0 : 1.0, isFront == isTop ? -1.0 : 1.0, isTop ? -1.0 : 1.0};
}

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
    drawEndFace(layer("MCosaTop0").art, axleRadius, palette::steel);
    // The axle ends there in the front rod's hub.
    drawEndFace(layer("MCosaVysvetleni").art, hubRadius, palette::steel);
    drawEndFace(layer("MCosaVysvetleni").art, axleRadius, palette::brass);
    for (const char* endFace : {"MCosaSteracFront", "MCosaSteracBack"})
        drawEndFace(layer(endFace).art, hubRadius, palette::steel);
    for (const bool isFront : {false, true}) {
        for (const bool isTop : {false, true}) {
            const std::string name = "MCsterac" + rodEnd(isFront, isTop).name;
            drawEndFace(layer(name).art, 4, palette::brass);
            drawEndFace(layer(name + "2").art, 2, palette::brass);
        }
    }
    for (const char* combEnd : {"MCkonecSteracL", "MCkonecSteracR"})
        drawEndFace(layer(combEnd).art, 3, palette::steel);
}

void Machine::nastaveni() {
    const auto randomOffset = [] { return stage::random() * rozptylDratu - rozptylDratu / 2; };
    for (Point& wire : poziceDratu) {
        wire.x = randomOffset();
        wire.y = randomOffset();
    }
}

void Machine::nakresliOsuNahore() {
    view.layAcross(layer("MCosaVysvetleni"), {-hubFrom, 0, 0});
    view.layAcross(layer("MCosaTop0"), {-axleEnd, 0, 0});
    for (const auto& [name, from, to] : axlePieces)
        drawRod(wiped(name), view, {discAxis, axleRadius, from, to}, barvaOsa, barvaOsa);
}

// --- The rods

void Machine::nakresliSterace() {
    for (const bool isFront : {false, true}) {
        for (const bool isTop : {true, false}) {
            const auto [name, x, y, z] = rodEnd(isFront, isTop);
            const auto place = [x = x, y = y, z = z](double depth) {
                return Point3{x * depth, y * brushOffset, z * brushOffset};
            };
            view.layAcross(layer("MCsterac" + name), place(brushRoot));
            view.layAcross(layer("MCsterac" + name + "2"), place(brushTip));
        }
        neutralizujSterace(isFront);
    }
    view.layAcross(layer("MCosaSteracFront"), {-hubTo, 0, 0});
    view.layAcross(layer("MCosaSteracBack"), {hubTo, 0, 0});
    drawRod(wiped("MCpaprsekOsaSteracFront"), view, {discAxis, hubRadius, -hubFrom, -hubTo},
            barvaOsa, barvaOsa);
    drawRod(wiped("MCpaprsekOsaSteracBack"), view, {discAxis, hubRadius, hubFrom, hubTo}, barvaOsa,
            barvaOsa);
}

void Machine::neutralizujSterace(bool isFront) {
    const Model::Rod& rod = isFront ? model.frontRod : model.backRod;
    const auto colour = [&](bool isTop) {
        if (!rod.isCharged()) return uncharged;
        return isTop == rod.isTopPositive ? red : blue;
    };
    if (isFront) {  // its arms on either side of the hub, the nearer one before it
        Item &top = layer("MCpaprsekDrzakSteracFrontTop"),
             &bottom = layer("MCpaprsekDrzakSteracFrontDown");
        const double h = hubRadius * std::sqrt(0.5);
        const bool isNearer = view.depth({-rodX, -h, -h}) < view.depth({-rodX, 0, 0});
        if (isNearer != (scene.indexOf(top) > scene.indexOf(bottom))) scene.swap(top, bottom);
    }
    for (const bool isTop : {true, false}) drawArm(isFront, isTop, colour(isTop));
}

void Machine::drawArm(bool isFront, bool isTop, Conductor colour) {
    const auto [name, x, y, z] = rodEnd(isFront, isTop);
    const auto point = [x = x, y = y, z = z](double depth, double r) {
        return Point3{x * depth, y * r, z * r};
    };

    Drawing& arm = wiped("MCpaprsekDrzakSterac" + name);
    for (const auto& [width, shade] : {std::pair{5.0, colour.dark}, {2.0, colour.light}}) {
        arm.line({.width = width, .colour = shade, .cap = stage::Cap::flat});
        line(arm)
            .from(point(rodX, hubRadius * std::sqrt(0.5)))
            .to(point(rodX, 125))
            .bendTo(point(rodX, brushOffset), point(brushRoot, brushOffset));
    }

    // The brush's plate, always seen at its full width.
    const double slant = stage::radians(view.UHELXY_Z0);
    const auto platePoint = [&](double towardsDisc, double aside) {
        return point(brushRoot - towardsDisc, brushOffset) +
               Point3{0, std::cos(slant), std::sin(slant)} * aside;
    };
    Drawing& pen = wiped("MCpaprsekSterac" + name);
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
    for (const bool isFront : {false, true}) {
        for (const bool isTop : {false, true}) {
            const auto [name, x, y, z] = rodEnd(isFront, isTop);
            Drawing& pen = wiped("MCpaprsekSterac" + name + "Dratky");
            for (int k = 0; k < pocetDratu; ++k) {
                Point offset = poziceDratu[k];
                if (swept) {  // away from the axle
                    offset.x = stage::random() * rozptylDratu - rozptylDratu / 2;
                    offset.y = z * stage::random() * 2 * rozptylDratu;
                }
                pen.line(0.5, colours[k % 3]);
                line(pen)
                    .from({x * brushTip, y * brushOffset, z * brushOffset})
                    .to({x * discFace, y * brushOffset + offset.x, z * brushOffset + offset.y});
            }
        }
    }
}

// --- The combs

// What a side of the machine shows in the step in which charge runs through it.
Conductor Machine::colourOf(const Side& side) const {
    if (!model.NABIJIM || model.NABOJ == 0) return uncharged;
    return (model.NABOJ > 0) == (side.sign < 0) ? blue : red;
}

void Machine::nakresliFixSterace() {
    constexpr Colour colours[] = {0xFFCC00, 0xFF6600, 0xFF9900};
    for (const Side& side : sides) {
        const auto point = [&](double x, double y) { return Point3{x, side.sign * y, 0}; };
        const std::string name = std::string("MCpaprsekFixSterac") + side.name;
        Drawing &front = wiped(name + "1"), &outerPiece = wiped(name + "S"),
                &back = wiped(name + "2");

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
        view.layAlong(layer(std::string("MCkonecSterac") + side.L), point(45, 170));
    }
}

}  // namespace ele_wimshurst
