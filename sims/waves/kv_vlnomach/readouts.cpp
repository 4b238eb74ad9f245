#include "sims/waves/kv_vlnomach/readouts.h"

#include "common/colours.h"
#include "common/number_text.h"
#include "stage/palette.h"

namespace kv_vlnomach {

using stage::Drawing;
using stage::TextFormat;
namespace palette = stage::palette;

stage::Colour barvaKyvadla(int k, double sytost) { return kit::HSB2RGB(21 * k, sytost, 100); }

// --- The clock

namespace {

constexpr double polomer = 22;  // px

void kresliCifernik(Drawing& art) {
    art.fill(0x3A4653).roundRect(-23, polomer + 4, 46, 19, 5).endFill();  // behind the seconds
    art.fill(0x3A4653).circle(0, 0, polomer + 2.5).endFill();
    art.fill(palette::card).circle(0, 0, polomer).endFill();
    art.line(1, palette::ink).rays({}, polomer - 4, polomer - 1.5, 12);
    art.line(1.75, palette::ink).rays({}, polomer - 6, polomer - 1.5, 4).noLine();
}

}  // namespace

Hodinky::Hodinky() {
    kresliCifernik(art);
    MCsekundy.art.line(1.75, palette::halt).moveTo(0, 5).lineTo(0, 4 - polomer).noLine();
    MCsekundy.art.fill(palette::halt).circle(0, 0, 2.5).endFill();
    raise(MCsekundy);

    tPerioda.setFormat(
        {.size = 13, .colour = palette::ink, .bold = true, .align = TextFormat::right});
    jednotka.art.add(stage::outlines("min", {.size = 11, .colour = palette::softInk}));
    tSekundy.setFormat({.size = 14, .colour = 0xFFFFFF, .bold = true, .align = TextFormat::centre});
    tSekundy.moveTo(0, polomer + 5);
    nastavHodinky();
}

void Hodinky::nastavHodinky() { ukaz(0); }

void Hodinky::ukaz(double cas) {
    const double minut = std::floor(cas / 60), sekund = cas - 60 * minut;
    tPerioda.setText(minut == 0 ? "" : std::to_string(int(minut)));
    jednotka.visible = minut > 0;
    // In the dial's lower half; two digits have room there if they are smaller.
    const double k = minut < 10 ? 1 : 0.8, mezera = minut < 10 ? -6 : -1.5;  // px: the gap's x
    tPerioda.setScale(k);
    tPerioda.moveTo(mezera - k, 11 - 7.5 * k);
    jednotka.setScale(k);
    jednotka.moveTo(mezera + k, 11 - 5.5 * k);
    tSekundy.setText(kit::jednaDesetina(sekund) + " s");
    MCsekundy.rotation = 6 * sekund;
}

// --- A counter

Pocitadlo::Pocitadlo(int k)
    : pocet(MCporadi.add<stage::Text>(
          "pocet", "0",
          TextFormat{
              .size = 13, .colour = palette::ink, .bold = true, .align = TextFormat::centre})) {
    MCvypln.art.fill(0xFFFFFF).roundRect(0, 0.5, sirka, vyska - 1, 5).endFill();
    MCvypln.colour = stage::ColourChange::tint(barvaKyvadla(k));
    const bool tmava = k < 2 || k >= 10;  // red, blue and violet
    if (tmava) MCporadi.colour = stage::ColourChange::tint(0xFFFFFF);
    pocet.moveTo(sirka / 2, 1);
}

void Pocitadlo::ukaz(int kyvu) { pocet.setText(std::to_string(kyvu)); }

}  // namespace kv_vlnomach
