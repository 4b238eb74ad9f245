#include "sims/electricity/ele_obvod/meter.h"

#include <cmath>

#include "common/art.h"
#include "common/circuit.h"
#include "sims/electricity/ele_obvod/art.h"
#include "stage/numbers.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Colour;
using stage::Drawing;
using stage::Film;
using stage::Point;
namespace palette = stage::palette;

namespace {

// px; `switchX`: on each frame of the switch; `plugX`: the red plug, the black one
constexpr double caseWidth = 160, caseHeight = 150;
constexpr double switchX[]{80, 121, 39}, switchY = -52, plugX[]{138, 96};
constexpr double digitHeight = 30, digitSpacing = 24;
constexpr Colour unlit = 0x352A2F;

void drawCase(Drawing& art) {
    art.fill(palette::ink, 0.2).roundRect(5, 7 - caseHeight, caseWidth, caseHeight, 14).endFill();
    kit::plate(art, {0, -caseHeight, caseWidth, caseHeight}, 14, 0xE8B62F);
    for (const double x : plugX) {
        const Colour colour = x == plugX[0] ? kit::toPlus : kit::toMinus;
        kit::plate(art, {x - 9, -caseHeight - 4, 18, 9}, 3, colour);
    }
}

void drawChoices(Drawing& art) {
    drawTouchArea(art, caseWidth / 2, -48, caseWidth, 92);
    art.line(1.25, kit::tone(palette::steel).edge)
        .fill(0x2B333D)
        .roundRect(18, switchY - 13, 124, 26, 13);
    art.endFill().noLine();
    const auto write = [&](const char* text, double x, double size, Colour colour) {
        const stage::TextFormat format{.size = size, .colour = colour, .bold = true};
        art.add(stage::outlines(text, format),
                stage::at(x - stage::measure(text, format).width / 2, -36));
    };
    write("V", switchX[Multimeter::voltage - 1], 24, palette::ink);
    write("0", switchX[Multimeter::off - 1], 20, palette::ink);
    write("A", switchX[Multimeter::current - 1], 24, palette::ink);
}

void drawSwitch(Drawing& art, int frame) {
    const double x = switchX[frame - 1];
    if (frame != Multimeter::off)
        art.fill(palette::go, 0.85).roundRect(20, switchY - 11, 120, 22, 11).endFill();
    kit::ball(art, x, switchY, 15, 0xF2F4F6);
    art.line(1.5, palette::softInk);
    for (const double dx : {-4.0, 0.0, 4.0})
        art.moveTo(x + dx, switchY - 5).lineTo(x + dx, switchY + 5);
    art.noLine();
}

Film::Draw lamp(std::function<void(Drawing&)> shape) {
    return [shape](Drawing& art, int frame) {
        art.fill(frame == 2 ? kit::litRed : unlit);
        shape(art);
        art.endFill();
    };
}

}  // namespace

Multimeter::Multimeter(int ordinal, Point corner)
    : scale(ordinal == 0 ? 0.9 : 0.79),
      MCva(add("MCva")),
      MCprepinac(add<Film>("MCprepinac", 3, drawSwitch, false)),
      MCdisplej(add("MCdisplej")),
      MCminus(
          MCdisplej.add<Film>("MCminus", 2, lamp([](Drawing& d) { d.rect(0, -2, 11, 4); }), false)),
      reading(MCdisplej.add<stage::Text>("cteni")),
      MCjednotka(add<Film>(
          "MCjednotka", 3,
          [](Drawing& d, int frame) {
              constexpr const char* units[]{"", "mA", "V"};
              d.add(stage::outlines(units[frame - 1],
                                    {.size = 22, .colour = kit::litRed, .bold = true}));
          },
          false)) {
    moveTo(corner);
    setScale(scale);
    drawCase(art);
    drawChoices(MCva.art);
    MCva.handCursor = true;
    MCva.onTap = [this](const stage::Touch& t) {
        tlacitkoKlikVA(t.at.x < 70 ? voltage : t.at.x > 90 ? current : off);
    };
    MCprepinac.finger = stage::Finger::through;  // a knob that is pulled counts where it is let go

    MCdisplej.moveTo(8, -caseHeight + 12);
    MCdisplej.art.line(1, 0x0C1116).fill(kit::displayBlack).roundRect(0, 0, 144, 46, 5);
    MCdisplej.art.endFill().noLine();
    MCminus.moveTo(6, 23);
    for (int i = 0; i < 3; ++i) {
        MCs[i] =
            &MCdisplej.add<kit::SegmentDigit>("MCs" + std::to_string(i), digitHeight,
                                              kit::SegmentDigit::Frames{{unlit, kit::litRed}, 1});
        MCs[i]->moveTo(22 + digitSpacing * i, 8);
        if (i == 2) continue;
        decimalPoints[i] = &MCdisplej.add<Film>(
            "point" + std::to_string(i), 2, lamp([](Drawing& d) { d.circle(0, 0, 2.3); }), false);
        decimalPoints[i]->moveTo(22 + digitSpacing * i + 19.5, 8 + digitHeight - 2.3);
    }
    reading.visible = false;
    MCjednotka.moveTo(104, -caseHeight + 22);

    for (int i = 0; i < 2; ++i) {
        plugs[i] = &add("MCbananekVA" + std::to_string(i));
        Item& plug = *plugs[i];
        plug.moveTo(plugX[i], -caseHeight - 22);
        Drawing larger;
        drawPlug(larger, i == 0 ? kit::toPlus : kit::toMinus);
        plug.art.add(larger, {1.6, 0, 0, 1.6, 0, 0});
        drawTouchArea(plug.art, 0, 8, 42, 44);
        plug.handCursor = true;
        plug.onTap = [this](auto&) { tlacitkoKlikZmena(); };
    }
    znovunastav();
}

Point Multimeter::leadStart(int plug) const { return place() + plugs[plug]->place() * scale; }

void Multimeter::setMode(Mode newMode) { MCprepinac.goTo(newMode); }

void Multimeter::znovunastav() {
    for (Item* plug : plugs) plug->visible = false;
    setMode(off);
    vypnoutDisplej();
}

void Multimeter::zapisDisplay(double x) {
    MCjednotka.goTo(MCprepinac.frame());
    const double amount = std::abs(x);
    if (amount > 999) return nastavError();
    // Three digits in all: 0.05, 45.0, 200.
    const int whole = amount < 10 ? 1 : amount < 100 ? 2 : 3;  // digits before the point
    const int digits = int(stage::rounded(amount * std::pow(10, 3 - whole)));
    showCharacters(std::to_string(1000 + digits).substr(1), whole, x < 0);
}

void Multimeter::nastavError() { showCharacters("Err"); }

void Multimeter::vypnoutDisplej() {
    showCharacters("   ");
    MCjednotka.goTo(off);
}

void Multimeter::showCharacters(const std::string& characters, int dot, bool minus) {
    for (std::size_t i = 0; i < MCs.size(); ++i) MCs[i]->show(characters[i], 2);
    for (int i = 0; i < 2; ++i) decimalPoints[i]->goTo(dot == i + 1 ? 2 : 1);
    MCminus.goTo(minus ? 2 : 1);
    std::string text = (minus ? "-" : "") + characters;
    if (dot < 3) text.insert(std::size_t(dot) + minus, ".");
    reading.setText(characters == "   " ? "" : text);
}

}  // namespace ele_obvod
