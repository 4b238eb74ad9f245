// An electric arc between two carbon rods.
#include <algorithm>
#include <cmath>
#include <vector>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/circuit.h"
#include "stage/module.h"
#include "stage/text.h"

namespace elplyn_oblouk {
namespace {

using stage::Point;
namespace palette = stage::palette;

constexpr int frameCount = 24;
constexpr double rodY = 190, leftTip = 256, rightTip = 384;  // px: the rods and their tips
constexpr double half = 14;                                  // px: half a rod's thickness
constexpr double baseY = 334;                                // px: the board's top
constexpr double crater = 4;  // px: the depth of the positive one's hollow

// A wave that repeats with the film, another one for each `k`.
double wave(int frame, int k) {
    return std::sin(2 * stage::pi * (frame * k + 5.0 * k * k) / frameCount);
}

// A carbon rod, white-hot at its tip. The positive one burns hollow, the negative one to a point.
void drawRod(stage::Drawing& d, double tip, double direction, bool isPositive) {
    const double end = tip - direction * 178;
    const stage::Colour cold = 0x4A525B, hot = 0xFFFFFF;
    kit::plate(d, {std::min(tip - direction * 14, end), rodY - half, 164, 2 * half}, 3, cold);
    const double halfEnd = isPositive ? 10 : 3;  // px: half the height of its end
    std::vector<Point> outline{{tip - direction * 44, rodY - half},
                               {tip - direction * 10, rodY - half},
                               {tip, rodY - halfEnd},
                               {tip, rodY + halfEnd},
                               {tip - direction * 10, rodY + half},
                               {tip - direction * 44, rodY + half}};
    if (isPositive)
        outline.insert(outline.begin() + 3, {{tip - direction * crater, rodY - 4},
                                             {tip - direction * crater, rodY + 4}});
    d.fill(
         stage::Gradient{.stops = {{0, 0xB0603A, 0}, {0.45, 0xFF9A4A}, {0.75, 0xFFE9B0}, {1, hot}},
                         .box = {std::min(tip, tip - direction * 44), rodY - half, 44, 2 * half},
                         .turn = direction > 0 ? 0.0 : 180.0})
        .polygon(outline)
        .endFill();
    constexpr double r = 40;  // px: its shine
    d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                           .stops = {{0, 0xFFFFFF, 1},
                                     {0.25, 0xFFFFFF, 0.55},
                                     {0.5, 0xDCE6FF, 0.18},
                                     {1, 0xCFE0FF, 0}},
                           .box = {tip - r, rodY - r, 2 * r, 2 * r}});
    d.circle(tip, rodY, r).endFill();

    kit::plate(d, {end - 22, rodY - 24, 44, 48}, 5, palette::brass);
    const stage::TextFormat format{.size = 30, .colour = palette::ink, .bold = true};
    const char* const sign = isPositive ? "+" : "−";
    const stage::TextSize size = stage::measure(sign, format);
    d.add(stage::outlines(sign, format), stage::at(end - size.width / 2, rodY - size.height / 2));
    kit::plate(d, {end - 6, rodY + 24, 12, baseY - rodY - 24}, 3, palette::steel);
}

// Hot gas rises: the flame between the tips bends upward and flickers. Its outline so many px above
// and below its core.
std::vector<Point> flameOutline(int frame, double above, double below) {
    constexpr int pieceCount = 64;
    std::vector<Point> outline(2 * pieceCount + 2);
    for (int i = 0; i <= pieceCount; ++i) {
        const double t = double(i) / pieceCount, arch = std::pow(4 * t * (1 - t), 0.8);
        // So little flicker that the flame's top stays round.
        const double flicker = 1.2 * wave(frame, 3) * std::sin(3 * stage::pi * t) +
                               0.4 * wave(frame, 5) * std::sin(5 * stage::pi * t);
        const double x = leftTip - crater + (rightTip - leftTip + crater) * t;
        const double middle = rodY - arch * (56 + 6 * wave(frame, 2) + flicker);
        const double core = 4 + 3.5 * arch;     // px: half the core's height
        const double width = 0.3 + 0.7 * arch;  // at the tips the flame is narrow
        outline[i] = {x, middle - core - above * width};
        outline[2 * pieceCount + 1 - i] = {x, middle + core + below * width};
    }
    return outline;
}

void drawFlame(stage::Drawing& d, int frame) {
    constexpr int layerCount = 20;
    constexpr double rim = 20;  // px around the core
    for (int i = layerCount; i > 0; --i) {
        const double share = double(i) / layerCount;
        d.fill(0x8A4DFF, 0.055).polygon(flameOutline(frame, 1.7 * rim * share, 0)).endFill();
        d.fill(stage::mix(0xEAF0FF, 0x7D93FF, share), 0.085)
            .polygon(flameOutline(frame, rim * share, rim * share))
            .endFill();
    }
    d.fill(0xFFFFFF).polygon(flameOutline(frame, 0, 0)).endFill();
}

void drawArc(stage::Drawing& d, int frame) {
    const double glow = 210 + 14 * wave(frame, 7), middle = (leftTip + rightTip) / 2;
    d.fill(stage::Gradient{.kind = stage::Gradient::radial,
                           .stops = {{0, 0xCFE0FF, 0.7}, {0.25, 0x9FB8FF, 0.35}, {1, 0x6F8CFF, 0}},
                           .box = {middle - glow, rodY - 56 - glow, 2 * glow, 2 * glow}})
        .rect(middle - glow, rodY - 56 - glow, 2 * glow, 2 * glow)
        .endFill();
    kit::plate(d, {60, baseY, 520, 22}, 5, palette::wood);
    d.line(4, kit::toPlus).moveTo(82, rodY).lineTo(-kit::beyond, rodY);
    d.line(4, kit::toMinusInDark).moveTo(558, rodY).lineTo(640 + kit::beyond, rodY).noLine();
    drawFlame(d, frame);
    drawRod(d, leftTip, 1, true);
    drawRod(d, rightTip, -1, false);
}

struct Arc : stage::Module {
    Arc() : Module({640, 400}, frameCount) {
        kit::darkRoom(*this, 355);
        kit::shadow(*this, {320, 355}, 517);
        draw(drawArc);
        play();
    }
};

}  // namespace

const stage::Registration here = stage::simulation<Arc>("elplyn_oblouk");

}  // namespace elplyn_oblouk
