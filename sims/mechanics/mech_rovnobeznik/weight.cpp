#include "sims/mechanics/mech_rovnobeznik/weight.h"

#include "common/art.h"

namespace mech_rovnobeznik {

namespace {

constexpr const char* frameNames[] = {"m1", "m2", "f1", "f2", "c1", "c2", "s1", "s2"};
constexpr stage::Colour colours[] = {0x3F7BE0, 0xC63FD0, 0xE0483F, 0xAEB7C0};

// In the store a disc lies this far from its place, px: the whole stock is seen in the picture.
constexpr stage::Point inStore{-9, -9};

void drawDisc(stage::Drawing& picture, int frame) {
    const bool hangs = frame % 2 == 0;
    const stage::Colour colour = colours[(frame - 1) / 2];
    // Those that hang are the bright ones.
    const kit::Tone t = kit::tone(hangs ? colour : stage::mix(colour, stage::palette::card, 0.3));
    stage::Drawing art;
    const stage::Gradient cylinder{
        .stops = {{0, t.shaded}, {0.25, t.shine}, {0.55, t.lit}, {1, t.shaded}},
        .box = {-12.5, 0, 25, 1}};
    // The rim of a flat cylinder, then its upper face with the slot for the string.
    art.line(0.6, t.edge)
        .fill(cylinder)
        .path("M-12.5 3.5 L-12.5 9.5 Q0 15.5 12.5 9.5 L12.5 3.5 Z")
        .endFill();
    art.fill(stage::mix(t.lit, t.shine, 0.55)).ellipse(0, 3.5, 12.5, 3.4).endFill();
    art.line(0.8, t.edge).moveTo(0, 3.5).lineTo(0, 6.8).noLine();
    picture.add(art, stage::at(hangs ? stage::Point{} : inStore));
}

}  // namespace

CzavaziSkladani::CzavaziSkladani() : Film(8, drawDisc, false) {
    for (int i = 0; i < 8; ++i) label(i + 1, frameNames[i]);
    handCursor = true;
}

void CzavaziSkladani::showAs(char colour, bool hangs, bool isMovable) {
    const char frameName[] = {isMovable ? colour : 's', hangs ? '2' : '1', 0};
    if (label() != frameName) goTo(frameName);
    enabled = isMovable;
}

}  // namespace mech_rovnobeznik
