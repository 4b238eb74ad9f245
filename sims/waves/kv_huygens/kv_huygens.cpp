// Huygens' principle: a balloon bursts over water, and its wave meets a wall with an opening.
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/dashes.h"
#include "common/handle.h"
#include "common/pointing_hand.h"
#include "common/run_buttons.h"
#include "common/toggles.h"
#include "sims/waves/common/track_knob.h"
#include "sims/waves/kv_huygens/wave.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"
#include "stage/time.h"

namespace kv_huygens {
namespace {

using kit::beyond;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr double GMaximum = 300;                  // px: so far the waves go before they have faded
constexpr double wallX = 332;                     // the wall's face
constexpr Point opening{10, 150};                 // its middle, x from the wall's face
constexpr double halfOpening = 11;                // px
constexpr double quayWidth = 14;                  // px
constexpr double shadowWidth = 8;                 // px
constexpr Point home{17.05, 236};                 // of the balloon
constexpr stage::Rect rectBalon{0, 0, 300, 240};  // where it may be dragged
constexpr double stripY = 338;                    // of the strip with the controls

constexpr stage::Colour directColour = 0xFFE070, reflectedColour = 0xFF8F70,
                        passedColour = 0x8BFFE0;

// --- Pictures, px

// Still water seen from above, with a glint here and there.
void drawWater(Drawing& art) {
    const stage::Gradient surface{
        .stops = {{0, 0x1B5070}, {1, 0x0A2738}}, .box = {-100, -100, 840, 600}, .turn = 35};
    art.fill(surface).rect(-beyond, -beyond, 2 * beyond, 2 * beyond).endFill();
    for (int row = -6; row < 16; ++row) {
        for (int i = -6; i < 12; ++i) {
            const double x = 86 * i + 37 * (row % 3) + 23 * std::sin(7.0 * i + 3 * row),
                         y = 37 * row + 13 * std::sin(5.0 * i + row),
                         w = 15 + 9 * std::sin(3.0 * i + 11 * row);
            art.line(1.5, 0xFFFFFF, 0.07).moveTo(x, y);
            art.curveTo(x + w / 2, y - 5, x + w, y).curveTo(x + 1.5 * w, y + 5, x + 2 * w, y);
        }
    }
    art.noLine();
}

void drawBalloon(Drawing& art, double size) {
    const double r = 15 * size;
    art.line(1, 0xF4D9D5).moveTo(0, r).curveTo(3, r + 6, 0, r + 13 * size).noLine();
    kit::ball(art, 0, 0, r, 0xE8452E);
    art.fill(0xC4321F).polygon({{-3 * size, r + 3}, {3 * size, r + 3}, {0, r - 1}}).endFill();
}

// The balloon bursts, drops fly and fall, and a new balloon grows.
constexpr int burstFrame = 2, waveFrame = 12, newFrame = 20, lastFrame = 26;
void drawBurst(Drawing& art, int frame) {
    if (frame == 1) return drawBalloon(art, 1);
    if (frame >= newFrame)
        return drawBalloon(art, double(frame - newFrame + 1) / (lastFrame - newFrame + 1));
    const double t = double(frame - burstFrame) / (newFrame - burstFrame);
    for (int i = 0; i < 12; ++i) {
        const double a = i * stage::pi / 6 + (i % 2) * 0.2, away = 8 + (i % 2 ? 26 : 18) * t;
        const stage::Colour colour = i % 3 == 0 ? 0xE8452E : 0xBFE6F7;
        art.fill(colour, 1 - t).circle(stage::polar(away, a), 3.2 - 1.8 * t).endFill();
    }
}

// A quay on either side of the opening: blocks of stone, lit from the left.
void drawQuay(Drawing& art) {
    constexpr double blockLength = 42;  // px
    const kit::Tone t = kit::tone(palette::stone);
    const stage::Gradient stone{.stops = {{0, t.shine}, {0.2, t.lit}, {1, t.shaded}},
                                .box = {0, 0, quayWidth, 1}};
    for (const double side : {-1.0, 1.0}) {
        const double edge = opening.y + side * halfOpening;
        art.line(kit::edge, t.edge).fill(stone);
        art.rect(0, std::min(edge, edge + side * beyond), quayWidth, beyond).endFill();
        art.line(kit::thin, t.edge);
        for (double y = blockLength; y < beyond; y += blockLength)
            art.moveTo(0, edge + side * y).lineTo(quayWidth, edge + side * y);
    }
    art.noLine();
}

// What the quay throws onto the water behind it.
void drawShadow(Drawing& art) {
    constexpr double drop = 5;  // px that it falls lower
    art.fill(0x000000, 0.28);
    art.rect(wallX + quayWidth, -beyond, shadowWidth, beyond + opening.y - halfOpening + drop);
    art.rect(wallX + quayWidth, opening.y + halfOpening + drop, shadowWidth, beyond).endFill();
}

// What the first touch can do: carry the balloon out onto the water.
void drawHint(Drawing& art) {
    constexpr Point target{190, 130};
    const Point way = target - home;
    kit::dashed(art, home + way * 0.1, target - way * 0.06, {.width = 1.5, .colour = palette::card},
                {.dash = 5, .gap = 5});
    kit::arrow(art, target - way * 0.06, target, palette::card);
}

// A front with so many wavelets.
void drawDensity(Drawing& art, int count) {
    art.line(2, directColour).arc(0, 0, 15, -180, 0).noLine();
    art.line(1, directColour, 0.85);
    for (int i = 0; i < count; ++i) {
        const double a = stage::pi * (i + 0.5) / count;
        art.circle(stage::polar(-15, a), 4.5);
    }
    art.noLine();
}

void densitySign(Drawing& white) {
    white.line(0.13, palette::card).circle(-0.22, 0, 0.36).circle(0.22, 0, 0.36).noLine();
}

class Huygens : public stage::Module {
public:
    Huygens();

private:
    void addBalloon();
    void addControls();
    void addDemonstration();
    void addHint();

