// The Cartesian diver, from its parts to its work: a bottle is filled, a dropper takes in some
// water and goes into it, the cap goes on. Squeeze the bottle, and the diver sinks.
#include <algorithm>
#include <cmath>

#include "common/art.h"
#include "common/backdrop.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "common/vessel.h"
#include "sims/mechanics/mech_kartezian/poster.h"
#include "sims/mechanics/mech_kartezian/things.h"
#include "stage/controls.h"
#include "stage/module.h"
#include "stage/numbers.h"

namespace mech_kartezian {
namespace {

using stage::Drawing;
using stage::Film;
using stage::Item;
using stage::Point;
using stage::smooth;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{640, 400};
constexpr kit::Sizes sizes{sceneSize};

// The scene's states: where each stage begins, and what happens on the way.
constexpr int s0 = 2;
constexpr int s1 = 3, pours = 20, poured = pours + Bottle::filled, pouringEnd = 64;
// A hand has taken the dropper, put it under water, lifted it, dropped it into the bottle, where it
// floats, and comes with the cap.
constexpr int s2 = 65, grasped = 77, dipped = 85, lifted = dipped + Hand::full - Hand::squeezes,
              dropped = lifted + 12, floats = dropped + 6, capping = 134, screwing = 150;
constexpr int s3 = 164;

constexpr Point bottlePlace{300, benchY}, tumblerPlace{412, benchY - 6};
constexpr double largeScale = 1.12;  // the bottle while it is squeezed, as large as can be
constexpr double smallScale = 0.81;  // else: a hand with a dropper fits above it
constexpr double openingY = benchY + mouthY * smallScale;  // px: the y of the bottle's mouth
constexpr Point cylinderPlace{154, benchY - 9 - MeasuringCylinder::innerHeight};
// The cylinder's lip while it pours; the cap, where no arm crosses the bottle to fetch it.
constexpr Point aboveBottle{bottlePlace.x - 10, openingY - 12};
constexpr Point capPlace{520, benchY};
// The middle of the dropper's bulb, which the hand holds, and how far it is from the tip.
constexpr Point inTumbler{tumblerPlace.x, 256}, inNeck{bottlePlace.x, openingY - 20};
constexpr double toBulb = bulbHeight * smallScale;  // px

Point between(Point a, Point b, double share) { return a + (b - a) * share; }

// A small picture of a stage, 0 to 3, for its button.
void drawStage(Drawing& art, int i) {
    Drawing thing;
    double scale = 0.15;
    Point place{29, 8};
    if (i <= 1) {  // the cylinder, standing and pouring
        thing.fill(0x7CC3EC).rect(-50, 50, 50, 116).endFill();
        thing.line(9, 0x4F6B80).polyline({{-56, 0}, {-56, 168}, {0, 168}, {0, 0}}).noLine();
        if (i == 1) {
            thing.line(16, 0x3E9AD6).moveTo(20, 4).curveTo(70, 40, 70, 150).noLine();
            art.add(thing, {0.118, 0.082, -0.082, 0.118, 26, 10});
            return;
        }
    } else if (i == 2) {
        drawDropper(thing, 0.4);
        scale = 0.34;
        place = {22, 38};
    } else {
        thing.fill(0x7CC3EC).roundRect(-62, -200, 124, 200, 20).endFill();
        thing.line(9, 0x4F6B80).roundRect(-62, -200, 124, 200, 20).rect(-15, -262, 30, 62).noLine();
        thing.fill(palette::skin).roundRect(50, -130, 90, 60, 26).roundRect(-140, -130, 90, 60, 26);
        thing.endFill();
        scale = 0.125;
        place = {22, 39};
    }
    art.add(thing, {scale, 0, 0, scale, place.x, place.y});
}

class CartesianDiver : public stage::Module {
public:
    CartesianDiver();

private:
    void addButtons();
    void setRules();
    void setUpControls();  // once, in the first state
    void nastaveni();      // the first stage
    void vodniHladina();   // turns the cylinder's water level
    void placeCylinder(int state);
    Point placeDropper(int state);  // returns the middle of its bulb
    Point placeCap(int state);      // returns the middle of its lower edge
    void placeHand(int state);
    void placeBottle(int state);
    void tlacitkoKlik1();  // to the second stage, and on to those after it
    void tlacitkoKlik2();
    void tlacitkoKlik3();
    void sliderChanged();

