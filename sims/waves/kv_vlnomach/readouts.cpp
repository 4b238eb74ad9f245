#include "sims/waves/kv_vlnomach/readouts.h"

#include "common/colours.h"
#include "common/number_text.h"
#include "stage/palette.h"

namespace kv_vlnomach {

using stage::Drawing;
using stage::TextFormat;
namespace palette = stage::palette;

stage::Colour pendulumColour(int k, double saturation) {
    return kit::HSB2RGB(21 * k, saturation, 100);
}

// --- The clock

namespace {

constexpr double radius = 22;  // px

void drawDial(Drawing& art) {
    art.fill(0x3A4653).roundRect(-23, radius + 4, 46, 19, 5).endFill();  // behind the seconds
    art.fill(0x3A4653).circle(0, 0, radius + 2.5).endFill();
    art.fill(palette::card).circle(0, 0, radius).endFill();
    art.line(1, palette::ink).rays({}, radius - 4, radius - 1.5, 12);
    art.line(1.75, palette::ink).rays({}, radius - 6, radius - 1.5, 4).noLine();
}

}  // namespace

Clock::Clock() {
    drawDial(art);
    MCsekundy.art.line(1.75, palette::halt).moveTo(0, 5).lineTo(0, 4 - radius).noLine();
    MCsekundy.art.fill(palette::halt).circle(0, 0, 2.5).endFill();
    raise(MCsekundy);

    tPerioda.setFormat(
        {.size = 13, .colour = palette::ink, .bold = true, .align = TextFormat::right});
    unit.art.add(stage::outlines("min", {.size = 11, .colour = palette::softInk}));
    tSekundy.setFormat({.size = 14, .colour = 0xFFFFFF, .bold = true, .align = TextFormat::centre});
    tSekundy.moveTo(0, radius + 5);
    nastavHodinky();
}

void Clock::nastavHodinky() { showTime(0); }

void Clock::showTime(double cas) {
    const double minutes = std::floor(cas / 60), seconds = cas - 60 * minutes;
    tPerioda.setText(minutes == 0 ? "" : std::to_string(int(minutes)));
    unit.visible = minutes > 0;
    // In the dial's lower half; two digits have room there if they are smaller.
    const double k = minutes < 10 ? 1 : 0.8, gapX = minutes < 10 ? -6 : -1.5;  // px
    tPerioda.setScale(k);
    tPerioda.moveTo(gapX - k, 11 - 7.5 * k);
    unit.setScale(k);
    unit.moveTo(gapX + k, 11 - 5.5 * k);
    tSekundy.setText(kit::jednaDesetina(seconds) + " s");
    MCsekundy.rotation = 6 * seconds;
}

// --- A counter

Counter::Counter(int k)
    : pocet(MCporadi.add<stage::Text>(
          "pocet", "0",
          TextFormat{
              .size = 13, .colour = palette::ink, .bold = true, .align = TextFormat::centre})) {
    MCvypln.art.fill(0xFFFFFF).roundRect(0, 0.5, rowWidth, rowHeight - 1, 5).endFill();
    MCvypln.colour = stage::ColourChange::tint(pendulumColour(k));
    const bool isDark = k < 2 || k >= 10;  // red, blue and violet
    if (isDark) MCporadi.colour = stage::ColourChange::tint(0xFFFFFF);
    pocet.moveTo(rowWidth / 2, 1);
}

void Counter::showCount(int swings) { pocet.setText(std::to_string(swings)); }

}  // namespace kv_vlnomach
