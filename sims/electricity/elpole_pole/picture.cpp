#include "sims/electricity/elpole_pole/picture.h"

#include <string>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "sims/electricity/elpole_pole/field.h"
#include "stage/text.h"

namespace elpole_pole {

using stage::Colour;
using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Rect;
namespace palette = stage::palette;

namespace {

void drawWhiteSign(Drawing& art, stage::Point middle, double half, double thickness, int sign) {
    kit::sign(art, middle, half, sign > 0,
              {.width = thickness, .colour = 0xFFFFFF, .cap = stage::Cap::flat});
}

void drawSignedCharge(Drawing& art, double x, double y, double r, int sign) {
    kit::ball(art, x, y, r, sign > 0 ? protonColour : electronColour);
    drawWhiteSign(art, {x, y}, r * 0.5, r * 0.24, sign);
}

}  // namespace

void drawCharge(Drawing& art, int sign, bool isOverBin) {
    const Colour colour = sign > 0 ? protonColour : electronColour;
    art.fill(0xFFFFFF).circle(0, 0, polomer).endFill();
    kit::ball(art, 0, 0, polomer - 1, isOverBin ? mix(colour, 0xFFFFFF, 0.6) : colour);
}

void drawSign(Drawing& art, int sign, int count) {
    const double half = count == 1 ? 6 : 3, x = count == 1 ? 0 : count < 10 ? 4.8 : 6.8;
    drawWhiteSign(art, {x, 0}, half, count == 1 ? 2.8 : 1.8, sign);
    if (count == 1) return;
    const stage::TextFormat format{
        .size = count < 10 ? 14.0 : 11.5, .colour = 0xFFFFFF, .bold = true};
    const std::string number = std::to_string(count);
    const stage::TextSize s = stage::measure(number, format);
    art.add(stage::outlines(number, format), stage::at(x - half - s.width - 0.4, -s.height / 2));
}

void drawPanel(Drawing& art) {
    constexpr double far = kit::beyond;
    art.fill(palette::paper).rect(0, -far, far, 2 * far).endFill();
    art.fill(palette::rule).rect(0, -far, 1.5, 2 * far).endFill();
}

// A charge may be let go anywhere in `room`, the bin stands in its middle.
void drawBin(Drawing& art, const Rect& room) {
    constexpr double w = 40, h = 52, lidY = 9, inset = 5;  // px
    art.fill(0, 0).rect(room.x, room.y, room.width, room.height).endFill();
    Drawing bin;
    bin.line(kit::strong, palette::softInk).fill(palette::card);
    bin.polygon({{2, lidY}, {w - 2, lidY}, {w - inset, h}, {inset, h}}).endFill();
    bin.moveTo(-2, lidY).lineTo(w + 2, lidY);
    bin.polyline({{0.34 * w, lidY}, {0.34 * w, 1}, {0.66 * w, 1}, {0.66 * w, lidY}});
    for (const double x : {0.32 * w, 0.5 * w, 0.68 * w})
        bin.moveTo(x, 2 * lidY).lineTo(x, h - lidY);
    art.addCentred(bin, {room.x + room.width / 2, room.y + room.height / 2});
}

void drawButton(Drawing& art, double w, double h, bool isOn,
                const std::function<void(Drawing&)>& icon) {
    art.line(isOn ? kit::strong : 1, isOn ? palette::accent : palette::rule);
    art.fill(isOn ? palette::accentSoft : palette::card)
        .roundRect(0, 0, w, h, 9)
        .endFill()
        .noLine();
    Drawing picture;
    icon(picture);
    art.add(picture, stage::at(w / 2, h / 2));
}

void drawArrowsIcon(Drawing& art) {
    kit::arrow(art, {-20, -9}, {18, -9}, palette::ink, 1.2);
    kit::arrow(art, {-20, 0}, {20, 0}, palette::ink, 3);
    kit::arrow(art, {-20, 10}, {18, 10}, palette::ink, 1.8);
}

void drawMapIcon(Drawing& art) {
    constexpr Colour colours[3][5] = {{0xFFB0B0, 0xFFD8D8, 0xF4F0FA, 0xD8D8FF, 0xB0B0FF},
                                      {0xFF4040, 0xFFA8A8, 0xF4F0FA, 0xA8A8FF, 0x4040FF},
                                      {0xFFB0B0, 0xFFD8D8, 0xF4F0FA, 0xD8D8FF, 0xB0B0FF}};
    constexpr double cell = 9;  // px
    for (int y = 0; y < 3; ++y) {
        for (int x = 0; x < 5; ++x) {
            art.fill(colours[y][x])
                .rect((x - 2.5) * cell, (y - 1.5) * cell, cell + 0.3, cell + 0.3);
            art.endFill();
        }
    }
}

void drawDragIcon(Drawing& art) {
    for (const double y : {-9.0, 0.0, 9.0}) {
        const double reach = 1 - std::abs(y) / 30;
        kit::arrow(art, {2, y * 0.5}, {34 * reach, y * 1.35}, palette::ink, 1.8);
        art.line(1.5, palette::softInk, 0.8).moveTo(-22, y * 0.7).lineTo(-34 * reach, y * 0.7);
        art.noLine();
    }
    drawSignedCharge(art, -8, 0, 10, 1);
}

void drawFieldLineIcon(Drawing& art) {
    art.line(2, fieldLineColour).moveTo(-14, 5).cubicTo(-8, -15, 8, -15, 14, 5).noLine();
    art.fill(palette::ink).polygon({{-4, -15}, {7, -10}, {-4, -5}}).endFill();
    drawSignedCharge(art, -16, 8, 7, 1);
    drawSignedCharge(art, 16, 8, 7, -1);
}

void drawEquipotentialIcon(Drawing& art) {
    art.line(2, equipotentialColour).ellipse(0, 0, 21, 15).noLine();
    drawSignedCharge(art, 0, 0, 7, 1);
    art.line(1.5, palette::ink).fill(palette::card).circle(17, -9, 4.5).endFill().noLine();
}

void drawSensor(Drawing& art, Colour colour) {
    art.line(4.5, 0xFFFFFF).fill(0xFFFFFF, 0.1).circle(0, 0, 11).endFill();
    art.line(2.25, colour).circle(0, 0, 11);
    art.line(1, colour).moveTo(-5, 0).lineTo(5, 0).moveTo(0, -5).lineTo(0, 5).noLine();
}

void drawLabel(Drawing& art, bool isPositive, bool toLeft) {
    constexpr double half = labelHeight / 2;  // px
    const double tipX = toLeft ? labelLength : 0, direction = toLeft ? -1 : 1;
    const kit::Tone t = kit::tone(isPositive ? protonColour : electronColour);
    art.line(kit::thin, t.edge).fill(t.lit);
    art.polygon({{tipX, 0},
                 {tipX + direction * labelTip, -half},
                 {tipX + direction * labelLength, -half},
                 {tipX + direction * labelLength, half},
                 {tipX + direction * labelTip, half}});
    art.endFill().noLine();
}

}  // namespace elpole_pole
