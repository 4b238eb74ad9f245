// A flame lets air conduct: a charged electroscope loses its charge when a candle comes near. In
// the first experiment the candle stands between two plates, in the second before the points of a
// comb.
#include <algorithm>
#include <cmath>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "common/arrow.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "sims/electricity/elplyn_ionizace/picture.h"
#include "stage/device.h"
#include "stage/module.h"
#include "stage/numbers.h"
#include "stage/stage.h"

namespace elplyn_ionizace {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::Rect;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400, 24};
constexpr kit::Sizes sizes{sceneSize};

// --- Where the hand may go
constexpr Rect rect0{500, 150, 120, 230};  // while it rubs
constexpr Rect rect1{40, 75, 580, 305};    // with the rod
constexpr Point stredHadry{560, 265};      // the hand's home, and that of all that it holds

// --- Charge
constexpr double strokeCharge = 3;
constexpr double maxCharge = 150;  // of the rod
constexpr stage::Colour metal = palette::steel;

// How far the leaves open when the rod comes near: their frame.
int leafOpening(double charge) { return int(0.1 * charge + 5); }

// The rod and the candle run on ways of their own, as long as that of the finger.
struct Track {
    Point direction;  // 1 long
    double step;      // px in a frame
    int frames;
    Point at(int frame) const { return direction * (step * (frame - 1)); }
    int frameAfter(double way) const {  // px
        return std::min(int(stage::rounded(way / step)) + 1, frames);
    }
    // The part of the finger's way from home that leads off the track.
    Point aside(Point way) const {
        return {way.x * direction.x > 0 ? 0 : way.x, way.y * direction.y > 0 ? 0 : way.y};
    }
    int lastClear() const { return frames * 3 / 4; }  // the last frame clear of the electroscope
};

enum Apparatus { plates, comb };
struct Experiment {
    Rect rect2;  // of the hand with the candle
    Track rod;   // in its last frame it touches the electroscope
    Track candle;
    int dischargesFrom;  // beyond this frame the flame takes the charge away
};
constexpr Point diagonal{-0.7071, -0.7071};
constexpr Experiment experiments[] = {  // with the plates, with the comb
    {{100, 250, 520, 130}, {diagonal, 3.5, 60}, {{-0.9892, 0.1465}, 4.5, 75}, 65},
    {{380, 40, 240, 340}, {diagonal, 3, 60}, {{-0.733, -0.68}, 6.5, 31}, 29}};
// Frames of the candle's way to the plates.
constexpr int clearOfPlates = 26;  // up to this one it can leave sideways
constexpr int behindPlate = 61;    // from this one on it stands behind the right plate
constexpr int nearComb = 51;       // the frame of the rod from which on the comb's leaves open

// A rod that the hand carries. It turns from level to upwards on its way.
struct Rod : Film {
    explicit Rod(const Track& track)
        : Film(
              track.frames,
              [track](Drawing& art, int frame) {
                  const Point p = track.at(frame);
                  const double a = turn(frame);
                  Drawing rod;
                  drawRod(rod, beforeHand + extraLength * (1 - a / turn(track.frames)));
                  drawRodEnd(rod);
                  art.add(rod, stage::turnedAt(p, a));
              },
              false) {
        finger = stage::Finger::through;
        pose([this, track](int frame) {
            const double a = turn(frame);
            MCtyc0.moveTo(track.at(frame) - stage::polar(beforeHand, a));
        });
    }
    static double turn(int frame) { return stage::radians(45) * std::min(1.0, (frame - 1) / 30.0); }
    Item& MCtyc0 = add("MCtyc0");  // its tip
};

struct Candle : Film {
    explicit Candle(const Experiment& experiment) : Film(experiment.candle.frames, {}, false) {
        finger = stage::Finger::through;
        drawWax(MCsvicka0.art);
        pose([this, track = experiment.candle](int frame) {
            MCsvicka0.moveTo(track.at(frame) - Point{0, flameAboveHand});
        });
    }
    Item& MCsvicka0 = add("MCsvicka0");  // wax and flame
    Film& MCplamen = MCsvicka0.add<Film>("MCplamen", 40, drawFlame, false);
    void setLit(bool on) {
        visible = on;
        on ? MCplamen.play() : MCplamen.stop();
    }
};

