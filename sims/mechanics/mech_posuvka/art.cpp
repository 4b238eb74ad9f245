#include "sims/mechanics/mech_posuvka/art.h"

#include "common/art.h"
#include "sims/mechanics/mech_posuvka/reading.h"
#include "stage/text.h"

namespace mech_posuvka::art {

using stage::Drawing;
using stage::Gradient;
namespace palette = stage::palette;

namespace {

constexpr int lastLine = 200;  // mm: beyond the last number, for the vernier
const kit::Tone steel = kit::tone(0xC6D0D9);

// Brushed steel, lighter in the middle.
Gradient brushed(double top, double bottom) {
    return {.stops = {{0, steel.shaded},
                      {0.12, steel.lit},
                      {0.45, steel.shine},
                      {0.8, steel.lit},
                      {1, steel.shaded}},
            .box = {0, top, 1, bottom - top},
            .turn = 90};
}

// A part with the shadow that it throws on what lies below.
void drawPart(Drawing& art, const char* path, double top, double bottom) {
    art.fill(palette::ink, 0.1).path(path, 7, 11).endFill();
    art.line(2, steel.edge).fill(brushed(top, bottom)).path(path).endFill().noLine();
}

}  // namespace

void drawBeam(Drawing& art) {
    drawPart(art, "M0 -196 L0 -372 L12 -384 L22 -372 Q40 -240 96 -196 Z", -384, -196);
    drawPart(art, "M-128 -196 L2990 -196 L2990 62 L0 62 L0 430 Q0 452 -10 452 L-34 452 L-128 190 Z",
             -196, 452);
    art.line(2, palette::ink);
    for (int mm = 0; mm <= lastLine; ++mm) {
        const double x = zeroX + pomer * mm;
        const double length = mm % 10 == 0 ? longLine : mm % 5 == 0 ? mediumLine : shortLine;
        art.moveTo(x, 0).lineTo(x, -length);
    }
    art.noLine();
}

void drawUpperSlide(Drawing& art) {
    drawPart(
        art,
        "M0 -206 L0 -384 L-12 -396 L-22 -384 Q-40 -250 -96 -206 L-96 -168 L786 -168 L786 -206 Q780 "
        "-218 766 -218 L20 -218 Z",
        -396, -168);
}

void drawLowerSlide(Drawing& art) {
    drawPart(
        art,
        "M0 0 L786 0 L786 116 Q786 136 766 136 L172 136 Q138 140 124 184 L34 452 L10 452 Q0 452 0 "
        "430 Z",
        0, 452);
    for (int k = 0; k < 20; ++k) {
        const double x = zeroX + pomer * vernierStep * k;
        art.line(2, palette::ink)
            .moveTo(x, 0)
            .lineTo(x, k % 2 ? shortVernierLine : longVernierLine)
            .noLine();
        if (k % 2) continue;
        const stage::TextFormat format{
            .size = 34, .colour = palette::ink, .align = stage::TextFormat::centre};
        const std::string number = std::to_string(k / 2);
        art.add(stage::outlines(number, format),
                stage::at(x - stage::measure(number, format).width / 2, longVernierLine));
    }
    const stage::TextFormat small{.size = 22, .colour = palette::softInk};
    art.add(stage::outlines("0.05 mm", small), stage::at(70, 44));
}

void drawPointer(Drawing& art, bool pointsUp) {
    const double direction = pointsUp ? 1 : -1, stem = 92 * direction;
    const double pastNumber = pointsUp ? 36 : -56;  // px: the scale's number stays free
    art.line(3, palette::halt).moveTo(0, pastNumber).lineTo(0, stem);
    art.fill(palette::card)
        .roundRect(-46, pointsUp ? stem : stem - 52, 92, 52, 14)
        .endFill()
        .noLine();
}

}  // namespace mech_posuvka::art
