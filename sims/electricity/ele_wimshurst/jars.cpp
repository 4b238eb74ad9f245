// The two Leyden jars and the rods that lead into them. Explained, they are cut open: one sees the
// charge inside, the opposite one outside, and the strip that joins the two outsides.
#include <algorithm>

#include "common/art.h"
#include "common/colours.h"
#include "sims/electricity/ele_wimshurst/machine.h"

namespace ele_wimshurst {

using stage::Colour;
using stage::Drawing;
namespace palette = stage::palette;

namespace {

// px: heights from the lower edge of the crossbar down to the jar's bottom, and radii
constexpr double underCrossbar = 25, lid = 110, coatingTop = 200, fillTop = 210, bottom = 400;
constexpr double glassRadius = 56, innerRadius = 50;

constexpr Colour metal = 0x666666;  // the edges of bare foil
constexpr Colour glassLight = 0xDCE8F0;
const kit::Tone lidWood = kit::tone(0x874213);

// The wall between two heights: its near half, or the far one seen from inside.
void drawWall(Drawing& pen, const MachineView& view, double y, double r, double from, double to,
              bool isNear) {
    const double start = -view.otoceniZ, sign = isNear ? 1 : -1;
    std::vector<Point> points;
    const int steps = halfTurnSteps(r);
    for (int i = 0; i <= steps; ++i) {
        const double angle = stage::radians(start + sign * 180 * i / steps);
        points.push_back(view.onLayer({jarX + r * std::cos(angle), y + r * std::sin(angle), from}));
    }
    const Point down = view.POSUN_Y * (to - from);
    for (std::size_t i = points.size(); i-- > 0;) points.push_back(points[i] + down);
    pen.polygon(points);
}

stage::Gradient sheen(const MachineView& view, double y, Colour edge, Colour light = 0xFFFFFF) {
    const Point axis = view.onLayer({jarX, y, lid});
    return {.stops = {{0, edge}, {0.36, light}, {1, edge}}, .box = {axis.x - 50, axis.y, 100, 405}};
}

// --- Flat art, lying: its x axis to the back, its y axis to the right

void drawCircle(Drawing& art, double radius, Colour colour, double alpha = 1) {
    art.fill(colour, alpha).circle(0, 0, radius).endFill();
}

// The lid, which holds the rod.
void drawLid(Drawing& art, int frame) {
    if (frame == 3) {
        art.line(1, glassLight, 0.7).circle(0, 0, glassRadius);
        return;
    }
    art.line(1, lidWood.edge).fill(lidWood.lit).circle(0, 0, glassRadius + 1).endFill();
    art.line(1, lidWood.shine, 0.5).circle(0, 0, glassRadius - 6).noLine();
    art.line(0.75, 0x7A5A1C).fill(palette::brass).circle(0, 0, 10).endFill().noLine();
}

// The foil that fills the jar, where the rod dips in.
void drawFill(Drawing& art, int frame) {
    if (frame == 3) {
        art.line(tloustkaCary, barvaOsa).circle(0, 0, innerRadius);
        return;
    }
    drawCircle(art, glassRadius - 1, 0x59626B);
    art.line(1, 0x99A4AE, 0.8);
    for (int k = 0; k < 9; ++k) {  // creased
        const double a = stage::radians(40 * k), r = glassRadius - 6;
        art.moveTo(stage::polar(12, a + 0.5));
        art.lineTo(stage::polar(r, a));
    }
    art.noLine();
}

// By frame: no charge, negative, positive. The bottoms show that a charge is there, not how much.
constexpr Colour chargeColours[] = {0xC9D1D8, 0x5C9BFF, 0xFF7C5C};

// The bottoms: the outer coating's is seen as a rim around the inner one's.
void drawBottom(Drawing& art, double radius, int frame) {
    art.line(tloustkaCary, barvaOsa)
        .fill(stage::Gradient{.stops = {{0, chargeColours[frame - 1]},
                                        {0.36, stage::mix(chargeColours[frame - 1], 0xFFFFFF, 0.6)},
                                        {1, chargeColours[frame - 1]}},
                              .box = {-radius, -radius, 2 * radius, 2 * radius}})
        .circle(0, 0, radius)
        .endFill()
        .noLine();
}

// The charge that comes in, as a sign: none, minus, plus. A minus lies along x or along y.
void drawCharge(Drawing& art, int frame, bool alongX) {
    if (frame == 1) return;
    const double r = 9;
    art.line(1, 0xFFFFFF)
        .fill((frame == blue.frame ? blue : red).light)
        .circle(0, 0, r + 2)
        .endFill();
    art.line({.width = 3, .colour = 0xFFFFFF, .cap = stage::Cap::flat});
    if (alongX || frame == 3) art.moveTo(3 - r, 0).lineTo(r - 3, 0);
    if (!alongX || frame == 3) art.moveTo(0, 3 - r).lineTo(0, r - 3);
    art.noLine();
}

}  // namespace

void Machine::buildJars() {
    const auto sign = [](bool alongX) {
        return [alongX](Drawing& art, int frame) { drawCharge(art, frame, alongX); };
    };
    for (const Side& side : sides) {
        const Jar& jar = side.jar;
        jar.MCleyden.draw(drawLid);
        jar.MCleydenStred.draw(drawFill);
        jar.MCleydenSpodek.draw([](Drawing& art, int frame) {
            if (frame == 1) drawCircle(art, glassRadius, barvaTmavsi);
        });
        jar.MCleydenSpodek.hold(jar.MCbarvaLeydenSpodek, 2, 2);
        jar.MCbarvaLeydenSpodek.draw(
            [](Drawing& art, int frame) { drawBottom(art, glassRadius, frame); });
        jar.MCbarvaKruznice.draw(
            [](Drawing& art, int frame) { drawBottom(art, innerRadius, frame); });
        for (Film* film : {&jar.MCkriz, &jar.MCkriz0, &jar.MCkriz2}) film->draw(sign(false));
        for (Film* film : {&jar.MCkriz1, &jar.MCkriz3}) film->draw(sign(true));
    }
}

// --- The jars

Colour Machine::zesvetlit(Colour colour) const {
    const auto [hue, saturation, brightness] = kit::RGB2HSB(colour);
    return kit::HSB2RGB(hue, std::clamp(17 * std::abs(model.NABOJ) - 1, 1, 99), brightness);
}

void Machine::nakresliLeyden() {
    for (const Side& side : sides) {
        const Jar& jar = side.jar;
        const double y = side.y();
        view.layFlat(jar.MCleyden, {jarX, y, lid});
        view.layFlat(jar.MCleydenStred, {jarX, y, fillTop});
        view.layFlat(jar.MCleydenSpodek, {jarX, y, boardTop});
        for (Item* wall :
             {&jar.MCpaprsekLeydenSklo, &jar.MCpaprsekLeydenAlobal1, &jar.MCpaprsekLeydenAlobal2})
            wall->pen.clear();
        if (model.VYSVETLENI == 0) drawWholeJar(side);
        if (model.VYSVETLENI >= 2) drawCutJar(side);
    }
}

// Glass above, foil below.
void Machine::drawWholeJar(const Side& side) {
    const double y = side.y();
    const Point axis = view.onLayer({jarX, y, lid});

    Drawing& glass = side.jar.MCpaprsekLeydenSklo.pen;
    glass.fill(0xFFFFFF, 0.5);
    drawWall(glass, view, y, glassRadius, lid, fillTop, true);
    glass.endFill();
    const double depth = view.POSUN_Y.y;  // how much of its height one sees
    glass.fill(0xFFFFFF, 0.55);           // the light on it
    glass.roundRect(axis.x - 40, axis.y + 38 - 9 * depth, 5, 72 * depth, 2.5).endFill();

    // The lid's edge.
    glass.line(1, lidWood.edge)
        .fill(stage::Gradient{
            .stops = {{0, lidWood.shaded}, {0.36, lidWood.shine}, {1, lidWood.shaded}},
            .box = {axis.x - 57, axis.y, 114, 10}});
    drawWall(glass, view, y, glassRadius + 1, lid, lid + 9, true);
    glass.endFill();

    Drawing &outside = side.jar.MCpaprsekLeydenAlobal1.pen,
            &inside = side.jar.MCpaprsekLeydenAlobal2.pen;
    outside.fill(sheen(view, y, metal));
    drawWall(outside, view, y, glassRadius, coatingTop, boardTop, true);
    outside.endFill();
    inside.fill(barvaTmavsi);
    drawWall(inside, view, y, glassRadius, coatingTop, boardTop, false);
    inside.endFill();
}

// The far halves of the coatings: the outer one, and before it the inner one with the other charge.
void Machine::drawCutJar(const Side& side) {
    for (Film* bottom : {&side.jar.MCbarvaLeydenSpodek, &side.jar.MCbarvaKruznice})
        bottom->rotation = -view.otoceniZ;  // their light comes from one side

    Drawing& coating = wiped(side.jar.MCpaprsekPolep);
    const auto coat = [&](bool isRed, double r, double from, double to) {
        const Colour edge = model.NABOJ == 0 ? metal : zesvetlit(isRed ? CERVENA : MODRA);
        const bool isOverfull = std::abs(model.NABOJ) >= 8;  // even its light has the colour
        const Colour light = !isOverfull ? 0xFFFFFF : isRed ? 0xFFBBBB : 0xBBBBFF;
        coating.line(tloustkaCary, barvaOsa).fill(sheen(view, side.y(), edge, light));
        drawWall(coating, view, side.y(), r, from, to, false);
        coating.endFill();
    };
    const bool isOutsideRed = (model.NABOJ > 0) == (side.sign < 0);
    coat(isOutsideRed, glassRadius, coatingTop, boardTop);
    coat(!isOutsideRed, innerRadius, fillTop, bottom);
}

// --- The rods into them

void Machine::nakresliElektrody() {
    for (const Side& side : sides) {
        drawElectrode(side);
        if (model.VYSVETLENI < 2) continue;
        showCharge(side);
        outlineJar(side);
    }
}

void Machine::drawElectrode(const Side& side) {
    Drawing &top = wiped(side.jar.MCpaprsekElektroda1),
            &inGlass = wiped(side.jar.MCpaprsekElektroda2),
            &inside = side.jar.MCpaprsekLeydenAlobal2.pen;
    if (model.VYSVETLENI == 1) return;

    const double y = side.y();
    const auto axis = [&](double z) { return Point3{jarX, y, z}; };
    const Conductor colour = colourOf(side);
    for (const auto& [width, shade] : {std::pair{6.0, colour.dark}, {4.0, colour.light}}) {
        const stage::LineStyle stroke{.width = width, .colour = shade, .cap = stage::Cap::flat};
        top.line(stroke);
        inGlass.line(stroke);
        line(inGlass).from(axis(lid)).to(axis(fillTop));
        if (model.VYSVETLENI == 0) {
            line(top).from(axis(underCrossbar)).to(axis(lid));
            continue;
        }
        // With the crossbar away one sees how the rod bends down from its holder.
        if (model.VYSVETLENI == 2) line(top).from({-90, y, 0}).to({-130, y, 0});
        line(top)
            .from({-130, y, 0})
            .bendTo({jarX, y, 0}, axis(20))
            .to(axis(underCrossbar))
            .to(axis(lid));
        inside.line(stroke);
        line(inside).from(axis(lid)).to(axis(bottom));
    }
}

// The signs around the jar's bottom show what comes in now, the bottom itself what is in the jar.
void Machine::showCharge(const Side& side) {
    const Jar& jar = side.jar;
    const Point3 middle{jarX, side.y(), bottom};
    view.layFlat(jar.MCkruznice, middle);
    view.layFlat(jar.MCkriz, middle);
    view.layAcross(jar.MCkriz0, middle + Point3{49, 0, 0});
    view.layAcross(jar.MCkriz2, middle + Point3{-49, 0, 0});
    view.layAlong(jar.MCkriz1, middle + Point3{0, 49, 0});
    view.layAlong(jar.MCkriz3, middle + Point3{0, -49, 0});

    const int frame = colourOf(side).frame;
    for (Film* sign : {&jar.MCkriz, &jar.MCkriz0, &jar.MCkriz1, &jar.MCkriz2, &jar.MCkriz3})
        sign->goTo(frame);
    if (frame == uncharged.frame && model.NABOJ != 0) return;
    constexpr int opposite[] = {1, 3, 2};  // the outer coating's charge, by the inner one's frame
    jar.MCbarvaKruznice.goTo(frame);
    jar.MCbarvaLeydenSpodek.goTo(opposite[frame - 1]);
}

void Machine::outlineJar(const Side& side) {
    Drawing& pen = side.jar.MCpaprsekElektroda1.pen;
    const auto drawUprights = [&](double r, double from, double to) {
        const Point a = view.onLayer({jarX, side.y(), from}),
                    b = view.onLayer({jarX, side.y(), to});
        for (const double s : {-r, r}) pen.moveTo(a.x + s, a.y).lineTo(b.x + s, b.y);
    };
    pen.line(tloustkaCary, barvaOsa);
    drawUprights(glassRadius, lid, boardTop);
    drawUprights(innerRadius, fillTop, bottom);
    pen.line(1, glassLight, 0.7);  // above the coating the glass stands before the dark room
    drawUprights(glassRadius, lid, coatingTop);
}

}  // namespace ele_wimshurst