// The rod in the cloth goes where the hand goes, from the middle frame to either side.
constexpr int clothFrames = 29, clothMiddle = 15;
constexpr double clothStep = 4;  // px in a frame
double rodInClothX(int frame) { return -clothStep * (frame - clothMiddle); }

void drawRodInCloth(Drawing& art, int frame) {
    Drawing rod;
    drawRod(rod, beforeHand + extraLength);
    art.add(rod, stage::at(rodInClothX(frame), 0));
}

// Two arrows that show how to rub; they lie over the hand and take its first touch.
void drawHint(Drawing& art, int frame) {
    const double x = 10 * std::sin(2 * stage::pi * frame / 24);
    art.fill(palette::accent, 0).roundRect(-74, -64, 150, 104, 20).endFill();
    for (const double s : {-1.0, 1.0})
        kit::arrow(art, {x + s * 8, -50}, {x + s * 56, -50}, palette::accent, 5);
}

stage::Filter glow(stage::Filter::Kind kind, int reach, stage::Colour colour, double alpha) {
    const double blur = std::min(reach, kind == stage::Filter::glowOutside ? 60 : 120);
    return {.kind = kind, .blurX = blur, .blurY = blur, .colour = colour, .alpha = alpha};
}

// The light of the charged rod, so many px inward and outward from its outline.
std::vector<stage::Filter> rodGlow(int inward, int outward) {
    return {glow(stage::Filter::glowInside, inward, negativeColour, 0.8),
            glow(stage::Filter::glowOutside, outward, negativeColour, 0.4)};
}

class Ionisation : public stage::Module {
public:
    Ionisation();

private:
    enum Phase { rubbing, carryingRod, chargeFlows, rodLeaves, holdingCandle, candleLeaves };
    using Painter = std::function<void(Drawing&, stage::Colour)>;

    Item& addMetal(const char* name, const Painter&, stage::Colour chargeColour = negativeColour);
    void addButtons();
    void chooseExperiment(Apparatus);

    void nastaveni();  // as at the start
    void grab();
    void letGo();
    void settleHand();
    void mouseMOVE();
    void rub();
    void chargeRod();
    void carryRod();
    void openLeaves();  // the rod is near
    void touch();       // the rod has come to the electroscope
    void moveCandle();

    void kresleni();  // a frame
    void moveCharge();
    void removeRod();
    void loseCharge();
    void removeCandle();

    void showLeaves(int frame);
    void showRodInCloth();
    void showCharge(double alpha);
    void showCandle(int frame);
    void hideCandles();
    void showHand();
    Point handPlace();  // on the rod, or on the candle

    const Experiment& experiment() const { return experiments[which]; }
    Rod& rod() { return which == plates ? MCtyc : MCtyc3; }
    Candle& candle() { return which == plates ? MCsvicka1 : MCsvicka3; }
    // The candle, and the one that is seen in its place behind the right plate.
    std::vector<Candle*> candles() {
        return which == plates ? std::vector{&MCsvicka1, &MCsvicka2} : std::vector{&MCsvicka3};
    }
    // What is led off its track is farther from the electroscope than its frame says.
    static bool isOnTrack(const Item& carried) {
        return stage::distance(carried.place(), stredHadry) < 30;  // px
    }
    std::vector<Item*> chargedParts() const;  // what shows the charge

    Apparatus which = plates;
    Phase POZICE = rubbing;
    bool stisknuto = false;      // a finger holds the hand
    double naboj = 0;            // of the rod
    double NABOJ = 0;            // the rod's charge when it left the cloth
    int poziceHadr = 0;          // how the cloth lies
    Point lastPlace;             // of the hand: x at the last stroke, y as the cloth last turned
    double lastStroke = 0;       // px: its way, to the left or to the right
    stage::OnceATick tick;       // what a tick does once, however often the hand moves in it
    int maxDocasnaVychylka = 0;  // of the leaves while the rod is near
    double leafFrame = 0;        // the leaves' frame, while they close bit by bit

    int poziceTyc() const { return MCtyc1.frame(); }       // in the cloth
    bool NABITO() const { return POZICE >= chargeFlows; }  // the electroscope has been charged
    // Once it is charged: the opacity that shows the electroscope's charge, and the leaves' frame.
    double ELEKTROSKOP() const { return 0.0045 * (NABOJ - naboj) - 0.075; }
    double chargedLeafFrame() const { return leafOpening(NABOJ) + 10; }

