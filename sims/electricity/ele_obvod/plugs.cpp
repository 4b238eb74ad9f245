#include "sims/electricity/ele_obvod/plugs.h"

#include <cmath>

#include "sims/electricity/ele_obvod/art.h"
#include "stage/palette.h"

namespace ele_obvod {

using stage::Point;

namespace {

constexpr Point homes[]{{540, 375}, {580, 375}};
constexpr stage::Rect rectPanely{130, 0, 500, 400};  // where they may be dragged
constexpr stage::Colour plugColour = 0x15A33A;

// The plugs hop to call for a finger, one after the other.
constexpr int hopStart = 9, hopFrames = 17;
double hopHeight(int frame) {
    const double t = double(frame - hopStart) / (hopFrames - hopStart);  // 0..1 of the hop
    return t < 0 ? 0 : 14 * 4 * t * (1 - t);
}

}  // namespace

Plug::Plug(int ordinal, Events events)
    : Film(2, {}, false),
      ordinal(ordinal),
      events(std::move(events)),
      MCbananSkok(add<Film>("MCbananSkok", hopFrames, stage::Film::Draw{}, false)) {
    draw([](stage::Drawing& art, int frame) {
        drawTouchArea(art, 0, 5, 40, 42);
        if (frame == 2)  // a jack would take it
            art.line(2, stage::palette::card)
                .fill(stage::palette::step, 0.75)
                .circle(0, 6, 15)
                .endFill()
                .noLine();
    });
    stage::Item& body = MCbananSkok.add("body");
    drawPlug(body.art, plugColour);
    // The first plug begins here, and so hops before the other.
    MCbananSkok.label(hopStart, "later");
    MCbananSkok.pose([&body](int frame) { body.y = -hopHeight(frame); });
    MCbananSkok.rule(hopFrames, [this] { MCbananSkok.stop(); });
    handCursor = true;
    onPress = [this](auto&) { mouseDOWNbananek(); };
    onMove = [this](const stage::Touch& touch) { mouseMOVEbananek(touch.scene); };
    onRelease = [this](auto&) { mouseUPbananek(); };
    vratitBananek(false);
}

void Plug::vratitBananek(bool hop) {
    visible = true;
    bananekKlik = false;
    zdirka.reset();
    goTo(1);
    if (!hop)
        MCbananSkok.goTo(1);
    else if (ordinal == 0)
        MCbananSkok.goPlay("later");
    else
        MCbananSkok.goPlay(1);
    souradnice = homes[ordinal];
    moveTo(souradnice);
}

void Plug::mouseDOWNbananek() {
    startDrag(rectPanely, true);
    bananekKlik = true;
    MCbananSkok.goTo(1);
    events.pressed();
}

void Plug::mouseMOVEbananek(Point touch) {
    if (!bananekKlik) return;
    if (distance(touch, place()) < 0.01) {
        souradnice = place();
        goTo(events.jackAt(souradnice) ? 2 : 1);
    } else {  // the finger has left the board
        stopDrag();
        vratitBananek(false);
    }
    events.moved();
}

void Plug::mouseUPbananek() {
    if (!bananekKlik) return;
    stopDrag();
    bananekKlik = false;
    const std::optional<Jack> target = events.jackAt(souradnice);
    if (target) {
        visible = false;
        zdirka = target;
    }
    events.connected(target);
}

}  // namespace ele_obvod