    void huygens(int n);   // the wave from the balloon
    void huygens2(int n);  // that behind the opening
    void huygens3(int n);  // that from the wall
    void finish();         // ends all three waves

    void mouseUP_Balon();  // it is let go
    void burst();
    void tlacitkoKlikBstop();       // halts the waves, or lets them go on
    void tlacitkoKlikBhelp(Point);  // starts the demonstration
    void akceKresleni();            // the demonstration
    void setDensity();

    Item& MCPozadi = add("MCPozadi");  // the water before the wall
    Item& MCZed = add("MCZed");        // what is behind the wall
    Item& quay = add("quay");

    Wave directWave{
        MCPozadi,
        {Shape::circle, "MCEvlna00", "MCVlna01", "MCVlna02", "CElvlna", directColour, 0.75},
        [this](int n) { huygens(n); }};
    Wave passedWave{
        MCZed,
        {Shape::right, "MCEvlna2_00", "MCVlna2_01", "MCVlna2_02", "CElvlna2", passedColour, 1},
        [this](int n) { huygens2(n); }};
    Item& reflection = MCPozadi.add("reflection");  // ends at the wall's face, in the opening too
    Wave reflectedWave{
        reflection,
        {Shape::left, "MCEvlna3_00", "MCVlna3_01", "MCVlna3_02", "CElvlna3", reflectedColour, 1},
        [this](int n) { huygens3(n); }};
    bool GDotknuto = false;  // the wall sends a wave back
    bool GPozice[3] = {};    // which of the `waves` ran when they were halted
    Wave* const waves[3] = {&directWave, &passedWave, &reflectedWave};

    Item& MCStred1 = MCPozadi.add("MCStred1");  // where it burst
    Item& MCBalon = MCPozadi.add("MCBalon");    // what the finger takes
    // The balloon itself.
    stage::Film& MCBalonek = MCBalon.add<stage::Film>("MCBalonek", lastFrame, drawBurst, false);
    Item& arrows = MCBalon.add("arrows");  // say that the balloon can be moved anywhere
    bool zmenaBalon = false;               // it is held

    Item& strip = add("strip");
    kit::TrackKnob Knob{*this,
                        "Knob",
                        "MCposuvnik",
                        false,
                        {.start = {390, 370}, .length = 170, .sign = densitySign, .radius = 17},
                        [this] { setDensity(); }};