    // From the back to the front.
    Item& electroscope = add("electroscope");
    Item& stands = add("stands");
    Item& MCkatoda = addMetal("MCkatoda", drawStem);
    Film& MClistek = add<Film>(
        "MClistek", leafFrames, [](Drawing& art, int frame) { drawLeaves(art, frame, metal); },
        false);
    Film& MClistekBarva = add<Film>(
        "MClistekBarva", leafFrames,
        [](Drawing& art, int frame) { drawLeaves(art, frame, negativeColour); }, false);
    Item& glass = add("glass");
    Item& MCnastavec = addMetal("MCnastavec", drawExtension);
    Item& MCkondenzatorL = addMetal("MCkondenzatorL", [](Drawing& art, stage::Colour colour) {
        drawPlate(art, false, colour);
    });
    Item& MCkrokosvorkaE1 = addMetal("MCkrokosvorkaE1", [](Drawing& art, stage::Colour colour) {
        drawClip(art, knobClip, 0, colour);
    });
    Item& MCkrokosvorkaC = addMetal("MCkrokosvorkaC", [](Drawing& art, stage::Colour colour) {
        drawClip(art, plateClip, 90, colour);
    });
    Candle& MCsvicka2 = add<Candle>("MCsvicka2", experiments[plates]);  // behind the right plate
    Item& MCkondenzatorR = addMetal(
        "MCkondenzatorR", [](Drawing& art, stage::Colour colour) { drawPlate(art, true, colour); },
        positiveColour);
    Item& MCkrokosvorkaE2 = addMetal(
        "MCkrokosvorkaE2",
        [](Drawing& art, stage::Colour colour) { drawClip(art, earthClip, -90, colour); },
        positiveColour);
    Item& MChreben = addMetal("MChreben", drawComb);
    Item& MChrebenBarva2 = MChreben.add("MChrebenBarva2");  // its glow
    Item& MCbod = add("MCbod");                             // at the knob
    Candle& MCsvicka1 = add<Candle>("MCsvicka1", experiments[plates]);
    Candle& MCsvicka3 = add<Candle>("MCsvicka3", experiments[comb]);
    Rod& MCtyc = add<Rod>("MCtyc", experiments[plates].rod);
    Rod& MCtyc3 = add<Rod>("MCtyc3", experiments[comb].rod);

    Item& MCtreni = add("MCtreni");  // what rubs: all that follows, up to clothHand
    Film& MCtyc1 = MCtreni.add<Film>("MCtyc1", clothFrames, drawRodInCloth, false);
    Item& MCtyc2 = MCtreni.add("MCtyc2");  // the rod's end
    Film& MChadr = MCtreni.add<Film>("MChadr", 4, drawCloth, false);
    Item& clothHand = MCtreni.add("clothHand");
    Film& MCukazovatko = add<Film>("MCukazovatko", 2, drawHand, false);  // what a finger takes
    Item& hand = add("hand");  // holds what moves by itself
    Film& MCstart = add<Film>("MCstart", 48, drawHint);
    stage::EveryFrame akceKresleni{*this, [this] { kresleni(); }};
};

Ionisation::Ionisation() : Module(sceneSize) {
    kit::room(*this, benchY);
    drawElectroscope(electroscope.art);
    drawStands(stands.art);
    drawGlass(glass.art);
    drawCombGlow(MChrebenBarva2.art, negativeColour);
    drawRodEnd(MCtyc2.art);
    MCbod.moveTo(knob);
    MCtreni.finger = hand.finger = stage::Finger::through;
    MCtyc.visible = MCtyc3.visible = false;
    drawHand(hand.art, 2);
    drawClothHand(clothHand.art);

    MCukazovatko.handCursor = true;
    MCukazovatko.onPress = [this](auto&) { grab(); };
    MCukazovatko.onMove = [this](auto&) { mouseMOVE(); };
    MCukazovatko.onRelease = [this](auto&) {
        letGo();
        settleHand();
    };
    MCstart.handCursor = true;
    // Whoever touches the hint has taken the hand; a mouse that only passes hasn't.
    MCstart.onPress = MCstart.onMove = [this](auto& touch) {
        if (!touch.down) return;
        MCstart.stop();
        MCstart.visible = false;
        grab();
    };
    addButtons();
    chooseExperiment(plates);
    MCstart.visible = true;
}

