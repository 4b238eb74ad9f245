#include "sims/gravitation/gp_tihove_zrychleni/picture.h"

#include "common/arrow.h"
#include "common/art.h"
#include "common/handle.h"
#include "common/night.h"
#include "stage/formula.h"

namespace gp_tihove_zrychleni {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
namespace palette = stage::palette;

namespace {

// The tropics, the polar circles, the other lines.
constexpr Colour barva_obratnik = 0x009900, barva_seda = 0x999999, gridColour = 0x0099FF;
constexpr double thick = 0.75 * fineness;  // lines that have a meaning of their own

// The axis that the Earth turns about, and its turn towards the east.
void drawAxis(Drawing& art) {
    constexpr double dash = 9, gap = 4;  // px
    constexpr Colour axisColour = 0xDCE8F5;
    art.line(0.75, 0xFFFFFF, 0.7);
    for (double y = 2; y < 2 * sceneSize.height; y += dash + gap)
        art.moveTo(middle.x, y).lineTo(middle.x, y + dash);

    constexpr double y = 11, r = 15;  // px: above the head of a student on the pole
    art.line(1.5, axisColour).moveTo(middle.x + 4, y - 4.8);
    art.cubicTo(middle.x - r, y - 7, middle.x - 1.6 * r, y + 5, middle.x, y + 5);
    art.curveTo(middle.x + 0.7 * r, y + 5, middle.x + r, y + 1).noLine();
    Drawing tip;
    kit::arrowHead(tip, axisColour, -42, 8);
    art.add(tip, stage::at(middle.x + r + 3, y - 2));
}

// How long the forces are drawn: the centrifugal one 200 times as long as the other.
void drawScale(Drawing& art) {
    constexpr double length = 40.7;  // px
    kit::solidCard(art, {12, 302, 116, 46});
    const auto addRow = [&art](double y, const char* force, Colour colour) {
        kit::arrow(art, {22, y}, {22 + length, y}, colour, 1);
        art.add(stage::formula(force, 12, colour), stage::at(30 + length, y - 8));
    };
    addRow(316, "200 [N]", blue);
    addRow(334, "1 [N]", red);
}

}  // namespace

void drawBackground(Drawing& art) {
    drawAxis(art);
    drawScale(art);
    kit::airGlow(art, middle, polomer);
}

void nakresliZemi(Drawing& pen, kit::Globe globe) {
    pen.clear();
    globe.radius *= fineness;
    globe.drawLand(pen);
    globe.drawParallels({23.45, -23.45}, pen, barva_obratnik, thick);
    globe.drawParallels({66.55, -66.55}, pen, barva_seda, thick);
    globe.drawParallels({10, -10, 40, -40, 70, -70}, pen, gridColour);
    globe.vytvorRovnobezku(0, pen, red, thick);
    globe.drawMeridians(30, pen, gridColour);
    globe.vytvorPolednik(0, pen, red, thick);
    globe.drawCoast(pen);
}

void drawStudent(Drawing& art) {
    constexpr Colour jumper = 0xF2A33A, jeans = 0x3E5F8F, shoes = 0x4A5563, hair = 0x6B4426;
    const auto drawCloth = [&art](Colour colour, const char* shape) {
        const kit::Tone t = kit::tone(colour);
        art.line(0.6, t.edge)
            .fill(Gradient{.stops = {{0, t.lit}, {1, t.shaded}}, .box = {-12, -52, 24, 50}})
            .path(shape)
            .endFill()
            .noLine();
    };
    drawCloth(shoes, "M-9 0Q-10-4-6-4L-1-4V0ZM9 0Q10-4 6-4L1-4V0Z");
    drawCloth(jeans, "M-7.5-30H7.5L7-3.5H1.2L0-22L-1.2-3.5H-7Z");
    drawCloth(palette::skin, "M-14.8-27A2.5 2.5 0 1 0-9.8-27ZM9.8-27A2.5 2.5 0 1 0 14.8-27Z");
    drawCloth(
        jumper,
        "M-5-50Q-11-50-12-44L-14.5-28H-10.2L-8-40L-7.6-28.5H7.6L8-40L10.2-28H14.5L12-44Q11-50 "
        "5-50Z");
    drawCloth(palette::skin, "M-2.5-53V-50Q0-47.5 2.5-50V-53Z");
    drawCloth(palette::skin, "M-7.5-58A7.5 7.8 0 1 1 7.5-58A7.5 7.8 0 1 1-7.5-58Z");
    drawCloth(hair, "M-8-57Q-10-67 0-67.5Q10-67 8-57Q6.5-61.5 3-62Q-3-61-5-62.5Q-7-60-8-57Z");
    art.fill(palette::ink).circle(-2.7, -57.5, 0.9).circle(2.7, -57.5, 0.9).endFill();
    art.line(0.8, 0x9A4B3C).moveTo(-2.4, -54.3).curveTo(0, -52.4, 2.4, -54.3).noLine();
}

void drawHandle(Drawing& art) {
    art.fill(0, 0).roundRect(-22, -70, 44, 76, 12).endFill();
    kit::handle(art, kit::Ways::aside, {.middle = {-28, -11}});
}

}  // namespace gp_tihove_zrychleni
