#include "sims/waves/kv_zvuk/art.h"

#include "common/art.h"
#include "sims/waves/kv_zvuk/graph.h"
#include "stage/formula.h"

namespace kv_zvuk {

using stage::Drawing;
using stage::Gradient;
using stage::mix;
using stage::Rect;
namespace palette = stage::palette;

// Nothing lies under the canvas, which is painted anew all the time.
void drawOscilloscope(Drawing& art, const Rect& housing, const Rect& canvas) {
    const kit::Tone plastic = kit::tone(0x54708C);
    const Gradient light{.stops = {{0, plastic.shine}, {0.25, plastic.lit}, {1, plastic.shaded}},
                         .box = housing,
                         .turn = 90};
    const Rect shadow{housing.x + 2, housing.y + 4, housing.width, housing.height};
    const Rect frame{canvas.x - 6, canvas.y - 6, canvas.width + 12, canvas.height + 12};
    const auto drawPlate = [&](const Rect& r, double corner) {
        art.roundRect(r.x, r.y, r.width, r.height, corner);
        art.noLine().rect(canvas.x, canvas.y, canvas.width, canvas.height).endFill();
    };
    art.noLine().fill(palette::ink, 0.12);
    drawPlate(shadow, 16);
    art.line(kit::edge, plastic.edge).fill(light);
    drawPlate(housing, 16);
    art.fill(mix(plastic.lit, palette::ink, 0.7));
    drawPlate(frame, 9);
}

void drawCanvas(Drawing& art, double width, double height) {
    art.noLine().fill(0xFAFCFE).rect(0, 0, width, height).endFill();
    art.line({.width = kit::thin, .colour = palette::rule, .cap = stage::Cap::flat});
    for (int i = 1; i < 8; ++i) art.moveTo(0, height * i / 8).lineTo(width, height * i / 8);
    art.noLine();
}

void drawTimeScale(Drawing& art, double height, bool isTone) {
    constexpr double halfMillisecond = sirkaPlatna * A440 / 2000.0;  // px
    constexpr double twoSeconds = sirkaPlatna / 5.0;                 // px
    constexpr const char* labels[2][5] = {{"0", "2", "4", "6", "8"}, {"0", "0.5", "1", "1.5", "2"}};
    constexpr double size = 13;
    const stage::LineStyle thinLine{
        .width = kit::thin, .colour = palette::rule, .cap = stage::Cap::flat};
    art.clear();
    if (isTone) {  // swings about the middle
        art.line({.width = kit::edge, .colour = 0x9FB0BF, .cap = stage::Cap::flat});
        art.moveTo(0, height / 2).lineTo(sirkaPlatna, height / 2);
    }
    for (int i = 0; i < 5; ++i) {
        const double x = i * (isTone ? halfMillisecond : twoSeconds);
        if (i > 0) art.line(thinLine).moveTo(x, 0).lineTo(x, height).noLine();
        const std::string label = labels[isTone][i], unit = i < 4 ? "" : isTone ? " [ms]" : " [s]";
        const double left = x - stage::formulaWidth(label, size) / 2;
        art.add(stage::formula(label + unit, size, palette::card), stage::at(left, height + 9));
    }
}

void drawCard(Drawing& art, double width, double height, bool isChosen) {
    art.clear();
    art.line(isChosen ? kit::strong : 1, isChosen ? palette::accent : palette::rule);
    art.fill(isChosen ? palette::accentSoft : palette::card)
        .roundRect(0, 0, width, height, 10)
        .endFill();
}

void drawMicrophoneHead(Drawing& art) { art.fill(0).roundRect(-16, -100, 32, 58, 16).endFill(); }

void drawMicrophone(Drawing& art) {
    const kit::Tone metal = kit::tone(palette::steel);
    // Shade and mesh of the head.
    const Gradient roundness{
        .stops = {{0, palette::ink, 0.05}, {0.3, 0xFFFFFF, 0.4}, {1, palette::ink, 0.3}},
        .box = {-16, -100, 32, 58}};
    art.line(kit::edge, metal.edge).fill(roundness).roundRect(-16, -100, 32, 58, 16).endFill();
    art.line(kit::thin, metal.edge, 0.5);
    for (int i = 0; i < 5; ++i) art.moveTo(-15, -85 + 6 * i).lineTo(15, -85 + 6 * i);
    art.line(kit::strong, metal.edge).moveTo(-15.5, -56).lineTo(15.5, -56);
    // The bow that holds it, the stem, the foot.
    art.line(4, metal.edge)
        .path("M-25 -66 V-58 A25 25 0 0 0 25 -58 V-66")
        .moveTo(0, -33)
        .lineTo(0, -6);
    art.line(1.5, metal.lit)
        .path("M-25 -66 V-58 A25 25 0 0 0 25 -58 V-66")
        .moveTo(0, -33)
        .lineTo(0, -6)
        .noLine();
    kit::plate(art, {-24, -8, 48, 8}, 4, palette::steel);
}

void drawLoudspeaker(Drawing& art) {
    kit::plate(art, {-46, -104, 60, 104}, 7, palette::wood);
    const kit::Tone rubber = kit::tone(palette::rubber);
    const struct { double y, r; } membranes[] = {{-80, 12}, {-36, 23}};
    for (const auto& [y, r] : membranes) {
        art.line(kit::edge, rubber.edge).fill(rubber.lit).circle(-16, y, r).endFill().noLine();
        const Gradient cone{.kind = Gradient::radial,
                            .stops = {{0, rubber.edge}, {1, mix(rubber.lit, 0xFFFFFF, 0.35)}},
                            .box = {-16 - r, y - r, 2 * r, 2 * r}};
        art.fill(cone).circle(-16, y, r * 0.78).endFill();
        kit::ball(art, -16, y, r * 0.3, palette::steel);
    }
    for (int i = 1; i <= 3; ++i)
        art.line(2.5, palette::accent, 1.1 - 0.25 * i).arc(-4, -52, 18 + 12 * i, -38, 38);
    art.noLine();
}

}  // namespace kv_zvuk