// A piece of metal, and over it the same in the colour of the charge that it takes on.
Item& Ionisation::addMetal(const char* name, const Painter& draw, stage::Colour chargeColour) {
    Item& item = add(name);
    draw(item.art, metal);
    draw(item.add(name + std::string("Barva")).art, chargeColour);
    return item;
}

void Ionisation::addButtons() {
    const Point place = kit::lowerLeft(*this);
    const double step = sizes.runButton * kit::runButtonPitch;
    kit::addRunButton(*this, "MCrestart", kit::Run::again, place.x, place.y).onTap = [this](auto&) {
        nastaveni();
    };
    kit::addArrowButton(*this, "MCnext", true, place.x + step, place.y, sizes.runButton,
                        sizes.runButton)
        .onTap = [this](auto&) {
        chooseExperiment(which == plates ? comb : plates);
        stage::Stage::now().skipSecondClick();  // it would lead back
    };
}

void Ionisation::chooseExperiment(Apparatus chosen) {
    rod().visible = false;
    hideCandles();
    which = chosen;
    for (Item* item : {&stands, &MCnastavec, &MCkondenzatorL, &MCkondenzatorR, &MCkrokosvorkaE1,
                       &MCkrokosvorkaE2, &MCkrokosvorkaC})
        item->visible = which == plates;
    MChreben.visible = which == comb;
    nastaveni();
}

void Ionisation::nastaveni() {
    akceKresleni.stop();
    MCukazovatko.stopDrag();
    stisknuto = false;
    POZICE = rubbing;
    NABOJ = naboj = 0;
    maxDocasnaVychylka = 0;
    poziceHadr = 0;
    lastPlace = {};

    for (Item* item : std::initializer_list<Item*>{&MCtreni, &MCstart, &MCukazovatko, &rod()})
        item->moveTo(stredHadry);
    hideCandles();
    MCukazovatko.visible = true;
    MCukazovatko.goTo(1);
    MCstart.visible = false;
    MCtreni.visible = true;
    MChadr.goTo(1);
    showRodInCloth();
    MCtyc1.y = MCtyc2.y = 0;
    rod().visible = false;
    rod().goTo(1);
    for (Item* item : std::initializer_list<Item*>{&MCtyc1, &MCtyc2, &MChadr, &rod()})
        item->filters.clear();
    leafFrame = 0;
    showLeaves(1);
    showCharge(0);
    showHand();
}

// --- Pictures

std::vector<Item*> Ionisation::chargedParts() const {
    std::vector<Item*> metals{&MCkatoda};
    if (which == comb)
        metals.push_back(&MChreben);
    else
        metals.insert(metals.end(), {&MCnastavec, &MCkondenzatorL, &MCkondenzatorR,
                                     &MCkrokosvorkaE1, &MCkrokosvorkaE2, &MCkrokosvorkaC});
    std::vector<Item*> parts{&MClistekBarva};
    for (Item* piece : metals) parts.push_back(&piece->child(0));  // the same in colour
    return parts;
}

void Ionisation::showCharge(double alpha) {
    for (Item* part : chargedParts()) part->alpha = std::clamp(alpha, 0.0, 1.0);
    MChrebenBarva2.visible = alpha != 0;
}

void Ionisation::showLeaves(int frame) {
    MClistek.goTo(frame);
    MClistekBarva.goTo(frame);
}

void Ionisation::showRodInCloth() {
    const double fromMiddle = stage::rounded(stredHadry.x - MCukazovatko.x);
    MCtyc1.goTo(int(clothMiddle + fromMiddle / clothStep));
    MCtyc2.x = rodInClothX(poziceTyc());
}

void Ionisation::hideCandles() {
    for (Candle* c : {&MCsvicka1, &MCsvicka2, &MCsvicka3}) {
        c->moveTo(stredHadry);
        c->goTo(1);
        c->setLit(false);
    }
}

void Ionisation::showCandle(int frame) {
    for (Candle* c : candles()) c->goTo(frame);
    if (which == comb) return;
    MCsvicka1.setLit(frame < behindPlate);
    MCsvicka2.setLit(frame >= behindPlate);
}

// The hand stays on the rod or the candle, even where the finger strays from their track, and while
// they move by themselves.
void Ionisation::showHand() {
    hand.visible = stisknuto || (NABITO() && POZICE != holdingCandle);
    MCukazovatko.alpha = stisknuto ? 0 : 1;
    hand.moveTo(handPlace());
}

