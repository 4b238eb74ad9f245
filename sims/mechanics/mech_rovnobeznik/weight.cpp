#include "sims/mechanics/mech_rovnobeznik/weight.h"

#include "common/art.h"

namespace mech_rovnobeznik {

namespace {

constexpr const char* snimky[] = {"m1", "m2", "f1", "f2", "c1", "c2", "s1", "s2"};
constexpr stage::Colour barvy[] = {0x3F7BE0, 0xC63FD0, 0xE0483F, 0xAEB7C0};

// In the store a disc lies this far from its place, px: the whole stock is seen in the picture.
constexpr stage::Point veSkladu{-9, -9};

void kotouc(stage::Drawing& obraz, int frame) {
    const bool visi = frame % 2 == 0;
    const stage::Colour barva = barvy[(frame - 1) / 2];
    // Those that hang are the bright ones.
    const kit::Tone t = kit::tone(visi ? barva : stage::mix(barva, stage::palette::card, 0.3));
    stage::Drawing art;
    const stage::Gradient valec{
        .stops = {{0, t.shaded}, {0.25, t.shine}, {0.55, t.lit}, {1, t.shaded}},
        .box = {-12.5, 0, 25, 1}};
    // The rim of a flat cylinder, then its upper face with the slot for the string.
    art.line(0.6, t.edge)
        .fill(valec)
        .path("M-12.5 3.5 L-12.5 9.5 Q0 15.5 12.5 9.5 L12.5 3.5 Z")
        .endFill();
    art.fill(stage::mix(t.lit, t.shine, 0.55)).ellipse(0, 3.5, 12.5, 3.4).endFill();
    art.line(0.8, t.edge).moveTo(0, 3.5).lineTo(0, 6.8).noLine();
    obraz.add(art, stage::at(visi ? stage::Point{} : veSkladu));
}

}  // namespace

CzavaziSkladani::CzavaziSkladani() : Film(8, kotouc, false) {
    for (int i = 0; i < 8; ++i) label(i + 1, snimky[i]);
    handCursor = true;
}

void CzavaziSkladani::ukaz(char barva, bool visi, bool jdePresunout) {
    const char snimek[] = {jdePresunout ? barva : 's', visi ? '2' : '1', 0};
    if (label() != snimek) goTo(snimek);
    enabled = jdePresunout;
}

}  // namespace mech_rovnobeznik
