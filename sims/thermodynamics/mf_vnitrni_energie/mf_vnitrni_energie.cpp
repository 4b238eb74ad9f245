// A body's internal energy grows in two ways: by heat, and by work that is done on it. Over a flame
// as in a press its molecules swing faster and wider.
#include <algorithm>
#include <cmath>

#include "common/arrow.h"
#include "common/art.h"
#include "common/backdrop.h"
#include "common/handle.h"
#include "common/lamps.h"
#include "common/run_buttons.h"
#include "common/sizes.h"
#include "common/store.h"
#include "sims/thermodynamics/mf_vnitrni_energie/body.h"
#include "sims/thermodynamics/mf_vnitrni_energie/lattice.h"
#include "sims/thermodynamics/mf_vnitrni_energie/press.h"
#include "stage/geometry.h"
#include "stage/module.h"

namespace mf_vnitrni_energie {
namespace {

using kit::Point3;
using stage::Drawing;
using stage::Item;
using stage::Point;
namespace palette = stage::palette;

constexpr stage::SceneSize sceneSize{.width = 640, .height = 400};
constexpr kit::Sizes sizes{sceneSize};

constexpr Point bodyMiddle{200, 280};           // px: the middle of its lowest layer
constexpr double lisX = 200, lisX0 = -180;      // px: the press at work, and out of the picture
constexpr Point bodSvicka{520, 380};            // where the candle comes from
constexpr double flameHeight = 66;              // px from the candle's place up to its flame
constexpr Point grip{84, -10};                  // px from the candle to its handle, on the forearm
constexpr stage::Rect rectQ{20, 300, 500, 80};  // where it may be led
// Degrees about x and y: the view about which it sways at rest, and in which the candle heats; the
// view in which the press works.
constexpr Point3 usualView{15, 15, 0}, pressView{3, 15, 0};
constexpr double r_nataceni = 10;                      // degrees: how far the view sways
constexpr double v_nataceni = 5;                       // how slowly
constexpr double buttonPitch = 1.3 * sizes.runButton;  // px from button to button
constexpr stage::Rect pressCard{520, 86, 62, 246};
constexpr double benchY = 268;  // px: its far edge

// What goes on.
enum Activity {
    rest,
    candleComes,
    heating,
    candleLeaves,
    pressComes,
    pressing,
    pressLeaves,
    candleBeforePress,  // the candle leaves, then the press comes
    pressBeforeCandle   // the press leaves, then the candle comes
};

class InternalEnergy : public stage::Module {
public:
    InternalEnergy();

private:
    void addButtons();
    void addCandle();
    void addPress();

    void kresleni();  // one frame
    void showAll();
    void moveOn();             // what the present state does in a frame
    void turnTo(Point3 view);  // a part of the way
    void warm();
    void bringPress();
    void springBack(double px);       // what was squeezed, as nothing presses it
    void konecSvicky(Activity then);  // takes the candle away
    void konecLisu(Activity then);    // takes the press away

    double svicka() const { return std::abs(bodyMiddle.x - MCsvicka.x); }  // px aside of the body
    void moveSvicka();  // measures how near the candle is to each molecule
    void posunLisu();   // squeezes the body
    void showPress(bool);
    void movePress(double px);

    Activity STAV = rest;
    globalniVnitrni state;
    bool SCROLOVANI = false;  // the press's slider is held
    bool kreslit = true;      // it runs