Point Ionisation::handPlace() {
    if (POZICE == rubbing) return MCtreni.place() + MCtyc2.place();
    if (POZICE < holdingCandle) return rod().place() + experiment().rod.at(rod().frame());
    return candle().place() + experiment().candle.at(candle().frame());
}

// --- The hand

void Ionisation::grab() {
    MCukazovatko.goTo(2);
    stisknuto = true;
    if (POZICE == rubbing) lastPlace = MCukazovatko.place();
    if (POZICE == rubbing) MCukazovatko.startDrag(rect0, true);
    if (POZICE == carryingRod) MCukazovatko.startDrag(rect1, true);
    if (POZICE == holdingCandle) MCukazovatko.startDrag(experiment().rect2, true);
    showHand();
}

void Ionisation::letGo() {
    if (!stisknuto) return;
    stisknuto = false;
    MCukazovatko.stopDrag();
    MCukazovatko.goTo(1);
    showHand();
    if (POZICE != rubbing) return;
    showRodInCloth();
    MCtyc1.y = MCtyc2.y = 0;
}

// Puts the hand onto what it moves, for the next finger. Rod or candle, let go beside its track,
// goes back to it, but stays clear of the electroscope: only a finger charges or discharges it.
void Ionisation::settleHand() {
    if (POZICE == rubbing) {
        MCukazovatko.y = MCtreni.y = stredHadry.y;
    } else if (POZICE == carryingRod) {
        const int lastUntouched = which == comb ? nearComb : rod().frames() - 1;
        const int farthest = isOnTrack(rod()) ? lastUntouched : experiment().rod.lastClear();
        const int frame = std::min(rod().frame(), farthest);
        MCukazovatko.moveTo(stredHadry + experiment().rod.at(frame));
        carryRod();
    } else if (POZICE == holdingCandle) {
        const int farthest =
            isOnTrack(candle()) ? candle().frames() : experiment().candle.lastClear();
        const int frame = std::min(candle().frame(), farthest);
        MCukazovatko.moveTo(stredHadry + experiment().candle.at(frame));
        moveCandle();
    }
}

void Ionisation::mouseMOVE() {
    if (!stisknuto) return;
    if (POZICE == rubbing)
        rub();
    else if (POZICE == carryingRod)
        carryRod();
    else if (POZICE == holdingCandle)
        moveCandle();
    showHand();
}

// To or fro by 8 px is a stroke, and a tick has one each way, however many moves tell of it. Up and
// down only turns the cloth.
void Ionisation::rub() {
    constexpr double stroke = 8;  // px
    const double dx = stage::rounded(lastPlace.x - MCukazovatko.x),
                 dy = stage::rounded(lastPlace.y - MCukazovatko.y);
    showRodInCloth();
    if (std::abs(dx) >= stroke) {
        lastPlace.x = MCukazovatko.x;
        const bool turnsBack = dx * std::exchange(lastStroke, dx) < 0;
        if (tick.isDue() || turnsBack) {
            naboj += strokeCharge;
            chargeRod();
        }
        MCtyc1.y = MCtyc2.y = stage::random() - 0.5;
        poziceHadr += dy > 0 ? 1 : -1;
        MCtreni.moveTo(stredHadry.x, stredHadry.y - std::abs(dy));
    }
    if (std::abs(dy) > 2) {
        lastPlace.y = MCukazovatko.y;
        poziceHadr = (poziceHadr % 4 + 4) % 4 + 1;  // 1 to 4, also from below 0
        MChadr.goTo(poziceHadr);
    }
}

// The rod glows more and more, and leaves the cloth at last: the finger goes on with it.
void Ionisation::chargeRod() {
    const auto light = rodGlow(std::min(int(naboj / 2), 30), int(naboj / 2));
    if (naboj > 50 && (stage::random() > 0.98 || naboj > maxCharge)) {
        POZICE = carryingRod;
        MCtreni.visible = false;
        letGo();
        rod().moveTo(stredHadry);
        rod().filters = light;
        rod().visible = true;
        naboj = std::min(naboj, maxCharge);
        NABOJ = naboj;
        grab();
    }
    MCtyc1.filters = MCtyc2.filters = light;
    MChadr.filters = {glow(stage::Filter::glowInside, int(2 * naboj), positiveColour, 0.4)};
}