    Item& poster = add("poster");    // on the wall
    Item& tumbler = add("tumbler");  // with its water, behind the hand in it
    Item& stream = add("stream");    // the water on its way into the bottle
    // The dropper, empty or with water in it.
    Film& MCkapatko = add<Film>(
        "MCkapatko", 2,
        [](Drawing& art, int state) { drawDropper(art, state == 2 ? floatingWater : 0); }, false);
    Bottle& MCpet = add<Bottle>("MCpet");
    MeasuringCylinder& MCodmerka = add<MeasuringCylinder>("MCodmerka");
    Item& MCbod1 = add("MCbod1");  // a point of the cylinder's surface
    // The cap on the bench, and on its way.
    Item& MCvrsek1 = add("MCvrsek1");
    Film& MCvrsek2 = add<Film>(
        "MCvrsek2", 13, [](Drawing& art, int state) { drawCap(art, 30.0 * (state - 1)); }, false);
    Hand& MCruka = add<Hand>("MCruka");
    Item& glass = add("glass");  // the tumbler's front, before the hand in it
    std::array<stage::Button*, 4> buttons;
    Item& chosen = add("chosen");  // a frame around the button of this stage
    stage::Slider& MCscroll1 = add<stage::Slider>("MCscroll1", 170);  // squeezes the bottle
};

CartesianDiver::CartesianDiver() : Module(sceneSize, s3) {
    kit::room(*this, benchY);
    drawPoster(poster.art);
    poster.moveTo(414, 22);
    kit::shadow(tumbler.art, {tumblerPlace.x, benchY}, 80);
    const kit::Face inside = kit::beaker({tumblerPlace.x - 38, tumblerPlace.y - 118, 76, 118});
    constexpr double water = tumblerPlace.y - 46;  // px: its surface, below the dropper's bulb
    kit::liquid(tumbler.art, inside, water);
    kit::veil(glass.art, inside, water);
    kit::glassWall(glass.art, inside, 4);
    drawCap(MCvrsek1.art, 0);
    MCvrsek1.moveTo(capPlace);
    // What goes to the bottle is drawn at the bottle's scale.
    for (Item* thing : std::initializer_list<Item*>{&MCvrsek1, &MCvrsek2, &MCkapatko, &MCruka})
        thing->setScale(smallScale);
    addButtons();
    setRules();
}

void CartesianDiver::addButtons() {
    for (int i = 0; i < 4; ++i) {
        buttons[i] = &add<stage::Button>("MCtlacitko" + std::to_string(i), "", 44, 44);
        buttons[i]->moveTo(12 + 52 * i, 348);
        buttons[i]->setLook([i](Drawing& art, stage::ButtonState state) {
            art.line(sizes.outline, palette::rule);
            art.fill(state == stage::ButtonState::pressed ? palette::accentSoft : palette::card);
            art.roundRect(0, 0, 44, 44, sizes.corner).endFill().noLine();
            constexpr double scale = 1.12, middle = 22;  // px: the button's middle
            Drawing thing;
            drawStage(thing, i);
            const double offset = middle * (1 - scale);
            art.add(thing, {scale, 0, 0, scale, offset, offset});
        });
    }
    raise(chosen);
    chosen.finger = stage::Finger::through;
    chosen.art.line(kit::strong, palette::accent).roundRect(0, 0, 44, 44, sizes.corner).noLine();
    MCscroll1.moveTo(bottlePlace.x - 56, 371);
    kit::addLogoButton(*this, {.inTheDark = true});
}

// --- The scene's states

void CartesianDiver::setRules() {
    label(s0, "s0");
    label(s1, "s1");
    label(s2, "s2");
    label(s3, "s3");
    pose([this](int state) {
        placeCylinder(state);
        placeHand(state);
        placeBottle(state);
    });
    rule(1, [this] { setUpControls(); });
    for (const int end : {s0, pouringEnd, s3 - 1, s3}) rule(end, [this] { stop(); });
    MCpet.rule(Bottle::squeezed, [this] {
        MCscroll1.visible = true;
        MCpet.stop();
    });
}

void CartesianDiver::setUpControls() {
    MCscroll1.setRange(Bottle::capped, Bottle::squeezed, Bottle::squeezed);
    MCscroll1.visible = false;
    MCscroll1.onChange = [this](double) { sliderChanged(); };
    const auto onStage = [this](int i, auto action) {
        buttons[i]->onTap = [this, i, action](auto&) {
            chosen.moveTo(buttons[i]->place());
            MCscroll1.visible = false;
            action();
        };
    };
    onStage(0, [this] { nastaveni(); });
    onStage(1, [this] { tlacitkoKlik1(); });
    onStage(2, [this] { tlacitkoKlik2(); });
    onStage(3, [this] { tlacitkoKlik3(); });
    chosen.moveTo(buttons[0]->place());
    nastaveni();
}

// The cylinder is lifted, tilts as far as its water reaches the lip, and is put back empty.
void CartesianDiver::placeCylinder(int state) {
    constexpr double w = MeasuringCylinder::innerWidth, H = MeasuringCylinder::innerHeight,
                     A0 = w * MeasuringCylinder::waterDepth;
    const bool isPouring = state >= s1 && state <= pouringEnd;
    const double remaining = A0 * (1 - stage::share(state, pours, poured));
    // The tilt at which so much is left below a surface that runs through the lip.
    const double A = std::max(remaining, 60.0);  // px^2: for the last drops it tilts no further
    const double tangent = A >= w * H / 2 ? 2 * (w * H - A) / (w * w) : H * H / (2 * A);
    const double pourAngle = stage::degrees(std::atan(tangent));

    const double there = smooth(state, s1, pours - 1), back = smooth(state, poured, pouringEnd);
    const double share = isPouring ? there * (1 - back) : 0;
    MCodmerka.moveTo(between(cylinderPlace, aboveBottle, share));
    MCodmerka.rotation = isPouring ? pourAngle * share : 0;

    // The surface's depth below the lip, from the water that there is.
    const double angle = stage::radians(MCodmerka.rotation);
    double depth = 0;  // while it pours
    if (state < pours) {
        // In the cylinder's middle the surface stays where it is, along the cylinder's axis.
        const double middle = H - MeasuringCylinder::waterDepth;
        depth = std::max((middle - w * std::tan(angle) / 2) * std::cos(angle), 0.0);
    } else if (state >= poured) {
        depth = 4 * H;  // empty
    }
    // `vodniHladina` takes this offset from the lip in the turned cylinder's own px: turned with
    // that, it points straight down.
    MCbod1.moveTo(MCodmerka.x + depth * std::sin(angle), MCodmerka.y + depth * std::cos(angle));
    vodniHladina();

    stream.art.clear();
    if (state >= pours && state < poured) {
        const double level = stage::onLine(state, {pours, waterBefore}, {poured, waterAfter});
        const auto onSpout = [&](Point p) { return MCodmerka.place() + stage::turned(p, angle); };
        const Point surface = MCodmerka.place(), lip = onSpout({7, -5.5});
        constexpr double half = 2.25;  // px: half the stream's width
        const double fallsFrom = lip.y + 4;
        kit::stream(stream.art, {lip.x, fallsFrom - 1}, {lip.x, benchY - smallScale * level},
                    2 * half);
        // Over the spout the water goes on from its surface, never above it.
        stream.art.fill(stage::mix(palette::water, 0xFFFFFF, 0.15)).moveTo(onSpout({0, 5}));
        stream.art.lineTo(surface.x - 4, surface.y).lineTo(surface);
        stream.art.curveTo(lip.x + half, std::max(surface.y, lip.y - 2), lip.x + half, fallsFrom);
        stream.art.lineTo(lip.x - half, fallsFrom).lineTo(onSpout({7, -3})).endFill();
    }
}

// The dropper leans in the tumbler, then stands there, and later floats in the bottle.
Point CartesianDiver::placeDropper(int state) {
    constexpr double lean = 30;  // degrees by which it leans against the glass
    constexpr Point tip{tumblerPlace.x - 14, tumblerPlace.y - 4}, down{0, toBulb};
    constexpr Point floating{bottlePlace.x, benchY + floatingY * smallScale};
    const double upright = smooth(state, grasped, dipped);
    const double angle = stage::radians(lean * (1 - upright));
    const Point tipNow = between(tip, inTumbler + down, upright);

    const bool inBottle = state >= dropped;
    MCkapatko.visible = (state < dipped || inBottle) && state < s3;  // else the hand has it
    MCkapatko.goTo(inBottle ? 2 : 1);                                // with water in it, or empty
    MCkapatko.moveTo(inBottle ? between(inNeck + down, floating, smooth(state, dropped, floats))
                              : tipNow);
    MCkapatko.rotation = inBottle ? 0 : stage::degrees(angle);
    // The dropper slips in behind the neck's front, and is then as clear as it will be in the
    // squeezed bottle.
    setOrder(state >= floats ? std::vector<Item*>{&MCpet, &MCkapatko}
                             : std::vector<Item*>{&MCkapatko, &MCpet});
    return tipNow + Point{std::sin(angle), -std::cos(angle)} * toBulb;
}

// The cap is lifted first, then moved over the neck and screwed on.
Point CartesianDiver::placeCap(int state) {
    constexpr Point capOn{bottlePlace.x, openingY + capOverlap * smallScale};
    constexpr double thread = 14;  // px that it comes down as it is screwed on
    const double share = smooth(state, capping, screwing - 2),
                 screwed = smooth(state, screwing, s3 - 1);
    const Point capNow{
        capPlace.x + (capOn.x - capPlace.x) * share * share,
        capPlace.y + (capOn.y - thread - capPlace.y) * share * (2 - share) + thread * screwed};
    MCvrsek1.visible = state <= capping;
    MCvrsek2.visible = state > capping && state < s3;
    MCvrsek2.moveTo(capNow);
    MCvrsek2.goTo(state - screwing + 1);
    return capNow;
}

// The hand takes the dropper in the tumbler, carries it to the bottle, and fetches the cap.
void CartesianDiver::placeHand(int state) {
    const Point bulb = placeDropper(state), grip = placeCap(state) + Point{6, -17};
    const struct {
        int state;
        Point place;
    } way[] = {{s2, {740, -110}},  // out of sight on long and on high screens
               {grasped, bulb},
               {lifted, bulb},
               {lifted + 4, {inTumbler.x, 150}},
               {lifted + 8, {inNeck.x, openingY - 66}},
               {dropped - 1, inNeck},
               {dropped, inNeck},
               {dropped + 10, grip}};
    Point place = way[0].place;
    for (std::size_t i = 1; i < std::size(way); ++i) {
        const auto &from = way[i - 1], &to = way[i];
        if (state > from.state)
            place = between(from.place, to.place, smooth(state, from.state, to.state));
    }
    MCruka.moveTo(place);
    MCruka.visible = state >= s2 && state < s3;

    // The hand presses the bulb until air has left it under water.
    const int fills = dipped + Hand::filling - Hand::squeezes;
    MCruka.press(stage::share(state, s2 - 1, s2 + 4) - stage::share(state, fills, fills + 5));
    const bool hasDropper = state >= dipped && state < dropped;
    MCruka.goTo(hasDropper ? Hand::squeezes + state - dipped : Hand::empty);
}

// The bottle is filled; in the end it stands alone, and two hands squeeze it.
void CartesianDiver::placeBottle(int state) {
    const bool squeeze = state == s3;
    if (!squeeze) MCpet.goTo(std::min(state - pours + 1, Bottle::filled));
    MCpet.moveTo(bottlePlace);
    MCpet.setScale(squeeze ? largeScale : smallScale);
    MCodmerka.visible = tumbler.visible = glass.visible = !squeeze;
}

// However the cylinder is turned, its water stays level.
void CartesianDiver::vodniHladina() {
    MCodmerka.MCmaska.moveTo((MCbod1.x - MCodmerka.x) / MCodmerka.scaleX,
                             (MCbod1.y - MCodmerka.y) / MCodmerka.scaleY);
    MCodmerka.MCmaska.rotation = -MCodmerka.rotation;
}

// --- The four stages

void CartesianDiver::nastaveni() { goTo("s0"); }
void CartesianDiver::tlacitkoKlik1() { goPlay("s1"); }
void CartesianDiver::tlacitkoKlik2() { goPlay("s2"); }

void CartesianDiver::tlacitkoKlik3() {
    goPlay("s3");
    MCpet.goPlay(Bottle::capped);
}

void CartesianDiver::sliderChanged() { MCpet.goTo(int(stage::rounded(MCscroll1.value()))); }

const stage::Registration here = stage::simulation<CartesianDiver>("mech_kartezian");

}  // namespace
}  // namespace mech_kartezian