    Item& MCMys = add("MCMys");                        // the demonstration's hand
    enum { rests, approaches, carries } Help = rests;  // what the hand does
    bool kreslit() const { return Help != rests; }
    Point from, to;  // where the hand takes the balloon, where it bursts it
    stage::EveryFrame everyFrame{*this, [this] {
                                     if (kreslit()) akceKresleni();
                                 }};
};

Huygens::Huygens() : Module(sceneSize) {
    drawWater(backdrop);
    drawShadow(backdrop);
    // Nothing goes through the wall, which hides what is below it.
    MCPozadi.clip = stage::Rect{-beyond, -beyond, beyond + wallX + opening.x, 2 * beyond};
    MCZed.x = quay.x = wallX;
    MCZed.clip = stage::Rect{opening.x, -beyond, beyond, 2 * beyond};
    reflection.clip = stage::Rect{-beyond, -beyond, beyond + wallX, 2 * beyond};
    drawQuay(quay.art);
    addBalloon();
    addControls();
    addDemonstration();
    addHint();
    everyFrame.start();
}

void Huygens::addBalloon() {
    MCStred1.art.line(1.5, directColour)
        .moveTo(-5, 0)
        .lineTo(5, 0)
        .moveTo(0, -5)
        .lineTo(0, 5)
        .noLine();
    MCStred1.visible = false;
    MCBalon.moveTo(home);
    // A finger is broad, also one that holds the balloon by its arrows, which vanish then.
    MCBalon.art.fill(0, 0).roundRect(-24, -24, 83, 48, 24).endFill();
    MCBalon.handCursor = true;
    kit::handle(arrows.art, kit::Ways::everywhere, {.middle = {35, 0}});
    MCBalon.onPress = [this](auto&) {
        arrows.visible = false;
        zmenaBalon = true;
        MCBalonek.goTo(1);  // whole again, also while it burst
        MCBalon.startDrag(rectBalon);
        finish();
    };
    MCBalon.onRelease = [this](auto&) { mouseUP_Balon(); };
    MCBalon.onLeave = [this](auto&) { mouseUP_Balon(); };

    MCBalonek.rule(waveFrame, [this] {
        directWave.Start = true;
        GDotknuto = false;
        huygens(4);
    });
    MCBalonek.rule(newFrame, [this] {
        MCBalon.moveTo(home);
        MCStred1.moveTo(directWave.centre);
        MCStred1.visible = true;
    });
    MCBalonek.rule(lastFrame, [this] {
        MCBalonek.goTo(1);
        arrows.visible = true;
    });
}

void Huygens::addControls() {
    strip.art.fill(0x0B2536).rect(-beyond, stripY, 2 * beyond, beyond).endFill();
    strip.art.line(1, 0x2F6486).moveTo(-beyond, stripY).lineTo(beyond, stripY).noLine();
    const struct {
        double x;
        int count;
    } ends[] = {{348, 0}, {602, 9}};
    for (const auto& end : ends) {
        Drawing picture;
        drawDensity(picture, end.count);
        strip.art.add(picture, stage::at(end.x, 378));
    }
    const Point leftTop = kit::lowerLeft(*this);
    const auto isRunning = [this] { return directWave.Start || !GPozice[0]; };  // or is not halted
    kit::addPauseButton(*this, "Bstop", isRunning, leftTop.x, leftTop.y).onTap = [this](auto&) {
        tlacitkoKlikBstop();
    };
    kit::addTourButton(*this, "Bhelp", leftTop.x + 56, leftTop.y).onTap =
        [this](const stage::Touch& touch) { tlacitkoKlikBhelp(touch.scene); };
    Knob.setPart(0.6);
    setDensity();
}

// Its hand, above everything else.
void Huygens::addDemonstration() {
    Drawing hand;
    kit::hand(hand, 34);
    MCMys.art.add(hand, stage::at(0, 25));
    MCMys.finger = stage::Finger::through;
    MCMys.visible = false;
    raise(MCMys);
}

// Until something is touched.
void Huygens::addHint() {
    const Point finger = home + Point{5, 12};
    Item& hand = kit::addPointingHand(*this, finger);
    Item& hint = hand.add("hint");
    hint.moveTo(Point{} - finger);
    hint.alpha = 0.7;
    drawHint(hint.art);
}

void Huygens::setDensity() {
    for (Wave* wave : waves) wave->GNasobek = 5 * Knob.part();
}

// --- The waves

void Huygens::huygens(int n) {
    if (!directWave.Start) return;
    const double r = directWave.radius;
    const Point centre = directWave.centre;
    for (Wave* wave : waves) wave->alpha = 1 - r / GMaximum;
    MCStred1.alpha = directWave.alpha;
    directWave.startCycle(n);

    // What the wall sends back seems to come from as far behind it as the balloon was before it.
    // It starts in the cycle in which the front arrives, and is seen from the wall's face on.
    if (r + GPrumer / 2 > wallX - centre.x && !GDotknuto) {
        GDotknuto = reflectedWave.Start = true;
        reflectedWave.centre = {2 * wallX - centre.x, centre.y};
        reflectedWave.radius = r;
        huygens3(4);
    }
    const double toOpening = distance(centre, {wallX + opening.x, opening.y});  // px
    if (r > toOpening && !passedWave.Start) {
        passedWave.Start = true;
        passedWave.centre = opening;
        passedWave.radius = r - toOpening;  // it has come so far meanwhile
        huygens2(4);
    }
    if (r >= GMaximum) finish();
}

void Huygens::huygens2(int n) {
    if (passedWave.Start) passedWave.startCycle(n);
}

void Huygens::huygens3(int n) {
    if (reflectedWave.Start) reflectedWave.startCycle(n);
}

// What was halted before is forgotten too, so that nothing comes back to life.
void Huygens::finish() {
    for (Wave* wave : {&reflectedWave, &passedWave, &directWave}) wave->finish();
    for (bool& wasRunning : GPozice) wasRunning = false;
}

void Huygens::tlacitkoKlikBstop() {
    if (directWave.Start) {
        for (int i = 0; i < 3; ++i) {
            GPozice[i] = waves[i]->Start;
            waves[i]->halt();
        }
        return;
    }
    // The first wave comes last: it finds the others running.
    for (const int i : {2, 1, 0}) {
        if (!GPozice[i]) continue;
        waves[i]->Start = true;
        // huygens() to huygens3() want the count on a whole circle. Half waves give their own, half
        // of that, and so have fewer wavelets for one cycle.
        const int n = waves[i]->count();
        i == 2 ? huygens3(n) : i == 1 ? huygens2(n) : huygens(n);
    }
}

// --- The balloon

void Huygens::mouseUP_Balon() {
    if (!zmenaBalon) return;
    zmenaBalon = false;
    MCBalon.stopDrag();
    burst();
}

void Huygens::burst() {
    finish();
    directWave.centre = MCBalon.place();
    MCStred1.visible = arrows.visible = false;
    MCBalonek.goPlay(burstFrame);
}

// --- The demonstration: a hand takes the balloon somewhere and lets it burst

void Huygens::tlacitkoKlikBhelp(Point finger) {
    stage::Stage::now().pointerHidden = true;
    MCMys.moveTo(finger);
    MCMys.visible = true;
    Help = approaches;
}

void Huygens::akceKresleni() {
    const auto isAt = [this](Point goal) {
        return std::abs(MCMys.x - goal.x) < 10 && std::abs(MCMys.y - goal.y) < 10;
    };
    if (Help == approaches) {
        const Point balloon = MCBalon.place();
        if (isAt(balloon)) {
            from = balloon;
            to = {50 + 100 * stage::random(), 50 + 100 * stage::random()};
            arrows.visible = false;
            Help = carries;
        } else {
            MCMys.moveTo(balloon + (MCMys.place() - balloon) * 0.8);
        }
    }
    if (Help == carries) {
        MCMys.moveTo(MCMys.place() + (to - from) * 0.1);
        MCBalon.moveTo(MCMys.place());
        if (!isAt(to)) return;
        Help = rests;
        stage::Stage::now().pointerHidden = false;
        MCMys.visible = false;
        burst();
    }
}

const stage::Registration here = stage::simulation<Huygens>("kv_huygens");

}  // namespace
}  // namespace kv_huygens