    // From bottom to top.
    Item &bricks = add("bricks"), &MClisDole = add("MClisDole");  // bricks; the press's lower part
    Item &bodyBack = add("bodyBack"), &MCmolekuly = add("MCmolekuly"),
         &bodyFront = add("bodyFront");
    Item& MClisNahore = add("MClisNahore");  // the press's upper part
    Item &upperSteel = MClisNahore.add("steel"), &lowerSteel = MClisDole.add("steel");
    Lattice lattice{MCmolekuly};
    // The candle and its handle.
    Item& MCsvicka = add("MCsvicka");
    stage::Film& MCukazovatkoS = add<stage::Film>("MCukazovatkoS", 2, stage::Film::Draw{}, false);
    Item& sliderCard = add("sliderCard");
    stage::Slider& MCscroll = add<stage::Slider>("MCscroll", 152, true);  // the press's
    stage::EveryFrame akceKresleni{*this, [this] {
                                       if (kreslit) kresleni();
                                   }};
};

// --- Signs: a flame, a press

void drawFlameSign(Drawing& sign) {
    sign.fill(palette::card)
        .path(
            "M0-62C8-30 40-14 40 18C40 44 22 58 0 58C-22 58-40 44-40 18C-40 4-32-6-24-14C-22-2-16 "
            "4-10 4C-18-20-12-44 0-62Z",
            0, 0, 0.0105);
    sign.endFill();
}

void drawPressSign(Drawing& sign) {
    sign.fill(palette::card).rect(-0.55, 0.36, 1.1, 0.16).rect(-0.55, -0.12, 1.1, 0.16).endFill();
    sign.fill(palette::card).rect(-0.09, -0.66, 0.18, 0.26);
    sign.polygon({{-0.24, -0.42}, {0.24, -0.42}, {0, -0.16}}).endFill();
    for (const double x : {-0.3, 0.0, 0.3}) sign.fill(palette::card).circle(x, 0.2, 0.1).endFill();
}

void drawStopSign(Drawing& sign) {
    sign.fill(palette::card).roundRect(-0.34, -0.34, 0.68, 0.68, 0.1).endFill();
}

// --- What stands there

InternalEnergy::InternalEnergy() : Module(sceneSize) {
    kit::room(*this);
    // The bench is of light wood: the molecules stand out against it.
    constexpr double b = kit::beyond;
    backdrop.fill(stage::Gradient{
        .stops = {{0, 0xEBDABF}, {1, 0xD9C19A}}, .box = {0, benchY, 1, 400 - benchY}, .turn = 90});
    backdrop.rect(-b, benchY, sceneSize.width + 2 * b, b).endFill();
    backdrop.line(kit::edge, 0xB99F74)
        .moveTo(-b, benchY)
        .lineTo(sceneSize.width + b, benchY)
        .noLine();
    for (Item* item : {&bricks, &bodyBack, &MCmolekuly, &bodyFront}) item->moveTo(bodyMiddle);
    addPress();
    addCandle();
    kit::addLogoButton(*this);
    raise(MCukazovatkoS);  // the candle waits where the logo button is
    addButtons();          // wherever it is led, they can be pressed
    showAll();
    akceKresleni.start();
}

void InternalEnergy::addButtons() {
    const Point corner = kit::lowerLeft(*this);
    const auto addButton = [&](const char* name, stage::Colour colour, void (*sign)(Drawing&),
                               int index, std::vector<std::pair<Activity, Activity>> changes) {
        auto& button = kit::addRoundButton(*this, name, colour, sign,
                                           corner.x + buttonPitch * index, corner.y);
        button.onTap = [this, changes](auto&) {
            for (const auto& [from, to] : changes) {
                if (STAV != from) continue;
                STAV = to;
                return;
            }
        };
        // While one thing leaves and the other is to come, no button answers.
        kit::paleWhile({&button},
                       [this] { return STAV == candleBeforePress || STAV == pressBeforeCandle; });
    };
    addButton("tlacitkoQ", 0xE8602C, drawFlameSign, 0,
              {{rest, candleComes},
               {candleLeaves, candleComes},
               {pressComes, pressBeforeCandle},
               {pressing, pressBeforeCandle},
               {pressLeaves, pressBeforeCandle}});
    addButton("tlacitkoW", 0x4F6A86, drawPressSign, 1,
              {{rest, pressComes},
               {candleComes, candleBeforePress},
               {heating, candleBeforePress},
               {candleLeaves, candleBeforePress},
               {pressLeaves, pressComes}});
    addButton("tlacitko", palette::halt, drawStopSign, 2,
              {{candleComes, candleLeaves},
               {heating, candleLeaves},
               {pressComes, pressLeaves},
               {pressing, pressLeaves}});
    kit::ringWhile(get<stage::Button>("tlacitkoQ"),
                   [this] { return STAV == candleComes || STAV == heating; });
    kit::ringWhile(get<stage::Button>("tlacitkoW"),
                   [this] { return STAV == pressComes || STAV == pressing; });
}

void InternalEnergy::addCandle() {
    Drawing candle;
    kit::candle(candle, 56, true);
    MCsvicka.art.add(candle, stage::at(0, -flameHeight));
    const kit::Tone sleeve = kit::tone(palette::accent);
    MCsvicka.art.line(kit::edge, sleeve.edge).fill(sleeve.lit);
    // From the elbow on the arm goes down, out of the picture wherever the candle is led.
    MCsvicka.art.path(
        "M30 -22 L104 -29 Q126 -30 132 -12 L340 820 L296 820 L146 220 L100 9 L30 2 Z");
    MCsvicka.art.endFill().noLine();
    Drawing hand;
    kit::hand(hand, 60);
    MCsvicka.art.add(hand, stage::at(2, -10));
    MCukazovatkoS.draw([](Drawing& art, int frame) {
        art.fill(0, 0).rect(-16, -84, 132, 104).endFill();  // the candle and the hand, too
        kit::handle(art, kit::Ways::everywhere, {.middle = grip, .alpha = frame == 2 ? 0.75 : 1});
    });
    MCukazovatkoS.handCursor = true;
    for (Item* item : {&MCsvicka, static_cast<Item*>(&MCukazovatkoS)}) {
        item->moveTo(bodSvicka);
        item->visible = false;
    }
    MCukazovatkoS.onPress = [this](auto&) {
        MCukazovatkoS.goTo(2);
        MCukazovatkoS.startDrag(rectQ);
    };
    MCukazovatkoS.onMove = [this](auto&) {
        if (!MCukazovatkoS.isDragged()) return;
        MCsvicka.moveTo(MCukazovatkoS.place());
        moveSvicka();
    };
    MCukazovatkoS.onRelease = [this](auto&) {
        MCukazovatkoS.goTo(1);
        MCukazovatkoS.stopDrag();
    };
}

void InternalEnergy::addPress() {
    for (Item* part : {&MClisNahore, &MClisDole}) part->moveTo(lisX0, bodyMiddle.y);
    kit::card(sliderCard.art, pressCard, sizes.corner);
    const double x = pressCard.x + pressCard.width / 2;
    kit::arrow(sliderCard.art, {x, pressCard.bottom() - 48}, {x, pressCard.bottom() - 10},
               palette::force, 4);
    MCscroll.moveTo(x - 3, pressCard.y + 24);
    MCscroll.setRange(lisMin, lis, lis);
    MCscroll.onChange = [this](double) { posunLisu(); };
    MCscroll.onThumbPress = [this] { SCROLOVANI = true; };
    MCscroll.onThumbRelease = [this] { SCROLOVANI = false; };
    showPress(false);
    MCscroll.visible = sliderCard.visible = false;
}

// --- One frame

void InternalEnergy::kresleni() {
    // Whole turns of the swing and of the view's sway: nothing jumps.
    state.cas += state.rychlost * prirustek;
    if (state.cas > 20 * stage::pi) state.cas -= 20 * stage::pi;
    moveOn();
    if (STAV == heating) lattice.heat(svicka());
    if (STAV == pressing) lattice.squeeze(MCscroll.value());
    state.isSqueezed = STAV == pressing;
    showAll();
}

// While the press is there it carries the body, and its plates touch the outer layers.
void InternalEnergy::showAll() {
    const double inPress = stage::share(MClisDole.x, lisX0, lisX - 10);
    lattice.zmena(state);
    for (Item* item : {&bricks, &bodyBack, &bodyFront}) item->pen.clear();
    drawBricks(bricks.pen, state);
    drawBody(bodyBack.pen, bodyFront.pen, state, bodyOverhang + (polomer - bodyOverhang) * inPress);
}

void InternalEnergy::moveOn() {
    switch (STAV) {
        case rest:
            state.turn.x = usualView.x + r_nataceni * std::cos(state.cas / v_nataceni);
            state.turn.y = usualView.y - r_nataceni * std::sin(2 * state.cas / v_nataceni);
            break;
        case candleComes:
            MCsvicka.visible = true;
            turnTo(usualView);
            if (std::abs(state.turn.x - usualView.x) >= 1) break;
            state.turn = usualView;
            MCukazovatkoS.visible = true;
            moveSvicka();
            STAV = heating;
            break;
        case heating:
            warm();
            break;
        case candleLeaves:
            konecSvicky(rest);
            break;
        case candleBeforePress:
            konecSvicky(pressComes);
            break;
        case pressComes:
            bringPress();
            break;
        case pressing:
            if (!SCROLOVANI) springBack(0.5);
            break;
        case pressLeaves:
            konecLisu(rest);
            break;
        case pressBeforeCandle:
            konecLisu(candleComes);
    }
}

void InternalEnergy::turnTo(Point3 view) {
    state.turn.x += (view.x - state.turn.x) / 20;
    state.turn.y += (view.y - state.turn.y) / 10;
}

// --- Heat

void InternalEnergy::moveSvicka() {
    lattice.measureDistance(MCsvicka.place() - Point{0, flameHeight}, {.turn = state.turn});
}

// The body warms up while the candle is less than 200 px aside.
void InternalEnergy::warm() {
    state.mezera = std::clamp(state.mezera + 0.2 - 0.001 * svicka(), mezeraMin, mezeraMax);
    state.mezeraY = state.mezera;
    state.rychlost = std::clamp(state.rychlost + 1 - 0.005 * svicka(), rychlostMin, rychlostMax);
}

void InternalEnergy::konecSvicky(Activity then) {
    MCsvicka.x += (bodSvicka.x - MCsvicka.x) / 20;
    MCsvicka.y += (bodSvicka.y - MCsvicka.y) / 10;
    MCukazovatkoS.moveTo(MCsvicka.place());
    state.mezera = state.mezeraY = std::max(state.mezera - 0.5, mezeraMin);
    state.rychlost = std::max(state.rychlost - 0.5, rychlostMin);
    lattice.cool();
    if (state.mezera > mezeraMin || state.rychlost > rychlostMin) return;
    MCukazovatkoS.stopDrag();
    for (Item* item : {&MCsvicka, static_cast<Item*>(&MCukazovatkoS)}) {
        item->moveTo(bodSvicka);
        item->visible = false;
    }
    lattice.calm();
    state.cas = 8;  // the view sways on from about where it stands
    STAV = then;
}

// --- Work

void InternalEnergy::showPress(bool isShown) { MClisNahore.visible = MClisDole.visible = isShown; }

// A wide screen shows where the press comes from: its steel comes from farther off.
void InternalEnergy::movePress(double px) {
    constexpr double farther = 170;  // px
    for (Item* part : {&MClisNahore, &MClisDole}) part->x += px;
    upperSteel.x = lowerSteel.x = stage::onLine(MClisDole.x, {lisX0, -farther}, {lisX - 10, 0});
    vytvoritLisNahore(upperSteel.pen, state);
    vytvoritLisDole(lowerSteel.pen, state);
}

void InternalEnergy::bringPress() {
    turnTo(pressView);
    springBack(1);  // called back on its way out, it finds the body still flat
    showPress(true);
    movePress((lisX - MClisNahore.x) / 20);
    if (lisX - MClisNahore.x >= 10 || std::abs(state.turn.x - pressView.x) >= 2) return;
    state.turn = pressView;
    MCscroll.visible = sliderCard.visible = true;
    STAV = pressing;
}

void InternalEnergy::springBack(double px) {
    if (MCscroll.value() >= MCscroll.maximum()) return;
    MCscroll.setValue(MCscroll.value() + px);
    posunLisu();
}

// What the body loses in height it gains in width.
void InternalEnergy::posunLisu() {
    const double spacing = MCscroll.value();
    state.rychlost = stage::onLine(spacing, {lis, rychlostMin}, {lisMin, 8});
    state.mezeraY = spacing;
    state.mezera = lis + (lis - state.mezeraY);
    vytvoritLisNahore(upperSteel.pen, state);
}

void InternalEnergy::konecLisu(Activity then) {
    MCscroll.visible = sliderCard.visible = false;
    springBack(1);
    movePress((lisX0 - MClisNahore.x) / 10);
    if (MClisNahore.x - lisX0 >= 1 || MCscroll.value() < 79.5) return;
    MCscroll.setValue(MCscroll.maximum());
    showPress(false);
    lattice.calm();
    state.cas = 16;  // the view sways on, as after the candle
    STAV = then;
}

}  // namespace

const stage::Registration here = stage::simulation<InternalEnergy>("mf_vnitrni_energie");

}  // namespace mf_vnitrni_energie