void Ionisation::carryRod() {
    Rod& carried = rod();
    const Track& track = experiment().rod;
    const Point way = MCukazovatko.place() - stredHadry, aside = track.aside(way);
    carried.moveTo(stredHadry + aside);
    carried.goTo(track.frameAfter(stage::rounded(stage::distance(aside, way))));
    constexpr double contact = 5;  // px aside: so far it still touches
    const bool isThere =
        carried.frame() == carried.frames() && stage::distance({}, aside) <= contact;
    isThere ? touch() : openLeaves();
}

void Ionisation::openLeaves() {
    constexpr double reach = 60;       // px
    constexpr Point besideTip{-9, 5};  // px from the tip to where the distance is measured
    const int full = leafOpening(naboj);
    if (which == plates) {
        const Point tip = rod().place() + rod().MCtyc0.place() + besideTip;
        const double fromKnob = stage::rounded(stage::distance(tip, MCbod.place()));
        showLeaves(std::clamp(int(full - full * fromKnob / reach), 1, full));
    } else if (rod().frame() >= nearComb && isOnTrack(rod())) {
        if (tick.isDue()) maxDocasnaVychylka = std::min(maxDocasnaVychylka + 1, full - 1);
        showLeaves(maxDocasnaVychylka);
    }
}

// The leaves stay open.
void Ionisation::touch() {
    leafFrame = chargedLeafFrame();
    showLeaves(int(leafFrame));
    MCukazovatko.visible = false;
    POZICE = chargeFlows;
    showHand();
    letGo();
    akceKresleni.start();
}

void Ionisation::moveCandle() {
    const Track& track = experiment().candle;
    const Point way = MCukazovatko.place() - stredHadry, aside = track.aside(way);
    for (Candle* c : candles()) c->moveTo(stredHadry + aside);
    showCandle(track.frameAfter(stage::rounded(stage::distance(aside, way))));
}

// --- What goes on by itself

void Ionisation::kresleni() {
    if (POZICE == chargeFlows)
        moveCharge();
    else if (POZICE == rodLeaves)
        removeRod();
    else if (POZICE == holdingCandle)
        loseCharge();
    else if (POZICE == candleLeaves)
        removeCandle();
    showHand();
}

void Ionisation::moveCharge() {
    if (naboj > 1) {
        naboj /= 1.2;
        showCharge(ELEKTROSKOP());
        rod().filters = rodGlow(int(naboj / 2), int(naboj / 2));
        return;
    }
    rod().filters.clear();
    POZICE = rodLeaves;
}

void Ionisation::removeRod() {
    constexpr Point away{980, 380};
    constexpr double outOfSight = 920;  // px: from here on no screen shows its tip
    Rod& carried = rod();
    const int frame = int(carried.frame() / 1.2);
    if (frame > 1) {
        carried.goTo(frame);
        return;
    }
    if (carried.x < outOfSight) carried.moveTo(carried.place() + (away - carried.place()) * 0.25);
    if (carried.x < outOfSight) return;
    carried.visible = false;
    POZICE = holdingCandle;
    hideCandles();
    candle().setLit(true);
    MCukazovatko.moveTo(stredHadry);
    MCukazovatko.visible = true;
}

// The flame makes the air conduct, and the charge is lost.
void Ionisation::loseCharge() {
    if (candle().frame() <= experiment().dischargesFrom || !isOnTrack(candle())) return;
    leafFrame -= 0.5;
    const int frame = int(stage::rounded(leafFrame));
    if (frame >= 1) {
        showCharge(ELEKTROSKOP() * leafFrame / chargedLeafFrame());
        showLeaves(frame);
        return;
    }
    leafFrame = 0;
    showLeaves(1);
    showCharge(0);
    POZICE = candleLeaves;
    MCukazovatko.visible = false;
    letGo();
}

void Ionisation::removeCandle() {
    constexpr double away = 900;  // px
    const int frame = candle().frame();
    const bool isBetweenPlates = which == plates && frame > clearOfPlates;
    if (isBetweenPlates || which == comb) showCandle(std::max(1, frame - 1));
    if (!isBetweenPlates) {
        for (Candle* c : candles()) {
            c->x += (away - c->x) * 0.1;
            c->y += which == plates ? 0.5 : 10;
        }
    }
    if (candle().x > 880) nastaveni();
}

const stage::Registration here = stage::simulation<Ionisation>("elplyn_ionizace");

}  // namespace
}  // namespace elplyn_ionizace
