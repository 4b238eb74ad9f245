#include "sims/mechanics/mech_paka/picture.h"

#include <cstdlib>

#include "common/art.h"
#include "sims/mechanics/mech_paka/model.h"
#include "stage/text.h"

namespace mech_paka {

using stage::Drawing;
namespace palette = stage::palette;

namespace {

void drawNumber(Drawing& art, int number, double x, double y, const stage::TextFormat& format) {
    const std::string text = std::to_string(number);
    const stage::TextSize size = stage::measure(text, format);
    art.add(stage::outlines(text, format), stage::at(x - size.width / 2, y - size.height / 2));
}

stage::Colour material(int mass) {
    return mass == 1 ? palette::brass : mass == 2 ? palette::copper : palette::steel;
}

void drawWeight(Drawing& art, int mass, int frame) {
    constexpr double width = 24;      // px: of the body
    constexpr double hookHeight = 9;  // px: the hook above it
    constexpr double eyeHeight = 3;   // px: the eye below
    const double height = vysky[mass], bodyTop = -height + hookHeight;
    const kit::Tone tone = kit::tone(material(mass)), steel = kit::tone(palette::steel);
    art.fill(palette::ink, 0)
        .rect(-width / 2, -height, width, height)
        .endFill();  // a finger can take the whole height

    art.line(1.6, steel.edge);
    if (frame == 1)
        art.moveTo(0, -height).lineTo(0, bodyTop);
    else if (frame == 2)
        art.ellipse(0, -height + 4.8, 2.8, 4);
    else
        art.path("M0 9 V6.5 C4.5 6.5 4.5 .8 0 .8 C-2.4 .8 -3.2 2.4 -3 4", 0, -height);
    art.noLine().line(1.4, steel.edge).arc(0, -eyeHeight, 2.8, 0, 180).noLine();

    art.line(kit::thin, tone.edge);
    art.fill(stage::Gradient{
        .stops = {{0, tone.lit}, {0.28, tone.shine}, {0.55, tone.lit}, {1, tone.shaded}},
        .box = {-width / 2, bodyTop, width, height - hookHeight - eyeHeight}});
    art.roundRect(-width / 2, bodyTop, width, height - hookHeight - eyeHeight, 3.5)
        .endFill()
        .noLine();
    drawNumber(art, mass, 0, (bodyTop - eyeHeight) / 2,
               {.size = 15, .colour = palette::ink, .bold = true});
}

}  // namespace

Weight::Weight(int mass)
    : Film(
          3, [mass](Drawing& art, int frame) { drawWeight(art, mass, frame); }, false),
      m(mass) {
    handCursor = true;
}

void drawBeam(Drawing& art) {
    constexpr double overhang = 14, topY = -22, height = 24;  // px
    const double end = 10 * dilek + overhang;
    kit::plate(art, {-end, topY, 2 * end, height}, 4, palette::wood);
    const kit::Tone steel = kit::tone(palette::steel);
    for (int hook = 0; hook < hookCount; ++hook) {
        const int k = numberOf(hook);
        const double x = k * dilek;
        art.line(1.4, steel.edge).circle(x, posunYO, 2.8).noLine();
        drawNumber(art, std::abs(k), x, topY + height / 2,
                   {.size = 16, .colour = palette::ink, .bold = true});
    }
}

void drawStand(Drawing& art, double height) {
    const kit::Tone steel = kit::tone(palette::steel);
    art.line(kit::edge, steel.edge);
    art.fill(stage::Gradient{.stops = {{0, steel.lit}, {0.35, steel.shine}, {1, steel.shaded}},
                             .box = {-9, 0, 18, height}});
    art.polygon({{-5, 0}, {5, 0}, {9, height - 10}, {-9, height - 10}}).endFill().noLine();
    kit::plate(art, {-70, height - 12, 140, 12}, 5, 0x8E9BA8);
}

void drawBearing(Drawing& art) {
    kit::ball(art, 0, -10, 10, palette::steel);
    art.fill(palette::ink).circle(0, -10, 2.5).endFill();
}

}  // namespace mech_paka
