#include "sims/magnetism/mag_wehnelt/apparatus.h"

#include <cmath>
#include <utility>
#include <vector>

#include "common/art.h"
#include "common/circuit.h"
#include "stage/numbers.h"
#include "stage/palette.h"
#include "stage/text.h"

namespace mag_wehnelt {

using stage::Point;
namespace palette = stage::palette;

namespace {

const double slope = stage::radians(gunView.otoceniZ);  // the gun's, in the picture
const stage::Matrix tilt = stage::turnedAt(stred, slope);

// The bulb with the neck that holds the gun, around the bulb's middle.
void drawBulb(stage::Drawing& art) {
    constexpr double glass = 3, neck = 13, neckEnd = -112;  // px
    const double r = banka + glass, opening = stage::degrees(std::asin(neck / r));
    const stage::Gradient dark{.kind = stage::Gradient::radial,
                               .stops = {{0, 0x0C1830}, {0.8, 0x101D36}, {1, 0x2C4761}},
                               .box = {-r, -r, 2 * r, 2 * r}};
    art.line(1.5, 0x9FC4DA).fill(dark);
    art.arc(0, 0, r, 180 + opening, 540 - opening);
    art.lineTo(neckEnd, neck).lineTo(neckEnd, -neck);
    art.lineTo(-std::sqrt(r * r - neck * neck), -neck).endFill();
    art.line(0.75, 0x54758F).circle(0, 0, banka).noLine();
}

constexpr double capX = -146, fromAxis = 8;  // px: where the leads come to the gun

void drawCap(stage::Drawing& art) {
    for (const double y : {-fromAxis, fromAxis})
        kit::plate(art, {capX - 2, y - 3, 14, 6}, 2, palette::brass);
    kit::plate(art, {-136, -17, 28, 34}, 4, 0x4A5663);
}

constexpr stage::Rect base{stred.x - 78, benchY - 6, 156, 12};

void drawStand(stage::Drawing& art) {
    const double bottomY = stred.y + banka;
    kit::plate(art, {stred.x - 14, bottomY - 6, 28, benchY + 2 - bottomY}, 3, 0x4A5663);
    art.line(kit::edge, 0x2E3842).fill(0x5A6774);
    art.moveTo(stred.x - 46, bottomY - 13)
        .curveTo(stred.x, bottomY + 17, stred.x + 46, bottomY - 13);
    art.lineTo(stred.x + 40, bottomY - 3).curveTo(stred.x, bottomY + 24, stred.x - 40, bottomY - 3);
    art.lineTo(stred.x - 46, bottomY - 13).endFill().noLine();
    kit::plate(art, base, 4, 0x4A5663);
}

// One of the two coils that make the field: a ring around its axis, so far along it from the bulb's
// middle. Towards the viewer is positive.
void drawCoil(stage::Drawing& art, double distance) {
    constexpr double radius = 108;  // px
    std::vector<Point> turn;
    for (int angle = 0; angle <= 360; angle += 5) {
        const double a = stage::radians(angle);
        turn.push_back(stred +
                       view.onScene({radius * std::cos(a), distance, radius * std::sin(a)}));
    }
    const kit::Tone copper = kit::tone(palette::copper);
    for (const auto& [width, colour] : {std::pair{9.5, copper.edge},
                                        {7.0, copper.shaded},
                                        {4.0, copper.lit},
                                        {1.0, copper.shaded}})
        art.line(width, colour).polyline(turn).noLine();
}

// The beam's radius is drawn by a rule of thumb, so the marks bear no numbers to measure it by:
// only the zero has one, outside the marks, where the needle never covers it.
void drawScale(stage::Drawing& art, const Source& source) {
    constexpr double r = Source::radius, zeroRadius = 0.94 * r;  // px: the middle of the zero
    kit::plate(art, {-60, -55, 120, 74}, 8, 0x4A5A6B);
    art.fill(0xFDFDFB).roundRect(-54.5, -50, 109, 54, 5).endFill();
    const stage::TextFormat digits{.size = 11, .colour = palette::ink, .bold = true};
    art.line(1.25, palette::ink);
    for (int value = source.lowest; value <= source.highest; value += source.markStep) {
        const double direction = stage::radians(source.angle(value) - 90);
        art.moveTo(stage::polar((value % source.longStep == 0 ? 0.6 : 0.67) * r, direction));
        art.lineTo(stage::polar(0.76 * r, direction));
        if (value == 0)
            art.addCentred(stage::outlines("0", digits), stage::polar(zeroRadius, direction));
    }
    art.noLine();
    const stage::TextFormat format{.size = 15, .colour = palette::ink, .bold = true};
    art.addCentred(stage::outlines(source.unit, format), {1.05 * r, -0.12 * r});
}

void drawSource(stage::Drawing& art, const Source& source) {
    kit::plate(art, source.casing, 8, 0x6C7987);
    stage::Drawing meter;
    drawScale(meter, source);
    art.add(meter, stage::at(source.needleAxis()));
}

// A plug in its socket at this height.
kit::Terminal plugIn(stage::Drawing& art, const Source& source, double y, stage::Colour colour) {
    constexpr double fromEdge = 18;  // px
    const Point socket{
        source.onLeft ? source.casing.right() - fromEdge : source.casing.x + fromEdge, y};
    kit::socket(art, socket, colour);
    return kit::plug(art, socket, {source.onLeft ? 1.0 : -1.0, 0}, colour);
}

// One source drives the electrons out of the gun, the other one feeds the coils.
void drawSources(stage::Drawing& art) {
    constexpr double upperY = 243, lowerY = 273;  // px
    drawSource(art, voltageSource);
    drawSource(art, currentSource);
    const auto pin = [](double y) {
        return kit::Terminal{stage::Transform::of(tilt).map({capX, y}), {-1, 0}};
    };
    const auto terminal = [](double y) {
        return kit::Terminal{{base.right(), benchY + y}, {1, 0}};
    };
    const struct {
        const Source& source;
        double y, bend;
        stage::Colour colour;
        kit::Terminal end;
    } leads[] = {{voltageSource, upperY, 161, kit::toPlus, pin(-fromAxis)},
                 {voltageSource, lowerY, 171, kit::toMinus, pin(fromAxis)},
                 {currentSource, upperY, 466, kit::toPlus, terminal(-3)},
                 {currentSource, lowerY, 478, kit::toMinus, terminal(3)}};
    for (const auto& p : leads)
        kit::Lead(plugIn(art, p.source, p.y, p.colour), {p.bend}, p.end).draw(art, p.colour);
}

}  // namespace

void drawLight(stage::Drawing& art) {
    constexpr double reach = 2 * banka;  // px
    const stage::Gradient light{.kind = stage::Gradient::radial,
                                .stops = {{0.45, 0x4F8DFF, 0.3}, {1, 0x4F8DFF, 0}},
                                .box = {stred.x - reach, stred.y - reach, 2 * reach, 2 * reach}};
    art.fill(light).circle(stred, reach).endFill();
}

constexpr double fromMiddle = 40;  // px along the field to each coil

void drawApparatus(stage::Drawing& art) {
    drawSources(art);
    drawCoil(art, -fromMiddle);
    drawStand(art);
    stage::Drawing tube;
    drawCap(tube);
    drawBulb(tube);
    art.add(tube, tilt);
}

void drawFrontCoil(stage::Drawing& art) { drawCoil(art, fromMiddle); }

}  // namespace mag_wehnelt
